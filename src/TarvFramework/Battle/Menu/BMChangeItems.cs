using System.Collections.Generic;
using TarvFramework.UI;

namespace TarvFramework;

// Many of these classes have two uses. For example, an EquipmentPartBMItem with an equipment part is the menu entry for this part. With −1
// instead of a part, it is the button that opens the list of all parts.

/// <summary>A battle menu entry that changes the combatant's equipment or AI immediately, without an action.</summary>
public abstract class ChangeBMItem(ChoiceContent? content) : BMItem(content)
{
    private protected abstract void Change(Combatant owner);

    /// <summary>
    /// Makes the change, and then shows the menu's first list again. If another member has opened the menu to give the
    /// combatant a command, the menu closes instead.
    /// </summary>
    public override bool Accepted(Combatant owner)
    {
        if (owner.BattleMenu is not { } menu)
            return false;
        Change(owner);
        if (menu.CommandedBy != null)
            owner.EndBattleMenu(cancel: true);
        else
            menu.Show(reset: true);
        return true;
    }
}

/// <summary>
/// A battle menu entry that lists the equipment for one part, for example for a hand. If <paramref name="partID"/> is −1, it
/// lists the parts.
/// </summary>
public class EquipmentPartBMItem(ChoiceContent? content, int partID, BattleMenuItem parent) : BMItem(content)
{
    public override bool ActiveCheck(Combatant owner) => SetActive(!owner.Status.BlockEquipmentChange
        && (partID < 0 || owner.Equipment[partID] is { Available: true, Locked: false } && owner.Inventory.GetEquipmentByPart(partID).Count > 0));

    public override bool Accepted(Combatant owner)
    {
        if (owner.BattleMenu is not { } menu)
            return false;
        List<BMItem> list = [];
        if (partID >= 0)
        {
            foreach (var equip in owner.Inventory.GetEquipmentByPart(partID))
                list.Add(new EquipmentBMItem(menu.Settings.contentLayout.GetChoiceContent(equip), partID, equip));
            return Show(menu, list, BattleMenuMode.Equipment);
        }
        if (parent.settings is EquipmentBattleMenuItem settings)
            foreach (var part in owner.Equipment.GetAvailableParts())
                if (!Tarv.EquipmentParts.Get(part).hidden)
                    list.Add(new EquipmentPartBMItem(settings.GetChoiceContent(owner, part), part, parent));
        return Show(menu, list, BattleMenuMode.EquipmentPart);
    }
}

/// <summary>A battle menu entry that equips a weapon or a piece of armour, for example a sword in the right hand.</summary>
public class EquipmentBMItem(ChoiceContent? content, int partID, EquipShortcut equip) : ChangeBMItem(content)
{
    public override void CreateDrag(Combatant owner)
    {
        if (owner.BattleMenu is { Settings: { showEquipPortraits: true } settings })
            Content.portrait ??= equip.GetPortrait(settings.equipPortraitTypeID);
    }

    public override bool ActiveCheck(Combatant owner) => SetActive(equip.CanEquip(owner));

    private protected override void Change(Combatant owner) => owner.Equipment.Equip(partID, equip, owner.Inventory);
}

/// <summary>
/// A battle menu entry that lists what the player can put into a slot of the battle AI. If <paramref name="slotIndex"/> is −1, it
/// lists the slots.
/// </summary>
public abstract class AISlotBMItem(ChoiceContent? content, int slotIndex, BattleMenuItem parent) : BMItem(content)
{
    public override bool Accepted(Combatant owner)
    {
        if (owner.BattleMenu is not { } menu || parent.settings is not AIBattleMenuItem settings)
            return false;
        if (slotIndex < 0)
            return Show(menu, settings.GetSlots(owner, parent), settings.SlotMode);
        var list = settings.GetSlotEntries(owner, menu.Settings, parent, slotIndex, out var mode);
        return Show(menu, list, mode);
    }
}

