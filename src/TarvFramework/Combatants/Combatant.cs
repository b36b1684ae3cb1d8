using System;
using Halden;

namespace TarvFramework;

/// <summary>A character of the game. What it does is still to be written; others know it by its object and its variables.</summary>
public class Combatant : ISaveData, IContent, IContentSimple
{
    public LevelChanged LevelChanged(Combatant combatant, int level) => throw new NotImplementedException();

    public LevelChanged ClassLevelChanged(Combatant combatant, int level) => throw new NotImplementedException();

    public ClassChanged ClassChanged(Combatant combatant, int id) => throw new NotImplementedException();

    public event CombatantChanged Changed { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public event Notify UpdateHUD { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public event CombatantChanged GroupChanged { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public event CombatantChanged InventoryChanged { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public void BaseInit(CombatantSetting cs, int id, Group group, bool loadGame) => throw new NotImplementedException();

    public void Init(int level, int classLevel, int classID, bool useStartInventory, bool useStartEquipment, bool useInitEvent) => throw new NotImplementedException();

    public void Init() => throw new NotImplementedException();

    public void SetStartEffects() => throw new NotImplementedException();

    public Group Group => throw new NotImplementedException();

    public void SetGroup(Group g) => throw new NotImplementedException();

    public void ClearGroup() => throw new NotImplementedException();

    public Inventory Inventory => throw new NotImplementedException();

    public ResearchHandler Research => throw new NotImplementedException();

    public ConsoleHandler Console => throw new NotImplementedException();

    public VariableHandler Variables => throw new NotImplementedException();

    public SelectedTargets SelectedTargets => throw new NotImplementedException();

    public void FireChanged() => throw new NotImplementedException();

    public void MarkHUDUpdate() => throw new NotImplementedException();

    public void FireHUDUpdate() => throw new NotImplementedException();

    public void FireGroupChanged() => throw new NotImplementedException();

    public void FireInventoryChanged() => throw new NotImplementedException();

    public void MarkResetStatus() => throw new NotImplementedException();

    public void MarkStatusBoundsCheck() => throw new NotImplementedException();

    public void VariablesChanged() => throw new NotImplementedException();

    public CombatantSetting Setting => throw new NotImplementedException();

    public int RealID { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public int ID => throw new NotImplementedException();

    public CombatantStatus Status => throw new NotImplementedException();

    public CombatantAbilities Abilities => throw new NotImplementedException();

    public CombatantEquipment Equipment => throw new NotImplementedException();

    public CombatantBattle Battle => throw new NotImplementedException();

    public CombatantActions Actions => throw new NotImplementedException();

    public CombatantShortcuts Shortcuts => throw new NotImplementedException();

    public CombatantAnimations Animations => throw new NotImplementedException();

    public bool IsTemporary { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public bool IsAggressive => throw new NotImplementedException();

    public bool RespawnFlag => throw new NotImplementedException();

    public float SprintEnergy => throw new NotImplementedException();

    public float SprintEnergyMax => throw new NotImplementedException();

    public bool RememberPosition { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    /// <summary>Its object in the scene; none while it is not spawned.</summary>
    public WorldObject? SpawnedObject { get; set; }
}

public delegate void CombatantChanged(Combatant combatant);
