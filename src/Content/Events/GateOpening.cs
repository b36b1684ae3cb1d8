/*
 * Builds a blocking cutscene from four steps that InOrder puts in sequence: camera to the ronin,
 * his line, camera back, the swordsman's line. Make names both actors, and the steps refer to them
 * by index. Says creates a plain dialogue step, and Remarks turns such a step into one that closes
 * by itself.
 */
using TarvFramework;
using TarvFramework.Events.Steps;

namespace Content;

/// <summary>Opens the duel before the gate: the camera goes to the ronin, he speaks, and the swordsman has the last word.</summary>
internal sealed class GateOpening : EventContent<TarvGameEvent>
{
    /// <summary>
    /// Positions in the actor list of Make, used for the camera's target as well as for the
    /// speaker. If that list is reordered without changing these, each line appears under the other
    /// man's name.
    /// </summary>
    private const int Ronin = 0, Swordsman = 1;

    protected override string Name => "gate-opening";

    protected override BaseEvent Make() => new GameEvent
    {
        blockingEvent = true,
        blockPlayer = true,
        blockCamera = true,
        blockControlMaps = true,
        blockMoveAI = true,
        clearBlocks = true,
        // The scene says who they are.
        actor = [Called("浪人", "Ronin", "浪人"), Called("剣士", "Swordsman", "剑客")],
        startIndex = 0,
        step = InOrder(
            new ChangeCameraPositionStep
            {
                id = (int)CameraPositionID.Speaker, onObject = new(Ronin),
                fade = true, time = new(1.1f), interpolation = EaseType.EaseInOutCubic, wait = true,
            },
            Says(Ronin, Texts(
                "この門は通さぬ。……通りたくば、抜け。",
                "No one passes this gate. Unless your sword says otherwise.",
                "此门不开。想过去，就拔刀。")),
            new InitialCameraPositionStep { fade = true, time = new(0.9f), interpolation = EaseType.EaseInOutCubic },
            Remarks(Swordsman, Texts("ならば、一筆。", "One stroke, then.", "那么，一笔。"))),
    };

    private static EventActor Called(string japanese, string english, string chinese) =>
        new() { setName = true, actorName = Texts(japanese, english, chinese) };

    /// <summary>Until the player has read it.</summary>
    private static ShowDialogueStep Says(int who, string[] text) => new()
    {
        dialogue = new() { guiBoxID = (int)GUIBoxID.Speech, useSpeaker = true, actorID = who, speakerName = true, message = text },
    };

    /// <summary>Goes by itself.</summary>
    private static ShowDialogueStep Remarks(int who, string[] text)
    {
        // Starts from the step of Says, so that box and speaker name stay the same, and changes
        // only how the dialogue ends: by itself, with a time of 1.6.
        var step = Says(who, text);
        (step.dialogue.type, step.dialogue.time, step.dialogue.wait) = (DialogueType.AutoClose, new(1.6f), true);
        return step;
    }
}