/// <summary>A battle menu entry that puts an AI behaviour or ruleset into a slot, or empties the slot if <paramref name="ai"/> is null.</summary>
public abstract class AIBMItem(ChoiceContent? content, IShortcut? ai) : ChangeBMItem(content)
{
    /// <summary>Returns the type of portrait that the menu shows for this entry's AI, or null if it shows none.</summary>
    private protected abstract int? GetPortraitType(BattleMenu settings);

    /// <summary>Returns whether the slot contains anything. An ability can remove the slot while the player is choosing.</summary>
    private protected abstract bool IsSlotEquipped(Combatant owner);

    public override void CreateDrag(Combatant owner)
    {
        if (owner.BattleMenu is { } menu && GetPortraitType(menu.Settings) is { } portraitType)
            Content.portrait ??= ai?.GetPortrait(portraitType);
    }

    public override bool ActiveCheck(Combatant owner) => SetActive(ai?.CanUse(owner, checkTime: false, checkUseCosts: true) ?? IsSlotEquipped(owner));
}

/// <summary>A battle menu entry for a slot that can hold an AI behaviour.</summary>
public class AIBehaviourSlotBMItem(ChoiceContent? content, int slotIndex, BattleMenuItem parent) : AISlotBMItem(content, slotIndex, parent);

/// <summary>A battle menu entry that puts an AI behaviour into a slot, or empties the slot if <paramref name="behaviour"/> is null.</summary>
public class AIBehaviourBMItem(ChoiceContent? content, int slotIndex, AIBehaviourShortcut? behaviour) : AIBMItem(content, behaviour)
{
    private protected override int? GetPortraitType(BattleMenu settings) =>
        settings.showAIBehaviourPortraits ? settings.aiBehaviourPortraitTypeID : null;

    private protected override bool IsSlotEquipped(Combatant owner) =>
        DefinitionList.Has(owner.AI.AIBehaviourSlot, slotIndex) && owner.AI.AIBehaviourSlot[slotIndex].Equipped;

    private protected override void Change(Combatant owner)
    {
        if (behaviour == null)
            owner.AI.UnequipAIBehaviour(slotIndex, collect: true, notify: true);
        else
            owner.AI.EquipAIBehaviour(behaviour.ID, slotIndex, collect: true, fromCollection: true, notify: true);
    }
}

/// <summary>A battle menu entry for a slot that can hold an AI ruleset.</summary>
public class AIRulesetSlotBMItem(ChoiceContent? content, int slotIndex, BattleMenuItem parent) : AISlotBMItem(content, slotIndex, parent);

/// <summary>A battle menu entry that puts an AI ruleset into a slot, or empties the slot if <paramref name="ruleset"/> is null.</summary>
public class AIRulesetBMItem(ChoiceContent? content, int slotIndex, AIRulesetShortcut? ruleset) : AIBMItem(content, ruleset)
{
    private protected override int? GetPortraitType(BattleMenu settings) =>
        settings.showAIRulesetPortraits ? settings.aiRulesetPortraitTypeID : null;

    private protected override bool IsSlotEquipped(Combatant owner) =>
        DefinitionList.Has(owner.AI.AIRulesetSlot, slotIndex) && owner.AI.AIRulesetSlot[slotIndex].Equipped;

    private protected override void Change(Combatant owner)
    {
        if (ruleset == null)
            owner.AI.UnequipAIRuleset(slotIndex, collect: true, notify: true);
        else
            owner.AI.EquipAIRuleset(ruleset.ID, slotIndex, collect: true, fromCollection: true, notify: true);
    }
}

/// <summary>
/// A battle menu entry for a group member to whom the menu's combatant can give a command. If
/// <paramref name="combatant"/> is null, the entry opens the list of these members.
/// </summary>
public class CommandBMItem(ChoiceContent? content, Combatant? combatant, BattleMenuItem parent) : BMItem(content)
{
    public override void CreateDrag(Combatant owner)
    {
        if (owner.BattleMenu is { Settings: { showCommandPortraits: true } settings })
            Content.portrait ??= combatant?.GetPortrait(settings.commandPortraitTypeID);
    }

