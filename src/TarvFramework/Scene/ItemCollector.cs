using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// What a collector contains: a single item, a random one, or a box of items. Stored data contains this
/// enum's numeric values, so they must not change.
/// </summary>
public enum CollectionType { Single = 0, Random = 1, Box = 2 }

/// <summary>Items that the player can collect in the scene.</summary>
[SceneIcon("ItemCollector.psd")]
public partial class ItemCollector : BaseInteraction, IEventStarter
{
    /// <summary>What the player can collect: the first item in the list, a random one, or a box with all of them.</summary>
    public CollectionType collectionType;

    /// <summary>
    /// The name under which the game remembers the content of the box. Boxes with the same name share their
    /// content. A box without a name has its own content.
    /// </summary>
    public string boxID = "";

    /// <summary>Whether the player's controls are blocked while collecting.</summary>
    public bool blockControl = true;

    /// <summary>
    /// Whether the whole object is destroyed when its item has been collected. Otherwise only this component is. For boxes,
    /// <see cref="destroyEmptyBox"/> decides instead.
    /// </summary>
    public bool destroyObject = true;

    /// <summary>
    /// Whether the items belong to a faction. The faction's sympathy for the player's faction changes when the player takes them.
    /// </summary>
    public bool useFaction;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;

    /// <summary>The event that runs before the items are collected.</summary>
    public TarvGameEvent? startGameEvent;

    /// <summary>Whether the start event runs on the object that shows the item, instead of on the collector.</summary>
    public bool startEventUsePrefab = true;
    public TarvGameEvent? endGameEvent;

    /// <summary>Whether the end event runs on the object that shows the item, instead of on the collector.</summary>
    public bool endEventUsePrefab = true;

    /// <summary>
    /// Whether <see cref="cancelEndGameEvent"/> runs instead of <see cref="endGameEvent"/> if the player doesn't take the item. An item box
    /// always runs <see cref="endGameEvent"/>, even if nothing was taken from it.
    /// </summary>
    public bool useCancelEndGameEvent;
    public TarvGameEvent? cancelEndGameEvent;

    /// <summary>Whether the collector is moved down to the ground, if the ground is within <see cref="distance"/>.</summary>
    public bool onGround = true;

    /// <summary>
    /// The maximum distance to the ground below the collector, in units. If the ground is farther down, the collector
    /// isn't moved. Used only if <see cref="onGround"/> is true.
    /// </summary>
    public float distance = 100;

    /// <summary>The layers that count as ground; used only if <see cref="onGround"/> is true.</summary>
    public Layers layerMask = Layers.All;

    /// <summary>
    /// Whether a collector that is empty by chance counts as collected. Otherwise chance decides again at the next visit to the scene.
    /// </summary>
    public bool setVariablesOnChance;
    public bool destroyEmptyBox;

    /// <summary>Whether the player has to confirm collecting a single item. Boxes have their own dialogue.</summary>
    public bool showDialogue = true;
    public bool showNotification = true;
    public bool showConsole = true;

    /// <summary>Whether a box is filled from the loot table <see cref="lootID"/>, instead of with <see cref="item"/>.</summary>
    public bool useLoot;

    /// <summary>Whether the player gets everything in a box immediately, without a dialogue.</summary>
    public bool autoTakeAll;
    [TarvEditorInfo(TarvDataType.Loot)] public int lootID;

    /// <summary>
    /// The items that can be collected, each with its own chance. If <see cref="collectionType"/>
    /// is "Single", only the first entry is used.
    /// </summary>
    [TarvEditorArray] public ItemGain[] item = [new()];

    /// <summary>Whether the item is visible in the scene, as an object made from its template. Items in a box are never visible.</summary>
    public bool spawnPrefab = true;

    /// <summary>Whether the object that shows the item becomes a child of the collector, and moves with it.</summary>
    public bool doMount;
    public MountSettings mount = new();

    /// <summary>Whether the scene shows the item only if the collector's conditions are met.</summary>
    public bool spawnUseConditions;

    /// <summary>
    /// Whether the conditions for showing the item are checked again and again until they are met. Otherwise they are checked only once.
    /// </summary>
    public bool repeatCheckSpawn;

