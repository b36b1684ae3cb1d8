using System.IO;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

public class GameOverTests
{
    private const int Retry = 0, Load = 1, Exit = 2;

    /// <summary>Starts a game that loads the scene "end" when everybody has died, even outside battles.</summary>
    /// <param name="leaderDecides">Whether the leader's death alone loses battles and the game.</param>
    private static ArenaFight Start(ContentFiles files, bool showChoice = true, bool leaderDecides = false) => new(project => project
        .With<GameSettings>(settings =>
        {
            settings.onlyInBattleArea = false;
            settings.gameOver = new() { scene = "end", fieldAuto = true, showChoice = showChoice, waitTime = 0.5f, message = ["Again?"] };
            settings.gameOver.autoGroupDead = !leaderDecides;
            settings.gameOver.variableSetter.gameVariable = [new() { key = new("retried"), type = GameVariableType.Bool, boolValue = true }];
        })
        .With<BattleSystemSettings>(systems => systems.realTime.defeatPlayerDead = leaderDecides)
        .With<SaveGameMenuSettings>(menu => (menu.loadMenu.useInfo, menu.saveMenu.useInfo, menu.saveSceneName) = (false, false, "field"))
        .With<MainMenuSettings>(menu => menu.mainMenuScene = "title"), world: ArenaFight.Open(files, "field", "end", "title", "town"));

    private static void Wait(float seconds = 3) => World.Current.Pass(seconds, frame: 0.05f);

    /// <summary>Lets an enemy wait in the arena for a fight that an event begins.</summary>
    private static void OpenArena(ArenaFight fight)
    {
        fight.Arena.combatant = [new() { factionID = 1, useGroup = false, member = new() { id = ArenaFight.Enemy } }];
        fight.Arena.WorldObject.Active = true;
    }

    private static void EndGameAfterDefeat(ArenaFight fight)
    {
        (fight.Arena.useDefaultEnd, fight.Arena.defeatEventAsset) = (false, new());
        fight.Arena.defeatEventAsset.SetData(new BattleEndEvent().With(new GameOverStep()).GetData().GetDataFile("event", false));
    }

    /// <summary>Adds an event to an object and starts it.</summary>
    private static void Play(WorldObject place, GameEvent story, WorldObject? starter)
    {
        var interaction = place.AddEvent(story);
        Wait(0.1f);
        interaction.StartEvent(starter);
    }

    private static DialogueContent? Shown => Tarv.GUI.Focus?.Content as DialogueContent;

    private static void Choose(int index)
    {
        Tarv.GameSettings.gameOver.ChoiceSelected(index, Tarv.GUI.Focus!);
        Wait();
    }

    [Fact]
    public void RetryingContinuesWhereThePlayerSaved()
    {
        using var files = new ContentFiles();
        using var fight = Start(files);
        Tarv.Game.Variables.Set("gate", 5);
        Assert.True(Tarv.SaveGame.Save(SaveGameHandler.RETRY_INDEX));
        Tarv.Game.Variables.Set("gate", 6);
        ArenaFight.Kill(fight.Player);
        ArenaFight.Kill(fight.Player);
        Wait(0.4f);
        Assert.False(Tarv.Game.Running);
        Wait();
        Assert.Equal(("end", "Again?", true), (Scenes.Active.Name, Shown?.Text, Tarv.Control.Blocked));
        Choose(Retry);
        Assert.Equal(("field", 5, true), (Scenes.Active.Name, Tarv.Game.Variables.GetFloat("gate"), Tarv.Game.Variables.GetBool("retried")));
        Assert.True(Tarv.Game.Running && !Tarv.Control.Blocked && !Tarv.GUI.FocusBlocked);
    }

    [Fact]
    public void WithoutAReadableSaveThePlayerCanChooseAgainAndLeave()
    {
        using var files = new ContentFiles();
        using var fight = Start(files);
        Assert.True(Tarv.SaveGame.Save(0));
        ArenaFight.Kill(fight.Player);
        Wait();
        foreach (var save in Directory.GetFiles(DataFolder.FullPath, "*.save"))
            File.WriteAllText(save, "broken");
        Choose(Retry);
        Assert.Equal(("end", "Again?"), (Scenes.Active.Name, Shown?.Text));
        Choose(Exit);
        Assert.Equal(("title", false), (Scenes.Active.Name, Tarv.Control.Blocked));
    }

