using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>What a bestiary dialogue shows, and where.</summary>
/// <param name="PortraitType">−1 for none.</param>
/// <param name="ChildName">Of the combatant's object, at which the box stands; none for a box in its own place.</param>
internal readonly record struct BestiaryBoxLook(
    BaseCombatantInformationDisplay Pages, int GuiBoxID, bool HasButtons, int PortraitType, string? ChildName, Vector2 Offset);

/// <summary>The open box of a bestiary dialogue, and the page that it shows.</summary>
internal sealed class BestiaryPages(IChoice owner)
{
    public GUIBox? Box { get; set; }

    public Combatant? Combatant { get; set; }

    public int Current { get; set; }

    /// <summary>Turns the pages, wrapping around at both ends.</summary>
    public void Turn(int change, int count)
    {
        Current += change;
        if (Current < 0)
            Current = count - 1;
        else if (Current >= count)
            Current = 0;
    }

    /// <summary>Opens the box, or shows the page in the open one.</summary>
    /// <param name="isControlable">None leaves it to the template.</param>
    public void Show(BestiaryBoxLook look, bool? isControlable, bool hidesUnknown)
    {
        var opens = !GUIBox.IsActive(Box);
        if (opens)
            Box = Tarv.GUIBoxes.Create(look.GuiBoxID);
        Box!.controlable = isControlable ?? Box.controlable;
        // What only tells leaves keys and focus to the game, but its buttons take the mouse.
        if (isControlable == false && look.HasButtons)
            (Box.controlable, Box.focusable) = (true, false);
        if (Box.Content is BestiaryHUDContent shown)
            look.Pages.UpdateBestiaryPage(shown, owner, Combatant, look.PortraitType, Current);
        else
        {
            var page = look.Pages.GetBestiaryPage(owner, Combatant, look.PortraitType, Current, look.HasButtons);
            page.UseBestiaryInfo = hidesUnknown;
            Box.Content = page;
        }
        if (opens)
            Box.InitIn();
        else if (isControlable == true)
            Box.SetFocus();
        Follow(look);
    }

    /// <summary>Lets the box stand at the combatant, once that has an object.</summary>
    public void Follow(BestiaryBoxLook look)
    {
        if (look.ChildName == null || Combatant?.SpawnedObject is not { } body || !body.IsAlive())
            return;
        Box!.BaseOffset = look.Offset;
        Box.AtObject = TransformHelper.GetChildObject(look.ChildName, body);
    }
}

/// <summary>Shows what is known of a combatant, page by page, in a box that can also ask for an answer.</summary>
public class BestiaryChoice : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>The box is hidden while the pointer is over another one.</summary>
    public bool uiHidesBox;

    public bool showOkButton;
    public bool showCancelButton;

    /// <summary>The box tells only what the bestiary knows; otherwise everything.</summary>
    public bool useBestiaryInfo = true;

    public bool atCombatantObject;

    /// <summary>The path of the combatant's child beside which the box stands, like "Body/Head"; empty means himself.</summary>
    public string childName = "";

    /// <summary>How far from the combatant the box stands.</summary>
    public Vector2 positionOffset;
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitType;
    public BaseCombatantInformationDisplay entryInfo = new();

    private readonly BestiaryPages shown;
    private bool isAcceptDialogue, isCanceled, canCancel = true;
    private NotifyBool? callback;
    private NotifyCheck? customTick;

    public BestiaryChoice() => shown = new(this);

    private BestiaryBoxLook Look => new(
        entryInfo, guiBoxID, showOkButton || showCancelButton, showPortrait ? portraitType : -1, atCombatantObject ? childName : null, positionOffset);

    private int PageCount => entryInfo.page.Length;

    /// <summary>Accepting ends the dialogue, and doesn't turn to a further page.</summary>
    private bool AcceptEnds => isAcceptDialogue && (!entryInfo.pageKeys.acceptNext || shown.Current >= PageCount - 1);

    /// <param name="callback">Hears once the box has closed whether it was accepted.</param>
    /// <param name="customTick">Asked every frame whether it has used the player's input.</param>
    public virtual void Show(Combatant? combatant, bool isAcceptDialogue = false, bool canCancel = false, NotifyBool? callback = null, NotifyCheck? customTick = null)
    {
        (this.isAcceptDialogue, this.canCancel, this.callback, this.customTick, isCanceled) = (isAcceptDialogue, canCancel, callback, customTick, false);
        if (combatant == null)
        {
            callback?.Invoke(false);
            return;
        }
        combatant.FindBestiaryEntry();
        (shown.Combatant, shown.Current) = (combatant, 0);
        Show();
    }

    public virtual void Show() => shown.Show(Look, isAcceptDialogue, useBestiaryInfo);

    /// <summary>Turns the pages, wrapping around at both ends.</summary>
    public void ChangeEntryPage(int change)
    {
        shown.Turn(change, PageCount);
        Show();
    }

    /// <summary>The callback hears nothing.</summary>
    public void Close()
    {
        if (!GUIBox.IsActive(shown.Box))
            return;
        shown.Box!.InitOut();
        shown.Box = null;
    }

    public virtual bool ShowOKButton(GUIBox origin) => showOkButton;

    public virtual bool ShowCancelButton(GUIBox origin) => showCancelButton;

    public virtual bool IsOKButtonActive(GUIBox origin) => isAcceptDialogue || PageCount > 1;

    public virtual bool IsCancelButtonActive(GUIBox origin) => canCancel;

    // A box that only tells takes no focus, and hears the keys all the same.

    public virtual bool Tick(GUIBox origin) => CheckTick(origin);

    public virtual bool UnfocusedTick(GUIBox origin) => CheckTick(origin);

    public virtual bool NotControlableTick(GUIBox origin) => CheckTick(origin);

    private bool CheckTick(GUIBox origin)
    {
        // A box that closes still asks, but its answer is given.
        if (origin != shown.Box || !GUIBox.IsActive(origin))
            return false;
        if (!origin.AtObject.IsAlive())
            shown.Follow(Look);
        if (uiHidesBox)
            origin.hidden = Tarv.GUI.IsCursorOverOther(origin);
        if (entryInfo.pageKeys.UsePageKeys(origin, PageCount, ChangeEntryPage) || customTick?.Invoke() == true)
            return true;
        if (AcceptEnds && Tarv.InputKeys.Get(origin.Controls.acceptKeyID).GetButton())
        {
            origin.Audio.PlayAccept();
            Accept(origin);
            return true;
        }
        if (entryInfo.pageKeys.AcceptNext(origin, PageCount, ChangeEntryPage))
            return true;
        if (!Tarv.InputKeys.Get(origin.Controls.cancelKeyID).GetButton())
            return false;
        if (canCancel)
        {
            Tarv.InputKeys.ResetInputAxes();
            Canceled(origin);
        }
        return true;
    }

    private void Accept(GUIBox origin)
    {
        isCanceled = false;
        origin.InitOut();
    }

    public virtual void Closed(GUIBox origin)
    {
        if (origin != shown.Box)
            return;
        (shown.Combatant, shown.Box) = (null, null);
        callback?.Invoke(!isCanceled);
    }

    /// <summary>While there is nothing to accept, the OK button turns to the next page.</summary>
    public virtual void ChoiceSelected(int index, GUIBox origin)
    {
        if (origin != shown.Box)
            return;
        if (AcceptEnds)
            Accept(origin);
        else if (PageCount > 1)
            ChangeEntryPage(1);
    }

    public virtual void Canceled(GUIBox origin)
    {
        if (!canCancel || !GUIBox.IsActive(shown.Box))
            return;
        isCanceled = true;
        origin.Audio.PlayCancel();
        shown.Box!.InitOut();
    }
}

