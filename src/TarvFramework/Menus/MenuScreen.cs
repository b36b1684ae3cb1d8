using System;
using Halden;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

public enum MenuStatus { Opening = 0, Opened = 1, Closing = 2, Closed = 3 }

/// <summary>A menu made of parts, which all show and act for one combatant.</summary>
public class MenuScreen : BaseIndexData, IChoiceSimple, IEventStarter
{
    public string name = "";
    public bool rememberSelection;

    /// <summary>Remembered selections last until all screens have closed.</summary>
    public bool allClosedResetSelection;
    public bool blockControl = true;
    public bool blockControlMaps = true;

    /// <summary>Opening it closes all other screens first.</summary>
    public bool singleScreen = true;

    /// <summary>The call key closes the open screen.</summary>
    public bool closeOn2nd = true;

    /// <summary>Only while it has the focus; else the key focuses it.</summary>
    public bool close2ndFocused;
    public bool closeFocusLost;
    public bool pauseGame;

    /// <summary>The play time too.</summary>
    public bool pauseTime;

    /// <summary>Animations and movements stop.</summary>
    public bool freezePause;
    public bool setTimeScale;

    /// <summary>The framework's own scale; else the engine's.</summary>
    public bool setTarvScale;
    public float timeScale = 1;
    public bool useKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;
    public bool useReq;
    [TarvEditorInfo(TarvDataType.Requirement)] public int reqID;
    public bool useCloseKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int closeKeyID;
    public GUIBoxAudioType closeAudioType = GUIBoxAudioType.Cancel;

    /// <summary>Not to the screen or event that opened this one.</summary>
    public bool closeKeyNoReturn;
    public bool closeKeyAll;

    // Who replaces a user that doesn't fit when the screen opens.
    public bool aliveUser;
    public bool battleGroupUser;
    public bool allowNonPlayer;
    public bool allowComChange;
    public bool changeOnlyBattle = true;
    [TarvEditorInfo(TarvDataType.InputKey)] public int prevKeyID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int nextKeyID;

    /// <summary>Only without <see cref="allowComChange"/>.</summary>
    public bool allowPartChange;
    [TarvEditorInfo(TarvDataType.InputKey)] public int prevPartKeyID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int nextPartKeyID;
    public bool noGeneralBG;
    public bool ownBG;
    public BackgroundImage[] background = [];
    public SoundClip? openClip;
    public SoundClip? closeClip;
    public float openVolume = 1;
    public float closeVolume = 1;
    public TarvGameEvent? openGameEvent;
    public bool openWaitForEvent;
    public TarvGameEvent? closeGameEvent;
    public bool closeWaitForEvent;

    /// <summary>When the parts have closed; else when closing begins.</summary>
    public bool closeEventAfterFading = true;

    /// <summary>Not when another screen is called.</summary>
    public bool eventOnlyWhenClosing;
    public bool ownMusic;

    /// <summary>Under which the music before is kept.</summary>
    public int musicStoreID = 1;
    public PlayMusic? playMusic;
    public PlayMusicStored? playStored;
    [TarvEditorInfo(TarvDataType.MenuScreen, noAutoAdd = true)] public int[] closeScreensOpening = [];
    [TarvEditorInfo(TarvDataType.MenuScreen, noAutoAdd = true)] public int[] closeScreensClosing = [];
    public BaseMenuPart[] part = [];

    public MenuScreen() { }

    public MenuScreen(string name) => this.name = name;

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
            _ = Array.Exists(part, static part => part.ShowFirstDescription());
        }
    }

    public MenuStatus Status { get; private set; } = MenuStatus.Closed;

    public bool RememberSelection => rememberSelection;

    /// <param name="starter">Told when the screen has closed.</param>
    public void Show(IEventStarter? starter) => throw new NotImplementedException();

    /// <summary>Opens the screen, or focuses it when it is open.</summary>
    public void Show() => throw new NotImplementedException();

    public void Close() => throw new NotImplementedException();

    /// <param name="call">Carried out when the screen has closed.</param>
    public void Close(MenuScreenItem call) => throw new NotImplementedException();

    /// <summary>Without animations.</summary>
    public void CloseImmediate() => throw new NotImplementedException();

    /// <summary>Forgets where the screen was called from, so that it returns to nobody.</summary>
    public void Clear() => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public bool IsFocused() => Array.Exists(part, static part => part.IsFocused());

    public bool CheckRequirements() => throw new NotImplementedException();

    /// <summary>Hands what is selected to the screen's description parts.</summary>
    public void ShowDescription(string desc, string name, IContentSimple? content) => throw new NotImplementedException();

    /// <returns>A combatant part runs the choice of the item's user.</returns>
    public bool CombatantPartSelection(MenuScreenItem item, BaseMenuPart origin) => throw new NotImplementedException();

    public void ChangeActivePart(int change) => throw new NotImplementedException();

    public void AllClosedResetSelections() => throw new NotImplementedException();

    public void CloseScreensOpening() => throw new NotImplementedException();

    public void CloseScreensClosing() => throw new NotImplementedException();

    public void EventEnded() => throw new NotImplementedException();

    public void DontDestroy() { }

    public void OnSceneLoaded() { }

    public WorldObject? StarterObject => null;

    public void EditorClose() => throw new NotImplementedException();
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
