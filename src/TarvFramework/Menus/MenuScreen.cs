using System;
using Halden;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

/// <summary>A screen counts as open once all boxes of its parts stand.</summary>
public enum MenuStatus { Opening = 0, Opened = 1, Closing = 2, Closed = 3 }

/// <summary>A menu made of parts, which all show and act for one combatant.</summary>
public class MenuScreen : BaseIndexData, IChoiceSimple, IEventStarter
{
    public string name = "";

    /// <summary>The screen opens with the entry selected that was selected last; otherwise with the first.</summary>
    public bool rememberSelection;

    /// <summary>
    /// When all menu screens have closed, the screen forgets which entry was selected last; only with
    /// <see cref="rememberSelection"/>.
    /// </summary>
    public bool allClosedResetSelection;

    /// <summary>While the screen is open the player can neither walk nor move the camera.</summary>
    public bool blockControl = true;

    /// <summary>While the screen is open, keys that start actions do nothing.</summary>
    public bool blockControlMaps = true;

    /// <summary>When this screen opens, all others close.</summary>
    public bool singleScreen = true;

    /// <summary>The key that opens the screen also closes it.</summary>
    public bool closeOn2nd = true;

    /// <summary>
    /// The key that opens the screen closes it only while it has the focus; otherwise the key gives it the focus. Only with
    /// <see cref="closeOn2nd"/>.
    /// </summary>
    public bool close2ndFocused;

    /// <summary>The screen closes when a box of something else takes the focus.</summary>
    public bool closeFocusLost;

    /// <summary>The game stands still while the screen is open.</summary>
    public bool pauseGame;

    /// <summary>The play time stands still, too; only with <see cref="pauseGame"/>.</summary>
    public bool pauseTime;

    /// <summary>Animations and movements stand still, too; only with <see cref="pauseGame"/>.</summary>
    public bool freezePause;

    /// <summary>While the screen is open, time runs at another speed: <see cref="timeScale"/>. Only without <see cref="pauseGame"/>.</summary>
    public bool setTimeScale;

    /// <summary>Whether to change only the speed of battles and events, not of everything; only with <see cref="setTimeScale"/>.</summary>
    public bool setTarvScale;

    /// <summary>How fast time runs while the screen is open: 1 is the usual speed, 0 stands still. Only with <see cref="setTimeScale"/>.</summary>
    public float timeScale = 1;
    public bool useKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;
    public bool useReq;

    /// <summary>What must hold for the key to open the screen; only with <see cref="useReq"/>. Buttons and events don't ask for it.</summary>
    [TarvEditorInfo(TarvDataType.Requirement)] public int reqID;
    public bool useCloseKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int closeKeyID;
    public GUIBoxAudioType closeAudioType = GUIBoxAudioType.Cancel;

    /// <summary>The closing key doesn't lead back to the screen or event that opened this one.</summary>
    public bool closeKeyNoReturn;

    /// <summary>The closing key closes all open screens; only with <see cref="closeKeyNoReturn"/>.</summary>
    public bool closeKeyAll;

    // Who replaces a user that doesn't fit when the screen opens.
    /// <summary>Where the screen would open for a dead combatant, it opens for the first who lives in his group.</summary>
    public bool aliveUser;

    /// <summary>Where the screen would open for a member who doesn't fight, it opens for the first who does.</summary>
    public bool battleGroupUser;

    /// <summary>The screen can also open for combatants who don't belong to the player's group.</summary>
    public bool allowNonPlayer;

    /// <summary>Keys lead to the same screen of the next combatant.</summary>
    public bool allowComChange;

    /// <summary>The keys for another combatant lead only to members who fight; otherwise to all. Only with <see cref="allowComChange"/>.</summary>
    public bool changeOnlyBattle = true;
    [TarvEditorInfo(TarvDataType.InputKey)] public int prevKeyID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int nextKeyID;

    /// <summary>Keys lead from one part of the screen to the next; only without <see cref="allowComChange"/>.</summary>
    public bool allowPartChange;
    [TarvEditorInfo(TarvDataType.InputKey)] public int prevPartKeyID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int nextPartKeyID;

    /// <summary>The pictures that the menu settings put behind all screens are missing here.</summary>
    public bool noGeneralBG;
    public bool ownBG;
    public BackgroundImage[] background = [];
    public SoundClip? openClip;
    public SoundClip? closeClip;
    public float openVolume = 1;
    public float closeVolume = 1;
    public TarvGameEvent? openGameEvent;

    /// <summary>The screen appears when its opening event has ended; otherwise at once.</summary>
    public bool openWaitForEvent;
    public TarvGameEvent? closeGameEvent;

