using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Turns ingredients into something else.</summary>
public class CraftingRecipe : BaseContentData, IContent
{
    [TarvEditorInfo(TarvDataType.CraftingType)] public int typeID;

    /// <summary>Each crafting takes the recipe away; otherwise who knows it can use it for ever.</summary>
    public bool consume;

    /// <summary>The template that stands for the recipe where it lies in a scene.</summary>
    public WorldObject? prefab;

    /// <summary>How far from its place in the scene the object appears.</summary>
    public Vector3 spawnOffset;

    /// <summary>How much stealing it changes the sympathy of its owner's faction for the thief's. Negative values lower it.</summary>
    public float sympathyChange;

    /// <summary>Crafting can fail; otherwise it always succeeds.</summary>
    public bool useChance;

    /// <summary>Percent: how likely crafting succeeds; only with <see cref="useChance"/>.</summary>
    public FloatValue? chance;

    /// <summary>Crafting can succeed especially well, and bring <see cref="critOutcome"/>.</summary>
    public bool useCriticalChance;

    /// <summary>Percent: how likely it succeeds especially well; only with <see cref="useCriticalChance"/>.</summary>
    public FloatValue? criticalChance;

    /// <summary>The sound of a success. One that succeeds especially well has a sound of its own.</summary>
    public SoundClip? successClip;
    public float successVolume = 1;
    public SoundClip? failClip;
    public float failVolume = 1;
    public SoundClip? criticalClip;
    public float criticalVolume = 1;
    public PriceSettings price = new();
    public bool useRequirements;

    /// <summary>What who crafts must meet.</summary>
    public SimpleCombatantRequirement? requirement;
    public bool ingredientShowNotification = true;
    public bool ingredientShowConsole = true;

    /// <summary>Things that are needed, all of them. The chance of each says how likely it is used up.</summary>
    [TarvEditorArray] public ItemGain[] ingredient = [new()];
    public bool outcomeShowNotification = true;
    public bool outcomeShowConsole = true;

    /// <summary>What a success makes. The chance of each says how likely it is made.</summary>
    [TarvEditorArray] public ItemGain[] outcome = [new()];
    public bool critOutcomeShowNotification = true;
    public bool critOutcomeShowConsole = true;

    /// <summary>What is made in place of <see cref="outcome"/> when crafting succeeds especially well.</summary>
    [TarvEditorArray] public ItemGain[] critOutcome = [new()];

    /// <summary>How the recipe is shown is said here, not by the inventory settings.</summary>
    public bool ownLayout;
    public CraftingRecipeLayout? layout;

    /// <summary>What the player is told about the recipe is said here, not by the inventory settings.</summary>
    public bool ownNotifications;
    public CraftingNotification? learnedNotification;
    public CraftingNotification? forgottenNotification;
    public CraftingNotification? finishedNotification;
    public CraftingNotification? failedNotification;

    /// <summary>Whether learning it has its own console text, instead of the one in the console settings.</summary>
    public bool ownConsoleLearning;
    public ConsoleTextCrafting? consoleLearning;

    /// <summary>Whether forgetting it has its own console text, instead of the one in the console settings.</summary>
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

    public string GetInfo(Combatant? combatant) => "";

    public IPortrait? GetPortrait(int typeID) => TypePrefabViewPortrait.GetPortrait(typeID, portrait, prefab);

    /// <summary>Returns a new copy of the object that shows it in a scene.</summary>
    public WorldObject? GetPrefabInstance() => prefab.IsAlive() ? HaldenWrapper.Instantiate(prefab) : null;

    #region Crafting

    /// <summary>Each thing once.</summary>
    public List<ItemGain> GetSummedUpIngredients()
    {
        List<ItemGain> summed = [];
        foreach (var gain in ingredient)
            if (summed.Find(gain.IsAlike) is { } same)
                same.quantity += gain.quantity;
            else
                summed.Add(gain.GetCopy());
        return summed;
    }

    private bool IsAllowed([NotNullWhen(true)] Combatant? combatant) =>
        combatant != null && !(useRequirements && requirement?.Check(combatant) == false);

    public bool CanCreate([NotNullWhen(true)] Combatant? combatant) =>
        IsAllowed(combatant) && GetSummedUpIngredients().TrueForAll(combatant.Inventory.Has);

    /// <summary>From the list.</summary>
    public bool CanCreate([NotNullWhen(true)] Combatant? combatant, List<IShortcut> items, CraftingListCreationType type)
    {
        if (!IsAllowed(combatant))
            return false;
        var needed = GetSummedUpIngredients().ConvertAll(static gain => gain.CreateShortcut());
        // What takes nothing could be made of any list for ever.
        return needed.TrueForAll(stack => stack != null && ShortcutHelper.HasInventory(items, stack)) && needed.Exists(static stack => stack!.Quantity > 0)
            && (type != CraftingListCreationType.Exact || CountStacks(items) == CountStacks(needed!));
    }

