using System.Collections.Generic;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>On a fighter: turns him to his opponent, except on a board, where that is a choice. The player's is the nearest one, once that has stayed the same for a moment.</summary>
public class LookUpEnemysCS : Script
{
    /// <summary>The share of the way that he turns in a second, as long as it is small.</summary>
    public float turnspeed = 8;

    /// <summary>Degrees a second, however far he has to turn: the camera goes round with the player.</summary>
    private const float Fastest = 150;

    /// <summary>Seconds.</summary>
    public float lookupThrottleTime = 0.2f;

    [NotStored] public Combatant? MyCombatant, enemyCombatant;
    [NotStored] public StateAnimator? MyAnimator;
    [NotStored] public bool LookUp = true;

    /// <summary>Whether he still turns to his opponent while he strikes this blow.</summary>
    private bool hunts;

    private Combatant? nearest;
    private float nearestSince;

    /// <summary>All whom the player meets in a duel, also before it begins; none until they have their fighters.</summary>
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
        var found = Tarv.Game.Combatants.GetNearest(Tarv.Game.ActiveGroup.Leader, addPlayerGroup: false, Range.Battle, isEnemy: Consider.Yes, isDead: Consider.No,
            // Others may look on, and he doesn't turn to them.
            inBattle: MyCombatant.Battle.InBattle ? Consider.Yes : Consider.Ignore);
        if (found != nearest)
            (nearest, nearestSince) = (found, Clock.Now);
        else if (Clock.Now - nearestSince >= lookupThrottleTime)
            enemyCombatant = nearest;
    }

    /// <summary>The opponent whose sword is locked with his, or the opponent or companion that he has chosen to strike in a fight by turns. Otherwise null.</summary>
    private Combatant? Target => MyCombatant is { Battle: { LastTargets: [{ Dead: false } target, ..], IsActing: var acts } } && target != MyCombatant
        && (IsLockedWith(target) || acts && !Tarv.Battle.IsRealTime) ? target : null;

    private bool IsLockedWith(Combatant other) => MyCombatant!.Status.IsEffectSet((int)StatusEffectID.SwordLock) && other.Status.IsEffectSet((int)StatusEffectID.SwordLock);

    public void LookThrottleExecute()
    {
        hunts &= Blow is { FollowsLeaps: true } || enemyCombatant?.Status.IsEffectSet((int)StatusEffectID.SideStep) != true;
        if ((LookUp || MyAnimator.Alive()?.GetState() is "Raise" or "Blow" && (hunts || FindsGuard)) && MyCombatant is { Dead: false, Battle.InBattle: true, GridCell: null } && MyAnimator.IsAlive() && MyAnimator.Enabled)
            LookUpEnemys(true);
    }

    /// <summary>Who guards against what no guard holds stands still for it.</summary>
    private bool FindsGuard => Blow is not { CanBeStopped: true } && enemyCombatant?.Status.IsEffectSet((int)StatusEffectID.Guard) == true;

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
        Transform.Rotation = Maths.Slerp(Transform.Rotation, VectorHelper.LookAt(Vector3.Zero, way), Clock.Delta * System.MathF.Min(turnspeed, Fastest / System.MathF.Max(1, angle)));
    }
}