/// <summary>Shows what the bestiary knows of a combatant during an event, which goes on when the box closes.</summary>
public class BestiaryEventChoice : BaseData, IChoice
{
    public bool useObject;
    public EventObjectSetting? usedObject;
    public BestiaryLearnSetting entry = new();
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool showOkButton;
    public bool showCancelButton;
    public bool atCombatantObject;
    public string childName = "";
    public Vector2 positionOffset;
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitType;
    public BaseCombatantInformationDisplay entryInfo = new();

    private readonly BestiaryPages shown;
    private BaseEvent? baseEvent;
    private int next = -1;

    public BestiaryEventChoice() => shown = new(this);

    public void Show(BaseEvent baseEvent, int next)
    {
        var combatant = useObject ? usedObject?.GetFirstCombatant(baseEvent) : entry.Get()?.GetCombatant();
        combatant?.FindBestiaryEntry();
        if (combatant?.Bestiary == null)
        {
            baseEvent.StepFinished(next);
            return;
        }
        (this.baseEvent, this.next, shown.Combatant, shown.Current) = (baseEvent, next, combatant, 0);
        Show();
    }

    public void Show()
    {
        shown.Show(
            new(entryInfo, guiBoxID, showOkButton || showCancelButton, showPortrait ? portraitType : -1, atCombatantObject ? childName : null, positionOffset),
            isControlable: null, hidesUnknown: true);
        // So that an event that is broken off closes it.
        baseEvent?.AddGUIBox(shown.Box!);
    }

    public void ChangeEntryPage(int change)
    {
        shown.Turn(change, entryInfo.page.Length);
        Show();
    }

    public bool ShowOKButton(GUIBox origin) => showOkButton;

    public bool ShowCancelButton(GUIBox origin) => showCancelButton;

    public bool Tick(GUIBox origin) => origin == shown.Box && entryInfo.pageKeys.UsePageKeys(origin, entryInfo.page.Length, ChangeEntryPage);

    public void Closed(GUIBox origin)
    {
        if (origin != shown.Box)
            return;
        var waiting = baseEvent;
        waiting?.RemoveGUIBox(origin);
        (baseEvent, shown.Combatant, shown.Box) = (null, null, null);
        waiting?.StepFinished(next);
    }

    /// <summary>The OK button turns to the next page.</summary>
    public void ChoiceSelected(int index, GUIBox origin)
    {
        if (origin == shown.Box)
            ChangeEntryPage(1);
    }

    public void Canceled(GUIBox origin)
    {
        origin.Audio.PlayCancel();
        if (GUIBox.IsActive(shown.Box))
            shown.Box!.InitOut();
    }
}
