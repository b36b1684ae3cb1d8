using System;

namespace TarvFramework;

// Entries by which a combatant changes its equipment, its AI or its place. Without a part, slot or combatant (−1, none) they
// are the command's own button, which opens the list of the others.

/// <summary>A part of the body to equip.</summary>
public class EquipmentPartBMItem : BMItem
{
    public EquipmentPartBMItem(ChoiceContent? content, int partID, BattleMenuItem parent) : base(content) => throw new NotImplementedException();

    public override bool ActiveCheck(Combatant owner) => throw new NotImplementedException();

    public override bool Accepted(Combatant owner) => throw new NotImplementedException();
}

/// <summary>Equipment for a part.</summary>
public class EquipmentBMItem : BMItem
{
    public EquipmentBMItem(ChoiceContent? content, int partID, EquipShortcut equip) : base(content) => throw new NotImplementedException();

    public override void CreateDrag(Combatant owner) => throw new NotImplementedException();

    public override bool ActiveCheck(Combatant owner) => throw new NotImplementedException();

    public override bool Accepted(Combatant owner) => throw new NotImplementedException();
}

/// <summary>A slot for an AI behaviour.</summary>
public class AIBehaviourSlotBMItem : BMItem
{
    public AIBehaviourSlotBMItem(ChoiceContent? content, int slotIndex, BattleMenuItem parent) : base(content) => throw new NotImplementedException();

    public override bool Accepted(Combatant owner) => throw new NotImplementedException();
}

/// <summary>An AI behaviour for a slot; none empties it.</summary>
public class AIBehaviourBMItem : BMItem
{
    public AIBehaviourBMItem(ChoiceContent? content, int slotIndex, AIBehaviourShortcut? behaviour) : base(content) => throw new NotImplementedException();

    public override void CreateDrag(Combatant owner) => throw new NotImplementedException();

    public override bool ActiveCheck(Combatant owner) => throw new NotImplementedException();

    public override bool Accepted(Combatant owner) => throw new NotImplementedException();
}

/// <summary>A slot for an AI ruleset.</summary>
public class AIRulesetSlotBMItem : BMItem
{
    public AIRulesetSlotBMItem(ChoiceContent? content, int slotIndex, BattleMenuItem parent) : base(content) => throw new NotImplementedException();

    public override bool Accepted(Combatant owner) => throw new NotImplementedException();
}

/// <summary>An AI ruleset for a slot; none empties it.</summary>
public class AIRulesetBMItem : BMItem
{
    public AIRulesetBMItem(ChoiceContent? content, int slotIndex, AIRulesetShortcut? ruleset) : base(content) => throw new NotImplementedException();

    public override void CreateDrag(Combatant owner) => throw new NotImplementedException();

    public override bool ActiveCheck(Combatant owner) => throw new NotImplementedException();

    public override bool Accepted(Combatant owner) => throw new NotImplementedException();
}

/// <summary>A member who gets a command.</summary>
public class CommandBMItem : BMItem
{
    public CommandBMItem(ChoiceContent? content, Combatant? combatant, BattleMenuItem parent) : base(content) => throw new NotImplementedException();

    public override void CreateDrag(Combatant owner) => throw new NotImplementedException();

    public override bool ActiveCheck(Combatant owner) => throw new NotImplementedException();

    public override void Selected(Combatant owner) => throw new NotImplementedException();

    public override bool Accepted(Combatant owner) => throw new NotImplementedException();

    public override bool Contains(Combatant owner, Combatant target) => throw new NotImplementedException();
}

/// <summary>A member who takes the place of the menu's owner.</summary>
public class ChangeMemberBMItem : BMItem
{
    public ChangeMemberBMItem(ChoiceContent? content, Combatant? combatant) : base(content) => throw new NotImplementedException();

    public override void CreateDrag(Combatant owner) => throw new NotImplementedException();

    public override bool ActiveCheck(Combatant owner) => throw new NotImplementedException();

    public override void Selected(Combatant owner) => throw new NotImplementedException();

    public override bool Accepted(Combatant owner) => throw new NotImplementedException();
}

/// <summary>Lets the AI choose.</summary>
public class AutoBMItem : BMItem
{
    public AutoBMItem(ChoiceContent? content, bool wholeGroup) : base(content) => throw new NotImplementedException();

    public override bool ActiveCheck(Combatant owner) => throw new NotImplementedException();

    public override bool Accepted(Combatant owner) => throw new NotImplementedException();
}
