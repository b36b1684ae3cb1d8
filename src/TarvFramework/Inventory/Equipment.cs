using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Whether a piece of equipment fills only one of the parts where it can be worn or, like a two-handed sword, all of them.
/// </summary>
public enum EquipType { Single = 0, Multi = 1 }

/// <summary>Base of weapons and armour.</summary>
public abstract class Equipment : BaseItem
{
    /// <summary>
    /// The template that rendered portraits show instead of <see cref="BaseItem.prefab"/>; null to use that one for them, too.
    /// </summary>
    public WorldObject? prefabViewPrefab;

    /// <summary>
    /// The template of the object that is attached to the wearer's body, for example the sword in the hand. Null shows nothing.
    /// </summary>
    public WorldObject? viewerPrefab;
    public WorldObject? prefabViewViewerPrefab;

    /// <summary>
    /// The name that the object on the wearer's body gets, so that event steps can find it; empty to keep the template's name.
    /// </summary>
    public string viewerName = "";

    /// <summary>How far the object that is attached to the wearer is from its point on the body, in units.</summary>
    public Vector3 viewerPosOff;

    /// <summary>
    /// The rotation of the object that is attached to the wearer's body, for example of the sword in the hand, in degrees.
    /// </summary>
    public Vector3 viewerRotOff;

    /// <summary>
    /// Whether <see cref="viewerRotOff"/> is the object's local rotation, relative to its parent on the wearer's body. If not, its three
    /// angles are added to the parent's angles in the world. The sum is the object's rotation in the world.
    /// </summary>
    public bool viewerLocalRotation;

    /// <summary>The material of the object that is attached to the wearer; null to keep the template's.</summary>
    public Material? viewerMaterial;
    public Material? prefabViewMaterial;

    /// <summary>Whether the equipment is lost when it is taken off.</summary>
    public bool oneTimeEquip;
    [OldInlineIf("autoUnequip")] public EquipRequirements equipRequirements = new();
    public EquipType equipType;

    /// <summary>The equipment parts, such as the left hand, on which the equipment can be worn: true or false for each part.</summary>
    [TarvEditorArray(TarvDataType.EquipmentPart)] public bool[] equipPart = PerEntry.Of(TarvDataType.EquipmentPart, false);

    /// <summary>The equipment parts that must stay empty while the equipment is worn: true or false for each part.</summary>
    [TarvEditorArray(TarvDataType.EquipmentPart)] public bool[] blockPart = PerEntry.Of(TarvDataType.EquipmentPart, false);

    /// <summary>
    /// The equipment parts whose equipment is hidden while this equipment is worn: true or false for
    /// each part. For example, a coat hides the shirt.
    /// </summary>
    [TarvEditorArray(TarvDataType.EquipmentPart)] public bool[] blockViewer = PerEntry.Of(TarvDataType.EquipmentPart, false);

    /// <summary>How the equipment reaches higher levels. Only weapons can gain levels through use.</summary>
    public LevelUpType lvlType;

    /// <summary>
    /// The status value with the experience that raises the equipment's level. Depending on <see cref="lvlType"/>, the player spends this
    /// experience on the equipment, or the equipment gains points whenever its wearer gains experience.
    /// </summary>
    [TarvEditorInfo(TarvDataType.StatusValue)] public int expID;

    /// <summary>Whether notifications about this equipment have their own texts, instead of those in the inventory settings.</summary>
    public bool ownNotifications;
    public InventoryNotification? addedNotification;
    public InventoryNotification? removedNotification;
    public DurabilityNotification? incrDurabNotification;
    public DurabilityNotification? decrDurabNotification;
    public DurabilityNotification? outwornNotification;
    public bool ownConsoleLevelUp;
    public ConsoleTextLevelUp? consoleLevelUp;
    public bool ownConsoleIncrDurab;
    public ConsoleTextDurability? consoleIncreaseDurability;
    public bool ownConsoleDecrDurab;
    public ConsoleTextDurability? consoleDecreaseDurability;
    public bool ownConsoleOutworn;
    public ConsoleTextDurability? consoleOutworn;

    /// <summary>The equipment's levels. There is at least one, and the first entry is level 1.</summary>
    public EquipmentLevel[] level = [new() { setDefenceAttribute = PerEntry.New<AttributeSetter>(TarvDataType.DefenceAttributes) }];

    protected Equipment() { }

    protected Equipment(string name) : base(name) { }

    /// <summary>Returns the name, in which "%" is replaced with the level. Levels are counted from 1.</summary>
    public string GetName(int level) => GetName().Replace("%", Culture.Text(level));

    public GuiContent GetContent(int level) => new(GetName(level), GetIcon());

