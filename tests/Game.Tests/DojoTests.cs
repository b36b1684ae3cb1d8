/*
 * Runs the dojo's scripts in small worlds: strokes drawn by touch, hit boxes, the end of a lesson,
 * ragdolls, sounds, the frame rate and the start menu. A test creates its own world, adds the
 * objects that the script needs, and moves time on with Step or Pass before it checks the outcome.
 * Receiver and Ranking write down what the scripts tell them. Strokes builds the scene for the two
 * tests of strokes.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;
using Xunit;

namespace Game.Tests;

public class DojoTests
{
    /// <summary>
    /// Nothing here calls these private methods directly. They are reached by name, as messages
    /// are, so a renamed method would leave Heard without its lines.
    /// </summary>
    private sealed class Receiver : Script
    {
        public readonly List<string> Heard = [];

        private void GuardInput(bool on) => Heard.Add($"guard {on}");
        private void KakeJudge(float length) => Heard.Add($"length {length}");
        private void AttackAngle(float angle) => Heard.Add($"angle {angle}");
    }

    private sealed class Ranking : IRanking
    {
        public readonly List<(string List, long Score)> Scores = [];

        public bool IsSignedIn => true;
        public void SignIn(System.Action<bool>? answer) { }
        public void ReportScore(string list, long score, System.Action<bool>? answer) => Scores.Add((list, score));
        public void ReportProgress(string achievement, double percent, System.Action<bool>? answer) { }
        public void ShowScores() { }
        public void ShowAchievements() { }
        public void LoadFriends(System.Action<IReadOnlyList<string>> answer) { }
    }

    /// <summary>
    /// Adds a zone for sword strokes on the left half of the window. Returns the two objects that are notified of the strokes.
    /// </summary>
    private static (Receiver Player, Receiver Target) Strokes(World world)
    {
        // The zone's right edge is the middle of the window. The test of a stroke that leaves the
        // zone needs this edge between x = 900 and x = 1200.
        var zone = world.Add("Zone", world.Add("Canvas").Add<Canvas>().WorldObject).Add<RectLayout>();
        (zone.AnchorMin, zone.AnchorMax, zone.SizeDelta) = (Vector2.Zero, new(0.5f, 1), Vector2.Zero);
        var (player, target) = (world.Add("Player"), world.Add("Touch Camera"));
        (player.Tag, target.Tag) = ("Player", "TouchCamera");
        target.Add<Camera>();
        var creator = target.Add<Create_TrailJS>();
        (creator.TouchZone, creator.camtag, creator.trail) = (zone, target, Assets.Load<WorldObject>("Templates/dojo-trail.template"));
        return (player.Add<Receiver>(), target.Add<Receiver>());
    }

    [Fact]
    public void AStrokeThatLeavesTheZoneIsReportedOnceWithLengthAndAngle()
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        var (player, target) = Strokes(world);
        world.Touch(0, new(500, 500));
        world.Step(0.02f);
        // Kept now, because the stroke's end destroys the trail and the last check needs the
        // object itself.
        var trail = target.WorldObject.Get<Create_TrailJS>()!.clone!;
        world.Touch(1, new(600, 200));
        world.Step(0.02f);
        Assert.Single(world.Objects, thing => thing.Tag == "Trail");
        for (var i = 1; i <= 4; i++)
        {
            world.Touch(0, new(500 + 100 * i, 500));
            world.Step(0.02f);
        }
        Assert.Empty(target.Heard);
        // Leaving the zone ends the stroke although the finger is still down. From x = 500 to 1200
        // the length is 700, and a level stroke has the angle 0. The second step would reveal a
        // repeated report.
        world.Touch(0, new(1200, 500));
        world.Step(0.02f);
        world.Step(0.02f);

        Assert.Equal(["guard False", "length 700"], player.Heard.Where(line => line != "guard True"));
        Assert.Equal(["angle 0"], target.Heard);
        Assert.False(trail.IsAlive());
    }

    [Fact]
    public void AStrokeWithinOneFrameKeepsItsFullLength()
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        var (player, target) = Strokes(world);
        for (var stroke = 0; stroke < 3; stroke++)
        {
            // All three events arrive before the next step, so the script gets the whole stroke in
            // one frame. It spans 300 by 400 pixels, which makes a length of 500.
            world.Touch(0, new(100, 500));
            world.Touch(0, new(400, 100));
            world.Lift(0);
            for (var i = 0; i < 3; i++)
                world.Step(0.033f);
        }

        Assert.Equal(["length 500", "length 500", "length 500"], player.Heard.Where(line => line.StartsWith("length")));
        Assert.Equal(3, target.Heard.Count);
    }

    [Fact]
    public void TheAttackFlagEnablesTheHitBoxAndResetsItself()
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        var fighter = world.Copy(Assets.Load<WorldObject>("Templates/swordsman.template")!);
        var animator = fighter.Get<StateAnimator>()!;
        // The flag is sent to the fighter, but the box belongs to another object. The animator
        // given to both scripts is what links them.
        fighter.Add<AttackEventReceiver>().anim = animator;
        var box = world.Add("Hit Box").Add<BoxCollider>();
        box.WorldObject.Add<AttackTrigger>().anim = animator;
        animator.SetFloat("AtkAngle", 45);
        world.Step(0.1f);
        Assert.False(box.Enabled);

        fighter.Send("AttackFlagOn");
        world.Step(0.1f);
        world.Step(0.1f);
        Assert.True(box.Enabled);
        Assert.Equal(45, box.Transform.LocalEulerAngles.Z, 3);
        world.Pass(0.5f, frame: 0.1f);
        Assert.False(box.Enabled);

        // The end of a cut must not end another one that has just begun.
        fighter.Send("AttackFlagOn");
        world.Pass(0.4f, frame: 0.1f);
        fighter.Send("AttackFlagOn");
        // After this, 0.7 seconds have passed since the first flag, which was enough to disable
        // the box above, but only 0.3 since the second. With 0.4 more, the second cut is over too.
        world.Pass(0.3f, frame: 0.1f);
        Assert.True(box.Enabled);
        world.Pass(0.4f, frame: 0.1f);
        Assert.False(box.Enabled);
    }

    [Fact]
    public void TheEndOfALessonReportsTheScoreAndOffersTheExitAfterThreeSeconds()
    {
        using var world = World.Create();
        var ranking = new Ranking();
        Services.Ranking = ranking;
        var closing = world.Add("Closing").Add<Omigoto>();
        var keeper = (closing.ScoreObj = world.Add("Score")).Add<ScoreKeeper>();
        closing.AttackController = world.Add("Control");
        closing.OmigotoPrefab = world.Add("Well Done");
        closing.ExitMenuPrefab = world.Add("Exit");
        keeper.ScorePlus(10);
        keeper.ScorePlus(5);
        // Score is the full sum at once, while CurrentScore is still 10 before any step has run.
        // The ranking has to receive the 15.
        Assert.Equal((15, 10), (keeper.Score, keeper.CurrentScore));

        // No step follows before the next checks, so the call itself has to report the score,
        // switch the control off and make the copy.
        Assert.True(closing.WorldObject.Send("Omigoto"));
        Assert.Equal([("TopScore2", 15L)], ranking.Scores);
        Assert.False(closing.AttackController.Active);
        Assert.NotNull(world.Find("Well Done(Clone)"));
        world.Pass(2.9f, frame: 0.1f);
        Assert.Null(world.Find("Exit(Clone)"));
        // 2.9 + 0.11 is just over three seconds, so rounding in the sum of the frames can't delay
        // the exit past this step.
        world.Step(0.11f);
        Assert.NotNull(world.Find("Exit(Clone)"));
    }

    [Fact]
    public void ARagdollCopiesThePoseOfEquallyNamedBonesAndDisappearsAfterFourSeconds()
    {
        using var world = World.Create();
        var original = world.Add("Hips");
        var arm = world.Add("Arm", original);
        // The ragdoll has no bone of this name, so this one must be left out.
        var only = world.Add("Sleeve", original);
        original.Transform.Position = new(1, 2, 3);
        arm.Transform.LocalEulerAngles = new(0, 0, 30);
        var prefab = world.Add("Ragdoll");
        var limp = world.Add("Arm", prefab);
        limp.Add<Body>();
        var generator = world.Add("Generator").Add<RagdollGenerator>();
        generator.ragdollPrefab = prefab;

        generator.Generate(original.Transform, new(0, 0, 5));
        var made = world.Find("Ragdoll(Clone)")!;
        Assert.Equal((new Vector3(1, 2, 3), 30f), (made.Transform.Position, made.Child("Arm")!.Transform.LocalEulerAngles.Z));
        Assert.Equal(5, made.Child("Arm")!.Get<Body>()!.Velocity.Z);
        Assert.Null(made.Child("Sleeve"));
        world.Pass(4.1f, frame: 0.1f);
        Assert.False(made.IsAlive());
    }

    [Fact]
    public void TheSwordLocksSoundStartsOnceAndMusicChangesOnlyInItsLevel()
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        var player = world.Add("Sounds").Add<SoundPlayer>();
        var locks = world.Add("TsubaseriSoundManager", player.WorldObject).Add<SoundSource>();
        var music = world.Add("BGM", player.WorldObject).Add<SoundSource>();
        player.TsubaseriSound1 = player.TsubaseriSound2 = Assets.Resource<SoundClip>("sound/TsubaseriSound1");
        player.BGMLevel10 = Assets.Resource<SoundClip>("sound/bgfight");
        world.Step(0.02f);

        player.TsubaseriPlay(true);
        locks.Time = 0.2f;
        // Had this call started the sound again, its time would be back near 0 instead of at least
        // 0.2.
        player.TsubaseriPlay(true);
        Assert.True(locks.IsPlaying && locks.Loop && locks.Time >= 0.2f);
        player.TsubaseriPlay(false);
        Assert.False(locks.IsPlaying);

        // All three routines are given a delay of two seconds. Those for levels 1 and 11 must not
        // touch the music; 1.9 seconds are too early for level 10, and 2.1 are enough.
        foreach (var level in new[] { 1, 11, 10 })
            player.StartRoutine(player.BGMChange(level, 2));
        world.Step(1.9f);
        Assert.Null(music.Clip);
        world.Step(0.2f);
        Assert.Equal((player.BGMLevel10, true), (music.Clip, music.IsPlaying));
    }

    [Fact]
    public void TheFrameRateIsShownEveryHalfSecondEvenAfterAPause()
    {
        using var world = World.Create();
        var text = world.Add("Rate").Add<ScreenText>();
        text.WorldObject.Add<FrameRate>();
        var blind = world.Add("No text").Add<FrameRate>();
        // A frame with scale 0 adds no game time and must not spoil the later result: frames of
        // 0.05 seconds are 1 / 0.05 = 20 per second.
        Clock.Scale = 0;
        world.Step(0.05f);
        Clock.Scale = 1;
        world.Pass(0.55f, frame: 0.05f);

        Assert.Equal("FrameRate = 20.00", text.Text);
        Assert.False(blind.Enabled);
        Assert.Single(EngineLog.Lines, line => line.Text == "FramesPerSecond needs a GUIText component!");
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(800, 1440)]
    public void TheStartMenusButtonsScaleWithTheWindowAndLeadToTheDojo(int width, int height)
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content, Width = width, Height = height });
        var menu = world.Add("Menu").Add<StartMenuGUI>();
        world.Step(0.02f);
        // In a window 720 pixels high, the button's upper left corner is 80 pixels left of the middle and 550
        // above the lower edge. The button measures 500 by 150.
        world.Touch(0, new Vector2(width / 2f, 0) + new Vector2(100, 500) * height / 720);
        // In a window of 800 by 1440, the scale is 2 and the touch lies at (400 + 200, 1000); in
        // one of 1280 by 720, it lies at (740, 500).
        world.Step(0.02f);
        world.Lift(0);
        world.Step(0.02f);
        Assert.True(menu.isLoading);
        world.Step(0.02f);
        Assert.Equal("Dojo", Scenes.Active.Name);
    }
}
