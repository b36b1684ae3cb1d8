/*
 * Walks through the title menu: new game, loading, options, languages, web page and exit. The
 * constructor opens a world with two empty scenes, and Start builds the project and loads "title",
 * where autoCall opens the menu. Press sends keys and returns Shown, the focused text with the
 * index of the selected button, so "title 1" means the second button of the title menu. Starting
 * or loading a game leads to "field", and leaving it leads back.
 */
using System;
using Halden;
using Xunit;

namespace TarvFramework.Tests.Menus;

/// <summary>Tests how the player gets from the title into the game and back, with keys.</summary>
public sealed class TitleMenuTests : IDisposable
{
    private readonly ContentFiles files = new ContentFiles().With("title.scene", """{ "objects": [] }""").With("field.scene", """{ "objects": [] }""");
    private readonly World world;

    public TitleMenuTests() => world = files.Open();

    public void Dispose()
    {
        world.Dispose();
        files.Dispose();
    }

    private static MainMenuChoice Menu => Tarv.MainMenu.menu;

    private void Start(Action<MainMenuChoice>? set = null)
    {
        new ProjectBuilder()
            .With<LanguagesSettings>(section => section.data = [new("English"), new("Japanese")])
            .With<MenuSettings>(settings => settings.defaultButtons.cancelButton.button = [new("back"), new("modoru")])
            .With<DifficultiesSettings>(section => section.data = [new("easy"), new("hard")])
            .With<SaveGameMenuSettings>(menu =>
            {
                (menu.saveSceneName, menu.saveSlots, menu.autoSaveSlots) = ("field", 1, 2);
                // With questions and notices off, choosing a slot loads it with a single key.
                menu.loadMenu.message = ["load", "load"];
                (menu.loadMenu.useQuestion, menu.loadMenu.useInfo, menu.saveMenu.useInfo) = (false, false, false);
            })
            .With<MainMenuSettings>(settings =>
            {
                (settings.mainMenuScene, settings.newGameScene, settings.autoCall) = ("title", "field", true);
                settings.menu.message = ["title", "daimei"];
                (settings.menu.autoSaveMessage, settings.menu.difficultyMessage) = (["slot", "slot"], ["difficulty", "difficulty"]);
                (settings.menu.languageMessage, settings.menu.aboutMessage) = (["language", "language"], ["about", "about"]);
                // Comes last so that a test can override the defaults.
                set?.Invoke(settings.menu);
            })
            .Start(world);
        Scenes.Load("title");
        Pass();
    }

    private static void Pass() => World.Current.Pass(1.8f);

    private static string Press(params Key[] keys)
    {
        foreach (var key in keys)
        {
            World.Current.Tap(key, 1.8f);
        }
        return Shown;
    }

    /// <summary>The text of the focused box, and the index of its selected button.</summary>
    private static string Shown => Tarv.GUI.Focus?.Content is DialogueContent content ? $"{content.Text} {content.Selection}" : "";

    /// <summary>An event of the title scene can load a game without the menu, for example when the player presses a key.</summary>
    [Theory]
    [InlineData(0), InlineData(9)]
    public void NoTitleMenuOpensInAGameThatWasLoadedWithoutIt(float wait)
    {
        Start();
        // Starts a game from the title, as there must be one to save.
        Press(Key.Return);
        Assert.True(Tarv.SaveGame.Save(0));
        Tarv.MainMenu.waitTime = wait;
        Tarv.Game.LoadMainMenuScene();
        Pass();
        Assert.Equal(wait > 0 ? "" : "title 0", Shown);
        Assert.True(Tarv.SaveGame.Load(0));
        // Six waits of 1.8 seconds make 10.8, more than the longest wait time of 9. A menu still
        // waiting to open would have appeared by then.
        for (var i = 0; i < 6; i++)
            Pass();
        Assert.Equal(("field", "", false), (Scenes.Active.Name, Shown, Tarv.GUI.FocusBlocked));
    }

    [Fact]
    public void AGameIsBegunLeftAndLoaded()
    {
        Start();
        Assert.Equal(("title 0", false), (Shown, Tarv.Game.Running));
        Assert.Equal("", Press(Key.Return));
        Assert.Equal(("field", true, false), (Scenes.Active.Name, Tarv.Game.Running, Tarv.GUI.FocusBlocked));

        Tarv.Game.Variables.Set("gate", 1);
        Assert.True(Tarv.SaveGame.Save(0));
        Tarv.Game.Variables.Set("gate", 2);
        Tarv.MainMenu.exitChoice.Show(backOption: null);
        Pass();
        Assert.Equal("title 0", Press(Key.Return));
        Assert.Equal(("title", false), (Scenes.Active.Name, Tarv.Game.Running));

        Assert.StartsWith("load", Press(Key.Down, Key.Return));
        // Cancelling returns to the button that opened the list, so the next two keys reopen it
        // and load the first slot.
        Assert.Equal("title 1", Press(Key.RightControl));
        Press(Key.Return, Key.Return);
        Assert.Equal(("field", 1f, "", false), (Scenes.Active.Name, Tarv.Game.Variables.GetFloat("gate"), Shown, Tarv.Control.InMenu));
        Assert.Empty(EngineLog.Lines);
    }

