/*
 * Warns about display settings that leave the player with something invisible or unusable: a HUD,
 * a click, a button, the mark on the selected button, or the choice of a grid cell. Each check
 * gets one part at a time in Look and matches its object against patterns that include the
 * settings under which the problem matters; other parts yield nothing. The results are doubts, so
 * a build warns and doesn't fail. Where the part alone doesn't decide, a check also reads its
 * owners through Within and Owner, or project-wide settings through Tarv and BattleGridHelper. The
 * checks keep no state, so the order of the parts doesn't matter.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;
using TarvFramework.Menu.Parts;
using TarvFramework.UI;

namespace TarvFramework;

/// <summary>Finds HUDs that are never visible, and texts on which a click does nothing.</summary>
internal sealed class HUDCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        // The object must belong directly to a BaseHUDSetting, so that conditions used for other
        // purposes aren't reported. Within then finds the surrounding HUDSetting; if there is
        // none, or if its noDisplay is true, nothing is reported.
        if (part.Thing is GameState
            {
                // All seven must be "No". If only inMenu is "Ignore", for example, the pattern
                // fails and there is no doubt. A condition that is added to GameState belongs here
                // too, or a HUD that is visible only under it would be reported.
                inControl: Consider.No, inShop: Consider.No, inEvent: Consider.No, inSceneChange: Consider.No, inPause: Consider.No, inBattle: Consider.No,
                inMenu: Consider.No,
            } && part.Owner is { Thing: BaseHUDSetting } && part.Within<HUDSetting>() is { noDisplay: false })
            yield return Doubt(part, nameof(GameState.inControl), "the HUD is never visible, because all conditions are \"No\": set those under which it should be visible to \"Yes\" or \"Ignore\"");
        // The class and the click type alone decide this, whatever contains the text.
        if (part.Thing is HUDText { clickType: HUDInfoClickType.MenuScreen } text)
            yield return Doubt(part, nameof(text.clickType), $"a click does nothing, because the text belongs to no combatant who could open the menu: choose \"{HUDInfoClickType.GlobalEvent}\" and an event with \"Call Menu Screen\"");
    }
}

/// <summary>Finds buttons that have neither text nor an icon.</summary>
internal sealed class ButtonCheck : DataCheck
{
    /// <summary>
    /// LookAtButtons uses only the first arm that matches a part. The button for all types is
    /// looked at separately, so a menu that matches an arm there is still checked for it.
    /// </summary>
    protected override IEnumerable<DataFault> Look(DataPart part) => LookAtButtons(part).Concat(LookAtTypes(part));

    /// <summary>Checks the button with which a menu shows the entries of all types. Returns a fault if that button is empty.</summary>
    private static IEnumerable<DataFault> LookAtTypes(DataPart part) =>
        part.Thing is TypedMenuPart { allTypes: true, addAllTypeChoice: true, typeDisplay: MenuTypeDisplay.GUIBox or MenuTypeDisplay.Tabs } menu
            ? Tell(part, (nameof(menu.allTypeButton), "All types", IsEmpty(menu.typeContentLayout, menu.allTypeButton))) : [];

    /// <summary>
    /// The patterns and the conditions before IsEmpty say when a button is needed, so an empty
    /// button that its menu doesn't use isn't reported. For example, an ItemBoxChoice with showExit
    /// true, but showTakeAll and Asks false, can only get a doubt about "Exit". Some items need a
    /// layout that belongs to the menu around them, which Within finds. Put a more specific pattern
    /// before a general one, because the first match wins.
    /// </summary>
    private static IEnumerable<DataFault> LookAtButtons(DataPart part) => part.Thing switch
    {
        PhaseCombatantChoice { useCombatantChoice: true, showSelectionBox: true, addEndPhase: true } choice =>
            Tell(part, (nameof(choice.endPhaseButton), "End phase", IsEmpty(choice.endPhaseButton))),
        ConsoleHUDSetting { consoleTabs: true, consoleAllTab: true } console =>
            Tell(part, (nameof(console.consoleAllButton), "All", IsEmpty(console.consoleContentLayout, console.consoleAllButton))),
        GroupMenuItem { action: GroupMenuAction.Change or GroupMenuAction.Screen } item when part.Within<GroupMenuPart>() is { showActionBox: true } menu =>
            Tell(part, (nameof(item.button), $"{item.action}", IsEmpty(menu.actionContentLayout, item.button, item.customSkin))),
        BaseBattleMenuItem command when part.Owner?.Thing is BattleMenuItem && part.Within<BattleMenu>() is { } menu && OwnButton(command) is { } button =>
            Tell(part, ("button", $"{Array.Find(Enum.GetValues<BMItemType>(), command.IsType)}", IsEmpty(menu.contentLayout, button, command.customSkin))),
        CraftingMenuPart { useChoice: true, infoOnly: false } menu => Tell(part, (nameof(menu.createButton), "Create", IsEmpty(menu.textContentLayout, menu.createButton))),
        QuestMenuPart { useChoice: true } menu => Tell(part,
            (nameof(menu.activateButton), "Activate", menu.addInactive && IsEmpty(menu.textContentLayout, menu.activateButton)),
            (nameof(menu.inactivateButton), "Inactivate", menu.addActive && IsEmpty(menu.textContentLayout, menu.inactivateButton))),
        ResearchMenuPart { showDetails: true } menu => Tell(part,
            (nameof(menu.startResearchButton), "Start", menu.addResearchable && IsEmpty(menu.detailsContentLayout, menu.startResearchButton)),
            (nameof(menu.cancelResearchButton), "Cancel", menu.addInResearch && CanCancelResearch && IsEmpty(menu.detailsContentLayout, menu.cancelResearchButton))),
        ChoiceOption { customSkin.useCustomSkin: false } answer when part.Owner?.Thing is DialogueChoice { type: DialogueType.Choice } => Tell(part,
            (nameof(answer.content), "Answer", answer.content.All(static text => text is { name: "", addInfo: false, addTitle: false } && !text.icon.IsAlive()))),
        BaseQuestion { useChoice: true } question => TellAnswers(part, question.yesButton, question.noButton),
        TargetConfirmationChoice { useChoice: true } question => TellAnswers(part, question.yesButton, question.noButton),
        SaveGameChoice { useQuestion: true, useChoice: true } menu => TellAnswers(part, menu.yesButton, menu.noButton),
        LoadGameChoice { useQuestion: true, useChoice: true } menu => TellAnswers(part, menu.yesButton, menu.noButton),
        ItemCollectionChoice { showChoice: true, useChoice: true } find => TellAnswers(part, find.yesButton, find.noButton),
        ItemBoxChoice box => Tell(part,
            (nameof(box.takeAllButton), "Take all", (box.showTakeAll || box.Asks) && IsEmpty(box.contentLayout, box.takeAllButton)),
            (nameof(box.exitButton), "Exit", (box.showExit || box.Asks) && IsEmpty(box.contentLayout, box.exitButton))),
        QuestChoice { useChoice: true, acceptButton: { } accept } offer => Tell(part, (nameof(offer.acceptButton), "Accept", IsEmpty(offer.contentLayout, accept))),
        _ => [],
    };

    /// <summary>
    /// One cancelable item in any research tree is enough, because the trees aren't matched to the
    /// menu that is being checked. Without such an item, an empty "Cancel" button isn't reported.
    /// </summary>
    private static bool CanCancelResearch => Tarv.ResearchTrees.data.Any(static tree => tree.item.Any(static item => item.cancelable));

    /// <summary>
    /// Returns the texts on a command's button in the battle menu, one for each language. Returns null if the button takes
    /// its text from something else, for example an ability.
    /// </summary>
    private static LanguageInfo[]? OwnButton(BaseBattleMenuItem command) => command switch
    {
        OwnAttackBattleMenuItem { useAbilityInfo: false } attack => attack.button,
        PlainBattleMenuItem { useActionInfo: false } plain => plain.button,
        AbilityBattleMenuItem { typeDisplay: BMTypeDisplay.Combined } abilities => abilities.button,
        ItemBattleMenuItem { typeDisplay: BMTypeDisplay.Combined } items => items.button,
        AutoBattleMenuItem auto => auto.button,
        EquipmentBattleMenuItem equipment => equipment.button,
        CommandBattleMenuItem order => order.button,
        ChangeMemberBattleMenuItem change => change.button,
        AIBehaviourBattleMenuItem behaviour => behaviour.button,
        AIRulesetBattleMenuItem ruleset => ruleset.button,
        _ => null,
    };

    /// <summary>
    /// The field names are fixed texts that end up in the fault's path, so a caller's class must
    /// call its fields yesButton and noButton.
    /// </summary>
    private static IEnumerable<DataFault> TellAnswers(DataPart part, LanguageContentButton? yes, LanguageContentButton? no) =>
        Tell(part, ("yesButton", "Yes", IsEmpty(yes)), ("noButton", "No", IsEmpty(no)));

    /// <summary>
    /// Callers have already worked out IsEmpty for each button; this keeps the empty ones. Two
    /// empty buttons give two doubts with different paths, and none gives an empty sequence.
    /// </summary>
    private static IEnumerable<DataFault> Tell(DataPart part, params (string Field, string Name, bool IsEmpty)[] buttons) =>
        buttons.Where(static button => button.IsEmpty).Select(button => Doubt(part, button.Field, $"the button \"{button.Name}\" has no text"));

    /// <summary>
    /// A missing button counts as empty: the first test passes for null, and "null != true" is
    /// true. A text or an icon in a single language is enough to make the button count as filled.
    /// </summary>
    private static bool IsEmpty(LanguageContentButton? button) =>
        button is not { customSkin.useCustomSkin: true } && button?.button.Any(static text => text.name != "" || text.icon.IsAlive()) != true;

    /// <summary>
    /// Follows the same rule as the overload for LanguageContentButton, so change both together.
    /// Neither considers a layout.
    /// </summary>
    private static bool IsEmpty(LanguageInfoButton? button) =>
        button is not { customSkin.useCustomSkin: true } && button?.button.Any(static text => text.name != "" || text.icon.IsAlive()) != true;

    /// <summary>
    /// A missing button becomes an empty list of texts, for which All returns true. It therefore
    /// counts as empty, unless the layout is "Custom" or "None".
    /// </summary>
    private static bool IsEmpty(ContentLayout layout, LanguageInfoButton? button) => IsEmpty(layout, button?.button ?? [], button?.customSkin);

    /// <summary>
    /// Returns whether a button is empty by mistake. A button with its own skin needs no text and no icon,
    /// nor does one whose layout is "Custom" or "None".
    /// </summary>
    private static bool IsEmpty(ContentLayout layout, LanguageInfo[] texts, CustomChoiceSkin? skin) =>
        skin is not { useCustomSkin: true } && layout.type is not (ContentLayoutType.Custom or ContentLayoutType.None)
        && texts.All(static text => text.name == "" && !text.icon.IsAlive());
}

/// <summary>Finds menu settings that don't show the player which button is selected. Only menus on the canvas are checked.</summary>
internal sealed class CanvasCheck : DataCheck
{
    /// <summary>
    /// There is at most one doubt for the menu settings, however many boxes are affected. With ten
    /// boxes, of which nine have an offset of 5 and one has 0 and no own template, that one box is
    /// enough.
    /// </summary>
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        // A template or an icon in the menu settings rules out the doubt for all boxes. Otherwise,
        // each box needs an offset other than 0 or a living template in its own skins, which count
        // only if ownSkins is true.
        if (part.Thing is MenuSettings { guiSystemType: GUISystemType.NewUI } menus && !menus.skins.button.prefab.IsAlive() && !menus.choiceIcon.icon.IsAlive()
            && Tarv.GUIBoxes.data.Any(static box => box.selectedChoiceOffset == 0 && !(box.ownSkins && box.skins?.button.prefab.IsAlive() == true)))
            yield return Doubt(part, $"{nameof(menus.skins)}.{nameof(menus.skins.button)}.{nameof(menus.skins.button.prefab)}", "the player can't see which button is selected: set a template here, or an icon in \"choiceIcon\"");
    }
}

/// <summary>
/// Finds battle menu commands and event steps that ask the player for a cell of the grid, although no key or click can choose one.
/// </summary>
internal sealed class CellChoiceCheck : DataCheck
{
    /// <summary>
    /// The part only shows that a cell is asked for, while the way to choose it is in the grid's
    /// settings. So two move commands in different menus give two doubts about the same selection,
    /// each with its own path.
    /// </summary>
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        var grid = BattleGridHelper.Settings;
        var (isAsked, hasOwn, own) = part.Thing switch
        {
            BattleMenuItem { settings: GridMoveBattleMenuItem } => (true, grid.moveCommand.ownCellSelection, grid.moveCommand.selection),
            BattleMenuItem { settings: GridOrientationBattleMenuItem } => (true, grid.orientationSelection.ownCellSelection, grid.orientationSelection.selection),
            // If cancelling isn't allowed, the player can stop examining the grid only by accepting a cell, which needs a key or a click.
            BattleMenuItem { settings: GridExamineBattleMenuItem } => (!grid.examine.allowCancel, grid.examine.ownCellSelection, grid.examine.selection),
            PlayerGridPlacementStep => (true, grid.combatantPlacement.ownCellSelection, grid.combatantPlacement.selection),
            _ => default,
        };
        // Parts that match no arm have isAsked false and stop here, before their missing selection
        // is used. Either useInputSelection or an active mouseTouch is enough to prevent the
        // doubt. The fault is created without the Doubt helper, because that would add a field of
        // the part to the path, and the setting to correct isn't in the part.
        if (isAsked && OwnOrDefault.Of(hasOwn, own, grid.cellSelection) is { useInputSelection: false } used && !used.mouseTouch.Active())
            yield return new(part.Path, "the player can't choose a cell of the grid: the \"cellSelection\" of its settings needs \"useInputSelection\", or a click in \"mouseTouch\"", IsDoubt: true);
    }
}
