/*
 * Describes a touch control HUD; Create passes the whole setting to a new ControlHUDContent and
 * ignores the template.
 */
using Halden;

namespace TarvFramework.UI;

/// <summary>A HUD with buttons and sticks for a touch screen.</summary>
public class ControlHUDSetting : BaseHUDSetting
{
    public GameState gameState = new(Consider.No);
    [OldName("controlElement")] public HUDControl[] element = [];

    public override bool IsType(HUDType type) => type == HUDType.Control;

    /// <summary>
    /// If the game state check fails, the base check isn't run.
    /// </summary>
    public override bool IsVisible(HUD instance) => gameState.Check() && base.IsVisible(instance);

    public override GUIBoxContent Create(HUDSetting template) => new ControlHUDContent(this);
}
