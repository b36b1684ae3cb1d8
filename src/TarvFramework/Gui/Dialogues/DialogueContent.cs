using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// Shows text with choices below it. The text can appear letter by letter and have several pages.
/// The controller decides what each choice does.
/// </summary>
public partial class DialogueContent : GUIBoxContent
{
    private string text;

    /// <summary>The text with all its pages. <see cref="text"/> only contains the current page and later ones.</summary>
    private string fullText;
    private MultiContent? content;
    private HeaderContent? header;
    private ChoiceContent[] choices;
    private int selection;

    /// <summary>Whether the next layout scrolls to the selected choice.</summary>
    private bool resetScroll = true;

    /// <summary>
    /// Whether the letters that are already visible stay visible at the next layout. Otherwise the text is typed again from its beginning.
    /// </summary>
    private bool keepsTyping;

    /// <summary>The old choices and tabs, which stay on the screen until the new ones have a layout. Null if nothing has to stay.</summary>
    private (ChoiceContent[] Choices, ChoiceContent[] Tabs)? standing;

    private readonly TextTyping typing = new();

    private IPortrait? speakerPortrait;

    /// <summary>
    /// Seconds since the box began to show this content. From <see cref="GUIBoxSetting.choiceReadTime"/> on, choices can be accepted.
    /// </summary>
    private float readFor;

    /// <summary>The value of <see cref="Clock.ExactRealNow"/> when a stick or arrow key last moved the selection, in seconds.</summary>
    private double lastMove = double.NegativeInfinity;
    private ChoiceCircleTurn turn;

    // The HUD data whose changes lead to a new layout. Stored for unsubscribing, since the choices may have been replaced by then.
    private readonly List<HUDWrapper> subscribed = [];

    /// <summary>Whether the content also gets a new layout whenever all HUDs are updated.</summary>
    private bool hearsHUDUpdates;

    /// <param name="choice">The choices; null for a dialogue without choices.</param>
    public DialogueContent(
        string text, string name = "", ChoiceContent[]? choice = null, IChoice? controller = null, int startSelection = 0, IPortrait? speakerPortrait = null)
    {
        this.text = text;
        fullText = text;
        choices = choice ?? [];
        ControlInterface = controller;
        this.speakerPortrait = speakerPortrait;
        SetName(name);
        selection = choice == null ? startSelection : Math.Min(startSelection, choice.Length - 1);
    }

    /// <summary>Shows the dialogue in the box and returns the box. Opens a new one if the box is null, closing, or shows something else.</summary>
    public static GUIBox Show(GUIBox? box, int guiBoxID, string text, string name, ChoiceContent[]? choice, IChoice controller, int selection)
    {
        if (GUIBox.IsActive(box) && box!.Content is DialogueContent shown)
        {
            shown.Update(text, name, choice, selection);
            return box;
        }
        box = Tarv.GUIBoxes.Create(guiBoxID);
        box.Content = new DialogueContent(text, name, choice, controller, selection);
        box.InitIn();
        return box;
    }

    /// <summary>The text from the current page on. The first layout replaces codes such as "#time" in it.</summary>
    public string Text => text;

    internal bool HasNextPage => content is { RemainingText: not "" };

    /// <summary>The headings above the choices; null for none.</summary>
    public HeaderContent? Header
    {
        get => header;
        set
        {
            header = value;
            NewContent = true;
        }
    }

    /// <summary>HUD elements at the top of the box; null for none.</summary>
    public HUDWrapper? Data { get; set; }

    /// <summary>Whether the icon that marks the selected choice is shown even while nothing can be chosen.</summary>
    public bool DisabledChoiceIcon { get; set; }

    private IPortrait? ShownPortrait => Selected?.portrait ?? speakerPortrait;

    private ChoiceContent? Selected => selection >= 0 && selection < choices.Length ? choices[selection] : null;

    public void Update(string text, string name, ChoiceContent[]? choice = null, int startSelection = 0, IPortrait? speakerPortrait = null, bool resetScrollPosition = false)
    {
        this.text = text;
        fullText = text;
        choices = choice ?? [];
        this.speakerPortrait = speakerPortrait;
        SetName(name);
        selection = choice == null ? startSelection : Math.Min(startSelection, choice.Length - 1);
        resetScroll = resetScrollPosition;
        NewContent = true;
        keepsTyping = false;
        standing = null;
    }

    /// <summary>Replaces the texts and choices of a dialogue that stays open. Letters that have already been typed stay visible.</summary>
    public void Renew(string text, string name, ChoiceContent[] choice, int selection, IPortrait? speakerPortrait)
    {
        var shown = standing ?? (choices, Tabs);
        var isShown = !NewContent || keepsTyping;
        Update(text == fullText ? this.text : text, name, choice, selection, speakerPortrait);
        (fullText, standing, keepsTyping) = (text, shown, isShown);
    }

    public void UpdateChoice(ChoiceContent[]? choice, bool resetScrollPosition)
    {
        choices = choice ?? [];
        selection = Math.Min(selection, choices.Length - 1);
        (resetScroll, NewContent) = (resetScrollPosition, true);
    }

    protected override void TabChosen(int index) => (ControlInterface as ITabChoice)?.TabChanged(index, Box!);

    /// <summary>Returns the combatant whose HUD is shown in a choice, or null.</summary>
    public Combatant? GetChoiceCombatant(int index) =>
        index >= 0 && index < choices.Length ? (choices[index].data as CombatantHUDWrapper)?.Combatant : null;

    protected override void BeforeLayout()
    {
        // Keeps the objects of the buttons, because the player may be holding one of them down. The new layout returns all other
        // objects to the pool, where a button wouldn't notice its release.
        if (keepsTyping && Box!.uiComponent.IsAlive())
            KeepButtons(Box.uiComponent);
        UnregisterUpdates();
    }

