using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

namespace Game.Tests.Proofs;

/// <summary>
/// A simulated player, who reacts as slowly as people do. Each of his ways of fighting is an iterator that yields once per frame.
/// </summary>
internal sealed class Fencer(int seed, float reaction = 0.3f)
{
    /// <summary>
    /// The time between two images on the screen, in seconds. If it is long, the game calculates several
    /// steps for each image, as it does in its real window.
    /// </summary>
    public static readonly float Frame = 1 / LongRun.Pictures;

    /// <summary>How long a stroke or flick usually takes, in seconds.</summary>
    private const float Quick = 1 / 15f;

    /// <summary>The shortest time for which the simulated player touches the screen or holds a key, in seconds.</summary>
    private const float Tap = 1 / 30f;

    /// <summary>
    /// Maximum game time that passes from one displayed image to the next, in seconds. The game's window uses the same limit.
    /// </summary>
    private const float Longest = 0.1f;

    private static readonly Vector2 middle = new(760, 330);
    private readonly Random chance = new(seed);

    /// <summary>
    /// What the screen showed of the opponents in the last frames, the oldest first. The simulated player reacts to the oldest entry.
    /// </summary>
    private readonly Queue<Sight[]> seen = [];

    /// <summary>How late the simulated player notices what the screen shows, in seconds.</summary>
    private float delay;

    /// <summary>Seconds until <see cref="delay"/> changes.</summary>
    private float steady;

    /// <param name="Raises">Whether a blow or kick is on its way.</param>
    /// <param name="Kicks">Whether the opponent is kicking. This includes the leap back at the beginning of a kick.</param>
    /// <param name="Rests">Whether the opponent's blade is down and his body is open.</param>
    /// <param name="Distance">Distance between the two bodies, in metres.</param>
    /// <param name="Angle">Direction in which the opponent's blade moves, in degrees, as the opponent
    /// sees it: 0 is to the right, 90 is up.</param>
    public readonly record struct Sight(string Name, string State, bool Raises, bool Kicks, bool Rests, float Distance, float Angle);

    public static Combatant Hero => Tarv.Game.ActiveGroup.Leader!;

    public static IEnumerable<Combatant> Opponents => World.Current.FindAllWithTag("Enemy").Select(enemy => ComponentHelper.GetCombatant(enemy)!);

    public static int Health(Combatant fighter) => fighter.Status[(int)StatusValueID.Health].GetValue();

    /// <summary>Fights until one side has fallen, or for at most <paramref name="longest"/> seconds.</summary>
    /// <returns>Whether the player has won, how many seconds it took, his remaining health, and the share of
    /// health that his opponents have lost.</returns>
    public (bool Won, float Seconds, int Left, float Harm) Fight(IEnumerator<int> way, float longest = 180)
    {
        var (time, life) = (0f, Opponents.Sum(Health));
        for (; time < longest && !Hero.Dead && !Opponents.All(enemy => enemy.Dead); time += Frame)
            Pass(way);
        return (!Hero.Dead && Opponents.All(enemy => enemy.Dead), time, Health(Hero), 1 - Opponents.Sum(Health) / (float)life);
    }

    /// <summary>Lets the simulated hand make its next move, and then runs the game until the next frame is drawn.</summary>
    public void Pass(IEnumerator<int> way)
    {
        Look();
        way.MoveNext();
        World.Current.StepPicture(Frame, Longest);
    }

    private void Look()
    {
        seen.Enqueue(World.Current.Find<DojoMaster>() is { } master ? [See(master)] : [.. Opponents.Where(enemy => !enemy.Dead).Select(See)]);
        // The reaction time varies, since no player is always equally quick. With a fixed delay, making a blow a hundredth of a
        // second shorter would change the result of every fight.
        if ((steady -= Frame) < 0)
            (steady, delay) = (Between(0.7f, 2), reaction * Between(0.7f, 1.4f));
        while (seen.Count > delay / Frame)
            seen.Dequeue();
    }

    internal static Sight See(Combatant enemy)
    {
        var (body, hero) = (enemy.SpawnedObject!, Hero.SpawnedObject!);
        var animator = body.Get<StateAnimator>()!;
        var state = animator.GetState();
        var way = body.Transform.Position - hero.Transform.Position;
        // Whether the opponent can't strike now, because his blade is down or was thrown back.
        var rests = animator.IsInState("Rests", 1) || state == "Repelled";
        var kicks = enemy.Status.IsEffectSet((int)StatusEffectID.Committed) && state is "SideStepBack" or "Targeted" or "Kick";
        return new(enemy.Setting.GetName(), state, kicks || state == "Raise" || state == "Blow" && !rests, kicks, rests, way.Length() - 0.8f, animator.GetFloat("AtkAngle"));
    }