    /// <summary>Returns the description, with the bonuses of the first level.</summary>
    public override string GetDescription() =>
        level is [var first, ..] ? StatusPreviewInformation.Describe(GetPlainDescription(), first.bonus) : GetPlainDescription();

    internal string GetPlainDescription() => base.GetDescription();

    #region Objects

    // In the following methods, lvl is an index: 0 stands for level 1. isPrefabView selects the objects and materials for portraits.

    private EquipmentLevel? GetLevel(int lvl) => DefinitionList.Has(level, lvl) ? level[lvl] : null;

    private static T? Choose<T>(bool isPrefabView, T? inPrefabView, T? general) where T : class =>
        isPrefabView && inPrefabView.IsAlive() ? inPrefabView : general;

    public WorldObject? GetPrefab(int lvl, bool isPrefabView) => GetLevel(lvl) is { ownPrefab: true } own
        ? Choose(isPrefabView, own.prefabViewPrefab, own.prefab) : Choose(isPrefabView, prefabViewPrefab, prefab);

    /// <param name="offset">Set to the object's offset from the place where the equipment lies, in units.
    /// Unchanged if the equipment has no object.</param>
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

    /// <summary>
    /// Returns the material for the object that is attached to the wearer; null to keep the material of its
    /// template. For portraits, it can be a different material.
    /// </summary>
    public Material? GetViewerMaterial(int lvl, bool isPrefabView)
    {
        if (GetLevel(lvl) is { ownViewerPrefab: true } own)
            return Choose(isPrefabView, own.prefabViewMaterial, own.viewerMaterial);
        // If viewerMaterial isn't set, prefabViewMaterial is also ignored. Portraits then keep the template's material.
        return viewerMaterial.IsAlive() ? Choose(isPrefabView, prefabViewMaterial, viewerMaterial) : null;
    }

    /// <summary>Returns the equipment's portrait of the given type, or null if it has none.</summary>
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

    /// <summary>
    /// Returns whether nothing else can be worn on the part <paramref name="partID"/> while this equipment is worn.
    /// Returns false for parts that the equipment itself fills.
    /// </summary>
    /// <param name="wornOn">The part where the equipment is worn.</param>
    public bool Blocks(int partID, int wornOn) =>
        partID != wornOn && !Takes(partID, wornOn) && DefinitionList.Has(blockPart, partID) && blockPart[partID];

    /// <summary>
    /// Returns whether the equipment, worn on the part <paramref name="wornOn"/>, also fills the part
    /// <paramref name="partID"/>. For example, a two-handed weapon fills both hands.
    /// </summary>
    public bool Takes(int partID, int wornOn) => partID != wornOn && IsMulti() && Fits(partID);

    /// <summary>Returns whether the equipment fits a combatant who has these equipment parts.</summary>
    public bool IsEquipable(bool[] parts) => Suits(equipType, equipPart, part => DefinitionList.Has(parts, part) && parts[part]);

    /// <summary>
    /// Returns whether the equipment parts that a piece of equipment needs are available: one of them for
    /// <see cref="EquipType.Single"/>, all for <see cref="EquipType.Multi"/>.
    /// </summary>
    internal static bool Suits(EquipType type, bool[] parts, Predicate<int> isAvailable)
    {
        for (var i = 0; i < parts.Length; i++)
            if (parts[i] && isAvailable(i) == (type == EquipType.Single))
                return type == EquipType.Single;
        return type == EquipType.Multi;
    }

    /// <summary>
    /// Returns whether the combatant has the equipment parts that the equipment needs, such as a hand, and is allowed to wear it.
    /// </summary>
    public bool CanEquip(int id, Combatant combatant) => combatant.Equipment.CanEquip(equipType, equipPart) && CanCombatantEquip(id, combatant);

    protected abstract bool CanCombatantEquip(int id, Combatant combatant);

    /// <summary>Returns false if the equipment can't be put on or taken off, because a part that it fills or blocks is locked.</summary>
    /// <param name="partID">The equipment part; −1 for the first one that the equipment fits.</param>
    public bool CheckLockedParts(int partID, Combatant combatant)
    {
        for (var i = 0; i < blockPart.Length; i++)
            if (blockPart[i] && combatant.Equipment.IsPartLocked(i))
                return false;
        return !ExistsWorn(partID, combatant.Equipment.IsPartLocked);
    }

    /// <summary>Returns whether the equipment can be taken off. All parts that it fills must allow this.</summary>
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

    /// <summary>
    /// Adds to the list the equipment parts on which nothing is visible while this equipment is worn. For example, a coat hides the shirt.
    /// </summary>
    public void GetBlockedViewers(List<int> list)
    {
        for (var i = 0; i < blockViewer.Length; i++)
            if (blockViewer[i] && !list.Contains(i))
                list.Add(i);
    }

    #endregion
}
