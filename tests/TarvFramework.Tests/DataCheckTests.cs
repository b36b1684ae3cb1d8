using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using Support;
using TarvFramework.AI.Steps;
using TarvFramework.Events.Steps;
using TarvFramework.Formulas.Steps;
using TarvFramework.Menu.Parts;
using TarvFramework.Shop;
using TarvFramework.UI;
using Xunit;
using static TarvFramework.StepOrder;

namespace TarvFramework.Tests;

/// <summary>Tests what the build reports to people who write a project.</summary>
public sealed class DataCheckTests : IDisposable
{
    private readonly World world = World.Create();

    public void Dispose() => world.Dispose();

    /// <summary>Projects with one fault each, by the message that reports it.</summary>
    private static readonly Dictionary<string, Action<ProjectBuilder>> projects = new()
    {
        ["shops.data[0].item[2].itemID: there is no Item 17"] = project => project
            .With<ItemsSettings>(section => section.data = [new("Herb"), new("Stone")])
            .With<ShopsSettings>(section => section.data = [Shop(new(), new() { itemID = 1 }, new() { itemID = 17 })]),
        ["? shops.data[0].item[1].itemID: Item 1 has no name: was it taken out of the game?"] = project => project
            .With<ItemsSettings>(section => section.data = [new("Herb"), new(""), new("Stone")])
            .With<ShopsSettings>(section => section.data = [Shop(new(), new() { itemID = 1 })]),
        ["? shops.data[0].item[1].overridePrice: the shop gives it away: it has no \"buyPrice\". What is free says so with \"overridePrice\""] = project => project
            .With<ItemsSettings>(section => section.data = [new("Herb") { price = new() { buyPrice = 9 } }, new("Stone")])
            .With<ShopsSettings>(section => section.data = [new("Shop") { item = [new(), new() { itemID = 1 }, new() { itemID = 1, overridePrice = true }] }]),
        ["? shops.data[0].item[0].price: the shop gives it away: 9 is less than 1 Salt"] = project => project
            .With<CurrenciesSettings>(section => (section.data, section.exchangeRate) = ([new("Mon"), new("Salt")], [1, 0.1f]))
            .With<ItemsSettings>(section => section.data = [new("Herb") { price = new() { buyPrice = 9 } }, new("Stone") { price = new() { buyPrice = 10 } }])
            .With<ShopsSettings>(section => section.data =
            [
                new("Monastery") { currencyID = 1, item = [new(), new() { itemID = 1 }] }, new("Pedlar") { item = [new()] },
                new("Temple") { currencyID = 1, setExchangeRate = true, exchangeRate = 0.1f, buyPriceRounding = Rounding.Ceil, item = [new()] },
            ]),
        ["? shops.data[0].item[0].price: the shop gives it away: 0.9 is less than 1 Mon"] = project => project
            .With<CurrenciesSettings>(section => section.data = [new("Mon")])
            .With<ItemsSettings>(section => section.data = [new("Herb") { price = new() { buyPrice = 9 } }, new("Stone") { price = new() { buyPrice = 10 } }])
            .With<ShopsSettings>(section => section.data =
            [
                new("Friend") { useBuyPriceModifier = true, buyPriceModifier = new(0.1f), item = [new(), new() { itemID = 1 }] },
                new("Gambler") { useBuyPriceModifier = true, buyPriceModifier = new() { type = NumberValueType.GameVariable, name = "mood" }, item = [new()] },
            ]),
        ["? weapons.data[1].equipPart: nobody can wear it: the \"equipment\" of a class or a combatant needs a true for it"] = project => project
            .With<WeaponsSettings>(section => section.data = [new("Sword"), new("Oar")])
            .With<ClassesSettings>(section => section.data = [new("Knight") { equipment = new() { weapon = [true] } }]),
        ["items.data[0].languageInfo.name: it has no text for German"] = project => project
            .With<LanguagesSettings>(section => section.data = [new("English"), new("German")])
            .With<ItemsSettings>(section => section.data = [new("Herb") { languageInfo = [new("Herb"), new("")] }]),
        ["talk.step[0] (Wait: 1s), exit \"Next\": it leads to step 5, and there are only 1"] = Talk(() => [new WaitStep { time = new(1), next = 5 }]),
        ["? talk.step[1] (Wait: 2s): no other step leads here"] = Talk(() => [new WaitStep { time = new(1) }, new WaitStep { time = new(2) }]),
        ["talk.step[1]: its class isn't found: it must be public, stand in the namespace TarvFramework.Events.Steps, and be built into the program that plays it"] = Talk(() => [new WaitStep { next = 1 }, new Astray()]),
        ["? talk.step[0] (Add To Inventory: Actor 0: Default Item 1).usedObject.aID: the event has 0 actors, so this is nobody"] = Talk(() => [new AddToInventoryStep()]),
        ["? talk.step[0] (Regenerate).usedObject.aID: the event has 0 actors, so this is nobody"] = Talk(() => [new RegenerateStep()]),
        ["? talk.step[0] (Change Position: Set to position).moveObject.aID: the event has 0 actors, so this is nobody"] = Talk(() => [new ChangePositionStep()]),
        ["? talk.step[0] (Activate Object: Activate).onObject.aID: the event has 0 actors, so this is nobody"] = Talk(() => [new ActivateObjectStep { setActive = true }]),
        ["? talk.step[0] (Join Battle).usedObject.aID: the event has 0 actors, so this is nobody"] =
            Talk(() => InOrder(new JoinBattleStep(), new JoinBattleStep { newGroup = true }, new SetPlayerStep())),
        ["? talk.step[0] (Show Dialogue: Actor 1: ).dialogue.actorID: the event has 1 actors, so nobody speaks"] =
            Talk(() => new GameEvent { startIndex = 0, actor = [new()], step = [new ShowDialogueStep { dialogue = new() { useSpeaker = true, speakerName = true, actorID = 1 } }] }),
        ["? talk.step[0] (Play Sound: Audio Clip 1).id: the event has 1 sounds in \"audioClip\", so this is silence"] =
            Talk(() => new GameEvent { startIndex = 0, audioClip = [new()], actor = [new()], step = [new PlaySoundStep { id = 1 }] }),
        ["? talk.step[0] (Spawn Prefab: 0: Object).id: the event has 0 templates in \"prefab\", so nothing appears"] =
            Talk(() => new GameEvent { startIndex = 0, actor = [new()], step = [new SpawnPrefabStep()] }),
        ["? talk.blockPlayer: the player can walk away from the dialogue: only other events are blocked"] =
            Talk(() => new GameEvent { blockingEvent = true, startIndex = 0, step = [new ShowDialogueStep()] }),
        ["? talk.blockCamera: the camera doesn't shake while it still follows the player"] = Talk(() => [new ShakeCameraStep()]),
        ["? talk.step[0] (Change Time Scale: Halden 0).scale: time still stands when step 2 (Load Scene: Town) loads a scene, and the player never gets control"] =
            Talk(() => InOrder(new ChangeTimeScaleStep { scale = 0 }, new WaitStep(), new LoadSceneStep { target = [new() { sceneName = "Town" }] })),
        ["? talk.step[0] (Show Dialogue).dialogue.allowCancel: when no answer's conditions hold, nobody can leave the question"] =
            Talk(() => [new ShowDialogueStep { dialogue = new() { type = DialogueType.Choice, choiceOption = [new() { content = PerLanguage.Choice("Yes"), useCondition = true, showInactive = true }] } }]),
        ["? gameSettings.gameOver.showExit: who loses before he has saved can choose nothing, and never gets out"] =
            project => project.With<GameSettings>(section => section.gameOver = new() { showChoice = true, showExit = false }),
        ["? combatants.data[0].startEquipment[0].equipment[0]: he can't wear it: his class's \"equipment\" needs a true for the part and for the thing"] =
            project => project.With<CombatantsSettings>(section =>
                section.data = [new("Hero") { startEquipment = [new() { equipment = [new() { type = EquipSet.Weapon }] }] }]),
        ["? combatants.data[0].aiBehaviour[0]: its step \"Ability: Blow\" uses what neither he nor his class learns"] = project => project
            .With<AbilitiesSettings>(section => section.data = [new("Cut"), new("Blow")])
            .With<BattleAIsSettings>(section => section.data = [new("Bold") { startIndex = 0, step = [new AbilityStep { id = 1 }] }])
            .With<CombatantsSettings>(section => section.data = [new("Wolf") { aiBehaviour = [new()] }]),
        ["? statusValues.data[0].combinedFormulaID: it reads Second, which stands further down and is still 0"] = project => project
            .With<FormulasSettings>(section => section.data = [new("Nothing"), new("Sum") { startIndex = 0, step = [new StatusValueStep { id = 1 }] }])
            .With<StatusValuesSettings>(section => section.data = [new("First") { combined = true, combinedFormulaID = 1 }, new("Second") { combined = true }]),
        ["? items.data[0].callGlobalEvent: only what is \"useableIn\" the field alone starts its event"] = project => project
            .With<ItemsSettings>(section => section.data = [new("Horn") { callGlobalEvent = true }]),
        ["? huds.data[0].settings.gameState.inControl: the HUD is never seen: say \"Yes\" or \"Ignore\" to what may go on meanwhile"] = project => project
            .With<HUDsSettings>(section => section.data = [new("Life")]),
        ["? menuScreens.data[0].part[0].menuItem[0].button: the button \"Change\" has no text"] = project => project
            .With<MenuScreensSettings>(section => section.data = [new("Group") { part = [new GroupMenuPart { showActionBox = true }] }]),
        ["? menuScreens.data[0].part[1].createButton: the button \"Create\" has no text"] = project => project.With<MenuScreensSettings>(section => section.data =
            [new("Craft") { part = [new CraftingMenuPart { useChoice = true, infoOnly = true }, new CraftingMenuPart { useChoice = true }] }]),
        ["? menuScreens.data[0].part[0].activateButton: the button \"Activate\" has no text"] = project => project.With<MenuScreensSettings>(section => section.data =
            [new("Quests") { part = [new QuestMenuPart { useChoice = true, inactivateButton = new("Let it rest") }] }]),
        ["? menuScreens.data[0].part[0].startResearchButton: the button \"Start\" has no text"] = project => project.With<MenuScreensSettings>(section => section.data =
            [new("Research") { part = [new ResearchMenuPart { showDetails = true }] }]),
        ["? inventorySettings.itemBoxCollection.takeAllButton: the button \"Take all\" has no text"] = project => project.With<InventorySettings>(section =>
            section.itemBoxCollection = new() { showTakeAll = true, useChoice = true }),
        ["? menuScreens.data[0].part[0].allTypeButton: the button \"All types\" has no text"] = project => project.With<MenuScreensSettings>(section => section.data =
            [new("Bag") { part = [new InventoryMenuPart { addAllTypeChoice = true }, new LogMenuPart { addAllTypeChoice = true, typeDisplay = MenuTypeDisplay.Merged }] }]),
        ["? battleSystem.phase.combatantChoice.endPhaseButton: the button \"End phase\" has no text"] = project => project
            .With<BattleSystemSettings>(section => section.phase.combatantChoice.addEndPhase = true),
        ["? menuSettings.skins.button.prefab: nobody sees which button is selected: the canvas draws templates"] = project => project
            .With<MenuSettings>(section => section.guiSystemType = GUISystemType.NewUI),
        ["? globalEvents.data[0].eventAsset.step[0] (Show Dialogue).dialogue.choiceOption[0].content: the button \"Answer\" has no text"] =
            project => project.With<GlobalEventsSettings>(section => section.data = [new("Talk") { eventAsset = Nameless(
                new ShowDialogueStep { dialogue = new() { type = DialogueType.Choice, choiceOption = [new(), new() { content = PerLanguage.Choice("No") }] } }) }]),
        ["? battleMenus.data[0].item[1].settings.button: the button \"Escape\" has no text"] = Commands(() =>
        [
            new() { type = BMItemType.End, settings = new EndBattleMenuItem { useActionInfo = true } },
            new() { type = BMItemType.Escape, settings = new EscapeBattleMenuItem() },
            new() { type = BMItemType.Defend, settings = new DefendBattleMenuItem { customSkin = new() { useCustomSkin = true } } },
        ]),
        ["? battleMenus.data[0].item[0]: the player can't choose a cell of the grid: the \"cellSelection\" of its settings needs \"useInputSelection\", or a click in \"mouseTouch\""] =
            Commands(() => [new() { type = BMItemType.GridMove, settings = new GridMoveBattleMenuItem { useActionInfo = true } }]),
        ["? items.data[0].targetChange.effect[0].effectCast: nothing happens to the status effect: say \"Add\", \"Remove\" or \"Toggle\""] = project => project
            .With<ItemsSettings>(section => section.data = [new("Salve") { targetChange = new() { effect = [new(), new() { effectCast = EffectCast.Remove }] } }]),
        ["? statusEffects.data[0].endChance: once its turns are over the effect never ends: 100 ends it at once"] = project => project
            .With<StatusEffectsSettings>(section => section.data =
            [
                new("Stun") { endAfter = EndAfterType.TurnEnd, endAfterDuration = new(2) }, new("Haste") { endAfter = EndAfterType.Time, endAfterDuration = new(9) },
                new("Curse") { endAfter = EndAfterType.TurnStart, endAfterDuration = new(2), endChance = 5 },
            ]),
        ["? statusEffects.data[0].endAfterDuration: the effect has no time, and is over at once"] = project => project
            .With<StatusEffectsSettings>(section => section.data = [new("Haste") { endAfter = EndAfterType.Time }]),
        ["? items.data[0].targetSettings.checkUserOrientation: it reaches nobody: say on which sides of the user, as \"userFront\""] = project => project
            .With<ItemsSettings>(section => section.data =
                [new("Net") { targetSettings = new() { checkUserOrientation = true } }, new("Whip") { targetSettings = new() { checkUserOrientation = true, userRight = true } }]),
        ["? abilities.data[0].level[0].active.targetSettings.checkTargetOrientation: it reaches nobody: say from which sides of the target, as \"targetBack\""] = project => project
            .With<AbilitiesSettings>(section => section.data = [new("Stab") { level = [new() { active = new() { targetSettings = new() { checkTargetOrientation = true } } }] }]),
        ["? statusValues.data[0].expNoneMaxType: it stays at 0 for everybody, whose levels give no more: \"MaxValue\" lets it grow"] = project => project
            .With<StatusValuesSettings>(section => section.data =
            [
                new("Skill points") { type = StatusValueType.Experience },
                new("Patience, which only falls") { type = StatusValueType.Experience },
                new("Fame") { type = StatusValueType.Experience, expNoneMaxType = NoneExperienceMaxType.MaxValue },
            ])
            .With<CombatantsSettings>(section => section.data = [new("Hero") { noStatusDevelopment = true, startValue = [0, 5, 0] }]),
    };

