using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Turns ingredients into something else.</summary>
public class CraftingRecipe : BaseContentData, IContent
{
    [TarvEditorInfo(TarvDataType.CraftingType)] public int typeID;

    /// <summary>Each crafting uses one recipe up; otherwise it is simply known.</summary>
    public bool consume;

    /// <summary>Stands for the recipe where it lies in a scene.</summary>
    public WorldObject? prefab;
    public Vector3 spawnOffset;

    /// <summary>Added to what a faction thinks of somebody who takes the recipe from it.</summary>
    public float sympathyChange;
    public bool useChance;

    /// <summary>Percent.</summary>
    public FloatValue? chance;

    /// <summary>A success can bring <see cref="critOutcome"/> instead.</summary>
    public bool useCriticalChance;

    /// <summary>Percent.</summary>
    public FloatValue? criticalChance;
    public SoundClip? successClip;
    public float successVolume = 1;
    public SoundClip? failClip;
    public float failVolume = 1;
    public SoundClip? criticalClip;
    public float criticalVolume = 1;
    public PriceSettings price = new();
    public bool useRequirements;
    public SimpleCombatantRequirement? requirement;
    public bool ingredientShowNotification = true;
    public bool ingredientShowConsole = true;
    [TarvEditorArray] public ItemGain[] ingredient = [new()];
    public bool outcomeShowNotification = true;
    public bool outcomeShowConsole = true;
    [TarvEditorArray] public ItemGain[] outcome = [new()];
    public bool critOutcomeShowNotification = true;
    public bool critOutcomeShowConsole = true;
    [TarvEditorArray] public ItemGain[] critOutcome = [new()];

    /// <summary>Overrules the inventory settings; the other flags of this kind overrule them or the console settings.</summary>
    public bool ownLayout;
    public CraftingRecipeLayout? layout;
    public bool ownNotifications;
    public CraftingNotification? learnedNotification;
    public CraftingNotification? forgottenNotification;
    public CraftingNotification? finishedNotification;
    public CraftingNotification? failedNotification;
    public bool ownConsoleLearning;
    public ConsoleTextCrafting? consoleLearning;
    public bool ownConsoleForgetting;
    public ConsoleTextCrafting? consoleForgetting;
    public TypePrefabViewPortrait[] portrait = [];

    public CraftingRecipe() { }

    public CraftingRecipe(string name) : base(name) { }

    protected override string IconWord => "craftingrecipe";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        OlderPortraits.Read(data, ref portrait);
    }

    public int TypeID => typeID;

    public IContentSimple? GetTypeContent() => Tarv.CraftingTypes.Get(typeID);

    public string GetInfo(Combatant? c) => "";

    public IPortrait? GetPortrait(int typeID) => TypePrefabViewPortrait.GetPortrait(typeID, portrait, prefab);

    /// <summary>A new copy of the object that stands for it in the scene.</summary>
    public WorldObject? GetPrefabInstance() => prefab.IsAlive() ? HaldenWrapper.Instantiate(prefab) : null;

    /// <summary>Each thing once.</summary>
    public List<ItemGain> GetSummedUpIngredients() => throw new NotImplementedException();

    public bool CanCreate(Combatant? combatant) => throw new NotImplementedException();

    public bool CanCreate(
        Combatant? combatant, List<IShortcut> items, CraftingListCreationType type) => throw new NotImplementedException();

    /// <summary>From the combatant's inventory.</summary>
    /// <returns>False when it failed.</returns>
    public bool CreateItem(Combatant combatant) => throw new NotImplementedException();

    /// <summary>From the list.</summary>
    public bool CreateItem(
        Combatant combatant, List<IShortcut> items, CraftingListCreationType type) => throw new NotImplementedException();
}

public class CraftingRecipesSettings(TarvProjectAsset project) : LanguageListSettings<CraftingRecipe>(project)
{
    public CraftingRecipe[] data = [new("Default Recipe")];

    public override string FILENAME => "craftingRecipes";
    public override TarvDataType DataType => TarvDataType.CraftingRecipe;
    protected override ref CraftingRecipe[] Entries => ref data;

    protected override CraftingRecipe NewEntry() => new("New");

    public override string[] GetTypedNames(bool addIndex) => throw new NotImplementedException();
}
