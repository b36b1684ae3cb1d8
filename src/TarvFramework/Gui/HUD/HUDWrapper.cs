using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>HUD elements that are shown inside a button or a dialogue.</summary>
public abstract class HUDWrapper(HUDElement[]? elements = null)
{
    /// <summary>The elements, in the order in which they are drawn.</summary>
    protected HUDElement[] hudElement = elements ?? [];

    /// <summary>The elements that had something to show at the last layout.</summary>
    protected readonly List<MultiHUDContent> hudContent = [];

    private protected bool IsLaidOut { get; private set; }

    // RegisterDisplayUpdate and UnregisterDisplayUpdate add and remove a callback for changes that require a new
    // layout. They return false if nothing can change.

    public virtual bool RegisterDisplayUpdate(Notify notify) => false;

    public virtual bool UnregisterDisplayUpdate(Notify notify) => false;

    /// <summary>Whether there is something for the elements to show. Otherwise they aren't laid out.</summary>
    private protected virtual bool HasSubject => Subject != null;

    /// <summary>
    /// The combatant whom the elements show; null if there is nobody to show. Clicks on the elements apply to the same combatant.
    /// </summary>
    private protected virtual Combatant? Subject => null;

    private protected virtual void Lay(MultiHUDContent content, GUIBox box, Rect area, Rect previous) =>
        content.UpdateContent(Subject, box, area, previous);

    /// <summary>
    /// Lays out the elements. If they don't fit, enlarges <paramref name="bounds"/>: the width only if <paramref name="adjustWidth"/> is
    /// true, and the height only if <paramref name="adjustHeight"/> is true.
    /// </summary>
    public virtual void CreateHUDContent(GUIBox box, bool adjustWidth, bool adjustHeight, ref Rect bounds)
    {
        if (!HasSubject || hudElement.Length == 0)
            return;
        hudContent.Clear();
        IsLaidOut = true;
        var area = new Rect(Vector2.Zero, bounds.Size);
        var (previous, bottom) = (area, 0f);
        foreach (var element in hudElement)
        {
            var content = new MultiHUDContent(element);
            Lay(content, box, area, previous);
            if (!content.HasLabels)
                continue;
            previous = content.Bounds;
            bottom = MathF.Max(bottom, previous.YMax);
            hudContent.Add(content);
        }
        // Sizes in percent depend on the height, which is known only now.
        area.Height = bottom;
        previous = area;
        foreach (var content in hudContent)
        {
            content.RecalculateSize(area, previous);
            previous = content.Bounds;
            if (adjustWidth)
                bounds.Width = MathF.Max(bounds.Width, previous.XMax);
            if (adjustHeight)
                bounds.Height = MathF.Max(bounds.Height, previous.YMax);
        }
    }

    /// <summary>Moves the elements down, to align them in a button that is taller than the elements.</summary>
    internal void MoveDown(float way)
    {
        foreach (var content in hudContent)
            content.MoveDown(way);
    }

    /// <summary>Draws the elements in the immediate-mode GUI.</summary>
    /// <param name="alpha">Maximum opacity of the elements, from 0 to 1. Also applies to
    /// everything that the caller draws afterwards.</param>
    public void Show(GUIBox box, GuiStyle style, float alpha = 1)
    {
        foreach (var content in hudContent)
        {
            box.SetGUIColor(content.Setting.noFlash);
            ChoiceContent.LowerAlpha(alpha);
            content.Show(style);
        }
        box.SetGUIColor(false);
        ChoiceContent.LowerAlpha(alpha);
    }

    /// <summary>Creates the elements' objects on the canvas.</summary>
    public void CreateObjects(GUIBox box, WorldObject parent)
    {
        foreach (var content in hudContent)
            content.CreateObjects(box, parent);
    }

    /// <returns>Whether the click is used up. Once the elements have been laid out, they use up every
    /// click, even if none of them reacts to it.</returns>
    public virtual bool CheckClick(Vector2 position)
    {
        for (var i = hudContent.Count - 1; i >= 0; i--)
            if (hudContent[i].Bounds.Contains(position) && hudContent[i].Setting.CheckClick(Subject, position))
                break;
        return IsLaidOut;
    }

    public virtual IContentSimple? GetTooltip(Vector2 position) => null;

    /// <summary>
    /// Returns whether the elements need a new layout, for example because one of them has to appear. Called every frame.
    /// </summary>
    public virtual bool CheckTickUpdate() => false;

    public virtual bool CheckDrop(DragInfo drag, Vector2 position) => false;
}

/// <param name="isBestiary">Whether to hide what the player hasn't found out about the combatant yet, as in the bestiary.</param>
public class CombatantHUDWrapper(Combatant combatant, HUDElement[] elements, bool isBestiary = false) : HUDWrapper(elements)
{
    private readonly StatusElementWatch watch = new(elements as HUDStatus[] ?? []);

    public Combatant Combatant => combatant;

    public bool IsBestiary => isBestiary;

    private protected override Combatant? Subject => combatant;

    public override bool RegisterDisplayUpdate(Notify notify)
    {
        watch.Listen(combatant, notify, true);
        return true;
    }

