using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// The GUI driver: knows every box on the screen, gives one of them the focus, ticks them, draws them or has them built on
/// the canvas, and tells which one is under the pointer. It also keeps the tooltip, the preview and the notifications.
/// Points are in the GUI's default coordinates.
/// </summary>
public partial class GUIHandler
{
    private static readonly PerWorld<GUIHandler> instance = new();

    /// <summary>What stands on the layers, the lowest first.</summary>
    private Level[] levels = [];

    /// <summary>The layer above which the screen fader is drawn.</summary>
    private int screenFaderLayer;
    private bool markHUDUpdate;

    /// <summary>The boxes of this tick, each once.</summary>
    private readonly List<GUIBox> ticking = [];

    /// <summary>The boxes and images of one layer; the last ones are the topmost.</summary>
    private sealed class Level(TarvGUILayer layer)
    {
        public readonly List<GUIBox> Boxes = [], Tooltips = [];
        public readonly OrderedDictionary<int, ImageFader> Images = [];

        public TarvGUILayer Layer => layer;
    }

    // Set first, since the code that is called next already uses this instance.
    private GUIHandler()
    {
        instance.Value = this;
        Init();
        TarvCore.Instance.GUITick += ShowGUI;
        TarvCore.Instance.Join(Turn.GUI, Tick);
    }

    public static GUIHandler Instance => instance.Value ?? new GUIHandler();

    /// <summary>HUDs have to refresh.</summary>
    public event Notify? UpdateHUD;

    /// <summary>Boxes are built on the canvas; else they are drawn in each GUI pass.</summary>
    public bool IsNewUI { get; private set; }

    internal PlainSkin? PlainSkin { get; private set; }

    /// <summary>Begins anew with the layers of the present project.</summary>
    public void Init()
    {
        PlainSkin = PlainSkin.ForGame();
        levels = Array.ConvertAll(Tarv.GUILayers.data, layer => new Level(layer));
        screenFaderLayer = Array.FindLastIndex(levels, level => level.Layer.isScreenFader);
        if (screenFaderLayer < 0)
            screenFaderLayer = levels.Length - 1;
        focus = null;
        FocusBlocked = false;
        Array.Clear(notices);
        eventNotices.Clear();
        queues.Clear();
        if (!World.Current.IsPlaying)
            return;
        CreateCanvas();
        RecreateHUDs();
    }

    /// <summary>Takes the codes of the text that is being read.</summary>
    internal List<CodedText.Code>? FoundCodes { get; set; }

    /// <summary>Stays empty: texts that nobody gives variables are read from it.</summary>
    internal VariableHandler NoVariables { get; } = new();

    /// <summary>All HUDs refresh at the next tick.</summary>
    public void MarkHUDUpdate() => markHUDUpdate = true;

    /// <summary>Boxes open and close while they tick, so all walks go by position.</summary>
    public void Tick()
    {
        var delta = TarvCore.Instance.GUITimeDelta;
        if (IsNewUI)
            TickPresses();
        TickHints(delta);
        if (markHUDUpdate)
        {
            markHUDUpdate = false;
            UpdateHUD.Tell();
        }
        FindUnderCursor();
        // The touch controls among the displays set these keys anew in each frame, or let them go.
        Tarv.InputKeys.ResetAxisHUD();
        for (var i = 0; i < huds.Count; i++)
            huds[i].Tick();
        foreach (var level in levels)
            for (var i = 0; i < level.Images.Count; i++)
                level.Images.GetAt(i).Value.Tick(delta);
        foreach (var level in levels)
            ticking.AddRange(level.Boxes);
        // What closes or opens meanwhile shifts the others, and a new one would take the key that has opened it.
        for (var i = 0; i < ticking.Count; i++)
            if (ticking[i].registered)
                ticking[i].Tick(delta);
        ticking.Clear();
        // Between the boxes, which lay out what can be pointed at, and the tooltips, which show it in this very frame.
        TooltipContent = FindTooltip() ?? CursorContent;
        foreach (var level in levels)
            for (var i = 0; i < level.Tooltips.Count; i++)
                level.Tooltips[i].Tick(delta);
    }

    #region Boxes and the focus

