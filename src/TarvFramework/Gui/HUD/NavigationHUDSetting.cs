using Halden;

namespace TarvFramework.UI;

/// <summary>A HUD with a compass bar.</summary>
public class NavigationHUDSetting : BaseHUDSetting
{
    /// <summary>How much of the full circle the compass bar shows, in degrees.</summary>
    public float navDisplayRange = 90;

    /// <summary>The direction of north, in degrees: 0 is along the world's Z axis, and 90 along its X axis.</summary>
    public float navNorthOffset;

    /// <summary>
    /// An angle that is added to the direction in the middle of the bar, in degrees. For example, 90 shows east in the middle while the
    /// player looks north. This moves only fixed directions such as north, but not combatants, interactions and markers.
    /// </summary>
    public float navForwardOffset;

    /// <summary>Whether the bar's middle is the direction in which the player's figure looks, instead of the camera's.</summary>
    public bool navFromPlayer;

    /// <summary>The distance of the entries from the upper edge of the HUD's content, in pixels of the GUI.</summary>
    public float navLineY;
    public HorizontalPlaneType horizontalPlane;
    public GameState gameState = new(Consider.No);
    [OldName("navigationElement")] public HUDNavigation[] element = [];

    public override bool IsType(HUDType type) => type == HUDType.Navigation;

    public override bool IsVisible(HUD instance) => gameState.Check() && base.IsVisible(instance);

    public override GUIBoxContent Create(HUDSetting template) => new NavigationHUDContent(this);
}
