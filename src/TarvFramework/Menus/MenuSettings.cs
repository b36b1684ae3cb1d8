using Halden;

namespace TarvFramework;

/// <summary>
/// How GUI boxes are drawn: by the immediate-mode GUI, or as objects on a canvas. Stored data contains this
/// enum's numeric values, so they must not change.
/// </summary>
public enum GUISystemType { LegacyGUI = 0, NewUI = 1 }

/// <summary>General settings for all GUI boxes, menus and HUDs.</summary>
public class MenuSettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>
    /// How GUI boxes are drawn: by the immediate-mode GUI, which draws everything again every frame, or as objects on a canvas.
    /// </summary>
    public GUISystemType guiSystemType;
    public NewUISettings newUI = new();

    /// <summary>
    /// How far long texts scroll in a sixtieth of a second while a scroll key is held, in pixels. On a canvas, one notch
    /// of the mouse wheel scrolls ten times as far.
    /// </summary>
    public float scrollSpeed = 3;

    /// <summary>Whether the player selects a choice just by pointing at it, without a click.</summary>
    public bool choiceMouseOver;

    /// <summary>
    /// Whether pointing at a choice has no effect while the mouse pointer is locked, for example because the mouse turns the
    /// camera. Used only if <see cref="choiceMouseOver"/> is true.
    /// </summary>
    public bool choiceMouseOverUnlocked = true;

    /// <summary>
    /// Whether pointing also selects choices in boxes without the focus; used only if <see cref="choiceMouseOver"/> is true.
    /// </summary>
    public bool choiceMouseOverUnfocused;

    /// <summary>
    /// Whether pointing also selects choices while the player drags something; used only if <see cref="choiceMouseOver"/> is true.
    /// </summary>
    public bool choiceMouseOverDrag = true;
    public Material? defaultMaskMaterial;
    public IconSizeSetting defaultIconSize = new();
    public TooltipSettings tooltip = new();
    public PreviewSettings preview = new();

    /// <summary>The layers of the scene objects onto which the player can drag entries from a menu.</summary>
    public Layers dropLayerMask = Layers.All;

    /// <summary>How far from the camera the player can drag entries into the scene, in units.</summary>
    public float dropRayDistance = 100;

    /// <summary>Whether dragging an entry also selects it.</summary>
    public bool dragSetSelection;

    /// <summary>Whether the entry onto which something is dragged becomes the selected one.</summary>
    public bool dropSetSelection;
    public bool showDrag = true;

    /// <summary>The GUI box that shows what the player is dragging.</summary>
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

    /// <summary>How long HUDs show each status effect if they show them one after the other, in seconds.</summary>
    public float hudSETime = 2;

    /// <summary>Seconds between two checks whether a combatant has changed sides and needs other HUDs.</summary>
    public float hudCheckTime = 1;

    /// <summary>The layers whose objects show HUDs about themselves when the player points at them in the scene.</summary>
    public Layers hudMask = Layers.All;

    /// <summary>
    /// Maximum distance from the camera at which the player can point at an object in the scene to see HUDs about it, in units.
    /// </summary>
    public float hudDistance = 100;

    /// <summary>Whether a combatant's HUD flashes when the combatant's turn begins.</summary>
    public bool useTurnFlash;

    /// <summary>
    /// The colours and the speed with which a HUD flashes when its combatant's turn begins; used
    /// only if <see cref="useTurnFlash"/> is true.
    /// </summary>
    public FadeColorSettings? hudTurnFlash;

    /// <summary>Background pictures of menu screens that have none of their own.</summary>
    public BackgroundImage[] defaultMenuBG = [];

    /// <summary>Background pictures of all menu screens, in addition to those of each screen.</summary>
    public BackgroundImage[] generalMenuBG = [];
    public BackgroundImage[] defaultShopBG = [];
    public BackgroundImage[] generalShopBG = [];
    public BackgroundImage[] defaultSaveBG = [];
    public BackgroundImage[] generalSaveBG = [];
    public DefaultButtonSettings defaultButtons = new();

    /// <summary>The dialogue in which the player chooses for whom a menu opens, unless a button has its own.</summary>
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int comUserID;

    /// <summary>The dialogue in which the player chooses the target of an ability, unless the ability has its own.</summary>
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int comAbilityID;

    /// <summary>The dialogue in which the player chooses the target of an item, unless the item has its own.</summary>
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int comItemID;

    /// <summary>The dialogue in which the player chooses who puts on a piece of equipment, unless the piece has its own.</summary>
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int comEquipID;

    /// <summary>The dialogue in which the player chooses who receives a gift, unless a menu has its own.</summary>
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int comGiveID;

    /// <summary>How the player chooses the quantity when removing something, unless a menu has its own setting.</summary>
    public QuantityDefault quantityRemove = new();

    /// <summary>How the player chooses the quantity when dropping something into the scene, unless a menu has its own setting.</summary>
    public QuantityDefault quantityDrop = new();

    /// <summary>How the player chooses the quantity when giving something to somebody, unless a menu has its own setting.</summary>
    public QuantityDefault quantityGive = new();

    /// <summary>How the player chooses the quantity when buying something, unless a shop has its own setting.</summary>
    public QuantityDefault quantityBuy = new();

    /// <summary>How the player chooses the quantity when selling something, unless a shop has its own setting.</summary>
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

    /// <summary>
    /// Older data contains some text layouts in the menu settings. Moves these layouts to
    /// <paramref name="texts"/>, which must already be loaded.
    /// </summary>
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
