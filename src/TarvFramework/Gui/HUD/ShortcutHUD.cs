using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// What happens to a shortcut slot when the player drags its content into another slot. With "None", nothing can be dragged into
/// slots.
/// </summary>
public enum ShortcutInnerAssignType { None = 0, Keep = 1, Remove = 2, Swap = 3 }

/// <summary>A hotbar: shortcut slots that the player can use, drag and fill.</summary>
public class ShortcutHUD : BaseData, IDragOrigin
{
    /// <summary>Whether to show the shortcut slots of the combatant's group, instead of the combatant's own.</summary>
    public bool isGroupShortcut;

    /// <summary>The index of the shortcut list to show; −1 for the current one.</summary>
    public int listIndex = -1;

    /// <summary>The index of the first slot to show.</summary>
    public int startIndex;

    /// <summary>Whether slots have tooltips that explain their content.</summary>
    public bool enableTooltip;

    /// <summary>Whether the player can drag the content of a slot, for example onto a combatant or into another slot.</summary>
    public bool enableDrag;
    [OldName("enableDoubleClick")] public bool enableClick;

    /// <summary>The number of clicks that use the content of a slot; used only if <see cref="enableClick"/> is true.</summary>
    public int clickCount = 2;

    /// <summary>Whether the slots accept only what the player drags from another slot of the same hotbar.</summary>
    public bool noOuterAssign;

    /// <summary>
    /// What happens when something is dragged from one slot to another: "Keep" copies it, "Remove" moves it, "Swap"
    /// exchanges the contents. "None" forbids all drags into slots.
    /// </summary>
    public ShortcutInnerAssignType innerAssign = ShortcutInnerAssignType.Keep;

    /// <summary>Whether a slot becomes empty when the player drags its content out of the HUD and drops it in the scene.</summary>
    public bool removeOnWorldDrop;
    public SoundClip? removeClip;
    public float removeVolume = 1;

    // Clicks try these targets in the order of the fields: first the target of the group, then that of the combatant, and so on.

    /// <summary>Whether a click uses the slot's ability or item on the target that the whole group has selected.</summary>
    public bool useGroupTarget;

    /// <summary>Whether a click uses the slot's ability or item on the target that the HUD's combatant has selected.</summary>
    public bool useIndividualTarget;

    /// <summary>Whether a click uses the slot's ability or item on targets that are found automatically.</summary>
    public bool useAutoTarget;

    /// <summary>
    /// Whether <see cref="useAutoTarget"/> applies only to abilities and items that prefer certain targets
    /// (<see cref="TargetSettings.useAutoTarget"/>).
    /// </summary>
    public bool autoTargetOnly;

    /// <summary>Whether a click lets the player choose a target for the slot's ability or item.</summary>
    public bool useClickUse;

    /// <summary>How the slots are arranged: in a grid, in a circle, or each at its own position.</summary>
    public ChoiceButtonMode cellMode;
    public int rows = 1;
    public int columns = 5;

    /// <summary>
    /// Whether the slots fill one row after the other ("Vertical") or one column after the other ("Horizontal"). In
    /// GUI boxes, the two values have the opposite meaning.
    /// </summary>
    public ColumnFill columnFill;
    public Vector2 spacing = new(5, 5);
    public bool setCellSize;
    public float circleRadius = 100;

    /// <summary>How much of a circle the slots fill, in degrees; 360 for a full circle.</summary>
    public float circleDegree = 360;

    /// <summary>Where the first slot lies on the circle, in degrees: 0 is the top, 90 the right.</summary>
    public float circleFirstOffset;

    /// <summary>Whether the slots follow each other anticlockwise.</summary>
    public bool circleInverse;

    /// <summary>Which point of a slot lies on the circle: a corner, the middle of an edge, or the centre.</summary>
    public TextAnchor circleSlotAnchor = TextAnchor.MiddleCenter;

    /// <summary>The centre of the circle on which the slots are arranged, relative to the element's upper left corner.</summary>
    public Vector2 circlePosition = new(100, 100);
    public int circleSlotCount = 10;

    /// <summary>The position of each slot, in order; used only if <see cref="cellMode"/> is "Position".</summary>
    public ShortcutPositionSetting[] cellPosition = [];

    /// <summary>
    /// The size of a slot. Has no effect if <see cref="cellMode"/> is "List" and <see cref="setCellSize"/>
    /// is false: the slots then fill the whole element.
    /// </summary>
    public Vector2 cellSize = new(50, 50);

    /// <summary>Whether the slots have their own look, instead of the one in the shortcut settings.</summary>
    public bool ownSlotLayouts;
    public ShortcutSlotLayout? slotLayout;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Get("noInnerAssign", false))
            innerAssign = ShortcutInnerAssignType.None;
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

    /// <summary>Creates a label for each slot that is shown.</summary>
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
                // An arc has a slot at each end, so it has one gap fewer than slots. In a full circle, the ends meet.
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

    /// <summary>Returns whether the slot holds something that its owner still has, for example an item that isn't used up.</summary>
    public bool HasShortcut(Combatant combatant, int index) => HasShortcut(SlotOf(combatant, isGroupShortcut, listIndex, index));

    private static bool HasShortcut(ShortcutSlotOrigin slot) =>
        slot.GroupShortcutList?.HasShortcut(slot.Index) ?? slot.CombatantShortcutList?.HasShortcut(slot.Index) ?? false;

    /// <summary>
    /// Returns what a slot holds, together with the combatant to whom it belongs. Null if the slot is empty,
    /// or if its owner no longer has the content.
    /// </summary>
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

    /// <summary>Called when the player has dropped something onto a slot. Puts the thing into the slot, if the slot accepts it.</summary>
    public void DropCell(Combatant owner, DragInfo drag, int index)
    {
        if (innerAssign == ShortcutInnerAssignType.None || noOuterAssign && drag.Origin != this || drag.User is not { } user)
            return;
        // Other things, such as recipes or a shop's goods, would replace the slot's content, but the slot would look empty. Above all, a
        // slot can't hold a group member: members are saved together with their slots, so saving one inside their own slot would never end.
        if (drag.Shortcut is not (AbilityShortcut or ItemShortcut or EquipShortcut or MoneyShortcut) && !CombatantShortcutList.IsAlwaysThere(drag.Shortcut))
            return;
        // Without this check, things of other combatants would be refused, but still disappear from their old slot.
        if (isGroupShortcut ? !owner.Group.IsBattleMember(user) : user != owner)
            return;
        var (target, source) = (SlotOf(owner, isGroupShortcut, listIndex, index), SourceOf(user, drag));
        if (target == source || target is { CombatantShortcutList: null, GroupShortcutList: null })
            return;
        var (own, shared) = (target.CombatantShortcutList?.Held(index), target.GroupShortcutList?[index]);
        // An ability that comes from another slot keeps the level that was chosen there.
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

    /// <summary>Returns the slot from which something is dragged, or null if it comes from a menu.</summary>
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

/// <summary>The position and size of one slot.</summary>
public class ShortcutPositionSetting : BaseData
{
    public Vector2 position;

    /// <summary>The point of the slot that lies at <see cref="position"/>: a corner, the middle of an edge, or the centre.</summary>
    public TextAnchor anchor;
    public bool setSize;
    public Vector2 size;

    /// <summary>
    /// Whether this place shows the slot with the index <see cref="slotIndex"/>. Otherwise the order of the places
    /// decides which slot it shows.
    /// </summary>
    public bool setSlotIndex;
    public int slotIndex;
}
