using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A piece takes one of the parts that it fits, or all at once, as a two-handed sword does.</summary>
public enum EquipType { Single = 0, Multi = 1 }

/// <summary>What weapons and armour have in common.</summary>
public abstract class Equipment : BaseContentData, IContent
{
    [TarvEditorInfo(TarvDataType.ItemType)] public int itemType;

    /// <summary>The template of the object that shows it in a scene.</summary>
    public WorldObject? prefab;

    /// <summary>The template that rendered portraits show in place of <see cref="prefab"/>.</summary>
    public WorldObject? prefabViewPrefab;

    /// <summary>How far from its place in the scene the object appears.</summary>
    public Vector3 spawnOffset;

    /// <summary>The template that is attached to the wearer's body, as the sword in his hand. None shows nothing.</summary>
    public WorldObject? viewerPrefab;
    public WorldObject? prefabViewViewerPrefab;

    /// <summary>The name that the attached object gets, so that event steps find it there; empty keeps the template's.</summary>
    public string viewerName = "";

    /// <summary>How far the attached object lies from the point on the body to which it is attached.</summary>
    public Vector3 viewerPosOff;

    /// <summary>By how much the attached object is turned, in degrees.</summary>
    public Vector3 viewerRotOff;

    /// <summary>The turn is counted from the point to which the object is attached, not from the world.</summary>
    public bool viewerLocalRotation;

    /// <summary>The material of the attached object; none keeps the template's.</summary>
    public Material? viewerMaterial;
    public Material? prefabViewMaterial;

    /// <summary>Whether the player can throw it away.</summary>
    public bool dropable;

    /// <summary>Attacks that steal can take it from an inventory, but not off its wearer.</summary>
    public bool stealable;

    /// <summary>How much stealing it changes the sympathy of its owner's faction for the thief's. Negative values lower it.</summary>
    public float sympathyChange;

    /// <summary>Once taken off, the piece is gone.</summary>
    public bool oneTimeEquip;

    /// <summary>The space that a single one takes in an inventory; of use only where inventories are limited.</summary>
    public float inventorySpace = 1;

    /// <summary>How many an inventory can hold is said here, not by the inventory settings.</summary>
    public bool ownLimitQuantity;

    /// <summary>An inventory can hold only so many; without this any number. Only with <see cref="ownLimitQuantity"/>.</summary>
    public bool limitQuantity;
    public int quantityLimit = 99;

    /// <summary>How new ones join those that are held, as one stack or several, is said here, not by the inventory settings.</summary>
    public bool overrideInventoryAddType;
    public InventoryAddType inventoryAddType;

    /// <summary>How menus ask who shall wear it is said here, not by the menu settings.</summary>
    public bool ownSelection;
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int selectionID;
    public PriceSettings price = new();
    public EquipRequirements equipRequirements = new();
    public EquipType equipType;

    /// <summary>One entry for each equipment part: true where the piece can be worn.</summary>
    [TarvEditorArray(TarvDataType.EquipmentPart)] public bool[] equipPart = PerEntry.Of(TarvDataType.EquipmentPart, false);

    /// <summary>One entry for each equipment part: true for those that must stay empty while the piece is worn.</summary>
    [TarvEditorArray(TarvDataType.EquipmentPart)] public bool[] blockPart = PerEntry.Of(TarvDataType.EquipmentPart, false);

    /// <summary>One entry for each equipment part: true for those whose pieces aren't seen while this one is worn.</summary>
    [TarvEditorArray(TarvDataType.EquipmentPart)] public bool[] blockViewer = PerEntry.Of(TarvDataType.EquipmentPart, false);

    /// <summary>How the piece reaches higher levels: bought, by its wearer's experience or, for weapons alone, by use.</summary>
    public LevelUpType lvlType;

    /// <summary>The experience status value with which its levels are paid for, or that raises them.</summary>
    [TarvEditorInfo(TarvDataType.StatusValue)] public int expID;

    /// <summary>Whether gains and losses have their own texts here, instead of those in the inventory settings.</summary>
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