    [Fact]
    public void WithoutAChoiceTheTitleSceneFollows()
    {
        using var files = new ContentFiles();
        using var fight = Start(files, showChoice: false);
        ArenaFight.Kill(fight.Player);
        Wait(5);
        Assert.Equal("title", Scenes.Active.Name);
    }

    [Fact]
    public void ASecondEventThatEndsTheGameDoesNotInterruptItsEnd()
    {
        using var files = new ContentFiles();
        using var fight = Start(files);
        for (var i = 0; i < 2; i++)
        {
            new GameEvent().With(new GameOverStep()).StartEvent(null, null);
            Wait(0.1f);
        }
        Wait();
        Assert.Equal(("end", "Again?"), (Scenes.Active.Name, Shown?.Text));
    }

    /// <summary>An event starts the fight, and would save the game right after it. It must not do so if the fight is lost.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheEventThatLedIntoALostFightDoesNotSaveTheGame(bool isGlobal)
    {
        using var files = new ContentFiles();
        using var fight = Start(files);
        Tarv.Game.Variables.Set("gate", 5);
        Assert.True(Tarv.SaveGame.Save(SaveGameHandler.AUTOSAVE_INDEX));
        Tarv.Game.Variables.Set("gate", 6);
        fight.Arena.combatant = [];
        fight.Arena.JoinOnStart(ArenaFight.Make(ArenaFight.Enemy, new Group(1)));
        EndGameAfterDefeat(fight);
        fight.Arena.WorldObject.Active = true;
        var ambush = new GameEvent { actor = [new() { type = ActorType.StartingObject }] }.With(new StartBattleStep(), new AutoSaveGameStep());
        if (isGlobal)
        {
            Tarv.GlobalEvents.data = [new("Ambush") { eventAsset = ambush.ToAsset() }];
            Tarv.GlobalEvents.CallGlobalEvent(0, fight.Arena.WorldObject);
        }
        else
            Play(fight.World.Add("Ambush"), ambush, fight.Arena.WorldObject);
        Wait(1);
        Assert.True(Tarv.Battle.InBattle);
        ArenaFight.Kill(fight.Player);
        Wait();
        Assert.Equal(("end", "Again?"), (Scenes.Active.Name, Shown?.Text));
        Assert.False(Tarv.SaveGame.Save(0));
        Assert.True(Tarv.SaveGame.Continue());
        Wait();
        Assert.Equal(5, Tarv.Game.Variables.GetFloat("gate"));
        Assert.True(Tarv.SaveGame.Save(0));
    }

    /// <summary>The player and the last enemy kill each other. The event that has started the fight would save the game with a dead hero.</summary>
    [Fact]
    public void DyingRightAfterAVictoryEndsTheGame()
    {
        using var files = new ContentFiles();
        using var fight = Start(files);
        OpenArena(fight);
        Play(fight.World.Add("Ambush"), new GameEvent { actor = [new() { type = ActorType.StartingObject }] }.With(
            new StartBattleStep(), new AutoSaveGameStep()), fight.Arena.WorldObject);
        Wait(1);
        ArenaFight.Kill(fight.Enemies.Single(), by: fight.Player);
        ArenaFight.Kill(fight.Player);
        Wait();
        Assert.Equal((BattleOutcome.Victory, "end", "Again?"), (fight.Arena.Outcome, Scenes.Active.Name, Shown?.Text));
        Assert.False(Tarv.SaveGame.HasContinue());
    }

    /// <summary>The hero and the last enemy strike each other down, and a companion survives, who can revive the hero.</summary>
    [Fact]
    public void TheGameContinuesIfOnlyTheLeaderFallsInAVictory()
    {
        using var files = new ContentFiles();
        using var fight = Start(files, leaderDecides: true);
        ArenaFight.Make(ArenaFight.Enemy, fight.Player.Group);
        var enemy = fight.Begin()[0];
        Wait(1);
        ArenaFight.Kill(enemy, by: fight.Player);
        ArenaFight.Kill(fight.Player);
        Wait();
        Assert.Equal((BattleOutcome.Victory, "field", true), (fight.Arena.Outcome, Scenes.Active.Name, Tarv.SaveGame.Save(0)));
    }

