using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class SceneChanger : BaseInteraction
{
    public SceneTarget[] target = [new()];
    public SoundClip? audioClip;
    public float volume = 1;
    public bool waitForAudio;
    public SceneChangeClear clear;
    public bool clearDrops;
    public bool clearCollects;
    public bool clearBattles;
    public bool clearPosition;
    public bool clearSpawner;
    public bool useFadeOut = true;
    public FadeColorSettings fadeOut = new() { time = 0.5f, startColor = new(0, 0, 0, 0), endColor = new(0, 0, 0, 1) };
    public bool waitFaidIn;
    public bool useFadeIn = true;
    public FadeColorSettings fadeIn = new() { time = 0.5f, startColor = new(0, 0, 0, 1), endColor = new(0, 0, 0, 0) };
    public bool delayLoaded;

    public void StartEvent(WorldObject startingObject) => throw new NotImplementedException();

    public void SetStarter(IEventStarter starter) => throw new NotImplementedException();

    public void LoadSaveGame(string sceneName, DataObject data, int spawnID) => throw new NotImplementedException();

    public void NewGameScene() => throw new NotImplementedException();
}

public class SpawnPoint : SceneID
{
    public bool onGround = true;
    public float distance = 100;
    public Layers layerMask = Layers.All;
    public Vector3 offset;
    public bool useYRotation = true;
    public bool useScale;
    public bool isOnGround;

    public void SetOnGround() => throw new NotImplementedException();
}

public enum SceneChangeClear { None = 0, Current = 1, Next = 2, Both = 3 }

public enum SceneLoadType { All = 0, SceneChange = 1, Battle = 2, NewGame = 3, LoadGame = 4 }
