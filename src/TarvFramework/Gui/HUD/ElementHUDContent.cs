using System;
using System.Numerics;
using TarvFramework.UI;

namespace TarvFramework;

/// <summary>A box with a list of elements. Information, interactions and tooltips differ in what they hand to the elements.</summary>
public abstract class ElementHUDContent(HUDElement[] elements) : GUIBoxContent
{
    protected readonly HUDElement[] elements = elements;

    /// <summary>Lays the box out anew in the next frame.</summary>
    public void Recalculate() => throw new NotImplementedException();

    public override bool CheckDrop(DragInfo drag, Vector2 position) => false;
}

public class InformationHUDContent : ElementHUDContent
{
    public InformationHUDContent(InformationHUDSetting setting) : base(setting.element) => throw new NotImplementedException();

    /// <summary>For a page of a menu.</summary>
    public InformationHUDContent(HUDText[]? element) : base(element ?? []) { }

    /// <param name="interval">Seconds between two layouts; 0 for none.</param>
    public void SetAutoUpdate(float interval) => throw new NotImplementedException();

    public override bool CheckClick(Vector2 position) => throw new NotImplementedException();
}

public class InteractionHUDContent(InteractionHUDSetting setting) : ElementHUDContent(setting.element)
{
    /// <summary>Starts the interaction; nothing can be dragged from here.</summary>
    public override ChoiceContent? GetDragOnPosition(Vector2 position) => throw new NotImplementedException();
}

public class TooltipHUDContent(TooltipHUDSetting setting) : ElementHUDContent(setting.element);
