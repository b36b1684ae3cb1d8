using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Stored as numbers, so existing values must not change.</summary>
public enum CollectionType { Single = 0, Random = 1, Box = 2 }

/// <summary>Items to take up from the scene.</summary>
[SceneIcon("ItemCollector.psd")]
public partial class ItemCollector : BaseInteraction, IEventStarter
{
    /// <summary>Whether it gives the first of the things below, one drawn by lot, or is a box with all of them.</summary>
    public CollectionType collectionType;

    /// <summary>The name under which the game remembers what is left in the box; empty means one of its own.</summary>
    public string boxID = "";

    /// <summary>The player can't act while he collects.</summary>
    public bool blockControl = true;

    /// <summary>When everything is taken the whole object is destroyed; otherwise only this component.</summary>
    public bool destroyObject = true;

    /// <summary>It belongs to a faction, which thinks less or more of who takes it.</summary>
    public bool useFaction;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;

    /// <summary>The event that runs before something is taken.</summary>
    public TarvGameEvent? startGameEvent;

    /// <summary>The event's own object is the one that shows the item, not the collector.</summary>
    public bool startEventUsePrefab = true;
    public TarvGameEvent? endGameEvent;

    /// <summary>The event's own object is the one that shows the item, not the collector.</summary>
    public bool endEventUsePrefab = true;

    /// <summary>When nothing was taken another event runs at the end.</summary>
    public bool useCancelEndGameEvent;
    public TarvGameEvent? cancelEndGameEvent;

    /// <summary>It comes down to the ground, as far as <see cref="distance"/>.</summary>
    public bool onGround = true;

    /// <summary>How far below it the ground can be, in units; farther down it stays where it is. Only with <see cref="onGround"/>.</summary>
    public float distance = 100;

    /// <summary>The layers that count as ground.</summary>
    public Layers layerMask = Layers.All;

    /// <summary>Also when the chances give nothing, it counts as collected.</summary>
    public bool setVariablesOnChance;
    public bool destroyEmptyBox;

    /// <summary>The player is asked before he takes a single thing. Boxes have a dialogue of their own.</summary>
    public bool showDialogue = true;
    public bool showNotification = true;
    public bool showConsole = true;

    /// <summary>A box is filled from a loot table.</summary>
    public bool useLoot;

    /// <summary>A box gives all that it holds at once, without a dialogue.</summary>
    public bool autoTakeAll;
    [TarvEditorInfo(TarvDataType.Loot)] public int lootID;

    /// <summary>The things that can be taken, each with a chance of its own.</summary>
    [TarvEditorArray] public ItemGain[] item = [new()];

    /// <summary>The scene shows the thing itself, by its own template.</summary>
    public bool spawnPrefab = true;

    /// <summary>The object that shows the thing becomes a child of this one, and moves along.</summary>
    public bool doMount;
    public MountSettings mount = new();

    /// <summary>The thing is shown only while the conditions hold.</summary>
    public bool spawnUseConditions;

    /// <summary>As long as they don't hold, the conditions are asked again and again; otherwise once.</summary>
    public bool repeatCheckSpawn;

    /// <summary>Seconds until the conditions are asked again; only with <see cref="repeatCheckSpawn"/>.</summary>
    public float repeatCheckTime;

    private List<IShortcut> itemList = [];
    private WorldObject? prefabInstance;
    private DropInfo? dropInfo;
    private Held? block;
    private string? ownBoxID;

    /// <summary>Who waits for the end of the collection.</summary>
    private readonly List<IEventStarter> starters = [];

    /// <summary>The event that runs is the one before the collection.</summary>
    private bool startEventRunning;

    /// <summary>What becomes of the collection once its last event has ended.</summary>
    private bool collectionFinishedOk;

    public override InteractionType Type => IsBox ? InteractionType.ItemBox : InteractionType.Item;

    /// <summary>What is in it now; the dialogue of a box shortens the list itself.</summary>
    public virtual List<IShortcut> ItemList => itemList;

    /// <summary>What its events are about.</summary>
    public WorldObject? StarterObject =>
        !IsBox && prefabInstance.IsAlive() && (startEventRunning ? startEventUsePrefab : endEventUsePrefab) ? prefabInstance : WorldObject;

