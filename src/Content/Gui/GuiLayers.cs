using TarvFramework;

namespace Content;

internal sealed class GuiLayers : SectionContent<GUILayersSettings>
{
    /// <summary>Puts notices in front of the screen fader, so that they stay visible while the screen is faded out.</summary>
    protected override void Fill(GUILayersSettings section) => section.data = ById<GUILayerID, TarvGUILayer>(new()
    {
        [GUILayerID.HUD] = new("HUD"),
        [GUILayerID.Boxes] = new("Boxes") { isScreenFader = true },
        [GUILayerID.Front] = new("Front"),
    });
}
