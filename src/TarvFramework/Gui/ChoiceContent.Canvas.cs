using Halden;

namespace TarvFramework;

// The button's objects on the canvas.
public partial class ChoiceContent
{
    private WorldObject? titleObject, buttonObject, template;

    /// <summary>The next layout goes on with the same button, so that a press that has begun still finds its release.</summary>
    private bool isKept;

    /// <summary>What the canvas can select.</summary>
    [Living] public WorldObject? ButtonObject => buttonObject.Alive();

    /// <param name="template">None makes a button without a look.</param>
    /// <param name="hearsInactive">The callback hears clicks on the inactive button too.</param>
    public WorldObject CreateObject(string name, GUIBox box, int index, WorldObject? template, NewUIButtonSettings settings, WorldObject parent,
        ButtonClick callback, bool hearsInactive = false)
    {
        if (customSkin != null)
            (settings, template) = (customSkin.button, customSkin.button.prefab);
        if (titleLabel != null)
            CreateTitle(name, box, index, parent);
        var button = buttonObject = MakeButton($"{name}{index}", box.uiComponent!, isButton ? template : null, parent);
        data?.CreateObjects(box, button);
        if (contentImage.Width > 0)
            box.uiComponent!.AddImageLabel(UIHelper.CreateImage(Content.Image, null, contentImage, button));
        contentLabel?.CreateObjects(box, button);
        infoLabel?.CreateObjects(box, button);
        // Pointers need something to meet.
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
        titleObject = UIHelper.CreateBaseObject($"Title {name}{index}", titleBounds, parent);
        box.uiComponent!.AddNoPrefab(titleObject.GetOrAdd<RectLayout>());
        if (titleImage.Width > 0)
            box.uiComponent.AddImageLabel(UIHelper.CreateImage(Title.Image, null, titleImage, titleObject));
        titleLabel!.CreateObjects(box, titleObject);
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

    /// <summary>Called before a layout that shows the choice again.</summary>
    internal void KeepObject(GUIBoxComponent component)
    {
        if (!buttonObject.IsAlive())
            return;
        component.Keep(buttonObject);
        isKept = true;
    }

    /// <summary>Takes over the kept button of the choice in whose place this one stands.</summary>
    internal ChoiceContent GoOnFrom(ChoiceContent? other)
    {
        if (other is { isKept: true })
            (buttonObject, template, isKept, other.buttonObject, other.isKept) = (other.buttonObject, other.template, true, null, false);
        return this;
    }

    /// <summary>The layout had no use for the kept button.</summary>
    internal void DropKept()
    {
        if (isKept && buttonObject.IsAlive())
            HaldenWrapper.Destroy(buttonObject);
        isKept = false;
    }

    /// <summary>The button waits in the pool for another choice.</summary>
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

    /// <summary>Shows on the canvas that a key has clicked the button.</summary>
    public void FireOnClick() => buttonObject.Alive()?.Get<UIChoiceButtonComponent>().Alive()?.FireOnClick();
}
