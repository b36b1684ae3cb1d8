using System;
using System.Globalization;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A field in which the player enters a value, with a title on the left and a control on the right.</summary>
public abstract class BaseValueInput(string fieldName)
{
    private MultiContent? title;

    /// <summary>The area of the control, relative to the GUI box's content.</summary>
    protected Rect fieldRect;

    /// <summary>The area of the whole field, including its title, relative to the GUI box's content.</summary>
    public Rect bounds;

    /// <summary>Whether there is an empty line above the field.</summary>
    public bool addEmptyLine;

    /// <summary>The canvas object that shows the control; null if there is none.</summary>
    public WorldObject? controlObject;

    public string FieldName => fieldName;

    /// <summary>The text to the left of the control; empty for none.</summary>
    protected virtual string Title => fieldName;

    /// <summary>
    /// Returns the size of the value that is shown to the right of the control, such as the number
    /// beside a slider. Zero if no value is shown there.
    /// </summary>
    protected virtual Vector2 MeasureValue(GUIBox box) => default;

    /// <summary>Returns the height of the control.</summary>
    /// <param name="line">The height of a line of text. If a value is shown beside the control, this is the height of that value.</param>
    protected virtual float GetHeight(GUIBox box, float line) => line;

    /// <summary>Lays out the field below the previous ones.</summary>
    /// <param name="contentHeight">The height of everything above the field. The field's own height is added to it.</param>
    /// <param name="maxXPos">The left edge of the control that begins furthest to the right, among all fields so far.</param>
    public virtual void CreateField(GUIBox box, ref Rect textBounds, ref float contentHeight, ref float maxXPos)
    {
        var settings = box.settings;
        var line = MultiContent.Measure("Field", settings.textFormat).Y;
        if (contentHeight > 0)
            contentHeight += settings.lineSpacing;
        if (addEmptyLine)
            contentHeight += line + settings.lineSpacing;
        textBounds.Y = contentHeight;
        var (x, titleHeight, value) = (0f, 0f, MeasureValue(box));
        title = null;
        if (Title != "")
        {
            title = new(TextHelper.ReplaceSpecials(Title), textBounds, settings.lineSpacing, settings.alignment, settings.vAlignment,
                settings.heightAdjustment, settings.oneline, settings.textFormat, box.IconSize, settings.textColumns, settings.textColumnSpacing);
            (x, titleHeight) = (title.bounds.Width + settings.inputFieldSpacing, title.bounds.Height - contentHeight);
        }
        var height = GetHeight(box, value.Y > 0 ? value.Y : line);
        fieldRect = new(x, contentHeight, textBounds.Width - x - value.X, height);
        bounds = new(0, contentHeight, textBounds.Width, height);
        contentHeight += MathF.Max(height, titleHeight);
        maxXPos = MathF.Max(maxXPos, x);
    }

    /// <summary>Moves the control's left edge but not its right edge, so that the controls of all fields are aligned.</summary>
    public virtual void SetFieldX(GUIBox box, float newX)
    {
        fieldRect.Width -= newX - fieldRect.X;
        fieldRect.X = newX;
    }

    /// <summary>
    /// Draws the field in the immediate-mode GUI. Returns whether the player has just changed its value or clicked on its button.
    /// </summary>
    public virtual bool ShowField(GUIBox box, int index, bool selected, GuiStyle textStyle)
    {
        title?.Show();
        return false;
    }

    /// <summary>Returns the text style with the box's text format.</summary>
    protected static GuiStyle StyleOf(GUIBox box) =>
        MultiContent.Styled(box.settings.textFormat, box.settings.textFormat.fontSize, box.settings.textFormat.fontStyle);

    /// <summary>Whether the player is typing in the field. The field then receives all keys.</summary>
    public virtual bool IsEdited => false;

    /// <summary>Ends the typing, so that the keys work as usual again.</summary>
    public virtual void EndEditing() { }

    /// <summary>Called when the accept key is pressed. Returns whether the field has used the key.</summary>
    public virtual bool OkPressed() => false;

    /// <summary>Called when the player presses left or right. Returns whether the field has used the key.</summary>
    /// <param name="add">−1 to decrease the value, 1 to increase it.</param>
    public virtual bool HorizontalChange(int add) => false;

    /// <param name="callback">Called with the field's index when the player changes the value on the canvas.</param>
    public virtual void CreateObject(int index, GUIBox box, WorldObject parent, ButtonClick callback) => title?.CreateObjects(box, parent);

