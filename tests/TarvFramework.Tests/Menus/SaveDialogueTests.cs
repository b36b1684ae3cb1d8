/*
 * Follows saving and loading through their boxes: the choice at the save point, the list of slots,
 * the question and the notice. Start builds the project, begins a game in the scene "field" and
 * returns a new save point, which a test opens with Interact. Press sends keys and returns the
 * text then in focus, so a chain of assertions reads as the path through the boxes. Start also
 * assigns the world that Dispose ends, so a test has to call it.
 */
using System;
using Halden;
using Xunit;

namespace TarvFramework.Tests.Menus;

/// <summary>Tests saving and loading at a save point with the keyboard.</summary>
public sealed class SaveDialogueTests : IDisposable
{
    private readonly ContentFiles files = new ContentFiles().With("field.scene", """{ "objects": [] }""");
    private World world = null!;

    public void Dispose()
    {
        // The world goes first, because it was opened from these files.
        world.Dispose();
        files.Dispose();
    }

    private SavePoint Start(Action<SaveGameMenuSettings>? fill = null, Action<ProjectBuilder>? more = null)
    {
        world = files.Open();
        var project = new ProjectBuilder()
            .With<SaveGameMenuSettings>(menu =>
            {
                (menu.saveSceneName, menu.saveSlots) = ("field", 2);
                menu.savePoint.message = ["point"];
                menu.saveMenu.message = ["save"];
                menu.loadMenu.message = ["load"];
                (menu.saveMenu.qMessage, menu.saveMenu.iMessage) = (["save %?"], ["saved %"]);
                (menu.loadMenu.qMessage, menu.loadMenu.iMessage) = (["load %?"], ["loaded %"]);
                // Runs after the defaults above, so a test can replace any of them.
                fill?.Invoke(menu);
            });
        more?.Invoke(project);
        project.Start(world);
        Scenes.Load("field");
        Pass();
        // A game must be running before it can be saved, hence the new game before the save point
        // is added.
        Tarv.Game.NewGame(false);
        Pass();
        var point = world.Add("Save point").Add<SavePoint>();
        point.startType = EventStartType.Interact;
        Pass();
        return point;
    }

    private static void Pass() => World.Current.Pass(1.2f);

    /// <summary>The text of the focused box.</summary>
    private static string Shown => (Tarv.GUI.Focus?.Content as DialogueContent)?.Text ?? "";

    /// <summary>
    /// Waits 1.2 seconds after each key, so that a box can close and the next one open before the
    /// next key. Without keys it just returns the current text, which some theories rely on for
    /// their first case.
    /// </summary>
    private static string Press(params Key[] keys)
    {
        foreach (var key in keys)
        {
            World.Current.Tap(key, 1.2f);
        }
        return Shown;
    }

    [Theory]
    [InlineData("slot % is full", "slot 2 is full")]
    [InlineData("", "save")]
    public void AFailedSaveIsReportedAndThePlayerIsAskedAgain(string message, string shown)
    {
        Start(menu =>
        {
            (menu.saveGameType, menu.showSPChoice) = (SaveGameType.Custom, false);
            (menu.saveMenu.failMessage, menu.saveMenu.useQuestion) = ([message], false);
        }).Interact();
        Pass();
        Assert.Equal("save", Shown);
        Assert.Equal(shown, Press(Key.Down, Key.Return));
        // A report has to be closed with one more key. An empty message shows no report, and the
        // list is back at once.
        if (message != "")
            Assert.Equal("save", Press(Key.Return));
        Press(Key.RightControl);
        Assert.True(Tarv.Control.CanInteract);
    }

