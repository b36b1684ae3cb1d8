using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework.UI;

namespace TarvFramework;

/// <summary>A compass bar. All angles are in degrees.</summary>
public class NavigationHUDContent(NavigationHUDSetting setting) : HUDContent(setting.image)
{
    private readonly List<object> gone = [];

    /// <summary>
    /// How far the camera is turned from the viewing direction of the player's figure, in degrees; 0 if the bar follows the figure.
    /// </summary>
    private float turn;

    /// <summary>The parent of the entries on the canvas.</summary>
    private WorldObject? parentObject;

    public HorizontalPlaneType HorizontalPlane => setting.horizontalPlane;

    /// <summary>The direction that the middle of the bar shows, in degrees.</summary>
    public float ForwardAngle { get; private set; }

    public float LeftEnd { get; private set; }

    public float RightEnd { get; private set; }

    public float OneDegreeWidth { get; private set; }

    public float HalfWidth { get; private set; }

    /// <summary>The entries that the immediate-mode GUI draws, with their positions on the bar.</summary>
    public List<(Vector2 Position, MultiNavigationHUDContent Entry)> Content { get; } = [];

    internal float North => setting.navNorthOffset;

    internal float Line => setting.navLineY;

    /// <summary>
    /// The leader of the player's group; null while the leader isn't in the scene. In the canvas GUI, the bar then stops
    /// moving. In the immediate-mode GUI, the bar is then empty.
    /// </summary>
    internal Combatant? Leader { get; private set; }

    /// <summary>
    /// Whether there is a figure or camera whose viewing direction the bar can show. Otherwise only the points of the compass are shown.
    /// </summary>
    internal bool HasViewer { get; private set; }

    /// <summary>
    /// The entries on the canvas for interactions and combatants. Each key is the interaction or combatant that the entry shows.
    /// </summary>
    internal Dictionary<object, NavHUDElementComponent> Entries { get; } = [];

    /// <summary>The markers that have entries on the canvas, each with the value of <see cref="Frame"/> when it was last found.</summary>
    internal Dictionary<NavigationMarker, int> Markers { get; } = [];

    /// <summary>
    /// The number of the latest update on the canvas. Each entry and marker remembers the update in which it was last
    /// found. If that isn't the latest one, it is removed.
    /// </summary>
    internal int Frame { get; private set; }

    /// <summary>
    /// The content of entries that don't stand for an object in the scene, for example "N" for north. Each element of the HUD has its own.
    /// </summary>
    internal Dictionary<HUDNavigation, MultiNavigationHUDContent> Shared { get; } = [];

    // Each element fills these lists again when it looks for its targets. This avoids creating lists every frame.

    internal List<NavigationTarget> Targets { get; } = [];

    internal List<NavigationMarker> FoundMarkers { get; } = [];

    #region Directions

    private bool Look()
    {
        Leader = Tarv.Game.ActiveGroup.Leader is { } leader && leader.SpawnedObject.IsAlive() ? leader : null;
        if (Leader == null)
            return false;
        var player = Leader.SpawnedObject!.Transform;
        var viewer = setting.navFromPlayer ? player : Camera.Main is { } camera ? camera.Transform : null;
        HasViewer = viewer.IsAlive();
        var yaw = viewer.IsAlive() ? viewer.EulerAngles.Y : 0;
        turn = yaw - player.EulerAngles.Y;
        ForwardAngle = setting.navForwardOffset + yaw;
        (LeftEnd, RightEnd) = (ForwardAngle - setting.navDisplayRange / 2, ForwardAngle + setting.navDisplayRange / 2);
        return true;
    }

    /// <summary>
    /// Returns the angle at which the bar shows a position in the world. The middle of the bar is at <see cref="ForwardAngle"/>.
    /// </summary>
    internal float GetDirection(Vector3 position) =>
        VectorHelper.HorizontalAngle(Leader!.SpawnedObject!.Transform, position, HorizontalPlane) - turn + ForwardAngle;

    internal bool Covers(float direction) => direction >= LeftEnd && direction <= RightEnd;

