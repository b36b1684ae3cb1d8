using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>What dragging from slot to slot does: nothing, fill the other, move, or exchange both.</summary>
public enum ShortcutInnerAssignType { None = 0, Keep = 1, Remove = 2, Swap = 3 }

/// <summary>Shortcut slots to use, drag and assign: a hotbar.</summary>
public class ShortcutHUD : BaseData, IDragOrigin
{
    /// <summary>Shows the shortcut slots of the combatant's group, not his own.</summary>
    public bool isGroupShortcut;

    /// <summary>The shortcut list that is shown, by its number; −1 means the current one.</summary>
    public int listIndex = -1;

    /// <summary>The first slot that is shown.</summary>
    public int startIndex;

    /// <summary>A slot has a tooltip that explains what is in it.</summary>
    public bool enableTooltip;

    /// <summary>Whether the player can drag entries onto a combatant or into another list.</summary>
    public bool enableDrag;
    public bool enableClick;

    /// <summary>How many clicks use what is in a slot.</summary>
    public int clickCount = 2;

    /// <summary>Only what lies in one of these slots can be dragged into another one.</summary>
    public bool noOuterAssign;

    /// <summary>What happens to a slot when its content is dragged into another one: it keeps it, is emptied, or the two change places.</summary>
    public ShortcutInnerAssignType innerAssign = ShortcutInnerAssignType.Keep;

    /// <summary>Dragging a slot's content out of the HUD empties the slot.</summary>
    public bool removeOnWorldDrop;
    public SoundClip? removeClip;
    public float removeVolume = 1;

    // Whom a click uses it on; the last one asks for the target.

    /// <summary>A click on a slot uses its content on the target that is locked for the whole group.</summary>
    public bool useGroupTarget;

    /// <summary>A click on a slot uses its content on the target that is locked for the combatant himself.</summary>
    public bool useIndividualTarget;

    /// <summary>A click on a slot uses its content on targets that it finds by itself.</summary>
    public bool useAutoTarget;

    /// <summary>Only what finds its targets by itself can be used from here.</summary>
    public bool autoTargetOnly;

    /// <summary>A click on a slot uses its content, and the player chooses the target.</summary>
    public bool useClickUse;

    /// <summary>How slots are arranged: in a grid, a circle, or at places of their own.</summary>
    public ChoiceButtonMode cellMode;
    public int rows = 1;
    public int columns = 5;

    /// <summary>
    /// Whether the cells fill one row after the other ("Vertical") or one column after the other ("Horizontal"): the other way
    /// round than in GUI boxes.
    /// </summary>
    public ColumnFill columnFill;
    public Vector2 spacing = new(5, 5);
    public bool setCellSize;
    public float circleRadius = 100;

    /// <summary>How much of a circle they fill, in degrees; 360 is all of it.</summary>
    public float circleDegree = 360;

    /// <summary>Where the circle begins, in degrees: 0 is the top, 90 the right.</summary>
    public float circleFirstOffset;
    public bool circleInverse;

    /// <summary>Which point of each slot lies on the circle.</summary>
    public TextAnchor circleSlotAnchor = TextAnchor.MiddleCenter;

    /// <summary>Where the circle's middle lies, within the element.</summary>
    public Vector2 circlePosition = new(100, 100);
    public int circleSlotCount = 10;

    /// <summary>The places of the slots, the first one's first; only where <see cref="cellMode"/> asks for them.</summary>
    public ShortcutPositionSetting[] cellPosition = [];

    /// <summary>How large a slot is; in a grid only with <see cref="setCellSize"/>, otherwise the slots share the element's room.</summary>
    public Vector2 cellSize = new(50, 50);

    /// <summary>How slots look is said here, not by the shortcut settings.</summary>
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

    #region Cells

    /// <summary>A label for each slot that is shown.</summary>
    public List<BaseLabel> CreateLabels(GUIBox box, Combatant combatant, Rect bounds)
    {
        List<BaseLabel> labels = [];
        var size = GetCellSize(bounds.Width, bounds.Height);
        for (var i = 0; i < CellCount; i++)
        {
            var slot = cellMode == ChoiceButtonMode.Position && cellPosition[i].setSlotIndex ? cellPosition[i].slotIndex : startIndex + i;
            labels.Add(GetLabel(box, combatant, GetCell(i, size), slot));
        }
        return labels;
    }