    [Fact]
    public void TheMouseAnswersTheQuestionAndClosesTheNotice()
    {
        Start(menu => menu.showSPChoice = false, PlayedMenu.Boxes("Diary")).Interact();
        Pass();
        Assert.Equal("save 1?", Press(Key.Return));
        // Wraps the world to click on buttons by name. There is no using, since Dispose of the
        // test class ends that world.
        var menu = new PlayedMenu(world);
        menu.Click("Diary", "Ok");
        Pass();
        Assert.Equal("saved 1", Shown);
        menu.Click("Diary", "Ok");
        Pass();
        Assert.Equal(("", false), (Shown, Tarv.GUI.FocusBlocked));
    }

    /// <summary>If saving would overwrite a saved game, "no" is selected when the question appears.</summary>
    [Fact]
    public void OnlyAUsedSlotNeedsAnExplicitYes()
    {
        Start(menu => (menu.showSPChoice, menu.saveMenu.useChoice, menu.saveMenu.emptyMessage) = (false, true, ["new %?"])).Interact();
        Pass();
        Assert.Equal("new 1?", Press(Key.Return));
        // Slot 1 is empty, so Return confirms at once. Further down the same key lands on "no" and
        // leads back to the list, because the slot is then in use.
        Assert.Equal("saved 1", Press(Key.Return));
        Press(Key.Return);
        World.Current.Find("Save point")!.Get<SavePoint>()!.Interact();
        Pass();
        Assert.Equal("save 1?", Press(Key.Return));
        Assert.Equal("save", Press(Key.Return));
    }

    [Fact]
    public void TheNoticeOfASecondQuickSaveReplacesTheFirst()
    {
        Start();
        Tarv.SaveGame.Save(0);
        Pass();
        Tarv.SaveGame.Save(1);
        Pass();
        // Save counts slots from 0 and the texts from 1. The single Return that follows must
        // suffice, so the first notice may not wait behind the second.
        Assert.Equal("saved 2", Shown);
        Assert.Equal("", Press(Key.Return));
        Assert.False(Tarv.GUI.FocusBlocked);
    }

    [Theory]
    [InlineData("save")]
    [InlineData("save 1?", Key.Return)]
    [InlineData("saved 1", Key.Return, Key.Return)]
    public void AQuickSaveLeavesTheDialogueAsItIs(string shown, params Key[] keys)
    {
        Start();
        var asker = new Asker();
        Tarv.SaveGameMenu.saveMenu.Show(null, starter: asker);
        Pass();
        Press(keys);
        Tarv.SaveGame.Save(1);
        Pass();
        Assert.Equal((shown, 0), (Shown, asker.Ended));
        // Saving takes three presses in all, for the slot, the question and the notice. The range
        // drops those already made: after one key, two remain.
        Press([.. new[] { Key.Return, Key.Return, Key.Return }[keys.Length..]]);
        // The dialogue ends once, and both the quick save and its own save have been written.
        Assert.Equal(("", false, 1), (Shown, Tarv.GUI.FocusBlocked, asker.Ended));
        Assert.True(Tarv.SaveGame.FileExists(0) && Tarv.SaveGame.FileExists(1));
    }