    [Fact]
    public void TheGameIsOverEvenIfTheLastMemberLeavesTheGroupByDying()
    {
        using var files = new ContentFiles();
        using var fight = Start(files);
        fight.Player.Setting.leaveOnDeath = true;
        Wait(1);
        ArenaFight.Kill(fight.Player);
        Wait();
        Assert.Equal(("end", "Again?"), (Scenes.Active.Name, Shown?.Text));
    }

    /// <summary>The event removes the winner from the group. The game continues, since somebody else may still join.</summary>
    [Fact]
    public void TheGameContinuesIfAnEventRemovesTheLastMember()
    {
        using var files = new ContentFiles();
        using var fight = Start(files);
        (fight.Arena.useDefaultEnd, fight.Arena.victoryEventAsset) = (false, new());
        fight.Arena.victoryEventAsset.SetData(new BattleEndEvent().With(new LeaveActiveGroupStep { id = ArenaFight.Hero }).GetData().GetDataFile("event", false));
        var enemy = fight.Begin()[0];
        Wait(1);
        ArenaFight.Kill(enemy, by: fight.Player);
        Wait();
        Assert.Equal((BattleOutcome.Victory, false, "field", 0), (fight.Arena.Outcome, Tarv.Battle.InBattle, Scenes.Active.Name, Tarv.Game.ActiveGroup.Size));
    }

    /// <summary>The hero leaves with one friend dead and another alive, who fights or waits in the reserve. The living one becomes the player.</summary>
    [Theory]
    [InlineData(3), InlineData(2)]
    public void ALivingMemberBecomesThePlayerInsteadOfADeadOne(int battleGroupSize)
    {
        using var files = new ContentFiles();
        using var fight = Start(files);
        Tarv.Battle.PlayerMaxBattleGroupSize = battleGroupSize;
        var group = fight.Player.Group;
        ArenaFight.Kill(ArenaFight.Make(ArenaFight.Enemy, group));
        var living = ArenaFight.Make(ArenaFight.Enemy, group);
        group.Leave(fight.Player, destroyObject: true);
        Assert.Equal((living, true, living.SpawnedObject), (group.FieldLeader, group.IsBattleMember(living), Tarv.Control.ControlledPlayer));
    }

    /// <summary>The event that has started the fight can let the hero wake up in an inn, for example. Until then, the game can't be saved.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void AfterALostFightTheEventsDecideHowTheGameGoesOn(bool revives)
    {
        using var files = new ContentFiles();
        using var fight = Start(files);
        OpenArena(fight);
        Play(fight.World.Add("Ambush"), new GameEvent { actor = [new() { type = ActorType.StartingObject }, new() { type = ActorType.Player }] }.With(
            new StartBattleStep(), new WaitStep { time = new(1) }, new RegenerateStep { usedObject = new(1), reviveDead = revives }), fight.Arena.WorldObject);
        Wait(1);
        ArenaFight.Kill(fight.Player);
        Wait(0.5f);
        Assert.Equal((BattleOutcome.Defeat, false), (fight.Arena.Outcome, Tarv.SaveGame.Save(0)));
        Wait(5);
        Assert.Equal(("field", true, !revives), (Scenes.Active.Name, Tarv.Game.Running, fight.Player.Dead));
        Assert.Equal(revives, Tarv.SaveGame.Save(0));
    }

    /// <summary>
    /// The player dies one frame after the event has taken all their health. Meanwhile, the event's next step would save the game.
    /// </summary>
    [Fact]
    public void AnEventThatKillsThePlayerDoesNotSaveTheGame()
    {
        using var files = new ContentFiles();
        using var fight = Start(files);
        fight.World.Add("Pit").AddEvent(new GameEvent { actor = [new() { type = ActorType.Player }] }.With(
            new ChangeStatusValueStep { usedObject = new(0), statusValueID = ArenaFight.Health, op = SimpleOperator.Sub, value = new(500) },
            new AutoSaveGameStep()), EventStartType.Autostart);
        Wait();
        Assert.Equal(("end", false), (Scenes.Active.Name, Tarv.SaveGame.HasContinue()));
    }

