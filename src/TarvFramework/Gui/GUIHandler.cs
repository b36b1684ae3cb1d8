using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// Manages the GUI: its boxes, the focus, the tooltip, the preview and the notifications. All methods expect points in the same
/// coordinates as <see cref="ControlHandler.MousePosition"/>.
/// </summary>
public partial class GUIHandler
{
    private static readonly PerWorld<GUIHandler> instance = new();

    /// <summary>The layers with their boxes and images, the lowest first.</summary>
    private Level[] levels = [];

    /// <summary>The index of the layer above which the screen fader is drawn.</summary>
    private int screenFaderLayer;
    private bool markHUDUpdate;

    /// <summary>The boxes that are updated in this tick.</summary>
    private readonly List<GUIBox> ticking = [];

    /// <summary>The boxes and images of one layer. The last one in each list is the topmost.</summary>
    private sealed class Level(TarvGUILayer layer)
    {
        public readonly List<GUIBox> Boxes = [], Tooltips = [];
        public readonly OrderedDictionary<int, ImageFader> Images = [];

        public TarvGUILayer Layer => layer;
    }

    // Sets the instance first, since Init calls code that already uses it.
    private GUIHandler()
    {
        instance.Value = this;
        Init();
        TarvCore.Instance.GUITick += ShowGUI;
        TarvCore.Instance.Join(Turn.GUI, Tick);
    }

    public static GUIHandler Instance => instance.Value ?? new GUIHandler();

    /// <summary>Raised when HUDs have to refresh.</summary>
    public event Notify? UpdateHUD;

    /// <summary>
    /// Raised when the player tries to choose something that is inactive, for example goods that he can't afford. The arguments are the box
    /// and the choice.
    /// </summary>
    public event Action<GUIBox, ChoiceContent>? ChoiceRefused;

    /// <summary>Whether boxes consist of objects on the canvas. Otherwise they are drawn in each pass of the immediate-mode GUI.</summary>
    public bool IsNewUI { get; private set; }

    internal PlainSkin? PlainSkin { get; private set; }

    internal void Refuse(GUIBox box, ChoiceContent choice) => ChoiceRefused.Tell(box, choice);

    /// <summary>Prepares the GUI for the current project. Creates the project's layers, which are empty at first.</summary>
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

    /// <summary>
    /// The list to which codes, such as "#time", are added when they are found in a text. Null while no text is being searched for codes.
    /// </summary>
    internal List<CodedText.Code>? FoundCodes { get; set; }

    /// <summary>An empty set of variables, for texts that are filled in without any.</summary>
    internal VariableHandler NoVariables { get; } = new();

    /// <summary>Makes all HUDs refresh at the next tick.</summary>
    public void MarkHUDUpdate() => markHUDUpdate = true;

