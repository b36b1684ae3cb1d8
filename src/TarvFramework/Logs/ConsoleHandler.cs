using System.Collections.Generic;
using System.Linq;
using System.Text;

namespace TarvFramework;

/// <summary>The lines of a console: either the game's message log, or the log of a single combatant.</summary>
public class ConsoleHandler(bool isCombatantConsole)
{
    /// <summary>The lines of all types, the oldest first.</summary>
    private readonly List<(string Text, int TypeID)> lines = [];

    /// <summary>The number of lines of each type, so that a new line doesn't need to count them.</summary>
    private readonly Dictionary<int, int> counts = [];

    /// <summary>Raised after lines were added or removed.</summary>
    public event Notify? Changed;

    public bool Enabled => isCombatantConsole || Tarv.ConsoleSettings.useConsole;

    private int Limit => isCombatantConsole ? Tarv.ConsoleSettings.maxLinesCombatant : Tarv.ConsoleSettings.maxLines;

    /// <summary>Adds a line and replaces its text codes by their current values. If the type has too many lines, its oldest is removed.</summary>
    public void AddLine(string text, int typeID)
    {
        if (text == "" || !Enabled)
            return;
        var (console, type) = (Tarv.ConsoleSettings, Tarv.ConsoleTypes.Get(typeID));
        var line = console.beforeLineText.Spoken() + text + console.afterLineText.Spoken();
        if (type != null)
            line = type.beforeLineText.Spoken() + line + type.afterLineText.Spoken();
        lines.Add((TextHelper.ReplaceSpecials(line), typeID));
        counts[typeID] = counts.GetValueOrDefault(typeID) + 1;
        if (counts[typeID] > Limit)
        {
            lines.RemoveAt(lines.FindIndex(old => old.TypeID == typeID));
            counts[typeID]--;
        }
        Changed.Tell();
    }

    /// <param name="types">The types of the lines to return; null for all. If a type is in this list
    /// twice, its lines are returned twice.</param>
    /// <param name="invert">Whether the newest line comes first.</param>
    public string GetLines(IReadOnlyList<int>? types = null, bool invert = false)
    {
        List<string> taken = [];
        for (var i = lines.Count - 1; i >= 0 && taken.Count < Limit; i--)
            taken.AddRange(Enumerable.Repeat(lines[i].Text, types?.Count(type => type == lines[i].TypeID) ?? 1));
        if (!invert)
            taken.Reverse();
        var text = new StringBuilder();
        foreach (var line in taken)
            text.Append(line).Append(TextCode.ResetFormat).Append('\n');
        return text.ToString();
    }

    public void Clear()
    {
        lines.Clear();
        counts.Clear();
        Changed.Tell();
    }

    public void Clear(int typeID)
    {
        lines.RemoveAll(line => line.TypeID == typeID);
        counts.Remove(typeID);
        Changed.Tell();
    }
}
