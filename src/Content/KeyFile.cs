using System;
using System.IO;
using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Nodes;
using TarvFramework;

namespace Content;

/// <summary>The settings file with the encryption keys.</summary>
internal static class KeyFile
{
    private static readonly JsonSerializerOptions layout = new() { WriteIndented = true };

    /// <summary>Creates all keys that are missing. Existing keys are never replaced, since they are needed to decrypt older data.</summary>
    public static void DrawMissing(string folder)
    {
        var path = Path.Combine(folder, SecurityKeys.FileName);
        var keys = File.Exists(path) ? JsonNode.Parse(File.ReadAllText(path))!.AsObject() : [];
        var drawn = false;
        foreach (var name in SecurityKeys.Names)
            if (!keys.ContainsKey(name))
            {
                keys[name] = Convert.ToBase64String(RandomNumberGenerator.GetBytes(SecurityKeys.Size));
                drawn = true;
            }
        if (drawn)
            File.WriteAllText(path, keys.ToJsonString(layout) + "\n");
    }
}
