using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>What happens to a worn piece that is worn out.</summary>
public enum EquipmentDurabilityType
{
    /// <summary>It stays on and gives nothing till it is mended.</summary>
    NoBonuses = 0,

    /// <summary>It returns to the inventory, and can't be put on till it is mended.</summary>
    Unequip = 1,

    /// <summary>It is lost.</summary>
    Destroy = 2,
}

/// <summary>Which of a list of random bonuses a new piece gets: all, one, or the first whose chance comes true.</summary>
public enum AddRandomBonus { All = 0, Random = 1, First = 2 }

/// <summary>What weapons and armour are and give at one level.</summary>
public class EquipmentLevel : BaseData
{
    /// <summary>Points that the piece must have collected in all to reach this level.</summary>
    public int lvlPoints;

    // Started when somebody puts the piece on or takes it off, with the wearer as starting object.

    /// <summary>The event that starts when somebody puts the piece on; he is its starting object.</summary>
    public TarvGameEvent? equipGameEvent;

    /// <summary>The event that starts when somebody takes the piece off; he is its starting object.</summary>
    public TarvGameEvent? unequipGameEvent;

    // The flags whose names begin with "own" let the level overrule the equipment.

    /// <summary>This level is described here, not by the equipment's general description.</summary>
    public bool ownDescription;
    [TarvEditorArray(TarvDataType.Language)] public string[] description = [];

    /// <summary>
    /// At this level the piece looks different where it lies in a scene: the template and offset of this level replace the
    /// general ones.
    /// </summary>
    public bool ownPrefab;
    public WorldObject? prefab;
    public WorldObject? prefabViewPrefab;
    public Vector3 spawnOffset;

    /// <summary>At this level the piece looks different on its wearer: the viewer fields of this level replace the general ones.</summary>
    public bool ownViewerPrefab;
    public WorldObject? viewerPrefab;
    public WorldObject? prefabViewViewerPrefab;
    public string viewerName = "";
    public Vector3 viewerPosOff;

    /// <summary>By how much the attached object is turned, in degrees.</summary>
    public Vector3 viewerRotOff;
    public bool viewerLocalRotation;
    public Material? viewerMaterial;
    public Material? prefabViewMaterial;

    /// <summary>What the piece costs at this level is said here, not by its general price.</summary>
    public bool ownPrice;
    public PriceSettings? price;

    /// <summary>What the wearer must meet at this level is said here, not by the general requirements.</summary>
    public bool ownEquipRequirements;
    public EquipRequirements? equipRequirements;

    /// <summary>The piece wears out.</summary>
    public bool useDurability;

    /// <summary>A new piece has its durability at once; otherwise only when it is first worn.</summary>
    public bool autoInitDurability;

    /// <summary>What happens when the piece is worn out: it gives nothing more, comes off, or is lost.</summary>
    public EquipmentDurabilityType durabilityType;

    /// <summary>The durability of a whole piece, with which new ones start. A formula can make it depend on the wearer.</summary>
    public FloatValue? maxDurability;

    // How the random bonuses of a new piece are drawn, and whether those of all lower levels are drawn too.

    /// <summary>How many of <see cref="randomSVBonus"/> a new piece gets: all, one drawn by lot, or the first whose chance comes true.</summary>
    public AddRandomBonus svBonusType;

    /// <summary>Whether a new piece also gets the random bonuses of all lower levels.</summary>
    public bool svBonusAddPrevious = true;
    [TarvEditorArray(TarvDataType.StatusValue, nameof(RandomStatusValueBonus.statusID))] public RandomStatusValueBonus[] randomSVBonus = [];

    /// <summary>How many of <see cref="randomAtkAttrBonus"/> a new piece gets: all, one drawn by lot, or the first whose chance comes true.</summary>
    public AddRandomBonus atkAttrBonusType;

    /// <summary>Whether a new piece also gets the random bonuses of all lower levels.</summary>
    public bool atkAttrBonusAddPrevious = true;
    [TarvEditorArray(TarvDataType.AttackAttributes, nameof(RandomAttackAttributeBonus.attributeID))] public RandomAttackAttributeBonus[] randomAtkAttrBonus = [];

    /// <summary>How many of <see cref="randomDefAttrBonus"/> a new piece gets: all, one drawn by lot, or the first whose chance comes true.</summary>
    public AddRandomBonus defAttrBonusType;

    /// <summary>Whether a new piece also gets the random bonuses of all lower levels.</summary>
    public bool defAttrBonusAddPrevious = true;
    [TarvEditorArray(TarvDataType.DefenceAttributes, nameof(RandomDefenceAttributeBonus.attributeID))] public RandomDefenceAttributeBonus[] randomDefAttrBonus = [];

    // Parts that the wearer gains or loses.

    /// <summary>Equipment parts that the wearer has besides his own.</summary>
    [TarvEditorInfo(TarvDataType.EquipmentPart, noAutoAdd = true)] public int[] addEquipmentPart = [];

