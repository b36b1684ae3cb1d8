using Halden;
using Support;
using TarvFramework.Events.Steps;
using TarvFramework.Menu.Parts;
using TarvFramework.Tests.FlatGames;
using TarvFramework.UI;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>
/// Escape cancels choices and also opens the game's menu, either as the same input key or as two. A gamepad has a button for both, too.
/// </summary>
public class CancelKeyTests
{
    private const int CancelKey = 4;

    /// <summary>Gives the running game a menu, which the player can open during fights.</summary>
    private static void AddMenu(GUISystemType gui, bool isOneKey)
    {
        Tarv.MenuSettings.guiSystemType = gui;
        Tarv.GUI.Init();
        Tarv.InputKeys.data[CancelKey] = Escape();
        Tarv.InputKeys.data = [.. Tarv.InputKeys.data, Escape()];
        Tarv.MenuScreens.data =
        [
            new("Menu")
            {
                useKey = true, keyID = isOneKey ? CancelKey : Tarv.InputKeys.data.Length - 1,
                part = [new ButtonListMenuPart { item = [new() { type = MenuItemType.Close, button = new("Back") }] }],
            },
        ];

        static InputKey Escape() => new("Escape") { type = InputKeyType.HaldenInputManager, keyName = "Cancel" };
    }

    /// <summary>Presses Escape or the gamepad's button. Returns whether the game's menu is open afterwards.</summary>
    private static bool Cancel(bool isPad = false)
    {
        if (isPad)
            World.Current.Press("Cancel");
        else
            World.Current.Press(Key.Escape);
        World.Current.Step(0.02f);
        World.Current.Release("Cancel");
        World.Current.Release(Key.Escape);
        World.Current.Pass(0.5f);
        return Tarv.Menu.AnyMenu;
    }