    /// <summary>Seconds between two checks of the conditions; used only if <see cref="repeatCheckSpawn"/> is true.</summary>
    public float repeatCheckTime;

    private List<IShortcut> itemList = [];
    private WorldObject? prefabInstance;
    private DropInfo? dropInfo;
    private Held? block;
    private string? ownBoxID;

    /// <summary>The objects to notify when the player has finished collecting.</summary>
    private readonly List<IEventStarter> starters = [];

    /// <summary>Whether the event that is running is the start event, instead of the end event.</summary>
    private bool startEventRunning;

    /// <summary>
    /// Whether the player has agreed to take the item, or has closed the box. Remembered during the end event, since the item is
    /// taken only after it.
    /// </summary>
    private bool collectionFinishedOk;

    public override InteractionType Type => IsBox ? InteractionType.ItemBox : InteractionType.Item;

    /// <summary>
    /// The items that are left. This is the list itself, not a copy, so that the dialogue of a box can remove items from it.
    /// </summary>
    public virtual List<IShortcut> ItemList => itemList;

    /// <summary>The object on which the start event or the end event runs.</summary>
    public WorldObject? StarterObject =>
        !IsBox && prefabInstance.IsAlive() && (startEventRunning ? startEventUsePrefab : endEventUsePrefab) ? prefabInstance : WorldObject;

    private bool IsBox => collectionType == CollectionType.Box;

    private static Combatant? Leader => Tarv.Game.ActiveGroup.Leader;

    private static ItemBoxChoice BoxSettings => Tarv.InventorySettings.itemBoxCollection;

    public override bool CanInteract(EventStartType type, WorldObject? startingObject) => base.CanInteract(type, startingObject)
        && !(IsBox ? BoxSettings.autoClose && IsEmpty : IsCollected);

    public override void StartEvent(WorldObject? startingObject) => Begin(null);

    /// <param name="starter">The object to notify when the collection is over. It is notified even if the
    /// collection had already begun before this call.</param>
    public void StartEvent(IEventStarter? starter) => Begin(starter);

    private void Begin(IEventStarter? starter)
    {
        StopAutoDestroy();
        if (starter != null)
            starters.Add(starter);
        if (EventStarted)
            return;
        EventStarted = true;
        startEventRunning = startGameEvent.IsAlive();
        if (startEventRunning)
            RunEvent(startGameEvent);
        else
            Tarv.StartRoutine(Collect());
    }

    private void RunEvent(TarvGameEvent? asset) =>
        Tarv.Core.RootObject.Alive()?.Add<GameEventTicker>().StartEvent(asset, this, Tarv.Game.GetPlayer(), null, inPause: false);

    public void EventEnded()
    {
        if (!startEventRunning)
            Tarv.StartRoutine(Finish(collectionFinishedOk));
        else
        {
            startEventRunning = false;
            Tarv.StartRoutine(Collect());
        }
    }

    private IEnumerator<Wait> Collect()
    {
        block ??= new(static on =>
        {
            Tarv.Control.SetBlockControl(on ? 1 : -1);
            Tarv.Control.SetBlockControlMaps(on ? 1 : -1);
        }, this);
        block.Set(blockControl);
        // All boxes share one dialogue, and all other collectors share another. Each can show only one collector at a time.
        while (!IsGone && IsDialogueBusy)
            yield return Wait.Frame;
        if (IsGone)
            yield break;
        if (!IsBox)
        {
            // Something else may have emptied the collector in the meantime.
            if (itemList.Count > 0 && showDialogue)
                Tarv.InventorySettings.itemCollection.Show(this, itemList[0]);
            else
                CollectionFinished(itemList.Count > 0 && CanTake(itemList[0]));
            yield break;
        }
        yield return Wait.Seconds(BoxSettings.PlayGesture(Leader));
        // Another box may have been opened during the animation.
        while (!IsGone && IsDialogueBusy)
            yield return Wait.Frame;
        if (IsGone)
            yield break;
        if (AreBoxesRemembered)
            AskForContent();
        // Without anybody in the group, nothing is taken, and the box closes again at once.
        if (autoTakeAll || Leader == null)
        {
            TakeAll();
            CollectionFinished(ok: true);
        }
        else
            BoxSettings.Show(this);
    }

