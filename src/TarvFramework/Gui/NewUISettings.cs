using Halden;

namespace TarvFramework;

/// <summary>Settings of the canvas that shows the GUI.</summary>
public class NewUISettings : BaseData
{
    /// <summary>The font of texts that don't have their own. Without this font, the canvas can't show such texts.</summary>
    public Font? defaultFont;

    /// <summary>
    /// Maximum distance that the pointer can move during a click, in pixels. A longer movement is a drag.
    /// </summary>
    public int pixelDragThreshold = 5;

    /// <summary>The number of the engine layer that contains the canvas objects. Cameras and rays can be set to ignore this layer.</summary>
    public int layer;

    /// <summary>Whether the edges of images are aligned to whole pixels.</summary>
    public bool pixelPerfect;

    /// <summary>
    /// Whether the canvas is part of the scene, directly in front of a camera. Otherwise it is drawn over the finished image.
    /// </summary>
    public bool useScreenSpaceCamera;

    /// <summary>The distance of the canvas from the camera, in units; used only if <see cref="useScreenSpaceCamera"/> is true.</summary>
    public float planeDistance = 0.1f;

    /// <summary>Whether <see cref="planeDistance"/> is measured from the camera's near plane, instead of from the camera itself.</summary>
    public bool nearPlaneOffset = true;

    /// <summary>
    /// Whether the canvas is in front of the main camera, instead of the one that <see cref="findCamera"/> finds; used
    /// only if <see cref="useScreenSpaceCamera"/> is true.
    /// </summary>
    public bool useMainCamera = true;

    /// <summary>Whether the main camera is used if <see cref="findCamera"/> finds no camera.</summary>
    public bool mainCameraFallback = true;

    /// <summary>
    /// Finds the object with the camera for the canvas, or a parent of that object; used only if <see cref="useMainCamera"/> is false.
    /// </summary>
    public FindObjectSetting findCamera = new();
}
