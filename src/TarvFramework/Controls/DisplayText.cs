using System;
using Halden;

namespace TarvFramework;

/// <summary>A text that flies over an object for a while, as the damage of a hit.</summary>
public class DisplayText : Script, IEventStarter
{
    public void ShowText(string text, WorldObject? combatant, DisplayTextSettings settings) => throw new NotImplementedException();

    /// <summary>Counts up to the number.</summary>
    public void ShowNumber(int number, WorldObject? combatant, DisplayTextSettings settings) => throw new NotImplementedException();

    public Color Color { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void EventEnded() => throw new NotImplementedException();

    public void DontDestroy() { }

    public void OnSceneLoaded() { }

    public WorldObject? StarterObject => WorldObject;
}