    /// <summary>Creates the control from the skin's template. Returns null if there is no template, or if the template has no such control.</summary>
    protected T? Create<T>(string name, WorldObject? template, GUIBox box, WorldObject parent) where T : CanvasControl
    {
        controlObject = null;
        if (!template.IsAlive())
            return null;
        controlObject = UIHelper.InstantiateObject(template, name, fieldRect, parent);
        box.uiComponent!.AddPrefab(template, controlObject);
        return controlObject.Get<T>();
    }

    /// <summary>
    /// Returns the height of a control. On the canvas, this is the height of its template if <paramref name="keeps"/> is true. In all other
    /// cases, or without a template, it is <paramref name="other"/>.
    /// </summary>
    protected static float HeightOf(WorldObject? template, bool keeps, float other) =>
        keeps && Tarv.GUI.IsNewUI && (template.Alive()?.Get<RectLayout>()).Alive() is { } layout ? layout.Size.Y : other;

    /// <summary>Takes the value from the control on the canvas, after the player has changed it there.</summary>
    public virtual void UpdateObjectInput() { }
}

public class BoolValueInput(bool value, string fieldName) : BaseValueInput(fieldName)
{
    public bool value = value;
    private CanvasToggle? toggle;

    protected override float GetHeight(GUIBox box, float line) => HeightOf(box.Skins.toggleInputPrefab, box.Skins.keepToggleInputHeight, line);

    public override bool ShowField(GUIBox box, int index, bool selected, GuiStyle textStyle)
    {
        base.ShowField(box, index, selected, textStyle);
        var before = value;
        value = Gui.Toggle(fieldRect, value);
        return value != before;
    }

    public override bool OkPressed()
    {
        value = !value;
        toggle.Alive()?.IsOn = value;
        return true;
    }

    public override bool HorizontalChange(int add) => OkPressed();

    public override void CreateObject(int index, GUIBox box, WorldObject parent, ButtonClick callback)
    {
        base.CreateObject(index, box, parent, callback);
        toggle = Create<CanvasToggle>("Toggle", box.Skins.toggleInputPrefab, box, parent);
        if (!toggle.IsAlive())
            return;
        // A toggle from the pool still has the callback of its previous field, which must not be called when the value is set.
        toggle.Changed = null;
        toggle.IsOn = value;
        toggle.Changed = _ => callback(index);
    }

    public override void UpdateObjectInput() => value = toggle.Alive()?.IsOn ?? value;
}

/// <summary>A button in a list of fields. A click on the button is reported like a changed value.</summary>
public class ButtonValueInput(string fieldName) : BaseValueInput(fieldName)
{
    /// <summary>Empty, since the button itself shows the text.</summary>
    protected override string Title => "";

    protected override float GetHeight(GUIBox box, float line)
    {
        var settings = box.settings;
        var height = FieldName == "" ? line : MultiContent.Measure(FieldName, settings.textFormat).Y;
        return Tarv.GUI.IsNewUI ? height + settings.buttonSettings.padding.Y + settings.buttonSettings.padding.W : height;
    }

    public override bool ShowField(GUIBox box, int index, bool selected, GuiStyle textStyle) => Gui.Button(fieldRect, FieldName);

    public override bool OkPressed() => true;

    public override void CreateObject(int index, GUIBox box, WorldObject parent, ButtonClick callback) =>
        controlObject = CreateButton(new(FieldName), "Button", index, fieldRect, box, parent, callback);

    /// <summary>Creates a button that looks like the box's choices.</summary>
    internal static WorldObject CreateButton(ChoiceContent button, string name, int index, Rect area, GUIBox box, WorldObject parent, ButtonClick callback)
    {
        var (settings, looks) = (box.settings.buttonSettings, box.Skins.button);
        button.iconSize = box.IconSize;
        button.InitContent(box, area, settings, false);
        button.AdjustVerticalContentPosition(VerticalTextAlignment.Top, settings);
        var made = button.CreateObject("", box, index, settings.showButton ? looks.prefab : null, looks, parent, callback);
        made.Name = name;
        return made;
    }
}

/// <summary>A field for a number with a minimum and a maximum. It has a slider, with the value beside it.</summary>
public abstract class NumberValueInput(string fieldName) : BaseValueInput(fieldName)
{
    private Vector2 valueSize;
    private CanvasSlider? slider;
    private CanvasText? valueText;