    /// <summary>The screen counts as closed only when its closing event has ended.</summary>
    public bool closeWaitForEvent;

    /// <summary>The closing event starts when the screen has disappeared; otherwise when it begins to.</summary>
    public bool closeEventAfterFading = true;

    /// <summary>The closing event doesn't start when the screen makes way for another one.</summary>
    public bool eventOnlyWhenClosing;
    public bool ownMusic;

    /// <summary>The number under which the music is kept that played before, so that it can go on afterwards.</summary>
    public int musicStoreID = 1;
    public PlayMusic? playMusic;
    public PlayMusicStored? playStored;

    /// <summary>Other screens that close when this one opens; only without <see cref="singleScreen"/>, which closes all.</summary>
    [TarvEditorInfo(TarvDataType.MenuScreen, noAutoAdd = true)] public int[] closeScreensOpening = [];

    /// <summary>Other screens that close together with this one; only without <see cref="singleScreen"/>.</summary>
    [TarvEditorInfo(TarvDataType.MenuScreen, noAutoAdd = true)] public int[] closeScreensClosing = [];
    public BaseMenuPart[] part = [];

    public MenuScreen() => effects = new(this);

    public MenuScreen(string name) : this() => this.name = name;

    private readonly MenuScreenEffects effects;

    /// <summary>Told when the screen has closed.</summary>
    private IEventStarter? starter;

    /// <summary>Carried out when the screen has closed.</summary>
    private MenuScreenItem? callOnClose;

    /// <summary>Screens that close each other come back to the first one, which has its own way to go.</summary>
    private bool closesOthers;

    /// <summary>The event that holds up the opening or closing.</summary>
    private GameEventTicker? awaited;

    /// <summary>Whom all parts show and act for; kept when the screen has closed.</summary>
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

    /// <summary>The screen and its boxes go on while the game is paused: it does so itself, or lies over what does.</summary>
    public bool InPause { get; private set; }

    internal bool Ticks => !Tarv.Game.Paused || (Status == MenuStatus.Closed ? pauseGame : InPause);

    public bool RememberSelection => rememberSelection;

    public bool IsFocused() => Array.Exists(part, static part => part.IsFocused());

    public bool CheckRequirements() => !useReq || Tarv.Requirements.Get(reqID).Check();

    #region Opening

    /// <param name="starter">Told when the screen has closed.</param>
    public void Show(IEventStarter? starter)
    {
        if (Tarv.GUI.FocusBlocked)
            return;
        // A screen that calls itself leads back to whoever has called it first.
        if (starter == this)
        {
            Show();
            return;
        }
        JoinCircle(starter as MenuScreen);
        // Who called the screen before would wait for ever.
        if (this.starter != starter)
            LeaveStarter();
        this.starter = starter;
        Show();
        // Another screen waits for its turn already, so this one will not come.
        if (Status != MenuStatus.Closed || Tarv.Menu.IsWaiting(this))
            return;
        this.starter = null;
        starter.Alive()?.EventEnded();
    }

    /// <summary>Screens that call each other lead back one by one, and at the end to whoever has called the first of them.</summary>
    private void JoinCircle(MenuScreen? caller)
    {
        while (caller != null && caller.starter != this)
            caller = caller.starter as MenuScreen;
        if (caller != null)
            (caller.starter, starter) = (starter, null);
    }

