using System;

namespace TarvFramework;

/// <summary>Hears whether the player has accepted.</summary>
public delegate void QuestionClosed(bool accepted);

/// <summary>A box that asks the player a question, to be answered by yes or no.</summary>
public abstract class BaseQuestion : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");

    /// <summary>Asks by two choices instead of the box's own buttons.</summary>
    public bool useChoice;
    public LanguageContentButton? yesButton;
    public LanguageContentButton? noButton;

    /// <summary>Asks again what was asked last.</summary>
    public void Show() => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();
}

/// <summary>A question with one piece of information, which "%" stands for.</summary>
public class QuestionChoice : BaseQuestion
{
    public void Show(string info, QuestionClosed parent) => throw new NotImplementedException();
}

/// <summary>A question about an ability or another content.</summary>
public class ContentQuestionChoice : BaseQuestion
{
    public void Show(IContentSimple content, QuestionClosed parent, Combatant? combatant) => throw new NotImplementedException();
}

/// <summary>A question about a number of things, as before a sale.</summary>
public class QuantityQuestionChoice : BaseQuestion
{
    public void Show(QuantityData data, QuestionClosed parent) => throw new NotImplementedException();

    /// <summary>Ends an open question; it counts as declined.</summary>
    public void Close() => throw new NotImplementedException();
}

/// <summary>Asks whether to return to the main menu.</summary>
public class ExitChoice : BaseQuestion
{
    /// <param name="backOption">Shown again when the player declines.</param>
    public void Show(IChoiceSimple? backOption, IEventStarter? starter, Notify? notifyClosed) => throw new NotImplementedException();
}
