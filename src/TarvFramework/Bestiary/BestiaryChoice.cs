using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Base class of the dialogues with pages about a combatant.</summary>
public abstract class BestiaryDialogue : BaseData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool showOkButton;
    public bool showCancelButton;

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

    private protected GUIBox? box;
    private protected Combatant? combatant;

    /// <summary>The page that the box shows, counted from 0.</summary>
    private protected int current;

    private protected int PageCount => entryInfo.page.Length;

    /// <summary>Shows the current page, and opens the box if necessary.</summary>
    public abstract void Show();

    /// <summary>Turns to the next page (1) or the previous one (−1), wrapping around at both ends.</summary>
    public void ChangeEntryPage(int change)
    {
        current += change;
        if (current < 0)
            current = PageCount - 1;
        else if (current >= PageCount)
            current = 0;
        Show();
    }

    /// <param name="choice">The dialogue itself, which the box notifies.</param>
    /// <param name="isControlable">Whether the box takes the focus, so that the player can control it with keys; null to leave this to the
    /// box's template.</param>
    private protected void ShowPage(IChoice choice, bool? isControlable, bool hidesUnknown)
    {
        var opens = !GUIBox.IsActive(box);
        if (opens)
            box = Tarv.GUIBoxes.Create(guiBoxID);
        var hasButtons = showOkButton || showCancelButton;
        box!.controlable = isControlable ?? box.controlable;
        // A box that only shows information doesn't take the focus. But if it has buttons, they must still work with the mouse.
        if (isControlable == false && hasButtons)
            (box.controlable, box.focusable) = (true, false);
        var portrait = showPortrait ? portraitType : -1;
        if (box.Content is BestiaryHUDContent shown)
            entryInfo.UpdateBestiaryPage(shown, choice, combatant, portrait, current);
        else
        {
            var page = entryInfo.GetBestiaryPage(choice, combatant, portrait, current, hasButtons);
            page.UseBestiaryInfo = hidesUnknown;
            box.Content = page;
        }
        if (opens)
            box.InitIn();
        else if (isControlable == true)
            box.SetFocus();
        Follow();
    }

    /// <summary>Makes the box follow the combatant on the screen, if the settings ask for that and the combatant is in the scene.</summary>
    private protected void Follow()
    {
        if (!atCombatantObject || combatant?.SpawnedObject is not { } body || !body.IsAlive())
            return;
        box!.BaseOffset = positionOffset;
        box.AtObject = TransformHelper.GetChildObject(childName, body);
    }

    public virtual bool ShowOKButton(GUIBox origin) => showOkButton;

    public virtual bool ShowCancelButton(GUIBox origin) => showCancelButton;
}

/// <summary>A dialogue with pages about a combatant. It can also ask the player to accept or cancel.</summary>
public class BestiaryChoice : BestiaryDialogue, IChoice
{
    /// <summary>Whether the box is hidden while the pointer is over another box.</summary>
    public bool uiHidesBox;

    /// <summary>Whether the box shows only what the bestiary knows about the combatant, instead of everything.</summary>
    public bool useBestiaryInfo = true;

    private bool isAcceptDialogue, isCanceled, canCancel = true;
    private NotifyBool? callback;
    private NotifyCheck? customTick;

    /// <summary>Whether the accept key and the OK button now close the dialogue. Otherwise they can only turn to the next page.</summary>
    private bool AcceptEnds => isAcceptDialogue && (!entryInfo.pageKeys.acceptNext || current >= PageCount - 1);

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
        (this.combatant, current) = (combatant, 0);
        Show();
    }

    public override void Show() => ShowPage(this, isAcceptDialogue, useBestiaryInfo);

    /// <summary>Closes the box without calling the callback that was passed to <c>Show</c>.</summary>
    public void Close()
    {
        if (!GUIBox.IsActive(box))
            return;
        box!.InitOut();
        box = null;
    }

    public virtual bool IsOKButtonActive(GUIBox origin) => isAcceptDialogue || PageCount > 1;

    public virtual bool IsCancelButtonActive(GUIBox origin) => canCancel;

    // Tick, UnfocusedTick and NotControlableTick all check the keys, because a box that only shows information never gets the focus.

    public virtual bool Tick(GUIBox origin) => CheckTick(origin);

    public virtual bool UnfocusedTick(GUIBox origin) => CheckTick(origin);

    public virtual bool NotControlableTick(GUIBox origin) => CheckTick(origin);

    private bool CheckTick(GUIBox origin)
    {
        // A closing box still calls this, but must not take another answer.
        if (origin != box || !GUIBox.IsActive(origin))
            return false;
        if (!origin.AtObject.IsAlive())
            Follow();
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
        if (origin != box)
            return;
        (combatant, box) = (null, null);
        callback?.Invoke(!isCanceled);
    }

    /// <summary>
    /// Called when the player presses the OK button. Closes the dialogue if <see cref="AcceptEnds"/> is true. Otherwise
    /// turns to the next page, if there are several pages.
    /// </summary>
    public virtual void ChoiceSelected(int index, GUIBox origin)
    {
        if (origin != box)
            return;
        if (AcceptEnds)
            Accept(origin);
        else if (PageCount > 1)
            ChangeEntryPage(1);
    }

    public bool CanCancel(GUIBox origin) => canCancel && GUIBox.IsActive(box);

    public virtual void Canceled(GUIBox origin)
    {
        isCanceled = true;
        origin.Audio.PlayCancel();
        box!.InitOut();
    }
}

/// <summary>Used by events: shows what the bestiary knows about a combatant. The event continues when the box has closed.</summary>
public class BestiaryEventChoice : BestiaryDialogue, IChoice
{
    /// <summary>Whether <see cref="usedObject"/> chooses the combatant, instead of <see cref="entry"/>.</summary>
    public bool useObject;
    public EventObjectSetting? usedObject;
    public BestiaryLearnSetting entry = new();

    private BaseEvent? baseEvent;
    private int next = -1;

    public void Show(BaseEvent baseEvent, int next)
    {
        var described = useObject ? usedObject?.GetFirstCombatant(baseEvent) : entry.Get()?.GetCombatant();
        described?.FindBestiaryEntry();
        if (described?.Bestiary == null)
        {
            baseEvent.StepFinished(next);
            return;
        }
        this.baseEvent = baseEvent;
        this.next = next;
        combatant = described;
        current = 0;
        Show();
    }

    public override void Show()
    {
        ShowPage(this, isControlable: null, hidesUnknown: true);
        // Makes the box close if the event is stopped.
        baseEvent?.AddGUIBox(box!);
    }

    public bool Tick(GUIBox origin) => origin == box && entryInfo.pageKeys.UsePageKeys(origin, PageCount, ChangeEntryPage);

    public void Closed(GUIBox origin)
    {
        if (origin != box)
            return;
        var waiting = baseEvent;
        waiting?.RemoveGUIBox(origin);
        (baseEvent, combatant, box) = (null, null, null);
        waiting?.StepFinished(next);
    }

    /// <summary>Called when the player presses the OK button. Turns to the next page.</summary>
    public void ChoiceSelected(int index, GUIBox origin)
    {
        if (origin == box)
            ChangeEntryPage(1);
    }

    public void Canceled(GUIBox origin)
    {
        origin.Audio.PlayCancel();
        if (GUIBox.IsActive(box))
            box!.InitOut();
    }
}
