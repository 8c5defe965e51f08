/*
 * Moves the mother between lying, sitting up and breathing fire, with her animations as the clock.
 * A tap locks the buttons it must and starts a one-off animation; when that completes,
 * OnAnimComplete goes back to the idle loop and unlocks both. A tap on the head also starts a
 * routine that switches on the fire's collider and lets held food steam. isStandup picks the idle
 * loop and decides whether the head reacts.
 */
using System.Collections;
using Mossmere.Stage;

namespace Mossmere.Game;

/// The mother of the little dragons. A tap on her body lets her sit up or lie down; sitting up, a tap on her head lets her breathe fire, over which food can be held.
[NeedsChild("bodyBtn"), NeedsChild("headBtn"), NeedsAnimation("dunxia"), NeedsAnimation("dunxia_hd"), NeedsAnimation("dunqi"), NeedsAnimation("hd"), NeedsAnimation("shengqi")]
public sealed class DR_DragonMom : BasicEntity
{
    const float BreatheIn = 2, FireTime = 2.3f;

    public bool isStandup;
    /// Where her fire is. Off while there is none.
    public Collider? fireColl2D;

    Rig skAnim = null!;
    MyCollButton bodyBtn = null!, headBtn = null!;
    Routine? bakingFoodCoro;
    /// <summary>
    /// The sound started last, kept so that the next tap or her removal can stop it; -1 until the
    /// first one.
    /// </summary>
    int audioId = -1;

    string Idle => isStandup ? "hd" : "dunxia_hd";

    public override void InitAll()
    {
        base.InitAll();
        skAnim = Node.GetBelow<Rig>()!;
        (bodyBtn, headBtn) = (Node.Part<MyCollButton>("bodyBtn"), Node.Part<MyCollButton>("headBtn"));
        bodyBtn.OnMouseClick += OnClickBody;
        headBtn.OnMouseClick += OnClickHead;
        fireColl2D?.IsOn = false;
    }

    public override void Init_DoneData()
    {
        base.Init_DoneData();
        skAnim.Play(Idle, loop: true);
        skAnim.Completed += play => OnAnimComplete(play.Name);
    }

    public override void OnDele()
    {
        base.OnDele();
        AudioManager.Instance.StopSound(audioId);
    }

    void OnClickBody()
    {
        MyAnalytics.LogEvent("龙妈妈的点击次数");
        bodyBtn.canClick = false;
        // Flipped before the animation plays, so that Idle already names the right loop when it
        // completes.
        isStandup = !isStandup;
        AudioManager.Instance.StopSound(audioId);
        audioId = AudioManager.Instance.PlaySound(isStandup ? SoundType.dragonMomStandup : SoundType.dragonMomSleep);
        skAnim.Play(isStandup ? "dunqi" : "dunxia");
    }

    void OnClickHead()
    {
        if (!isStandup) return;
        MyAnalytics.LogEvent("龙妈妈的点击次数");
        // Both stay locked until "shengqi" completes, so she cannot lie down while the fire burns.
        headBtn.canClick = bodyBtn.canClick = false;
        skAnim.Play("shengqi");
        StartBakingFood();
        AudioManager.Instance.StopSound(audioId);
        audioId = AudioManager.Instance.PlaySound(SoundType.dragonFire, FireTime, false);
    }

    void OnAnimComplete(string name)
    {
        if (name is not ("shengqi" or "dunxia" or "dunqi")) return;
        // Whichever ends first puts the fire out: this animation, or the routine's own time, about
        // 2 + 2.3 = 4.3 seconds after the tap.
        if (name == "shengqi") StopBakingFood();
        skAnim.Play(Idle, loop: true);
        headBtn.canClick = bodyBtn.canClick = true;
    }

    void StartBakingFood()
    {
        bakingFoodCoro?.Stop();
        bakingFoodCoro = Run(BakingFood());
    }

    void StopBakingFood()
    {
        fireColl2D?.IsOn = false;
        bakingFoodCoro?.Stop();
    }

    /// What fingers hold over the fire steams.
    IEnumerator BakingFood()
    {
        yield return Wait.Seconds(BreatheIn);
        fireColl2D?.IsOn = true;
        for (var timer = 0f; timer <= FireTime; timer += Clock.Step)
        {
            // Checked anew in each frame, so food moved into the fire late still steams. ToList
            // finishes the search before any smoke is added.
            foreach (var food in TouchFrame.Instance.pressedTouchItems.OfType<Food>().Where(IsInFire).ToList()) HotSmoke.On(food);
            yield return null;
        }
        StopBakingFood();
    }

    /// <summary>
    /// Looks from the middle of the food along (0, 1) for the fire's collider, so the food needs a
    /// collider of its own.
    /// </summary>
    bool IsInFire(Food food) => Hits.Along(food.this_Coll2D!.Bounds.Centre, new(0, 1)).Exists(hit => hit.Collider == fireColl2D);
}

public class DR_DragonMomSaveEntity(EEntityType type, IEntityBase owner) : BasicSaveEntity(type, owner);

public class DR_DragonMomSaveData : BasicSaveData
{
    [OfThing] public bool isStandup;
}
