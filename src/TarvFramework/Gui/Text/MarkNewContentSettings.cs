using System;
using Halden;

namespace TarvFramework;

public enum ContentSorting { None = 0, Name = 1, ID = 2, Type = 3, TypeName = 4, TypeID = 5 }

public class ContentSorter : BaseData
{
    public ContentSorting sorting = ContentSorting.Name;
    public bool invert;
}

public enum MarkNewContentType { None = 0, FirstAdd = 1, EachAdd = 2, EachChange = 3 }

public enum UnmarkNewContentType { None = 0, View = 1, Selection = 2 }

public class MarkNewContent : BaseData
{
    public MarkNewContentType markType;
    public UnmarkNewContentType unmarkType;

    public bool IsMarkFirstAdd => throw new NotImplementedException();

    public bool IsMarkEachAdd => throw new NotImplementedException();

    public bool IsMarkEachChange => throw new NotImplementedException();

    public bool IsUnmarkView => throw new NotImplementedException();

    public bool IsUnmarkSelection => throw new NotImplementedException();

    public bool UnmarkView => throw new NotImplementedException();

    public Ability Ability => throw new NotImplementedException();

    public AbilityTree AbilityTree => throw new NotImplementedException();

    public AIBehaviour AIBehaviour => throw new NotImplementedException();

    public AIRuleset AIRuleset => throw new NotImplementedException();

    public Armor Armor => throw new NotImplementedException();

    public CraftingRecipe CraftingRecipe => throw new NotImplementedException();

    public Item Item => throw new NotImplementedException();

    public ResearchTree ResearchTree => throw new NotImplementedException();

    public Weapon Weapon => throw new NotImplementedException();
}

public class MarkNewContentSettings : BaseData
{
    public MarkNewContent markNewContent = new();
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

public class EmptyContentSimple : IContentSimple
{
    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();
}