    private int CellCount => cellMode switch
    {
        ChoiceButtonMode.Circle => circleSlotCount,
        ChoiceButtonMode.Position => cellPosition.Length,
        _ => rows < 1 || columns < 1 ? 0 : rows * columns,
    };

    public Vector2 GetCellSize(float width, float height) => cellMode != ChoiceButtonMode.List || setCellSize ? cellSize
        : new((width - spacing.X * (columns - 1)) / columns, (height - spacing.Y * (rows - 1)) / rows);

    private Rect GetCell(int index, Vector2 size)
    {
        switch (cellMode)
        {
            case ChoiceButtonMode.Circle:
                // An arc has a slot at both of its ends, a full circle only one where they meet.
                var step = circleDegree >= 360 ? 360f / circleSlotCount : circleSlotCount > 1 ? circleDegree / (circleSlotCount - 1) : 0;
                var angle = 180 - circleFirstOffset + (circleInverse ? step : -step) * index;
                return Anchored(VectorHelper.CirclePosition(circlePosition, circleRadius, angle), size, circleSlotAnchor);
            case ChoiceButtonMode.Position:
                var place = cellPosition[index];
                return Anchored(place.position, place.setSize ? place.size : size, place.anchor);
            default:
                return new(GUIHelper.GetCell(index, rows, columns, columnFill) * (size + spacing), size);
        }
    }

    private static Rect Anchored(Vector2 point, Vector2 size, TextAnchor anchor) => new(point - GUIHelper.GetVector2Anchor(size, anchor), size);

    public ShortcutLabel GetLabel(GUIBox box, Combatant combatant, Rect bounds, int index)
    {
        var preview = GetShortcut(combatant, index);
        var label = Layout.Create(this, box, preview?.User ?? combatant, preview?.Shortcut, bounds, index, preview);
        label.Origin = SlotOf(combatant, isGroupShortcut, listIndex, index);
        return label;
    }

    public ShortcutSlotLayout Layout => OwnOrDefault.Of(ownSlotLayouts, slotLayout, Tarv.ShortcutSettings.defaultSlotLayouts);

    #endregion

    #region Slots

    private static ShortcutSlotOrigin SlotOf(Combatant combatant, bool isGroup, int list, int index) => isGroup
        ? new(index, null, combatant.Group.Shortcuts.GetList(list)) : new(index, combatant.Shortcuts.GetList(list), null);

    /// <summary>The slot holds something that can still be used.</summary>
    public bool HasShortcut(Combatant combatant, int index) => HasShortcut(SlotOf(combatant, isGroupShortcut, listIndex, index));

    private static bool HasShortcut(ShortcutSlotOrigin slot) =>
        slot.GroupShortcutList?.HasShortcut(slot.Index) ?? slot.CombatantShortcutList?.HasShortcut(slot.Index) ?? false;

    /// <summary>What lies in the slot, with whom it belongs to.</summary>
    public PreviewSelection? GetShortcut(Combatant combatant, int index)
    {
        var slot = SlotOf(combatant, isGroupShortcut, listIndex, index);
        if (!HasShortcut(slot))
            return null;
        var shared = slot.GroupShortcutList?[index];
        return (shared != null ? shared.Shortcut : slot.CombatantShortcutList?[index]) is { } shortcut
            ? new(shared?.Owner ?? combatant, shortcut, enableTooltip) : null;
    }

    #endregion

    #region Clicks and drags

