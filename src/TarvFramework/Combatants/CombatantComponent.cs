using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Connects an object in the scene with its combatant: registers the combatant, and measures how the object moves.</summary>
public class CombatantComponent : Script
{
    /// <summary>How far an object may move to and fro on the spot without getting on, in units.</summary>
    private const float Tremble = 0.2f;

    [NotStored] public Combatant? combatant;

    /// <summary>The component that placed the combatant in the scene; null if there is none.</summary>
    [NotStored] public AddCombatant? addCombatantComponent;

    // Components that can move the object. The first one that exists provides the velocity.
    internal CharacterMover? Mover { get; private set; }
    private Body? body;
    private Body2D? body2D;
    private NavigationAgent? agent;
    private Vector3 lastPosition;

    /// <summary>
    /// The lowest corner of a box around the places where the object has been since it began to walk. The box follows the object, and no side
    /// gets longer than <see cref="Tremble"/>.
    /// </summary>
    private Vector3 lowest;

    /// <summary>The highest corner of the same box.</summary>
    private Vector3 highest;

    /// <summary>The value of <see cref="Clock.Now"/> in the last frame.</summary>
    private float lastFrameTime;

    /// <summary>Whether the combatant is in the air. Always false for objects without a <see cref="CharacterMover"/>.</summary>
    public bool InAir { get; private set; }

    /// <summary>Speed along the ground, in units per second.</summary>
    public float HorizontalSpeed { get; private set; }

    public float VerticalSpeed { get; private set; }

    /// <summary>
    /// The value of <see cref="Clock.Now"/> when the object last got a centimetre further, or when <see cref="BeginWalk"/> was called. While the
    /// game is paused or the combatant acts, this time moves on with the clock, so that neither counts as rest.
    /// </summary>
    public float LastMoveTime { get; private set; }

    /// <summary>
    /// Whether this component belongs to the combatant's current object. An object that was
    /// replaced can exist for a while beside the new one.
    /// </summary>
    private bool IsItsOwn => combatant?.Component == this;

