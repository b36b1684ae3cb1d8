/*
 * Loads small projects, made in memory or stored in a temporary folder, and compares what the
 * sections then contain. Project packs a list of languages into an asset, and Load hands an asset
 * to TarvCore and returns the registry that holds the sections. The registry and the sections
 * reached through Tarv are static, so a test that loads twice sees how the second project affects
 * the first. Later tests use ProjectBuilder for projects with more sections, and a small list
 * class for rules common to definitions.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

/// <summary>Tests how the sections of a project's data are read and stored, and how their lists of definitions work.</summary>
public class SectionTests
{
    /// <summary>
    /// Registers only the languages section, so these tests don't depend on the other ones. Null is
    /// allowed: the registry exists even then, but has no section.
    /// </summary>
    private static DataHandler Load(TarvProjectAsset? project)
    {
        TarvCore.Initialize(project, new SecurityHandler(SecurityTests.Keys), [typeof(LanguagesSettings)]);
        return TarvCore.Data!;
    }

    /// <summary>
    /// Fills a section that belongs to an empty project of its own, then stores its data under the
    /// name by which the real project finds it. The order of the names becomes the index of the
    /// languages.
    /// </summary>
    private static TarvProjectAsset Project(bool encrypt, params string[] languages)
    {
        var project = new TarvProjectAsset();
        var section = new LanguagesSettings(new TarvProjectAsset()) { data = [.. languages.Select(name => new Language(name))] };
        project.AddData("languagesSettings", section.GetData().GetDataFile("languagesSettings", encrypt));
        return project;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ASectionReadsTheSameWhetherItsFileIsEncryptedOrNot(bool encrypt)
    {
        using var world = World.Create();
        // Loads defaults first, so the next call also has to replace a section that already
        // exists.
        Load(new TarvProjectAsset());
        Load(Project(encrypt, "Japanese", "English"));

        Assert.Equal(["0: Japanese", "1: English"], Tarv.Languages.GetNames(true));
        Assert.Equal(1, Tarv.Languages.Get(1).RealID);
        // With two languages, index 2 is out of range: Get falls back to the first entry, while
        // GetName reports the missing one.
        Assert.Equal("Japanese", Tarv.Languages.Get(2).name);
        Assert.Equal("Language(2) not found", Tarv.Languages.GetName(2));
    }

    [Fact]
    public void AProjectIsStoredAsAnIndexAndOneTextForEachSection()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        var settings = new WorldSettings { ContentFolder = folder };
        using (World.Create(settings))
        {
            Load(new TarvProjectAsset());
            // Umlauts, a line break, a character outside Latin and angle brackets must survive,
            // although the file itself marks its parts with tags.
            Assets.Store(Project(false, "päter\r\n刀 <b>", "English"), "Trial.asset");
        }
        // A new world on the same folder has to read the project from disk.
        using var world = World.Create(settings);
        Load(Assets.Load<TarvProjectAsset>("Trial.asset"));

        Assert.Equal(["päter\r\n刀 <b>", "English"], Tarv.Languages.GetNames(false));
        Assert.StartsWith("<languagesSettings>\n\t<_subarrays>\n", File.ReadAllText(Path.Combine(folder, "Trial.languagesSettings.txt")));
        Assert.Empty(EngineLog.Lines);
        Directory.Delete(folder, true);
    }

    [Fact]
    public void AnEmptyProjectGivesDefaultsAndAMissingOneChangesNothing()
    {
        using var world = World.Create();
        Load(null);
        Assert.Null(TarvCore.Data!.Get<LanguagesSettings>());
        // The missing project is reported by a single log line, not by an exception.
        Assert.StartsWith("No Tarv Project Asset found!\nMake sure", Assert.Single(EngineLog.Lines).Text);

        var registry = Load(Project(false, "A", "B"));
        var languages = Tarv.Languages;
        // Assigning the same asset again must not reload: the section stays the same object, so
        // references to it remain valid.
        registry.ProjectAsset = registry.ProjectAsset;
        Assert.Same(languages, Tarv.Languages);
        // Null is ignored as well, and the loaded sections stay.
        registry.ProjectAsset = null;
        Assert.Same(languages, Tarv.Languages);
        // A later start reuses the registry. The empty project replaces A and B with the default
        // language.
        Assert.Same(registry, Load(new TarvProjectAsset()));
        Assert.Equal(["English"], Tarv.Languages.GetNames(false));
    }

    [Fact]
    public void ADamagedProjectDoesNotReplaceTheOneBefore()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        var settings = new WorldSettings { ContentFolder = folder };
        using (World.Create(settings))
        {
            Load(new TarvProjectAsset());
            Assets.Store(Project(true, "Lost"), "Trial.asset");
        }
        // Overwrites the section's text with something that can't be read, while the index of the
        // project stays intact.
        File.WriteAllText(Path.Combine(folder, "Trial.languagesSettings.txt"), "###");
        using var world = World.Create(settings);
        var before = Project(false, "Old");
        var registry = Load(before);

        // Loading and assigning both happen inside the lambda, so an exception from either step
        // counts, as long as it names the section.
        Assert.Contains("languagesSettings", Assert.ThrowsAny<Exception>(
            () => registry.ProjectAsset = Assets.Load<TarvProjectAsset>("Trial.asset")).ToString());
        // The failed change leaves both the old asset and its sections in place.
        Assert.Same(before, registry.ProjectAsset);
        Assert.Equal(["Old"], Tarv.Languages.GetNames(false));
        Directory.Delete(folder, true);
    }

    [Fact]
    public void TheErrorAboutAnEntryOfAnUnknownClassNamesItsFile()
    {
        using var world = World.Create();
        var (entry, section, project) = (new DataObject(), new DataObject(), new TarvProjectAsset());
        entry.Set(DataSerializer.TYPE, "Ghost");
        // The first entry names no class. The second names one that doesn't exist and causes the
        // error.
        section.Set("data", new[] { new DataObject(), entry });
        project.AddData("languagesSettings", section.GetDataFile("languagesSettings", false));
        Assert.Contains("\"languagesSettings\" is damaged", Assert.ThrowsAny<Exception>(() => Load(project)).ToString());
    }

    [Fact]
    public void DefaultsHaveAnEntryForEachElementOfEarlierLists()
    {
        var project = new ProjectBuilder();
        // Only the status values are given. The world used for building is closed, so the second
        // one has to work from the asset alone.
        using (World.Create())
            project.With<StatusValuesSettings>(section => section.data = [new("Health"), new("Spirit"), new("Speed")]);
        using var world = World.Create();
        Tarv.Initialize(project.Asset);
        // The default development gets one element for each of the three status values.
        Assert.Equal(3, Tarv.StatusDevelopments.Get(0).statusValue.Length);
    }

    [Fact]
    public void AProjectBeingBuiltCanBeReadFromItsFirstChangeOn()
    {
        using var world = World.Create(new WorldSettings { Editor = true });
        var project = new ProjectBuilder()
            .With<LanguagesSettings>(section => section.data = [new("Japanese"), new("English")])
            .With<ItemsSettings>(section => section.data = [new("Rope"), new("Lamp")]);
        // Kept to show below that a change of the status values doesn't load this earlier section
        // again.
        var languages = Tarv.Languages;
        // A change of the status values loads all later sections again, including the items. These must keep their entries.
        project.With<StatusValuesSettings>(section => section.data = [new("Health"), new("Spirit"), new("Speed")])
            .With<ShopsSettings>(_ => Assert.Equal((2, 3), (Tarv.Items.Count, Tarv.StatusDevelopments.Get(0).statusValue.Length)));
        Assert.Same(languages, Tarv.Languages);

        // Loads the project again from its asset and compares. A change that the builder had left
        // only in memory would be lost and show up as a difference.
        var made = TarvCore.Data!.GetSaveData(false);
        TarvCore.Data.LoadData();
        Assert.Empty(DataHandler.GetFileDifferences(made, TarvCore.Data.GetSaveData(false)));
    }

    private class Ware : BaseLanguageData
    {
        public Ware() { }
        public Ware(string name) : base(name) { }
    }

    /// <summary>
    /// The two wares are defaults. They are used because the project given to the section holds no
    /// data for it.
    /// </summary>
    private class WaresSettings(TarvProjectAsset project) : LanguageListSettings<Ware>(project, [new("Rope"), new("Lamp")])
    {
        public override string FILENAME => "wares";
        /// <summary>
        /// Supplies the word "Item" in the message about a missing entry.
        /// </summary>
        public override TarvDataType DataType => TarvDataType.Item;
    }

    [Fact]
    public void DefinitionsUseTheGamesLanguageAndFallBackToTheFirstIcon()
    {
        using var world = World.Create();
        // The wares are created after this because their texts need a place for each of the two
        // languages.
        Tarv.Initialize(Project(false, "Japanese", "English"));
        var wares = new WaresSettings(new TarvProjectAsset());
        var icon = wares.Get(0).languageInfo![0].icon = new Texture(1, 1);
        wares.Get(0).languageInfo![1].name = "Good rope";

        Assert.Equal(["0: Rope", "1: Lamp"], wares.GetNames(true));
        Tarv.Game.Language = 1;
        Assert.Equal(["Good rope", "Lamp"], wares.GetNames(false));
        // Language 1 has no icon for the rope, so the one from language 0 is used. The lamp has
        // none at all and index 2 doesn't exist, and both give null.
        Assert.Equal((icon, null, null), (wares.GetIcon(0), wares.GetIcon(1), wares.GetIcon(2)));
        Assert.Equal("Item 2 not found", wares.GetDescription(2));
    }

    [Fact]
    public void AnEditedListKeepsTheIndicesOfItsEntriesRight()
    {
        using var world = World.Create();
        Load(Project(false, "A", "B", "C"));
        var languages = Tarv.Languages;
        // The list goes from A, B, C to B, A, C. Copying index 1 appends a second A at index 3,
        // which is renamed A2. Removing C at index 2 moves A2 there, so the new entry gets index 3
        // again.
        languages.Move(0, down: true);
        Assert.Equal(3, languages.Copy(1));
        languages.Get(3).name += "2";
        languages.Remove(2);
        Assert.Equal(3, languages.Add());

        Assert.Equal(["B", "A", "A2", "New"], languages.GetNames(false));
        // Moving, copying and removing must each renumber the entries, or RealID would no longer
        // match the position.
        Assert.Equal([0, 1, 2, 3], languages.data.Select(language => language.RealID));
    }

    [Fact]
    public void OnlyAnEditorWritesSectionsAndListsChangedFiles()
    {
        // Outside an editor nothing is written, even though a project is loaded.
        using (World.Create())
            Assert.Empty(Load(Project(false, "A")).GetSaveData(false));

        using var world = World.Create(editor: true);
        var registry = Load(Project(false, "A"));
        var (stored, plain, hidden) = (registry.GetLoadData(), registry.GetSaveData(false), registry.GetSaveData(true));
        Assert.Empty(DataHandler.GetFileDifferences(stored, plain));
        // Both ways of writing count as equal, so the flag alone doesn't mark a file as changed.
        Assert.Empty(DataHandler.GetFileDifferences(plain, hidden));
        Tarv.Languages.Add();
        Assert.Equal(["languagesSettings"], DataHandler.GetFileDifferences(stored, registry.GetSaveData(false)));
        // A file found only on the second side counts as a difference too.
        Assert.Equal(["languagesSettings"], DataHandler.GetFileDifferences(new Dictionary<string, TarvDataFile>(), stored));
    }
}
