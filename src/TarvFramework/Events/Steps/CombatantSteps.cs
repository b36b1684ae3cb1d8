using System;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Search Combatants")]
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

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();

    public override string GetNextName(int index) => throw new NotImplementedException();

    public override string GetNodeDetails() => throw new NotImplementedException();
}

[TarvEditorHelp("Spawn Combatant")]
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

[TarvEditorHelp("Add Combatant")]
public class AddCombatantStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public BattleSystemType battleType;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;
    public CombatantGroupMember combatantSetting = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Remove Temporary")]
public class RemoveTemporaryStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();
    public bool destroy = true;
    public bool showNotification = true;
    public bool showConsole = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Mark As Temporary")]
public class MarkAsTemporaryStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Set Combatant Name")]
public class SetCombatantNameStep : BaseEventStep
{
    public bool actor;
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;
    public StringValue value = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Set Attacked By")]
public class SetAttackedByStep : BaseEventStep
{
    public EventObjectSetting target = new();
    public EventObjectSetting attacker = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Start Combatant Spawner")]
public class StartCombatantSpawnerStep : BaseEventStep
{
    public EventObjectSetting onObject = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Last Target")]
public class ChangeLastTargetStep : BaseEventStep
{
    public ListChangeType changeType = ListChangeType.Clear;
    public EventObjectSetting user = new();
    public EventObjectSetting? target;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Combatant")]
public class CheckCombatantStep : BaseEventCheckStep
{
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;
    public EventObjectSetting useObject = new();
}

[TarvEditorHelp("Is Enemy")]
public class IsEnemyStep : BaseEventCheckStep
{
    public Needed needed = Needed.One;
    public EventObjectSetting userObject = new();
    public EventObjectSetting targetObject = new();
}