    /// <summary>Updates whether the entry can be used. A member who is receiving a command can't give one at the same time.</summary>
    public override bool ActiveCheck(Combatant owner) => SetActive(combatant != null ? combatant is { Dead: false, Status.StopMove: false }
        : owner.BattleMenu is { CommandedBy: null } && !owner.Status.BlockCommand && CommandAvailable(owner));

    private bool CommandAvailable(Combatant owner) => owner.Group.GetBattle().Exists(member => CanCommand(owner, member));

    private bool CanCommand(Combatant owner, Combatant member) =>
        member != owner && member.Battle.InBattle == owner.Battle.InBattle
        && (parent.settings is not CommandBattleMenuItem { onlyAICombatants: true } || member.IsAIControlled());

    public override void Selected(Combatant owner) => owner.BattleMenu?.TargetHighlight.SelectTarget(combatant, null);

    public override bool Accepted(Combatant owner)
    {
        if (owner.BattleMenu is not { } menu)
            return false;
        if (combatant != null)
        {
            menu.Command(combatant);
            return true;
        }
        List<BMItem> list = [];
        foreach (var member in owner.Group.GetBattle())
            if (CanCommand(owner, member))
                list.Add(new CommandBMItem(menu.GetCombatantChoice(member), member, parent));
        return Show(menu, list, BattleMenuMode.Command);
    }

    public override bool Contains(Combatant owner, Combatant target) => target == combatant;
}

/// <summary>
/// A battle menu entry for a group member who can take the owner's place in the battle. If
/// <paramref name="combatant"/> is null, the entry opens the list of these members.
/// </summary>
public class ChangeMemberBMItem(ChoiceContent? content, Combatant? combatant) : BMItem(content)
{
    public override void CreateDrag(Combatant owner)
    {
        if (owner.BattleMenu is { Settings: { showChangePortraits: true } settings })
            Content.portrait ??= combatant?.GetPortrait(settings.changePortraitTypeID);
    }

    public override bool ActiveCheck(Combatant owner) => SetActive(combatant != null ? new ChangeMemberAction(owner, combatant).CanUse()
        : ChangeMemberAction.CanLeave(owner) && owner.Group.GetReserve().Count > 0 && owner.Battle.CanUse(Tarv.Battle.GetChangeMemberActionCost(owner)));

    public override void Selected(Combatant owner) => owner.BattleMenu?.TargetHighlight.SelectTarget(combatant, null);

    public override bool Accepted(Combatant owner)
    {
        if (owner.BattleMenu is not { } menu)
            return false;
        if (combatant != null)
        {
            menu.AddAction(new ChangeMemberAction(owner, combatant));
            return true;
        }
        List<BMItem> list = [];
        foreach (var member in owner.Group.GetReserve())
            if (member != owner)
                list.Add(new ChangeMemberBMItem(menu.GetCombatantChoice(member), member));
        return Show(menu, list, BattleMenuMode.ChangeMember);
    }
}

/// <summary>A battle menu entry that lets the AI choose the next action of the combatant or of the whole group.</summary>
public class AutoBMItem(ChoiceContent? content, bool wholeGroup) : BMItem(content)
{
    public override bool ActiveCheck(Combatant owner) => SetActive(!owner.Status.StopMove);

    public override bool Accepted(Combatant owner)
    {
        if (wholeGroup)
            Tarv.Battle.System?.SetGroupAuto(owner);
        var (allies, enemies) = (owner.Actions.Near(Consider.No, Consider.Ignore), owner.Actions.Near(Consider.Yes, Consider.Ignore));
        owner.BattleMenu?.AddAction(owner.AI.GetAction(allies, enemies));
        return true;
    }
}
