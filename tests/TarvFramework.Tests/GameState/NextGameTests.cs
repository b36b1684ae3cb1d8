using System;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Checks that everything that a game has started, such as its events, ends before the next game begins.</summary>
public sealed class NextGameTests : SavingGame
{
    private static ChangeGameVariable Count =>
        new() { key = new("count"), type = GameVariableType.Float, floatOperator = FormulaOperator.Add, floatValue = new(1) };

    private static float Counted => Tarv.Game.Variables.GetFloat("count");

    /// <summary>Adds a component that keeps raising the variable "count" by itself.</summary>
    private static void AddCounter(WorldObject thing, string kind)
    {
        thing.Active = false;
        if (kind == "change")
            (thing.Add<VariableEvent>().repeatExecution, thing.Get<VariableEvent>()!.timeBefore) = (true, 0.1f);
        else
        {
            var counting = new GameEvent { blockingEvent = true, blockPlayer = true }
                .With(new WaitStep { time = new(0.1f) }, new ChangeGameVariableStep { change = new() { gameVariable = [Count] } });
            counting.step[1].next = kind == "repeated event" ? -1 : 0;
            thing.AddEvent(counting).repeatExecution = kind == "repeated event";
        }
        thing.Active = false;
        var counter = thing.Get<BaseInteraction>()!;
        (counter.startType, counter.variableSetter.gameVariable) = (EventStartType.Autostart, [Count]);
        thing.Active = true;
    }

    [Fact]
    public void NoticesOfAnEndedGameDoNotAppearInTheNextOne()
    {
        using var world = Start();
        Play();
        GUIBox[] notices = [Tarv.GUI.CreateInfoBox("first", "", guiBoxID: 0, time: 60), Tarv.GUI.CreateInfoBox("second", "", guiBoxID: 0, time: 60)];
        foreach (var notice in notices)
            Tarv.GUI.EventNotification("news", notice);
        Wait(20);
        Assert.Equal([true, false], Array.ConvertAll(notices, static notice => notice.IsOpened));
        Tarv.Clear();
        Wait(40);
        Assert.Equal([false, false], Array.ConvertAll(notices, static notice => notice.IsOpened));
    }

    [Theory]
    [InlineData("change", false)]
    [InlineData("repeated event", false)]
    [InlineData("long event", false)]
    [InlineData("long event", true)]
    public void CountersOfAnEndedGameDoNotAffectTheLoadedOne(string kind, bool comesAlong)
    {
        using var world = Start();
        Play();
        Tarv.Game.Variables.Set("count", 10);
        Assert.True(Tarv.SaveGame.Save(0));
        var counter = world.Add("Counter");
        AddCounter(counter, kind);
        Wait(20);
        if (comesAlong)
        {
            counter.Get<EventInteraction>()!.DontDestroy();
            Go("town");
        }
        Assert.True(Counted > 11, $"The counter has only reached {Counted}.");
        Assert.True(Tarv.SaveGame.Load(0));
        Wait();
        Assert.Equal((10, true, false), (Counted, Tarv.Control.CanInteract, counter.IsAlive()));
    }

    /// <summary>
    /// A wounded enemy's life drops to 0 while another game is being loaded. The enemy must not die, since that
    /// would lower a faction's sympathy in the loaded game.
    /// </summary>
    [Fact]
    public void NobodyDiesWhileAnotherGameIsBeingLoaded()
    {
        using var world = Start(menu => menu.loadMenu.useInfo = true);
        Play();
        Assert.True(Tarv.SaveGame.Save(0));
        var enemy = Tarv.Combatants.Create(0, new Group(1))!;
        enemy.Init();
        enemy.Spawn(new(3, 0, 6));
        enemy.Battle.SetAttackedBy(Tarv.Game.ActiveGroup.Leader!);
        (enemy.Setting.sympathyChange, Tarv.StatusValues.Get(1).deathOn) = (-3, StatusValueDeathType.OnMinimum);
        var sympathy = Tarv.Game.Faction.GetSympathy(1, 0);
        Assert.True(Tarv.SaveGame.Load(0));
        enemy.Status[1].SetValue(0);
        enemy.MarkStatusBoundsCheck();
        Wait();
        Assert.Equal((false, sympathy), (enemy.Dead, Tarv.Game.Faction.GetSympathy(1, 0)));
    }

