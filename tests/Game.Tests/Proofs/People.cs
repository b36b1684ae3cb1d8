using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;
using static Game.Tests.Proofs.Fencer;

namespace Game.Tests.Proofs;

/// <summary>A simulated player who fights a duel for the first time. He knows only what the game has told him.</summary>
internal sealed class Person
{
    /// <summary>How a person moves while no opponent strikes.</summary>
    private enum Habit { Stands, Strolls, BacksOff, Circles, RunsAbout }

    /// <summary>How long the person needs to notice a sign of the opponent's next action, such as a rising blade, in seconds.</summary>
    private const float Notices = 0.08f;

    /// <summary>The share of blows that the person doesn't notice at all, from 0 to 1.</summary>
    private const float Overlooks = 0.25f;

    private static readonly Key[] ways = [Key.A, Key.D, Key.S, Key.W];

    private readonly Random chance;
    private readonly Habit habit;
    private readonly float late;
    private readonly bool flicks, isImpatient;

    /// <summary>Maximum number of cuts that the person makes each time an opponent lies open to attack.</summary>
    private readonly int cuts;

    /// <summary>The most urgent sign that is visible now, even if the person hasn't reacted to it yet.</summary>
    private Sign shown;

    /// <summary>
    /// The sign to which the person reacts. A new sign replaces it only after the person has seen
    /// the new one for <see cref="reaches"/> seconds.
    /// </summary>
    private Sign sign;

    /// <summary>How long the sign in <see cref="shown"/> has been visible, in seconds.</summary>
    private float since;

    /// <summary>How long the person has to see a new sign before he reacts to it, in seconds; infinite if he overlooks it.</summary>
    private float reaches;

    /// <summary>
    /// The sign that announced the opponent's latest blow, even if the person has overlooked it.
    /// The advice after a defeat is about this sign.
    /// </summary>
    private Sign felledBy = Sign.BladeRises;

    /// <summary>The walking key that the person holds now; null for none.</summary>
    private Key? held;

    /// <summary>The walking key that the person needs now, for example to step aside; null if he needs none.</summary>
    private Key? wanted;

    /// <summary>The key that the person likes to hold between two blows; null for none.</summary>
    private Key? liked;

    /// <summary>Seconds until the person chooses again which key he likes to hold (<see cref="liked"/>).</summary>
    private float likes;

    public Advice Advice { get; } = new();

    public string[] Habits => [flicks ? "flicks" : "walks aside", $"{habit}"];

    public bool RunsAbout => habit == Habit.RunsAbout;

    /// <param name="late">How much longer than others the person needs to react, in seconds.</param>
    public Person(int number, float late = 0)
    {
        (chance, this.late) = (new(number), late);
        // Only a few people run about all the time.
        habit = number % 24 == 23 ? Habit.RunsAbout : (Habit)chance.Next((int)Habit.RunsAbout);
        (flicks, isImpatient, cuts) = (chance.Next(2) == 0, chance.Next(3) == 0, chance.Next(1, 4));
    }

    /// <summary>
    /// Lets this person play a duel. Returns the name of the blow that felled him, null for a victory, or "time" if nobody won.
    /// </summary>
    /// <param name="defeats">How often he has lost this duel already.</param>
    public string? Play(string stage, int seed, int defeats)
    {
        using var game = SeriesTests.Enter(stage, seed, learns: stage == "level1", defeats);
        shown = Sign.None;
        sign = Sign.None;
        held = null;
        wanted = null;
        liked = null;
        likes = 0;
        if (new Fencer(seed).Fight(Fight()).Won)
            return null;
        if (!Hero.Dead)
            return "time";
        var blow = Tarv.Game.Variables.GetString(GameVariables.LastBlow);
        Advice.Read(TextTable.Get($"lost to {blow}"), felledBy);
        return blow;
    }

    private IEnumerator<int> Fight()
    {
        var hand = Hand().GetEnumerator();
        while (hand.MoveNext())
        {
            Watch();
            Walk();
            yield return 0;
        }
    }

    #region What he sees

    private void Watch()
    {
        var now = Opponents.Where(static enemy => !enemy.Dead).Select(static enemy => SignOf(See(enemy))).Where(static sign => sign != Sign.None).Order().FirstOrDefault();
        if (now != shown)
        {
            (shown, since) = (now, 0);
            reaches = IsBlow(now) && chance.NextSingle() < Overlooks ? float.PositiveInfinity : Notices + late + Between(0.25f, 0.4f);
            felledBy = IsBlow(now) ? now : felledBy;
        }
        else if ((since += Frame) >= reaches)
            sign = shown;
    }

    /// <summary>
    /// Returns whether a sign announces a blow. <see cref="Sign"/> lists these signs first, since they are the most urgent.
    /// </summary>
    private static bool IsBlow(Sign sign) => sign is > Sign.None and < Sign.Locks;

