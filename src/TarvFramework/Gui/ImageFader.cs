using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>An image on a GUI layer that an event shows, moves and tints.</summary>
public class ImageFader
{
    private readonly BaseImage image;
    private readonly TarvGUILayer layer;
    private CanvasImage? element;
    private Rect bounds, start, distance;
    private Function? ease;

    /// <summary>Seconds since the movement began.</summary>
    private float moveTime;

    /// <summary>How long the movement takes, in seconds.</summary>
    private float moveLength;

    /// <summary>Seconds since the change of colour began.</summary>
    private float colorTime;

    private bool isMoving;
    private Color color, colorStart;
    private FadeColorSettings? fade;

    /// <summary>Shows the image on a GUI layer. If the layer already shows an image with the same ID, the new one replaces it.</summary>
    public ImageFader(int layerID, int id, BaseImage image, Rect bounds, Color color)
    {
        ID = id;
        this.image = image;
        this.bounds = bounds;
        this.color = color;
        layer = Tarv.GUILayers.Get(layerID);
        Tarv.GUI.AddImage(layerID, id, this);
        if (Tarv.GUI.GetLayerImageObject(layer.RealID) is { } parent)
            CreateObject(parent);
    }

    /// <summary>Identifies the image on its layer.</summary>
    public int ID { get; }

    public void SetPosition(Rect bounds) => (this.bounds, isMoving) = (bounds, false);

    public void FadeToPosition(Rect targetBounds, EaseType easeType, float time)
    {
        start = bounds;
        ease = Interpolate.Ease(easeType);
        moveTime = 0;
        moveLength = time;
        isMoving = true;
        distance = new(targetBounds.Position - bounds.Position, targetBounds.Size - bounds.Size);
    }

    public void SetColor(Color color) => (this.color, fade) = (color, null);

    public void FadeToColor(FadeColorSettings fade)
    {
        (this.fade, colorTime, colorStart) = (fade, 0, color);
        fade.GetStart(ref colorStart);
        color = colorStart;
    }

    /// <param name="delta">Seconds of real time since the last tick. Images also move while the game is paused.</param>
    public void Tick(float delta)
    {
        colorTime += delta;
        if (fade?.Fade(ref color, colorStart, colorTime) == true)
            fade = null;
        if (isMoving)
            Move(delta);
        UpdateObject();
    }

    private void Move(float delta)
    {
        moveTime += delta;
        if (ease != null)
            bounds = new(Interpolate.Ease(ease, start.Position, distance.Position, moveTime, moveLength),
                Interpolate.Ease(ease, start.Size, distance.Size, moveTime, moveLength));
        isMoving = moveTime < moveLength;
    }

    public void ShowGUI()
    {
        var tint = Gui.Color;
        Gui.Color = color;
        image.Show(bounds);
        Gui.Color = tint;
    }

    /// <summary>Creates the image's object on the canvas.</summary>
    private void CreateObject(WorldObject parent)
    {
        element = image.Create(bounds)?.CreateObject(parent);
        if (element.IsAlive())
        {
            element.WorldObject.Name = $"Image {ID}";
            element.Transform.SiblingIndex = Tarv.GUI.GetSiblingIndex(layer.RealID, ID);
        }
        UpdateObject();
    }

    /// <summary>The image's position among its siblings on the canvas; null if the image isn't on the canvas.</summary>
    internal int? SiblingIndex => element.Alive()?.Transform.SiblingIndex;

    private void UpdateObject()
    {
        if (!element.IsAlive())
            return;
        element.Color = color;
        var place = Vector2.Transform(bounds.Position, layer.Matrix);
        (element.Layout.AnchoredPosition, element.Layout.Size) = (new(place.X, -place.Y), bounds.Size);
        element.WorldObject.Transform.LocalScale = layer.GetScale();
    }

    /// <summary>Removes the image from the canvas.</summary>
    public void ClearObject()
    {
        if (element.IsAlive())
            HaldenWrapper.Destroy(element.WorldObject);
    }
}
