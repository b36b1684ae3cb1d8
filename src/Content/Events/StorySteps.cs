using TarvFramework;
using TarvFramework.Events.Steps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>
/// Creates the steps of the story's events. Each step leads to the next one in the list, unless a parameter names another step.
/// </summary>
internal static class StorySteps
{
    /// <summary>Shows a message without a speaker, about what the player sees and hears.</summary>
    public static ShowDialogueStep Reads(string[] text, string? next = null) =>
        new() { dialogue = new() { guiBoxID = (int)GUIBoxID.Speech, message = text }, next = To(next) };

    /// <param name="who">The speaker's index in the event's list of actors.</param>
    public static ShowDialogueStep Speaks(int who, string[] text, string? next = null) => new()
    {
        dialogue = new() { guiBoxID = (int)GUIBoxID.Speech, useSpeaker = true, actorID = who, speakerName = true, message = text },
        next = To(next),
    };

    /// <summary>Shows a notice that disappears by itself. The event doesn't wait for it.</summary>
    public static ShowPassingTextStep Mentions(string[] text, string? next = null)
    {
        var step = Passes(GUIBoxID.Notice, text);
        step.next = To(next);
        return step;
    }

    /// <summary>
    /// Shows a text that disappears by itself when everybody has had time to read it. The event doesn't wait for it, and keys and clicks
    /// don't close it.
    /// </summary>
    public static ShowPassingTextStep Passes(GUIBoxID box, string[] text)
    {
        var step = new ShowPassingTextStep();
        (step.dialogue.guiBoxID, step.dialogue.blockAccept, step.dialogue.message) = ((int)box, true, text);
        return step;
    }

    /// <summary>
    /// Continues at the step <paramref name="then"/> if the game variable is true, and otherwise at the step
    /// <paramref name="otherwise"/>. Null stands for the next step in the list.
    /// </summary>
    public static CheckGameVariableStep If(string variable, string? then = null, string? otherwise = null) => new()
    {
        condition = new() { gameVariable = [new() { key = new(variable), type = GameVariableType.Bool }] }, next = To(then), nextFail = To(otherwise),
    };

    /// <param name="holds">The new value of the game variable.</param>
    public static ChangeGameVariableStep Remember(string variable, string? next = null, bool holds = true) => new()
    {
        change = new() { gameVariable = [new() { key = new(variable), type = GameVariableType.Bool, boolValue = holds }] }, next = To(next),
    };

    /// <summary>Adds an entry to the notes in the travel journal.</summary>
    public static LearnLogTextStep Note(LogTextID text, string? next = null) => new() { id = (int)text, next = To(next) };

    /// <summary>Removes an entry from the notes in the travel journal, because it is out of date and would mislead the player.</summary>
    public static ForgetLogTextStep CrossOut(LogTextID text) => new() { id = (int)text };

    public static CheckQuestConditionStep IfDone(QuestID errand, string? then = null, string? otherwise = null) => new()
    {
        condition = new() { questStatus = [new() { questID = (int)errand, type = QuestCheckType.Finished }] }, next = To(then), nextFail = To(otherwise),
    };
}
