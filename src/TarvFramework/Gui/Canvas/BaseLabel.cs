using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// One placed piece of a content, as a run of text or an icon. Boxes draw it in each GUI pass, or have it make its object on
/// the canvas once. Positions count from the upper left corner of the content.
/// </summary>
public abstract class BaseLabel
{
    public Rect bounds;

    /// <summary>Pieces of a laid-out text keep their size.</summary>
    public bool allowResize = true;

    /// <summary>The object on the canvas, once it is made.</summary>
    protected RectLayout? rectTransform;

    /// <summary>How many typed letters the label counts for.</summary>
    public abstract int Length { get; }

    public void Show(GuiStyle style) => Show(style, -1);

    /// <param name="length">Only so many letters; −1 for all.</param>
    public abstract void Show(GuiStyle style, int length);

    /// <summary>Draws the label moved by a distance.</summary>
    public abstract void ShowAt(Vector2 position, GuiStyle style);

    public abstract void ChangeX(float add);

    public abstract void ChangeY(float add);

    public void SetPosition(Vector2 position)
    {
        ChangeX(position.X - bounds.X);
        ChangeY(position.Y - bounds.Y);
    }

    public virtual void SetSize(float width, float height)
    {
        if (allowResize)
            bounds = new(bounds.X, bounds.Y, width, height);
    }

    public virtual void SetHeight(float height) => SetSize(bounds.Width, height);

    /// <summary>What can be dragged from there.</summary>
    public virtual ChoiceContent? GetDragOnPosition(Vector2 position) => null;

    public virtual bool CheckDrop(Combatant? combatant, DragInfo drag, Vector2 position) => false;

    public virtual IContentSimple? GetTooltip(Vector2 position) => null;

    /// <param name="addNoFlash">The object keeps its colour while its box flashes.</param>
    /// <param name="poolUnregister">The object stays until the box closes; else until the content is laid out anew.</param>
    public abstract void CreateObject(GUIBox? box, WorldObject parent, bool addNoFlash, bool poolUnregister);

    /// <summary>Shows the object on the canvas as far as it is typed, or hides it.</summary>
    public abstract void NewUITyping(int length, bool show);
}

/// <summary>A text in one format.</summary>
public class TextLabel : BaseLabel
{
    public TextLabel(string text, Rect bounds, TextFormat textFormat) => throw new NotImplementedException();

    public override int Length => throw new NotImplementedException();

    public void Update(string text, Rect bounds, TextFormat textFormat) => throw new NotImplementedException();

    public override void Show(GuiStyle style, int length) => throw new NotImplementedException();

    public override void ShowAt(Vector2 position, GuiStyle style) => throw new NotImplementedException();

    public override void ChangeX(float add) => throw new NotImplementedException();

    public override void ChangeY(float add) => throw new NotImplementedException();

    public override void SetSize(float width, float height) => throw new NotImplementedException();

    public override void CreateObject(GUIBox? box, WorldObject parent, bool addNoFlash, bool poolUnregister) => throw new NotImplementedException();

    public override void NewUITyping(int length, bool show) => throw new NotImplementedException();
}

/// <summary>A picture, an icon or a piece of a bar.</summary>
public class ImageLabel : BaseLabel
{
    public ImageLabel(Texture? image, Rect bounds) => throw new NotImplementedException();

    public PictureFit ScaleMode { get; set; }

    public bool AlphaBlend { get; set; } = true;

    /// <summary>Width by height; 0 takes the picture's own.</summary>
    public float ImageAspect { get; set; }

    public Material? Material { get; set; }

    /// <summary>The shown part of the picture, in shares from its lower left; none shows all.</summary>
    public Rect? TexCoords { get; set; }

    public override int Length => 1;

    public void Update(Texture? image, Rect bounds) => throw new NotImplementedException();

    public override void Show(GuiStyle style, int length) => throw new NotImplementedException();

    public override void ShowAt(Vector2 position, GuiStyle style) => throw new NotImplementedException();

    public override void ChangeX(float add) => throw new NotImplementedException();

    public override void ChangeY(float add) => throw new NotImplementedException();

    public override void CreateObject(GUIBox? box, WorldObject parent, bool addNoFlash, bool poolUnregister) => throw new NotImplementedException();

    /// <summary>An object that no box keeps.</summary>
    public CanvasImage CreateObject(WorldObject parent) => throw new NotImplementedException();

    public override void NewUITyping(int length, bool show) => throw new NotImplementedException();
}

/// <summary>A pause of the typing, in seconds; it shows nothing.</summary>
public class WaitLabel(float time) : BaseLabel
{
    public float Time => time;

    public override int Length => 0;

    public override void Show(GuiStyle style, int length) { }

    public override void ShowAt(Vector2 position, GuiStyle style) { }

    public override void ChangeX(float add) { }

    public override void ChangeY(float add) { }

    public override void CreateObject(GUIBox? box, WorldObject parent, bool addNoFlash, bool poolUnregister) { }

    public override void NewUITyping(int length, bool show) { }
}

/// <summary>Labels with one tooltip for all of them.</summary>
public class TooltipLabel : BaseLabel
{
    public TooltipLabel(IContentSimple? tooltip, List<BaseLabel> labels) => throw new NotImplementedException();

    public override int Length => 0;

    public void Update(IContentSimple? tooltip, List<BaseLabel> labels) => throw new NotImplementedException();

    public override void Show(GuiStyle style, int length) => throw new NotImplementedException();

    public override void ShowAt(Vector2 position, GuiStyle style) => throw new NotImplementedException();

    public override void ChangeX(float add) => throw new NotImplementedException();

    public override void ChangeY(float add) => throw new NotImplementedException();

    public override void SetSize(float width, float height) => throw new NotImplementedException();

    public override ChoiceContent? GetDragOnPosition(Vector2 position) => throw new NotImplementedException();

    public override IContentSimple? GetTooltip(Vector2 position) => throw new NotImplementedException();

    public override void CreateObject(GUIBox? box, WorldObject parent, bool addNoFlash, bool poolUnregister) => throw new NotImplementedException();

    public override void NewUITyping(int length, bool show) => throw new NotImplementedException();
}
