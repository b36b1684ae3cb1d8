using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class TarvGUILayer : BaseIndexData
{
    public string name = "";
    public bool isScreenFader;
    public bool useFullScreen;
    public bool useOwnScale;
    public Vector4 guiPadding;
    public GUIScaleMode guiScaleMode;
    public TextAnchor guiAnchor;

    public TarvGUILayer() { }

    public TarvGUILayer(string name) => this.name = name;

    public void InitializeMatrix() => throw new NotImplementedException();

    public UIMatrix UIMatrix => throw new NotImplementedException();

    public Vector3 GetPoint(Vector3 position) => throw new NotImplementedException();

    public Vector3 GetScale() => throw new NotImplementedException();

    public Vector3 GetScreenPosition(Vector3 position) => throw new NotImplementedException();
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
