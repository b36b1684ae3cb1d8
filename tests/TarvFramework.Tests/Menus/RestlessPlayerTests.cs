/*
 * Stress-tests the menus: 200 rounds of random input, after which the player must still be able to
 * leave. The seed fixes both the input and the combination of screen settings, so a failing case
 * can be repeated. A menu of buttons leads to an inventory screen and to saving, and is opened
 * again whenever the player has left it. At the end no menu, pause or focus may remain, and the
 * engine's log must be empty.
 */
using System;
using System.Linq;
using Halden;
using TarvFramework.Menu.Parts;
using TarvFramework.Tests.Gui;
using Xunit;
using static TarvFramework.Tests.Fighters;
using static TarvFramework.Tests.Menus.Friends;

namespace TarvFramework.Tests.Menus;

/// <summary>Presses random keys and clicks anywhere, even while boxes open and close.</summary>
public class RestlessPlayerTests
{
    /// <summary>
    /// Repeated keys are more likely: Return has four chances in ten and Down two, so that the
    /// player gets deep into the menus, while the cancel key has one.
    /// </summary>
    private static readonly Key[] keys = [Key.Up, Key.Down, Key.Down, Key.Left, Key.Right, Key.Return, Key.Return, Key.Return, Key.Return, Key.RightControl];

    private static readonly SubMenuAction[] actions =
        [SubMenuAction.Use, SubMenuAction.Give, SubMenuAction.Remove, SubMenuAction.Drop, SubMenuAction.LevelUp, SubMenuAction.Back];

    private static MenuScreenItem Item(MenuItemType type, bool choosesUser = false) => new() { type = type, screenID = 1, selectCom = choosesUser, button = new($"{type}") };

    /// <param name="seed">Decides the player's inputs and the settings of the screens.</param>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    public void EveryMenuCanBeLeft(int seed)
    {
        using var menu = new PlayedMenu(Start(seed % 2 == 0 ? GUISystemType.NewUI : GUISystemType.LegacyGUI));
        var (chance, world) = (new Random(seed), World.Current);
        Hurt(Ren, 60);
        Give(Kaede, Rice, 20);
        Give(Kaede, Feast, 9);
        Tarv.SaveGameMenu.saveMenu.oneBox = seed > 3;
        // Spreads the settings over the seeds: the game pauses from seed 3 on, and seed 5 alone
        // turns singleScreen off.
        foreach (var screen in Tarv.MenuScreens.data)
            (screen.pauseGame, screen.singleScreen) = (seed > 2, seed != 5);
        Tarv.MenuScreens.Get(1).part =
            [new InventoryMenuPart { typeDisplay = MenuTypeDisplay.Merged, animateUse = false, useSubMenu = true, subMenu = new() { keyID = 3, item = Array.ConvertAll(actions, SubMenuItem.Create) } }];
        BaseMenuPart[] cover = [new ButtonListMenuPart { close = seed == 6, item = [Item(MenuItemType.MenuScreen), Item(MenuItemType.MenuScreen, true), Item(MenuItemType.Save), Item(MenuItemType.Close)] }];

        for (var deed = 0; deed < 200; deed++)
        {
            if (!Tarv.Control.InMenu)
                PlayedMenu.Open(cover);
            if (chance.Next(8) == 0)
                BoxTests.Click(world, chance.Next(1600), chance.Next(500));
            var key = keys[chance.Next(keys.Length)];
            world.Press(key);
            world.Step(0.02f);
            // The key is held for a single step of 0.02 seconds. The random wait that follows can
            // be zero, so the next input may arrive while a box is still opening or closing.
            world.Release(key);
            PlayedMenu.Pass(chance.Next(14));
        }
        // The notice after saving only closes with the accept key.
        for (var i = 0; i < 16 && Tarv.Control.InMenu; i++)
            menu.Press(i % 4 == 3 && PlayedMenu.Shown == "" ? Key.Return : Key.RightControl);
        Assert.Equal((false, false, false, null), (Tarv.Control.InMenu, Tarv.GUI.FocusBlocked, Tarv.Game.Paused, PlayedMenu.Focus));
        Assert.Empty(EngineLog.Lines.Select(line => line.Text));
    }
}
