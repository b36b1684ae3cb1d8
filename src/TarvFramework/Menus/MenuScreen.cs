using System;
using Halden;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

public enum MenuStatus { Opening = 0, Opened = 1, Closing = 2, Closed = 3 }

public class MenuScreen : BaseIndexData, IChoiceSimple
{
    public string name = "";
    public bool rememberSelection;
    public bool allClosedResetSelection;
    public bool blockControl = true;
    public bool blockControlMaps = true;
    public bool singleScreen = true;
    public bool closeOn2nd = true;
    public bool close2ndFocused;
    public bool closeFocusLost;
    public bool pauseGame;
    public bool pauseTime;
    public bool freezePause;
    public bool setTimeScale;
    public bool setTarvScale;
    public float timeScale = 1;
    public bool useKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;
    public bool useReq;
    [TarvEditorInfo(TarvDataType.Requirement)] public int reqID;
    public bool useCloseKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int closeKeyID;
    public GUIBoxAudioType closeAudioType = GUIBoxAudioType.Cancel;
    public bool closeKeyNoReturn;
    public bool closeKeyAll;
    public bool aliveUser;
    public bool battleGroupUser;
    public bool allowNonPlayer;
    public bool allowComChange;
    public bool changeOnlyBattle = true;
    [TarvEditorInfo(TarvDataType.InputKey)] public int prevKeyID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int nextKeyID;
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
    public bool closeEventAfterFading = true;
    public bool eventOnlyWhenClosing;
    public bool ownMusic;
    public int musicStoreID = 1;
    public PlayMusic? playMusic;
    public PlayMusicStored? playStored;
    public int[] closeScreensOpening = [];
    public int[] closeScreensClosing = [];
    public BaseMenuPart[] part = [];

    public MenuScreen() { }

    public MenuScreen(string name) => this.name = name;

    public void Show(IEventStarter starter) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public void Close() => throw new NotImplementedException();

    public void CloseImmediate() => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public Combatant Combatant { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public bool Status => throw new NotImplementedException();

    public bool RememberSelection => throw new NotImplementedException();

    public bool IsFocused() => throw new NotImplementedException();

    public bool CheckRequirements() => throw new NotImplementedException();

    public void ShowDescription(string desc, string name, IContentSimple content) => throw new NotImplementedException();

    public bool CombatantPartSelection(MenuScreenItem item, BaseMenuPart origin) => throw new NotImplementedException();

    public void ChangeActivePart(int change) => throw new NotImplementedException();

    public void AllClosedResetSelections() => throw new NotImplementedException();

    public void CloseScreensOpening() => throw new NotImplementedException();

    public void CloseScreensClosing() => throw new NotImplementedException();

    public void EditorClose() => throw new NotImplementedException();
}

public enum MenuItemType { MenuScreen = 0, Save = 1, Load = 2, ExitGame = 3, GlobalEvent = 4, Close = 5 }

public class MenuScreenItem : BaseData
{
    public MenuItemType type;
    [TarvEditorInfo(TarvDataType.MenuScreen)] public int screenID;
    public bool selectCom;
    public bool useCombatantPart;
    public bool ownSelection;
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int selectionID;
    [TarvEditorInfo(TarvDataType.GlobalEvent)] public int eventID;
    public bool closeScreen;
    public bool closeAfterSave;
    public bool useReq;
    [TarvEditorInfo(TarvDataType.Requirement)] public int reqID;
    public bool reqHide;
    public LanguageInfoButton? button;
}

public enum GroupMenuAction { Change = 0, Remove = 1, Screen = 2, Back = 3, Cancel = 4 }

public class MenuScreensSettings(TarvProjectAsset project) : ListSettings<MenuScreen>(project)
{
    public MenuScreen[] data = [new("Default Screen")];

    public override string FILENAME => "menuScreens";
    public override TarvDataType DataType => TarvDataType.MenuScreen;
    protected override ref MenuScreen[] Entries => ref data;

    protected override MenuScreen NewEntry() => new("New");

    protected override string NameOf(MenuScreen entry) => entry.name;
}
