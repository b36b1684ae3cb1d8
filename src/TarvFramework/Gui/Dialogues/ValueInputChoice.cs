using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>An event's dialogue, in which the player enters values for variables.</summary>
public class ValueInputChoice : EventDialogue
{
    public bool outputToConsole;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int consoleTypeID;
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");

    /// <summary>The values that the player enters, from top to bottom.</summary>
    public GameVariableInput[] input = [new()];

    private VariableHandler? variableHandler;

    /// <summary>One field for each entry of <see cref="input"/>; null for a dialogue that only shows a message.</summary>
    private List<BaseValueInput?>? fields;

    /// <param name="variableHandler">Contains the variables that the player's inputs change; null for
    /// a dialogue that only shows a message.</param>
    /// <param name="next">The index of the event's step that follows the dialogue.</param>
    public void Show(BaseEvent baseEvent, VariableHandler? variableHandler, int next)
    {
        this.variableHandler = variableHandler;
        Show(baseEvent, next);
    }

    protected override void Open(BaseEvent baseEvent, float? audioLength) =>
        CreateBox(baseEvent, CreateContent(baseEvent, GetText(baseEvent, message, outputToConsole ? consoleTypeID : null))).InitIn();

    private GUIBoxContent CreateContent(BaseEvent baseEvent, string text)
    {
        var (name, portrait) = (GetTitle(baseEvent), GetSpeakerPortrait(baseEvent));
        fields = null;
        if (variableHandler == null)
            return new DialogueContent(text, name, controller: this, speakerPortrait: portrait);
        fields = [.. Array.ConvertAll(input, field => field.GetValueInput(baseEvent, variableHandler))];
        // If the first field is for a text, such as a name, the player can type there without pressing the accept key first.
        if (fields is [StringValueInput first, ..])
            first.OkPressed();
        return new ValueInputContent(text, name, fields, this, portrait);
    }

    /// <summary>Stores the entered values in their variables.</summary>
    protected override int TakeAnswer(BaseEvent baseEvent)
    {
        for (var i = 0; i < fields?.Count; i++)
            input[i].SetNewValue(variableHandler, fields[i]);
        return next;
    }
}
