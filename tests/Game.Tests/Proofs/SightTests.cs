using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;
using Xunit;
using static Game.Tests.Proofs.Duel;

namespace Game.Tests.Proofs;

/// <summary>Tests that what the player sees of a duel matches what really happens in it.</summary>
public class SightTests
{
    private static StateAnimator Animator(Combatant fighter) => fighter.SpawnedObject!.Get<StateAnimator>()!;

    /// <summary>Returns where a part of a fighter's body is, relative to the fighter's position and direction.</summary>
    private static Vector3 Part(Combatant fighter, string name)
    {
        var body = fighter.SpawnedObject!;
        return body.Transform.PointToLocal(body.AllInChildren<Transform>().First(part => part.Name == name).Position);
    }

    /// <summary>Returns a stroke of 270 pixels in one of eight directions, numbered clockwise: 1 is down, 3 left, 5 up, 7 right.</summary>
    private static Vector2 Way(int eighth)
    {
        var (sin, cos) = MathF.SinCos((675 - 45 * eighth) * Maths.ToRadians);
        return new Vector2(cos, sin) * 270;
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    [InlineData(7)]
    [InlineData(8)]
    public void TheBladeFollowsTheStrokesDirectionAndBendsTheOpponentAtOnce(int way)
    {
        using var game = Start();
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        Ronin.AI.Blocked = true;
        Within(2, () => false);
        Stand(Ronin, ahead: 1.6f);
        var (life, head) = (Health(Ronin), Part(Ronin, "mixamorig:Head"));
        Stroke(Way(way));
        var blade = new List<Vector3>();
        for (var i = 0; i < 30 && Health(Ronin) == life; i++)
        {
            World.Current.Step(1 / 60f);
            blade.Add(Part(Hero, "Trail"));
        }
        Assert.True(Vector3.Distance(head, Part(Ronin, "mixamorig:Head")) > 0.08f, "The ronin stands upright although he was hit.");
        var flight = blade[^1] - blade[^3];
        Assert.True(flight.Length() > 0.3f, $"The blade moved {flight}.");
        Assert.InRange(Maths.Angle(new(Way(way), 0), flight with { Z = 0 }), 0, 40);
    }

    [Fact]
    public void AnOpponentWhoCoversHimselfShowsItAndIsNotHurt()
    {
        using var game = Start();
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        Ronin.AI.Blocked = true;
        Within(2, () => false);
        Ronin.SpawnedObject!.Transform.Position = Hero.SpawnedObject!.Transform.Position + Hero.SpawnedObject.Transform.Forward * 1.6f;
        Ronin.Status.AddEffect((int)StatusEffectID.Open, Ronin, force: true);
        Ronin.Status.AddEffect((int)StatusEffectID.Covered, Ronin, force: true);
        Within(0.1f, () => false);
        Assert.True(Animator(Ronin).IsInState("Covered", 1));
        var life = Health(Ronin);
        Stroke(Way(2));
        Within(0.4f, () => false);
        Assert.Equal(life, Health(Ronin));
        Assert.True(Within(1.5f, () => Animator(Ronin).IsInState("Rests", 1)));
        Assert.False(Ronin.Status.IsEffectSet((int)StatusEffectID.Covered));
    }

    [Fact]
    public void AnOpponentWhoHidesThePlayerFades()
    {
        using var game = Start();
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        Ronin.AI.Blocked = true;
        var (hero, ronin) = (Hero.SpawnedObject!.Transform, Ronin.SpawnedObject!);
        Assert.Equal(1, Opacity());
        Within(0.5f, static () => false, () => ronin.Transform.Position = Vector3.Lerp(hero.Position, Camera.Main!.Transform.Position, 0.4f) with { Y = 0 });
        Assert.Equal(0.3f, Opacity(), 0.02f);
        Stand(Ronin, ahead: 2);
        Within(0.5f, static () => false);
        Assert.Equal(1, Opacity());

        float Opacity() => ronin.AllInChildren<MeshRenderer>()[0].Material!.MainColor.A;
    }

    /// <summary>Returns the shortest distance between two weapons, in metres.</summary>
    private static float Gap(Combatant one, Combatant other)
    {
        var (own, its) = (Blade.Of(one.SpawnedObject!)!.Value, Blade.Of(other.SpawnedObject!)!.Value);
        return Vector3.Cross(own.Meets(its) - own.Hilt, Maths.Normalize(own.Point - own.Hilt)).Length() * 2;
    }

    [Theory]
    [InlineData("level1", 1)]
    [InlineData("level1", 3)]
    [InlineData("level1", 6)]
    [InlineData("level2", 1)]
    [InlineData("level2", 2)]
    [InlineData("level3", 1)]
    public void ACutIsCaughtWhereTheBladesMeet(string stage, int way)
    {
        using var game = Start(stage);
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        Ronin.AI.Blocked = true;
        // Defeats all other opponents, since they would stand in front of the one who is tested.
        foreach (var other in Fencer.Opponents.Where(static other => other != Ronin))
            other.Status[(int)StatusValueID.Health].SetValue(0, checkDeath: true);
        Within(2, () => false);
        Ronin.SpawnedObject!.Transform.Position = Hero.SpawnedObject!.Transform.Position + Hero.SpawnedObject.Transform.Forward * 1.6f;
        Ronin.Status.AddEffect((int)StatusEffectID.Covered, Ronin, force: true);
        Stroke(Way(way));
        Assert.True(Within(0.5f, () => Animator(Hero).IsInState("Repelled")));
        Within(0.06f, () => false);
        Assert.InRange(Gap(Hero, Ronin), 0, 0.08f);
    }

    /// <summary>Each opponent strikes in his own way. The player's blade must still meet each weapon that it stops.</summary>
    [Theory]
    [InlineData("level2", "Spearman", 2)]
    [InlineData("level3", "Twinblade", 1)]
    [InlineData("level4", "Master", 3)]
    public void ABlowIsCaughtWhereTheWeaponsMeet(string stage, string name, int way)
    {
        using var game = Start(stage);
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        var foe = Fencer.Opponents.First(enemy => enemy.Setting.GetName() == name);
        foreach (var other in Fencer.Opponents.Where(other => other != foe))
            other.Status[(int)StatusValueID.Health].SetValue(0, checkDeath: true);
        Assert.True(Within(90, () => Animator(foe).IsInState("Repelled") && Animator(foe).GetFloat("Atkid") == way, () =>
        {
            Hero.Status.Regenerate(false);
            foe.Status.Regenerate(false);
            // The spearman sweeps only at a player who stands near.
            if (way == 2 && Animator(foe).IsInState("Targeted"))
                foe.SpawnedObject!.Transform.Position = Hero.SpawnedObject!.Transform.Position + Hero.SpawnedObject.Transform.Forward * 1.8f;
            if (Animator(foe).IsInState("Raise") && Animator(foe).GetStateTime() > 0.4f)
                World.Current.Touch(0, new(700, 300));
            else if (!Animator(foe).IsInState("Raise") && !Animator(foe).IsInState("Blow"))
                World.Current.Lift(0);
        }));
        // Waits only briefly, so that the weapons still touch. The stopped weapon flies back after 0.08 seconds, and the
        // loop above may notice late that it was stopped.
        Within(0.03f, () => false);
        Assert.InRange(Gap(foe, Hero), 0, 0.08f);
    }

    [Fact]
    public void TheStrokeOfABlowPointsWhereItsBladeGoes()
    {
        using var game = Start();
        var seen = new HashSet<float>();
        Within(120, () => seen.Count >= 4, () =>
        {
            Hero.Status.Regenerate(false);
            if (!Animator(Ronin).IsInState("Raise"))
                return;
            var way = Animator(Ronin).GetFloat("Atkid");
            seen.Add(way);
            Assert.Equal(way, StrokeDirection.Of(Animator(Ronin).GetFloat("AtkAngle")));
        });
        Assert.InRange(seen.Count, 4, 5);
    }

    /// <summary>The player steps aside either as soon as the blow can be seen, or just before it comes down.</summary>
    [Theory]
    [InlineData("level2", "Spearman", 0)]
    [InlineData("level2", "Spearman", 0.8f)]
    [InlineData("level3", "Giant", 0)]
    [InlineData("level3", "Giant", 0.8f)]
    // Here the player is out of breath when the blow begins. His leap aside must save him nevertheless.
    [InlineData("level3", "Giant", 0.2f, true)]
    public void AHeavyBlowMissesAPlayerWhoStepsAside(string stage, string name, float waits, bool isWinded = false)
    {
        using var game = Start(stage);
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        var foe = Fencer.Opponents.First(enemy => enemy.Setting.GetName() == name);
        foreach (var other in Fencer.Opponents.Where(other => other != foe))
            other.Status[(int)StatusValueID.Health].SetValue(0, checkDeath: true);
        // Nobody can step out of a sweep, so the test waits until the spearman thrusts.
        Assert.True(WaitsForThrust(foe, () =>
        {
            if (isWinded)
                Hero.Status.AddEffect((int)StatusEffectID.Winded, Hero, force: true);
        }));
        var life = Health(Hero);
        Within(waits, () => false);
        World.Current.Touch(1, new(90, 300));
        World.Current.Step(Frame);
        World.Current.Touch(1, new Vector2(90, 300) + Fencer.Aside(name));
        World.Current.Lift(1);
        Within(1.6f, () => false);
        Assert.Equal(life, Health(Hero));
    }

    /// <summary>The player has already left the blow's line, so his leap leads back into it. He must escape nevertheless.</summary>
    /// <param name="isWinded">Whether the player is still out of breath from an earlier leap.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALeapAtTheSightOfAHeavyBlowWorksEvenBackIntoItsLine(bool isWinded)
    {
        using var game = Start("level3");
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        var giant = Fencer.Opponents.First();
        Fencer.Opponents.Last().Status[(int)StatusValueID.Health].SetValue(0, checkDeath: true);
        Assert.True(Within(10, () => Animator(giant).IsInState("Raise")));
        var aside = Fencer.Aside("Giant");
        var away = aside.X > 0 ? Key.A : Key.D;
        World.Current.Press(away);
        Within(0.25f, () => false);
        World.Current.Release(away);
        if (isWinded)
            Hero.Status.AddEffect((int)StatusEffectID.Winded, Hero, force: true);
        World.Current.Touch(1, new(90, 300));
        World.Current.Step(Frame);
        World.Current.Touch(1, new Vector2(90, 300) + aside);
        World.Current.Lift(1);
        Within(1.6f, () => false);
        Assert.Equal(100, Health(Hero));
    }

    [Theory]
    [InlineData("level1")]
    [InlineData("level2")]
    public void AnOpponentFollowsAPlayerWhoBacksAway(string stage)
    {
        using var game = Start(stage);
        World.Current.Press(Key.S);
        Assert.True(Within(20, () => Ronin.Status.IsEffectSet((int)StatusEffectID.Committed)));
    }

    /// <summary>The AI stops the opponent in every fourth frame, and then lets him walk on. The player must not notice this.</summary>
    /// <param name="rate">Frames per second, whatever FRAME_RATE says.</param>
    [Theory]
    [InlineData(60)]
    [InlineData(144)]
    public void AnOpponentWhoFollowsThePlayerMovesSmoothly(int rate)
    {
        using var game = Start();
        World.Current.Press(Key.S);
        Within(1.5f, () => false);
        var body = Ronin.SpawnedObject!.Transform;
        // How far the ronin walks in one frame, in metres.
        var step = 2.3f / rate;
        var steps = 0;
        var last = body.Position;
        for (var frame = 0; frame < 5 * rate && steps < rate; frame++, last = body.Position)
        {
            World.Current.StepPicture(1f / rate, longest: 1);
            steps = Vector3.Distance(body.Position, last) > step * 0.4f ? steps + 1 : 0;
        }
        Assert.Equal(rate, steps);
    }

    /// <summary>The player sees both blades pass through him, so both must hurt him.</summary>
    [Fact]
    public void EachOfTheTwinCutsHurts()
    {
        using var game = Start("level3");
        var twin = Fencer.Opponents.Last();
        Fencer.Opponents.First().AI.Blocked = true;
        var hurts = new List<int>();
        var life = Health(Hero);
        Assert.True(Within(12, () => Animator(twin).IsInState("Blow")));
        Within(0.8f, () => false, () =>
        {
            if (Health(Hero) < life)
                hurts.Add(life - Health(Hero));
            life = Health(Hero);
        });
        Assert.Equal(2, hurts.Count);
    }

    /// <summary>
    /// The opponent strikes with two blades. If a leap avoided both, leaping would be the right answer to every blow in this duel.
    /// </summary>
    [Theory]
    [InlineData(-100)]
    [InlineData(100)]
    public void ALeapFromTheFirstTwinBladeEndsAtTheSecond(float aside)
    {
        using var game = Start("level3");
        var twin = Fencer.Opponents.Last();
        Fencer.Opponents.First().AI.Blocked = true;
        Assert.True(Within(12, () => Animator(twin).IsInState("Raise")));
        Within(0.2f, () => false);
        var life = Health(Hero);
        Flick(aside);
        Within(1.2f, () => false);
        Assert.Equal(19, life - Health(Hero));
    }

    /// <summary>
    /// An opponent can't parry while his blade is busy with a blow. Half of the cuts against him used to be parried all the same.
    /// </summary>
    [Fact]
    public void AnOpponentWhoStrikesNoLongerCoversHimself()
    {
        using var game = Start("level4");
        Ronin.AI.Blocked = true;
        Within(1.5f, () => false);
        Ronin.Status.AddEffect((int)StatusEffectID.Covered, Ronin, force: true);
        Ronin.Abilities.Get((int)AbilityID.Kick)!.AutoUse(Ronin);
        Assert.True(Within(0.5f, () => Ronin.Status.IsEffectSet((int)StatusEffectID.Committed)));
        Assert.False(Ronin.Status.IsEffectSet((int)StatusEffectID.Covered));
    }

    /// <summary>If the spear stayed stretched out, its point would seem to stick in the player from the camera's point of view.</summary>
    [Fact]
    public void AThrustThatHasMissedIsDrawnBackAtOnce()
    {
        using var game = Start("level2");
        Assert.True(WaitsForThrust(Ronin));
        var life = Health(Hero);
        Within(0.3f, () => false);
        Flick(-100);
        Assert.True(Within(1, () => Animator(Ronin).IsInState("Blow")));
        Assert.True(Within(0.5f, () => Animator(Ronin).IsInState("Rests", 1)));
        Within(0.12f, () => false);
        Assert.True(Ronin.SpawnedObject!.Transform.PointToLocal(Blade.Of(Ronin.SpawnedObject)!.Value.Point).Z < 0.8f);
        Assert.Equal(life, Health(Hero));
    }

    /// <summary>
    /// Places the opponent in front of the player, makes the opponent begin a blow, and returns him. The distance is in metres.
    /// </summary>
    /// <param name="justBefore">Called in the last frame before the blow begins, for example to let the player move.</param>
    private static Combatant BeginBlow(AbilityID blow, float distance, Action? justBefore = null)
    {
        var foe = Ronin;
        foe.AI.Blocked = true;
        Within(1.5f, static () => false, () => foe.SpawnedObject!.Transform.Position = Hero.SpawnedObject!.Transform.Position + Hero.SpawnedObject.Transform.Forward * distance);
        Hero.Status.Regenerate(false);
        (foe.Abilities.Get((int)blow) ?? foe.Abilities.GetCurrentBaseAttack())!.AutoUse(foe);
        if (justBefore != null)
        {
            // The opponent waits for a random time before he strikes.
            Within(4, () => foe.Status.IsEffectSet((int)StatusEffectID.Committed)
                || foe.Actions.IsCastingAbility && foe.Actions.GetCastTimeMax() - foe.Actions.GetCastTime() < 2 * Frame);
            justBefore();
        }
        Assert.True(Within(4, () => foe.Status.IsEffectSet((int)StatusEffectID.Committed)));
        return foe;
    }

    /// <summary>A player who walked round the giant all the time was never hit, so that their fight had no end.</summary>
    [Theory]
    [InlineData(Key.A)]
    [InlineData(Key.D)]
    public void TheGiantHitsAPlayerWhoKeepsWalkingRoundHim(Key key)
    {
        using var game = Start("level3");
        Fencer.Opponents.Last().Status[(int)StatusValueID.Health].SetValue(0, checkDeath: true);
        World.Current.Press(key);
        Assert.False(Within(8, static () => Health(Hero) < 100));
        Assert.True(Within(30, static () => Health(Hero) < 100));
    }

    /// <summary>
    /// When a player walked in the direction of the sweep, the spear used to jump from one side of him to the other
    /// between two physics steps. So one in five players escaped.
    /// </summary>
    [Theory]
    [InlineData(Key.A)]
    [InlineData(Key.D)]
    [InlineData(Key.S)]
    public void NobodyWalksOutOfASweep(Key key)
    {
        using var game = Start("level2");
        for (var sweep = 0; sweep < 8; sweep++)
        {
            BeginBlow(AbilityID.Sweep, distance: 1.9f);
            Within(0.2f + sweep * 0.02f, static () => false);
            World.Current.Press(key);
            Assert.True(Within(1.2f, static () => Health(Hero) < 100), $"Sweep {sweep} has missed the player.");
            World.Current.Release(key);
        }
    }

    /// <summary>Players who backed away and then leapt used to escape by a few centimetres.</summary>
    [Fact]
    public void NobodyLeapsOutOfASweepWhileBackingAway()
    {
        using var game = Start("level2");
        BeginBlow(AbilityID.Sweep, distance: 2.5f);
        World.Current.Press(Key.S);
        Within(0.35f, static () => false);
        World.Current.Release(Key.S);
        Flick(-130);
        Assert.True(Within(1.2f, static () => Health(Hero) < 100));
    }

    /// <summary>
    /// Kicks and thrusts hit through a guard. Otherwise the player could guard all the time, without watching the opponent.
    /// </summary>
    /// <param name="walks">How long the player walks aside before he guards, in seconds.</param>
    /// <param name="within">Maximum time from the beginning of the blow to the hit, in seconds.</param>
    [Theory]
    [InlineData("level4", AbilityID.Kick, 0, 0.8f)]
    // Here the player first walks out of the kick's line. Then he stands still to guard, and the kick follows him.
    [InlineData("level4", AbilityID.Kick, 0.2f, 1.1f)]
    [InlineData("level2", AbilityID.Thrust, 0.35f, 1.3f)]
    [InlineData("level2", AbilityID.Thrust, 0.55f, 1.3f)]
    public void ABlowThatNoGuardStopsHitsAPlayerWhoGuards(string stage, AbilityID blow, float walks, float within)
    {
        using var game = Start(stage);
        BeginBlow(blow, distance: stage == "level2" ? 1.9f : 1.4f);
        var seconds = 0f;
        Within(0.25f, static () => false, Count);
        World.Current.Press(Key.D);
        Within(walks, static () => false, Count);
        World.Current.Release(Key.D);
        World.Current.Touch(0, new(700, 300));
        Assert.True(Within(within - seconds, static () => Health(Hero) < 100));

        void Count() => seconds += Frame;
    }

    /// <summary>The master expects the same cut again. A tap has no direction, so he mustn't treat it as a repetition.</summary>
    [Fact]
    public void TheMasterDoesNotParryATapThatAnswersHisBlow()
    {
        using var game = Start("level4");
        for (var i = 0; i < 6; i++)
        {
            var master = BeginBlow(AbilityID.MasterBlow, distance: 1.4f);
            Within(0.3f, static () => false);
            World.Current.Touch(0, new(700, 300));
            Assert.True(Within(1, () => Animator(master).IsInState("Repelled")));
            Within(i * 0.1f, static () => false);
            var before = Health(master);
            World.Current.Lift(0);
            Assert.True(Within(0.4f, () => Health(master) < before - 10), $"The master has caught the cut after {i} tenths of a second.");
        }
    }

    [Fact]
    public void TheSecondLeapFromABlowThatNeedsAGuardBringsUpAHint()
    {
        using var game = Start();
        for (var blow = 1; blow <= 2; blow++)
        {
            Assert.DoesNotContain(Tarv.GUI.GetBoxes((int)GUILayerID.Boxes), IsTold);
            BeginBlow(AbilityID.Blow, distance: 1.4f);
            Within(0.4f, static () => false);
            Hero.Status.AddEffect((int)StatusEffectID.SideStep, Hero);
            Within(2, static () => false);
        }
        Assert.Contains(Tarv.GUI.GetBoxes((int)GUILayerID.Boxes), IsTold);
        Assert.All(Enum.GetValues<Slip>()[1..], static slip => Assert.NotEqual($"slip{slip}", TextTable.Get($"slip{slip}")));

        static bool IsTold(GUIBox box) => box.Content is DialogueContent { Text: var text } && text.StartsWith("You leapt away", StringComparison.Ordinal);
    }

    /// <summary>The player alternates between two mistakes, and each of them has its own hint.</summary>
    [Fact]
    public void AHintStaysLongEnoughToBeReadBeforeTheNextOneAppears()
    {
        using var game = Start();
        // Otherwise, the ronin might strike even before the first blow that this test lets him begin.
        Ronin.AI.Blocked = true;
        Assert.Equal(["", "", "You leapt", "You leapt", "", "Your guard"], Enumerable.Range(1, 6).Select(blow =>
        {
            if (blow % 2 == 0)
                World.Current.Touch(0, new(760, 330));
            Within(0.4f, static () => false);
            BeginBlow(AbilityID.Blow, distance: 1.4f);
            Within(0.4f, static () => false);
            if (blow % 2 == 1)
                Hero.Status.AddEffect((int)StatusEffectID.SideStep, Hero);
            Within(2f, static () => false);
            World.Current.Lift(0);
            return string.Join(' ', Tarv.GUI.GetBoxes((int)GUILayerID.Boxes).Select(static box => (box.Content as DialogueContent)?.Text).LastOrDefault("")!.Split(' ').Take(2));
        }));
    }

    /// <summary>
    /// Returns whether an opponent is raising his weapon, either for a thrust or for a blow from
    /// above. The animator uses the same number for both.
    /// </summary>
    private static bool Thrusts(Combatant foe) => Animator(foe).IsInState("Raise") && Animator(foe).GetFloat("Atkid") == 1;

    /// <summary>Waits until an opponent raises his weapon for a thrust or for a blow from above. Returns whether he has done so in time.</summary>
    private static bool WaitsForThrust(Combatant foe, Action? each = null) => Within(20, () => Thrusts(foe), () =>
    {
        // After a sweep has hit, the spearman sweeps more often, and could kill the player before his first thrust.
        Tarv.Game.Variables.Set(GameVariables.LastBlow, "");
        each?.Invoke();
    });

    [Fact]
    public void AFlickMakesThePlayerLeapToItsSideButInterruptsNoCut()
    {
        using var game = Start();
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        Flick(100);
        Assert.True(Within(0.1f, () => Animator(Hero).IsInState("SideStepRight")));
        Assert.True(Within(1, () => Animator(Hero).IsInState("Targeted")));
        Stroke(Way(2));
        Assert.True(Within(0.1f, () => Animator(Hero).IsInState("Attack")));
        Flick(-100);
        Assert.False(Animator(Hero).IsInState("SideStepLeft"));
    }

    [Fact]
    public void APlayerWhoLeapsOutOfBreathStumbles()
    {
        using var game = Start();
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        Ronin.AI.Blocked = true;
        var leapt = Leaps("SideStepLeft");
        Hero.Status.AddEffect((int)StatusEffectID.Winded, Hero, force: true);
        Assert.InRange(Leaps("Stumble"), 0.05f, leapt * 0.6f);

        static float Leaps(string state)
        {
            var from = Hero.SpawnedObject!.Transform.Position;
            Flick(-100);
            Assert.True(Within(0.1f, () => Animator(Hero).IsInState(state)));
            Assert.True(Within(1, () => Animator(Hero).IsInState("Targeted")));
            return Vector3.Distance(from, Hero.SpawnedObject.Transform.Position);
        }
    }

    [Theory]
    [InlineData("level2", "Spearman")]
    [InlineData("level3", "Giant")]
    public void AnOpponentDoesNotSwingALongWeaponWhenHeLeapsBack(string stage, string name)
    {
        using var game = Start(stage);
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        var foe = ComponentHelper.GetCombatant(game.Find(name))!;
        foe.AI.Blocked = true;
        Within(2, () => false);
        var (blade, farthest) = (Part(foe, "Trail"), 0f);
        foe.SpawnedObject!.Get<FightingSteps>()!.Stride(new(0, 0, -1));
        Within(1, () => false, () => farthest = MathF.Max(farthest, Vector3.Distance(blade, Part(foe, "Trail"))));
        Assert.InRange(farthest, 0.05f, 0.4f);
    }

    /// <summary>
    /// Moves a finger quickly to the right, outside the sword zone, by this many pixels. A negative number moves it to the left.
    /// </summary>
    private static void Flick(float aside)
    {
        World.Current.Touch(1, new(120, 300));
        World.Current.Step(Frame);
        World.Current.Touch(1, new(120 + aside, 300));
        World.Current.Lift(1);
        World.Current.Step(Frame);
    }

    /// <summary>A heavy blow may already be on its way when the player's blade is thrown back, so he must be able to escape it.</summary>
    [Fact]
    public void APlayerWhoseBladeWasThrownBackCanStillLeapAside()
    {
        using var game = Start();
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        Ronin.AI.Blocked = true;
        Within(2, () => false);
        Ronin.SpawnedObject!.Transform.Position = Hero.SpawnedObject!.Transform.Position + Hero.SpawnedObject.Transform.Forward * 1.6f;
        Stroke(Way(2));
        for (var i = 0; i < 60 && !Animator(Hero).IsInState("Repelled"); i++)
            World.Current.Step(1 / 120f);
        Within(0.2f, () => false);
        World.Current.Touch(1, new(120, 300));
        World.Current.Step(Frame);
        World.Current.Touch(1, new(220, 300));
        World.Current.Lift(1);
        World.Current.Step(Frame);
        Assert.True(Animator(Hero).IsInState("Repelled") && Hero.Status.IsEffectSet((int)StatusEffectID.SideStep));
    }

    /// <summary>
    /// If every blow left the opponent open, the player could win by repeating moves that happen to match the opponent's rhythm.
    /// </summary>
    [Fact]
    public void AnOpponentLiesOpenOnlyIfThePlayerHasAnsweredHisBlow()
    {
        using var game = Start();
        Assert.Equal("Covered", AfterBlow(guards: false));
        Assert.Equal("Rests", AfterBlow(guards: true));
        Assert.Equal("Covered", AfterBlow(guards: false));

        static string AfterBlow(bool guards)
        {
            Assert.True(Within(8, () => Animator(Ronin).IsInState("Raise")));
            Within(0.3f, () => false);
            if (guards)
                World.Current.Touch(0, new(700, 300));
            Assert.True(Within(2, () => !Ronin.Status.IsEffectSet((int)StatusEffectID.Committed)));
            Within(0.4f, () => false);
            var arms = Animator(Ronin).GetState(1);
            if (guards)
                World.Current.Lift(0);
            return arms;
        }
    }

    [Theory]
    [InlineData(true, StatusEffectID.Open)]
    // Without a cut, the touch was only a guard, and the player began it before he could see the blow. Such a guard earns no
    // opening, so the opponent covers himself after his blow.
    [InlineData(false, StatusEffectID.Covered)]
    public void ACutDrawnAsABlowBeginsForfeitsNoOpening(bool cuts, StatusEffectID then)
    {
        using var game = Start();
        var foe = BeginBlow(AbilityID.Blow, distance: 1.8f, static () => World.Current.Touch(0, new(660, 300)));
        Assert.True(Hero.Status.IsEffectSet((int)StatusEffectID.Guard));
        if (cuts)
            World.Current.Touch(0, new(860, 300));
        World.Current.Lift(0);
        Within(0.5f, static () => false);
        World.Current.Touch(0, new(700, 300));
        Assert.True(Within(2, () => !foe.Status.IsEffectSet((int)StatusEffectID.Committed)));
        Assert.True(foe.Status.IsEffectSet((int)then));
    }

    [Fact]
    public void ADefeatIsExplainedByTheBlowThatLanded()
    {
        using var game = Start();
        Assert.True(Within(8, () => Animator(Ronin).IsInState("Raise")));
        Within(0.3f, () => false);
        World.Current.Touch(0, new(700, 300));
        Assert.True(Within(8, () => Animator(Ronin).IsInState("Repelled")));
        Assert.Equal("", Tarv.Game.Variables.GetString(GameVariables.LastBlow));
        World.Current.Lift(0);
        Assert.True(Within(8, () => Health(Hero) < 100));
        Assert.Equal("ronin-blow", Tarv.Game.Variables.GetString(GameVariables.LastBlow));
    }

    [Theory]
    [InlineData(3, -1)]
    [InlineData(7, 1)]
    public void AThrowGoesWhereTheStrokeLeads(int way, int side)
    {
        using var game = Start("level4");
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        Ronin.AI.Blocked = true;
        Within(3, () => false);
        AllowSwordLock();
        var (hero, master) = (Hero.SpawnedObject!.Transform, Ronin.SpawnedObject!.Transform);
        master.Position = hero.Position + hero.Forward * 1.05f;
        Assert.True(Within(0.5f, () => Hero.Status.IsEffectSet((int)StatusEffectID.SwordLock)));
        Within(0.3f, () => false);
        var (before, right) = (master.Position, Camera.Main!.Transform.Right);
        Stroke(Way(way));
        Within(0.8f, () => false);
        Assert.True(Vector3.Dot(master.Position - before, right) * side > 0.5f, $"The master flew {master.Position - before}.");
        Assert.InRange(Vector3.Distance(hero.Position, master.Position), 1.7f, 2.3f);
    }

    /// <summary>In earlier versions, a fallen opponent stood upright again as soon as he was hit, and died standing.</summary>
    [Fact]
    public void AFallenOpponentStaysDownWhenHeIsHitAndWhenHeDies()
    {
        using var game = Start("level4");
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        Ronin.AI.Blocked = true;
        Within(3, () => false);
        AllowSwordLock();
        Ronin.SpawnedObject!.Transform.Position = Hero.SpawnedObject!.Transform.Position + Hero.SpawnedObject.Transform.Forward * 1.05f;
        Assert.True(Within(0.5f, () => Hero.Status.IsEffectSet((int)StatusEffectID.SwordLock)));
        Within(0.3f, () => false);
        Stroke(Way(3));
        Assert.True(Within(1.5f, () => Ronin.Status.IsEffectSet((int)StatusEffectID.Fallen) && Head() < 0.5f));
        Ronin.Status[(int)StatusValueID.Health].SetValue(25);
        Within(0.3f, () => false);
        Stroke(Way(2));
        Assert.True(Within(0.6f, () => Health(Ronin) < 25));
        Assert.InRange(Head(), 0, 0.5f);
        Ronin.Status[(int)StatusValueID.Health].SetValue(1);
        Stroke(Way(6));
        Assert.True(Within(0.8f, () => Ronin.Dead));
        for (var time = 0f; time < 3; time += Frame)
        {
            World.Current.Step(Frame);
            Assert.InRange(Head(), 0, 0.75f);
        }

        static float Head() => Part(Ronin, "mixamorig:Head").Y;
    }

    [Fact]
    public void TheRearOfTwoOpponentsWaitsAndTheyKeepApart()
    {
        using var game = Start("level3");
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        var (giant, twin) = (Fencer.Opponents.First(), Fencer.Opponents.Last());
        twin.AI.Blocked = true;
        void StandBetween() => twin.SpawnedObject!.Transform.Position = Vector3.Lerp(Hero.SpawnedObject!.Transform.Position, giant.SpawnedObject!.Transform.Position, 0.5f);
        // The giant may have begun a blow before his companion stood in the way. So the test gives the giant time to end it.
        Within(4, () => false, StandBetween);
        Assert.False(Within(10, () => Animator(giant).IsInState("Raise"), StandBetween));
        Within(2, () => false);
        Assert.True(Vector3.Distance(giant.SpawnedObject!.Transform.Position, twin.SpawnedObject!.Transform.Position) > 1.1f);
        twin.Status[(int)StatusValueID.Health].SetValue(0, checkDeath: true);
        Assert.True(Within(12, () => Animator(giant).IsInState("Raise")));
    }

    /// <summary>The giant used to wait for a moment, and then strike through his companion.</summary>
    [Fact]
    public void AnOpponentBeginsNoBlowWhenHisCompanionIsInTheWay()
    {
        using var game = Start("level3");
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        var (giant, twin) = (Fencer.Opponents.First(), Fencer.Opponents.Last());
        (giant.AI.Blocked, twin.AI.Blocked) = (true, true);
        Within(4, () => false);
        var hero = Hero.SpawnedObject!.Transform;
        giant.Abilities.GetCurrentBaseAttack()!.AutoUse(giant);
        Assert.False(Within(3, () => Animator(giant).IsInState("Raise"), () =>
            twin.SpawnedObject!.Transform.Position = Vector3.Lerp(hero.Position, giant.SpawnedObject!.Transform.Position, 0.6f)));
    }

    /// <summary>An opponent who stood behind another one couldn't be hit, and his blows seemed to come from the one in front.</summary>
    [Fact]
    public void NeitherOfTwoOpponentsStandsBehindTheOther()
    {
        using var game = Start("level3");
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        var fighters = Fencer.Opponents.ToArray();
        foreach (var fighter in fighters)
            fighter.AI.Blocked = true;
        var hero = Hero.SpawnedObject!.Transform;
        for (var i = 0; i < 2; i++)
            fighters[i].SpawnedObject!.Transform.Position = hero.Position + hero.Forward * (2.2f - i);
        Within(1.5f, () => false);
        var ways = Array.ConvertAll(fighters, fighter => (fighter.SpawnedObject!.Transform.Position - hero.Position) with { Y = 0 });
        Assert.InRange(Maths.Angle(ways[0], ways[1]), 60, 100);
    }

    /// <summary>Nobody could defend against two blows at the same time.</summary>
    [Fact]
    public void TwoOpponentsNeverStrikeTogetherEvenInTheSameFrame()
    {
        using var game = Start("level3");
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        foreach (var opponent in Fencer.Opponents)
            opponent.AI.Blocked = true;
        Within(4, () => false);
        foreach (var opponent in Fencer.Opponents)
            opponent.SpawnedObject!.Send("BeginBlow", "twin-cuts");
        Assert.All(Fencer.Opponents, static opponent => Assert.True(opponent.Status.IsEffectSet((int)StatusEffectID.Waiting)));
    }

    /// <summary>If the two opponents always took turns, the player could guard and leap alternately without looking at them.</summary>
    [Fact]
    public void ThePairDoesNotAlwaysStrikeAlternately()
    {
        using var game = Start("level3");
        var (strikers, isStriking) = ("", false);
        Within(90, () => strikers.Length == 16, () =>
        {
            Hero.Status.Regenerate(false);
            var striker = Fencer.Opponents.FirstOrDefault(static opponent => opponent.Status.IsEffectSet((int)StatusEffectID.Committed));
            if (striker != null && !isStriking)
                strikers += striker.GetName()[0];
            isStriking = striker != null;
        });
        var repeats = strikers.Zip(strikers.Skip(1)).Count(static pair => pair.First == pair.Second);
        Assert.True(strikers.Length == 16 && repeats is > 2 and < 13, $"They struck in this order: {strikers}");
    }

    /// <summary>
    /// An opponent sometimes leaves the next blow to his companion. If the companion dies, the
    /// opponent must not keep waiting for this blow.
    /// </summary>
    [Fact]
    public void TheLastOfThePairDoesNotWaitForHisDeadCompanion()
    {
        using var game = Start("level3");
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        var (giant, twin) = (Fencer.Opponents.First(), Fencer.Opponents.Last());
        (giant.AI.Blocked, twin.AI.Blocked) = (true, true);
        Within(4, static () => false);
        giant.AI.Blocked = false;
        // Each blow of the companion has a 50 % chance to make the giant wait, so after ten blows the giant is almost certainly waiting.
        for (var i = 0; i < 10; i++)
            twin.SpawnedObject!.Send("BeginBlow", "twin-cuts");
        twin.Status[(int)StatusValueID.Health].SetValue(0, checkDeath: true);
        Assert.True(Within(4, () => Animator(giant).IsInState("Raise")));
    }

    /// <summary>
    /// If the waiting opponent stood closer, a player who steps aside from the great sword would run into him, and the sword would hit.
    /// </summary>
    [Fact]
    public void AnOpponentStandsBackWhileHisCompanionStrikes()
    {
        using var game = Start("level3");
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        var (giant, twin) = (Fencer.Opponents.First(), Fencer.Opponents.Last());
        twin.AI.Blocked = true;
        Assert.True(Within(20, () => Animator(giant).IsInState("Raise")));
        var hero = Hero.SpawnedObject!.Transform;
        twin.SpawnedObject!.Transform.Position = hero.Position + hero.Right;
        Within(0.9f, () => false);
        Assert.InRange(Vector3.Distance(twin.SpawnedObject!.Transform.Position, hero.Position), 2, 2.5f);
    }

    /// <summary>If each of the two opponents took the other for an obstacle to his blow, both would wait for ever.</summary>
    [Fact]
    public void APlayerBetweenTheTwoOpponentsIsHit()
    {
        using var game = Start("level3");
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        var (giant, twin) = (Fencer.Opponents.First(), Fencer.Opponents.Last());
        void StandBetween()
        {
            var hero = Hero.SpawnedObject!.Transform;
            giant.SpawnedObject!.Transform.Position = hero.Position + hero.Forward * 0.8f;
            twin.SpawnedObject!.Transform.Position = hero.Position - hero.Forward * 0.8f;
        }
        Within(4, () => false, StandBetween);
        var life = Health(Hero);
        Assert.True(Within(8, () => Health(Hero) < life, StandBetween));
    }

    /// <summary>
    /// In the second duel, the player can answer a blow by walking aside. This works only if he begins to walk after the blow has begun.
    /// </summary>
    [Theory]
    [InlineData(true, StatusEffectID.Open)]
    [InlineData(false, StatusEffectID.Covered)]
    public void AWalkAsideAtTheSightOfABlowAnswersIt(bool waits, StatusEffectID then)
    {
        using var game = Start("level2");
        if (!waits)
            World.Current.Press(Key.D);
        Assert.True(WaitsForThrust(Ronin));
        Within(0.25f, () => false);
        if (waits)
            World.Current.Press(Key.D);
        Assert.True(Within(3, () => !Ronin.Status.IsEffectSet((int)StatusEffectID.Committed)));
        Assert.True(Ronin.Status.IsEffectSet((int)then));
    }

    /// <summary>
    /// One of the two keys for walking sideways used to lead the player nearer to the opponent, whose weapon then hit him.
    /// </summary>
    [Theory]
    [InlineData("level2", Key.A)]
    [InlineData("level2", Key.D)]
    [InlineData("level4", Key.A)]
    [InlineData("level4", Key.D)]
    public void SideKeysDoNotLeadCloserToTheOpponent(string stage, Key key)
    {
        using var game = Start(stage);
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        Ronin.AI.Blocked = true;
        Within(2, () => false);
        float Apart() => Vector3.Distance(Hero.SpawnedObject!.Transform.Position, Ronin.SpawnedObject!.Transform.Position);
        var before = Apart();
        World.Current.Press(key);
        Within(0.8f, () => false);
        Assert.InRange(Apart(), before - 0.1f, before + 0.3f);
    }

    /// <summary>
    /// With two keys, the player walks diagonally, but no faster than with one. The animation of his legs must match that speed.
    /// </summary>
    [Fact]
    public void WalkingDiagonallyDoesNotMakeTheFeetSlide()
    {
        using var game = Start();
        Ronin.AI.Blocked = true;
        World.Current.Press(Key.Down);
        World.Current.Press(Key.Left);
        Within(0.5f, () => false);
        var body = Hero.SpawnedObject!;
        var toes = new[] { "Left", "Right" }.Select(side => body.AllInChildren<Transform>().First(bone => bone.Name == $"mixamorig:{side}ToeBase")).ToArray();
        var (place, slid) = (body.Transform.Position, 0f);
        for (var i = 0; i < 60; i++)
        {
            var planted = toes.MinBy(toe => toe.Position.Y)!;
            var before = planted.Position;
            World.Current.Step(1 / 60f);
            slid += Vector3.Distance(before with { Y = 0 }, planted.Position with { Y = 0 });
        }
        Assert.InRange(Vector3.Distance(place, body.Transform.Position), 1.8f, 2.1f);
        Assert.InRange(slid, 0, 0.45f);
    }

    /// <summary>A dying opponent used to stand up straight for a moment, with his weapon raised, before he fell.</summary>
    [Fact]
    public void AnOpponentWhoDiesFallsWithoutStandingUpFirst()
    {
        using var game = Start();
        Assert.True(Within(3, () => Tarv.Battle.IsBattleRunning));
        Ronin.AI.Blocked = true;
        Stand(Ronin, ahead: 1.6f);
        Ronin.Status[(int)StatusValueID.Health].SetValue(1, checkDeath: false);
        Stroke(Way(1));
        Assert.True(Within(1, () => Ronin.Dead));
        Within(0.3f, () => false);
        var (bent, highest) = (Part(Ronin, "mixamorig:Head").Y, 0f);
        Within(2, () => false, () => highest = MathF.Max(highest, Part(Ronin, "mixamorig:Head").Y));
        Assert.InRange(highest, 0, bent + 0.15f);
        Assert.InRange(Part(Ronin, "mixamorig:Head").Y, 0, 0.4f);
    }

    [Fact]
    public void AnOpponentFadesWhileHeHidesThePlayer()
    {
        using var game = Start();
        Ronin.AI.Blocked = true;
        var (body, hero) = (Ronin.SpawnedObject!, Hero.SpawnedObject!.Transform);
        float Shown() => body.InChildren<SkinnedRenderer>()!.SharedMaterial!.MainColor.A;
        Within(0.5f, static () => false, () => body.Transform.Position = Vector3.Lerp(hero.Position, Camera.Main!.Transform.Position, 0.5f) with { Y = hero.Position.Y });
        Assert.InRange(Shown(), 0, 0.4f);
        Within(0.5f, static () => false, () => body.Transform.Position = hero.Position + hero.Forward * 3);
        Assert.Equal(1, Shown());
    }

    [Fact]
    public void FeetStepOverTheFallen()
    {
        using var game = Start("level3");
        var (giant, fallen) = (Fencer.Opponents.First(), Fencer.Opponents.Last());
        giant.AI.Blocked = true;
        fallen.Status[(int)StatusValueID.Health].SetValue(0, checkDeath: true);
        Within(3, static () => false);
        var (trunk, bones) = (Blade.TrunkOf(fallen.SpawnedObject!)!.Value, Animator(Hero).Skeleton);
        var nearest = float.PositiveInfinity;
        for (var along = -1f; along < 1; along += 0.05f)
        {
            Hero.SpawnedObject!.Transform.Position = Vector3.Lerp(trunk.Hilt, trunk.Point, 0.5f) with { Y = 0 } + Vector3.UnitX * along;
            World.Current.Step(Frame);
            foreach (var side in new[] { "Left", "Right" })
                nearest = MathF.Min(nearest, trunk.Distance(new(bones.BoneEnding(side + "Foot")!.Position, bones.BoneEnding(side + "ToeBase")!.Position)));
        }
        Assert.InRange(nearest, 0.1f, 0.3f);
    }

    /// <summary>
    /// When somebody fell beside the player, the player's feet used to jump up over the falling man's legs and blade, and then drop.
    /// </summary>
    [Fact]
    public void FeetDontJumpWhenSomebodyFallsBesideThem()
    {
        using var game = Start("level3");
        var (giant, falling) = (Fencer.Opponents.First(), Fencer.Opponents.Last());
        giant.AI.Blocked = true;
        falling.Status[(int)StatusValueID.Health].SetValue(0, checkDeath: true);
        var feet = new[] { "LeftFoot", "RightFoot" }.Select(foot => Animator(Hero).Skeleton.BoneEnding(foot)!).ToArray();
        var (body, farthest) = (falling.SpawnedObject!.Transform, 0f);
        for (var i = 0; i < 180; i++)
        {
            var before = feet.Select(foot => foot.Position.Y).ToArray();
            Hero.SpawnedObject!.Transform.Position = body.Position + body.Forward * 0.5f;
            World.Current.Step(1 / 60f);
            farthest = feet.Zip(before, (foot, height) => MathF.Abs(foot.Position.Y - height)).Append(farthest).Max();
        }
        Assert.InRange(farthest, 0.01f, 0.15f);
    }

    [Fact]
    public void AHeavierHitFreezesBothFightersForLonger()
    {
        using var game = Start();
        var impact = World.Current.Find<Impact>()!;
        float Held(float weight, bool isLast)
        {
            var time = 0f;
            impact.Hit(Hero.SpawnedObject!, Ronin.SpawnedObject!, 0, weight, isLast);
            for (; Animator(Ronin).Speed == 0; time += 0.01f)
                World.Current.Step(0.01f);
            return time;
        }
        Assert.Equal([0.05f, 0.12f, 0.24f], new[] { Held(0, false), Held(1, false), Held(1, true) }.Select(seconds => MathF.Round(seconds, 2)), (a, b) => MathF.Abs(a - b) < 0.02f);
    }
}