    public ChoiceContent? GetDrag(Combatant owner, IShortcut? shortcut, int index)
    {
        if (shortcut == null)
            return null;
        var choice = new ChoiceContent(shortcut.GetContent()) { isDragable = enableDrag, isTooltip = enableTooltip };
        if (enableClick)
        {
            (choice.clickCount, choice.useOnGroupTarget, choice.useOnIndividualTarget) = (clickCount, useGroupTarget, useIndividualTarget);
            choice.useAutoTarget = useAutoTarget && (!autoTargetOnly || TargetSettings.Get(shortcut)?.useAutoTarget == true);
            choice.useClickUse = useClickUse;
        }
        if (choice is { isDragable: false, clickCount: <= 0, useOnGroupTarget: false, useOnIndividualTarget: false, useAutoTarget: false, useClickUse: false })
            return choice;
        var drag = shortcut.GetDrag(this, owner);
        (drag.isGroupShortcut, drag.shortcutListIndex, drag.shortcutSlot) = (isGroupShortcut, listIndex, index);
        choice.data = drag;
        return choice;
    }

    /// <summary>Something was dropped onto a slot.</summary>
    public void DropCell(Combatant owner, DragInfo drag, int index)
    {
        if (innerAssign == ShortcutInnerAssignType.None || noOuterAssign && drag.Origin != this || drag.User is not { } user)
            return;
        // A shop's goods aren't anybody's yet.
        if (drag.Shortcut is ShopWrapperShortcut)
            return;
        // A group's list takes nothing from others than those who fight for it, and would lose what it refuses.
        if (isGroupShortcut ? !owner.Group.IsBattleMember(user) : user != owner)
            return;
        var (target, source) = (SlotOf(owner, isGroupShortcut, listIndex, index), SourceOf(user, drag));
        if (target == source || target is { CombatantShortcutList: null, GroupShortcutList: null })
            return;
        var (own, shared) = (target.CombatantShortcutList?.Held(index), target.GroupShortcutList?[index]);
        // What comes from a slot keeps the level at which that one used it.
        Put(target, user, source is { } at ? at.CombatantShortcutList?.Held(at.Index) ?? at.GroupShortcutList?[at.Index]?.Held ?? drag.Shortcut : drag.Shortcut);
        if (source is not { } from)
            return;
        if (innerAssign == ShortcutInnerAssignType.Remove)
            Put(from, user, null);
        else if (innerAssign != ShortcutInnerAssignType.Swap)
            return;
        else if (from.GroupShortcutList != null && isGroupShortcut)
            from.GroupShortcutList[from.Index] = shared;
        else if (!isGroupShortcut)
            Put(from, user, own);
        else if (shared?.Owner == user)
            Put(from, user, shared.Held);
    }

    /// <summary>None for what comes from a menu.</summary>
    private static ShortcutSlotOrigin? SourceOf(Combatant user, DragInfo drag) =>
        drag.shortcutSlot < 0 ? null : SlotOf(user, drag.isGroupShortcut, drag.shortcutListIndex, drag.shortcutSlot);

    private static void Put(ShortcutSlotOrigin slot, Combatant user, IShortcut? shortcut)
    {
        if (slot.GroupShortcutList != null)
            slot.GroupShortcutList[slot.Index] = shortcut == null ? null : new(user, shortcut);
        else if (slot.CombatantShortcutList != null)
            slot.CombatantShortcutList[slot.Index] = shortcut;
    }

    public void Dropped(DragInfo drag) { }

    public bool DroppedOnCombatant(Combatant combatant, DragInfo drag) => drag.UseOn(combatant, true);

    public bool DroppedToWorld(Vector3 position, DragInfo drag)
    {
        if (!removeOnWorldDrop || drag.Origin != this || drag.User is not { } user || SourceOf(user, drag) is not { } source)
            return false;
        MenuAudioClips.Play(removeClip, removeVolume);
        Put(source, user, null);
        if (source.GroupShortcutList != null)
            user.Group.Shortcuts.AutoArrange();
        else if (source.CombatantShortcutList != null)
            user.Shortcuts.AutoArrange();
        return true;
    }

    #endregion
}

/// <summary>The place of one slot.</summary>
public class ShortcutPositionSetting : BaseData
{
    public Vector2 position;

    /// <summary>Which point of the slot lies at its position: a corner, the middle of an edge, the centre.</summary>
    public TextAnchor anchor;
    public bool setSize;
    public Vector2 size;

    /// <summary>Shows a certain slot here; otherwise the next one.</summary>
    public bool setSlotIndex;
    public int slotIndex;
}
