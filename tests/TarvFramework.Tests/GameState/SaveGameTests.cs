/*
 * Tests how games are saved, loaded, listed and continued, with files, preferences or functions of
 * the game's own as storage. A typical test starts a world, plays, saves, changes or damages
 * something, loads, and compares the state. Loading goes on over the following frames, so tests
 * call Wait before they look at the loaded game. Tests of a restart dispose of one world and start
 * another, which finds the files the first has written. SampleSaves keeps its text in a static
 * property, since the game calls its functions by name.
 */
using System.IO;
using System.Linq;
using System.Numerics;
using System.Text.RegularExpressions;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Stores saved games for <see cref="SaveGameTests"/>, like a game that has its own storage.</summary>
public static class SampleSaves
{
    public static string Text { get; set; } = "";
    /// <summary>
    /// Has one place for all slots: any index but 1 overwrites the text. For index 1 the exception
    /// comes before the assignment, so the earlier text survives.
    /// </summary>
    public static void Keep(int index, string data) => Text = index == 1 ? throw new IOException("Full.") : data;
    public static string Fetch(int index) => Text;
    /// <summary>
    /// Only this limits the storage to slot 0, since Fetch returns the same text for each index.
    /// The empty text from the start counts as no save.
    /// </summary>
    public static bool Has(int index) => index == 0 && Text != "";
}

public sealed class SaveGameTests : SavingGame
{
    [Fact]
    public void AfterARestartTheGameContinuesWhereItWasSaved()
    {
        // Only this world gets the format. The second one uses Start without it, so the text found
        // there must have been stored with the save.
        using (Start(menu => menu.fileInfo = PerLanguage.Content("% %t %n")))
        {
            Go("town");
            Play().Status[1].InitValue(40);
            Wait();
            // 3725.5 seconds are 1 hour, 2 minutes and 5.5 seconds, shown below as 1:02:05.
            Tarv.Game.GameTime = 3725.5f;
            Tarv.Game.Variables.Set("gate", true);
            Assert.True(Tarv.SaveGame.Save(0));
        }
        Assert.StartsWith("<savegame0", File.ReadAllText(FileOf(0)));

        using var world = Start();
        Assert.Equal("1 1:02:05 Hero", Tarv.SaveGame.GetFileInfo(0).Text);
        Assert.True(Tarv.SaveGame.HasContinue());
        Assert.True(Tarv.SaveGame.Continue());
        Wait();
        var hero = Tarv.Game.ActiveGroup.Leader!;
        Assert.Equal(("town", true, false), (Scenes.Active.Name, Tarv.Game.Running, Tarv.SaveGame.IsLoading));
        Assert.Equal(new Vector3(3, 1, 4), hero.SpawnedObject!.Transform.Position);
        Assert.Equal(90, hero.SpawnedObject.Transform.EulerAngles.Y, 3);
        Assert.Equal((40, true), (hero.Status[1].GetValue(), Tarv.Game.Variables.GetBool("gate")));
        Assert.InRange(Tarv.Game.GameTime, 3725.5f, 3729);
        Assert.Empty(EngineLog.Lines);
    }

    /// <summary>The game is saved while an event shows the hero from close up. No camera control would ever change the field of view back.</summary>
    [Theory]
    [InlineData(true, 60), InlineData(false, 20)]
    public void AfterLoadingTheCameraIsWhereTheEventWouldHaveLeftIt(bool givesBack, float fieldOfView)
    {
        using var world = Start(prepare: static project => project.With<GameControlsSettings>(static controls => controls.cameraControl.type = CameraControlType.None));
        var eye = world.Add("Eye").Add<Camera>();
        (eye.WorldObject.Tag, eye.FieldOfView) = ("MainCamera", 60);
        // Loading changes the scene. The camera must outlive that, or the test couldn't read its
        // field of view afterwards.
        eye.WorldObject.KeepAcrossLoads();
        // The event sets 20 and then stands at its wait while the game is saved. The step that
        // would come next decides the result: InitialCameraPositionStep goes back to 60, while
        // CommentStep leaves 20.
        var running = new MoveEvent([Play().SpawnedObject!]).With(
            new ChangeCameraPositionStep { useObject = true, setFoV = true, fov = 20 }, new WaitStep(), givesBack ? new InitialCameraPositionStep() : new CommentStep());
        running.StartEvent(null, null);
        Assert.True(Tarv.SaveGame.Save(0));
        Assert.Equal(20, eye.FieldOfView);
        Assert.True(Tarv.SaveGame.Load(0));
        Wait();
        Assert.Equal(fieldOfView, eye.FieldOfView);
    }

