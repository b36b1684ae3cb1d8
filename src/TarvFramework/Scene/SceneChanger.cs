using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

/// <summary>
/// The scenes whose remembered data is deleted when the player moves to another scene: the old scene ("Current"), the new one
/// ("Next"), both or none.
/// </summary>
public enum SceneChangeClear { None = 0, Current = 1, Next = 2, Both = 3 }

/// <summary>The reason for a scene change. "All" is only for listeners, and stands for any reason.</summary>
public enum SceneLoadType { All = 0, SceneChange = 1, Battle = 2, NewGame = 3, LoadGame = 4 }

/// <summary>Moves the player to another scene.</summary>
[SceneIcon("SceneChanger.psd")]
public class SceneChanger : BaseInteraction
{
    /// <summary>The possible scenes, each with the place where the player appears. One is chosen at random.</summary>
    public SceneTarget[] target = [new()];
    public SoundClip? audioClip;
    public float volume = 1;

    /// <summary>Whether the scene change begins only after <see cref="audioClip"/> has ended.</summary>
    public bool waitForAudio;

    /// <summary>
    /// The scenes whose remembered data is deleted. The flags from <see cref="clearDrops"/> to <see cref="clearSpawner"/> select which
    /// data. If the flags for drops, collected items and battles are all true, everything is deleted, even data whose own flag is false.
    /// </summary>
    public SceneChangeClear clear;
    public bool clearDrops;

    /// <summary>
    /// Whether to forget which items were collected in the scenes that <see cref="clear"/> selects. The player can then collect them again.
    /// </summary>
    public bool clearCollects;

    /// <summary>
    /// Whether to forget which battles were won in the scenes that <see cref="clear"/> selects. These battles can then be fought again.
    /// </summary>
    public bool clearBattles;

    /// <summary>
    /// Whether to forget the positions that events have stored for the player's return to the scenes that <see cref="clear"/> selects.
    /// </summary>
    public bool clearPosition;
    public bool clearSpawner;
    public bool useFadeOut = true;
    public FadeColorSettings fadeOut = new() { time = 0.5f };

    /// <summary>Whether the player gets control only when the fade-in ends, instead of when it begins.</summary>
    public bool waitFaidIn;
    public bool useFadeIn = true;
    public FadeColorSettings fadeIn = new() { time = 0.5f, startColor = new(0, 0, 0, 1), endColor = new(0, 0, 0, 0) };

    /// <summary>Whether the player appears one frame after the scene was loaded, so that the scene's scripts run first.</summary>
    public bool delayLoaded;

    private DataObject? saveGameData;
    private bool newGame;
    private IEventStarter? eventStarter;

    /// <summary>Whether the object was created only for this scene change. It is then destroyed even if the target scene doesn't exist.</summary>
    private bool isTemporary;
    private int targetIndex;

    /// <summary>The names of the scenes whose remembered data this scene change deletes, for example which items were collected there.</summary>
    private string[] forgotten = [];
    private Held? change;

    /// <summary>The part of the scene change that is running. It continues even if the object is deactivated meanwhile.</summary>
    private Routine? part;

    public override InteractionType Type => InteractionType.SceneChange;

    private SceneTarget? Target => target.ElementAtOrDefault(targetIndex);

    private SceneLoadType Kind => newGame ? SceneLoadType.NewGame
        : saveGameData != null ? SceneLoadType.LoadGame
        : eventStarter is ArenaEvent or BattleEvent ? SceneLoadType.Battle
        : SceneLoadType.SceneChange;

    /// <param name="starter">Notified when the player has arrived in the new scene, and again when the scene change has ended or failed.</param>
    public void SetStarter(IEventStarter? starter) => (eventStarter, isTemporary) = (starter, true);

    /// <summary>Prepares the scene change that completes the loading of a saved game.</summary>
    public void LoadSaveGame(string sceneName, DataObject data, int spawnID)
    {
        var menu = Tarv.SaveGameMenu;
        saveGameData = data;
        Prepare(new(sceneName, spawnID) { loadSceneMode = menu.loadSceneMode, loadAsync = menu.loadAsync },
            menu.useFadeOut, menu.fadeOut, menu.useFadeIn, menu.fadeIn);
    }

