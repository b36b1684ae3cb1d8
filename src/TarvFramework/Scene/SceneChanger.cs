using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

/// <summary>Whose remembered data a scene change clears: nobody's, the old scene's, the new one's or both.</summary>
public enum SceneChangeClear { None = 0, Current = 1, Next = 2, Both = 3 }

/// <summary>Why a scene changes; only listeners say all.</summary>
public enum SceneLoadType { All = 0, SceneChange = 1, Battle = 2, NewGame = 3, LoadGame = 4 }

/// <summary>Takes the player to another scene.</summary>
[SceneIcon("SceneChanger.psd")]
public class SceneChanger : BaseInteraction
{
    /// <summary>The possible scenes, each with the place where the player appears. One is chosen at random.</summary>
    public SceneTarget[] target = [new()];
    public SoundClip? audioClip;
    public float volume = 1;

    /// <summary>The picture fades out only when the sound is over.</summary>
    public bool waitForAudio;

    /// <summary>Which scenes the game forgets on the way; the fields below say what of them.</summary>
    public SceneChangeClear clear;
    public bool clearDrops;

    /// <summary>Things that were taken there are there again.</summary>
    public bool clearCollects;

    /// <summary>Battles that were won there can be fought again.</summary>
    public bool clearBattles;

    /// <summary>The game forgets where the player stood there.</summary>
    public bool clearPosition;
    public bool clearSpawner;
    public bool useFadeOut = true;
    public FadeColorSettings fadeOut = new() { time = 0.5f };

    /// <summary>The player can act only when the picture is back.</summary>
    public bool waitFaidIn;
    public bool useFadeIn = true;
    public FadeColorSettings fadeIn = new() { time = 0.5f, startColor = new(0, 0, 0, 1), endColor = new(0, 0, 0, 0) };

    /// <summary>The player appears one frame after the scene has loaded, so that its scripts come first.</summary>
    public bool delayLoaded;

    private DataObject? saveGameData;
    private bool newGame;
    private IEventStarter? eventStarter;

    /// <summary>Somebody made it for this one change.</summary>
    private bool isTemporary;
    private int targetIndex;

    /// <summary>Those that the game forgets on the way.</summary>
    private string[] forgotten = [];
    private Held? change;

    public override InteractionType Type => InteractionType.SceneChange;

    private SceneTarget? Target => target.ElementAtOrDefault(targetIndex);

    private SceneLoadType Kind => newGame ? SceneLoadType.NewGame
        : saveGameData != null ? SceneLoadType.LoadGame
        : eventStarter is ArenaEvent or BattleEvent or PhaseChangeEvent ? SceneLoadType.Battle
        : SceneLoadType.SceneChange;

    /// <param name="starter">Told when the player stands in the new scene, and when all is over.</param>
    public void SetStarter(IEventStarter? starter) => (eventStarter, isTemporary) = (starter, true);

    /// <summary>The change finishes the loading of a saved game.</summary>
    public void LoadSaveGame(string sceneName, DataObject data, int spawnID)
    {
        var menu = Tarv.SaveGameMenu;
        saveGameData = data;
        Prepare(new(sceneName, spawnID) { loadSceneMode = menu.loadSceneMode, loadAsync = menu.loadAsync },
            menu.useFadeOut, menu.fadeOut, menu.useFadeIn, menu.fadeIn);
    }

    /// <summary>The change begins a new game.</summary>
    public void NewGameScene()
    {
        var menu = Tarv.MainMenu;
        newGame = true;
        Prepare(new(menu.newGameScene, -1) { loadSceneMode = menu.newGameLoadSceneMode, loadAsync = menu.newGameLoadAsync },
            menu.useFadeOut, menu.fadeOut, menu.useFadeIn, menu.fadeIn);
    }

    private void Prepare(SceneTarget target, bool useFadeOut, FadeColorSettings fadeOut, bool useFadeIn, FadeColorSettings fadeIn)
    {
        isTemporary = true;
        this.target = [target];
        (this.useFadeOut, this.fadeOut, this.useFadeIn, this.fadeIn) = (useFadeOut, fadeOut, useFadeIn, fadeIn);
    }

    public override void StartEvent(WorldObject? startingObject)
    {
        StopAutoDestroy();
        if (EventStarted)
            return;
        targetIndex = Chance.Int(0, target.Length);
        if (!CanGo())
        {
            GiveUp();
            return;
        }
        EventStarted = true;
        if (saveGameData != null)
            Tarv.Control.Clear();
        // A battle whose own event leads elsewhere goes on there.
        if (eventStarter == null)
            Tarv.Battle.ClearBattle();
        StartRoutine(Leave());
    }

    private bool CanGo() => Target is { } chosen && chosen.Exists()
        && (Tarv.GameSettings.haldenWrapper.useCustomLoadScene || Scenes.Exists(chosen.GetSceneName()));

    /// <summary>Before anything has changed. Whoever waits for the change goes on without it.</summary>
    private void GiveUp()
    {
        EngineLog.Warning($"There is no scene \"{Target?.GetSceneName()}\" to change to.");
        if (isTemporary)
            HaldenWrapper.Destroy(WorldObject);
        TellStarter();
    }

    /// <summary>It would lead the next game to its own scene.</summary>
    protected override void EndWithGame()
    {
        (EventStarted, eventStarter) = (false, null);
        Tarv.Core.SceneLoaded -= WhenLoaded;
        change?.GiveBack();
        // It lives until the frame ends, in which the scene can be due.
        StopAllRoutines();
        HaldenWrapper.Destroy(WorldObject);
    }

