/*
 * Bundles what a control shows into one value, which the implicit conversions also make from a
 * bare string or texture.
 */
namespace Halden;

/// <summary>What a control shows: a text, an image or both, and a tooltip.</summary>
public readonly record struct GuiContent
{
    /// <summary>
    /// Null in a default value, where no constructor runs, so the getters turn null into an empty
    /// text.
    /// </summary>
    private readonly string? text, tooltip;

    public GuiContent(string text, Texture? image = null, string tooltip = "") => (this.text, Image, this.tooltip) = (text, image, tooltip);

    public string Text { get => text ?? ""; init => text = value; }
    public Texture? Image { get; init; }
    public string Tooltip { get => tooltip ?? ""; init => tooltip = value; }

    public static GuiContent None => default;

    public static implicit operator GuiContent(string text) => new(text);
    public static implicit operator GuiContent(Texture? image) => new("", image);
}
