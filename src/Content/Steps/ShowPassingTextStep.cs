using Content;

namespace TarvFramework.Events.Steps;

/// <summary>Shows a message that closes by itself as soon as even slow readers have had time to read it in their language.</summary>
[TarvEditorHelp("Show Passing Text"), TarvNodeInfo("UI/Dialogue")]
public class ShowPassingTextStep : ShowDialogueStep
{
    public ShowPassingTextStep() => dialogue.type = DialogueType.AutoClose;

    public override void Execute(BaseEvent baseEvent)
    {
        dialogue.time = new(ReadingTime.Of(dialogue.message.Spoken()));
        base.Execute(baseEvent);
    }
}
