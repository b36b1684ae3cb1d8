using Halden;
using TarvFramework;

/// <summary>On the swordsman of a stage: the player's first fighter takes this figure, and comes to each duel fresh.</summary>
public class PlayerFigure : Script
{
    protected override void WhenStarted()
    {
        if (!Tarv.Initialized || Tarv.Game.ActiveGroup.Leader is not { } player)
            return;
        player.Status.Regenerate(true);
        player.SpawnedObject = WorldObject;
    }
}

/// <summary>On a fighter: shows what his blade does, once the framework has settled it.</summary>
public class BladeContact : Script
{
    private Impact? impact;

    private Impact? Impact => impact.Alive() ?? (impact = World.Current.Find<Impact>());

    public void BladeBites()
    {
        if (Opponent is { } struck)
            Impact.Alive()?.Hit(WorldObject, struck, Angle);
    }

    public void BladeIsStopped()
    {
        if (Opponent is not { } defender)
            return;
        WorldObject.Send("AttackFlagOff");
        if (WorldObject.InChildren<StateAnimator>() is { } animator)
            animator.Play("Repelled");
        if (defender.InChildren<StateAnimator>() is { } guard)
            guard.Play("Blocked", 2);
        Impact.Alive()?.Block(WorldObject, defender, Angle);
    }

    [Living] private WorldObject? Opponent => ComponentHelper.GetCombatant(WorldObject)?.Battle.LastTargets is [var last, ..] ? last.SpawnedObject.Alive() : null;

    /// <summary>As the camera sees it, which stands behind the player; he himself counts from his own right.</summary>
    private float Angle
    {
        get
        {
            var angle = WorldObject.InChildren<StateAnimator>()?.GetFloat("AtkAngle") ?? 0;
            return ComponentHelper.GetCombatant(WorldObject)?.IsPlayerControlled() == true ? angle : 180 - angle;
        }
    }
}
