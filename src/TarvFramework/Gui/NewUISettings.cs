using Halden;

namespace TarvFramework;

/// <summary>How the canvas of the GUI is made.</summary>
public class NewUISettings : BaseData
{
    /// <summary>Without it the canvas shows no texts.</summary>
    public Font? defaultFont;

    /// <summary>How many pixels a press may move and still be a click.</summary>
    public int pixelDragThreshold = 5;

    /// <summary>The scene layer of the canvas objects.</summary>
    public int layer;

    /// <summary>Edges lie on whole pixels.</summary>
    public bool pixelPerfect;

    /// <summary>The canvas stands before a camera; else over the whole picture.</summary>
    public bool useScreenSpaceCamera;

    /// <summary>World units from the camera to the canvas.</summary>
    public float planeDistance = 0.1f;

    /// <summary>The distance counts from the camera's near plane.</summary>
    public bool nearPlaneOffset = true;

    /// <summary>Else the one that <see cref="findCamera"/> finds.</summary>
    public bool useMainCamera = true;

    /// <summary>The main camera where none is found.</summary>
    public bool mainCameraFallback = true;
    public FindObjectSetting findCamera = new();
}