    [Fact]
    public void AGameIsSavedAndLoadedAtASavePoint()
    {
        var point = Start();
        Tarv.Game.Variables.Set("gate", 1);
        point.Interact();
        Pass();
        Assert.Equal(("point", true, true), (Shown, Tarv.Control.Blocked, Tarv.GUI.FocusBlocked));
        Assert.Equal("save", Press(Key.Return));
        // The player chooses the second slot, declines, and is back at that slot.
        Assert.Equal("save 2?", Press(Key.Down, Key.Return));
        Assert.Equal("save", Press(Key.RightControl));
        // The list still has the second slot selected, so the first Return asks about it again and
        // the second confirms.
        Assert.Equal("saved 2", Press(Key.Return, Key.Return));
        Assert.Equal("point", Press(Key.Return));

        Tarv.Game.Variables.Set("gate", 2);
        Assert.Equal("load", Press(Key.Down, Key.Return));
        Assert.Equal("load 2?", Press(Key.Down, Key.Return));
        Assert.Equal("loaded 2", Press(Key.Return));
        Press(Key.Return);
        Pass();
        // The variable was 2 before loading, so 1 shows that the saved value has replaced it.
        Assert.Equal((1f, "", false, false), (Tarv.Game.Variables.GetFloat("gate"), Shown, Tarv.Control.Blocked, Tarv.Control.InMenu));
        Assert.Empty(EngineLog.Lines);
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(false, true)]
    public void LeavingASavePointReturnsControl(bool choosesFirst, bool oneBox)
    {
        var point = Start(menu => (menu.showSPChoice, menu.saveMenu.oneBox) = (choosesFirst, oneBox));
        point.Interact();
        Pass();
        // Without the first choice the dialogue begins at the list. Return asks about the slot and
        // the cancel key declines, so one more cancel is needed to leave.
        if (!choosesFirst)
            Assert.Equal("save", Press(Key.Return, Key.RightControl));
        Press(Key.RightControl);
        Assert.Equal(("", false, false), (Shown, Tarv.Control.Blocked, Tarv.Control.InMenu));
        Assert.True(point.Interact());
    }

    /// <summary>
    /// The per cent sign stands for the slot in the question and the notice, but is ordinary text
    /// in the heading of the list.
    /// </summary>
    [Fact]
    public void OnlyQuestionAndNoticeNameTheSlot()
    {
        var point = Start(menu => menu.saveMenu.message = ["100% safe"]);
        point.Interact();
        Pass();
        Assert.Equal("100% safe", Press(Key.Return));
        Assert.Equal("save 1?", Press(Key.Return));
    }

    /// <summary>If a save dialogue stayed open on the title screen, the player could overwrite a good save there.</summary>
    [Theory]
    [InlineData("point")]
    [InlineData("save", Key.Return)]
    [InlineData("save 1?", Key.Return, Key.Return)]
    [InlineData("saved 1", Key.Return, Key.Return, Key.Return)]
    [InlineData("leave?", Key.Escape)]
    public void DialoguesEndWithTheirGame(string shown, params Key[] keys)
    {
        var point = Start();
        // Escape alone marks the case of the exit question, which is opened directly instead of
        // the save point. The key is still pressed below and leaves the question as it is.
        if (keys is [Key.Escape])
        {
            Tarv.MainMenu.exitChoice.message = ["leave?"];
            Tarv.MainMenu.exitChoice.Show(backOption: null);
        }
        else
            point.Interact();
        Pass();
        Assert.Equal(shown, Press(keys));
        Tarv.Clear();
        Pass();
        Assert.Equal(("", false, false), (Shown, Tarv.GUI.FocusBlocked, Tarv.Control.InMenu));
        // A file exists only where the player had confirmed before the game ended; clearing must
        // not complete a save that was still being asked about.
        Assert.Equal(shown == "saved 1", Tarv.SaveGame.FileExists(0));
        // Shown without waiting: a leftover of the closed dialogue would keep the new question
        // from getting the focus.
        new QuestionChoice { message = ["next"] }.Show("", static _ => { });
        Assert.Equal("next", Shown);
    }

    /// <summary>
    /// Counts how often a dialogue reports its end, which tells a missing report (0) from a
    /// repeated one (2).
    /// </summary>
    private sealed class Asker : IEventStarter
    {
        public int Ended;

        public void EventEnded() => Ended++;

        public WorldObject? StarterObject => null;
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ASecondRequestDuringASaveEndsAtOnce(bool atPoint)
    {
        Start();
        var (first, second) = (new Asker(), new Asker());
        foreach (var asker in new[] { first, second })
            if (atPoint)
                Tarv.SaveGameMenu.savePoint.Show(asker);
            else
                Tarv.SaveGameMenu.saveMenu.Show(null, starter: asker);
        Pass();
        // The second request ends without showing anything, and the first goes on undisturbed
        // until the player cancels it.
        Assert.Equal((0, 1), (first.Ended, second.Ended));
        Assert.Equal("", Press(Key.RightControl));
        Assert.Equal((1, 1, false), (first.Ended, second.Ended, Tarv.Control.InMenu));
    }

