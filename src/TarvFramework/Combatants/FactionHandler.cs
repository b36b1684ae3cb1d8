using System;
using Halden;

namespace TarvFramework;

/// <summary>How much one faction likes each faction of the project. Factions that have a value below 0 are its enemies.</summary>
public class FactionSympathy : BaseData
{
    /// <summary>This faction's sympathy for each faction, in the order of the project's list.</summary>
    [TarvEditorArray(TarvDataType.Faction)] public float[] sympathy;

    public FactionSympathy() => sympathy = PerEntry.Of(TarvDataType.Faction, 0f);

    public FactionSympathy(params float[] sympathy) => this.sympathy = [.. sympathy];
}

/// <summary>The factions' sympathy for each other at the start of a game.</summary>
public class FactionSympathySettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>The lowest sympathy that is allowed at the start of a game. During the game there is no limit.</summary>
    public float min = -1000;

    public float max = 1000;

    /// <summary>
    /// How much each faction likes each of the others. There is one entry for each faction, in the order of the project's list.
    /// </summary>
    [TarvEditorArray(TarvDataType.Faction)] public FactionSympathy[] data = [new(0, -1000, 1000), new(-1000, 0, -1000), new(1000, -1000, 0)];

    public override string FILENAME => "factionSympathy";

    // The sympathies are a table with a row and a column for each faction. If the list of factions changes, both have to change.

    public override void DataAdded(TarvDataType type, int index)
    {
        if (type != TarvDataType.Faction)
        {
            base.DataAdded(type, index);
            return;
        }
        foreach (var row in data)
            ArrayHelper.Add(ref row.sympathy, 0);
        ArrayHelper.Add(ref data, new());
        CheckMatrix();
    }

    public override void DataRemoved(TarvDataType type, int index, int index2)
    {
        base.DataRemoved(type, index, index2);
        if (type == TarvDataType.Faction)
            CheckMatrix();
    }

    public override void DataMoved(TarvDataType type, bool down, int index, int index2)
    {
        base.DataMoved(type, down, index, index2);
        if (type == TarvDataType.Faction)
            CheckMatrix();
    }

    /// <summary>
    /// Corrects the table of sympathies. If two factions have different sympathies for each other, both get the value of the faction that
    /// comes first in the list. A faction's sympathy for itself becomes 0, and all values are kept within the limits.
    /// </summary>
    public void CheckMatrix()
    {
        for (var a = 0; a < data.Length; a++)
            for (var b = 0; b < data[a].sympathy.Length; b++)
                data[a].sympathy[b] = Math.Clamp(a == b ? 0 : b < a ? data[b].sympathy[a] : data[a].sympathy[b], min, max);
    }
}

/// <summary>
/// Keeps the factions' current sympathy for each other. Faction A can like faction B more than B likes A. Methods that return or check the
/// sympathy between two factions use the sympathy of the first faction for the second.
/// </summary>
public class FactionHandler : ISaveData
{
    private static readonly PerWorld<FactionHandler> instance = new();

    // Each faction's sympathy for all the others.
    private FactionSympathy[] faction = [];

    private FactionHandler()
    {
        instance.Value = this;
        Init();
    }

    public static FactionHandler Instance => instance.Value ?? new FactionHandler();

    /// <summary>Sets the sympathy between all factions to the values with which a new game begins.</summary>
    public void Init()
    {
        var start = Tarv.FactionSympathy.data;
        faction = new FactionSympathy[Tarv.Factions.Count];
        for (var i = 0; i < faction.Length; i++)
            faction[i] = new(PerEntry.Of(TarvDataType.Faction, 0f, i < start.Length ? start[i].sympathy : []));
    }

    /// <summary>Returns whether one faction can have sympathy for the other: both must exist, and they must be different.</summary>
    private bool Know(int factionID, int factionID2) => factionID >= 0 && factionID != factionID2 && factionID2 >= 0
        && factionID < faction.Length && factionID2 < faction[factionID].sympathy.Length;

    public float GetSympathy(int factionID, int factionID2) =>
        Know(factionID, factionID2) ? faction[factionID].sympathy[factionID2] : 0;