    /// <summary>A HUD's button gives the player a coin, and counts how many he has received. He clicks on it while a game is being loaded.</summary>
    [Fact]
    public void AGiftIsNotLostWhileAnotherGameIsBeingLoaded()
    {
        var gift = new GameEvent { actor = [new(ActorType.Player)] }.With(
            new AddToInventoryStep { item = [new() { type = ItemDropType.Currency }] }, new ChangeGameVariableStep { change = new() { gameVariable = [Count] } });
        using var world = Start(menu => menu.loadMenu.useInfo = true,
            project => project.With<GlobalEventsSettings>(section => section.data = [new("Gift") { eventAsset = gift.ToAsset() }]));
        Play();
        Assert.True(Tarv.SaveGame.Save(0) && Tarv.SaveGame.Load(0));
        var button = new HUDText { clickType = HUDInfoClickType.GlobalEvent };
        button.CheckClick(null, default);
        Wait();
        Tarv.GUI.Focus!.Content!.OkPressed(false);
        Wait(10);
        button.CheckClick(null, default);
        Wait();
        Assert.Equal((false, Counted), (Tarv.SaveGame.IsLoading, Tarv.Game.ActiveGroup.Leader!.Inventory.GetMoney(0)));
        button.CheckClick(null, default);
        Assert.Equal((1, 1), (Counted, Tarv.Game.ActiveGroup.Leader.Inventory.GetMoney(0)));
    }

    /// <summary>The event at the start of the player's turn is still running when he loads a game. It must not change that game.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void TheEventOfATurnEndsWithItsGame(bool isHidden)
    {
        using var world = Start(menu => menu.loadMenu.useInfo = true);
        var hero = Play();
        Assert.True(Tarv.SaveGame.Save(0));
        var counting = new GameEvent().With(new WaitStep { time = new(0.1f) }, new ChangeGameVariableStep { change = new() { gameVariable = [Count] } });
        new FactionEventSetting { playerEvent = counting.ToAsset(), allyEvent = counting.ToAsset() }.StartEvent(hero, null);
        hero.SpawnedObject!.Active = !isHidden;
        Assert.True(Tarv.SaveGame.Load(0));
        Wait();
        Assert.Equal(0, Counted);
    }

    /// <summary>The player loads a game during a change to another scene, and must arrive in the saved scene.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(45)]
    [InlineData(75)]
    public void ALoadedGameIgnoresTheSceneChangeThatWasUnderWay(int frames)
    {
        using var world = Start();
        Play();
        Assert.True(Tarv.SaveGame.Save(0));
        var gate = world.Add("Way out").Add<SceneChanger>();
        (gate.target, gate.fadeOut.time) = ([new("town", -1)], 1);
        gate.StartEvent(null);
        Wait(frames);
        Assert.True(Tarv.SaveGame.Load(0));
        Wait();
        Assert.Equal(("field", true, false), (Scenes.Active.Name, Tarv.Game.GetPlayer().IsAlive(), Tarv.Control.Blocked));
        Assert.Null(world.Find("Way out"));
    }

    /// <summary>
    /// The player leaves for the title 0 to 4 frames after a scene change has begun. The new scene must not replace the title afterwards.
    /// </summary>
    [Fact]
    public void LeavingForTheTitleCancelsASceneChange()
    {
        using var world = Start(prepare: project => project.With<MainMenuSettings>(menu => menu.mainMenuScene = "title"));
        for (var frames = 0; frames < 5; frames++)
        {
            Go("field");
            Play();
            var gate = world.Add("Way out").Add<SceneChanger>();
            (gate.target, gate.fadeOut.time) = ([new("town", -1)], 0);
            gate.StartEvent(null);
            Wait(frames);
            Tarv.Game.LoadMainMenuScene();
            Wait();
            Assert.Equal((frames, "title"), (frames, Scenes.Active.Name));
        }
    }

