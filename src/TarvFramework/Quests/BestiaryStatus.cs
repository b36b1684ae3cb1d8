using System;

namespace TarvFramework;

/// <summary>What the player knows of an enemy.</summary>
public class BestiaryStatus : ISaveData
{
    public BestiaryStatus() { }

    public BestiaryStatus(DataObject data) => LoadGame(data);

    /// <summary>The status values are known.</summary>
    public bool StatusValues { get; set; }

    public bool Equipment { get; set; }

    /// <summary>One for each attack attribute.</summary>
    public BestiaryAttribute[] AttackAttribute { get; private set; } = [];

    public BestiaryAttribute[] DefenceAttribute { get; private set; } = [];

    /// <summary>For each defence attribute: it is known which one the enemy has.</summary>
    public bool[] DefAttrID { get; private set; } = [];

    public void Clear() => throw new NotImplementedException();

    public bool IsComplete() => throw new NotImplementedException();

    /// <param name="changed">Becomes true when something changes; never false.</param>
    public void SetAllAttackAttributes(bool value, ref bool changed) => throw new NotImplementedException();

    public void SetAllDefenceAttributes(bool value, ref bool changed) => throw new NotImplementedException();

    public void SetAllDefenceAttributeIDs(bool value, ref bool changed) => throw new NotImplementedException();

    /// <summary>True when that was unknown.</summary>
    public bool SetAttackAttribute(int id, int id2, bool value) => throw new NotImplementedException();

    public bool SetDefenceAttribute(int id, int id2, bool value) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}

/// <summary>Which values of one attribute are known.</summary>
public class BestiaryAttribute(int size) : ISaveData
{
    private bool[] attribute = new bool[size];

    public bool this[int index] { get => attribute[index]; set => attribute[index] = value; }

    public int Count => attribute.Length;

    public bool IsComplete() => Array.TrueForAll(attribute, known => known);

    /// <param name="changed">Becomes true when something changes; never false.</param>
    public void SetAll(bool value, ref bool changed) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => attribute = data?.Get("attribute", attribute) ?? attribute;
}
