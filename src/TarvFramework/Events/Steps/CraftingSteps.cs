using Halden;

namespace TarvFramework.Events.Steps;

/// <summary>Base class of the steps that add or remove recipes, their ingredients or their results.</summary>
public abstract class RecipeStep : BaseEventStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.CraftingRecipe), OldName("id2")] public int recipeID;
    public bool showNotification = true;
    public bool showConsole = true;

    public override string GetNodeDetails() => $"{usedObject}: {Tarv.CraftingRecipes.GetName(recipeID)}";
}

[TarvEditorHelp("Add Recipe"), TarvNodeInfo("Game/Crafting")]
public class LearnRecipeStep : RecipeStep
{
    /// <summary>Whether to add all recipes of the type <see cref="typeID"/>, instead of only <see cref="RecipeStep.recipeID"/>.</summary>
    [TarvEditorHelp("Add Crafting Type")] public bool allType;
    public bool useSubTypes;
    [TarvEditorInfo(TarvDataType.CraftingType)] public int typeID;
    public EventFloat quantityValue = new(1);

    public override string GetNodeDetails() =>
        $"{usedObject}: {(allType ? Tarv.CraftingTypes.GetName(typeID) : Tarv.CraftingRecipes.GetName(recipeID))}";

    protected override void Run(BaseEvent baseEvent)
    {
        var quantity = (int)quantityValue.GetValue(baseEvent);
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            if (allType)
                combatant.Inventory.Crafting.AddCraftingType(typeID, useSubTypes, quantity, showNotification, showConsole);
            else
                combatant.Inventory.Crafting.AddRecipe(recipeID, quantity, showNotification, showConsole);
    }
}

[TarvEditorHelp("Remove Recipe")]
[TarvNodeInfo("Game/Crafting")]
[TarvEventStep(typeof(GameEvent), typeof(BattleEvent), typeof(BattleStartEvent), typeof(BattleEndEvent), typeof(PhaseChangeEvent))]
public class ForgetRecipeStep : RecipeStep
{
    /// <summary>Whether the combatants lose all their recipes, whatever the other fields say.</summary>
    [TarvEditorHelp("Remove All Recipes")] public bool all;

    /// <summary>
    /// Whether to remove all recipes of the type <see cref="typeID"/>, instead of only <see cref="RecipeStep.recipeID"/>.
    /// </summary>
    [TarvEditorHelp("Remove Crafting Type")] public bool allType;
    public bool useSubTypes;
    [TarvEditorInfo(TarvDataType.CraftingType)] public int typeID;
    public EventFloat quantityValue = new(1);

    public override string GetNodeDetails() =>
        $"{usedObject}: {(all ? "All Recipes" : allType ? Tarv.CraftingTypes.GetName(typeID) : Tarv.CraftingRecipes.GetName(recipeID))}";

    protected override void Run(BaseEvent baseEvent)
    {
        var quantity = (int)quantityValue.GetValue(baseEvent);
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            if (all)
                combatant.Inventory.Crafting.ForgetAll();
            else if (allType)
                combatant.Inventory.Crafting.RemoveCraftingType(typeID, useSubTypes, quantity, showNotification, showConsole);
            else
                combatant.Inventory.Crafting.RemoveRecipe(recipeID, quantity, showNotification, showConsole);
    }
}

[TarvEditorHelp("Has Recipe"), TarvNodeInfo("Game/Crafting", "Check/Game")]
public class KnowsRecipeStep : BaseEventCheckStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.CraftingRecipe), OldName("id2")] public int recipeID;

    /// <summary>Whether any recipe is enough. Otherwise each combatant must have the recipe <see cref="recipeID"/>.</summary>
    [TarvEditorHelp("Any Recipe")] public bool all;
    public EventFloat quantityValue = new(1);

    public override string GetNodeDetails() => $"{usedObject}: {(all ? "Any Recipe" : Tarv.CraftingRecipes.GetName(recipeID))}";

    protected override bool Check(BaseEvent baseEvent)
    {
        var quantity = all ? 0 : (int)quantityValue.GetValue(baseEvent);
        var asked = usedObject.GetCombatant(baseEvent);
        return asked.Count > 0 && asked.TrueForAll(combatant =>
            all ? !combatant.Inventory.Crafting.IsEmpty : combatant.Inventory.Crafting.HasRecipe(recipeID, quantity));
    }
}

