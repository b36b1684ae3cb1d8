using System.Text;
using Halden;

namespace TarvFramework;

/// <summary>Something that can be learned for a price: an ability in a tree, or an upgrade of a status value.</summary>
public abstract class DevelopmentLeaf : BaseData
{
    /// <summary>Whether lists show <see cref="name"/> instead of the name of what is learned.</summary>
    public bool ownName;

    /// <summary>The name in lists, in each language; used only if <see cref="ownName"/> is true.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] name = [];
    public bool ownDescription;

    /// <summary>The description in lists, in each language; used only if <see cref="ownDescription"/> is true.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] description = [];

    /// <summary>The owner of the variables that <see cref="finishVariables"/> changes: the game, the combatant, or both.</summary>
    public UserVariableOrigin finishVariableOrigin;

    /// <summary>How variables change when the combatant has learned the ability or bought the upgrade.</summary>
    public VariableSetter finishVariables = new();
    public LearnCost[] learnCost = [];
    public SimpleCombatantRequirement learnRequirements = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead("needed", out Needed needed))
            learnRequirements.ReadOlder(needed, data.GetFileArray("learnRequirement"));
        if (data.Get("finishUserVariables", false))
            finishVariableOrigin = UserVariableOrigin.Object;
    }

    public abstract void Learn(Combatant combatant);

    /// <summary>
    /// Returns the menu entry for the ability or the upgrade. <paramref name="displayType"/> says whether the
    /// combatant can buy an upgrade; abilities ignore it.
    /// </summary>
    public abstract IShortcut? GetShortcut(Combatant combatant, UpgradeDisplayType displayType);

    /// <summary>Returns whether the combatant can pay the costs. Always true for null.</summary>
    public bool CheckCosts(Combatant? combatant) => combatant == null || learnCost.CanBePaid(combatant);

    public bool CheckRequirements(Combatant? combatant) => combatant != null && learnRequirements.Check(combatant);

    public bool CanLearn(Combatant? combatant) => CheckCosts(combatant) && CheckRequirements(combatant);

    public void ConsumeCosts(Combatant combatant)
    {
        // The price may depend on the variables that change below. So the player pays first, at the price that was shown.
        foreach (var cost in learnCost)
            cost.Consume(combatant);
        finishVariables.SetVariables(finishVariableOrigin, combatant);
    }

    public string GetCostString(Combatant combatant) => learnCost.GetText(combatant);

    // The texts in menus. Without texts of its own, the entry shows those of the ability or the status value.

    internal string GetName(IContentSimple taught) => ownName ? name.Spoken() : taught.GetName();

    internal string GetDescription(IContentSimple taught) => ownDescription ? description.Spoken() : taught.GetDescription();

    internal GuiContent GetContent(IContentSimple taught)
    {
        var content = taught.GetContent();
        return ownName ? content with { Text = name.Spoken() } : content;
    }
}

/// <summary>A list of abilities, and the levels at which combatants learn them. Several combatants and classes can share it.</summary>
public class AbilityDevelopment : BaseNamedData
{
    [TarvEditorArray(TarvDataType.Ability, nameof(LearnAbility.abilityID))] public LearnAbility[] atLevel = [];

    public AbilityDevelopment() { }

    public AbilityDevelopment(string name) => this.name = name;

    public void Init(Combatant combatant)
    {
        foreach (var entry in atLevel)
            entry.Init(combatant);
    }

    public void Forget(Combatant combatant)
    {
        foreach (var entry in atLevel)
            entry.Forget(combatant);
    }

    public void Learn(Combatant combatant, StringBuilder abilityText, bool? atClassLevel = null)
    {
        foreach (var entry in atLevel)
            if (entry.classLevel == (atClassLevel ?? entry.classLevel))
                entry.Learn(combatant, abilityText);
    }
}

public class AbilityDevelopmentsSettings(TarvProjectAsset project) : ListSettings<AbilityDevelopment>(project, [new("Default Development")])
{
    public override string FILENAME => "abilityDevelopments";
    public override TarvDataType DataType => TarvDataType.AbilityDevelopment;

    protected override AbilityDevelopment NewEntry() => new("New Development");
}

public enum UserVariableOrigin
{
    /// <summary>The variables of the game.</summary>
    Global = 0,

    /// <summary>The variables of the combatant.</summary>
    Object = 1,
    Both = 2,
}