    private static Sight See(DojoMaster master)
    {
        var animator = master.anim!;
        var state = animator.GetState();
        return new("Master", state, state == "DaiGiri", Kicks: false, state == "Repelled" || state == "Targeted" && animator.IsInState("Opened", 1), Distance: 1, animator.GetFloat("AtkAngle"));
    }

    /// <summary>
    /// What the simulated player knows now: the opponents as they were a moment ago, since he needs time to react. There is
    /// one entry for each opponent who was still standing then.
    /// </summary>
    public Sight[] Sights => seen.TryPeek(out var sights) ? sights : [];

    #region Ways of fighting

    /// <summary>Draws strokes in random directions, with pauses of less than half a second.</summary>
    public IEnumerator<int> Flail()
    {
        while (true)
        {
            foreach (var frame in Stroke(Anywhere()))
                yield return frame;
            foreach (var frame in Rest(Between(0.05f, 0.45f)))
                yield return frame;
        }
    }

    /// <summary>Follows the game's hints: steps aside or guards against each blow, and cuts when an opponent's blade is down.</summary>
    /// <param name="slips">Probability of a mistake at each decision, from 0 to 1. The simulated player overlooks a blow for a
    /// moment or, more rarely, cuts at the wrong time.</param>
    /// <param name="pause">Seconds between two cuts.</param>
    /// <param name="aside">The key with which the simulated player steps aside; null to leap aside with a flick on the screen.</param>
    public IEnumerator<int> DoAsTold(float slips = 0, float pause = 0.35f, Key? aside = null)
    {
        // Seconds between two decisions, whatever the frame rate is.
        const float Moment = 1 / 30f;
        while (true)
        {
            if (Sights.Any(sight => sight.Raises) && chance.NextSingle() >= slips)
                foreach (var frame in Sights.Any(sight => sight.Raises && Avoids(sight)) ? StepAside(aside) : HoldGuard())
                    yield return frame;
            else if (Sights.Any(sight => sight.Rests || sight.State == "TsubaseriOther") || chance.NextSingle() < slips / 5)
            {
                foreach (var frame in Stroke(Anywhere()))
                    yield return frame;
                foreach (var frame in Rest(pause))
                    yield return frame;
            }
            foreach (var frame in Rest(Moment))
                yield return frame;
        }
    }

    /// <summary>Fights as <paramref name="way"/> says, but also walks about between the blows, as most people do.</summary>
    public IEnumerator<int> Stroll(IEnumerator<int> way)
    {
        Key[] keys = [Key.A, Key.D, Key.S, Key.W];
        Key? held = null;
        for (var left = 0f; way.MoveNext(); left -= Frame)
        {
            var raises = Sights.Any(sight => sight.Raises);
            if (raises || left <= 0)
            {
                if (held is { } before)
                    World.Current.Release(before);
                held = raises ? null : keys[chance.Next(keys.Length)];
                if (held is { } next)
                    World.Current.Press(next);
                left = raises ? 0 : Between(0.3f, 1);
            }
            yield return 0;
        }
    }

    /// <summary>Returns whether the simulated player steps aside from this blow. A sweep (180°) would still hit him, so he guards.</summary>
    private static bool Avoids(Sight sight) => sight.Kicks || sight.Name == "Giant" || sight.Name == "Spearman" && sight.Angle != 180;

    private IEnumerable<int> HoldGuard()
    {
        World.Current.Touch(0, middle);
        while (Sights.Any(sight => sight.Raises && !Avoids(sight)))
            yield return 0;
        World.Current.Lift(0);
        yield return 0;
    }

    private IEnumerable<int> StepAside(Key? key)
    {
        if (key is { } held)
            World.Current.Press(held);
        else
            foreach (var frame in Flick(Aside(Sights.First(sight => sight.Raises && Avoids(sight)).Name)))
                yield return frame;
        while (Sights.Any(sight => sight.Raises && Avoids(sight)))
            yield return 0;
        if (key is { } over)
            World.Current.Release(over);
    }

    /// <summary>
    /// Returns the flick on the screen that leads the player aside, at right angles to the line between him and an opponent.
    /// </summary>
    public static Vector2 Aside(string opponent)
    {
        var way = Opponents.First(enemy => enemy.Setting.GetName() == opponent).SpawnedObject!.Transform.Position - Hero.SpawnedObject!.Transform.Position;
        var (across, camera) = (Maths.Normalize(new Vector3(-way.Z, 0, way.X)), Camera.Main!.Transform);
        return new Vector2(Vector3.Dot(across, camera.Right), Vector3.Dot(across, Maths.Normalize(camera.Forward with { Y = 0 }))) * 130;
    }