    public bool IsEnemy(int factionID, int factionID2) => GetSympathy(factionID, factionID2) < 0;

    /// <summary>
    /// Changes the sympathy of both factions for each other. If they stop being enemies, their members no longer attack each
    /// other.
    /// </summary>
    public void ChangeSympathy(int factionID, int factionID2, float change, SimpleOperator op)
    {
        var wereEnemies = IsEnemy(factionID, factionID2);
        Change(factionID, factionID2, change, op);
        Change(factionID2, factionID, change, op);
        if (!wereEnemies || IsEnemy(factionID, factionID2))
            return;
        MoveAIComponent.MadePeace(factionID, factionID2);
        Tarv.Battle.Actions.MadePeace(factionID, factionID2);
        Tarv.Battle.SidesChanged();
    }

    private void Change(int factionID, int factionID2, float change, SimpleOperator op)
    {
        if (Know(factionID, factionID2))
            ValueHelper.UseSimpleOperator(ref faction[factionID].sympathy[factionID2], change, op);
    }

    /// <summary>Changes the sympathy between the faction of a killed combatant and an attacker's faction.</summary>
    /// <param name="factionID">The faction of the combatant who was killed.</param>
    /// <param name="factionID2">The attacker's faction.</param>
    /// <param name="change">The additional change for this combatant. The total change is this value plus
    /// <see cref="FactionSetting.changeKill"/> of the killed combatant's faction.</param>
    public void MemberKilled(int factionID, int factionID2, float change) =>
        ChangeSympathy(factionID, factionID2, Tarv.Factions.Get(factionID).changeKill + change, SimpleOperator.Add);

    /// <summary>
    /// Changes the sympathy between the first faction, which owned an item, and the second one, whose member has taken it.
    /// </summary>
    /// <param name="change">The additional change for this item. The total change is this value plus
    /// <see cref="FactionSetting.changeItem"/> of the first faction.</param>
    public void ItemTaken(int factionID, int factionID2, float change) =>
        ChangeSympathy(factionID, factionID2, Tarv.Factions.Get(factionID).changeItem + change, SimpleOperator.Add);

    /// <summary>
    /// Changes the sympathy between the first faction, which owned some money, and the second one, whose member has taken it.
    /// </summary>
    public void MoneyTaken(int factionID, int factionID2) =>
        ChangeSympathy(factionID, factionID2, Tarv.Factions.Get(factionID).changeMoney, SimpleOperator.Add);

    /// <summary>
    /// Returns the index of the benefit that the first faction grants the second, according to its current sympathy; −1 for none. If
    /// several benefits are possible, returns the first one.
    /// </summary>
    public int GetCurrentBenefit(int factionID, int factionID2)
    {
        if (!Know(factionID, factionID2))
            return -1;
        var grants = Tarv.Factions.Get(factionID).benefits;
        for (var i = 0; i < grants.Length; i++)
            if (grants[i] && Tarv.FactionBenefits.Get(i).InSympathyRange(GetSympathy(factionID, factionID2)))
                return i;
        return -1;
    }

    /// <summary>
    /// If the first faction currently grants the second one a benefit, replaces the price factors with those of the benefit.
    /// </summary>
    public void GetPriceModifiers(int factionID, int factionID2, ref float sell, ref float buy)
    {
        if (GetCurrentBenefit(factionID, factionID2) is >= 0 and var id)
            (sell, buy) = (Tarv.FactionBenefits.Get(id).sellMod, Tarv.FactionBenefits.Get(id).buyMod);
    }

    public DataObject SaveGame()
    {
        var data = new DataObject();
        data.Set("faction", Array.ConvertAll(faction, static row => row.GetData()));
        return data;
    }

    /// <summary>
    /// Loads the factions' saved sympathy for each other. Factions that the project didn't have when the game was saved keep their start
    /// values.
    /// </summary>
    public void LoadGame(DataObject? data)
    {
        var rows = data?.GetFileArray("faction") ?? [];
        for (var i = 0; i < Math.Min(rows.Length, faction.Length); i++)
            rows[i]?.Fill("sympathy", faction[i].sympathy);
    }
}
