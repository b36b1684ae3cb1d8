using System;

namespace TarvFramework;

public abstract class BMItem
{
    public bool ActiveCheck(Combatant owner) => throw new NotImplementedException();

    public void Selected(Combatant owner) => throw new NotImplementedException();

    public bool Accepted(Combatant owner) => throw new NotImplementedException();

    public bool Contains(Combatant owner, Combatant target) => throw new NotImplementedException();

    public bool ChangeUseLevel(int change, Combatant owner) => throw new NotImplementedException();
}

public class ActiveCheck
{
    public void Escape() => throw new NotImplementedException();

    public void Selected(Combatant owner) => throw new NotImplementedException();
}

public class AbilityBMItem : BaseData
{
    public bool blockBattleCamera;
}

public class ItemBMItem
{
    public ItemShortcut? item;
    public bool blockBattleCamera;
}

public class TargetBMItem : BaseData
{
    public bool blockBattleCamera;
}

public class TypeBMItem : BaseData
{
    [TarvEditorInfo(TarvDataType.ItemType)] public int typeID;
    public BattleMenuItem? parent;
    public bool isSubMenu;
    public bool hasSubTypes;
    public int slotIndex;
}
