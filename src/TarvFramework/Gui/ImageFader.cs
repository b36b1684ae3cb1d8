using System;
using Halden;

namespace TarvFramework;

/// <summary>An image that an event shows on a GUI layer, moves and tints.</summary>
public class ImageFader
{
    public ImageFader(int layerID, int id, BaseImage image, Rect bounds, Color color) => throw new NotImplementedException();

    /// <summary>Its key among the images of the layer.</summary>
    public int ID { get; }

    public void SetPosition(Rect bounds) => throw new NotImplementedException();

    public void FadeToPosition(Rect targetBounds, EaseType easeType, float time) => throw new NotImplementedException();

    public void SetColor(Color color) => throw new NotImplementedException();

    public void FadeToColor(FadeColorSettings fade) => throw new NotImplementedException();

    public void Tick(float t) => throw new NotImplementedException();

    public void ShowGUI() => throw new NotImplementedException();

    public void CreateObject(WorldObject parent) => throw new NotImplementedException();

    public void ClearObject() => throw new NotImplementedException();
}
