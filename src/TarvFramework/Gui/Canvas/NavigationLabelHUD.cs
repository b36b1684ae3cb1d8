using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A text or picture in an entry of a compass bar.</summary>
public class NavigationLabelHUD : BaseData
{
    /// <summary>Counts from the entry's upper left corner.</summary>
    public Rect bounds = new(0, 0, 20, 20);
    public TextAnchor anchor;
    public TextAnchor relativeTo;
    public bool useImage;
    public BaseImage? image;
    public StatusTextHUD text = new();

    /// <summary>Adds the labels.</summary>
    /// <param name="info">What the entry stands for; none for the points of the compass.</param>
    public void Create(GUIBox box, List<BaseLabel> labels, Rect labelBounds, IContentSimple? info) => throw new NotImplementedException();
}

/// <summary>An entry of a compass bar.</summary>
public class MultiNavigationHUDContent
{
    public MultiNavigationHUDContent(GUIBox box, HUDNavigation setting, List<BaseLabel> labels, Rect bounds) => throw new NotImplementedException();

    public void Show(GuiStyle style) => throw new NotImplementedException();

    public void ShowAt(Vector2 position, GuiStyle style) => throw new NotImplementedException();

    /// <param name="position">Degrees on the compass, and the height.</param>
    public NavHUDElementComponent CreateObjects(Vector2 position, WorldObject parent, NavigationHUDContent navHUD) => throw new NotImplementedException();
}
