using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public enum SimpleChangeType { Add = 0, Remove = 1 }

public class EquipmentPart : BaseLanguageData, IContentSimple
{
    public bool hidden;
    public bool allowUnequip = true;

    public EquipmentPart() { }

    public EquipmentPart(string name) : base(name) { }

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();
}

public class Equipment : BaseLanguageData
{
    public int itemType;
    public WorldObject? prefab;
    public WorldObject? prefabViewPrefab;
    public Vector3 spawnOffset;
    public WorldObject? viewerPrefab;
    public WorldObject? prefabViewViewerPrefab;
    public string viewerName = "";
    public Vector3 viewerPosOff;

    /// <summary>Degrees.</summary>
    public Vector3 viewerRotOff;
    public bool viewerLocalRotation;
    public Material? viewerMaterial;
    public Material? prefabViewMaterial;
    public bool dropable;
    public bool stealable;
    public float sympathyChange;
    public bool oneTimeEquip;
    public float inventorySpace = 1;
    public bool ownLimitQuantity;
    public bool limitQuantity;
    public int quantityLimit = 99;
    public bool overrideInventoryAddType;
    public InventoryAddType inventoryAddType;
    public bool ownSelection;
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int selectionID;
    public PriceSettings price = new();
    public EquipRequirements equipRequirements = new();
    public EquipType equipType;
    public bool[] equipPart = [];
    public bool[] blockPart = [];
    public bool[] blockViewer = [];
    public LevelUpType lvlType;
    [TarvEditorInfo(TarvDataType.StatusValue)] public int expID;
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
    public EquipmentLevel[] level = []; // TODO starts as: one level, created with its defence-attribute setters

    public Equipment() { }

    public Equipment(string name) : base(name) { }

    public virtual string GetName(int index) => throw new NotImplementedException();

    public virtual string GetDescription(int index) => throw new NotImplementedException();

    public virtual int Count => throw new NotImplementedException();

    public virtual int GetQuantityLimit() => throw new NotImplementedException();

    public virtual WorldObject GetPrefab(int lvl, bool isPrefabView) => throw new NotImplementedException();

    public virtual WorldObject GetViewerPrefab(int lvl, bool isPrefabView) => throw new NotImplementedException();

    public virtual Material? GetViewerMaterial(int lvl, bool isPrefabView) => throw new NotImplementedException();

    public virtual TypePrefabViewPortrait? GetPortrait(int typeID, int level) => throw new NotImplementedException();

    public virtual bool IsSingle() => throw new NotImplementedException();

    public virtual bool IsMulti() => throw new NotImplementedException();

    public virtual bool CanEquip(int eID, Combatant combatant) => throw new NotImplementedException();

    public virtual bool CanCombatantEquip(int eID, Combatant combatant) => throw new NotImplementedException();
}

public class Weapon : Equipment, IContent, IContentSimple
{
    public bool ownAttack;
    public AbilitySetting[] baseAttack = [];
    public bool ownCounter;
    public AbilitySetting? counterAttack;
    public bool ownAnims;
    [TarvEditorInfo(TarvDataType.Animation)] public int animationID;
    public bool ownAnimsBattle;
    [TarvEditorInfo(TarvDataType.Animation)] public int animationBattleID;

    public Weapon() { }

    public Weapon(string name) : base(name) { }

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();
}

public class Armor : Equipment, IContent, IContentSimple
{
    public Armor() { }

    public Armor(string name) : base(name) { }

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();
}

