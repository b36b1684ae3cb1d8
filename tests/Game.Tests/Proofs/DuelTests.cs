using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;
using TarvFramework.UI;
using Xunit;
using static Game.Tests.Proofs.Duel;

namespace Game.Tests.Proofs;

/// <summary>Tests the duels in the game's real scenes. The player fights with strokes of a finger.</summary>
public class DuelTests
{
    [Fact]
    public void GuardingAndCuttingIntoOpeningsDefeatsTheRonin()
    {
        using var game = Start();
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        var fencer = new Fencer(1);
        Assert.True(fencer.Fight(fencer.DoAsTold()).Won, $"The ronin has {Health(Ronin)} health left, and the swordsman {Health(Hero)}.");
        Assert.True(Within(8, () => GameData.instance.isWin));
        Assert.False(Hero.Dead);
        Assert.True(game.Find("Ronin").Active);
        // The score is the sum of 250 points for the victory, some points for each cut that hit, and the player's remaining health.
        Assert.InRange(int.Parse(game.Text("levelscore")["Score ".Length..]), 250 + 7 * 5 + Health(Hero), 250 + 30 * 5 + 10 * 10 + Health(Hero));
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    /// <summary>
    /// Each hint stays until the player has followed it. During this lesson, the ronin raises his
    /// blade for longer than usual before he strikes.
    /// </summary>
    [Fact]
    public void TheFirstDuelTeachesToCatchABlowAndThenToAnswerIt()
    {
        using var game = Start();
        Tarv.Game.Variables.Set(GameVariables.Learns, true);
        var animator = Ronin.SpawnedObject!.Get<StateAnimator>()!;
        // Waits for the hint, which appears only after the stage's name has disappeared.
        Assert.True(Within(8, () => Hint() == TextTable.Get("lessonGuard") && !animator.IsInState("Raise")));
        Assert.True(Within(8, () => animator.IsInState("Raise")));
        Within(0.7f, () => false);
        World.Current.Touch(0, new(700, 300));
        Assert.True(Within(1, () => animator.IsInState("Repelled")));
        Within(0.1f, () => false);
        Assert.Equal(TextTable.Get("lessonAnswer"), Hint());
        World.Current.Lift(0);
        Assert.True(Within(1, () => Health(Ronin) < 140));
        Within(0.1f, () => false);
        Assert.Equal((TextTable.Get("lessonCut"), false), (Hint(), Tarv.Game.Variables.GetBool(GameVariables.Learns)));

        static string? Hint() => Tarv.GUI.GetBoxes((int)GUILayerID.Boxes).LastOrDefault(static box => box.settings == Tarv.GUIBoxes.Get((int)GUIBoxID.DuelHint))
            ?.Content is DialogueContent content ? content.Text : null;
    }

    [Fact]
    public void TheBladeArrivesSoonAfterTheFingerWasLifted()
    {
        using var game = Start();
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        Stand(Ronin, 1.5f);
        // The time until the blade hits includes the frame in which the game notices the lifted finger.
        var (before, time) = (Health(Ronin), Frame);
        Stroke(new(220, -160));
        Assert.True(Within(1, () => Health(Ronin) < before, () => time += Frame));
        Assert.InRange(time, 0.05f, 0.15f);
    }

    /// <summary>An opponent can't parry a great cut. Instead, he moves out of its way, unless he is open to attack.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AGreatCutHitsOnlyAnOpponentWhoLiesOpen(bool isOpen)
    {
        using var game = Start();
        Ronin.AI.Blocked = true;
        Within(3, static () => false, static () => Ronin.SpawnedObject!.Transform.Position = Hero.SpawnedObject!.Transform.Position + Hero.SpawnedObject.Transform.Forward * 1.2f);
        if (isOpen)
            Ronin.Status.AddEffect((int)StatusEffectID.Open, Ronin, force: true);
        var before = Health(Ronin);
        game.Press(Key.Space);
        Assert.Equal(isOpen, Within(1.5f, () => Health(Ronin) < before));
    }

    /// <summary>
    /// The player can avoid the kick by walking to either side. There is enough time for that, since the master leaps back before he kicks.
    /// </summary>
    [Theory]
    [InlineData(Key.A, false)]
    [InlineData(Key.D, false)]
    // In these two cases, the player is walking up to the master when the kick begins.
    [InlineData(Key.A, true)]
    [InlineData(Key.D, true)]
    // In these two cases, the player reacts nearly too late.
    [InlineData(Key.A, false, 0.55f)]
    [InlineData(Key.D, false, 0.55f)]
    public void WalkingAsideAvoidsTheMastersKick(Key key, bool follows, float seconds = 0.25f)
    {
        using var game = Start("level4");
        KickFrom(follows ? 0.85f : 1.2f);
        if (follows)
            World.Current.Press(Key.W);
        // The player needs this long to react. The default, a quarter of a second, is as quick as people can be.
        Within(seconds, static () => false);
        World.Current.Release(Key.W);
        World.Current.Press(key);
        Assert.False(Within(1, static () => Health(Hero) < 100));
        World.Current.Release(key);
    }

    [Theory]
    [InlineData(Key.A)]
    [InlineData(Key.D)]
    public void ATapAtTheSightOfTheThrustIsAStepAside(Key key)
    {
        using var game = Start("level2");
        Assert.True(Within(3, static () => Tarv.Battle.IsBattleRunning));
        var spearman = Ronin;
        spearman.AI.Blocked = true;
        spearman.SpawnedObject!.Transform.Position = Hero.SpawnedObject!.Transform.Position + Hero.SpawnedObject.Transform.Forward * 2;
        spearman.Abilities.GetCurrentBaseAttack()!.AutoUse(spearman);
        Assert.True(Within(4, () => spearman.Status.IsEffectSet((int)StatusEffectID.Committed)));
        Within(0.35f, static () => false);
        game.Press(key);
        Assert.False(Within(1.5f, static () => Health(Hero) < 100));
        Assert.False(Hero.Status.IsEffectSet((int)StatusEffectID.Unanswered));
    }

    /// <summary>Without a talk before the duel, the master used to strike while the player's hand was still on its way to the mouse.</summary>
    [Fact]
    public void NobodyStrikesInTheFirstSecondOfADuelWithoutATalk()
    {
        for (var seed = 1; seed <= 4; seed++)
        {
            using var game = new Played("level4", seed: seed);
            Tarv.Game.Variables.Set("snow opened", true);
            Scenes.Load("level4");
            game.Pass(1);
            Assert.True(Ronin.Battle.InBattle);
            Assert.False(Ronin.Status.IsEffectSet((int)StatusEffectID.Committed), $"The master strikes already (seed {seed}).");
        }
    }

    /// <summary>
    /// When the player walked aside, his direction used to reverse every frame, so he stayed in front of the blade. If he walked to the right,
    /// he also turned to the giant's companion, so his next cut missed the giant.
    /// </summary>
    [Theory]
    [InlineData(Key.A, 1)]
    [InlineData(Key.A, -1)]
    [InlineData(Key.D, 1)]
    [InlineData(Key.D, -1)]
    public void WalkingAsideAvoidsTheGreatSwordAndLetsTheNextCutHitTheGiant(Key key, int side)
    {
        using var game = Start("level3");
        var (hero, giant, other) = (Hero.SpawnedObject!.Transform, game.Find("Giant"), game.Find("Twinblade"));
        foreach (var opponent in LookUpEnemysCS.FindOpponents())
            opponent.AI.Blocked = true;
        // Twinblade, the second opponent, stands where the camera is already looking. So the view doesn't
        // turn, and the giant stays at the player's side.
        var (ahead, right) = (hero.Forward, Maths.Normalize(Camera.Main!.Transform.Right with { Y = 0 }));
        Within(1, static () => false, () => (giant.Transform.Position, other.Transform.Position) = (hero.Position + right * (side * 2.1f), hero.Position + ahead * 1.5f));
        var fighter = ComponentHelper.GetCombatant(giant)!;
        fighter.Abilities.GetCurrentBaseAttack()!.AutoUse(fighter);
        Assert.True(Within(2, () => fighter.Status.IsEffectSet((int)StatusEffectID.Committed)));
        Within(0.3f, static () => false);
        World.Current.Press(key);
        Assert.False(Within(1.5f, static () => Health(Hero) < 100));
        World.Current.Release(key);
        var life = Health(fighter);
        Stroke(new(220, -160));
        Assert.True(Within(0.5f, () => Health(fighter) < life - 10));
    }

    /// <summary>The player walks with an opponent on each side of the screen. He must not turn back and forth between them.</summary>
    [Fact]
    public void WalkingBetweenTwoOpponentsDoesNotMakeThePlayerTremble()
    {
        using var game = Start("level3");
        foreach (var opponent in LookUpEnemysCS.FindOpponents())
            opponent.AI.Blocked = true;
        World.Current.Press(Key.A);
        var (hero, turns, last) = (Hero.SpawnedObject!.Transform, 0, Vector3.Zero);
        for (var from = hero.Position; Clock.Now < 8; from = hero.Position)
        {
            World.Current.Step(Frame);
            var way = hero.Position - from;
            turns += Vector3.Dot(way, last) < 0 ? 1 : 0;
            last = way;
        }
        Assert.InRange(turns, 0, 3);
    }

    /// <summary>He used to glide over the ground in his fighting stance.</summary>
    [Fact]
    public void AnOpponentWalksOutOfTheWayOfAStrikingCompanion()
    {
        using var game = Start("level3");
        Assert.True(Within(3, static () => Tarv.Battle.IsBattleRunning));
        LookUpEnemysCS.FindOpponents().ForEach(static opponent => opponent.AI.Blocked = true);
        var (hero, giant, other) = (Hero.SpawnedObject!.Transform, game.Find("Giant"), game.Find("Twinblade"));
        giant.Transform.Position = hero.Position + hero.Forward * 1.8f;
        other.Transform.Position = hero.Position + hero.Forward * 2.1f + hero.Right * 0.5f;
        var fighter = ComponentHelper.GetCombatant(giant)!;
        fighter.Status.AddEffect((int)StatusEffectID.Committed, fighter, force: true);
        Within(0.15f, static () => false);
        var (from, animator) = (other.Transform.Position, other.Get<StateAnimator>()!);
        World.Current.Step(Frame);
        Assert.InRange(Vector3.Distance(from, other.Transform.Position) / Frame, 0.8f, 2);
        Assert.InRange(new Vector2(animator.GetFloat("Speed"), animator.GetFloat("DirectionSpeed")).Length(), 0.8f, 2);
    }

    /// <summary>The push used to move the fighter for a single frame while he was still frozen.</summary>
    [Fact]
    public void AHitPushesAFighterOnlyAfterItHasFrozenHim()
    {
        using var game = Start();
        Ronin.AI.Blocked = Ronin.MoveAI!.blocked = true;
        Within(0.5f, static () => false);
        var (body, from) = (Ronin.SpawnedObject!, Ronin.SpawnedObject!.Transform.Position);
        Stillness.Hold(body, 0.1f);
        FighterMovement.Push(body, Vector3.UnitX, delay: 0.06f);
        World.Current.Step(1 / 60f);
        for (; body.Get<Stillness>()!.IsOn; World.Current.Step(1 / 60f))
            Assert.Equal(from.X, body.Transform.Position.X, 0.001f);
        Assert.True(Within(0.5f, () => body.Transform.Position.X > from.X + 0.9f));
    }

    [Theory]
    [InlineData(false)]
    // The player walks between two walls that leave no room beside the fallen man.
    [InlineData(true)]
    public void APlayerWhoWalksOnGetsPastAFallenMan(bool isNarrow)
    {
        using var game = Start("level3");
        LookUpEnemysCS.FindOpponents().ForEach(static opponent => opponent.AI.Blocked = true);
        var (hero, giant, fallen) = (Hero.SpawnedObject!.Transform, game.Find("Giant").Transform, game.Find("Twinblade").Transform);
        var (from, ahead, right, facing) = (hero.Position, hero.Forward, hero.Right, hero.Rotation);
        ComponentHelper.GetCombatant(fallen.WorldObject)!.Death();
        Within(2, static () => false, Put);
        foreach (var side in isNarrow ? new[] { -1, 1 } : [])
        {
            var wall = World.Current.Add("Wall").Add<BoxCollider>();
            wall.Size = new(0.2f, 4, 12);
            (wall.Transform.Position, wall.Transform.Rotation) = (from + right * (side * 0.7f), facing);
        }
        World.Current.Press(Key.W);
        var stood = 0f;
        Assert.True(Within(5, () => Vector3.Dot(hero.Position - from, ahead) > 3.2f, () =>
        {
            Put();
            stood += ((hero.Position - fallen.Position) with { Y = 0 }).Length() < 0.4f ? Frame : 0;
        }));
        Assert.InRange(stood, 0, isNarrow ? 0.8f : 0);

        void Put() => (giant.Position, fallen.Position) = (from + ahead * 6, from + ahead * 1.7f);
    }

    /// <summary>The kick used to end in front of a player who had taken two steps back.</summary>
    [Fact]
    public void TheKickHitsAPlayerWhoBacksAwayAndGuards()
    {
        using var game = Start("level4");
        KickFrom(1.75f);
        World.Current.Press(Key.S);
        Within(0.25f, static () => false);
        World.Current.Touch(0, new(760, 330));
        Assert.True(Within(1, static () => Health(Hero) < 100));
    }

    /// <summary>The master has stopped the player's cut, and his parry is still pushing the player back.</summary>
    [Fact]
    public void TheKickHitsAPlayerThrownBackByAParry()
    {
        using var game = Start("level4");
        KickFrom(1.2f);
        World.Current.Find<Impact>()!.Block(Hero.SpawnedObject!, Ronin.SpawnedObject!, angle: 0);
        Assert.True(Within(1.3f, static () => Health(Hero) < 100));
    }

    [Fact]
    public void AMasterDefeatedBeforeHisKickStaysDown()
    {
        using var game = Start("level4");
        KickFrom(1.2f);
        Within(0.3f, static () => false);
        Ronin.Status[(int)StatusValueID.Health].SetValue(0, checkDeath: true);
        Within(2, static () => false);
        Assert.Equal("Death", Ronin.SpawnedObject!.Get<StateAnimator>()!.GetState());
    }

    /// <summary>
    /// The guard stays down until the leap has ended. Players who leapt at every blow, and then rested a finger on the sword, used to win
    /// half of their fights against the master without looking.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALeapAnswersTheKickUnlessThePlayerAlsoTriesToGuard(bool guards)
    {
        using var game = Start("level4");
        KickFrom(1.2f);
        Within(0.3f, static () => false);
        foreach (var _ in Fencer.Draw(1, new(90, 300), new(-130, 0)))
            World.Current.Step(Fencer.Frame);
        if (guards)
            World.Current.Touch(0, new(760, 330));
        Assert.True(Within(1.5f, static () => !Ronin.Status.IsEffectSet((int)StatusEffectID.Committed)));
        Assert.Equal((100, guards), (Health(Hero), Hero.Status.IsEffectSet((int)StatusEffectID.Unanswered)));
    }

    /// <summary>
    /// Makes the master begin a kick at the given distance from the player. A kick starts with a leap back,
    /// which has just begun when the method returns.
    /// </summary>
    private static void KickFrom(float metres)
    {
        var master = Ronin;
        master.AI.Blocked = true;
        Within(1, static () => false, () => master.SpawnedObject!.Transform.Position = Hero.SpawnedObject!.Transform.Position + Hero.SpawnedObject.Transform.Forward * metres);
        master.Abilities.Get((int)AbilityID.Kick)!.AutoUse(master);
        Assert.True(Within(1, () => master.Status.IsEffectSet((int)StatusEffectID.Committed)));
    }

    /// <summary>The master parries a cut that resembles the one before, but not while his sword is raised to strike.</summary>
    [Fact]
    public void TheMasterParriesNoCutIntoHisOwnBlow()
    {
        using var game = Start("level4");
        var master = Ronin;
        master.AI.Blocked = true;
        for (var blow = 0; blow < 4; blow++)
        {
            Hero.Status.Regenerate(false);
            Within(3, static () => false, () => master.SpawnedObject!.Transform.Position = Hero.SpawnedObject!.Transform.Position + Hero.SpawnedObject.Transform.Forward * 1.4f);
            master.Abilities.GetCurrentBaseAttack()!.AutoUse(master);
            Assert.True(Within(3, () => master.Status.IsEffectSet((int)StatusEffectID.Committed)));
            var before = Health(master);
            Stroke(new(220, -160));
            Assert.True(Within(0.6f, () => Health(master) < before), $"The master parried cut {blow + 1}.");
        }
    }

    /// <summary>At this frame rate, the blade is in front of the opponent in one frame, and behind him in the next.</summary>
    [Fact]
    public void CutsFromEverySideHitAtThirteenFramesPerSecond()
    {
        const float picture = 1 / 13f;
        using var game = Start();
        Ronin.AI.Blocked = true;
        var missed = new List<int>();
        for (var angle = 0; angle < 360; angle += 45)
        {
            for (var time = 0f; time < 1.5f; time += picture)
            {
                Stand(Ronin, 1.4f);
                World.Current.StepPicture(picture, 0.1f);
            }
            // Restores the ronin's health, or he would fall before the last cut.
            Ronin.Status.Regenerate(true);
            var before = Health(Ronin);
            var way = new Vector2(MathF.Cos(angle * Maths.ToRadians), MathF.Sin(angle * Maths.ToRadians)) * 150;
            World.Current.Touch(0, new Vector2(760, 330) - way);
            World.Current.StepPicture(picture, 0.1f);
            World.Current.Touch(0, new Vector2(760, 330) + way);
            World.Current.Lift(0);
            for (var time = 0f; time < 1; time += picture)
                World.Current.StepPicture(picture, 0.1f);
            if (Health(Ronin) == before)
                missed.Add(angle);
        }
        Assert.Empty(missed);
    }

    /// <summary>
    /// At this frame rate, a horizontal blade used to jump from one side of the guard to the other
    /// between two frames, without ever touching it.
    /// </summary>
    [Fact]
    public void EveryBlowMeetsTheGuardAtTwentyFiveFramesPerSecond()
    {
        const float picture = 1 / 25f;
        using var game = Start();
        Ronin.AI.Blocked = true;
        var (body, passed) = (Ronin.SpawnedObject!, 0);
        for (var blow = 0; blow < 12; blow++)
        {
            Passes(1.7f, static () => false);
            body.Transform.Position = Hero.SpawnedObject!.Transform.Position + Hero.SpawnedObject.Transform.Forward * 1.8f;
            Ronin.Abilities.GetCurrentBaseAttack()!.AutoUse(Ronin);
            Assert.True(Passes(3, static () => Ronin.Status.IsEffectSet((int)StatusEffectID.Committed)));
            World.Current.Touch(0, new(760, 330));
            passed += Passes(1.2f, () => body.Get<StateAnimator>()!.IsInState("Repelled")) ? 0 : 1;
            World.Current.Lift(0);
        }
        Assert.Equal(0, passed);

        static bool Passes(float seconds, Func<bool> until)
        {
            for (var time = 0f; time < seconds && !until(); time += picture)
                World.Current.StepPicture(picture, 0.1f);
            return until();
        }
    }

    /// <summary>A guard and a leap at the same time would help against every blow. So a leap has to lower the guard.</summary>
    [Fact]
    public void ALeapLowersTheGuardUntilThePlayerStandsFirmly()
    {
        using var game = Start();
        Ronin.AI.Blocked = true;
        World.Current.Touch(0, new(760, 330));
        Assert.True(Within(1, Guards));
        Hero.Status.AddEffect((int)StatusEffectID.SideStep, Hero);
        Within(0.8f, static () => false);
        Assert.False(Guards());
        Assert.True(Within(1, Guards));

        static bool Guards() => Hero.Status.IsEffectSet((int)StatusEffectID.Guard);
    }

    /// <summary>A HUD element that shows a fighter's health as a brush stroke, and remembers the stroke's length.</summary>
    private sealed class Life : HUDStatus
    {
        public float Length { get; private set; }

        public override List<BaseLabel>? CreateLabels(GUIBox box, Combatant? combatant, Rect bounds)
        {
            var labels = base.CreateLabels(box, combatant, bounds);
            Length = labels is [var stroke, ..] ? stroke.bounds.Width : 0;
            return labels;
        }
    }

    [Fact]
    public void TheRoninsHealthStrokeIsAsLongAsHisHealthIsHigh()
    {
        using var game = Start();
        var display = (CombatantHUDSetting)Tarv.HUDs.Get((int)HUDID.Opponents).settings;
        var shown = display.element.First(static element => element.type == HUDStatusType.StatusValue);
        var life = new Life { type = shown.type, status = shown.status, bounds = shown.bounds };
        display.element = [life];
        Tarv.GUI.RecreateHUDs();
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning && life.Length > 0));
        var full = life.Length;
        Ronin.Status[(int)StatusValueID.Health].SetValue(35, checkDeath: false);
        Within(0.1f, () => false);
        Assert.Equal(full / 4, life.Length, 0.1f);
    }

    /// <summary>
    /// First, the player does nothing, and must get hurt. Then he fights as the hints advise, and his health is restored every frame.
    /// </summary>
    [Theory]
    [InlineData("level2")]
    [InlineData("level3")]
    [InlineData("level4")]
    public void EveryDuelCanBeWonButHurtsThePlayer(string stage)
    {
        using var game = Start(stage);
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        Assert.True(Within(20, () => Health(Hero) < 100));
        var fencer = new Fencer(1);
        var way = fencer.DoAsTold();
        for (var time = 0f; time < 150 && !GameData.instance.isWin; time += Fencer.Frame)
        {
            Hero.Status.Regenerate(false);
            fencer.Pass(way);
        }
        Assert.True(GameData.instance.isWin);
        Assert.All(World.Current.FindAllWithTag("Enemy"), enemy => Assert.True(ComponentHelper.GetCombatant(enemy)!.Dead));
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    [Fact]
    public void TheQuickestStrokeIsACutInItsDirectionAndTheNextOneFollowsIt()
    {
        using var game = Start();
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        var animator = Hero.SpawnedObject!.Get<StateAnimator>()!;
        Stroke(new(-200, 0), frames: 1);
        Assert.True(Within(0.15f, () => animator.IsInState("Attack")));
        Within(1, () => false);
        // This cut was too far away to hit the ronin.
        Assert.Equal(140, Health(Ronin));
        Stand(Ronin, ahead: 1.6f);
        Stroke(new(200, 200), frames: 1);
        Assert.True(Within(0.15f, () => animator.IsInState("Attack")));
        Within(0.15f, () => false);
        Assert.True(Health(Ronin) < 140);
        // Moves the opponent away, since his own blow would cancel the player's cut.
        Stand(Ronin, ahead: 6);
        Stroke(new(-280, 0), frames: 1);
        // This stroke doesn't change the cut that is already running. It leads to a cut of its own afterwards.
        Assert.Equal(6, animator.GetFloat("Atkid"));
        Assert.True(Within(0.4f, () => animator.GetFloat("Atkid") == 3));
        Assert.True(Within(0.15f, () => animator.IsInState("Attack") && animator.GetStateTime() < 0.3f));
    }

    /// <summary>Players would notice a longer delay between their stroke and the hit.</summary>
    [Fact]
    public void TheBladeHitsWithinThreeTwentiethsOfASecond()
    {
        using var game = Start();
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        Ronin.AI.Blocked = true;
        Within(2, () => false);
        Stand(Ronin, ahead: 1.6f);
        var before = Health(Ronin);
        World.Current.Touch(0, new(600, 250));
        World.Current.Step(1 / 60f);
        World.Current.Touch(0, new(800, 450));
        World.Current.Lift(0);
        var seconds = 0f;
        for (; Health(Ronin) == before && seconds < 1; seconds += 1 / 60f)
            World.Current.Step(1 / 60f);
        Assert.InRange(seconds, 0.05f, 0.15f);
    }

    [Fact]
    public void AGuardShinesUntilTheFingerLiftsAndAStrokeOutOfItCuts()
    {
        using var game = Start();
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        var skin = Hero.SpawnedObject!.InChildren<SkinnedRenderer>()!;
        World.Current.Touch(0, new(700, 300));
        Within(0.5f, () => false);
        Assert.Equal((true, 1), (Hero.Status.IsEffectSet((int)StatusEffectID.Guard), skin.Material!.GetFloat("_RimLight")));
        World.Current.Touch(0, new(850, 380));
        World.Current.Step(Frame);
        World.Current.Touch(0, new(1000, 460));
        World.Current.Lift(0);
        World.Current.Step(Frame);
        Assert.Equal((false, 0), (Hero.Status.IsEffectSet((int)StatusEffectID.Guard), skin.Material.GetFloat("_RimLight")));
        Assert.True(Within(0.2f, () => Hero.SpawnedObject!.Get<StateAnimator>()!.IsInState("Attack")));
    }

    [Fact]
    public void ABeatenPlayerNoLongerShinesThoughHisFingerStillRests()
    {
        using var game = Start();
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        var skin = Hero.SpawnedObject!.InChildren<SkinnedRenderer>()!;
        World.Current.Touch(0, new(700, 300));
        Assert.True(Within(0.5f, () => skin.Material!.GetFloat("_RimLight") == 1));
        Hero.Status[(int)StatusValueID.Health].SetValue(0, checkDeath: true);
        Within(0.5f, static () => false);
        Assert.Equal(0, skin.Material!.GetFloat("_RimLight"));
    }

    /// <summary>
    /// A master foresees a cut in the same direction as the player's last one. The last cut of an earlier duel must not count.
    /// </summary>
    [Fact]
    public void TheMasterDoesNotKnowTheCutsOfEarlierDuels()
    {
        using var game = Start("level2");
        for (var duel = 0; duel < 2; duel++)
        {
            Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
            Ronin.AI.Blocked = true;
            AllowSwordLock();
            Stand(Ronin, ahead: 1.6f);
            var before = Health(Ronin);
            Stroke(new(220, -160));
            Assert.True(Within(0.5f, () => Health(Ronin) < before), $"The cut was caught in duel {duel}.");
            Scenes.Load("level4");
            game.Pass(1.2f);
            EngineObject.Destroy(World.Current.Find("Opening"));
            game.Pass(0.5f);
        }
    }

    [Fact]
    public void OneCutCanHitTwoOpponents()
    {
        using var game = Start("level3");
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        var enemies = World.Current.FindAllWithTag("Enemy").ConvertAll(enemy => ComponentHelper.GetCombatant(enemy)!);
        enemies.ForEach(enemy => enemy.AI.Blocked = true);
        Within(3, () => false);
        var before = enemies.ConvertAll(Health);
        for (var i = 0; i < 2; i++)
            Stand(enemies[i], ahead: 1.5f, aside: (i - 0.5f) * 0.9f);
        Stroke(new(-270, 0));
        Within(0.3f, () => false);
        Assert.All(Enumerable.Range(0, 2), i => Assert.True(Health(enemies[i]) < before[i]));
    }

    /// <summary>Starts the duel with the master, and puts him so near to the player that their swords lock.</summary>
    private static Played StartLocked(out Combatant master)
    {
        var game = Start("level4");
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        var other = master = Ronin;
        master.AI.Blocked = true;
        Within(3, () => false);
        AllowSwordLock();
        master.SpawnedObject!.Transform.Position = Hero.SpawnedObject!.Transform.Position + Hero.SpawnedObject.Transform.Forward * 1.05f;
        Assert.True(Within(0.5f, () => Hero.Status.IsEffectSet((int)StatusEffectID.SwordLock) && other.Status.StopMove));
        return game;
    }

    [Fact]
    public void ThePlayerWalksAtASwordsmansPaceAndStaysOnTheScreen()
    {
        using var game = Start("level4");
        var (hero, before) = (Hero.SpawnedObject!.Transform, Hero.SpawnedObject.Transform.Position);
        World.Current.Press(Key.Right);
        Within(1, () => false);
        Assert.InRange(Vector3.Distance(before, hero.Position), 0.5f, 2.2f);
        Assert.InRange(Camera.Main!.WorldToViewport(hero.Position + Vector3.UnitY).X, 0, 1);
    }

    /// <summary>If the player slid around the opponent, the camera would turn with him, and he would never stop circling.</summary>
    [Fact]
    public void WalkingAgainstAnOpponentDoesNotLeadAroundHim()
    {
        using var game = Start();
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        Ronin.AI.Blocked = true;
        World.Current.Press(Key.Up);
        Within(3, () => false);
        var before = Way();
        Within(4, () => false);
        Assert.InRange(Maths.Angle(before, Way()), 0, 20);

        static Vector3 Way() => (Ronin.SpawnedObject!.Transform.Position - Hero.SpawnedObject!.Transform.Position) with { Y = 0 };
    }

    [Fact]
    public void ATapEndsASwordLockForBothFighters()
    {
        using var game = StartLocked(out var master);
        World.Current.Touch(0, new(760, 330));
        World.Current.Step(Frame);
        World.Current.Lift(0);
        Assert.True(Within(0.2f, () => !Hero.Status.IsEffectSet((int)StatusEffectID.SwordLock)));
        Assert.False(master.Status.StopMove || master.SpawnedObject!.Get<TarvtoPrefabmessageHanler>()!.isGrabbing);
    }

    [Fact]
    public void LockedBladesFallSilentWhenThePlayerLeavesTheDuel()
    {
        using var game = StartLocked(out _);
        var grinding = game.Find("TsubaseriSoundManager").Get<SoundSource>()!;
        Assert.True(Within(0.3f, () => grinding.IsPlaying));
        game.Stage.OnClick(World.Current.Add("btnRetry"));
        for (var time = 0f; time < 3; time += Frame)
        {
            World.Current.Step(Frame);
            Assert.False(grinding.IsAlive() && grinding.IsPlaying);
        }
    }

    /// <summary>
    /// In an earlier version, the player could make a great cut during a sword lock. He also kept
    /// pushing when the opponent was no longer there.
    /// </summary>
    [Fact]
    public void ASwordLockAllowsNoGreatCutAndEndsWhenAFighterIsHit()
    {
        using var game = StartLocked(out var master);
        var hero = Hero.SpawnedObject!.Get<StateAnimator>()!;
        game.Press(Key.Space);
        Assert.Equal("Tsubaseri", hero.GetState());
        hero.Play("Damage");
        Within(0.1f, static () => false);
        Assert.False(Hero.Status.IsEffectSet((int)StatusEffectID.SwordLock) || master.Status.StopMove);
    }

    /// <summary>
    /// Short, quick movements of a finger beside the sword zone make the player leap aside, and a
    /// tap there cuts. Slow movements do neither.
    /// </summary>
    [Theory]
    [InlineData(0, 0, true, false)]
    [InlineData(100, 0, false, true)]
    [InlineData(100, 0.4f, false, false)]
    // This movement ends in the sword zone, but it is short enough to count as a flick.
    [InlineData(10, 0.1f, false, true, 240)]
    // This movement also begins beside the sword zone, but it is too long for a flick. So it is a cut.
    [InlineData(0, 0.1f, true, false, 640)]
    public void AFlickLeapsAsideWithoutCutting(float up, float seconds, bool cuts, bool leaps, float right = 0)
    {
        using var game = Start();
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        foreach (var _ in Fencer.Draw(1, new(90 + right / 2, 300), new(right, up), seconds))
            World.Current.Step(Fencer.Frame);
        Assert.Equal(cuts, Within(0.3f, () => Hero.SpawnedObject!.Get<StateAnimator>()!.IsInState("Attack")));
        Assert.Equal((leaps, leaps), (Hero.Status.IsEffectSet((int)StatusEffectID.SideStep), game.Find("Dust").Get<ParticleSystem>()!.IsPlaying));
    }

    /// <summary>
    /// A second finger touches the screen during a stroke. The first finger's stroke must then end as a
    /// cut, and the second finger must not continue it.
    /// </summary>
    [Fact]
    public void AFingersStrokeBecomesACutWhenAnotherFingerTakesTheSword()
    {
        using var game = Start();
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        var hand = World.Current.Find<SwipeAttack>()!;
        World.Current.Touch(0, new(500, 300));
        World.Current.Step(Frame);
        World.Current.Touch(0, new(530, 300));
        World.Current.Step(Frame);
        Assert.True(hand.AtkSwipingFlag);
        World.Current.Touch(1, new(900, 300));
        World.Current.Step(Frame);
        Assert.Equal((1, false), (hand.AtkFingerID, hand.AtkSwipingFlag));
        Assert.True(Within(0.3f, Cuts));
        // The first finger rests on the screen for a second. After such a rest, it can make another cut.
        Within(1, static () => false);
        World.Current.Lift(1);
        World.Current.Step(Frame);
        World.Current.Touch(0, new(700, 300));
        Assert.True(Within(0.3f, Cuts));

        static bool Cuts() => Hero.SpawnedObject!.Get<StateAnimator>()!.IsInState("Attack");
    }

    /// <summary>The finger flicks on the stick at the end. Beside the sword zone, such a flick would be a leap, and in it a cut.</summary>
    [Fact]
    public void AFingerOnTheStickOnlyWalksWhileAnotherOneCuts()
    {
        using var game = Start();
        World.Current.UsesFinger = true;
        Within(1, static () => false);
        var (stick, body) = (game.Middle("CanvasJoyStick"), Hero.SpawnedObject!);
        var place = body.Transform.Position;
        World.Current.Touch(1, stick);
        Within(0.1f, () => false);
        World.Current.Touch(1, stick - new Vector2(50, 0));
        Assert.True(Within(1, () => Vector3.Distance(place, body.Transform.Position) > 0.8f, each: AssertNothingElse));
        Stroke(new(220, -160));
        Assert.True(Within(0.3f, () => body.Get<StateAnimator>()!.IsInState("Attack")));
        Assert.True(Within(2, () => body.Get<StateAnimator>()!.IsInState("Targeted")));
        World.Current.Touch(1, stick + new Vector2(100, 0));
        World.Current.Step(Frame);
        World.Current.Lift(1);
        Within(0.5f, () => false, each: AssertNothingElse);
        Assert.Equal(0, Input.RawAxis("Horizontal"));

        void AssertNothingElse() => Assert.Equal((false, false, false), (body.Get<StateAnimator>()!.IsInState("Attack"),
            Hero.Status.IsEffectSet((int)StatusEffectID.Guard), Hero.Status.IsEffectSet((int)StatusEffectID.SideStep)));
    }

    [Fact]
    public void TheStickIsOnlyThereForFingersThatCanFight()
    {
        using var game = Start();
        Within(1, static () => false);
        Assert.Equal((0, 0), Push());
        World.Current.Lift(0);
        World.Current.UsesFinger = true;
        Assert.Equal((1, 1), Push());
        game.Press(Key.P);
        Assert.Equal((0, 0), Push());
        game.Press(Key.P);
        Assert.Equal((1, 1), Push());
        Ronin.Status[(int)StatusValueID.Health].SetValue(0, checkDeath: true);
        Assert.Equal((0, 0), Push());

        // Holds the right edge of the stick. A finger that already holds it stays there.
        (float Opacity, float Axis) Push()
        {
            World.Current.Step(Frame);
            World.Current.Touch(0, game.Middle("CanvasJoyStick") + new Vector2(60, 0));
            game.Pass(0.2f);
            return (game.Find("CanvasJoyStick").Get<CanvasBranch>()!.Opacity, MathF.Round(Input.RawAxis("Horizontal")));
        }
    }

    [Fact]
    public void SwordsLockAtCloseRangeAndAStrokeThrowsTheOpponent()
    {
        using var game = StartLocked(out var master);
        Assert.True(Hero.SpawnedObject!.Get<StateAnimator>()!.IsInState("Tsubaseri"));
        Within(0.5f, () => false);
        var before = Health(master);
        Stroke(new(220, -160));
        Assert.True(Within(0.3f, () => master.SpawnedObject!.Get<StateAnimator>()!.IsInState("Nagerare")));
        Assert.True(Within(1, () => Health(master) < before));
        Assert.False(Hero.Status.IsEffectSet((int)StatusEffectID.SwordLock));
        Assert.Equal(2, Hero.SpawnedObject.Get<CNCameraRelativeSetup>()!.MovementSpeed);
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    [Fact]
    public void OnlyAfterAnAnsweredBlowCanThePlayerStartASwordLock()
    {
        using var game = Start();
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        Ronin.AI.Blocked = true;
        World.Current.Press(Key.W);
        Within(4, () => false);
        Assert.InRange(Vector3.Distance(Hero.SpawnedObject!.Transform.Position, Ronin.SpawnedObject!.Transform.Position), 1.3f, 1.5f);
        AllowSwordLock();
        Assert.True(Within(1, () => Hero.Status.IsEffectSet((int)StatusEffectID.SwordLock)));
        var before = Health(Ronin);
        Stroke(new(220, -160));
        Assert.True(Within(1.5f, () => Health(Ronin) < before));
    }

    /// <summary>
    /// When the game notices that a fast blade was caught, the blade is often inside the opponent's body
    /// already. The game then has to turn the blade back.
    /// </summary>
    [Fact]
    public void ACaughtCutStopsBeforeTheBody()
    {
        using var game = Start();
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        Ronin.AI.Blocked = true;
        var nearest = 1f;
        foreach (var way in new Vector2[] { new(220, -160), new(-220, -160), new(-220, 0), new(0, -220), new(220, 160) })
        {
            Within(1, () => false, () => Ronin.SpawnedObject!.Transform.Position = Hero.SpawnedObject!.Transform.Position + Hero.SpawnedObject.Transform.Forward * 1.4f);
            Stroke(way);
            Assert.True(Within(0.5f, () => Hero.SpawnedObject!.Get<StateAnimator>()!.IsInState("Repelled")));
            Within(0.1f, () => false, () => nearest = MathF.Min(nearest, FromBody(Hero, Ronin)));
        }
        Assert.InRange(nearest, 0.15f, 1);
    }

    /// <summary>
    /// The player keeps walking towards the master while the master kicks. The master must not run into the player's blade.
    /// </summary>
    [Fact]
    public void NobodyRunsIntoARestingBlade()
    {
        using var game = Start("level4");
        KickFrom(1.2f);
        World.Current.Press(Key.W);
        var (hero, nearest, closest) = (Hero.SpawnedObject!, 1f, 9f);
        Assert.True(Within(2, () => Health(Hero) < 100, () =>
        {
            nearest = MathF.Min(nearest, FromBody(Hero, Ronin));
            closest = MathF.Min(closest, Vector3.Distance(hero.Transform.Position, Ronin.SpawnedObject!.Transform.Position));
        }));
        Assert.InRange(nearest, 0.15f, 1);
        Assert.InRange(closest, 0.95f, 1.1f);
    }

    /// <summary>
    /// While the game was paused, a fighter's wrist used to turn further if he had just stopped a cut or was holding his blade back.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void BladesStandStillDuringAPause(bool isCutStopped)
    {
        using var game = Start("level4");
        KickFrom(0.8f);
        if (isCutStopped)
            World.Current.Find<Impact>()!.Block(Hero.SpawnedObject!, Ronin.SpawnedObject!, angle: 0);
        Within(0.1f, static () => false);
        Clock.Scale = 0;
        var (own, other) = (Blade.Of(Hero.SpawnedObject!)!.Value, Blade.Of(Ronin.SpawnedObject!)!.Value);
        Within(0.5f, static () => false);
        Assert.Equal((own, other), (Blade.Of(Hero.SpawnedObject!)!.Value, Blade.Of(Ronin.SpawnedObject!)!.Value));
    }

    /// <summary>Cuts from the side used to hit when the blade was still a third of a metre away from the body.</summary>
    [Theory]
    [InlineData("level1", 60)]
    [InlineData("level2", 144)]
    [InlineData("level4", 60)]
    public void ABladeThatHitsVisiblyTouchesTheBody(string stage, int rate)
    {
        using var game = Start(stage);
        for (int frame = 0, hits = 0; hits < 8; frame++)
        {
            Assert.True(frame < rate * 90);
            World.Current.Step(1f / rate);
            if (Health(Hero) == 100)
                continue;
            Hero.Status[(int)StatusValueID.Health].SetValue(100, checkDeath: false);
            // Skips hits by the master's kick.
            if (Fencer.Opponents.FirstOrDefault(static enemy => enemy.SpawnedObject!.Get<StateAnimator>()!.IsInState("Blow")) is not { } striker)
                continue;
            var nearest = FromBody(striker, Hero);
            for (var after = 0f; after < 0.08f; after += 1f / rate)
            {
                World.Current.Step(1f / rate);
                nearest = MathF.Min(nearest, FromBody(striker, Hero));
            }
            Assert.InRange(nearest, 0, 0.3f);
            hits++;
        }
    }

    /// <summary>Returns how far a fighter's blade is from the middle of another fighter's body, in metres.</summary>
    private static float FromBody(Combatant fighter, Combatant other) => Blade.Of(fighter.SpawnedObject!)!.Value.Distance(Blade.TrunkOf(other.SpawnedObject!)!.Value);

    /// <summary>Blows may allocate memory, but the frames between them must not.</summary>
    [Fact]
    public void AFrameBetweenTheBlowsAllocatesNothing()
    {
        using var game = Start();
        Assert.True(Within(6, () => Tarv.Battle.IsBattleRunning && Health(Hero) < 100));
        var frames = new long[480];
        // Runs single frames even if the tests use another frame rate.
        for (var i = 0; i < frames.Length; i++)
            frames[i] = Allocated.By(static () => World.Current.StepPicture(1 / 60f, longest: 1));
        Array.Sort(frames);
        Assert.True(frames[240] == 0, $"Every other frame allocates {frames[240]} bytes or more; the quietest {frames[0]}.");
    }

    /// <summary>During a sword lock, the game looks up both blades every frame. So this must not allocate memory.</summary>
    [Fact]
    public void ABladeIsFoundWithoutAllocating()
    {
        using var game = Start();
        var hero = Hero.SpawnedObject!;
        Assert.InRange(Vector3.Distance(Blade.Of(hero)!.Value.Hilt, Blade.Of(hero)!.Value.Point), 0.5f, 1);
        Assert.Equal(0, Allocated.By(() => Blade.Of(hero)));
    }

    [Fact]
    public void ARestingFingerGuardsUntilItIsLifted()
    {
        using var game = Start();
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        Assert.True(Within(8, () => Ronin.SpawnedObject!.Get<StateAnimator>()!.IsInState("Raise")));
        World.Current.Touch(0, new(700, 300));
        Within(0.3f, () => false);
        Assert.True(Guards());
        Assert.False(Within(1, () => Health(Hero) < 100));
        World.Current.Lift(0);
        World.Current.Step(Frame);
        Assert.False(Guards());
        Assert.True(Within(8, () => Health(Hero) < 100));
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);

        static bool Guards() => Hero.Status.IsEffectSet((int)StatusEffectID.Guard) && Hero.SpawnedObject!.Get<StateAnimator>()!.IsInState("Guarded", 1);
    }

    /// <summary>Some hands tremble all the time, others twitch now and then. Both used to turn the guard into a cut.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ATremblingFingerGuardsUntilItIsLifted(bool twitches)
    {
        using var game = Start();
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        Ronin.AI.Blocked = true;
        for (var time = 0f; time < 1.5f; time += Fencer.Frame)
        {
            var way = twitches ? time % 0.6f < 0.3f ? 0 : 14 : 14 * MathF.Sin(8 * MathF.Tau * time);
            World.Current.Touch(0, new(700 + way, 300));
            World.Current.Step(Fencer.Frame);
            Assert.True(time < 0.2f || Hero.Status.IsEffectSet((int)StatusEffectID.Guard), $"The guard is gone after {time:0.00} s.");
        }
        World.Current.Lift(0);
        Assert.False(Within(0.5f, static () => Hero.SpawnedObject!.Get<StateAnimator>()!.IsInState("Attack")));
    }

    [Fact]
    public void APlayerWhoDoesNothingLosesTheDuel()
    {
        using var game = Start();
        Assert.True(Within(90, () => Hero.Dead), $"The player still has {Health(Hero)} health.");
        Assert.True(Within(8, () => GameData.instance.isFail && game.Find("panelFail").Active));
        Assert.Equal(140, Health(Ronin));

        game.Pass(1.2f);
        game.Click("Stage UI/panelFail/panel/btnRetry");
        game.Pass(1.5f);
        EngineObject.Destroy(game.Find("Opening"));
        Assert.Equal((false, 100, 140), (Hero.Dead, Health(Hero), Health(Ronin)));
        Assert.True(Within(4, () => Tarv.Battle.IsBattleRunning));
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }
}
