using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Lists the slots into which the game can be saved.</summary>
public class SaveGameChoice : SlotChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>When the game has been saved, the player goes to the title scene.</summary>
    public bool exitAfterSave;

    /// <summary>The player is asked whether he wants to go there; only with <see cref="exitAfterSave"/>.</summary>
    public bool showExitQuestion;

    /// <summary>The list of saved games closes before the question opens; otherwise both stand.</summary>
    public bool oneBox;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public AddCancelButton cancelButton = new();
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");

    /// <summary>How slots look that hold a saved game.</summary>
    public CustomChoiceSkin fileCustomSkin = new();

    /// <summary>How slots look that hold no saved game.</summary>
    public CustomChoiceSkin emptyCustomSkin = new();

    // The question before; "%" stands for the slot's number.

    /// <summary>The player is asked before the game is saved.</summary>
    public bool useQuestion = true;

    /// <summary>The GUI box with the question.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int qGuiBoxID;
    public bool useQTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] qTitle = [];

    /// <summary>The question, in each language; "%" is the slot's number.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] qMessage = [];

    /// <summary>The question where a slot holds no saved game yet, in each language. An empty text asks as everywhere.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] emptyMessage = [];

    /// <summary>The question has two choices with texts of their own; otherwise the GUI box's OK and cancel buttons.</summary>
    public bool useChoice;
    public LanguageContentButton? yesButton;
    public LanguageContentButton? noButton;

    // What is shown after.

    /// <summary>The player is told when the game has been saved.</summary>
    public bool useInfo = true;

    /// <summary>The GUI box that tells what has happened.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int iGuiBoxID;
    public bool useITitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] iTitle = [];

    /// <summary>What the player is told when the game has been saved, in each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] iMessage = [];

    /// <summary>What the player is told when the game can't be saved, in each language. An empty text shows the list again without a word.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] failMessage = [];

    /// <summary>Whether to use other background pictures than those in the menu settings.</summary>
    public bool ownBG;
    public BackgroundImage[] background = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        cancelButton.DataUpgrade(data);
        if (useChoice)
            YesNoBox.ReadOlderButtons(data, ref yesButton, ref noButton);
    }

    internal override SlotPage ListPage => new(guiBoxID, message, useTitle ? title : []);
    internal override SlotPage? QuestionPage =>
        useQuestion ? new(qGuiBoxID, IsEmpty && emptyMessage.Spoken() != "" ? emptyMessage : qMessage, useQTitle ? qTitle : []) : null;
    internal override SlotPage? NoticePage => useInfo ? new(iGuiBoxID, iMessage, useITitle ? iTitle : []) : null;
    internal override SlotPage? FailurePage => failMessage.Spoken() == "" ? null : new(iGuiBoxID, failMessage, []);
    private protected override BackgroundImage[] Background => OwnOrDefault.Of(ownBG, background, Tarv.MenuSettings.defaultSaveBG);
    private protected override (LanguageContentButton?, LanguageContentButton?)? Answers => useChoice ? (yesButton, noButton) : null;
    private protected override bool LosesSomething => !IsEmpty;
    private protected override bool ShowsOneBox => oneBox;
    private protected override bool? IsInPause => inPause;

    private IChoiceSimple? back, saved;
    private bool inPause, hasSaved;

    /// <param name="back">Shown again when the player leaves without saving.</param>
    /// <param name="saved">Shown again after saving.</param>
    /// <param name="starter">Told when the dialogue has ended and returns to nothing.</param>
    public void Show(IChoiceSimple? back, IChoiceSimple? saved = null, bool inPause = false, IEventStarter? starter = null)
    {
        if (Refuse(back, starter))
            return;
        (this.back, this.saved, this.inPause, hasSaved) = (back, saved, inPause, false);
        Begin(starter);
    }

    private protected override void GetSlots(List<ChoiceContent?> choices, List<int> slots) =>
        Tarv.SaveGame.GetFileList(isLoad: false, allAutoSlots: false, choices, slots, cancelButton, fileCustomSkin, emptyCustomSkin);

    private protected override bool Use(int slot) => Tarv.SaveGame.Save(slot);

    /// <summary>The game stands in its slot, whoever has saved it.</summary>
    public void SavedGame()
    {
        hasSaved = true;
        if (NoticePage is { } page)
            ShowNotice(page);
        else
            NoticeClosed();
    }

    private protected override void NoticeClosed()
    {
        if (IsListOpen)
            CloseList();
        else if (IsOpen)
            Leave();
    }

    private protected override void Leave()
    {
        if (hasSaved && exitAfterSave)
            ExitAfterSave();
        else
        {
            GoOn(hasSaved ? saved : back);
            Release();
        }
    }

    private void ExitAfterSave()
    {
        if (showExitQuestion)
        {
            Tarv.MainMenu.exitChoice.Show(saved, Starter, Release);
            return;
        }
        Release();
        Tarv.Game.LoadMainMenuScene();
    }

    private protected override void Release()
    {
        base.Release();
        (back, saved) = (null, null);
    }
}

