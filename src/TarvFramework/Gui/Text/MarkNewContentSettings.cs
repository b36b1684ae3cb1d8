using System;

namespace TarvFramework;

/// <summary>
/// When content is marked as new: never, when it is added for the first time, whenever it is added, or whenever it is added or changes.
/// </summary>
public enum MarkNewContentType { None = 0, FirstAdd = 1, EachAdd = 2, EachChange = 3 }

/// <summary>When content is no longer marked as new: never, when its list is shown, or when its entry is selected.</summary>
public enum UnmarkNewContentType { None = 0, View = 1, Selection = 2 }

/// <summary>When content is marked as new, and when the mark is removed.</summary>
public class MarkNewContent : BaseData
{
    public MarkNewContentType markType;
    public UnmarkNewContentType unmarkType;

    // The settings for each kind of content. A kind without its own settings uses the general ones.
    public static MarkNewContent Ability => Rule(settings => settings.ownAbility ? settings.ability : null);
    public static MarkNewContent AbilityTree => Rule(settings => settings.ownAbilityTree ? settings.abilityTree : null);
    public static MarkNewContent AIBehaviour => Rule(settings => settings.ownAIBehaviour ? settings.aiBehaviour : null);
    public static MarkNewContent AIRuleset => Rule(settings => settings.ownAIRuleset ? settings.aiRuleset : null);
    public static MarkNewContent Armor => Rule(settings => settings.ownArmor ? settings.armor : null);
    public static MarkNewContent Bestiary => Rule(settings => settings.ownBestiary ? settings.bestiary : null);
    public static MarkNewContent CraftingRecipe => Rule(settings => settings.ownCraftingRecipe ? settings.craftingRecipe : null);
    public static MarkNewContent Item => Rule(settings => settings.ownItem ? settings.item : null);
    public static MarkNewContent Logs => Rule(settings => settings.ownLog ? settings.log : null);
    public static MarkNewContent Quests => Rule(settings => settings.ownQuest ? settings.quest : null);
    public static MarkNewContent ResearchTree => Rule(settings => settings.ownResearchTree ? settings.researchTree : null);
    public static MarkNewContent Weapon => Rule(settings => settings.ownWeapon ? settings.weapon : null);

    private static MarkNewContent Rule(Func<MarkNewContentSettings, MarkNewContent?> own) =>
        own(Tarv.InventorySettings.markNewContent) ?? Tarv.InventorySettings.markNewContent.markNewContent;

    // Each method below is for one situation, for example that content has been added. The Mark methods return whether the settings mark
    // content as new in this situation, even if it was already marked.

    public bool MarkFirstAdd(IMarkNewContent content) => Mark(content, MarkNewContentType.FirstAdd);

    public bool MarkEachAdd(IMarkNewContent content) => Mark(content, MarkNewContentType.EachAdd);

    public bool MarkEachChange(IMarkNewContent content) => Mark(content, MarkNewContentType.EachChange);

    /// <summary>
    /// Returns whether content is marked as new on this occasion. Each value of <see cref="markType"/> includes the ones
    /// before it: "EachAdd", for example, includes "FirstAdd".
    /// </summary>
    internal bool Marks(MarkNewContentType occasion) => markType >= occasion;

    private bool Mark(IMarkNewContent content, MarkNewContentType occasion)
    {
        if (!Marks(occasion))
            return false;
        content.IsNewContent = true;
        return true;
    }

    /// <summary>Removes the mark of new content, if the settings say so on this occasion. Returns whether it was marked.</summary>
    /// <param name="unmarkID">For a bestiary entry, the index of the area that is no longer marked as new; −1 for all
    /// areas. Ignored for other content.</param>
    public bool Unmark(IMarkNewContent content, UnmarkNewContentType occasion, int unmarkID = -1)
    {
        if (!content.IsNewContent || unmarkType != occasion)
            return false;
        content.UnmarkID(unmarkID);
        content.IsNewContent = false;
        return true;
    }
}

/// <summary>Settings that decide when content is marked as new: general ones, and separate ones for some kinds of content.</summary>
public class MarkNewContentSettings : BaseData
{
    /// <summary>The general settings, for all kinds of content that have no settings of their own.</summary>
    public MarkNewContent markNewContent = new();

    // For each kind of content: whether it has its own settings, and these settings.

    public bool ownAbility;
    public MarkNewContent? ability;
    public bool ownAbilityTree;
    public MarkNewContent? abilityTree;
    public bool ownAIBehaviour;
    public MarkNewContent? aiBehaviour;
    public bool ownAIRuleset;
    public MarkNewContent? aiRuleset;
    public bool ownArmor;
    public MarkNewContent? armor;
    public bool ownBestiary;
    public MarkNewContent? bestiary;
    public bool ownCraftingRecipe;
    public MarkNewContent? craftingRecipe;
    public bool ownItem;
    public MarkNewContent? item;
    public bool ownLog;
    public MarkNewContent? log;
    public bool ownQuest;
    public MarkNewContent? quest;
    public bool ownResearchTree;
    public MarkNewContent? researchTree;
    public bool ownWeapon;
    public MarkNewContent? weapon;
}
