/*
 * Fills slots of a combatant's battle AI from a menu, with behaviours in one part and rulesets in
 * the other. Both classes hold the designer's settings and answer the questions of AIMenuPart,
 * which has no knowledge of either kind beyond its type arguments. Types and entries come from the
 * AICollectionHandler that is passed in, while slots are read and changed on the CombatantAI. The
 * two classes mirror each other member by member and share no state, so a change to one usually
 * needs its twin in the other.
 */
using System.Collections.Generic;

namespace TarvFramework.Menu.Parts;

/// <summary>Lets the player equip a combatant's battle AI with behaviours.</summary>
[TarvEditorHelp("AI Behaviour")]
public class AIBehaviourMenuPart : AIMenuPart<AIBehaviourShortcut, AIBehaviour>
{
    public MenuBoxDisplay displayBehaviour = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int behaviourBoxID;
    public bool showBehaviourPortraits;
    /// <summary>
    /// Takes effect only while showBehaviourPortraits is true; ListSettings passes −1 otherwise.
    /// </summary>
    [TarvEditorInfo(TarvDataType.PortraitType)] public int behaviourPortraitTypeID;
    public AddBackButton behaviourBackButton = new();
    public bool enableDragBehaviours;
    public bool enableClickBehaviours;
    public int clickCountBehaviours = 2;
    public bool enableTooltipBehaviours;

    /// <summary>
    /// Calls the base first, so that its buttons are upgraded too, and then reads this list's back
    /// button under its own two keys.
    /// </summary>
    protected override void ReadOlderButtons(DataObject data)
    {
        base.ReadOlderButtons(data);
        behaviourBackButton.DataUpgrade(data, "addBackBehaviour", "backFirstBehaviour");
    }

    protected internal override MenuBoxDisplay TypesToNext => displayBehaviour;

    /// <summary>
    /// Built anew from the fields on each read, so a later read picks up changed fields. With
    /// portraits off and behaviourPortraitTypeID 3, the second argument is −1, not 3.
    /// </summary>
    private protected override AIListSettings ListSettings => new(
        behaviourBoxID, showBehaviourPortraits ? behaviourPortraitTypeID : -1, behaviourBackButton, new(enableDragBehaviours, enableClickBehaviours, clickCountBehaviours, enableTooltipBehaviours));

    private protected override MarkNewContent Marking => MarkNewContent.AIBehaviour;

    private protected override IReadOnlyList<AISlot<AIBehaviourShortcut, AIBehaviour>> GetSlots(CombatantAI ai) => ai.AIBehaviourSlot;

    /// <summary>
    /// The one flag usesCollection fills two parameters of EquipAIBehaviour, so both always agree
    /// here.
    /// </summary>
    private protected override void Equip(CombatantAI ai, int id, int slot, bool usesCollection) =>
        ai.EquipAIBehaviour(id, slot, usesCollection, usesCollection, notify: true);

    private protected override void Unequip(CombatantAI ai, int slot) => ai.UnequipAIBehaviour(slot, collect: true, notify: true);

    private protected override List<int> GetTypes(AICollectionHandler collection, int parentType) => collection.GetAIBehaviourTypes(parentType);

    private protected override bool HasType(AICollectionHandler collection, bool checkParent, int typeID, bool checkNewContent) =>
        collection.HasAIBehaviourType(checkParent, typeID, checkNewContent);

    /// <summary>
    /// Takes typeID before checkParent, the reverse of HasType.
    /// </summary>
    private protected override List<AIBehaviourShortcut> GetByType(AICollectionHandler collection, int typeID, bool checkParent) =>
        collection.GetAIBehavioursByType(typeID, checkParent);
}

/// <summary>Lets the player equip a combatant's battle AI with rulesets.</summary>
[TarvEditorHelp("AI Ruleset")]
public class AIRulesetMenuPart : AIMenuPart<AIRulesetShortcut, AIRuleset>
{
    public MenuBoxDisplay displayRuleset = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int rulesetBoxID;
    public bool showRulesetPortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int rulesetPortraitTypeID;
    public AddBackButton rulesetBackButton = new();
    public bool enableDragRulesets;
    public bool enableClickRulesets;
    public int clickCountRulesets = 2;
    public bool enableTooltipRulesets;

    /// <summary>
    /// The keys differ from those for behaviours, since each list has its own back button.
    /// </summary>
    protected override void ReadOlderButtons(DataObject data)
    {
        base.ReadOlderButtons(data);
        rulesetBackButton.DataUpgrade(data, "addBackRuleset", "backFirstRuleset");
    }

    protected internal override MenuBoxDisplay TypesToNext => displayRuleset;

    private protected override AIListSettings ListSettings => new(
        rulesetBoxID, showRulesetPortraits ? rulesetPortraitTypeID : -1, rulesetBackButton, new(enableDragRulesets, enableClickRulesets, clickCountRulesets, enableTooltipRulesets));

    private protected override MarkNewContent Marking => MarkNewContent.AIRuleset;

    /// <summary>
    /// The list type offers no way to replace a slot; changes go through Equip and Unequip.
    /// </summary>
    private protected override IReadOnlyList<AISlot<AIRulesetShortcut, AIRuleset>> GetSlots(CombatantAI ai) => ai.AIRulesetSlot;

    private protected override void Equip(CombatantAI ai, int id, int slot, bool usesCollection) =>
        ai.EquipAIRuleset(id, slot, usesCollection, usesCollection, notify: true);

    /// <summary>
    /// Has no usesCollection parameter as Equip does: collect is true for every removal.
    /// </summary>
    private protected override void Unequip(CombatantAI ai, int slot) => ai.UnequipAIRuleset(slot, collect: true, notify: true);

    private protected override List<int> GetTypes(AICollectionHandler collection, int parentType) => collection.GetAIRulesetTypes(parentType);

    private protected override bool HasType(AICollectionHandler collection, bool checkParent, int typeID, bool checkNewContent) =>
        collection.HasAIRulesetType(checkParent, typeID, checkNewContent);

    private protected override List<AIRulesetShortcut> GetByType(AICollectionHandler collection, int typeID, bool checkParent) =>
        collection.GetAIRulesetsByType(typeID, checkParent);
}
