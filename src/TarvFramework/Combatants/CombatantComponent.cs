using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Ties an object of the scene to its combatant: it registers the combatant and measures how the object moves.</summary>
public class CombatantComponent : Script
{
    [NotStored] public Combatant? combatant;

    /// <summary>What placed the combatant in the scene, if anything did.</summary>
    [NotStored] public AddCombatant? addCombatantComponent;

    // Whoever moves the object; the first of them tells its speed.
    private CharacterMover? mover;
    private Body? body;
    private Body2D? body2D;
    private NavigationAgent? agent;
    private Vector3 lastPosition;

    /// <summary>Only a character controller tells it.</summary>
    public bool InAir { get; private set; }

    /// <summary>World units per second, like the next.</summary>
    public float HorizontalSpeed { get; private set; }

    public float VerticalSpeed { get; private set; }

    /// <summary>When its place last changed, in seconds since the start. Movers write it when they begin.</summary>
    public float LastMoveTime { get; set; }

    /// <summary>A combatant can have taken another object or component before this one ends.</summary>
    private bool IsItsOwn => combatant?.Component == this;

    protected override void WhenStarted()
    {
        mover = Find<CharacterMover>();
        body = Find<Body>();
        body2D = Find<Body2D>();
        agent = Find<NavigationAgent>();
        lastPosition = Transform.Position;
        if (combatant == null)
            return;
        foreach (var damage in WorldObject.AllInChildren<DamageBase>())
            damage.Combatant = combatant;
    }

    private T? Find<T>() where T : Component => WorldObject.Get<T>() ?? Transform.Root.WorldObject.InChildren<T>();

    protected override void WhenEnabled() => Register();

    private void Register()
    {
        if (combatant != null && IsItsOwn)
            Tarv.Game.Combatants.Add(combatant, isJoiningBattle: false);
    }

    protected override void WhenDisabled()
    {
        if (combatant != null && IsItsOwn)
            Tarv.Game.Combatants.Remove(combatant);
    }

    protected override void WhenDestroyed()
    {
        if (combatant == null || !IsItsOwn)
            return;
        combatant.LeaveGrid();
        combatant.StorePosition();
        combatant.StoreComponentData();
        combatant.ClearHUD();
    }

    protected override void EveryFrame()
    {
        if (combatant == null)
            return;
        // Scene loads empty the registry, also of those that stay. Menus that pause the game can bring somebody into the scene.
        Register();
        if (Tarv.Game.Paused)
            return;
        if (CanMeetPlayer(combatant) is { } leader && IsFightDue(combatant, leader))
            StartFight(combatant, leader);
    }

    /// <summary>The player's leader, when a battle could begin now.</summary>
    private static Combatant? CanMeetPlayer(Combatant combatant)
    {
        var setting = combatant.Setting;
        if (!setting.autoStartBattles && !setting.useAutoStartMoveDetection || combatant.Dead || !Tarv.Control.CanInteract || Tarv.Control.InBattle)
            return null;
        var players = Tarv.Game.ActiveGroup;
        // Against nobody each battle would be lost at once, and the next one begin.
        return players.GetBattle().Exists(static member => !member.Dead)
            && players.Leader is { } leader && leader.SpawnedObject.IsAlive() && combatant.IsEnemy(leader) ? leader : null;
    }

    private static bool IsFightDue(Combatant combatant, Combatant leader)
    {
        var setting = combatant.Setting;
        return (setting.autoStartBattles && setting.battleStartRange.InRange(combatant, leader)
                || setting.useAutoStartMoveDetection && setting.autoStartMoveDetection?.Check(combatant, leader) == true)
            && setting.CheckAutoStartBattleRequirements(combatant, leader);
    }

    /// <summary>Midway between the two, in an arena of its own unless its spawner or placing component has one.</summary>
    private void StartFight(Combatant combatant, Combatant leader)
    {
        var place = leader.SpawnedObject!.Transform;
        var (middle, rotation) = ((Transform.Position + place.Position) / 2, place.EulerAngles);
        var arena = combatant.Group.Spawner.IsAlive() ? combatant.Group.Spawner.GetBattleComponent(middle, rotation)
            : addCombatantComponent.IsAlive() ? addCombatantComponent.GetBattleComponent(middle, rotation)
            : NewArena(combatant.Group, middle, rotation);
        if (arena.IsAlive())
            arena.StartGroup(combatant.Group, null);
    }

    private static BattleComponent NewArena(Group group, Vector3 position, Vector3 rotation)
    {
        var thing = World.Current.Add("_Battle");
        thing.Transform.SetPlace(position, Maths.FromEuler(rotation));
        var arena = thing.Add<BattleComponent>();
        arena.battleType = group.BattleType;
        arena.useSceneID = false;
        arena.DontDestroy();
        return arena;
    }

    protected override void LateInFrame()
    {
        if (combatant != null && !Tarv.Game.Paused)
            UpdateMovementDelta();
    }

    /// <summary>Measures how the object moves.</summary>
    public void UpdateMovementDelta()
    {
        var position = Transform.Position;
        SetVelocity(combatant?.Setting.moveSettings.usePositionChange != true && MeasuredVelocity() is { } measured ? measured
            : Clock.Delta > 0 ? (position - lastPosition) / Clock.Delta : Vector3.Zero);
        if (position == lastPosition)
            return;
        lastPosition = position;
        LastMoveTime = Clock.Now;
    }

    private Vector3? MeasuredVelocity()
    {
        if (mover.IsAlive())
        {
            InAir = !mover.IsGrounded && !Ground.NothingFalls;
            return mover.Velocity;
        }
        if (body.IsAlive())
            return body.Velocity;
        if (body2D.IsAlive())
            return new(body2D.Velocity, 0);
        return agent.IsAlive() ? agent.Velocity : null;
    }

    /// <summary>Until the next measurement. Seen from above, the vertical speed tells who walks up the screen from who walks down.</summary>
    public void SetVelocity(Vector3 velocity) =>
        (VerticalSpeed, HorizontalSpeed) = (velocity.Y, new Vector2(velocity.X, Ground.NothingFalls ? velocity.Y : velocity.Z).Length());

    /// <summary>Answers whether something happened.</summary>
    /// <param name="drag">None for a click.</param>
    public bool DropInteract(DragInfo? drag) =>
        combatant != null && (drag != null ? drag.Origin?.DroppedOnCombatant(combatant, drag) == true : Tarv.Battle.CombatantClicked(combatant));
}
