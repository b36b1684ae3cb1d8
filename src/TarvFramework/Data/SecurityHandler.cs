using System;

namespace TarvFramework;

/// <summary>Enciphers texts: one pair of operations for saved games, one for data files.</summary>
public interface ISecurityHandler
{
    string SaveGame(string text);

    /// <summary>A save text that was stored in the clear passes unchanged.</summary>
    string LoadGame(string text);

    string SaveData(string text);

    string LoadData(string text);
}
