/*
 * Loads content files one by one into a fresh world and fails if the log then holds anything but
 * plain messages. Files finds the paths below the content folder and makes each a case of its own.
 * Scenes are loaded by name and templates copied into the world, so that their scripts run; other
 * assets are just loaded.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Halden;
using Xunit;

namespace Game.Tests;

public class ContentTests
{
    private static readonly string[] kinds = [".scene", ".template", ".asset", ".material", ".animator", ".timeline", ".skin", ".look"];

    internal static string Content => ContentFolder.Find();

    /// <summary>
    /// Forward slashes keep the names of the cases the same on all systems.
    /// </summary>
    public static IEnumerable<TheoryDataRow<string>> Files => Directory.EnumerateFiles(Content, "*", SearchOption.AllDirectories)
        .Where(file => kinds.Contains(Path.GetExtension(file)))
        .Select(file => new TheoryDataRow<string>(Path.GetRelativePath(Content, file).Replace('\\', '/')));

    [Theory]
    [MemberData(nameof(Files))]
    public void EveryContentFileIsReadWithoutAWarning(string file)
    {
        using var world = World.Create(new WorldSettings { ContentFolder = Content });
        if (file.EndsWith(".scene", StringComparison.Ordinal))
            Scenes.Load(Path.GetFileNameWithoutExtension(file));
        else if (Assets.Load<EngineObject>(file) is WorldObject template)
            world.Copy(template);
        // The scripts of the first frame can add others, which run from the second one on.
        world.Pass(0.06f);
        Assert.DoesNotContain(EngineLog.Lines, line => line.Level != LogLevel.Message);
    }
}
