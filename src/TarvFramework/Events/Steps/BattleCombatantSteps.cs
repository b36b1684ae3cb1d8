using System.Linq;
using Halden;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Spawn Combatants"), TarvNodeInfo("Battle/Combatant")]
public class SpawnCombatantsStep : BaseEventStep
{
    /// <summary>
    /// Whether to spawn the combatants of the event's first three actors, instead of only those of the actor <see cref="id"/>. At the
    /// start and end of a battle, these three actors are the player's group, its allies and its enemies.
    /// </summary>
    public bool all = true;

    /// <summary>The index of the actor whose combatants are spawned; used only if <see cref="all"/> is false.</summary>
    public int id;

    protected override void Run(BaseEvent baseEvent)
    {
        int[] actors = all ? [0, 1, 2] : [id];
        foreach (var combatant in actors.SelectMany(baseEvent.GetActorCombatant))
            if (!combatant.HasBody && combatant.BattleSpot.IsAlive())
                Spawn(combatant, combatant.BattleSpot.Transform);
        if (Tarv.Battle.Grid.Alive() is { } grid && actors.SelectMany(baseEvent.GetActorCombatant).FirstOrDefault(grid.LacksDeploymentCell) is { } left)
            EngineLog.WarningOnce($"\"{grid.Name}\": there are fewer cells with a \"deployment\" than fighters. {left.GetName()} gets none, and may begin among enemies. Mark more cells.");
    }

    private static void Spawn(Combatant combatant, Transform spot)
    {
        var (setRotation, rotation) = (Tarv.BattleSpots.useYRotation, Heading.Of(spot));
        if (Tarv.Battle.Grid.Alive() is { } grid
            && (grid.GetNearestDeploymentCell(combatant).Alive() ?? grid.GetNearestFreeCell(combatant)) is { } cell)
        {
            // This also moves the combatant's battle spot to the cell, so the combatant is spawned there.
            combatant.GridCell = cell;
            if (cell.setSpawnRotation)
                (setRotation, rotation) = (true, cell.spawnRotation);
        }
        combatant.Spawn(spot.Position, setRotation, rotation, Tarv.BattleSpots.useScale, spot.LocalScale);
    }
}

[TarvEditorHelp("Place At Spots"), TarvNodeInfo("Battle/Combatant")]
public class PlaceAtSpotsStep : BaseEventStep
{
    /// <summary>
    /// Whether to place the combatants of the event's first three actors, instead of only those of <see cref="usedObject"/>. At the
    /// start and end of a battle, these three actors are the player's group, its allies and its enemies.
    /// </summary>
    public bool all = true;
    [OldName("id")] public EventObjectSetting usedObject = new();

    public override string GetNodeDetails() => all ? "All" : $"{usedObject}";

    protected override void Run(BaseEvent baseEvent)
    {
        // In an event that shows a battle action, actor 2 is the camera, which has no battle spot.
        int[] actors = baseEvent is BattleEvent { Action: not null } ? [0, 1] : [0, 1, 2];
        foreach (var combatant in all ? [.. actors.SelectMany(baseEvent.GetActorCombatant)] : usedObject.GetCombatant(baseEvent))
            if (combatant.SpawnedObject.IsAlive() && combatant.BattleSpot.Alive()?.Transform is { } spot)
                combatant.PlaceAt(spot.Position, Tarv.BattleSpots.useYRotation, Heading.Of(spot), Tarv.BattleSpots.useScale, spot.LocalScale);
    }
}

[TarvEditorHelp("Destroy Combatants"), TarvNodeInfo("Battle/Combatant")]
public class DestroyCombatantsStep : BaseEventStep
{
    /// <summary>
    /// Whether to also remove the player's figures that walk through the scene outside battles. This is only the leader's figure, or the
    /// whole group's if <see cref="GameSettings.spawnGroup"/> is true.
    /// </summary>
    public bool player;

    /// <summary>
    /// Whether to remove the figures of the event's first three actors, instead of only those of <see cref="usedObject"/>. At the start
    /// and end of a battle, these three actors are the player's group, its allies and its enemies.
    /// </summary>
    public bool all = true;
    [OldName("id")] public EventObjectSetting usedObject = new();

    protected override void Run(BaseEvent baseEvent)
    {
        // If spawnGroup is true, the player's whole group (actor 0) also walks through the scene outside battles. The figures
        // of this group are then removed only if "player" is true.
        int[] actors = player || !Tarv.GameSettings.spawnGroup ? [0, 1, 2] : [1, 2];
        // Unless "player" is true, one figure always stays, so that the player can walk on. This is the leader's figure, even if the leader
        // has only watched the battle. If it isn't in the scene, the first fighter's figure stays instead.
        var group = Tarv.Game.ActiveGroup;
        var leader = player ? null : group.FieldLeader is { HasBody: true } walking ? walking : group.Leader;
        foreach (var combatant in all ? [.. actors.SelectMany(baseEvent.GetActorCombatant)] : usedObject.GetCombatant(baseEvent))
            if (combatant != leader && combatant.SpawnedObject.IsAlive())
                combatant.DestroyPrefab();
    }
}

[TarvEditorHelp("Join Battle"), TarvNodeInfo("Battle/Combatant")]
public class JoinBattleStep : BaseEventStep
{
    /// <summary>
    /// Whether the new combatant fights in a new group, which belongs to the faction <see cref="factionID"/>. The battle is still lost when
    /// everybody in the player's group has fallen, even if this combatant is an ally.
    /// </summary>
    public bool newGroup;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;