    protected abstract float Least { get; }

    protected abstract float Most { get; }

    protected abstract float Value { get; set; }

    protected abstract bool IsWhole { get; }

    protected abstract string ValueText { get; }

    protected abstract string WidestText { get; }

    private Rect ValueRect => new(fieldRect.XMax, bounds.Y, valueSize.X, valueSize.Y);

    protected override Vector2 MeasureValue(GUIBox box) => valueSize = MultiContent.Measure(WidestText, box.settings.textFormat);

    protected override float GetHeight(GUIBox box, float line) => HeightOf(box.Skins.sliderInputPrefab, box.Skins.keepSliderInputHeight, line);

    public override bool ShowField(GUIBox box, int index, bool selected, GuiStyle textStyle)
    {
        base.ShowField(box, index, selected, textStyle);
        var before = Value;
        Value = Gui.HorizontalSlider(fieldRect, Value, Least, Most);
        Gui.Label(ValueRect, ValueText, new(StyleOf(box)) { alignment = TextAnchor.UpperRight });
        return Value != before;
    }

    /// <summary>
    /// Sets the value, limited to the range, and shows it. Always returns true, so that <see cref="BaseValueInput.HorizontalChange"/>
    /// can return the result.
    /// </summary>
    protected bool Set(float value)
    {
        Value = Math.Min(Math.Max(value, Least), Most);
        slider.Alive()?.Value = Value;
        valueText.Alive()?.Text = ValueText;
        return true;
    }

    public override void CreateObject(int index, GUIBox box, WorldObject parent, ButtonClick callback)
    {
        base.CreateObject(index, box, parent, callback);
        slider = Create<CanvasSlider>("Slider", box.Skins.sliderInputPrefab, box, parent);
        if (slider.IsAlive())
        {
            slider.Changed = null;
            (slider.WholeNumbers, slider.Min, slider.Max) = (IsWhole, Least, Most);
            slider.Value = Value;
            slider.Changed = _ => callback(index);
        }
        valueText = UIHelper.CreateText(ValueText, ValueRect, box.settings.textFormat, parent);
        valueText.Anchor = TextAnchor.MiddleRight;
        box.uiComponent!.AddTextLabel(valueText);
    }

    public override void UpdateObjectInput()
    {
        Value = slider.Alive()?.Value ?? Value;
        valueText.Alive()?.Text = ValueText;
    }
}

public class FloatValueInput(float value, float min, float max, string fieldName) : NumberValueInput(fieldName)
{
    public float value = value < min ? min : value > max ? max : value;
    public float min = min;
    public float max = max;

    protected override float Least => min;

    protected override float Most => max;

    protected override float Value { get => value; set => this.value = value; }

    protected override bool IsWhole => false;

    protected override string ValueText => value.ToString("0.0", CultureInfo.CurrentCulture);

    protected override string WidestText => max.ToString("0.00", CultureInfo.CurrentCulture);

    public override bool HorizontalChange(int add) => Set(value + add * (max - min) / 10);
}

public class IntValueInput(int value, int min, int max, string fieldName) : NumberValueInput(fieldName)
{
    public int value = value < min ? min : value > max ? max : value;
    public int min = min;
    public int max = max;

    protected override float Least => min;

    protected override float Most => max;

    protected override float Value { get => value; set => this.value = (int)value; }

    protected override bool IsWhole => true;

    protected override string ValueText => value.ToString(CultureInfo.CurrentCulture);

    protected override string WidestText => ((float)max).ToString(Tarv.GUI.IsNewUI ? "0.00" : "0.0", CultureInfo.CurrentCulture);

    /// <summary>
    /// Changes the value by a tenth of its range. In a small range it changes by 1, so that the player can choose every value.
    /// </summary>
    public override bool HorizontalChange(int add) => Set((float)value + add * Math.Max(1, ((long)max - min) / 10));
}

/// <summary>A field in which the player chooses an entry from a list.</summary>
public class PopupValueInput(int value, string[] list, string fieldName) : BaseValueInput(fieldName)
{
    /// <summary>The index of the chosen entry; −1 for an empty list.</summary>
    public int value = Math.Min(Math.Max(value, 0), list.Length - 1);
    public string[] list = list;

    private bool isOpen, isPicked;
    private Vector2 scroll;
    private WorldObject? listObject;
    private ButtonClick? callback;
    private int index;

