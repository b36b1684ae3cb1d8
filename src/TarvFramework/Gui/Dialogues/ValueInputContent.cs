using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>A menu or dialogue that owns a box with input fields. It is notified whenever the player changes a field.</summary>
public interface IValueInputChoice
{
    void ValueInputChanged(int index, GUIBox origin);
}

/// <summary>
/// Shows a message and fields in which the player enters values. The creator of the fields reads the entered values from them.
/// </summary>
public class ValueInputContent : GUIBoxContent
{
    private readonly List<BaseValueInput?> input;
    private readonly IPortrait? speakerPortrait;
    private readonly TextTyping typing = new();
    private string text;
    private MultiContent? content;
    private int selection;

    /// <summary>
    /// The text field in which the player wrote last; null after a move to another field. While it is selected,
    /// the accept key confirms the whole box, instead of editing the field again.
    /// </summary>
    private BaseValueInput? written;

    /// <summary>The field in which the player was writing when the box lost the focus. Editing continues when the focus returns.</summary>
    private BaseValueInput? interrupted;

    /// <summary>When a stick or arrow key last moved the selection or changed a value, in seconds of real time.</summary>
    private double lastMove = double.NegativeInfinity;

    /// <param name="input">The fields. Null entries are left out.</param>
    public ValueInputContent(string text, string name, List<BaseValueInput?>? input, IChoice? controller = null, IPortrait? speakerPortrait = null)
    {
        this.text = text;
        this.input = input ?? [];
        ControlInterface = controller;
        this.speakerPortrait = speakerPortrait;
        SetName(name);
    }

    private BaseValueInput? Selected => selection >= 0 && selection < input.Count ? input[selection] : null;

    /// <summary>The index of the selected field. Setting it notifies the controller, even if the value stays the same.</summary>
    public override int Selection
    {
        get => selection;
        set
        {
            if (value != selection)
            {
                selection = value;
                ScrollToSelection();
                SelectObject();
            }
            if (Box != null)
                ControlInterface?.SelectionChanged(value, Box);
        }
    }

    private void ScrollToSelection()
    {
        if (Selected?.bounds is { } field)
            Scroll = Scroll with { Y = field.Y < Scroll.Y ? field.Y : MathF.Max(Scroll.Y, field.YMax - contentBounds.Height) };
    }

    #region Layout

    protected override float Lay(float width)
    {
        var (box, settings, padding) = (Box!, Box!.settings, Box.boxPadding);
        var area = new Rect(0, 0, (width - settings.textColumnSpacing * (settings.textColumns - 1)) / settings.textColumns,
            box.bounds.Height - padding.Y - padding.W);
        text = TextHelper.ReplaceSpecials(text);
        content = new(text, area, settings.lineSpacing, settings.alignment, settings.vAlignment, settings.heightAdjustment,
            settings.oneline, settings.textFormat, box.IconSize, settings.textColumns, settings.textColumnSpacing, hasPages: true);
        typing.Begin(settings);
        var (height, x) = (content.bounds.Height, 0f);
        area = new(0, height, width, area.Height);
        foreach (var field in input)
            field?.CreateField(box, ref area, ref height, ref x);
        // The controls can be aligned only now that the width of the widest title is known.
        if (settings.alignInputFields)
            foreach (var field in input)
                field?.SetFieldX(box, x);
        return height;
    }

    protected override void AfterLayout() => SetPortrait(speakerPortrait);

    #endregion

    #region Each frame

    public override void Tick()
    {
        base.Tick();
        if (Box == null)
            return;
        if (content != null)
            typing.Tick(Box.settings, content, TarvCore.Instance.GUITimeDelta);
        MoveChoiceIcon();
        // On the canvas, editing can't begin in the frame in which the focus returns, so this repeats until it has begun.
        if (Box.Focused && interrupted is { IsEdited: false })
            GoOnWriting();
        else if (Box.Focused)
            interrupted = null;
        if (!IsInterfaceTick() && Box.Controlable)
            TakeInput(Box.Controls);
    }

    private void GoOnWriting()
    {
        if (Selected != interrupted)
            Selection = input.IndexOf(interrupted);
        interrupted!.OkPressed();
    }

    protected override Rect? MarkedArea => Box is { disableChoice: false, Controlable: true } ? Selected?.bounds : null;