    public override bool UnregisterDisplayUpdate(Notify notify)
    {
        watch.Listen(combatant, notify, false);
        return true;
    }

    private protected override void Lay(MultiHUDContent content, GUIBox box, Rect area, Rect previous) =>
        content.UpdateContent(combatant, isBestiary, box, area, previous);

    public override void CreateHUDContent(GUIBox box, bool adjustWidth, bool adjustHeight, ref Rect bounds)
    {
        base.CreateHUDContent(box, adjustWidth, adjustHeight, ref bounds);
        watch.RememberShown(combatant);
    }

    public override IContentSimple? GetTooltip(Vector2 position)
    {
        foreach (var content in hudContent)
            if (content.GetTooltip(position) is { } tooltip)
                return tooltip;
        return null;
    }

    public override bool CheckTickUpdate() => watch.HasChanged(combatant);

    /// <summary>
    /// Returns whether an element has accepted what was dropped on it. Also returns true if none of the elements has anything to show.
    /// </summary>
    public override bool CheckDrop(DragInfo drag, Vector2 position) =>
        IsLaidOut && (hudContent.Count == 0 || hudContent.FindLast(content => content.CheckDrop(combatant, drag, position)) != null);
}

/// <summary>
/// Notifies a listener of changes to the values that a HUD's status elements show. Some changes raise no event, so
/// <see cref="HasChanged"/> has to be called to find them.
/// </summary>
internal sealed class StatusElementWatch
{
    private readonly HUDStatus[] elements;
    private readonly bool showsTurnOrder, showsPreview, showsConsole, showsLastTarget, showsSharedSlots, hasConditions;

    /// <summary>Whether each element met its conditions at the last layout.</summary>
    private readonly bool[] wasShown;

    /// <summary>
    /// The first target of the combatant's last action. Null if there is none, or if nobody has to be notified of its changes.
    /// </summary>
    private Combatant? lastTarget;

    /// <summary>The group whose members own what its shared shortcut slots hold. Null if no element shows these slots.</summary>
    private Group? owners;

    /// <summary>
    /// Called when <see cref="lastTarget"/> or one of the <see cref="owners"/> changes, for example by losing health or
    /// forgetting an ability; null if only the combatant is watched.
    /// </summary>
    private Notify? listener;

    public StatusElementWatch(HUDStatus[] elements)
    {
        (this.elements, wasShown) = (elements, new bool[elements.Length]);
        foreach (var element in elements)
        {
            showsTurnOrder |= element.HasTurnOrder;
            showsPreview |= element.HasPreviewBlink;
            showsConsole |= element.HasConsole;
            showsLastTarget |= element is { combatantOrigin: HUDStatusCombatantOrigin.LastTarget, type: not HUDStatusType.Shortcut };
            showsSharedSlots |= element is { type: HUDStatusType.Shortcut, shortcut.isGroupShortcut: true };
            hasConditions |= element.HasCheckTickUpdate;
        }
    }

    public void Listen(Combatant combatant, Notify changed, bool on)
    {
        var turns = Tarv.BattleSystem.turnBased;
        var gui = Tarv.GUI;
        var console = showsConsole ? combatant.Console : null;
        Follow(null, null);
        listener = on && (showsLastTarget || showsSharedSlots) ? changed : null;
        if (on)
        {
            combatant.UpdateHUD += changed;
            if (showsTurnOrder)
                turns.UpdateHUD += changed;
            if (showsPreview)
                gui.PreviewBlink += changed;
            console?.Changed += changed;
        }
        else
        {
            combatant.UpdateHUD -= changed;
            if (showsTurnOrder)
                turns.UpdateHUD -= changed;
            if (showsPreview)
                gui.PreviewBlink -= changed;
            console?.Changed -= changed;
        }
    }

    private void Follow(Combatant? target, Group? group)
    {
        if (lastTarget != null)
            lastTarget.UpdateHUD -= listener;
        if (owners != null)
            owners.MemberHUDUpdated -= listener;
        (lastTarget, owners) = (target, group);
        if (lastTarget != null)
            lastTarget.UpdateHUD += listener;
        if (owners != null)
            owners.MemberHUDUpdated += listener;
    }

    private static Combatant? LastTarget(Combatant? combatant) => combatant?.Battle.LastTargets is [var first, ..] ? first : null;

    public void RememberShown(Combatant? combatant)
    {
        if (listener != null)
            Follow(showsLastTarget ? LastTarget(combatant) : null, showsSharedSlots ? combatant?.Group : null);
        for (var i = 0; hasConditions && i < elements.Length; i++)
            wasShown[i] = elements[i].CheckRequirementsOrigin(combatant);
    }

    public bool HasChanged(Combatant? combatant)
    {
        if (listener != null && showsLastTarget && LastTarget(combatant) != lastTarget)
            return true;
        for (var i = 0; hasConditions && i < elements.Length; i++)
            if (elements[i].CheckRequirementsOrigin(combatant) != wasShown[i])
                return true;
        return false;
    }
}