    /// <summary>The player could only continue the saved game as a dead man.</summary>
    [Fact]
    public void AnEventThatLeavesOnlyDeadMembersDoesNotSaveTheGame()
    {
        using var files = new ContentFiles();
        using var fight = Start(files);
        ArenaFight.Kill(ArenaFight.Make(ArenaFight.Enemy, Tarv.Game.ActiveGroup));
        var place = fight.World.Add("Farewell").AddEvent(new GameEvent().With(new LeaveActiveGroupStep { id = ArenaFight.Hero }, new AutoSaveGameStep()));
        Wait(0.5f);
        place.StartEvent(null);
        Wait(1);
        Assert.False(Tarv.SaveGame.HasContinue());
    }

    [Fact]
    public void TheGameCannotBeSavedWhileThePlayerIsDying()
    {
        using var files = new ContentFiles();
        using var fight = Start(files);
        (fight.Player.Setting.animateDeath, fight.Player.Setting.deathEvent) = (true, [new() { evt = Duel.Shown(1), field = true }]);
        ArenaFight.Kill(fight.Player);
        Wait(0.5f);
        Assert.Equal((true, false), (Tarv.Game.Running, Tarv.SaveGame.Save(0)));
        Wait();
        Assert.False(Tarv.Game.Running);
    }

    /// <summary>The dead hero is left alone in the battle group. The game goes on, since the player can call the companion back.</summary>
    [Fact]
    public void TheGameCanBeSavedAfterTheLastLivingMemberWasSentAway()
    {
        using var files = new ContentFiles();
        using var fight = Start(files);
        var group = Tarv.Game.ActiveGroup;
        var companion = ArenaFight.Make(ArenaFight.Enemy, group);
        ArenaFight.Kill(fight.Player);
        Wait();
        group.LeaveBattle(companion, destroyObject: true);
        Wait();
        Assert.Equal((true, true), (Tarv.Game.Running, Tarv.SaveGame.Save(0)));
        Assert.True(Tarv.SaveGame.Load(0));
        Wait();
        Assert.Equal([true, false], Tarv.Game.ActiveGroup.GetGroup().ConvertAll(static member => member.Dead));
    }

    /// <summary>The hero has a hired companion. A saved game with a dead hero would go on without anybody who could revive him.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void IfTheLeadersDeathIsEnoughTheGameEndsAlthoughACompanionLives(bool inBattle)
    {
        using var files = new ContentFiles();
        using var fight = Start(files, leaderDecides: true);
        ArenaFight.Make(ArenaFight.Enemy, fight.Player.Group).Spawn(new(1, 0, 0));
        (fight.Player.Setting.animateDeath, fight.Player.Setting.deathEvent) = (true, [new() { evt = Duel.Shown(1), field = true }]);
        if (inBattle)
        {
            EndGameAfterDefeat(fight);
            fight.Begin();
        }
        Wait(0.5f);
        Assert.True(Tarv.SaveGame.Save(0));
        ArenaFight.Kill(fight.Player);
        for (var i = 0; i < 60 && Tarv.Game.Running; i++)
        {
            Assert.False(Tarv.SaveGame.Save(0));
            Wait(0.05f);
        }
        Wait();
        Assert.Equal(("end", "Again?"), (Scenes.Active.Name, Shown?.Text));
    }

    /// <summary>The death takes a second to be shown. Meanwhile, the player leaves the area, on foot or for another scene.</summary>
    [Theory]
    [InlineData(false, false), InlineData(true, false), InlineData(true, true)]
    public void ThePlayerWhoLeavesARealTimeAreaWhileDyingLosesTheGame(bool changesScene, bool leaderDecides)
    {
        using var files = new ContentFiles();
        using var fight = Start(files, leaderDecides: leaderDecides);
        (fight.Player.Setting.animateDeath, fight.Player.Setting.deathEvent) = (true, [new() { evt = Duel.Shown(1), field = true }]);
        var area = fight.World.Add("Area").Add<RealTimeBattleArea>();
        Wait(0.5f);
        Assert.True(Tarv.Battle.IsRealTimeArea);
        ArenaFight.Kill(fight.Player);
        Wait(0.1f);
        if (changesScene)
        {
            var stairs = fight.World.Add("Stairs").Add<SceneChanger>();
            stairs.target = [new("town", -1)];
            stairs.StartEvent(null);
        }
        else
            area.WorldObject.Active = false;
        Wait(5);
        Assert.Equal("end", Scenes.Active.Name);
    }

