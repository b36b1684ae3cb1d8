/*
 * Runs the data check on small projects and compares its complete result. The table projects maps
 * an expected message to a delegate that sets up a project with that fault; the theory
 * EachFaultNamesItsPlace takes the keys from Faults, builds the project, starts it in world and
 * expects exactly that message. Other tests check that settings close to a fault aren't reported,
 * and that a running game logs its faults once. The last ones cover the builder and the linking of
 * event steps, on which the samples depend.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.AI.Steps;
using TarvFramework.Events.Steps;
using TarvFramework.Formulas.Steps;
using TarvFramework.Menu.Parts;
using TarvFramework.Shop;
using TarvFramework.UI;
using Xunit;
using static TarvFramework.StepOrder;

namespace TarvFramework.Tests;

/// <summary>Tests the data check, with which the build reports faults in a project's data.</summary>
public sealed class DataCheckTests : IDisposable
{
    /// <summary>
    /// xUnit creates an instance for each test case and runs the field initialisers first, so a
    /// world exists before a delegate of the table is called. The table is static and built once
    /// for all cases, which is why its values are delegates and not finished projects.
    /// </summary>
    private readonly World world = World.Create();

    /// <summary>
    /// xUnit calls this after each case, also after a failed one, so the world is gone before the
    /// next case uses its own.
    /// </summary>
    public void Dispose() => world.Dispose();

    /// <summary>Each message of the data check, with the settings of a project that causes only this message.</summary>
    private static readonly Dictionary<string, Action<ProjectBuilder>> projects = new()
    {
        ["shops.data[0].item[2].itemID: there is no Item 17"] = project => project
            .With<ItemsSettings>(section => section.data = [new("Herb"), new("Stone")])
            .With<ShopsSettings>(section => section.data = [Shop(new(), new() { itemID = 1 }, new() { itemID = 17 })]),
        ["? shops.data[0].item[1].itemID: Item 1 has no name: was it taken out of the game?"] = project => project
            .With<ItemsSettings>(section => section.data = [new("Herb"), new(""), new("Stone")])
            .With<ShopsSettings>(section => section.data = [Shop(new(), new() { itemID = 1 })]),
        ["? shops.data[0].item[1].overridePrice: the shop gives it away, because it has no \"buyPrice\": if that is intended, set this to true"] = project => project
            .With<ItemsSettings>(section => section.data = [new("Herb") { price = new() { buyPrice = 9 } }, new("Stone")])
            .With<ShopsSettings>(section => section.data = [new("Shop") { item = [new(), new() { itemID = 1 }, new() { itemID = 1, overridePrice = true }] }]),
        ["? shops.data[0].item[0].price: the shop gives it away: its price of 9 is worth less than 1 Salt"] = project => project
            .With<CurrenciesSettings>(section => (section.data, section.exchangeRate) = ([new("Mon"), new("Salt")], [1, 0.1f]))
            .With<ItemsSettings>(section => section.data = [new("Herb") { price = new() { buyPrice = 9 } }, new("Stone") { price = new() { buyPrice = 10 } }])
            .With<ShopsSettings>(section => section.data =
            [
                new("Monastery") { currencyID = 1, item = [new(), new() { itemID = 1 }] }, new("Pedlar") { item = [new()] },
                new("Temple") { currencyID = 1, setExchangeRate = true, exchangeRate = 0.1f, buyPriceRounding = Rounding.Ceil, item = [new()] },
            ]),
        ["? shops.data[0].item[0].price: the shop gives it away: its price of 0.9 is worth less than 1 Mon"] = project => project
            .With<CurrenciesSettings>(section => section.data = [new("Mon")])
            .With<ItemsSettings>(section => section.data = [new("Herb") { price = new() { buyPrice = 9 } }, new("Stone") { price = new() { buyPrice = 10 } }])
            .With<ShopsSettings>(section => section.data =
            [
                new("Friend") { useBuyPriceModifier = true, buyPriceModifier = new(0.1f), item = [new(), new() { itemID = 1 }] },
                new("Gambler") { useBuyPriceModifier = true, buyPriceModifier = new() { type = NumberValueType.GameVariable, name = "mood" }, item = [new()] },
            ]),
        ["? weapons.data[1].equipPart: nobody can wear it: set its entry to true in the \"equipment\" of a class or a combatant"] = project => project
            .With<WeaponsSettings>(section => section.data = [new("Sword"), new("Oar")])
            .With<ClassesSettings>(section => section.data = [new("Knight") { equipment = new() { weapon = [true] } }]),
        ["items.data[0].languageInfo.name: it has no text for German"] = project => project
            .With<LanguagesSettings>(section => section.data = [new("English"), new("German")])
            .With<ItemsSettings>(section => section.data = [new("Herb") { languageInfo = [new("Herb"), new("")] }]),
        ["items.data[0].languageInfo.name: it has texts for 1 languages, but the project has 2"] = project => project
            .With<LanguagesSettings>(section => section.data = [new("English"), new("German")])
            .With<ItemsSettings>(section => section.data = [new("Herb") { languageInfo = [new("Herb")] }]),
        ["talk.step[0] (Wait: 1s), exit \"Next\": it leads to step 5, which doesn't exist: the last one is 0"] = Talk(() => [new WaitStep { time = new(1), next = 5 }]),
        ["? talk.step[1] (Show Dialogue), exit \"Choice 0: Fire\": it leads back to the same step"] = Talk(() => [Ask(0, 1), Ask(1)]),
        ["? talk.step[1] (Wait: 2s): it never runs, because no other step leads here"] = Talk(() => [new WaitStep { time = new(1) }, new WaitStep { time = new(2) }]),
        ["talk.step[1]: its class isn't found: the class must be public, in the namespace TarvFramework.Events.Steps, and part of the program that runs the step"] = Talk(() => [new WaitStep { next = 1 }, new Astray()]),
        ["talk.step[1]: its class needs a constructor without parameters, which creates the step when the event is loaded"] = Talk(() => [new WaitStep { next = 1 }, new FunctionStep(static () => { })]),
        ["? mainMenu.menu.showOverrideQuestion: a new game replaces an old one without a question if the player chooses its slot: set this to true, and write the question into \"autoSaveOverrideQuestion\""] = project => project
            .With<MainMenuSettings>(section => section.menu.autoSaveSelection = true),
        ["? talk.step[0] (Add To Inventory: Actor 0: Default Item 1).usedObject.aID: there is no actor 0: the event has 0 in \"actor\""] = Talk(() => [new AddToInventoryStep()]),
        ["? talk.step[0] (Regenerate).usedObject.aID: there is no actor 0: the event has 0 in \"actor\""] = Talk(() => [new RegenerateStep()]),
        ["? talk.step[0] (Change Position: Set to position).moveObject.aID: there is no actor 0: the event has 0 in \"actor\""] = Talk(() => [new ChangePositionStep()]),
        ["? talk.step[0] (Activate Object: Activate).onObject.aID: there is no actor 0: the event has 0 in \"actor\""] = Talk(() => [new ActivateObjectStep { setActive = true }]),
        ["? talk.step[0] (Join Battle).usedObject.aID: there is no actor 0: the event has 0 in \"actor\""] =
            Talk(() => InOrder(new JoinBattleStep(), new JoinBattleStep { newGroup = true }, new SetPlayerStep())),
        ["? talk.step[0] (Show Dialogue: Actor 1: ).dialogue.actorID: there is no actor 1, so nobody speaks: the event has 1 in \"actor\""] =
            Talk(() => new GameEvent { startIndex = 0, actor = [new()], step = [new ShowDialogueStep { dialogue = new() { useSpeaker = true, speakerName = true, actorID = 1 } }] }),
        ["? talk.step[0] (Play Sound: Audio Clip 1).id: there is no sound 1, so nothing is heard: the event has 1 in \"audioClip\""] =
            Talk(() => new GameEvent { startIndex = 0, audioClip = [new()], actor = [new()], step = [new PlaySoundStep { id = 1 }] }),
        ["? talk.step[0] (Spawn Prefab: 0: Object).id: there is no template 0, so nothing appears: the event has 0 in \"prefab\""] =
            Talk(() => new GameEvent { startIndex = 0, actor = [new()], step = [new SpawnPrefabStep()] }),
        ["? talk.actor[1].isEventObject: the actor is the object to which the event belongs, and \"findObject\" is ignored: set this to false"] = Talk(() =>
            new GameEvent { startIndex = 0, actor = [new(ActorType.Object), new(ActorType.Object) { isFindObject = true }, new() { isFindObject = true }], step = [new WaitStep()] }),
        ["? talk.blockPlayer: the player can walk away from the dialogue: \"blockingEvent\" stops only other events, so set this to true as well"] =
            Talk(() => new GameEvent { blockingEvent = true, startIndex = 0, step = [new ShowDialogueStep()] }),
        ["? talk.blockCamera: the camera doesn't shake, because it still follows the player: set this to true"] = Talk(() => [new ShakeCameraStep()]),
        ["? talk.step[0] (Change Time Scale: Halden 0).scale: time is still stopped when step 2 (Load Scene: Town) loads a scene, so the player never gets control: let time run again before that"] =
            Talk(() => InOrder(new ChangeTimeScaleStep { scale = 0 }, new WaitStep(), new LoadSceneStep { target = [new() { sceneName = "Town" }] })),
        ["? talk.step[0] (Show Dialogue).dialogue.allowCancel: the player can't leave the question if no answer's conditions are met: set this to true, or add an answer without conditions"] =
            Talk(() => [new ShowDialogueStep { dialogue = new() { type = DialogueType.Choice, choiceOption = [new() { content = PerLanguage.Choice("Yes"), useCondition = true, showInactive = true }] } }]),
        ["? gameSettings.gameOver.showExit: a player who loses before saving can't choose anything, and is stuck: set this to true"] =
            project => project.With<GameSettings>(section => section.gameOver = new() { showChoice = true, showExit = false }),
        ["? combatants.data[0].startEquipment[0].equipment[0]: the combatant can't wear it: the piece must fit the part, and the \"equipment\" of the class must have true for both"] =
            project => project.With<CombatantsSettings>(section =>
                section.data = [new("Hero") { startEquipment = [new() { equipment = [new() { type = EquipSet.Weapon }] }] }]),
        ["? combatants.data[0].aiBehaviour[0]: the step \"Ability: Blow\" uses an ability that neither the combatant nor the class learns"] = project => project
            .With<AbilitiesSettings>(section => section.data = [new("Cut"), new("Blow")])
            .With<BattleAIsSettings>(section => section.data = [new("Bold") { startIndex = 0, step = [new AbilityStep { id = 1 }] }])
            .With<WeaponsSettings>(section => section.data = [new("Club") { equipPart = [true], level = [new() { equipmentAbility = [new() { abilityID = 1 }] }] }])
            .With<ClassesSettings>(section => section.data[0].equipment = new() { equipPart = [true], weapon = [true] })
            .With<CombatantsSettings>(section => section.data =
                [new("Wolf") { aiBehaviour = [new()] }, new("Ogre") { aiBehaviour = [new()], startEquipment = [new() { equipment = [new() { type = EquipSet.Weapon }] }] }]),
        ["? animations.data[0].legacy[2].name: nobody moves, because no figure with these animations has a clip \"Jog\": correct the name, or add the clip to the \"ClipPlayer\" of the figures"] = project => project
            .With<AnimationsSettings>(section => section.data =
            [
                new("People") { legacy = [new() { name = "Idle" }, new() { name = "Howl" }, new() { name = "Jog" }, new() { playType = LegacyAnimationPlayMode.Stop }] },
                new("People who are only in a scene") { legacy = [new() { name = "Jog" }] },
            ])
            .With<CombatantsSettings>(section => section.data =
                [new("Robber") { prefab = Figure("Idle") }, new("Werewolf") { prefab = Figure("Idle"), conditionalPrefab = [new() { prefab = Figure("Howl") }] }, new("Monk") { animationID = 1 }]),
        ["? animations.data[1].legacy[0].name: nobody moves, because no figure with these animations has a clip \"Limp\": correct the name, or add the clip to the \"ClipPlayer\" of the figures"] = project => project
            .With<AnimationsSettings>(section => section.data = [new("Usual"), new("Hurt") { legacy = [new() { name = "Limp" }, new() { name = "Idle" }] }])
            .With<StatusEffectsSettings>(section => section.data = [new("Sprain") { ownAnims = true, animationID = 1 }])
            .With<CombatantsSettings>(section => section.data = [new("Robber") { prefab = Figure("Idle") }]),
        ["? statusValues.data[0].combinedFormulaID: the formula reads Second, which is still 0 then: move that value up in the list"] = project => project
            .With<FormulasSettings>(section => section.data = [new("Nothing"), new("Sum") { startIndex = 0, step = [new StatusValueStep { id = 1 }] }])
            .With<StatusValuesSettings>(section => section.data = [new("First") { combined = true, combinedFormulaID = 1 }, new("Second") { combined = true }]),
        ["? requirements.data[0].req[0].status.value: the combatant's level is compared with 0: write 5 here instead of in \"level\""] = project => project
            .With<RequirementsSettings>(section => section.data =
            [
                new("Grown up") { req = [new() { status = new() { statusNeeded = StatusNeeded.Level, comparison = ValueCheck.IsGreater, level = 5 } }] },
                new("Experienced") { req = [new() { status = new() { statusNeeded = StatusNeeded.Level, comparison = ValueCheck.IsGreater, value = 5 } }] },
            ]),
        ["? gameSettings.gameOver.fieldAuto: the game still goes on after a lost battle, with a dead group: use \"Game Over\" in the \"defeatEvent\" of the battle system, or let this event revive the group"] = project => project
            .With<GameSettings>(section => section.gameOver.fieldAuto = true)
            .With<BattleMenusSettings>(section => section.data = [new("Commands") { item = [new() { settings = new EndBattleMenuItem { useActionInfo = true } }] }]),
        ["? controlMaps.data[1].controlKey: these keys work for nobody: add this map to the \"controlMap\" of a combatant or a class"] = project => project
            .With<ControlMapsSettings>(section => section.data = [new("Fight") { controlKey = [new()] }, new("Hunt") { controlKey = [new()] }, new("Nothing")])
            .With<CombatantsSettings>(section => section.data = [new("Knight") { controlMap = [0] }]),
        ["? items.data[0].callGlobalEvent: the event never starts: it needs \"useableIn\" to be \"Field\""] = project => project
            .With<ItemsSettings>(section => section.data = [new("Horn") { callGlobalEvent = true }]),
        ["? shopLayouts.data[0].buySellPart: \"showBuySell\" is true, but its settings are missing: create them here, or set it to false"] = project => project
            .With<ShopLayoutsSettings>(section => section.data = [new("Stall") { showBuySell = true }, new("Smithy") { showBuySell = true, buySellPart = new() }]),
        ["? abilities.data[0].level[0].active.hitChance: \"useHitChance\" is true, but its settings are missing: create them here, or set it to false"] = project => project
            .With<AbilitiesSettings>(section => section.data = [new("Cut") { level = [new() { active = new() { useHitChance = true } }] }]),
        ["? items.data[0].addedNotification: \"ownNotifications\" is true, but its settings are missing: create them here, or set it to false"] = project => project
            .With<ItemsSettings>(section => section.data = [new("Herb") { ownNotifications = true }, new("Gem") { ownNotifications = true, removedNotification = new() }]),
        ["? huds.data[0].settings.gameState.inControl: the HUD is never visible, because all conditions are \"No\": set those under which it should be visible to \"Yes\" or \"Ignore\""] = project => project
            .With<HUDsSettings>(section => section.data = [new("Life")]),
        ["? huds.data[0].settings.element[0].clickType: a click does nothing, because the text belongs to no combatant who could open the menu: choose \"GlobalEvent\" and an event with \"Call Menu Screen\""] = project => project
            .With<HUDsSettings>(section => section.data =
                [new("Calendar") { settings = new InformationHUDSetting { gameState = new(), element = [new() { clickType = HUDInfoClickType.MenuScreen }, new() { clickType = HUDInfoClickType.GlobalEvent }] } }]),
        ["? menuScreens.data[0].part[0].menuItem[0].button: the button \"Change\" has no text"] = project => project
            .With<MenuScreensSettings>(section => section.data = [new("Group") { part = [new GroupMenuPart { showActionBox = true }] }]),
        ["? menuScreens.data[0].part[1].createButton: the button \"Create\" has no text"] = project => project.With<MenuScreensSettings>(section => section.data =
            [new("Craft") { part = [new CraftingMenuPart { typeDisplay = MenuTypeDisplay.Merged, useChoice = true, infoOnly = true }, new CraftingMenuPart { typeDisplay = MenuTypeDisplay.Merged, useChoice = true }] }]),
        ["? menuScreens.data[0].part[0].activateButton: the button \"Activate\" has no text"] = project => project.With<MenuScreensSettings>(section => section.data =
            [new("Quests") { part = [new QuestMenuPart { typeDisplay = MenuTypeDisplay.Merged, useChoice = true, inactivateButton = new("Let it rest") }] }]),
        ["? menuScreens.data[0].part[0].startResearchButton: the button \"Start\" has no text"] = project => project.With<MenuScreensSettings>(section => section.data =
            [new("Research") { part = [new ResearchMenuPart { typeDisplay = MenuTypeDisplay.Merged, showDetails = true }] }]),
        ["? inventorySettings.itemBoxCollection.takeAllButton: the button \"Take all\" has no text"] = project => project.With<InventorySettings>(section =>
            section.itemBoxCollection = new() { showTakeAll = true, useChoice = true }),
        ["? menuScreens.data[0].part[0].allTypeButton: the button \"All types\" has no text"] = project => project.With<ItemTypesSettings>(section => section.data = [new("Herbs")]).With<MenuScreensSettings>(section => section.data =
            [new("Bag") { part = [new InventoryMenuPart { addAllTypeChoice = true }, new LogMenuPart { addAllTypeChoice = true, typeDisplay = MenuTypeDisplay.Merged }] }]),
        ["? battleSystem.phase.combatantChoice.endPhaseButton: the button \"End phase\" has no text"] = project => project
            .With<BattleSystemSettings>(section => section.phase.combatantChoice.addEndPhase = true),
        ["? menuSettings.skins.button.prefab: the player can't see which button is selected: set a template here, or an icon in \"choiceIcon\""] = project => project
            .With<MenuSettings>(section => section.guiSystemType = GUISystemType.NewUI),
        ["? globalEvents.data[0].eventAsset.step[0] (Show Dialogue).dialogue.choiceOption[0].content: the button \"Answer\" has no text"] =
            project => project.With<GlobalEventsSettings>(section => section.data = [new("Talk") { eventAsset = Nameless(
                new ShowDialogueStep { dialogue = new() { type = DialogueType.Choice, choiceOption = [new(), new() { content = PerLanguage.Choice("No") }] } }) }]),
        ["? battleMenus.data[0].item[1].settings.button: the button \"Escape\" has no text"] = Commands(() =>
        [
            new() { type = BMItemType.End, settings = new EndBattleMenuItem { useActionInfo = true } },
            new() { settings = new EscapeBattleMenuItem() },
            new() { type = BMItemType.Defend, settings = new DefendBattleMenuItem { customSkin = new() { useCustomSkin = true, customSkin = new() } } },
        ]),
        ["? battleMenus.data[0].item[0]: the player can't choose a cell of the grid: the \"cellSelection\" of its settings needs \"useInputSelection\", or a click in \"mouseTouch\""] =
            Commands(() => [new() { type = BMItemType.GridMove, settings = new GridMoveBattleMenuItem { useActionInfo = true } }]),
        ["? battleGridCellTypes.data[0].cellEvent[1].startType: it never starts: the \"battleEvent\" of the grid's \"moveCommand\" needs the step \"Grid Cell Event\" with \"MoveOver\", and with the reached cell as its \"cellObject\""] = project => project
            .With<BattleGridCellTypesSettings>(section => section.data =
                [new("Thorns") { cellEvent = [new() { startType = GridCellEventStartType.MoveTo }, new() { startType = GridCellEventStartType.MoveOver }] }])
            .With<BattleSystemSettings>(section => section.gridSettings.moveCommand.battleEvent =
                [new() { evt = new BattleEvent().WithSteps(new GridCellEventStep { startType = GridCellEventStartType.MoveTo }) }]),
        ["? items.data[0].targetChange.effect[0].effectCast: nothing happens to the status effect: choose \"Add\", \"Remove\" or \"Toggle\""] = project => project
            .With<ItemsSettings>(section => section.data = [new("Salve") { targetChange = new() { effect = [new(), new() { effectCast = EffectCast.Remove }] } }]),
        ["? statusEffects.data[0].endChance: the effect never ends, because this is its chance to end after its turns, in percent: set 100 to end it then"] = project => project
            .With<StatusEffectsSettings>(section => section.data =
            [
                new("Stun") { endAfter = EndAfterType.TurnEnd, endAfterDuration = new(2) }, new("Haste") { endAfter = EndAfterType.Time, endAfterDuration = new(9) },
                new("Curse") { endAfter = EndAfterType.TurnStart, endAfterDuration = new(2), endChance = 5 },
            ]),
        ["? statusEffects.data[0].endAfterDuration: the effect ends at once: it needs a duration here"] = project => project
            .With<StatusEffectsSettings>(section => section.data = [new("Haste") { endAfter = EndAfterType.Time }]),
        ["? items.data[0].targetSettings.checkUserOrientation: it reaches nobody: choose on which sides of the user the targets can be, for example \"userFront\""] = project => project
            .With<ItemsSettings>(section => section.data =
                [new("Net") { targetSettings = new() { checkUserOrientation = true } }, new("Whip") { targetSettings = new() { checkUserOrientation = true, userRight = true } }]),
        ["? abilities.data[0].level[0].active.targetSettings.checkTargetOrientation: it reaches nobody: choose on which sides of the target the user can be, for example \"targetBack\""] = project => project
            .With<AbilitiesSettings>(section => section.data = [new("Stab") { level = [new() { active = new() { targetSettings = new() { checkTargetOrientation = true } } }] }]),
        ["? statusValues.data[0].expNoneMaxType: the value stays at 0 for everybody, because no level allows more: choose \"MaxValue\" to let it grow"] = project => project
            .With<StatusValuesSettings>(section => section.data =
            [
                new("Skill points") { type = StatusValueType.Experience },
                new("Patience, which only falls") { type = StatusValueType.Experience },
                new("Fame") { type = StatusValueType.Experience, expNoneMaxType = NoneExperienceMaxType.MaxValue },
            ])
            .With<CombatantsSettings>(section => section.data = [new("Hero") { noStatusDevelopment = true, startValue = [0, 5, 0] }]),
        ["? gameControls.cameraControl.firstPersonControl.verticalAxis: the view turns with the keys for walking: set this and \"horizontalAxis\" to two other input keys, for example of the type \"HaldenInputManager\" with the names \"Mouse Y\" and \"Mouse X\", and \"sensitivity\" to (0.1, 0.1)"] = project => project
            .With<GameControlsSettings>(section => section.cameraControl.type = CameraControlType.FirstPerson),
        ["? talk.step[0] (Fade Object: 0.25s).color.fromCurrent: the object is invisible afterwards, because it ends with \"startColor\", which is transparent: set this to true"] = Talk(() => WithActor(
            new FadeObjectStep { flash = true }, new FadeObjectStep { flash = true, color = new() { fromCurrent = true } }, new FadeObjectStep())),
        ["? talk.step[0] (Quest Choice: The wolf): a quest that the player accepts isn't in the log: this step only asks, so use \"Add Quest\" after it"] = project =>
            Talk(() => InOrder(new QuestChoiceStep(), new ShowDialogueStep()))(project.With<QuestsSettings>(section => section.data = [new("The wolf")])),
        ["? talk.step[0] (Revive: Actor 0): the revived are dead again at once, because their health is still 0: use \"Regenerate\" with \"reviveDead\" instead"] = project =>
            Talk(() => WithActor(new ReviveStep()))(WithHealth(project)),
        ["? talk.step[0] (Cancel Death): the combatant falls again at once, because the health is still 0: use \"Regenerate\" right after this step"] = project =>
            Talk(() => InOrder(new CancelDeathStep(), new WaitStep()))(WithHealth(project)),
        ["? battleSystem.turnBased.initialValueTurn: only the player's side acts, because all turn values stay at 0: set this to 1, or \"turnFormulaID\" to a formula with the fighters' speed"] = project => project
            .With<BattleSystemSettings>(section => section.turnBased.mode = TurnBasedMode.MultiTurns),
        ["? abilities.data[0].useableIn: the passive ability has no effect: set this to \"None\""] = project => project.With<AbilitiesSettings>(section => section.data =
            [new("Strong") { level = [new() { passive = new() }] }, new("Quick") { useableIn = UseableIn.None, level = [new() { passive = new() }] }, new("Cut") { level = [new() { active = new() }] }]),
        ["? menuScreens.data[0].useCloseKey: the player can't leave the page, because it has no buttons: set this to true, and \"closeKeyID\" to a key"] = project => project.With<MenuScreensSettings>(section => section.data =
        [
            new("Status") { part = [new CombatantMenuPart()] }, new("Opened by a key") { useKey = true, part = [new CombatantMenuPart()] },
            new("With a button") { part = [new CombatantMenuPart { showCancelButton = true }] }, new("Time") { part = [new InformationMenuPart()] },
        ]),
        ["? menuScreens.data[0].part[0].item[0].type: the player is asked an empty question: write its text into \"exitChoice.message\" in the main menu's settings"] = project => project
            .With<MenuScreensSettings>(section => section.data = [new("Menu") { part = [new ButtonListMenuPart { item = [new() { type = MenuItemType.ExitGame }] }] }]),
        ["? menuScreens.data[0].part[0].typeDisplay: the menu first lists types, of which there is only \"Default Type\": set this to \"Merged\" to list the things themselves"] = project => project
            .With<MenuScreensSettings>(section => section.data = [new("Bag") { part = [new InventoryMenuPart(), new InventoryMenuPart { typeDisplay = MenuTypeDisplay.Merged }] }]),
        ["? battleMenus.data[0].item[0].settings.typeDisplay: the battle menu has only the command \"Default Type\": set this to \"List\""] =
            Commands(() => [new() { settings = new ItemBattleMenuItem { typeDisplay = BMTypeDisplay.Type } }, new() { settings = new AbilityBattleMenuItem { typeDisplay = BMTypeDisplay.List } }]),
        ["? huds.data[0].settings.autoUpdate: the texts keep the values that they have when the HUD appears: set this to true"] = project => project.With<HUDsSettings>(section => section.data =
        [
            new("Money") { settings = new InformationHUDSetting { gameState = new(), element = [new() { text = ["#currency.inventory0# mon"] }] } },
            new("Goal, which only events change") { settings = new InformationHUDSetting { gameState = new() { inControl = Consider.Yes }, element = [new() { text = ["#varstringgoal#"] }] } },
            new("Place") { settings = new InformationHUDSetting { gameState = new(), element = [new() { text = ["#text.bold#The mill"] }] } },
        ]),
        ["? statusDevelopments.data[0].statusValue[0].type: the combatants have 1 point of life: set this to \"Curve\" to use \"levelValue\""] = project => WithHealth(project)
            .With<StatusDevelopmentsSettings>(section => section.data =
                [new("Weak") { statusValue = [new() { levelValue = [100, 120] }] }, new("Strong") { statusValue = [new() { type = StatDevType.Curve, levelValue = [100, 120] }] }]),
    };

    /// <summary>
    /// Creates a figure whose ClipPlayer has one clip of the given name, for use as a prefab. The
    /// check looks for an animation's clips among the figures that use it. The robber has Idle, and
    /// the werewolf has Idle and, in a conditional prefab, Howl; so Jog, at index 2, is the one
    /// that is missing. The monk's animation also names Jog, but he has no prefab to compare with,
    /// and it isn't reported.
    /// </summary>
    private static WorldObject Figure(string clip)
    {
        // Needs a current world, so Figure must be called from a delegate of the table and not
        // while the table is being built.
        var figure = World.Current.Add("Figure");
        figure.Add<ClipPlayer>().Add(new MotionClip(clip, 1, []));
        return figure;
    }

    /// <summary>Returns a question with an answer for each step that can follow.</summary>
    private static ShowDialogueStep Ask(params int[] next) => new()
    {
        dialogue = new() { type = DialogueType.Choice, choiceOption = Array.ConvertAll(next, static step => new ChoiceOption { content = PerLanguage.Choice("Fire"), next = step }) },
    };

    /// <summary>
    /// Adds one actor, because the steps used with it would otherwise refer to an actor 0 that
    /// doesn't exist, which is a message of its own. InOrder links the steps, so that none is
    /// reported as out of reach. In the case of FadeObjectStep, the first of three steps is
    /// reported; the second starts from the current colour, and the third doesn't flash.
    /// </summary>
    private static GameEvent WithActor(params BaseEventStep[] steps) => new() { startIndex = 0, actor = [new()], step = InOrder(steps) };

    /// <summary>
    /// Value 1 is the health, limited by value 0 and deadly at its minimum. The samples about
    /// reviving and cancelled death need it, because their messages speak of a health that is still
    /// 0. The builder is returned so that a case can add sections: the last one adds two
    /// developments, of which Weak is reported, and Strong, with the type Curve, isn't.
    /// </summary>
    private static ProjectBuilder WithHealth(ProjectBuilder project) => project.With<StatusValuesSettings>(section => section.data =
        [new("Most health"), new("Health") { type = StatusValueType.Consumable, maxStatusID = 0, deathOn = StatusValueDeathType.OnMinimum }]);

    /// <summary>
    /// Returns the settings of a shop whose goods are free on purpose, so that the data check doesn't report their prices.
    /// </summary>
    private static ShopSetting Shop(params ShopItem[] goods)
    {
        Array.ForEach(goods, static good => good.overridePrice = true);
        // The goods keep their order, and with it their place in a message. In the case with
        // itemID 17, that is the third of the goods, hence item[2], while the project's two items
        // have the ids 0 and 1.
        return new("Shop") { item = goods };
    }

    /// <summary>
    /// Wraps commands in one battle menu, so that their place in a message is
    /// battleMenus.data[0].item[n]. The neighbours in the case about Escape show what is accepted
    /// without a text: End has useActionInfo and Defend has a custom skin. Escape, item 1, has
    /// neither and is reported.
    /// </summary>
    private static Action<ProjectBuilder> Commands(Func<BattleMenuItem[]> commands) => project =>
        project.With<BattleMenusSettings>(section => section.data = [new("Fight") { item = commands() }]);

    /// <summary>
    /// Returns an asset without a name. The check then describes the place by the path through the
    /// settings, as in globalEvents.data[0].eventAsset.step[0], whereas places in the named asset
    /// from Talk begin with its name.
    /// </summary>
    private static TarvGameEvent Nameless(params BaseEventStep[] steps)
    {
        var asset = new TarvGameEvent();
        asset.SetData(new GameEvent { startIndex = 0, step = steps });
        return asset;
    }

    /// <summary>An event step whose class can't be found, since it is in the wrong namespace.</summary>
    public class Astray : WaitStep;

    /// <summary>
    /// Passes the messages alone to the theory, which looks up the delegate itself. The table is
    /// filled through its indexer, so a second entry with the same message would silently replace
    /// the first: another sample for a message has to go into the project that is already there.
    /// </summary>
    public static TheoryData<string> Faults => [.. projects.Keys];

    /// <summary>
    /// Wraps steps in an event that starts at step 0 and has no actors. The steps are taken as they
    /// are, without InOrder, so a second step needs a "next" that leads to it. Without one it is
    /// reported as never run, as in the case with waits of 1s and 2s; the cases about classes set
    /// next = 1 to avoid that. The compiler chooses between the two overloads by what the lambda
    /// returns.
    /// </summary>
    private static Action<ProjectBuilder> Talk(Func<BaseEventStep[]> steps) => Talk(() => new GameEvent { startIndex = 0, step = steps() });

    /// <summary>
    /// Builds nothing yet, but returns a delegate that adds the event to a project as its single
    /// global event. The function is called for the project being built, so a case gets new steps;
    /// InOrder refuses steps that already belong to another event.
    /// </summary>
    private static Action<ProjectBuilder> Talk(Func<GameEvent> talk) => project => project.With<GlobalEventsSettings>(section =>
    {
        var asset = talk().ToAsset();
        // Messages about the event start with the name of its asset, so this is the "talk" at the
        // beginning of the table's keys.
        asset.Name = "talk";
        section.data = [new("Talk") { eventAsset = asset }];
    });

    /// <summary>
    /// The whole list of results is compared, so a second message would fail the test as well. A
    /// sample must therefore contain whatever else the check asks for, and its correct neighbours
    /// must stay silent: of the two shop layouts with showBuySell, Stall lacks the settings and is
    /// reported, and Smithy has them.
    /// </summary>
    [Theory]
    [MemberData(nameof(Faults))]
    public void EachFaultNamesItsPlace(string expected)
    {
        var project = new ProjectBuilder();
        // Prices show how closely a sample can surround a rule. At a rate of 0.1, the herb for 9
        // is worth 0.9 Salt and the stone for 10 exactly 1, so the monastery gives away the herb
        // alone. The pedlar sells in the first currency, and the temple rounds 0.9 up to 1. In the
        // next case a modifier of 0.1 gives the same 0.9, while the gambler's modifier comes from
        // a game variable and isn't reported.
        projects[expected](project);
        // The check below gets no project as an argument, so this has to come first: it puts the
        // sample's data into the game.
        project.Start(world);
        // Doubts get the prefix "? ", so a key also fixes whether its message is a doubt. One
        // message can be left of several similar entries: with endChance, Stun is to end after 2
        // turns but has no chance set and is reported, whereas Haste ends by time and Curse has a
        // chance of 5.
        Assert.Equal([expected], DataCheck.Run().Select(fault => $"{(fault.IsDoubt ? "? " : "")}{fault}"));
    }

    /// <summary>
    /// Counterpart of the table's case about blockPlayer. There, the player can walk away from a
    /// dialogue that stops other events; here, the dialogue closes by itself, and the same setting
    /// is accepted. Together they mark the border of that rule, so a change to one concerns the
    /// other.
    /// </summary>
    [Fact]
    public void ThePlayerCanWalkOnWhileATextClosesByItself()
    {
        var project = new ProjectBuilder();
        // Talk returns a delegate, which is applied to the builder at once. The event sets
        // blockingEvent but not blockPlayer, the combination that the rule is about.
        Talk(() => new GameEvent { blockingEvent = true, startIndex = 0, step = [new ShowDialogueStep { dialogue = new() { type = DialogueType.AutoClose } }] })(project);
        project.Start(world);
        Assert.Empty(DataCheck.Run());
    }

    /// <summary>In each case, the player has one way to choose a cell of the grid: by touch, or with the command's own keys.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AGridCommandNeedsOnlyOneWayToChooseACell(bool byTouch)
    {
        // The table reports the same command when the grid keeps its default settings. Each case
        // here changes one of two places: the selection that the grid's commands share, or the one
        // that belongs to the move command.
        var project = new ProjectBuilder().With<BattleSystemSettings>(section =>
        {
            var grid = section.gridSettings;
            // The second branch sets two fields together: the flag that the command has its own
            // selection, and that selection with input keys. The shared cellSelection keeps its
            // defaults there, so the check has to look at the command's own one.
            if (byTouch)
                grid.cellSelection.mouseTouch = new(useTouch: true);
            else
                (grid.moveCommand.ownCellSelection, grid.moveCommand.selection) = (true, new() { useInputSelection = true });
        });
        // With useActionInfo the command isn't reported as a button without text, which would hide
        // what this test is about.
        Commands(() => [new() { type = BMItemType.GridMove, settings = new GridMoveBattleMenuItem { useActionInfo = true } }])(project);
        project.Start(world);
        Assert.Empty(DataCheck.Run());
    }

    /// <summary>
    /// None of these settings is a fault. The selected entry is recognisable by its offset, the herb isn't
    /// free, and the effect without a name is hidden.
    /// </summary>
    [Fact]
    public void VisibleSelectionsPaidGoodsAndHiddenEffectsAreNoFault()
    {
        // Each of these settings is close to a message of the table. An empty name is reported for
        // an item in use, but the torch may use effect 1, which is hidden. With NewUI, the offset
        // of 20 takes the place of a button template or an icon. The herb costs 9 * 2 * 0.1 = 1.8
        // Salt, above the limit of 1 under which a shop gives it away. The monk's equipment allows
        // the torch, which would otherwise be reported as a weapon that nobody can wear.
        new ProjectBuilder()
            .With<StatusEffectsSettings>(section => section.data = [new("Burning"), new("") { hidden = true }])
            .With<CurrenciesSettings>(section => (section.data, section.exchangeRate) = ([new("Mon"), new("Salt")], [1, 0.1f]))
            .With<ItemsSettings>(section => section.data = [new("Herb") { price = new() { buyPrice = 9 } }])
            .With<WeaponsSettings>(section => section.data =
                [new("Torch") { level = [new() { autoEffects = new() { attackEffect = [new() { effectID = 1, effectCast = EffectCast.Add }] } }] }])
            .With<ClassesSettings>(section => section.data = [new("Monk") { equipment = new() { weapon = [true] } }])
            .With<GUIBoxesSettings>(section => section.data = [new("List") { selectedChoiceOffset = 20 }])
            .With<MenuSettings>(section => section.guiSystemType = GUISystemType.NewUI)
            .With<ShopsSettings>(section => section.data = [new("Island") { currencyID = 1, useBuyPriceModifier = true, buyPriceModifier = new(2), item = [new()] }])
            .Start(world);
        Assert.Empty(DataCheck.Run());
    }

    /// <summary>
    /// The table reports fieldAuto when the battle menu has commands and nothing ends the game
    /// after a defeat. This test takes one of the ways out that the message names: a defeatEvent
    /// that leads to "Game Over".
    /// </summary>
    [Fact]
    public void AnEventThatEndsTheGameAfterALostBattleIsEnough()
    {
        var defeat = new TarvBattleEndEvent();
        // The step that ends the game comes second, so it isn't enough for the check to look at
        // the first step of the event.
        defeat.SetData(new BattleEndEvent { startIndex = 0, step = InOrder(new WaitStep(), new GameOverStep()) });
        // The battle menu has to be there. Without commands, fieldAuto isn't reported at all, and
        // the test would pass even without the defeat event.
        new ProjectBuilder()
            .With<GameSettings>(section => section.gameOver.fieldAuto = true)
            .With<BattleSystemSettings>(section => section.phase.defeatEvent = defeat)
            .With<BattleMenusSettings>(section => section.data = [new("Commands") { item = [new() { settings = new EndBattleMenuItem { useActionInfo = true } }] }])
            .Start(world);
        Assert.Empty(DataCheck.Run());
    }

    /// <summary>
    /// The table reports an answer in a dialogue that leads back to its own step. For a battle, the
    /// same loop lets the fight be repeated, and must not be reported.
    /// </summary>
    [Fact]
    public void AFightThatBeginsAgainAfterItsEndIsNoFault()
    {
        // At gives the step a name, and To refers to it. InOrder turns the name into an index,
        // which is 0 here, the step's own.
        var story = new GameEvent { startIndex = 0, actor = [new()], step = InOrder(At("fight", new StartBattleStep { next = To("fight") })) };
        new ProjectBuilder().Start(world);
        // Passes the event itself to the check, since it isn't part of the project's settings. The
        // project is started with the builder's defaults.
        Assert.Empty(DataCheck.Run(DataPart.Of(story.ToAsset())));
    }

    /// <summary>
    /// The same fieldAuto as in the table, but without a battle menu, and then it is accepted. The
    /// table's sample therefore has a menu with a command; without it, the message would disappear.
    /// </summary>
    [Fact]
    public void AGameWithoutCommandsNeedsNoEventAfterALostBattle()
    {
        new ProjectBuilder().With<GameSettings>(section => section.gameOver.fieldAuto = true).Start(world);
        Assert.Empty(DataCheck.Run());
    }

    /// <summary>
    /// Checks a single component instead of the project's settings. The arrow uses ability 0, which
    /// is also the archer's base attack, and for that the check demands a flag. The project needs
    /// the archer, whose name is part of the message.
    /// </summary>
    [Fact]
    public void ADamageDealerNeedsItsFlagForBaseAttacks()
    {
        new ProjectBuilder().With<CombatantsSettings>(section => section.data = [new("Archer")]).Start(world);
        var arrow = world.Add("Arrow").Add<DamageDealer>();
        arrow.abilityID = [0];
        // The third argument of DataPart is the name with which the place in the message begins.
        // Single fails for no result as well as for two. The prefix for doubts isn't added here,
        // so this test leaves open which kind of message it is.
        Assert.Equal("arrow.abilityID[0]: this is the base attack of Archer, which doesn't hurt: set \"baseAttack\" to true", $"{Assert.Single(DataCheck.Run(new DataPart(arrow, null, "arrow")))}");
        // The same component is changed and checked again, so the check has to read the present
        // values and can't repeat its earlier result.
        arrow.baseAttack = true;
        Assert.Empty(DataCheck.Run(new DataPart(arrow, null, "arrow")));
    }

    /// <summary>A game often adds its people only when their scene has been loaded.</summary>
    [Fact]
    public void AWatchedGameReportsEachFaultOfItsProjectAndScenesOnce()
    {
        // The scene file contains no objects, so the arrow comes from the test alone. The game is
        // declared after the files and is therefore disposed before them, as it was opened from
        // them.
        using var files = new ContentFiles().With("forest.scene", """{ "objects": [] }""");
        using var game = files.Open();
        // There is no control map 4, so the project has a fault of its own, independent of scenes.
        // It is started in the game opened above, not in the field world.
        new ProjectBuilder().With<CombatantsSettings>(section => section.data = [new("Archer") { controlMap = [4] }]).Start(game);
        // Called once, after the project has started and before the first scene is loaded. From
        // then on faults are written to the game's log, with no further call from the test.
        DataCheck.Watch();
        // The second round loads the scene again and adds another arrow with the same fault. The
        // log must still have two lines at the end, one for the project and one for the arrows.
        for (var i = 0; i < 2; i++)
        {
            Scenes.Load("forest");
            // Lets the game run for a step while the scene has no arrow yet. A check that looked
            // just once after loading would miss the arrow, which is added afterwards and found in
            // the later step.
            game.Step(0.1f);
            game.Add("Arrow").Add<DamageDealer>().abilityID = [0];
            game.Step(0.1f);
        }
        // The project's fault comes first, then the arrow's. The test passes no name for the arrow
        // here, so the place consists of the object's name and the component's type.
        Assert.Equal(["combatants.data[0].controlMap: there is no ControlMap 4", "Arrow (DamageDealer).abilityID[0]: this is the base attack of Archer, which doesn't hurt: set \"baseAttack\" to true"],
            game.Log.Lines.Select(static line => line.Text));
    }

    /// <summary>
    /// The second call for a section receives it as the first one left it. It can therefore spread
    /// the existing data and append to it; assigning a list with the stone alone would drop the
    /// herb.
    /// </summary>
    [Fact]
    public void ALaterSettingCanExtendASection()
    {
        new ProjectBuilder()
            .With<ItemsSettings>(section => section.data = [new("Herb")])
            .With<ItemsSettings>(section => section.data = [.. section.data, new("Stone")])
            .Start(world);
        Assert.Equal(["Herb", "Stone"], Tarv.Items.GetNames(false));
    }

    /// <summary>
    /// Tests the helpers with which the samples link their steps. InOrder replaces names by indices
    /// and uses -1 for the end of the event.
    /// </summary>
    [Fact]
    public void StepsLeadToTheNextOneOrToTheStepTheyName()
    {
        // The first step has two exits: the one for success isn't set and leads to the following
        // step, 1, while nextFail leads to "bad luck", step 2. The second step ends the event
        // because of End, the third because nothing follows it.
        var steps = InOrder(new HasPlayerControlStep { nextFail = To("bad luck") }, new WaitStep { next = End }, At("bad luck", new WaitStep()));
        // Lists the exits of the steps one after another, 2 + 1 + 1 = 4 entries: 1 and 2 for the
        // first step, then -1 for each of the other two.
        Assert.Equal([1, 2, -1, -1], steps.SelectMany(step => Enumerable.Range(0, step.GetNextCount()).Select(step.GetNext)));
        // An unknown name is an error as soon as the steps are linked. The message contains the
        // name that does exist, so a misspelt reference is easy to correct.
        Assert.Contains("bad lock", Assert.Throws<ArgumentException>(() => InOrder(new WaitStep { next = To("luck") }, At("bad lock", new WaitStep()))).Message);
        // The steps were linked above, so linking them again is refused. A sample needs new step
        // objects for its event, which is why the table creates them inside lambdas.
        Assert.Contains("another event", Assert.Throws<ArgumentException>(() => InOrder(steps)).Message);
    }

    /// <summary>
    /// The 1 in the turtle's defenceAttributeID means the second sub-attribute of the first attribute. The check must
    /// not take it for an index in the list of attributes.
    /// </summary>
    [Fact]
    public void ACombatantWithTheSecondKindOfAnAttributeIsNoFault()
    {
        // The position in defenceAttributeID stands for the attribute and the value for its
        // sub-attribute, so [1] needs two entries in data[0]. They are set on the attribute that
        // the section already has, so the list of attributes keeps its length.
        new ProjectBuilder()
            .With<DefenceAttributesSettings>(section => section.data[0].attribute = [new(), new()])
            .With<CombatantsSettings>(section => section.data = [new("Turtle") { defenceAttributeID = [1] }])
            .Start(world);
        Assert.Empty(DataCheck.Run());
    }
}
