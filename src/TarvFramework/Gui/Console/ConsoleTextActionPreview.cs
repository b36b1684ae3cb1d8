/*
 * Gives each kind of console message its own settings class with a switch, a line type and a text
 * for each language. ConsoleSettings creates the objects, mostly with a text of its own. The three
 * common fields are declared again in each class instead of being inherited, so a change to them
 * has to be repeated in every class.
 */
using System;

namespace TarvFramework;

public class ConsoleTextActionPreview : BaseData
{
    /// <summary>
    /// Object initialisers run after this one, so ConsoleSettings can switch a message off with
    /// enabled = false. Without that, it starts on.
    /// </summary>
    public bool enabled = true;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int typeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");
    /// <summary>
    /// Starts false for abilities, casts and items alike, because no initialiser in ConsoleSettings
    /// sets it.
    /// </summary>
    public bool usePerCombatant;

    public Combatant Print => throw new NotImplementedException();
}

public class ConsoleTextActionSimple : BaseData
{
    public bool enabled = true;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int typeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");
}

public class ConsoleTextActionSingle : BaseData
{
    public bool enabled = true;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int typeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");
}

public class ConsoleTextAI : BaseData
{
    public bool enabled = true;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int typeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");
}

public class ConsoleTextCombatant : BaseData
{
    public bool enabled = true;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int typeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");
}

public class ConsoleTextCrafting : BaseData
{
    public bool enabled = true;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int typeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");
}

public class ConsoleTextDurability : BaseData
{
    public bool enabled = true;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int typeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");
    /// <summary>
    /// Starts false in the weapon and armour messages alike, since ConsoleSettings sets only their
    /// text.
    /// </summary>
    public bool absoluteChange;
}

public class ConsoleTextGroupLearning : BaseData
{
    public bool enabled = true;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int typeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");
}

public class ConsoleTextInventory : BaseData
{
    public bool enabled = true;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int typeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");
}

/// <summary>
/// Serves more than learning: forgetting, logs, quests, tasks and research trees use it too, so a
/// field added here appears in all of them.
/// </summary>
public class ConsoleTextLearning : BaseData
{
    public bool enabled = true;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int typeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");
}

public class ConsoleTextLevelUp : BaseData
{
    public bool enabled = true;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int typeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");
}

public class ConsoleTextStatusEffect : BaseData
{
    public bool enabled = true;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int typeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");
}

/// <summary>
/// The number to insert depends on the message, not on this class: the increase and decrease
/// patterns need the change, such as 5, and the set pattern the new value, such as 80.
/// </summary>
public class ConsoleTextStatusValue : BaseData
{
    public bool enabled = true;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int typeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");
}
