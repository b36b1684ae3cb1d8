using Halden;

namespace TarvFramework;

// The choice's objects on the canvas.
public partial class ChoiceContent
{
    private WorldObject? titleObject, buttonObject, template;

    /// <summary>
    /// Whether the next layout uses the current button object again. If the player is pressing the button, a new object would
    /// never notice the release.
    /// </summary>
    private bool isKept;

    /// <summary>The button's object on the canvas; null if there is none.</summary>
    [Living] public WorldObject? ButtonObject => buttonObject.Alive();

    /// <param name="template">The template of the button object; null for a button without a background. Ignored if the
    /// choice has a <see cref="customSkin"/>.</param>
    /// <param name="hearsInactive">Whether clicks call <paramref name="callback"/> even while the button is inactive.</param>
    public WorldObject CreateObject(string name, GUIBox box, int index, WorldObject? template, NewUIButtonSettings settings, WorldObject parent,
        ButtonClick callback, bool hearsInactive = false)
    {
        if (customSkin != null)
            (settings, template) = (customSkin.button, customSkin.button.prefab);
        if (titleLabel != null)
            CreateTitle(name, box, index, parent);
        var button = buttonObject = MakeButton($"{name}{index}", box.uiComponent!, isButton ? template : null, parent);
        var inside = box.settings.choiceDefineHeight ? CutOff(box, button) : button;
        data?.CreateObjects(box, inside);
        if (contentImage.Width > 0)
            box.uiComponent!.AddImageLabel(UIHelper.CreateImage(Content.Image, null, contentImage, inside));
        contentLabel?.CreateObjects(box, inside);
        infoLabel?.CreateObjects(box, inside);
        // The pointer only hits objects that have an element on the canvas. So a button without one gets an empty text.
        if (!button.Get<CanvasElement>().IsAlive())
            button.Add<CanvasText>();
        if (button.Get<CanvasButton>() is { } control)
        {
            control.Interactable = Active;
            button.GetOrAdd<UIChoiceButtonComponent>().Initialize(box, this, control, callback, index, settings, hearsInactive);
        }
        return button;
    }

    private void CreateTitle(string name, GUIBox box, int index, WorldObject parent)
    {
        titleObject = UIHelper.CreateContentPanel($"Title {name}{index}", null, titleBounds, parent);
        box.uiComponent!.AddNoPrefab(titleObject.GetOrAdd<RectLayout>());
        if (titleImage.Width > 0)
            box.uiComponent.AddImageLabel(UIHelper.CreateImage(Title.Image, null, titleImage, titleObject));
        titleLabel!.CreateObjects(box, titleObject);
    }

    /// <summary>Creates a panel that cuts off everything beyond the button's edges.</summary>
    private WorldObject CutOff(GUIBox box, WorldObject button)
    {
        var panel = UIHelper.CreateContentPanel("Content", null, new(default, buttonBounds.Size), button);
        box.uiComponent!.AddNoPrefab(panel.GetOrAdd<RectLayout>());
        return panel;
    }

    private WorldObject MakeButton(string name, GUIBoxComponent component, WorldObject? template, WorldObject parent)
    {
        var made = isKept && buttonObject.IsAlive() && this.template == template ? buttonObject : null;
        if (isKept && !made.IsAlive() && buttonObject.IsAlive())
            HaldenWrapper.Destroy(buttonObject);
        (isKept, this.template) = (false, template);
        if (made.IsAlive())
            UIHelper.UpdateBounds(made.GetOrAdd<RectLayout>(), buttonBounds);
        else if (template.IsAlive())
            made = UIHelper.InstantiateObject(template, name, buttonBounds, parent);
        else
        {
            made = UIHelper.CreateBaseObject(name, buttonBounds, parent);
            made.Add<CanvasButton>();
        }
        if (template.IsAlive())
            component.AddPrefab(template, made);
        else
            component.AddNoPrefab(made.GetOrAdd<RectLayout>());
        return made;
    }

    /// <summary>Called before a new layout. Keeps the button object, so that the layout can use it again.</summary>
    internal void KeepObject(GUIBoxComponent component)
    {
        if (!buttonObject.IsAlive())
            return;
        component.Keep(buttonObject);
        isKept = true;
    }

    /// <summary>
    /// Takes over the button object of <paramref name="other"/>, the choice that this one replaces. Does nothing if that
    /// choice has kept no object. Returns this choice.
    /// </summary>
    internal ChoiceContent GoOnFrom(ChoiceContent? other)
    {
        if (other is { isKept: true })
        {
            buttonObject = other.buttonObject;
            template = other.template;
            isKept = true;
            other.buttonObject = null;
            other.isKept = false;
        }
        return this;
    }

    /// <summary>Destroys the button object if it was kept for the new layout, but not used there.</summary>
    internal void DropKept()
    {
        if (isKept && buttonObject.IsAlive())
            HaldenWrapper.Destroy(buttonObject);
        isKept = false;
    }

    /// <summary>Forgets the button's object. Called when the object has returned to the pool, where another choice can take it.</summary>
    internal void Forget(WorldObject button)
    {
        if (buttonObject == button)
            buttonObject = null;
    }

    private void UpdateObjectBounds()
    {
        if (titleObject.IsAlive())
            UIHelper.UpdateBounds(titleObject.GetOrAdd<RectLayout>(), titleBounds);
        if (buttonObject.IsAlive())
            UIHelper.UpdateBounds(buttonObject.GetOrAdd<RectLayout>(), buttonBounds);
    }

    /// <summary>
    /// Makes the choice's button on the canvas look clicked after the player has pressed a key. Doesn't carry out the choice.
    /// </summary>
    public void FireOnClick() => buttonObject.Alive()?.Get<UIChoiceButtonComponent>().Alive()?.FireOnClick();
}
