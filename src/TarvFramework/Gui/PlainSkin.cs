using System.Linq;
using Halden;

namespace TarvFramework;

/// <summary>
/// The look of boxes in a game without any GUI skin. The framework's white texts would be hard to read on the engine's own skin.
/// </summary>
internal sealed class PlainSkin
{
    private static readonly Color Night = Color.FromHex("#23242c"), Edge = Color.FromHex("#0e0f13"), Glow = Color.FromHex("#b5482f"), Light = Color.FromHex("#e9dcc0");

    private readonly GuiSkin skin = Make();
    private readonly GuiSkin chosen = Make();

    private PlainSkin()
    {
        chosen.button.normal = chosen.button.on!;
        chosen.button.hover = null;
    }

    /// <summary>Creates the plain skin. Returns null if the game has any GUI skin of its own, even if only a single box uses it.</summary>
    public static PlainSkin? ForGame() =>
        TarvCore.Data?.ProjectAsset.Alive()?.GetDataList().Values.Any(static file => file.LookUp.guiSkins is { Count: > 0 }) == true ? null : new();

    public void Begin() => Gui.Skin = skin;

    /// <summary>Switches the GUI to the look of a selected choice or tab. Does nothing if another skin is in use.</summary>
    public void Choose()
    {
        if (Gui.Skin == skin)
            Gui.Skin = chosen;
    }

    private static GuiSkin Make()
    {
        var made = new GuiSkin();
        foreach (var style in new[] { made.label, made.box, made.button, made.toggle, made.window, made.textField, made.textArea })
        {
            style.normal = Look(style == made.label ? Color.Clear : Night);
            if (style.hover != null)
            {
                style.normal = Look(Color.Lerp(Night, Light, 0.07f));
                style.hover = Look(Color.Lerp(Night, Light, 0.2f));
                style.active = Look(Color.Lerp(Night, Glow, 0.5f));
                style.on = Look(Glow);
            }
            if (style.focused != null)
                style.focused = Look(Color.Lerp(Night, Light, 0.15f));
        }
        foreach (var groove in new[] { made.horizontalSlider, made.verticalSlider, made.horizontalScrollbar, made.verticalScrollbar })
            groove.normal = Look(Edge);
        foreach (var thumb in new[] { made.horizontalSliderThumb, made.verticalSliderThumb, made.horizontalScrollbarThumb, made.verticalScrollbarThumb })
            (thumb.normal, thumb.active) = (Look(Light), Look(Glow));
        return made;
    }

    private static GuiStyleState Look(Color fill) => new() { fill = fill, ink = fill.A > 0 ? Edge : Color.Clear, textColor = Color.White };
}
