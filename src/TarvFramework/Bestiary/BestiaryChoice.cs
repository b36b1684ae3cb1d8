using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Which pages a bestiary dialogue has, and what its box looks like.</summary>
/// <param name="PortraitType">The type of the combatant's portrait; −1 for none.</param>
/// <param name="ChildName">The child of the combatant's object at which the box is placed: empty for the object
/// itself, null to leave the box at its own position.</param>
internal readonly record struct BestiaryBoxLook(
    BaseCombatantInformationDisplay Pages, int GuiBoxID, bool HasButtons, int PortraitType, string? ChildName, Vector2 Offset);

/// <summary>The open box of a bestiary dialogue, and the page that it shows.</summary>
internal sealed class BestiaryPages(IChoice owner)
{
    public GUIBox? Box { get; set; }

    public Combatant? Combatant { get; set; }

    public int Current { get; set; }

    /// <summary>Turns to the next page (1) or the previous one (−1), wrapping around at both ends.</summary>
    public void Turn(int change, int count)
    {
        Current += change;
        if (Current < 0)
            Current = count - 1;
        else if (Current >= count)
            Current = 0;
    }

    /// <summary>Shows the current page, and opens the box if necessary.</summary>
    /// <param name="isControlable">Whether the box takes the focus, so that the player can control it with keys; null to leave this to the
    /// box's template.</param>
    public void Show(BestiaryBoxLook look, bool? isControlable, bool hidesUnknown)
    {
        var opens = !GUIBox.IsActive(Box);
        if (opens)
            Box = Tarv.GUIBoxes.Create(look.GuiBoxID);
        Box!.controlable = isControlable ?? Box.controlable;
        // A box that only shows information doesn't take the focus. But if it has buttons, they must still work with the mouse.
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

    /// <summary>Makes the box follow the combatant on the screen, if the settings ask for that and the combatant is in the scene.</summary>
    public void Follow(BestiaryBoxLook look)
    {
        if (look.ChildName == null || Combatant?.SpawnedObject is not { } body || !body.IsAlive())
            return;
        Box!.BaseOffset = look.Offset;
        Box.AtObject = TransformHelper.GetChildObject(look.ChildName, body);
    }
}

/// <summary>A dialogue with pages about a combatant. It can also ask the player to accept or cancel.</summary>
public class BestiaryChoice : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Whether the box is hidden while the pointer is over another box.</summary>
    public bool uiHidesBox;

    public bool showOkButton;
    public bool showCancelButton;

    /// <summary>Whether the box shows only what the bestiary knows about the combatant, instead of everything.</summary>
    public bool useBestiaryInfo = true;

    /// <summary>Whether the box follows the combatant on the screen, instead of staying at its own position.</summary>
    public bool atCombatantObject;

    /// <summary>
    /// The path of the combatant's child object at which the box is placed, for example "Body/Head"; empty for the combatant
    /// itself. Used only if <see cref="atCombatantObject"/> is true.
    /// </summary>
    public string childName = "";

    /// <summary>
    /// Offset of the box from the combatant on the screen, in pixels of the GUI's layout. Used only
    /// if <see cref="atCombatantObject"/> is true.
    /// </summary>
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

    /// <summary>Whether the accept key and the OK button now close the dialogue. Otherwise they can only turn to the next page.</summary>
    private bool AcceptEnds => isAcceptDialogue && (!entryInfo.pageKeys.acceptNext || shown.Current >= PageCount - 1);

    /// <param name="isAcceptDialogue">Whether the player can accept. Otherwise the box only shows information and takes no focus.</param>
    /// <param name="callback">Called when the box has closed. Receives false if the player cancelled, otherwise true. Without a combatant,
    /// no box opens, and the callback receives false immediately.</param>
    /// <param name="customTick">Called every frame while the box is open. Returns whether it has handled the
    /// player's keys, so that the box ignores them.</param>
    public virtual void Show(Combatant? combatant, bool isAcceptDialogue = false, bool canCancel = false, NotifyBool? callback = null, NotifyCheck? customTick = null)
    {
        this.isAcceptDialogue = isAcceptDialogue;
        this.canCancel = canCancel;
        this.callback = callback;
        this.customTick = customTick;
        isCanceled = false;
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

    /// <summary>Turns to the next page (1) or the previous one (−1), wrapping around at both ends.</summary>
    public void ChangeEntryPage(int change)
    {
        shown.Turn(change, PageCount);
        Show();
    }

    /// <summary>Closes the box without calling the callback that was passed to <c>Show</c>.</summary>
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

    // Tick, UnfocusedTick and NotControlableTick all check the keys, because a box that only shows information never gets the focus.

    public virtual bool Tick(GUIBox origin) => CheckTick(origin);

    public virtual bool UnfocusedTick(GUIBox origin) => CheckTick(origin);

    public virtual bool NotControlableTick(GUIBox origin) => CheckTick(origin);

    private bool CheckTick(GUIBox origin)
    {
        // A closing box still calls this, but must not take another answer.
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

    /// <summary>
    /// Called when the player presses the OK button. Closes the dialogue if <see cref="AcceptEnds"/> is true. Otherwise
    /// turns to the next page, if there are several pages.
    /// </summary>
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

/// <summary>Used by events: shows what the bestiary knows about a combatant. The event continues when the box has closed.</summary>
public class BestiaryEventChoice : BaseData, IChoice
{
    /// <summary>Whether <see cref="usedObject"/> chooses the combatant, instead of <see cref="entry"/>.</summary>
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
        this.baseEvent = baseEvent;
        this.next = next;
        shown.Combatant = combatant;
        shown.Current = 0;
        Show();
    }

    public void Show()
    {
        shown.Show(
            new(entryInfo, guiBoxID, showOkButton || showCancelButton, showPortrait ? portraitType : -1, atCombatantObject ? childName : null, positionOffset),
            isControlable: null, hidesUnknown: true);
        // Makes the box close if the event is stopped.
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

    /// <summary>Called when the player presses the OK button. Turns to the next page.</summary>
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
