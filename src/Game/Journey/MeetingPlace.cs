using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to an arena that is placed wherever the player meets an opponent: moves onlookers out of the camera's way when the fight
/// starts.
/// </summary>
public class MeetingPlace : ArenaStage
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

    protected override void EveryFrame()
    {
        var wasFighting = IsFighting;
        base.EveryFrame();
        if (wasFighting && !IsFighting)
            foreach (var opponent in opponents)
                if (!opponent.Dead && opponent.MoveAI.Alive() is { } mind)
                    StartRoutine(LeaveAlone(mind));
        if (!IsFighting || wasFighting)
            return;
        FindOpponents();
        Turn();
        var (left, right) = (0, 0);
        foreach (var one in Tarv.Game.Combatants.GetAll())
            if (!one.Battle.InBattle && one.SpawnedObject.Alive()?.Transform is { } body && IsInTheWay(Transform.PointToLocal(body.Position), out var isRight))
                StartRoutine(StepBehind(body, Transform.PointToWorld(gallery with { X = isRight ? gallery.X + right++ : -gallery.X - left++ })));
    }

    private void FindOpponents()
    {
        opponents.Clear();
        foreach (var one in Tarv.Game.Combatants.GetAll())
            if (one.Battle.InBattle && one.IsEnemy(Tarv.Game.ActiveGroup.Leader))
                opponents.Add(one);
    }

    /// <summary>Makes somebody stay where he is for a while. Otherwise he would attack the player again immediately.</summary>
    private static IEnumerator<Wait> LeaveAlone(MoveAIComponent mind)
    {
        mind.blocked = true;
        yield return Wait.Seconds(TruceTime);
        mind.Alive()?.blocked = false;
    }

    /// <summary>
    /// Turns the arena so that it faces from the player towards his opponent. Otherwise, the two might have to change sides, and would
    /// block each other's way.
    /// </summary>
    private void Turn()
    {
        if (Tarv.Game.ActiveGroup.Leader?.SpawnedObject.Alive()?.Transform.Position is not { } place)
            return;
        foreach (var one in opponents)
            if (one.SpawnedObject.Alive()?.Transform.Position is { } other)
                Transform.Rotation = VectorHelper.Facing(place, VectorHelper.AtHeight(other, place));
    }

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
