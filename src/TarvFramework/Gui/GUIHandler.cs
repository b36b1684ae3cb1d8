using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// The GUI driver: knows every box on the screen, gives one of them the focus, ticks them, draws them or has them built on
/// the canvas, and tells which one is under the pointer. It also keeps the tooltip, the preview and the notifications.
/// Points are in the GUI's default coordinates.
/// </summary>
public class GUIHandler
{
    private static readonly PerWorld<GUIHandler> instance = new();

    // Registered first, since what it sets up already asks for it.
    private GUIHandler() => instance.Value = this;

    public static GUIHandler Instance => instance.Value ?? new GUIHandler();

    /// <summary>HUDs have to refresh.</summary>
    public event Notify? UpdateHUD { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    /// <summary>Displays switch between current values and the preview's.</summary>
    public event Notify? PreviewBlink;

    /// <summary>Boxes are built on the canvas; else they are drawn in each GUI pass.</summary>
    public bool IsNewUI => throw new NotImplementedException();

    public void Init() => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public void ShowGUI() => throw new NotImplementedException();

    #region Boxes

    public GUIBox? Focus { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>No box loses or gains the focus.</summary>
    public bool FocusBlocked { get; set; }

    /// <summary>Called by a box that opens.</summary>
    public void AddBox(GUIBox box) => throw new NotImplementedException();

    public void AddTooltip(GUIBox box) => throw new NotImplementedException();

    /// <summary>Called by a box that has closed.</summary>
    public void RemoveBox(GUIBox box) => throw new NotImplementedException();

    public void RemoveTooltip(GUIBox box) => throw new NotImplementedException();

    public void FocusNewestBox() => throw new NotImplementedException();

    /// <summary>Any visible box takes the player's keys.</summary>
    public bool IsControlShown() => throw new NotImplementedException();

    #endregion

    #region Pointer

    /// <summary>The pointer was over a box at the last update.</summary>
    public bool IsCursorOver => throw new NotImplementedException();

    /// <summary>The scene object under the pointer, and what it stands for.</summary>
    public Transform? CursorTransform => throw new NotImplementedException();

    public IContentSimple? CursorContent => throw new NotImplementedException();

    public void ClearCursor() => throw new NotImplementedException();

    public void UpdateCursorOver() => throw new NotImplementedException();

    public bool CheckCursorOver(Vector2 point) => throw new NotImplementedException();

    public GUIBox? GetCursorOverBox(Vector2 point) => throw new NotImplementedException();

    /// <summary>True when a box took the click.</summary>
    public bool CheckClick(Vector2 point) => throw new NotImplementedException();

    public void MouseOverSelection() => throw new NotImplementedException();

    /// <summary>The choice that can be dragged from there.</summary>
    public ChoiceContent? GetDrag(Vector2 point) => throw new NotImplementedException();

    public bool CheckDrop(DragInfo drag, out GUIBox? box) => throw new NotImplementedException();

    /// <summary>The box that shows what is being dragged.</summary>
    public GUIBox? DragInfo { get; set; }

    #endregion

    #region Tooltips and previews

    public IContentSimple? TooltipContent { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Counts those who want no tooltips.</summary>
    public int BlockTooltips { get; set; }

    /// <summary>The shortcut slot under the pointer.</summary>
    public ShortcutSlotOrigin HighlightedSlot => throw new NotImplementedException();

    /// <summary>What selections preview.</summary>
    public PreviewSelection? PreviewShortcut { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>What target highlights and dragging preview; it goes before the other.</summary>
    public PreviewSelection? ForcedPreviewShortcut { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public bool PreviewBlinkVisible { get; set; } = true;

    /// <param name="displayTime">Seconds; −1 until it is removed.</param>
    /// <param name="closeSame">Forcing the same tooltip again removes it.</param>
    public void ForceTooltip(IContentSimple tooltip, float displayTime, bool closeSame) => throw new NotImplementedException();

    public void RemoveForceTooltip(IContentSimple tooltip) => throw new NotImplementedException();

    public void FirePreviewBlink() => PreviewBlink.Tell();

    #endregion

    #region Notifications

    // Each is a queue: reading gives the box that is shown, writing adds one, and writing none drops the shown one.

    public GUIBox? AreaNotification { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public GUIBox? BattleInfo { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public GUIBox? QuestNotification { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public GUIBox? QuestTaskNotification { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public GUIBox? InventoryNotification { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public GUIBox? PlayerGroupNotification { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void EventNotification(string key, GUIBox? box) => throw new NotImplementedException();

    /// <param name="doQueue">The box waits its turn; else it replaces the shown one.</param>
    public void AddNotification(ref List<GUIBox>? queue, GUIBox? box, bool doQueue) => throw new NotImplementedException();

    /// <summary>A box with a text that closes by itself.</summary>
    public GUIBox CreateInfoBox(string text, string name, int guiBoxID, float time, IPortrait? portrait = null, WorldObject? atObject = null, Vector2 posOffset = default) => throw new NotImplementedException();

    #endregion

    #region HUDs, images and the canvas

    public bool AnyHUD => throw new NotImplementedException();

    public NewUIPool NewUIPool => throw new NotImplementedException();

    public Canvas? Canvas => throw new NotImplementedException();

    /// <summary>Where flying texts stand on the canvas.</summary>
    public WorldObject? NotificationLayer => throw new NotImplementedException();

    public void RecreateHUDs() => throw new NotImplementedException();

    /// <summary>All HUDs refresh at the next tick.</summary>
    public void MarkHUDUpdate() => throw new NotImplementedException();

    public void UpdateUICamera() => throw new NotImplementedException();

    public WorldObject? GetLayerObject(int layer) => throw new NotImplementedException();

    public WorldObject? GetLayerImageObject(int layer) => throw new NotImplementedException();

    public void AddImage(int layer, int id, ImageFader fader) => throw new NotImplementedException();

    public ImageFader? GetImage(int layer, int id) => throw new NotImplementedException();

    public void RemoveImage(int layer, int id) => throw new NotImplementedException();

    #endregion
}
