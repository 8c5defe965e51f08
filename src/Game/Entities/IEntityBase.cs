using Mossmere.Stage;

namespace Mossmere.Game;

/// A thing that is made from its kind's template, saved with its room and rebuilt from its record.
public interface IEntityBase : ITransform
{
    Node Node { get; }
    bool IsGone { get; }
    BaseSaveEntity saveEntity { get; }

    /// Once, when the object is new; it has no instance id yet, and nothing is where it will be.
    void InitAll();
    /// Each time the object is put to use. A reused copy is as it was left: undo tilt, scale, transparency and motions here.
    void InitCycle();
    /// Its state is complete, restored or new.
    void Init_DoneData();
    /// It leaves the room, to the pool or for good.
    void OnCollect();
    /// It is destroyed.
    void OnDele();
}
