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
    private Inventory? inventory;
    private VariableHandler? variables;
    private ResearchHandler? research;
    private SelectedTargets? selectedTargets;

    private int markReset;
    private int markBoundsCheck;
    private int markHUDUpdate;
    private int markStartEffectCheck;

    /// <summary>Without definition and group, which <see cref="BaseInit"/> gives.</summary>
    public Combatant() { }

    /// <summary>From a saved game, apart from a saved group.</summary>
    /// <param name="loadPosition">Also spawn it where it stood.</param>
    public Combatant(DataObject? data, bool loadPosition, Group group) : this(data, group)
    {
        LoadGame(data);
        if (loadPosition)
            LoadPosition(data);
    }

    private Combatant(DataObject? data, Group group)
    {
        var id = data?.Get("realID", 0) ?? 0;
        BaseInit(Tarv.Combatants.Get(id), id, group, loadGame: true);
    }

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
    public SelectedTargets SelectedTargets => selectedTargets ??= new(this);

    internal void ClearTargets() => selectedTargets?.Clear();

    public ResearchHandler Research => research ??= new(this);

    /// <summary>None while combatants have no consoles of their own.</summary>
    public ConsoleHandler? Console => field ??= Tarv.ConsoleSettings.useCombatantConsoles ? new(isCombatantConsole: true) : null;

    /// <summary>Its own, or the one that its group shares.</summary>
    public Inventory Inventory =>
        Tarv.InventorySettings.type == CombatantScope.Individual ? inventory ??= new(this) : Group.Inventory;

    /// <summary>The variables of its object, which stay when the object goes.</summary>
    public VariableHandler Variables => variables ??= SpawnedObject.Alive()?.InChildren<ObjectVariablesComponent>()?.GetHandler()
        ?? (Setting is { useObjectVariables: true, objectVariables: { } own } ? own.GetHandler() : new());

    /// <summary>Never none: a combatant alone gets a group of its own.</summary>
    public Group Group
    {
        get
        {
            if (group == null)
                new Group().Join(this);
            return group!;
        }
    }

    /// <summary>Level and class stand, so automatic effects may be applied.</summary>
    internal bool IsInitialized { get; private set; }

    /// <summary>It joined a group only for a time.</summary>
    public bool IsTemporary { get; set; }

    /// <param name="group">None: a new group of its own.</param>
    /// <param name="loadGame">The group loads it, so it needn't join.</param>
    public void BaseInit(CombatantSetting definition, int id, Group? group, bool loadGame)
    {
        setting = definition;
        RealID = id;
        if (loadGame && group != null)
        {
            this.group = group;
            group.Abilities.Changed += Abilities.GroupAbilitiesChanged;
        }
        else
        {
            AI.Init();
            (group ?? new Group()).Join(this);
        }
        if (definition.aggressionType == AggressionType.Always)
            IsAggressive = true;
    }

    /// <summary>Begins with the level and class of its definition.</summary>
    public void Init() => Init(Setting.startLevel, Setting.startClassLevel, Setting.startClassID);

    public void Init(int level, int classLevel, int classID, bool useStartInventory = true, bool useStartEquipment = true, bool useInitEvent = true)
    {
        (ClassID, Level) = (classID, level);
        currentClassLevel[classID] = classLevel;
        InitParts();
        LearnForLevel();
        Status.ResetStatus(false);
        Status.SetConsumableStartValues();
        // Only now, since the status can decide how much it carries.
        if (useStartInventory)
            AddStartInventory();
        if (useStartEquipment)
            Setting.GetStartEquipment(Level)?.EquipOn(this);
        // Once more, since equipment changes the values and the values decide what can be worn.
        Status.ResetStatus(false);
        Equipment.CheckAvailableParts(true);
        Status.SetConsumableStartValues();
        if (!IsInitialized)
            AI.Init();
        BeginEffects(isNew: true);
        Shortcuts.CheckAutoAdd();
        group?.Shortcuts.CheckAutoAdd();
        if (useInitEvent)
            Setting.eventSettings.StartInit(this);
    }

    /// <summary>For its level and class.</summary>
    private void InitParts()
    {
        var trade = Tarv.Classes.Get(ClassID);
        Shortcuts.Init(trade);
        Abilities.UpdateClassAbility();
        Equipment.CheckAvailableParts(false);
        Status.Init(trade.GetStatusDevelopment());
        Actions.InitActionCombos();
    }

    private void LearnForLevel()
    {
        Setting.abilityDevelopment.Init(this);
        Tarv.Classes.Get(ClassID).abilityDevelopment.Init(this);
    }

    /// <summary>From now on its parts follow each other's changes.</summary>
    /// <param name="isNew">Otherwise the effects that come by themselves have come already, and some have ended since.</param>
    private void BeginEffects(bool isNew)
    {
        // First, since one that comes can be what another waits for.
        Tarv.StatusEffects.RegisterStatusChanges(this);
        if (isNew)
            Tarv.StatusEffects.CheckAuto(this);
        Shortcuts.RegisterChanges();
        IsInitialized = true;
        SetStartEffects();
    }

    private void AddStartInventory()
    {
        for (var i = 0; i < Setting.money.Length; i++)
            if (Setting.money[i] > 0)
                Inventory.AddMoney(i, Setting.money[i]);
        if (Setting.itemDrop.Length > 0)
            Inventory.Add(Setting.itemDrop);
    }

    /// <summary>Lets its definition, class and parts apply their automatic status effects.</summary>
    public void SetStartEffects()
    {
        if (!IsInitialized)
            return;
        markStartEffectCheck = 0;
        Setting.autoEffects.ChangeEffects(this, this, this);
        Tarv.Classes.Get(ClassID).autoEffects.ChangeEffects(this, this, this);
        Status.SetStartEffects();
        Equipment.SetStartEffects();
        Abilities.SetStartEffects();
    }

    /// <summary>Leaves the old group for another one.</summary>
    public void SetGroup(Group? next)
    {
        if (next == group)
            return;
        var old = group;
        if (old != null)
        {
            old.Remove(this, setGroup: false, destroyObject: false);
            old.Abilities.Changed -= Abilities.GroupAbilitiesChanged;
            // Where a spawner had put him he won't be looked for any more.
            RememberPosition = false;
        }
        group = next;
        if (nameCount != "" && IsPlayerControlled())
            NameCount = "";
        if (Tarv.InventorySettings.type == CombatantScope.Group)
            TakeThingsAlong(old);
        if (next != null)
            next.Abilities.Changed += Abilities.GroupAbilitiesChanged;
        if (Battle.InBattle && old?.FactionID != next?.FactionID)
            Actions.ChangeSides();
        TellOfGroup();
        MoveAIComponent.ChangedSides(this);
    }

    /// <summary>Its whole group thinks otherwise of others now.</summary>
    internal void ChangedSides()
    {
        if (Battle.InBattle)
            Actions.ChangeSides();
        MoveAIComponent.ChangedSides(this);
    }

    /// <summary>What it shared with nobody comes into the player's bag, at once or when it joins him later.</summary>
    private void TakeThingsAlong(Group? old)
    {
        var joinsPlayer = IsPlayerControlled();
        if (old?.IsDeserted == true)
            (joinsPlayer ? Inventory : inventory ??= new(this)).Add(old.Inventory);
        if (!joinsPlayer || inventory == null)
            return;
        Inventory.Add(inventory);
        inventory = null;
    }

    /// <summary>For the group that removes it, and keeps its lists in order itself.</summary>
    public void ClearGroup()
    {
        if (group == null)
            return;
        group.Abilities.Changed -= Abilities.GroupAbilitiesChanged;
        group = null;
        TellOfGroup();
    }

    private void TellOfGroup()
    {
        Abilities.GroupAbilitiesChanged(group);
        FireChanged();
        FireGroupChanged();
    }

    public void FireChanged()
    {
        Changed.Tell(this, static (changed, combatant) => changed(combatant));
        Status.UpdatePreview();
        markHUDUpdate++;
        markStartEffectCheck++;
        CheckSpawnedPrefab();
    }

    public void FireGroupChanged()
    {
        GroupChanged.Tell(this, static (changed, combatant) => changed(combatant));
        // With the group goes the bag that it shares.
        if (Tarv.InventorySettings.type == CombatantScope.Group)
            FireInventoryChanged();
    }

    public void FireInventoryChanged() => InventoryChanged.Tell(this, static (changed, combatant) => changed(combatant));

    /// <summary>Updates its displays at once instead of in the next tick.</summary>
    public void FireHUDUpdate()
    {
        // First, since a display that updates can mark it anew.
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
