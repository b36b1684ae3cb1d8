using System;
using System.Linq;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

/// <summary>Tests the road from the post town to the duels. After a duel, the journey continues where the player left the road.</summary>
public class RoadTests
{
    private static Transform Body => Tarv.Game.ActiveGroup.Leader!.SpawnedObject!.Transform;

    /// <summary>
    /// Whether the player's figure is the swordsman of the duels. Any other figure can't earn openings, and has no great cut.
    /// </summary>
    private static bool FightsByTheRules =>
        Body.WorldObject is var figure && figure.Get<Watchfulness>().IsAlive() && figure.Get<GreatCut>().IsAlive() && figure.Get<CNCameraRelativeSetup>().IsAlive();

    /// <param name="answers">Maximum number of answers. Fewer are given if the conversation ends before.</param>
    private static void Walk(Played game, Vector3 to, int answers = 0)
    {
        var place = Scenes.Active.Name;
        Body.Position = to;
        game.Pass(1.5f);
        Assert.False(Tarv.Control.CanInteract);
        for (; answers > 0 && Scenes.Active.Name == place && !Tarv.Control.CanInteract; answers--)
        {
            // From the first answer, Up leads to the last one in the list, which continues the journey.
            game.Press(Key.Up);
            game.Press(Key.Return);
            game.Pass(1);
        }
        game.Pass(3);
    }

