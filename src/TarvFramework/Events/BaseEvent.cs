using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework.Events.Steps;

namespace TarvFramework;

/// <summary>
/// A graph of steps that runs one after another. Its starter ticks it while it is <see cref="Executing"/> and hears when
/// it has ended.
/// </summary>
public abstract class BaseEvent : BaseNode, IEventStarter, IVariableOwner
{
    /// <summary>The step with which the event begins, by its place in <see cref="step"/>; −1 means none.</summary>
    public int startIndex = -1;

    /// <summary>The event's steps. They lead to each other by their places here; −1, or a place that doesn't exist, ends the event.</summary>
    public BaseEventStep[] step = [];

    /// <summary>What the data calls the steps that have no class in this program, by their places; none when there are no such steps.</summary>
    private string[]? strangers;

    private VariableHandler? variables;
    private SelectedDataHandler? selectedData;
    private readonly List<EventTimer> continueSteps = [];

    /// <summary>
    /// Where the run has come to by passing a step by. It is kept to the end, so a loop can pass the same inactive step only
    /// once.
    /// </summary>
    private readonly HashSet<int> skipTargets = [];
    private bool endAfterContinue;
    private bool isStopped;

    /// <summary>This run is being broken off.</summary>
    private bool isBroken;

    private int currentStep;

    /// <summary>Steps that have run since the event last waited.</summary>
    private int stepCounter;

    /// <summary>The current step runs in the next frame, since too many have run in this one.</summary>
    private bool deferred;

    private EventWait? wait;
    private BaseEvent? calledEvent;

    /// <summary>The first steps run within the start.</summary>
    private bool isStarting;

    /// <summary>Within whose start this one starts.</summary>
    private BaseEvent? outer;

    /// <summary>Starts within starts since one of these events last waited.</summary>
    private int callDepth;

    private const int MostCalls = 100;

    private bool gameOver;
    private bool exitGame;
    private int playerBlocks;
    private int cameraBlocks;
    private readonly StepBlocks stepBlocks = new();
    private Transform? camera;
    private readonly List<GUIBox> guiBox = [];

    public override bool IsRemovable() => false;

    public override string GetNodeName() => "Event Settings";

    public override string GetNodeDetails() => "";

    public override string GetNextName(int index) => "Start";

    public override int GetNextCount() => 1;

    public override int GetNext(int index) => startIndex;

