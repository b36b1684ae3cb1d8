using System;
using Halden;

namespace TarvFramework;

public delegate void CombatantChanged(Combatant combatant);

/// <summary>A character in the running game: a member of the player's group, of an allied group or of an enemy group.</summary>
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

    /// <summary>Creates a combatant without definition and group. <see cref="BaseInit"/> sets both.</summary>
    public Combatant() { }

    /// <summary>
    /// Loads a combatant who was saved alone, for example one whom a shop sells. Members of a saved group are loaded by the group itself.
    /// </summary>
    /// <param name="loadPosition">Whether to spawn the combatant at the saved position.</param>
    /// <param name="group">The group to which the combatant belongs. The saved data doesn't contain the group.</param>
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

    /// <summary>Raised when the HUDs that show the combatant are out of date.</summary>
    public event Notify? UpdateHUD;
    public event CombatantChanged? GroupChanged;
    public event CombatantChanged? InventoryChanged;

    public CombatantSetting Setting =>
        setting ?? throw new InvalidOperationException("This combatant has no definition yet. Create combatants with CombatantsSettings.Create.");

    /// <summary>The index of the combatant's definition.</summary>
    public int RealID { get; set; }

    // Each of these parts is created on first access, since the constructor of one part can already use another.
    public CombatantStatus Status => field ??= new(this);
    public CombatantAbilities Abilities => field ??= new(this);
    public CombatantEquipment Equipment => field ??= new(this);
    public CombatantBattle Battle => field ??= new(this);
    public CombatantActions Actions => field ??= new(this);
    public CombatantAI AI => field ??= new(this);
    public CombatantAnimations Animations => field ??= new(this);
    public CombatantShortcuts Shortcuts => field ??= new(this);

    /// <summary>The targets that the player has selected for the combatant.</summary>
    public SelectedTargets SelectedTargets => selectedTargets ??= new(this);

    internal void ClearTargets() => selectedTargets?.Clear();

    public ResearchHandler Research => research ??= new(this);

    /// <summary>The combatant's own console; null if the project uses only the general one.</summary>
    public ConsoleHandler? Console => field ??= Tarv.ConsoleSettings.useCombatantConsoles ? new(isCombatantConsole: true) : null;

    /// <summary>The combatant's own inventory, or the one that the group shares.</summary>
    public Inventory Inventory =>
        Tarv.InventorySettings.type == CombatantScope.Individual ? inventory ??= new(this) : Group.Inventory;

    /// <summary>The variables of the combatant's object. They are kept when the object is destroyed.</summary>
    public VariableHandler Variables => variables ??= SpawnedObject.Alive()?.InChildren<ObjectVariablesComponent>()?.GetHandler()
        ?? (Setting is { useObjectVariables: true, objectVariables: { } own } ? own.GetHandler() : new());

    /// <summary>The combatant's group; never null. If the combatant has no group, reading this property creates one.</summary>
    public Group Group
    {
        get
        {
            if (group == null)
                new Group().Join(this);
            return group!;
        }
    }

    /// <summary>Whether the combatant already has a level and a class. Automatic effects can't be applied before that.</summary>
    internal bool IsInitialized { get; private set; }

    /// <summary>Whether the combatant has joined the group only temporarily.</summary>
    public bool IsTemporary { get; set; }

    /// <param name="group">The group to join; null for a new one.</param>
    /// <param name="loadGame">Whether the combatant comes from a saved game. If so, <paramref name="group"/>
    /// adds the combatant to its members itself.</param>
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

    /// <summary>Initialises the combatant with the start level, start class and start class level of the definition.</summary>
    public void Init() => Init(Setting.startLevel, Setting.startClassLevel, Setting.startClassID);

    public void Init(int level, int classLevel, int classID, bool useStartInventory = true, bool useStartEquipment = true, bool useInitEvent = true)
    {
        (ClassID, Level) = (classID, level);
        currentClassLevel[classID] = classLevel;
        InitParts();
        LearnForLevel();
        Status.ResetStatus(false);
        Status.SetConsumableStartValues();
        // The inventory is filled only now, since status values can decide how much the combatant can carry.
        if (useStartInventory)
            AddStartInventory();
        if (useStartEquipment)
            Setting.GetStartEquipment(Level)?.EquipOn(this);
        // The new equipment changes status values, and these decide which equipment the combatant can wear. So both are checked again.
        Status.ResetStatus(false);
        Equipment.CheckAvailableParts(true);
        Status.SetConsumableStartValues();
        if (!IsInitialized)
            AI.Init();
        Tarv.StatusEffects.RegisterStatusChanges(this);
        Tarv.StatusEffects.CheckAuto(this);
        BeginEffects();
        Shortcuts.CheckAutoAdd();
        group?.Shortcuts.CheckAutoAdd();
        if (useInitEvent)
            Setting.eventSettings.StartInit(this);
    }

    /// <summary>
    /// Sets up everything about the combatant that depends on the level and the class, such as shortcuts and status values.
    /// </summary>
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

    /// <summary>
    /// Applies the status effects of the combatant's definition, class, equipment and abilities. From then on, changes to the combatant can
    /// start or end such effects, and update the shortcuts. Call this when status effects already watch their conditions, since one effect
    /// can be the condition for another.
    /// </summary>
    private void BeginEffects()
    {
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

    /// <summary>
    /// Applies the automatic status effects of the combatant's definition, class, equipment, abilities and current status effects.
    /// </summary>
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

    /// <summary>Moves the combatant from the current group to another one.</summary>
    public void SetGroup(Group? next)
    {
        if (next == group)
            return;
        var old = group;
        if (old != null)
        {
            old.Remove(this, setGroup: false, destroyObject: false);
            old.Abilities.Changed -= Abilities.GroupAbilitiesChanged;
        }
        group = next;
        // A spawner also remembers helpers who join its group during a fight. If it lost them, it would wait forever for their defeat.
        RememberPosition = next?.Spawner.Alive() is { rememberCombatants: true };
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

    /// <summary>
    /// Adapts the combatant's actions and move AI to new friends and enemies. Called when the faction of the whole group has changed.
    /// </summary>
    internal void ChangedSides()
    {
        if (Battle.InBattle)
            Actions.ChangeSides();
        MoveAIComponent.ChangedSides(this);
    }

    /// <summary>
    /// Called when the combatant joins a group. If nobody is left in the old group, the combatant takes that group's inventory along.
    /// </summary>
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

    /// <summary>
    /// Called by the group when it removes the combatant. Changes only the combatant, since the group updates its own lists.
    /// </summary>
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
        MarkStartEffects();
    }

    public void FireGroupChanged()
    {
        GroupChanged.Tell(this, static (changed, combatant) => changed(combatant));
        MarkStartEffects();
        // The combatant may have changed groups, and so may use another shared inventory now.
        if (Tarv.InventorySettings.type == CombatantScope.Group)
            FireInventoryChanged();
    }

    public void FireInventoryChanged()
    {
        InventoryChanged.Tell(this, static (changed, combatant) => changed(combatant));
        MarkStartEffects();
    }

    /// <summary>
    /// Makes the next tick check again which automatic status effects and which figure the combatant should have, since their conditions may have
    /// changed. Several calls cause only one check.
    /// </summary>
    internal void MarkStartEffects() => markStartEffectCheck++;

    /// <summary>Updates the combatant's HUDs now instead of in the next tick.</summary>
    public void FireHUDUpdate()
    {
        // Clears the mark before the HUDs update, because their update can set it again.
        markHUDUpdate = 0;
        UpdateHUD.Tell(static update => update());
        group?.FireMemberHUDUpdated();
    }

    /// <summary>Makes the next tick update the combatant's HUDs. Several calls cause only one update.</summary>
    public void MarkHUDUpdate() => markHUDUpdate++;

    /// <summary>Makes the next tick recalculate the combatant's status. Several calls cause only one recalculation.</summary>
    public void MarkResetStatus() => markReset++;

    /// <summary>
    /// Makes the next tick check the status values, and correct those that are beyond their limits. Several calls cause only one check.
    /// </summary>
    public void MarkStatusBoundsCheck() => markBoundsCheck++;

    /// <summary>Called when variables have changed, since automatic status effects and the figure can depend on them.</summary>
    public void VariablesChanged() => MarkStartEffects();
}