    /// <summary>Finds the position of a direction on the bar. Returns false if the bar doesn't reach that far.</summary>
    /// <param name="sideLimit">Maximum distance from the bar's middle, in degrees; 0 for no limit. Directions
    /// beyond the limit get the position at the limit.</param>
    internal bool CheckPosition(float direction, out Vector2 place, float sideLimit = 0)
    {
        var covered = Covers(direction) ? direction : Covers(direction - 360) ? direction - 360 : direction + 360;
        place = new(GetPlace(covered - ForwardAngle, sideLimit), Line);
        return Covers(covered);
    }

    /// <summary>Returns the horizontal position of a direction on the bar, in pixels of the GUI from the left end.</summary>
    /// <param name="aside">The angle from the direction in the bar's middle to the direction to
    /// show, in degrees; negative to the left.</param>
    internal float GetPlace(float aside, float sideLimit) =>
        (sideLimit > 0 ? Math.Clamp(aside, -sideLimit, sideLimit) : aside) * OneDegreeWidth + HalfWidth;

    #endregion

    #region Layout

    public override void Init(GUIBox box)
    {
        if (!NewContent)
            return;
        (Box, NewContent) = (box, false);
        if (setting.useTitle)
            SetName(setting.GetTitle(content: null));
        var width = BeginLayout(box);
        Content.Clear();
        (HalfWidth, OneDegreeWidth) = (width / 2, width / setting.navDisplayRange);
        if (!World.Current.IsPlaying)
            Preview(box);
        else if (Look())
            foreach (var element in setting.element)
                element.Create(box, this);
        var height = 0f;
        foreach (var (position, entry) in Content)
            height = MathF.Max(height, position.Y + entry.Bottom);
        SetContentHeight(width, height);
        box.ContentUpdated();
    }

    private void Preview(GUIBox box)
    {
        (ForwardAngle, LeftEnd, RightEnd) = (0, -setting.navDisplayRange / 2, setting.navDisplayRange / 2);
        foreach (var element in setting.element)
            element.CreateEditor(box, this);
    }

    public override void Tick()
    {
        base.Tick();
        if (Box == null)
            return;
        if (!IsOnCanvas)
            NewContent = true;
        else if (parentObject.IsAlive() && Look())
            UpdateObjects(Box, parentObject);
        IsInterfaceTick();
    }

    private void UpdateObjects(GUIBox box, WorldObject parent)
    {
        Frame++;
        foreach (var element in setting.element)
            element.CreateObjects(box, parent, this);
        gone.Clear();
        foreach (var (thing, entry) in Entries)
            if (!entry.IsAlive() || entry.LastSeen != Frame)
                gone.Add(thing);
        foreach (var thing in gone)
            if (Entries.Remove(thing, out var entry) && entry.IsAlive())
                HaldenWrapper.Destroy(entry.WorldObject);
        gone.Clear();
        foreach (var (marker, seen) in Markers)
            if (seen != Frame)
                gone.Add(marker);
        foreach (NavigationMarker marker in gone)
        {
            marker.ClearHUDList();
            Markers.Remove(marker);
        }
    }

    protected override void CreateObjects(WorldObject panel)
    {
        parentObject = panel;
        foreach (var element in setting.element)
            element.CreateCardinalObjects(Box!, panel, this);
    }

    #endregion

    #region Drawing

    public override void ShowWindow()
    {
        Box!.SetGUIColor(false);
        BeginContent();
        var style = MultiContent.LabelStyle;
        foreach (var (position, entry) in Content)
        {
            Box.SetGUIColor(entry.NoFlash);
            entry.ShowAt(position, style);
        }
        Box.SetGUIColor(false);
        EndContent();
    }

    #endregion

    public override void Closed()
    {
        base.Closed();
        ClearMarkers();
    }

    public override void Clear()
    {
        base.Clear();
        parentObject = null;
        foreach (var entry in Entries.Values)
            if (entry.IsAlive())
                HaldenWrapper.Destroy(entry.WorldObject);
        Entries.Clear();
        foreach (var entry in Shared.Values)
            entry.DestroyTemplate();
        Shared.Clear();
        ClearMarkers();
    }

    private void ClearMarkers()
    {
        foreach (var marker in Markers.Keys)
            marker.ClearHUDList();
        Markers.Clear();
    }
}
