using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Attached to an object with a collider: starts random battles while the player walks inside that collider.</summary>
[MenuPath("Tarv Framework/Battles/Random Battle Area")]
public class RandomBattleArea : BaseConditionComponent, IEventStarter
{
    /// <summary>
    /// The object whose arena is used for the random battles. If it is null or has no arena, <see cref="useNearestArena"/> decides.
    /// </summary>
    public WorldObject? battleComponentObject;

    /// <summary>
    /// Whether the arena of <see cref="battleComponentObject"/> is moved to the player when a battle begins. New
    /// arenas are always created at the player's position.
    /// </summary>
    public bool setBCPos;

    /// <summary>
    /// Whether the arena of <see cref="battleComponentObject"/> is turned in the direction in which the player looks
    /// when a battle begins. New arenas always face that way.
    /// </summary>
    public bool setBCRot;

    /// <summary>Whether to use the nearest arena, instead of a new one, if <see cref="battleComponentObject"/> has none.</summary>
    public bool useNearestArena;

    /// <summary>Has no effect, but stored scenes contain it.</summary>
    public float arenaRange = 20;
    public BattleSystemType battleType;

    /// <summary>The chance that a check leads to a battle, in percent. The game settings can define another range for chances.</summary>
    public float battleChance = 10;

    /// <summary>
    /// Time between two checks for a random battle, in seconds. There are no checks while the player stands
    /// still. The missed ones follow when the player walks on.
    /// </summary>
    public float checkInterval = 0.5f;

    /// <summary>Whether this area measures distances only along the ground, without differences in height.</summary>
    [OldName("ignoreYDistance")] public bool ignoreHeightDistance = true;

    /// <summary>How far the player has to walk before the next check for a random battle, in units.</summary>
    public float minMoveCheckDistance = 0.1f;

    /// <summary>
    /// Minimum distance between two battles, in units. For the first battle, it is measured from where the player entered the area.
    /// </summary>
    public float minBattleDistance = 5;

    /// <summary>
    /// The distance at which the next check for a battle always succeeds, in units. At smaller distances,
    /// <see cref="battleChance"/> decides. Measured from the last battle, or from where the player entered the area if there was
    /// none yet. Has no effect if <see cref="battleChance"/> is 0.
    /// </summary>
    public float maxBattleDistance = 15;

    /// <summary>The possible enemies. Each battle is against one entry of this list, chosen at random.</summary>
    public BattleCombatant[] combatant = [new()];

    /// <summary>
    /// The chance of each entry of <see cref="combatant"/> to be chosen for a battle, in percent. The game settings can define another
    /// range for chances. If the chances add up to less than 100 percent, sometimes no entry is chosen and there is no battle.
    /// </summary>
    public float[] chance = [100];

    private bool isInside;

    /// <summary>
    /// Whether the area has been enabled at any time since the player entered it. Only then does it change its variables when
    /// the player leaves, even if an event has disabled it meanwhile.
    /// </summary>
    private bool wasEnabled;

    /// <summary>Where the player was at the last check; before the first check, where the player entered the area.</summary>
    private Vector3 lastPosition;

    /// <summary>Where the player was when a battle was last due; before the first battle, where the player entered the area.</summary>
    private Vector3 lastBattlePosition;

    /// <summary>
    /// Seconds in the area that count towards the next check for a battle. Time in battles doesn't count.
    /// Each check subtracts <see cref="checkInterval"/>.
    /// </summary>
    private float waited;

    /// <summary>The arena that was created only for the current battle; null if there is none.</summary>
    private BattleComponent? ownArena;

    public WorldObject? StarterObject => WorldObject;

    protected override void WhenEnabled() => wasEnabled |= isInside;

    protected override void WhenInContact(Contact contact)
    {
        if (!contact.IsTrigger || contact.OtherObject != Tarv.Game.GetPlayer())
            return;
        var place = contact.OtherObject.Transform;
        if (contact is { Phase: ContactPhase.Enter, IsTakenOver: false } && CheckVariables())
        {
            isInside = true;
            wasEnabled |= IsActiveAndEnabled;
            InitInterval(place.Position);
        }
        else if (contact.Phase == ContactPhase.Stay && isInside && IsActiveAndEnabled && !Tarv.Control.InBattle)
            CheckInterval(place.Position, place.EulerAngles);
        else if (contact.Phase == ContactPhase.Exit && isInside)
        {
            isInside = false;
            if (wasEnabled)
                SetVariables();
            wasEnabled = false;
        }
    }

    /// <summary>Resets the measured time and distance, as if the player had just entered the area at this position.</summary>
    public void InitInterval(Vector3 position)
    {
        lastPosition = lastBattlePosition = position;
        waited = 0;
    }

