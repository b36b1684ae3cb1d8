using Halden;

namespace TarvFramework;

public enum ResearchItemType { None = 0, Ability = 1, StatusValue = 2, Item = 3 }

/// <summary>Texts and an icon for research that gives nothing.</summary>
public class NoneResearchItem : BaseData, IContentSimple
{
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] languageInfo = PerLanguage.Info("");

    public int ID => -1;

    public string GetName() => languageInfo.Spoken()?.name ?? "";

    public string GetDescription() => languageInfo.Spoken()?.description ?? "";

    public string GetIconTextCode() => "";

    public Texture? GetIcon() => languageInfo.Spoken()?.icon;

    public GuiContent GetContent() => languageInfo.Spoken()?.GetContent() ?? "";
}

/// <summary>
/// A reward that research gives to a combatant: an ability, an item or a higher status value. It is shown with the
/// name and icon of that ability, item or status value.
/// </summary>
public abstract class ResearchOutcome : BaseData, IContent
{
    /// <summary>The ability, status value or item whose name, description and icon are shown for the reward.</summary>
    protected abstract IContent? Shown { get; }

    public abstract int ID { get; }

    public int TypeID => Shown?.TypeID ?? -1;

    public IContentSimple? GetTypeContent() => Shown?.GetTypeContent();

    public string GetInfo(Combatant? combatant) => "";

    public string GetName() => Shown?.GetName() ?? "";

    public string GetDescription() => Shown?.GetDescription() ?? "";

    public string GetIconTextCode() => Shown?.GetIconTextCode() ?? "";

    public Texture? GetIcon() => Shown?.GetIcon();

    public GuiContent GetContent() => Shown?.GetContent() ?? "";

    public IPortrait? GetPortrait(int typeID) => (Shown as IShortcut)?.GetPortrait(typeID);

    public abstract void ResearchFinished(Combatant combatant);
}

public class AbilityResearchItem : ResearchOutcome
{
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;

    /// <summary>The level of the ability that the combatant learns, counted from 1.</summary>
    public int level = 1;

    /// <summary>Whether the combatant's whole group learns the ability.</summary>
    public bool isGroupAbility;
    public bool showNotification = true;
    public bool showConsole = true;

    protected override IContent? Shown => new AbilityShortcut(abilityID, level, AbilityActionType.Ability);

    public override int ID => abilityID;

    public bool HasLearned(Combatant combatant) => isGroupAbility
        ? combatant.Group.Abilities.HasLearned(abilityID, level) : combatant.Abilities.HasLearned(abilityID, level);

    public override void ResearchFinished(Combatant combatant)
    {
        if (isGroupAbility)
            combatant.Group.Abilities.Learn(abilityID, level, showNotification, showConsole);
        else
            combatant.Abilities.Learn(abilityID, level, showNotification, showConsole);
    }
}

public class StatusValueResearchItem : ResearchOutcome
{
    [TarvEditorInfo(TarvDataType.StatusValue)] public int statusID;

    /// <summary>How much is permanently added to the status value.</summary>
    public int change = 1;
    public bool showNotification = true;
    public bool showConsole = true;

    protected override IContent? Shown => Tarv.StatusValues.Get(statusID);

    public override int ID => statusID;

    public override void ResearchFinished(Combatant combatant)
    {
        combatant.Status[statusID].AddBaseValue(change);
        combatant.Status[statusID].AddValue(change, showNotification: showNotification, showConsole: showConsole);
        combatant.MarkResetStatus();
    }
}

public class ItemResearchItem : ResearchOutcome
{
    public ItemDropType type;

    /// <summary>The item, weapon or other thing that the research gives. Its kind is chosen by <see cref="type"/>.</summary>
    [TarvEditorInfo(TarvDataType.Item, itemFieldName = nameof(type))] public int id;

    /// <summary>The level of a weapon or armour, counted from 1.</summary>
    public int level = 1;
    public FloatValue quantityValue = new(1);

    /// <summary>The chance that the research gives the item, in percent.</summary>
    public FloatValue chanceValue = new(100);
    public bool showNotification = true;
    public bool showConsole = true;

    protected override IContent? Shown => CreateShortcut(1);

    public override int ID => id;

    public IShortcut? CreateShortcut(int quantity) => ItemKind.CreateShortcut(type, id, level, quantity);

    public IShortcut? CreateShortcut(Combatant user, Combatant target) => CreateShortcut((int)quantityValue.GetValue(user, target));

    public bool CheckChance(Combatant user, Combatant target) => Tarv.GameSettings.CheckRandom(chanceValue.GetValue(user, target));

    public override void ResearchFinished(Combatant combatant)
    {
        if (CheckChance(combatant, combatant))
            // Adds everything even to a full inventory. The costs are already paid, so things that don't fit would be lost.
            combatant.Inventory.AddWhole(CreateShortcut(combatant, combatant), showNotification, showConsole, markNewContent: true);
    }
}
