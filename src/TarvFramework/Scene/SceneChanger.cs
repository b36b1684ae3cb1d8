using System;
using Halden;

namespace TarvFramework;

/// <summary>Whose remembered data a scene change clears: nobody's, the old scene's, the new one's or both.</summary>
public enum SceneChangeClear { None = 0, Current = 1, Next = 2, Both = 3 }

/// <summary>Why a scene changes; only listeners say all.</summary>
public enum SceneLoadType { All = 0, SceneChange = 1, Battle = 2, NewGame = 3, LoadGame = 4 }

/// <summary>Takes the player to another scene.</summary>
public class SceneChanger : BaseInteraction
{
    /// <summary>One of them is drawn by lot.</summary>
    public SceneTarget[] target = [new()];
    public SoundClip? audioClip;
    public float volume = 1;
    public bool waitForAudio;

    /// <summary>Which scenes are forgotten, and below what of them.</summary>
    public SceneChangeClear clear;
    public bool clearDrops;
    public bool clearCollects;
    public bool clearBattles;
    public bool clearPosition;
    public bool clearSpawner;
    public bool useFadeOut = true;
    public FadeColorSettings fadeOut = new() { time = 0.5f };

    /// <summary>The change isn't over before the picture is back.</summary>
    public bool waitFaidIn;
    public bool useFadeIn = true;
    public FadeColorSettings fadeIn = new() { time = 0.5f, startColor = new(0, 0, 0, 1), endColor = new(0, 0, 0, 0) };

    /// <summary>Place the player one frame after the scene has loaded.</summary>
    public bool delayLoaded;

    public override InteractionType Type => InteractionType.SceneChange;

    public override void StartEvent(WorldObject? startingObject) => throw new NotImplementedException();

    /// <param name="starter">Told when the player stands in the new scene, and when all is over.</param>
    public void SetStarter(IEventStarter? starter) => throw new NotImplementedException();

    /// <summary>The change finishes the loading of a saved game.</summary>
    public void LoadSaveGame(string sceneName, DataObject data, int spawnID) => throw new NotImplementedException();

    /// <summary>The change begins a new game.</summary>
    public void NewGameScene() => throw new NotImplementedException();
}
