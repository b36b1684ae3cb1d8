using System;

namespace TarvFramework;

/// <summary>What the player knows about an enemy.</summary>
public class BestiaryStatus : ISaveData
{
    public BestiaryStatus() => Clear();

    public BestiaryStatus(DataObject? data) => LoadGame(data);

    /// <summary>Whether the player knows the enemy's status values.</summary>
    public bool StatusValues { get; set; }

    public bool Equipment { get; set; }

    /// <summary>
    /// Whether the player knows how strongly attacks with each sub-attribute, such as "Fire", affect the
    /// enemy. There is one entry for each attack attribute.
    /// </summary>
    public BestiaryAttribute[] AttackAttribute { get; private set; } = [];

    /// <summary>
    /// Whether the player knows how strongly the enemy affects targets that have a certain sub-attribute, such as
    /// "Fire". There is one entry for each defence attribute.
    /// </summary>
    public BestiaryAttribute[] DefenceAttribute { get; private set; } = [];

    /// <summary>
    /// For each defence attribute, such as "Element": whether the player knows which sub-attribute the enemy has, such as "Fire".
    /// </summary>
    public BestiaryAttribute DefAttrID { get; private set; } = new(0);

    public void Clear()
    {
        (StatusValues, Equipment) = (false, false);
        AttackAttribute = Array.ConvertAll(Tarv.AttackAttributes.data, static setting => new BestiaryAttribute(setting.attribute.Length));
        DefenceAttribute = Array.ConvertAll(Tarv.DefenceAttributes.data, static setting => new BestiaryAttribute(setting.attribute.Length));
        DefAttrID = new(DefenceAttribute.Length);
    }

    public bool IsComplete() => StatusValues && Equipment && DefAttrID.IsComplete()
        && Array.TrueForAll(AttackAttribute, static known => known.IsComplete()) && Array.TrueForAll(DefenceAttribute, static known => known.IsComplete());

    /// <summary>
    /// Marks facts about the enemy as known. The game settings define which facts the player learns on this
    /// occasion. Returns whether any of them were new.
    /// </summary>
    internal bool Learn(BestiaryLearnType occasion)
    {
        var (settings, changed) = (Tarv.GameSettings.bestiary, false);
        if (settings.statusValues == occasion && !StatusValues)
            StatusValues = changed = true;
        if (settings.equipment == occasion && !Equipment)
            Equipment = changed = true;
        // An attack must not reveal all sub-attributes here. BestiaryHandler marks only the single one that it reveals.
        if (settings.attackAttributes == occasion && occasion != BestiaryLearnType.Attack)
            SetAllAttackAttributes(true, ref changed);
        if (settings.defenceAttributes == occasion && occasion != BestiaryLearnType.AttackedBy)
            SetAllDefenceAttributes(true, ref changed);
        if (settings.defenceAttributeIDs == occasion)
            SetAllDefenceAttributeIDs(true, ref changed);
        return changed;
    }

    /// <param name="changed">Set to true if something was still unknown. Otherwise it keeps its value.</param>
    public void SetAllAttackAttributes(bool value, ref bool changed) => SetAll(AttackAttribute, value, ref changed);

    public void SetAllDefenceAttributes(bool value, ref bool changed) => SetAll(DefenceAttribute, value, ref changed);

    public void SetAllDefenceAttributeIDs(bool value, ref bool changed) => DefAttrID.SetAll(value, ref changed);

    private static void SetAll(BestiaryAttribute[] attributes, bool value, ref bool changed)
    {
        foreach (var attribute in attributes)
            attribute.SetAll(value, ref changed);
    }

    /// <summary>
    /// Stores whether the player knows one sub-attribute of an attack attribute, such as "Water" of "Element". Does nothing and returns
    /// false if the sub-attribute is already known or doesn't exist.
    /// </summary>
    public bool SetAttackAttribute(int id, int id2, bool value) => Set(AttackAttribute, id, id2, value);

    public bool SetDefenceAttribute(int id, int id2, bool value) => Set(DefenceAttribute, id, id2, value);

    private static bool Set(BestiaryAttribute[] attributes, int id, int id2, bool value)
    {
        if (!DefinitionList.Has(attributes, id) || id2 < 0 || id2 >= attributes[id].Count || attributes[id][id2])
            return false;
        attributes[id][id2] = value;
        return true;
    }

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("statusValues", StatusValues);
        data.Set("equipment", Equipment);
        data.Set("attackAttribute", Array.ConvertAll(AttackAttribute, static known => known.SaveGame()));
        data.Set("defenceAttribute", Array.ConvertAll(DefenceAttribute, static known => known.SaveGame()));
        data.Set("defAttrID", DefAttrID.Flags);
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        Clear();
        if (data == null)
            return;
        (StatusValues, Equipment) = (data.Get("statusValues", false), data.Get("equipment", false));
        Load(AttackAttribute, data.GetFileArray("attackAttribute"));
        Load(DefenceAttribute, data.GetFileArray("defenceAttribute"));
        DefAttrID.Flags = data.Get("defAttrID", DefAttrID.Flags);
    }

    /// <summary>
    /// Loads what the player knows about the attributes. Attributes that didn't exist when the game was saved stay unknown.
    /// </summary>
    private static void Load(BestiaryAttribute[] attributes, DataObject?[]? saved)
    {
        for (var i = 0; i < attributes.Length && i < saved?.Length; i++)
            attributes[i].LoadGame(saved[i]);
    }
}

/// <summary>
/// What the player knows about an enemy's values for one attribute. Each sub-attribute has an entry, and the entry is true if the player
/// knows the enemy's value. In <see cref="BestiaryStatus.DefAttrID"/>, each entry stands for a whole attribute.
/// </summary>
public class BestiaryAttribute(int size) : ISaveData
{
    private readonly bool[] flags = new bool[size];

    /// <summary>
    /// Whether the player knows each sub-attribute. Those that were added to the project after the game was saved stay unknown.
    /// </summary>
    internal bool[] Flags { get => flags; set => value.AsSpan(0, Math.Min(value.Length, flags.Length)).CopyTo(flags); }

    /// <summary>
    /// Whether the player knows the enemy's value for the sub-attribute with this index, such as "Fire" of "Element". In
    /// <see cref="BestiaryStatus.DefAttrID"/>, each index stands for a whole attribute instead.
    /// </summary>
    public bool this[int index] { get => DefinitionList.Has(Flags, index) && Flags[index]; set => Flags[index] = value; }

    public int Count => Flags.Length;

    public bool IsComplete() => Array.TrueForAll(Flags, static known => known);

    /// <param name="changed">Set to true if something was still unknown. Otherwise it keeps its value.</param>
    public void SetAll(bool value, ref bool changed)
    {
        changed |= !IsComplete();
        for (var i = 0; i < Flags.Length; i++)
            Flags[i] |= value;
    }

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("attribute", Flags);
        return data;
    }

    public void LoadGame(DataObject? data) => Flags = data?.Get("attribute", Flags) ?? Flags;
}