    #endregion

    #region Blind fighting: the same moves again and again, whatever the opponent does

    /// <summary>
    /// Walks towards the opponent until their swords lock, throws the opponent to the ground, and cuts twice while the opponent lies there.
    /// </summary>
    public IEnumerator<int> RunIn()
    {
        World.Current.Press(Key.W);
        while (true)
        {
            if (Sights.Any(sight => sight.State == "TsubaseriOther"))
            {
                foreach (var frame in Stroke(Anywhere()).Concat(Rest(0.8f)))
                    yield return frame;
                for (var cuts = 0; cuts < 2; cuts++)
                    foreach (var frame in Stroke(Anywhere()).Concat(Rest(0.45f)))
                        yield return frame;
            }
            yield return 0;
        }
    }

    /// <summary>Walks towards the opponent, and draws strokes in random directions.</summary>
    public IEnumerator<int> Charge()
    {
        World.Current.Press(Key.W);
        return Flail();
    }

    public IEnumerator<int> FlickAndCut() => Again(() => Flick(new(-130, 0)).Concat(Stroke(Anywhere())).Concat(Rest(0.15f)));

    public IEnumerator<int> GuardAndLift() => Again(() => Touch(0.6f).Concat(Rest(0.1f)));

    public IEnumerator<int> GuardAndCut() => Again(() => Touch(1).Concat(Stroke(Anywhere())).Concat(Rest(0.2f)));

    /// <summary>Walks round the opponent and scribbles on the sword zone.</summary>
    public IEnumerator<int> CircleAndScribble()
    {
        World.Current.Press(Key.A);
        return Again(() => Stroke(Anywhere()).Concat(Rest(0.1f)));
    }

    public IEnumerator<int> CutUpwards() => Again(() => Stroke(new(0, 270)).Concat(Rest(0.25f)));

    public IEnumerator<int> BackOffAndCut() => Again(() => Walk(Key.S, 0.5f).Concat(Stroke(Anywhere())).Concat(Rest(0.2f)));

    /// <summary>Guards for about as long as a blow takes, cuts to the left, guards again, cuts to the right, and so on.</summary>
    public IEnumerator<int> AnswerByTurns() => Again(() => Touch(0.35f).Concat(Stroke(new(-270, 0))).Concat(Touch(0.35f)).Concat(Stroke(new(270, 0))));

    /// <summary>Runs around the opponent in a narrow circle, and cuts in passing.</summary>
    public IEnumerator<int> RunRound()
    {
        World.Current.Press(Key.D);
        return Again(() => Walk(Key.W, 0.4f).Concat(Stroke(Anywhere())).Concat(Rest(0.5f)));
    }

    /// <summary>
    /// Makes the moves of a <see cref="Beat"/> again and again. The times between them vary a little, as with a real player.
    /// </summary>
    public IEnumerator<int> Repeat(Beat beat) => beat.AtEachBlow ? AnswerAlike(beat) : RepeatBlindly(beat);

    private IEnumerator<int> RepeatBlindly(Beat beat)
    {
        foreach (var step in beat.Opening.Concat(Endless(beat)))
        {
            foreach (var key in beat.Held)
                World.Current.Press(key);
            foreach (var frame in Take(step.Move, step.Seconds * Between(0.88f, 1.12f)))
                yield return frame;
        }
    }

    /// <summary>Makes the same moves at each blow, like a player who notices that a blow begins but not which kind it is.</summary>
    private IEnumerator<int> AnswerAlike(Beat beat)
    {
        foreach (var key in beat.Held)
            World.Current.Press(key);
        while (true)
        {
            // Lets at least one frame pass, even if one opponent strikes while the other's blade has just been caught.
            do
                yield return 0;
            while (!IsStruckAt);
            for (var i = 0; i < beat.Answers && !(beat.Listens && HasCaught); i++)
                // He keeps up the last defence until the blow is over.
                foreach (var frame in Take(beat.Steps[i].Move, i == beat.Answers - 1 ? LongestBlow : beat.Steps[i].Seconds * Between(0.88f, 1.12f)))
                {
                    if (!IsStruckAt || beat.Listens && HasCaught)
                        break;
                    yield return frame;
                }
            while (IsStruckAt && !HasCaught)
                yield return 0;
            foreach (var step in beat.Steps.Skip(beat.Answers))
                foreach (var frame in Take(step.Move, step.Seconds * Between(0.88f, 1.12f)))
                    yield return frame;
        }
    }

