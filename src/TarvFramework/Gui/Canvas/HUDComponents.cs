using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// Attached to a touch control on the canvas: lets the picture of a stick follow the finger, and shows
/// another picture while the control is pressed.
/// </summary>
public class ControlHUDElementComponent : Script
{
    private RectLayout? button, pressedButton;
    private HUDControl? setting;

    public void Init(RectLayout? button, RectLayout? pressedButton, HUDControl setting) =>
        (this.button, this.pressedButton, this.setting) = (button, pressedButton, setting);

    protected override void EveryFrame()
    {
        if (setting == null)
            return;
        if (setting is { usePressed: true, IsPressed: true } && pressedButton.IsAlive())
            Show(pressedButton, button, setting.pImgBounds);
        else if (button.IsAlive())
            Show(button, pressedButton, setting.imgBounds);
    }

    private void Show(RectLayout shown, RectLayout? other, Rect area)
    {
        if (!shown.WorldObject.ActiveInHierarchy)
        {
            shown.WorldObject.Active = true;
            if (other.IsAlive())
                other.WorldObject.Active = false;
        }
        if (setting!.type is not (HUDControlType.Axis or HUDControlType.Joystick))
            return;
        var place = setting.PositionOffset + area.Position + setting.axisCenter;
        shown.AnchoredPosition = place with { Y = -place.Y };
    }
}

/// <summary>
/// Attached to an entry of a compass bar on the canvas: moves the entry when the view turns, and hides it while its direction is
/// beyond the bar's ends.
/// </summary>
public class NavHUDElementComponent : Script
{
    private RectLayout? layout;
    private WorldObject? contentObject;
    private NavigationHUDContent? bar;

    private float degreePosition;

    /// <summary>
    /// How far from the bar's middle the entry can be shown, in degrees; 0 for no limit. Entries with a direction beyond the limit
    /// are shown at the limit.
    /// </summary>
    internal float SideLimit { get; set; }

    /// <summary>
    /// The value of <see cref="NavigationHUDContent.Frame"/> when the bar last found the object or marker that the entry stands for.
    /// </summary>
    internal int LastSeen { get; private set; }

    public bool IsVisible
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (contentObject.IsAlive())
                contentObject.Active = value;
        }
    } = true;

    public void Init(RectLayout layout, WorldObject contentObject, NavigationHUDContent content, float degreePosition)
    {
        this.layout = layout;
        this.contentObject = contentObject;
        bar = content;
        this.degreePosition = degreePosition;
    }

    /// <summary>
    /// Updates the direction and the visibility of the entry. Called in every frame in which the bar finds the entry's object or
    /// marker. If a call is missing, the bar removes the entry.
    /// </summary>
    /// <param name="direction">The current direction of the object or marker, in degrees.</param>
    /// <param name="frame">The current <see cref="NavigationHUDContent.Frame"/>.</param>
    internal void Follow(float direction, bool isVisible, int frame) => (degreePosition, IsVisible, LastSeen) = (direction, isVisible, frame);

    protected override void EveryFrame()
    {
        if (bar == null || !layout.IsAlive())
            return;
        var way = degreePosition - bar.ForwardAngle;
        ValueHelper.SecureRotation2(ref way);
        layout.AnchoredPosition = layout.AnchoredPosition with { X = bar.GetPlace(way, SideLimit) };
        if (!IsVisible || !contentObject.IsAlive())
            return;
        // The direction is also tested with a full turn added or subtracted, since the bar can begin below 0 or end above 360 degrees.
        var isOnBar = bar.Covers(degreePosition) || bar.Covers(degreePosition + 360) || bar.Covers(degreePosition - 360);
        if (isOnBar != contentObject.ActiveInHierarchy)
            contentObject.Active = isOnBar;
    }
}

/// <summary>Attached to an object that is shown on the HUD's compass bars: stores the object's entry on each bar.</summary>
public class NavHUDComponent : Script
{
    private readonly Dictionary<NavigationHUDContent, MultiNavigationHUDContent> hudContent = [];

    public bool HasHUDContent(NavigationHUDContent navHUD) => hudContent.ContainsKey(navHUD);

    public MultiNavigationHUDContent? GetHUDContent(NavigationHUDContent navHUD) => hudContent.GetValueOrDefault(navHUD);

    public void SetHUDContent(NavigationHUDContent navHUD, MultiNavigationHUDContent content) => hudContent[navHUD] = content;

    protected override void WhenDestroyed()
    {
        foreach (var content in hudContent.Values)
            content.DestroyTemplate();
    }
}
