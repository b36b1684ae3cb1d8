using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Rules that a combatant can equip. They decide what the combatant's AI does first, what it must not do, and whom it targets.
/// </summary>
public class AIRuleset : EquippableAI
{
    [TarvEditorInfo(TarvDataType.AIType)] public int typeID;

    /// <summary>
    /// Whether each combatant who equips the ruleset needs a separate copy of it. Otherwise a single copy is enough for everybody.
    /// </summary>
    public bool useQuantity;

    /// <summary>The template of the object that shows the AI ruleset in a scene, where the player can collect it.</summary>
    public WorldObject? template;
    public Vector3 spawnOffset;

    /// <summary>
    /// The change of sympathy between the owner's faction and the thief's faction when the ruleset is stolen. Negative values lower the
    /// sympathy. <see cref="FactionSetting.changeItem"/> is added to this value.
    /// </summary>
    public float sympathyChange;

    /// <summary>The chance that the ruleset applies, in percent. Decided again each time that the AI uses the ruleset.</summary>
    public FloatValue chanceValue = new(100);
    public PriceSettings price = new();

    /// <summary>
    /// Whether <see cref="moveAIChange"/> is applied to the combatant's move AI only when this ruleset has chosen an action.
    /// Otherwise it is applied as soon as the ruleset is equipped.
    /// </summary>
    public bool moveAIChangeOnUse;
    public MoveAIChange moveAIChange = new();

    /// <summary>Whether a combatant can equip only one copy of this ruleset at a time.</summary>
    public bool singleEquip = true;

    /// <summary>Whether a combatant must meet <see cref="equipRequirement"/> to equip the ruleset.</summary>
    public bool useEquipRequirements;

    /// <summary>
    /// Whether the ruleset is taken off as soon as its combatant no longer meets <see cref="equipRequirement"/>. Used
    /// only if <see cref="useEquipRequirements"/> is true.
    /// </summary>
    public bool autoUnequip;
    public SimpleCombatantRequirement? equipRequirement;

    /// <summary>Whether the ruleset has an effect only while its combatant meets <see cref="userRequirement"/>.</summary>
    public bool useUserRequirements;
    public SimpleCombatantRequirement? userRequirement;

    /// <summary>
    /// Whether the notifications about gaining and losing the ruleset are defined here, instead of in the inventory settings.
    /// </summary>
    public bool ownNotifications;
    public AINotification? addedNotification;
    public AINotification? removedNotification;
    public bool ownConsoleAdd;
    public ConsoleTextAI? consoleAdd;
    public bool ownConsoleRemove;
    public ConsoleTextAI? consoleRemove;
    public TypePrefabViewPortrait[] portrait = [];

    /// <summary>The rules of this ruleset, in order of precedence.</summary>
    public AIRule[] rule = [];

    public AIRuleset() { }

    public AIRuleset(string name) : base(name) { }

    public override int TypeID => typeID;

    protected override string IconWord => "airuleset";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        OlderPortraits.Read(data, ref portrait);
    }

    internal override SimpleCombatantRequirement? KeptRequirement => useEquipRequirements && autoUnequip ? equipRequirement : null;

    internal override AINotification GetNotification(bool isAdded) => isAdded
        ? OwnOrDefault.Of(ownNotifications, addedNotification, Tarv.InventorySettings.notifications.aiRulesetAdded)
        : OwnOrDefault.Of(ownNotifications, removedNotification, Tarv.InventorySettings.notifications.aiRulesetRemoved);

    internal override ConsoleTextAI GetConsoleText(bool isAdded) => isAdded
        ? OwnOrDefault.Of(ownConsoleAdd, consoleAdd, Tarv.ConsoleSettings.aiRulesetAdd)
        : OwnOrDefault.Of(ownConsoleRemove, consoleRemove, Tarv.ConsoleSettings.aiRulesetRemove);

    public override bool CheckRequirements(Combatant user) => TakesPart(user, chanceValue, useUserRequirements, userRequirement);

    public override bool CanEquip(Combatant user) =>
        !(singleEquip && user.AI.IsAIRulesetEquipped(ID)) && !(useEquipRequirements && equipRequirement?.Check(user) == false);

    public override IPortrait? GetPortrait(int typeID) => TypePrefabViewPortrait.GetPortrait(typeID, portrait, template);

    public override WorldObject? GetTemplateInstance() => template.IsAlive() ? HaldenWrapper.Instantiate(template) : null;

    public override BaseAction? GetAction(Combatant user, List<Combatant> allies, List<Combatant> enemies)
    {
        if (!CheckRequirements(user) || FindAction(user, allies, enemies) is not { } action)
            return null;
        foreach (var entry in rule)
            if (entry is { type: AIRuleType.Target, target: { bindToRuleset: true } target } && target.SetActionTargets(action, user, allies, enemies))
                break;
        if (moveAIChangeOnUse)
            moveAIChange.Change(user);
        ChangeMoveAI(user, onUse: true);
        return action;
    }

    private BaseAction? FindAction(Combatant user, List<Combatant> allies, List<Combatant> enemies)
    {
        foreach (var entry in rule)
            if (entry.GetAction(user, allies, enemies) is { } action)
                return action;
        return null;
    }

    private bool ChangeMoveAI(Combatant user, bool onUse)
    {
        foreach (var entry in rule)
            if (entry is { type: AIRuleType.MoveAI, moveAI: { } change } && change.moveAIChangeOnUse == onUse && change.moveAIChange.Change(user))
                return true;
        return false;
    }

    public override bool ChangeMoveAI(Combatant user) =>
        CheckRequirements(user) && (!moveAIChangeOnUse && moveAIChange.Change(user) || ChangeMoveAI(user, onUse: false));

    /// <summary>
    /// Chooses targets for any action of the AI, with the rules that aren't bound to this ruleset's own
    /// actions. Returns whether any targets were found.
    /// </summary>
    public bool SetActionTargets(BaseAction action, Combatant user, List<Combatant> allies, List<Combatant> enemies)
    {
        if (!CheckRequirements(user))
            return false;
        foreach (var entry in rule)
            if (entry is { type: AIRuleType.Target, target: { bindToRuleset: false } target } && target.SetActionTargets(action, user, allies, enemies))
                return true;
        return false;
    }

    // These methods return false if the ruleset forbids an action. The ruleset forbids nothing if its
    // requirements aren't met or its chance fails.

    public bool CanUseAbility(Combatant user, int abilityID) =>
        !CheckRequirements(user) || !Array.Exists(rule, entry => entry.type == AIRuleType.BlockAbility && entry.blockAbility?.CanUse(abilityID) == false);

    public bool CanUseAttack(Combatant user) => !CheckRequirements(user) || !Array.Exists(rule, static entry => entry.type == AIRuleType.BlockAttack);

    public bool CanUseCounterAttack(Combatant user) =>
        !CheckRequirements(user) || !Array.Exists(rule, static entry => entry.type == AIRuleType.BlockCounterAttack);

    public bool CanUseItem(Combatant user, int itemID) =>
        !CheckRequirements(user) || !Array.Exists(rule, entry => entry.type == AIRuleType.BlockItem && entry.blockItem?.CanUse(itemID) == false);
}

public class AIRulesetsSettings(TarvProjectAsset project) : LanguageListSettings<AIRuleset>(project, [new("Default")])
{
    public override string FILENAME => "aiRulesets";
    public override TarvDataType DataType => TarvDataType.AIRuleset;
}
