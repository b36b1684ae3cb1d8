using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Attached to the player: walks to an interaction and then starts it.</summary>
public class MoveToInteractionComponent : Script
{
    /// <summary>How long the player can be stuck before the walk ends, in seconds.</summary>
    private const float Patience = 1;

    /// <summary>How fast a player who can't walk on turns towards the interaction, in degrees per second.</summary>
    private const float TurnSpeed = 540;

    private Combatant? combatant;
    private BaseInteraction? interaction;
    private NamedMover? mover;
    private Held? playerBlock, cameraBlock;
    private bool isMoving;
    private Vector3 destination;
    private Vector3 lastPlace;

    /// <summary>The smallest distance to the destination since the walk began, in units.</summary>
    private float nearest;

    /// <summary>How long the player has made no progress on the way to the interaction, in seconds.</summary>
    private float stuck;

    /// <summary>Whether a battle or an event was already running when the walk began.</summary>
    private bool beganInBattle, beganInEvent;

    /// <summary>
    /// Whether the game has ended during the walk, or a battle or an event has begun. The interaction must not start in the middle of it.
    /// </summary>
    private bool IsInterrupted => Tarv.Game.IsInOldScene || Tarv.Control.InBattle && !beganInBattle || Tarv.Control.InEvent && !beganInEvent;

    private static MoveToInteractionSettings Settings => Tarv.GameControls.interaction.moveToInteraction;

    public void Init(Combatant combatant)
    {
        this.combatant = combatant;
        mover = new(WorldObject);
        mover.Prepare(Settings.Mover);
        playerBlock = new(static on => Tarv.Control.SetBlockPlayer(on ? 1 : -1), this);
        cameraBlock = new(static on => Tarv.Control.SetBlockCamera(on ? 1 : -1), this);
    }

    public void MoveToInteraction(BaseInteraction? interaction)
    {
        if (!interaction.IsAlive())
            return;
        this.interaction = interaction;
        var place = interaction.Transform.Position;
        var goal = interaction.destinationObject.Alive()?.Transform.Position;
        var way = Maths.Normalize(place - Transform.Position);
        if (!SetDestination(goal ?? place - way * ((combatant?.BoxRadius ?? 0) + interaction.MoveDestinationOffset), goal != null))
            StartInteraction();
    }

    /// <summary>Begins to walk to a position.</summary>
    /// <param name="force">Whether to walk there even if this doesn't bring the player nearer to the interaction.</param>
    /// <returns>False if the player doesn't need to walk there, or can't.</returns>
    public bool SetDestination(Vector3 position, bool force)
    {
        if (!interaction.IsAlive() || combatant == null || mover == null)
            return false;
        var place = interaction.Transform.Position;
        if (!force && Distance(Transform.Position, place) <= Distance(position, place))
            return false;
        // Makes the player's controls forget a place that was clicked on before. Otherwise the player would keep walking there.
        foreach (var control in WorldObject.AllInChildren<BasePlayerControl>())
            control.MoveToInteractionStartet(interaction);
        playerBlock!.Set(Settings.blockPlayer);
        cameraBlock!.Set(Settings.blockCamera);
        isMoving = true;
        (beganInBattle, beganInEvent) = (Tarv.Control.InBattle, Tarv.Control.InEvent);
        lastPlace = Transform.Position;
        nearest = float.PositiveInfinity;
        stuck = 0;
        destination = Settings.compType == MoveComponentType.NavigationAgent
            ? Navigation.Nearest(position, Settings.navMeshSampleDistance, Settings.navMeshSampleAreaMask) ?? position : position;
        var speed = interaction.overrideMoveToSpeed ? interaction.moveToSpeed : Settings.speed;
        return mover.MoveTo(Settings.Mover, speed.GetSpeed(combatant), destination);
    }

    private static float Distance(Vector3 a, Vector3 b) => VectorHelper.Distance(a, b, Settings.ignoreHeightDistance);

    protected override void EveryFrame()
    {
        if (!isMoving || Tarv.Game.Paused)
            return;
        var goal = interaction.Alive()?.destinationObject.Alive()?.Transform.Position ?? destination;
        var (from, place) = (lastPlace, Transform.Position);
        lastPlace = place;
        if (!interaction.IsAlive() || !interaction.IsActiveAndEnabled || IsInterrupted || Settings.CancelMovement())
            GiveUp();
        else if (Distance(NearestOnStep(from, place, goal), goal) < 0.1f)
            StartInteraction();
        else if (IsStuck(from, place, goal))
            EndBefore(interaction);
        else if (stuck > 0 && Stands(from, place))
            // An interaction beside the player may come within reach when the player turns towards it.
            Transform.Rotation = Maths.RotateTowards(Transform.Rotation, VectorHelper.Facing(place, VectorHelper.AtHeight(interaction.Transform.Position, place)), TurnSpeed * Tarv.Game.DeltaTime);
    }

    /// <summary>
    /// Returns the point nearest to the destination on the path that the player has covered since the last frame. A fast
    /// player can pass the destination between two frames.
    /// </summary>
    private static Vector3 NearestOnStep(Vector3 from, Vector3 to, Vector3 goal)
    {
        var step = to - from;
        return from + step * Maths.Clamp01(Vector3.Dot(goal - from, step) / Math.Max(step.LengthSquared(), float.Epsilon));
    }

    /// <summary>
    /// Called once per frame. Returns whether the player has been stuck for longer than <see cref="Patience"/>. With the default
    /// mover, which can circle around the destination, only coming nearer counts as progress.
    /// </summary>
    private bool IsStuck(Vector3 from, Vector3 place, Vector3 goal)
    {
        var distance = Distance(place, goal);
        var getsOn = Settings.compType == MoveComponentType.Default ? distance < nearest - 0.02f : !Stands(from, place);
        stuck = getsOn ? 0 : stuck + Tarv.Game.DeltaTime;
        // Remembers the distance only after noticeable progress. Otherwise the small steps of a slow player would never count as progress.
        if (getsOn)
            nearest = distance;
        return stuck > Patience;
    }

    /// <summary>Returns whether the player has hardly moved since the last frame.</summary>
    private static bool Stands(Vector3 from, Vector3 place) => Vector3.Distance(from, place) <= 0.1f * Tarv.Game.DeltaTime;

    /// <summary>
    /// Ends the walk of a player who is stuck. The interaction starts anyway if the player is near enough to start it with a key.
    /// </summary>
    private void EndBefore(BaseInteraction reached)
    {
        if (WorldObject.InChildren<InteractionController>()?.IsNear(reached) == true)
            StartInteraction();
        else
            GiveUp();
    }

    private void GiveUp()
    {
        Stop();
        interaction = null;
    }

    /// <summary>Starts the interaction. Its conditions were checked before the walk.</summary>
    private void StartInteraction()
    {
        var reached = interaction;
        GiveUp();
        reached.Alive()?.StartEvent(WorldObject);
    }

    public void Stop()
    {
        if (!isMoving)
            return;
        isMoving = false;
        mover!.Stop(Settings.Mover);
        playerBlock!.GiveBack();
        cameraBlock!.GiveBack();
    }
}