    [Fact]
    public void AJourneyBeginsWithTheFirstDuelAndThenLeadsToTheTown()
    {
        using var game = new Played("0 Main Menu");
        game.Click("btnTown");
        for (var i = 0; i < 100 && Tarv.GUI.Focus == null; i++, game.Pass(0.05f))
            if (Scenes.Active.Name == "Town")
                Assert.True(Picture.Of(World.Current, Color.White)[640, 100] is { R: < 0.13f, G: < 0.16f }, "The player sees the town flash by.");
        game.ReadPicture();
        Assert.True(FightsByTheRules);
        game.LeaveFirstDuel();
        Assert.Equal(("Town", true, true), (Scenes.Active.Name, Tarv.Control.CanInteract, Tarv.Game.Logs.KnowsText((int)LogTextID.SetOut)));
        Assert.True(Vector3.Distance(new(0, 0, -0.5f), Body.Position) < 1, $"The player stands at {Body.Position}.");
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    /// <summary>Each click in the lower part of the screen leads the player towards the camera, and the gate is behind it.</summary>
    [Fact]
    public void AFewClicksTooManyAfterTheFirstDuelDoNotLeadBackToTheFerry()
    {
        using var game = new Played("0 Main Menu");
        game.Click("btnTown");
        game.Pass(4);
        game.ReadPicture();
        game.LeaveFirstDuel();
        var place = Body.Position;
        World.Current.Move(new(World.Current.Width * 0.5f, World.Current.Height * 0.09f));
        for (var clicks = 0; clicks < 3; clicks++)
        {
            World.Current.PressMouse(0);
            game.Pass(0.1f);
            World.Current.ReleaseMouse(0);
            game.Pass(0.5f);
        }
        game.Pass(2);
        Assert.Equal((true, true), (Tarv.Control.CanInteract, Body.Position.Z < place.Z - 1));
    }

    [Fact]
    public void APlayerWhoClosesTheGameInTheFirstDuelBeginsAgainWithThePicture()
    {
        using var game = new Played("0 Main Menu");
        game.Click("btnTown");
        game.Pass(4);
        game.ReadPicture();
        World.Current.TellClosing();
        game.Restart("0 Main Menu");
        game.Click("btnTown");
        game.Press(Key.Return);
        game.Pass(4);
        game.ReadPicture();
    }

    /// <summary>In older versions, the first duel came only after a night at the inn, when the high river had fallen.</summary>
    [Fact]
    public void TheFerryRunsForAPlayerWhoSavedWhileTheRiverWasHigh()
    {
        using var game = new Played("Town");
        Tarv.Game.Logs.LearnText((int)LogTextID.RiverHigh);
        Assert.True(Tarv.SaveGame.Save(0) && Tarv.SaveGame.Load(0));
        game.Pass(3);
        Assert.Single(Tarv.Game.Scene.GetNavigationMarkers(Places.Ferry));
        Walk(game, new(0, 0, -6.9f), answers: 9);
        Assert.Equal("level1", Scenes.Active.Name);
    }

    [Fact]
    public void TheFerryLeadsToADuelAndBack()
    {
        using var game = new Played("Town");
        Walk(game, new(0, 0, -6.9f), answers: 9);
        // An event is running, since the ronin speaks before the duel begins.
        Assert.Equal(("level1", true, true), (Scenes.Active.Name, Tarv.Control.InEvent, FightsByTheRules));
        game.Click("Stage UI/Overlay/btnLevel");
        game.Pass(3);
        Assert.Equal(("Town", true), (Scenes.Active.Name, Tarv.Control.CanInteract));
        Assert.True(Vector3.Distance(new(0, 0, -0.5f), Body.Position) < 1, $"The player stands at {Body.Position}.");
        Assert.True(Camera.Main!.Transform.Forward.Z > 0.9f, "The way on lies behind the camera.");
        Assert.NotNull(Body.WorldObject.Get<MousePlayerController>());
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    [Fact]
    public void TheBarrierLeadsToTheNextDuelAfterEachVictory()
    {
        using var game = new Played("Meadow");
        // Without a victory in the first duel, the player can't continue to the mountain.
        Walk(game, new(0, 0, 20.5f), answers: 9);
        Assert.Equal(("Meadow", true, true), (Scenes.Active.Name, Tarv.Control.CanInteract, Tarv.Game.Logs.KnowsText((int)LogTextID.Stamp)));
        Tarv.Game.Variables.Set(GameVariables.Won("level1"), true);
        Tarv.Game.Variables.Set("told of level1", true);
        Tarv.Game.Variables.Set("heard of the red ring", true);
        foreach (var stage in new[] { "level2", "level3", "level4" })
        {
            Walk(game, new(0, 0, 20.5f), answers: 9);
            Assert.Equal((stage, true), (Scenes.Active.Name, FightsByTheRules));
            game.Stage.gameWin(false);
            game.Pass(3);
            Assert.Equal("Back to the road", game.Text(stage == "level4" ? "Stage UI/panelWin/panel/btnTitle" : "Stage UI/panelWin/panel/btnNext"));
            game.Press(Key.Return);
            game.Pass(3);
            Assert.False(GameData.instance.isLock, "The sword stays locked, even for fights in the yard.");
            if (stage == "level4")
                continue;
            // Skips what the defeated opponent says and gives.
            for (var answers = 0; answers < 4; answers++, game.Pass(1))
                game.Press(Key.Return);
            Assert.Equal(("Meadow", true), (Scenes.Active.Name, Tarv.Control.CanInteract));
        }
        Assert.Equal((90, 3, "Temple"), (Tarv.Game.ActiveGroup.Inventory.GetMoney((int)CurrencyID.Mon), Tarv.Statistic.wonBattles, Scenes.Active.Name));
        Assert.True(Tarv.Game.Logs.KnowsText((int)LogTextID.MaplesWon));
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheGuardAtTheBarrierRecommendsTheRedRingOnceToThoseWhoDoNotKnowIt(bool knowsIt)
    {
        using var game = new Played("Meadow");
        Tarv.Game.Variables.Set(GameVariables.Won("level1"), true);
        Tarv.Game.Variables.Set("told of level1", true);
        if (knowsIt)
            Tarv.Game.Bestiary.AddBlank((int)CombatantID.SparringPartner, 0, 1, 1, []);
        Assert.Equal((!knowsIt, false), (SpeaksOfTheRing(), SpeaksOfTheRing()));

        // Walks to the barrier, reads everything, and turns back.
        bool SpeaksOfTheRing()
        {
            var isMentioned = false;
            Walk(game, new(0, 0, 20.5f));
            for (var presses = 0; !Tarv.Control.CanInteract; presses++, game.Pass(1))
            {
                Assert.True(presses < 12, "The barrier doesn't let the player go back.");
                isMentioned |= Tarv.GUI.Focus?.Content is DialogueContent words && words.Text.Contains("red ring");
                game.Press(Key.Return);
            }
            return isMentioned;
        }
    }

    [Fact]
    public void WhatThePlayerHasReadOnTheRoadIsSaved()
    {
        using var game = new Played("Meadow");
        Walk(game, new(0, 0, 20.5f), answers: 9);
        Assert.True(Tarv.Control.CanInteract);
        game.Restart("Meadow");
        game.Pass(1);
        Assert.True(Tarv.Game.Logs.KnowsText((int)LogTextID.Stamp));
    }

    [Theory]
    [InlineData("Town", -6.9f)]
    [InlineData("Meadow", 20.5f)]
    public void HastyPressesLeadIntoNoDuel(string place, float z)
    {
        using var game = new Played(place);
        Tarv.Game.Variables.Set(GameVariables.Won("level1"), true);
        Tarv.Game.Variables.Set("told of level1", true);
        Body.Position = new(0, 0, z);
        game.Pass(1.5f);
        for (var presses = 0; presses < 8 && !Tarv.Control.CanInteract; presses++, game.Pass(1))
            game.Press(Key.Return);
        Assert.Equal((place, true), (Scenes.Active.Name, Tarv.Control.CanInteract));
    }

    /// <summary>Most players press Escape to pause, and must not lose the duel by that.</summary>
    [Fact]
    public void EscapePausesADuelOfTheJourneyAndContinuesIt()
    {
        using var game = Played.ByRoad("level1");
        foreach (var scale in new[] { 0, 1, 0, 1 })
        {
            game.Press(Key.Escape);
            game.Pass(1);
            Assert.Equal((scale, "level1"), (Clock.Scale, Scenes.Active.Name));
        }
    }

    [Fact]
    public void APauseWhileTheDuelFadesInIsNotInTheDark()
    {
        using var game = Played.ByRoad("level1");
        Tarv.ScreenFader.FadeScreen(new() { time = 1, startColor = Color.Black, endColor = Color.Clear });
        game.Pass(0.2f);
        game.Press(Key.Escape);
        game.Pass(1);
        var paper = Picture.Of(World.Current, Color.White)[400, 150];
        Assert.True(paper.R > 0.8f, $"The panel has the colour {paper}.");
    }

    [Fact]
    public void TheJournalIsNotInTheDarkIfItOpensWhileThePlaceFadesIn()
    {
        using var game = new Played("Town");
        Tarv.ScreenFader.FadeScreen(new() { time = 1, startColor = Color.Black, endColor = Color.Clear });
        game.Pass(0.2f);
        game.Press(Key.P);
        game.Pass(1);
        Assert.True(Tarv.Game.Paused);
        var paper = Picture.Of(World.Current, Color.White)[640, 500];
        Assert.True(paper.R > 0.8f, $"The journal has the colour {paper}.");
    }

    [Fact]
    public void PressingEscapeTwiceAfterAVictoryLeadsStraightBackToTheRoad()
    {
        using var game = Played.ByRoad("level1");
        game.Stage.gameWin(false);
        game.Pass(3);
        game.Press(Key.Escape);
        game.Press(Key.Escape);
        game.Pass(3);
        Assert.Equal("Town", Scenes.Active.Name);
        Assert.DoesNotContain(EngineLog.Lines, line => line.Text.Contains("LevelMenu"));
    }

    [Fact]
    public void ADuelChosenFromTheListLeadsBackToIt()
    {
        using var game = new Played("level1");
        game.Press(Key.Escape);
        game.Pass(2);
        Assert.Equal("LevelMenu", Scenes.Active.Name);
    }

    /// <summary>
    /// The player's hat is visible on the road, in fights and in duels. A spearman on the road mentions it, and advises
    /// a player who has no hat to buy one.
    /// </summary>
    [Theory]
    [InlineData(false, "Buy yourself a hat.")]
    [InlineData(true, "You’ll want that hat.")]
    public void AHatIsVisibleWhenThePlayerWearsIt(bool wearsIt, string word)
    {
        using var game = new Played("Town");
        Tarv.Game.Language = 1;
        var hero = Tarv.Game.ActiveGroup.Leader!;
        if (wearsIt)
            hero.Equipment.Equip((int)EquipmentPartID.Head, new(EquipSet.Armor, (int)ArmorID.SedgeHat, 1, 1), null);
        Tarv.Game.Variables.Set(GameVariables.Won("level2"), true);
        Scenes.Load("Meadow");
        game.Pass(5);
        Assert.Equal(wearsIt, game.Find("Headgear").Get<EquipmentViewer>()!.IsShowing);
        Assert.Contains(word, ((DialogueContent)Tarv.GUI.GetBoxes((int)GUILayerID.Boxes)[^1].Content!).Text);
        for (var i = 0; i < 5 && !Tarv.Control.CanInteract; i++, game.Pass(1))
            game.Press(Key.Return);
        Body.Position = MeadowTests.Find(CombatantID.Highwayman).SpawnedObject!.Transform.Position;
        for (var i = 0; i < 100 && !Tarv.Battle.IsBattleRunning; i++)
            game.Pass(0.1f);
        game.Pass(0.1f);
        Assert.Equal((true, wearsIt), (Tarv.Battle.IsBattleRunning, game.Find("Headgear").Get<EquipmentViewer>()!.IsShowing));
        Scenes.Load("level1");
        game.Pass(1);
        Assert.Equal(wearsIt, game.Find("Headgear").Get<EquipmentViewer>()!.IsShowing);
    }

    /// <summary>The master greets the player whenever he comes up from the town, but not if he only tries the duel again.</summary>
    [Fact]
    public void TheMasterGreetsThePlayerDifferentlyInLaterWinters()
    {
        using var game = Played.ByRoad("level4");
        Tarv.Game.Language = 1;
        Assert.Equal("Come to fetch me? Show me a cut I never taught you.", Greeting());
        game.Pass(10);
        Scenes.Load("level4");
        game.Pass(1);
        Assert.Null(Greeting());
        Tarv.Game.Variables.Set(GameVariables.CameDown, true);
        // The opponents of earlier duels would speak before the player can walk on.
        foreach (var stage in new[] { "level1", "level2", "level3" })
            Tarv.Game.Variables.Set($"told of {stage}", true);
        for (var winter = 0; winter < 2; winter++)
        {
            game.Click("Stage UI/Overlay/btnLevel");
            game.Pass(3);
            Body.Position = new(0, 0, 20.5f);
            for (var answers = 0; answers < 60 && Scenes.Active.Name != "level4"; answers++)
            {
                game.Press(Key.Up);
                game.Press(Key.Return);
            }
            Assert.Equal("Back again? Let me see that your arm hasn’t rusted.", Greeting());
        }

        string? Greeting()
        {
            for (var i = 0; i < 60; i++, game.Pass(0.1f))
                if (Tarv.GUI.GetBoxes((int)GUILayerID.Boxes).LastOrDefault()?.Content is DialogueContent said)
                    return said.Text;
            return null;
        }
    }

    /// <summary>
    /// The journey continues where the player left the road, whether he closes only the panel with the result or the whole game.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ThePlayerComesBackFromALostDuelWeakButAlive(bool closesGame)
    {
        using var game = Played.ByRoad("level1");
        Tarv.Game.ActiveGroup.Leader!.Status[(int)StatusValueID.Health].SetValue(0, checkDeath: true, ignoreBarrier: true);
        game.Pass(1);
        Assert.True(Tarv.Game.ActiveGroup.Leader.Dead);
        game.Stage.gameFailed();
        game.Pass(2);
        Assert.EndsWith("practise in the yard in town.", game.Text("reason"));
        if (closesGame)
            game.Restart("Town");
        else
            game.Press(Key.Escape);
        // A player who starts the game again must not see the fight that is over.
        for (; closesGame && Scenes.Active.Name == "level1"; game.Pass(0.05f))
            Assert.True(game.Stage.mask is { Color.A: 1, WorldObject.Active: true });
        // The player has less health than before the duel, but nobody has hit the player here. So no number for damage may appear.
        for (var i = 0; i < 120; i++, game.Pass(0.05f))
            Assert.Null(World.Current.Find("_DisplayText"));
        var hero = Tarv.Game.ActiveGroup.Leader!;
        Assert.Equal(("Town", true, false, 25), (Scenes.Active.Name, Tarv.Control.CanInteract, hero.Dead, hero.Status[(int)StatusValueID.Health].GetValue()));
        Assert.True(Vector3.Distance(new(0, 0, -0.5f), Body.Position) < 1, $"The player stands at {Body.Position}.");
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    [Fact]
    public void AfterALostDuelThePlayerStillTakesHisStanceInOtherFights()
    {
        using var game = Played.ByRoad("level2");
        for (var i = 0; i < 20 && !Tarv.Battle.IsBattleRunning; i++, game.Pass(0.5f))
            game.Press(Key.Return);
        Tarv.Game.ActiveGroup.Leader!.Status[(int)StatusValueID.Health].SetValue(0, checkDeath: true, ignoreBarrier: true);
        game.Pass(2);
        game.Stage.gameFailed();
        game.Pass(2);
        game.Press(Key.Escape);
        game.Pass(3);
        // Closes the talk about the earlier victory.
        for (var i = 0; i < 20 && !Tarv.Control.CanInteract; i++, game.Pass(0.5f))
            game.Press(Key.Return);
        // Robbers spare a player who has little health.
        Tarv.Game.ActiveGroup.Leader.Status.Regenerate(true);
        var robber = MeadowTests.Find(CombatantID.Highwayman).SpawnedObject!.Transform;
        Body.Position = robber.Position + robber.Forward * 0.9f;
        game.Pass(3);
        Assert.Equal((true, "Targeted"), (Tarv.Battle.IsBattleRunning, Body.WorldObject.InChildren<StateAnimator>()!.GetState()));
    }

    /// <summary>
    /// The lesson of the first duel waits for a player who has lost, whether he has only left the duel or closed the game. It doesn't change
    /// the rules of the yard, where he is sent to practise.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ThePlayerIsTaughtAgainAfterALostDuelButNotAfterAVictory(bool closesGame)
    {
        using var game = Played.ByRoad("level1");
        for (; Tarv.Control.InEvent; game.Pass(1))
            game.Press(Key.Return);
        Assert.True(FirstLesson.IsRunning);
        Tarv.Game.ActiveGroup.Leader!.Status[(int)StatusValueID.Health].SetValue(0, checkDeath: true, ignoreBarrier: true);
        game.Pass(3);
        LeaveDuel();

        Scenes.Load("Yard");
        game.Pass(1);
        Assert.False(FirstLesson.IsRunning);
        Scenes.Load("Town");
        game.Pass(1);
        Walk(game, new(0, 0, -6.9f), answers: 9);
        Assert.Equal(("level1", true), (Scenes.Active.Name, FirstLesson.IsRunning));
        game.Stage.gameWin(false);
        game.Pass(2);
        LeaveDuel();
        Assert.False(Tarv.Game.Variables.GetBool(GameVariables.Learns));

        void LeaveDuel()
        {
            if (closesGame)
                game.Restart("Town");
            else
                game.Press(Key.Escape);
            game.Pass(4);
            Assert.Equal("Town", Scenes.Active.Name);
        }
    }

    /// <summary>
    /// A victory hides all displays of health. They must return in the next game, even if the player closes the
    /// program before leaving the duel.
    /// </summary>
    [Fact]
    public void HealthIsShownAgainAfterTheGameWasClosedOverAVictory()
    {
        using var game = Played.ByRoad("level1");
        for (; Tarv.Control.InEvent; game.Pass(1))
            game.Press(Key.Return);
        foreach (var opponent in LookUpEnemysCS.FindOpponents())
            opponent.Status[(int)StatusValueID.Health].SetValue(0, checkDeath: true, ignoreBarrier: true);
        game.Pass(1);
        Assert.Contains(Tarv.HUDs.data, static display => display.Blocked);
        game.Stage.gameWin(false);
        game.Pass(2);
        game.Restart("Town");
        game.Pass(6);
        Assert.Equal("Town", Scenes.Active.Name);
        Assert.DoesNotContain(Tarv.HUDs.data, static display => display.Blocked);
    }

    /// <summary>A victory must count even if the player leaves, starts over or closes the game right after the last stroke.</summary>
    [Theory]
    [InlineData("leaves", false)]
    [InlineData("leaves", true)]
    [InlineData("starts over", true)]
    [InlineData("stays", true)]
    public void AVictoryCountsFromTheLastStrokeOn(string does, bool closesGame)
    {
        using var game = Played.ByRoad("level1");
        for (; Tarv.Control.InEvent; game.Pass(1))
            game.Press(Key.Return);
        foreach (var opponent in LookUpEnemysCS.FindOpponents())
            opponent.Status[(int)StatusValueID.Health].SetValue(0, checkDeath: true, ignoreBarrier: true);
        game.Pass(0.3f);
        if (does == "leaves")
            game.Click("Stage UI/Overlay/btnLevel");
        else if (does == "starts over")
        {
            game.Press(Key.P);
            game.Pass(0.5f);
            game.Click("Stage UI/Pause/panel/btnRetry");
            game.Pass(2);
        }
        if (closesGame)
        {
            World.Current.TellClosing();
            game.Restart("Town");
        }
        game.Pass(6);
        Assert.Equal(("Town", 1, true), (Scenes.Active.Name, Tarv.Statistic.wonBattles, Tarv.Game.Variables.GetBool(GameVariables.Won("level1"))));
    }

    /// <summary>The new journey must not begin with the low health of a duel that was lost before it.</summary>
    [Fact]
    public void ANewJourneyBeginsWithFullHealth()
    {
        using var game = new Played("level1");
        Tarv.Game.ActiveGroup.Leader!.Status[(int)StatusValueID.Health].SetValue(0, checkDeath: true, ignoreBarrier: true);
        game.Pass(3);
        game.Press(Key.Escape);
        game.Press(Key.Escape);
        game.Pass(1.5f);
        game.Click("btnTown");
        game.Pass(5);
        var hero = Tarv.Game.ActiveGroup.Leader!;
        Assert.Equal(("Town", false, 100), (Scenes.Active.Name, hero.Dead, hero.Status[(int)StatusValueID.Health].GetValue()));
        Assert.InRange(Tarv.Game.GameTime, 0, 6);
    }

    /// <summary>
    /// The duels of the stage select use the same character as the journey. A player who has lost such a duel must be alive again on the
    /// journey. Saving is made impossible here, since loading a saved journey would revive the player in any case.
    /// </summary>
    [Fact]
    public void LosingADuelOfTheListDoesNotKillThePlayerOnTheJourney()
    {
        using var game = new Played("Town", static () => DataFolder.CreateFolder(".lock"));
        World.Current.Find<Rest>()!.Leave();
        game.Pass(2);
        Scenes.Load("level1");
        game.Pass(1);
        Tarv.Game.ActiveGroup.Leader!.Status[(int)StatusValueID.Health].SetValue(0, checkDeath: true, ignoreBarrier: true);
        game.Pass(3);
        Scenes.Load("0 Main Menu");
        game.Pass(1.5f);
        game.Click("btnTown");
        game.Pass(0.6f);
        game.Press(Key.Return);
        game.Pass(5);
        Assert.Equal(("Town", false), (Scenes.Active.Name, Tarv.Game.ActiveGroup.Leader!.Dead));
    }

    [Theory]
    [InlineData("Yard")]
    [InlineData("Meadow")]
    public void TheCompassLeadsBackToTheTown(string place)
    {
        using var game = new Played(place);
        var mark = Assert.Single(Tarv.Game.Scene.GetNavigationMarkers(Places.Town));
        Assert.Equal(game.Find("Town Gate").Transform.Position with { Y = 0 }, mark[0]);
    }

    /// <summary>
    /// The compass must find its direction from the player's deeds and notes alone, since saved
    /// games contain nothing else about the journey.
    /// </summary>
    [Fact]
    public void TheCompassLeadsToWhereTheJourneyGoesOn()
    {
        using var game = new Played("Town");
        string[] places = [Places.Ferry, Places.NorthGate, Places.Barrier];
        Expect(Places.Ferry, () => { });
        Expect(Places.NorthGate, () => Tarv.Game.Variables.Set(GameVariables.Won("level1"), true));
        Expect(Places.Barrier, () => Scenes.Load("Meadow"));
        Expect(null, () => Tarv.Game.Variables.Set(GameVariables.CameDown, true));

        void Expect(string? place, Action happens)
        {
            happens();
            // The compass has to point to the new goal within a second, even while somebody is talking to the player.
            game.Pass(1);
            Assert.Equal(place, places.SingleOrDefault(static one => Tarv.Game.Scene.GetNavigationMarkers(one).Count == 1));
        }
    }

    /// <summary>A goal behind the player must not make the compass switch between left and right all the time.</summary>
    [Fact]
    public void TheCompassSaysWhichWayToTurn()
    {
        using var game = new Played("Town");
        Played.OpenRoad(won: 1);
        game.Pass(1);
        var view = Camera.Main!.WorldObject.Get<TopDownBorderCamera>()!;
        string[] ways = [Places.Ahead, Places.ToTheLeft, Places.ToTheRight];
        // The journey leads to the north gate. Each pair contains the camera's direction in degrees,
        // and where the gate then is for the player.
        foreach (var (degrees, way) in new[] { (0, Places.Ahead), (90, Places.ToTheLeft), (190, Places.ToTheLeft), (270, Places.ToTheRight) })
        {
            view.rotation = degrees;
            game.Pass(2);
            Assert.Equal(way, Assert.Single(ways, static one => Tarv.Game.Scene.GetNavigationMarkers(one).Count == 1));
        }
    }

    /// <summary>The journey continues even if the player has never saved it.</summary>
    [Fact]
    public void AfterClosingTheGameTheJourneyContinuesInTheSamePlace()
    {
        using var game = new Played("Town");
        game.Pass(2);
        Body.Position = new(3.5f, 0, 26);
        game.Pass(0.5f);
        World.Current.TellClosing();
        game.Restart("mainMenu");
        game.Click("btnTown");
        game.Pass(0.6f);
        game.Press(Key.Return);
        game.Pass(4);
        Assert.Equal("Town", Scenes.Active.Name);
        Assert.True(Vector3.Distance(new(3.5f, 0, 26), Body.Position) < 0.5f, $"The player stands at {Body.Position}.");
        Assert.False(Tarv.SaveGame.FileExists(0));
    }

    /// <summary>A conversation must not be lost if the game crashes right after it.</summary>
    [Fact]
    public void AConversationIsSavedAtOnce()
    {
        using var game = new Played("Town");
        game.Pass(2);
        game.Find("Merchant").Get<EventInteraction>()!.Interact();
        for (var i = 0; i < 20 && !Tarv.Control.InEvent; i++)
            game.Pass(0.5f);
        for (var i = 0; i < 20 && !Tarv.Control.CanInteract; i++, game.Pass(0.7f))
            game.Press(i % 2 == 0 ? Key.Return : Key.Escape);
        game.Restart("Town");
        game.Pass(3);
        Assert.True(Tarv.Game.Variables.GetBool("metMerchant"));
    }

    [Fact]
    public void TheMasterSpeaksOnceTheSwordsmanStandsInFrontOfHim()
    {
        using var game = new Played("Temple");
        for (var i = 0; i < 200 && Tarv.GUI.GetBoxes((int)GUILayerID.Boxes).Count == 0; i++)
            game.Pass(0.1f);
        var body = Tarv.Game.ActiveGroup.Leader!.SpawnedObject!.Transform;
        var place = body.Position;
        game.Pass(1);
        Assert.True(place.Z > 16 && Vector3.Distance(place, body.Position) < 0.1f, $"The swordsman stands at {place}, then at {body.Position}.");
    }

    /// <summary>At last, the master asks about the sword. He sees whether it is the one that belonged to the player's father.</summary>
    [Theory]
    [InlineData(WeaponID.FathersKatana, "Your father’s sword. Is it still heavy?", "No, master.")]
    [InlineData(WeaponID.NightRain, "That isn’t your father’s sword. Is his still too heavy?", "Not any more, master.")]
    public void TheSwordIsInHisHandUntilTheMasterTellsHimToSheatheIt(WeaponID worn, string question, string answer)
    {
        using var game = new Played("Temple");
        Tarv.Game.ActiveGroup.Leader!.Equipment.Equip((int)EquipmentPartID.Sword, new(EquipSet.Weapon, (int)worn, 1, 1), null);
        game.Pass(0.5f);
        var sword = Body.WorldObject.AllInChildren<Transform>().Find(static part => part.Name == "Sheathed Sword")!;
        PressUntil("Sheathe your sword");
        Assert.Equal("mixamorig:RightHand", sword.Parent!.Name);
        PressUntil(question);
        Assert.Equal("mixamorig:Sheath", sword.Parent.Name);
        PressUntil(answer);

        void PressUntil(string words)
        {
            for (var i = 0; i < 60 && !IsSaid(words); i++, game.Pass(1))
                game.Press(Key.Return);
            Assert.True(IsSaid(words));
        }

        static bool IsSaid(string words) => Tarv.GUI.GetBoxes((int)GUILayerID.Boxes).Any(box => box.Content is DialogueContent { Text: var text } && text.Contains(words));
    }

    /// <summary>
    /// The last picture leads down to the town, where everybody has news. Players can also leave it for the title, and go down later.
    /// </summary>
    [Theory]
    [InlineData("button")]
    [InlineData("arrow")]
    [InlineData("Escape")]
    [InlineData("gamepad")]
    public void TheJourneyEndsAtTheTempleAndContinuesInTheTown(string leavesBy)
    {
        using var game = new Played("Temple");
        var picture = game.Find("Closing");
        for (var i = 0; i < 60 && !picture.Active; i++, game.Pass(1))
            game.Press(Key.Return);
        Assert.Equal((true, "0"), (picture.Active, game.Find("Closing").Get<ClosingPicture>()!.fights!.Text));
        // The key that closed the last text doesn't close the picture too.
        Leave();
        game.Pass(3);
        Assert.Equal("Temple", Scenes.Active.Name);
        Assert.Equal(0, game.Find("Place UI/name").Get<CanvasBranch>()!.Opacity);
        Leave();
        // Only the first press counts, even if the next one would lead somewhere else.
        game.Press(Key.Escape);
        game.Press(Key.Return);
        game.Pass(3);
        if (leavesBy != "button")
        {
            Assert.Equal("0 Main Menu", Scenes.Active.Name);
            game.Click("btnTown");
            game.Pass(0.6f);
            game.Press(Key.Return);
            // The player doesn't see the temple again on his way.
            var frames = 0;
            for (var i = 0; i < 600 && Scenes.Active.Name != "Town"; i++, World.Current.Step(1 / 144f))
                frames += Scenes.Active.Name == "Temple" ? 1 : 0;
            Assert.InRange(frames, 1, 4);
            game.Pass(3);
        }
        Assert.Equal(("Town", true, "spring", true), (Scenes.Active.Name, Tarv.Control.CanInteract, Journey.Season, Tarv.Game.Variables.GetBool(GameVariables.CameDown)));
        game.Restart("Town");
        game.Pass(3);
        Assert.Equal(("Town", true), (Scenes.Active.Name, Tarv.Control.CanInteract));
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);

        void Leave()
        {
            if (leavesBy == "button")
                game.Press(Key.Return);
            else if (leavesBy == "arrow")
                game.Click("Place UI/Closing/btnTitle");
            else if (leavesBy == "Escape")
                game.Press(Key.Escape);
            else
            {
                World.Current.Press("Cancel");
                game.Pass(0.1f);
                World.Current.Release("Cancel");
            }
        }
    }
}
