using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>A dialogue that lists the slots in which the game can be saved.</summary>
public class SaveGameChoice : SlotChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Whether the player goes to the title scene after the game has been saved.</summary>
    public bool exitAfterSave;

    /// <summary>Whether the player is asked before going to the title scene; used only if <see cref="exitAfterSave"/> is true.</summary>
    public bool showExitQuestion;

    /// <summary>Whether the list of saved games closes before the player is asked to confirm the choice. Otherwise it stays open.</summary>
    public bool oneBox;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public AddCancelButton cancelButton = new();
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");

    /// <summary>How slots with a saved game look.</summary>
    public CustomChoiceSkin fileCustomSkin = new();

    /// <summary>How slots without a saved game look.</summary>
    public CustomChoiceSkin emptyCustomSkin = new();

    /// <summary>Whether the player is asked before the game is saved.</summary>
    public bool useQuestion = true;

    /// <summary>The GUI box that asks the player whether to save the game.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int qGuiBoxID;
    public bool useQTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] qTitle = [];

    /// <summary>The text that asks the player whether to save the game, in each language. "%" is the slot's number.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] qMessage = [];

    /// <summary>
    /// The text that asks the player whether to save the game in an empty slot, in each language. If this is
    /// empty, <see cref="qMessage"/> is used instead.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] emptyMessage = [];

    /// <summary>Whether the question has two choices with their own texts, instead of the GUI box's OK and cancel buttons.</summary>
    public bool useChoice;
    public LanguageContentButton? yesButton;
    public LanguageContentButton? noButton;

    /// <summary>Whether the player is told that the game has been saved.</summary>
    public bool useInfo = true;

    /// <summary>The GUI box that tells the player whether saving has worked.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int iGuiBoxID;
    public bool useITitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] iTitle = [];

    /// <summary>The text that tells the player that the game has been saved, in each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] iMessage = [];

    /// <summary>
    /// The text if the game can't be saved, in each language. If it is empty, the list of slots reappears without an explanation.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] failMessage = [];

    /// <summary>Whether to use other background pictures than those in the menu settings.</summary>
    public bool ownBG;
    public BackgroundImage[] background = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        cancelButton.DataUpgrade(data);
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

    /// <param name="back">The menu that is shown again if the player leaves without saving; null for none.</param>
    /// <param name="saved">The menu that is shown again after saving; null for none.</param>
    /// <param name="starter">Notified when the dialogue has ended, unless another menu opens next. That menu can be <paramref name="back"/>
    /// or <paramref name="saved"/>, or the main menu if <see cref="exitAfterSave"/> is true.</param>
    public void Show(IChoiceSimple? back, IChoiceSimple? saved = null, bool inPause = false, IEventStarter? starter = null)
    {
        if (Refuse(back, starter))
            return;
        this.back = back;
        this.saved = saved;
        this.inPause = inPause;
        hasSaved = false;
        Begin(starter);
    }

    private protected override void GetSlots(List<ChoiceContent?> choices, List<int> slots) =>
        Tarv.SaveGame.GetFileList(isLoad: false, allAutoSlots: false, choices, slots, cancelButton, fileCustomSkin, emptyCustomSkin);

    private protected override bool Use(int slot) => Tarv.SaveGame.Save(slot);

    /// <summary>
    /// Called whenever the game has been saved in one of the player's slots, but not after automatic saves.
    /// Shows the notice if <see cref="useInfo"/> is true.
    /// </summary>
    public void SavedGame()
    {
        // A key or an event can save the game while the dialogue is open. The dialogue then stays as it is.
        if (IsOpen && !IsUsing)
            return;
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

/// <summary>A dialogue that lists the saved games, so that the player can load one.</summary>
public class LoadGameChoice : SlotChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Whether the list of saved games closes before the player is asked to confirm the choice. Otherwise it stays open.</summary>
    public bool oneBox;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public AddCancelButton cancelButton = new();

    /// <summary>Whether to list even the empty slots for automatic saving, as inactive choices.</summary>
    public bool allAutoSaveSlots;
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");

    /// <summary>How slots with a saved game look.</summary>
    public CustomChoiceSkin fileCustomSkin = new();

    /// <summary>How slots without a saved game look.</summary>
    public CustomChoiceSkin emptyCustomSkin = new();

    /// <summary>Whether the player is asked before a game is loaded.</summary>
    public bool useQuestion = true;

    /// <summary>The GUI box that asks the player whether to load the game.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int qGuiBoxID;
    public bool useQTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] qTitle = [];

    /// <summary>
    /// The text that asks the player whether to load the game, in each language. "%" is the slot's number.
    /// For an automatic save, it is the slot's name.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] qMessage = [];

    /// <summary>Whether the question has two choices with their own texts, instead of the GUI box's OK and cancel buttons.</summary>
    public bool useChoice;
    public LanguageContentButton? yesButton;
    public LanguageContentButton? noButton;

    /// <summary>Whether the player is told that the game has been loaded.</summary>
    public bool useInfo = true;

    /// <summary>The GUI box that tells the player that the game has been loaded.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int iGuiBoxID;
    public bool useITitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] iTitle = [];

    /// <summary>The text that tells the player that the game has been loaded, in each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] iMessage = [];

    /// <summary>Whether to use other background pictures than those in the menu settings.</summary>
    public bool ownBG;
    public BackgroundImage[] background = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        cancelButton.DataUpgrade(data);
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

    /// <summary>The object that loads the saved game's scene when all boxes have closed; null if the player hasn't loaded a game.</summary>
    private SceneChanger? changer;

    /// <param name="back">The menu that is shown again if the player leaves without loading; null for none.</param>
    /// <param name="starter">Notified if the player leaves without loading and <paramref name="back"/> is null.</param>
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

    /// <summary>
    /// Called when a saved game has been read. Shows the notice, if <see cref="useInfo"/> is set, and then changes to the saved scene.
    /// </summary>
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
