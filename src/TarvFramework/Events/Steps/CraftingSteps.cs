using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Add Recipe"), TarvNodeInfo("Game/Crafting")]
public class LearnRecipeStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.CraftingRecipe)] public int recipeID;
    public bool allType;
    public bool useSubTypes;
    [TarvEditorInfo(TarvDataType.CraftingType)] public int typeID;
    public EventFloat quantityValue = new(1);
    public bool showNotification = true;
    public bool showConsole = true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id", "id2", ref recipeID);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove Recipe")]
[TarvNodeInfo("Game/Crafting")]
[TarvEventStep(typeof(GameEvent), typeof(BattleEvent), typeof(BattleStartEvent), typeof(BattleEndEvent), typeof(PhaseChangeEvent))]
public class ForgetRecipeStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.CraftingRecipe)] public int recipeID;
    public bool all;
    public bool allType;
    public bool useSubTypes;
    [TarvEditorInfo(TarvDataType.CraftingType)] public int typeID;
    public EventFloat quantityValue = new(1);
    public bool showNotification = true;
    public bool showConsole = true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id", "id2", ref recipeID);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Has Recipe"), TarvNodeInfo("Game/Crafting", "Check/Game")]
public class KnowsRecipeStep : BaseEventCheckStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.CraftingRecipe)] public int recipeID;
    public bool all;
    public EventFloat quantityValue = new(1);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id", "id2", ref recipeID);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Can Use Recipe")]
[TarvNodeInfo("Game/Crafting", "Check/Game")]
[TarvEventStep(typeof(GameEvent), typeof(BattleEvent), typeof(BattleStartEvent), typeof(BattleEndEvent), typeof(PhaseChangeEvent))]
public class CanUseRecipeStep : BaseEventCheckStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.CraftingRecipe)] public int recipeID;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id", "id2", ref recipeID);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Use Recipe")]
[TarvNodeInfo("Game/Crafting")]
[TarvEventStep(typeof(GameEvent), typeof(BattleEvent), typeof(BattleStartEvent), typeof(BattleEndEvent), typeof(PhaseChangeEvent))]
public class UseRecipeStep : BaseEventCheckStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.CraftingRecipe)] public int recipeID;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id", "id2", ref recipeID);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Add Needed Ingredients")]
[TarvNodeInfo("Game/Crafting")]
[TarvEventStep(typeof(GameEvent), typeof(BattleEvent), typeof(BattleStartEvent), typeof(BattleEndEvent), typeof(PhaseChangeEvent))]
public class AddNeededIngredientsStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.CraftingRecipe)] public int recipeID;
    public bool showNotification = true;
    public bool showConsole = true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id", "id2", ref recipeID);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove Needed Ingredients")]
[TarvNodeInfo("Game/Crafting")]
[TarvEventStep(typeof(GameEvent), typeof(BattleEvent), typeof(BattleStartEvent), typeof(BattleEndEvent), typeof(PhaseChangeEvent))]
public class RemoveNeededIngredientsStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.CraftingRecipe)] public int recipeID;
    public bool showNotification = true;
    public bool showConsole = true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id", "id2", ref recipeID);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Add Recipe Outcome")]
[TarvNodeInfo("Game/Crafting")]
[TarvEventStep(typeof(GameEvent), typeof(BattleEvent), typeof(BattleStartEvent), typeof(BattleEndEvent), typeof(PhaseChangeEvent))]
public class AddRecipeOutcomeStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.CraftingRecipe)] public int recipeID;
    public bool useCriticalOutcome;
    public bool showNotification = true;
    public bool showConsole = true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id", "id2", ref recipeID);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
