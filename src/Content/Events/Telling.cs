using TarvFramework;
using TarvFramework.Events.Steps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>What the story's events are written with. Each step leads to the one below it, unless it names another.</summary>
internal static class Telling
{
    /// <summary>Nobody speaks: the player reads what he sees and hears.</summary>
    public static ShowDialogueStep Reads(string[] text, string? next = null) =>
        new() { dialogue = new() { guiBoxID = (int)GUIBoxID.Speech, message = text }, next = To(next) };

    /// <param name="who">Of the event's actors.</param>
    public static ShowDialogueStep Speaks(int who, string[] text, string? next = null) => new()
    {
        dialogue = new() { guiBoxID = (int)GUIBoxID.Speech, useSpeaker = true, actorID = who, speakerName = true, message = text },
        next = To(next),
    };

    /// <summary>In passing: the event goes on meanwhile.</summary>
    public static ShowDialogueStep Mentions(string[] text, string? next = null) => new()
    {
        dialogue = new() { guiBoxID = (int)GUIBoxID.Notice, type = DialogueType.AutoClose, time = new(3.5f), blockAccept = true, message = text },
        next = To(next),
    };

    public static CheckGameVariableStep If(string variable, string? then = null, string? otherwise = null) => new()
    {
        condition = new() { gameVariable = [new() { key = new(variable), type = GameVariableType.Bool }] }, next = To(then), nextFail = To(otherwise),
    };

    /// <param name="holds">False: it holds no longer.</param>
    public static ChangeGameVariableStep Remember(string variable, string? next = null, bool holds = true) => new()
    {
        change = new() { gameVariable = [new() { key = new(variable), type = GameVariableType.Bool, boolValue = holds }] }, next = To(next),
    };

    /// <summary>Something for the notes of the journey.</summary>
    public static LearnLogTextStep Note(LogTextID text, string? next = null) => new() { id = (int)text, next = To(next) };

    /// <summary>It is settled, and would only mislead who reads it later.</summary>
    public static ForgetLogTextStep Strike(LogTextID text) => new() { id = (int)text };

    public static CheckQuestConditionStep IfDone(QuestID errand, string? then = null, string? otherwise = null) => new()
    {
        condition = new() { questStatus = [new() { questID = (int)errand, type = QuestCheckType.Finished }] }, next = To(then), nextFail = To(otherwise),
    };
}