    private bool IsBox => collectionType == CollectionType.Box;

    private static Combatant? Leader => Tarv.Game.ActiveGroup.Leader;

    private static ItemBoxChoice BoxSettings => Tarv.InventorySettings.itemBoxCollection;

    public override bool CanInteract(EventStartType type, WorldObject? startingObject) => base.CanInteract(type, startingObject)
        && !(IsBox ? BoxSettings.autoClose && Content.Count == 0 : IsCollected);

    /// <summary>Events may have filled the box, or given it the contents of another one.</summary>
    private List<IShortcut> Content => Tarv.Game.Scene.GetItemBox(BoxID, out var remembered) ? remembered : itemList;

    public override void StartEvent(WorldObject? startingObject) => Begin(null);

    /// <param name="starter">Told when all is over; also when somebody else's collection is under way.</param>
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
        // One dialogue serves all, and would forget whom it shows.
        while (!IsGone && IsDialogueBusy)
            yield return Wait.Frame;
        if (IsGone)
            yield break;
        if (!IsBox)
        {
            // Somebody may have emptied it from outside.
            if (itemList.Count > 0 && showDialogue)
                Tarv.InventorySettings.itemCollection.Show(this, itemList[0]);
            else
                CollectionFinished(itemList.Count > 0 && CanTake(itemList[0]));
            yield break;
        }
        yield return Wait.Seconds(BoxSettings.Gesture.Play(Leader));
        // Another box may have opened during the gesture.
        while (!IsGone && IsDialogueBusy)
            yield return Wait.Frame;
        if (IsGone)
            yield break;
        itemList = Content;
        if (autoTakeAll)
        {
            TakeAll();
            CollectionFinished(ok: true);
        }
        else
            BoxSettings.Show(this);
    }

    /// <summary>With its object, or with its game, whose finds the next one doesn't get.</summary>
    private bool IsGone => !this.IsAlive() || !IsSameGame;

    private bool IsDialogueBusy => IsBox ? BoxSettings.IsBusy : Tarv.InventorySettings.itemCollection.IsBusy;

    /// <param name="ok">The item was taken, or the box closed.</param>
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
            yield return Wait.Seconds(Tarv.InventorySettings.itemCollection.Gesture.Play(Leader));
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

    /// <summary>Whoever is told can start it anew.</summary>
    private void TellStarters()
    {
        var told = starters.ToArray();
        starters.Clear();
        foreach (var starter in told)
            starter.Alive()?.EventEnded();
    }

    /// <summary>Perhaps in the middle of its dialogue, which nobody could answer any more.</summary>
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
        Tarv.Game.Scene.SetItemBox(BoxID, itemList);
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

    /// <summary>What has no room stays where it is.</summary>
    public void CollectItem(int index, Combatant combatant)
    {
        if (index < 0 || index >= itemList.Count || !combatant.Inventory.CanCollect(itemList[index]))
            return;
        var entry = itemList[index];
        TellFaction(entry, combatant);
        itemList.RemoveAt(index);
        combatant.Inventory.Add(entry, showNotification, showConsole, markNewContent: true);
    }

    /// <summary>Whose things they were thinks its part.</summary>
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

/// <summary>The sound and the movement with which somebody takes something up or opens a box.</summary>
internal readonly record struct CollectingGesture(
    bool PlaysSound, bool UsesSoundType, int SoundTypeID, SoundClip? Clip, float Volume, bool UsesAnimation, int AnimationTypeID)
{
    /// <summary>Answers how many seconds to wait for it.</summary>
    public float Play(Combatant? leader)
    {
        if (leader == null)
            return 0;
        var clip = UsesSoundType ? leader.Animations.GetAudioClip(SoundTypeID) : Clip;
        if (PlaysSound && clip.IsAlive())
            leader.GetAudioSource().Alive()?.PlayOneShot(clip, Volume * Tarv.Game.SoundVolume);
        return UsesAnimation ? leader.Animations.Play(AnimationTypeID).length : 0;
    }
}