    /// <summary>After loading, an enemy beside the player begins to fight before the area has noticed the player.</summary>
    [Fact]
    public void ThePlayerWhoDiesInAnAreaLosesTheGameEvenIfTheFightHasBegunBefore()
    {
        using var files = new ContentFiles();
        using var fight = Start(files);
        var enemy = ArenaFight.Make(ArenaFight.Enemy, new Group(1) { BattleType = BattleSystemType.RealTime });
        enemy.Spawn(new(2, 0, 0));
        BattleComponent.CreateBattle([enemy])!.StartEvent((IEventStarter?)null);
        fight.World.Add("Area").Add<RealTimeBattleArea>();
        Wait(0.5f);
        Assert.True(Tarv.Battle.IsBattleRunning && Tarv.Battle.BattleArena.IsAlive());
        ArenaFight.Kill(fight.Player);
        Wait();
        Assert.Equal("end", Scenes.Active.Name);
    }

    /// <summary>The hero only walks through the field and lets friends fight, but has none at the moment.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void TheGameIsOverIfTheOnlyMemberDiesOutsideTheBattleGroup(bool leaderDecides)
    {
        using var files = new ContentFiles();
        using var fight = Start(files, leaderDecides: leaderDecides);
        (fight.Player.Setting.animateDeath, fight.Player.Setting.deathEvent) = (true, [new() { evt = Duel.Shown(1), field = true }]);
        fight.Player.Group.HideMember(fight.Player);
        ArenaFight.Kill(fight.Player);
        Wait(0.5f);
        Assert.False(Tarv.SaveGame.Save(0));
        Wait();
        Assert.Equal("end", Scenes.Active.Name);
    }

    /// <summary>
    /// The leader's death has lost the battle. The event goes on for a long time, while the player walks on with a companion or with another group.
    /// </summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void TheGameIsOverIfTheSurvivorsOfADefeatDieLater(bool areAnotherGroup)
    {
        using var files = new ContentFiles();
        using var fight = Start(files);
        Tarv.BattleSystem.realTime.defeatPlayerDead = true;
        var survivor = ArenaFight.Make(ArenaFight.Enemy, Tarv.Game.PlayerHandler.GetGroup(areAnotherGroup ? 1 : 0));
        OpenArena(fight);
        Play(fight.World.Add("Ambush"), new GameEvent { actor = [new() { type = ActorType.StartingObject }] }.With(
            new StartBattleStep(), new ChangeActiveGroupStep { id = areAnotherGroup ? 1 : 0 }, new WaitStep { time = new(100) }), fight.Arena.WorldObject);
        Wait(1);
        ArenaFight.Kill(fight.Player);
        Wait(4);
        Assert.Equal("field", Scenes.Active.Name);
        ArenaFight.Kill(survivor);
        Wait();
        Assert.Equal("end", Scenes.Active.Name);
    }

    /// <summary>The companion has survived a lost battle, and is then replaced by an event that goes on for a long time.</summary>
    [Fact]
    public void TheGameIsOverIfTheSuccessorOfASurvivorDies()
    {
        using var files = new ContentFiles();
        using var fight = Start(files);
        Tarv.BattleSystem.realTime.defeatPlayerDead = true;
        ArenaFight.Make(ArenaFight.Enemy, fight.Player.Group);
        fight.Begin();
        ArenaFight.Kill(fight.Player);
        Wait();
        Play(fight.World.Add("Farewell"), new GameEvent().With(
            new LeaveActiveGroupStep { id = ArenaFight.Enemy }, new JoinActiveGroupStep { id = ArenaFight.Enemy }, new WaitStep { time = new(100) }), null);
        Wait(1);
        ArenaFight.Kill(fight.Player.Group.GetFirstAlive()!);
        Wait();
        Assert.Equal("end", Scenes.Active.Name);
    }
}