    /// <summary>Pictures of the piece, at most one of each portrait type. Without any, its object is rendered.</summary>
    public TypePrefabViewPortrait[] portrait = [];

    /// <summary>The piece's levels, at least one. The first entry is level 1.</summary>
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

    /// <summary>Counts the level from 1, as "%" in the name shows it.</summary>
    public string GetName(int level) => GetName().Replace("%", Culture.Text(level));

    public GuiContent GetContent(int level) => new(GetName(level), GetIcon());

    /// <summary>With the bonuses of the first level.</summary>
    public override string GetDescription() =>
        level is [var first, ..] ? StatusPreviewInformation.Describe(GetPlainDescription(), first.bonus) : GetPlainDescription();

    internal string GetPlainDescription() => base.GetDescription();

    /// <summary>How many an inventory may hold; −1 for any number.</summary>
    public int GetQuantityLimit() => Tarv.InventorySettings.GetQuantityLimit(ownLimitQuantity, limitQuantity, quantityLimit);

    #region Objects

    // These take the level's index, and whether the piece is for a rendered portrait.

    private EquipmentLevel? GetLevel(int lvl) => DefinitionList.Has(level, lvl) ? level[lvl] : null;

    private static T? Choose<T>(bool isPrefabView, T? inPrefabView, T? general) where T : class =>
        isPrefabView && inPrefabView.IsAlive() ? inPrefabView : general;

    public WorldObject? GetPrefab(int lvl, bool isPrefabView) => GetLevel(lvl) is { ownPrefab: true } own
        ? Choose(isPrefabView, own.prefabViewPrefab, own.prefab) : Choose(isPrefabView, prefabViewPrefab, prefab);

    /// <param name="offset">Stays when there is nothing to show.</param>
    public WorldObject? GetPrefabInstance(int lvl, ref Vector3 offset, bool isPrefabView)
    {
        var template = GetPrefab(lvl, isPrefabView);
        if (!template.IsAlive())
            return null;
        offset = GetLevel(lvl) is { ownPrefab: true } own ? own.spawnOffset : spawnOffset;
        return HaldenWrapper.Instantiate(template);
    }

    public WorldObject? GetViewerPrefab(int lvl, bool isPrefabView) => GetLevel(lvl) is { ownViewerPrefab: true } own
        ? Choose(isPrefabView, own.prefabViewViewerPrefab, own.viewerPrefab) : Choose(isPrefabView, prefabViewViewerPrefab, viewerPrefab);

    public WorldObject? GetViewerPrefabInstance(int lvl, Transform? parent, bool isPrefabView)
    {
        var template = GetViewerPrefab(lvl, isPrefabView);
        if (!template.IsAlive())
            return null;
        var (name, offset, turn, isLocal) = GetLevel(lvl) is { ownViewerPrefab: true } own
            ? (own.viewerName, own.viewerPosOff, own.viewerRotOff, own.viewerLocalRotation)
            : (viewerName, viewerPosOff, viewerRotOff, viewerLocalRotation);
        var viewer = HaldenWrapper.Instantiate(template);
        if (parent.IsAlive())
            Attach(viewer.Transform, parent, offset, turn, isLocal);
        if (name != "")
            viewer.Name = name;
        return viewer;
    }

    private static void Attach(Transform viewer, Transform parent, Vector3 offset, Vector3 turn, bool isLocal)
    {
        viewer.Position = parent.PointToWorld(offset);
        if (!isLocal)
            viewer.EulerAngles = parent.EulerAngles + turn;
        viewer.SetParent(parent);
        if (isLocal)
            viewer.LocalEulerAngles = turn;
    }

    /// <summary>Without a general material the equipment has none for portraits either; a level can have one for them alone.</summary>
    public Material? GetViewerMaterial(int lvl, bool isPrefabView)
    {
        if (GetLevel(lvl) is { ownViewerPrefab: true } own)
            return Choose(isPrefabView, own.prefabViewMaterial, own.viewerMaterial);
        return viewerMaterial.IsAlive() ? Choose(isPrefabView, prefabViewMaterial, viewerMaterial) : null;
    }