    /// <summary>
    /// When the player leaves the game, one event is still waiting to begin by itself, and the key for another one is pressed. Both would
    /// change the variables of the next game. Without a title scene, all games are played in the same scene.
    /// </summary>
    [Theory]
    [InlineData("title"), InlineData("")]
    public void NothingStartsBetweenTwoGames(string title)
    {
        using var world = Start(prepare: project => project
            .With<InputKeysSettings>(section => section.data = [new("Pause"), new("Ring", Key.R, Key.None, InputHandling.Hold)])
            .With<MainMenuSettings>(menu => menu.mainMenuScene = title));
        world.Press(Key.R);
        for (var game = 1; game <= 3; game++)
        {
            if (title != "")
                Go("field");
            Play();
            var counting = new GameEvent { blockingEvent = true }.With(new ChangeGameVariableStep { change = new() { gameVariable = [Count] } });
            world.Add("Bell").AddEvent(counting, EventStartType.KeyPress).keyToPress = 1;
            Wait(20);
            Assert.True(Counted > 0);
            Tarv.Control.SetEventBlock(1);
            world.Add("Introduction").AddEvent(counting, EventStartType.Autostart);
            world.Add("Exit").AddEvent(new GameEvent().With(new WaitStep { time = new(0.1f) }, new ExitGameStep()), EventStartType.Autostart);
            Wait();
            Assert.Equal(0, Counted);
        }
    }

    /// <summary>
    /// The player chooses to load a game, and a notice about it waits for an answer. Meanwhile, another scene replaces the current one.
    /// </summary>
    [Fact]
    public void ALoadSurvivesAChangeOfTheSceneInWhichItWasChosen()
    {
        using var world = Start(menu => menu.loadMenu.useInfo = true);
        Play();
        Assert.True(Tarv.SaveGame.Save(0));
        Scenes.Load("town");
        Assert.True(Tarv.SaveGame.Load(0));
        Wait();
        Assert.True(Tarv.SaveGame.IsLoading);
        Tarv.GUI.Focus!.Content!.OkPressed(false);
        Wait();
        Assert.Equal(("field", true), (Scenes.Active.Name, Tarv.Control.CanInteract));
    }

    [Fact]
    public void ALoadAbandonedForTheTitleDoesNotBlockOtherGames()
    {
        using var world = Start(menu => menu.loadMenu.useInfo = true);
        Play();
        Assert.True(Tarv.SaveGame.Save(0) && Tarv.SaveGame.Load(0));
        Wait();
        Assert.True(Tarv.SaveGame.IsLoading);
        Tarv.Game.LoadMainMenuScene();
        Wait();
        Play();
        Assert.Equal((false, true), (Tarv.SaveGame.IsLoading, Tarv.SaveGame.Save(0)));
    }

    private static bool IsDark => World.Current.FindAll<CanvasImage>().Exists(static image => image.WorldObject.Name == "Screen Fader" && image.Enabled);

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void EffectsOfEventsOnTheScreenSoundAndEnemiesEndWithTheirGame(bool loads)
    {
        using var world = Start(menu => menu.useFadeIn = false);
        Play();
        Tarv.Game.MusicVolume = 0.8f;
        Assert.True(Tarv.SaveGame.Save(0));
        Tarv.ScreenFader.FadeScreen(new(0.1f, 0, 1));
        Tarv.Game.FadeMusicVolume(0, EaseType.Linear, 5);
        Tarv.Game.SetRandomBattleFactor(0, 1000);
        world.Add("Speaker").AddEvent(new GameEvent().With(new ShowImageStep(), new ShowDialogueStep { dialogue = new() { waitClose = false } }), EventStartType.Autostart);
        Wait(20);
        Assert.True(Tarv.Game.MusicVolume < 0.8f && IsDark && Tarv.GUI.Focus != null && Tarv.GUI.GetImage(0, 0) != null);
        if (loads)
            Assert.True(Tarv.SaveGame.Load(0));
        else
            Tarv.Game.LoadMainMenuScene();
        Wait();
        Assert.Equal((0.8f, false, null, null), (Tarv.Game.MusicVolume, IsDark, Tarv.GUI.Focus, Tarv.GUI.GetImage(0, 0)));
        Assert.Equal(1, Tarv.Game.RandomBattleFactor);
    }

    [Fact]
    public void ImagesAndDialoguesOfTheTitleEndWithIt()
    {
        using var world = Start(prepare: project => project.With<MainMenuSettings>(menu => (menu.mainMenuScene, menu.newGameScene) = ("title", "field")));
        Tarv.Game.LoadMainMenuScene();
        Wait();
        world.Add("Crier").AddEvent(new GameEvent().With(new ShowImageStep(), new ShowDialogueStep { dialogue = new() { waitClose = false } }), EventStartType.Autostart);
        Wait(20);
        Assert.True(Tarv.GUI.Focus != null && Tarv.GUI.GetImage(0, 0) != null);
        Tarv.Game.NewGame(true);
        Wait();
        Assert.Equal(("field", null, null), (Scenes.Active.Name, Tarv.GUI.Focus, Tarv.GUI.GetImage(0, 0)));
    }

