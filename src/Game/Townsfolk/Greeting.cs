using Halden;
using TarvFramework;

/// <summary>Attached to a person in a place of the journey: bows once each time the player comes near.</summary>
public class Greeting : Script
{
    /// <summary>How near the player has to come before the person bows, in metres.</summary>
    public float near = 3.2f;

    /// <summary>How far away the player must have been before the person bows again, in metres.</summary>
    public float away = 14;

    /// <summary>Maximum angle between the person's direction and the player, in degrees. Nobody should bow towards empty space.</summary>
    private const float MaxAngle = 45;

    private StateAnimator? animator;
    private bool hasBowed;

    protected override void WhenStarted() => animator = WorldObject.InChildren<StateAnimator>();

    protected override void EveryFrame()
    {
        if (!animator.IsAlive() || !Journey.IsPlayerFree || Tarv.Game.GetPlayer().Alive() is not { } player)
            return;
        var way = player.Transform.Position - Transform.Position;
        var far = way.Length();
        if (far > away)
            hasBowed = false;
        if (hasBowed || far > near || Maths.Angle(Transform.Forward, way with { Y = 0 }) > MaxAngle || !animator.IsInState("Idle"))
            return;
        hasBowed = true;
        animator.CrossFade("Bowing", 0.05f);
    }
}
