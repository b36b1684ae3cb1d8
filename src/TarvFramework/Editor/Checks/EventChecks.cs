using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.Events.Steps;

namespace TarvFramework;

/// <summary>Finds steps that refer to an actor whom their event doesn't have, for example as the speaker of a text.</summary>
internal sealed class ActorCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        // Some steps have actor fields that they don't use. So only two kinds of field are checked: a step's first actor field,
        // and those whose actor appears in the step's description.
        if (part.Thing is EventObjectSetting { type: StepObjectType.Actor } who && part.Owner is { Thing: BaseEventStep step }
            && part.Within<GameEvent>() is { } owner && who.aID >= owner.actor.Length && (IsFirst(step, who) || $"{step}".Contains($"{who}")))
            yield return Doubt(part, nameof(who.aID), $"there is no actor {who.aID}: the event has {owner.actor.Length} in \"actor\"");
        if (part.Thing is EventDialogue { useSpeaker: true, actorID: var speaker } && part.Within<GameEvent>() is { } talk && speaker >= talk.actor.Length)
            yield return Doubt(part, nameof(EventDialogue.actorID), $"there is no actor {speaker}, so nobody speaks: the event has {talk.actor.Length} in \"actor\"");
    }

    /// <summary>The names of flags that make a step use somebody other than the chosen actor, or nobody.</summary>
    private static readonly HashSet<string> replacing = ["all", "allCombatants", "player", "isStatic", "newGroup", "usePosition", "createAbility"];

    /// <summary>
    /// Returns whether the step is certain to use <paramref name="who"/>. This isn't certain if an earlier field of the step refers to
    /// another object, or makes the step ignore <paramref name="who"/>.
    /// </summary>
    private static bool IsFirst(BaseEventStep step, EventObjectSetting who)
    {
        foreach (var field in DataPart.FieldsOf(step))
            if (field.GetValue(step) == who)
                return true;
            else if (field.FieldType == typeof(EventObjectSetting) || field.Name is "actor" or "useActor" or "formulaID" || replacing.Contains(field.Name) && field.GetValue(step) is true)
                return false;
        return false;
    }
}

/// <summary>Finds actors for whom the event should search the scene, but doesn't, because they are already the object to which it belongs.</summary>
internal sealed class FoundActorCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        if (part.Thing is EventActor { type: ActorType.Object, isEventObject: true, isFindObject: true } actor)
            yield return Doubt(part, nameof(actor.isEventObject), $"the actor is the object to which the event belongs, and \"{nameof(actor.findObject)}\" is ignored: set this to false");
    }
}

/// <summary>Finds steps that refer to a sound or a template that their event doesn't have. Such a step plays or creates nothing.</summary>
internal sealed class SlotCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        if (part.Within<GameEvent>() is not { } owner)
            yield break;
        var (field, sound) = part.Thing switch
        {
            PlaySoundStep { useSoundType: false } play => (nameof(play.id), play.id),
            FadeObjectStep { useAudio: true } fade => (nameof(fade.id2), fade.id2),
            SpawnPrefabStep { useAudio: true } spawn => (nameof(spawn.id2), spawn.id2),
            _ => ("", -1),
        };
        if (sound >= owner.audioClip.Length)
            yield return Doubt(part, field, $"there is no sound {sound}, so nothing is heard: the event has {owner.audioClip.Length} in \"audioClip\"");
        if (part.Thing is SpawnPrefabStep made && made.id >= owner.prefab.Length)
            yield return Doubt(part, nameof(made.id), $"there is no template {made.id}, so nothing appears: the event has {owner.prefab.Length} in \"prefab\"");
    }
}

/// <summary>
/// Finds events that should block the player or the camera, but don't. The player could then walk away from a dialogue, or the
/// camera couldn't shake, because it still follows the player.
/// </summary>
internal sealed class BlockCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        if (part.Thing is not GameEvent played)
            yield break;
        if (played is { blockingEvent: true, blockPlayer: false } && Array.Exists(played.step, WaitsForPlayer) && !Has<BlockPlayerControlStep>())
            yield return Doubt(part, nameof(played.blockPlayer), "the player can walk away from the dialogue: \"blockingEvent\" stops only other events, so set this to true as well");
        if (!played.blockCamera && Has<ShakeCameraStep>() && !Has<BlockCameraControlStep>())
            yield return Doubt(part, nameof(played.blockCamera), "the camera doesn't shake, because it still follows the player: set this to true");

        bool Has<T>() => Array.Exists(played.step, static step => step is T);
    }

    /// <summary>Returns whether the step shows a dialogue that doesn't close by itself.</summary>
    private static bool WaitsForPlayer(BaseEventStep step) => step is ShowDialogueStep { dialogue.type: DialogueType.Message or DialogueType.Choice };
}

