using System;
using Halden;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

/// <summary>
/// The state of a menu screen. The screen is <see cref="Opened"/> only when all boxes of its parts have finished opening.
/// </summary>
public enum MenuStatus { Opening = 0, Opened = 1, Closing = 2, Closed = 3 }

/// <summary>A menu made of several parts, such as lists. All parts work with the combatant for whom the screen is open.</summary>
public class MenuScreen : BaseNamedData, IChoiceSimple, IEventStarter
{
    /// <summary>Whether the screen selects the last selected entry again when it opens, instead of the first entry.</summary>
    public bool rememberSelection;

    /// <summary>
    /// Whether the screen forgets the last selected entry when all menu screens have closed; used only
    /// if <see cref="rememberSelection"/> is true.
    /// </summary>
    public bool allClosedResetSelection;

    /// <summary>Whether the player can't walk or move the camera while the screen is open.</summary>
    public bool blockControl = true;

    /// <summary>Whether keys that start actions are blocked while the screen is open.</summary>
    public bool blockControlMaps = true;

    /// <summary>Whether the screen is always open alone. Other screens close when it opens, and it closes when another one opens.</summary>
    public bool singleScreen = true;

    /// <summary>Whether the key that opens the screen also closes it.</summary>
    public bool closeOn2nd = true;

    /// <summary>
    /// Whether the opening key first gives the screen the focus, and closes it only if it already has the
    /// focus. Used only if <see cref="closeOn2nd"/> is true.
    /// </summary>
    public bool close2ndFocused;

    /// <summary>Whether the screen closes when a box that doesn't belong to it takes the focus.</summary>
    public bool closeFocusLost;

    public bool pauseGame;

    /// <summary>Whether the play time stops counting while the screen is open; used only if <see cref="pauseGame"/> is true.</summary>
    public bool pauseTime;

    /// <summary>Whether animations and movements stop while the screen is open; used only if <see cref="pauseGame"/> is true.</summary>
    public bool freezePause;

    /// <summary>
    /// Whether time runs at the speed <see cref="timeScale"/> while the screen is open; used only if <see cref="pauseGame"/> is false.
    /// </summary>
    public bool setTimeScale;

    /// <summary>
    /// Whether <see cref="timeScale"/> changes only the speed of battles and events, instead of the whole game's
    /// speed. Used only if <see cref="setTimeScale"/> is true.
    /// </summary>
    public bool setTarvScale;

    /// <summary>
    /// How fast time runs while the screen is open: 1 is normal, 0 stops it. Used only if <see cref="setTimeScale"/> is true.
    /// </summary>
    public float timeScale = 1;
    public bool useKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;
    public bool useReq;

    /// <summary>
    /// The requirement for opening the screen with its key; used only if <see cref="useReq"/> is true. Events and the
    /// buttons of other menus open the screen even if it isn't met.
    /// </summary>
    [TarvEditorInfo(TarvDataType.Requirement)] public int reqID;
    public bool useCloseKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int closeKeyID;
    public GUIBoxAudioType closeAudioType = GUIBoxAudioType.Cancel;

    /// <summary>Whether the closing key leaves the menus, instead of going back to the screen that opened this one.</summary>
    public bool closeKeyNoReturn;

    /// <summary>
    /// Whether the closing key closes all open screens. Otherwise it closes only this one. Used only
    /// if <see cref="closeKeyNoReturn"/> is true.
    /// </summary>
    public bool closeKeyAll;

    /// <summary>Whether the screen opens for the first living group member if the combatant who should use it is dead.</summary>
    public bool aliveUser;

    /// <summary>
    /// Whether the screen opens for the first member of the battle group if the combatant who should use it doesn't belong to that group.
    /// </summary>
    public bool battleGroupUser;

    /// <summary>
    /// Whether the screen can open for a combatant whom the player doesn't control. If this is false, the screen opens for the
    /// leader of the player's group instead of such a combatant.
    /// </summary>
    public bool allowNonPlayer;

    /// <summary>
    /// Whether <see cref="prevKeyID"/> and <see cref="nextKeyID"/> switch the screen to another member of the combatant's group.
    /// </summary>
    public bool allowComChange;

    /// <summary>
    /// Whether the keys for changing the combatant skip group members who don't fight in battles. Used
    /// only if <see cref="allowComChange"/> is true.
    /// </summary>
    public bool changeOnlyBattle = true;
    [TarvEditorInfo(TarvDataType.InputKey)] public int prevKeyID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int nextKeyID;