    private string Chosen => value >= 0 && value < list.Length ? list[value] : "";

    private Rect ListRect => fieldRect with { Height = fieldRect.Height * list.Length };

    protected override float GetHeight(GUIBox box, float line) =>
        Tarv.GUI.IsNewUI ? line + box.settings.buttonSettings.padding.Y + box.settings.buttonSettings.padding.W : line;

    public override bool ShowField(GUIBox box, int index, bool selected, GuiStyle textStyle)
    {
        base.ShowField(box, index, selected, textStyle);
        isOpen &= selected;
        if (isOpen)
            ShowList(box);
        else if (Gui.Button(fieldRect, Chosen) && list.Length > 1)
            return isOpen = true;
        var changed = isPicked;
        isPicked = false;
        return changed;
    }

    /// <summary>Draws the open list in its own window, since the list can be larger than the box.</summary>
    private void ShowList(GUIBox box)
    {
        var (inside, padding) = (ListRect, box.boxPadding);
        var view = new Rect(inside.Position + new Vector2(padding.X, padding.Y - box.Content!.Scroll.Y) + box.windowRect.Position, inside.Size);
        view.Height = MathF.Min(view.Height, Tarv.GameSettings.defaultScreen.Y - view.Y);
        Gui.Window(0, view, _ =>
        {
            scroll = Gui.BeginScrollView(new(Vector2.Zero, view.Size), scroll, new(Vector2.Zero, inside.Size));
            var picked = Gui.SelectionGrid(new(Vector2.Zero, inside.Size), -1, Array.ConvertAll(list, static entry => new GuiContent(entry)), 1);
            Gui.EndScrollView();
            if (picked >= 0)
                (value, isOpen, isPicked) = (picked, false, true);
        }, "", Gui.Skin.box);
    }

    /// <summary>Opens or closes the list.</summary>
    public override bool OkPressed()
    {
        isOpen = !isOpen;
        UpdateObjects();
        return true;
    }

    public override bool HorizontalChange(int add)
    {
        value = Math.Min(Math.Max(value + add, 0), list.Length - 1);
        UpdateObjects();
        return true;
    }

    public override void CreateObject(int index, GUIBox box, WorldObject parent, ButtonClick callback)
    {
        base.CreateObject(index, box, parent, callback);
        (this.callback, this.index) = (callback, index);
        controlObject = ButtonValueInput.CreateButton(new(Chosen, list.Length > 1), "Popup Button", -1, fieldRect, box, parent, Click);
        listObject = UIHelper.CreateBaseObject($"Popup Scroll {index}", ListRect, parent);
        box.uiComponent!.AddNoPrefab(listObject.GetOrAdd<RectLayout>());
        CreateList(box, listObject);
        UpdateObjects();
    }

    private void CreateList(GUIBox box, WorldObject parent)
    {
        var (skins, area) = (box.Skins, new Rect(Vector2.Zero, ListRect.Size));
        var panel = UIHelper.CreateContentPanel("Content Scroll", skins.contentMask, area, parent);
        var scrolled = UIHelper.AddScrollRect(panel, box.ScrollSpeed, vertical: true);
        scrolled.DragScrolls = scrolled.WheelScrolls = !skins.limitToScrollbar;
        UIHelper.AddScrollBar(scrolled, box.settings.scrollPadding, skins.scrollbarPrefab, parent);
        var content = UIHelper.CreateBaseObject("Content", area, panel);
        scrolled.Content = content.GetOrAdd<RectLayout>();
        for (var i = 0; i < list.Length; i++)
            ButtonValueInput.CreateButton(new(list[i]), "Button", i, new(0, i * fieldRect.Height, area.Width, fieldRect.Height), box, content, Click);
    }

    /// <param name="clicked">The index of an entry, or −1 for the button that opens the list.</param>
    private void Click(int clicked)
    {
        isOpen = clicked < 0;
        if (!isOpen)
        {
            value = clicked;
            callback?.Invoke(index);
        }
        UpdateObjects();
    }

    private void UpdateObjects()
    {
        if (controlObject.IsAlive())
        {
            controlObject.Active = !isOpen;
            controlObject.InChildren<CanvasText>(inactive: true).Alive()?.Text = Chosen;
        }
        if (!listObject.IsAlive())
            return;
        listObject.Active = isOpen;
        // The open list has to cover the fields below it.
        listObject.Transform.SiblingIndex = int.MaxValue;
    }
}