    /// <summary>Prepares the scene change that starts a new game.</summary>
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
        this.useFadeOut = useFadeOut;
        this.fadeOut = fadeOut;
        this.useFadeIn = useFadeIn;
        this.fadeIn = fadeIn;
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
        // Ends the battle, unless an event waits for this scene change. The event may belong to the
        // battle, which then continues in the new scene.
        if (eventStarter == null)
        {
            // Comes first: once the battle is cleared, enemies who are still falling would leave no gains.
            if (Tarv.Battle.IsBattleRunning)
                LetRememberedFall();
            Tarv.Battle.ClearBattle();
        }
        part = Tarv.StartRoutine(Leave());
    }

    private bool CanGo() => Target is { } chosen && chosen.Exists()
        && (Tarv.GameSettings.haldenWrapper.useCustomLoadScene || Scenes.Exists(chosen.GetSceneName()));

    /// <summary>Called if the target scene doesn't exist. Cancels the scene change and notifies its starter, which waits for it.</summary>
    private void GiveUp()
    {
        EngineLog.Warning($"\"{Name}\" can't change to the scene \"{Target?.GetSceneName()}\", which doesn't exist.");
        if (isTemporary)
            HaldenWrapper.Destroy(WorldObject);
        TellStarter();
    }

    /// <summary>
    /// Cancels the scene change when the game ends. Otherwise it would take the player of the next game to its target scene.
    /// </summary>
    protected override void EndWithGame()
    {
        (EventStarted, eventStarter) = (false, null);
        Tarv.Core.SceneLoaded -= WhenLoaded;
        change?.GiveBack();
        part?.Stop();
        HaldenWrapper.Destroy(WorldObject);
    }

    protected override void WhenDestroyed() => part?.Stop();

    private void TellStarter()
    {
        var starter = eventStarter;
        eventStarter = null;
        starter.Alive()?.EventEnded();
    }

    #region In the old scene

    private IEnumerator<Wait> Leave()
    {
        // Only objects without a parent can be kept when the scene changes.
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
        // In a scene that stays open, everybody can finish their fall. Otherwise, their deaths take effect now.
        if (Target!.loadSceneMode == LoadSceneMode.Single)
            LetRememberedFall();
        // From here on, each step runs even if the one before has failed. Otherwise the screen would stay dark, and the player would never
        // get control back.
        Safely.Run(this, this, static changer => changer.ForgetScenes());
        if (!Safely.Run(this, this, static changer => changer.Load()))
            part = Tarv.StartRoutine(Arrive());
    }

    /// <summary>
    /// How far a fade advances in this frame, in seconds. While game time stands still, the fade uses
    /// real time, so that it still comes to an end.
    /// </summary>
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

    private void LetRememberedFall()
    {
        // The enemies of a game that is over mustn't change the next one.
        if (!newGame && saveGameData == null)
            Tarv.Battle.LetRememberedFall(inSavedGame: false);
    }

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
        if (Target!.loadSceneMode == LoadSceneMode.Single)
            Tarv.Game.PlayerHandler.SceneLeft();
        if (Target.LoadScene())
        {
            delayLoaded = true;
            part = Tarv.StartRoutine(Arrive());
            Tarv.Core.FireSceneLoaded();
        }
        else
            Tarv.Core.SceneLoaded += WhenLoaded;
    }

    private void WhenLoaded()
    {
        Tarv.Core.SceneLoaded -= WhenLoaded;
        // Clears the spawners' data a second time, because the spawners stored their combatants again when the old scene ended.
        if (clearSpawner)
            foreach (var scene in forgotten)
                Tarv.Game.Scene.ClearScene(scene, drops: false, collects: false, battles: false, pos: false, spawner: true);
        if (this.IsAlive())
            part = Tarv.StartRoutine(Arrive());
    }

    #endregion

    #region In the new scene

    private IEnumerator<Wait> Arrive()
    {
        if (delayLoaded)
            yield return Wait.Frame;
        Safely.Run(this, this, static changer => changer.SetVariables());
        Safely.Run(this, this, static changer => changer.FinishGame());
        // Comes after FinishGame, which may load a saved game. Only then is it known who the player is.
        Safely.Run(this, this, static changer => changer.PlacePlayer());
        Safely.Run(this, this, static changer => changer.LeaveFight());
        Safely.Run(this, this, static changer => changer.eventStarter.Alive()?.OnSceneLoaded());
        if (!useFadeIn || !waitFaidIn)
            change!.GiveBack();
        Tell(inOldScene: false, beforeFade: true);
        if (!useFadeIn)
        {
            // Without a fade, nothing else would brighten a screen that the previous game has left dark.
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

    /// <summary>
    /// Ends the running fight if no enemy has come along to the new scene. If an event of the battle itself has changed the scene, it can still
    /// bring new enemies.
    /// </summary>
    private void LeaveFight()
    {
        if ((eventStarter as BaseEvent)?.Outermost is null or GameEvent && Target!.loadSceneMode == LoadSceneMode.Single)
            Tarv.Battle.BattleArena.Alive()?.EndIfDeserted();
    }

    private void PlacePlayer()
    {
        if (Target is { type: SceneTargetType.SpawnID, spawnID: >= 0 and var point } target)
            SpawnPoint.WarnIfMissing(point, target.GetSceneName());
        // A battle spawns the player together with the other fighters.
        if (eventStarter is BattleStartEvent { StarterObject: { } starter } && starter.IsAlive())
            Target!.Spawn(starter);
        else
            Target!.SpawnPlayer();
    }

    #endregion
}
