using System;
using Halden;

/// <summary>Puts texts of the table into the objects of a screen, which are known by name.</summary>
internal static class ScreenTexts
{
    /// <summary>The first text in the object of that name below another one; none if there is none.</summary>
    public static CanvasText? TextIn(this WorldObject? top, string name) => top.Below(name)?.InChildren<CanvasText>(inactive: true);

    public static void SetText(this WorldObject? thing, string text)
    {
        if (thing.IsAlive() && thing.InChildren<CanvasText>(inactive: true) is { } shown)
            shown.Text = text;
    }

    public static void ShowText(this WorldObject? top, string name, string key)
    {
        if (top.TextIn(name) is { } text)
            (text.Text, text.Font) = (TextTable.Get(key), TextTable.Instance.FontFor(text.Font));
    }

    /// <summary>Names of objects with the keys of their texts.</summary>
    public static void ShowTexts(this WorldObject top, params ReadOnlySpan<(string Name, string Key)> texts)
    {
        foreach (var (name, key) in texts)
            top.ShowText(name, key);
    }

    /// <summary>The first object of that name, however deep, switched off or not.</summary>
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
