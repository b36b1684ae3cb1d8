using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Threading;
using Halden;
using TarvFramework;

/// <summary>
/// Kills the game's process while it saves, a thousand times. Each time, the slot must contain a complete saved game, old or new.
/// </summary>
internal static class KilledSaves
{
    private const int Rounds = 125, AtOnce = 8;

    public static int Run()
    {
        var root = Directory.CreateTempSubdirectory("saves").FullName;
        var folders = Enumerable.Range(0, AtOnce).Select(index => Path.Combine(root, $"{index}")).ToArray();
        var chance = new Random(1);
        var damaged = 0;
        for (var round = 0; round < Rounds; round++)
        {
            var games = Array.ConvertAll(folders, static folder =>
                Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["save", folder]) { RedirectStandardOutput = true })!);
            foreach (var game in games)
            {
                // The game writes this line after its first save, and keeps saving.
                if (game.StandardOutput.ReadLine() == null)
                    throw new InvalidOperationException("The game has ended without saving.");
                Thread.Sleep(chance.Next(20));
                game.Kill();
                game.WaitForExit();
                game.Dispose();
            }
            damaged += folders.Count(static folder => !IsWhole(folder));
        }
        Directory.Delete(root, recursive: true);
        Console.WriteLine($"Of {Rounds * AtOnce} saves whose game was killed, {damaged} are damaged.");
        return damaged == 0 ? 0 : 1;
    }

    private static World Start(string folder)
    {
        var world = World.Create(new WorldSettings { DataFolder = folder });
        new ProjectBuilder()
            // Otherwise the game would refuse to save, because this world has no scene that it could load later.
            .With<GameSettings>(settings => settings.haldenWrapper.useCustomLoadScene = true)
            .With<SaveGameMenuSettings>(menu =>
            {
                menu.saveMenu.useInfo = false;
                menu.fileInfo = PerLanguage.Content("whole");
            }).Start(world);
        return world;
    }

    private static bool IsWhole(string folder)
    {
        using var world = Start(folder);
        return Tarv.SaveGame.GetFileInfo(0).Text == "whole";
    }

    /// <summary>Saves the game again and again until the process is killed.</summary>
    public static void Save(string folder)
    {
        using var world = Start(folder);
        Tarv.Game.NewGame(false);
        for (var i = 0; i < 500; i++)
            Tarv.Game.Variables.Set($"variable {i}", i);
        for (var count = 0; Tarv.SaveGame.Save(0); count++)
            if (count == 0)
                Console.WriteLine("Saving");
    }
}
