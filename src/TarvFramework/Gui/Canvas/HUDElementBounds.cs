using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The place and size of an element in the box of a HUD.</summary>
public class HUDElementBounds : BaseData
{
    public Vector2 position;

    /// <summary>The point of the element that lies at the position.</summary>
    public TextAnchor anchor;

    /// <summary>The point that the position counts from: of the content, or of the element before.</summary>
    public TextAnchor relativeTo;
    public bool useLastElement;

    // Pixels, or percent of the content; or as large as the element's labels need.
    public float width = 100;
    public bool isPercentWidth = true;
    public bool adjustWidth = true;
    public float height = 100;
    public bool isPercentHeight;
    public bool adjustHeight = true;

    /// <summary>Without regard to the anchor, which needs the final size.</summary>
    public Rect GetBounds(Rect contentBounds, Rect previousBounds) => throw new NotImplementedException();

    public Rect GetBoundsFinal(Rect contentBounds, Rect previousBounds) => throw new NotImplementedException();

    /// <summary>Takes over a finished rectangle.</summary>
    public void SetBounds(Rect bounds, Rect contentBounds, Rect previousBounds) => throw new NotImplementedException();
}

/// <summary>Pictures behind and in front of a HUD.</summary>
public class HUDImageSettings : BaseData
{
    public RelativeImage[] backgroundImage = [];
    public RelativeImage[] foregroundImage = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // There was one picture of each kind, and none in front without one behind.
        if (!data.Get("showBackground", false))
            return;
        backgroundImage = [RelativeImage.FromOlderData(data, "bg")];
        if (data.Get("showForeground", false))
            foregroundImage = [RelativeImage.FromOlderData(data, "fg")];
    }

    public void ShowBackground(Rect windowRect) => throw new NotImplementedException();

    public void ShowForeground(Rect windowRect) => throw new NotImplementedException();

    public WorldObject?[] CreateBackground(GUIBox box) => throw new NotImplementedException();

    public WorldObject?[] CreateForeground(GUIBox box) => throw new NotImplementedException();
}

/// <summary>The labels of one element in the box of a HUD.</summary>
public class MultiHUDContent(HUDElement setting)
{
    public HUDElement Setting => setting;

    public Rect Bounds => throw new NotImplementedException();

    // Each lays the element out anew.

    public void UpdateContent(GUIBox box, Rect contentBounds, Rect previousBounds) => UpdateContent((Combatant?)null, box, contentBounds, previousBounds);

    public void UpdateContent(Combatant? combatant, GUIBox box, Rect contentBounds, Rect previousBounds) => throw new NotImplementedException();

    public void UpdateContent(Combatant? combatant, bool isBestiary, GUIBox box, Rect contentBounds, Rect previousBounds) => throw new NotImplementedException();

    public void UpdateContent(BaseInteraction? interaction, GUIBox box, Rect contentBounds, Rect previousBounds) => throw new NotImplementedException();

    public void UpdateContent(IShortcut? shortcut, Combatant? combatant, GUIBox box, Rect contentBounds, Rect previousBounds) => throw new NotImplementedException();

    public void UpdateContent(ResearchItem? item, Combatant? combatant, GUIBox box, Rect contentBounds, Rect previousBounds) => throw new NotImplementedException();

    /// <summary>Places the labels again, once the size of the content is known.</summary>
    public void RecalculateSize(Rect contentBounds, Rect previousBounds) => throw new NotImplementedException();

    public void Show(GuiStyle style) => throw new NotImplementedException();

    public void CreateObjects(GUIBox box, WorldObject parent) => throw new NotImplementedException();

    public IContentSimple? GetTooltip(Vector2 position) => throw new NotImplementedException();

    public ChoiceContent? GetDragOnPosition(Vector2 position) => throw new NotImplementedException();

    public bool CheckDrop(Combatant? combatant, DragInfo drag, Vector2 position) => throw new NotImplementedException();
}