public class EquipmentLevel : BaseData
{
    public int lvlPoints;
    public TarvGameEvent? equipGameEvent;
    public TarvGameEvent? unequipGameEvent;
    public bool ownDescription;
    [TarvEditorArray(TarvDataType.Language)] public string[] description = [];
    public bool ownPrefab;
    public WorldObject? prefab;
    public WorldObject? prefabViewPrefab;
    public Vector3 spawnOffset;
    public bool ownViewerPrefab;
    public WorldObject? viewerPrefab;
    public WorldObject? prefabViewViewerPrefab;
    public string viewerName = "";
    public Vector3 viewerPosOff;
    public Vector3 viewerRotOff;
    public bool viewerLocalRotation;
    public Material? viewerMaterial;
    public Material? prefabViewMaterial;
    public bool ownPrice;
    public PriceSettings? price;
    public bool ownEquipRequirements;
    public EquipRequirements? equipRequirements;
    public bool useDurability;
    public bool autoInitDurability;
    public EquipmentDurabilityType durabilityType;
    public FloatValue? maxDurability;
    public AddRandomBonus svBonusType;
    public bool svBonusAddPrevious = true;
    public RandomStatusValueBonus[] randomSVBonus = [];
    public AddRandomBonus atkAttrBonusType;
    public bool atkAttrBonusAddPrevious = true;
    public RandomAttackAttributeBonus[] randomAtkAttrBonus = [];
    public AddRandomBonus defAttrBonusType;
    public bool defAttrBonusAddPrevious = true;
    public RandomDefenceAttributeBonus[] randomDefAttrBonus = [];
    public int[] addEquipmentPart = [];
    public int[] blockedEquipmentPart = [];
    public AttributeSetter[] setDefenceAttribute = []; // TODO starts as: one new setter per defence attribute when the level is created by an equipment's constructor; absent otherwise
    public BonusSettings bonus = new();
    public AutoEffects autoEffects = new();
    public EquipmentAbility[] equipmentAbility = [];
    // TODO battleSound: which type? array of `Sound` empty
    public bool variableUsePrevious = true;
    public bool variableSave = true;
    public bool variableUseWhenLoading = true;
    public VariableSetter variableChanges = new();
}

public class AvailableEquipment : BaseData
{
    public bool[] equipPart = [];
    public bool[] weapon = [];
    public bool[] armor = [];
}

public class EquipRequirements : BaseData
{
    public bool autoUnequip;
    public Needed needed;
    public StatusRequirement[] statusRequirement = [];
}

public class EquipmentPartChange : BaseData
{
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public EquipPartChangeType change;
    public SimpleChangeType type;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: usePortrait, portrait
    }
}

public enum EquipType { Single = 0, Multi = 1 }

public enum EquipmentDurabilityType { NoBonuses = 0, Unequip = 1, Destroy = 2 }

public enum EquipPartChangeType { AdditionalPart = 0, BlockedPart = 1, BlockedViewer = 2 }

public enum AddRandomBonus { All = 0, Random = 1, First = 2 }

public class ArmorsSettings(TarvProjectAsset project) : LanguageListSettings<Armor>(project)
{
    public Armor[] data = [new("Default Armor")];

    public override string FILENAME => "armors";
    public override TarvDataType DataType => TarvDataType.Armor;
    protected override ref Armor[] Entries => ref data;

    protected override Armor NewEntry() => new("New");

    public override string[] GetTypedNames(bool addIndex) => throw new NotImplementedException();
}

public class EquipmentPartsSettings(TarvProjectAsset project) : LanguageListSettings<EquipmentPart>(project)
{
    public EquipmentPart[] data = [new("Default Part")];

    public override string FILENAME => "equipmentParts";
    public override TarvDataType DataType => TarvDataType.EquipmentPart;
    protected override ref EquipmentPart[] Entries => ref data;

    protected override EquipmentPart NewEntry() => new("New");
}

public class WeaponsSettings(TarvProjectAsset project) : LanguageListSettings<Weapon>(project)
{
    public Weapon[] data = [new("Default Weapon")];

    public override string FILENAME => "weapons";
    public override TarvDataType DataType => TarvDataType.Weapon;
    protected override ref Weapon[] Entries => ref data;

    protected override Weapon NewEntry() => new("New");

    public override string[] GetTypedNames(bool addIndex) => throw new NotImplementedException();
}
