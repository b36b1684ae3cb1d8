using TarvFramework;

namespace Content;

internal sealed class GuiLayers : SectionContent<GUILayersSettings>
{
    /// <summary>The screen fader covers the displays and what people say, but not the notices in front.</summary>
    protected override void Fill(GUILayersSettings section) => section.data = ById<GUILayerID, TarvGUILayer>(new()
    {
        [GUILayerID.HUD] = new("HUD"),
        [GUILayerID.Boxes] = new("Boxes") { isScreenFader = true },
        [GUILayerID.Front] = new("Front"),
    });
}
