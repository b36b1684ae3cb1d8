using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A layer for boxes and images, which can have its own scale and coordinates. Higher layers are drawn over lower ones.</summary>
public class TarvGUILayer : BaseNamedData
{
    /// <summary>Whether fades of the whole screen cover this layer and all lower ones, but not the higher ones.</summary>
    public bool isScreenFader;

    /// <summary>Whether the layer is stretched over the whole screen, whatever the game's settings are.</summary>
    public bool useFullScreen;

    /// <summary>
    /// Whether the layer is fitted to the screen with its own padding, scale mode and anchor, instead of the game's;
    /// used only if <see cref="useFullScreen"/> is false.
    /// </summary>
    public bool useOwnScale;

    /// <summary>
    /// Free space at the left, top, right and bottom of the screen, in pixels; used only if <see cref="useOwnScale"/> is true.
    /// </summary>
    public Vector4 guiPadding;
    public GUIScaleMode guiScaleMode;

    /// <summary>The position of the GUI on a screen whose proportions differ from the GUI's.</summary>
    public TextAnchor guiAnchor;

    private UIMatrix? ownMatrix;
    private Vector3 ownMatrixScale;

    public TarvGUILayer() { }

    public TarvGUILayer(string name) => this.name = name;

    public UIMatrix UIMatrix => !useFullScreen && useOwnScale ? OwnMatrix() : TarvCore.Instance.UIMatrix;

    /// <summary>The matrix from the layer's coordinates to the screen, for the immediate-mode GUI.</summary>
    public Matrix4x4 Matrix => useFullScreen ? TarvCore.Instance.FullScreenMatrix : UIMatrix.Matrix;

    private Matrix4x4 RevertMatrix => useFullScreen ? TarvCore.Instance.FullScreenRevertMatrix : UIMatrix.RevertMatrix;

    /// <summary>Converts a point that uses the game's general scaling, such as the mouse position, to this layer's coordinates.</summary>
    public Vector2 GetPoint(Vector2 position) => !useFullScreen && !useOwnScale ? position
        : Vector2.Transform(Vector2.Transform(position, TarvCore.Instance.UIMatrix.Matrix), RevertMatrix);

    public Vector3 GetScale() => useFullScreen ? TarvCore.Instance.RealScale : UIMatrix.Scale;

    /// <summary>Converts a position in pixels of the screen, measured from its lower left corner, to the layer's coordinates.</summary>
    public Vector2 GetScreenPosition(Vector2 position) =>
        Vector2.Transform(position with { Y = Display.Height - position.Y }, RevertMatrix);

    /// <summary>
    /// Returns the layer's coordinates for a point in the world. Z is the distance from the main
    /// camera. Returns zero if there is no main camera.
    /// </summary>
    public Vector3 WorldToScreenPosition(Vector3 worldPosition)
    {
        if (Camera.Main is not { } camera)
            return Vector3.Zero;
        var pixel = camera.WorldToScreen(worldPosition);
        return new(GetScreenPosition(new(pixel.X, pixel.Y)), pixel.Z);
    }

    /// <summary>Returns the layer's own matrix. Updates it first if the size of the screen has changed.</summary>
    private UIMatrix OwnMatrix()
    {
        var scale = TarvCore.Instance.RealScale;
        if (ownMatrix != null && ownMatrixScale == scale)
            return ownMatrix;
        ownMatrix ??= new(guiPadding, guiScaleMode, guiAnchor);
        ownMatrix.CreateMatrix();
        ownMatrixScale = scale;
        return ownMatrix;
    }
}

public class GUILayersSettings(TarvProjectAsset project) : ListSettings<TarvGUILayer>(project, [new("Default Layer")])
{
    public override string FILENAME => "guiLayers";
    public override TarvDataType DataType => TarvDataType.GUILayer;
    protected override string Word => "GUI Layer";
}