    /// <summary>
    /// Whether keys move the focus from one part of the screen to the next; used only if <see cref="allowComChange"/> is false.
    /// </summary>
    public bool allowPartChange;
    [TarvEditorInfo(TarvDataType.InputKey)] public int prevPartKeyID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int nextPartKeyID;

    /// <summary>Whether the screen hides the general background pictures, which the menu settings put behind all screens.</summary>
    public bool noGeneralBG;
    public bool ownBG;
    public BackgroundImage[] background = [];
    public SoundClip? openClip;
    public SoundClip? closeClip;
    public float openVolume = 1;
    public float closeVolume = 1;
    public TarvGameEvent? openGameEvent;

    /// <summary>Whether the screen appears only when its opening event has ended.</summary>
    public bool openWaitForEvent;
    public TarvGameEvent? closeGameEvent;

    /// <summary>Whether the screen counts as closed only after its closing event has ended.</summary>
    public bool closeWaitForEvent;

    /// <summary>Whether the closing event starts after the screen has disappeared, instead of when it begins to close.</summary>
    public bool closeEventAfterFading = true;

    /// <summary>Whether the closing event is skipped if the screen closes so that something else can open, such as another screen.</summary>
    public bool eventOnlyWhenClosing;
    public bool ownMusic;

    /// <summary>The number under which the previous music is stored while the screen's own music plays.</summary>
    public int musicStoreID = 1;
    public PlayMusic? playMusic;
    public PlayMusicStored? playStored;

    /// <summary>
    /// Other screens that close when this one opens. Used only if <see cref="singleScreen"/> is
    /// false, since a single screen closes all others.
    /// </summary>
    [TarvEditorInfo(TarvDataType.MenuScreen, noAutoAdd = true)] public int[] closeScreensOpening = [];

    /// <summary>Other screens that also close when this one closes. Used only if <see cref="singleScreen"/> is false.</summary>
    [TarvEditorInfo(TarvDataType.MenuScreen, noAutoAdd = true)] public int[] closeScreensClosing = [];
    public BaseMenuPart[] part = [];

    public MenuScreen() => effects = new(this);

    public MenuScreen(string name) : this() => this.name = name;

    private readonly MenuScreenEffects effects;

    /// <summary>The screen, event or dialogue that has opened this screen. It is notified when the screen has closed.</summary>
    private IEventStarter? starter;

    /// <summary>The chosen button, if its action has to wait until the screen has closed. Null if no action is waiting.</summary>
    private MenuScreenItem? callOnClose;

    /// <summary>
    /// Whether this screen is closing others right now. If one of them tries to close this screen in return, nothing happens.
    /// </summary>
    private bool closesOthers;

    /// <summary>The event that must end before the screen continues to open or close; null if there is none.</summary>
    private GameEventTicker? awaited;

    /// <summary>The combatant for whom the screen is open. Kept after the screen has closed.</summary>
    public Combatant? Combatant
    {
        get;
        set
        {
            var old = field;
            field = value;
            if (Status == MenuStatus.Closed)
                return;
            foreach (var shown in part)
                shown.ChangeCombatant(old);
            ShowFirstDescription();
        }
    }

    public MenuStatus Status { get; private set; } = MenuStatus.Closed;

    /// <summary>
    /// Whether the screen and its boxes keep working while the game is paused. True if the screen has
    /// caused the pause, or was opened during a pause.
    /// </summary>
    public bool InPause { get; private set; }

    internal bool Ticks => !Tarv.Game.Paused || (Status == MenuStatus.Closed ? pauseGame : InPause);

    public bool RememberSelection => rememberSelection;

    public bool IsFocused() => Array.Exists(part, static part => part.IsFocused());

    public bool CheckRequirements() => !useReq || Tarv.Requirements.Get(reqID).Check();

    #region Opening

