/*
 * Decides whether a tooltip HUD appears for the thing that the GUI currently offers as tooltip
 * content. IsVisible combines the game state and variable conditions with CheckTooltip, which maps
 * the content's runtime type to one of the switches below. Previews, shop wrappers and ability
 * links are unwrapped first, so the switch for the inner shortcut decides. Null and content of a
 * type without a case get no tooltip, so a new kind of content needs both a switch and a case
 * there.
 */
using System;
using Halden;

namespace TarvFramework.UI;

/// <summary>A HUD that shows tooltips, for example for the item under the cursor.</summary>
public class TooltipHUDSetting : ElementHUDSetting
{
    public GameState gameState = new(Consider.No);

    // The kinds of things that the HUD explains.

    public bool tooltipItem = true;
    public bool tooltipWeapon = true;
    /// <summary>
    /// Covers each equipment shortcut whose type isn't EquipSet.Weapon, not just body armour.
    /// </summary>
    public bool tooltipArmor = true;
    public bool tooltipEquipmentParts;
    public bool tooltipMoney = true;
    public bool tooltipCraftingRecipe;
    public bool tooltipAIBehaviour;
    public bool tooltipAIRuleset;
    public bool tooltipStatusValue;
    public bool tooltipStatusValueUpgrade;
    public bool tooltipAttackAttribute;
    public bool tooltipDefenceAttribute;
    public bool tooltipStatusEffects;
    public bool tooltipCombatant;
    public bool tooltipFaction;
    public bool tooltipFactionBenefit;
    /// <summary>
    /// Also applies to abilities offered in a shop and, through their inner shortcut, to ability
    /// links.
    /// </summary>
    public bool tooltipAbility = true;
    public bool tooltipDefend;
    public bool tooltipEscape;
    public bool tooltipNoneEnd;
    public bool tooltipGridMove;
    public bool tooltipGridOrientation;
    public bool tooltipGridExamine;
    /// <summary>
    /// Must be on for a scene object of any type; the type filter below only narrows the choice
    /// further.
    /// </summary>
    public bool tooltipSceneObject;
    public bool tooltipQuest;
    public bool tooltipQuestTask;

    /// <summary>
    /// Whether scene objects of all types have tooltips. Otherwise only those of the types in
    /// <see cref="tooltipSceneObjectTypeID"/> have them.
    /// </summary>
    public bool tooltipAllSceneObjectTypes = true;
    /// <summary>
    /// Compared with the content's TypeID. If this is empty while tooltipAllSceneObjectTypes is
    /// false, no scene object passes.
    /// </summary>
    [TarvEditorInfo(TarvDataType.SceneObjectType, noAutoAdd = true)] public int[] tooltipSceneObjectTypeID = [];
    [OldName("tooltipElement")] public HUDTooltip[] element = [];

    public override bool IsType(HUDType type) => type == HUDType.Tooltip;

    /// <summary>
    /// The content is filled into the finished base title, so codes such as "%n" in it are replaced
    /// by the data of the thing explained.
    /// </summary>
    public override string GetTitle(IContentSimple? content) => base.GetTitle(content).FillContent(content);

    /// <summary>
    /// Without tooltip content, CheckTooltip gets null and returns false, which hides the HUD even
    /// if both conditions hold.
    /// </summary>
    public override bool IsVisible(HUD instance) => gameState.Check() && variableCondition.CheckVariables() && CheckTooltip(Tarv.GUI.TooltipContent);

    /// <summary>Returns whether the HUD shows tooltips for this kind of thing, for example for items.</summary>
    public bool CheckTooltip(IContentSimple? content) => content switch
    {
        PreviewSelection preview => preview.IsTooltip && CheckTooltip(preview.Shortcut),
        ShopWrapperShortcut wrapper => CheckTooltip(wrapper.Shortcut),
        AbilityLinkShortcut link => CheckTooltip(link.Shortcut),
        ItemShortcut => tooltipItem,
        EquipShortcut piece => piece.Type == EquipSet.Weapon ? tooltipWeapon : tooltipArmor,
        EquipmentPart => tooltipEquipmentParts,
        MoneyShortcut => tooltipMoney,
        AbilityShortcut or ShopAbilityShortcut => tooltipAbility,
        Combatant or CombatantShortcut => tooltipCombatant,
        SceneObject or SceneObjectComponent => tooltipSceneObject && CheckSceneObject(content),
        StatusEffect => tooltipStatusEffects,
        Quest => tooltipQuest,
        QuestTask => tooltipQuestTask,
        AIBehaviourShortcut => tooltipAIBehaviour,
        AIRulesetShortcut => tooltipAIRuleset,
        CraftingRecipeShortcut => tooltipCraftingRecipe,
        DefendShortcut => tooltipDefend,
        EscapeShortcut => tooltipEscape,
        NoneShortcut => tooltipNoneEnd,
        GridMoveShortcut => tooltipGridMove,
        GridOrientationShortcut => tooltipGridOrientation,
        GridExamineShortcut => tooltipGridExamine,
        StatusValueSetting => tooltipStatusValue,
        StatusValueLeafShortcut => tooltipStatusValueUpgrade,
        AttackAttributeSetting or AttackSubAttribute => tooltipAttackAttribute,
        DefenceAttributeSetting or DefenceSubAttribute => tooltipDefenceAttribute,
        FactionSetting => tooltipFaction,
        FactionBenefit => tooltipFactionBenefit,
        _ => false,
    };

    /// <summary>
    /// Tests only the type filter, not tooltipSceneObject, which CheckTooltip tests beforehand.
    /// With the filter on and IDs 2 and 5 listed, type 5 is found at index 1 and passes, while type
    /// 3 gives -1 and fails. The type test must stay in front, because it rejects null and other
    /// content before the cast.
    /// </summary>
    public bool CheckSceneObject(IContentSimple? content) =>
        content is SceneObject or SceneObjectComponent && (tooltipAllSceneObjectTypes || Array.IndexOf(tooltipSceneObjectTypeID, ((IContent)content).TypeID) >= 0);

    public override GUIBoxContent Create(HUDSetting template) => new TooltipHUDContent(this);
}
