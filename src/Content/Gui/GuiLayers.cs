using TarvFramework;

namespace Content;

internal sealed class GuiLayers : SectionContent<GUILayersSettings>
{
    /// <summary>Puts notices in front of the screen fader. When the screen fades, only HUDs and dialogues disappear.</summary>
    protected override void Fill(GUILayersSettings section) => section.data = ById<GUILayerID, TarvGUILayer>(new()
    {
        [GUILayerID.HUD] = new("HUD"),
        [GUILayerID.Boxes] = new("Boxes") { isScreenFader = true },
        [GUILayerID.Front] = new("Front"),
    });
}