    protected override void WhenStarted()
    {
        Mover = ComponentHelper.GetInFigure<CharacterMover>(WorldObject);
        body = ComponentHelper.GetInFigure<Body>(WorldObject);
        body2D = ComponentHelper.GetInFigure<Body2D>(WorldObject);
        agent = ComponentHelper.GetInFigure<NavigationAgent>(WorldObject);
        lastPosition = Transform.Position;
        if (combatant == null)
            return;
        foreach (var damage in WorldObject.AllInChildren<DamageBase>())
            damage.Combatant = combatant;
    }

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
        // Registers the combatant again every frame, even in pauses, since loading a scene clears the registry.
        Register();
        if (Tarv.Game.Paused)
            return;
        if (CanMeetPlayer(combatant) is { } leader && IsFightDue(combatant, leader))
            StartFight(combatant, leader);
    }

    /// <summary>Returns the leader of the player's group if a battle with the combatant could begin now; otherwise null.</summary>
    private static Combatant? CanMeetPlayer(Combatant combatant)
    {
        var setting = combatant.Setting;
        if (!setting.autoStartBattles && !setting.useAutoStartMoveDetection || combatant.Dead
            || Tarv.Control is { CanInteract: false } or { InBattle: true } or { ChangingScene: true }
            || Tarv.Battle.IsReturningToRealTimeArea)
            return null;
        var players = Tarv.Game.ActiveGroup;
        // Otherwise, a battle that is lost immediately would begin again and again: one in which nobody
        // can fight, or which the leader's death loses.
        return players.GetBattle().Exists(static member => !member.Dead)
            && players.Leader is { } leader && leader.SpawnedObject.IsAlive() && combatant.IsEnemy(leader)
            && !(leader.Dead && Tarv.BattleSystem.Get(combatant.Group.BattleType) is { defeatPlayerDead: true }) ? leader : null;
    }

    private static bool IsFightDue(Combatant combatant, Combatant leader)
    {
        var setting = combatant.Setting;
        return (setting.autoStartBattles && setting.battleStartRange.InRange(combatant, leader)
                || setting.useAutoStartMoveDetection && setting.autoStartMoveDetection?.Check(combatant, leader) == true)
            && setting.CheckAutoStartBattleRequirements(combatant, leader);
    }

    /// <summary>Starts a battle midway between the combatant and the leader of the player's group.</summary>
    private void StartFight(Combatant combatant, Combatant leader)
    {
        var place = leader.SpawnedObject!.Transform;
        var middle = (Transform.Position + place.Position) / 2;
        BattleComponent.FindOrMake([combatant], middle, place).StartGroup(combatant.Group, null);
    }

    protected override void LateInFrame()
    {
        if (combatant == null)
            return;
        var passed = Clock.Now - lastFrameTime;
        lastFrameTime = Clock.Now;
        if (Tarv.Game.Paused || Tarv.Game.TimeScale == 0 || combatant.Actions is { Fired: true } or { Count: > 0 })
            LastMoveTime = MathF.Min(LastMoveTime + passed, Clock.Now);
        // Some objects go on moving during a pause. Their whole distance would otherwise count as the first step after the pause.
        if (Tarv.Game.Paused)
            lastPosition = Transform.Position;
        else
            UpdateMovementDelta();
    }

    /// <summary>
    /// Measures the object's velocity, and stores it in <see cref="HorizontalSpeed"/> and <see cref="VerticalSpeed"/>. If the
    /// object has got on, also updates <see cref="LastMoveTime"/>.
    /// </summary>
    public void UpdateMovementDelta()
    {
        var position = Transform.Position;
        SetVelocity(combatant?.Setting.moveSettings.usePositionChange != true && MeasuredVelocity() is { } measured ? measured
            : Clock.Delta > 0 ? (position - lastPosition) / Clock.Delta : Vector3.Zero);
        lastPosition = position;
        // Somebody who walks against a wall still slides by fractions of a millimetre, or trembles by some centimetres.
        if (Vector3.Distance(position, Vector3.Clamp(position, lowest, highest)) < 0.01f)
            return;
        lowest = Vector3.Max(Vector3.Min(lowest, position), position - new Vector3(Tremble));
        highest = Vector3.Min(Vector3.Max(highest, position), position + new Vector3(Tremble));
        LastMoveTime = Clock.Now;
    }

    /// <summary>
    /// Called when the object is ordered to walk to a new place. Otherwise an object that has rested would count as stuck before it starts to
    /// walk.
    /// </summary>
    public void BeginWalk()
    {
        lowest = highest = Transform.Position;
        LastMoveTime = Clock.Now;
    }

    private Vector3? MeasuredVelocity()
    {
        if (Mover.IsAlive())
        {
            InAir = !Mover.IsGrounded && !Ground.NothingFalls;
            return Mover.Velocity;
        }
        if (body.IsAlive())
            return body.Velocity;
        if (body2D.IsAlive())
            return new(body2D.Velocity, 0);
        return agent.IsAlive() ? agent.Velocity : null;
    }

    /// <summary>
    /// Sets the horizontal and the vertical speed, until the velocity is next measured. In a 2D game seen from above,
    /// the vertical speed is the speed up or down the screen.
    /// </summary>
    public void SetVelocity(Vector3 velocity)
    {
        VerticalSpeed = velocity.Y;
        HorizontalSpeed = new Vector2(velocity.X, Ground.NothingFalls ? velocity.Y : velocity.Z).Length();
    }

    /// <summary>
    /// Handles a click on the combatant, or content that was dragged onto the combatant. Returns whether this had an effect.
    /// </summary>
    /// <param name="drag">The dragged content; null for a click.</param>
    public bool DropInteract(DragInfo? drag) =>
        combatant != null && (drag != null ? drag.Origin?.DroppedOnCombatant(combatant, drag) == true : Tarv.Battle.CombatantClicked(combatant));
}