    /// <summary>
    /// The caller of the new combatant, who joins the caller's group unless <see cref="newGroup"/> is true. In a real-time area, helpers who would
    /// otherwise only be visible in arenas appear behind the caller, and vanish when the player leaves the area.
    /// </summary>
    [OldName("id")] public EventObjectSetting usedObject = new();

    /// <summary>
    /// Whether the new combatant is only a temporary member, whom the step "Remove Temporary" can later remove from the group.
    /// </summary>
    public bool markTemporary;
    public CombatantGroupMember member = new();

    protected override void Run(BaseEvent baseEvent)
    {
        var caller = usedObject.GetFirstCombatant(baseEvent);
        var group = newGroup ? new(factionID) : caller?.Group;
        if (group != null && member.Create(group) is { } combatant)
        {
            combatant.IsTemporary |= markTemporary;
            Tarv.Battle.Summon(combatant, caller);
        }
    }
}

[TarvEditorHelp("Leave Battle"), TarvNodeInfo("Battle/Combatant")]
public class LeaveBattleStep : BaseEventStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    public bool removeFromGroup;
    public bool showNotification = true;
    public bool showConsole = true;

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
        {
            if (removeFromGroup)
                combatant.Group.Remove(combatant, setGroup: true, destroyObject: false, showNotification, showConsole);
            Tarv.Battle.RemoveCombatant(combatant, died: false);
        }
    }
}

[TarvEditorHelp("Block Battle AI"), TarvNodeInfo("Battle/Combatant")]
public class BlockBattleAIStep : BaseEventStep
{
    /// <summary>
    /// Whether to block the battle AIs of the combatants. A blocked AI only makes counter attacks. False unblocks the AIs.
    /// </summary>
    public bool block;
    public EventObjectSetting onObject = new();

    public override string GetNodeDetails() => $"{onObject}: {(block ? "Block" : "Unblock")}";

    public override bool ExecuteOnStop => true;

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in onObject.GetCombatant(baseEvent))
            baseEvent.DoBlock(combatant.AI, combatant.AI.Blocked, block, static (ai, block) => ai.Blocked = block);
    }
}

[TarvEditorHelp("Change Aggression State"), TarvNodeInfo("Battle/Combatant")]
public class ChangeAggressionStateStep : BaseEventStep
{
    public bool isAggressive;
    public EventObjectSetting onObject = new();

    public override string GetNodeDetails() => $"{onObject}: {(isAggressive ? "Aggressive" : "Not Aggressive")}";

    public override bool ExecuteOnStop => true;

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in onObject.GetCombatant(baseEvent))
            combatant.IsAggressive = isAggressive;
    }
}

[TarvEditorHelp("Change AI Controlled"), TarvNodeInfo("Battle/Combatant")]
public class ChangeAIControlledStep : BaseEventStep
{
    /// <summary>
    /// Whether an AI, instead of the player, chooses the actions of combatants in the player's group. For the group's leader,
    /// <see cref="CombatantSetting.aiControlledPlayer"/> must be true as well.
    /// </summary>
    public bool aiControlled;
    public EventObjectSetting usedObject = new();

    public override string GetNodeDetails() => $"{usedObject}: {(aiControlled ? "AI controlled" : "Not AI controlled")}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            combatant.AI.AIControlled = aiControlled;
    }
}

/// <summary>Keeps a dying combatant alive. Works only in the event that shows the death.</summary>
[TarvEditorHelp("Cancel Death"), TarvNodeInfo("Battle/Combatant")]
public class CancelDeathStep : BaseEventStep
{
    protected override void Run(BaseEvent baseEvent)
    {
        if (baseEvent is BattleEvent { Action: DeathAction { HasTakenEffect: false } death })
        {
            death.cancelDeath = true;
            death.User?.Dead = false;
            death.User?.Battle.WasSpared = true;
            // This death may have decided the battle. Since the combatant survives, the battle must not end.
            Tarv.Battle.CancelBattleEnd();
        }
    }
}

[TarvEditorHelp("Is Aggressive"), TarvNodeInfo("Battle/Combatant", "Check/Battle", "Combatant/Combatant")]
public class IsAggressiveStep : BaseEventCheckStep
{
    public Needed needed;
    public EventObjectSetting onObject = new();

    public override string GetNodeDetails() => $"{onObject}";

    public override string GetNextName(int index) => index switch { 0 => "Aggressive", 1 => "Not Aggressive", _ => "" };

    protected override bool Check(BaseEvent baseEvent) =>
        needed.Passes(onObject.GetCombatant(baseEvent).Select(static combatant => combatant.IsAggressive));
}

[TarvEditorHelp("Is AI Controlled"), TarvNodeInfo("Battle/Combatant", "Check/Battle")]
public class IsAIControlledStep : BaseEventCheckStep
{
    public Needed needed;
    public EventObjectSetting onObject = new();

    public override string GetNodeDetails() => $"{onObject}";

    protected override bool Check(BaseEvent baseEvent) =>
        needed.Passes(onObject.GetCombatant(baseEvent).Select(static combatant => combatant.IsAIControlled()));
}

[TarvEditorHelp("Is Battle AI Blocked"), TarvNodeInfo("Battle/Combatant", "Check/Battle")]
public class IsBattleAIBlockedStep : BaseEventCheckStep
{
    public Needed needed;
    public EventObjectSetting onObject = new();

    public override string GetNodeDetails() => $"{onObject}";

    protected override bool Check(BaseEvent baseEvent) =>
        needed.Passes(onObject.GetCombatant(baseEvent).Select(static combatant => combatant.AI.Blocked));
}
