using System;

namespace TarvFramework;

/// <summary>Chooses none, the listed or all but the listed. Stored by number.</summary>
public enum Selector { None = 0, Select = 1, All = 2 }

/// <summary>What saved games hold and where they lie. Fields of saving itself join at their places.</summary>
public class SaveGameMenuSettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>The chosen language is also kept among the stored preferences.</summary>
    public bool storeOptionLanguage;

    public Selector gameVariableSelector = Selector.All;

    /// <summary>Keys that are chosen, or left out, as the selector says.</summary>
    [TarvEditorInfo(isVariableField = true)] public string[] gameVariableList = [];

    public override string FILENAME => "saveGameMenu";

    public bool CanSaveGameVariable(string key) => Array.IndexOf(gameVariableList, key) >= 0
        ? gameVariableSelector == Selector.Select : gameVariableSelector == Selector.All;
}
