using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class TargetHighlight
{
    public void SelectAction(IShortcut shortcut) => throw new NotImplementedException();

    public void AcceptAction(IShortcut shortcut) => throw new NotImplementedException();

    public void SelectTarget(Combatant none, IShortcut shortcut) => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public void HighlightUseRangeCells(Vector2 off) => throw new NotImplementedException();

    public void HighlightAffectRangeCells(Vector2 off) => throw new NotImplementedException();

    public void HighlightAvailableTargetCells(Vector2 off) => throw new NotImplementedException();
}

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
}
