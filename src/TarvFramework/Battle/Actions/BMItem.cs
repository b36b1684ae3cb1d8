using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>An entry of an open battle menu: a button, and what happens when it is selected and accepted.</summary>
public abstract class BMItem(ChoiceContent? content)
{
    public ChoiceContent? Content => content;

    /// <summary>Adds to the button what can be dragged, clicked and shown.</summary>
    public virtual void CreateDrag(Combatant owner) { }

    /// <summary>Finds out whether the entry can be used now, and answers whether that has changed.</summary>
    public virtual bool ActiveCheck(Combatant owner) => false;

    public virtual void Selected(Combatant owner) => owner.BattleMenu?.TargetHighlight.Clear();

    /// <returns>False when nothing came of it.</returns>
    public abstract bool Accepted(Combatant owner);

    /// <summary>The combatant is a target of this entry.</summary>
    public virtual bool Contains(Combatant owner, Combatant target) => false;

    public virtual bool ContainsAny(Combatant owner, List<Combatant> list) => false;

    public virtual bool ChangeUseLevel(int change, Combatant owner) => false;
}

/// <summary>Returns to the list before.</summary>
public class BackBMItem(ChoiceContent? content) : BMItem(content)
{
    public override bool Accepted(Combatant owner)
    {
        owner.BattleMenu?.Back();
        return owner.BattleMenu != null;
    }
}

/// <summary>A command without settings of its own: to defend, escape, end the turn or use the battle grid.</summary>
public class BaseBMItem : BMItem
{
    public BaseBMItem(ChoiceContent? content, BMItemType type) : base(content) => throw new NotImplementedException();

    public override bool ActiveCheck(Combatant owner) => throw new NotImplementedException();

    public override bool Accepted(Combatant owner) => throw new NotImplementedException();
}

/// <summary>An ability to use.</summary>
public class AbilityBMItem : BMItem
{
    public AbilityBMItem(ChoiceContent? content, AbilityShortcut ability, bool blockBattleCamera = false) : base(content) => throw new NotImplementedException();

    public override void CreateDrag(Combatant owner) => throw new NotImplementedException();

    public override bool ActiveCheck(Combatant owner) => throw new NotImplementedException();

    public override void Selected(Combatant owner) => throw new NotImplementedException();

    public override bool Accepted(Combatant owner) => throw new NotImplementedException();

    public override bool ChangeUseLevel(int change, Combatant owner) => throw new NotImplementedException();
}

/// <summary>An item to use.</summary>
public class ItemBMItem : BMItem
{
    public ItemBMItem(ChoiceContent? content, ItemShortcut item, bool blockBattleCamera = false) : base(content) => throw new NotImplementedException();

    public override void CreateDrag(Combatant owner) => throw new NotImplementedException();

    public override bool ActiveCheck(Combatant owner) => throw new NotImplementedException();

    public override void Selected(Combatant owner) => throw new NotImplementedException();

    public override bool Accepted(Combatant owner) => throw new NotImplementedException();
}

/// <summary>A target, or a group of them, for an ability or item.</summary>
public class TargetBMItem : BMItem
{
    public TargetBMItem(ChoiceContent? content, List<Combatant> targets, IShortcut shortcut, bool blockBattleCamera = false) : base(content) => throw new NotImplementedException();

    public override void CreateDrag(Combatant owner) => throw new NotImplementedException();

    public override bool ActiveCheck(Combatant owner) => throw new NotImplementedException();

    public override void Selected(Combatant owner) => throw new NotImplementedException();

    public override bool Accepted(Combatant owner) => throw new NotImplementedException();

    public override bool Contains(Combatant owner, Combatant target) => throw new NotImplementedException();

    public override bool ContainsAny(Combatant owner, List<Combatant> list) => throw new NotImplementedException();
}

/// <summary>A type of abilities, items or AI; −1 for all.</summary>
public class TypeBMItem : BMItem
{
    public TypeBMItem(ChoiceContent? content, int typeID, BattleMenuItem parent, bool isSubMenu, bool hasSubTypes, int slotIndex = 0) : base(content) => throw new NotImplementedException();

    public override bool ActiveCheck(Combatant owner) => throw new NotImplementedException();

    public override bool Accepted(Combatant owner) => throw new NotImplementedException();
}