    private GUIBox? focus;

    public GUIBox? Focus
    {
        get => focus;
        set
        {
            if (FocusBlocked || value == focus || value is { controlable: false } or { focusable: false })
                return;
            // What stands still in a pause would take the keys from what was opened over it, and nothing could end the pause.
            if (value is { Works: false } && focus is { Works: true })
                return;
            if (value == null)
            {
                focus = null;
                return;
            }
            if (focus == null)
                Tarv.InputKeys.IgnoreHolds();
            if (focus?.Content is { } old)
            {
                focus.unfocusedClick = false;
                old.FocusLost();
            }
            // Told first: a box that it opens now lies below it, and doesn't keep the focus.
            value.Content?.FocusGained();
            focus = value;
            if (value.uiComponent.IsAlive())
                value.uiComponent.Transform.SiblingIndex = int.MaxValue;
            var boxes = LevelOf(value).Boxes;
            boxes.Remove(value);
            boxes.Add(value);
        }
    }

    /// <summary>No box loses or gains the focus.</summary>
    public bool FocusBlocked
    {
        get;
        set
        {
            field = value;
            if (!value && focus == null)
                FocusNewestBox();
        }
    }

    /// <summary>What stands on a layer, the newest last.</summary>
    public IReadOnlyList<GUIBox> GetBoxes(int layer) => LevelOf(layer).Boxes;

    /// <summary>Called by a box that opens.</summary>
    public void AddBox(GUIBox box)
    {
        var boxes = LevelOf(box).Boxes;
        var takesFocus = box is { controlable: true, focusable: true, openFocused: true } && !FocusBlocked;
        var below = takesFocus || focus == null ? -1 : boxes.IndexOf(focus);
        boxes.Insert(below < 0 ? boxes.Count : below, box);
        if (takesFocus)
        {
            Focus = box;
            // The press that opens it lies on its buttons only by chance.
            if (FindBegun() >= 0)
                MarkPress(box);
        }
        CreateBoxObject(box);
    }

    public void AddTooltip(GUIBox box)
    {
        LevelOf(box).Tooltips.Add(box);
        CreateBoxObject(box);
    }

    /// <summary>Called by a box that has closed.</summary>
    public void RemoveBox(GUIBox box)
    {
        LevelOf(box).Boxes.Remove(box);
        if (focus == box)
        {
            focus = null;
            FocusBlocked = false;
        }
        // A notice that has closed makes room for the next of its kind, which opens here.
        if (queues.Find(queue => queue.Contains(box)) is { } queue)
            Advance(queue);
        // A box that closes doesn't lose the focus first, which is when menus take their preview back.
        if (ForcedPreviewShortcut?.BoxOrigin == box)
            ForcedPreviewShortcut = null;
        if (selectedPreview?.BoxOrigin == box)
            PreviewShortcut = null;
    }

    public void RemoveTooltip(GUIBox box)
    {
        LevelOf(box).Tooltips.Remove(box);
        if (dragInfo == box)
            dragInfo = null;
    }

    /// <summary>The topmost box that takes the player's keys gets the focus; in a pause, the topmost that goes on in it.</summary>
    public void FocusNewestBox() =>
        Focus = FindNewest(static box => box.focusable && TakesKeys(box) && box.Works) ?? FindNewest(static box => box.focusable && TakesKeys(box)) ?? focus;

    private GUIBox? FindNewest(Predicate<GUIBox> fits)
    {
        for (var i = levels.Length - 1; i >= 0; i--)
            if (levels[i].Boxes.FindLast(fits) is { } box)
                return box;
        return null;
    }

    /// <summary>Any visible box takes the player's keys. A log that can be scrolled is no menu.</summary>
    public bool IsControlShown()
    {
        foreach (var level in levels)
            if (level.Boxes.Exists(static box => box.focusable && TakesKeys(box)))
                return true;
        return false;
    }

    private static bool TakesKeys(GUIBox box) => box is { hidden: false, controlable: true };

    /// <summary>Boxes of a layer that the project no longer has stand on the first one.</summary>
    private Level LevelOf(GUIBox box) => LevelOf(box.settings.layerID);

    private Level LevelOf(int layer) => levels[layer >= 0 && layer < levels.Length ? layer : 0];