    /// <summary>Equipment parts that the wearer must leave empty, even where something else adds them.</summary>
    [TarvEditorInfo(TarvDataType.EquipmentPart, noAutoAdd = true)] public int[] blockedEquipmentPart = [];

    /// <summary>Of which kind the wearer becomes, as fire: one entry for each defence attribute, which may leave it as it is.</summary>
    [TarvEditorArray(TarvDataType.DefenceAttributes)] public AttributeSetter[] setDefenceAttribute = [];
    public BonusSettings bonus = new();
    public AutoEffects autoEffects = new();

    /// <summary>Abilities that the wearer can use, and may learn for good.</summary>
    public EquipmentAbility[] equipmentAbility = [];

    /// <summary>Sounds that the wearer makes in place of his own, as that of a heavy blade.</summary>
    public Sound[] battleSound = [];

    /// <summary>New pieces get the variable changes of all lower levels as well.</summary>
    public bool variableUsePrevious = true;

    /// <summary>The piece's own variables are saved with the game.</summary>
    public bool variableSave = true;

    /// <summary>Whether the variable changes are made again when a saved game is loaded, after its variables have been read.</summary>
    public bool variableUseWhenLoading = true;

    /// <summary>The variables of its own with which a new piece starts.</summary>
    public VariableSetter variableChanges = new();

    public EquipmentLevel GetCopy()
    {
        var copy = new EquipmentLevel();
        copy.SetData(GetData());
        return copy;
    }

    // Each draws the random bonuses of a new piece and adds them to those that it has.

    public void GetRandomStatusValueBonus(int[] sv) => Draw(randomSVBonus, svBonusType, sv, static (bonus, sv) => bonus.GetBonus(sv));

    public void GetRandomAttackAttributeBonus(AttributeChange[] attr) =>
        Draw(randomAtkAttrBonus, atkAttrBonusType, attr, static (bonus, attr) => bonus.GetBonus(attr));

    public void GetRandomDefenceAttributeBonus(AttributeChange[] attr) =>
        Draw(randomDefAttrBonus, defAttrBonusType, attr, static (bonus, attr) => bonus.GetBonus(attr));

    private static void Draw<T, TSum>(T[] bonuses, AddRandomBonus type, TSum sum, Func<T, TSum, bool> add)
    {
        if (type == AddRandomBonus.Random && bonuses.Length > 0)
            add(bonuses[Chance.Int(0, bonuses.Length)], sum);
        else if (type != AddRandomBonus.Random)
            foreach (var bonus in bonuses)
                if (add(bonus, sum) && type == AddRandomBonus.First)
                    return;
    }
}

/// <summary>Added to one value of a new piece, at random.</summary>
public class RandomStatusValueBonus : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public RandomInt bonus = new();
    public bool useChance;

    /// <summary>Percent of the new pieces that get this bonus.</summary>
    public float chance = 100;

    /// <returns>Whether it was added.</returns>
    public bool GetBonus(int[] sv)
    {
        if (!DefinitionList.Has(sv, statusID) || useChance && !Tarv.GameSettings.CheckRandom(chance))
            return false;
        sv[statusID] += bonus.GetValue();
        return true;
    }
}

public class RandomAttackAttributeBonus : BaseData
{
    [TarvEditorInfo(TarvDataType.AttackAttributes)] public int attributeID;

    /// <summary>The kind that the bonus is for, by its place among the attribute's kinds.</summary>
    [TarvEditorInfo(TarvDataType.AttackAttributes, idFieldName = nameof(attributeID))] public int subID;
    public RandomFloat bonus = new();
    public bool useChance;

    /// <summary>Percent of the new pieces that get this bonus.</summary>
    public float chance = 100;

    /// <returns>Whether it was added.</returns>
    public bool GetBonus(AttributeChange[] attr) => AddTo(attr, attributeID, subID, bonus, useChance, chance);

    internal static bool AddTo(AttributeChange[] attr, int attributeID, int subID, RandomFloat bonus, bool useChance, float chance)
    {
        if (!DefinitionList.Has(attr, attributeID) || !DefinitionList.Has(attr[attributeID].bonus, subID)
            || useChance && !Tarv.GameSettings.CheckRandom(chance))
            return false;
        attr[attributeID].bonus[subID] += bonus.GetValue();
        return true;
    }
}

public class RandomDefenceAttributeBonus : BaseData
{
    [TarvEditorInfo(TarvDataType.DefenceAttributes)] public int attributeID;

    /// <summary>The kind that the bonus is for, by its place among the attribute's kinds.</summary>
    [TarvEditorInfo(TarvDataType.DefenceAttributes, idFieldName = nameof(attributeID))] public int subID;
    public RandomFloat bonus = new();
    public bool useChance;

    /// <summary>Percent of the new pieces that get this bonus.</summary>
    public float chance = 100;

    /// <returns>Whether it was added.</returns>
    public bool GetBonus(AttributeChange[] attr) =>
        RandomAttackAttributeBonus.AddTo(attr, attributeID, subID, bonus, useChance, chance);
}
