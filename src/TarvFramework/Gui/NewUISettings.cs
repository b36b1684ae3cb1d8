using Halden;

namespace TarvFramework;

/// <summary>How the canvas of the GUI is made.</summary>
public class NewUISettings : BaseData
{
    /// <summary>The font of texts that have none of their own. Without it the canvas shows no texts.</summary>
    public Font? defaultFont;

    /// <summary>How many pixels the pointer may move during a press that still counts as a click.</summary>
    public int pixelDragThreshold = 5;

    /// <summary>The layer of the canvas's objects, by which cameras and rays can leave them out.</summary>
    public int layer;

    /// <summary>Edges lie on whole pixels.</summary>
    public bool pixelPerfect;

    /// <summary>The canvas stands in the scene, right before a camera; otherwise it lies over the finished picture.</summary>
    public bool useScreenSpaceCamera;

    /// <summary>How far before the camera the canvas stands, in units; only with <see cref="useScreenSpaceCamera"/>.</summary>
    public float planeDistance = 0.1f;

    /// <summary><see cref="planeDistance"/> counts from the nearest that the camera sees, not from the camera itself.</summary>
    public bool nearPlaneOffset = true;

    /// <summary>The canvas stands before the main camera; otherwise before the one that <see cref="findCamera"/> finds.</summary>
    public bool useMainCamera = true;

    /// <summary>Where <see cref="findCamera"/> finds none, the main camera is taken.</summary>
    public bool mainCameraFallback = true;
    public FindObjectSetting findCamera = new();
}
