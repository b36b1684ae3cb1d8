/*
 * Declares event steps for the player, the group and the game as sets of public settings. Its
 * types hold data only: every Execute override here throws NotImplementedException, so running one
 * of these steps ends in that exception and doesn't reach a call that continues the event. The
 * steps share no state and don't call each other. What can be relied on here is therefore the
 * settings, their types and their starting values.
 */
using System;
using System.Numerics;
using TarvFramework.AI.Steps;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Spawn Player")]
public class SpawnPlayerStep : BaseEventStep
{
    public bool useMember;
    public int memberIndex;
    public bool onlyBattle;
    /// <summary>
    /// Starts as SpawnPoint, the enum member with the value 0, because no initializer sets another
    /// one.
    /// </summary>
    public PlayerSpawnTarget target;
    public int id;
    /// <summary>
    /// Null until a value is assigned, so a reader has to handle the case without a position; the
    /// same holds for useObject.
    /// </summary>
    public EventVector3? position;
    public bool setYRotation;
    public float yRotation;
    public bool setScale;
    public Vector3 scale;
    public EventObjectSetting? useObject;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();

    /// <summary>
    /// Throws like Execute, so a caller that only wants the descriptive text gets the exception
    /// too.
    /// </summary>
    public override string GetNodeDetails() => throw new NotImplementedException();
}

[TarvEditorHelp("Set Player")]
public class SetPlayerStep : BaseEventStep
{
    public bool actor;
    /// <summary>
    /// Created together with the step, so it isn't null on a new step, whichever value actor has.
    /// </summary>
    public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int combatantID;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Spawn Group Members")]
public class SpawnGroupMembersStep : BaseEventStep
{
    /// <summary>
    /// True on a new step, while respawnCreated starts as false; a step whose settings nobody
    /// touched has exactly this combination.
    /// </summary>
    public bool battleGroup = true;
    public bool respawnCreated;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Switch Player")]
public class SwitchPlayerStep : BaseEventStep
{
    public bool previous;
    public bool onlyBattle;
    public bool notDead;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Destroy Group Members")]
public class DestroyGroupMembersStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Destroy Player")]
public class DestroyPlayerStep : BaseEventStep
{
    public bool useMember;
    public int memberIndex;
    public bool onlyBattle;
    public bool all;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Set Exchange Rate")]
public class SetExchangeRateStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.Currency)] public int currencyID;
    /// <summary>
    /// Starts at 1 rather than at 0, the value that a plain number field would have.
    /// </summary>
    public EventFloat exchangeRate = new(1);

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Change Area")]
public class ChangeAreaStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.Area)] public int areaID;
    public bool show = true;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Exit Game")]
public class ExitGameStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Game Over")]
public class GameOverStep : BaseEventStep
{
    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Difficulty")]
public class CheckDifficultyStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.Difficulty)] public int id;
    public ValueCheck check;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}

[TarvEditorHelp("Check Language")]
public class CheckLanguageStep : BaseEventStep
{
    [TarvEditorInfo(TarvDataType.Language)] public int id;

    public override void Execute(BaseEvent baseEvent) => throw new NotImplementedException();
}
