using System;
using System.Collections.Generic;
using Halden;

/// <summary>Lists when fighters ask for a sound by its name, to be compared with the pictures.</summary>
internal sealed class Sounds
{
    /// <summary>Attached to each fighter: gets what his clips and events ask for.</summary>
    private sealed class Ear : Script
    {
        public readonly List<string> Heard = [];

        private void AttackSoundOn(string name) => Heard.Add(name);
    }

    private readonly List<string> lines = [];

    public void Watch(float time)
    {
        foreach (var animator in World.Current.FindAll<StateAnimator>())
        {
            var ear = animator.WorldObject.GetOrAdd<Ear>();
            foreach (var name in ear.Heard)
                lines.Add($"{time,7:0.00} s  {animator.WorldObject.Name} {name}, {animator.GetState()}");
            ear.Heard.Clear();
        }
    }

    public void Tell()
    {
        Console.WriteLine("\nSounds:");
        lines.ForEach(Console.WriteLine);
    }
}
