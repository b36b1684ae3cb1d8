using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to a fighter: moves him slowly off ground that the fallen and their weapons cover, as long as he is free to walk.
/// </summary>
public class LeavesFallen : Script
{
    /// <summary>
    /// How the fighter steps off the fallen: <c>Fastest</c> is his maximum speed, in metres per second.
    /// <c>Hurry</c> is his acceleration, in metres per second squared.
    /// </summary>
    private const float Fastest = 1.2f, Hurry = 6;

    /// <summary>Minimum speed at which the fighter counts as walking, in metres per second.</summary>
    private const float Walks = 0.3f;

    private readonly List<Combatant> fighters = [];
    private readonly List<FallenGround> fallen = [];
    private readonly List<Vector3> opponents = [];
    private readonly Detour detour = new();
    private Vector3 direction;
    private float speed;

    /// <summary>Where the fighter stood after the last frame.</summary>
    private Vector3 last;

    protected override void WhenStarted()
    {
        last = Transform.Position;
        WorldObject.GetOrAdd<StepsOver>();
    }

    protected override void EveryFrame()
    {
        if (!Tarv.Initialized || !Tarv.Battle.IsRealTime || Clock.Delta <= 0 || WorldObject.Get<CNCameraRelativeSetup>().IsAlive()
            || ComponentHelper.GetCombatant(WorldObject) is not { Dead: false, Battle.InBattle: true } fighter)
        {
            last = Transform.Position;
            return;
        }
        // An AI walks straight to its goal, even over fallen fighters. So the step that it has just taken is corrected here.
        var step = (Transform.Position - last) with { Y = 0 } / Clock.Delta;
        var isFree = !fighter.Status.StopMovement && IsStanding;
        var walks = isFree && step.Length() > Walks;
        var velocity = Lead(isFree && !walks);
        if (walks)
            velocity += GoRound(step, step, isInHurry: false) - step;
        if (velocity != Vector3.Zero)
            WorldObject.Get<CharacterMover>()?.Move(velocity * Clock.Delta);
        last = Transform.Position;
    }

    private bool IsStanding => WorldObject.InChildren<StateAnimator>()?.IsInState("Targeted") == true;

    /// <summary>
    /// Returns the velocity with which the fighter steps off the bodies and weapons of fallen fighters, in metres per
    /// second; zero if he can't or needn't. Call it once per frame.
    /// </summary>
    /// <param name="isFree">Whether the fighter can step aside: nothing else moves him, and nothing holds him in place.</param>
    public Vector3 Lead(bool isFree)
    {
        isFree &= IsStanding;
        var found = isFree ? Maths.Normalize(Find()) : Vector3.Zero;
        if (found != Vector3.Zero)
            direction = found;
        speed = isFree ? Maths.MoveTowards(speed, found == Vector3.Zero ? 0 : Fastest, Hurry * Clock.Delta) : 0;
        return direction * speed;
    }

    /// <summary>Returns a walking direction that leads round the fallen. Call it once per frame.</summary>
    /// <param name="wanted">The direction in which the fighter wants to walk. Its length is his speed, in any unit.</param>
    /// <param name="velocity">How fast and in which direction he really moved in the last frame, in the
    /// same unit as <paramref name="wanted"/>.</param>
    /// <param name="isInHurry">Whether he has no time for a long detour.</param>
    public Vector3 GoRound(Vector3 wanted, Vector3 velocity, bool isInHurry)
    {
        FindFallen();
        return detour.Lead(Transform.Position, wanted, velocity, fallen, Clock.Delta, isInHurry);
    }

    private Vector3 Find()
    {
        FindFallen();
        if (fallen.Count == 0)
            return Vector3.Zero;
        opponents.Clear();
        Tarv.Game.Combatants.Get(fighters, ComponentHelper.GetCombatant(WorldObject), addPlayerGroup: true, isEnemy: Consider.Yes, isDead: Consider.No);
        foreach (var fighter in fighters)
            if (fighter.SpawnedObject.Alive() is { } body)
                opponents.Add(body.Transform.Position);
        fighters.Clear();
        return FallenGround.WayOff(Transform.Position, fallen, CollectionsMarshal.AsSpan(opponents));
    }

    private void FindFallen()
    {
        fighters.Clear();
        fallen.Clear();
        Tarv.Game.Combatants.Get(fighters, null, addPlayerGroup: true, isDead: Consider.Yes);
        foreach (var fighter in fighters)
            if (fighter.SpawnedObject.Alive() is { } body && body.InChildren<StateAnimator>() is { } animator && animator.GetState() is "Death" or "Felled"
                && FallenGround.Under(body, animator) is { } ground)
                fallen.Add(ground);
        // This object can outlive the scene, and must not keep the scene's fighters in memory.
        fighters.Clear();
    }
}
