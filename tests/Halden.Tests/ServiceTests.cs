using System.Collections.Generic;
using System.IO;
using System.Numerics;
using Xunit;

namespace Halden.Tests;

public class ServiceTests
{
    private sealed class Asker : Script
    {
        public readonly List<string> Answers = [];

        protected override void WhenStarted()
        {
            // The number of the frame is noted when the answer arrives, not when it was asked for.
            // This lets the test tell an answer within the call from one in the next frame.
            Services.Adverts.ShowVideo("", outcome => Answers.Add($"{outcome} in {Clock.Frame}"));
            Services.Ranking.SignIn(well => Answers.Add($"{well} in {Clock.Frame}"));
            Services.Ranking.ReportScore("all", 50);
            Services.Ranking.ReportScore("all", 20);
        }
    }

    [Fact]
    public void LocalServicesAnswerInTheNextFrame()
    {
        using var world = World.Create();
        var asker = world.Add().Add<Asker>();
        world.Step(0.1f);
        // The questions were asked in this first step, so no answer may be there yet, and signing
        // in isn't finished either.
        Assert.Empty(asker.Answers);
        Assert.False(Services.Ranking.IsSignedIn);
        world.Step(0.1f);
        Assert.Equal(["Finished in 2", "True in 2"], asker.Answers);
    }

    [Fact]
    public void AScoreThatCannotBeSavedIsReportedAsLostAndDoesNotStopTheGame()
    {
        var file = Path.GetTempFileName();
        try
        {
            // This folder can't be created, since its parent is a file.
            using var world = World.Create(new WorldSettings { DataFolder = Path.Combine(file, "data") });
            // It begins as null, and Assert.False fails for null, so a callback that isn't called
            // can't pass for the answer "lost".
            bool? isKept = null;
            Services.Ranking.ReportScore("all", 50, answer => isKept = answer);
            world.Step(0.1f);
            Assert.False(isKept);
            Assert.Contains(EngineLog.Lines, line => line.Level == LogLevel.Error);
        }
        finally
        {
            File.Delete(file);
        }
    }

    [Fact]
    public void TheBestScoresAreShownInASingleWindowUntilItIsClosed()
    {
        using var world = World.Create();
        Services.Ranking.ReportScore("all", 50);
        Services.Ranking.ReportScore("all", 20);
        Services.Ranking.ShowScores();
        // The second call must not open another window, which is why a single object is expected
        // below.
        Services.Ranking.ShowScores();
        world.Step(0.1f);
        world.Step(0.1f);
        var view = Assert.Single(world.Objects, thing => thing.Name == "Ranking");

        // The "Close" button is at the window's lower end.
        world.Touch(0, new(960, 540 - 44));
        // The finger has to be down for one step and lifted in another, so that the button gets a
        // press and a release.
        world.Step(0.1f);
        world.Lift(0);
        world.Step(0.1f);
        Assert.False(view.IsAlive());
    }

    [Fact]
    public void SharingSavesAScreenshotOnlyIfThereIsAWindow()
    {
        using var world = World.Create();
        var shared = "";
        Services.Videos.Uploaded += name => shared = name;
        Services.Videos.Share();
        Assert.Equal("", shared);
        // A handler here plays the part of a window: it writes the file and answers that this
        // worked. Without one, the call before it left the name empty.
        world.PictureAsked += (file, answer) =>
        {
            File.WriteAllText(file, "");
            answer(true);
        };
        Services.Videos.Share();
        Assert.True(DataFolder.Exists(shared));
    }

    private sealed class Landmark : Script
    {
        /// <summary>
        /// Keeps the position at the moment of creation, which shows whether the pool places an
        /// object before its scripts wake up or only afterwards.
        /// </summary>
        public Vector3 Born;

        protected override void WhenCreated() => Born = Transform.Position;
    }

    [Fact]
    public void APoolReusesObjectsThatWereDisabled()
    {
        using var world = World.Create();
        var spark = world.Add("Spark");
        spark.Add<Landmark>();
        world.Add().Add<ObjectPool>().items = [new PoolItem { name = "spark", template = spark }];
        var first = ObjectPool.Take("spark", new(1, 0, 0), Quaternion.Identity)!;
        Assert.Equal(new Vector3(1, 0, 0), first.Get<Landmark>()!.Born);
        // The first spark is still active, so it can't be handed out again and another one has to
        // be made.
        var second = ObjectPool.Take("spark", new(2, 0, 0), Quaternion.Identity);
        Assert.NotSame(first, second);
        first.Active = false;
        // Disabling is all it takes to give an object back. Taking it again moves it and makes it
        // active.
        Assert.Same(first, ObjectPool.Take("spark", new(3, 0, 0), Quaternion.Identity));
        Assert.Equal((true, new Vector3(3, 0, 0)), (first.Active, first.Transform.Position));
        Assert.Null(ObjectPool.Take("smoke", default, Quaternion.Identity));
    }

    /// <summary>
    /// Missing or null members, and even a bare null, count as a readable file without content. A
    /// value of the wrong type or an empty file counts as broken, and such a file is kept under
    /// another name.
    /// </summary>
    [Theory]
    [InlineData("""{"Ints":null,"Texts":{"name":null},"Scores":null}""", false)]
    [InlineData("{}", false)]
    [InlineData("null", false)]
    [InlineData("""{"Ints":7,"Scores":7}""", true)]
    [InlineData("", true)]
    public void TheGameGoesOnWithDamagedFiles(string text, bool isBroken)
    {
        var folder = Directory.CreateTempSubdirectory("halden-kept-");
        try
        {
            foreach (var file in new[] { "preferences.json", "ranking.json" })
                File.WriteAllText(Path.Combine(folder.FullName, file), text);
            using var world = World.Create(new WorldSettings { DataFolder = folder.FullName });
            Assert.Equal((0, ""), (Preferences.GetInt("stage"), Preferences.GetText("name")));
            Preferences.SetInt("stage", 3);
            Preferences.Flush();
            // Writing both files after the damaged ones were read shows that saving works again,
            // too.
            Services.Ranking.ReportScore("all", 50);
            Assert.Equal(3, Preferences.GetInt("stage"));
            Assert.Equal(isBroken, File.Exists(Path.Combine(folder.FullName, "preferences.json.broken")));
            Assert.Equal(isBroken, File.Exists(Path.Combine(folder.FullName, "ranking.json.broken")));
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    [Fact]
    public void AFileThatCannotBeReadNowIsNotOverwritten()
    {
        var folder = Directory.CreateTempSubdirectory("halden-kept-");
        var file = Path.Combine(folder.FullName, "preferences.json");
        try
        {
            File.WriteAllText(file, """{"Ints":{"stage":9}}""");
            // The open stream shares the file with nobody, so it can't be read or written. The
            // world is closed before the stream, which keeps the lock in place for the world's
            // whole life.
            using (new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            using (World.Create(new WorldSettings { DataFolder = folder.FullName }))
            {
                Assert.Equal(0, Preferences.GetInt("stage"));
                Preferences.SetInt("stage", 1);
                Preferences.Flush();
                Assert.True(DataFolder.IsFailing);
            }
            using var later = World.Create(new WorldSettings { DataFolder = folder.FullName });
            // If the failed read had been taken for an empty file, the 1 would have replaced the
            // 9.
            Assert.Equal(9, Preferences.GetInt("stage"));
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }
}
