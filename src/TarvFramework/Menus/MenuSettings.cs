using Halden;

namespace TarvFramework;

/// <summary>The immediate GUI, or a canvas. Stored by number.</summary>
public enum GUISystemType { LegacyGUI = 0, NewUI = 1 }

/// <summary>What all boxes, menus and displays share.</summary>
public class MenuSettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>Which GUI draws all boxes: the immediate one, anew in each frame, or the canvas, as objects.</summary>
    public GUISystemType guiSystemType;
    public NewUISettings newUI = new();

    /// <summary>How far a long text scrolls with each step of a key, in pixels.</summary>
    public float scrollSpeed = 3;

    // When hovering selects a choice.
    /// <summary>In the box with the focus, a choice is selected as soon as the pointer is over it.</summary>
    public bool choiceMouseOver;

    /// <summary>The pointer selects nothing while it is locked, as where the mouse turns the camera.</summary>
    public bool choiceMouseOverUnlocked = true;
    public bool choiceMouseOverUnfocused;
    public bool choiceMouseOverDrag = true;
    public Material? defaultMaskMaterial;
    public IconSizeSetting defaultIconSize = new();
    public TooltipSettings tooltip = new();
    public PreviewSettings preview = new();

    /// <summary>The layers onto which things can be dragged out of a menu into the scene.</summary>
    public Layers dropLayerMask = Layers.All;

    /// <summary>How far from the camera things can be dragged into the scene, in units.</summary>
    public float dropRayDistance = 100;

    // What is dragged, or dropped on, becomes the selection.

    /// <summary>What the player drags becomes the selected entry.</summary>
    public bool dragSetSelection;

    /// <summary>The entry onto which something is dragged becomes the selected one.</summary>
    public bool dropSetSelection;
    public bool showDrag = true;

    /// <summary>The GUI box that shows what the player drags.</summary>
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

    /// <summary>Seconds for which a HUD shows each status effect, where it shows them one after the other.</summary>
    public float hudSETime = 2;

    /// <summary>Seconds until the game looks again which combatants have HUDs.</summary>
    public float hudCheckTime = 1;

    /// <summary>The layers on which the cursor finds combatants for their HUDs.</summary>
    public Layers hudMask = Layers.All;

    /// <summary>How far from the camera the cursor finds combatants, in units.</summary>
    public float hudDistance = 100;

    /// <summary>A combatant's HUD flashes when his turn begins.</summary>
    public bool useTurnFlash;

    /// <summary>The colour in which the HUD flashes, and how fast; only with <see cref="useTurnFlash"/>.</summary>
    public FadeColorSettings? hudTurnFlash;

    // Default backgrounds stand behind a screen without own ones, general ones behind all screens.

    /// <summary>Pictures behind menu screens that have none of their own.</summary>
    public BackgroundImage[] defaultMenuBG = [];

    /// <summary>Pictures behind all menu screens, also those that have some of their own.</summary>
    public BackgroundImage[] generalMenuBG = [];
    public BackgroundImage[] defaultShopBG = [];
    public BackgroundImage[] generalShopBG = [];
    public BackgroundImage[] defaultSaveBG = [];
    public BackgroundImage[] generalSaveBG = [];
    public DefaultButtonSettings defaultButtons = new();

    // The dialogues in which a combatant is chosen, for whatever doesn't name its own.

    /// <summary>The combatant selection with which the player chooses for whom a menu opens, unless something names another.</summary>
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int comUserID;

    /// <summary>The combatant selection with which the player chooses the target of an ability, unless something names another.</summary>
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int comAbilityID;

    /// <summary>The combatant selection with which the player chooses the target of an item, unless something names another.</summary>
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int comItemID;

    /// <summary>The combatant selection with which the player chooses who puts something on, unless something names another.</summary>
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int comEquipID;

    /// <summary>The combatant selection with which the player chooses to whom he gives something, unless something names another.</summary>
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int comGiveID;

    /// <summary>How the player says how many things he removes, unless a menu has its own way.</summary>
    public QuantityDefault quantityRemove = new();

    /// <summary>How the player says how many things he throws away, unless a menu has its own way.</summary>
    public QuantityDefault quantityDrop = new();

    /// <summary>How the player says how many things he gives to somebody, unless a menu has its own way.</summary>
    public QuantityDefault quantityGive = new();

    /// <summary>How the player says how many things he buys, unless a menu has its own way.</summary>
    public QuantityDefault quantityBuy = new();

    /// <summary>How the player says how many things he sells, unless a menu has its own way.</summary>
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
