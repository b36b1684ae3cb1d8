using System;

namespace TarvFramework;

/// <summary>Requires a certain combatant in the player's group.</summary>
public class CombatantRequirement : BaseData
{
    /// <summary>The definition of the combatant who has to be in the player's group.</summary>
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;

    /// <summary>Whether the combatant has to meet all conditions in <see cref="req"/>, or only one.</summary>
    public Needed needed;
    public StatusRequirement[] req = [];

    public bool Check() => Tarv.Game.ActiveGroup.GetMember(id) is { } member && StatusRequirement.Check(member, req, needed);
}

/// <summary>A condition on the state of the game and on the player's group.</summary>
public class Requirement : BaseNamedData
{
    /// <summary>The state that the game has to be in, for example in a battle.</summary>
    public GameState gameState = new();
    public VariableCondition variables = new();
    public bool useGroupSize;
    public int minGroupSize = 1;
    public bool useBattleSize;
    public int minBattleSize = 1;

    /// <summary>
    /// Whether each checked member of the group has to meet all conditions in <see cref="req"/>, or only one of these conditions.
    /// </summary>
    public Needed needed;

    /// <summary>Whether to check only members of the battle group, instead of the whole group.</summary>
    public bool onlyBattle = true;

    public StatusRequirement[] req = [];

    /// <summary>Combatants who have to be in the player's group. Each can have its own conditions.</summary>
    public CombatantRequirement[] combatant = [];
    public bool hasItems;
    public bool hasEquipment;

    /// <summary>
    /// Whether <see cref="hasEquipment"/> also accepts equipment that members wear. Otherwise it must be in the inventory.
    /// </summary>
    public bool checkEquipped;

    public bool knowsRecipes;
    public bool knowsLogs;
    public bool hasQuests;

    /// <summary>Whether the player must have quests that haven't ended yet. Finished and failed quests have ended.</summary>
    public bool hasNotEndedQuests;

    /// <summary>Whether the player must have quests that are finished or failed.</summary>
    public bool hasEndedQuests;
    public bool hasBestiaryEntries;

    /// <summary>The things that the group's inventory has to contain. All of them are needed.</summary>
    [TarvEditorArray] public ItemGain[] item = [];

    public Requirement() { }

    public Requirement(string name) => this.name = name;

    public bool Check() => gameState.Check() && variables.CheckVariables() && CheckGroup() && CheckCombatants() && CheckGeneral();

    private bool CheckGroup()
    {
        var group = Tarv.Game.ActiveGroup;
        if (useGroupSize && group.Size < minGroupSize || useBattleSize && group.BattleSize < minBattleSize)
            return false;
        // Uses the group's own lists instead of copies, since buttons and cameras check requirements every frame.
        foreach (var member in onlyBattle ? group.GetBattle() : group.GetGroup())
            if (!StatusRequirement.Check(member, req, needed))
                return false;
        return true;
    }

    private bool CheckCombatants() => Array.TrueForAll(combatant, static member => member.Check());

    private bool CheckGeneral()
    {
        var (inventory, quests) = (Tarv.Game.ActiveGroup.Inventory, Tarv.Game.Quests);
        return !(hasItems && inventory.Items.IsEmpty)
            && !(hasEquipment && !inventory.HasEquipment() && !(checkEquipped && inventory.HasEquippedEquipment()))
            && !(knowsRecipes && inventory.Crafting.IsEmpty)
            && !(knowsLogs && Tarv.Game.Logs.IsEmpty)
            && !(hasQuests && !quests.HasQuests())
            && !(hasNotEndedQuests && !quests.HasNotEndedQuests)
            && !(hasEndedQuests && !quests.HasEndedQuests)
            && !(hasBestiaryEntries && Tarv.Game.Bestiary.IsEmpty)
            && HasItems(inventory);
    }

    private bool HasItems(Inventory inventory)
    {
        foreach (var gain in item)
            if (!gain.Has(inventory))
                return false;
        return true;
    }
}

public class RequirementsSettings(TarvProjectAsset project) : ListSettings<Requirement>(project, [new("No Requirement")])
{
    public override string FILENAME => "requirements";
    public override TarvDataType DataType => TarvDataType.Requirement;

    protected override Requirement NewEntry() => new("New Requirement");
}
