using System.Collections.Generic;
using Xunit;

namespace TarvFramework.Tests;

public class AICollectionTests
{
    /// <summary>
    /// Starts a duel with two AI behaviours that combatants can own. They can own "Courage" several times,
    /// and sell it. They can own "Patience" only once.
    /// </summary>
    private static Duel Duel() => new(
        fighters: fighter => fighter.aiBehaviourSlot = [new() { unequip = true }],
        project: project => project.With<AIBehavioursSettings>(section => section.data =
        [
            new("Courage") { useQuantity = true, price = new() { sellable = true } }, new("Patience") { typeID = 1 },
        ]).With<AITypesSettings>(section => section.data = [new("Mind"), new("Calm") { isSubType = true }]));

    [Fact]
    public void CountedBehavioursStackAndOthersAreHeldOnce()
    {
        using var duel = Duel();
        var (inventory, news) = (duel.Hero.Inventory, new List<(int, int)>());
        inventory.ContentChanged += (_, _, id, _, quantity) => news.Add((id, quantity));
        var held = inventory.AICollection;
        foreach (var (id, quantity) in new[] { (0, 2), (0, 3), (1, 5), (1, 5) })
            held.AddAIBehaviour(id, quantity, showNotification: true, showConsole: true);
        Assert.Equal((5, 1), (held.GetAIBehaviourQuantity(0), held.GetAIBehaviourQuantity(1)));
        Assert.True(held.HasAIBehaviour(1, 9) && !held.HasAIBehaviour(0, 9));
        held.RemoveAIBehaviour(0, -1, showNotification: true, showConsole: true);
        Assert.Equal([(0, 2), (0, 3), (1, 5), (0, -5)], news);
        Assert.False(held.HasSellable(null));
    }

    [Fact]
    public void AnEquippedBehaviourLeavesTheCollectionAndReturns()
    {
        using var duel = Duel();
        var held = duel.Hero.Inventory.AICollection;
        duel.Hero.AI.EquipAIBehaviour(0, 0, collect: true, fromCollection: true);
        Assert.False(duel.Hero.AI.IsAIBehaviourEquipped(0));
        held.AddAIBehaviour(0);
        duel.Hero.AI.EquipAIBehaviour(0, 0, collect: true, fromCollection: true);
        Assert.Equal((0, 1), (held.GetAIBehaviourQuantity(0), held.GetEquippedAIBehaviourQuantity(0)));
        // The collection doesn't contain the behaviour "Patience", so "Courage" stays equipped.
        duel.Hero.AI.EquipAIBehaviour(1, 0, collect: true, fromCollection: true);
        Assert.Equal((0, 1), (held.GetAIBehaviourQuantity(0), held.GetEquippedAIBehaviourQuantity(0)));
        duel.Hero.AI.UnequipAIBehaviour(0, collect: true);
        Assert.Equal((1, 0), (held.GetAIBehaviourQuantity(0), held.GetEquippedAIBehaviourQuantity(0)));
    }

    /// <summary>Otherwise, the player could take it off after the sale, and sell it or pay with it again.</summary>
    [Theory]
    [InlineData(false, false, true)]
    [InlineData(true, false, false)]
    [InlineData(true, true, true)]
    public void ASharedAIThatSomebodyUsesCannotBeGivenAway(bool isEquipped, bool isCounted, bool isSellable)
    {
        using var duel = new Duel(
            fighters: fighter => (fighter.aiBehaviourSlot, fighter.aiRulesetSlot) = ([new() { unequip = true }], [new() { unequip = true }]),
            project: project => project
                .With<AIBehavioursSettings>(section => section.data = [new("Patience") { useQuantity = isCounted, price = new() { sellable = true } }])
                .With<AIRulesetsSettings>(section => section.data = [new("Mercy") { useQuantity = isCounted, price = new() { sellable = true } }]));
        var (held, ai, goods) = (duel.Hero.Inventory.AICollection, duel.Hero.AI, new List<ShopWrapperShortcut>());
        held.AddAIBehaviour(0, 2);
        held.AddAIRuleset(0, 2);
        if (isEquipped)
        {
            ai.EquipAIBehaviour(0, 0, fromCollection: true);
            ai.EquipAIRuleset(0, 0, fromCollection: true);
        }
        held.GetSellable(goods, null);
        Assert.Equal((isSellable, isSellable ? 2 : 0), (held.HasSellable(null), goods.Count));
        foreach (var type in new[] { ItemDropType.AIBehaviour, ItemDropType.AIRuleset })
            Assert.Equal(isSellable, new LearnCost { type = LearnCostType.Item, item = new() { type = type } }.CheckCosts(duel.Hero));
        ai.UnequipAIBehaviour(0, collect: true);
        ai.UnequipAIRuleset(0, collect: true);
        Assert.True(held.HasSellable(null));
    }