    /// <summary>
    /// Whether the collector was destroyed, or its game is over or has ended. The next game must get neither its items nor its dialogue.
    /// </summary>
    private bool IsGone => !this.IsAlive() || !IsSameGame || !EventStarted;

    private bool IsDialogueBusy => IsBox ? BoxSettings.IsBusy : Tarv.InventorySettings.itemCollection.IsBusy;

    /// <param name="ok">False if a single item stays where it is. True if the player takes it, or has closed an item box.</param>
    public virtual void CollectionFinished(bool ok)
    {
        (startEventRunning, collectionFinishedOk) = (false, ok);
        var last = useCancelEndGameEvent && !ok ? cancelEndGameEvent : endGameEvent;
        if (last.IsAlive())
            RunEvent(last);
        else
            Tarv.StartRoutine(Finish(ok));
    }

    private IEnumerator<Wait> Finish(bool ok)
    {
        if (IsBox)
            CloseBox();
        else if (ok)
        {
            yield return Wait.Seconds(Tarv.InventorySettings.itemCollection.PlayGesture(Leader));
            if (!IsGone)
                TakeItem();
        }
        else if (autoDestroy)
            CheckAutoDestroy();
        if (!this.IsAlive())
            yield break;
        block?.GiveBack();
        EventStarted = false;
        TellStarters();
    }

    /// <summary>
    /// Notifies everybody who waits for the end of the collection. Clears the list first, since one of
    /// them may start the next collection immediately.
    /// </summary>
    private void TellStarters()
    {
        var told = starters.ToArray();
        starters.Clear();
        foreach (var starter in told)
            starter.Alive()?.EventEnded();
    }

    /// <summary>
    /// Called when the collector is destroyed. Closes its dialogue, since the player's answer would have no effect any more.
    /// </summary>
    protected override void WhenDestroyed()
    {
        if (!Tarv.Initialized)
            return;
        LeaveDialogues();
        DestroySpawnedPrefab();
        TellStarters();
    }

    private void LeaveDialogues()
    {
        BoxSettings.Leave(this);
        Tarv.InventorySettings.itemCollection.Leave(this);
    }

    protected override void EndWithGame()
    {
        starters.Clear();
        LeaveDialogues();
        block?.GiveBack();
        EventStarted = false;
    }

    private void CloseBox()
    {
        SetVariables();
        if (destroyEmptyBox && itemList.Count == 0)
            HaldenWrapper.Destroy(WorldObject);
        else if (autoDestroy)
            CheckAutoDestroy();
    }

    private void TakeItem()
    {
        if (Leader == null || itemList.Count == 0 || !CanTake(itemList[0]))
            return;
        NoteCollected();
        CollectItem(0, Leader);
        if (dropInfo != null)
            Tarv.Game.Scene.Collected(dropInfo);
        DestroySpawnedPrefab();
        Vanish();
    }

    private static bool CanTake(IShortcut entry) => Leader?.Inventory.CanCollect(entry) == true;

    /// <summary>Moves an item into the combatant's inventory. If there is no room, it stays in the collector.</summary>
    public void CollectItem(int index, Combatant combatant)
    {
        if (index < 0 || index >= itemList.Count || !combatant.Inventory.CanCollect(itemList[index]))
            return;
        var entry = itemList[index];
        TellFaction(entry, combatant);
        itemList.RemoveAt(index);
        combatant.Inventory.Add(entry, showNotification, showConsole, markNewContent: true);
    }

    /// <summary>
    /// Called when a combatant takes an item or money. If the items belong to a faction, this changes that faction's sympathy for
    /// the combatant's faction.
    /// </summary>
    internal void TellFaction(IShortcut taken, Combatant by)
    {
        if (useFaction)
            ShortcutHelper.TakeFromFaction(taken, factionID, by.Group.FactionID);
    }

    public void TakeAll()
    {
        if (Leader is not { } leader)
            return;
        for (var i = 0; i < itemList.Count;)
            if (CanTake(itemList[i]))
                CollectItem(i, leader);
            else
                i++;
    }
}
