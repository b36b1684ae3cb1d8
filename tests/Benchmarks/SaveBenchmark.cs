/*
 * Times a full save and load of a large game against plain file access to the same text. Fill
 * builds the game, saves it to slot 0 and remembers the path and text of that file, on which the
 * other benchmarks rely. Results are grouped into "write" and "read", each with its own baseline:
 * Save is compared with WriteFile, and Load and Parse with ReadFile.
 */
using System;
using System.IO;
using System.Linq;
using System.Text;
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Configs;
using Halden;
using Support;
using TarvFramework;

/// <summary>
/// Measures saving and loading a game with 500 variables, 50 combatants and 2,000 stacks of items. For comparison,
/// also writes and reads the same text as a plain file.
/// </summary>
[MemoryDiagnoser, CategoriesColumn, GroupBenchmarksBy(BenchmarkLogicalGroupRule.ByCategory)]
public class SaveBenchmark
{
    private ContentFiles content = null!;
    private World world = null!;
    private string text = "", file = "";

    [GlobalSetup]
    public void Fill()
    {
        content = new ContentFiles().With("field.scene", """{ "objects": [] }""");
        world = content.Open();
        new ProjectBuilder()
            .With<StatusValuesSettings>(section => section.data = [new("Most health"), new("Health") { type = StatusValueType.Consumable }])
            .With<InventorySettings>(section => section.type = CombatantScope.Individual)
            .With<ItemsSettings>(section => section.data = [new("Arrow") { overrideInventoryAddType = true }])
            .With<CombatantsSettings>(section => section.data = [new("Hero") { noStatusDevelopment = true, startValue = [100, 100] }])
            .With<SaveGameMenuSettings>(menu =>
            {
                // Load grants only ten steps of 0.02 seconds, 0.2 seconds of game time, so the
                // menus' information and fades are switched off.
                menu.saveMenu.useInfo = false;
                menu.loadMenu.useInfo = false;
                menu.useFadeOut = false;
                menu.useFadeIn = false;
            })
            .Start(world);
        Scenes.Load("field");
        world.Step(0.02f);
        Tarv.Game.NewGame(false);
        for (var i = 0; i < 500; i++)
            Tarv.Game.Variables.Set($"variable {i}", i * 0.1f);
        // Makes 50 members with 40 additions of one arrow each, 2,000 in all, the number that Load
        // checks. Inventories are individual, so the arrows are spread over the members.
        for (var i = 0; i < 50; i++)
        {
            var combatant = Tarv.Combatants.Create(0, Tarv.Game.ActiveGroup)!;
            combatant.Init();
            for (var stack = 0; stack < 40; stack++)
                combatant.Inventory.Items.Add(new ItemShortcut(0, 1));
        }
        // Has to come before the file is read, since it writes the file.
        Save();
        file = Path.Combine(DataFolder.FullPath, "savegame0.save");
        text = File.ReadAllText(file);
    }

    [GlobalCleanup]
    public void Close()
    {
        world.Dispose();
        content.Dispose();
    }

    [Benchmark, BenchmarkCategory("write")]
    public bool Save() => Tarv.SaveGame.Save(0);

    [Benchmark(Baseline = true), BenchmarkCategory("write")]
    public void WriteFile()
    {
        // The suffix keeps this copy apart from the saved game, which the "read" benchmarks still
        // need.
        using var plain = new FileStream(file + ".plain", FileMode.Create);
        plain.Write(Encoding.UTF8.GetBytes(text));
        plain.Flush(flushToDisk: true);
    }

    [Benchmark, BenchmarkCategory("read")]
    public int Load()
    {
        if (!Tarv.SaveGame.Load(0))
            throw new InvalidOperationException($"The saved game can't be loaded: {EngineLog.Lines[^1]}");
        // Loading goes on over several frames, so the world is stepped until it ends, at most ten
        // times.
        for (var frame = 0; frame < 10 && Tarv.SaveGame.IsLoading; frame++)
            world.Step(0.02f);
        // Counting the arrows of all members makes an incomplete load fail instead of passing as a
        // fast one.
        var arrows = Tarv.Game.ActiveGroup.GetGroup().Sum(static member => member.Inventory.Items.GetCount(0));
        return arrows == 2000 ? arrows : throw new InvalidOperationException($"{arrows} arrows have come back.");
    }

    /// <summary>
    /// Covers only reading the file and parsing its text, so the difference from Load is the cost
    /// of restoring the game.
    /// </summary>
    [Benchmark, BenchmarkCategory("read")]
    public object Parse() => new XMLParser(DataFolder.Read("savegame0.save")).Parse();

    [Benchmark(Baseline = true), BenchmarkCategory("read")]
    public string ReadFile() => File.ReadAllText(file);
}
