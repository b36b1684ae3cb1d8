using System;
using Halden;

namespace TarvFramework;

public delegate void CombatantChanged(Combatant combatant);

/// <summary>
/// A character of the running game: every member of a group, whether the player's, an ally's or an enemy's. It holds
/// what it is itself and owns the parts that carry the rest.
/// </summary>
public partial class Combatant : ISaveData, IContent, IContentSimple
{
    private CombatantSetting? setting;
    private Group? group;
    private int markReset;
    private int markBoundsCheck;
    private int markHUDUpdate;
    private int markStartEffectCheck;

    /// <summary>Without definition and group, which <see cref="BaseInit"/> gives.</summary>
    public Combatant() { }

    /// <param name="loadPosition">Also spawn it where it stood.</param>
    public Combatant(DataObject? data, bool loadPosition, Group group) => throw new NotImplementedException();

    public event CombatantChanged? Changed;

    /// <summary>Its displays are out of date.</summary>
    public event Notify? UpdateHUD;
    public event CombatantChanged? GroupChanged;
    public event CombatantChanged? InventoryChanged;

    public CombatantSetting Setting =>
        setting ?? throw new InvalidOperationException("This combatant has no definition yet: CombatantsSettings.Create gives one.");

    /// <summary>The index of its definition.</summary>
    public int RealID { get; set; }

    // Each part is made when it is first asked for, so that they may ask for each other while they are made.
    public CombatantStatus Status => field ??= new(this);
    public CombatantAbilities Abilities => field ??= new(this);
    public CombatantEquipment Equipment => field ??= new(this);
    public CombatantBattle Battle => field ??= new(this);
    public CombatantActions Actions => field ??= new(this);
    public CombatantAI AI => field ??= new(this);
    public CombatantAnimations Animations => field ??= new(this);
    public CombatantShortcuts Shortcuts => field ??= new(this);

    /// <summary>What the player selected for it.</summary>
    public SelectedTargets SelectedTargets => field ??= new(this);

    public ResearchHandler Research => field ??= new(this);

    /// <summary>None while combatants have no consoles of their own.</summary>
    public ConsoleHandler? Console => field ??= Tarv.ConsoleSettings.useCombatantConsoles ? new(isCombatantConsole: true) : null;

    /// <summary>Its own, or the one that its group shares.</summary>
    public Inventory Inventory => throw new NotImplementedException();

    /// <summary>The variables of its object.</summary>
    public VariableHandler Variables => throw new NotImplementedException();

    /// <summary>Never none: a combatant alone gets a group of its own.</summary>
    public Group Group
    {
        get
        {
            if (group == null)
                new Group().Join(this, false, false);
            return group!;
        }
    }

    /// <summary>It joined a group only for a time.</summary>
    public bool IsTemporary { get; set; }

    /// <param name="group">None: a new group of its own.</param>
    /// <param name="loadGame">The group loads it, so it needn't join.</param>
    public void BaseInit(CombatantSetting cs, int id, Group? group, bool loadGame)
    {
        setting = cs;
        RealID = id;
        if (loadGame && group != null)
        {
            this.group = group;
            group.Abilities.Changed += Abilities.GroupAbilitiesChanged;
        }
        else
        {
            AI.Init();
            (group ?? new Group()).Join(this, false, false);
        }
        if (cs.aggressionType == AggressionType.Always)
            IsAggressive = true;
    }

    /// <summary>Begins with the level and class of its definition.</summary>
    public void Init() => Init(Setting.startLevel, Setting.startClassLevel, Setting.startClassID, true, true, true);

    public void Init(int level, int classLevel, int classID, bool useStartInventory, bool useStartEquipment, bool useInitEvent) => throw new NotImplementedException();

    /// <summary>Lets its definition, class and parts apply their automatic status effects.</summary>
    public void SetStartEffects() => throw new NotImplementedException();

    /// <summary>Leaves the old group for another one.</summary>
    public void SetGroup(Group? g) => throw new NotImplementedException();

    /// <summary>For the group that removes it, and keeps its lists in order itself.</summary>
    public void ClearGroup() => throw new NotImplementedException();

    public void FireChanged()
    {
        Changed.Tell(this, static (changed, combatant) => changed(combatant));
        Status.UpdatePreview();
        markHUDUpdate++;
        markStartEffectCheck++;
        CheckSpawnedPrefab();
    }

    public void FireGroupChanged() => GroupChanged.Tell(this, static (changed, combatant) => changed(combatant));

    public void FireInventoryChanged() => InventoryChanged.Tell(this, static (changed, combatant) => changed(combatant));

    /// <summary>Updates its displays at once instead of in the next tick.</summary>
    public void FireHUDUpdate()
    {
        markHUDUpdate = 0;
        UpdateHUD.Tell(static update => update());
    }

    /// <summary>The next tick updates its displays, once for all marks.</summary>
    public void MarkHUDUpdate() => markHUDUpdate++;

    /// <summary>The next tick computes its status anew, once for all marks.</summary>
    public void MarkResetStatus() => markReset++;

    /// <summary>The next tick puts its status values back into their bounds, once for all marks.</summary>
    public void MarkStatusBoundsCheck() => markBoundsCheck++;

    /// <summary>For the stores whose variables decide on its effects and its look.</summary>
    public void VariablesChanged()
    {
        markStartEffectCheck++;
        CheckSpawnedPrefab();
    }
}