    [Fact]
    public void ASavedGameContainsTheViewThatEventsLeave()
    {
        using var world = Start(prepare: static project => project.With<GameControlsSettings>(static controls => controls.cameraControl.type = CameraControlType.None));
        var eye = world.Add("Eye").Add<Camera>();
        eye.WorldObject.Tag = "MainCamera";
        var hero = Play().SpawnedObject!;

        var called = new TarvMoveEvent();
        called.SetData(new MoveEvent().With(Show(20), new WaitStep(), new InitialCameraPositionStep()));
        var caller = Begin(Show(40), new CallMoveEventStep { eventAsset = called });
        // The called event still shows 20 but will give back the caller's 40, which nothing after
        // it changes. So 40 is saved.
        Assert.Equal((20, 40), (eye.FieldOfView, Saved()));
        caller.BreakOff();

        // Between two views of the hero, the camera is free, and something else changes it.
        Begin(Show(20), new WaitStep(), new InitialCameraPositionStep(), new WaitStep(), Show(20), new InitialCameraPositionStep()).Tick(1);
        // Tick has carried the event past its first wait and the return of the view, up to the
        // second wait. The steps still to come would show 20 and then return to the present value,
        // so the saved view is 50 and not what the event began with.
        eye.FieldOfView = 50;
        Assert.Equal(50, Saved());

        // The event doesn't wait until the camera has arrived.
        Begin(Show(30, seconds: 1));
        Wait(10);
        // The goal of the fade is saved, not the value it has reached so far.
        Assert.Equal(30, Saved());

        static ChangeCameraPositionStep Show(float fieldOfView, float seconds = 0) =>
            new() { useObject = true, setFoV = true, fov = fieldOfView, fade = seconds > 0, time = new(seconds) };

        // Runs the steps up to the first wait at once, as the checks right after it rely on. The
        // event is returned so that the test can tick it or break it off.
        BaseEvent Begin(params BaseEventStep[] steps)
        {
            var running = new MoveEvent([hero]).With(steps);
            running.StartEvent(null, null);
            return running;
        }

        // Reads the value from the written file instead of loading the game, so the running events
        // go on undisturbed. A missing entry gives 0, which no check expects.
        float Saved()
        {
            Assert.True(Tarv.SaveGame.Save(0));
            return new XMLParser(File.ReadAllText(FileOf(0))).Parse().Get("camfov", 0f);
        }
    }

    /// <summary>The weakness lowers the status only in the next frame, which no longer belongs to the saved game.</summary>
    [Fact]
    public void AnAutomaticEffectBeginsEvenIfTheGameIsSavedInTheMomentThatCausesIt()
    {
        // The numbers fit a status of 100: Weakness lowers it to 50, which is below the 60 that
        // Defiance asks for.
        using var world = Start(prepare: static project => project.With<StatusEffectsSettings>(section => section.data =
        [
            new("Weakness") { bonus = new() { useCustomBonus = true, custom = new() { statusBonus = [new() { bonus = -50 }] } } },
            new("Defiance") { autoApply = true, applyRequirement = [new() { status = new() { comparison = ValueCheck.IsLess, value = 60 } }] },
        ]));
        var hero = Play();
        Wait();
        // No Wait may follow here, since the next frame would apply the second effect before the
        // save.
        hero.Status.AddEffect(0, hero);
        Assert.True(Tarv.SaveGame.Save(0) && Tarv.SaveGame.Load(0));
        Wait();
        Assert.Equal([0, 1], Tarv.Game.ActiveGroup.Leader!.Status.Effects.ConvertAll(effect => effect.RealID));
    }

