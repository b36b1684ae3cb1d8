using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Lets the player walk to an interaction before it begins.</summary>
public class MoveToInteractionComponent : Script
{
    /// <summary>Seconds without getting on, after which the player gets control back.</summary>
    private const float Patience = 1;

    /// <summary>How quickly somebody turns who can't get any nearer, in degrees per second.</summary>
    private const float TurnSpeed = 540;

    private Combatant? combatant;
    private BaseInteraction? interaction;
    private NamedMover? mover;
    private Held? playerBlock, cameraBlock;
    private bool isMoving;
    private Vector3 destination;
    private Vector3 lastPlace;

    // How near the walk has come, and since when it has not got on.
    private float nearest;
    private float stuck;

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

    /// <param name="force">Also when the player is nearer already.</param>
    /// <returns>False when nothing walks there.</returns>
    public bool SetDestination(Vector3 position, bool force)
    {
        if (!interaction.IsAlive() || combatant == null || mover == null)
            return false;
        var place = interaction.Transform.Position;
        if (!force && Distance(Transform.Position, place) <= Distance(position, place))
            return false;
        // The walk to a place that was clicked before ends here.
        foreach (var control in WorldObject.AllInChildren<BasePlayerControl>())
            control.MoveToInteractionStartet(interaction);
        playerBlock!.Set(Settings.blockPlayer);
        cameraBlock!.Set(Settings.blockCamera);
        (isMoving, lastPlace, nearest, stuck) = (true, Transform.Position, float.PositiveInfinity, 0);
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
        if (!interaction.IsAlive() || Settings.CancelMovement())
            GiveUp();
        else if (Distance(NearestOnStep(from, place, goal), goal) < 0.1f)
            StartInteraction();
        else if (IsStuck(from, place, goal))
            EndBefore(interaction);
        else if (stuck > 0)
            // Turning brings things beside him within his reach.
            Transform.Rotation = Maths.RotateTowards(Transform.Rotation, VectorHelper.Facing(place, VectorHelper.AtHeight(interaction.Transform.Position, place)), TurnSpeed * Tarv.Game.DeltaTime);
    }

    /// <summary>A quick walker steps over the spot between two frames.</summary>
    private static Vector3 NearestOnStep(Vector3 from, Vector3 to, Vector3 goal)
    {
        var step = to - from;
        return from + step * Maths.Clamp01(Vector3.Dot(goal - from, step) / Math.Max(step.LengthSquared(), float.Epsilon));
    }

    /// <summary>The simple mover can circle around the spot; the others find ways that first lead away from it.</summary>
    private bool IsStuck(Vector3 from, Vector3 place, Vector3 goal)
    {
        var distance = Distance(place, goal);
        var getsOn = Settings.compType == MoveComponentType.Default ? distance < nearest - 0.02f : Vector3.Distance(from, place) > 0.1f * Tarv.Game.DeltaTime;
        stuck = getsOn ? 0 : stuck + Tarv.Game.DeltaTime;
        // Only then: the small steps of a slow walker or a quick display add up.
        if (getsOn)
            nearest = distance;
        return stuck > Patience;
    }

    /// <summary>A bench in the way doesn't matter where the key would reach over it.</summary>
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

    /// <summary>Whether it may start was tested before the walk.</summary>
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
