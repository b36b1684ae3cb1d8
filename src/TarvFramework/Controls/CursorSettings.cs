using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Cursors that tell what a click would do. Of several reasons the one with the highest priority shows.</summary>
public class CursorSettings : BaseData
{
    public CursorChange defaultCursor = new();

    /// <summary>Also over the box that asks for the target.</summary>
    public bool targetValidOriginBox;

    public bool targetValidOriginShortcut;
    public CursorChange targetSelfValid = new();
    public CursorChange targetAllyValid = new();
    public CursorChange targetEnemyValid = new();
    public CursorChange targetAllValid = new();
    public CursorChange targetSelfInvalid = new();
    public CursorChange targetAllyInvalid = new();
    public CursorChange targetEnemyInvalid = new();
    public CursorChange targetAllInvalid = new();
    public CursorChange targetSelfNone = new();
    public CursorChange targetAllyNone = new();
    public CursorChange targetEnemyNone = new();
    public CursorChange targetAllNone = new();
    public bool inActionIgnoreDeath;
    public CursorChange inActionPlayer = new();
    public CursorChange inActionAlly = new();
    public CursorChange inActionEnemy = new();
    public bool showAttackRangeCursor;
    public bool attackRangeCursorOver;
    public CursorChange inAttackRange = new();
    public CursorChange outOfAttackRange = new();

    // The showing ones answer whether the cursor has changed.

    public bool ShowCursor(CursorType type) => throw new NotImplementedException();

    public void RemoveCursor(CursorType type) => throw new NotImplementedException();

    public bool ShowCurrentCursor() => throw new NotImplementedException();

    public void ShowDefaultCursor() => throw new NotImplementedException();

    public void Reset() => throw new NotImplementedException();

    public bool ShowTargetValid(TargetSettings targetSettings) => throw new NotImplementedException();

    public bool ShowTargetInvalid(TargetSettings targetSettings) => throw new NotImplementedException();

    public bool ShowTargetNone(TargetSettings targetSettings) => throw new NotImplementedException();

    public bool ShowTargetOverBox(Combatant user, IShortcut shortcut) => throw new NotImplementedException();

    public void RemoveTargetSelection() => throw new NotImplementedException();

    public bool ShowInAction(BaseAction action) => throw new NotImplementedException();

    public void RemoveInAction(BaseAction action) => throw new NotImplementedException();

    public bool ShowAttackRange(Combatant combatant) => throw new NotImplementedException();

    public void RemoveAttackRange(Combatant combatant) => throw new NotImplementedException();

    public bool ShowAttackRangeCursorOver(Combatant combatant, Combatant target) => throw new NotImplementedException();

    public void RemoveAttackRangeCursorOver(Combatant combatant) => throw new NotImplementedException();

    public bool ShowCustomCursor(CursorChange cursor) => throw new NotImplementedException();

    public void RemoveCustomCursor(CursorChange cursor) => throw new NotImplementedException();
}

/// <summary>A picture for the mouse cursor.</summary>
public class CursorChange : BaseData
{
    public Texture? texture;

    /// <summary>The point that clicks, from the upper left.</summary>
    public Vector2 hotSpot;

    /// <summary>1 draws the cursor by software.</summary>
    public int cursorMode;

    public bool SetCursor() => throw new NotImplementedException();

    public void ResetCursor() => throw new NotImplementedException();
}

/// <summary>In the order of their priority.</summary>
public enum CursorType
{
    Custom = 0, Default = 1, TargetSelfValid = 2, TargetAllyValid = 3, TargetEnemyValid = 4, TargetAllValid = 5,
    TargetSelfInvalid = 6, TargetAllyInvalid = 7, TargetEnemyInvalid = 8, TargetAllInvalid = 9, TargetSelfNone = 10,
    TargetAllyNone = 11, TargetEnemyNone = 12, TargetAllNone = 13, AttackRange = 14, InActionPlayer = 15, InActionAlly = 16,
    InActionEnemy = 17,
}

/// <summary>Moves a cursor on the ground by two axes.</summary>
public class CursorInput : BaseData
{
    [TarvEditorInfo(TarvDataType.InputKey)] public int verticalAxisID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int horizontalAxisID;
    public float axisMinimum = 0.3f;
    public bool useCameraDirection;

    /// <summary>Degrees.</summary>
    public float cameraDirectionOffset;

    public Vector3 GetInput(HorizontalPlaneType horizontalPlane) => throw new NotImplementedException();
}
