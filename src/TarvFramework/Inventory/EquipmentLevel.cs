using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>What happens to a piece of equipment when it is worn out.</summary>
public enum EquipmentDurabilityType
{
    /// <summary>
    /// A worn-out piece stays on, but gives no bonuses, abilities or effects until it is repaired. A weapon keeps its attacks.
    /// </summary>
    NoBonuses = 0,

    /// <summary>A worn-out piece goes back into the inventory, and can't be worn until it is repaired.</summary>
    Unequip = 1,

    /// <summary>A worn-out piece is lost.</summary>
    Destroy = 2,
}

/// <summary>
/// Which random bonuses in a list a new piece of equipment can get: all of them, a single one chosen at random, or only
/// the first that succeeds. A bonus with a chance can fail.
/// </summary>
public enum AddRandomBonus { All = 0, Random = 1, First = 2 }

/// <summary>The looks, requirements and bonuses of weapons and armour at one level.</summary>
public class EquipmentLevel : BaseData
{
    /// <summary>How many points the equipment must have collected in total to reach this level.</summary>
    public int lvlPoints;

    /// <summary>
    /// The event that starts when somebody puts the equipment on. The wearer counts as the object that has started the event.
    /// </summary>
    public TarvGameEvent? equipGameEvent;

    /// <summary>
    /// The event that starts when somebody takes the equipment off. The wearer counts as the object that has started the event.
    /// </summary>
    public TarvGameEvent? unequipGameEvent;

    /// <summary>Whether the equipment has its own description at this level, instead of the general one.</summary>
    public bool ownDescription;
    [TarvEditorArray(TarvDataType.Language)] public string[] description = [];

    /// <summary>
    /// Whether the equipment has its own look at this level when it lies in a scene. The fields from <see cref="prefab"/> to
    /// <see cref="spawnOffset"/> then replace those in <see cref="Equipment"/>.
    /// </summary>
    public bool ownPrefab;
    public WorldObject? prefab;
    public WorldObject? prefabViewPrefab;
    public Vector3 spawnOffset;

    /// <summary>
    /// Whether the equipment has its own look at this level when somebody wears it. The fields from <see cref="viewerPrefab"/> to
    /// <see cref="prefabViewMaterial"/> then replace those in <see cref="Equipment"/>.
    /// </summary>
    public bool ownViewerPrefab;
    public WorldObject? viewerPrefab;
    public WorldObject? prefabViewViewerPrefab;
    public string viewerName = "";
    public Vector3 viewerPosOff;

    /// <summary>
    /// The rotation of the object that is attached to the wearer's body, for example of the sword in the hand, in degrees.
    /// </summary>
    public Vector3 viewerRotOff;
    public bool viewerLocalRotation;
    public Material? viewerMaterial;
    public Material? prefabViewMaterial;

    /// <summary>Whether the equipment has its own price at this level, instead of the one in <see cref="Equipment"/>.</summary>
    public bool ownPrice;
    public PriceSettings? price;

    /// <summary>Whether the equipment has its own requirements at this level, instead of those in <see cref="Equipment"/>.</summary>
    public bool ownEquipRequirements;
    public EquipRequirements? equipRequirements;

    /// <summary>Whether the equipment can wear out.</summary>
    public bool useDurability;

    /// <summary>
    /// Whether a piece of equipment gets its durability as soon as it is created. Otherwise the durability
    /// is set when somebody first wears the equipment.
    /// </summary>
    public bool autoInitDurability;

    /// <summary>
    /// What happens when the equipment's durability reaches 0: it stays on but does nothing for its
    /// wearer, goes back into the inventory, or is lost.
    /// </summary>
    public EquipmentDurabilityType durabilityType;

    /// <summary>
    /// The equipment's maximum durability, which is also its durability when new. A formula can use the status values of the
    /// combatant who wears the equipment. If <see cref="autoInitDurability"/> is true, nobody wears a new piece yet, so the
    /// formula uses the values of the leader of the player's group.
    /// </summary>
    public FloatValue? maxDurability;

    /// <summary>
    /// Which bonuses in <see cref="randomSVBonus"/> a new piece of equipment can get: all of them, a single one
    /// chosen at random, or only the first that succeeds.
    /// </summary>
    public AddRandomBonus svBonusType;

    /// <summary>Whether a new piece of equipment also gets bonuses from the <see cref="randomSVBonus"/> of all lower levels.</summary>
    public bool svBonusAddPrevious = true;
    [TarvEditorArray(TarvDataType.StatusValue, nameof(RandomStatusValueBonus.statusID))] public RandomStatusValueBonus[] randomSVBonus = [];

    /// <summary>
    /// Which bonuses in <see cref="randomAtkAttrBonus"/> a new piece of equipment can get: all of them, a single one
    /// chosen at random, or only the first that succeeds.
    /// </summary>
    public AddRandomBonus atkAttrBonusType;