    /// <summary>For example, an event revives the hero and then saves the game. The next frame, which brings the effects, isn't saved any more.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void AllAutomaticEffectsBeginEvenIfTheGameIsSavedAtOnce(bool afterRevival)
    {
        // Each effect lowers the status by 30 and so can cause the next. If the status is 99,
        // Tired begins below 100, the 69 left brings Weary below 80, and the 39 left brings
        // Exhausted below 50.
        static StatusEffectSetting Auto(string name, int below, bool endOnDeath = false) => new(name)
        {
            autoApply = true, endOnDeath = endOnDeath, applyRequirement = [new() { status = new() { comparison = ValueCheck.IsLess, value = below } }],
            bonus = new() { useCustomBonus = true, custom = new() { statusBonus = [new() { bonus = -30 }] } },
        };
        // For the revival, Tired has a limit of 200 and so holds from the start. It ends with the
        // hero's death and must begin anew.
        using var world = Start(prepare: project => project.With<StatusEffectsSettings>(section => section.data =
            [Auto("Tired", below: afterRevival ? 200 : 100, endOnDeath: true), Auto("Weary", below: 80), Auto("Exhausted", below: 50)]));
        var hero = Play();
        Wait();
        if (afterRevival)
        {
            hero.Death();
            Wait();
            hero.Status.Regenerate(revive: true);
        }
        else
            hero.Status[0].AddBaseValue(-1);
        Assert.True(Tarv.SaveGame.Save(0) && Tarv.SaveGame.Load(0));
        Wait();
        Assert.Equal([0, 1, 2], Tarv.Game.ActiveGroup.Leader!.Status.Effects.ConvertAll(effect => effect.RealID).Order());
    }

    /// <summary>The inventory reports its changes only in the next frame, which no longer belongs to the saved game.</summary>
    [Fact]
    public void AnEffectOfAnItemBeginsEvenIfTheGameIsSavedInTheMomentInWhichItIsFound()
    {
        using var world = Start(prepare: static project => project.With<StatusEffectsSettings>(section => section.data =
            [new("Courage") { autoApply = true, applyRequirement = [new() { status = new() { statusNeeded = StatusNeeded.Inventory, itemCheck = new() } }] }]));
        var hero = Play();
        Wait();
        hero.Inventory.Add(new ItemShortcut(0, 1));
        Assert.True(Tarv.SaveGame.Save(0) && Tarv.SaveGame.Load(0));
        Wait();
        Assert.True(Tarv.Game.ActiveGroup.Leader!.Status.IsEffectSet(0));
    }

