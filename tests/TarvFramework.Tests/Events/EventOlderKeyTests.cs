/*
 * Loads data trees with keys from older data into current steps and settings and checks that each
 * number or flag arrives in the field that now holds it. The first test names keys and expected
 * values one by one. The other two go through lists of step names: they create the step by
 * reflection, pass a tree to its SetData and read the resulting field by name. A step or field
 * that is renamed must therefore be renamed in these strings too, since the compiler doesn't check
 * them.
 */
using System;
using Halden;
using TarvFramework.Events.Steps;
using Xunit;
using static TarvFramework.Tests.OlderData;

namespace TarvFramework.Tests;

public class EventOlderKeyTests
{
    [Fact]
    public void OlderKeysKeepTheirMeaning()
    {
        using var world = World.Create();
        // The three numbers differ, so the comparison below also notices if two keys change
        // places: 1 must end in userObject, 2 in targetObject and 3 in formulaID.
        var formula = Read<EventFloat>(("id", 1), ("id2", 2), ("id3", 3));
        var whole = Read<EventInteger>(("id", 1), ("id2", 2), ("id3", 3));
        // Two flags together choose one enum value here: findObject with findWithTag must give
        // FindObjectType.Tag, while findMultiple and findName fill the same setting object.
        var waypoint = Read<Waypoint>(("findObject", true), ("findWithTag", true), ("findMultiple", true), ("findName", "Gate")).findObjectSetting!;
        var gain = Read<EventItemGain>(("quantity", 4), ("chance", 25f));
        var music = Read<ChangeMusicStep>(("id", 0), ("channel", 2)).music;
        var player = Read<SetPlayerStep>(("id", 5), ("id2", 6));
        var sympathy = Read<ChangeFactionSympathyStep>(("id3", 7), ("id4", 8));

        // Assert.Multiple runs all the checks and reports their failures together, so one lost key
        // doesn't hide another. The reads above stand outside it: an exception there ends the test
        // at once.
        Assert.Multiple(
            () => Assert.Equal((1, 2, 3), (formula.userObject!.aID, formula.targetObject!.aID, formula.formulaID)),
            () => Assert.Equal((1, 2, 3), (whole.userObject!.aID, whole.targetObject!.aID, whole.formulaID)),
            () => Assert.Equal((FindObjectType.Tag, true, "Gate"), (waypoint.type, waypoint.multiple, waypoint.name)),
            () => Assert.Equal((4, 25), (gain.quantityValue.value, gain.chanceValue.value)),
            () => Assert.Equal("Age", Read<GameVariableInput>(("fieldName", "Age")).name[0]),
            () => Assert.Equal(2.5f, Read<WaitStep>(("time", 2.5f)).time.value),
            () => Assert.False(Read<ChangePositionStep>(("ignoreY", false)).ignoreHeightDistance),
            () => Assert.False(Read<MoveDirectionStep>(("ignoreY", false)).ignoreHeightDistance),
            () => Assert.False(Read<CheckDistanceStep>(("ignoreYDistance", false)).ignoreHeightDistance),
            () => Assert.Equal(2, music.channel),
            () => Assert.Equal(BattleActionAddType.NextAction, Read<UseBattleActionStep>(("addNextAction", true)).addType),
            () => Assert.True(Read<CollectBattleGainsStep>(("display", true)).collectGains.display),
            () => Assert.Equal(PlayerSpawnTarget.Object, Read<SpawnPlayerStep>(("atObject", true)).target),
            () => Assert.Equal((5, 6), (player.combatantID, player.usedObject.aID)),
            () => Assert.Equal((7, 8), (sympathy.usedObject2.aID, sympathy.factionID2)),
            () => Assert.Equal(8, Read<CheckFactionSympathyStep>(("id3", 7), ("id4", 8)).factionID2),
            () => Assert.Equal(9, Read<ChangeEquipmentStep>(("id3", 9)).equipID),
            () => Assert.Equal(9, Read<CheckEquipmentStep>(("id3", 9)).equipID));
    }