/// <summary>Lists the saved games.</summary>
public class LoadGameChoice : SlotChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>The list of saved games closes before the question opens; otherwise both stand.</summary>
    public bool oneBox;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public AddCancelButton cancelButton = new();

    /// <summary>Lists all slots in which the game saves by itself; the empty ones are inactive.</summary>
    public bool allAutoSaveSlots;
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");

    /// <summary>How slots look that hold a saved game.</summary>
    public CustomChoiceSkin fileCustomSkin = new();

    /// <summary>How slots look that hold no saved game.</summary>
    public CustomChoiceSkin emptyCustomSkin = new();

    // The question before; "%" stands for the slot's number.

    /// <summary>The player is asked before a game is loaded.</summary>
    public bool useQuestion = true;

    /// <summary>The GUI box with the question.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int qGuiBoxID;
    public bool useQTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] qTitle = [];

    /// <summary>The question, in each language; "%" is the slot's number.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] qMessage = [];

    /// <summary>The question has two choices with texts of their own; otherwise the GUI box's OK and cancel buttons.</summary>
    public bool useChoice;
    public LanguageContentButton? yesButton;
    public LanguageContentButton? noButton;

    // What is shown after.

    /// <summary>The player is told when the game has been loaded.</summary>
    public bool useInfo = true;

    /// <summary>The GUI box that tells what has happened.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int iGuiBoxID;
    public bool useITitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] iTitle = [];

    /// <summary>What the player is told when the game has been loaded, in each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] iMessage = [];

    /// <summary>Whether to use other background pictures than those in the menu settings.</summary>
    public bool ownBG;
    public BackgroundImage[] background = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        cancelButton.DataUpgrade(data);
        if (useChoice)
            YesNoBox.ReadOlderButtons(data, ref yesButton, ref noButton);
    }

    internal override SlotPage ListPage => new(guiBoxID, message, useTitle ? title : []);
    internal override SlotPage? QuestionPage => useQuestion ? new(qGuiBoxID, qMessage, useQTitle ? qTitle : []) : null;
    internal override SlotPage? NoticePage => useInfo ? new(iGuiBoxID, iMessage, useITitle ? iTitle : []) : null;
    private protected override BackgroundImage[] Background => OwnOrDefault.Of(ownBG, background, Tarv.MenuSettings.defaultSaveBG);
    private protected override (LanguageContentButton?, LanguageContentButton?)? Answers => useChoice ? (yesButton, noButton) : null;
    private protected override bool LosesSomething => Tarv.Game.Running;
    private protected override bool ShowsOneBox => oneBox;
    private protected override bool? IsInPause => (back as MenuScreen)?.InPause;

    private IChoiceSimple? back;

    /// <summary>On its way to the saved scene once all boxes have closed.</summary>
    private SceneChanger? changer;

    /// <param name="back">Shown again when the player leaves without loading.</param>
    /// <param name="starter">Told when the dialogue has ended and returns to nothing.</param>
    public void Show(IChoiceSimple? back, IEventStarter? starter = null)
    {
        if (Refuse(back, starter))
            return;
        this.back = back;
        Begin(starter);
    }

    private protected override void GetSlots(List<ChoiceContent?> choices, List<int> slots) =>
        Tarv.SaveGame.GetFileList(true, allAutoSaveSlots, choices, slots, cancelButton, fileCustomSkin, emptyCustomSkin);

    private protected override bool Use(int slot) => Tarv.SaveGame.Load(slot);

    /// <summary>Ends every load, wherever it was started.</summary>
    public void LoadSaveGame(SceneChanger changer)
    {
        this.changer = changer;
        if (NoticePage is { } page)
            ShowNotice(page);
        else
            NoticeClosed();
    }

    private protected override void NoticeClosed()
    {
        if (IsListOpen)
            CloseList();
        else if (!HasBoxes)
            Leave();
    }

    private protected override void Leave()
    {
        var loaded = changer.Alive();
        if (loaded == null)
            GoOn(back);
        Release();
        loaded?.StartEvent(null);
    }

    private protected override void Release()
    {
        base.Release();
        (back, changer) = (null, null);
    }
}
