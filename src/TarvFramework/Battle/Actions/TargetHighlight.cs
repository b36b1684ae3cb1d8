using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Shows during a choice whom an ability or item could reach, and who is chosen.</summary>
public class TargetHighlight(Combatant owner)
{
    public Combatant Owner => owner;

    /// <summary>The ability or item whose targets are shown.</summary>
    public IShortcut? Shortcut => throw new NotImplementedException();

    public List<Combatant> AvailableTargets => throw new NotImplementedException();

    /// <summary>An entry of the menu is selected.</summary>
    public void SelectAction(IShortcut shortcut) => throw new NotImplementedException();

    /// <summary>The entry is accepted; its targets are chosen next.</summary>
    public void AcceptAction(IShortcut shortcut) => throw new NotImplementedException();

    public void AcceptHighlights() => throw new NotImplementedException();

    public void SelectTarget(Combatant? target, IShortcut? shortcut) => throw new NotImplementedException();

    public void SelectTargets(List<Combatant> targets, IShortcut? shortcut) => throw new NotImplementedException();

    public void RotateToTarget() => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public void HighlightUseRangeCells(bool on) => throw new NotImplementedException();

    public void HighlightAffectRangeCells(bool on) => throw new NotImplementedException();

    public void HighlightAvailableTargetCells(bool on) => throw new NotImplementedException();
}

/// <summary>Marks an object by a cursor, by blinking colours and by its HUD.</summary>
public class HighlightSceneObjectSetting : BaseData
{
    public bool useCursor;
    public WorldObject? cursorPrefab;
    public MountSettings cursorMount = new();
    public bool useBlink;
    public bool blinkChildren = true;
    public FadeColorSettings? blink;
    public bool useBlinkHUD;
    public FadeColorSettings? blinkHUD;

    /// <param name="cursor">Kept by the caller until the highlight ends.</param>
    public void Highlight(WorldObject? obj, ref WorldObject? cursor) => throw new NotImplementedException();

    public void StopHighlight(WorldObject? obj, ref WorldObject? cursor) => throw new NotImplementedException();
}