    protected override void AfterLayout()
    {
        DropRest();
        RegisterUpdates();
        SetPortrait(ShownPortrait);
        keepsTyping = false;
        if (resetScroll)
            ScrollToSelection();
        resetScroll = false;
    }

    private void KeepButtons(GUIBoxComponent component)
    {
        var (oldChoices, oldTabs) = standing ?? (choices, Tabs);
        foreach (var button in (ChoiceContent?[])[.. oldChoices, .. oldTabs, .. TabArrows, ok, cancel])
            button?.KeepObject(component);
        if (standing == null)
            return;
        HandOver(oldChoices, choices);
        HandOver(oldTabs, Tabs);
    }

    private static void HandOver(ChoiceContent[] from, ChoiceContent[] to)
    {
        for (var i = 0; i < from.Length && i < to.Length; i++)
            if (to[i] != from[i])
                to[i].GoOnFrom(from[i]);
    }

    /// <summary>
    /// Destroys old buttons that no new choice or tab has taken over. Called after BeginLayout, which returns the buttons' texts
    /// to the pool. Otherwise the texts would be destroyed too.
    /// </summary>
    private void DropRest()
    {
        if (standing is not { } old)
            return;
        standing = null;
        for (var i = choices.Length; i < old.Choices.Length; i++)
            old.Choices[i].DropKept();
        for (var i = Tabs.Length; i < old.Tabs.Length; i++)
            old.Tabs[i].DropKept();
    }

    #region Updates when displayed values change

    private void RegisterUpdates()
    {
        Register(Data);
        foreach (var choice in choices)
            Register(choice.data);
        if (hearsHUDUpdates)
            Tarv.GUI.UpdateHUD += Recalculate;
    }

    private void Register(HUDWrapper? data)
    {
        if (data == null || subscribed.Contains(data))
            return;
        hearsHUDUpdates |= data.RegisterDisplayUpdate(Recalculate);
        subscribed.Add(data);
    }

    private void UnregisterUpdates()
    {
        foreach (var data in subscribed)
            data.UnregisterDisplayUpdate(Recalculate);
        subscribed.Clear();
        if (hearsHUDUpdates)
            Tarv.GUI.UpdateHUD -= Recalculate;
        hearsHUDUpdates = false;
    }

    protected override bool HasChanged()
    {
        if (Data?.CheckTickUpdate() == true)
            return true;
        foreach (var choice in choices)
            if (choice.data?.CheckTickUpdate() == true)
                return true;
        return false;
    }

    #endregion

    #region Each frame

    public override void Tick()
    {
        var isLaidOut = !NewContent;
        base.Tick();
        if (Box == null)
            return;
        // If only displayed values have changed, the new layout doesn't type the text again.
        keepsTyping |= isLaidOut && NewContent;
        readFor += TarvCore.Instance.GUITimeDelta;
        if (content != null)
            typing.Tick(Box.settings, content, TarvCore.Instance.GUITimeDelta);
        if (turn.IsRunning && Box.settings.circleInterpolation is { } timing)
        {
            turn.Tick(timing);
            PlaceOnCircle(turn.Offset);
        }
        MoveChoiceIcon();
        TakeInput();
    }

    protected override Rect? MarkedArea => DisabledChoiceIcon || Box is { disableChoice: false, Controlable: true } ? Selected?.buttonBounds : null;

    private void TakeInput()
    {
        if (turn.IsRunning && Box!.settings.circleInterpolation is { block: true } || IsInterfaceTick() || !Box!.Controlable)
            return;
        var controls = Box.Controls;
        if (!Box.disableChoice)
        {
            if (Tarv.InputKeys.Get(controls.acceptKeyID).GetButton())
                OkPressed(true);
            else if (choices.Length > 0)
            {
                // Moves the selection even in the frame in which the button is highlighted. Some boxes get a new layout every frame, and so
                // highlight their button every frame. Their selection could otherwise never move.
                Highlight();
                if (Clock.ExactRealNow - lastMove > Tarv.GameControls.cursorTimeout)
                    MoveSelection(controls);
            }
        }
        if (Tarv.InputKeys.Get(controls.cancelKeyID).GetButton())
            CancelPressed(true);
        else if (!controls.useScrollAxis && (choices.Length == 0 || Box.disableChoice))
            ScrollByKey(controls.verticalAxisID);
    }

    #endregion

    #region Accept, cancel and close

    public override void OkPressed(bool fireOnClick)
    {
        if (choices.Length > 0 && readFor < Box?.settings.choiceReadTime)
            return;
        Tarv.InputKeys.ResetInputAxes(Box?.settings.resetHaldenInput ?? true);
        if (Box == null || ControlInterface == null)
            return;
        if (choices.Length > 0 && Selected is not { Active: true })
        {
            Box.Audio.PlayFail();
            if (Selected is { } refused)
                Tarv.GUI.Refuse(Box, refused);
            ControlInterface.SelectionChanged(selection, Box);
            return;
        }
        Box.Audio.PlayAccept();
        if (fireOnClick)
            (Selected ?? ok)?.FireOnClick();
        // If the text is still appearing letter by letter, the first press only completes it. The next one accepts.
        if (content != null && typing.Finish(content))
            return;
        // Only a dialogue without choices can have several pages. If there are choices, the press accepts the selected one.
        if (choices.Length == 0 && HasNextPage)
        {
            text = content!.RemainingText;
            NewContent = true;
            resetScroll = true;
            Box.ShownSince = Clock.Frame;
        }
        else
            ControlInterface.ChoiceSelected(selection, Box);
    }

    public override void Closed()
    {
        UnregisterUpdates();
        base.Closed();
    }

    #endregion
}
