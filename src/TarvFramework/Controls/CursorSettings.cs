using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class CursorSettings : CursorChange
{
    public CursorChange? defaultCursor;
    public bool targetValidOriginBox;
    public bool targetValidOriginShortcut;
    public CursorChange? targetSelfValid;
    public CursorChange? targetAllyValid;
    public CursorChange? targetEnemyValid;
    public CursorChange? targetAllValid;
    public CursorChange? targetSelfInvalid;
    public CursorChange? targetAllyInvalid;
    public CursorChange? targetEnemyInvalid;
    public CursorChange? targetAllInvalid;
    public CursorChange? targetSelfNone;
    public CursorChange? targetAllyNone;
    public CursorChange? targetEnemyNone;
    public CursorChange? targetAllNone;
    public bool inActionIgnoreDeath;
    public CursorChange? inActionPlayer;
    public CursorChange? inActionAlly;
    public CursorChange? inActionEnemy;
    public bool showAttackRangeCursor;
    public bool attackRangeCursorOver;
    public CursorChange? inAttackRange;
    public CursorChange? outOfAttackRange;

    public bool ShowTargetValid(TargetSettings targetSettings) => throw new NotImplementedException();

    public bool ShowTargetInvalid(TargetSettings targetSettings) => throw new NotImplementedException();

    public bool ShowTargetNone(TargetSettings targetSettings) => throw new NotImplementedException();

    public bool ShowInAction(BaseAction action) => throw new NotImplementedException();

    public void ShowAttackRange(Combatant combatant) => throw new NotImplementedException();
}

public class CursorChange : BaseData
{
    public Texture? texture;
    public Vector2 hotSpot;

    public virtual bool SetCursor() => throw new NotImplementedException();
}

public enum CursorType
{
    Custom = 0, Default = 1, TargetSelfValid = 2, TargetAllyValid = 3, TargetEnemyValid = 4, TargetAllValid = 5,
    TargetSelfInvalid = 6, TargetAllyInvalid = 7, TargetEnemyInvalid = 8, TargetAllInvalid = 9, TargetSelfNone = 10,
    TargetAllyNone = 11, TargetEnemyNone = 12, TargetAllNone = 13, AttackRange = 14, InActionPlayer = 15, InActionAlly = 16,
    InActionEnemy = 17,
}

public class CursorInput : BaseData
{
    [TarvEditorInfo(TarvDataType.InputKey)] public int verticalAxisID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int horizontalAxisID;
    public float axisMinimum = 0.3f;
    public bool useCameraDirection;

    /// <summary>Degrees.</summary>
    public float cameraDirectionOffset;
}
