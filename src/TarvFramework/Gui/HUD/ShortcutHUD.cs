using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public enum ShortcutInnerAssignType { None = 0, Keep = 1, Remove = 2, Swap = 3 }

/// <summary>Shortcut slots to use, drag and assign: a hotbar.</summary>
public class ShortcutHUD : BaseData, IDragOrigin
{
    public bool isGroupShortcut;

    /// <summary>−1 for the one in use.</summary>
    public int listIndex = -1;

    /// <summary>The first slot that is shown.</summary>
    public int startIndex;
    public bool enableTooltip;
    public bool enableDrag;
    public bool enableClick;

    /// <summary>Clicks that use a slot.</summary>
    public int clickCount = 2;

    /// <summary>Only what comes from these slots can be dropped here.</summary>
    public bool noOuterAssign;

    /// <summary>What happens to the slot that it comes from.</summary>
    public ShortcutInnerAssignType innerAssign = ShortcutInnerAssignType.Keep;

    /// <summary>Dropping something into the world clears its slot.</summary>
    public bool removeOnWorldDrop;
    public SoundClip? removeClip;
    public float removeVolume = 1;

    // Whom a click uses it on; the last one asks for the target.

    public bool useGroupTarget;
    public bool useIndividualTarget;
    public bool useAutoTarget;
    public bool autoTargetOnly;
    public bool useClickUse;

    /// <summary>A grid, a circle, or places of their own.</summary>
    public ChoiceButtonMode cellMode;
    public int rows = 1;
    public int columns = 5;
    public ColumnFill columnFill;
    public Vector2 spacing = new(5, 5);
    public bool setCellSize;
    public float circleRadius = 100;

    /// <summary>Degrees.</summary>
    public float circleDegree = 360;

    /// <summary>Degrees; 0 is the top, 90 the right.</summary>
    public float circleFirstOffset;
    public bool circleInverse;
    public TextAnchor circleSlotAnchor = TextAnchor.MiddleCenter;
    public Vector2 circlePosition = new(100, 100);
    public int circleSlotCount = 10;
    public ShortcutPositionSetting[] cellPosition = [];
    public Vector2 cellSize = new(50, 50);

    /// <summary>Overrules the shortcut settings.</summary>
    public bool ownSlotLayouts;
    public ShortcutSlotLayout? slotLayout;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Get("noInnerAssign", false))
            innerAssign = ShortcutInnerAssignType.None;
        enableClick = data.Get("enableDoubleClick", enableClick);
        if (data.GetFile("emptySlot") is { } empty)
            ReadOlderLayout(data, empty);
    }

    private void ReadOlderLayout(DataObject data, DataObject empty)
    {
        ownSlotLayouts = true;
        slotLayout = new();
        slotLayout.empty.SetData(empty);
        if (data.GetFile("assignedSlot") is { } assigned)
            slotLayout.assigned.SetData(assigned);
        var inactive = data.Get("inactiveColor", new float[4]);
        slotLayout.empty.inactiveColor = slotLayout.assigned.inactiveColor =
            inactive.Length < 4 ? default : new(inactive[0], inactive[1], inactive[2], inactive[3]);
    }

    public List<BaseLabel> CreateLabels(GUIBox box, Combatant? combatant, Rect bounds) => throw new NotImplementedException();

    public ShortcutSlotLayout Layout => throw new NotImplementedException();

    public bool HasShortcut(Combatant combatant, int index) => throw new NotImplementedException();

    public PreviewSelection? GetShortcut(Combatant combatant, int index) => throw new NotImplementedException();

    public ChoiceContent? GetDrag(Combatant owner, IShortcut shortcut, int index) => throw new NotImplementedException();

    /// <summary>Something was dropped onto a slot.</summary>
    public void DropCell(Combatant owner, DragInfo drag, int index) => throw new NotImplementedException();

    public void Dropped(DragInfo drag) { }

    public bool DroppedOnCombatant(Combatant c, DragInfo drag) => throw new NotImplementedException();

    public bool DroppedToWorld(Vector3 position, DragInfo drag) => throw new NotImplementedException();
}

/// <summary>The place of one slot.</summary>
public class ShortcutPositionSetting : BaseData
{
    public Vector2 position;

    /// <summary>The point of the slot that lies at the position.</summary>
    public TextAnchor anchor;
    public bool setSize;
    public Vector2 size;

    /// <summary>Shows another slot than the next one.</summary>
    public bool setSlotIndex;
    public int slotIndex;
}
