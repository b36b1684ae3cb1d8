using System;
using System.Diagnostics;
using Halden;

/// <summary>Two hours of game time in a scene that keeps making and destroying objects; memory must stay level.</summary>
internal static class Endurance
{
    private const int Frames = 2 * 60 * 60 * 60;

    private sealed class Spawner : Script
    {
        protected override void EveryFrame()
        {
            if (Clock.Frame % 3 != 0)
                return;
            var made = World.Current.Add("Spark");
            made.Transform.Position = Chance.InSphere * 10;
            made.Add<SphereCollider>();
            made.Add<Fader>();
            World.Current.Add("Child", made).Add<SoundSource>();
            Destroy(made, Chance.Float(0.5f, 2));
        }
    }

    private sealed class Fader : Script
    {
        protected override void WhenStarted()
        {
            Tweens.Value(this, 0, 1, 0.5f, _ => { });
            CallEvery("Pulse", 0.1f, 0.2f);
        }

        private void Pulse() => Transform.Turn(new(0, 10, 0));
    }

    public static int Run()
    {
        using var world = World.Create();
        world.Add("Spawner").Add<Spawner>();
        var clock = Stopwatch.StartNew();
        long first = 0, last = 0;
        for (var frame = 1; frame <= Frames; frame++)
        {
            world.Step(1f / 60);
            if (frame % (Frames / 12) != 0)
                continue;
            last = GC.GetTotalMemory(forceFullCollection: true) / 1024;
            first = first == 0 ? last : first;
            Console.WriteLine($"{frame / 3600,4} min of game time, {clock.Elapsed.TotalSeconds,5:0} s: {last:N0} kB, {world.Log.Lines.Count} lines in the log");
        }
        var isLevel = last < first * 1.1 + 200;
        Console.WriteLine(isLevel ? "Memory stays level." : "Memory grows!");
        return isLevel ? 0 : 1;
    }
}
