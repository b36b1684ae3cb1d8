using Halden;

namespace TarvFramework;

/// <summary>Settings for the title menu: when it opens, and how a new game starts.</summary>
public class MainMenuSettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>The scene of the title menu. If this is empty, the player stays in the current scene when a game ends.</summary>
    public string mainMenuScene = "";
    public LoadSceneMode mainMenuLoadSceneMode;
    public bool mainMenuLoadAsync;

    /// <summary>Whether the title menu opens automatically when its scene is loaded.</summary>
    public bool autoCall;

    /// <summary>Seconds from the loading of the title scene until the menu opens; used only if <see cref="autoCall"/> is true.</summary>
    public float waitTime;
    public string newGameScene = "";
    public LoadSceneMode newGameLoadSceneMode;
    public bool newGameLoadAsync;
    public bool newGameStopMusic = true;

    /// <summary>The event that starts in a new game, as soon as its first scene is loaded.</summary>
    public TarvGameEvent? startEvent;

    /// <summary>Whether the members of the combatant group <see cref="startGroupID"/> join the player's group when a new game begins.</summary>
    public bool setStartGroup;
    [TarvEditorInfo(TarvDataType.CombatantGroup)] public int startGroupID;
    public bool useFadeOut = true;
    public FadeColorSettings fadeOut = new() { time = 0.5f, startColor = new(0, 0, 0, 0), endColor = new(0, 0, 0, 1) };
    public bool useFadeIn = true;
    public FadeColorSettings fadeIn = new() { time = 0.5f, startColor = new(0, 0, 0, 1), endColor = new(0, 0, 0, 0) };
    public MainMenuChoice menu = new();

    /// <summary>The question that asks whether the player really wants to leave the running game and return to the title.</summary>
    public ExitChoice exitChoice = new();

    public override string FILENAME => "mainMenu";
}

/// <summary>The title menu.</summary>
public class MainMenuChoice : BaseData, IChoiceSimple
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>How the menu's buttons look, including those for difficulties and languages.</summary>
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");

    /// <summary>
    /// Whether a picture is shown beside the title menu. It stays beside the menus that open from there, except the options.
    /// </summary>
    public bool usePortrait;
    public ImagePortrait? portrait;

    /// <summary>Whether the menu has a button to continue the game that was saved last.</summary>
    public bool showContinue;

    /// <summary>Whether the button to continue is hidden while there is no saved game, instead of inactive.</summary>
    public bool hideContinue;
    public LanguageInfoButton continueButton = new("Continue");
    public bool useContinuePortrait;
    public ImagePortrait? continuePortrait;
    public LanguageInfoButton newButton = new("New Game");
    public bool useNewGamePortrait;
    public ImagePortrait? newGamePortrait;

    /// <summary>Whether the player chooses the slot for automatic saving when starting a new game.</summary>
    public bool autoSaveSelection;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int autoSaveGuiBoxID;
    public bool useAutoSaveTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] autoSaveTitle = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] autoSaveMessage = PerLanguage.Text("");

    /// <summary>Whether the player is asked before a new game uses a slot that already contains a saved game.</summary>
    public bool showOverrideQuestion;
    public QuestionChoice? autoSaveOverrideQuestion;

    /// <summary>
    /// Whether the list of slots for automatic saving has background pictures. These are <see cref="backgroundAutoSlot"/> if
    /// <see cref="ownBGAutoSlot"/> is true, otherwise the usual ones for saving.
    /// </summary>
    public bool autoSlotBG;

    /// <summary>
    /// Whether the background pictures of the list of slots stay visible while the player answers the question about the
    /// chosen slot; used only if <see cref="autoSlotBG"/> is true.
    /// </summary>
    public bool autoSlotQuestionBG;
    public bool ownBGAutoSlot;
    public BackgroundImage[] backgroundAutoSlot = [];

    /// <summary>Whether the player chooses the difficulty when starting a new game.</summary>
    public bool difficultySelection;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int difficultyGuiBoxID;
    public bool useDifTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] difTitle = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] difficultyMessage = PerLanguage.Text("");
    public bool showLoad = true;

    /// <summary>Whether the button for loading is hidden while there is no saved game, instead of inactive.</summary>
    public bool hideLoad;

    /// <summary>
    /// Whether the second button from the top is selected when the menu first opens. Despite the flag's name, this isn't always the button
    /// for loading. Used only if <see cref="showLoad"/> is true, and if there is a saved game.
    /// </summary>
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

    /// <summary>The address of the web page that <see cref="urlButton"/> opens, for each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] url = PerLanguage.Text("");
    public bool useURLPortrait;
    public ImagePortrait? urlPortrait;

    /// <summary>Additional buttons, which call the game's own code. They are listed just above the exit button.</summary>
    public CustomChoiceCall[] customChoice = [];
    public bool showExit = true;
    public LanguageInfoButton exitButton = new("Exit");
    public bool useExitPortrait;
    public ImagePortrait? exitPortrait;

    private readonly TitleMenu flow;

    public MainMenuChoice() => flow = new(this);

    public void Show() => flow.Show();
}
