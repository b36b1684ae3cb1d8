using System;

namespace TarvFramework;

/// <summary>What the player's side has won and not yet collected.</summary>
public partial class Battle
{
    public bool HasGains => throw new NotImplementedException();

    public void EnemyDefeated(Combatant? enemy) => throw new NotImplementedException();

    /// <summary>By the gain's own chance.</summary>
    public void AddLoot(ItemGain? gain) => throw new NotImplementedException();

    public void AddExperienceReward(int statusID, int exp, int level, int classLevel) => throw new NotImplementedException();

    public void AddNormalStatusValueReward(int statusID, int value) => throw new NotImplementedException();

    public void ClearGains() => throw new NotImplementedException();

    /// <param name="autoClose">Seconds until each page closes by itself; −1 for never.</param>
    /// <param name="next">The event's step behind the dialogue.</param>
    public void CollectGains(
        bool collectLoot, bool collectExp, bool showGains, float autoClose, bool autoCloseBlockAccept, bool useItemBox,
        bool itemBoxAddType, string itemBoxID, BaseEvent? baseEvent, int next) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();
}
