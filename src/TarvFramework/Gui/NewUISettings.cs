using System;
using Halden;

namespace TarvFramework;

public class NewUISettings : BaseData
{
    public Font? defaultFont;
    public int pixelDragThreshold;
    public int layer;
    public bool pixelPerfect;
    public bool useScreenSpaceCamera;
    public float planeDistance;
    public bool nearPlaneOffset;
    public bool useMainCamera;
    public bool mainCameraFallback;
    public WorldObject? findCamera;

    public void RecreateHUDs() => throw new NotImplementedException();

    public bool AnyHUD => throw new NotImplementedException();

    public void MarkHUDUpdate() => throw new NotImplementedException();

    public GUIBox CreateBoxObject(GUIBox box) => throw new NotImplementedException();

    public void UpdateUICamera() => throw new NotImplementedException();

    public WorldObject GetLayerObject(int index) => throw new NotImplementedException();

    public WorldObject GetLayerImageObject(int index) => throw new NotImplementedException();
}