    [Theory]
    [InlineData(SavePointType.AutoSave, SaveGameHandler.AUTOSAVE_INDEX)]
    [InlineData(SavePointType.RetryPoint, SaveGameHandler.RETRY_INDEX)]
    public void SomeSavePointsNeedNoDialogue(SavePointType type, int slot)
    {
        var point = Start(menu => menu.autoSaveSlots = 1);
        point.savePointType = type;
        point.variableSetter.gameVariable = [new() { key = new("reached"), type = GameVariableType.Float, floatValue = new(1) }];
        // The variable is set before the game is written: loading brings back 1, not the 2 set
        // afterwards. No time passes before the checks, so the save is complete when Interact
        // returns.
        Assert.True(point.Interact());
        Assert.Equal(("", false), (Shown, Tarv.Control.Blocked));
        Tarv.Game.Variables.Set("reached", 2);
        Assert.True(Tarv.SaveGame.Load(slot));
        Assert.Equal(1, Tarv.Game.Variables.GetFloat("reached"));
    }

    [Fact]
    public void AFailedSaveReturnsToTheList()
    {
        var point = Start(menu =>
        {
            menu.showSPChoice = false;
            menu.saveMenu.oneBox = true;
            menu.saveGameType = SaveGameType.Custom;
            // The function is found by name at run time; nameof keeps these strings in step if the
            // sample class is renamed.
            menu.className = nameof(SampleSaves);
            menu.saveFunctionName = nameof(SampleSaves.Keep);
        });
        point.Interact();
        Pass();
        // Chooses the second slot, which can't be written.
        Assert.Equal("save", Press(Key.Down, Key.Return, Key.Return));
        Assert.NotEmpty(EngineLog.Lines);
    }

    [Theory]
    [InlineData(SavePointType.AutoSave, SaveGameHandler.AUTOSAVE_INDEX)]
    [InlineData(SavePointType.RetryPoint, SaveGameHandler.RETRY_INDEX)]
    public void AutomaticSavePointsSaveAndCanVanish(SavePointType type, int slot)
    {
        var point = Start();
        (point.savePointType, point.destroyAfter) = (type, true);
        point.Interact();
        Pass();
        // With destroyAfter the point is gone after its one save, and the player has not been left
        // without control.
        Assert.Equal((true, false, false), (Tarv.SaveGame.FileExists(slot), Tarv.Control.Blocked, point.IsAlive()));
    }

    [Fact]
    public void ASavePointForOneUseStaysIfThePlayerOnlyLooked()
    {
        var point = Start(menu => menu.showSPChoice = false);
        point.destroyAfter = true;
        point.Interact();
        Pass();
        // Leaving without a save does not use up the point. After the three presses that save and
        // close the notice, it is gone.
        Press(Key.RightControl);
        Assert.True(point.IsAlive() && point.Interact());
        Pass();
        Press(Key.Return, Key.Return, Key.Return);
        Assert.Equal((true, false), (Tarv.SaveGame.FileExists(0), point.IsAlive()));
    }

    /// <summary>The save point only exists by day.</summary>
    [Fact]
    public void AVisitedSavePointStillVanishesAtNight()
    {
        var point = Start();
        point.repeatDestroy = true;
        // The condition holds while "night" is not true, so the point survives the first check.
        point.variableCondition.gameVariable = [new() { key = new("night"), type = GameVariableType.Bool, isValid = false }];
        Assert.False(point.CheckAutoDestroy());
        point.Interact();
        Pass();
        Press(Key.RightControl);
        Tarv.Game.Variables.Set("night", true);
        // repeatDestroy lets the condition be checked again later, and the visit in between must
        // not have stopped that.
        Pass();
        Assert.False(point.IsAlive());
    }
}
