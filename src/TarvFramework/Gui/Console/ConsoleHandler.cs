using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>The lines that a console holds: the game's message log, or a combatant's own one.</summary>
public class ConsoleHandler
{
    public ConsoleHandler(bool isCombatantConsole) => throw new NotImplementedException();

    /// <summary>Told after each change.</summary>
    public event Notify? Changed { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public bool Enabled => throw new NotImplementedException();

    public void AddLine(string text, int typeID) => throw new NotImplementedException();

    /// <param name="types">None for all.</param>
    /// <param name="invert">The newest comes first.</param>
    public string GetLines(IReadOnlyList<int>? types, bool invert) => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public void Clear(int typeID) => throw new NotImplementedException();
}
