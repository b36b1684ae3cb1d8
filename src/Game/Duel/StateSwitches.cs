using System.Collections.Generic;
using Halden;
using R3;

// Behaviours that switch things on or off while a state of a fighter's animator is played, for example the trail of a blade.

/// <summary>Keeps the fighter from turning to his opponent, so that his blow misses an opponent who steps aside.</summary>
public class TargetLookupOFF : StateBehaviour
{
    public override void WhenEntered(StateAnimator animator, int layer) => Switch(animator, false);

    public override void WhenLeft(StateAnimator animator, int layer) => Switch(animator, true);

    private static void Switch(StateAnimator animator, bool looks) => animator.WorldObject.Get<LookUpEnemysCS>().Alive()?.LookUp = looks;
}

/// <summary>Attached to an animator state: keeps the player from walking while the state is played.</summary>
public class StopCharacter : StateBehaviour
{
    public override void WhenEntered(StateAnimator animator, int layer) => Switch(animator, false);

    public override void WhenLeft(StateAnimator animator, int layer) => Switch(animator, true);

    private static void Switch(StateAnimator animator, bool walks) => animator.WorldObject.Get<CNCameraRelativeSetup>().Alive()?.Enabled = walks;
}

/// <summary>Lets the fighter's blade leave a trail in the air. If he has two blades, only the first one does.</summary>
public class TrailOnOff : StateBehaviour
{
    private List<TrailRenderer> trails = [];

    public override void WhenEntered(StateAnimator animator, int layer)
    {
        trails = animator.WorldObject.AllInChildren<TrailRenderer>(inactive: true);
        if (trails is [var first, ..])
            first.Emits = true;
    }

    public override void WhenLeft(StateAnimator animator, int layer)
    {
        if (trails is [var first, ..])
            first.Alive()?.FadeOut(0.3f);
    }
}

/// <summary>Shows the ribbon that streams behind the player during his great cut. It appears one frame after the cut begins.</summary>
public class MusouRibbonOn : StateBehaviour
{
    internal static WorldObject? Find(StateAnimator animator) =>
        animator.WorldObject.AllInChildren<Transform>(inactive: true).Find(static part => part.WorldObject.Name == "MusouRibbon")?.WorldObject;

    public override void WhenEntered(StateAnimator animator, int layer)
    {
        if (Find(animator) is { } ribbon)
            Observable.NextFrame().Subscribe(ribbon, static (_, ribbon) => ribbon.Alive()?.Active = true).AddTo(animator.WorldObject);
    }
}

/// <summary>Hides the ribbon of the player's great cut when the animator state ends.</summary>
public class MusouRibbonOff : StateBehaviour
{
    public override void WhenLeft(StateAnimator animator, int layer) => MusouRibbonOn.Find(animator)?.Active = false;
}
