using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A slot with its content. Whether it can be used is found out each time that it is drawn.</summary>
public class ShortcutLabel : BaseLabel
{
    /// <param name="settings">The element that made the label; without it nothing can be dragged here.</param>
    public ShortcutLabel(ShortcutHUD? settings, ShortcutSlotDisplay displaySettings, Combatant? user, IShortcut? shortcut, List<BaseLabel> labels, Rect bounds, IContentSimple? tooltip) => throw new NotImplementedException();

    public ShortcutSlotOrigin Origin { get; } = new();

    /// <summary>The user is using the content, or choosing its target.</summary>
    public bool Active => throw new NotImplementedException();

    /// <summary>Under the cursor.</summary>
    public bool Highlighted => throw new NotImplementedException();

    public bool Useable => throw new NotImplementedException();

    public override int Length => 0;

    public override void Show(GuiStyle style, int length) => throw new NotImplementedException();

    public override void ShowAt(Vector2 position, GuiStyle style) => throw new NotImplementedException();

    public override void ChangeX(float add) => throw new NotImplementedException();

    public override void ChangeY(float add) => throw new NotImplementedException();

    public override void SetSize(float width, float height) => throw new NotImplementedException();

    public override ChoiceContent? GetDragOnPosition(Vector2 position) => throw new NotImplementedException();

    public override bool CheckDrop(Combatant? combatant, DragInfo drag, Vector2 position) => throw new NotImplementedException();

    public override IContentSimple? GetTooltip(Vector2 position) => throw new NotImplementedException();

    public override void CreateObject(GUIBox? box, WorldObject parent, bool addNoFlash, bool poolUnregister) => throw new NotImplementedException();

    public override void NewUITyping(int length, bool show) { }

    /// <summary>Tints the objects on the canvas by the slot's state.</summary>
    public void NewUIUpdateColor(Color color) => throw new NotImplementedException();
}
