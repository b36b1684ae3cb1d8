using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A recipe with which combatants turn ingredients into something else.</summary>
public class CraftingRecipe : BaseContentData, IContent
{
    [TarvEditorInfo(TarvDataType.CraftingType)] public int typeID;

    /// <summary>Whether each attempt at crafting uses up the recipe, even if it fails. Otherwise the recipe can be used again and again.</summary>
    public bool consume;

    /// <summary>The template of the object that shows the recipe in a scene.</summary>
    public WorldObject? prefab;

    /// <summary>How far the recipe's object is shifted from the place where the recipe lies in a scene, in units.</summary>
    public Vector3 spawnOffset;

    /// <summary>
    /// The change of sympathy between the owner's faction and the thief's faction when the recipe is stolen. Negative values lower the
    /// sympathy. <see cref="FactionSetting.changeItem"/> is added to this value.
    /// </summary>
    public float sympathyChange;

    /// <summary>Whether crafting can fail. Otherwise it always succeeds.</summary>
    public bool useChance;

    /// <summary>The chance that crafting succeeds, in percent; used only if <see cref="useChance"/> is true.</summary>
    public FloatValue? chance;

    /// <summary>
    /// Whether crafting can be a critical success, which creates <see cref="critOutcome"/> instead of <see cref="outcome"/>.
    /// </summary>
    public bool useCriticalChance;

    /// <summary>The chance that a success is critical, in percent; used only if <see cref="useCriticalChance"/> is true.</summary>
    public FloatValue? criticalChance;

    /// <summary>The sound when crafting succeeds. For a critical success <see cref="criticalClip"/> is played instead.</summary>
    public SoundClip? successClip;
    public float successVolume = 1;
    public SoundClip? failClip;
    public float failVolume = 1;
    public SoundClip? criticalClip;
    public float criticalVolume = 1;
    public PriceSettings price = new();
    public bool useRequirements;

    /// <summary>Requirements that a combatant must meet to use the recipe; used only if <see cref="useRequirements"/> is true.</summary>
    public SimpleCombatantRequirement? requirement;
    public bool ingredientShowNotification = true;
    public bool ingredientShowConsole = true;

    /// <summary>
    /// The things that crafting needs. The combatant must have all of them. Each ingredient has its own chance of being used up,
    /// but a menu's crafting list always uses up all ingredients.
    /// </summary>
    [TarvEditorArray] public ItemGain[] ingredient = [new()];
    public bool outcomeShowNotification = true;
    public bool outcomeShowConsole = true;

    /// <summary>The things that the recipe creates if crafting succeeds. Each thing has its own chance of being created.</summary>
    [TarvEditorArray] public ItemGain[] outcome = [new()];
    public bool critOutcomeShowNotification = true;
    public bool critOutcomeShowConsole = true;

    /// <summary>The things that a critical success creates instead of <see cref="outcome"/>.</summary>
    [TarvEditorArray] public ItemGain[] critOutcome = [new()];

    /// <summary>Whether menus describe the recipe with <see cref="layout"/>, instead of the layout in the inventory settings.</summary>
    public bool ownLayout;
    public CraftingRecipeLayout? layout;

    /// <summary>Whether the recipe has its own notifications, instead of those in the inventory settings.</summary>
    public bool ownNotifications;
    public CraftingNotification? learnedNotification;
    public CraftingNotification? forgottenNotification;
    public CraftingNotification? finishedNotification;
    public CraftingNotification? failedNotification;

    /// <summary>
    /// Whether the console shows <see cref="consoleLearning"/> when the recipe is learned, instead of the text in the console settings.
    /// </summary>
    public bool ownConsoleLearning;
    public ConsoleTextCrafting? consoleLearning;

    /// <summary>
    /// Whether the console shows <see cref="consoleForgetting"/> when the recipe is forgotten, instead of the text in the console settings.
    /// </summary>
    public bool ownConsoleForgetting;
    public ConsoleTextCrafting? consoleForgetting;
    [OldName("usePortrait")] public TypePrefabViewPortrait[] portrait = [];

    public CraftingRecipe() { }

    public CraftingRecipe(string name) : base(name) { }

    protected override string IconWord => "craftingrecipe";

    public int TypeID => typeID;

    public IContentSimple? GetTypeContent() => Tarv.CraftingTypes.Get(typeID);

    public string GetInfo(Combatant? combatant) => "";

    public IPortrait? GetPortrait(int typeID) => TypePrefabViewPortrait.GetPortrait(typeID, portrait, prefab);

