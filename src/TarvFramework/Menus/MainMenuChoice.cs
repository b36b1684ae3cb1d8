using System;
using Halden;

namespace TarvFramework;

public class MainMenuSettings(TarvProjectAsset project) : BlockSettings(project)
{
    public string mainMenuScene = "";
    public LoadSceneMode mainMenuLoadSceneMode;
    public bool mainMenuLoadAsync;
    public bool autoCall;

    /// <summary>Seconds.</summary>
    public float waitTime;
    public string newGameScene = "";
    public LoadSceneMode newGameLoadSceneMode;
    public bool newGameLoadAsync;
    public bool newGameStopMusic = true;
    public TarvGameEvent? startEvent;
    public bool setStartGroup;
    [TarvEditorInfo(TarvDataType.CombatantGroup)] public int startGroupID;
    public bool useFadeOut = true;
    public FadeColorSettings fadeOut = new() { time = 0.5f, startColor = new(0, 0, 0, 0), endColor = new(0, 0, 0, 1) };
    public bool useFadeIn = true;
    public FadeColorSettings fadeIn = new() { time = 0.5f, startColor = new(0, 0, 0, 1), endColor = new(0, 0, 0, 0) };
    public MainMenuChoice menu = new();
    public ExitChoice exitChoice = new(); // TODO starts as: as constructed

    public override string FILENAME => "mainMenu";
}

/// <summary>The title menu.</summary>
public class MainMenuChoice : BaseData, IChoice, IChoiceSimple, IValueInputChoice
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
    public bool usePortrait;
    public ImagePortrait? portrait;
    public bool showContinue;
    public bool hideContinue;
    public LanguageInfoButton continueButton = new("Continue");
    public bool useContinuePortrait;
    public ImagePortrait? continuePortrait;
    public LanguageInfoButton newButton = new("New Game");
    public bool useNewGamePortrait;
    public ImagePortrait? newGamePortrait;
    public bool autoSaveSelection;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int autoSaveGuiBoxID;
    public bool useAutoSaveTitle;
    public string[] autoSaveTitle = [];
    public string[] autoSaveMessage = [];
    public bool showOverrideQuestion;
    public QuestionChoice? autoSaveOverrideQuestion;
    public bool autoSlotBG;
    public bool autoSlotQuestionBG;
    public bool ownBGAutoSlot;
    // TODO backgroundAutoSlot: which type? background images  false, absent
    public bool difficultySelection;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int difficultyGuiBoxID;
    public bool useDifTitle;
    public string[] difTitle = [];
    public string[] difficultyMessage = [];
    public bool showLoad = true;
    public bool hideLoad;
    public bool selectLoad = true;
    public LanguageInfoButton loadButton = new("Load Game");
    public bool useLoadPortrait;
    public ImagePortrait? loadPortrait;
    public bool showLanguage;
    public LanguageInfoButton languageButton = new("Language");
    public bool useLanguagePortrait;
    public ImagePortrait? languagePortrait;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int languageGuiBoxID;
    public bool useLangTitle;
    public string[] langTitle = [];
    public string[] languageMessage = [];
    public bool showOptions;
    public LanguageInfoButton optionsButton = new("Options");
    public bool useOptionsPortrait;
    public ImagePortrait? optionsPortrait;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int optionsGuiBoxID;
    public bool useOptionsTitle;
    public string[] optionsTitle = [];
    public string[] optionsMessage = [];
    public GameOption[] gameOptions = [];
    public bool showAbout;
    public LanguageInfoButton aboutButton = new("About");
    public bool useAboutPortrait;
    public ImagePortrait? aboutPortrait;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int aboutGuiBoxID;
    public bool useAboutTitle;
    public string[] aboutTitle = [];
    public string[] aboutMessage = [];
    public bool showURL;
    public LanguageInfoButton urlButton = new("Open URL");
    [TarvEditorArray(TarvDataType.Language)] public string[] url = PerLanguage.Text("");
    public bool useURLPortrait;
    public ImagePortrait? urlPortrait;
    public CustomChoiceCall[] customChoice = [];
    public bool showExit = true;
    public LanguageInfoButton exitButton = new("Exit");
    public bool useExitPortrait;
    public ImagePortrait? exitPortrait;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: continueButton, newButton, loadButton, languageButton, optionsButton, aboutButton, urlButton, exitButton
    }

    public void Show() => throw new NotImplementedException();

    public void OverrideAutoSaveSlot(bool accepted) => throw new NotImplementedException();

    public bool ShowOKButton(GUIBox origin) => throw new NotImplementedException();

    public bool ShowCancelButton(GUIBox origin) => throw new NotImplementedException();

    public bool IsOKButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool IsCancelButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool Tick(GUIBox origin) => throw new NotImplementedException();

    public bool UnfocusedTick(GUIBox origin) => throw new NotImplementedException();

    public bool NotControlableTick(GUIBox origin) => throw new NotImplementedException();

    public void FocusGained(GUIBox origin) => throw new NotImplementedException();

    public void FocusLost(GUIBox origin) => throw new NotImplementedException();

    public void OutOfBoxClick(GUIBox origin) => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void SelectionChanged(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();

    public void ValueInputChanged(int index, GUIBox origin) => throw new NotImplementedException();
}