    /// <summary>
    /// Leaps away from one blow, guards against the next, and so on. Cuts twice after each, without looking at the attacker.
    /// </summary>
    /// <param name="leaps">Whether the player leaps away from the first blow, instead of guarding against it.</param>
    public IEnumerator<int> LeapAndGuardByTurns(bool leaps)
    {
        for (; ; leaps = !leaps)
        {
            while (!IsStruckAt)
                yield return 0;
            if (leaps)
                foreach (var frame in Flick(new(-130, 0)))
                    yield return frame;
            else
                World.Current.Touch(0, middle);
            while (IsStruckAt && !HasCaught)
                yield return 0;
            if (!leaps)
                World.Current.Lift(0);
            yield return 0;
            for (var cuts = 0; cuts < 2; cuts++)
                foreach (var frame in Stroke(Anywhere()).Concat(Rest(0.35f)))
                    yield return frame;
        }
    }

    private const float LongestBlow = 2;

    private bool IsStruckAt => Sights.Any(static sight => sight.Raises);

    private bool HasCaught => Sights.Any(static sight => sight.State == "Repelled");

    private IEnumerable<Beat.Step> Endless(Beat beat)
    {
        for (var i = 0; ; i++)
            yield return beat.Steps[beat.ByChance ? chance.Next(beat.Steps.Length) : i % beat.Steps.Length];
    }

    private IEnumerable<int> Take(Beat.Move move, float seconds) => move switch
    {
        Beat.Move.Tap => Touch(Tap).Concat(Rest(seconds - 2 * Tap)),
        Beat.Move.Guard => Touch(seconds),
        Beat.Move.Wait => Rest(seconds),
        Beat.Move.In => Walk(Key.W, seconds),
        Beat.Move.Back => Walk(Key.S, seconds),
        Beat.Move.Left => Walk(Key.A, seconds),
        Beat.Move.Right => Walk(Key.D, seconds),
        Beat.Move.GreatCut => Walk(Key.Space, Tap).Concat(Rest(seconds - 2 * Tap)),
        Beat.Move.Cut => Stroke(Anywhere()).Concat(Rest(seconds - Quick)),
        _ => Flick(Leap(move)).Concat(Rest(seconds - Quick)),
    };

    private static Vector2 Leap(Beat.Move to) => to switch
    {
        Beat.Move.LeapIn => new(0, 130),
        Beat.Move.LeapBack => new(0, -130),
        Beat.Move.LeapLeft => new(-130, 0),
        _ => new(130, 0),
    };

    private static IEnumerable<int> Walk(Key key, float seconds)
    {
        World.Current.Press(key);
        try
        {
            foreach (var frame in Rest(seconds))
                yield return frame;
        }
        finally
        {
            World.Current.Release(key);
        }
        yield return 0;
    }

    private static IEnumerator<int> Again(Func<IEnumerable<int>> way)
    {
        while (true)
            foreach (var frame in way())
                yield return frame;
    }

    private static IEnumerable<int> Touch(float seconds)
    {
        World.Current.Touch(0, middle);
        try
        {
            foreach (var frame in Rest(seconds))
                yield return frame;
        }
        finally
        {
            World.Current.Lift(0);
        }
        yield return 0;
    }

    #endregion

    /// <summary>Returns a short, quick swipe outside the sword zone, which makes the player leap.</summary>
    private static IEnumerable<int> Flick(Vector2 way) => Draw(1, new(90, 300), way);

    private float Between(float least, float most) => least + (most - least) * chance.NextSingle();

    private Vector2 Anywhere()
    {
        var (sin, cos) = MathF.SinCos(chance.Next(8) * MathF.PI / 4);
        return new Vector2(cos, sin) * 270;
    }

    internal static IEnumerable<int> Rest(float seconds)
    {
        for (var time = 0f; time < seconds; time += Frame)
            yield return 0;
    }

    private static IEnumerable<int> Stroke(Vector2 way) => Draw(0, middle, way);

    /// <param name="around">The middle of the stroke on the screen, in pixels.</param>
    internal static IEnumerable<int> Draw(int finger, Vector2 around, Vector2 way, float seconds = Quick)
    {
        var frames = Math.Max(2, (int)MathF.Round(seconds / Frame));
        for (var i = 0; i <= frames; i++)
        {
            World.Current.Touch(finger, around + way * ((float)i / frames - 0.5f));
            if (i == frames)
                World.Current.Lift(finger);
            yield return 0;
        }
    }
}
