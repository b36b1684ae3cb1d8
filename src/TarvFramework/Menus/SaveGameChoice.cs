using System;

namespace TarvFramework;

/// <summary>Lists the slots into which the game can be saved.</summary>
public class SaveGameChoice : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>To the title scene.</summary>
    public bool exitAfterSave;
    public bool showExitQuestion;

    /// <summary>The list closes before the question opens.</summary>
    public bool oneBox;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public AddCancelButton cancelButton = new();
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
    public CustomChoiceSkin fileCustomSkin = new();
    public CustomChoiceSkin emptyCustomSkin = new();

    // The question before; "%" stands for the slot's number.
    public bool useQuestion = true;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int qGuiBoxID;
    public bool useQTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] qTitle = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] qMessage = [];

    /// <summary>The question has buttons of its own; else the box's OK and Cancel.</summary>
    public bool useChoice;
    public LanguageContentButton? yesButton;
    public LanguageContentButton? noButton;

    // What is shown after.
    public bool useInfo = true;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int iGuiBoxID;
    public bool useITitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] iTitle = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] iMessage = [];

    /// <summary>Overrules the backgrounds of the menu settings.</summary>
    public bool ownBG;
    public BackgroundImage[] background = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        cancelButton.DataUpgrade(data);
    }

    /// <param name="back">Shown again when the player leaves without saving.</param>
    /// <param name="saved">Shown again after saving.</param>
    /// <param name="starter">Told when the dialogue has ended and returns to nothing.</param>
    public void Show(IChoiceSimple? back, IChoiceSimple? saved, bool inPause, IEventStarter? starter) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    private readonly SavedGameInfo info = new();

    /// <summary>The game stands in its slot.</summary>
    public void SavedGame()
    {
        if (useInfo)
            info.Show(iGuiBoxID, iMessage, useITitle ? iTitle : [], null);
    }

    /// <summary>Only the question and what follows have an OK button.</summary>
    public bool ShowOKButton(GUIBox origin) => throw new NotImplementedException();

    public bool ShowCancelButton(GUIBox origin) => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();
}

/// <summary>Lists the saved games.</summary>
public class LoadGameChoice : BaseData, IChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>The list closes before the question opens.</summary>
    public bool oneBox;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public AddCancelButton cancelButton = new();

    /// <summary>Empty slots of the game's own saves are listed too, inactive.</summary>
    public bool allAutoSaveSlots;
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
    public CustomChoiceSkin fileCustomSkin = new();
    public CustomChoiceSkin emptyCustomSkin = new();

    // The question before; "%" stands for the slot's number.
    public bool useQuestion = true;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int qGuiBoxID;
    public bool useQTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] qTitle = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] qMessage = [];

    /// <summary>The question has buttons of its own; else the box's OK and Cancel.</summary>
    public bool useChoice;
    public LanguageContentButton? yesButton;
    public LanguageContentButton? noButton;

    // What is shown after.
    public bool useInfo = true;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int iGuiBoxID;
    public bool useITitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] iTitle = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] iMessage = [];

    /// <summary>Overrules the backgrounds of the menu settings.</summary>
    public bool ownBG;
    public BackgroundImage[] background = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        cancelButton.DataUpgrade(data);
    }

    /// <param name="back">Shown again when the player leaves without loading.</param>
    /// <param name="starter">Told when the dialogue has ended and returns to nothing.</param>
    public void Show(IChoiceSimple? back, IEventStarter? starter) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    private readonly SavedGameInfo info = new();

    /// <summary>Ends every load, wherever it was started.</summary>
    public void LoadSaveGame(SceneChanger changer)
    {
        if (useInfo)
            info.Show(iGuiBoxID, iMessage, useITitle ? iTitle : [], () => changer.StartEvent(null));
        else
            changer.StartEvent(null);
    }

    /// <summary>Only the question and what follows have an OK button.</summary>
    public bool ShowOKButton(GUIBox origin) => throw new NotImplementedException();

    public bool ShowCancelButton(GUIBox origin) => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();
}

/// <summary>Tells the player that a game was saved or will be loaded, until he closes the box.</summary>
internal sealed class SavedGameInfo : IChoice
{
    private Notify? whenClosed;

    public void Show(int guiBoxID, string[] message, string[] title, Notify? whenClosed)
    {
        this.whenClosed = whenClosed;
        var slot = Tarv.SaveGame.GetSlotText();
        var box = Tarv.GUIBoxes.Create(guiBoxID);
        box.Content = new DialogueContent(message.Spoken().Fill(("%", slot)), title.Spoken().Fill(("%", slot)), null, this);
        box.InitIn();
        Tarv.GUI.FocusBlocked = true;
    }

    public void Show() { }

    public bool ShowCancelButton(GUIBox origin) => false;

    public void ChoiceSelected(int index, GUIBox origin) => origin.InitOut();

    public void Canceled(GUIBox origin) => origin.InitOut();

    public void Closed(GUIBox origin)
    {
        Tarv.GUI.FocusBlocked = false;
        var told = whenClosed;
        whenClosed = null;
        told.Tell();
    }
}