    /// <summary>Shows the piece as it is worn, or else as it lies in a scene.</summary>
    public IPortrait? GetPortrait(int typeID, int lvl)
    {
        var own = GetLevel(lvl);
        var worn = own is { ownViewerPrefab: true } ? First(own.prefabViewViewerPrefab, own.viewerPrefab) : null;
        var lying = own is { ownPrefab: true } ? First(own.prefabViewPrefab, own.prefab) : null;
        return TypePrefabViewPortrait.GetPortrait(
            typeID, portrait, worn ?? First(prefabViewViewerPrefab, viewerPrefab) ?? lying ?? First(prefabViewPrefab, prefab));
    }

    private static WorldObject? First(WorldObject? first, WorldObject? second) => first.Alive() ?? second.Alive();

    #endregion

    #region Parts

    public bool IsSingle() => equipType == EquipType.Single;

    public bool IsMulti() => equipType == EquipType.Multi;

    public bool Fits(int partID) => DefinitionList.Has(equipPart, partID) && equipPart[partID];

    /// <summary>Never the part that the piece is worn on, nor those that it takes as well.</summary>
    /// <param name="wornOn">Where it is worn.</param>
    public bool Blocks(int partID, int wornOn) =>
        partID != wornOn && !Takes(partID, wornOn) && DefinitionList.Has(blockPart, partID) && blockPart[partID];

    /// <summary>A piece of several parts takes the part too, besides the one that it is worn on.</summary>
    public bool Takes(int partID, int wornOn) => partID != wornOn && IsMulti() && Fits(partID);

    /// <summary>Somebody with these parts could wear it.</summary>
    public bool IsEquipable(bool[] parts) => Suits(equipType, equipPart, part => DefinitionList.Has(parts, part) && parts[part]);

    /// <summary>One of the parts is enough for a piece that takes one; others need them all.</summary>
    internal static bool Suits(EquipType type, bool[] parts, Predicate<int> isAvailable)
    {
        for (var i = 0; i < parts.Length; i++)
            if (parts[i] && isAvailable(i) == (type == EquipType.Single))
                return type == EquipType.Single;
        return type == EquipType.Multi;
    }

    /// <summary>The combatant's class allows the piece and has parts for it.</summary>
    public bool CanEquip(int id, Combatant combatant) => combatant.Equipment.CanEquip(equipType, equipPart) && CanCombatantEquip(id, combatant);

    protected abstract bool CanCombatantEquip(int id, Combatant combatant);

    /// <summary>False when wearing it on the part, or taking it off there, would touch a locked part.</summary>
    /// <param name="partID">−1 asks for the first part that the piece fits.</param>
    public bool CheckLockedParts(int partID, Combatant combatant)
    {
        for (var i = 0; i < blockPart.Length; i++)
            if (blockPart[i] && combatant.Equipment.IsPartLocked(i))
                return false;
        return !ExistsWorn(partID, combatant.Equipment.IsPartLocked);
    }

    /// <summary>False when a part that the piece occupies lets nothing go.</summary>
    public bool CheckAllowUnequip(int partID) => !ExistsWorn(partID, static part => !Tarv.EquipmentParts.Get(part).allowUnequip);

    private bool ExistsWorn(int partID, Predicate<int> test)
    {
        if (IsSingle())
        {
            partID = DefinitionList.Has(equipPart, partID) ? partID : Array.IndexOf(equipPart, true);
            return Fits(partID) && test(partID);
        }
        for (var i = 0; i < equipPart.Length; i++)
            if (equipPart[i] && test(i))
                return true;
        return false;
    }

    /// <summary>Adds the parts whose pieces aren't shown.</summary>
    public void GetBlockedViewers(List<int> list)
    {
        for (var i = 0; i < blockViewer.Length; i++)
            if (blockViewer[i] && !list.Contains(i))
                list.Add(i);
    }

    #endregion
}
