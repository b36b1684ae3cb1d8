/*
 * Holds the settings of event steps for crafting recipes, shops, log texts and statistics. Each
 * class derives directly from BaseEventStep and keeps its settings, if it has any, in public
 * fields, whose initial values decide how a new step is set up. Execute throws
 * NotImplementedException in each class, and so do the two other overrides, so no method here
 * reads the fields. The classes share no state and can be changed one at a time, but several
 * repeat the same group of fields with the same initial values.
 */
using System;

namespace TarvFramework.Events.Steps;

/// <summary>
/// The help text says "Add" where the class name says "Learn". The steps for removing and checking
/// recipes differ in the same way, so a search for the wording of the help text doesn't lead to the
/// class name.
/// </summary>
[TarvEditorHelp("Add Recipe")]
public class LearnRecipeStep : BaseEventStep
{
    public bool allType;
    public bool useSubTypes;
    [TarvEditorInfo(TarvDataType.CraftingType)] public int typeID;
    /// <summary>
    /// An EventFloat gets its value from the event through GetValue, so the quantity isn't a fixed
    /// number and may have a fraction. A cast to int cuts that off: 2.9 becomes 2, and 0.5 becomes
    /// 0.
    /// </summary>
    public EventFloat quantityValue = new(1);
    public bool showNotification = true;
    public bool showConsole = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove Recipe")]
public class ForgetRecipeStep : BaseEventStep
{
    /// <summary>
    /// Starts as false, as allType does, so a new step has neither of the wider choices switched
    /// on.
    /// </summary>
    public bool all;
    public bool allType;
    public bool useSubTypes;
    public int typeID; // TODO which kind of data?
    public EventFloat quantityValue = new(1);
    public bool showNotification = true;
    public bool showConsole = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Has Recipe")]
public class KnowsRecipeStep : BaseEventStep
{
    public bool all;
    public EventFloat quantityValue = new(1);

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Can Use Recipe")]
public class CanUseRecipeStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Use Recipe")]
public class UseRecipeStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Add Needed Ingredients")]
public class AddNeededIngredientsStep : BaseEventStep
{
    public bool showNotification = true;
    public bool showConsole = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove Needed Ingredients")]
public class RemoveNeededIngredientsStep : BaseEventStep
{
    /// <summary>
    /// Both flags start as true, as in the other steps here that add or remove recipes, ingredients
    /// or outcomes. A new initial value in one class doesn't carry over to the others.
    /// </summary>
    public bool showNotification = true;
    public bool showConsole = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Add Recipe Outcome")]
public class AddRecipeOutcomeStep : BaseEventStep
{
    public bool useCriticalOutcome;
    public bool showNotification = true;
    public bool showConsole = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Add To Shop")]
public class AddToShopStep : BaseEventStep
{
    public StringValue sceneID = new();
    public bool addFromShop;
    [TarvEditorInfo(TarvDataType.Shop)] public int shopID;
    public bool lootRandom;
    /// <summary>
    /// This array and the ones below start empty instead of null, so a loop over them in a new step
    /// runs zero times and needs no null check.
    /// </summary>
    [TarvEditorInfo(TarvDataType.Loot)] public int[] lootID = [];
    public ShopItem[] item = [];
    public ShopWeapon[] weapon = [];
    public ShopArmor[] armor = [];
    public ShopAbility[] ability = [];
    public ShopCombatant[] combatant = [];
    public ShopAIBehaviour[] aiBehaviour = [];
    public ShopAIRuleset[] aiRuleset = [];
    public ShopCraftingRecipe[] craftingRecipe = [];

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();

    public override string GetNodeDetails() => throw new NotImplementedException();
}

[TarvEditorHelp("Open Shop")]
public class OpenShopStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.Shop)] public int shopID;
    /// <summary>
    /// A plain string, whereas the steps that add to, clear or check a shop hold their sceneID as a
    /// StringValue. The two types can't be swapped without converting the value.
    /// </summary>
    public string sceneID = "";
    public bool useFaction;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;

    public override string GetNextName(int index) => throw new NotImplementedException();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Close Shop")]
public class CloseShopStep : BaseEventStep
{
    public bool all;
    [TarvEditorInfo(TarvDataType.Shop)] public int shopID;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Clear Shop Data")]
public class ClearShopDataStep : BaseEventStep
{
    public bool empty;
    public StringValue sceneID = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Shop Stock")]
public class CheckShopStockStep : BaseEventStep
{
    public StringValue sceneID = new();
    /// <summary>
    /// The five flags start as true, so a new step includes each of these kinds. AddToShopStep also
    /// has lists for AI behaviours, AI rulesets and crafting recipes, which have no flag here.
    /// </summary>
    public bool useItems = true;
    public bool useWeapons = true;
    public bool useArmors = true;
    public bool useAbilities = true;
    public bool useCombatants = true;
    public VariableValueCheck check;
    public EventFloat checkValue = new();
    /// <summary>
    /// Null until it is assigned, while checkValue starts with an instance. Code that needs both
    /// values must check this one first.
    /// </summary>
    public EventFloat? checkValue2;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Learn Log Text")]
public class LearnLogTextStep : BaseEventStep
{
    public bool completeLog;
    [TarvEditorInfo(TarvDataType.LogText)] public int id;
    /// <summary>
    /// Refers to a Log, whereas id refers to a LogText, so the same number means different entries
    /// in the two fields.
    /// </summary>
    [TarvEditorInfo(TarvDataType.Log)] public int id2;
    public bool showConsole = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Forget Log Text")]
public class ForgetLogTextStep : BaseEventStep
{
    public bool all;
    public bool completeLog;
    [TarvEditorInfo(TarvDataType.LogText)] public int id;
    [TarvEditorInfo(TarvDataType.LogText)] public int id2;
    public bool showConsole = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Knows Log Text")]
public class KnowsLogTextStep : BaseEventStep
{
    public bool any;
    public bool completeLog;
    [TarvEditorInfo(TarvDataType.LogText)] public int id;
    [TarvEditorInfo(TarvDataType.LogText)] public int id2;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Statistic To Variable")]
public class StatisticToVariableStep : BaseEventStep
{
    public VariableOrigin origin = VariableOrigin.Global;
    public StringValue? selectedKey;
    public bool useObject = true;
    public EventObjectSetting? fromObject;
    public string objectID = "";
    public StringValue key = new();
    /// <summary>
    /// The initial value is written out, as for origin, so it doesn't depend on which member of the
    /// enum has the value 0.
    /// </summary>
    public FormulaOperator floatOperator = FormulaOperator.Set;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Clear Statistic")]
public class ClearStatisticStep : BaseEventStep
{
    /// <summary>
    /// Starts as true, unlike the all fields of the steps that remove recipes, close shops or
    /// forget log texts. A new step of this kind therefore has the widest choice switched on from
    /// the start.
    /// </summary>
    public bool all = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Custom Statistic")]
public class CustomStatisticStep : BaseEventStep
{
    public EventInteger index = new();
    /// <summary>
    /// Like index, an EventInteger with an instance from the start, so neither needs a null check
    /// unless other code sets it to null.
    /// </summary>
    public EventInteger add = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Statistic")]
public class CheckStatisticStep : BaseEventStep
{
    public ValueCheck check;
    /// <summary>
    /// The only value to compare with, whereas CheckShopStockStep has a second, optional one. Its
    /// check field also has another type, ValueCheck instead of VariableValueCheck.
    /// </summary>
    public EventInteger value = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
