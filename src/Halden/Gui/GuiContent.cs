namespace Halden;

/// <summary>What a control shows: a text with a picture beside it.</summary>
public sealed record GuiContent(string Text = "", Texture? Image = null);