    /// <summary>
    /// In older data, these steps select their combatant by an actor's number. Some steps also store
    /// the index of a definition, such as an ability.
    /// </summary>
    [Theory]
    [InlineData("id", "", "InventoryToVariable PlaceAtSpots DestroyCombatants JoinBattle LeaveBattle RemoveTemporary MarkAsTemporary ChangeStatusEffect LevelUp InitializeToLevel ChangeClass Regenerate StatusFork CheckStatus ChangeFaction CheckFaction ChangeShortcutList AutoArrangeShortcuts ChangeShortcut CheckShortcut AddToInventory RemoveFromInventory ClearInventory SetInventoryMoney ExchangeInventoryMoney HasInInventory")]
    [InlineData("id2", "", "SetCombatantName JoinActiveGroup LeaveActiveGroup JoinBattleGroup LeaveBattleGroup HideMember LockBattleMember IsMember IsBattleMember IsHiddenMember IsLockedBattleMember")]
    [InlineData("id", "statusValueID", "ChangeStatusValue")]
    [InlineData("id", "abilityID", "LearnAbility ForgetAbility")]
    [InlineData("id", "abilityTreeID", "LearnAbilityTree ForgetAbilityTree")]
    [InlineData("id", "factionID", "ChangeFactionSympathy CheckFactionSympathy")]
    [InlineData("id", "partID", "ChangeEquipment ChangeEquipmentPart ChangeBlockedPart ChangeBlockedViewer LockEquipmentPart EquipmentFork CheckEquipment CheckPartAvailable CheckPartLocked")]
    [InlineData("id", "recipeID", "LearnRecipe ForgetRecipe KnowsRecipe CanUseRecipe UseRecipe AddNeededIngredients RemoveNeededIngredients AddRecipeOutcome")]
    public void ActorNumbersBecomeObjectSelections(string actorKey, string definition, string steps)
    {
        using var world = World.Create();
        Assert.All(steps.Split(' '), name =>
        {
            var step = Step(name);
            // The second number goes under "id2" only if the actor's number is under "id";
            // otherwise both pairs would have the same key. For LearnAbility the tree is id = 3,
            // id2 = 4, so usedObject.aID must be 3 and abilityID 4.
            step.SetData(Tree((actorKey, 3), (actorKey == "id" ? "id2" : "other", 4)));

            Assert.Equal(3, Field<EventObjectSetting>(step, "usedObject").aID);
            if (definition != "")
                Assert.Equal(4, Field<int>(step, definition));
        });
    }

    /// <summary>In older data, the settings for the objects that a step finds were fields of the step itself.</summary>
    [Fact]
    public void SettingsOfFoundObjectsAreReadFromTheStepItself()
    {
        using var world = World.Create();
        Assert.All("SpawnPrefab ChangeFoundObjects SearchObjects RaycastObject StoreGridCells StoreGridPath SearchCombatants".Split(' '), name =>
        {
            var step = Step(name);
            // The enum is written as its integer, and all three keys lie at the top level of the
            // tree, not in a branch for foundObject.
            step.SetData(Tree(("addToObjectList", true), ("changeType", (int)ListChangeType.Set), ("globalObjects", true)));

            var found = Field<FoundObjectSetting>(step, "foundObject");
            Assert.Equal((ListChangeType.Set, true), (found.changeType, found.globalObjects));
        });
    }

    /// <summary>
    /// Searches only the assembly that declares BaseEventStep, and adds the namespace and the
    /// ending "Step" to the name. A misspelt name throws here instead of being passed over. The
    /// step type needs a constructor without parameters.
    /// </summary>
    private static BaseEventStep Step(string name) =>
        (BaseEventStep)Activator.CreateInstance(typeof(BaseEventStep).Assembly.GetType($"TarvFramework.Events.Steps.{name}Step", throwOnError: true)!)!;

    /// <summary>
    /// GetField without flags finds only public fields. A wrong name gives null and so an
    /// exception, and the cast fails unless T fits the field's type, for example int for a
    /// definition's index.
    /// </summary>
    private static T Field<T>(object step, string name) => (T)step.GetType().GetField(name)!.GetValue(step)!;
}