    [Fact]
    public void ATaskCountsTheIngredientsThatWereOnTheCraftingListWhenTheGameWasSaved()
    {
        using var world = Start(prepare: project => project.With<QuestTasksSettings>(section => section.data =
            [new("Bring") { autoActivate = true, finishRequirements = new() { item = [new() { quantity = 3, collect = true, allowRemove = true }] } }]));
        var bag = Play().Inventory;
        Tarv.Game.Quests.AddQuest(0);
        // After these three lines, one piece is in the bag and two are on the crafting list. Only
        // together do they make the three that the task asks for.
        bag.Add(new ItemShortcut(0, 3));
        bag.Crafting.AddItem(new ItemShortcut(0, 2));
        bag.Remove(new ItemShortcut(0, 2), -1);
        Assert.True(Tarv.SaveGame.Save(0) && Tarv.SaveGame.Load(0));
        Wait();
        Assert.True(Tarv.Game.Quests.GetTask(0)!.CheckFinish());
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 9)]
    public void AfterLoadingATriggerCanStillGiveTheCameraBack(bool givesBack, float height)
    {
        using var world = Start(prepare: static project => project.With<GameControlsSettings>(static controls => controls.cameraControl.type = CameraControlType.None));
        Play();
        var eye = world.Add("Eye");
        eye.Add<Camera>();
        (eye.Tag, eye.Transform.Position) = ("MainCamera", new(0, 1, 0));
        eye.KeepAcrossLoads();
        var tower = world.Add("Tower").Add<CameraEvent>();
        (tower.onObject, tower.placementObject, tower.resetPosition) = (true, tower.WorldObject, givesBack);
        // The camera goes from height 1 to the tower's 9. The game is saved before the event has
        // given it back, so the way back has to be known after loading.
        tower.Transform.Position = new(0, 9, 0);
        tower.StartEvent();
        Assert.True(Tarv.SaveGame.Save(0) && Tarv.SaveGame.Load(0));
        Wait();
        Assert.Equal(height, eye.Transform.Position.Y);
    }

    [Theory]
    [InlineData(SaveGameType.File)]
    [InlineData(SaveGameType.Preferences)]
    public void EncryptedAndPlainSavesLoadWhateverTheCurrentSetting(SaveGameType type)
    {
        // Each save is loaded under the opposite setting, so the loader has to tell from the data
        // itself whether it is encrypted.
        foreach (var encrypt in new[] { true, false })
        {
            using (Start(menu => (menu.encryptData, menu.saveGameType) = (encrypt, type)))
            {
                Tarv.Game.NewGame(false);
                Tarv.Game.Variables.Set("gate", 5);
                Assert.True(Tarv.SaveGame.Save(2));
            }
            using var world = Start(menu => (menu.encryptData, menu.saveGameType) = (!encrypt, type));
            Assert.True(Tarv.SaveGame.Load(2));
            Wait();
            Assert.Equal(5, Tarv.Game.Variables.GetFloat("gate"));
        }
    }

    [Theory]
    [InlineData("broken")]
    [InlineData("")]
    [InlineData("<savegame1 >\n</savegame1>")]
    [InlineData("cut")]
    [InlineData("no scene")]
    [InlineData("newer")]
    public void ADamagedSaveAffectsNeitherTheRunningGameNorOtherSlots(string damage)
    {
        using var world = Start();
        var hero = Play();
        // Slot 0 stays intact as the save to fall back on. Slot 1 is saved last and thereby
        // becomes the slot that RETRY_INDEX leads to.
        Assert.True(Tarv.SaveGame.Save(0) && Tarv.SaveGame.Save(1));
        var text = File.ReadAllText(FileOf(1));
        File.WriteAllText(FileOf(1), damage switch
        {
            "cut" => text[..(text.Length * 9 / 10)],
            // The new time makes this the newest save. Continue() must skip it nevertheless, because its scene doesn't exist.
            "no scene" => Regex.Replace(text, @"(?<=savetimestamp\W+)\d+", "2000000000").Replace("[field]", "[nowhere]"),
            // The game must refuse a save of a newer version. Otherwise, everything that only the newer version knows would be lost.
            "newer" => Regex.Replace(text, @"(?<=version\W+)\d+", "99"),
            _ => damage,
        });
        // Neither save contains this, so the variable is lost as soon as one of them is loaded. It
        // shows below that the refused loads have left the running game alone.
        Tarv.Game.Variables.Set("gate", true);

        // Both indexes lead to the damaged save: 1 is its slot, and RETRY_INDEX stands here for the slot that was last used.
        foreach (var slot in new[] { 1, SaveGameHandler.RETRY_INDEX })
        {
            Assert.False(Tarv.SaveGame.Load(slot));
            // The game has made a copy of the damaged file, since the next save may replace the file itself.
            Assert.Equal(File.ReadAllText(FileOf(1)), File.ReadAllText(FileOf(1) + ".broken"));
            // With the copy gone, the load by the second index has to make it again and can't
            // profit from the first one's work.
            File.Delete(FileOf(1) + ".broken");
        }
        Wait();
        Assert.True(Tarv.Game.Running && Tarv.Game.Variables.GetBool("gate") && hero.SpawnedObject.IsAlive());
        // The file was changed behind the game's back, so the game is told to look at its files
        // again.
        Tarv.SaveGame.FilesChanged();
        Assert.Equal("File 1", Tarv.SaveGame.GetFileInfo(0).Text);
        // A save whose scene or version doesn't fit still shows its info; the other kinds of
        // damage make the slot look empty.
        Assert.Equal(damage is "no scene" or "newer" ? "File 2" : "Empty 2", Tarv.SaveGame.GetFileInfo(1).Text);
        Assert.Equal((damage == "newer", damage != "newer"), (Tarv.SaveGame.HasNewer(), Tarv.SaveGame.HasDamaged()));
        Assert.True(Tarv.SaveGame.Continue());
    }

    /// <summary>The game is saved by a version with the given numbers of items and quests. The current version has two of each.</summary>
    [Theory]
    [InlineData(2, 2, false)]
    [InlineData(3, 2, true)]
    [InlineData(1, 2, false)]
    // Newer versions never have fewer quests, so this save doesn't count as newer, although it has more items.
    [InlineData(3, 1, false)]
    public void ASaveOfAVersionWithMoreContentIsLeftToThatVersion(int items, int quests, bool isNewer)
    {
        using (Version(items, quests))
        {
            Play();
            Assert.True(Tarv.SaveGame.Save(0));
        }
        // Exactly one of the two holds in each case: either the save belongs to a newer version,
        // or it can be continued here.
        using (Version(2, 2))
            Assert.Equal((isNewer, !isNewer), (Tarv.SaveGame.HasNewer(), Tarv.SaveGame.HasContinue()));
        // The look by the other version must not have harmed the save for the one that made it.
        using (Version(items, quests))
            Assert.True(Tarv.SaveGame.Continue());

        World Version(int items, int quests) => Start(prepare: project => project
            .With<ItemsSettings>(section => section.data = [.. Enumerable.Range(0, items).Select(number => new Item($"Thing {number}"))])
            .With<QuestsSettings>(section => section.data = [.. Enumerable.Range(0, quests).Select(number => new QuestSetting($"Errand {number}"))]));
    }

    [Fact]
    public void CopiesOfDamagedSavesDoNotReplaceEachOther()
    {
        using var world = Start();
        // Four refused loads, but only two different contents. A content that already has its copy
        // gets no other.
        foreach (var lost in new[] { "first", "second", "second", "first" })
        {
            File.WriteAllText(FileOf(0), lost);
            Assert.False(Tarv.SaveGame.Load(0));
        }
        // The trailing star also finds copies whose name goes on after the ending. The files are
        // sorted by name, which has to match the order in which the copies were made.
        Assert.Equal(["first", "second"], Directory.GetFiles(data, "*.broken*").Order().Select(File.ReadAllText));
    }

    /// <summary>A damaged saved game is either repaired, with a warning, or refused.</summary>
    [Theory]
    [InlineData("(?s)<groups.*</groups>", "", false)]
    [InlineData("(?<=</?)members", "mumbers", false)]
    [InlineData("activeID=\"0\"", "activeID=\"-1\"", true)]
    [InlineData("<pos 3 ", "<pos NaN ", true)]
    public void ALoadedGameAlwaysHasAPlayer(string found, string replaced, bool loads)
    {
        using var world = Start();
        Play();
        Assert.True(Tarv.SaveGame.Save(0));
        var text = File.ReadAllText(FileOf(0));
        File.WriteAllText(FileOf(0), Regex.Replace(text, found, replaced));
        // Makes sure that the pattern has matched. Otherwise an undamaged save would be loaded,
        // and a failure further down would mislead.
        Assert.NotEqual(text, File.ReadAllText(FileOf(0)));
        Assert.Equal(loads, Tarv.SaveGame.Load(0));
        Wait();
        // The length is finite only if all coordinates are, so one check finds a NaN in any of
        // them. After a refused load, this is the player of the game that goes on running.
        Assert.True(float.IsFinite(Tarv.Game.GetPlayer()!.Transform.Position.Length()));
        Assert.Contains(EngineLog.Lines, line => line.Level == LogLevel.Warning);
    }

    [Fact]
    public void ASaveThatCannotBeWrittenFails()
    {
        using var world = Start();
        Tarv.Game.NewGame(false);
        // A directory with the name of the file makes the write fail.
        Directory.CreateDirectory(FileOf(0));
        Assert.False(Tarv.SaveGame.Save(0));
        // The failed save must not become the slot for a retry, and the directory must not pass
        // for a save.
        Assert.False(Tarv.SaveGame.RetryAvailable() || Tarv.SaveGame.FileExists());
    }

    [Fact]
    public void ADeletedSaveOffersNoRetry()
    {
        using var world = Start();
        Tarv.Game.NewGame(false);
        Assert.True(Tarv.SaveGame.Save(2) && Tarv.SaveGame.RetryAvailable());
        Tarv.SaveGame.DeleteFile(2);
        Assert.False(Tarv.SaveGame.RetryAvailable());
    }

    [Fact]
    public void AGameCanStoreItsSavesItself()
    {
        using var world = Start(menu =>
        {
            menu.saveGameType = SaveGameType.Custom;
            menu.className = nameof(SampleSaves);
            menu.saveFunctionName = nameof(SampleSaves.Keep);
            menu.loadFunctionName = nameof(SampleSaves.Fetch);
            menu.existsFunctionName = nameof(SampleSaves.Has);
        });
        Tarv.Game.NewGame(false);
        Assert.True(Tarv.SaveGame.Save(0));
        Assert.False(Tarv.SaveGame.Save(1));
        Assert.Contains(EngineLog.Lines, line => line.Text.Contains("Error occured calling custom save function: Full."));
        Assert.StartsWith("<savegame0", SampleSaves.Text);
        Assert.True(Tarv.SaveGame.FileExists(0) && !Tarv.SaveGame.FileExists(1) && Tarv.SaveGame.Load(0));
    }

    [Fact]
    public void TheRetrySaveIsKeptInMemoryAndWithoutItTheLastSlotIsUsed()
    {
        using var world = Start();
        Tarv.Game.NewGame(false);
        Assert.False(Tarv.SaveGame.RetryAvailable());
        Tarv.Game.Variables.Set("gate", 1);
        Assert.True(Tarv.SaveGame.Save(2));
        Tarv.Game.Variables.Set("gate", 2);
        Assert.True(Tarv.SaveGame.Save(SaveGameHandler.RETRY_INDEX));
        Assert.Single(Directory.GetFiles(data, "*.save"));
        // The first round loads the retry save with 2. Deleting it leaves no retry until Load(2)
        // makes slot 2 the last one used, so the second round gets the 1 from that slot.
        foreach (var expected in new[] { 2, 1 })
        {
            Assert.True(Tarv.SaveGame.Load(SaveGameHandler.RETRY_INDEX));
            Wait();
            Assert.Equal(expected, Tarv.Game.Variables.GetFloat("gate"));
            Tarv.SaveGame.DeleteFile(SaveGameHandler.RETRY_INDEX);
            Assert.False(Tarv.SaveGame.RetryAvailable());
            Tarv.SaveGame.Load(2);
            Wait();
        }
    }

    [Theory]
    [InlineData(SaveOption.Game)]
    [InlineData(SaveOption.Save)]
    public void SharedVariablesAreStillSharedAfterLoading(SaveOption option)
    {
        using var world = Start(menu => menu.objectVariableOption = option);
        var setting = Tarv.Combatants.Get(0);
        (setting.useObjectVariables, setting.objectVariables) = (true, new() { objectVariablesID = "shared" });
        Play().Variables.Set("friends", 1);
        Assert.True(Tarv.SaveGame.Save(0) && Tarv.SaveGame.Load(0));
        Wait();
        var hero = Tarv.Game.ActiveGroup.Leader!;
        Assert.Equal(1, hero.Variables.GetFloat("friends"));
        // Equal values could also come from a copy. A change made through the scene and seen by
        // the hero proves that both use the same variables.
        Tarv.Game.Scene.GetObjectVariables("shared").Set("friends", 2);
        Assert.Equal(2, hero.Variables.GetFloat("friends"));
    }

    [Fact]
    public void LoadingAGameChangesAllTextsToItsLanguage()
    {
        using var world = Start(menu => menu.emptyInfo = [new("Empty %"), new("Leer %")], project => project
            .With<LanguagesSettings>(section => section.data = [new("English"), new("Deutsch")]));
        Tarv.Game.Language = 1;
        Tarv.Game.NewGame(false);
        Assert.True(Tarv.SaveGame.Save(0));
        Tarv.Game.Language = 0;
        // Asking before the load matters: a text that the game keeps from here in the old language
        // would be noticed at the end.
        Assert.Equal("Empty 2", Tarv.SaveGame.GetFileInfo(1).Text);
        Assert.True(Tarv.SaveGame.Load(0));
        Wait();
        Assert.Equal("Leer 2", Tarv.SaveGame.GetFileInfo(1).Text);
    }

    [Fact]
    public void OfTwoGamesSavedAtTheSameTimeTheLaterOneContinues()
    {
        using var world = Start();
        Go("town");
        Play();
        // There is no wait between the saves, so their times can be equal and something else has
        // to decide which is later.
        for (var slot = 0; slot < 2; slot++)
        {
            Tarv.Game.Variables.Set("second", slot == 1);
            Assert.True(Tarv.SaveGame.Save(slot));
        }
        Assert.True(Tarv.SaveGame.Continue());
        Wait();
        Assert.True(Tarv.Game.Variables.GetBool("second"));
    }

    /// <summary>The game finds the first save even if no title screen has looked for saved games before.</summary>
    [Theory]
    [InlineData(SaveGameType.File)]
    [InlineData(SaveGameType.Preferences)]
    public void TheFirstSavedGameCanBeContinuedAtOnce(SaveGameType type)
    {
        using var world = Start(menu => menu.saveGameType = type);
        Play();
        Assert.True(Tarv.SaveGame.Save(0));
        Assert.Equal(("File 1", true), (Tarv.SaveGame.GetFileInfo(0).Text, Tarv.SaveGame.HasContinue()));
    }

    [Theory]
    [InlineData(SaveGameType.File, "savegame0.save")]
    [InlineData(SaveGameType.Preferences, "preferences.json")]
    public void AGameSavedInAnotherWindowCanBeContinuedHere(SaveGameType type, string name)
    {
        string text;
        var file = Path.Combine(data, name);
        using (Start(menu => menu.saveGameType = type))
        {
            Play();
            Assert.True(Tarv.SaveGame.Save(0));
            text = File.ReadAllText(file);
        }
        File.Delete(file);
        using var world = Start(menu => menu.saveGameType = type);
        // The game has now looked once and found nothing. It must look again after the file has
        // appeared, without a call of FilesChanged.
        Assert.False(Tarv.SaveGame.HasContinue());
        File.WriteAllText(file, text);
        Assert.Equal((true, false), (Tarv.SaveGame.HasContinue(), Tarv.SaveGame.HasDamaged()));
        Assert.True(Tarv.SaveGame.Continue());
    }

    /// <summary>
    /// A game is saved while the clock wrongly shows the year 2040, and another one after the clock has been corrected. The second has to
    /// count as the newest, even if an earlier build stored the highest possible time for the first.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ASaveMadeAfterTheClockWasWrongIsTheNewest(bool byAnEarlierBuild)
    {
        using (Start())
        {
            Play();
            // The first save now lies years ahead of the second one's clock, so comparing the
            // plain times would continue the wrong game. With int.MaxValue as the stored time,
            // there isn't even a higher int for the second save to take.
            Clock.Local = new(2040, 1, 1);
            Assert.True(Tarv.SaveGame.Save(0));
            if (byAnEarlierBuild)
                File.WriteAllText(FileOf(0), Regex.Replace(File.ReadAllText(FileOf(0)), @"(?<=savetimestamp\W+)\d+", $"{int.MaxValue}"));
        }
        using (Start())
        {
            Play();
            Tarv.Game.Variables.Set("later", true);
            Assert.True(Tarv.SaveGame.Save(1));
        }
        using var world = Start();
        Assert.True(Tarv.SaveGame.Continue());
        Wait();
        Assert.True(Tarv.Game.Variables.GetBool("later"));
    }

    [Fact]
    public void IfTheNewestSaveIsDeletedTheOneBeforeItContinues()
    {
        using var world = Start();
        Play();
        Tarv.Game.Variables.Set("gate", 1);
        Assert.True(Tarv.SaveGame.Save(1));
        Tarv.Game.Variables.Set("gate", 2);
        Assert.True(Tarv.SaveGame.Save(SaveGameHandler.AUTOSAVE_INDEX) && Tarv.SaveGame.HasContinue());
        Tarv.SaveGame.DeleteFile(SaveGameHandler.AUTOSAVE_INDEX);
        Assert.True(Tarv.SaveGame.Continue());
        Wait();
        Assert.Equal(1, Tarv.Game.Variables.GetFloat("gate"));
    }

    [Theory]
    [InlineData("new game")]
    [InlineData("title")]
    [InlineData("load")]
    public void ARetrySaveEndsWithItsGame(string next)
    {
        using var world = Start();
        Play();
        // The retry save comes last. Slot 2 is saved too, so the test also shows that the last
        // used slot offers no retry once its game has ended.
        Assert.True(Tarv.SaveGame.Save(SaveGameHandler.AUTOSAVE_INDEX) && Tarv.SaveGame.Save(2) && Tarv.SaveGame.Save(SaveGameHandler.RETRY_INDEX));
        if (next == "new game")
            Tarv.Game.NewGame(false);
        else if (next == "title")
            Tarv.Game.LoadMainMenuScene();
        else
            Assert.True(Tarv.SaveGame.Load(SaveGameHandler.AUTOSAVE_INDEX));
        // This holds at once, without a wait, and even after a load of the autosave, which thus
        // doesn't count as a slot to retry from.
        Assert.False(Tarv.SaveGame.RetryAvailable());
    }

    [Fact]
    public void FadedVolumesAreSavedWithTheirGameAndEndWithIt()
    {
        using (Start())
        {
            Play();
            Tarv.Game.MusicVolume = Tarv.Game.SoundVolume = Tarv.Music[0].Volume = 0.8f;
            Tarv.Game.FadeMusicVolume(0.2f, EaseType.Linear, 0.1f);
            // This fade is still going on when the game is saved.
            Tarv.Game.FadeSoundVolume(0.2f, EaseType.Linear, 60);
            Tarv.Music[0].FadeVolume(0.2f, EaseType.Linear, 0.1f);
            // Turns off random battles for ten seconds.
            Tarv.Game.SetRandomBattleFactor(0, 10);
            Tarv.Music[0].Play(new MusicClip { clip = new(new float[50_000], 1, 1000) });
            Wait();
            Assert.True(Tarv.SaveGame.Save(0));
        }
        using var world = Start();
        Assert.True(Tarv.SaveGame.Load(0));
        Wait();
        // The sound's fade would last 60, yet its goal is already there after loading, since a
        // fade is saved by its end value.
        Assert.Equal((0.2f, 0.2f, 0.2f, 0), (Tarv.Game.MusicVolume, Tarv.Game.SoundVolume, Tarv.Music[0].Volume, Tarv.Game.RandomBattleFactor));
        Wait(400);
        Assert.Equal(1, Tarv.Game.RandomBattleFactor);
        Tarv.Game.LoadMainMenuScene();
        Wait();
        // This world has never set 0.8 itself. The volumes from before the fades were stored too,
        // and leaving the game brings them back.
        Assert.Equal((0.8f, 0.8f, 0.8f), (Tarv.Game.MusicVolume, Tarv.Game.SoundVolume, Tarv.Music[0].Volume));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheTitlesMusicStopsWhenASilentGameIsLoaded(bool isRunning)
    {
        using var world = Start();
        Play();
        Assert.True(Tarv.SaveGame.Save(0));
        if (!isRunning)
            Tarv.Game.LoadMainMenuScene();
        // Set by hand, so that the load starts from exactly the state under test, without waiting
        // for the title scene.
        Tarv.Game.Running = isRunning;
        Tarv.Music[0].Play(new MusicClip { clip = new(new float[50_000], 1, 1000) });
        Assert.True(Tarv.SaveGame.Load(0));
        Wait();
        // Music of a running game goes on after loading, although the save has none, while the
        // title's music has to stop.
        Assert.Equal(isRunning, Tarv.Music.IsPlaying());
    }
}