    /// <summary>Returns a new copy of the object that shows the recipe in a scene; null if the recipe has none.</summary>
    public WorldObject? GetPrefabInstance() => prefab.IsAlive() ? HaldenWrapper.Instantiate(prefab) : null;

    #region Crafting

    /// <summary>Returns a copy of the ingredients. Entries for the same thing are combined into one, with their total quantity.</summary>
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

    /// <summary>
    /// Returns whether the combatant can use the recipe with the ingredients in the list. For
    /// <see cref="CraftingListCreationType.Exact"/>, the list must contain no further items, equipment or money.
    /// </summary>
    public bool CanCreate([NotNullWhen(true)] Combatant? combatant, List<IShortcut> items, CraftingListCreationType type)
    {
        if (!IsAllowed(combatant))
            return false;
        var needed = GetSummedUpIngredients().ConvertAll(static gain => gain.CreateShortcut());
        // Refuses a recipe that uses up no ingredients. Otherwise CreateItemList could craft it again and again without end.
        return needed.TrueForAll(stack => stack != null && ShortcutHelper.HasInventory(items, stack)) && needed.Exists(static stack => stack!.Quantity > 0)
            && (type != CraftingListCreationType.Exact || CountStacks(items) == CountStacks(needed!));
    }

    /// <summary>
    /// Returns the total quantity of the items, equipment and money in a list. Recipes and AIs aren't counted, so a crafting list can
    /// contain them in addition to a recipe's exact ingredients.
    /// </summary>
    private static long CountStacks(List<IShortcut> items) => items.OfType<IInventoryShortcut>().Sum(static stack => (long)stack.Quantity);

    /// <summary>Crafts with ingredients from the combatant's inventory.</summary>
    /// <returns>False if crafting wasn't possible or has failed.</returns>
    public bool CreateItem(Combatant? combatant)
    {
        if (!CanCreate(combatant))
            return false;
        foreach (var needed in GetSummedUpIngredients())
            needed.Remove(combatant.Inventory, true, ingredientShowNotification, ingredientShowConsole);
        return Create(combatant);
    }

    /// <summary>
    /// Crafts with ingredients from a list, instead of from the combatant's inventory. Uses up all ingredients of the recipe, even
    /// those that are normally used up only with a certain chance.
    /// </summary>
    public bool CreateItem(Combatant? combatant, List<IShortcut> items, CraftingListCreationType type)
    {
        if (!CanCreate(combatant, items, type))
            return false;
        foreach (var needed in GetSummedUpIngredients())
            ShortcutHelper.RemoveInventory(items, needed.CreateShortcut()!);
        return Create(combatant);
    }

    /// <summary>Decides whether crafting succeeds, and if so, creates the outcome. Called after the ingredients were removed.</summary>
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

    /// <summary>
    /// Adds the created things to the inventory and returns their total quantity. They are added even if there is no space left, since
    /// the ingredients are already used up.
    /// </summary>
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

    /// <summary>The layout with which menus describe the recipe, unless a menu has its own.</summary>
    internal CraftingRecipeLayout Layout => OwnOrDefault.Of(ownLayout, layout, Tarv.InventorySettings.craftignLayout);

    internal CraftingNotification Learned => OwnOrDefault.Of(ownNotifications, learnedNotification, General.recipeLearned);

    internal CraftingNotification Forgotten => OwnOrDefault.Of(ownNotifications, forgottenNotification, General.recipeForgotten);

    /// <summary>Prints on the console that a combatant has learned or forgotten the recipe, if the console settings allow it.</summary>
    internal void Print(Combatant user, int quantity, bool isAdded)
    {
        var console = Tarv.ConsoleSettings;
        if (isAdded && console.displayLearning)
            OwnOrDefault.Of(ownConsoleLearning, consoleLearning, console.learnCraftingRecipe).PrintLearnRange(user, this, quantity);
        else if (!isAdded && console.displayForgetting)
            OwnOrDefault.Of(ownConsoleForgetting, consoleForgetting, console.forgetCraftingRecipe).PrintForgetRange(user, this, quantity);
    }
}

public class CraftingRecipesSettings(TarvProjectAsset project) : LanguageListSettings<CraftingRecipe>(project, [new("Default Recipe")])
{
    public override string FILENAME => "craftingRecipes";
    public override TarvDataType DataType => TarvDataType.CraftingRecipe;

    protected override string TypeOf(int index) => Tarv.CraftingTypes.GetName(data[index].typeID);
}
