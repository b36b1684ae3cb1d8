using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Search Combatants"), TarvNodeInfo("Combatant/Combatant")]
public class SearchCombatantsStep : BaseEventStep
{
    public FoundObjectSetting foundObject = new();
    public EventObjectSetting userObject = new();
    public Needed userNeeded = Needed.One;
    public bool addPlayerGroup = true;
    public Consider isEnemy = Consider.Ignore;
    public Consider isDead = Consider.Ignore;
    public Consider inBattle = Consider.Ignore;
    public bool checkRange;
    public bool checkPosition;
    public Range? range;
    public EventVector3? position;
    public Needed statusNeeded;
    public StatusRequirement[] statusRequirement = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        foundObject.ReadFlat(data);
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Spawn Combatant"), TarvNodeInfo("Combatant/Combatant")]
public class SpawnCombatantStep : BaseEventStep
{
    public EventVector3 position = new();
    public bool setRotation;
    public EventFloat? rotation;
    public bool setScale;
    public EventVector3? scale;
    public BattleSystemType battleType;
    public BattleCombatant combatantSetting = new();
    public bool spawnAll;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

/// <summary>Makes a scene object a combatant.</summary>
[TarvEditorHelp("Add Combatant"), TarvNodeInfo("Combatant/Combatant")]
public class AddCombatantStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public BattleSystemType battleType;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;
    public CombatantGroupMember combatantSetting = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove Temporary"), TarvNodeInfo("Combatant/Combatant")]
public class RemoveTemporaryStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool destroy = true;
    public bool showNotification = true;
    public bool showConsole = true;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Mark As Temporary"), TarvNodeInfo("Combatant/Combatant")]
public class MarkAsTemporaryStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Set Combatant Name"), TarvNodeInfo("Combatant/Combatant")]
public class SetCombatantNameStep : BaseEventStep
{
    public bool actor;
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;
    public StringValue value = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        usedObject.ReadActor(data, "id2");
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Set Attacked By"), TarvNodeInfo("Combatant/Combatant")]
public class SetAttackedByStep : BaseEventStep
{
    public EventObjectSetting target = new();
    public EventObjectSetting attacker = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Start Combatant Spawner"), TarvNodeInfo("Combatant/Combatant")]
public class StartCombatantSpawnerStep : BaseEventStep
{
    public EventObjectSetting onObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Last Target"), TarvNodeInfo("Combatant/Combatant")]
public class ChangeLastTargetStep : BaseEventStep
{
    public ListChangeType changeType = ListChangeType.Clear;
    public EventObjectSetting user = new();
    public EventObjectSetting? target;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Combatant"), TarvNodeInfo("Combatant/Combatant", "Check/Combatant")]
public class CheckCombatantStep : BaseEventCheckStep
{
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;
    public EventObjectSetting useObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Is Enemy"), TarvNodeInfo("Combatant/Faction", "Check/Combatant")]
public class IsEnemyStep : BaseEventCheckStep
{
    public Needed needed = Needed.One;
    public EventObjectSetting userObject = new();
    public EventObjectSetting targetObject = new();

    public override string GetNextName(int index) => index switch { 0 => "Enemy", 1 => "Ally", _ => "" };

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
