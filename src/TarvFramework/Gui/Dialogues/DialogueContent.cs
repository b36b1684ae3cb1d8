using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Shows a text, which can type itself and run over several pages, and choices below it. What a choice means is up to the
/// controller.
/// </summary>
public partial class DialogueContent : GUIBoxContent
{
    private string text;

    /// <summary>With all its pages.</summary>
    private string fullText;
    private MultiContent? content;
    private HeaderContent? header;
    private ChoiceContent[] choices;
    private int selection;

    /// <summary>The next layout scrolls to the selected choice.</summary>
    private bool resetScroll = true;

    /// <summary>What is displayed has changed: the same text is laid out again, as far as it is typed.</summary>
    private bool markUpdate, keepsTyping;

    /// <summary>The choices and tabs whose buttons stand, while others for the same things wait to be laid out.</summary>
    private (ChoiceContent[] Choices, ChoiceContent[] Tabs)? standing;

    private readonly TextTyping typing = new();

    private IPortrait? speakerPortrait, portrait;
    private PortraitPosition? ownPortraitPosition, portraitPosition;

    /// <summary>Seconds for which the player could read.</summary>
    private float readFor;

    /// <summary>Real time of the last move by the axes.</summary>
    private double lastMove = double.NegativeInfinity;
    private ChoiceCircleTurn turn;

    // Exactly what this content has subscribed to.
    private readonly List<HUDWrapper> subscribed = [];
    private bool hearsHUDUpdates;

    /// <param name="choice">None for a text alone.</param>
    public DialogueContent(
        string text, string name = "", ChoiceContent[]? choice = null, IChoice? controller = null, int startSelection = 0, IPortrait? speakerPortrait = null)
    {
        (this.text, fullText, choices, ControlInterface, this.speakerPortrait) = (text, text, choice ?? [], controller, speakerPortrait);
        SetName(name);
        selection = choice == null ? startSelection : Math.Min(startSelection, choice.Length - 1);
    }

    /// <summary>Shows the dialogue in the box, or in a new one when that is none or on its way out.</summary>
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

    /// <summary>With its codes.</summary>
    public string Text => text;

    internal bool HasNextPage => content is { RemainingText: not "" };

    /// <summary>Stands above the choices.</summary>
    public HeaderContent? Header
    {
        get => header;
        set
        {
            header = value;
            NewContent = true;
        }
    }

    /// <summary>A HUD's elements above the text.</summary>
    public HUDWrapper? Data { get; set; }

    /// <summary>The selection keeps its icon also while nothing can be chosen.</summary>
    public bool DisabledChoiceIcon { get; set; }

    private ChoiceContent? Selected => selection >= 0 && selection < choices.Length ? choices[selection] : null;

    public void Update(string text, string name, ChoiceContent[]? choice = null, int startSelection = 0, IPortrait? speakerPortrait = null, bool resetScrollPosition = false)
    {
        StorePortraitsUpdate();
        (this.text, fullText, choices, this.speakerPortrait) = (text, text, choice ?? [], speakerPortrait);
        SetName(name);
        selection = choice == null ? startSelection : Math.Min(startSelection, choice.Length - 1);
        (resetScroll, NewContent, keepsTyping, standing) = (resetScrollPosition, true, false, null);
    }