    /// <summary>
    /// Updates HUDs, images, boxes and tooltips. The loops use indexes, since entries can be added and removed while they run.
    /// </summary>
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
        // Releases the keys of all touch controls. Controls that are still touched press their keys again in this frame.
        Tarv.InputKeys.ResetAxisHUD();
        for (var i = 0; i < huds.Count; i++)
            huds[i].Tick();
        foreach (var level in levels)
            for (var i = 0; i < level.Images.Count; i++)
                level.Images.GetAt(i).Value.Tick(delta);
        foreach (var level in levels)
            ticking.AddRange(level.Boxes);
        // Uses a copy of the lists, since a new box must not react to the key that has just opened it.
        for (var i = 0; i < ticking.Count; i++)
            if (ticking[i].registered)
                ticking[i].Tick(delta);
        ticking.Clear();
        // The tooltips come last, since the layout of the boxes decides what is under the pointer.
        TooltipContent = FindTooltip() ?? CursorContent;
        foreach (var level in levels)
            for (var i = 0; i < level.Tooltips.Count; i++)
                level.Tooltips[i].Tick(delta);
    }

    #region Boxes and the focus

    private GUIBox? focus;

    /// <summary>
    /// The box that reacts to the player's keys; null for none. Setting this has no effect if the box can't have the focus now.
    /// </summary>
    public GUIBox? Focus
    {
        get => focus;
        set
        {
            if (FocusBlocked || value == focus || value is { controlable: false } or { focusable: false })
                return;
            // If a box that doesn't work during a pause took the focus from one that does, the player couldn't end the pause.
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
            // FocusGained may open another box. It is called first, so that the box with the focus still ends up in front.
            value.Content?.FocusGained();
            focus = value;
            if (value.uiComponent.IsAlive())
                value.uiComponent.Transform.SiblingIndex = int.MaxValue;
            var boxes = LevelOf(value).Boxes;
            boxes.Remove(value);
            boxes.Add(value);
        }
    }

    /// <summary>Whether the focus can't move to another box. Becomes false when the focused box closes.</summary>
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

    /// <summary>Returns the boxes on a layer. The one in front of all others comes last.</summary>
    public IReadOnlyList<GUIBox> GetBoxes(int layer) => LevelOf(layer).Boxes;

    /// <summary>Adds a box that is opening, and gives it the focus if the box wants it. Called by the box.</summary>
    public void AddBox(GUIBox box)
    {
        var boxes = LevelOf(box).Boxes;
        var wantsFocus = box is { controlable: true, focusable: true, openFocused: true };
        var takesFocus = wantsFocus && !FocusBlocked;
        var below = takesFocus || focus == null ? -1 : boxes.IndexOf(focus);
        boxes.Insert(below < 0 ? boxes.Count : below, box);
        if (takesFocus)
        {
            Focus = box;
            // A button of the new box may appear under the finger that has just opened the box. This press must not click the button.
            if (FindBegun() >= 0)
                MarkPress(box);
        }
        CreateBoxObject(box);
        // A box that has to wait for the focus is placed behind the box that has it, on the canvas too. In front, it would take that box's
        // clicks. Boxes that don't want the focus, such as notices, stay in front.
        if (wantsFocus && below >= 0 && box.uiComponent.IsAlive() && focus!.uiComponent.IsAlive())
            box.uiComponent.Transform.SiblingIndex = focus.uiComponent.Transform.SiblingIndex;
    }

    public void AddTooltip(GUIBox box)
    {
        LevelOf(box).Tooltips.Add(box);
        CreateBoxObject(box);
    }

    /// <summary>Removes a box that has closed. Called by the box.</summary>
    public void RemoveBox(GUIBox box)
    {
        LevelOf(box).Boxes.Remove(box);
        if (focus == box)
        {
            focus = null;
            FocusBlocked = false;
        }
        // If the box was a notice, the next one in its queue opens now.
        if (queues.Find(queue => queue.Contains(box)) is { } queue)
            Advance(queue);
        // Menus remove their preview when their box loses the focus. A closing box isn't notified of this, so the preview is removed here.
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

    /// <summary>
    /// Gives the focus to the topmost box that takes the player's keys. During a pause, boxes that work in the pause come first.
    /// </summary>
    public void FocusNewestBox() =>
        Focus = FindNewest(static box => CanGetFocus(box) && box.Works) ?? FindNewest(CanGetFocus) ?? focus;

    private static bool CanGetFocus(GUIBox box) => box.focusable && (TakesKeys(box) || box is { controlable: true, usedWhileHidden: true });

    private GUIBox? FindNewest(Predicate<GUIBox> fits)
    {
        for (var i = levels.Length - 1; i >= 0; i--)
            if (levels[i].Boxes.FindLast(fits) is { } box)
                return box;
        return null;
    }

    /// <summary>
    /// Returns whether any visible box takes the player's keys. Boxes that can't have the focus,
    /// such as a log that only scrolls, don't count.
    /// </summary>
    public bool IsControlShown()
    {
        foreach (var level in levels)
            if (level.Boxes.Exists(static box => box.focusable && TakesKeys(box)))
                return true;
        return false;
    }

    private static bool TakesKeys(GUIBox box) => box is { hidden: false, controlable: true };

    /// <summary>Returns the box's layer, or the first one if the project no longer has it.</summary>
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
    /// The topmost box under the pointer while a press or a scroll is handled, otherwise null. Other boxes don't react to this press or
    /// scroll.
    /// </summary>
    private GUIBox? pressed;

    private void Show(GUIBox box)
    {
        Gui.Enabled = pressed == null || pressed == box;
        box.ShowGUI();
        Gui.Enabled = true;
    }

    /// <summary>Draws everything on a layer, from back to front: images, boxes, the focused box, notifications and tooltips.</summary>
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

    /// <summary>Creates the HUDs again, for example after a change of language. The new ones appear in the next frame.</summary>
    public void RecreateHUDs()
    {
        if (!World.Current.IsPlaying)
            return;
        Tarv.StartRoutine(CreateHUDs());
        // The HUDs of single combatants aren't created again. They only get a new layout.
        markHUDUpdate = true;
    }

    private IEnumerator<Wait> CreateHUDs()
    {
        var old = huds;
        var coming = huds = [];
        foreach (var hud in old)
            hud.CloseAndUnregister();
        yield return Wait.Frame;
        // If the HUDs are recreated several times in the same frame, only the last call creates the new ones.
        if (huds == coming)
            huds = Tarv.HUDs.Create();
    }

    /// <summary>
    /// Adds an image to a layer. If the layer has an image with the same ID, the new one replaces it and takes its place in the drawing
    /// order.
    /// </summary>
    public void AddImage(int layer, int id, ImageFader fader)
    {
        GetImage(layer, id)?.ClearObject();
        LevelOf(layer).Images[id] = fader;
    }

    /// <summary>
    /// Returns the sibling index that puts an image behind the next one of its layer; for the last image, the highest possible number.
    /// </summary>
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
