using System;
using System.Numerics;

namespace TarvFramework.Events.Steps;

public enum PlayerSpawnTarget { SpawnPoint = 0, Position = 1, Object = 2 }

[TarvEditorHelp("Spawn Player"), TarvNodeInfo("Game/Player"), TarvEventStep(typeof(GameEvent))]
public class SpawnPlayerStep : BaseEventStep
{
    public bool useMember;
    public int memberIndex;
    public bool onlyBattle;
    public PlayerSpawnTarget target;

    /// <summary>The spawn point's number in its scene.</summary>
    public int id;

    public EventVector3? position;
    public bool setYRotation;
    public float yRotation;
    public bool setScale;
    public Vector3 scale = Vector3.One;
    public EventObjectSetting? useObject;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.Get("atObject", false))
        target = PlayerSpawnTarget.Object;
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Set Player")]
[TarvNodeInfo("Game/Player")]
[TarvEventStep(typeof(GameEvent), typeof(BattleEvent), typeof(BattleStartEvent), typeof(BattleEndEvent), typeof(PhaseChangeEvent))]
public class SetPlayerStep : BaseEventStep
{
    public bool actor;
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int combatantID;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (data.TryRead("id", out int combatant))
        {
        usedObject.ReadActor(data, "id2");
        combatantID = combatant;
        }
    }

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Spawn Group Members")]
[TarvNodeInfo("Game/Player", "Game/Active Group", "Combatant/Active Group")]
[TarvEventStep(typeof(GameEvent), typeof(BattleEvent), typeof(BattleStartEvent), typeof(BattleEndEvent), typeof(PhaseChangeEvent))]
public class SpawnGroupMembersStep : BaseEventStep
{
    public EventGroupSelection groupSelection = new();
    public bool battleGroup = true;
    public bool respawnCreated;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Switch Player")]
[TarvNodeInfo("Game/Player")]
[TarvEventStep(typeof(GameEvent), typeof(BattleEvent), typeof(BattleStartEvent), typeof(BattleEndEvent), typeof(PhaseChangeEvent))]
public class SwitchPlayerStep : BaseEventStep
{
    public bool previous;
    public bool onlyBattle;
    public bool notDead;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Destroy Group Members")]
[TarvNodeInfo("Game/Player", "Game/Active Group", "Combatant/Active Group")]
[TarvEventStep(typeof(GameEvent), typeof(BattleEvent), typeof(BattleStartEvent), typeof(BattleEndEvent), typeof(PhaseChangeEvent))]
public class DestroyGroupMembersStep : BaseEventStep
{
    public EventGroupSelection groupSelection = new();

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Destroy Player")]
[TarvNodeInfo("Game/Player")]
[TarvEventStep(typeof(GameEvent), typeof(BattleStartEvent), typeof(BattleEndEvent))]
public class DestroyPlayerStep : BaseEventStep
{
    public bool useMember;
    public int memberIndex;
    public bool onlyBattle;
    public bool all;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
