/*
 * Plays the "Village" game with simulated keys and mouse, and checks what the player would notice.
 * The table of lines pairs a change that takes a setting back with a check, and one theory runs
 * each check with the setting and again without it. The other tests play longer stretches. The
 * methods at the end are small deeds joined by &&, so a chain reads as a script and stops at its
 * first false. They work on the running game through Tarv and World.Current, so they may only be
 * called inside Play or GameWindow.Start.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Halden;
using Halden.Desktop;
using TarvFramework.Events.Steps;
using TarvFramework.Menu.Parts;
using TarvFramework.Tests.Menus;
using TarvFramework.UI;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Plays the example that shows what a usual game sets.</summary>
public class UsualGameTests
{
    /// <summary>
    /// Health is a place in a combatant's Status, Herb the ID of an item. Both depend on the order
    /// of the project's data.
    /// </summary>
    private const int Health = 1, Herb = 0;

    /// <summary>
    /// What each line of the program is good for: a change that takes the line back, and a check that succeeds only with the line.
    /// </summary>
    private static readonly Dictionary<string, (Action TakeBack, Func<bool> Works)> lines = new()
    {
        ["The camera keeps its direction"] = (
            () => Tarv.GameControls.cameraControl = Default<GameControlsSettings>().cameraControl,
            () => Begin() && Hold(Key.A, 2) && MathF.Abs(Place.Z + 17) < 1),
        ["The camera ignores people behind the player"] = (
            () => Tarv.GameControls.cameraControl.collisionCamera.layerMask = new CollisionCameraSettings().layerMask,
            () => Begin() && StandBehind() && !IsCameraMoved),
        ["The player stops when the key is released"] = (
            () => Tarv.GameControls.playerControl.speedSmoothing = new PlayerControlSettings().speedSmoothing,
            () => Begin() && Hold(Key.D, 0.5f) && Place is var place && Wait(1) && Vector3.Distance(Place, place) < 0.1f),
        ["The fallen don't glide on"] = (
            () => Tarv.GameControls.playerControl.moveDead = new PlayerControlSettings().moveDead,
            () => EnterCamp() && FallWhileWalking() && Place is var place && Wait(1) && Vector3.Distance(Place, place) < 0.1f),
        ["The player's feet don't slide"] = (
            () => Tarv.Combatants.Get(0).moveSettings = new(),
            () => Begin() && Place is var place && Hold(Key.W, 1) && Vector3.Distance(Place, place) < 5),
        ["Menus notice quick presses"] = (
            () => Tarv.GameControls.cursorTimeout = Default<GameControlsSettings>().cursorTimeout,
            () => Wait(2) && Press(Key.Down, Key.Down) && Shows("New Game Load Game! [Exit]")),
        ["A key that is held for walking chooses nothing in a menu"] = (
            () => Tarv.GameControls.menuControls = new(),
            () => Begin() && GoTo(1.5f, -12.8f) && OpenWhileWalking() && Shows("[Save] Load! Cancel")),
        ["The player can walk with letter keys"] = (
            () => Tarv.InputKeys.data = Default<InputKeysSettings>().data,
            () => Begin() && Hold(Key.W, 0.5f) && Place.Z > -16),
        ["The player uses the nearest thing"] = (
            () => Tarv.Combatants.Get(0).prefab!.InChildren<InteractionController>(true)!.interactWithNearest = false,
            () => Begin() && JoinStoneAndMerchant() && Press(Key.Return) && Wait(0.5f) && Shows("[Buy] Sell Exit")),
        ["The player can try again"] = (
            () => Tarv.GameSettings.gameOver.showChoice = Default<GameSettings>().gameOver.showChoice,
            () => Lose() && Wait(2) && Shows("Game over: [Retry] Load! Exit") && Press(Key.Return) && Wait(3) && Tarv.Control.InBattle && !Rin.Dead && Win()),
        ["The player can try again without having saved"] = (
            () => Fight.startEvent = null,
            () => Lose() && Wait(2) && Shows("Game over: [Retry] Load! Exit")),
        ["A death outside fights ends the game"] = (
            () => Tarv.GameSettings.gameOver.fieldAuto = Default<GameSettings>().gameOver.fieldAuto,
            () => Begin() && Fall(Rin, Ken) && Tarv.Game.IsOver),
        ["A defeat ends the game"] = (
            () => Fight.defeatEvent = Default<BattleSystemSettings>().turnBased.defeatEvent,
            () => Lose() && Tarv.Game.IsOver),
        ["The player stands still while choosing"] = (
            () => Fight.playerControl = Default<BattleSystemSettings>().turnBased.playerControl,
            () => Meet() && Place is var place && Hold(Key.S, 0.5f) && Vector3.Distance(Place, place) < 0.1f),
        ["The player joins the line of fighters"] = (
            () => Fight.startEvent = Default<BattleSystemSettings>().turnBased.startEvent,
            () => Meet() && MathF.Abs(Place.X + 1.2f) < 0.1f),
        ["The fighters stand apart"] = (
            () => (Tarv.BattleSpots.playerSpot, Tarv.BattleSpots.enemySpot) = (Default<BattleSpotsSettings>().playerSpot, Default<BattleSpotsSettings>().enemySpot),
            () => Meet() && Vector3.Distance(Place, Robber!.SpawnedObject!.Transform.Position) > 2),
        ["The robber looks at the friends"] = (
            () => Fight.startEvent!.SetData(new BattleStartEvent { startIndex = 0, step = StepOrder.InOrder(new SpawnCombatantsStep(), new PlaceAtSpotsStep()) }),
            () => Meet() && Robber!.SpawnedObject!.Transform.Forward.Z < -0.9f),
        ["The player commands everybody"] = (
            () => Tarv.Combatants.Get(1).aiControlled = new CombatantSetting().aiControlled,
            () => Meet() && Press(Key.Return, Key.Return) && Wait(0.5f) && Fight.SelectingCombatant == Ken),
        ["A victory brings something, and the friend goes"] = (
            () => Fight.victoryEvent = Default<BattleSystemSettings>().turnBased.victoryEvent,
            () => Meet() && Win() && Rin.Inventory.GetItem(Herb)!.Quantity == 3 && !Ken.SpawnedObject.IsAlive()),
        ["The fallen live again after a victory"] = (
            () => Fight.bonuses.reviveAfterBattle = new BattleBonuses().reviveAfterBattle,
            () => Meet() && Fall(Ken) && Win() && !Ken.Dead),
        ["Nobody follows after a flight"] = (
            () => Fight.escapeEvent = Default<BattleSystemSettings>().turnBased.escapeEvent,
            () => Flee() && !Tarv.Control.InBattle && Robber == null),
        ["Equal things are one line"] = (
            () => Tarv.InventorySettings.itemAddType = Default<InventorySettings>().itemAddType,
            () => Begin() && Rin.Inventory.GetItem(Herb)!.Quantity == 2),
        ["Nobody eats a herb in full health"] = (
            () => Tarv.Items.Get(Herb).useRequirements = new Item().useRequirements,
            () => Meet() && Shows("[Cut] Herb! Escape Fire")),
        ["The title has a menu"] = (
            () => Tarv.MainMenu.autoCall = Default<MainMenuSettings>().autoCall,
            () => Wait(2) && Shows("[New Game] Load Game! Exit")),
        ["The title appears after a game"] = (
            () => Tarv.MainMenu.mainMenuScene = Default<MainMenuSettings>().mainMenuScene,
            () => Begin() && Leave() && Shows("[New Game] Load Game! Exit")),
        ["A game begins in the village"] = (
            () => Tarv.MainMenu.newGameScene = Default<MainMenuSettings>().newGameScene,
            () => Begin() && Scenes.Active.Name == "Village"),
        ["A game begins with the friends"] = (
            () => Tarv.MainMenu.setStartGroup = Default<MainMenuSettings>().setStartGroup,
            () => Begin() && Tarv.Game.ActiveGroup.GetGroup().Count == 2),
        ["The title offers to continue"] = (
            () => Tarv.MainMenu.menu.showContinue = new MainMenuChoice().showContinue,
            () => Begin() && Tarv.SaveGame.Save(0) && Leave() && Shows("[Continue] New Game Load Game Exit")),
        ["The title begins with a button that works"] = (
            () => Tarv.MainMenu.menu.hideContinue = new MainMenuChoice().hideContinue,
            () => Wait(2) && Shows("[New Game] Load Game! Exit")),
        ["The player is asked before a saved game is replaced"] = (
            () => Tarv.SaveGameMenu.saveMenu.qMessage = new SaveGameChoice().qMessage,
            () => SaveAtTheStone() && ChooseFileToSave() && Shows("Replace File 1?:")),
        ["The player can tell the saved games apart"] = (
            () => Tarv.SaveGameMenu.fileInfo = Default<SaveGameMenuSettings>().fileInfo,
            () => SaveAtTheStone() && OpenStone() && Press(Key.Return) && Wait(0.5f) && PlayedMenu.Shown.StartsWith("[File 1: 0:00:")),
        ["The stone's menu closes after saving"] = (
            () => Tarv.SaveGameMenu.savePoint.closeAfterSave = new SavePointChoice().closeAfterSave,
            () => SaveAtTheStone()),
        ["No empty box appears after saving"] = (
            () => Tarv.SaveGameMenu.saveMenu.useInfo = new SaveGameChoice().useInfo,
            () => SaveAtTheStone()),
        ["The player is told if the game can't be saved"] = (
            () => Tarv.SaveGameMenu.saveMenu.failMessage = new SaveGameChoice().failMessage,
            () => RefuseFiles() && !SaveAtTheStone() && Shows("The game can't be saved: the disk is full, or its folder can't be written.:")),
        ["Nothing asks the player before loading"] = (
            () => Tarv.SaveGameMenu.loadMenu.useQuestion = new LoadGameChoice().useQuestion,
            () => SaveAtTheStone() && LoadAtTheStone()),
        ["No empty box appears before loading"] = (
            () => Tarv.SaveGameMenu.loadMenu.useInfo = new LoadGameChoice().useInfo,
            () => SaveAtTheStone() && LoadAtTheStone()),
        ["The player sees everybody's health"] = (
            () => Array.ForEach(Tarv.HUDs.data, static hud => ((CombatantHUDSetting)hud.settings).gameState = new CombatantHUDSetting().gameState),
            () => Begin() && Tarv.GUI.AnyHUD),
        ["The player strikes with a key"] = (
            () => Tarv.Combatants.Get(0).controlMap = [],
            () => Raid() && Press(Key.Return) && Wait(1) && ThiefHealth < 60),
        ["No menu asks for the target of a blow"] = (
            () => Tarv.ControlMaps.Get(0).controlKey[0].useAutoTarget = false,
            () => Raid() && Press(Key.Return) && Wait(1) && ThiefHealth < 60),
        ["The player looks at the thief while striking"] = (
            () => Cut.animate = false,
            () => Raid() && TurnAway() && Press(Key.Return) && Vector3.Dot(Tarv.Game.GetPlayer()!.Transform.Forward, ToNearestThief) > 0),
        ["Blows reach only those nearby"] = (
            () => Cut.targetSettings.ownUseRange = false,
            () => EnterCamp() && Press(Key.Return) && Wait(0.5f) && ThiefHealth == 60),
        ["All thieves fight even if the player leaves their camp for a moment"] = (
            () => Thief.autoStartBattles = new CombatantSetting().autoStartBattles,
            () => Raid() && GoTo(7, 59.5f) && Wait(1.5f) && GoTo(7, 57) && Wait(0.5f) && GoTo(7, 59.5f) && Wait(0.5f) && Thieves.TrueForAll(static thief => thief.Battle.InBattle)),
        ["Thieves can walk in a fight"] = (() => Tarv.BattleSystem.realTime.allowMoveAI = false, Suffers),
        ["Thieves walk"] = (() => Thief.useMoveAI = false, Suffers),
        ["Thieves pause between their blows"] = (
            () => Thief.aiTimeout = 0,
            () => Raid() && Wait(4) && !Rin.Dead && Rin.Status[Health].GetValue() > 20),
        ["Thieves run"] = (
            () => Thief.autoMoveAnimation = false,
            () => EnterCamp() && Wait(2) && Clips.Exists(static clips => clips.IsPlaying("Run"))),
        ["A blow is shown until its end"] = (
            () => Tarv.Animations.Get(0).legacy[2].setLayer = false,
            () => Raid() && Wait(0.4f) && Clips.Exists(static clips => clips.IsPlaying("Strike"))),
        ["Thieves leave something"] = (
            () => Tarv.BattleSystem.realTime.gainsCollectImmediately = false,
            () => Raid() && Press([.. Enumerable.Repeat(Key.Return, 20)]) && Wait(2) && Rin.Inventory.GetItem(Herb)!.Quantity > 2),
        ["The player sees what thieves leave"] = (
            () => Tarv.BattleSystem.realTime.collectGains = null,
            () => Raid() && Enumerable.Range(0, 50).Any(static _ =>
                Press(Key.Return) && Tarv.GUI.GetCursorOverBox(new(150, 200))?.Content is DialogueContent { Text: var text } && text.Contains("You found 1 Herb"))),
        ["The game ends when the player's only fighter has fallen"] = (
            () => Tarv.GameSettings.gameOver.autoGroupDead = true,
            () => EnterCamp() && Fall(Rin) && Shows("Game over: [Retry] Load! Exit")),
    };

    /// <summary>
    /// Only the names go to the theory, which looks up the two delegates by name. A name used twice
    /// in the table would silently replace the earlier entry, and the test of that entry would be
    /// gone.
    /// </summary>
    public static TheoryData<string> Lines => [.. lines.Keys];

    [Theory]
    [MemberData(nameof(Lines))]
    public void EachLineOfTheUsualGameIsGoodForSomething(string effect)
    {
        var (takeBack, works) = lines[effect];
        // The check has to succeed once with the line. Otherwise its failure in the second run
        // would prove nothing.
        Play(() => Assert.True(works(), "The game no longer does this."));
        Play(() =>
        {
            // The setting is taken back before the check makes its first step, so that the title,
            // the new game and the fights of this run all happen without it.
            takeBack();
            Assert.False(works(), "The game also does this without the line, so the line can go.");
        });
    }

    [Fact]
    public void TheUsualGameCanBeContinuedAtItsNextStart()
    {
        // Play empties the folder first, so the game saved here is the only one that the next two
        // starts find.
        Play(() => Assert.True(SaveAtTheStone()));
        // These starts don't go through Play, which would delete the saved game. It was saved at x
        // = 1.5, so an x above 1 shows that the player is back at the stone.
        GameWindow.Start("Village", _ => Assert.True(Wait(2) && Shows("[Continue] New Game Load Game Exit") && Press(Key.Return) && Wait(2) && Place.X > 1));
        GameWindow.Start("Village", _ =>
        {
            // With the default of this setting, the cursor begins on New Game although Continue is
            // there.
            Tarv.MainMenu.menu.selectLoad = new MainMenuChoice().selectLoad;
            Assert.True(Wait(2) && Shows("Continue [New Game] Load Game Exit"));
        });
    }

    [Fact]
    public void TheMusicFitsWhatHappens() => Play(() =>
    {
        // These are numbers of pieces of music. Inside this method, Fight hides the property of
        // the same name.
        const int Title = 0, Town = 1, Fight = 2;
        Assert.True(Wait(2) && Tarv.Music[0].IsPlaying(Title));
        Assert.True(Begin() && Tarv.Music[0].IsPlaying(Town));
        Assert.True(GoToRobber() && Tarv.Music[0].IsPlaying(Fight));
        // Both friends have to fall here. Return then chooses Retry, which leads back into the
        // same fight and must start its music again.
        Assert.True(Fall(Rin, Ken) && Press(Key.Return) && Wait(4) && Tarv.Control.InBattle && Tarv.Music[0].IsPlaying(Fight));
        Assert.True(Win() && Tarv.Music[0].IsPlaying(Town));
        // At z = 62 the player is inside the camp, at 58 on its edge, and at 50 outside, where the
        // town's music has to return.
        Assert.True(GoTo(7, 62) && Wait(0.5f) && Tarv.Music[0].IsPlaying(Fight));
        // At the camp's edge, the fight goes on.
        Assert.True(GoTo(7, 58) && Wait(0.5f) && Tarv.Battle.IsRealTimeArea && Tarv.Music[0].IsPlaying(Fight));
        Assert.True(GoTo(7, 50) && Wait(0.5f) && Tarv.Music[0].IsPlaying(Town));
        // In the camp, the fall of Rin alone ends the game, so Ken needn't fall as in the fight
        // with the robber.
        Assert.True(GoTo(7, 62) && Fall(Rin) && Press(Key.Return) && Wait(4) && Tarv.Control.InBattle && Tarv.Music[0].IsPlaying(Fight));
        Assert.True(Leave() && Tarv.Music[0].IsPlaying(Title));
    });

    [Theory]
    [InlineData(BattleSystemType.TurnBased)]
    [InlineData(BattleSystemType.ActiveTime)]
    [InlineData(BattleSystemType.Phase)]
    [InlineData(BattleSystemType.RealTime)]
    public void EachBlowHitsOnce(BattleSystemType type) => Play(() =>
    {
        // This has to be registered before Meet, because Begin loads the village. The spawners
        // then have the wanted type before a fight can start.
        Scenes.Loaded += (_, _) => World.Current.FindAll<CombatantSpawner>().ForEach(lair => lair.battleType = type);
        Assert.True(Meet());
        // The blow has several animations, each with a check for the kind of battle. If two of
        // them passed, the blow would hit twice, and if none did, not at all.
        Assert.Single(Cut.animation, static way => way.battleSystemCheck.Check());
    });

    [Fact]
    public void NobodyGlidesBackInThePoseOfHisBlow() => Play(() =>
    {
        // The first two presses choose Rin's blow and its target, the next two Ken's. After that
        // the fighters act.
        Assert.True(Meet() && Press(Key.Return, Key.Return) && Wait(0.5f) && Press(Key.Return, Key.Return));
        var rin = Rin.SpawnedObject!;
        // Wait(0.01f) makes a single step of 1/60 second, so 200 rounds watch a little more than
        // three seconds, step by step.
        for (var i = 0; i < 200; i++)
        {
            var (place, strikes) = (rin.Transform.Position, rin.Get<ClipPlayer>()!.IsPlaying("Strike"));
            Wait(0.01f);
            // The blow must be playing both before and after the step, so a step in which the
            // animation changes doesn't count. A way of 0.02 in one step is a speed of 1.2 metres
            // per second.
            Assert.False(strikes && rin.Get<ClipPlayer>()!.IsPlaying("Strike") && Vector3.Distance(rin.Transform.Position, place) > 0.02f);
        }
    });

    /// <summary>
    /// The game begins near z = -17. The condition on Z makes sure that the player really walked
    /// back before the camera is checked.
    /// </summary>
    [Fact]
    public void InvisibleWallsDontMoveTheCamera() => Play(() => Assert.True(Begin() && Hold(Key.S, 3) && Place.Z < -19 && !IsCameraMoved));

    [Fact]
    public void TheWholeGameCanBePlayedToItsEnd() => Play(() =>
    {
        Assert.True(Begin() && GoTo(1.8f, 4.6f));
        Assert.True(Press(Key.Return) && Wait(0.5f) && Shows("[Buy] Sell Exit"));
        // A new game begins with two herbs, so buying one makes three.
        Assert.True(Press(Key.Return, Key.Return, Key.Return) && Wait(0.5f) && Rin.Inventory.GetItem(Herb)!.Quantity == 3);
        // Escape leads back to the first menu, Down to Sell, and the three presses of Return sell
        // one thing. The 17 is the money left after both the purchase and the sale.
        Assert.True(Press(Key.Escape, Key.Down, Key.Return, Key.Return, Key.Return) && Rin.Inventory.GetMoney(0) == 17);
        Assert.True(Press(Key.Escape, Key.Escape) && Wait(0.5f));

        // The health is lowered first, so that the full 100 after the night can only come from the
        // rest.
        Rin.Status[Health].SetValue(10);
        GoTo(2, 25.2f);
        Assert.True(Press(Key.Return) && Wait(0.5f) && Press(Key.Down, Key.Return) && Wait(0.5f) && Shows("Beware of the thieves by the north gate!:"));
        Assert.True(Press(Key.Return) && Wait(0.5f) && Press(Key.Return) && Wait(0.5f) && Shows("Stay for the night?: [Yes] No"));
        Assert.True(Press(Key.Return) && Wait(0.5f) && Press(Key.Return) && Rin.Status[Health].GetValue() == 100);

        GoTo(9, 39);
        // A chance of 100 keeps luck out of the test.
        World.Current.Find("Upper street")!.Get<RandomBattleArea>()!.battleChance = 100;
        // The player walks north five times and south five times in turn, which keeps him in the
        // street. The limit of 40 ends the test if no fight ever begins. The level checked below
        // would then still be too low.
        for (var i = 0; i < 40 && !Tarv.Control.InBattle; i++)
            Hold(i % 10 < 5 ? Key.W : Key.S, 0.5f);
        // Wait and Win return true in any case, so the level is what decides here.
        Assert.True(Wait(1) && Win() && Rin.Level == 2);

        // After a flight the friend is gone from the scene but the giant is still there, so he can
        // be met again.
        Assert.True(MeetGiant() && Escape() && !Tarv.Control.InBattle && !Ken.SpawnedObject.IsAlive() && Enemy("The giant") != null);
        Assert.True(MeetGiant());
        // With 10 health left, the giant falls within the rounds that Win plays. His defeat leads
        // back to the title.
        Enemy("The giant")!.Status[Health].SetValue(10);
        Assert.True(Win() && Shows("[New Game] Load Game! Exit"));
    });

    [Fact]
    public void ShopsAndSavedGamesNeedOnlyTheMouse() => Play(() =>
    {
        // Click returns what is shown afterwards, and "-" means that no menu is open.
        var menu = new PlayedMenu(World.Current);
        Assert.True(Begin() && GoTo(1.6f, 3.6f) && ClickOn("Merchant", height: 1.65f));
        Assert.Equal("[Herb] Back", menu.Click("Buy"));
        Assert.Equal("[Buy] Sell Exit", menu.Click("Back"));
        Assert.Equal("-", menu.Click("Exit"));
        Assert.True(GoTo(1.5f, -12.8f) && ClickOn("Stone", height: 1));
        // The files are all empty because Play deleted the saved games of earlier runs.
        Assert.Equal("[Empty 1] Empty 2 Empty 3 Cancel", menu.Click("Save"));
        Assert.Equal("[Save] Load! Cancel", menu.Click("Cancel"));
        Assert.Equal("-", menu.Click("Cancel"));
    });

    [Fact]
    public void AnEnemyIsBackAfterAFlightAndGoneAfterHisDeath() => Play(() =>
    {
        // The robber doesn't come back while the player stays in the scene. Entering it anew
        // brings him back after a flight, but not after his death.
        Assert.True(Flee() && Robber == null);
        Assert.True(EnterByDoor() && Robber != null);
        Assert.True(GoToRobber() && Win() && Robber == null);
        Assert.True(EnterByDoor() && Robber == null);
        // Loading builds the scene from the saved game, so this shows that his death is saved too.
        Assert.True(Tarv.SaveGame.Save(0) && Tarv.SaveGame.Load(0) && Wait(3) && Robber == null);
    });

    [Fact]
    public void FightsByChanceBeginOnlyInsideTheirArea() => Play(() =>
    {
        // This place is just outside the area, to the south of it.
        Assert.True(Begin() && GoTo(9, 37));
        var street = World.Current.Find("Upper street")!.Get<RandomBattleArea>()!;
        (street.battleChance, street.minBattleDistance) = (100, 0);
        // With a chance of 100 and no minimum distance, walking inside the area would start a
        // fight. Going right and then left leads back to the same place, still outside.
        Assert.True(Hold(Key.D, 1) && Hold(Key.A, 1) && !Tarv.Control.InBattle);
        // The same settings start a fight as soon as the player walks north into the area, so the
        // quiet before wasn't due to them.
        Assert.True(Hold(Key.W, 1) && Tarv.Control.InBattle);
    });

    [Fact]
    public void AThiefAlsoAttacksOutsideTheCamp() => Play(() =>
    {
        Assert.True(Begin());
        // This spawner stands far from the camp at z = 62. It gets its place and its combatant
        // before StartEvent is called.
        var lair = World.Current.Add("Lair").Add<CombatantSpawner>();
        lair.Transform.Position = new(0, 0, -12);
        lair.combatant = [new() { factionID = 1, useGroup = false, member = new() { id = 3 } }];
        lair.StartEvent(null);
        Assert.True(Wait(0.5f) && GoTo(0, -13.5f) && Wait(1) && Tarv.Control.InBattle);
    });

    [Fact]
    public void AThirdFriendHidesNobodyInAFight() => Play(() =>
    {
        // The ref lets the next line replace the array in the group itself. Without it, only a
        // local variable would change. It must happen before Begin, which starts the game with
        // this group.
        ref var friends = ref Tarv.CombatantGroups.Get(0).member;
        friends = [.. friends, new() { id = 1 }];
        Assert.True(Meet());
        // Takes the horizontal place of each fighter on the screen, as the camera sees him.
        var columns = Tarv.Game.Combatants.GetAll().FindAll(static fighter => fighter.Battle.InBattle)
            .ConvertAll(static fighter => Camera.Main!.WorldToScreen(fighter.SpawnedObject!.Transform.Position).X);
        // Three friends and the robber.
        Assert.Equal(4, columns.Count);
        // Each column finds itself, so a single match means that nobody else is nearer than a
        // twentieth of the screen's width. On a screen 1000 pixels wide, that is 50 pixels.
        Assert.All(columns, column => Assert.Single(columns, other => MathF.Abs(column - other) < World.Current.Width / 20f));
        // The health of the friends isn't below that of the enemies.
        Assert.True(Tarv.GUIBoxes.Get(2).boxBounds.Y + 3 * ((CombatantHUDSetting)Tarv.HUDs.Get(0).settings).comOff.Y <= Tarv.GUIBoxes.Get(3).boxBounds.Y);
    });

    [Fact]
    public void TheFriendsCanMakeThingsAtABench() => Play(() =>
    {
        const int Salve = 1;
        // The place in the array is the item's ID. Salve is 1 because the new item comes right
        // after the herb.
        Tarv.Items.data = [.. Tarv.Items.data, new("Salve")];
        Tarv.CraftingRecipes.data = [new("Salve") { ingredient = [new() { id = Herb, quantity = 2 }], outcome = [new() { id = Salve }] }];
        // The recipe is given to Rin as well, next to the herbs it needs. This has to be set
        // before Begin, when the friends get their things.
        Tarv.Combatants.Get(0).itemDrop = [new() { id = Herb, quantity = 3 }, new() { type = ItemDropType.CraftingRecipe }];
        Tarv.GUIBoxes.Get(1).boxBounds = new(660, 100, 600, 250);
        // This replaces all menu screens, so the step below, which names no screen, can only call
        // this one.
        Tarv.MenuScreens.data = [new("Bench") { part = [new CraftingMenuPart { typeDisplay = MenuTypeDisplay.Merged, guiBoxID3 = 1 }] }];
        Assert.True(Begin());
        World.Current.Add("Bench").AddEvent(new GameEvent().With(new CallMenuScreenStep()), EventStartType.Autostart);
        Assert.True(Wait(0.5f) && Press(Key.Return) && Wait(0.5f) && Press(Key.Return));
        // One salve uses up two herbs, so two are left of four.
        Assert.Equal((2, 1), (Rin.Inventory.GetItem(Herb)!.Quantity, Rin.Inventory.GetItem(Salve)!.Quantity));
    });

    [Fact]
    public void AChestKeepsThePlayersThings() => Play(() =>
    {
        Tarv.MenuScreens.data = [new("Bag") { part = [new InventoryMenuPart { typeDisplay = MenuTypeDisplay.Merged, enableDrag = true, dragInactive = true }] }];
        (Tarv.InventorySettings.itemBoxCollection.receiveDrops, Tarv.InventorySettings.itemBoxCollection.guiBoxID) = (true, 1);
        Assert.True(Begin() && OpenChest() && Shows(""));
        // The herb is dragged from the bag on the left to the chest's box on the right, and Return
        // confirms it. Of two herbs, one stays with Rin.
        Assert.True(Drag(new(200, 205), new(700, 130)) && Press(Key.Return) && Rin.Inventory.GetItem(Herb)!.Quantity == 1);
        // The second call of OpenChest makes a new chest with the same box ID. It shows the herb
        // because the contents belong to that ID and were saved with the game.
        Assert.True(Tarv.SaveGame.Save(0) && Tarv.SaveGame.Load(0) && Wait(3) && OpenChest() && Shows("[Herb]"));

        static bool OpenChest()
        {
            var chest = World.Current.Add("Chest").Add<ItemCollector>();
            (chest.collectionType, chest.item, chest.boxID) = (CollectionType.Box, [], "Chest");
            // Without waiting, the event goes on while the bag is open, so bag and chest are on
            // the screen together.
            chest.startGameEvent = new GameEvent().With(new CallMenuScreenStep { wait = false }).ToAsset();
            chest.StartEvent(null);
            return Wait(1);
        }
    });

    /// <summary>
    /// Starts a new game window without any saved games and performs the deeds in it.
    /// </summary>
    private static void Play(Action deeds)
    {
        // A saved game left by an earlier run would put Continue in front of New Game, and Begin
        // would then choose the wrong button.
        if (Directory.Exists(Folder))
            Directory.Delete(Folder, recursive: true);
        GameWindow.Start("Village", _ => deeds());
    }

    /// <summary>
    /// This has to be the folder in which the game saves. Otherwise Play would clear nothing.
    /// </summary>
    private static string Folder => Path.Combine(GameWindow.Folder, "The village");

    /// <summary>
    /// Makes a section from a project in which nothing is filled in, so it has the values that
    /// apply if the usual game sets nothing. The constructor is looked up at run time: a section
    /// without a public one that takes the asset throws here.
    /// </summary>
    private static T Default<T>() where T : CoreSettings => (T)Activator.CreateInstance(typeof(T), new ProjectBuilder().Asset)!;

    /// <summary>
    /// Both friends are looked up by their place in the group at each use. After loading, they are
    /// therefore the combatants of the loaded game, not those from before.
    /// </summary>
    private static Combatant Rin => Tarv.Game.ActiveGroup.GetGroup()[0];
    private static Combatant Ken => Tarv.Game.ActiveGroup.GetGroup()[1];

    /// <summary>The robber at the gate.</summary>
    private static Combatant? Robber => Enemy("The robber");

    /// <summary>
    /// Returns null for an enemy who has no living object in the scene, for instance after his
    /// death or the player's flight. The name has to match exactly.
    /// </summary>
    private static Combatant? Enemy(string name) =>
        Tarv.Game.Combatants.GetAll().FirstOrDefault(combatant => combatant.GetName() == name && combatant.SpawnedObject.IsAlive());

    /// <summary>
    /// Needs a player in the scene. In a chain, "Place is var place" is always true and keeps the
    /// position of that moment for a later comparison.
    /// </summary>
    private static Vector3 Place => Tarv.Game.GetPlayer()!.Transform.Position;
    private static CombatantSetting Thief => Tarv.Combatants.Get(5);
    private static List<Combatant> Thieves => Tarv.Game.Combatants.GetAll().FindAll(combatant => combatant.Setting == Thief);
    /// <summary>
    /// The sum over all thieves, which is 60 while nobody has hurt them. A blow thus shows no
    /// matter which thief it hits.
    /// </summary>
    private static int ThiefHealth => Thieves.Sum(thief => thief.Status[Health].GetValue());
    private static List<ClipPlayer> Clips => Thieves.ConvertAll(thief => thief.SpawnedObject!.AllInChildren<ClipPlayer>()[0]);
    private static ActiveAbility Cut => Tarv.Abilities.Get(0).level[0].active!;
    private static TurnBasedBattle Fight => Tarv.BattleSystem.turnBased;

    #region What the player does. Each of these methods returns true, so that a check can join them.

    /// <summary>
    /// Steps the world by 1/60 second at a time, so the result doesn't depend on the speed of the
    /// computer. The time is rounded up to whole steps: 0.01 makes one step, and 0 makes none.
    /// </summary>
    private static bool Wait(float seconds)
    {
        for (var passed = 0f; passed < seconds; passed += 1f / 60)
            World.Current.Step(1f / 60);
        return true;
    }

    private static bool Hold(Key key, float seconds)
    {
        World.Current.Press(key);
        Wait(seconds);
        World.Current.Release(key);
        // The game needs some steps with the key released, so that the next press of the same key
        // counts as a new one.
        return Wait(0.1f);
    }

    /// <summary>
    /// Puts the player there at once, on the ground, without touching anything on the way. The
    /// short wait lets the things around the new place notice him.
    /// </summary>
    private static bool GoTo(float x, float z)
    {
        Tarv.Game.GetPlayer()!.Transform.Position = new(x, 0, z);
        return Wait(0.2f);
    }

    /// <summary>
    /// The way from the player to the thief with the shortest distance. It throws if there are no
    /// thieves.
    /// </summary>
    private static Vector3 ToNearestThief =>
        Thieves.ConvertAll(static thief => thief.SpawnedObject!.Transform.Position - Place).MinBy(static way => way.Length());

    private static bool TurnAway()
    {
        // The point lies opposite the nearest thief: if he is 2 metres north, the player looks at
        // a point 2 metres south. "with" binds more tightly than the minus, so the height is
        // removed from the way only, and the player keeps looking level.
        Tarv.Game.GetPlayer()!.Transform.LookAt(Place - ToNearestThief with { Y = 0 });
        return true;
    }

    /// <summary>Drags something on the screen, between two points in pixels from the upper left.</summary>
    private static bool Drag(Vector2 start, Vector2 end)
    {
        // The pointer has to be at the start before the button goes down, and at the end before it
        // is released. PointAt waits each time, so that the game sees both places.
        PointAt(start);
        World.Current.PressMouse(0);
        PointAt(end);
        World.Current.ReleaseMouse(0);
        return Wait(0.5f);
    }

    private static bool StandBehind()
    {
        // Two metres towards negative z, which is behind a player who has just begun.
        World.Current.Find("Merchant")!.Transform.Position = Place - 2 * Vector3.UnitZ;
        return Wait(0.2f);
    }

    /// <summary>Whether something between the player and the camera brings the camera nearer.</summary>
    private static bool IsCameraMoved
    {
        get
        {
            // CheckView needs a variable for a position, but only its answer matters here.
            var place = default(Vector3);
            return Camera.Main!.WorldObject.Get<CollisionCamera>()!.CheckView(TransformHelper.GetChild("Shoulders", Tarv.Game.GetPlayer()!.Transform), ref place);
        }
    }

    /// <summary>Clicks on a person or a thing, at a height in metres above the ground.</summary>
    private static bool ClickOn(string name, float height)
    {
        // Screen positions count from the bottom, but Drag counts from the top. On a screen 720
        // pixels high, 500 becomes 220, and PointAt turns it back into 500.
        var place = Camera.Main!.WorldToScreen(World.Current.Find(name)!.Transform.Position + height * Vector3.UnitY);
        // A drag that ends where it began is a click.
        return Drag(new(place.X, World.Current.Height - place.Y), new(place.X, World.Current.Height - place.Y));
    }

    private static void PointAt(Vector2 place)
    {
        World.Current.Move(new(place.X, World.Current.Height - place.Y));
        Wait(0.1f);
    }

    /// <summary>
    /// Presses the keys one after another. Hold always returns true, so All never stops early.
    /// </summary>
    private static bool Press(params Key[] keys) => keys.All(key => Hold(key, 0.08f));

    /// <summary>Uses the stone while the player is still walking down beside it.</summary>
    private static bool OpenWhileWalking()
    {
        // Hold would release the key before Return is pressed. Here it stays down while the menu
        // opens, which is what the check is about.
        World.Current.Press(Key.S);
        _ = Wait(0.1f) && Press(Key.Return) && Wait(0.5f);
        World.Current.Release(Key.S);
        return true;
    }

    /// <summary>
    /// The whole text has to match, including the brackets around the selected button. "-" stands
    /// for no menu.
    /// </summary>
    private static bool Shows(string box) => PlayedMenu.Shown == box;

    /// <summary>
    /// The first Return takes the selected button of the title, which is New Game only if there is
    /// no saved game. The result is always true, so a failed beginning shows only in the conditions
    /// that follow.
    /// </summary>
    private static bool Begin() => Wait(2) && Press(Key.Return) && Wait(2) && Press(Key.Return, Key.Return) && Wait(0.5f);

    private static bool Leave()
    {
        Tarv.Game.LoadMainMenuScene();
        return Wait(2);
    }

    private static bool Meet() => Begin() && GoToRobber();

    /// <summary>
    /// Walks straight ahead, so the player has to stand where a game or EnterByDoor puts him.
    /// Unlike most deeds, this one is false if no fight has begun.
    /// </summary>
    private static bool GoToRobber() => Hold(Key.Up, 2) && Wait(1) && Tarv.Control.InBattle;

    /// <summary>
    /// The giant speaks first, and Return closes his words and starts the fight. The text is
    /// checked, so this fails if he is no longer there.
    /// </summary>
    private static bool MeetGiant() =>
        GoTo(7.6f, 28) && Wait(1) && Shows("This town is mine. Go home, or fight!:") && Press(Key.Return) && Wait(1) && Tarv.Control.InBattle;

    /// <summary>
    /// Loads the village again through a door made for this purpose, which puts the player at spawn
    /// point 0.
    /// </summary>
    private static bool EnterByDoor()
    {
        var door = World.Current.Add("Door").Add<SceneChanger>();
        door.target = [new("Village", spawnID: 0)];
        door.StartEvent(null);
        return Wait(3);
    }

    /// <summary>
    /// All of them fall before the next step of the world, so nobody acts in between. The eight
    /// seconds leave time for what follows a death, such as the game over menu.
    /// </summary>
    private static bool Fall(params Combatant[] friends)
    {
        foreach (var friend in friends)
            friend.Status[Health].SetValue(0, checkDeath: true);
        return Wait(8);
    }

    /// <summary>Goes to the stone first, and then to the merchant beside it, while the stone is still within reach.</summary>
    private static bool JoinStoneAndMerchant()
    {
        World.Current.Find("Merchant")!.Transform.Position = new(2.6f, 0, -16);
        // The order matters: the stone comes within reach first, so a player who doesn't prefer
        // the nearest thing would use it instead of the merchant.
        return GoTo(1.1f, -13) && GoTo(1.6f, -14.7f);
    }

    private static bool EnterCamp() => Begin() && GoTo(7, 62);

    /// <summary>Waits in the camp until the first thief strikes.</summary>
    private static bool Raid()
    {
        EnterCamp();
        // Gives up after about five seconds and still returns true. The checks that follow then
        // decide.
        for (var i = 0; i < 100 && !Thieves.Exists(static thief => thief.Battle.IsActing); i++)
            Wait(0.05f);
        return true;
    }

    private static bool FallWhileWalking()
    {
        // The key stays down after this method, so the check that follows also covers a player who
        // falls while it is held.
        World.Current.Press(Key.S);
        Wait(0.3f);
        Rin.Status[Health].SetValue(0, checkDeath: true);
        return Wait(0.2f);
    }

    /// <summary>
    /// Rin begins with 100 health, so anything less one second after the first blow means that a
    /// thief reached him.
    /// </summary>
    private static bool Suffers() => Raid() && Wait(1) && Rin.Status[Health].GetValue() < 100;

    private static bool Lose() => Meet() && Fall(Rin, Ken);

    private static bool Win()
    {
        // Return repeats the selected choice, usually the blow, once in each round. After 30
        // rounds this stops and returns true even if the fight goes on, so callers check the
        // outcome themselves.
        for (var i = 0; i < 30 && Tarv.Control.InBattle; i++)
            _ = Press(Key.Return) && Wait(1);
        return Wait(2);
    }

    private static bool Flee()
    {
        Meet();
        return Escape();
    }

    private static bool Escape()
    {
        // A chance of 100 makes the flight certain.
        Tarv.BattleSettings.escapeChance = new(100);
        // Escape is the third entry of the battle menu, after Cut and Herb, so it takes two
        // presses of Down. Both friends have to choose it, one after the other.
        return Press(Key.Down, Key.Down, Key.Return) && Wait(0.5f) && Press(Key.Down, Key.Down, Key.Return) && Wait(6);
    }

    private static bool RefuseFiles()
    {
        // A folder with this name makes saving fail, as a full or protected disk would.
        DataFolder.CreateFolder(".lock");
        return true;
    }

    /// <summary>
    /// Is true only if the question appears and no menu or box is left after the answer. It can
    /// therefore serve as a check by itself, and it is false when saving fails.
    /// </summary>
    private static bool SaveAtTheStone() =>
        Begin() && GoTo(1.5f, -12.8f) && ChooseFileToSave() && Shows("Save here?:") && Press(Key.Return) && Wait(0.5f) && Shows("-");

    /// <summary>
    /// Opens the stone's menu, takes Save and then the first file. It stops before the question is
    /// answered.
    /// </summary>
    private static bool ChooseFileToSave() => OpenStone() && Press(Key.Return) && Wait(0.5f) && Press(Key.Return) && Wait(0.5f);

    private static bool OpenStone() => Press(Key.Return) && Wait(0.5f);

    private static bool LoadAtTheStone()
    {
        // The game was saved with 100 health, so only a game that was really loaded can bring 50
        // back to 100.
        Rin.Status[Health].SetValue(50);
        return OpenStone() && Press(Key.Down, Key.Return) && Wait(0.5f) && Press(Key.Return) && Wait(3) && Tarv.Game.ActiveGroup.Leader?.Status[Health].GetValue() == 100;
    }

    #endregion
}
