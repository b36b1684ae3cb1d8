using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to an arena that is placed wherever the player meets an opponent: turns the two towards each other when the fight starts, and lets
/// everybody else stand still until it is over. Must come before <see cref="ArenaStage"/> in the list of components, since that one
/// places the camera.
/// </summary>
public class MeetingPlace : Script
{
    /// <summary>
    /// Radius of the area around the player's starting position from which onlookers have to move away, in
    /// metres. They would be in the camera's way there.
    /// </summary>
    public float room = 6;

    /// <summary>
    /// Where onlookers on the right go if they are in the camera's way: beside the fight, and behind the opponents. Relative to the arena.
    /// Onlookers on the left go to the mirrored place on their side.
    /// </summary>
    public Vector3 gallery = new(4.5f, 0, 5.5f);

    private const float Speed = 4;

    /// <summary>How long opponents who are still standing after a fight leave the player alone, in seconds.</summary>
    private const float TruceTime = 10;

    private readonly List<Combatant> opponents = [];

    /// <summary>The people who stand still only because of this fight.</summary>
    private readonly List<MoveAIComponent> stopped = [];

    private BattleComponent? arena;
    private bool isFighting;

    protected override void WhenCreated() => arena = WorldObject.Get<BattleComponent>();

    protected override void EveryFrame()
    {
        var wasFighting = isFighting;
        isFighting = arena.IsAlive() && Tarv.Battle.BattleArena == arena;
        if (isFighting == wasFighting)
            return;
        if (isFighting)
            Begin();
        else
            End();
    }

    private void Begin()
    {
        opponents.Clear();
        var (left, right) = (0, 0);
        var everybody = Tarv.Game.Combatants.GetAll();
        opponents.AddRange(everybody.FindAll(static one => one.Battle.InBattle && one.IsEnemy(Tarv.Game.ActiveGroup.Leader) && one.SpawnedObject.IsAlive()));
        Turn();
        foreach (var one in everybody)
        {
            if (one.Battle.InBattle || one.SpawnedObject.Alive()?.Transform is not { } body)
                continue;
            if (one.MoveAI.Alive() is { blocked: false } mind)
            {
                mind.blocked = true;
                stopped.Add(mind);
            }
            if (IsInTheWay(Transform.PointToLocal(body.Position), out var isRight))
                StartRoutine(StepBehind(body, Transform.PointToWorld(gallery with { X = isRight ? gallery.X + right++ : -gallery.X - left++ })));
        }
    }

    private void End()
    {
        foreach (var mind in stopped)
            mind.Alive()?.blocked = false;
        stopped.Clear();
        foreach (var opponent in opponents)
            if (!opponent.Dead && opponent.MoveAI.Alive() is { } mind)
                StartRoutine(LeaveAlone(opponent, mind));
    }

    /// <summary>Makes somebody stay where he is for a while. Otherwise he would attack the player again immediately.</summary>
    private static IEnumerator<Wait> LeaveAlone(Combatant opponent, MoveAIComponent mind)
    {
        SetTruce(opponent, mind, true);
        yield return Wait.Seconds(TruceTime);
        // Somebody else may have attacked the player meanwhile, and everybody stands still in a fight.
        while (Tarv.Battle.BattleArena.IsAlive())
            yield return Wait.Frame;
        SetTruce(opponent, mind, false);
    }

    /// <summary>Makes somebody leave the player alone, or ends this.</summary>
    internal static void SetTruce(Combatant opponent, MoveAIComponent mind, bool on)
    {
        opponent.Variables.Set(GameVariables.Truce, on);
        mind.Alive()?.blocked = on;
    }

    /// <summary>
    /// Turns the arena and the player to the opponent. Otherwise, the two might have to change sides, and would block each other's way, or
    /// the camera would fly through an opponent who has come from behind.
    /// </summary>
    private void Turn()
    {
        if (Tarv.Game.ActiveGroup.Leader?.SpawnedObject.Alive()?.Transform is not { } player || opponents.Count == 0)
            return;
        var nearest = opponents.ConvertAll(static one => one.SpawnedObject!.Transform.Position).MinBy(place => Vector3.Distance(place, player.Position));
        Transform.Rotation = player.Rotation = VectorHelper.Facing(player.Position, VectorHelper.AtHeight(nearest, player.Position));
        // Two opponents would also block each other's way, so each takes the place on his side.
        if (opponents is [var one, var other] && Side(one.SpawnedObject) < Side(other.SpawnedObject) != Side(one.BattleSpot) < Side(other.BattleSpot))
            (one.BattleSpot, other.BattleSpot) = (other.BattleSpot, one.BattleSpot);
    }

    /// <summary>Returns how far to the right an object is in the arena, in metres; negative if it is on the left.</summary>
    private float Side(WorldObject? one) => Transform.PointToLocal(one!.Transform.Position).X;

    private bool IsInTheWay(Vector3 place, out bool isRight)
    {
        isRight = place.X > 0;
        return place.Z < gallery.Z / 2 && (place with { Y = 0 } + 2 * Vector3.UnitZ).Length() < room;
    }

    private IEnumerator<Wait> StepBehind(Transform body, Vector3 place)
    {
        var seconds = Vector3.Distance(body.Position, place) / Speed;
        body.WorldObject.GetOrAdd<ActorEventMover>().MoveToPosition(
            body, useController: true, applyGravity: true, faceDirection: true, ignoreHeightDistance: true, place, EaseType.Linear, seconds);
        yield return Wait.Seconds(seconds);
        if (!body.IsAlive())
            yield break;
        var (from, to) = (body.Rotation, VectorHelper.Facing(body.Position, Transform.Position));
        Tweens.Value(body.WorldObject, 0, 1, 0.4f, share => body.Rotation = Maths.Slerp(from, to, share));
    }
}