/// <summary>Checks whether at least one of the combatants meets the recipe's requirements and has all its ingredients.</summary>
[TarvEditorHelp("Can Use Recipe")]
[TarvNodeInfo("Game/Crafting", "Check/Game")]
[TarvEventStep(typeof(GameEvent), typeof(BattleEvent), typeof(BattleStartEvent), typeof(BattleEndEvent), typeof(PhaseChangeEvent))]
public class CanUseRecipeStep : BaseEventCheckStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.CraftingRecipe), OldName("id2")] public int recipeID;

    public override string GetNodeDetails() => $"{usedObject}: {Tarv.CraftingRecipes.GetName(recipeID)}";

    protected override bool Check(BaseEvent baseEvent) => usedObject.GetCombatant(baseEvent).Exists(Tarv.CraftingRecipes.Get(recipeID).CanCreate);
}

/// <summary>
/// Lets each of the combatants use the recipe. Fails only if nobody succeeds, for example because ingredients are missing.
/// </summary>
[TarvEditorHelp("Use Recipe")]
[TarvNodeInfo("Game/Crafting")]
[TarvEventStep(typeof(GameEvent), typeof(BattleEvent), typeof(BattleStartEvent), typeof(BattleEndEvent), typeof(PhaseChangeEvent))]
public class UseRecipeStep : BaseEventCheckStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.CraftingRecipe), OldName("id2")] public int recipeID;

    public override string GetNodeDetails() => $"{usedObject}: {Tarv.CraftingRecipes.GetName(recipeID)}";

    protected override bool Check(BaseEvent baseEvent)
    {
        var (recipe, isCreated) = (Tarv.CraftingRecipes.Get(recipeID), false);
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            isCreated |= recipe.CreateItem(combatant);
        return isCreated;
    }
}

/// <summary>Gives each of the combatants all ingredients that the recipe needs.</summary>
[TarvEditorHelp("Add Needed Ingredients")]
[TarvNodeInfo("Game/Crafting")]
[TarvEventStep(typeof(GameEvent), typeof(BattleEvent), typeof(BattleStartEvent), typeof(BattleEndEvent), typeof(PhaseChangeEvent))]
public class AddNeededIngredientsStep : RecipeStep
{
    protected override void Run(BaseEvent baseEvent)
    {
        // Adds all ingredients. An ingredient's chance only decides whether crafting uses it up.
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            foreach (var needed in Tarv.CraftingRecipes.Get(recipeID).GetSummedUpIngredients())
                needed.Add(combatant.Inventory, useChance: false, showNotification, showConsole);
    }
}

[TarvEditorHelp("Remove Needed Ingredients")]
[TarvNodeInfo("Game/Crafting")]
[TarvEventStep(typeof(GameEvent), typeof(BattleEvent), typeof(BattleStartEvent), typeof(BattleEndEvent), typeof(PhaseChangeEvent))]
public class RemoveNeededIngredientsStep : RecipeStep
{
    protected override void Run(BaseEvent baseEvent)
    {
        ItemGain[] needed = [.. Tarv.CraftingRecipes.Get(recipeID).GetSummedUpIngredients()];
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            combatant.Inventory.Remove(needed, showNotification, showConsole);
    }
}

/// <summary>Gives each of the combatants what the recipe creates, without using up ingredients.</summary>
[TarvEditorHelp("Add Recipe Outcome")]
[TarvNodeInfo("Game/Crafting")]
[TarvEventStep(typeof(GameEvent), typeof(BattleEvent), typeof(BattleStartEvent), typeof(BattleEndEvent), typeof(PhaseChangeEvent))]
public class AddRecipeOutcomeStep : RecipeStep
{
    /// <summary>Whether to add the result of a critical success. If the recipe has no such result, the usual one is added.</summary>
    public bool useCriticalOutcome;

    protected override void Run(BaseEvent baseEvent)
    {
        var recipe = Tarv.CraftingRecipes.Get(recipeID);
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            combatant.Inventory.Add(useCriticalOutcome && recipe.useCriticalChance ? recipe.critOutcome : recipe.outcome, showNotification, showConsole);
    }
}