    #endregion

    #region The immediate GUI

    public void ShowGUI()
    {
        if (IsNewUI)
            return;
        if (Gui.Event is { Kind: GuiEventKind.Press, Button: 0 })
            CheckUnfocusedClick(Gui.Event.MousePosition);
        if (Gui.Event is { Kind: GuiEventKind.Release, Button: 0 } && focus != null)
            focus.unfocusedClick = false;
        pressed = Gui.Event.Kind is GuiEventKind.Press or GuiEventKind.Scroll ? FindPressed(Gui.Event.MousePosition) : null;
        var matrix = Gui.Matrix;
        for (var i = 0; i < levels.Length; i++)
        {
            Gui.Matrix = levels[i].Layer.Matrix;
            ShowLevel(levels[i]);
            if (i == screenFaderLayer)
                Tarv.ScreenFader.ShowGUI();
        }
        Gui.Matrix = matrix;
    }

    /// <summary>
    /// What is drawn first would take the press also where another box lies above it. Boxes that only show something cover nothing.
    /// </summary>
    private GUIBox? pressed;

    private void Show(GUIBox box)
    {
        Gui.Enabled = pressed == null || pressed == box;
        box.ShowGUI();
        Gui.Enabled = true;
    }

    /// <summary>Notifications stand above the focused box, and tooltips above all.</summary>
    private void ShowLevel(Level level)
    {
        for (var i = 0; i < level.Images.Count; i++)
            level.Images.GetAt(i).Value.ShowGUI();
        for (var i = 0; i < level.Boxes.Count; i++)
            if (level.Boxes[i] != focus && !IsNotice(level.Boxes[i]))
                Show(level.Boxes[i]);
        Show(focus, level);
        for (var i = 0; i < notices.Length; i++)
        {
            Show(Head(notices[i]), level);
            if (i == (int)Notice.BattleInfo)
                Show(dragInfo, level);
        }
        for (var i = 0; i < eventNotices.Count; i++)
            Show(Head(eventNotices.GetAt(i).Value), level);
        for (var i = 0; i < level.Tooltips.Count; i++)
            if (level.Tooltips[i] != dragInfo)
                level.Tooltips[i].ShowGUI();
    }

    private void Show(GUIBox? box, Level level)
    {
        if (box != null && LevelOf(box) == level)
            Show(box);
    }

    #endregion

    #region HUDs and images

    private List<HUD> huds = [];

    public bool AnyHUD => huds.Exists(static hud => hud.Displaying);

    /// <summary>Makes all HUDs anew, as for another language: the old ones close now, the new ones come in the next frame.</summary>
    public void RecreateHUDs()
    {
        if (!World.Current.IsPlaying)
            return;
        Tarv.StartRoutine(CreateHUDs());
        // Those of single combatants stay, and only lay themselves out anew.
        markHUDUpdate = true;
    }

    private IEnumerator<Wait> CreateHUDs()
    {
        var old = huds;
        var coming = huds = [];
        foreach (var hud in old)
            hud.CloseAndUnregister();
        yield return Wait.Frame;
        // Two changes in one frame leave the work to the later one.
        if (huds == coming)
            huds = Tarv.HUDs.Create();
    }

    /// <summary>It takes the place of an image with the same id there, before and behind the same others.</summary>
    public void AddImage(int layer, int id, ImageFader fader)
    {
        GetImage(layer, id)?.ClearObject();
        LevelOf(layer).Images[id] = fader;
    }

    /// <summary>Where the image belongs among those on the canvas: behind the next one of the layer.</summary>
    internal int GetSiblingIndex(int layer, int id)
    {
        var images = LevelOf(layer).Images;
        for (var i = images.IndexOf(id) + 1; i < images.Count; i++)
            if (images.GetAt(i).Value.SiblingIndex is { } next)
                return next;
        return int.MaxValue;
    }

    public ImageFader? GetImage(int layer, int id) => LevelOf(layer).Images.GetValueOrDefault(id);

    public void RemoveImage(int layer, int id)
    {
        if (LevelOf(layer).Images.Remove(id, out var image))
            image.ClearObject();
    }

    #endregion
}
