using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Makes the objects of the canvas. Areas are in pixels from the upper left corner of the parent, downwards. What it makes
/// belongs to the caller, who records it with the box, so that it returns to the pool.
/// </summary>
public static class UIHelper
{
    public static Canvas CreateCanvas() => throw new NotImplementedException();

    public static EventSystem CreateEventSystem() => throw new NotImplementedException();

    /// <summary>An object as large as its parent.</summary>
    public static WorldObject CreateLayer(string name, WorldObject? parent) => throw new NotImplementedException();

    /// <summary>A layer that takes no input.</summary>
    public static WorldObject CreateImageLayer(string name, WorldObject? parent) => throw new NotImplementedException();

    public static void CreateGUIBox(GUIBox box, WorldObject parent) => throw new NotImplementedException();

    public static WorldObject CreateBaseObject(string name, Rect area, WorldObject? parent) => throw new NotImplementedException();

    /// <summary>An instance of a template, out of the pool where it has one.</summary>
    public static WorldObject InstantiateObject(WorldObject template, string name, Rect area, WorldObject? parent) => throw new NotImplementedException();

    /// <summary>A panel that cuts off what reaches beyond it.</summary>
    public static WorldObject CreateContentPanel(string name, Texture? mask, Rect area, WorldObject parent) => throw new NotImplementedException();

    public static CanvasScroll AddScrollRect(WorldObject obj, float speed, bool vertical) => throw new NotImplementedException();

    public static WorldObject? AddScrollBar(CanvasScroll area, float padding, WorldObject? template, WorldObject parent) => throw new NotImplementedException();

    public static void UpdateScrollBar(WorldObject obj, CanvasScroll area, float padding) => throw new NotImplementedException();

    public static CanvasText CreateText(string text, Rect area, TextFormat format, WorldObject parent) => throw new NotImplementedException();

    public static void UpdateText(CanvasText element, string text, Rect area, TextFormat format) => throw new NotImplementedException();

    public static void UpdateTextFormat(CanvasText element, TextFormat format) => throw new NotImplementedException();

    /// <param name="coordinates">The shown part of the picture, in shares from its lower left; none shows all.</param>
    public static CanvasImage CreateImage(Texture? texture, Material? material, Rect area, WorldObject parent, Rect? coordinates = null) => throw new NotImplementedException();

    public static void UpdateImage(CanvasImage element, Texture? texture, Material? material, Rect area, Rect? coordinates = null) => throw new NotImplementedException();

    public static void UpdateBounds(RectLayout layout, Rect area) => throw new NotImplementedException();

    public static Vector2 CalculateTextSize(string text, TextFormat format) => throw new NotImplementedException();

    public static void AddNonRaycast(WorldObject obj) => throw new NotImplementedException();
}