    private void TakeInput(MenuControls controls)
    {
        var accepts = Tarv.InputKeys.IsPressed(controls.acceptKeyID);
        if (Edited is { } text)
        {
            // The player is typing, so the keyboard's keys only write text. A gamepad has no return key, so
            // its accept or cancel button ends the editing.
            written = text;
            if (!accepts && !Tarv.InputKeys.IsPressed(controls.cancelKeyID))
                return;
            text.EndEditing();
            Box!.Audio.PlayAccept();
            ResetInput();
            return;
        }
        if (!Box!.disableChoice)
        {
            if (accepts)
                Accept();
            else if (input.Count > 0 && Clock.ExactRealNow - lastMove > Tarv.GameControls.cursorTimeout)
                Move(ReadAxis(controls.verticalAxisID), ReadAxis(controls.horizontalAxisID));
        }
        if (Tarv.InputKeys.IsPressed(controls.cancelKeyID))
            CancelPressed(true);
        else if (!controls.useScrollAxis && (input.Count == 0 || Box.disableChoice))
            ScrollByKey(controls.verticalAxisID);
    }

    /// <summary>
    /// Whether this is an event's dialogue whose fields are all switches. The accept key then closes the dialogue, since
    /// players without a pointer couldn't close it otherwise. They change the switches with the left and right keys.
    /// </summary>
    private bool HasOnlySwitches => ControlInterface is ValueInputChoice && input.TrueForAll(static entry => entry is null or BoolValueInput);

    private BaseValueInput? Edited => input.Find(static entry => entry is { IsEdited: true });

    /// <summary>Passes the accept key to the selected field. If the field doesn't use the key, confirms the whole box.</summary>
    private void Accept()
    {
        if (Selected == written || HasOnlySwitches || Selected?.OkPressed() != true)
        {
            OkPressed(true);
            return;
        }
        Box!.Audio.PlayAccept();
        TellChange(selection);
        ResetInput();
    }

    private void Move(float up, float right)
    {
        Highlight();
        if (up != 0)
        {
            Box!.Audio.PlayCursorMove();
            written = null;
            ChangeSelection(up < 0 ? 1 : -1);
            lastMove = Clock.ExactRealNow;
        }
        else if (right != 0 && Selected?.HorizontalChange(MathF.Sign(right)) == true)
        {
            lastMove = Clock.ExactRealNow;
            TellChange(selection);
            // Played after the change, so that a slider for the volume is heard at its new volume.
            Box!.Audio.PlayValueInput();
        }
    }

    private void ChangeSelection(int add)
    {
        var (target, count) = (selection + add, input.Count);
        Selection = !Box!.settings.loop ? Math.Clamp(target, 0, count - 1) : target < 0 ? count - 1 : target >= count ? 0 : target;
    }

    private void TellChange(int index) => (ControlInterface as IValueInputChoice)?.ValueInputChanged(index, Box!);

    #endregion

    #region Accept, cancel and close

    /// <summary>
    /// Completes text that is still appearing letter by letter. If the text is complete, shows its next page. After the last
    /// page, notifies the controller that the player has accepted.
    /// </summary>
    public override void OkPressed(bool fireOnClick)
    {
        ResetInput();
        if (Box == null || ControlInterface == null || content == null)
            return;
        Box.Audio.PlayAccept();
        if (fireOnClick)
            ok?.FireOnClick();
        if (typing.Finish(content))
            return;
        if (content.RemainingText != "")
            (text, NewContent) = (content.RemainingText, true);
        else
            ControlInterface.ChoiceSelected(selection, Box);
    }

    #endregion

    #region The immediate GUI

    public override void ShowWindow()
    {
        if (Box == null || content == null)
            return;
        Box.SetGUIColor(false);
        ShowPortrait(PortraitBoxPosition.Within);
        BeginContent();
        typing.Show(content);
        for (var i = 0; i < input.Count; i++)
            if (input[i]?.ShowField(Box, i, i == selection, MultiContent.LabelStyle) == true)
                Changed(i);
        EndContent();
    }

    private void Changed(int index)
    {
        TellChange(index);
        Box!.Audio.PlayValueInput();
        Selection = index;
    }

    #endregion

    #region The canvas

    protected override void CreateObjects(WorldObject panel)
    {
        typing.CreateObjects(content!, Box!, panel);
        for (var i = 0; i < input.Count; i++)
            input[i]?.CreateObject(i, Box!, panel, ObjectChanged);
    }

    private void ObjectChanged(int index)
    {
        if (index < 0 || index >= input.Count || Box!.disableChoice)
            return;
        input[index]?.UpdateObjectInput();
        Changed(index);
    }

    protected override WorldObject? SelectedObject => Selected?.controlObject;

    public override void FocusGained()
    {
        base.FocusGained();
        if (IsOnCanvas || interrupted == null)
            return;
        GoOnWriting();
        interrupted = null;
    }

    /// <summary>Interrupts the editing, since the box that now has the focus receives the keys.</summary>
    public override void FocusLost()
    {
        interrupted = Edited ?? interrupted;
        Edited?.EndEditing();
        base.FocusLost();
    }

    #endregion
}
