using System.Collections.Generic;
using Halden;
using TarvFramework;

/// <summary>Holds the sounds for sword fights. There is only one such object, which stays when another scene is loaded.</summary>
public class SoundManagerCS : Script
{
    public SoundClip? KazeKirisound1, KazeKirisound2;
    public SoundClip? Bunsound1, Bunsound2, Bunsound3;
    public SoundClip? Guardsound1, Guardsound2, WoodGuardsound1, WoodGuardsound2, WoodGuardsound3;
    public SoundClip? Damagesound1, Damagesound2, WoodDamagesound1, WoodDamagesound2;
    public SoundClip? Battousound1;
    public SoundClip? Dodgesound1, Dodgesound2;
    public SoundClip? Daigirisound1, Daigirisound2, WoodDaigirisound1, WoodDaigirisound2;
    public SoundClip? Kicksound1;
    public SoundClip? Kakesound1, Kakesound2, Kakesound3, WoodKakesound1, WoodKakesound2;
    public SoundClip? Clothsound1, Clothsound2, Clothsound3, Clothsound4;
    public SoundClip? Atk1, Atk2, Atk3, Atk4, Atk5, Atk6;
    public SoundClip? SideStep;

    private static readonly PerWorld<SoundManagerCS> single = new();

    protected override void WhenCreated()
    {
        if (single.Value.IsAlive())
            HaldenWrapper.Destroy(WorldObject);
        else
            single.Value = this;
    }

    protected override void WhenStarted()
    {
        if (single.Value != this)
            return;
        Transform.Root.WorldObject.KeepAcrossLoads();
        StartRoutine(Open());
    }

    /// <summary>
    /// Loads all recordings in advance, one per frame, so that the first cut doesn't wait for its
    /// sounds. Reading a recording's length loads it.
    /// </summary>
    private IEnumerator<Wait> Open()
    {
        foreach (var field in typeof(SoundManagerCS).GetFields())
            if (field.GetValue(this) is SoundClip { Length: > 0 })
                yield return Wait.Frame;
    }

    /// <summary>Returns the sound with a name that an animation clip or event uses, or null if there is none. Names are case-sensitive.</summary>
    /// <param name="isWooden">Whether the fighters use practice swords, which sound duller.</param>
    public SwordSound? Find(string name, bool isWooden) => (name, isWooden) switch
    {
        ("KazeKiri", false) => new(1.1f, 1.3f, KazeKirisound1, KazeKirisound2),
        ("KazeKiri", true) => new(0.9f, 1.1f, KazeKirisound1, KazeKirisound2),
        ("Bun", false) => new(0.7f, 1, Bunsound1, Bunsound2, Bunsound3),
        ("Bun", true) => new(0.8f, 0.85f, Bunsound1, Bunsound2, Bunsound3),
        ("Guard", false) => new(0.85f, 1.3f, Guardsound1, Guardsound2),
        ("Guard", true) => new(0.8f, 1.25f, WoodGuardsound1, WoodGuardsound2, WoodGuardsound3),
        ("Damage", false) => new(1.1f, 1.3f, Damagesound1, Damagesound2),
        ("Damage", true) => new(0.8f, 0.9f, WoodDamagesound1, WoodDamagesound2),
        ("Battou", _) => new(1.1f, 1.3f, Battousound1),
        ("Dodge", _) => new(0.9f, 1.3f, Dodgesound1, Dodgesound2),
        ("Daigiri", false) => new(0.9f, 1.1f, Daigirisound1, Daigirisound2),
        ("Daigiri", true) => new(1, 1.1f, WoodDaigirisound1, WoodDaigirisound2),
        ("Kick", _) => new(0.9f, 1.1f, Kicksound1),
        ("Kake", false) => new(0.9f, 1.1f, Kakesound1, Kakesound2, Kakesound3),
        ("Kake", true) => new(0.9f, 1.1f, WoodKakesound1, WoodKakesound2),
        ("Cloth", _) => new(0.9f, 1.1f, Clothsound1, Clothsound2, Clothsound3, Clothsound4),
        ("Shixtu", _) => new(0.95f, 1, Atk1, Atk2),
        ("Heaxtu", _) => new(1, 1, Atk3, Atk4, Atk5, Atk6),
        ("SideStep", _) => new(1, 1.25f, SideStep),
        _ => null,
    };
}

/// <summary>A sound of a sword fight: one of several recordings, chosen at random, with a random pitch.</summary>
public sealed class SwordSound(float lowest, float highest, params SoundClip?[] recordings)
{
    public SoundClip? Draw() => recordings[Chance.Int(0, recordings.Length)];

    /// <summary>
    /// Returns a random pitch for the next sound. Setting the pitch of a sound source also changes the
    /// sounds that this source is already playing.
    /// </summary>
    public float DrawPitch() => Chance.Float(lowest, highest);
}
