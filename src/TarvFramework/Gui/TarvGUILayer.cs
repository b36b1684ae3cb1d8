using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Orders boxes and images: higher layers stand above lower ones. It also says how the GUI is scaled there, and turns
/// positions into its own coordinates.
/// </summary>
public class TarvGUILayer : BaseIndexData
{
    public string name = "";

    /// <summary>What darkens the screen lies above this layer and below the next.</summary>
    public bool isScreenFader;

    /// <summary>The layer is stretched over the whole screen, whatever the game's settings say.</summary>
    public bool useFullScreen;

    /// <summary>How the layer fits the screen is said by the three fields below, not by the game's settings.</summary>
    public bool useOwnScale;

    /// <summary>Free space at the screen's edges: left, top, right, bottom.</summary>
    public Vector4 guiPadding;
    public GUIScaleMode guiScaleMode;

    /// <summary>Where the GUI lies on a screen of another shape than its own.</summary>
    public TextAnchor guiAnchor;

    private UIMatrix? ownMatrix;
    private Vector3 ownMatrixScale;

    public TarvGUILayer() { }

    public TarvGUILayer(string name) => this.name = name;

    public UIMatrix UIMatrix => !useFullScreen && useOwnScale ? OwnMatrix() : TarvCore.Instance.UIMatrix;

    /// <summary>The matrix that draws the layer in the immediate GUI.</summary>
    public Matrix4x4 Matrix => useFullScreen ? TarvCore.Instance.FullScreenMatrix : UIMatrix.Matrix;

    private Matrix4x4 RevertMatrix => useFullScreen ? TarvCore.Instance.FullScreenRevertMatrix : UIMatrix.RevertMatrix;

    /// <summary>From the GUI's default coordinates.</summary>
    public Vector2 GetPoint(Vector2 position) => !useFullScreen && !useOwnScale ? position
        : Vector2.Transform(Vector2.Transform(position, TarvCore.Instance.UIMatrix.Matrix), RevertMatrix);

    public Vector3 GetScale() => useFullScreen ? TarvCore.Instance.RealScale : UIMatrix.Scale;

    /// <summary>From pixels of the screen, counted from its lower left corner.</summary>
    public Vector2 GetScreenPosition(Vector2 position) =>
        Vector2.Transform(position with { Y = Display.Height - position.Y }, RevertMatrix);

    /// <summary>z is the distance from the main camera; zero without one.</summary>
    public Vector3 WorldToScreenPosition(Vector3 worldPosition)
    {
        if (Camera.Main is not { } camera)
            return Vector3.Zero;
        var pixel = camera.WorldToScreen(worldPosition);
        return new(GetScreenPosition(new(pixel.X, pixel.Y)), pixel.Z);
    }

    /// <summary>Follows the size of the screen.</summary>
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

public class GUILayersSettings(TarvProjectAsset project) : ListSettings<TarvGUILayer>(project)
{
    public TarvGUILayer[] data = [new("Default Layer")];

    public override string FILENAME => "guiLayers";
    public override TarvDataType DataType => TarvDataType.GUILayer;
    protected override ref TarvGUILayer[] Entries => ref data;
    protected override string Word => "GUI Layer";

    protected override TarvGUILayer NewEntry() => new("New");

    protected override string NameOf(TarvGUILayer entry) => entry.name;
}
