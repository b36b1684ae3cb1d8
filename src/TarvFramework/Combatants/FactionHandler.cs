using System;
using Halden;

namespace TarvFramework;

/// <summary>What one faction thinks of each; below 0 it is an enemy.</summary>
public class FactionSympathy : BaseData
{
    [TarvEditorArray(TarvDataType.Faction)] public float[] sympathy;

    public FactionSympathy() => sympathy = PerEntry.Of(TarvDataType.Faction, 0f);

    public FactionSympathy(params float[] sympathy) => this.sympathy = [.. sympathy];
}

/// <summary>How the factions think of each other when a game begins.</summary>
public class FactionSympathySettings(TarvProjectAsset project) : BlockSettings(project)
{
    public float min = -1000;
    public float max = 1000;
    [TarvEditorArray(TarvDataType.Faction)] public FactionSympathy[] data = [new(0, -1000, 1000), new(-1000, 0, -1000), new(1000, -1000, 0)];

    public override string FILENAME => "factionSympathy";
}

/// <summary>How the factions think of each other now. The first faction of two is the one that thinks.</summary>
public class FactionHandler : ISaveData
{
    private static readonly PerWorld<FactionHandler> instance = new();

    private FactionHandler() => instance.Value = this;

    public static FactionHandler Instance => instance.Value ?? new FactionHandler();

    /// <summary>Back to how it was when the game began.</summary>
    public void Init() => throw new NotImplementedException();

    public float GetSympathy(int factionID, int factionID2) => throw new NotImplementedException();

    public bool IsEnemy(int factionID, int factionID2) => throw new NotImplementedException();

    /// <summary>In both directions.</summary>
    public void ChangeSympathy(int factionID, int factionID2, float change, SimpleOperator op) => throw new NotImplementedException();

    /// <param name="factionID">Whose member was killed.</param>
    /// <param name="change">Beside what the faction itself says.</param>
    public void MemberKilled(int factionID, int factionID2, float change) => throw new NotImplementedException();

    public void ItemTaken(int factionID, int factionID2, float change) => throw new NotImplementedException();

    public void MoneyTaken(int factionID, int factionID2) => throw new NotImplementedException();

    /// <summary>−1 for none.</summary>
    public int GetCurrentBenefit(int factionID, int factionID2) => throw new NotImplementedException();

    /// <summary>Without a benefit both stay as they are.</summary>
    public void GetPriceModifiers(int factionID, int factionID2, ref float sell, ref float buy) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
