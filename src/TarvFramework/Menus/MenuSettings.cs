using System;
using Halden;

namespace TarvFramework;

public class MenuControls : BaseData
{
    [TarvEditorInfo(TarvDataType.InputKey)] public int acceptKeyID = 3;
    [TarvEditorInfo(TarvDataType.InputKey)] public int cancelKeyID = 4;
    [TarvEditorInfo(TarvDataType.InputKey)] public int verticalAxisID = 2;
    [TarvEditorInfo(TarvDataType.InputKey)] public int horizontalAxisID = 1;
    public bool useScrollAxis;
    public bool scrollAxisUnfocused;
    [TarvEditorInfo(TarvDataType.InputKey)] public int scrollAxisID;
}

public class MenuHandler
{
    private static readonly PerWorld<MenuHandler> instance = new();

    // Registered first, since what it sets up already asks for it.
    private MenuHandler() => instance.Value = this;

    public static MenuHandler Instance => instance.Value ?? new MenuHandler();

    public MenuScreen[] calledScreens = []; // TODO starts as: the open screens in the order in which they finished their opening
    public MenuScreen? callAfterClose;
    public int openSaveMenus;
    public ShopScreen[] calledShops = []; // TODO starts as: the open shops

    public void Tick() => throw new NotImplementedException();

    public void AddScreen(MenuScreen menuScreen) => throw new NotImplementedException();

    public void RemoveScreen(MenuScreen menuScreen) => throw new NotImplementedException();

    public bool CheckSingleScreen(MenuScreen screen) => throw new NotImplementedException();

    public bool AnyMenu => throw new NotImplementedException();

    public void CloseAll(bool clear) => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public void AllClosedSelectionReset() => throw new NotImplementedException();

    public void AddShop(ShopScreen shopScreen) => throw new NotImplementedException();

    public void RemoveShop(ShopScreen shopScreen) => throw new NotImplementedException();

    public bool AnyShop => throw new NotImplementedException();

    public void CloseShop(int shopID) => throw new NotImplementedException();

    public void ShowGeneralMenuBG() => throw new NotImplementedException();

    public void CloseGeneralMenuBG() => throw new NotImplementedException();

    public void ShowGeneralShopBG() => throw new NotImplementedException();

    public void CloseGeneralShopBG() => throw new NotImplementedException();

    public void ShowGeneralSaveBG() => throw new NotImplementedException();

    public void CloseGeneralSaveBG() => throw new NotImplementedException();

    public void ChangeUser(Combatant user, bool menus, bool shops) => throw new NotImplementedException();

    public bool IsMenuUser(Combatant combatant) => throw new NotImplementedException();
}

public enum GUIBoxAudioType
{
    None = 0, Cursor = 1, Accept = 2, Cancel = 3, Fail = 4, AbilityLevel = 5, ChangeUser = 6, ValueInput = 7,
}

public class MenuAudioClips : BaseData
{
    public SoundClip? cursorMoveAudio;
    public float cursorMoveVolume = 1;
    public SoundClip? acceptAudio;
    public float acceptVolume = 1;
    public SoundClip? cancelAudio;
    public float cancelVolume = 1;
    public SoundClip? failAudio;
    public float failVolume = 1;
    public SoundClip? abilityLevelAudio;
    public float abilityLevelVolume = 1;
    public SoundClip? userChangeAudio;
    public float useChangeVolume = 1;
    public SoundClip? valueInputAudio;
    public float valueInputVolume = 1;

    /// <summary>Seconds.</summary>
    public float valueInputInterval = 0.5f;

    public void PlayCursorMove() => throw new NotImplementedException();

    public void PlayAccept() => throw new NotImplementedException();

    public void PlayCancel() => throw new NotImplementedException();

    public void PlayFail() => throw new NotImplementedException();

    public void PlayAbilityLevel() => throw new NotImplementedException();

    public void PlayUserChange() => throw new NotImplementedException();

    public void PlayValueInput() => throw new NotImplementedException();

    public void Play(GUIBoxAudioType gUIBoxAudioType) => throw new NotImplementedException();
}

public enum GUISystemType { LegacyGUI = 0, NewUI = 1 }

public class MenuSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public override string FILENAME => "menuSettings";

    public GUISystemType guiSystemType;
    public NewUISettings newUI = new(); // TODO starts as: drag threshold 5 pixels, layer 0, no pixel-perfect, no screen-space camera, plane distance 0.1, near-plane offset 1, use the main camera with fallback

    /// <summary>Pixels.</summary>
    public float scrollSpeed = 3;
    public bool choiceMouseOver;
    public bool choiceMouseOverUnlocked = true;
    public bool choiceMouseOverUnfocused;
    public bool choiceMouseOverDrag = true;
    public Material? defaultMaskMaterial;
    public IconSizeSetting defaultIconSize = new(); // TODO starts as: the image's own size
    public TooltipSettings? tooltip;
    public PreviewSettings? preview;
    public Layers dropLayerMask = Layers.All;
    public float dropRayDistance = 100;
    public bool dragSetSelection;
    public bool dropSetSelection;
    public bool showDrag = true;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int dragBoxID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int dragCancelKeyID;
    public ContentLayout dragContentLayout = new();
    public CursorSettings? cursorSettings;
    public GUIBoxSkins? skins;
    public MenuAudioClips audio = new(); // TODO starts as: see above
    public InactiveColor? inactive;
    public GUIBoxButtons? okCancel;
    public PortraitPosition? portraitPosition;
    public HeaderSettings? headerSettings;
    public ChoiceIconSettings? choiceIcon;

    /// <summary>Seconds.</summary>
    public float hudSETime = 2;

    /// <summary>Seconds.</summary>
    public float hudCheckTime = 1;
    public Layers hudMask = Layers.All;
    public float hudDistance = 100;
    public bool useTurnFlash;
    public FadeColorSettings? hudTurnFlash;
    public BackgroundImage[] defaultMenuBG = [];
    public BackgroundImage[] generalMenuBG = [];
    public BackgroundImage[] defaultShopBG = [];
    public BackgroundImage[] generalShopBG = [];
    public BackgroundImage[] defaultSaveBG = [];
    public BackgroundImage[] generalSaveBG = [];
    public DefaultButtonSettings? defaultButtons;
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int comUserID;
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int comAbilityID;
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int comItemID;
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int comEquipID;
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int comGiveID;
    public QuantityDefault quantityRemove = new();
    public QuantityDefault quantityDrop = new();
    public QuantityDefault quantityGive = new();
    public QuantityDefault quantityBuy = new();
    public QuantityDefault quantitySell = new();
    public PrefabViewSettings? prefabView;
}