    /// <summary>
    /// Called every frame while the player is in the area and no battle is running. Checks from time to time whether a battle begins.
    /// </summary>
    /// <param name="rotation">The player's rotation, as Euler angles in degrees.</param>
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
    /// percent, the result can also be −1, which means no battle.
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

    /// <summary>Starts a battle against an entry of <see cref="combatant"/>. Does nothing if the entry contains nobody.</summary>
    /// <param name="rotation">The player's rotation, as Euler angles in degrees.</param>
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

/// <summary>A real-time battle runs while the player is in this area. Without a collider, the area covers the whole scene.</summary>
[MenuPath("Tarv Framework/Battles/Real Time Battle Area")]
public class RealTimeBattleArea : BaseConditionComponent
{
    /// <summary>
    /// The colliders that are in the area now. The player can have several, and has left the area only when all of them are outside.
    /// </summary>
    private readonly List<ColliderBase> inside = [];

    /// <summary>Whether the area has started and wasn't destroyed because of its conditions.</summary>
    private bool isReady;

    /// <summary>Whether <see cref="Battle.RealTimeAreaCount"/> includes this area.</summary>
    private bool isCounted;

    /// <summary>
    /// Whether the player has just entered the area, but isn't counted as inside yet. <see cref="Enter"/>
    /// waits two frames before it counts the player.
    /// </summary>
    private bool isComing;

    /// <summary>
    /// Whether the player has just left the area, but is still counted as inside. <see cref="Leave"/> ends this two frames later.
    /// </summary>
    private bool isGoing;

    public bool IsSceneArea() => !WorldObject.Get<ColliderBase>().IsAlive();

    protected override void WhenStarted()
    {
        isReady = !CheckAutoDestroy();
        if (isReady && IsSceneArea())
            Count();
        new Held(on =>
        {
            if (on)
                Tarv.Control.PlayerChanged += PlayerChanged;
            else
                Tarv.Control.PlayerChanged -= PlayerChanged;
        }, this).Raise();
    }

    /// <summary>Called when the player controls another object. If it is already in the area, there is no new contact that would count it.</summary>
    private void PlayerChanged(WorldObject? player, WorldObject? old)
    {
        // During a battle in an arena, the player may control somebody else only for a turn.
        if (IsActiveAndEnabled && !isCounted && !Tarv.Control.InBattle)
            CountIfInside();
    }

    private void CountIfInside()
    {
        if (inside.Exists(IsPlayers) && CheckVariables())
            StartRoutine(Enter());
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
        // If the area's game is over, the variables already belong to the next one.
        if (!Tarv.Game.IsInOldScene)
            SetVariables();
    }

    /// <summary>Counts the area if it covers the whole scene, or if the player is already inside.</summary>
    protected override void WhenEnabled()
    {
        if (isReady && IsSceneArea())
            Count();
        else
            CountIfInside();
    }

    protected override void WhenDisabled()
    {
        isComing = isGoing = false;
        if (Tarv.Instantiated && isCounted)
            Uncount();
    }

    protected override void WhenInContact(Contact contact)
    {
        if (!contact.IsTrigger || contact.Phase == ContactPhase.Stay)
            return;
        var enters = contact.Phase == ContactPhase.Enter;
        if (enters)
            inside.Add(contact.Other);
        else
            inside.Remove(contact.Other);
        if (!IsActiveAndEnabled)
            return;
        if (enters && IsPlayers(contact.Other) && CheckVariables())
            StartRoutine(Enter());
        else if (!enters && !inside.Exists(IsPlayers))
            StartRoutine(Leave());
    }

    private static bool IsPlayers(ColliderBase collider) =>
        collider.IsAlive() && Tarv.Game.GetPlayer().Alive() is { } player && collider.Transform.Root == player.Transform.Root;

    /// <summary>
    /// Returns whether two frames and a physics step have passed since a moment. <see cref="Enter"/> and <see cref="Leave"/> wait for this,
    /// because the player can briefly lose contact: at the area's edge, or when another figure replaces the player's. At a high frame rate,
    /// two frames are too short for the physics step that finds the new contact.
    /// </summary>
    private static bool IsSettled((int Frame, float Time) since) =>
        Clock.Frame >= since.Frame + 2 && Clock.Now >= since.Time + Clock.PhysicsDelta;

    private IEnumerator<Wait> Enter()
    {
        (isComing, isGoing) = (true, false);
        for (var start = (Clock.Frame, Clock.Now); !IsSettled(start);)
            yield return Wait.Frame;
        // While a scene is ending, a fight would end at once and take away the gains that the player hasn't collected yet.
        while (isComing && (Tarv.Control.ChangingScene || Tarv.Game.IsInOldScene))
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
        for (var start = (Clock.Frame, Clock.Now); !IsSettled(start);)
            yield return Wait.Frame;
        if (!isGoing)
            yield break;
        isGoing = false;
        if (isCounted)
            Uncount();
    }
}
