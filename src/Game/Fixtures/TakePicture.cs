using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// A camera that prints what its lens sees. Of the photos that nobody takes away only the newest lie there.
[NeedsChild("FlashLight_Big"), NeedsChild("FlashLight_Small")]
public sealed class TakePicture : PlayAnimRandomReturn_Click
{
    const int Keeps = 12, PhotoWidth = 124, PhotoHeight = 88;

    /// What the photo shows; it need not be on.
    public Camera? renderTexture;
    /// The base id of a photo, whose child "Photo" shows the picture.
    public int photo_Obj;
    /// Where a new photo begins, and how far it slides out.
    public Node? start_Tf;
    public float endLocalX = 1.68f;

    /// Oldest first.
    readonly List<Goods> _photos = [];
    int _printed;
    Sprite flashLight_Big = null!, flashLight_Small = null!;

    /// It waits for the flash, not for its hop.
    public TakePicture() => isWaitFin = false;

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        start_Tf ??= Node.Children[0];
        (flashLight_Big, flashLight_Small) = (Node.Part<Sprite>("FlashLight_Big"), Node.Part<Sprite>("FlashLight_Small"));
        flashLight_Big.Alpha = flashLight_Small.Alpha = 0;
        OnMouseClick += () => Run(TakeAPicture());
    }

    IEnumerator TakeAPicture()
    {
        AudioManager.Instance.PlaySound(SoundType.pressCam);
        SetBusy(true);
        Flash(1, 0.1f);
        yield return Wait.Seconds(0.1f);
        PrintPhoto();
        Flash(0, 1);
        yield return Wait.Seconds(1);
        SetBusy(false);
    }

    void Flash(float alpha, float seconds)
    {
        flashLight_Big.FadeTo(alpha, seconds);
        flashLight_Small.FadeTo(alpha, seconds);
    }

    void PrintPhoto()
    {
        if (renderTexture is null) return;
        var seen = LivePicture.Of(renderTexture, PhotoWidth, PhotoHeight, new(0.5f));
        if (SpawnManager.Instance.CreateObject_Temp(photo_Obj, Node, start_Tf!.Position)?.entityBase is not Goods photo) return;
        photo.Node.Part<Sprite>("Photo").Live = seen;
        photo.moveX_Tween = photo.Node.LocalMoveXTo(endLocalX, 0.3f);
        // Lying on others, it can still be told from them.
        photo.Node.LocalTurn = _printed++ % 3 * 6 - 6;
        KeepNewest(photo);
    }

    /// What was thrown away comes back as a new photo. What was taken away is the child's.
    void KeepNewest(Goods photo)
    {
        _photos.RemoveAll(old => old.IsGone || old == photo || old.Node.Parent != Node);
        _photos.Add(photo);
        if (_photos.Count <= Keeps) return;
        SpawnManager.Instance.MyDestory(_photos[0], true);
        _photos.RemoveAt(0);
    }
}