    /// <summary>Whether a new piece of equipment also gets bonuses from the <see cref="randomAtkAttrBonus"/> of all lower levels.</summary>
    public bool atkAttrBonusAddPrevious = true;
    [TarvEditorArray(TarvDataType.AttackAttributes, nameof(RandomAttackAttributeBonus.attributeID))] public RandomAttackAttributeBonus[] randomAtkAttrBonus = [];

    /// <summary>
    /// Which bonuses in <see cref="randomDefAttrBonus"/> a new piece of equipment can get: all of them, a single one
    /// chosen at random, or only the first that succeeds.
    /// </summary>
    public AddRandomBonus defAttrBonusType;

    /// <summary>Whether a new piece of equipment also gets bonuses from the <see cref="randomDefAttrBonus"/> of all lower levels.</summary>
    public bool defAttrBonusAddPrevious = true;
    [TarvEditorArray(TarvDataType.DefenceAttributes, nameof(RandomDefenceAttributeBonus.attributeID))] public RandomDefenceAttributeBonus[] randomDefAttrBonus = [];

    /// <summary>Additional equipment parts that the combatant has while wearing the equipment.</summary>
    [TarvEditorInfo(TarvDataType.EquipmentPart, noAutoAdd = true)] public int[] addEquipmentPart = [];

    /// <summary>Equipment parts that the combatant can't use while wearing the equipment, even if something else adds them.</summary>
    [TarvEditorInfo(TarvDataType.EquipmentPart, noAutoAdd = true)] public int[] blockedEquipmentPart = [];

    /// <summary>
    /// For each defence attribute, the sub-attribute that the combatant has while wearing this piece of equipment, such as "Fire" for
    /// "Element". An entry can also leave the sub-attribute as it is.
    /// </summary>
    [TarvEditorArray(TarvDataType.DefenceAttributes)] public AttributeSetter[] setDefenceAttribute = [];
    public BonusSettings bonus = new();
    public AutoEffects autoEffects = new();

    /// <summary>
    /// Abilities that the wearer can use while wearing the equipment. Each entry defines whether and how
    /// the wearer can learn its ability permanently.
    /// </summary>
    public EquipmentAbility[] equipmentAbility = [];

    /// <summary>Sounds that replace the wearer's own sounds of the same type, for example the sound of an attack.</summary>
    public Sound[] battleSound = [];

    /// <summary>
    /// Whether the equipment also gets the <see cref="variableChanges"/> of all lower levels, before those of this
    /// level. Otherwise it gets only those of this level.
    /// </summary>
    public bool variableUsePrevious = true;

    /// <summary>Whether the equipment's own variables are saved with the game.</summary>
    public bool variableSave = true;

    /// <summary>
    /// Whether <see cref="variableChanges"/> are made again after saved variables have been loaded. If no variables were saved,
    /// the changes are always made.
    /// </summary>
    public bool variableUseWhenLoading = true;

    /// <summary>Sets the equipment's own variables when the equipment is created at this level or reaches it.</summary>
    public VariableSetter variableChanges = new();

    public EquipmentLevel GetCopy()
    {
        var copy = new EquipmentLevel();
        copy.SetData(GetData());
        return copy;
    }

    // Each of these methods chooses random bonuses for a new piece of equipment, and adds them to the values in the given array.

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

/// <summary>A random bonus to a status value, which a new piece of equipment can get.</summary>
public class RandomStatusValueBonus : BaseData
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    public RandomInt bonus = new();
    public bool useChance;

    /// <summary>
    /// The chance that a new piece of equipment gets the bonus, in percent; used only if <see cref="useChance"/> is true.
    /// </summary>
    public float chance = 100;

    /// <summary>Adds the bonus to <paramref name="sv"/>, unless it fails by chance. Returns whether the bonus was added.</summary>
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

    /// <summary>The index of the sub-attribute that gets the bonus, such as "Fire" of the attribute "Element".</summary>
    [TarvEditorInfo(TarvDataType.AttackAttributes, idFieldName = nameof(attributeID))] public int subID;
    public RandomFloat bonus = new();
    public bool useChance;

    /// <summary>
    /// The chance that a new piece of equipment gets the bonus, in percent; used only if <see cref="useChance"/> is true.
    /// </summary>
    public float chance = 100;

    /// <summary>Adds the bonus to <paramref name="attr"/>, unless it fails by chance. Returns whether the bonus was added.</summary>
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

    /// <summary>The index of the sub-attribute that gets the bonus, such as "Fire" of the attribute "Element".</summary>
    [TarvEditorInfo(TarvDataType.DefenceAttributes, idFieldName = nameof(attributeID))] public int subID;
    public RandomFloat bonus = new();
    public bool useChance;

    /// <summary>
    /// The chance that a new piece of equipment gets the bonus, in percent; used only if <see cref="useChance"/> is true.
    /// </summary>
    public float chance = 100;

    /// <summary>Adds the bonus to <paramref name="attr"/>, unless it fails by chance. Returns whether the bonus was added.</summary>
    public bool GetBonus(AttributeChange[] attr) =>
        RandomAttackAttributeBonus.AddTo(attr, attributeID, subID, bonus, useChance, chance);
}
