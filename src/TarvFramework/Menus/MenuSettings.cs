using Halden;

namespace TarvFramework;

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
