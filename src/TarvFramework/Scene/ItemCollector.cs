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

    /// <summary>Under which the game remembers what is left in the box.</summary>
    public string boxID = "";
    public bool blockControl = true;

    /// <summary>When all is done: the object, or only this component.</summary>
    public bool destroyObject = true;

    /// <summary>Taking it changes how that faction thinks of the taker's.</summary>
    public bool useFaction;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;
    public TarvGameEvent? startGameEvent;

    /// <summary>The event sees the shown item instead of the collector.</summary>
    public bool startEventUsePrefab = true;
    public TarvGameEvent? endGameEvent;

    /// <summary>The event sees the shown item instead of the collector.</summary>
    public bool endEventUsePrefab = true;

    /// <summary>Another event ends it when nothing was taken.</summary>
    public bool useCancelEndGameEvent;
    public TarvGameEvent? cancelEndGameEvent;

    /// <summary>Move down to the ground, as far as <see cref="distance"/>.</summary>
    public bool onGround = true;
    public float distance = 100;
    public Layers layerMask = Layers.All;

    /// <summary>When the chances leave nothing it still counts as collected.</summary>
    public bool setVariablesOnChance;
    public bool destroyEmptyBox;
    public bool showDialogue = true;
    public bool showNotification = true;
    public bool showConsole = true;

    /// <summary>Fill a box from a loot table.</summary>
    public bool useLoot;

    /// <summary>A box gives all at once, without a dialogue.</summary>
    public bool autoTakeAll;
    [TarvEditorInfo(TarvDataType.Loot)] public int lootID;
    [TarvEditorArray] public ItemGain[] item = [new()];

    /// <summary>Show the item itself.</summary>
    public bool spawnPrefab = true;

    /// <summary>The shown item becomes a child of this object.</summary>
    public bool doMount;
    public MountSettings mount = new();

    /// <summary>Show it only while the conditions hold.</summary>
    public bool spawnUseConditions;
    public bool repeatCheckSpawn;

    /// <summary>Seconds.</summary>
    public float repeatCheckTime;

    public override InteractionType Type => collectionType == CollectionType.Box ? InteractionType.ItemBox : InteractionType.Item;

    /// <summary>What is in it now; the dialogue of a box shortens the list itself.</summary>
    public virtual List<IShortcut> ItemList { get; private set; } = [];

    /// <summary>What was dropped here; none for a collector of the scene's own.</summary>
    internal DropInfo? Dropped { get; private set; }

    public WorldObject? StarterObject => throw new NotImplementedException();

    public override void StartEvent(WorldObject? startingObject) => throw new NotImplementedException();

    /// <param name="starter">Told when all is over.</param>
    public void StartEvent(IEventStarter? starter) => throw new NotImplementedException();

    public override bool CanInteract(EventStartType type, WorldObject? startingObject) => throw new NotImplementedException();

    /// <param name="ok">The item was taken, or the box closed.</param>
    public virtual void CollectionFinished(bool ok) => throw new NotImplementedException();

    public void CollectItem(int index, Combatant combatant) => throw new NotImplementedException();

    public void TakeAll() => throw new NotImplementedException();

    public virtual void AddItem(IShortcut shortcut) => throw new NotImplementedException();

    public bool HasItems() => throw new NotImplementedException();

    /// <summary>It stands for something that was dropped.</summary>
    public void SetDropInfo(DropInfo dropInfo)
    {
        Dropped = dropInfo;
        ItemList = dropInfo.Item is { } item ? [item] : [];
        (useSceneID, collectionType) = (false, CollectionType.Single);
        var settings = Tarv.InventorySettings;
        (startType, onGround, layerMask) = (settings.dropStartType, settings.dropOnGround, settings.dropMask);
    }

    public void DestroySpawnedPrefab() => throw new NotImplementedException();

    public void EventEnded() => throw new NotImplementedException();
}