    public override void SetNext(int index, int next) => startIndex = next;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        strangers = Array.IndexOf(step, null) < 0 ? null
            : Array.ConvertAll(data.GetFileArray(nameof(step)) ?? [], static stored => stored?.Get(DataSerializer.TYPE, "") ?? "");
    }

    public bool Executing { get; protected set; }

    /// <summary>Only steps that take back what they raised still run.</summary>
    public bool Stopping => isStopped || isBroken;

    public IEventStarter? Starter { get; protected set; }

    /// <param name="startingObject">A scene object, a combatant, or an array or list of these.</param>
    public abstract void StartEvent(IEventStarter? starter, object? startingObject);

    /// <summary>Every start begins with this: false when the event can't start, which the starter hears at once.</summary>
    protected bool Begin(IEventStarter? starter)
    {
        if (step.Length == 0 || Executing || IsInCircle())
        {
            starter.Alive()?.EventEnded();
            return false;
        }
        Starter = starter;
        foreach (var slot in Prefabs)
            slot.Clear();
        return true;
    }

    /// <summary>
    /// Events that lead to each other without a wait, as by a call or by a quest that begins again, would end the game with a
    /// full stack. All of them are broken off, since each could have further steps that lead into the circle.
    /// </summary>
    private bool IsInCircle()
    {
        outer = Tarv.Core.RunningEvent is { isStarting: true } running && running != this ? running : null;
        // Who goes on after one that has ended adds nothing.
        callDepth = outer == null ? 0 : outer.callDepth + (outer.Executing ? 1 : 0);
        if (callDepth <= MostCalls)
            return false;
        var circle = new List<BaseEvent>();
        for (var one = outer; one != null; one = one.outer)
            circle.Add(one);
        EngineLog.Error($"{circle[^1].Place}: What begins here calls itself without end, by the event \"{Lender.Alive()?.Name}\".");
        for (var i = circle.Count - 1; i >= 0; i--)
            circle[i].BreakOff();
        return true;
    }

    /// <summary>What every start ends with.</summary>
    protected void StartEvent()
    {
        Executing = true;
        currentStep = startIndex;
        gameOver = exitGame = false;
        playerBlocks = cameraBlocks = 0;
        skipTargets.Clear();
        // What an earlier run left blocked is meant to stay so.
        stepBlocks.Forget();
        RememberCamera();
        isStarting = true;
        ExecuteNextStep();
        isStarting = false;
        outer = null;
    }

    private void RememberCamera()
    {
        if (GetCamera() is not { } camera)
            return;
        (InitialCamParent, InitialCamPosition, InitialCamRotation) = (camera.Parent, camera.Position, camera.Rotation);
        InitialFieldOfView = camera.WorldObject.Get<Camera>().Alive()?.FieldOfView ?? InitialFieldOfView;
    }

    public abstract void EndEvent();

    /// <summary>Every end begins with this: false while something is still to be continued. The end then comes again.</summary>
    protected bool Finish()
    {
        if (isBroken)
            continueSteps.Clear();
        endAfterContinue = continueSteps.Count > 0;
        if (endAfterContinue)
            return false;
        Executing = deferred = false;
        wait = null;
        calledEvent = null;
        if (isBroken)
            stepBlocks.GiveBack();
        isBroken = false;
        return true;
    }

    /// <summary>All that steps have spawned from the event's slots.</summary>
    protected void DestroyPrefabs()
    {
        foreach (var slot in Prefabs)
            slot.DestroyPrefab(-1, 0);
    }

    /// <summary>The starter may start this event again at once.</summary>
    protected void TellStarter()
    {
        var starter = Starter;
        Starter = null;
        // A caller that is broken off later must give these back as well.
        if (starter is BaseEvent caller)
            stepBlocks.HandOver(caller.stepBlocks);
        starter.Alive()?.EventEnded();
        // Started again by whoever heard of the end, it still needs its steps.
        if (!Lender.IsAlive() || Executing)
            return;
        Lender.TakeBack(step);
        (Lender, step) = (null, []);
    }

    /// <summary>Gets the steps back when this event has ended; none for events that keep theirs.</summary>
    internal TarvEventAsset? Lender { private get; set; }

    /// <summary>What every end of a kind that can end the game ends with.</summary>
    /// <param name="teleport">−1 means none.</param>
    protected void TellStarterAndLeave(int teleport = -1)
    {
        // Whoever hears of the end may start the event again.
        var (ends, exits) = (gameOver, exitGame);
        // The starter is told all the same, but an event that waited for this one must not go on, and save a lost game.
        if (ends || exits)
            Tarv.EndEvents();
        TellStarter();
        if (ends)
            Tarv.Game.GameOver();
        else if (exits)
            Tarv.Game.LoadMainMenuScene();
        else if (teleport >= 0)
            Tarv.Teleports.Get(teleport).Use();
    }

    public virtual void StopEvent() => isStopped = true;

    /// <summary>
    /// Ends this run at once, since a step has failed or the event's object is gone: its boxes close, whatever is awaited is
    /// passed by, and all that it has raised is given back.
    /// </summary>
    public void BreakOff()
    {
        if (!Executing || isBroken)
            return;
        isBroken = true;
        // Nobody knows in what state its steps are.
        Lender = null;
        calledEvent?.BreakOff();
        CloseAllGUIBoxes();
        // The steps that take something back still run; the count ends a circle of them.
        for (var round = 0; Executing && round <= step.Length; round++)
        {
            // After a wait the next step is known already; else somebody would have told the event to go on.
            var next = wait != null || deferred ? currentStep : Slot(step, currentStep)?.GetNext(0) ?? -1;
            wait = null;
            StepFinished(next);
        }
        if (Executing)
            EndEvent();
    }

    internal void Fail(Exception error)
    {
        EngineLog.Error($"{Place}: {error}");
        BreakOff();
    }

    /// <summary>Where the event stands, for the log: "Chest, step 4, Check Chance: 50".</summary>
    internal string Place => $"{(StarterObject.IsAlive() ? StarterObject : GetType().Name)}, step {currentStep}, {Slot(step, currentStep)}";

    /// <summary>Runs the current step, or passes it by.</summary>
    public virtual void ExecuteNextStep()
    {
        if (!Executing)
            return;
        deferred = false;
        if (Slot(step, currentStep) is not { } current)
        {
            if (strangers != null && Slot(strangers, currentStep) is { } name)
                EngineLog.Error($"{Place}{name}: the event ends here, since this program has no such class in the namespace TarvFramework.Events.Steps.");
            EndEvent();
            return;
        }
        BeforeStep();
        if (!current.IsEnabled || Stopping && !current.ExecuteOnStop)
        {
            SkipStep(current.GetNext(0));
            return;
        }
        var caller = Tarv.Core.RunningEvent;
        Tarv.Core.RunningEvent = this;
        try
        {
            current.Execute(this);
        }
        catch (Exception error)
        {
            Fail(error);
        }
        finally
        {
            Tarv.Core.RunningEvent = caller;
        }
    }

    /// <summary>The last moment to stop the event before its next step.</summary>
    protected virtual void BeforeStep() { }

    /// <summary>A way that comes to the same place twice by skipping alone would never end.</summary>
    private void SkipStep(int target)
    {
        if (skipTargets.Add(target))
            StepFinished(target);
        else
            EndEvent();
    }

    /// <summary>Every frame, in the game's own time.</summary>
    public virtual void Tick(float delta)
    {
        // While a called event runs, this one waits for nothing else.
        if (calledEvent != null)
            calledEvent.Tick(delta);
        else if (deferred)
            ExecuteNextStep();
        else if (wait != null && IsOver(wait, delta))
        {
            wait = null;
            StepFinished(currentStep);
        }

        // What is continued may ask to be continued again.
        for (var i = 0; i < continueSteps.Count;)
        {
            var current = continueSteps[i];
            if (current.Tick(delta, this))
                continueSteps.Remove(current);
            else
                i++;
        }
        if (endAfterContinue && continueSteps.Count == 0)
        {
            endAfterContinue = false;
            EndEvent();
        }
    }

    private bool IsOver(EventWait wait, float delta)
    {
        try
        {
            return wait.Tick(delta, this, ref currentStep);
        }
        catch (Exception error)
        {
            Fail(error);
            return false;
        }
    }

    // How a step hands on

    /// <summary>Runs the next step at once, unless so many have run in this frame that it must wait for the next one.</summary>
    public void StepFinished(int next)
    {
        currentStep = next;
        // Each step calls the next one: an endless circle would end the game with a full stack.
        if (stepCounter > Tarv.GameControls.interaction.maxSteps)
        {
            stepCounter = 0;
            deferred = true;
            return;
        }
        stepCounter++;
        ExecuteNextStep();
    }

    /// <summary>Waits, then goes on.</summary>
    public void StartTime(float seconds, int next) => Wait(new(seconds), next);

    /// <summary>Waits if it is asked to and there is something to wait for, then goes on.</summary>
    public void Pause(bool waits, float seconds, int next)
    {
        if (waits && seconds > 0)
            StartTime(seconds, next);
        else
            StepFinished(next);
    }

    /// <param name="id">The input keys; none means any key.</param>
    /// <param name="seconds">−1 waits for ever.</param>
    /// <param name="next">Where each key leads.</param>
    /// <param name="nextFail">Where to go on when the time is up.</param>
    public void WaitForButton(int[] id, float seconds, int[] next, int nextFail) =>
        Wait(new(seconds, keys: id, keyNext: next), nextFail);

    /// <param name="seconds">−1 waits for ever.</param>
    public void WaitForStep(IStepUpdate waitStep, float seconds, int nextFail) => Wait(new(seconds, waitStep), nextFail);

    private void Wait(EventWait wait, int next)
    {
        this.wait = wait;
        stepCounter = 0;
        currentStep = next;
    }

    /// <summary>Calls the step's <see cref="BaseEventStep.Continue"/> later. The event doesn't end before that.</summary>
    public void StartContinue(float seconds, BaseEventStep step) => StartContinue(seconds, step.Continue);

    public void StartContinue(float seconds, Action<BaseEvent> action) => continueSteps.Add(new(seconds, action));

    /// <summary>Says where to go on once somebody calls <see cref="EventEnded"/>.</summary>
    public virtual void SetNextStep(int next) => currentStep = next;

    // The event goes on at next when the called one has ended

    public void CallMoveEvent(TarvMoveEvent? eventAsset, List<WorldObject> movingObject, int next,
        bool shareVariables, bool shareSelectedData, bool shareFoundObjects) =>
        Call(new MoveEvent(movingObject), eventAsset, null, next, shareVariables, shareSelectedData, shareFoundObjects);

    public void CallGlobalEvent(TarvGameEvent? eventAsset, int next,
        bool shareVariables, bool shareSelectedData, bool shareFoundObjects) =>
        Call(new GameEvent(), eventAsset, StarterObject, next, shareVariables, shareSelectedData, shareFoundObjects);

    public void CallBattleEvent(TarvBattleEvent? eventAsset, int next,
        bool shareVariables, bool shareSelectedData, bool shareFoundObjects) =>
        Call(new BattleEvent(), eventAsset, StarterObject, next, shareVariables, shareSelectedData, shareFoundObjects);

    private void Call(BaseEvent called, TarvEventAsset? asset, object? startingObject, int next,
        bool shareVariables, bool shareSelectedData, bool shareFoundObjects)
    {
        currentStep = next;
        if (!asset.IsAlive())
        {
            StepFinished(next);
            return;
        }
        // The place to go on is set already: the called event may end within its start.
        asset.Lend(called);
        if (shareVariables)
            called.Variables = Variables;
        if (shareSelectedData)
            called.SelectedData = SelectedData;
        if (shareFoundObjects)
            called.FoundObjects = FoundObjects;
        calledEvent = called;
        called.StartEvent(this, startingObject);
    }

    // What steps share

    public VariableHandler Variables { get => variables ??= new(false); set => variables = value; }

    public SelectedDataHandler SelectedData { get => selectedData ??= new(); set => selectedData = value; }

    public Dictionary<string, List<WorldObject>> FoundObjects { get; set; } = [];

    public virtual void ChangeFoundObjects(string key, List<WorldObject> list, ListChangeType changeType) =>
        FoundObjects.Change(key, list, changeType);

    /// <summary>Returns a new list each time.</summary>
    public virtual List<WorldObject> GetFoundObjects(string key) => FoundObjects.Copy(key);

    public int FoundObjectsCount(string key) => FoundObjects.GetValueOrDefault(key)?.Count ?? 0;

    public virtual void AddGUIBox(GUIBox box)
    {
        if (!guiBox.Contains(box))
            guiBox.Add(box);
    }

    public virtual void RemoveGUIBox(GUIBox box) => guiBox.Remove(box);

    /// <summary>Nobody hears of their end.</summary>
    public virtual void CloseAllGUIBoxes()
    {
        foreach (var box in guiBox)
            if (GUIBox.IsActive(box))
            {
                // It keeps the focus from others.
                (box.Content?.ControlInterface as CombatantSelection)?.Withdraw();
                box.Content?.ControlInterface?.Silence();
                box.Content?.ControlInterface = null;
                box.InitOut();
                // One that still waits for its turn never opens.
                Tarv.GUI.Withdraw(box);
            }
        guiBox.Clear();
    }

    /// <summary>Blocks the player's controls once more, or once less with −1.</summary>
    public void DoPlayerBlock(int add)
    {
        playerBlocks += add;
        DoBlock(EventBlock.Player, add);
    }

    public void DoCameraBlock(int add)
    {
        cameraBlocks += add;
        DoBlock(EventBlock.Camera, add);
    }

    /// <summary>A step blocks something once more, or once less with −1.</summary>
    internal void DoBlock(EventBlock blocks, int add) => stepBlocks.Count(blocks, add);

    /// <summary>A step blocks or releases something that is either blocked or not.</summary>
    internal void DoBlock<T>(T thing, bool wasBlocked, bool block, Action<T, bool> set) where T : class =>
        stepBlocks.Switch(thing, wasBlocked, block, set);

    /// <summary>The player, the camera or others must do without something until the event has ended.</summary>
    public virtual bool BlocksControl => stepBlocks.AreRaised || calledEvent is { BlocksControl: true };

    /// <summary>Takes back the blocks that steps have raised and not lowered.</summary>
    protected void ClearBlocks()
    {
        if (playerBlocks > 0)
            DoPlayerBlock(-playerBlocks);
        if (cameraBlocks > 0)
            DoCameraBlock(-cameraBlocks);
    }

    /// <summary>Ends the game when the event ends.</summary>
    public void SetGameOver() => gameOver = true;

    /// <summary>Returns to the main menu when the event ends.</summary>
    public void SetExitGame() => exitGame = true;

    // The camera, and where it was when the event started

    public virtual Transform? GetCamera() => GetCamera(mainCamera: true, cameraTag: false, "");

    /// <summary>The camera found once is kept until it is destroyed.</summary>
    /// <param name="cameraName">The name or tag of the camera when it is not the main one.</param>
    protected Transform? GetCamera(bool mainCamera, bool cameraTag, string cameraName)
    {
        if (camera.IsAlive())
            return camera;
        var found = mainCamera ? Camera.Main : World.Current.FindAll<Camera>().Find(one =>
            (cameraTag ? one.WorldObject.Tag : one.WorldObject.Name) == cameraName);
        return camera = found.Alive()?.Transform;
    }

    /// <summary>What the camera sees with; none when its object only stands for one.</summary>
    [Living] public Camera? Lens => GetCamera().Alive()?.WorldObject.Get<Camera>().Alive();

    /// <summary>Whether steps may move the camera.</summary>
    public virtual bool PerformCamera => true;

    public Transform? InitialCamParent { get; protected set; }

    public Vector3 InitialCamPosition { get; protected set; }

    public Quaternion InitialCamRotation { get; protected set; }

    public float InitialFieldOfView { get; protected set; }

    public void ResetCameraPosition()
    {
        if (!camera.IsAlive())
            return;
        camera.Parent = InitialCamParent.Alive();
        camera.SetPlace(InitialCamPosition, InitialCamRotation);
        camera.WorldObject.Get<Camera>().Alive()?.FieldOfView = InitialFieldOfView;
    }

    // What each kind of event answers; an index that it doesn't have gives nothing

    /// <summary>By default the name of the actor's first combatant.</summary>
    public virtual string GetActorName(int index) => GetActorCombatant(index) is [var first, ..] ? first.GetName() : "";

    /// <summary>By default the first portrait of that type among the actor's combatants.</summary>
    public virtual IPortrait? GetActorPortrait(int index, int typeID)
    {
        foreach (var combatant in GetActorCombatant(index))
            if (combatant.GetPortrait(typeID) is { } portrait)
                return portrait;
        return null;
    }

    public abstract List<WorldObject> GetActorObject(int index);

    public abstract List<Combatant> GetActorCombatant(int index);

    public abstract List<WorldObject> GetWaypoint(int index);

    /// <summary>The kind's slots for templates and clips, which steps name by index.</summary>
    protected abstract EventPrefab[] Prefabs { get; }

    protected abstract EventAudio[] AudioClips { get; }

    /// <param name="rotation">Euler angles.</param>
    public WorldObject? SpawnPrefab(int index, Vector3 position, Vector3 rotation) => Slot(Prefabs, index)?.SpawnPrefab(position, rotation);

    /// <param name="spawnID">−1 means all.</param>
    public void DestroyPrefab(int index, int spawnID, float time) => Slot(Prefabs, index)?.DestroyPrefab(spawnID, time);

    /// <param name="spawnID">−1 means all.</param>
    public List<WorldObject> GetSpawnedPrefab(int index, int spawnID) => Slot(Prefabs, index)?.GetSpawnedPrefab(spawnID) ?? [];

    public SoundClip? GetAudioClip(int index) => Slot(AudioClips, index)?.GetClip();

    private protected static List<WorldObject> ListOf(WorldObject? obj) => obj.IsAlive() ? [obj] : [];

    /// <summary>Of those who are in the scene.</summary>
    private protected static List<WorldObject> GetObjects(List<Combatant> combatants) => GetAll(combatants, static combatant => combatant.SpawnedObject);

    private protected static List<WorldObject> GetSpots(List<Combatant> combatants) => GetAll(combatants, static combatant => combatant.BattleSpot);

    private static List<WorldObject> GetAll(List<Combatant> combatants, Func<Combatant, WorldObject?> get)
    {
        List<WorldObject> found = [];
        foreach (var combatant in combatants)
            if (get(combatant).Alive() is { } obj)
                found.Add(obj);
        return found;
    }

    protected static T? Slot<T>(T[] slots, int index) where T : class => index >= 0 && index < slots.Length ? slots[index] : null;

    /// <summary>Changes the scene and goes on when that is done; without a changer at once.</summary>
    public void ChangeScene(SceneChanger? sceneChanger, int next)
    {
        currentStep = next;
        if (!sceneChanger.IsAlive())
        {
            StepFinished(next);
            return;
        }
        // Whatever holds this event must live through the change, or nobody would go on afterwards.
        DontDestroy();
        sceneChanger.SetStarter(this);
        sceneChanger.StartEvent(StarterObject);
    }

    // An event is the starter of the events, shops and scene changes that it waits for

    public virtual void EventEnded()
    {
        calledEvent = null;
        StepFinished(currentStep);
    }

    public virtual void DontDestroy() => Starter.Alive()?.DontDestroy();

    public virtual void OnSceneLoaded() => Starter.Alive()?.OnSceneLoaded();

    public virtual WorldObject? StarterObject => Starter.Alive()?.StarterObject;
}
