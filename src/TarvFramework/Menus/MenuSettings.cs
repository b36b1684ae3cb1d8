using Halden;

namespace TarvFramework;

/// <summary>The immediate GUI, or a canvas. Stored by number.</summary>
public enum GUISystemType { LegacyGUI = 0, NewUI = 1 }

/// <summary>What all boxes, menus and displays share.</summary>
public class MenuSettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>All boxes are drawn either anew in each frame, or as objects of a canvas.</summary>
    public GUISystemType guiSystemType;
    public NewUISettings newUI = new();

    /// <summary>Pixels for each step of a key.</summary>
    public float scrollSpeed = 3;

    // When hovering selects a choice.
    /// <summary>In the box that has the focus.</summary>
    public bool choiceMouseOver;

    /// <summary>Not while the pointer is locked, as where the mouse turns the camera.</summary>
    public bool choiceMouseOverUnlocked = true;
    public bool choiceMouseOverUnfocused;
    public bool choiceMouseOverDrag = true;
    public Material? defaultMaskMaterial;
    public IconSizeSetting defaultIconSize = new();
    public TooltipSettings tooltip = new();
    public PreviewSettings preview = new();

    /// <summary>What a thing dropped into the scene can hit.</summary>
    public Layers dropLayerMask = Layers.All;

    /// <summary>From the camera.</summary>
    public float dropRayDistance = 100;

    // What is dragged, or dropped on, becomes the selection.
    public bool dragSetSelection;
    public bool dropSetSelection;
    public bool showDrag = true;

    /// <summary>Shows what is dragged.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int dragBoxID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int dragCancelKeyID;
    public ContentLayout dragContentLayout = new();
    public CursorSettings cursorSettings = new();
    public GUIBoxSkins skins = new();
    public MenuAudioClips audio = new();
    public InactiveColor inactive = new();
    public GUIBoxButtons okCancel = new();
    public PortraitPosition portraitPosition = new();
    public HeaderSettings headerSettings = new();
    public ChoiceIconSettings choiceIcon = new();

    /// <summary>Seconds for each status effect, where a display shows them in turn.</summary>
    public float hudSETime = 2;

    /// <summary>Seconds between checks which combatants have a display.</summary>
    public float hudCheckTime = 1;

    /// <summary>What the cursor can find.</summary>
    public Layers hudMask = Layers.All;

    /// <summary>From the camera.</summary>
    public float hudDistance = 100;

    /// <summary>A combatant's display flashes when its turn starts.</summary>
    public bool useTurnFlash;

    /// <summary>The display's colour; only with <see cref="useTurnFlash"/>.</summary>
    public FadeColorSettings? hudTurnFlash;

    // Default backgrounds stand behind a screen without own ones, general ones behind all screens.
    public BackgroundImage[] defaultMenuBG = [];
    public BackgroundImage[] generalMenuBG = [];
    public BackgroundImage[] defaultShopBG = [];
    public BackgroundImage[] generalShopBG = [];
    public BackgroundImage[] defaultSaveBG = [];
    public BackgroundImage[] generalSaveBG = [];
    public DefaultButtonSettings defaultButtons = new();

    // The dialogues in which a combatant is chosen, for whatever doesn't name its own.
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int comUserID;
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int comAbilityID;
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int comItemID;
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int comEquipID;
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int comGiveID;

    /// <summary>How the player says how many, where a menu doesn't say it itself; likewise below.</summary>
    public QuantityDefault quantityRemove = new();
    public QuantityDefault quantityDrop = new();
    public QuantityDefault quantityGive = new();
    public QuantityDefault quantityBuy = new();
    public QuantityDefault quantitySell = new();
    public PrefabViewSettings prefabView = new();

    public override string FILENAME => "menuSettings";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        tooltip.selectionTooltip = data.Get("selectionTooltip", tooltip.selectionTooltip);
        if (data.GetFile("useCostDisplay") != null && TarvCore.Data?.Get<TextDisplaySettings>() is { } texts)
            MoveTo(texts, data);
    }

    /// <summary>Some layouts have moved to the section of text displays, which loads before this one.</summary>
    private static void MoveTo(TextDisplaySettings texts, DataObject data)
    {
        Read("useCostDisplay", texts.useCostDisplay ??= new());
        Read("bonusDisplay", texts.bonusDisplay ??= new());
        Read("targetInfoDisplay", texts.targetInfoDisplay ??= new());
        Read("combatantChoice", texts.combatantChoice ??= new());

        void Read(string key, BaseData layout)
        {
            if (data.GetFile(key) is { } older)
                layout.SetData(older);
        }
    }
}
