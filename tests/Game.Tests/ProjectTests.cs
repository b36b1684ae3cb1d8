/*
 * Loads the built content into a fresh world and checks that the project data starts up, keeps its
 * numbering and has no faults. Two tests copy the starter template and step the world once before
 * they read the project through Tarv or TarvCore. The component test initializes Tarv from the
 * project asset instead, then gathers scripts from scenes and templates for DataCheck. The
 * numbering test needs no world, because it compares only enum types with lists of names.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Content;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

/// <summary>Tests the project data as the build writes it, including images.</summary>
public class ProjectTests
{
    [Fact]
    public void TheGameStartsWithItsOwnProject()
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        // The starter is copied twice, so the checks below must also hold when a second one enters
        // the same world.
        var starter = Assets.Load<WorldObject>("Templates/game-start.template")!;
        world.Copy(starter);
        world.Copy(starter);
        world.Step(0.02f);

        // Texts and saved games refer to the languages by their position.
        Assert.Equal(["日本語", "English", "中文"], Tarv.Languages.GetNames(false)[..3]);
        Assert.All(Tarv.Languages.data, language => Assert.True(language.icon.IsAlive()));
        Assert.Equal("Default Text", Tarv.Colors.GetName(0));
        Assert.True(Tarv.SaveGameMenu.storeOptionLanguage);
        // Assert.Single fails on zero or several plugins, so the second starter must not have
        // added another. IsType accepts only this exact settings type, not a derived one.
        Assert.IsType<SceneNotes.Settings>(Assert.Single(Tarv.Plugins.data).settings);
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    /// <summary>
    /// Saved games contain the numbers of these entries. So new entries must go to the end, where they change no other number.
    /// </summary>
    [Theory]
    [InlineData(typeof(ItemID), "RiceBall, Amulet, TravelPass, Mugwort, MugwortCake, Medicine")]
    [InlineData(typeof(WeaponID), "FathersKatana, NightRain")]
    [InlineData(typeof(ArmorID), "SedgeHat, StrawSandals")]
    [InlineData(typeof(EquipmentPartID), "Sword, Head, Feet")]
    [InlineData(typeof(CurrencyID), "Mon")]
    [InlineData(typeof(RecipeID), "MugwortCake")]
    [InlineData(typeof(ClassID), "Swordsman")]
    [InlineData(typeof(StatusValueID), "MaxHealth, Health, Attack, Defence, Experience")]
    [InlineData(typeof(AbilityID), "Cut, Blow, Thrust, HeavyBlow, TwinCuts, Sweep, Riposte, MeasuredCut, PupilCut, MasterBlow, SwordLock=11, Throw, Guard=17, Skill=37, Strike=40, WideCut, Torch, Lunge, PupilStrike, Embers, Herbs, FirePot, SwallowsTurn, DeepBreath, StillHeart, LongCut")]
    [InlineData(typeof(CombatantID), "Swordsman, Ronin, Spearman, Giant, Twinblade, Master, Pupil, PupilWithTwoBlades, SparringPartner, BoardPupil, BoardLancer, Highwayman, Runaway, FireThrower, Watchman, WatchBoy, Companion, Accomplice")]
    [InlineData(typeof(QuestID), "Mugwort, Robbers")]
    [InlineData(typeof(QuestTaskID), "PickMugwort, BeatRobbers")]
    [InlineData(typeof(LogTextID), "SetOut, RiverHigh, Yard, TempleRumour, TempleSwords, Inn, Child, Companion, GateWon, ShrineWon, MaplesWon, SnowWon, CameDown, Stamp")]
    [InlineData(typeof(AIBehaviourID), "Firework, Finisher, Careful")]
    [InlineData(typeof(AIRulesetID), "NoBlade, Loyalty")]
    public void NumbersInSavedGamesKeepTheirMeaning(Type list, string names)
    {
        // Counts as a C# enum does: a plain name gets the previous number plus one, and "=" sets a
        // new start. In the abilities, MasterBlow is 9, "SwordLock=11" jumps to 11, Throw follows
        // with 12, and "Guard=17" jumps again.
        var next = 0;
        foreach (var name in names.Split(", "))
        {
            var parts = name.Split('=');
            var number = parts.Length > 1 ? int.Parse(parts[1], CultureInfo.InvariantCulture) : next;
            // Enum.Parse throws if a listed name is gone. An entry missing from the list goes
            // unnoticed unless it shifts a listed one. The name stands in both tuples so that a
            // failure shows which entry moved.
            Assert.Equal((parts[0], number), (parts[0], (int)Enum.Parse(list, parts[0])));
            next = number + 1;
        }
    }

    /// <summary>
    /// Changes each list as an editor does, and then undoes the change. All other definitions must be the same as before.
    /// </summary>
    [Fact]
    public void ReferencesBetweenDefinitionsSurviveChangesToTheirLists()
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        world.Copy(Assets.Load<WorldObject>("Templates/game-start.template")!);
        world.Step(0.02f);
        var faults = new List<string>();
        // Writes out the unchanged project only once, because writing takes by far the most time.
        var before = Texts();
        foreach (var type in Enum.GetValues<TarvDataType>())
        {
            if (TarvCore.Data!.Of(type) is not { } list)
                continue;
            // Add returns what Remove needs to take the new entry out again.
            list.Remove(list.Add());
            Compare($"{type} added and removed");
            // Moving needs two entries. The first goes down to index 1 and then back up to 0, so
            // [A, B] becomes [B, A] and then [A, B] again.
            if (list.Count < 2)
                continue;
            list.Move(0, down: true);
            list.Move(1, down: false);
            Compare($"{type} moved there and back");
        }
        Assert.Empty(faults);

        static Dictionary<string, string> Texts() => DataCheck.Sections.Select(part => (CoreSettings)part.Thing).ToDictionary(
            section => section.FILENAME, section => section.GetData().GetDataFile(section.FILENAME, false).GetXML());

        // Compares all sections, not just the changed list's, since references to its entries can
        // stand elsewhere. The baseline is never renewed, so a difference that remains is reported
        // again after each later change.
        void Compare(string change) => faults.AddRange(
            Texts().Where(section => section.Value != before[section.Key]).Select(section => $"{change}: {section.Key}"));
    }

    /// <summary>
    /// The build looks for faults only in the project's data. So this test checks the components in scenes and templates.
    /// </summary>
    [Fact]
    public void ComponentsInScenesAndTemplatesHaveNoFaults()
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content, Editor = true });
        Tarv.Initialize(Assets.Load<TarvProjectAsset>("Project/TarvProject.asset")!);
        var parts = new List<DataPart>();
        foreach (var scene in Directory.EnumerateFiles(Path.Combine(ContentTests.Content, "Scenes")))
        {
            Scenes.Load(Path.GetFileNameWithoutExtension(scene));
            Note(Path.GetFileName(scene));
        }
        foreach (var template in Directory.EnumerateFiles(Path.Combine(ContentTests.Content, "Templates"), "*.template"))
        {
            world.Copy(Assets.Load<WorldObject>($"Templates/{Path.GetFileName(template)}")!);
            Note(Path.GetFileName(template));
        }
        // If loading found hardly anything, DataCheck would have little to report and the test
        // would pass without meaning. At least 1001 parts are needed.
        Assert.True(parts.Count > 1000, $"Only {parts.Count} components were found.");
        var faults = DataCheck.Run(parts);
        Assert.True(faults.Count == 0, string.Join('\n', faults));

        // Takes the scripts that the world holds at the moment of the call, so it must run right
        // after each load or copy. The label carries the file name into the fault messages.
        void Note(string file) => parts.AddRange(world.FindAll<Script>().Select(script => new DataPart(script, null, $"{file}: {script}")));
    }
}
