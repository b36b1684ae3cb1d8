using System.Collections.Generic;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>Attached to a fighter: keeps him turned to his opponent during a fight. Does nothing in fights on a grid.</summary>
public class LookUpEnemysCS : Script
{
    /// <summary>
    /// How quickly the fighter turns to his opponent: in 0.01 seconds, he turns by this percentage of the remaining angle.
    /// </summary>
    public float turnspeed = 8;

    /// <summary>
    /// Maximum speed at which the fighter turns to his opponent, in degrees per second. If he
    /// turned faster, the player's camera would spin.
    /// </summary>
    private const float MaxTurnSpeed = 150;

    /// <summary>
    /// How many times as fast the fighter turns while his opponent guards against a blow that no guard can stop. This
    /// is fast enough to hit an opponent who first steps aside and then guards.
    /// </summary>
    private const float GuardTurnFactor = 4;

    /// <summary>How long the player waits before he turns to another opponent, in seconds.</summary>
    public float lookupThrottleTime = 0.2f;

    [NotStored] public Combatant? MyCombatant, enemyCombatant;
    [NotStored] public StateAnimator? MyAnimator;
    [NotStored] public bool LookUp = true;

    /// <summary>Whether the fighter keeps turning towards his opponent during the current blow.</summary>
    private bool hunts;

    /// <summary>The opponent to whom the player turns after <see cref="lookupThrottleTime"/>.</summary>
    private Combatant? next;
    private float nextSince;

    /// <summary>
    /// Returns all opponents of the player in a duel, even before it begins. While the scene is still starting, the list can be
    /// empty, because the opponents' figures have no combatants yet.
    /// </summary>
    public static List<Combatant> FindOpponents()
    {
        var found = new List<Combatant>();
        foreach (var figure in World.Current.FindAllWithTag("Enemy"))
            if (ComponentHelper.GetCombatant(figure) is { } opponent)
                found.Add(opponent);
        return found;
    }

    protected override void WhenStarted() => MyAnimator = WorldObject.InChildren<StateAnimator>();

    protected override void EveryFrame()
    {
        MyCombatant ??= ComponentHelper.GetCombatant(WorldObject);
        if (MyCombatant == null)
            return;
        ChangeEnemyCombatant();
        LookThrottleExecute();
    }

    public void ChangeEnemyCombatant()
    {
        if (Target is { } target)
        {
            enemyCombatant = target;
            return;
        }
        if (!MyCombatant!.IsPlayerControlled())
        {
            enemyCombatant = Tarv.Game.ActiveGroup.Leader;
            return;
        }
        // The opponent who strikes or lies open matters more than the nearest one. Otherwise, a player who steps aside
        // from a blow could turn his back on the striker, and his next cut would miss.
        var found = WorldObject.Get<Watchfulness>()?.FindStrikerOrOpen() ?? FindNearest();
        if (found != next)
            (next, nextSince) = (found, Clock.Now);
        else if (Clock.Now - nextSince >= lookupThrottleTime)
            enemyCombatant = next;
    }

    private Combatant? FindNearest() =>
        Tarv.Game.Combatants.GetNearest(Tarv.Game.ActiveGroup.Leader, addPlayerGroup: false, Range.Battle, isEnemy: Consider.Yes, isDead: Consider.No,
            // During a fight, ignores spectators, since the player must not turn to them.
            inBattle: MyCombatant!.Battle.InBattle ? Consider.Yes : Consider.Ignore);

    /// <summary>The combatant to whom the fighter must turn now, such as an opponent in a sword lock with him; null for none.</summary>
    private Combatant? Target => MyCombatant is { Battle: { LastTargets: [{ Dead: false } target, ..], IsActing: var acts } } && target != MyCombatant
        && (IsLockedWith(target) || target.Status.IsEffectSet((int)StatusEffectID.Fallen) || acts && !Tarv.Battle.IsRealTime) ? target : null;

    private bool IsLockedWith(Combatant other) => MyCombatant!.Status.IsEffectSet((int)StatusEffectID.SwordLock) && other.Status.IsEffectSet((int)StatusEffectID.SwordLock);

    public void LookThrottleExecute()
    {
        hunts &= Blow is { FollowsLeaps: true } || enemyCombatant?.Status.IsEffectSet((int)StatusEffectID.SideStep) != true;
        if ((LookUp || Strikes && (hunts || SeesStroll) || FindsGuard) && MyCombatant is { Dead: false, Battle.InBattle: true, GridCell: null } && MyAnimator.IsAlive() && MyAnimator.Enabled)
            LookUpEnemys(true);
    }

    private bool Strikes => MyAnimator.Alive()?.GetState() is "Raise" or "Blow";

    /// <summary>
    /// Whether the opponent is guarding against this fighter's blow, although no guard can stop it. The fighter then keeps turning to
    /// him, so that the blow doesn't miss.
    /// </summary>
    private bool FindsGuard => Strikes && Blow is not { CanBeStopped: true } && enemyCombatant?.Status.IsEffectSet((int)StatusEffectID.Guard) == true;

    /// <summary>
    /// Whether the opponent merely keeps walking during a blow that no guard can stop, and has escaped earlier blows in the same way. This
    /// fighter then keeps turning to him, so that nobody is safe just because he walks in circles.
    /// </summary>
    private bool SeesStroll => Blow is not { CanBeStopped: true } && enemyCombatant?.SpawnedObject.Alive()?.Get<Watchfulness>()?.KeepsStrolling == true;

    private Blow? Blow => WorldObject.Get<BladeContact>()?.Blow;

    public void BeginBlow(string name) => hunts = Blow.Named(name).Hunts;

    public void LookUpEnemys(bool LookUp)
    {
        if (!(enemyCombatant?.SpawnedObject).IsAlive())
            return;
        var way = (enemyCombatant!.SpawnedObject!.Transform.Position - Transform.Position) with { Y = 0 };
        if (way.LengthSquared() <= 0.0001f)
            return;
        var angle = Maths.Angle(Transform.Forward, way);
        var share = Clock.Delta * System.MathF.Min(turnspeed, MaxTurnSpeed / System.MathF.Max(1, angle)) * (FindsGuard ? GuardTurnFactor : 1);
        Transform.Rotation = Maths.Slerp(Transform.Rotation, VectorHelper.LookAt(Vector3.Zero, way), share);
    }
}
