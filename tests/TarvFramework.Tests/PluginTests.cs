/*
 * Checks how plugins are loaded, notified and replaced together with their project. The sample
 * plugin records its notifications in Calls, and the tests reach the running instance through the
 * static Current.
 */
using System;
using System.IO;
using System.Linq;
using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class PluginTests
{
    [Fact]
    public void APluginIsNotifiedOfWhatItsEntryAsksFor()
    {
        using var world = World.Create();
        var project = new ProjectBuilder().With<PluginsSettings>(section =>
        {
            // The second entry names a namespace without a plugin. The project has to start
            // regardless.
            section.data = [Sample.Settings.Entry(), new("Missing") { isScriptFile = true, nameSpace = "Nowhere" }];
            // Loading creates the settings object, so the greeting can be set only afterwards.
            section.data[0].LoadPlugin();
            ((Sample.Settings)section.data[0].settings!).greeting = "hello";
        });
        project.Start(world);
        world.Step(0.02f);
        TarvCore.Instance.FireSceneLoaded();
        world.Step(0.02f);

        Assert.Equal(["start", "tick", "scene", "tick"], Sample.Settings.Current.Calls);
        Assert.Equal("hello", Sample.Settings.Current.greeting);
        Assert.True(new CallPlugin { pluginID = 7, info = "hello" }.Call());
        Assert.False(new CallPlugin { pluginID = 1 }.Call());
    }

    [Fact]
    public void AnotherProjectBringsItsOwnSectionsAndPlugins()
    {
        using var world = World.Create();
        ProjectBuilder Project(int width) => new ProjectBuilder()
            .With<PluginsSettings>(section => section.data = [Sample.Settings.Entry()])
            .With<GameSettings>(settings => settings.defaultScreen = new(width, 1080));
        Project(1920).Start(world);
        // Current refers to the new instance after the second start, so the old one has to be kept
        // here. It must not receive the tick that follows.
        var old = Sample.Settings.Current;

        Tarv.Initialize(Project(960).Asset);
        world.Step(0.02f);

        Assert.Equal(["start"], old.Calls);
        Assert.Equal(["start", "tick"], Sample.Settings.Current.Calls);
        Assert.Equal(960, TarvCore.Instance.DefaultScreenSize.X);
    }

    [Fact]
    public void ALibraryIsOnlyTakenFromItsFolder()
    {
        using var world = World.Create();
        var folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "Plugins"));
        // The copy has another name than the assembly, so it can be found only by dllName.
        // Overwriting allows repeated runs.
        File.Copy(typeof(Sample.Settings).Assembly.Location, Path.Combine(folder.FullName, "Trial.dll"), true);
        var sample = new PluginSetting("Sample") { dllName = "Trial", nameSpace = "TarvFramework.Tests.Sample" };
        sample.LoadPlugin();
        Assert.IsType<Sample.Settings>(sample.settings);

        new PluginSetting("Evil") { dllName = "../../evil", nameSpace = "Evil" }.LoadPlugin();
        // Single also proves that loading the valid library above logged nothing.
        Assert.Contains("is no plain file name", EngineLog.Lines.Single().Text);
    }
}