    /// <summary>Makes a shop whose goods are free on purpose.</summary>
    private static ShopSetting Shop(params ShopItem[] goods)
    {
        Array.ForEach(goods, static good => good.overridePrice = true);
        return new("Shop") { item = goods };
    }

    private static Action<ProjectBuilder> Commands(Func<BattleMenuItem[]> commands) => project =>
        project.With<BattleMenusSettings>(section => section.data = [new("Fight") { item = commands() }]);

    private static TarvGameEvent Nameless(params BaseEventStep[] steps)
    {
        var asset = new TarvGameEvent();
        asset.SetData(new GameEvent { startIndex = 0, step = steps });
        return asset;
    }

    /// <summary>A step that can't be found, since it is in the wrong namespace.</summary>
    public class Astray : WaitStep;

    public static TheoryData<string> Faults => [.. projects.Keys];

    private static Action<ProjectBuilder> Talk(Func<BaseEventStep[]> steps) => Talk(() => new GameEvent { startIndex = 0, step = steps() });

    private static Action<ProjectBuilder> Talk(Func<GameEvent> talk) => project => project.With<GlobalEventsSettings>(section =>
    {
        var asset = talk().ToAsset();
        asset.Name = "talk";
        section.data = [new("Talk") { eventAsset = asset }];
    });