    private static Sign SignOf(Sight sight) => sight switch
    {
        { State: "Tsubaseri" or "TsubaseriOther" } => Sign.Locks,
        { Kicks: true } => Sign.LeapsBack,
        { Raises: true, Name: "Spearman" } => sight.Angle is > 135 and < 225 ? Sign.SpearIsDrawnBack : Sign.SpearRises,
        { Raises: true, Name: "Giant" } => Sign.GreatSwordRises,
        { Raises: true, Name: "Twinblade" } => Sign.TwoBladesRise,
        { Raises: true } => Sign.BladeRises,
        { Rests: true } => Sign.LiesOpen,
        _ => Sign.None,
    };

    #endregion

    #region The hand on the sword

    private IEnumerable<int> Hand()
    {
        while (true)
        {
            var does = sign switch
            {
                Sign.None => isImpatient && chance.NextSingle() < Frame / 3 ? Cut() : [],
                Sign.Locks => Cut().Concat(Wait(0.5f)),
                Sign.LiesOpen => Attack(),
                _ => Advice.To(sign) == Reply.Guard ? Guard() : StepAside(),
            };
            foreach (var frame in does)
                yield return frame;
            yield return 0;
        }
    }

    private IEnumerable<int> Attack()
    {
        for (var cut = 0; cut < cuts && sign == Sign.LiesOpen; cut++)
        {
            // Walks forward until the nearest opponent is within reach.
            for (wanted = Key.W; sign == Sign.LiesOpen && Opponents.Where(static enemy => !enemy.Dead).Min(static enemy => See(enemy).Distance) > 1;)
                yield return 0;
            wanted = null;
            foreach (var frame in Advice.KnowsGreatCut && cut == 0 && chance.Next(3) == 0 ? Press(Key.Space) : Cut())
                yield return frame;
            foreach (var frame in Wait(Between(0.3f, 0.6f)))
                yield return frame;
        }
        if (habit == Habit.BacksOff || Advice.Withdraws)
        {
            wanted = Key.S;
            foreach (var frame in Wait(Between(0.4f, 0.8f)))
                yield return frame;
            wanted = null;
        }
        while (sign == Sign.LiesOpen)
            yield return 0;
    }

    /// <summary>Waits, but stops as soon as the person sees a blow.</summary>
    private IEnumerable<int> Wait(float seconds)
    {
        for (var time = 0f; time < seconds && !IsBlow(sign); time += Frame)
            yield return 0;
    }

    private IEnumerable<int> Guard()
    {
        var (at, blow) = (Somewhere(), sign);
        World.Current.Touch(0, at);
        while (sign == blow)
            yield return 0;
        World.Current.Lift(0);
    }

    private IEnumerable<int> StepAside()
    {
        var blow = sign;
        // Somebody who was already walking aside continues in that direction.
        var toLeft = liked == Key.A || liked != Key.D && chance.Next(2) == 0;
        if (!flicks)
            wanted = toLeft ? Key.A : Key.D;
        // The game ignores a flick in the middle of a cut. The simulated player sees that and flicks again.
        for (var tries = 0; flicks && tries < 3 && sign == blow && !Hero.Status.IsEffectSet((int)StatusEffectID.SideStep); tries++)
            // The flick stays to the left of the sword zone. If it began there, it would be a cut.
            foreach (var frame in Draw(1, new(90, 300), Uneven(toLeft ? 180 : 0, Between(70, 150)), Between(0.07f, 0.2f)).Concat(Rest(Between(0.2f, 0.3f))))
                yield return frame;
        while (sign == blow)
            yield return 0;
        wanted = null;
    }

    private IEnumerable<int> Cut() => Draw(0, Somewhere(), Uneven(chance.Next(8) * 45, Between(90, 380)), Between(0.06f, 0.25f));

    private Vector2 Somewhere() => new(Between(660, 860), Between(260, 400));

    private Vector2 Uneven(float degrees, float length)
    {
        var (sin, cos) = MathF.SinCos((degrees + Between(-20, 20)) * Maths.ToRadians);
        return new Vector2(cos, sin) * length;
    }

    private static IEnumerable<int> Press(Key key)
    {
        World.Current.Press(key);
        yield return 0;
        World.Current.Release(key);
    }

    private float Between(float least, float most) => least + (most - least) * chance.NextSingle();

    #endregion

    /// <summary>
    /// Presses and releases the walking keys. A key that the person needs now, for example to step aside, comes first. Otherwise he walks
    /// as he likes, but stands still while he reacts to an opponent, unless he always runs about.
    /// </summary>
    private void Walk()
    {
        if ((likes -= Frame) <= 0)
            (liked, likes) = habit switch
            {
                Habit.Strolls when chance.Next(2) == 0 => (ways[chance.Next(4)], Between(0.3f, 1)),
                Habit.Circles when liked == null => (ways[chance.Next(2)], Between(0.5f, 2)),
                Habit.RunsAbout => (ways[chance.Next(4)], Between(0.3f, 1)),
                _ => ((Key?)null, Between(0.3f, 1)),
            };
        var next = wanted ?? (RunsAbout || sign == Sign.None ? liked : null);
        if (next == held)
            return;
        if (held is { } before)
            World.Current.Release(before);
        if (next is { } key)
            World.Current.Press(key);
        held = next;
    }
}
