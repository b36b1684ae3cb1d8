using Halden;

namespace TarvFramework;

/// <summary>
/// How GUI boxes are drawn: by the immediate GUI, or as objects on a canvas. Stored data contains this
/// enum's numeric values, so they must not change.
/// </summary>
public enum GUISystemType { LegacyGUI = 0, NewUI = 1 }

/// <summary>General settings for all GUI boxes, menus and HUDs.</summary>
public class MenuSettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>
    /// How GUI boxes are drawn: by the immediate GUI, which draws everything again in each frame, or as objects on a canvas.
    /// </summary>
    public GUISystemType guiSystemType;
    public NewUISettings newUI = new();

    /// <summary>
    /// How far long texts scroll in each frame while a scroll key is held, in pixels. On a canvas, this is
    /// also the distance for one notch of the mouse wheel.
    /// </summary>
    public float scrollSpeed = 3;

    /// <summary>Whether the player selects a choice just by pointing at it, without a click.</summary>
    public bool choiceMouseOver;

    /// <summary>
    /// Whether pointing selects nothing while the pointer is locked, for example because the mouse turns the camera.
    /// Only with <see cref="choiceMouseOver"/>.
    /// </summary>
    public bool choiceMouseOverUnlocked = true;

    /// <summary>Whether pointing also selects choices in boxes without the focus; only with <see cref="choiceMouseOver"/>.</summary>
    public bool choiceMouseOverUnfocused;

    /// <summary>Whether pointing also selects choices while the player drags something; only with <see cref="choiceMouseOver"/>.</summary>
    public bool choiceMouseOverDrag = true;
    public Material? defaultMaskMaterial;
    public IconSizeSetting defaultIconSize = new();
    public TooltipSettings tooltip = new();
    public PreviewSettings preview = new();

    /// <summary>The layers in the scene onto which the player can drag entries from a menu.</summary>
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

    /// <summary>The layers on which the cursor finds combatants and other things in the scene, so that HUDs can show them.</summary>
    public Layers hudMask = Layers.All;

    /// <summary>How far from the camera, in units, the cursor finds combatants and other things in the scene, so that HUDs can show them.</summary>
    public float hudDistance = 100;

    /// <summary>Whether a combatant's HUD flashes when the combatant's turn begins.</summary>
    public bool useTurnFlash;

    /// <summary>
    /// The colours and the speed with which a HUD flashes when its combatant's turn begins; only with <see cref="useTurnFlash"/>.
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
    /// Moves layouts that older data keeps in the menu settings to <paramref name="texts"/>, which must be loaded already.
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
