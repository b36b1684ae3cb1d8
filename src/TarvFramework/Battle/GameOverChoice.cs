using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>What happens when the game is over: a scene can be loaded, and the player can choose how to continue.</summary>
public class GameOverChoice : BaseData, IChoice, IEventStarter
{
    /// <summary>The scene that is loaded when the game is over; empty for none.</summary>
    public string scene = "";
    public LoadSceneMode loadSceneMode;
    public bool loadAsync;

    /// <summary>
    /// Whether the game is over when the player's group has fallen outside battles, in a real-time area, or in a battle that wasn't lost.
    /// After a lost battle, only events decide: the battle system's <see cref="BaseBattle.defeatEvent"/> needs the step "Game Over".
    /// </summary>
    public bool fieldAuto;

    /// <summary>
    /// Whether all fighting members of the player's group have to die before the game is over. Otherwise, the leader's death is enough
    /// outside battles and in real-time areas. Used only if <see cref="fieldAuto"/> is true.
    /// </summary>
    public bool autoGroupDead = true;
    public bool useFadeOut = true;
    public FadeColorSettings fadeOut = new() { time = 0.5f, startColor = new(0, 0, 0, 0), endColor = new(0, 0, 0, 1) };
    public bool useFadeIn = true;
    public FadeColorSettings fadeIn = new() { time = 0.5f, startColor = new(0, 0, 0, 1), endColor = new(0, 0, 0, 0) };

    /// <summary>
    /// Seconds until the choice or the title scene appears. They count from the moment when the game is over. If
    /// <see cref="scene"/> is set, they count from the change to that scene.
    /// </summary>
    public float waitTime = 1;

    /// <summary>Whether the player can choose how to continue. Otherwise the title scene is loaded.</summary>
    public bool showChoice;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");

    /// <summary>
    /// Whether the choice has a button for trying again. The button loads the state that was saved for this purpose, for example by a
    /// <see cref="SavePoint"/> of the type "RetryPoint". If there is none, it loads the game that the player has saved last. Games that were
    /// saved automatically don't count.
    /// </summary>
    public bool showRetry = true;

    /// <summary>Game variables that change when the player tries again.</summary>
    public VariableSetter variableSetter = new();
    public LanguageContentButton retryButton = new("Retry");
    public bool showLoad = true;
    public LanguageContentButton loadButton = new("Load");
    public bool showExit = true;
    public LanguageContentButton exitButton = new("Exit");

    private const int RETRY_INDEX = 0, LOAD_INDEX = 1, EXIT_INDEX = 2;

    /// <summary>
    /// What each button of the choice does: <see cref="RETRY_INDEX"/>, <see cref="LOAD_INDEX"/> or <see cref="EXIT_INDEX"/>.
    /// </summary>
    private readonly List<int> choiceActions = [];
    private readonly AnswerBox box = new();

    /// <summary>Blocks the player's control and loads <see cref="scene"/>, if it is set. Then <see cref="EventEnded"/> is called.</summary>
    public void LoadScene()
    {
        // Nothing needs to remove this block, since all blocks are cleared when the title or the next game begins.
        Tarv.Control.SetBlockControl(1);
        Tarv.Game.Running = false;
        if (scene == "")
        {
            EventEnded();
            return;
        }
        var changer = World.Current.Add("_GameOverSceneChanger").Add<SceneChanger>();
        changer.target = [new(scene, -1) { loadSceneMode = loadSceneMode, loadAsync = loadAsync }];
        changer.useFadeOut = useFadeOut;
        changer.fadeOut = fadeOut;
        changer.useFadeIn = useFadeIn;
        changer.fadeIn = fadeIn;
        changer.SetStarter(this);
        changer.StartEvent(null);
    }

    public void EventEnded() => Tarv.Game.CallGameOverChoice();

    public void Show() => box.Open(this, guiBoxID, null, message.Spoken(), useTitle ? title.Spoken() : "", CreateChoices());

    private List<ChoiceContent?> CreateChoices()
    {
        List<ChoiceContent?> choices = [];
        choiceActions.Clear();
        Add(showRetry, RETRY_INDEX, retryButton, Tarv.SaveGame.RetryAvailable());
        Add(showLoad, LOAD_INDEX, loadButton, Tarv.SaveGame.FileExists());
        Add(showExit, EXIT_INDEX, exitButton, isActive: true);
        return choices;

        void Add(bool isShown, int action, LanguageContentButton button, bool isActive)
        {
            if (!isShown)
                return;
            var choice = button.GetChoiceContent();
            choice.Active = isActive;
            choices.Add(choice);
            choiceActions.Add(action);
        }
    }

    public bool ShowOKButton(GUIBox origin) => false;

    public bool ShowCancelButton(GUIBox origin) => false;

    public void ChoiceSelected(int index, GUIBox origin) => box.Choose(choiceActions[index], origin);

    public void Closed(GUIBox origin)
    {
        if (!box.HasClosed(origin, out var chosen))
            return;
        if (chosen == RETRY_INDEX)
            Retry();
        else if (chosen == LOAD_INDEX)
            Tarv.SaveGameMenu.loadMenu.Show(this, null);
        else if (chosen == EXIT_INDEX)
            Tarv.Game.LoadMainMenuScene();
    }

    /// <summary>
    /// Loads the state from which the player tries again. If this fails, for example because the file is damaged, the choice appears again.
    /// </summary>
    private void Retry()
    {
        if (Tarv.SaveGame.Load(SaveGameHandler.RETRY_INDEX))
            variableSetter.SetVariables();
        else
            Show();
    }

    public bool CanCancel(GUIBox origin) => false;

    public WorldObject? StarterObject => null;
}
