using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Starts random battles while the player walks inside its collider.</summary>
[MenuPath("Tarv Framework/Battles/Random Battle Area")]
public class RandomBattleArea : BaseConditionComponent, IEventStarter
{
    /// <summary>The object with the arena for the random battles.</summary>
    public WorldObject? battleComponentObject;

    /// <summary>
    /// Whether the arena of <see cref="battleComponentObject"/> is moved to the player when a battle
    /// begins. New arenas are always created there.
    /// </summary>
    public bool setBCPos;

    /// <summary>
    /// Whether the arena of <see cref="battleComponentObject"/> is turned in the direction in
    /// which the player looks. New arenas always are.
    /// </summary>
    public bool setBCRot;

    /// <summary>Whether to use the nearest arena, instead of a new one, if <see cref="battleComponentObject"/> has none.</summary>
    public bool useNearestArena;

    /// <summary>Has no effect. Only kept for stored scenes.</summary>
    public float arenaRange = 20;
    public BattleSystemType battleType;

    /// <summary>The chance that a check leads to a battle, in percent unless the game settings define another range for chances.</summary>
    public float battleChance = 10;

    /// <summary>
    /// Time between two checks for a random battle, in seconds. Checks that are due while the player stands
    /// still take place as soon as the player walks on.
    /// </summary>
    public float checkInterval = 0.5f;

    /// <summary>Whether to ignore differences in height and measure only along the ground.</summary>
    [OldName("ignoreYDistance")] public bool ignoreHeightDistance = true;

    /// <summary>How far the player has to walk before the next check for a random battle, in units.</summary>
    public float minMoveCheckDistance = 0.1f;

    /// <summary>Minimum distance of a battle from the previous one, or from where the player entered the area, in units.</summary>
    public float minBattleDistance = 5;

    /// <summary>
    /// Distance from the last battle, or from where the player entered the area, in units, beyond which the
    /// next check always leads to a battle. A <see cref="battleChance"/> of 0 prevents this.
    /// </summary>
    public float maxBattleDistance = 15;
    public BattleCombatant[] combatant = [new()];

    /// <summary>
    /// The chance of each entry of <see cref="combatant"/>, usually in percent. If the chances add up to less than
    /// 100 percent, there may be no battle.
    /// </summary>
    public float[] chance = [100];

    private bool isInside;

    /// <summary>Where the player was at the last check; before the first check, where the player entered the area.</summary>
    private Vector3 lastPosition;

    /// <summary>Where the player was when a battle was last due; before the first battle, where the player entered the area.</summary>
    private Vector3 lastBattlePosition;

    /// <summary>Seconds in the area since the last check for a random battle, without the time in battles.</summary>
    private float waited;

    /// <summary>The arena that was created only for the current battle; null if there is none.</summary>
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

    /// <summary>Resets the measured time and distance, as if the player had just entered the area at this position.</summary>
    public void InitInterval(Vector3 position)
    {
        lastPosition = lastBattlePosition = position;
        waited = 0;
    }

    /// <param name="rotation">Euler angles in degrees.</param>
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
        // Even if no enemies are chosen now, the next battle has to begin at a distance from here.
        lastBattlePosition = position;
        if (DrawEntry() is >= 0 and var index && index < combatant.Length)
            StartBattle(index, position, rotation);

        float DistanceTo(Vector3 place) => VectorHelper.Distance(position, place, ignoreHeightDistance);
    }

    /// <summary>
    /// Returns the index of a random entry of <see cref="combatant"/>. If the chances add up to less than 100
    /// percent, it can also return −1, for no battle.
    /// </summary>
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

    /// <param name="rotation">Euler angles in degrees.</param>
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

/// <summary>An area for real-time battles, which need no arena. Without a collider it covers the whole scene.</summary>
[MenuPath("Tarv Framework/Battles/Real Time Battle Area")]
public class RealTimeBattleArea : BaseConditionComponent
{
    /// <summary>
    /// The colliders that are in the area now. A player can have several, and has left the area only when all of them have.
    /// </summary>
    private readonly List<ColliderBase> inside = [];

    /// <summary>Whether <see cref="Battle.RealTimeAreaCount"/> includes this area.</summary>
    private bool isCounted;

    /// <summary>Whether the player has just entered the area. This takes effect two frames later.</summary>
    private bool isComing;

    /// <summary>Whether the player has just left the area. This takes effect two frames later.</summary>
    private bool isGoing;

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

    // Enter and Leave wait for two frames, since the player can lose contact for a moment at the area's edge.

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