    private void TellStarter()
    {
        var starter = eventStarter;
        eventStarter = null;
        starter.Alive()?.EventEnded();
    }

    #region In the old scene

    private IEnumerator<Wait> Leave()
    {
        // Only what has no parent can be kept.
        Transform.Parent = null;
        WorldObject.KeepAcrossLoads();
        change = new(static on => Tarv.Control.SetChangingScene(on ? 1 : -1), this);
        change.Raise();
        if (audioClip.IsAlive())
        {
            PlaySound(audioClip);
            if (waitForAudio)
                yield return Wait.Seconds(audioClip.Length);
        }
        Tell(inOldScene: true, beforeFade: true);
        if (useFadeOut)
        {
            Tarv.ScreenFader.FadeScreen(fadeOut);
            for (var left = fadeOut.time; left > 0; left -= FadeDelta)
                yield return Wait.Frame;
        }
        Tell(inOldScene: true, beforeFade: false);
        yield return Wait.Frame;
        // Whatever fails from here on, the picture and the control come back.
        Guard.Run(this, this, static changer => changer.ForgetScenes());
        if (!Guard.Run(this, this, static changer => changer.Load()))
            StartRoutine(Arrive());
    }

    /// <summary>The picture fades in the game's own time. While that stands still nobody waits for it.</summary>
    private static float FadeDelta => Tarv.Game is { Paused: false, DeltaTime: > 0 and var delta } ? delta : Clock.RealDelta;

    private void PlaySound(SoundClip clip)
    {
        var source = WorldObject.Get<SoundSource>();
        if (!source.IsAlive())
        {
            source = WorldObject.Add<SoundSource>();
            source.PlaysAtStart = false;
        }
        source.PlayOneShot(clip, volume * Tarv.Game.SoundVolume);
    }

    private void Tell(bool inOldScene, bool beforeFade) => Tarv.Control.FireSceneChangeInfo(inOldScene, beforeFade, Kind);

    private void ForgetScenes()
    {
        forgotten = clear switch
        {
            SceneChangeClear.Current => [Scenes.Active.Name],
            SceneChangeClear.Next => [Target!.GetSceneName()],
            SceneChangeClear.Both => [Scenes.Active.Name, Target!.GetSceneName()],
            _ => [],
        };
        foreach (var scene in forgotten)
            Tarv.Game.Scene.ClearScene(scene, clearDrops, clearCollects, clearBattles, clearPosition, clearSpawner);
        if (Tarv.GameControls.playerControl.sceneChangeDestroyPlayer)
            HaldenWrapper.Destroy(Tarv.Game.GetPlayer());
    }

    private void Load()
    {
        if (Target!.LoadScene())
        {
            delayLoaded = true;
            StartRoutine(Arrive());
            Tarv.Core.FireSceneLoaded();
        }
        else
            Tarv.Core.SceneLoaded += WhenLoaded;
    }

    private void WhenLoaded()
    {
        Tarv.Core.SceneLoaded -= WhenLoaded;
        // The spawners of the old scene have written down whom they had when it ended.
        if (clearSpawner)
            foreach (var scene in forgotten)
                Tarv.Game.Scene.ClearScene(scene, drops: false, collects: false, battles: false, pos: false, spawner: true);
        if (this.IsAlive())
            StartRoutine(Arrive());
    }

    #endregion

    #region In the new scene

    private IEnumerator<Wait> Arrive()
    {
        if (delayLoaded)
            yield return Wait.Frame;
        Guard.Run(this, this, static changer => changer.SetVariables());
        Guard.Run(this, this, static changer => changer.FinishGame());
        // Only now, since a loaded game says who the player is.
        Guard.Run(this, this, static changer => changer.PlacePlayer());
        Guard.Run(this, this, static changer => changer.eventStarter.Alive()?.OnSceneLoaded());
        if (!useFadeIn || !waitFaidIn)
            change!.GiveBack();
        Tell(inOldScene: false, beforeFade: true);
        if (!useFadeIn)
        {
            // What the former game has darkened stays with that.
            if (Kind is SceneLoadType.NewGame or SceneLoadType.LoadGame)
                Tarv.ScreenFader.Reset();
        }
        else
        {
            Tarv.ScreenFader.FadeScreen(fadeIn);
            for (var left = waitFaidIn ? fadeIn.time : 0; left > 0; left -= FadeDelta)
                yield return Wait.Frame;
            change!.GiveBack();
        }
        Tell(inOldScene: false, beforeFade: false);
        yield return Wait.Frame;
        HaldenWrapper.Destroy(WorldObject);
        TellStarter();
    }

    private void FinishGame()
    {
        if (newGame)
        {
            Tarv.GlobalEvents.InitGlobalEvents();
            Tarv.Game.Running = true;
            Tarv.Game.CallStartEvent();
        }
        else if (saveGameData != null)
        {
            Tarv.SaveGame.Loaded(saveGameData);
            Tarv.Game.Running = true;
            Tarv.Game.Scene.SceneLoaded();
        }
    }

    private void PlacePlayer()
    {
        if (Target is { type: SceneTargetType.SpawnID, spawnID: >= 0 and var point } target)
            SpawnPoint.WarnIfMissing(point, target.GetSceneName());
        if (eventStarter is BattleStartEvent { StarterObject: { } starter } && starter.IsAlive())
            Target!.Spawn(starter);
        else
            Target!.SpawnPlayer();
    }

    #endregion
}