    [Fact]
    public void AMessageThatWasShownTwiceAndClosedOnceEndsWithItsGame()
    {
        using var world = Start();
        Play();
        Assert.True(Tarv.SaveGame.Save(0));
        var crier = world.Add("Crier").AddEvent(new GameEvent().With(new ShowDialogueStep { dialogue = new() { waitClose = false } }));
        for (var i = 0; i < 2; i++)
        {
            Wait(20);
            crier.StartEvent(null);
        }
        Wait(20);
        Tarv.GUI.Focus!.Content!.OkPressed(false);
        Wait();
        Assert.NotNull(Tarv.GUI.Focus);
        Assert.True(Tarv.SaveGame.Load(0));
        Wait();
        Assert.Null(Tarv.GUI.Focus);
    }

    [Theory]
    [InlineData(10)]
    [InlineData(90)]
    public void ALoadedGameIsNotAffectedByTheGameOverBeforeIt(int frames)
    {
        using var world = Start();
        Play();
        Tarv.GameSettings.gameOver.showChoice = true;
        Assert.True(Tarv.SaveGame.Save(0));
        Tarv.Game.GameOver();
        Wait(frames);
        Assert.Equal(frames > 50, Tarv.GUI.Focus != null);
        Assert.True(Tarv.SaveGame.Load(0));
        Wait(150);
        Assert.Equal((true, true, null, false), (Tarv.Game.Running, Tarv.Control.CanInteract, Tarv.GUI.Focus, Tarv.GUI.FocusBlocked));
    }

    /// <summary>A lost fight ends the game one frame later, and the key for pauses still works in this frame.</summary>
    [Fact]
    public void APauseInTheLastMomentDoesNotKeepAGameFromEnding()
    {
        using var world = Start();
        Play();
        Tarv.GameSettings.gameOver.showChoice = true;
        Tarv.Game.PauseGame(true, setPauseTime: true, setFreezePause: true);
        Tarv.Game.GameOver();
        Wait();
        Assert.Equal((false, 1, true), (Tarv.Game.Paused, Clock.Scale, Tarv.GUI.Focus != null));
    }

    [Fact]
    public void AGameCannotBeSavedWhileItIsLoading()
    {
        using var world = Start();
        Play();
        Assert.True(Tarv.SaveGame.Save(0) && Tarv.SaveGame.Load(0));
        Wait(5);
        Assert.False(Tarv.SaveGame.Save(0));
        Wait();
        Assert.True(Tarv.SaveGame.Save(0) && Tarv.Game.GetPlayer().IsAlive());
    }

    private sealed class LastWords : Script
    {
        public bool? HasSaved { get; private set; }

        protected override void WhenDestroyed() => HasSaved = Tarv.SaveGame.Save(0);
    }

    /// <summary>For example, an event waits for the end of a battle, and then saves the game. Closing the program ends the battle, too.</summary>
    [Fact]
    public void AGameCannotBeSavedWhileTheProgramCloses()
    {
        LastWords words;
        using (var world = Start())
        {
            Play();
            Assert.True(Tarv.SaveGame.Save(0));
            words = world.Add("Arena").Add<LastWords>();
        }
        Assert.False(words.HasSaved);
    }

    /// <summary>The event waits for the end of a battle, and then notes the victory outside the saved games. Closing the program ends the battle, too.</summary>
    [Fact]
    public void EventsDoNotContinueWhileTheProgramCloses()
    {
        using (var world = Start())
        {
            Play();
            var arena = world.Add("Arena").Add<BattleComponent>();
            arena.combatant = [new() { factionID = 1, useGroup = false, member = new() }];
            var story = world.Add("Story").AddEvent(new GameEvent { actor = [new() { type = ActorType.StartingObject }] }.With(
                new StartBattleStep(), new SetStringPreferenceStep { key = new("won"), value = new("yes") }));
            Wait();
            story.StartEvent(arena.WorldObject);
            Wait();
            Assert.True(Tarv.Battle.IsBattleRunning);
        }
        using var next = Start();
        Assert.False(Preferences.Has("won"));
    }

