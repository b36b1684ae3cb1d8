using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Shows a box on the canvas: gives its objects the box's place, size, tint and focus, and records them, so that they return
/// to the pool when the content is laid out anew or the box closes.
/// </summary>
public class GUIBoxComponent : Script
{
    private readonly List<CanvasText> texts = [], lastingTexts = [];
    private readonly List<CanvasImage> images = [], lastingImages = [];
    private readonly List<UIPoolComponent> instances = [], lastingInstances = [];

    /// <summary>Objects without a template.</summary>
    private readonly List<RectLayout> others = [];
    private readonly List<ShortcutLabel> shortcuts = [];

    /// <summary>All that is drawn; collected anew when the content has changed.</summary>
    private readonly List<CanvasElement> elements = [];
    private RectLayout? container, content;
    private CanvasBranch? branch;
    private CanvasImage? portrait;
    private Color lastColor = Color.White;

    /// <summary>None once the box has closed.</summary>
    public GUIBox? GUIBox { get; private set; }

    /// <summary>Where the content's objects stand.</summary>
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

    /// <summary>The content has made new objects, which have to be tinted.</summary>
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
        (GUIBox, this.container, content, this.branch) = (box, container, boxLayout, branch);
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
            // A box without any size would leave no way from the pointer back into it.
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
            WorldObject.AllInChildren(elements);
        var color = box.doFlash ? box.flashColor : TintOf(box) ?? box.color;
        // Only changes are written: whatever has a colour of its own, as a button under the pointer, would lose it in each frame.
        if (isNew || color != lastColor)
            foreach (var element in elements)
                if (element.IsAlive() && !(box.doFlash && element.WorldObject.Get<NoFlashComponent>().IsAlive()))
                    element.Renderer.Color = color;
        lastColor = color;
        // Slots follow also what their user does.
        foreach (var shortcut in shortcuts)
            shortcut.NewUIUpdateColor(color);
    }

    /// <summary>The tint of a box that waits for the focus.</summary>
    internal static Color? TintOf(GUIBox box) =>
        box is { controlable: true, focusable: true, IsClosing: false, Focused: false, InactiveColor: { setColor: true, color: var color } } ? color : null;

    /// <summary>Gives back what belongs to the present layout.</summary>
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

    /// <summary>Gives back everything.</summary>
    public void ToPoolUnregister()
    {
        GUIBox = null;
        ToPoolRecalculate();
        PortraitLabelToPool();
        GiveBack(lastingTexts, lastingImages, lastingInstances);
        // The content's box goes back to the pool, without what was made for this one.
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

    #region What belongs to the layout or, with "Unregister", to the box

    public void AddTextLabel(CanvasText element) => texts.Add(element);

    public void AddImageLabel(CanvasImage element) => images.Add(element);

    public void AddTextLabelUnregister(CanvasText element) => lastingTexts.Add(element);

    public void AddImageLabelUnregister(CanvasImage element) => lastingImages.Add(element);

    /// <summary>An object without a template, which is destroyed in the end.</summary>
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

    /// <summary>The object outlives the next layout, since its owner goes on with it.</summary>
    public void Keep(WorldObject instance)
    {
        instances.RemoveAll(other => other.IsAlive() && other.WorldObject == instance);
        others.RemoveAll(other => other.IsAlive() && other.WorldObject == instance);
    }

    #endregion

    /// <summary>For buttons in the templates of boxes.</summary>
    public void CloseBox()
    {
        if (GUIBox.IsActive(GUIBox))
            GUIBox!.InitOut();
    }
}

/// <summary>Tells a choice of its button's clicks, and gives texts and icons in the button its tint.</summary>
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

    /// <param name="hearsInactive">Clicks on the inactive button are reported too, since it answers them with a sound.</param>
    public void Initialize(GUIBox box, ChoiceContent content, CanvasButton button, ButtonClick callback, int choiceIndex,
        NewUIButtonSettings buttonSettings, bool hearsInactive)
    {
        button.Clicked -= Click;
        button.Clicked += Click;
        (this.box, this.content, this.button, this.callback) = (box, content, button, callback);
        (index, settings, this.hearsInactive) = (choiceIndex, buttonSettings, hearsInactive);
        children.Clear();
        if (settings.fadeMode != ChildColorFadeMode.None)
            WorldObject.AllInChildren(children);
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

    /// <summary>Shows the click of a key; the choice hears nothing of it.</summary>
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
        // Or the finger that still holds it answers the next box, which takes it out of the pool.
        EventSystem.Current.ForgetPress(WorldObject);
        content?.Forget(WorldObject);
        (box, content, button, settings) = (null, null, null, null);
        children.Clear();
    }

    /// <summary>The button has written its own tint before.</summary>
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
