using System;
using Halden;

namespace TarvFramework;

/// <summary>What follows when the game is over: a scene of its own, and a choice how to go on.</summary>
public class GameOverChoice : BaseData, IChoice, IEventStarter
{
    /// <summary>Empty for none.</summary>
    public string scene = "";
    public LoadSceneMode loadSceneMode;
    public bool loadAsync;

    /// <summary>The game is over when the player's side dies outside arena battles.</summary>
    public bool fieldAuto;

    /// <summary>The whole battle group must be dead for that; else the leader.</summary>
    public bool autoGroupDead = true;
    public bool useFadeOut = true;
    public FadeColorSettings fadeOut = new() { time = 0.5f, startColor = new(0, 0, 0, 0), endColor = new(0, 0, 0, 1) };
    public bool useFadeIn = true;
    public FadeColorSettings fadeIn = new() { time = 0.5f, startColor = new(0, 0, 0, 1), endColor = new(0, 0, 0, 0) };

    /// <summary>Seconds until the choice or the title follows.</summary>
    public float waitTime = 1;

    /// <summary>Else the title scene is loaded.</summary>
    public bool showChoice;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
    public bool showRetry = true;

    /// <summary>After a retry.</summary>
    public VariableSetter variableSetter = new();
    public LanguageContentButton retryButton = new("Retry");
    public bool showLoad = true;
    public LanguageContentButton loadButton = new("Load");
    public bool showExit = true;
    public LanguageContentButton exitButton = new("Exit");

    public void LoadScene() => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public bool ShowOKButton(GUIBox origin) => false;

    public bool ShowCancelButton(GUIBox origin) => false;

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) { }

    public void EventEnded() => throw new NotImplementedException();

    public WorldObject? StarterObject => null;
}
