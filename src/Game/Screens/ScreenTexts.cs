using System;
using Halden;

/// <summary>Finds objects of a screen by name, and shows texts of the text table in them.</summary>
internal static class ScreenTexts
{
    /// <summary>Returns the first text inside the descendant with the given name, even if it is inactive; null if there is none.</summary>
    public static CanvasText? TextIn(this WorldObject? top, string name) => top.Below(name)?.InChildren<CanvasText>(inactive: true);

    public static void SetText(this WorldObject? thing, string text)
    {
        if (thing.IsAlive() && thing.InChildren<CanvasText>(inactive: true) is { } shown)
            shown.Text = text;
    }

    public static void ShowText(this WorldObject? top, string name, string key)
    {
        if (top.TextIn(name) is { } text)
        {
            text.Text = TextTable.Get(key);
            text.Font = TextTable.Instance.FontFor(text.Font);
        }
    }

    /// <summary>Shows several texts, each given by the name of its object and its key in the text table.</summary>
    public static void ShowTexts(this WorldObject top, params ReadOnlySpan<(string Name, string Key)> texts)
    {
        foreach (var (name, key) in texts)
            top.ShowText(name, key);
    }

    /// <summary>Returns the first descendant with the given name, even if it is inactive; null if there is none.</summary>
    public static WorldObject? Below(this WorldObject? top, string name)
    {
        if (!top.IsAlive())
            return null;
        foreach (var child in top.Transform.Children)
            if ((child.Name == name ? child.WorldObject : child.WorldObject.Below(name)) is { } found)
                return found;
        return null;
    }
}
