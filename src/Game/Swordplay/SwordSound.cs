using System.Collections.Generic;
using System.Linq;
using Halden;

/// <summary>What one of the sounds that clips ask for by name is made of: recordings of which one is drawn, and its pitch.</summary>
public sealed record SwordSound(string[] Recordings, float Lowest, float Highest)
{
    private static readonly Dictionary<string, SwordSound> steel = new()
    {
        ["KazeKiri"] = Of("KazeKirisound", 2, 1.1f, 1.3f), ["Bun"] = Of("Bunsound", 3, 0.7f, 1),
        ["Guard"] = Of("Guardsound", 2, 0.85f, 1.3f), ["Damage"] = Of("Damagesound", 2, 1.1f, 1.3f),
        ["Battou"] = Of("Battousound", 1, 1.1f, 1.3f), ["Dodge"] = Of("Dodgesound", 2, 0.9f, 1.3f),
        ["Daigiri"] = Of("Daigirisound", 2, 0.9f, 1.1f), ["Kick"] = Of("Kicksound", 1, 0.9f, 1.1f),
        ["Kake"] = Of("Kakesound", 3, 0.9f, 1.1f), ["Cloth"] = Of("Clothsound", 4, 0.9f, 1.1f),
        ["Shixtu"] = new(["Atk1", "Atk2"], 0.95f, 1), ["Heaxtu"] = new(["Atk3", "Atk4", "Atk5", "Atk6"], 1, 1),
        ["SideStep"] = new(["SideStep"], 1, 1.25f),
    };

    /// <summary>What sounds otherwise when swords are of wood.</summary>
    private static readonly Dictionary<string, SwordSound> wood = new()
    {
        ["KazeKiri"] = Of("KazeKirisound", 2, 0.9f, 1.1f), ["Bun"] = Of("Bunsound", 3, 0.8f, 0.85f),
        ["Guard"] = Of("WoodGuardsound", 3, 0.8f, 1.25f), ["Damage"] = Of("WoodDamagesound", 2, 0.8f, 0.9f),
        ["Daigiri"] = Of("WoodDaigirisound", 2, 1, 1.1f), ["Kake"] = Of("WoodKakesound", 2, 0.9f, 1.1f),
    };

    /// <summary>None for a name that no clip uses; case counts.</summary>
    public static SwordSound? Find(string name, bool isWooden = false) =>
        isWooden && wood.TryGetValue(name, out var dull) ? dull : steel.GetValueOrDefault(name);

    /// <summary>The pitch belongs to the source: it also bends what that is still playing.</summary>
    public void PlayOn(SoundSource source)
    {
        source.Pitch = Chance.Float(Lowest, Highest);
        source.PlayOneShot(Assets.Resource<SoundClip>("sound/" + Recordings[Chance.Int(0, Recordings.Length)]));
    }

    private static SwordSound Of(string recording, int count, float lowest, float highest) =>
        new([.. Enumerable.Range(1, count).Select(number => recording + number)], lowest, highest);
}
