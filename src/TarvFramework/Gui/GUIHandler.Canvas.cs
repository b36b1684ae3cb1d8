using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

// The canvas, which replaces the immediate-mode GUI if the menu settings say so.
public partial class GUIHandler
{
    private NewUIPool? newUIPool;
    private WorldObject[] layerObjects = [], imageObjects = [];

    /// <summary>The ID of the finger whose press last gave a box the focus; −1 for none.</summary>
    private int markingFinger = -1;

    /// <summary>
    /// Whether <see cref="markingFinger"/> was lifted in the last frame. The canvas has handled the release by now, so the
    /// focused box can react to presses again.
    /// </summary>
    private bool wasReleased;

    public NewUIPool NewUIPool => newUIPool ?? throw new InvalidOperationException("There is no pool for canvas objects, because the menu settings select the immediate GUI. Check IsNewUI before using the pool.");

    [Living] public Canvas? Canvas { get => field.Alive(); private set; }

    /// <summary>The object on the canvas that contains floating texts.</summary>
    [Living] public WorldObject? NotificationLayer { get => field.Alive(); private set; }

    /// <summary>
    /// Destroys the old canvas. Then creates a new one with the layers of the current project,
    /// unless the project uses the immediate-mode GUI.
    /// </summary>
    private void CreateCanvas()
    {
        IsNewUI = Tarv.MenuSettings.guiSystemType == GUISystemType.NewUI;
        if (Canvas is { } old)
            HaldenWrapper.Destroy(old.WorldObject);
        if (!IsNewUI)
            return;
        var canvas = Canvas = UIHelper.CreateCanvas();
        // The pool and the event system remain when the project changes, so they are created only once.
        if (newUIPool == null)
        {
            UIHelper.CreateEventSystem();
            newUIPool = new();
            TarvCore.Instance.SceneLoaded += UpdateUICamera;
        }
        NotificationLayer = UIHelper.CreateLayer("Notifications", canvas.WorldObject);
        (layerObjects, imageObjects) = (new WorldObject[levels.Length], new WorldObject[levels.Length]);
        for (var i = 0; i < levels.Length; i++)
        {
            layerObjects[i] = UIHelper.CreateLayer($"Layer {i}: {levels[i].Layer.name}", canvas.WorldObject);
            imageObjects[i] = UIHelper.CreateImageLayer("Images", layerObjects[i]);
            if (i == screenFaderLayer)
                ScreenFader.Instance.CreateObject(canvas.WorldObject);
        }
        UpdateUICamera();
    }

    private void CreateBoxObject(GUIBox box)
    {
        if (IsNewUI)
            UIHelper.CreateGUIBox(box, GetLayerObject(box.settings.layerID) ?? layerObjects[0]);
    }

    /// <summary>
    /// Places the canvas in front of the camera that the settings choose. Does nothing unless
    /// <see cref="NewUISettings.useScreenSpaceCamera"/> is set.
    /// </summary>
    public void UpdateUICamera()
    {
        var settings = Tarv.MenuSettings.newUI;
        if (!settings.useScreenSpaceCamera || Canvas is not { } canvas)
            return;
        var camera = settings.useMainCamera ? Camera.Main : FindCamera(settings) ?? (settings.mainCameraFallback ? Camera.Main : null);
        canvas.Camera = camera;
        canvas.Distance = settings.planeDistance + (settings.nearPlaneOffset && camera != null ? camera.NearPlane : 0);
    }

    private static Camera? FindCamera(NewUISettings settings)
    {
        foreach (var found in settings.findCamera.Find(null))
            if (found.InChildren<Camera>() is { } camera)
                return camera;
        return null;
    }

    public WorldObject? GetLayerObject(int layer) => layer >= 0 && layer < layerObjects.Length ? layerObjects[layer] : null;

    public WorldObject? GetLayerImageObject(int layer) => layer >= 0 && layer < imageObjects.Length ? imageObjects[layer] : null;

    /// <summary>
    /// Gives the focus to a box that the player presses. The box then ignores clicks until the finger is lifted, so that the same press
    /// doesn't also choose something.
    /// </summary>
    private void TickPresses()
    {
        // The canvas handles a lifted finger only after this method, so the box has to ignore clicks for one more frame.
        if (wasReleased && focus != null)
            focus.unfocusedClick = false;
        wasReleased = false;
        foreach (var finger in Input.Fingers)
            if (finger.Phase == FingerPhase.Began)
                CheckUnfocusedClick(ToGUI(finger.Position));
            else
                wasReleased |= finger.IsOver && finger.Id == markingFinger;
    }

    private static Vector2 ToGUI(Vector2 point)
    {
        var place = VectorHelper.ScreenToGUI(new(point, 0));
        return new(place.X, place.Y);
    }

    /// <summary>
    /// Makes a box ignore the press that has just given it the focus. Otherwise, the same press could also choose something in the box.
    /// </summary>
    internal void MarkPress(GUIBox box) => (box.unfocusedClick, markingFinger) = (true, FindBegun());

    /// <summary>Returns the ID of the last finger that touched the screen in this frame, or −1 for none.</summary>
    private static int FindBegun()
    {
        for (var i = Input.Fingers.Count - 1; i >= 0; i--)
            if (Input.Fingers[i].Phase == FingerPhase.Began)
                return Input.Fingers[i].Id;
        return -1;
    }
}
