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

    /// <summary>Stands for the piece where it lies in a scene.</summary>
    public WorldObject? prefab;

    /// <summary>Replaces it in rendered portraits.</summary>
    public WorldObject? prefabViewPrefab;

    /// <summary>From where its object is put.</summary>
    public Vector3 spawnOffset;

    /// <summary>What equipment viewers attach to the wearer; none shows nothing.</summary>
    public WorldObject? viewerPrefab;
    public WorldObject? prefabViewViewerPrefab;

    /// <summary>The object's name while it is attached, for steps that look for it there; empty keeps its own.</summary>
    public string viewerName = "";

    /// <summary>In the space of what the viewer attaches it to.</summary>
    public Vector3 viewerPosOff;

    /// <summary>Degrees.</summary>
    public Vector3 viewerRotOff;

    /// <summary>The rotation is the viewer's under its parent, not added to the parent's in the world.</summary>
    public bool viewerLocalRotation;

    /// <summary>None keeps the object's own.</summary>
    public Material? viewerMaterial;
    public Material? prefabViewMaterial;

    /// <summary>The player may throw it away.</summary>
    public bool dropable;

    /// <summary>Attacks that steal can take it, but not off its wearer.</summary>
    public bool stealable;

    /// <summary>Added to what a faction thinks of somebody who takes the piece from it.</summary>
    public float sympathyChange;

    /// <summary>It is lost when it is taken off.</summary>
    public bool oneTimeEquip;

    /// <summary>What one of them occupies.</summary>
    public float inventorySpace = 1;

    /// <summary>Overrules the inventory settings' limit.</summary>
    public bool ownLimitQuantity;

    /// <summary>Only with <see cref="ownLimitQuantity"/>; false means any number.</summary>
    public bool limitQuantity;
    public int quantityLimit = 99;

    /// <summary>It is stacked in its own way, not as the inventory settings say.</summary>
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

    /// <summary>Whether levels are bought or come with its wearer's experience, or, for weapons alone, with each use.</summary>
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

    /// <summary>At most one of each type; without any, its object is rendered.</summary>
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
