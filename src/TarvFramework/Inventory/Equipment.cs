using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A piece takes one of the parts that it fits, or all at once, as a two-handed sword does.</summary>
public enum EquipType { Single = 0, Multi = 1 }

/// <summary>What weapons and armour have in common.</summary>
public abstract class Equipment : BaseContentData, IContent
{
    [TarvEditorInfo(TarvDataType.ItemType)] public int itemType;

    /// <summary>Stands for the piece where it lies in a scene.</summary>
    public WorldObject? prefab;

    /// <summary>Replaces it in rendered portraits.</summary>
    public WorldObject? prefabViewPrefab;
    public Vector3 spawnOffset;

    /// <summary>What equipment viewers attach to the wearer; none shows nothing.</summary>
    public WorldObject? viewerPrefab;
    public WorldObject? prefabViewViewerPrefab;
    public string viewerName = "";
    public Vector3 viewerPosOff;

    /// <summary>Degrees.</summary>
    public Vector3 viewerRotOff;

    /// <summary>The rotation is the viewer's under its parent, not added to the parent's in the world.</summary>
    public bool viewerLocalRotation;

    /// <summary>None keeps the object's own.</summary>
    public Material? viewerMaterial;
    public Material? prefabViewMaterial;
    public bool dropable;
    public bool stealable;

    /// <summary>Added to what a faction thinks of somebody who takes the piece from it.</summary>
    public float sympathyChange;

    /// <summary>It is lost when it is taken off.</summary>
    public bool oneTimeEquip;

    /// <summary>What one of them occupies.</summary>
    public float inventorySpace = 1;

    /// <summary>Overrules the inventory settings' limit.</summary>
    public bool ownLimitQuantity;
    public bool limitQuantity;
    public int quantityLimit = 99;
    public bool overrideInventoryAddType;
    public InventoryAddType inventoryAddType;

    /// <summary>Overrules how menus ask for the wearer.</summary>
    public bool ownSelection;
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int selectionID;
    public PriceSettings price = new();
    public EquipRequirements equipRequirements = new();
    public EquipType equipType;

    /// <summary>The parts that the piece fits.</summary>
    [TarvEditorArray(TarvDataType.EquipmentPart)] public bool[] equipPart = PerEntry.Of(TarvDataType.EquipmentPart, false);

    /// <summary>Parts that stay empty while it is worn.</summary>
    [TarvEditorArray(TarvDataType.EquipmentPart)] public bool[] blockPart = PerEntry.Of(TarvDataType.EquipmentPart, false);

    /// <summary>Parts whose pieces aren't shown while it is worn.</summary>
    [TarvEditorArray(TarvDataType.EquipmentPart)] public bool[] blockViewer = PerEntry.Of(TarvDataType.EquipmentPart, false);

    public LevelUpType lvlType;

    /// <summary>What pays for levels or feeds them.</summary>
    [TarvEditorInfo(TarvDataType.StatusValue)] public int expID;

    /// <summary>Overrules the inventory settings; the other flags of this kind overrule the console settings.</summary>
    public bool ownNotifications;
    public InventoryNotification? addedNotification;
    public InventoryNotification? removedNotification;
    public DurabilityNotification? incrDurabNotification;
    public DurabilityNotification? decrDurabNotification;
    public DurabilityNotification? outwornNotification;
    public bool ownConsoleLevelUp;
    public ConsoleTextLevelUp? consoleLevelUp;
    public bool ownConsoleAdd;
    public ConsoleTextInventory? consoleAdd;
    public bool ownConsoleRemove;
    public ConsoleTextInventory? consoleRemove;
    public bool ownConsoleIncrDurab;
    public ConsoleTextDurability? consoleIncreaseDurability;
    public bool ownConsoleDecrDurab;
    public ConsoleTextDurability? consoleDecreaseDurability;
    public bool ownConsoleOutworn;
    public ConsoleTextDurability? consoleOutworn;
    public TypePrefabViewPortrait[] portrait = [];

    /// <summary>At least one; a piece of level 1 uses the first.</summary>
    public EquipmentLevel[] level = [new() { setDefenceAttribute = PerEntry.New<AttributeSetter>(TarvDataType.DefenceAttributes) }];

    protected Equipment() { }

    protected Equipment(string name) : base(name) { }

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        OlderStacking.Read(data, ref overrideInventoryAddType, ref inventoryAddType);
        if (data.Contains<bool>("autoUnequip"))
        {
            equipRequirements = new();
            equipRequirements.SetData(data);
        }
        OlderPortraits.Read(data, ref portrait);
    }

    public int TypeID => itemType;

    public IContentSimple? GetTypeContent() => Tarv.ItemTypes.Get(itemType);

    public string GetInfo(Combatant? c) => "";

    /// <summary>Counts the level from 1, as the texts show it.</summary>
    public string GetName(int level) => throw new NotImplementedException();

    public string GetDescription(int level) => throw new NotImplementedException();

    public GuiContent GetContent(int level) => throw new NotImplementedException();

    /// <summary>How many an inventory may hold; −1 for any number.</summary>
    public int GetQuantityLimit() => Tarv.InventorySettings.GetQuantityLimit(ownLimitQuantity, limitQuantity, quantityLimit);

    public IPortrait? GetPortrait(int typeID, int level) => throw new NotImplementedException();

    // These take the level's index, and whether the piece is for a rendered portrait.

    public WorldObject? GetPrefabInstance(int lvl, ref Vector3 offset, bool isPrefabView) => throw new NotImplementedException();

    public WorldObject? GetViewerPrefabInstance(int lvl, Transform parent, bool isPrefabView) => throw new NotImplementedException();

    public Material? GetViewerMaterial(int lvl, bool isPrefabView) => throw new NotImplementedException();

    /// <summary>The combatant's class allows the piece and has parts for it.</summary>
    public bool CanEquip(int id, Combatant combatant) => throw new NotImplementedException();

    protected abstract bool CanCombatantEquip(int id, Combatant combatant);
}