    /// <param name="starter">The screen, event or dialogue that opens this one. It is notified when the screen has closed.</param>
    public void Show(IEventStarter? starter)
    {
        if (Tarv.GUI.FocusBlocked)
            return;
        // A screen can open itself again. It then keeps its first starter, which still has to be notified when the screen closes.
        if (starter == this)
        {
            Show();
            return;
        }
        JoinCircle(starter as MenuScreen);
        // Another event may still be waiting for this screen to close. That event continues now, since it would otherwise wait forever.
        // It may call the same screen again at once, and then has to continue once more.
        while (this.starter != null && this.starter != starter)
            LeaveStarter();
        this.starter = starter;
        Show();
        // If the screen is still closed and isn't waiting for other screens to close, it couldn't open. The starter is
        // then notified immediately, or it would wait forever.
        if (Status != MenuStatus.Closed || Tarv.Menu.IsWaiting(this))
            return;
        this.starter = null;
        starter.Alive()?.EventEnded();
    }

    /// <summary>Keeps screens that have opened each other from returning to each other forever.</summary>
    private void JoinCircle(MenuScreen? caller)
    {
        while (caller != null && caller.starter != this)
            caller = caller.starter as MenuScreen;
        if (caller != null)
        {
            caller.starter = starter;
            starter = null;
        }
    }

    /// <summary>Opens the screen, or gives it the focus if it is open already.</summary>
    public void Show()
    {
        if (Tarv.GUI.FocusBlocked)
            return;
        if (Status == MenuStatus.Opened)
            _ = Array.Exists(part, static part => part.FocusFirst());
        if (Status != MenuStatus.Closed || !Tarv.Menu.CheckSingleScreen(this))
            return;
        // Chooses the user while the screen still counts as closed. Otherwise a new user would update
        // the screen's parts, which aren't shown yet.
        SettleUser();
        Status = MenuStatus.Opening;
        InPause = pauseGame || Tarv.Game.Paused;
        effects.Begin();
        Run(openGameEvent, openWaitForEvent, inPause: true, ShowParts);
    }

    private void SettleUser()
    {
        if (Combatant == null || !allowNonPlayer && !Combatant.IsPlayerControlled())
            Combatant = Tarv.Game.ActiveGroup.Leader;
        if (aliveUser && Combatant is { Dead: true } dead)
            Combatant = dead.Group.GetFirstAlive();
        if (battleGroupUser && Combatant is { } user && !user.Group.IsBattleMember(user) && user.Group.GetBattle() is [var first, ..])
            Combatant = first;
    }

    /// <summary>
    /// Starts an event, if there is one. Calls <paramref name="next"/> after the event if
    /// <paramref name="waits"/> is true, and immediately if it is false.
    /// </summary>
    private void Run(TarvGameEvent? asset, bool waits, bool inPause, Action next)
    {
        if (asset.IsAlive())
        {
            var ticker = Tarv.Core.RootObject!.Add<GameEventTicker>();
            awaited = waits ? ticker : null;
            ticker.StartEvent(asset, Combatant ?? Tarv.Game.ActiveGroup.Leader, null, inPause, () =>
            {
                // If the screen was closed during the event, it no longer waits for the event's end.
                if (awaited != ticker)
                    return;
                awaited = null;
                next();
            });
            if (waits)
                return;
        }
        next();
    }

    private void ShowParts()
    {
        // Otherwise the parts would be updated again in the next frame, and new entries would lose their marks before the player sees them.
        Tarv.Game.TellWhatIsNew();
        Combatant?.TellWhatIsNew();
        // The opening event, or whatever reacts to the news, may have closed the screen.
        if (Status != MenuStatus.Opening)
            return;
        effects.ShowBackgrounds();
        // Every part must know its screen before the first part opens. When a part opens, it shows the description of its selected entry
        // in the description parts, which may come later in the list.
        foreach (var shown in part)
            shown.Screen = this;
        foreach (var shown in part)
            shown.Show(this);
        ShowFirstDescription();
        Tarv.Menu.AddScreen(this);
    }

    /// <summary>Asks one menu part after the other to show the description of its selected entry, until one of them does.</summary>
    private void ShowFirstDescription() => _ = Array.Exists(part, static part => part.ShowFirstDescription());

    #endregion

    #region Closing

