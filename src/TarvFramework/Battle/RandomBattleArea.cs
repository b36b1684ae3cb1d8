using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Lets battles begin by chance while the player walks here.</summary>
[MenuPath("Tarv Framework/Battles/Random Battle Area")]
public class RandomBattleArea : BaseConditionComponent, IEventStarter
{
    /// <summary>The object with the arena in which these battles are fought.</summary>
    public WorldObject? battleComponentObject;

    /// <summary>The arena moves to the player when a battle begins.</summary>
    public bool setBCPos;

    /// <summary>The arena turns as the player looks.</summary>
    public bool setBCRot;

    /// <summary>Without an arena of its own the area takes the nearest one; otherwise it makes one.</summary>
    public bool useNearestArena;

    /// <summary>Does nothing, and is only kept for stored scenes.</summary>
    public float arenaRange = 20;
    public BattleSystemType battleType;

    /// <summary>How likely each check leads to a battle, in percent unless the game's settings give chances another range.</summary>
    public float battleChance = 10;

    /// <summary>Seconds for which the player must have walked until the next check.</summary>
    public float checkInterval = 0.5f;

    /// <summary>Distances are measured along the ground, without the difference in height.</summary>
    [OldName("ignoreYDistance")] public bool ignoreHeightDistance = true;

    /// <summary>How far the player must have come since the last check for another one, in units.</summary>
    public float minMoveCheckDistance = 0.1f;

    /// <summary>How far from the last battle there is none, in units. Beyond the maximum, which follows, one is certain.</summary>
    public float minBattleDistance = 5;
    public float maxBattleDistance = 15;
    public BattleCombatant[] combatant = [new()];

    /// <summary>How likely each of the entries is drawn, compared with the others.</summary>
    public float[] chance = [100];

    private bool isInside;

    /// <summary>Where the player was at the last check, and when a battle was last drawn.</summary>
    private Vector3 lastPosition, lastBattlePosition;

    /// <summary>Seconds of movement since the last check.</summary>
    private float waited;

    /// <summary>Made for the present battle alone.</summary>
    private BattleComponent? ownArena;

    public WorldObject? StarterObject => WorldObject;

    protected override void WhenInContact(Contact contact)
    {
        if (!contact.IsTrigger || contact.OtherObject != Tarv.Game.GetPlayer())
            return;
        var place = contact.OtherObject.Transform;
        if (contact.Phase == ContactPhase.Enter && CheckVariables())
        {
            isInside = true;
            InitInterval(place.Position);
        }
        else if (contact.Phase == ContactPhase.Stay && isInside && !Tarv.Control.InBattle)
            CheckInterval(place.Position, place.EulerAngles);
        else if (contact.Phase == ContactPhase.Exit && isInside)
        {
            isInside = false;
            SetVariables();
        }
    }

    /// <summary>As when the player enters the area here.</summary>
    public void InitInterval(Vector3 position)
    {
        lastPosition = lastBattlePosition = position;
        waited = 0;
    }

    /// <param name="rotation">Degrees.</param>
    public void CheckInterval(Vector3 position, Vector3 rotation)
    {
        waited += Tarv.Game.DeltaMovementTime;
        if (DistanceTo(lastPosition) < minMoveCheckDistance || waited < checkInterval)
            return;
        waited -= checkInterval;
        lastPosition = position;
        var battle = battleChance * Tarv.Game.RandomBattleFactor * Tarv.Game.RandomBattleChance / 100;
        var distance = DistanceTo(lastBattlePosition);
        if (battle <= 0 || distance < maxBattleDistance && (distance < minBattleDistance || !Tarv.GameSettings.CheckRandom(battle)))
            return;
        // Also where no opponent is drawn: the next battle is as far away all the same.
        lastBattlePosition = position;
        if (DrawEntry() is >= 0 and var index && index < combatant.Length)
            StartBattle(index, position, rotation);

        float DistanceTo(Vector3 place) => VectorHelper.Distance(position, place, ignoreHeightDistance);
    }

    /// <summary>−1 where the draw lies beyond all shares.</summary>
    private int DrawEntry()
    {
        var (drawn, sum) = (Tarv.GameSettings.GetRandom(), 0f);
        for (var i = 0; i < chance.Length; i++)
        {
            if (drawn >= sum && drawn <= sum + chance[i])
                return i;
            sum += chance[i];
        }
        return -1;
    }

    /// <param name="rotation">Degrees.</param>
    public void StartBattle(int index, Vector3 position, Vector3 rotation)
    {
        if (combatant[index].GetGroup() is not { } group)
            return;
        var arena = BattleComponent.Find(
            battleComponentObject, setBCPos, setBCRot, useNearestArena, position, rotation, "_RandomBattle", out var isNew);
        ownArena = isNew ? arena : null;
        (arena.useSceneID, arena.battleType, arena.startType) = (false, battleType, EventStartType.None);
        arena.StartGroup(group, this);
    }

    public void EventEnded()
    {
        HaldenWrapper.Destroy(ownArena.Alive()?.WorldObject);
        ownArena = null;
    }
}

/// <summary>Where real-time battles are fought, without an arena. Without a collider it is the whole scene.</summary>
[MenuPath("Tarv Framework/Battles/Real Time Battle Area")]
public class RealTimeBattleArea : BaseConditionComponent
{
    /// <summary>All colliders in the area: the player can have several, and stays until the last of them has left.</summary>
    private readonly List<ColliderBase> inside = [];

    /// <summary>It has added itself to the battle's count.</summary>
    private bool isCounted;

    /// <summary>The player has come or gone, and that waits to take effect.</summary>
    private bool isComing, isGoing;

    public bool IsSceneArea() => !WorldObject.Get<ColliderBase>().IsAlive();

    protected override void WhenStarted()
    {
        if (!CheckAutoDestroy() && IsSceneArea())
            Count();
    }

    private void Count()
    {
        isCounted = true;
        Tarv.Battle.RealTimeAreaCount++;
    }

    private void Uncount()
    {
        isCounted = false;
        Tarv.Battle.RealTimeAreaCount--;
        SetVariables();
    }

    protected override void WhenDisabled()
    {
        inside.Clear();
        isComing = isGoing = false;
        if (Tarv.Instantiated && (isCounted || IsSceneArea()))
            Uncount();
    }

    protected override void WhenInContact(Contact contact)
    {
        if (!contact.IsTrigger || !IsActiveAndEnabled)
            return;
        if (contact.Phase == ContactPhase.Enter)
        {
            inside.Add(contact.Other);
            if (IsPlayers(contact.Other) && CheckVariables())
                StartRoutine(Enter());
        }
        else if (contact.Phase == ContactPhase.Exit && inside.Remove(contact.Other) && !inside.Exists(IsPlayers))
            StartRoutine(Leave());
    }

    private static bool IsPlayers(ColliderBase collider) =>
        collider.IsAlive() && Tarv.Game.GetPlayer().Alive() is { } player && collider.Transform.Root == player.Transform.Root;

    // Both wait, so that who flickers at the edge neither ends a battle nor begins another.

    private IEnumerator<Wait> Enter()
    {
        (isComing, isGoing) = (true, false);
        yield return Wait.Frame;
        yield return Wait.Frame;
        if (!isComing)
            yield break;
        isComing = false;
        if (!isCounted)
            Count();
    }

    private IEnumerator<Wait> Leave()
    {
        (isComing, isGoing) = (false, true);
        yield return Wait.Frame;
        yield return Wait.Frame;
        if (!isGoing)
            yield break;
        isGoing = false;
        if (isCounted)
            Uncount();
    }
}