/// <summary>Finds events of grid cells that should start when somebody walks there, but which no walk starts.</summary>
internal sealed class CellEventCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        if (part.Thing is GridCellEvent { startType: GridCellEventStartType.MoveTo or GridCellEventStartType.MoveOver } awaited
            && !Tarv.Combatants.data.SelectMany(static walker => walker.gridMoveEvent).Concat(BattleGridHelper.Settings.moveCommand.battleEvent)
                .SelectMany(static shown => new DataPart(shown, null, "").WithParts())
                .Any(step => step.Thing is GridCellEventStep starter && (starter.startType == awaited.startType || starter.startType == GridCellEventStartType.Any)))
            yield return Doubt(part, nameof(awaited.startType), $"it never starts: the \"battleEvent\" of the grid's \"moveCommand\" needs the step \"Grid Cell Event\" with \"{awaited.startType}\", and with the reached cell as its \"cellObject\"");
    }
}

/// <summary>Finds steps that stop time before their event loads a scene. The new scene would never finish fading in.</summary>
internal sealed class TimeScaleCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        if (part.Thing is not ChangeTimeScaleStep { reset: false, tarvScale: false, scale: 0 } halt || part.Within<BaseEvent>() is not { } played)
            yield break;
        var passed = new HashSet<int>();
        var open = new Stack<int>([halt.next]);
        while (open.TryPop(out var place))
            if (played.step.ElementAtOrDefault(place) is not (null or ChangeTimeScaleStep { tarvScale: false }) and var step && passed.Add(place))
                if (step is LoadSceneStep)
                    yield return Doubt(part, nameof(halt.scale), $"time is still stopped when step {place} ({step}) loads a scene, so the player never gets control: let time run again before that");
                else
                    for (var exit = 0; exit < step.GetNextCount(); exit++)
                        open.Push(step.GetNext(exit));
    }
}

/// <summary>Finds questions and game over screens in which the player can get stuck, because there may be nothing to choose.</summary>
internal sealed class QuestionCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        if (part.Thing is DialogueChoice { type: DialogueType.Choice, allowCancel: false, choiceOption: { Length: > 0 } options } question
            && Array.TrueForAll(options, static option => option.useCondition || option.useQuestCondition || option.useStatusRequirements)
            && Array.Exists(options, static option => option.showInactive))
            yield return Doubt(part, nameof(question.allowCancel), "the player can't leave the question if no answer's conditions are met: set this to true, or add an answer without conditions");
        // The exit button is the only one on the game over screen that works without a saved game.
        if (part.Thing is GameOverChoice { showChoice: true, showExit: false } end)
            yield return Doubt(part, nameof(end.showExit), "a player who loses before saving can't choose anything, and is stuck: set this to true");
        if (part.Thing is MainMenuChoice { autoSaveSelection: true, showOverrideQuestion: false } title)
            yield return Doubt(part, nameof(title.showOverrideQuestion), "a new game replaces an old one without a question if the player chooses its slot: set this to true, and write the question into \"autoSaveOverrideQuestion\"");
    }
}

/// <summary>
/// Finds games that should end by themselves when the player's group falls, but go on with a dead group after a lost battle, because there
/// only events can end the game.
/// </summary>
internal sealed class DefeatCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        var systems = Tarv.BattleSystem;
        // If the author has made no commands for a battle menu, all fights are in real time. There, "fieldAuto" is often enough.
        if (part.Thing is GameOverChoice { fieldAuto: true } end
            && IsInProject(Tarv.BattleMenus.FILENAME) && Array.Exists(Tarv.BattleMenus.data, static menu => menu.item.Length > 0)
            && !Array.Exists([systems.turnBased, systems.activeTime, systems.realTime, systems.phase], static (BaseBattle system) => DecidesDefeat(system)))
            yield return Doubt(part, nameof(end.fieldAuto), "the game still goes on after a lost battle, with a dead group: use \"Game Over\" in the \"defeatEvent\" of the battle system, or let this event revive the group");
    }

    /// <summary>Returns whether the game ends after a defeat in such a battle, or goes on with somebody alive or in another scene.</summary>
    private static bool DecidesDefeat(BaseBattle system) => system.bonuses.reviveAfterBattle
        || system.defeatEvent.IsAlive() && DataPart.Of(system.defeatEvent).WithParts().Any(static part =>
            part.Thing is GameOverStep or ExitGameStep or AutoLoadGameStep or LoadSceneStep or CallGlobalEventStep or ReviveStep or RegenerateStep { reviveDead: true });
}