    public void Close()
    {
        if (Tarv.GUI.FocusBlocked || Status is MenuStatus.Closing or MenuStatus.Closed)
            return;
        CloseScreensClosing();
        MenuAudioClips.Play(closeClip, closeVolume);
        // The music that was playing before this screen opened resumes now, unless the next screen has its own music.
        effects.EndMusic(follows: callOnClose?.ResumeMusic == false || starter is MenuScreen { ownMusic: true, Status: MenuStatus.Closed },
            isSilent: starter is MenuScreen { ownMusic: true, Status: not MenuStatus.Closing });
        (Status, awaited) = (MenuStatus.Closing, null);
        // While menus are blocked, only the screens in the list of open screens are updated. A screen that
        // closes before it has appeared isn't in that list yet.
        Tarv.Menu.AddScreen(this);
        for (var i = part.Length - 1; i >= 0; i--)
            part[i].Close();
        effects.CloseBackgrounds();
        if (!closeEventAfterFading)
            RunCloseEvent(static () => { });
    }

    /// <summary>
    /// Closes the screen because the player has chosen a button. What the button does happens after the screen has closed.
    /// </summary>
    /// <param name="call">The button that the player has chosen.</param>
    public void Close(MenuScreenItem call)
    {
        callOnClose = call.OnlyCloses ? null : call;
        Close();
    }

    private void RunCloseEvent(Action next)
    {
        var isDue = !eventOnlyWhenClosing || callOnClose == null && !Tarv.Menu.CallMenuAfterClose;
        Run(isDue ? closeGameEvent : null, closeWaitForEvent, InPause || setTimeScale, next);
    }

    /// <summary>Closes the screen without animations.</summary>
    public void CloseImmediate()
    {
        Clear();
        if (Status == MenuStatus.Closed)
            return;
        CloseScreensClosing();
        CloseAtOnce();
        RunCloseEvent(Finish);
    }

    /// <summary>Closes the screen in an editor, where no game is running. There are no boxes to close and no events to wait for.</summary>
    public void EditorClose() => (Status, starter, callOnClose) = (MenuStatus.Closed, null, null);

    /// <summary>Called when a game ends. Closes the screen immediately, without notifying anybody or starting events.</summary>
    internal void End()
    {
        (starter, callOnClose) = (null, null);
        if (Status == MenuStatus.Closed)
            return;
        CloseAtOnce();
        Finish();
    }

    private void CloseAtOnce()
    {
        if (Status != MenuStatus.Closing)
            MenuAudioClips.Play(closeClip, closeVolume);
        effects.EndMusic(follows: false);
        (Status, awaited) = (MenuStatus.Closing, null);
        foreach (var shown in part)
            shown.CloseImmediate();
        effects.DropBackgrounds();
    }

    private void Finish()
    {
        Status = MenuStatus.Closed;
        Tarv.Menu.RemoveScreen(this);
        var (item, told) = (callOnClose, starter);
        callOnClose = null;
        if (item != null)
            item.Selected(this);
        else
        {
            starter = null;
            if (told is not MenuScreen || !told.IsAlive())
                Tarv.Menu.AllClosedSelectionReset();
            told.Alive()?.EventEnded();
        }
        // If the notified code has opened the screen again, the screen's effects, such as a pause, must stay.
        if (Status == MenuStatus.Closed)
            effects.GiveBack();
    }

    /// <summary>Forgets what has opened the screen, so that closing it doesn't lead back there.</summary>
    public void Clear()
    {
        LeaveStarter();
        callOnClose = null;
    }

    /// <summary>
    /// Forgets what has opened this screen. If that was an event or a dialogue, it can continue now. If it was another
    /// screen, that screen also forgets what has opened it.
    /// </summary>
    private void LeaveStarter()
    {
        var left = starter;
        starter = null;
        if (left is MenuScreen screen)
            screen.Clear();
        else
            left.Alive()?.EventEnded();
    }

    public void CloseScreensOpening() => CloseOthers(closeScreensOpening);

    public void CloseScreensClosing() => CloseOthers(closeScreensClosing);

    private void CloseOthers(int[] screens)
    {
        if (singleScreen)
            return;
        closesOthers = true;
        foreach (var id in screens)
            if (Tarv.MenuScreens.Get(id) is { closesOthers: false } other)
            {
                other.Clear();
                other.Close();
            }
        closesOthers = false;
    }

    #endregion

    #region Keys and updates