    /// <summary>For example, an event waits for somebody who walks, and then saves the game. If his scene ends, his walk ends too.</summary>
    [Fact]
    public void AGameCannotBeSavedWhileThePlayersSceneIsBeingDestroyed()
    {
        using var world = Start();
        Play();
        Assert.True(Tarv.SaveGame.Save(0));
        world.Add("Walker").Add<LastWords>();
        var gate = world.Add("Way out").Add<SceneChanger>();
        gate.target = [new("town", 0)];
        gate.StartEvent(null);
        Wait();
        Assert.Equal(("town", true), (Scenes.Active.Name, Tarv.Game.GetPlayer().IsAlive()));
        Assert.True(Tarv.SaveGame.Load(0));
        Wait();
        Assert.Equal(("field", true), (Scenes.Active.Name, Tarv.Game.GetPlayer().IsAlive()));
    }

    /// <summary>The title fades out for half a second. A game that was saved then would be loaded into the title.</summary>
    [Fact]
    public void ANewGameCannotBeSavedBeforeItsFirstSceneIsThere()
    {
        using var world = Start(prepare: project => project.With<MainMenuSettings>(menu => (menu.mainMenuScene, menu.newGameScene) = ("title", "field")));
        Tarv.Game.LoadMainMenuScene();
        Wait();
        Assert.True(Tarv.SaveGame.Save(1));
        Tarv.Game.NewGame(true);
        Wait(5);
        Assert.Equal((false, "Warning: The game can't be saved before its first scene has been loaded."), (Tarv.SaveGame.Save(0), $"{EngineLog.Lines[^1]}"));
        Wait();
        Assert.True(Tarv.SaveGame.Save(0));
    }

    /// <summary>The player pauses the game while its first scene fades in. The event that gives him a figure then waits.</summary>
    [Fact]
    public void ANewGameCannotBeSavedBeforeItsStartEventHasBegun()
    {
        var start = new TarvGameEvent();
        start.SetData(new GameEvent { actor = [new(ActorType.Player)] }.With(new SpawnPlayerStep()));
        using var world = Start(prepare: project => project.With<MainMenuSettings>(menu =>
            (menu.mainMenuScene, menu.newGameScene, menu.setStartGroup, menu.startEvent) = ("title", "field", true, start))
            .With<CombatantGroupsSettings>(section => section.data = [new("Heroes") { member = [new()] }]));
        Tarv.Game.NewGame(true);
        Wait(5);
        Tarv.Game.PauseGame(true);
        Wait();
        Assert.Equal((false, "Warning: The game can't be saved before its start event has begun."), (Tarv.SaveGame.Save(0), $"{EngineLog.Lines[^1]}"));
        Tarv.Game.PauseGame(false);
        Wait();
        Assert.True(Tarv.SaveGame.Save(0));
        Assert.True(Tarv.SaveGame.Load(0));
        Wait();
        Assert.True(Tarv.Game.GetPlayer().IsAlive());
    }

    /// <summary>The first scene saves the game automatically while the start event still introduces the story. It then gives the player a figure.</summary>
    [Theory]
    [InlineData(0f), InlineData(1f)]
    public void TheFirstAutomaticSaveWaitsForThePlayer(float introduction)
    {
        var start = new TarvGameEvent();
        start.SetData(new GameEvent { actor = [new(ActorType.Player)] }.With(new WaitStep { time = new(introduction) }, new SpawnPlayerStep()));
        using var world = Start(prepare: project => project.With<MainMenuSettings>(menu => (menu.setStartGroup, menu.startEvent) = (true, start))
            .With<CombatantGroupsSettings>(section => section.data = [new("Heroes") { member = [new()] }]));
        var place = world.Add("Camp");
        place.Active = false;
        var point = place.Add<SavePoint>();
        (point.savePointType, point.startType) = (SavePointType.AutoSave, EventStartType.Autostart);
        Tarv.Game.NewGame(false);
        place.Active = true;
        Wait();
        Assert.True(Tarv.SaveGame.Load(SaveGameHandler.AUTOSAVE_INDEX));
        Wait();
        Assert.True(Tarv.Game.GetPlayer().IsAlive());
    }

    /// <summary>The game has only one scene. The start event of the first game is still waiting when the player begins another one.</summary>
    [Fact]
    public void OnlyTheStartEventOfTheNewGameBegins()
    {
        var start = new TarvGameEvent();
        start.SetData(new GameEvent().With(new JoinActiveGroupStep()));
        using var world = Start(prepare: project => project.With<MainMenuSettings>(menu => menu.startEvent = start));
        Tarv.Game.NewGame(false);
        Tarv.Game.NewGame(false);
        Wait(1);
        Assert.Equal(1, Tarv.Game.ActiveGroup.Size);
    }

