using System;

namespace TarvFramework;

public class QuestionChoice : BaseData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
    public bool useChoice;
    public LanguageContentButton? yesButton;
    public LanguageContentButton? noButton;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: yesButton
    }

    public IChoiceSimple Show() => throw new NotImplementedException();
}

public class ContentQuestionChoice : BaseData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
    public bool useChoice;
    public LanguageContentButton? yesButton;
    public LanguageContentButton? noButton;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: yesButton
    }
}

public class QuantityQuestionChoice : BaseData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
    public bool useChoice;
    public LanguageContentButton? yesButton;
    public LanguageContentButton? noButton;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: yesButton
    }

    public void Close() => throw new NotImplementedException();
}

public class ExitChoice : BaseData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
    public bool useChoice;
    public LanguageContentButton? yesButton;
    public LanguageContentButton? noButton;
}
