using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>The running game. Its clock, groups, scenes and saving are still to be written.</summary>
public class GameHandler : ISaveData
{
    private static readonly PerWorld<GameHandler> instance = new();
    public int pauseGame;
    public int pauseTime;

    /// <summary>Seconds.</summary>
    public float gameTime;
    public float timeScale = 1;
    public int freezeCount;
    public Stack<float> haldenTimeScaleStack = [];
    public Stack<float> timeScaleStack = [];

    /// <summary>−1 means none.</summary>
    [TarvEditorInfo(TarvDataType.Area)] public int areaID = -1;
    public List<int> visitedAreas = []; // TODO starts as: created by `Clear`
    public float[] exchangeRate = []; // TODO starts as: created by `Clear`
    public bool checkingScene;
    public bool loadingMainMenuScene;
    public Dictionary<string, List<WorldObject>> globalObjects = [];
    public float globalVolume = 1;
    public SimpleFader? fadeGlobalVolume;
    public float musicVolume = 1;
    public SimpleFader? fadeMusicVolume;
    public float soundVolume = 1;
    public SimpleFader? fadeSoundVolume;
    public int textSpeed = 1;

    /// <summary>Percent.</summary>
    public float randomBattleChance = 100;

    /// <summary>Percent.</summary>
    public float randomBattleFactor = 1;
    public float randomBattleFactorTimestamp;

    public static GameHandler Instance => instance.Value ?? new GameHandler();

    /// <summary>A game is in progress; the title menu is none.</summary>
    public bool Running { get; private set; }

    public PlayerHandler PlayerHandler => throw new NotImplementedException();

    /// <summary>The variables that hold for the whole game.</summary>
    public VariableHandler Variables { get; } = new(notifyNavigation: true);

    public ConsoleHandler Console => throw new NotImplementedException();

    public SceneHandler Scene => throw new NotImplementedException();

    public CombatantHandler Combatants => throw new NotImplementedException();

    public InteractionHandler Interactions => throw new NotImplementedException();

    public DragHandler Drag => throw new NotImplementedException();

    public LogHandler Logs => throw new NotImplementedException();

    public QuestHandler Quests => throw new NotImplementedException();

    public BestiaryHandler Bestiary => throw new NotImplementedException();

    public FactionHandler Faction => throw new NotImplementedException();

    public int AreaID => throw new NotImplementedException();

    /// <summary>The index of the language in which the game speaks.</summary>
    public int Language
    {
        get => languageID;
        set
        {
            if (languageID == value)
                return;
            languageID = value;
            if (Tarv.SaveGameMenu.storeOptionLanguage)
                Preferences.SetInt(LanguagesSettings.LANGUAGE_KEY, value);
        }
    }

    public Difficulty Difficulty { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public int AutoSaveSlot => throw new NotImplementedException();

    public int TextSpeed => throw new NotImplementedException();

    public float RandomBattleChance => throw new NotImplementedException();

    public SceneTarget GetStoredScene() => throw new NotImplementedException();

    public void ClearStoredScene() => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public float GameTime => throw new NotImplementedException();

    public string GetTimeString() => throw new NotImplementedException();

    public string GetTimeString(float t) => throw new NotImplementedException();

    public void PauseGame(bool pause, bool setPauseTime, bool setFreezePause) => throw new NotImplementedException();

    public void PauseTime(bool pause) => throw new NotImplementedException();

    public void FreezeTime(bool freeze) => throw new NotImplementedException();

    public float TimeScale => throw new NotImplementedException();

    public void ResetTimeScale() => throw new NotImplementedException();

    public void ResetHaldenTimeScale() => throw new NotImplementedException();

    public float DeltaTime => throw new NotImplementedException();

    public float DeltaMovementTime => throw new NotImplementedException();

    public float DeltaBattleTime => throw new NotImplementedException();

    public float AnimationFactor => throw new NotImplementedException();

    public float GlobalVolume => throw new NotImplementedException();

    public float MusicVolume => throw new NotImplementedException();

    public float SoundVolume => throw new NotImplementedException();

    public SimpleFader FadeGlobalVolume => throw new NotImplementedException();

    public SimpleFader FadeMusicVolume => throw new NotImplementedException();

    public SimpleFader FadeSoundVolume => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    private int languageID;

    private GameHandler() => instance.Value = this;

    public void NewGame(bool loadScene) => throw new NotImplementedException();

    /// <summary>Forgets what belongs to a game in progress.</summary>
    /// <param name="initVariables">Also the variables.</param>
    public void Clear(bool initVariables)
    {
        if (initVariables)
            Variables.Clear();
    }
}
