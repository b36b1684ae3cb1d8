using Halden;

namespace TarvFramework;

/// <summary>How the title is reached, and how a new game starts.</summary>
public class MainMenuSettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>Where the title menu is; empty ends a game where the player stands.</summary>
    public string mainMenuScene = "";
    public LoadSceneMode mainMenuLoadSceneMode;
    public bool mainMenuLoadAsync;

    /// <summary>The title menu opens by itself in the title scene.</summary>
    public bool autoCall;

    /// <summary>Seconds until then.</summary>
    public float waitTime;
    public string newGameScene = "";
    public LoadSceneMode newGameLoadSceneMode;
    public bool newGameLoadAsync;
    public bool newGameStopMusic = true;

    /// <summary>Starts when the new game's scene has loaded.</summary>
    public TarvGameEvent? startEvent;

    /// <summary>Its members join the player's group at the start.</summary>
    public bool setStartGroup;
    [TarvEditorInfo(TarvDataType.CombatantGroup)] public int startGroupID;
    public bool useFadeOut = true;
    public FadeColorSettings fadeOut = new() { time = 0.5f, startColor = new(0, 0, 0, 0), endColor = new(0, 0, 0, 1) };
    public bool useFadeIn = true;
    public FadeColorSettings fadeIn = new() { time = 0.5f, startColor = new(0, 0, 0, 1), endColor = new(0, 0, 0, 0) };
    public MainMenuChoice menu = new();

    /// <summary>Asks before a running game is left for the title.</summary>
    public ExitChoice exitChoice = new();

    public override string FILENAME => "mainMenu";
}

/// <summary>The title menu.</summary>
public class MainMenuChoice : BaseData, IChoiceSimple
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>Also in the boxes for difficulty and language.</summary>
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");

    /// <summary>Also in the boxes that follow, but for the options.</summary>
    public bool usePortrait;
    public ImagePortrait? portrait;

    /// <summary>Goes on with the game that was saved last.</summary>
    public bool showContinue;

    /// <summary>While there is nothing to continue; else the button is inactive.</summary>
    public bool hideContinue;
    public LanguageInfoButton continueButton = new("Continue");
    public bool useContinuePortrait;
    public ImagePortrait? continuePortrait;
    public LanguageInfoButton newButton = new("New Game");
    public bool useNewGamePortrait;
    public ImagePortrait? newGamePortrait;

    /// <summary>A new game asks for the slot into which it saves by itself.</summary>
    public bool autoSaveSelection;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int autoSaveGuiBoxID;
    public bool useAutoSaveTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] autoSaveTitle = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] autoSaveMessage = PerLanguage.Text("");

    /// <summary>Before a used slot is taken.</summary>
    public bool showOverrideQuestion;
    public QuestionChoice? autoSaveOverrideQuestion;

    /// <summary>The backgrounds of the save menus stand behind the slots, and behind the question.</summary>
    public bool autoSlotBG;

    /// <summary>They stay while the question is open.</summary>
    public bool autoSlotQuestionBG;
    public bool ownBGAutoSlot;
    public BackgroundImage[] backgroundAutoSlot = [];

    /// <summary>A new game asks for the difficulty.</summary>
    public bool difficultySelection;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int difficultyGuiBoxID;
    public bool useDifTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] difTitle = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] difficultyMessage = PerLanguage.Text("");
    public bool showLoad = true;

    /// <summary>While there is no save game; else the button is inactive.</summary>
    public bool hideLoad;

    /// <summary>The menu first opens at its second button when there is a saved game.</summary>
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
    [TarvEditorArray(TarvDataType.Language)] public string[] langTitle = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] languageMessage = PerLanguage.Text("");
    public bool showOptions;
    public LanguageInfoButton optionsButton = new("Options");
    public bool useOptionsPortrait;
    public ImagePortrait? optionsPortrait;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int optionsGuiBoxID;
    public bool useOptionsTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] optionsTitle = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] optionsMessage = PerLanguage.Text("");

    /// <summary>From top to bottom.</summary>
    public GameOption[] gameOptions = [];
    public bool showAbout;
    public LanguageInfoButton aboutButton = new("About");
    public bool useAboutPortrait;
    public ImagePortrait? aboutPortrait;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int aboutGuiBoxID;
    public bool useAboutTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] aboutTitle = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] aboutMessage = PerLanguage.Text("");
    public bool showURL;
    public LanguageInfoButton urlButton = new("Open URL");

    /// <summary>For each language; opens outside the game.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] url = PerLanguage.Text("");
    public bool useURLPortrait;
    public ImagePortrait? urlPortrait;

    /// <summary>Buttons of the game's own, before the last one.</summary>
    public CustomChoiceCall[] customChoice = [];
    public bool showExit = true;
    public LanguageInfoButton exitButton = new("Exit");
    public bool useExitPortrait;
    public ImagePortrait? exitPortrait;

    private readonly TitleMenu flow;

    public MainMenuChoice() => flow = new(this);

    public void Show() => flow.Show();
}
