using Halden;

namespace TarvFramework;

/// <summary>How the title is reached, and how a new game starts.</summary>
public class MainMenuSettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>The scene with the title menu. Without one, a game that ends leaves the player where he stands.</summary>
    public string mainMenuScene = "";
    public LoadSceneMode mainMenuLoadSceneMode;
    public bool mainMenuLoadAsync;

    /// <summary>The title menu opens by itself when its scene is there.</summary>
    public bool autoCall;

    /// <summary>Seconds until the title menu opens by itself; only with <see cref="autoCall"/>.</summary>
    public float waitTime;
    public string newGameScene = "";
    public LoadSceneMode newGameLoadSceneMode;
    public bool newGameLoadAsync;
    public bool newGameStopMusic = true;

    /// <summary>The event with which a new game begins, when its scene is there.</summary>
    public TarvGameEvent? startEvent;

    /// <summary>The members of a certain combatant group are the player's group at the start.</summary>
    public bool setStartGroup;
    [TarvEditorInfo(TarvDataType.CombatantGroup)] public int startGroupID;
    public bool useFadeOut = true;
    public FadeColorSettings fadeOut = new() { time = 0.5f, startColor = new(0, 0, 0, 0), endColor = new(0, 0, 0, 1) };
    public bool useFadeIn = true;
    public FadeColorSettings fadeIn = new() { time = 0.5f, startColor = new(0, 0, 0, 1), endColor = new(0, 0, 0, 0) };
    public MainMenuChoice menu = new();

    /// <summary>Asks the player before he leaves a running game for the title.</summary>
    public ExitChoice exitChoice = new();

    public override string FILENAME => "mainMenu";
}

/// <summary>The title menu.</summary>
public class MainMenuChoice : BaseData, IChoiceSimple
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>How the menu's buttons are laid out, also those for difficulty and language.</summary>
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");

    /// <summary>A picture stands beside the menu, and beside the menus that it opens, but for the options.</summary>
    public bool usePortrait;
    public ImagePortrait? portrait;

    /// <summary>The menu has a button to go on with the game that was saved last.</summary>
    public bool showContinue;

    /// <summary>While there is no saved game the button to go on is missing; otherwise it is inactive.</summary>
    public bool hideContinue;
    public LanguageInfoButton continueButton = new("Continue");
    public bool useContinuePortrait;
    public ImagePortrait? continuePortrait;
    public LanguageInfoButton newButton = new("New Game");
    public bool useNewGamePortrait;
    public ImagePortrait? newGamePortrait;

    /// <summary>Who begins a new game chooses the slot into which it saves by itself.</summary>
    public bool autoSaveSelection;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int autoSaveGuiBoxID;
    public bool useAutoSaveTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] autoSaveTitle = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] autoSaveMessage = PerLanguage.Text("");

    /// <summary>The player is asked before a new game takes a slot with a saved one.</summary>
    public bool showOverrideQuestion;
    public QuestionChoice? autoSaveOverrideQuestion;

    /// <summary>Behind the choice of a slot stand the pictures of the menus for saving.</summary>
    public bool autoSlotBG;

    /// <summary>The pictures behind the choice of a slot stay while the player is asked about it; only with <see cref="autoSlotBG"/>.</summary>
    public bool autoSlotQuestionBG;
    public bool ownBGAutoSlot;
    public BackgroundImage[] backgroundAutoSlot = [];

    /// <summary>Who begins a new game chooses its difficulty.</summary>
    public bool difficultySelection;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int difficultyGuiBoxID;
    public bool useDifTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] difTitle = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] difficultyMessage = PerLanguage.Text("");
    public bool showLoad = true;

    /// <summary>The button for loading is missing while there is no saved game; otherwise it is inactive.</summary>
    public bool hideLoad;

    /// <summary>While there is a saved game, the menu first selects its second button, not the one for a new game.</summary>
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

    /// <summary>The options that the player can change, from top to bottom.</summary>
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

    /// <summary>The page on the web that the button opens, for each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] url = PerLanguage.Text("");
    public bool useURLPortrait;
    public ImagePortrait? urlPortrait;

    /// <summary>Buttons of the game's own, which call methods; they stand before the last one.</summary>
    public CustomChoiceCall[] customChoice = [];
    public bool showExit = true;
    public LanguageInfoButton exitButton = new("Exit");
    public bool useExitPortrait;
    public ImagePortrait? exitPortrait;

    private readonly TitleMenu flow;

    public MainMenuChoice() => flow = new(this);

    public void Show() => flow.Show();
}