    public void Tick()
    {
        switch (Status)
        {
            case MenuStatus.Opening when !awaited.IsAlive() && Array.TrueForAll(part, static part => part.IsOpened):
                Status = MenuStatus.Opened;
                break;
            // While a dialogue holds the focus, the screen doesn't react to keys.
            case MenuStatus.Opened when !Tarv.GUI.FocusBlocked:
                TakeKeys();
                if (closeFocusLost && !IsFocused())
                    Close();
                break;
            // The next screen couldn't open while the player has to answer a question. So this
            // screen waits for the answer before it closes.
            case MenuStatus.Closing when Tarv.GUI.FocusBlocked && (callOnClose != null || starter is MenuScreen):
                break;
            case MenuStatus.Closing when !awaited.IsAlive() && Array.TrueForAll(part, static part => part.IsClosed) && effects.HasClosedBackgrounds:
                if (closeEventAfterFading)
                    RunCloseEvent(Finish);
                else
                    Finish();
                break;
            case MenuStatus.Closed when useKey && Tarv.InputKeys.IsPressed(keyID) && CheckRequirements():
                Combatant = Tarv.Game.ActiveGroup.Leader;
                Show();
                break;
        }
    }

    private void TakeKeys()
    {
        if (useCloseKey && Tarv.InputKeys.IsPressed(closeKeyID))
            CloseByKey();
        else if (useKey && Tarv.InputKeys.IsPressed(keyID) && CheckRequirements())
        {
            if (closeOn2nd && (!close2ndFocused || IsFocused()))
            {
                UseUpPress();
                Close();
            }
            else if (!MenuHandler.IsCancelling)
            {
                Tarv.InputKeys.Get(keyID).Received = false;
                Show();
            }
        }
        else if (allowComChange && Way(prevKeyID, nextKeyID) is not 0 and var step)
            Combatant = StepUser(step);
        else if (!allowComChange && allowPartChange && Way(prevPartKeyID, nextPartKeyID) is not 0 and var change)
            ChangeActivePart(change);
    }

    private void CloseByKey()
    {
        UseUpPress();
        Tarv.MenuSettings.audio.Play(closeAudioType);
        if (closeKeyNoReturn && closeKeyAll)
        {
            Tarv.Menu.CloseAll(true);
            return;
        }
        if (closeKeyNoReturn)
            Clear();
        Close();
    }

    /// <summary>
    /// Marks the press as used, so that nothing else reacts to it, not even a menu that has another input key for the same button. Keys that
    /// are held for walking keep working.
    /// </summary>
    internal static void UseUpPress() => Tarv.InputKeys.ResetInputAxes(resetHaldenInputs: false);

    private static int Way(int previous, int next) => Tarv.InputKeys.IsPressed(previous) ? -1 : Tarv.InputKeys.IsPressed(next) ? 1 : 0;

    private Combatant? StepUser(int step) =>
        (Combatant ?? Tarv.Game.ActiveGroup.Leader) is { } user ? user.Group.GetOffset(user, step, changeOnlyBattle) : null;

    public void ChangeActivePart(int change)
    {
        var active = Array.FindIndex(part, static part => part.IsFocused());
        for (var i = 1; active >= 0 && i < part.Length; i++)
            if (part[((active + i * change) % part.Length + part.Length) % part.Length] is { Controlable: true } next)
            {
                next.FocusFirst();
                return;
            }
    }

    #endregion

    /// <summary>Shows the description of the selected entry in the screen's description parts.</summary>
    public void ShowDescription(string description, string name, IContentSimple? content)
    {
        if (Status == MenuStatus.Closing)
            return;
        foreach (var shown in part)
            (shown as DescriptionMenuPart)?.Show(description, name, content);
    }

    /// <summary>Lets the player choose the combatant for whom the menu button <paramref name="item"/> then opens its own screen.</summary>
    /// <returns>False if no part of this screen offers that choice.</returns>
    public bool CombatantPartSelection(MenuScreenItem item, BaseMenuPart origin) =>
        Array.Exists(part, shown => shown is CombatantMenuPart users && users.StartCombatantSelection(item, origin));

    public void AllClosedResetSelections()
    {
        if (!rememberSelection || !allClosedResetSelection)
            return;
        foreach (var shown in part)
            shown.ResetSelection();
    }

    /// <summary>Called when something that this screen had opened has closed, for example a dialogue. Shows this screen again.</summary>
    public void EventEnded() => Show();

    public WorldObject? StarterObject => null;
}

public class MenuScreensSettings(TarvProjectAsset project) : ListSettings<MenuScreen>(project, [new("Default Screen")])
{
    public override string FILENAME => "menuScreens";
    public override TarvDataType DataType => TarvDataType.MenuScreen;
}
