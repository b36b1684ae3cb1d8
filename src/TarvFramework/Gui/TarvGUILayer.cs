using System;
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

    /// <summary>The screen fader stands above this layer and below the next.</summary>
    public bool isScreenFader;

    /// <summary>Stretched over the whole screen, whatever the game's settings say.</summary>
    public bool useFullScreen;

    /// <summary>The three settings below replace those of the game.</summary>
    public bool useOwnScale;

    /// <summary>Left, top, right, bottom.</summary>
    public Vector4 guiPadding;
    public GUIScaleMode guiScaleMode;
    public TextAnchor guiAnchor;

    public TarvGUILayer() { }

    public TarvGUILayer(string name) => this.name = name;

    public UIMatrix UIMatrix => throw new NotImplementedException();

    /// <summary>The matrix that draws the layer in the immediate GUI.</summary>
    public Matrix4x4 Matrix => throw new NotImplementedException();

    public void InitializeMatrix() => throw new NotImplementedException();

    /// <summary>From the GUI's default coordinates.</summary>
    public Vector2 GetPoint(Vector2 position) => throw new NotImplementedException();

    public Vector3 GetScale() => throw new NotImplementedException();

    /// <summary>From pixels of the screen, counted from its lower left corner.</summary>
    public Vector2 GetScreenPosition(Vector2 position) => throw new NotImplementedException();

    public Vector3 WorldToScreenPosition(Vector3 worldPosition) => throw new NotImplementedException();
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

    public void InitUIMatrices() => throw new NotImplementedException();
}
