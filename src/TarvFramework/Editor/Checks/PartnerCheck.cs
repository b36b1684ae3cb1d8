/*
 * Compares one data part at a time with a list of known combinations in which a setting has no
 * effect, or a strange one, without its partner. Look asks Find for the first combination that
 * fits and turns it into a doubt. Find judges by the part's own values and, where these don't
 * suffice, by its surroundings: the owner, the enclosing event or HUD, and the project's lists in
 * Tarv. The small methods below answer the questions that several conditions share or that need a
 * list of types. Where they can't tell what a step does, the check stays silent.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using TarvFramework.Menu.Parts;
using TarvFramework.UI;

namespace TarvFramework;

/// <summary>Finds settings that do nothing, or something odd, because another setting is missing.</summary>
internal sealed class PartnerCheck : DataCheck
{
    /// <summary>
    /// A null from Find doesn't match the pattern with two values, so it gives no finding. An empty
    /// field name means that something is missing beside the part, not in one of its fields. The
    /// doubt then gets the path of the part itself instead of going through Doubt, which takes a
    /// field name.
    /// </summary>
    protected override IEnumerable<DataFault> Look(DataPart part) =>
        Find(part) is not var (field, text) ? [] : field == "" ? [new(part.Path, text, IsDoubt: true)] : [Doubt(part, field, text)];

    /// <summary>
    /// The first arm that fits wins, so a part gets at most one finding. Patterns fail on null, so
    /// missing nested settings lead on to the next arm. In the last arm, "health" is the place of
    /// the first status value that stays at 1 although it has level values. It counts only if it is
    /// the maximum of a consumable value that kills at its minimum. For example, if place 3 is
    /// found, there must be such a consumable with the maxStatusID 3. The message then names
    /// statusValue[3].
    /// </summary>
    private static (string Field, string Text)? Find(DataPart part) => part.Thing switch
    {
        CameraControlSettings { type: CameraControlType.FirstPerson, firstPersonControl: { sensitivity.Y: not 0 } eye }
            when Tarv.GameControls.playerControl is { type: PlayerControlType.Button } walk && eye.verticalAxis == walk.verticalAxis =>
            ($"{nameof(CameraControlSettings.firstPersonControl)}.{nameof(eye.verticalAxis)}",
                "the view turns with the keys for walking: set this and \"horizontalAxis\" to two other input keys, for example of the type \"HaldenInputManager\" with the names \"Mouse Y\" and \"Mouse X\", and \"sensitivity\" to (0.1, 0.1)"),
        FadeColorSettings { fromCurrent: false, alpha: true, startColor.A: 0 } flash when part.Owner?.Thing is FadeObjectStep { flash: true, setProp: false }
            or DisplayTextSettings { useFlash: true, setProp: false } or BlinkObjectStep { start: true } =>
            (nameof(flash.fromCurrent), "the object is invisible afterwards, because it ends with \"startColor\", which is transparent: set this to true"),
        QuestChoiceStep when !Has(part, static step => step is AddQuestStep or ChangeQuestStatusStep or ChangeGameVariableStep) =>
            ("", "a quest that the player accepts isn't in the log: this step only asks, so use \"Add Quest\" after it"),
        ReviveStep when CanDie && !Has(part, Heals) && !(part.Within<BattleEndEvent>() != null && HealsAfterBattles) =>
            ("", "the revived are dead again at once, because their health is still 0: use \"Regenerate\" with \"reviveDead\" instead"),
        CancelDeathStep when CanDie && !Has(part, Heals) =>
            ("", "the combatant falls again at once, because the health is still 0: use \"Regenerate\" right after this step"),
        TurnBasedBattle { mode: TurnBasedMode.MultiTurns, initialValueTurn: 0 } battle when Tarv.Formulas.Get(battle.turnFormulaID).step.Length == 0 =>
            (nameof(battle.initialValueTurn), "only the player's side acts, because all turn values stay at 0: set this to 1, or \"turnFormulaID\" to a formula with the fighters' speed"),
        Ability { useableIn: not UseableIn.None } ability when Array.Exists(ability.level, static level => level.passive != null) && Array.TrueForAll(ability.level, static level => level.active == null) =>
            (nameof(ability.useableIn), "the passive ability has no effect: set this to \"None\""),
        MenuScreen { useCloseKey: false, closeFocusLost: false, blockControl: true, singleScreen: true, part.Length: > 0 } screen
            when !(screen.useKey && screen.closeOn2nd) && Array.TrueForAll(screen.part, IsPage) =>
            (nameof(screen.useCloseKey), "the player can't leave the page, because it has no buttons: set this to true, and \"closeKeyID\" to a key"),
        MenuScreenItem { type: MenuItemType.ExitGame } button when Tarv.MainMenu.exitChoice is { useChoice: false, useTitle: false } question && Array.TrueForAll(question.message, static text => text == "") =>
            (nameof(button.type), "the player is asked an empty question: write its text into \"exitChoice.message\" in the main menu's settings"),
        TypedMenuPart { typeDisplay: MenuTypeDisplay.GUIBox or MenuTypeDisplay.Tabs } list when HasOnlyDefault(list.TypeData) =>
            (nameof(list.typeDisplay), "the menu first lists types, of which there is only \"Default Type\": set this to \"Merged\" to list the things themselves"),
        AbilityBattleMenuItem { typeDisplay: BMTypeDisplay.Type } command when HasOnlyDefault(TarvDataType.AbilityType) => (nameof(command.typeDisplay), TypeCommand),
        ItemBattleMenuItem { typeDisplay: BMTypeDisplay.Type } command when HasOnlyDefault(TarvDataType.ItemType) => (nameof(command.typeDisplay), TypeCommand),
        InformationHUDSetting { autoUpdate: false, gameState: { inControl: not Consider.Yes, inEvent: not Consider.No }, variableCondition.gameVariable.Length: 0 } shown
            when part.Within<HUDSetting>() is { noDisplay: false } && Array.Exists(shown.element, static element => Array.Exists(element.text, Changes)) =>
            (nameof(shown.autoUpdate), "the texts keep the values that they have when the HUD appears: set this to true"),
        StatusDevelopment growth when Array.FindIndex(growth.statusValue, static value => value is { type: StatDevType.None, initValue: 1, levelValue.Length: > 0 }) is >= 0 and var health
            && Array.Exists(Tarv.StatusValues.data, value => value.IsConsumable() && value.maxStatusID == health && value.deathOn == StatusValueDeathType.OnMinimum) =>
            ($"{nameof(growth.statusValue)}[{health}].{nameof(LearnStatusValue.type)}", "the combatants have 1 point of life: set this to \"Curve\" to use \"levelValue\""),
        _ => null,
    };

    /// <summary>
    /// The arms for abilities and for items both return this text, so its wording has to fit either
    /// command.
    /// </summary>
    private const string TypeCommand = "the battle menu has only the command \"Default Type\": set this to \"List\"";

    /// <summary>Whether combatants die because of a status value. In other games, only events decide about life and death.</summary>
    private static bool CanDie => Array.Exists(Tarv.StatusValues.data, static value => value.IsConsumable() && value.deathOn != StatusValueDeathType.None);

    /// <summary>Returns whether the step's event has a step of this kind, or one that could do anything.</summary>
    private static bool Has(DataPart part, Predicate<BaseEventStep> isKind) => part.Within<BaseEvent>() is not { } played
        || Array.Exists(played.step, step => isKind(step) || step is CallGlobalEventStep or CallBattleEventStep or CallPluginStep or NamedComponentStep or MessageStep
            || step?.GetType().Assembly != typeof(BaseEventStep).Assembly);

    /// <summary>
    /// Only the type of the step counts, not its settings or its place in the event. Has also
    /// passes empty entries, for which this returns false. A new kind of step that can restore
    /// health belongs in this list, or else events that use it to heal are reported.
    /// </summary>
    private static bool Heals(BaseEventStep step) => step is RegenerateStep or ChangeStatusValueStep or ChangeStatusEffectStep or InitializeToLevelStep
        or CalculateStep or UseBattleActionStep or UseAbilityCalculationStep or UseItemCalculationStep;

    /// <summary>
    /// One battle system with an endSetter is enough, whichever system the game uses and whatever
    /// the setter changes. This matters only for reviving within a BattleEndEvent, where the
    /// bonuses can still raise the health.
    /// </summary>
    private static bool HealsAfterBattles => Tarv.BattleSystem is var systems
        && Array.Exists([systems.turnBased, systems.activeTime, systems.realTime, systems.phase], static (BaseBattle system) => system.bonuses.endSetter.Length > 0);

    /// <summary>
    /// Returns whether a menu part only shows something. A combatant part with 0 or 1 pages counts,
    /// but not one with 2. Other types return false, which keeps their screen from being reported.
    /// The caller demands at least one part, because TrueForAll is also true for an empty array.
    /// </summary>
    private static bool IsPage(BaseMenuPart part) =>
        part is DescriptionMenuPart or CombatantMenuPart { showOkButton: false, showCancelButton: false, infoDisplay.page.Length: < 2 };

    /// <summary>
    /// The count is tested first, so entry 0 is read only if it exists. A single type with another
    /// name returns false, as do two types of which one is still called "Default Type".
    /// </summary>
    private static bool HasOnlyDefault(TarvDataType types) => Tarv.Count(types) == 1 && Tarv.Get(types, 0) is BaseTreeType type && type.GetName() == "Default Type";

    /// <summary>Returns whether a text contains a value that changes during the game.</summary>
    private static bool Changes(string text) =>
        new[] { TextCode.Variable, TextCode.GameTime, TextCode.Currency_Inventory, TextCode.Item_Inventory }.Any(text.Contains);
}