    [Fact]
    public void ANewGameAsksForItsSlotAndItsDifficulty()
    {
        Start(menu =>
        {
            menu.autoSaveSelection = true;
            menu.difficultySelection = true;
            menu.showOverrideQuestion = true;
            menu.autoSaveOverrideQuestion = new() { message = ["over %?", "%"] };
        });
        // Fills the first automatic slot. The menu is shown again because the one already open was
        // built before there was a save.
        Tarv.SaveGame.Save(SaveGameHandler.AUTOSAVE_INDEX);
        Menu.Show();
        Pass();
        // The second button, which loads a game, is selected because there is something to load now.
        Assert.Equal("title 1", Shown);
        // The slot of the old game comes first, but an empty one is selected.
        Assert.Equal("slot 1", Press(Key.Up, Key.Return));
        Assert.Equal("over AUTO 1? 0", Press(Key.Up, Key.Return));
        // Declining to overwrite leads back to the slots, with the empty one selected again.
        Assert.Equal("slot 1", Press(Key.RightControl));
        Assert.Equal("difficulty 0", Press(Key.Up, Key.Return, Key.Return));
        // The last button leads back too, like the cancel key.
        Assert.Equal("title 0", Press(Key.Down, Key.Down, Key.Return));
        Assert.Equal("slot 1", Press(Key.Return));
        // The empty slot needs no question, so the keys are slot, down to "hard" and accept. Both
        // values are indices, which makes the expected slot and difficulty 1.
        Press(Key.Return, Key.Down, Key.Return);
        Assert.Equal(("field", 1, 1), (Scenes.Active.Name, Tarv.Game.AutoSaveSlot, Tarv.Game.Difficulty));
    }

    [Fact]
    public void WithoutAnEmptySlotTheLastOneIsSelected()
    {
        Start(static menu => menu.autoSaveSelection = true);
        // Automatic slots count downwards from AUTOSAVE_INDEX. Two saves fill both of those that
        // Start sets up.
        for (var slot = 0; slot < 2; slot++)
            Tarv.SaveGame.Save(SaveGameHandler.AUTOSAVE_INDEX - slot);
        Tarv.Game.AutoSaveSlot = 1;
        Assert.Equal("slot 1", Press(Key.Return));
    }

    [Fact]
    public void OptionsApplyAtOnceAndAreResetByCancelling()
    {
        Start(menu => (menu.showOptions, menu.gameOptions) = (true, [new() { type = GameOptionType.TextSpeed }]));
        // Remembered before the options open, because the left key changes the game's speed at
        // once and not just on accepting.
        var speed = Tarv.Game.TextSpeed;
        Press(Key.Down, Key.Down, Key.Return);
        Assert.IsType<ValueInputContent>(Tarv.GUI.Focus!.Content);
        Press(Key.Left);
        Assert.Equal(speed - 1, Tarv.Game.TextSpeed);
        Assert.Equal("title 2", Press(Key.RightControl));
        Assert.Equal(speed, Tarv.Game.TextSpeed);
        // Return keeps the change that the cancel key undid before.
        Assert.Equal("title 2", Press(Key.Return, Key.Left, Key.Return));
        Assert.Equal(speed - 1, Tarv.Game.TextSpeed);
    }

    [Fact]
    public void TheTitleOffersLanguagesAnAboutTextAWebPageAndAnExit()
    {
        Start(menu =>
        {
            menu.showLoad = false;
            menu.showLanguage = true;
            menu.showAbout = true;
            menu.showURL = true;
            menu.url = ["https://a.example", "https://b.example"];
        });
        var pages = "";
        // Collects the hosts in one string, so a page asked for twice would show up as a longer
        // text.
        world.PageAsked += page => pages += page.Host;
        Assert.Equal("language 0", Press(Key.Down, Key.Return));
        // Choosing the second language changes the title to "daimei" at once, and the menu stays
        // on its language button.
        Assert.Equal("daimei 1", Press(Key.Down, Key.Return));
        Assert.Equal("about 0", Press(Key.Down, Key.Return));
        Assert.Equal("daimei 2", Press(Key.Return));
        // The first two keys open a web page, which appears outside the game. The cancel key then does nothing.
        Assert.Equal("daimei 3", Press(Key.Down, Key.Return, Key.RightControl));
        // The second address is used, as Japanese is still chosen.
        Assert.Equal(("b.example", false), (pages, world.HasQuit));
        Press(Key.Down, Key.Return);
        Assert.True(world.HasQuit);
    }

    /// <summary>A save may be damaged or deleted after the title has opened.</summary>
    [Fact]
    public void IfNoGameCanBeContinuedTheTitleMenuReturns()
    {
        Start(menu => (menu.showContinue, menu.hideContinue, menu.showLoad) = (true, true, false));
        // The Continue button is hidden while there is no save, so the selection ends at index 1.
        // With a save and a newly shown menu it reaches 2.
        Assert.Equal("title 1", Press(Key.Down, Key.Down, Key.Down));
        Tarv.SaveGame.Save(0);
        Menu.Show();
        Pass();
        Assert.Equal("title 2", Press(Key.Down, Key.Down, Key.Down));
        Tarv.SaveGame.DeleteFile(0);
        // Index 0 is now the Continue button. Its file has just been deleted, so choosing it
        // starts nothing; the menu comes back without the button, which the last line confirms.
        Assert.Equal("title 0", Press(Key.Up, Key.Up, Key.Return));
        Assert.Equal("title 1", Press(Key.Down, Key.Down, Key.Down));
    }
}
