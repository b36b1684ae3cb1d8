/*
 * Compares two saved texts of one game: a kept one and the one the program writes after loading
 * it. The constructor builds a project whose entries Travel addresses by index, and Travel gives
 * many parts of the game something to save. Write runs Travel and stores the result on disk; the
 * test skips Travel, so what it saves comes from the kept text alone. The project's lists must
 * therefore go on fitting the indices in that text. Lines turns both texts into sets of comparable
 * lines.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Halden;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests;

/// <summary>Loads a game that an earlier build has saved. Saving it again must keep everything that the old text contained.</summary>
public sealed class SavedFormTests : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor body, so the files exist when the world is
    /// built from them.
    /// </summary>
    private readonly ContentFiles files = new ContentFiles().With("field.scene", """{ "objects": [ { "name": "Eye", "tag": "MainCamera", "components": [ { "type": "Camera" } ] } ] }""");
    private readonly World world;

    public SavedFormTests()
    {
        // The position of an entry is the index that Travel uses. Ability 1, Song, has two levels
        // because Travel calls Learn(1, 2). Sword allows only part 0 (Hand) and Hat only part 1
        // (Head), which is how Travel equips them. Poison gets a very long duration so that it
        // does not run out during the waits before saving.
        world = new Fighters
        {
            Files = files,
            Effects = () => [new("Poison") { endAfter = EndAfterType.Time, endAfterDuration = new(100000) }],
            Abilities = () => [new("Strike"), new("Song") { level = [new(), new()] }],
            Items = () => [new("Rice"), new("Rope")],
            Parts = () => [new("Hand"), new("Head")],
            Weapons = () => [new("Sword") { equipPart = [true, false] }],
            Armors = () => [new("Hat") { equipPart = [false, true] }],
            Class = trade => trade.equipment = new() { equipPart = [true, true], weapon = [true], armor = [true] },
            Combatant = hero =>
            {
                hero.prefab = World.Current.Add("Body");
                hero.prefab.KeepAcrossLoads();
                hero.aiBehaviourSlot = [new()];
            },
            Others = () => [new("Wolf"), new("Friend") { noStatusDevelopment = true, startValue = [80, 0, 40, 0, 40, 0] }],
            More = project => project
                .With<SaveGameMenuSettings>(menu =>
                {
                    (menu.saveGameType, menu.saveMenu.useInfo, menu.loadMenu.useInfo) = (SaveGameType.Preferences, false, false);
                    (menu.dropSaveOption, menu.saveSpawnedCombatants) = (SaveOption.Save, CombatantSaveOption.All);
                })
                .With<GameSettings>(settings => settings.bestiary.useBestiary = settings.statistic.logKilledEnemies = settings.statistic.logSingleEnemies = settings.statistic.logCustom = true)
                .With<GameControlsSettings>(controls => controls.cameraControl.type = CameraControlType.None)
                .With<MusicClipsSettings>(section => section.data = [new("Street"), new("Inn")])
                .With<AIBehavioursSettings>(section => section.data = [new("Courage")])
                .With<ResearchTreesSettings>(section => section.data = [new("Forge") { item = [new() { none = new() { languageInfo = [new("Ore")] } }] }])
                .With<AreasSettings>(section => section.data = [new("Road"), new("Harbour")])
                .With<LogsSettings>(section => section.data = [new("Diary")])
                .With<LogTextsSettings>(section => section.data = [new("First day"), new("Second day")])
                .With<QuestsSettings>(section => section.data = [new("Hunt"), new("Errand")])
                .With<QuestTasksSettings>(section => section.data = [new("Track") { autoActivate = true, finishRequirements = new() { enemyKill = [new() { quantity = 2 }] } }]),
        }.Start();
        // The two music entries were given only names above. They get their sound here, after
        // Start, and before Travel plays one of them.
        foreach (var clip in Tarv.MusicClips.data)
            clip.clip = new(new float[9_000_000], 1, 1000);
    }

    /// <summary>
    /// xUnit creates an instance for each test, so the constructor and this method surround each
    /// one. The world goes first, as it was built on the files.
    /// </summary>
    public void Dispose()
    {
        world.Dispose();
        files.Dispose();
    }

    /// <summary>The path of the saved game that lies beside this source file.</summary>
    private static readonly string kept = Path.Combine(AppContext.BaseDirectory, "..", "..", "..", "GameState", "SavedGame.1.txt");

    /// <summary>
    /// Lets two seconds of game time pass in frames, so that work which spans several frames, such
    /// as loading a scene, can finish.
    /// </summary>
    private static void Wait() => World.Current.Pass(2);

    /// <summary>
    /// Needs the started project and a loaded scene. An index changed here or in the constructor's
    /// lists changes what Write saves.
    /// </summary>
    private static void Travel()
    {
        var (game, party) = (Tarv.Game, Tarv.Game.ActiveGroup);
        var hero = Tarv.Combatants.Create(0, party)!;
        // Start inventory, start equipment and the init event are off, so the hero's belongings
        // come from the steps below.
        hero.Init(7, 3, 0, useStartInventory: false, useStartEquipment: false, useInitEvent: false);
        // Both friends come from the same entry, 2. Only the second is hidden below, so the group
        // is saved with a visible and a hidden member of one kind.
        var friends = new[] { 2, 2 }.Select(id => Tarv.Combatants.Create(id, party)!).ToArray();
        foreach (var friend in friends)
            friend.Init();
        party.LockBattleMember(hero);
        party.HideMember(friends[1]);
        Make(game.PlayerHandler.GetGroup(5));
        hero.Spawn(new(3, 0, 4), setRotation: true, 90);
        hero.SetName("Kenji");
        hero.Status[Experience].InitValue(12);
        hero.Research.AddTree(0);
        hero.AI.EquipAIBehaviour(0, 0);
        Hurt(hero, 30);
        hero.Status.AddEffect(0, hero, force: true);
        // The hero learns Song and the group learns Strike, so both places that hold abilities
        // have content.
        hero.Abilities.Learn(1, 2);
        party.Abilities.Learn(0, 1);
        foreach (IShortcut thing in new IShortcut[] { new ItemShortcut(0, 5), new ItemShortcut(1, 1), new MoneyShortcut(0, 77) })
            hero.Inventory.Add(thing, markNewContent: true);
        foreach (var (set, part) in new[] { (EquipSet.Weapon, 0), (EquipSet.Armor, 1) })
        {
            // The piece goes into the inventory first, because Equip is handed that same inventory
            // along with it.
            var piece = new EquipShortcut(set, 0, 1, 1);
            hero.Inventory.AddWhole(piece);
            hero.Equipment.Equip(part, piece, hero.Inventory);
        }

        hero.Shortcuts.Current![0] = new ItemShortcut(0, 1);
        Tarv.Music[1].Play(1);

        // One variable for each type of value. The text combines a character outside ASCII with
        // markup characters, so it survives only if encoding and escaping work in both directions.
        game.Variables.Set("text", "剣 <&>");
        game.Variables.Set("flag", true);
        game.Variables.Set("number", 2.5f);
        game.Variables.Set("place", new System.Numerics.Vector3(1, 2, 3));
        game.Difficulty = 1;
        game.SetArea(1, show: false);
        game.StoreScene(LoadSceneMode.Single, false);
        game.Faction.ChangeSympathy(0, 1, 25, SimpleOperator.Add);
        game.Logs.LearnText(1);
        // The quest must be added before GetQuest(0) is used, since the next line relies on a
        // result that is not null.
        game.Quests.AddQuest(0);
        game.Quests.GetQuest(0)!.SetActive(hero);
        game.Bestiary.SetComplete(1, 0, 1, 1, [0], ignoreNotScanable: true, ignoreNoEntry: true);
        // These counts rely on the logging switches that the constructor sets in GameSettings.
        Tarv.Statistic.EnemyKilled(1);
        Tarv.Statistic.CustomChanged(2, 4);
        Tarv.InputKeys.Get(2).Blocked = Tarv.ControlMaps.Get(0).Blocked = Tarv.HUDs.Get(0).Blocked = true;
        Tarv.Battle.AddExperienceReward(Experience, 10, 1, 1);

        // Boxes, shops and object variables are recorded by key. The scene contains only a camera,
        // so "chest", "smith" and "door" need no object of that name.
        var places = game.Scene;
        places.SetItemBox("chest", [new ItemShortcut(0, 3), new EquipShortcut(EquipSet.Weapon, 0, 1, 1)]);
        places.SetShop("smith", [new(new EquipShortcut(EquipSet.Armor, 0, 1, 1), 4)]);
        places.ItemCollected("field", 3);
        places.BattleFinished("field", 4);
        places.SetScenePosition("field", new("field", -1) { type = SceneTargetType.Position, position = new(1, 2, 3) });
        places.GetObjectVariables("door").Set("open", true);
        places.SetNavigationMarker("home", new());
        var pack = new DataObject();
        pack.Set("left", 2);
        places.SetSpawnerData("field", "wolves", pack);
        places.Drop(new(5, 0, 5), new ItemShortcut(1, 1));
    }

    /// <summary>
    /// Writes the saved game that the test below loads. Run it by hand, with <c>-explicit only -method "*SavedFormTests.Write"</c>. To
    /// test newer data too, write a second file and keep this one.
    /// </summary>
    [Fact(Explicit = true)]
    public void Write()
    {
        Scenes.Load("field");
        Wait();
        Travel();
        Wait();
        // The save type is Preferences, so slot 0 is found as text under "savegame0". WriteAllText
        // replaces an existing file: point the path elsewhere first if the old text is to stay.
        Assert.True(Tarv.SaveGame.Save(0));
        File.WriteAllText(kept, Preferences.GetText("savegame0"));
    }

    [Fact]
    public void AGameOfAnEarlierBuildLoadsCompletely()
    {
        var old = File.ReadAllText(kept);
        Preferences.SetText("savegame0", old);
        Assert.True(Tarv.SaveGame.Load(0));
        Wait();
        Assert.True(Tarv.SaveGame.Save(0));
        // Except is a one-way set difference. A line that vanished or changed fails the test,
        // while additional lines in the new text pass. Order and repetition do not count: a line
        // that occurs twice in the old text needs to occur only once in the new one.
        Assert.Empty(Lines(old).Except(Lines(Preferences.GetText("savegame0"))));
        // A message of any level fails the test, even if no value was lost.
        Assert.Empty(EngineLog.Lines);
    }

    /// <summary>Keys whose values are different in each saved game, such as its time. The comparison ignores these values.</summary>
    private static readonly string[] fleeting = ["version", "savetimestamp", "saveCount", "time", "endAfter"];

    /// <summary>Returns a line for each value of a saved game: the path of the element that contains it, and the value.</summary>
    private static IEnumerable<string> Lines(string text)
    {
        // The empty entry at the bottom lets Peek work before the first element, whose path
        // becomes "/name". Paths carry no position among siblings.
        var way = new Stack<string>([""]);
        foreach (var line in text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            if (line.StartsWith("</"))
            {
                way.Pop();
                continue;
            }
            // A line such as <hero name="Kenji"> becomes the words hero and name="Kenji"; the
            // first extends the path.
            var words = line.Trim('<', '>', '/').Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var here = $"{way.Peek()}/{words.FirstOrDefault()}";
            // Only an element that stays open is pushed, because only its closing line pops it
            // again. One that ends on its own line would otherwise lengthen the path of everything
            // after it.
            if (!line.EndsWith("/>") && !line.Contains("</") && !line.Contains("]]>"))
                way.Push(here);
            // A line without attributes is compared whole, below the path on top of the stack. An
            // element that was just opened is already part of that path: <party> inside /game
            // gives "/game/party <party>".
            if (words.Skip(1).Any(word => word.Contains("=\"")))
            {
                // Each word gives its own line, so a new attribute does not disturb the old ones.
                // A value with spaces is spread over several lines. For a fleeting key only the
                // name is returned, so the attribute must still exist: time="12" gives "time".
                foreach (var word in words.Skip(1))
                    yield return $"{here} {(word.Split('=') is [var key, _] && fleeting.Contains(key) ? key : word)}";
            }
            else
                yield return $"{way.Peek()} {line}";
        }
    }
}
