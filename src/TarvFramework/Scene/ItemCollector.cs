using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Stored by number.</summary>
public enum CollectionType { Single = 0, Random = 1, Box = 2 }

/// <summary>Items to take up from the scene.</summary>
public class ItemCollector : BaseInteraction, IEventStarter
{
    public CollectionType collectionType;
    public string boxID = "";
    public bool blockControl = true;
    public bool destroyObject = true;
    public bool useFaction;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;
    public TarvGameEvent? startGameEvent;
    public bool startEventUsePrefab = true;
    public TarvGameEvent? endGameEvent;
    public bool endEventUsePrefab = true;
    public bool useCancelEndGameEvent;
    public TarvGameEvent? cancelEndGameEvent;
    public bool onGround = true;
    public float distance = 100;
    public Layers layerMask = Layers.All;
    public bool setVariablesOnChance;
    public bool destroyEmptyBox;
    public bool showDialogue = true;
    public bool showNotification = true;
    public bool showConsole = true;
    public bool useLoot;
    public bool autoTakeAll;
    [TarvEditorInfo(TarvDataType.Loot)] public int lootID;
    public ItemGain[] item = [new()];
    public bool spawnPrefab = true;
    public bool doMount;
    public MountSettings mount = new();
    public bool spawnUseConditions;
    public bool repeatCheckSpawn;

    /// <summary>Seconds.</summary>
    public float repeatCheckTime;

    public void StartEvent(WorldObject startingObject) => throw new NotImplementedException();

    public void CollectionFinished(bool ok) => throw new NotImplementedException();

    public void CollectItem(int index, Combatant combatant) => throw new NotImplementedException();

    public void TakeAll() => throw new NotImplementedException();

    public void AddItem(IShortcut shortcut) => throw new NotImplementedException();

    public bool HasItems() => throw new NotImplementedException();

    public virtual List<IShortcut> ItemList => throw new NotImplementedException();

    public void SetDropInfo(DropInfo dropInfo) => throw new NotImplementedException();

    public void EventEnded() => throw new NotImplementedException();

    public void DontDestroy() => throw new NotImplementedException();

    public void OnSceneLoaded() => throw new NotImplementedException();

    public WorldObject? StarterObject => throw new NotImplementedException();
}