    /// <param name="lists">How many lists the player can leave, beginning with the list of targets. In phases, the first list asks who acts next.</param>
    [Theory]
    [InlineData(BattleSystemType.RealTime, GUISystemType.LegacyGUI, true, false, 3)]
    [InlineData(BattleSystemType.RealTime, GUISystemType.NewUI, false, true, 3)]
    [InlineData(BattleSystemType.ActiveTime, GUISystemType.NewUI, true, true, 2)]
    [InlineData(BattleSystemType.ActiveTime, GUISystemType.LegacyGUI, false, false, 2)]
    [InlineData(BattleSystemType.TurnBased, GUISystemType.LegacyGUI, false, true, 2)]
    [InlineData(BattleSystemType.TurnBased, GUISystemType.NewUI, true, false, 2)]
    [InlineData(BattleSystemType.Phase, GUISystemType.LegacyGUI, true, true, 3)]
    [InlineData(BattleSystemType.Phase, GUISystemType.NewUI, false, false, 3)]
    public void ABattleMenuOpensTheGamesMenuOnlyFromItsFirstList(BattleSystemType type, GUISystemType gui, bool isOneKey, bool isPad, int lists)
    {
        using var fight = new MenuFight(fill: project => project.With<BattleSystemSettings>(section =>
        {
            section.activeTime.initialValueTime = 1;
            section.turnBased.mode = TurnBasedMode.Active;
            section.phase.activeCommand = true;
        }), type: type);
        AddMenu(gui, isOneKey);
        fight.Step(0.5f);
        if (type is BattleSystemType.RealTime or BattleSystemType.ActiveTime)
            fight.Open();
        else if (type == BattleSystemType.Phase)
            fight.Press(Key.Return);
        Assert.Equal("[All Enemies]", fight.Press(Key.Down, Key.Down, Key.Return, Key.Return));
        for (var i = 0; i < lists; i++)
            Assert.False(Cancel(isPad));
        Assert.True(Cancel(isPad));
        Assert.False(Cancel(isPad));
        // In real time, the battle menu has closed. Otherwise, the player goes on choosing.
        Assert.Equal(type == BattleSystemType.RealTime, Tarv.GUI.Focus == null);
        Assert.Empty(EngineLog.Lines);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheChoiceOfAPointLeadsBackToItsList(bool isOneKey)
    {
        using var fight = new MenuFight();
        AddMenu(GUISystemType.NewUI, isOneKey);
        // Otherwise, no menu could open during the choice.
        Tarv.Abilities.Get(MenuFight.Bomb).level[0].active!.targetSettings.targetRaycast.blockPlayerControl = false;
        fight.Open();
        Assert.Equal("-", fight.Press(Key.Down, Key.Return, Key.Return));
        Assert.Equal((false, "[Bomb] Heal"), (Cancel(), fight.List));
    }

    /// <summary>The player chooses where a bomb lands, and looks into the game's menu, which doesn't pause the game.</summary>
    [Theory]
    [InlineData(GUISystemType.LegacyGUI, true, Key.Escape), InlineData(GUISystemType.LegacyGUI, false, Key.Return)]
    [InlineData(GUISystemType.NewUI, true, Key.Return), InlineData(GUISystemType.NewUI, false, Key.Escape)]
    public void NeitherAClickNorAKeyInTheGamesMenuEndsTheChoiceOfAPoint(GUISystemType gui, bool isOneKey, Key key)
    {
        using var fight = new MenuFight();
        AddMenu(gui, isOneKey);
        fight.Open();
        fight.Press(Key.Down, Key.Return, Key.Return);
        Tarv.MenuScreens.Get(0).Show();
        fight.Step(0.5f);
        Click();
        Assert.Equal((true, true), (Tarv.Menu.AnyMenu, fight.Menus.IsSpecialTick));
        fight.Press(key);
        Assert.Equal((false, true), (Tarv.Menu.AnyMenu, fight.Menus.IsSpecialTick));
        Click();
        Assert.False(fight.Menus.IsSpecialTick);

        void Click()
        {
            fight.World.Move(new(1900, 1000));
            fight.World.PressMouse(0);
            fight.Step();
            fight.World.ReleaseMouse(0);
            fight.Step();
        }
    }

    /// <summary>The player has chosen the command to move, and can go back if its settings allow that.</summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(false, false)]
    public void TheChoiceOfACellOpensTheGamesMenuOnlyIfItCannotBeCancelled(bool isOneKey, bool canCancel)
    {
        using var field = new GridField(system => system.gridSettings.moveCommand.allowCancel = canCancel);
        AddMenu(GUISystemType.LegacyGUI, isOneKey);
        field.Fight.Begin();
        var user = field.Put(field.Fight.Player, 3, 3);
        Tarv.BattleMenus.data[0].item = [new() { type = BMItemType.GridMove, settings = new GridMoveBattleMenuItem { useActionInfo = true } }];
        user.Actions.Choose(newTurn: true, autoCallMenu: true);
        MenuFight.Press(user, Key.Return);
        Assert.Equal((!canCancel, canCancel ? "[Move]" : "-"), (Cancel(), MenuFight.ListOf(user)));
    }

    /// <summary>The menu doesn't pause the game, and an event has opened it.</summary>
    [Theory]
    [InlineData(Key.Return, false)]
    [InlineData(Key.Escape, false)]
    [InlineData(Key.Return, true)]
    public void TheKeyThatClosesTheGamesMenuOrADialogueDoesNotEndTheChoiceOfACell(Key key, bool isDialogue)
    {
        using var field = new GridField(system => (system.gridSettings.moveCommand.allowCancel, system.gridSettings.cellSelection.useInputSelection) = (true, true));
        AddMenu(GUISystemType.LegacyGUI, isOneKey: false);
        Tarv.MenuScreens.Get(0).useKey = false;
        field.Fight.Begin();
        var user = field.Put(field.Fight.Player, 3, 3);
        Tarv.BattleSystem.gridSettings.moveCommand.Start(user, null, null);
        if (isDialogue)
            MapGame.Play(user.SpawnedObject!, new ShowDialogueStep { dialogue = new() { message = ["Wait!"] } });
        else
            Tarv.MenuScreens.Get(0).Show();
        field.Fight.World.Pass(0.5f);
        Assert.NotNull(Tarv.GUI.Focus);
        MenuFight.Press(user, key);
        Assert.Null(Tarv.GUI.Focus);
        Assert.Equal((false, GridSelectionType.Move), (Tarv.Menu.AnyMenu, Tarv.BattleSystem.gridSettings.SelectionType));
    }

    /// <summary>The talk lets the player walk on, so menus aren't blocked.</summary>
    [Theory]
    [InlineData(GUISystemType.LegacyGUI, true, true)]
    [InlineData(GUISystemType.NewUI, false, true)]
    [InlineData(GUISystemType.NewUI, true, false)]
    [InlineData(GUISystemType.LegacyGUI, false, false)]
    public void AQuestionOpensTheGamesMenuOnlyIfItCannotBeCancelled(GUISystemType gui, bool isOneKey, bool canCancel)
    {
        using var world = World.Create();
        new ProjectBuilder().Start(world, starter => starter.startGame = true);
        world.Step(0.02f);
        AddMenu(gui, isOneKey);
        var question = new DialogueChoice { type = DialogueType.Choice, allowCancel = canCancel, choiceOption = [new() { content = PerLanguage.Choice("Yes") }] };
        new GameEvent { blockingEvent = false }.With(new ShowDialogueStep { dialogue = question }).StartEvent(null, null);
        world.Pass(0.5f);
        Assert.Equal((!canCancel, !canCancel), (Cancel(), Tarv.GUI.Focus != null));
    }
}
