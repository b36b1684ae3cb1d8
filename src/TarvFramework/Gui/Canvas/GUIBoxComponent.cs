using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Shows a box on the canvas. Also records the box's objects, so that other boxes can use them later.</summary>
public class GUIBoxComponent : Script
{
    private readonly List<CanvasText> texts = [], lastingTexts = [];
    private readonly List<CanvasImage> images = [], lastingImages = [];
    private readonly List<UIPoolComponent> instances = [], lastingInstances = [];

    /// <summary>
    /// Objects of the current layout that weren't created from a template. The next layout destroys them, since the pool can't use them.
    /// </summary>
    private readonly List<RectLayout> others = [];
    private readonly List<ShortcutLabel> shortcuts = [];

    /// <summary>
    /// All texts and images of the box, which are tinted with the box's colour. The list is cleared when the content
    /// changes, and filled again at the next update of the colours.
    /// </summary>
    private readonly List<CanvasElement> elements = [];
    private RectLayout? container, content;
    private CanvasBranch? branch;
    private CanvasImage? portrait;
    private Color lastColor = Color.White;

    /// <summary>The box; null once it has closed.</summary>
    public GUIBox? GUIBox { get; private set; }

    /// <summary>The parent of all objects that show the box's content.</summary>
    public WorldObject ContentBox => content!.WorldObject;

    [Living]
    public WorldObject? NameBox
    {
        get => field.Alive();
        set
        {
            field = value;
            elements.Clear();
        }
    }

    /// <summary>Whether the box's content has created new objects, which don't have the box's colour yet.</summary>
    public bool ContentUpdated
    {
        get;
        set
        {
            field = value;
            elements.Clear();
        }
    }

    public void Init(GUIBox box, RectLayout container, RectLayout boxLayout, CanvasBranch branch)
    {
        GUIBox = box;
        this.container = container;
        content = boxLayout;
        this.branch = branch;
        UpdateBox();
    }

    public void UpdateBox()
    {
        if (GUIBox is not { } box)
            return;
        var corner = box.windowRect.Position;
        var scale = box.guiLayer.GetScale();
        if (!Near.Equal(new Vector3(box.currentScale, 0), new(1, 1, 0)))
        {
            // With a size of 0, the box couldn't convert the pointer's position into its own coordinates.
            var size = Vector2.Max(box.currentScale, new(0.0001f));
            var anchor = GUIHelper.GetRectAnchor(box.windowRect, box.ScaleAnchor);
            corner = anchor + (corner - anchor) * size;
            scale *= new Vector3(size, 1);
        }
        var place = Vector2.Transform(corner, box.guiLayer.Matrix);
        container!.AnchoredPosition = new(place.X, -place.Y);
        container.WorldObject.Transform.LocalScale = scale;
        content!.Size = box.windowRect.Size;
        UpdateColors();
        branch!.Interactable = box is { blocked: false, controlable: true, Works: true } && (!box.focusable || box.Focused);
        if (ContentUpdated)
            ContentUpdated = false;
    }

    public void UpdateColors()
    {
        if (GUIBox is not { } box)
            return;
        var isNew = elements.Count == 0;
        if (isNew)
            // A new box is still inactive when it gets its first colour.
            WorldObject.AllInChildren(elements, inactive: true);
        var color = box.doFlash ? box.flashColor : TintOf(box) ?? box.color;
        // Setting the box's colour every frame would remove temporary colours, such as that of a button under the pointer.
        if (isNew || color != lastColor)
            foreach (var element in elements)
                if (element.IsAlive() && !(box.doFlash && element.WorldObject.Get<NoFlashComponent>().IsAlive()))
                    element.Renderer.Color = color;
        lastColor = color;
        // Shortcut slots are updated every frame, since their colours also depend on what their combatant is doing.
        foreach (var shortcut in shortcuts)
            shortcut.NewUIUpdateColor(color);
    }

    /// <summary>
    /// Fades scroll bars and input fields together with the box, since they have already set their own colour for this frame. Choices fade
    /// themselves.
    /// </summary>
    protected override void LateInFrame()
    {
        if (GUIBox is not { IsOpened: false } box)
            return;
        foreach (var control in WorldObject.AllInChildren<CanvasControl>())
            if (control is { Tint: ControlTint.Color, Target: { } target } && !control.WorldObject.Get<UIChoiceButtonComponent>().IsAlive())
                target.Renderer.Color *= box.color;
    }

    /// <summary>Returns the colour that tints a box because it doesn't have the focus, or null if the box isn't tinted now.</summary>
    internal static Color? TintOf(GUIBox box) =>
        box is { controlable: true, focusable: true, IsClosing: false, Focused: false, InactiveColor: { setColor: true, color: var color } } ? color : null;

    /// <summary>
    /// Called before a new layout: returns the objects of the old layout to the pool. Destroys those without a
    /// template, since the pool can't use them.
    /// </summary>
    public void ToPoolRecalculate()
    {
        GiveBack(texts, images, instances);
        foreach (var other in others)
            if (other.IsAlive())
                HaldenWrapper.Destroy(other.WorldObject);
        others.Clear();
        shortcuts.Clear();
        elements.Clear();
    }

    /// <summary>Called when the box has closed: returns all its objects to the pool, or destroys those that the pool can't use.</summary>
    public void ToPoolUnregister()
    {
        GUIBox = null;
        ToPoolRecalculate();
        PortraitLabelToPool();
        GiveBack(lastingTexts, lastingImages, lastingInstances);
        // The name box is a child of the content box, which goes back to the pool now. The pool can't use a
        // name box without a template, so it is destroyed.
        if (NameBox is { } name && !name.Get<UIPoolComponent>().IsAlive())
            HaldenWrapper.Destroy(name);
    }

