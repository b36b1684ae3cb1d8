using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class CraftingRecipe : BaseLanguageData, IContent, IContentSimple
{
    [TarvEditorInfo(TarvDataType.CraftingType)] public int typeID;
    public bool consume;
    public WorldObject? prefab;
    public Vector3 spawnOffset;
    public float sympathyChange;
    public bool useChance;

    /// <summary>Percent.</summary>
    public FloatValue? chance;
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
    public ItemGain[] ingredient = []; // TODO starts as: one entry: item 0, level 1, quantity 1, chance 100
    public bool outcomeShowNotification = true;
    public bool outcomeShowConsole = true;
    public ItemGain[] outcome = [new()];
    public bool critOutcomeShowNotification = true;
    public bool critOutcomeShowConsole = true;
    public ItemGain[] critOutcome = [new()];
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

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: usePortrait, portrait
    }

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public TypePrefabViewPortrait GetPortrait(int id) => throw new NotImplementedException();

    public List<object> GetSummedUpIngredients(object[] entries) => throw new NotImplementedException();

    public bool CanCreate(Combatant combatant) => throw new NotImplementedException();

    public bool CreateItem(Combatant combatant) => throw new NotImplementedException();

    public bool CreateItem(Combatant combatant, List<object> reference, CraftingListCreationType craftingListCreationType) => throw new NotImplementedException();

    public bool Create(Combatant combatant) => throw new NotImplementedException();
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