    /// <summary>Some games have only one scene, which is made in code. Their title menu can't load a scene for a new game.</summary>
    [Fact]
    public void WithoutItsOwnSceneANewGameIsPlayedInTheCurrentOne()
    {
        using var world = Start();
        for (var game = 1; game <= 2; game++)
        {
            Tarv.Game.NewGame(true);
            world.Add("Bell").AddEvent(new GameEvent().With(new ChangeGameVariableStep { change = new() { gameVariable = [Count] } }), EventStartType.Autostart);
            Wait();
            Assert.Equal((1, true), (Counted, Tarv.SaveGame.Save(0)));
            Tarv.Game.LoadMainMenuScene();
        }
    }

    /// <summary>The screen is still fading out for the first game when another one begins in the current scene.</summary>
    [Fact]
    public void AnAbandonedNewGameDoesNotBlockTheNextOne()
    {
        using var world = Start(prepare: project => project.With<MainMenuSettings>(menu => menu.newGameScene = "town"));
        Tarv.Game.NewGame(true);
        Wait(5);
        Tarv.Clear();
        Tarv.Game.NewGame(false);
        Wait();
        Assert.Equal(("field", true), (Scenes.Active.Name, Tarv.SaveGame.Save(0)));
    }

    [Fact]
    public void ANewGameInTheCurrentSceneHasItsEventsAndItsCamera()
    {
        var counting = new GameEvent().With(new ChangeGameVariableStep { change = new() { gameVariable = [Count] } });
        using var world = Start(prepare: project => project
            .With<GlobalEventsSettings>(section => section.data = [new("Weather") { type = GlobalEventType.Auto, timeout = 1.5f, eventAsset = counting.ToAsset() }])
            .With<GameControlsSettings>(section => section.cameraControl.type = CameraControlType.Follow));
        Tarv.MainMenu.startEvent = counting.ToAsset();
        var camera = world.Add("Camera").Add<Camera>();
        camera.WorldObject.Tag = "MainCamera";
        for (var game = 1; game <= 2; game++)
        {
            Tarv.Game.NewGame(true);
            Wait();
            Assert.Equal((2, true, true), (Counted, camera.WorldObject.Get<SmoothFollow>().IsAlive(), Tarv.Game.Running));
            Tarv.Game.LoadMainMenuScene();
        }
        Assert.Empty(EngineLog.Lines);
    }

    /// <summary>Without a title scene, the last scene of the ended game can have its own buttons, such as "Continue".</summary>
    [Fact]
    public void WithoutATitleSceneButtonsWorkBetweenTwoGames()
    {
        using var world = Start(prepare: project => project.With<MainMenuSettings>(menu => menu.newGameScene = "town"));
        Play();
        Assert.True(Tarv.SaveGame.Save(0));
        Tarv.Game.LoadMainMenuScene();
        var counter = world.Add("Counter").AddEvent(new GameEvent().With(new ChangeGameVariableStep { change = new() { gameVariable = [Count] } }), EventStartType.UI);
        Wait(5);
        counter.UIStart();
        Wait(5);
        Assert.Equal(1, Counted);
        Tarv.Game.NewGame(true);
        for (var i = 0; i < 10; i++)
        {
            counter.UIStart();
            Wait(2);
        }
        Wait();
        Assert.Equal(("town", 1), (Scenes.Active.Name, Counted));
        Tarv.Game.LoadMainMenuScene();
        var button = world.Add("Continue").AddEvent(new GameEvent().With(new ContinueStep()), EventStartType.UI);
        Wait(5);
        button.UIStart();
        Wait();
        Assert.Equal(("field", true, true), (Scenes.Active.Name, Tarv.Game.Running, Tarv.Game.GetPlayer().IsAlive()));
    }

    [Fact]
    public void AGameLoadedIntoTheCurrentSceneKeepsItsZones()
    {
        using var world = Start(menu => menu.loadSceneMode = LoadSceneMode.Additive);
        Play();
        Assert.True(Tarv.SaveGame.Save(0));
        var zone = world.Add("Zone");
        zone.Add<BoxCollider>();
        zone.Add<NoClickMove>();
        Wait(2);
        Assert.True(Tarv.SaveGame.Load(0));
        Wait();
        Assert.True(Tarv.Game.Scene.WithinNoClickMove(default));
    }
}
