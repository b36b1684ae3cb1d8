using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class ShortcutHUD : BaseData, IDragOrigin
{
    public bool isGroupShortcut;
    public int listIndex = -1;
    public int startIndex;
    public bool enableTooltip;
    public bool enableDrag;
    public bool enableClick;
    public int clickCount = 2;
    public bool noOuterAssign;
    public ShortcutInnerAssignType innerAssign = ShortcutInnerAssignType.Keep;
    public bool removeOnWorldDrop;
    public SoundClip? removeClip;
    public float removeVolume = 1;
    public bool useGroupTarget;
    public bool useIndividualTarget;
    public bool useAutoTarget;
    public bool autoTargetOnly;
    public bool useClickUse;
    public ChoiceButtonMode cellMode;
    public int rows = 1;
    public int columns = 5;
    public ColumnFill columnFill;
    public Vector2 spacing = new(5, 5);
    public bool setCellSize;
    public float circleRadius = 100;

    /// <summary>Degrees.</summary>
    public float circleDegree = 360;

    /// <summary>Degrees.</summary>
    public float circleFirstOffset;
    public bool circleInverse;
    public TextAnchor circleSlotAnchor = TextAnchor.MiddleCenter;
    public Vector2 circlePosition = new(100, 100);
    public int circleSlotCount = 10;
    public ShortcutPositionSetting[] cellPosition = [];
    public Vector2 cellSize = new(50, 50);
    public bool ownSlotLayouts;
    public ShortcutSlotLayout? slotLayout;

    public List<object> CreateLabels(GUIBox box, ref List<BaseLabel> label, Combatant combatant, Rect bounds) => throw new NotImplementedException();

    public Vector2 GetCellSize(float width, float height) => throw new NotImplementedException();

    public ShortcutLabel GetLabel(GUIBox box, Combatant combatant, Rect bounds, int index) => throw new NotImplementedException();

    public bool HasShortcut(Combatant combatant, int index) => throw new NotImplementedException();

    public void DropCell(Combatant owner, DragInfo drag, int index) => throw new NotImplementedException();

    public void Dropped(DragInfo drag) => throw new NotImplementedException();

    public bool DroppedOnCombatant(Combatant c, DragInfo drag) => throw new NotImplementedException();

    public bool DroppedToWorld(Vector3 position, DragInfo drag) => throw new NotImplementedException();
}

public class ShortcutPositionSetting : BaseData
{
    public Vector2 position;
    public TextAnchor anchor;
    public bool setSize;
    public Vector2 size;
    public bool setSlotIndex;
    public int slotIndex;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: noInnerAssign, enableDoubleClick, emptySlot, assignedSlot, inactiveColor
    }
}

public enum ShortcutInnerAssignType { None = 0, Keep = 1, Remove = 2, Swap = 3 }