    /// <summary>Recipes and AIs may lie there beside.</summary>
    private static long CountStacks(List<IShortcut> items) => items.OfType<IInventoryShortcut>().Sum(static stack => (long)stack.Quantity);

    /// <summary>From the combatant's inventory.</summary>
    /// <returns>False when it failed.</returns>
    public bool CreateItem(Combatant? combatant)
    {
        if (!CanCreate(combatant))
            return false;
        foreach (var needed in GetSummedUpIngredients())
            needed.Remove(combatant.Inventory, true, ingredientShowNotification, ingredientShowConsole);
        return Create(combatant);
    }

    /// <summary>From the list, which loses all ingredients, whatever their chance.</summary>
    public bool CreateItem(Combatant? combatant, List<IShortcut> items, CraftingListCreationType type)
    {
        if (!CanCreate(combatant, items, type))
            return false;
        foreach (var needed in GetSummedUpIngredients())
            ShortcutHelper.RemoveInventory(items, needed.CreateShortcut()!);
        return Create(combatant);
    }

    /// <summary>The ingredients are gone: it succeeds or fails.</summary>
    private bool Create(Combatant combatant)
    {
        if (consume)
            combatant.Inventory.Crafting.RemoveRecipe(ID, showNotification: true, showConsole: true);
        if (useChance && !Happens(chance, combatant, otherwise: true))
        {
            MenuAudioClips.Play(failClip, failVolume);
            OwnOrDefault.Of(ownNotifications, failedNotification, General.recipeFailed).Show(combatant, this, 0);
            return false;
        }
        var isCritical = useCriticalChance && Happens(criticalChance, combatant, otherwise: false);
        var created = isCritical ? AddOutcome(combatant, critOutcome, critOutcomeShowNotification, critOutcomeShowConsole)
            : AddOutcome(combatant, outcome, outcomeShowNotification, outcomeShowConsole);
        MenuAudioClips.Play(isCritical ? criticalClip : successClip, isCritical ? criticalVolume : successVolume);
        OwnOrDefault.Of(ownNotifications, finishedNotification, General.recipeFinished).Show(combatant, this, created);
        return true;
    }

    private static bool Happens(FloatValue? chance, Combatant combatant, bool otherwise) =>
        chance == null ? otherwise : Tarv.GameSettings.CheckRandom(chance.GetValue(combatant, combatant));

    /// <summary>Also where there is no room: what it was made of is gone.</summary>
    private static int AddOutcome(Combatant combatant, ItemGain[] outcome, bool showNotification, bool showConsole)
    {
        var created = 0;
        foreach (var gain in outcome)
            if (gain.CheckChance())
            {
                Tarv.Statistic.ItemCreated(gain.id, gain.quantity, gain.type);
                combatant.Inventory.AddWhole(gain.CreateShortcut(), showNotification, showConsole, markNewContent: true);
                created += gain.quantity;
            }
        return created;
    }

    #endregion

    private static InventoryNotificationSettings General => Tarv.InventorySettings.notifications;

    /// <summary>How menus describe it, unless they do so in a way of their own.</summary>
    internal CraftingRecipeLayout Layout => OwnOrDefault.Of(ownLayout, layout, Tarv.InventorySettings.craftignLayout);

    internal CraftingNotification Learned => OwnOrDefault.Of(ownNotifications, learnedNotification, General.recipeLearned);

    internal CraftingNotification Forgotten => OwnOrDefault.Of(ownNotifications, forgottenNotification, General.recipeForgotten);

    /// <summary>Tells the console that somebody has got or lost it.</summary>
    internal void Print(Combatant user, int quantity, bool isAdded)
    {
        var console = Tarv.ConsoleSettings;
        if (isAdded && console.displayLearning)
            OwnOrDefault.Of(ownConsoleLearning, consoleLearning, console.learnCraftingRecipe).PrintLearnRange(user, this, quantity);
        else if (!isAdded && console.displayForgetting)
            OwnOrDefault.Of(ownConsoleForgetting, consoleForgetting, console.forgetCraftingRecipe).PrintForgetRange(user, this, quantity);
    }
}

public class CraftingRecipesSettings(TarvProjectAsset project) : LanguageListSettings<CraftingRecipe>(project)
{
    public CraftingRecipe[] data = [new("Default Recipe")];

    public override string FILENAME => "craftingRecipes";
    public override TarvDataType DataType => TarvDataType.CraftingRecipe;
    protected override ref CraftingRecipe[] Entries => ref data;

    protected override CraftingRecipe NewEntry() => new("New");

    public override string[] GetTypedNames(bool addIndex) =>
        DefinitionList.GetTypedNames(this, data, addIndex, static entry => Tarv.CraftingTypes.GetName(entry.typeID));
}