    private static void GiveBack(List<CanvasText> texts, List<CanvasImage> images, List<UIPoolComponent> instances)
    {
        var pool = Tarv.GUI.NewUIPool;
        texts.ForEach(pool.AddTextLabel);
        images.ForEach(pool.AddImageLabel);
        instances.ForEach(pool.AddPrefab);
        texts.Clear();
        images.Clear();
        instances.Clear();
    }

    public void PortraitLabelToPool()
    {
        Tarv.GUI.NewUIPool.AddImageLabel(portrait);
        portrait = null;
    }

    public void SetPortraitLabel(CanvasImage? element) => portrait = element;

    #region Objects that belong to the current layout or, with "Unregister", to the box

    public void AddTextLabel(CanvasText element) => texts.Add(element);

    public void AddImageLabel(CanvasImage element) => images.Add(element);

    public void AddTextLabelUnregister(CanvasText element) => lastingTexts.Add(element);

    public void AddImageLabelUnregister(CanvasImage element) => lastingImages.Add(element);

    /// <summary>Adds an object without a template. The next layout destroys it, instead of returning it to the pool.</summary>
    public void AddNoPrefab(RectLayout instance) => others.Add(instance);

    public void AddPrefab(WorldObject prefab, WorldObject instance) => instances.Add(Mark(prefab, instance));

    public void AddPrefabUnregister(WorldObject prefab, WorldObject instance) => lastingInstances.Add(Mark(prefab, instance));

    private static UIPoolComponent Mark(WorldObject prefab, WorldObject instance)
    {
        var mark = instance.GetOrAdd<UIPoolComponent>();
        mark.Prefab = prefab;
        return mark;
    }

    public void AddShortcutLabel(ShortcutLabel shortcutLabel)
    {
        if (!shortcuts.Contains(shortcutLabel))
            shortcuts.Add(shortcutLabel);
    }

    /// <summary>
    /// Lets an object of the current layout survive the next one, so that it can be used again. Otherwise the next
    /// layout would destroy it or return it to the pool.
    /// </summary>
    public void Keep(WorldObject instance)
    {
        instances.RemoveAll(other => other.IsAlive() && other.WorldObject == instance);
        others.RemoveAll(other => other.IsAlive() && other.WorldObject == instance);
    }

    #endregion

    /// <summary>Closes the box. Buttons in the templates of boxes can call this.</summary>
    public void CloseBox()
    {
        if (GUIBox.IsActive(GUIBox))
            GUIBox!.InitOut();
    }
}

/// <summary>
/// Attached to the button of a choice: reports clicks, and passes the button's colour on to the texts and icons inside it.
/// </summary>
public class UIChoiceButtonComponent : Script, IPointerClick
{
    private readonly List<CanvasElement> children = [];
    private GUIBox? box;
    private ChoiceContent? content;
    private CanvasButton? button;
    private ButtonClick? callback;
    private NewUIButtonSettings? settings;
    private int index;
    private bool hearsInactive;

    /// <param name="hearsInactive">Whether <paramref name="callback"/> is called even if the choice is inactive, for example to play a sound.</param>
    public void Initialize(GUIBox box, ChoiceContent content, CanvasButton button, ButtonClick callback, int choiceIndex,
        NewUIButtonSettings buttonSettings, bool hearsInactive)
    {
        button.Clicked -= Click;
        button.Clicked += Click;
        this.box = box;
        this.content = content;
        this.button = button;
        this.callback = callback;
        (index, settings, this.hearsInactive) = (choiceIndex, buttonSettings, hearsInactive);
        children.Clear();
        if (settings.fadeMode != ChildColorFadeMode.None)
            WorldObject.AllInChildren(children, inactive: true);
        children.RemoveAll(child => child.WorldObject == WorldObject);
    }

    private bool TakesClicks => box is { Controlable: true } && (!box.unfocusedClick || box.settings.unfocusedChoice);

    private void Click()
    {
        if (TakesClicks && content!.Active)
            callback!(index);
    }

    void IPointerClick.WhenPointerClicks(PointerEvent pointer)
    {
        if (hearsInactive && pointer.Button == PointerButton.Left && TakesClicks && !content!.Active)
            callback!(index);
    }

    /// <summary>
    /// Makes the button look clicked after a key press. Doesn't report a click, since the code that has read the key
    /// already carries out the choice.
    /// </summary>
    public void FireOnClick()
    {
        if (!button.IsAlive())
            return;
        button.Clicked -= Click;
        button.Click();
        button.Clicked += Click;
    }

    public void Clear()
    {
        if (button.IsAlive())
            button.Clicked -= Click;
        // The player may still be holding the button down. Without this call, releasing it would count as a click in
        // the next box that gets this button from the pool.
        EventSystem.Current.ForgetPress(WorldObject);
        content?.Forget(WorldObject);
        box = null;
        content = null;
        button = null;
        settings = null;
        children.Clear();
    }

    /// <summary>
    /// Tints the button like its box, and passes the button's colour on to its texts and icons. The button has already set
    /// its colour for this frame.
    /// </summary>
    protected override void LateInFrame()
    {
        if (box == null || settings == null || !button.IsAlive() || button.Target is not { } own)
            return;
        var waiting = GUIBoxComponent.TintOf(box);
        var tint = waiting ?? box.color;
        var color = own.Renderer.Color;
        if (!box.IsOpened)
            own.Renderer.Color = color *= tint;
        if (settings.useInactiveColor && !content!.Active)
            color = settings.inactiveColor * tint;
        else if (waiting != null)
            own.Renderer.Color = color = tint;
        foreach (var child in children)
            if (child.IsAlive())
                child.Renderer.Color = settings.fadeMode == ChildColorFadeMode.Color ? color : child.Renderer.Color.WithAlpha(color.A);
    }
}