    /// <summary>
    /// Says the same things in other words: the text stays as far as it is typed, and at its page unless it has changed, and a press
    /// that has begun finds its release.
    /// </summary>
    public void Renew(string text, string name, ChoiceContent[] choice, int selection, IPortrait? speakerPortrait)
    {
        var (shown, isShown) = (standing ?? (choices, Tabs), !NewContent || keepsTyping);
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

    /// <summary>Goes before the positions that portrait and box ask for.</summary>
    public void SetPortraitPosition(PortraitPosition? position) => ownPortraitPosition = position;

    /// <summary>The combatant whose HUD stands in a choice.</summary>
    public Combatant? GetChoiceCombatant(int index) =>
        index >= 0 && index < choices.Length ? (choices[index].data as CombatantHUDWrapper)?.Combatant : null;

    /// <summary>Lays the content out anew at the next tick.</summary>
    public void Recalculate() => markUpdate = true;

    public override void Init(GUIBox box)
    {
        if (!NewContent && content != null)
            return;
        Box = box;
        // Before the layout gives everything back to the pool: a button that is held down must see its release.
        if (keepsTyping && box.uiComponent.IsAlive())
            KeepButtons(box.uiComponent);
        UnregisterUpdates();
        var width = BeginLayout(box);
        DropRest();
        CalculateContent(width, isSecondPass: false);
        RegisterUpdates();
        UpdatePortrait();
        ClearPortraitsUpdate();
        NewContent = keepsTyping = false;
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

    /// <summary>Once the pool has their texts back: another box shows these in this very frame, and they would vanish there.</summary>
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

    #region What is displayed changes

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

    private bool NeedsUpdate()
    {
        if (markUpdate || Data?.CheckTickUpdate() == true)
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
        base.Tick();
        if (Box == null)
            return;
        readFor += TarvCore.Instance.GUITimeDelta;
        if (NeedsUpdate())
        {
            keepsTyping = !NewContent || keepsTyping;
            (markUpdate, NewContent) = (false, true);
        }
        if (content != null)
            typing.Tick(Box.settings, content, TarvCore.Instance.GUITimeDelta);
        if (turn.IsRunning && Box.settings.circleInterpolation is { } timing)
        {
            turn.Tick(timing);
            PlaceOnCircle(turn.Offset);
        }
        if (!NewContent)
            UpdateChoiceIcon(ShowsIcon ? Selected!.buttonBounds : null);
        if (ShowsIcon)
            Box.ChoiceIcon.Tick(TarvCore.Instance.GUITimeDelta, ref iconFadingBack, ref iconFadePos, ref iconTime);
        TakeInput();
    }

    private bool ShowsIcon => Selected != null && (DisabledChoiceIcon || Box is { disableChoice: false, Controlable: true });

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
                // Both in one frame: a content that is laid out in each of them would highlight for ever.
                if (!isHighlighted)
                    Highlight();
                if (Clock.ExactRealNow - lastMove > Tarv.GameControls.cursorTimeout)
                    MoveSelection(controls);
            }
        }
        if (Tarv.InputKeys.Get(controls.cancelKeyID).GetButton())
            CancelPressed(true);
        else if (!controls.useScrollAxis && (choices.Length == 0 || Box.disableChoice) && ReadAxis(controls.verticalAxisID) is var axis and not 0)
            ScrollBy(-axis * Box.ScrollSpeed);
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
            ControlInterface.SelectionChanged(selection, Box);
            return;
        }
        Box.Audio.PlayAccept();
        if (fireOnClick)
            (Selected ?? ok)?.FireOnClick();
        // A text that still types itself is completed by the first press; only the next one answers.
        if (content != null && typing.Finish(content))
            return;
        // Where there are choices the press accepts one, so only a text alone has pages.
        if (choices.Length == 0 && HasNextPage)
            (text, NewContent, resetScroll, Box.ShownSince) = (content!.RemainingText, true, true, Clock.Frame);
        else
            ControlInterface.ChoiceSelected(selection, Box);
    }

    public override void CancelPressed(bool fireOnClick)
    {
        Tarv.InputKeys.ResetInputAxes(Box?.settings.resetHaldenInput ?? true);
        if (Box == null || ControlInterface == null)
            return;
        if (fireOnClick)
            cancel?.FireOnClick();
        ControlInterface.Canceled(Box);
    }

    public override void Closed()
    {
        UnregisterUpdates();
        base.Closed();
    }

    #endregion

    #region The portrait of the selected choice, or of the speaker

    private void UpdatePortrait()
    {
        portrait = Selected?.portrait ?? speakerPortrait;
        InitializePortrait(portrait);
        if (portrait is not { Image: { } image } || !image.IsAlive())
            return;
        image.Clamp = true;
        portraitPosition = PlaceOf(portrait, ownPortraitPosition);
    }

    #endregion
}
