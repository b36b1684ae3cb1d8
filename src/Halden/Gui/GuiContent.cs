namespace Halden;

/// <summary>What a control shows: a text, a picture, or both.</summary>
public sealed record GuiContent(string Text = "", Texture? Image = null, string Tooltip = "")
{
    public static GuiContent None { get; } = new();

    public static implicit operator GuiContent(string text) => new(text);
    public static implicit operator GuiContent(Texture? image) => new("", image);
}