/// <summary>A field in which the player types text.</summary>
/// <param name="isPassword">Whether to hide the text.</param>
/// <param name="lines">The number of lines in a text area; 0 for a text field with a single line.</param>
/// <param name="longest">Maximum number of characters; −1 for no limit.</param>
public class StringValueInput(string value, string fieldName, bool isPassword = false, int lines = 0, int longest = -1) : BaseValueInput(fieldName)
{
    public string value = value;

    private GuiStyle? style;
    private CanvasInput? input;

    /// <summary>
    /// Whether the field gets the keyboard focus as soon as it is drawn in the focused box. Used only for the immediate-mode GUI.
    /// </summary>
    private bool begins;

    /// <summary>Whether the player is editing the field. Used only for the immediate-mode GUI.</summary>
    private bool isFocused;

    /// <summary>
    /// When <see cref="OkPressed"/> last began the editing, in seconds of real time. Used only for the immediate-mode GUI.
    /// </summary>
    private double editedSince;

    public bool IsPassword => isPassword;

    public bool IsTextArea => lines > 0;

    protected override float GetHeight(GUIBox box, float line) =>
        HeightOf(box.Skins.textInputPrefab, box.Skins.keepTextInputHeight, line) * Math.Max(1, lines);

    public override bool ShowField(GUIBox box, int index, bool selected, GuiStyle textStyle)
    {
        base.ShowField(box, index, selected, textStyle);
        // The keys go to the text field whose name has the focus. Fields in different boxes can have the same index,
        // so only the fields of the focused box get a name.
        var name = box.Focused ? $"textField{index}" : "";
        var before = value;
        style ??= MakeStyle(box);
        Gui.SetNextName(name);
        value = IsTextArea ? Gui.TextArea(fieldRect, value, longest, style)
            : isPassword ? Gui.MaskedField(fieldRect, value, longest: longest, style: style) : Gui.TextField(fieldRect, value, longest, style);
        if (selected && begins && name != "")
        {
            Gui.Focus(name);
            editedSince = Clock.ExactRealNow;
        }
        else if (EndsEditing(name))
        {
            box.Audio.PlayAccept();
            Gui.Focus("");
            Gui.Event.Use();
        }
        begins &= name == "";
        isFocused = IsFocused(name);
        return value != before;
    }

    /// <summary>
    /// Returns whether the player has pressed Escape or Return to end the editing. The press of
    /// Return that began the editing doesn't count.
    /// </summary>
    private bool EndsEditing(string name) => IsFocused(name) && Gui.Event.Kind == GuiEventKind.KeyDown
        && (Gui.Event.Key == Key.Escape || Gui.Event.Character == '\n' && Clock.ExactRealNow - editedSince > 0.1);

    private static bool IsFocused(string name) => name != "" && Gui.FocusedName == name;

    private GuiStyle MakeStyle(GUIBox box)
    {
        var text = StyleOf(box);
        return new(IsTextArea ? Gui.Skin.textArea : Gui.Skin.textField)
        {
            wordWrap = IsTextArea, font = text.font, fontSize = text.fontSize, fontStyle = text.fontStyle,
        };
    }

    public override bool IsEdited => isFocused || input.Alive()?.IsActive == true;

    /// <summary>
    /// Lets the player type in the field. On the canvas, returns false if the GUI box's skin has no template for text fields.
    /// </summary>
    public override bool OkPressed()
    {
        begins = !Tarv.GUI.IsNewUI;
        if (!begins && !input.IsAlive())
            return false;
        if (EventSystem.Current.IsAlive() && controlObject.IsAlive())
            EventSystem.Current.Selected = controlObject;
        input.Alive()?.Activate();
        return true;
    }

    public override void EndEditing()
    {
        if (isFocused)
            Gui.Focus("");
        begins = isFocused = false;
        input.Alive()?.Deactivate();
    }

    public override void CreateObject(int index, GUIBox box, WorldObject parent, ButtonClick callback)
    {
        base.CreateObject(index, box, parent, callback);
        input = Create<CanvasInput>("Text Input", box.Skins.textInputPrefab, box, parent);
        if (!input.IsAlive())
            return;
        input.IsPassword = isPassword;
        input.Lines = Math.Max(1, lines);
        input.Longest = longest;
        input.Text = value;
        input.Edited = _ => callback(index);
    }

    public override void UpdateObjectInput() => value = input.Alive()?.Text ?? value;
}
