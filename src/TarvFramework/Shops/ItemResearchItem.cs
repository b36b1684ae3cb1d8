/*
 * Describes what finishing a research item can give: nothing special, an ability, a change of a
 * status value, or an item. ResearchItemSetting has one field for each of these classes, and its
 * ResearchItemType picks the one that supplies the ID and the type. The three real rewards
 * implement IContent as well as IContentSimple, and that difference decides whether a research
 * item has a type of its own. OverrideLanguageContent stands beside them and takes no part in that
 * choice.
 */
using System;
using Halden;

namespace TarvFramework;

/// <summary>
/// Implements IContentSimple but not IContent. The cast in ResearchItemSetting therefore yields
/// null for it, which makes TypeID −1 and the type content null.
/// </summary>
public class NoneResearchItem : IContentSimple
{
    public LanguageInfo[] languageInfo = PerLanguage.Info("");

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();
}

public class AbilityResearchItem : IContent, IContentSimple
{
    /// <summary>
    /// Together with level and isGroupAbility, the same three values that a ShopAbilityShortcut is
    /// built from. Levels count from 1 there, so the default below is the lowest level.
    /// </summary>
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    public int level = 1;
    public bool isGroupAbility;
    public bool showNotification = true;
    public bool showConsole = true;

    public Combatant HasLearned => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();
}

public class StatusValueResearchItem : IContent, IContentSimple
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;
    /// <summary>
    /// A signed number, so the type also admits zero and negative changes.
    /// </summary>
    public int change = 1;
    public bool showNotification = true;
    public bool showConsole = true;

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();
}

public class ItemResearchItem : IContent, IContentSimple
{
    public ItemDropType type;
    public int id; // TODO which kind of data?
    public int level = 1;
    /// <summary>
    /// With the chance below at 100 percent, a new entry stands for a quantity of 1 without any
    /// luck involved.
    /// </summary>
    public FloatValue quantityValue = new(1);

    /// <summary>Percent.</summary>
    public FloatValue chanceValue = new(100);
    public bool showNotification = true;
    public bool showConsole = true;

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();
}

/// <summary>
/// Each text has its own switch, so a name can be replaced while the description stays. ID and
/// TypeID of the setting still come from the reward, because Outcome doesn't look here.
/// </summary>
public class OverrideLanguageContent : BaseData
{
    public bool ownName;
    /// <summary>
    /// Empty until data is set, so check the length before reading it by a language's index.
    /// </summary>
    public string[] name = [];
    public bool ownDescription;
    public string[] description = [];
    public bool ownIcon;
    // TODO icon: which type? texture array none
}

/// <summary>
/// None is 0 and thus the default of ResearchItemSetting.type. Its switch also sends undefined
/// numbers to the none field; while that is null, the setting's ID is −1.
/// </summary>
public enum ResearchItemType { None = 0, Ability = 1, StatusValue = 2, Item = 3 }