    [Fact]
    public void ASavedCollectionKeepsOnlyWhatTheProjectStillHas()
    {
        using var duel = Duel();
        var held = duel.Hero.Inventory.AICollection;
        foreach (var id in new[] { 0, 1, 7 })
            held.AddAIBehaviour(id, 4);
        var loaded = new AICollectionHandler(duel.Hero.Inventory);
        loaded.LoadGame(held.SaveGame());
        Assert.Equal((4, 1, 0), (loaded.GetAIBehaviourQuantity(0), loaded.GetAIBehaviourQuantity(1), loaded.GetAIBehaviourQuantity(7)));
        Assert.Equal([0, 1], loaded.GetAIBehaviourTypes(-2));
        Assert.True(loaded.HasAIBehaviourType(checkParent: true, 0, checkNewContent: false));
    }

    [Fact]
    public void ABehaviourComesOffWhenItsRequirementFails()
    {
        var strong = new BaseStatusRequirement { statusNeeded = StatusNeeded.StatusValue, selectionID = Tests.Duel.Health, value = 50, comparison = ValueCheck.IsGreater };
        using var duel = new Duel(
            fighters: fighter => fighter.aiBehaviourSlot = [new()],
            project: project => project.With<AIBehavioursSettings>(section => section.data =
                [new("Pride") { useEquipRequirements = true, autoUnequip = true, equipRequirement = new() { req = [new() { status = strong }] } }]));
        var ai = duel.Foe.AI;
        Assert.True(ai.IsAIBehaviourEquipped(0));
        duel.Foe.Status[Tests.Duel.Health].SetValue(40);
        duel.Step(0.1f);
        Assert.False(ai.IsAIBehaviourEquipped(0));
    }

    [Fact]
    public void StartBehavioursAreEquippedAgainIfTheyWereNotSaved()
    {
        using var duel = new Duel(
            fighters: fighter => fighter.aiBehaviourSlot = [new() { fromCollection = true }],
            project: project => project.With<SaveGameMenuSettings>(section => section.aiBehaviours = false));
        duel.Hero.LoadGame(duel.Hero.SaveGame());
        Assert.True(duel.Hero.AI.IsAIBehaviourEquipped(0));
    }

    [Fact]
    public void LoadingTakesNothingOutOfTheCollection()
    {
        using var duel = new Duel(
            fighters: fighter => fighter.aiBehaviourSlot = [new() { fromCollection = true }],
            project: project => project
                .With<InventorySettings>(section => section.type = CombatantScope.Individual)
                .With<AIBehavioursSettings>(section => section.data = [new("Courage") { useQuantity = true }]));
        var hero = duel.Hero;
        hero.Inventory.AICollection.AddAIBehaviour(0);
        for (var i = 0; i < 2; i++)
            hero.LoadGame(hero.SaveGame());
        Assert.Equal((1, true), State());
        hero.AI.UnequipAIBehaviour(0, collect: true);
        Assert.Equal((2, false), State());
        hero.AI.EquipAIBehaviour(0, 0, fromCollection: true);
        Assert.Equal((1, true), State());

        (int, bool) State() => (hero.Inventory.AICollection.GetAIBehaviourQuantity(0), hero.AI.IsAIBehaviourEquipped(0));
    }
}
