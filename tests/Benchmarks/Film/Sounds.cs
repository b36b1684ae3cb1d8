using System;
using System.Collections.Generic;
using Halden;

/// <summary>Records when each fighter plays a sound, and prints a list to compare with the film's images.</summary>
internal sealed class Sounds
{
    /// <summary>Attached to each fighter: records the sounds that his clips and events ask for.</summary>
    private sealed class Ear : Script
    {
        public readonly List<string> Heard = [];

        private void AttackSoundOn(string name) => Heard.Add(name);

        private void BladeLands() => Heard.Add("on the ground");
    }

    private readonly List<(float Time, StateAnimator Animator, string Text)> heard = [];

    public void Watch(float time)
    {
        foreach (var animator in World.Current.FindAll<StateAnimator>())
        {
            var ear = animator.WorldObject.GetOrAdd<Ear>();
            foreach (var name in ear.Heard)
                heard.Add((time, animator, $"{animator.WorldObject.Name} {name}, {animator.GetState()}"));
            ear.Heard.Clear();
        }
    }

    /// <summary>
    /// Prints all sounds. For the sound of a hit, also prints how near the blade came to the body,
    /// and how long after the sound this happened.
    /// </summary>
    public void Print(Blades blades)
    {
        Console.WriteLine("\nSounds:");
        foreach (var (time, animator, text) in heard)
        {
            var hit = text.Contains(" Damage,") && blades.Nearest(animator, time) is var (gap, met) ? $"; the blade is {gap * 100:0} cm away {(met - time) * 1000:+0;-0;0} ms later" : "";
            Console.WriteLine($"{time,7:0.00} s  {text}{hit}");
        }
    }
}