    /// <summary>Opens the screen, or focuses it when it is open.</summary>
    public void Show()
    {
        if (Tarv.GUI.FocusBlocked)
            return;
        if (Status == MenuStatus.Opened)
            _ = Array.Exists(part, static part => part.FocusFirst());
        if (Status != MenuStatus.Closed || !Tarv.Menu.CheckSingleScreen(this))
            return;
        // While the screen still counts as closed: its parts would follow a new user before they are shown.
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

    /// <summary>Goes on at once, or after the event.</summary>
    private void Run(TarvGameEvent? asset, bool waits, bool inPause, Action next)
    {
        if (asset.IsAlive())
        {
            var ticker = Tarv.Core.RootObject!.Add<GameEventTicker>();
            awaited = waits ? ticker : null;
            ticker.StartEvent(asset, Combatant ?? Tarv.Game.ActiveGroup.Leader, null, inPause, () =>
            {
                // The screen may have been closed meanwhile.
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
        // Its own event may have closed it.
        if (Status != MenuStatus.Opening)
            return;
        effects.ShowBackgrounds();
        // All of them first: as soon as one opens, another describes what is selected there.
        foreach (var shown in part)
            shown.Screen = this;
        foreach (var shown in part)
            shown.Show(this);
        ShowFirstDescription();
        Tarv.Menu.AddScreen(this);
    }

    /// <summary>Of the first part that has something to describe.</summary>
    private void ShowFirstDescription() => _ = Array.Exists(part, static part => part.ShowFirstDescription());

    #endregion

    #region Closing

    public void Close()
    {
        if (Tarv.GUI.FocusBlocked || Status is MenuStatus.Closing or MenuStatus.Closed)
            return;
        CloseScreensClosing();
        MenuAudioClips.Play(closeClip, closeVolume);
        // The music of the screen to which this one returns goes on.
        effects.EndMusic(follows: callOnClose?.ResumeMusic == false || starter is MenuScreen { ownMusic: true });
        (Status, awaited) = (MenuStatus.Closing, null);
        // Before it has appeared it is in no list, and in its own pause nobody would see to its end.
        Tarv.Menu.AddScreen(this);
        for (var i = part.Length - 1; i >= 0; i--)
            part[i].Close();
        effects.CloseBackgrounds();
        if (!closeEventAfterFading)
            RunCloseEvent(static () => { });
    }

    /// <param name="call">Carried out when the screen has closed.</param>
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

    /// <summary>Without animations.</summary>
    public void CloseImmediate()
    {
        Clear();
        if (Status == MenuStatus.Closed)
            return;
        CloseScreensClosing();
        CloseAtOnce();
        RunCloseEvent(Finish);
    }

    /// <summary>Outside play nothing was shown, and nothing waits.</summary>
    public void EditorClose() => (Status, starter, callOnClose) = (MenuStatus.Closed, null, null);

    /// <summary>The game that opened the screen is over: nobody hears of it, and no event begins.</summary>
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
        // Whoever was told may have called the screen again, which then keeps what it holds.
        if (Status == MenuStatus.Closed)
            effects.GiveBack();
    }

    /// <summary>Forgets where the screen was called from, so that it returns to nobody.</summary>
    public void Clear()
    {
        LeaveStarter();
        callOnClose = null;
    }

    /// <summary>An event goes on now; a screen forgets its own starter too.</summary>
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

    #region In each frame

    public void Tick()
    {
        switch (Status)
        {
            case MenuStatus.Opening when !awaited.IsAlive() && Array.TrueForAll(part, static part => part.IsOpened):
                Status = MenuStatus.Opened;
                break;
            // A dialogue that holds the focus has the keys for itself.
            case MenuStatus.Opened when !Tarv.GUI.FocusBlocked:
                TakeKeys();
                if (closeFocusLost && !IsFocused())
                    Close();
                break;
            // What opens next can't do so while a question holds the focus, and nobody would call it again.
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
            // Taken, so that no other screen with this key answers to the same press.
            Tarv.InputKeys.Get(keyID).Received = false;
            if (closeOn2nd && (!close2ndFocused || IsFocused()))
                Close();
            else
                Show();
        }
        else if (allowComChange && Way(prevKeyID, nextKeyID) is not 0 and var step)
            Combatant = StepUser(step);
        else if (!allowComChange && allowPartChange && Way(prevPartKeyID, nextPartKeyID) is not 0 and var change)
            ChangeActivePart(change);
    }

    private void CloseByKey()
    {
        Tarv.InputKeys.Get(closeKeyID).Received = false;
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

    /// <summary>Hands what is selected to the screen's description parts.</summary>
    public void ShowDescription(string description, string name, IContentSimple? content)
    {
        if (Status == MenuStatus.Closing)
            return;
        foreach (var shown in part)
            (shown as DescriptionMenuPart)?.Show(description, name, content);
    }

    /// <returns>A combatant part runs the choice of the item's user.</returns>
    public bool CombatantPartSelection(MenuScreenItem item, BaseMenuPart origin) =>
        Array.Exists(part, shown => shown is CombatantMenuPart users && users.StartCombatantSelection(item, origin));

    public void AllClosedResetSelections()
    {
        if (!rememberSelection || !allClosedResetSelection)
            return;
        foreach (var shown in part)
            shown.ResetSelection();
    }

    /// <summary>A screen that this one called has closed.</summary>
    public void EventEnded() => Show();

    public WorldObject? StarterObject => null;
}

public class MenuScreensSettings(TarvProjectAsset project) : ListSettings<MenuScreen>(project)
{
    public MenuScreen[] data = [new("Default Screen")];

    public override string FILENAME => "menuScreens";
    public override TarvDataType DataType => TarvDataType.MenuScreen;
    protected override ref MenuScreen[] Entries => ref data;

    protected override MenuScreen NewEntry() => new("New");

    protected override string NameOf(MenuScreen entry) => entry.name;
}
