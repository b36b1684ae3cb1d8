using System;
using System.Linq;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

/// <summary>Tests the fights in the rings of the practice yard. The player fights with keyboard and mouse.</summary>
public class PracticeTests
{
    [Theory]
    [InlineData("Turn Based Arena", false)]
    [InlineData("Turn Based Arena", true)]
    [InlineData("Active Time Arena", false)]
    [InlineData("Active Time Arena", true)]
    public void ARingIsWonLostAndLeftAndFoughtAgain(string ring, bool byMouse)
    {
        using var yard = new Played("Yard");
        var hero = Tarv.Game.ActiveGroup.Leader!;
        Enter(yard, hero, ring);
        // Choosing the first entry of every battle menu attacks the opponent in front.
        Fight(yard, () => Choose(yard, hero, byMouse, last: false));
        AssertFresh(hero);
        yard.Pass(0.1f);
        Assert.Empty(World.Current.FindAllWithTag("Enemy"));

        Enter(yard, hero, ring);
        hero.Status[(int)StatusValueID.Health].SetValue(5, checkDeath: true);
        Fight(yard, () => Choose(yard, hero, byMouse, last: false));
        AssertFresh(hero);

        Enter(yard, hero, ring);
        Fight(yard, () => Choose(yard, hero, byMouse, last: true));
        AssertFresh(hero);
        Assert.Equal([hero], Tarv.Game.Combatants.GetAll());
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    [Fact]
    public void ASwordFightIsWonLostAndLeftByWalkingOutOfTheRing()
    {
        using var yard = new Played("Yard");
        var hero = Tarv.Game.ActiveGroup.Leader!;
        foreach (var end in new[] { "won", "lost", "left" })
        {
            Assert.False(HasDrawn(hero));
            Enter(yard, hero, "Real Time Arena");
            Assert.True(HasDrawn(hero));
            Assert.Equal((true, false), (yard.Find("Sword Play").Active, hero.SpawnedObject!.Get<MousePlayerController>()!.Enabled));
            if (end == "left")
                hero.SpawnedObject.Transform.Position -= 7 * Vector3.UnitZ;
            else
            {
                // Stepping over the ring's line and back must not start another fight.
                var body = hero.SpawnedObject.Transform;
                var place = body.Position;
                body.Position = yard.Find("Real Time Arena").Transform.Position - 5 * Vector3.UnitZ;
                yard.Pass(0.1f);
                body.Position = place;
                yard.Pass(0.1f);
                var fallen = end == "lost" ? hero : Tarv.Game.Combatants.GetAll().Find(combatant => combatant != hero)!;
                fallen.Battle.SetAttackedBy(hero);
                fallen.Death();
            }
            Fight(yard, () => yard.Press(Key.Return));
            yard.Pass(1);
            AssertFresh(hero);
            Assert.Equal((false, true), (Tarv.Battle.InBattle, hero.SpawnedObject!.Get<MousePlayerController>()!.Enabled));
        }
        Assert.Equal((1, 20), (Tarv.Statistic.wonBattles, hero.Status[(int)StatusValueID.Experience].GetValue()));
    }

    [Fact]
    public void ABeatenPartnerLiesInTheRingUntilThePlayerHasReadTheGains()
    {
        using var yard = new Played("Yard");
        var hero = Tarv.Game.ActiveGroup.Leader!;
        Enter(yard, hero, "Real Time Arena");
        var partner = Tarv.Game.Combatants.GetAll().Single(other => other != hero);
        var body = partner.SpawnedObject!;
        partner.Battle.SetAttackedBy(hero);
        partner.Death();
        yard.Pass(1.5f);
        // The result of the fight is shown first, and then what the player has gained.
        Assert.Equal((true, 0), (body.IsAlive(), hero.Inventory.GetMoney((int)CurrencyID.Mon)));
        yard.Pass(3);
        Assert.Equal((true, 10), (body.IsAlive(), hero.Inventory.GetMoney((int)CurrencyID.Mon)));
        yard.Press(Key.Return);
        yard.Pass(1);
        Assert.False(body.IsAlive());
    }

    /// <summary>The player enters the ring from the north. The camera behind him then stands where a straw target is.</summary>
    [Fact]
    public void TheCameraLooksThroughAStrawTargetBesideTheRing()
    {
        using var yard = new Played("Yard");
        var ring = yard.Find("Real Time Arena").Transform.Position;
        var target = World.Current.FindAll<CapsuleCollider>().Find(thing => Vector3.Distance(thing.Transform.Position, ring + new Vector3(-2.6f, 0, 7.14f)) < 0.1f)!;
        Tarv.Game.ActiveGroup.Leader!.SpawnedObject!.Transform.Position = ring + new Vector3(0.16f, 0, 3.9f);
        for (var frame = 0; !Tarv.Control.InBattle; frame++)
        {
            Assert.True(frame < 100, "No fight begins.");
            World.Current.Step(1 / 60f);
        }
        Assert.InRange(Vector3.Distance(target.Transform.Position, World.Current.Drawing.Views[0].Position with { Y = 0 }), 0, 0.4f);
        Assert.Equal(0, target.WorldObject.InChildren<MeshRenderer>()!.Material!.MainColor.A);
    }

    /// <summary>The companion watches from outside the ring. He covered half of the screen when the player fought near its edge.</summary>
    [Fact]
    public void AnOnlookerRightInFrontOfTheCameraIsInvisibleDuringAFight()
    {
        using var yard = new Played("Yard");
        Tarv.Game.Variables.Set(GameVariables.HasCompanion, true);
        Enter(yard, Tarv.Game.ActiveGroup.Leader!, "Real Time Arena");
        var (onlooker, camera) = (yard.Find("Fellow/Body"), Camera.Main!.Transform);
        onlooker.InAncestors<Fellow>()!.Enabled = false;
        onlooker.Transform.Position = (camera.Position + camera.Forward) with { Y = 0 };
        yard.Pass(0.5f);
        Assert.True(Tarv.Control.InBattle);
        Assert.Equal(0, onlooker.AllInChildren<MeshRenderer>()[0].Material!.MainColor.A);
    }

    /// <summary>
    /// The player clicks into the ring to walk there. The menu then opens under the mouse, where
    /// another click could end the fight by mistake.
    /// </summary>
    [Fact]
    public void AClickJustAsTheMenuOpensDoesNotEndTheFight()
    {
        using var yard = new Played("Yard");
        var hero = Tarv.Game.ActiveGroup.Leader!;
        hero.SpawnedObject!.Transform.Position = yard.Find("Turn Based Arena").Transform.Position - 3 * Vector3.UnitZ;
        for (var frame = 0; hero.BattleMenu?.Box is not { IsOpened: true }; frame++)
        {
            Assert.True(frame < 300, "No menu opens.");
            World.Current.Step(1 / 60f);
        }
        Click(yard, hero, last: true);
        yard.Pass(1);
        Assert.True(Tarv.Battle.IsBattleRunning && hero.Actions.IsChoosing);
        Click(yard, hero, last: true);
        yard.Pass(1);
        Assert.False(Tarv.Battle.IsBattleRunning);
    }

    [Fact]
    public void AMealIsSeenBeforeAnybodyElseActs()
    {
        using var yard = new Played("Yard");
        var hero = Tarv.Game.ActiveGroup.Leader!;
        hero.Inventory.Add(new ItemShortcut((int)ItemID.RiceBall, 1));
        Enter(yard, hero, "Turn Based Arena");
        hero.Status[(int)StatusValueID.Health].SetValue(50, checkDeath: true);
        yard.Pass(1);
        foreach (var key in new[] { Key.Down, Key.Down, Key.Return, Key.Return, Key.Return })
        {
            yard.Press(key);
            yard.Pass(0.3f);
        }
        yard.Pass(0.5f);
        Assert.Equal((80, "Opened"), (hero.Status[(int)StatusValueID.Health].GetValue(), hero.SpawnedObject!.Get<StateAnimator>()!.GetState(1)));
        Assert.Equal([hero], Tarv.Game.Combatants.GetAll().FindAll(static fighter => fighter.Battle.IsActing));
    }

    [Fact]
    public void ADefendingPlayerHoldsTheBladeUpUntilTheNextTurn()
    {
        using var yard = new Played("Yard");
        var hero = Tarv.Game.ActiveGroup.Leader!;
        Enter(yard, hero, "Turn Based Arena");
        for (var i = 0; i < 3; i++)
            yard.Press(Key.Up);
        yard.Press(Key.Return);
        yard.Pass(1);
        var animator = hero.SpawnedObject!.Get<StateAnimator>()!;
        Assert.Equal((true, "Guarded"), (hero.Battle.Defending, animator.GetState(1)));
        for (var i = 0; i < 100 && !animator.IsInState("Damage"); i++)
            yard.Pass(0.1f);
        yard.Pass(1);
        Assert.Equal((true, "Guarded", 1, 0), (hero.Battle.Defending, animator.GetState(1), animator.GetLayerWeight(1), animator.GetLayerWeight(4)));
        for (var i = 0; i < 200 && !hero.Actions.IsChoosing; i++)
            yard.Pass(0.1f);
        Assert.Equal("Empty", animator.GetState(1));
    }

    /// <summary>
    /// In an active time battle, the player chooses to guard after the pupil's blow has begun. The command is carried out only when the
    /// blow is over, but the guard must weaken this blow all the same.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AGuardAgainstTimeHelpsAgainstABlowThatHasBegun(bool defends)
    {
        using var yard = new Played("Yard");
        var hero = Tarv.Game.ActiveGroup.Leader!;
        Enter(yard, hero, "Active Time Arena");
        var (life, animator) = (hero.Status[(int)StatusValueID.Health], hero.SpawnedObject!.Get<StateAnimator>()!);
        while (FindStriker(hero) == null)
            yard.Pass(0.05f);
        // The menu appears at about the same time, and first ignores the keys for a moment.
        yard.Pass(0.2f);
        for (var i = 0; i < 3; i++)
            yard.Press(Key.Up);
        if (defends)
            yard.Press(Key.Return);
        yard.Pass(0.5f);
        Assert.Equal((100, defends ? "Guarded" : "Empty"), (life.GetValue(), animator.GetState(1)));
        for (var i = 0; i < 100 && life.GetValue() == 100; i++)
            yard.Pass(0.05f);
        Assert.InRange(life.GetValue(), defends ? 94 : 80, defends ? 97 : 93);
    }

    private static Combatant? FindStriker(Combatant hero) =>
        Tarv.Game.Combatants.GetAll().Find(fighter => fighter != hero && fighter.Battle.IsActing);

    /// <summary>
    /// The opponents attack even while the player is still reading the menu. The pupil who explains this kind of fight warns of that.
    /// </summary>
    [Fact]
    public void AFightAgainstTimeCanBeWonAfterReadingTheMenuForTenSeconds()
    {
        using var yard = new Played("Yard");
        var hero = Tarv.Game.ActiveGroup.Leader!;
        Enter(yard, hero, "Active Time Arena");
        var (life, least) = (hero.Status[(int)StatusValueID.Health], 100);
        yard.Pass(10);
        Assert.InRange(life.GetValue(), 1, 99);
        Fight(yard, () =>
        {
            Choose(yard, hero, byMouse: false, last: false);
            least = Math.Min(least, life.GetValue());
        });
        Assert.InRange(least, 1, 99);
        Assert.Equal(1, Tarv.Statistic.wonBattles);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AFightAgainstTimeCanBePaused(bool byMouse)
    {
        using var yard = new Played("Yard");
        var hero = Tarv.Game.ActiveGroup.Leader!;
        Enter(yard, hero, "Active Time Arena");
        yard.Pass(2);
        if (byMouse)
            yard.Click("Place UI/btnPause");
        else
            yard.Press(Key.M);
        yard.Pass(0.5f);
        var (life, menu) = (hero.Status[(int)StatusValueID.Health].GetValue(), hero.BattleMenu!.Box!);
        yard.Pass(10);
        Assert.Equal((life, true, true), (hero.Status[(int)StatusValueID.Health].GetValue(), Tarv.Game.Paused, menu.hidden));
        yard.Press(Key.Return);
        yard.Pass(0.5f);
        Assert.Equal((menu, false, false), (Tarv.GUI.Focus, Tarv.Game.Paused, menu.hidden));
    }

    [Fact]
    public void EscapePausesAFightByStrokesAndContinuesIt()
    {
        using var yard = new Played("Yard");
        Enter(yard, Tarv.Game.ActiveGroup.Leader!, "Real Time Arena");
        foreach (var isPaused in new[] { true, false })
        {
            yard.Press(Key.Escape);
            yard.Pass(0.5f);
            Assert.Equal((isPaused, true), (Tarv.Game.Paused, Tarv.Battle.IsBattleRunning));
        }
    }

    [Fact]
    public void TheCameraComesCloserDuringActionsAndMovesBackForTheMenu()
    {
        using var yard = new Played("Yard");
        var hero = Tarv.Game.ActiveGroup.Leader!;
        Enter(yard, hero, "Turn Based Arena");
        var view = Camera.Main!.Transform;
        float Away() => Vector3.Distance(view.Position, hero.SpawnedObject!.Transform.Position);
        var (place, wide, least) = (view.Position, Away(), float.MaxValue);
        for (var press = 0; press < 2; press++)
        {
            Choose(yard, hero, byMouse: false, last: false);
            yard.Pass(0.3f);
        }
        for (var i = 0; i < 200 && !hero.Actions.IsChoosing; i++)
        {
            yard.Pass(0.05f);
            least = Math.Min(least, Away());
        }
        Assert.InRange(least, 1, wide * 0.75f);
        yard.Pass(1);
        Assert.Equal(0, Vector3.Distance(place, view.Position), 0.01f);
    }

    [Theory]
    [InlineData("Turn Based Arena", "Pupil of the Turns")]
    [InlineData("Active Time Arena", "Pupil of the Dial")]
    [InlineData("Real Time Arena", "Pupil of the Sword")]
    public void ThePupilWhoExplainsARingIsNotBesideItWhileHeFightsInIt(string ring, string teacher)
    {
        using var yard = new Played("Yard");
        var pupil = yard.Find(teacher);
        Enter(yard, Tarv.Game.ActiveGroup.Leader!, ring);
        Assert.False(pupil.Active);
        Tarv.Battle.EndBattle(BattleOutcome.Escape);
        yard.Pass(6);
        Assert.True(pupil.Active);
    }

    /// <summary>
    /// After winning a fight, the player restarts the game while still inside the ring. The next fight must begin only
    /// when the player has left the ring and entered it again.
    /// </summary>
    [Fact]
    public void ContinuingAJourneyInsideARingStartsNoFight()
    {
        using var yard = new Played("Yard");
        var hero = Tarv.Game.ActiveGroup.Leader!;
        Enter(yard, hero, "Turn Based Arena");
        Fight(yard, () => Choose(yard, hero, byMouse: false, last: false));
        yard.Pass(0.5f);
        yard.Restart("Yard");
        yard.Pass(3);
        hero = Tarv.Game.ActiveGroup.Leader!;
        Assert.Equal((1, true), (Tarv.Statistic.wonBattles, Tarv.Control.CanInteract));
        Assert.True(Vector3.Distance(yard.Find("Turn Based Arena").Transform.Position, hero.SpawnedObject!.Transform.Position) < 3);
        Enter(yard, hero, "Turn Based Arena");
    }

    /// <summary>
    /// A player who walks straight through a ring starts no fight. A click into the ring starts
    /// one, and so does changing direction inside it.
    /// </summary>
    [Theory]
    [InlineData(-18.5f, false, false)]
    [InlineData(-18.5f, true, true)]
    [InlineData(-12, false, true)]
    public void WalkingThroughARingToAPlaceBeyondItStartsNoFight(float x, bool turnsOff, bool fights)
    {
        using var yard = new Played("Yard");
        var body = Tarv.Game.ActiveGroup.Leader!.SpawnedObject!.Transform;
        body.Position = new(-7.5f, 0, 11);
        yard.Pass(0.3f);
        var walk = body.WorldObject.Get<NavigationAgent>()!;
        (walk.Destination, walk.IsStopped) = (new(x, 0, 11), false);
        for (var i = 0; i < 200 && body.Position.X > -11; i++)
            yard.Pass(0.05f);
        if (turnsOff)
            yard.Hold(Key.W, 0.2f);
        yard.Pass(2);
        Assert.Equal((fights, fights || turnsOff), (Tarv.Battle.InBattle, body.Position.X > -16));
    }

    /// <summary>
    /// The fight starts once the player has stood still for half a second. Standing beside the pupil who explains the ring doesn't count.
    /// </summary>
    [Theory]
    [InlineData("Turn Based Arena", -12, 6, true)]
    [InlineData("Active Time Arena", 17, 11, true)]
    [InlineData("Real Time Arena", -12, 35, true)]
    [InlineData("Turn Based Arena", -6.2f, 11.4f, false)]
    [InlineData("Turn Based Arena", -12, 4.5f, false)]
    public void StandingStillInsideARingStartsItsFight(string ring, float x, float z, bool isCalled)
    {
        using var yard = new Played("Yard");
        var body = Tarv.Game.ActiveGroup.Leader!.SpawnedObject!.Transform;
        var place = new Vector3(x, body.Position.Y, z);
        for (var i = 0; i < 20; i++)
        {
            // Somebody who walks past is never in the same place for two frames.
            body.Position = place + i % 2 * 0.2f * Vector3.UnitX;
            yard.Pass(0.05f);
        }
        Assert.False(Tarv.Battle.InBattle);
        body.Position = place;
        yard.Pass(2.5f);
        Assert.Equal(isCalled ? yard.Find(ring) : null, Tarv.Battle.BattleArena.Alive()?.WorldObject);
        if (!isCalled)
            return;
        // After a fight, the player can look round in the ring without starting another.
        Tarv.Battle.EndBattle(BattleOutcome.Escape);
        yard.Pass(6);
        Tarv.Game.ActiveGroup.Leader.SpawnedObject!.Transform.Position = place;
        yard.Pass(2);
        Assert.False(Tarv.Battle.InBattle);
    }

    /// <summary>Returns whether the player's sword is drawn. Outside fights it is in its sheath.</summary>
    private static bool HasDrawn(Combatant hero) => hero.SpawnedObject!.InChildren<DamageDealer>()!.Transform.Parent!.Name == "mixamorig:RightHand";

    /// <summary>Asserts that the player has full health, and has been paid for exactly one victory.</summary>
    private static void AssertFresh(Combatant hero) =>
        Assert.Equal((100, false, 10), (hero.Status[(int)StatusValueID.Health].GetValue(), hero.Dead, hero.Inventory.GetMoney((int)CurrencyID.Mon)));

    /// <summary>Watches a turn-based fight from the first cut until the player is back in place.</summary>
    [Fact]
    public void ThePlayerStepsBackAfterACutWithoutTurningRound()
    {
        using var yard = new Played("Yard");
        var hero = Tarv.Game.ActiveGroup.Leader!;
        Enter(yard, hero, "Turn Based Arena");
        yard.Press(Key.Return);
        yard.Pass(0.3f);
        yard.Press(Key.Return);
        var (body, animator) = (hero.SpawnedObject!.Transform, hero.SpawnedObject.Get<StateAnimator>()!);
        var (ahead, fastest, slowest) = (body.Forward, 0f, 0f);
        for (var time = 0f; time < 2.5f; time += 1 / 60f)
        {
            World.Current.Step(1 / 60f);
            Assert.True(Vector3.Dot(ahead, body.Forward) > 0, $"The player turns round after {time:0.0} s.");
            fastest = MathF.Max(fastest, animator.GetFloat("Speed"));
            slowest = MathF.Min(slowest, animator.GetFloat("Speed"));
        }
        // The animator's speed is positive during the run to the opponent, and negative during the leap back.
        Assert.InRange(fastest, 4, 6);
        Assert.InRange(slowest, -9, -5);
    }

    /// <summary>One pupil has a sword, the other has two short blades.</summary>
    [Fact]
    public void EveryBladeReachesItsTargetInATurnBasedFight()
    {
        using var yard = new Played("Yard");
        var hero = Tarv.Game.ActiveGroup.Leader!;
        Enter(yard, hero, "Turn Based Arena");
        // Chooses to wait, which is the second entry from the bottom of the menu.
        yard.Press(Key.Up);
        yard.Press(Key.Up);
        yard.Press(Key.Return);
        var pupils = Tarv.Game.Combatants.GetAll().FindAll(other => other != hero);
        var nearest = pupils.ConvertAll(static _ => float.MaxValue);
        for (var frame = 0; frame < 60 * 8; frame++)
        {
            World.Current.Step(1 / 60f);
            for (var i = 0; i < pupils.Count; i++)
                nearest[i] = MathF.Min(nearest[i], SoundTests.Distance(Blade.Of(pupils[i].SpawnedObject!)!.Value, hero.SpawnedObject!));
        }
        Assert.Equal(2, nearest.Count);
        Assert.All(nearest, static distance => Assert.InRange(distance, 0, 0.4f));
    }

    [Fact]
    public void APlayerWhoWalksAtThePartnerStopsInFrontOfHisBlade()
    {
        using var yard = new Played("Yard");
        var hero = Tarv.Game.ActiveGroup.Leader!;
        Enter(yard, hero, "Real Time Arena");
        var partner = Tarv.Game.Combatants.GetAll().Single(other => other != hero);
        partner.AI.Blocked = true;
        yard.Hold(Key.W, 2);
        Assert.InRange(Vector3.Distance(hero.SpawnedObject!.Transform.Position, partner.SpawnedObject!.Transform.Position), 1.25f, 1.6f);
    }

    /// <summary>
    /// The player draws a stroke that begins on a pupil behind the ring. During the fight, this must not start a conversation with the
    /// pupil. After the fight, the same stroke starts the conversation.
    /// </summary>
    [Fact]
    public void AStrokeThatBeginsOnABystanderDoesntLeadThePlayerOutOfTheRing()
    {
        using var yard = new Played("Yard");
        var hero = Tarv.Game.ActiveGroup.Leader!;
        Enter(yard, hero, "Real Time Arena");
        var bystander = yard.Find("Pupil of the Board");
        Stroke(bystander);
        Assert.True(Tarv.Control.CanInteract && Tarv.Battle.InBattle);
        Tarv.Battle.EndBattle(BattleOutcome.Escape);
        yard.Pass(4);
        Stroke(bystander);
        Assert.False(Tarv.Control.CanInteract);

        void Stroke(WorldObject begin)
        {
            // The bystander has to be on the screen, wherever the camera looks.
            var camera = Camera.Main!.Transform;
            begin.Transform.Position = (camera.Position + 12 * Maths.Normalize(camera.Forward with { Y = 0 })) with { Y = 0 };
            yard.Pass(0.05f);
            var at = Camera.Main.WorldToScreen(begin.Get<Collider>()!.Bounds.Center);
            World.Current.Touch(0, new(at.X, at.Y));
            yard.Pass(0.05f);
            World.Current.Touch(0, new(at.X - 200, at.Y + 50));
            yard.Pass(0.05f);
            World.Current.Lift(0);
            yard.Pass(0.2f);
        }
    }

    [Fact]
    public void ThePartnerDoesntFollowAPlayerWhoStepsOutOfTheRing()
    {
        using var yard = new Played("Yard");
        var hero = Tarv.Game.ActiveGroup.Leader!;
        Enter(yard, hero, "Real Time Arena");
        var partner = Tarv.Game.Combatants.GetAll().Single(other => other != hero).SpawnedObject!.Transform;
        hero.SpawnedObject!.Transform.Position -= 7 * Vector3.UnitZ;
        yard.Pass(0.5f);
        var place = partner.Position;
        yard.Pass(1.5f);
        Assert.InRange(Vector3.Distance(place, partner.Position), 0, 0.1f);
    }

    [Theory]
    [InlineData(0, -1)]
    [InlineData(1, 0)]
    [InlineData(-0.7f, 0.7f)]
    public void ThePartnerIsAheadAndOnTheScreenAsSoonAsThePlayerEntersTheRing(float x, float z)
    {
        using var yard = new Played("Yard");
        var body = Tarv.Game.ActiveGroup.Leader!.SpawnedObject!.Transform;
        body.Position = yard.Find("Real Time Arena").Transform.Position + 3 * new Vector3(x, 0, z);
        for (var frame = 0; frame < 120; frame++)
        {
            World.Current.Step(1 / 60f);
            if (World.Current.FindAllWithTag("Enemy") is not [var partner])
                continue;
            var seen = Camera.Main!.WorldToScreen(partner.Transform.Position + Vector3.UnitY);
            Assert.True(seen.Z > 0 && seen.X > 0 && seen.X < World.Current.Width, $"The partner is off the screen in frame {frame}.");
            Assert.InRange(Maths.Angle(body.Forward, partner.Transform.Position - body.Position), 0, 10);
        }
        Assert.True(Tarv.Battle.InBattle);
    }

    [Fact]
    public void APlayerWhoLeavesTheRingWalksOnWhileThePartnerReturnsToHisPlace()
    {
        using var yard = new Played("Yard");
        var hero = Tarv.Game.ActiveGroup.Leader!;
        var pupil = yard.Find("Pupil of the Sword").Transform;
        var home = pupil.Position;
        Enter(yard, hero, "Real Time Arena");
        var partner = Tarv.Game.Combatants.GetAll().Single(other => other != hero);
        partner.AI.Blocked = true;
        var (body, last) = (hero.SpawnedObject!.Transform, partner.SpawnedObject!.Transform.Position);
        World.Current.Press(Key.S);
        for (var i = 0; i < 200 && Tarv.Battle.InBattle; i++)
        {
            yard.Pass(0.05f);
            // Notes where the partner is. His AI is blocked, but he may still move to finish a blow.
            if (partner.SpawnedObject.IsAlive())
                last = partner.SpawnedObject.Transform.Position;
        }
        var left = body.Position;
        yard.Pass(0.2f);
        var way = Maths.Normalize(body.Position - left);
        var place = body.Position;
        Assert.InRange(Vector3.Distance(last, pupil.Position), 0, 1);
        yard.Pass(0.5f);
        World.Current.Release(Key.S);
        Assert.InRange(Vector3.Dot(body.Position - place, way), 1, 3);
        yard.Pass(6);
        Assert.Equal(home, pupil.Position);
    }

    /// <summary>After a click, the player moves at full speed immediately. The animation of his legs must still change smoothly.</summary>
    [Fact]
    public void ThePlayersLegsDoNotJumpWhenARunBegins()
    {
        using var yard = new Played("Yard");
        var body = Tarv.Game.ActiveGroup.Leader!.SpawnedObject!;
        var toe = body.Get<StateAnimator>()!.Skeleton.BoneEnding("RightToeBase")!;
        yard.Pass(1);
        body.Get<NavigationAgent>()!.Speed = 4.2f;
        body.Get<NavigationAgent>()!.Destination = body.Transform.Position + 6 * Vector3.UnitZ;
        var last = toe.Position;
        for (var frame = 0; frame < 60; frame++, last = toe.Position)
        {
            World.Current.Step(1 / 60f);
            Assert.InRange(Vector3.Distance(last, toe.Position), 0, 0.2f);
        }
        Assert.True(body.Get<NavigationAgent>()!.Velocity.Length() > 4);
    }

    private static void Enter(Played yard, Combatant hero, string ring)
    {
        hero.SpawnedObject!.Transform.Position = new(0, 0, 3);
        yard.Pass(0.2f);
        hero.SpawnedObject.Transform.Position = yard.Find(ring).Transform.Position - 3 * Vector3.UnitZ;
        // The pupils walk to their places first.
        yard.Pass(3);
        Assert.True(Tarv.Battle.IsBattleRunning);
    }

    /// <summary>Chooses the first or the last entry of the battle menu, or continues a message.</summary>
    private static void Choose(Played yard, Combatant hero, bool byMouse, bool last)
    {
        if (byMouse)
            Click(yard, hero, last);
        else
        {
            if (last)
                yard.Press(Key.Up);
            yard.Press(Key.Return);
        }
    }

    private static void Click(Played yard, Combatant hero, bool last)
    {
        if (Tarv.GUI.Focus is not { IsOpened: true, windowRect: var area } box)
            return;
        // Clicks on the arrow in the lower right corner of a message, or on the first or last entry of the battle menu.
        var point = box != hero.BattleMenu?.Box ? new Vector2(area.XMax - 64, area.YMax - 50)
            : new(area.Center.X, last ? area.YMax - box.boxPadding.W - 15 : area.Y + box.boxPadding.Y + 15);
        var at = VectorHelper.GUIToScreen(new(point, 0));
        World.Current.Move(new(at.X, at.Y));
        yard.Pass(0.05f);
        World.Current.PressMouse(0);
        yard.Pass(0.1f);
        World.Current.ReleaseMouse(0);
        yard.Pass(0.1f);
    }

    private static void Fight(Played yard, Action choose)
    {
        for (var i = 0; Tarv.Battle.System != null; i++)
        {
            Assert.True(i < 300, $"The fight hangs: {string.Join(", ", Tarv.Game.Combatants.GetAll().Select(Describe))}");
            choose();
            yard.Pass(0.4f);
        }
    }

    private static string Describe(Combatant combatant) =>
        $"{combatant.GetName()} {combatant.Status[(int)StatusValueID.Health].GetValue()} {combatant.Actions.ActionState}";
}
