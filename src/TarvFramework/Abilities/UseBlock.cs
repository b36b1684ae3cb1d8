using System;

namespace TarvFramework;

public enum UseBlockScope { Single = 0, Type = 1, RootType = 2, All = 3 }

public enum UseBlockType { Ability = 0, Item = 1 }

/// <summary>Keeps a combatant from using an ability or item again for a while.</summary>
public class UseBlock
{
    public UseBlock(UseBlockType type, UseBlockScope scope, int id, float time, EndAfter endType) => throw new NotImplementedException();

    public bool IsAbility => throw new NotImplementedException();

    public bool IsItem => throw new NotImplementedException();

    public bool IsBlocked(UseBlockType type, int id) => throw new NotImplementedException();

    public string GetReuseTimeText(int decimals) => throw new NotImplementedException();

    /// <summary>True when the block has run out.</summary>
    public bool ReduceTurn(Combatant combatant) => throw new NotImplementedException();

    public bool ReduceTime(float seconds, Combatant combatant) => throw new NotImplementedException();

    public bool IsRemoveOnBattleEnd() => throw new NotImplementedException();
}

/// <summary>Takes a temporary ability away after a while.</summary>
public class RemoveTemporaryAbility
{
    public RemoveTemporaryAbility(int id, float time, EndAfter endType) => throw new NotImplementedException();

    public void Remove(Combatant combatant) => throw new NotImplementedException();

    /// <summary>True when its time has come.</summary>
    public bool ReduceTurn() => throw new NotImplementedException();

    public bool ReduceTime(float seconds) => throw new NotImplementedException();

    public bool IsRemoveOnBattleEnd() => throw new NotImplementedException();
}
