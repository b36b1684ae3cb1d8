/*
 * Plays the dojo scene in a world of its own and steps it by hand, one sixtieth of a second at a
 * time, so nothing moves unless a test asks for it. Input comes from finger 0: `Stroke` draws a
 * cut and `Guard` holds the finger down. `Pass` and `PassUntil` then let frames run, and the tests
 * compare the counters of `lesson` with the animation states of the two fighters. Some tests skip
 * the wait for the master and send him "Cut" directly. The constructor must have loaded the scene
 * before any of this works.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using Xunit;

namespace Game.Tests;

/// <summary>Tests the dojo's lesson, in which the player fights with strokes of a finger.</summary>
public sealed class LessonTests : IDisposable
{
    private const float Frame = 1f / 60;
    private readonly World world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
    private readonly Lesson lesson;
    private readonly StateAnimator pupil, master;

    /// <summary>
    /// The scripts are looked up after one step, not directly after `Load`. Nothing refreshes these
    /// fields later, so they fit only the scene loaded here.
    /// </summary>
    public LessonTests()
    {
        Scenes.Load("Dojo");
        world.Step(Frame);
        lesson = world.Find<Lesson>()!;
        pupil = world.Find<DojoPupil>()!.anim!;
        master = world.Find<DojoMaster>()!.anim!;
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void TheBladeArrivesWithinAnEighthOfASecondAfterTheFingerWasLifted()
    {
        Stroke();
        var frames = 0;
        // `Stroke` has already run two frames, which aren't counted here. Five more frames make
        // 0.083 s and pass, four make 0.067 s and fail. The limit of 60 turns a cut that never
        // lands into a failed assertion instead of an endless loop.
        for (; lesson.Landed == 0 && frames < 60; frames++)
            world.Step(Frame);
        Assert.InRange(frames * Frame, 0.08f, 0.15f);
        // One frame after the hit has been counted, the blade visibly touches the master, and both fighters freeze.
        world.Step(Frame);
        Assert.Equal(("Damage", 0, 0), (master.GetState(), master.Speed, pupil.Speed));

        Pass(0.1f);
        Assert.Equal((1, 1), (master.Speed, pupil.Speed));
    }

    [Fact]
    public void AStrokeDrawnTooEarlyWaitsUntilTheSwordsmanIsFree()
    {
        var begun = new List<float>();
        Stroke();
        // Outside an attack, the time counts as 1, so that entering the state looks like a drop,
        // just like an attack that restarts from within itself. A change from 0.6 to 0.05 is
        // therefore a new attack, one from 0.05 to 0.1 is not.
        var before = 1f;
        for (var frame = 0; frame < 60; frame++)
        {
            if (frame == 10)
                Stroke();
            world.Step(Frame);
            if (pupil.GetState() == "Attack" && pupil.GetStateTime() < before)
                begun.Add(frame * Frame);
            before = pupil.GetState() == "Attack" ? pupil.GetStateTime() : 1;
        }
        Assert.Equal(2, begun.Count);
        Assert.InRange(begun[1] - begun[0], 0.2f, 0.45f);
    }

    [Fact]
    public void ACutIntoTheGuardIsRepelledAndAnswered()
    {
        // Layer 1 holds the master's arms. Waiting for the end of the transition makes sure that
        // the guard is completely up when the cut arrives.
        PassUntil(() => master.GetState(1) == "Guarded" && !master.IsInTransition(1));
        Stroke();
        PassUntil(() => pupil.GetState() == "Repelled");
        Assert.Equal((0, false), (lesson.Landed, pupil.GetBool("AtkState")));
        PassUntil(() => master.GetState() == "DaiGiri");
        PassUntil(() => lesson.Taken == 1);
        Assert.Equal("Damage", pupil.GetState());
    }

    [Theory]
    [InlineData(false, "Your guard was down")]
    [InlineData(true, "You were still cutting")]
    public void ALostLessonExplainsWhatWentWrong(bool cuts, string reason)
    {
        for (var frame = 0; !lesson.IsOver; frame++)
        {
            // Each pass runs one frame, or two when it draws a stroke, so the limit leaves the
            // lesson at least 333 seconds to end.
            Assert.True(frame < 20_000, "The lesson never ends.");
            if (cuts && master.GetState() == "DaiGiri" && frame % 12 == 0)
                Stroke();
            else
                world.Step(Frame);
        }
        Assert.Contains($"cuts taken: 5\n{reason}", lesson.Summary);
    }

    /// <summary>
    /// The master must not begin a new counterattack at each cut. Otherwise his blade would jump back to
    /// his hip while he raises it or has just struck.
    /// </summary>
    [Fact]
    public void SeveralCutsIntoTheGuardCauseOneCounterattack()
    {
        var (risen, taken) = (0f, 0);
        for (var frame = 0; !lesson.IsOver; frame++)
        {
            Assert.True(frame < 20_000, "The lesson never ends.");
            if (lesson.Taken > taken)
            {
                taken = lesson.Taken;
                // Throws the player's blade back, as if a second stroke had also hit the guard.
                master.WorldObject.Send("Repel", 90f);
            }
            if (frame % 12 == 0)
                Stroke();
            else
                world.Step(Frame);
            // Outside the counterattack the share is 0, which is allowed at any time. Within it,
            // the share may only grow, unless the last one was above 0.95: from 0.97 to 0.02 is a
            // new blow after a finished one, but from 0.4 to 0.1 is a jump and fails.
            var share = master.GetState() == "DaiGiri" ? master.GetStateTime() : 0;
            Assert.True(share == 0 || share >= risen || risen > 0.95f, $"The blade jumps from {risen} to {share}.");
            risen = share;
        }
    }

    [Fact]
    public void ASecondCutIntoAStaggeringMasterMissesHimVisibly()
    {
        var nearest = 9f;
        Stroke();
        PassUntil(() => lesson.Landed == 1);
        PassUntil(() => pupil.GetState() == "Attack" && pupil.GetStateTime() > 0.4f);
        Stroke();
        // The condition also measures. `PassUntil` evaluates it before each step, so `nearest`
        // ends as the smallest distance of all frames checked, including the one that ends the
        // wait.
        PassUntil(() =>
        {
            nearest = MathF.Min(nearest, SoundTests.Distance(Blade.Of(pupil.WorldObject)!.Value, master.WorldObject));
            return pupil.GetStateTime() > 0.4f;
        });
        Assert.Equal(1, lesson.Landed);
        Assert.InRange(nearest, 0.4f, 1);
    }

    /// <summary>
    /// Records the sounds asked of the object it is added to. No code here calls `AttackSoundOn`;
    /// the call arrives by name, so renaming the method would leave the list empty.
    /// </summary>
    private sealed class Ear : Script
    {
        public readonly List<string> Heard = [];

        private void AttackSoundOn(string name) => Heard.Add(name);
    }

    [Fact]
    public void OnlyACutThatMeetsNothingWhistles()
    {
        var ear = pupil.WorldObject.Add<Ear>();
        Stroke();
        Pass(0.6f);
        // The list keeps growing until it is cleared, which is why the second check expects this
        // "Bun" again in front of "Bun Kake".
        Assert.Equal((1, "Bun"), (lesson.Landed, string.Join(' ', ear.Heard)));

        PassUntil(() => master.GetState(1) == "Guarded" && !master.IsInTransition(1));
        Stroke();
        PassUntil(() => pupil.GetState() == "Repelled");
        Pass(0.2f);
        Assert.Equal("Bun Bun Kake", string.Join(' ', ear.Heard));

        master.WorldObject.Active = false;
        // Lets the repelled cut run out before the list is cleared, so that none of its late calls
        // is taken for one of the next cut.
        Pass(1);
        ear.Heard.Clear();
        Stroke();
        Pass(0.6f);
        Assert.Equal("Bun KazeKiri", string.Join(' ', ear.Heard));
    }

    /// <param name="arms">The state that the master's arms must be in after his blade has been thrown back.</param>
    [Theory]
    [InlineData(true, "Opened")]
    // A guard that was already up doesn't count as an answer to the cut.
    [InlineData(false, "Guarded")]
    public void OnlyAGuardRaisedAtTheSightOfTheMastersCutLeavesHimOpen(bool looks, string arms)
    {
        // Without looking, the guard is up before the cut begins. With looking, it rises 0.2 s
        // into the cut. Both repel the blade, but only the later guard opens the master's arms.
        if (!looks)
            Guard();
        master.WorldObject.Send("Cut");
        Pass(0.2f);
        Guard();
        PassUntil(() => master.GetState() == "Repelled");
        Assert.Equal((0, arms), (lesson.Taken, master.GetState(1)));
    }

    /// <summary>
    /// The finger stays down after this method returns, and the guard with it, until something
    /// lifts finger 0.
    /// </summary>
    private void Guard()
    {
        world.Touch(0, new(700, 300));
        Pass(0.1f);
    }

    [Fact]
    public void ACutDoesNotStopTheMastersRaisedBlade()
    {
        master.WorldObject.Send("Cut");
        Pass(0.1f);
        Stroke();
        PassUntil(() => lesson.Taken == 1);
        Assert.Equal(0, lesson.Landed);
    }

    [Fact]
    public void CuttingOnlyIntoOpeningsWinsAndTheResultShowsThePoints()
    {
        var ranking = new Scores();
        Services.Ranking = ranking;
        // Strikes when the master is open and otherwise holds the guard. `Stroke` lifts the finger
        // itself, so the change from guard to cut needs no extra step.
        for (var second = 0f; lesson.Landed < 10 && second < 200; second += 0.1f)
        {
            if (master.GetState() == "Targeted" && master.GetState(1) == "Opened")
                Stroke();
            else
                world.Touch(0, new(700, 300));
            Pass(0.1f);
        }
        Assert.Equal((10, "Yielded"), (lesson.Landed, master.GetState()));
        var points = Assert.Single(ranking.Reported);
        Assert.Equal(lesson.score!.Score, points);
        // The lower bound falls by ten for each cut taken: after two of them, at least 80 points
        // are due.
        Assert.InRange(points, 100 - 10 * lesson.Taken, 190);
        Assert.Contains($"{points} points", lesson.Summary);

        // The last pass may have left the finger down in a guard, and `Click` needs the same
        // finger for a fresh touch.
        world.Lift(0);
        Pass(4.5f);
        // The beaten master kneels to the left of the panel with the result. The panel must not hide him.
        var paper = world.Find("Well Done(Clone)/Paper")!.Get<RectLayout>()!;
        Assert.True(Camera.Main!.WorldToScreen(master.Transform.Position).X < paper.Transform.PointToWorld(new(paper.Rect.XMin, 0, 0)).X);
        Click(world.Find("Exit(Clone)/btnLeave")!);
        Pass(1.2f);
        Assert.Equal("StartMenu", Scenes.Active.Name);
    }

    [Fact]
    public void TheMasterCanKeepHisBladeRaisedUntilTheGuardDrops()
    {
        world.Touch(0, new(700, 300));
        Pass(0.1f);
        // Once his guard has settled, the master is told to wait and to cut. After a second his
        // blade must still be raised, and lifting the finger must be enough to bring it down.
        PassUntil(() => master.GetState(1) == "Guarded" && !master.IsInTransition(1));
        master.WorldObject.Get<DojoMaster>()!.WaitsForOpening = true;
        master.WorldObject.Send("Cut");
        Pass(1);
        Assert.Equal(("DaiGiri", 0), (master.GetState(), lesson.Taken));
        world.Lift(0);
        PassUntil(() => lesson.Taken == 1);
    }

    [Fact]
    public void FiveCutsTakenEndTheLessonWithoutAResult()
    {
        var ranking = new Scores();
        Services.Ranking = ranking;
        // No finger touches the screen, so every cut meets an open player. The fifth one ends the
        // lesson.
        for (var cut = 0; cut < 5; cut++)
        {
            master.WorldObject.Send("Cut");
            Pass(1.5f);
        }
        Assert.Equal((true, "Yielded"), (lesson.IsOver, pupil.GetState()));
        Assert.NotNull(world.Find("Not Yet(Clone)"));
        Assert.Empty(ranking.Reported);
    }

    /// <summary>Draws a stroke from the upper left to the lower right within two frames.</summary>
    private void Stroke()
    {
        // Ends a guard that may still be held, so that the next touch starts a new stroke. All
        // four calls come before the first step. The stroke goes down from 500 to 250, since Y
        // points upwards.
        world.Lift(0);
        world.Touch(0, new(500, 500));
        world.Touch(0, new(800, 250));
        world.Lift(0);
        world.Step(Frame);
        world.Step(Frame);
    }

    private void Click(WorldObject button)
    {
        var middle = button.Transform.PointToWorld(new(button.Get<RectLayout>()!.Rect.Center, 0));
        world.Touch(0, new Vector2(middle.X, middle.Y));
        // The button gets one frame with the finger down and one with it lifted, so that it can
        // see both the press and the release.
        world.Step(Frame);
        world.Lift(0);
        world.Step(Frame);
    }

    /// <summary>
    /// Rounds up to whole frames: 0.02 s takes two of them.
    /// </summary>
    private void Pass(float seconds)
    {
        for (var frame = 0; frame < seconds / Frame; frame++)
            world.Step(Frame);
    }

    /// <summary>
    /// Checks before it steps, so a condition that already holds costs no frame.
    /// </summary>
    private void PassUntil(Func<bool> holds)
    {
        for (var frame = 0; !holds(); frame++)
        {
            Assert.True(frame < 600, "The expected state wasn't reached within ten seconds.");
            world.Step(Frame);
        }
    }

    /// <summary>
    /// Keeps the points reported to "TopScore2" and drops those for other lists, so that
    /// `Assert.Single` counts just the former. The `answer` callbacks are not called.
    /// </summary>
    private sealed class Scores : IRanking
    {
        public readonly List<long> Reported = [];

        public bool IsSignedIn => true;
        public void SignIn(Action<bool>? answer) { }
        public void ReportScore(string list, long score, Action<bool>? answer)
        {
            if (list == "TopScore2")
                Reported.Add(score);
        }

        public void ReportProgress(string achievement, double percent, Action<bool>? answer) { }
        public void ShowScores() { }
        public void ShowAchievements() { }
        public void LoadFriends(Action<IReadOnlyList<string>> answer) { }
    }
}
