using System;
using Halden;

namespace TarvFramework;

/// <summary>Moves and swaps the pictures of a touch control.</summary>
public class ControlHUDElementComponent : Script
{
    public void Init(RectLayout button, RectLayout? pressedButton, HUDControl setting) => throw new NotImplementedException();
}

/// <summary>An entry of a compass bar; it shows only while it lies on the bar.</summary>
public class NavHUDElementComponent : Script
{
    public bool IsVisible { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <param name="degreePosition">The direction of the entry.</param>
    public void Init(RectLayout layout, WorldObject contentObject, NavigationHUDContent content, HUDNavigation setting, float degreePosition) => throw new NotImplementedException();
}

/// <summary>Remembers the entry that each compass bar has made for an object.</summary>
public class NavHUDComponent : Script
{
    public MultiNavigationHUDContent? GetHUDContent(NavigationHUDContent navHUD) => throw new NotImplementedException();

    public void SetHUDContent(NavigationHUDContent navHUD, MultiNavigationHUDContent content) => throw new NotImplementedException();
}
