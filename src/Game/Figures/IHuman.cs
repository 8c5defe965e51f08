namespace Mossmere.Game;

/// Sits, and travels in the drawer.
public interface IHuman : ISitChair
{
    void ResetLimbsRotate();
    void OnOutBanShi();
    void OnInBanShi();
}

/// Can be changed into another shape of itself.
public interface IChara;

/// Fits into beds and seats made for people.
public interface IHumanSize;

/// Has several places on its body for things.
public interface IHaveMultVessel;
