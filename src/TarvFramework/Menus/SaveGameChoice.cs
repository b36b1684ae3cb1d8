using System;

namespace TarvFramework;

public class SaveGameChoice : BaseData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool exitAfterSave;
    public bool showExitQuestion;
    public bool oneBox;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public AddCancelButton? cancelButton;
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
    public CustomChoiceSkin fileCustomSkin = new();
    public CustomChoiceSkin emptyCustomSkin = new();
    public bool useQuestion = true;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int qGuiBoxID;
    public bool useQTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] qTitle = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] qMessage = [];
    public bool useChoice;
    public LanguageContentButton? yesButton;
    public LanguageContentButton? noButton;
    public bool useInfo = true;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int iGuiBoxID;
    public bool useITitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] iTitle = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] iMessage = [];
    public bool ownBG;
    public BackgroundImage[] background = [];

    public void Show() => throw new NotImplementedException();

    public void SavedGame() => throw new NotImplementedException();
}

public class LoadGameChoice : BaseData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool oneBox;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public AddCancelButton? cancelButton;
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
    public CustomChoiceSkin fileCustomSkin = new();
    public CustomChoiceSkin emptyCustomSkin = new();
    public bool useQuestion = true;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int qGuiBoxID;
    public bool useQTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] qTitle = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] qMessage = [];
    public bool useChoice;
    public LanguageContentButton? yesButton;
    public LanguageContentButton? noButton;
    public bool useInfo = true;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int iGuiBoxID;
    public bool useITitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] iTitle = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] iMessage = [];
    public bool ownBG;
    public BackgroundImage[] background = [];
    public bool allAutoSaveSlots;
}