    [Theory]
    [MemberData(nameof(Faults))]
    public void EachFaultNamesItsPlace(string expected)
    {
        var project = new ProjectBuilder();
        projects[expected](project);
        project.Start(world);
        Assert.Equal([expected], DataCheck.Run().Select(fault => $"{(fault.IsDoubt ? "? " : "")}{fault}"));
    }

    /// <summary>Players who only use touch can choose a cell, and so can those with keys for this one command.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AGridCommandNeedsOnlyOneWayToChooseACell(bool byTouch)
    {
        var project = new ProjectBuilder().With<BattleSystemSettings>(section =>
        {
            var grid = section.gridSettings;
            if (byTouch)
                grid.cellSelection.mouseTouch = new(useTouch: true);
            else
                (grid.moveCommand.ownCellSelection, grid.moveCommand.selection) = (true, new() { useInputSelection = true });
        });
        Commands(() => [new() { type = BMItemType.GridMove, settings = new GridMoveBattleMenuItem { useActionInfo = true } }])(project);
        project.Start(world);
        Assert.Empty(DataCheck.Run());
    }

    /// <summary>
    /// The selected choice moves, the expensive shop charges at least a coin, and players never read about a hidden effect.
    /// </summary>
    [Fact]
    public void VisibleSelectionsPaidGoodsAndHiddenEffectsAreNoFault()
    {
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

    [Fact]
    public void ADamageDealerNeedsItsFlagForBaseAttacks()
    {
        new ProjectBuilder().With<CombatantsSettings>(section => section.data = [new("Archer")]).Start(world);
        var arrow = world.Add("Arrow").Add<DamageDealer>();
        arrow.abilityID = [0];
        Assert.Equal("arrow.abilityID[0]: it is the base attack of Archer, which hurts only with \"baseAttack\"", $"{Assert.Single(DataCheck.Run(new DataPart(arrow, null, "arrow")))}");
        arrow.baseAttack = true;
        Assert.Empty(DataCheck.Run(new DataPart(arrow, null, "arrow")));
    }

    [Fact]
    public void ALaterSettingCanExtendASection()
    {
        new ProjectBuilder()
            .With<ItemsSettings>(section => section.data = [new("Herb")])
            .With<ItemsSettings>(section => section.data = [.. section.data, new("Stone")])
            .Start(world);
        Assert.Equal(["Herb", "Stone"], Tarv.Items.GetNames(false));
    }

    [Fact]
    public void StepsLeadToTheNextOneOrToTheStepTheyName()
    {
        var steps = InOrder(new HasPlayerControlStep { nextFail = To("bad luck") }, new WaitStep { next = End }, At("bad luck", new WaitStep()));
        Assert.Equal([1, 2, -1, -1], steps.SelectMany(step => Enumerable.Range(0, step.GetNextCount()).Select(step.GetNext)));
        Assert.Contains("bad lock", Assert.Throws<ArgumentException>(() => InOrder(new WaitStep { next = To("luck") }, At("bad lock", new WaitStep()))).Message);
    }

    /// <summary>The number is an index into the kinds of the attribute, not into the attributes.</summary>
    [Fact]
    public void ACombatantWithTheSecondKindOfAnAttributeIsNoFault()
    {
        new ProjectBuilder()
            .With<DefenceAttributesSettings>(section => section.data[0].attribute = [new(), new()])
            .With<CombatantsSettings>(section => section.data = [new("Turtle") { defenceAttributeID = [1] }])
            .Start(world);
        Assert.Empty(DataCheck.Run());
    }
}
