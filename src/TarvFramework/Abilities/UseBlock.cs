using System;

namespace TarvFramework;

public class UseBlock
{
    public bool IsBlocked(UseBlockType useBlockType, int id) => throw new NotImplementedException();

    public string GetReuseTimeText(int decimals) => throw new NotImplementedException();

    public bool ReduceTurn(Combatant combatant) => throw new NotImplementedException();

    public bool ReduceTime(float seconds, Combatant combatant) => throw new NotImplementedException();

    public bool IsRemoveOnBattleEnd() => throw new NotImplementedException();
}

public enum UseBlockType { Ability = 0, Item = 1 }
