using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

/// <summary>The project data as the build has written it, enciphered sections and pictures included.</summary>
public class ProjectTests
{
    [Fact]
    public void TheGameStartsWithItsOwnProject()
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        var starter = Assets.Load<WorldObject>("Templates/game-start.template")!;
        world.Copy(starter);
        world.Copy(starter);
        world.Step(0.02f);

        Assert.Equal(["日本語", "English", "中文"], Tarv.Languages.GetNames(false));
        Assert.All(Tarv.Languages.data, language => Assert.True(language.icon.IsAlive()));
        Assert.Equal("Default Text", Tarv.Colors.GetName(0));
        Assert.True(Tarv.SaveGameMenu.storeOptionLanguage);
        Assert.IsType<SceneNotes.Settings>(Assert.Single(Tarv.Plugins.data).settings);
        Assert.Empty(Indexes.PointingNowhere());
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }

    /// <summary>What an editor does to a list and takes back again leaves no trace in any other definition.</summary>
    [Fact]
    public void DefinitionsThatNameEachOtherFollowEveryChangeOfTheirLists()
    {
        using var world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
        world.Copy(Assets.Load<WorldObject>("Templates/game-start.template")!);
        world.Step(0.02f);
        var faults = new List<string>();
        foreach (var type in Enum.GetValues<TarvDataType>())
        {
            if (TarvCore.Data!.Of(type) is not { } list)
                continue;
            var before = Texts();
            list.Remove(list.Add());
            Compare($"{type} added and removed", before);
            if (list.Count < 2)
                continue;
            list.Move(0, down: true);
            list.Move(1, down: false);
            Compare($"{type} moved there and back", before);
        }
        Assert.Empty(faults);

        static Dictionary<string, string> Texts() => Indexes.Sections.ToDictionary(
            section => section.FILENAME, section => section.GetData().GetDataFile(section.FILENAME, false).GetXML());

        void Compare(string change, Dictionary<string, string> before) => faults.AddRange(
            Texts().Where(section => section.Value != before[section.Key]).Select(section => $"{change}: {section.Key}"));
    }
}
