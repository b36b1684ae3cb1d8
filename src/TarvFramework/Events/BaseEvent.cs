using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework.Events.Steps;

namespace TarvFramework;

/// <summary>
/// A graph of steps that run one after another. The object that starts the event has to call <see cref="Tick"/>
/// every frame while <see cref="Executing"/> is true.
/// </summary>
public abstract class BaseEvent : BaseNode, IEventStarter, IVariableOwner
{
    /// <summary>The index of the first step in <see cref="step"/>; −1 for none.</summary>
    public int startIndex = -1;

    /// <summary>
    /// The event's steps. Each step names the next one by its index here. −1, or an index that doesn't exist, ends the event.
    /// </summary>
    public BaseEventStep[] step = [];

    /// <summary>Whether all objects that the event's steps have spawned are destroyed at the end of the event.</summary>
    public bool destroyPrefabs;

    /// <summary>
    /// The templates from which the event's steps can spawn objects. Steps refer to them by index. The interaction that starts a game event
    /// can provide templates for empty entries.
    /// </summary>
    public EventPrefab[] prefab = [];

    /// <summary>
    /// The sounds that the event's steps can play. Steps refer to them by index. The interaction that starts a game event can provide
    /// sounds for empty entries.
    /// </summary>
    public EventAudio[] audioClip = [];

    /// <summary>
    /// The class names of all stored steps, in the same order as <see cref="step"/>; null if this program has all these classes. Error
    /// messages name the missing class.
    /// </summary>
    private string[]? strangers;

    private VariableHandler? variables;
    private SelectedDataHandler? selectedData;
    private readonly List<EventTimer> continueSteps = [];

    /// <summary>
    /// Detects endless loops of skipped steps. Whenever the event skips a step, it adds the index of the next step here. If that index is
    /// already here, the event ends. Cleared whenever a step runs, except while the event is stopping.
    /// </summary>
    private readonly HashSet<int> skipTargets = [];
    private bool endAfterContinue;
    private bool isStopped;

    /// <summary>Whether <see cref="InitialView"/> comes from a camera that the event has found.</summary>
    private bool hasInitialView;

    /// <summary>Whether <see cref="BreakOff"/> is ending this run.</summary>
    private bool isBroken;

    private int currentStep;

    /// <summary>How many steps have run since the event last waited.</summary>
    private int stepCounter;

    /// <summary>Whether the current step waits for the next frame, since too many steps have already run in this frame.</summary>
    private bool deferred;

    private EventWait? wait;
    private BaseEvent? calledEvent;

    /// <summary>
    /// Whether the event is running its steps up to the first that has to wait. The call that starts
    /// the event runs these steps before it returns.
    /// </summary>
    private bool isStarting;

    /// <summary>The event that has started this one, while both are still starting; otherwise null.</summary>
    private BaseEvent? outer;

    /// <summary>
    /// The number of events in the chain that led to this event. Each of them started the next one without waiting in between.
    /// </summary>
    private int callDepth;

    /// <summary>
    /// The maximum <see cref="callDepth"/>. If more events start one another without waiting in between, all of them are stopped.
    /// </summary>
    private const int MostCalls = 100;

    private bool gameOver;
    private bool exitGame;
    private int playerBlocks;
    private int cameraBlocks;
    private readonly StepBlocks stepBlocks = new();

    /// <summary>
    /// Changes that steps have made for a while: the game's speed, stopped time bars and attached objects. The steps that undo them are
    /// skipped if the event is stopped, so the event then undoes them itself. All events of a battle action share this list.
    /// </summary>
    private StepBlocks passingChanges = new();

    private Transform? camera;
    private readonly List<GUIBox> guiBox = [];

    public override bool IsRemovable() => false;

    public override string GetNodeName() => "Event Settings";

    public override string GetNodeDetails() => "";

    public override string GetNextName(int index) => "Start";

    public override int GetNextCount() => 1;

    protected override ref int Exit(int index) => ref startIndex;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        strangers = Array.IndexOf(step, null) < 0 ? null
            : Array.ConvertAll(data.GetFileArray(nameof(step)) ?? [], static stored => stored?.Get(DataSerializer.TYPE, "") ?? "");
    }

    /// <summary>
    /// Returns whether the program has the class of a missing step. Then the step couldn't be created, because its class has no constructor
    /// without parameters.
    /// </summary>
    internal bool LacksConstructor(int place) => strangers != null && Slot(strangers, place) is { } name
        && ReflectionTypeHandler.Instance.SerializerGetType($"{typeof(BaseEventStep).Namespace}.{name}") != null;

    public bool Executing { get; protected set; }

    /// <summary>
    /// Whether the event is being stopped. It then skips all steps, except those that clean up after
    /// earlier ones, for example by unblocking a key.
    /// </summary>
    public bool Stopping => isStopped || isBroken;

    public IEventStarter? Starter { get; protected internal set; }

    /// <param name="startingObject">The scene object or combatant that starts the event, or an array or list of these.</param>
    public abstract void StartEvent(IEventStarter? starter, object? startingObject);

    /// <summary>Prepares the event for its start; subclasses call this first.</summary>
    /// <returns>False if the event can't start. The starter is then notified immediately that the event has ended.</returns>
    protected bool Begin(IEventStarter? starter)
    {
        if (step.Length == 0 || Executing || IsInCircle())
        {
            starter.Alive()?.EventEnded();
            return false;
        }
        Starter = starter;
        foreach (var slot in prefab)
            slot.Clear();
        return true;
    }

    /// <summary>
    /// Returns whether events start each other in an endless loop, which would overflow the stack. If they do, stops all of these
    /// events, so that none of them can start the others again.
    /// </summary>
    private bool IsInCircle()
    {
        outer = Tarv.Core.RunningEvent is { isStarting: true } running && running != this ? running : null;
        // The outer event counts only while it is still running. If it has already ended, this event runs after it, not inside it.
        callDepth = outer == null ? 0 : outer.callDepth + (outer.Executing ? 1 : 0);
        if (callDepth <= MostCalls)
            return false;
        var circle = new List<BaseEvent>();
        for (var one = outer; one != null; one = one.outer)
            circle.Add(one);
        EngineLog.Error($"{circle[^1].Place}: the event \"{Lender.Alive()?.Name}\" calls itself again and again, and has been stopped. Let it wait in between, or end it by a condition.");
        for (var i = circle.Count - 1; i >= 0; i--)
            circle[i].BreakOff();
        return true;
    }

    /// <summary>
    /// Starts the event and runs its steps until one has to wait. The event may already have ended when this returns.
    /// Subclasses call this after they have prepared the event.
    /// </summary>
    protected void StartEvent()
    {
        Executing = true;
        currentStep = startIndex;
        gameOver = exitGame = false;
        playerBlocks = cameraBlocks = 0;
        skipTargets.Clear();
        // An earlier run of this event may have left controls blocked on purpose. This run must not unblock them if it is cancelled.
        stepBlocks.Forget();
        if (Starter is BaseAction action)
            passingChanges = action.PassingChanges;
        else
            passingChanges.Forget();
        RememberCamera();
        isStarting = true;
        ExecuteNextStep();
        isStarting = false;
        outer = null;
    }

    private void RememberCamera()
    {
        // In a new scene, a calling event also has to remember the new camera's view before this event moves it.
        (Starter as BaseEvent)?.GetCamera();
        hasInitialView = false;
        if (GetCamera() is not { } camera)
            return;
        hasInitialView = true;
        // In real-time fights, the camera may be showing a close-up of another attack. This event must not return to that close-up, which
        // may be over by then, so it takes over the view from before it.
        if (CameraMover?.User?.Outermost is BattleEvent attack && attack != Outermost)
        {
            InitialView = attack.InitialView;
            return;
        }
        // If the camera is still moving, the view that it is moving to counts.
        var (position, rotation, fieldOfView) = CameraMover?.Goal ?? (camera.Position, camera.Rotation, Lens?.FieldOfView ?? InitialFieldOfView);
        InitialView = new(camera.Parent, position, rotation, fieldOfView);
    }

    /// <summary>Ends the event. An override calls <see cref="Finish"/> first, and does nothing else if that returns false.</summary>
    public abstract void EndEvent();

    /// <summary>
    /// Resets the event for its next run and returns true. But if some steps still have delayed work to do, returns false and resets
    /// nothing. <see cref="EndEvent"/> is then called again after that work.
    /// </summary>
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
        if (Stopping)
            passingChanges.GiveBack();
        if (Tarv.Game.BlockedByEvents.Count > 0)
            Tarv.Game.BlockedByEvents.RemoveAll(block => block.Event == this);
        isBroken = false;
        return true;
    }

    /// <summary>Destroys all objects that the event's steps have spawned in this run.</summary>
    protected void DestroyPrefabs()
    {
        foreach (var slot in prefab)
            slot.DestroyPrefab(-1, 0);
    }

    /// <summary>
    /// Notifies the starter that this event has ended. If the event has borrowed its steps from <see cref="Lender"/>, the steps are then
    /// returned. But if the starter has immediately started the event again, the event keeps them for the new run.
    /// </summary>
    protected void TellStarter()
    {
        var starter = Starter;
        Starter = null;
        if (CameraMover is { } mover && mover.User == this)
            mover.User = starter as BaseEvent;
        // If the calling event is cancelled later, it also has to release what this event has blocked.
        if (starter is BaseEvent caller)
        {
            stepBlocks.HandOver(caller.stepBlocks);
            passingChanges.HandOver(caller.passingChanges);
        }
        starter.Alive()?.EventEnded();
        // If the starter has started the event again immediately, the event still needs its
        // borrowed steps, and returns them after that run.
        if (!Lender.IsAlive() || Executing)
            return;
        Lender.TakeBack(step);
        (Lender, step) = (null, []);
    }

    /// <summary>The asset whose steps this event uses until it ends; null if the event has its own steps.</summary>
    internal TarvEventAsset? Lender { private get; set; }

    /// <summary>
    /// Notifies the starter that the event has ended. Then, if a step has asked for it, ends the game as lost, returns to the main menu
    /// or teleports the player. Call this last.
    /// </summary>
    /// <param name="teleport">The index of the teleport to use; −1 for none.</param>
    protected void TellStarterAndLeave(int teleport = -1)
    {
        // gameOver and exitGame are read before the starter is notified: it may start the event again, which resets them.
        // If the game is already over, ending its events again would also end the way to the scene for lost games.
        var (ends, exits) = (gameOver && !Tarv.Game.IsOver, exitGame);
        // If the game ends, ends all running events first. Otherwise an event that waited for this
        // one could continue, and save a lost game.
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

    /// <summary>Makes the event skip its remaining steps, except those that clean up after earlier ones.</summary>
    public virtual void StopEvent() => isStopped = true;

    /// <summary>Ends this run immediately, for example because a step has failed. Releases everything that the event has blocked.</summary>
    public void BreakOff()
    {
        if (!Executing || isBroken)
            return;
        isBroken = true;
        // After an interruption, the steps may be in any state, so this event keeps them instead of giving them back to its asset.
        Lender = null;
        calledEvent?.BreakOff();
        // The steps that follow the player's last answer won't run. So the answer must have no effect either, even if its box is already
        // closing. Otherwise it could change the next game.
        guiBox.ForEach(Release);
        CloseAllGUIBoxes();
        // Only steps that release something, such as blocked controls, still run. The number of rounds is
        // limited, since these steps could form an endless loop.
        for (var round = 0; Executing && round <= step.Length; round++)
        {
            // If the event was waiting for a time or a key, currentStep is already the step to continue
            // with. Otherwise it is the interrupted step.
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

    /// <summary>Describes the event and its current step for log messages, for example "Chest, step 4, Check Chance: 50".</summary>
    internal string Place => $"{(StarterObject.IsAlive() ? StarterObject : GetType().Name)}, step {currentStep}, {Slot(step, currentStep)}";

    /// <summary>
    /// Runs the current step. If that step is switched off, continues with the next one. Ends the event if there is no current step.
    /// </summary>
    public virtual void ExecuteNextStep()
    {
        // Closing the program ends whatever events wait for, such as a battle. If they continued, they could still change stored preferences.
        if (!Executing || World.Current.IsClosing)
            return;
        deferred = false;
        if (Slot(step, currentStep) is not { } current)
        {
            if (strangers != null && Slot(strangers, currentStep) is { } name)
                EngineLog.Error($"{Place}{name}: the event ends here, since {(LacksConstructor(currentStep)
                    ? "the class of that step has no constructor without parameters. Add one."
                    : "this program has no class for that step. Add one to the namespace TarvFramework.Events.Steps, or remove the step.")}");
            EndEvent();
            return;
        }
        BeforeStep();
        if (!current.IsEnabled || Stopping && !current.ExecuteOnStop)
        {
            SkipStep(current.GetNext(0));
            return;
        }
        // The event isn't in an endless loop of skipped steps, since this step runs. But an event that is stopping keeps the list of
        // skipped steps, because it has to end even if its loop still runs some steps.
        if (!Stopping)
            skipTargets.Clear();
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

    /// <summary>Called before each step. An override can stop the event here.</summary>
    protected virtual void BeforeStep() { }

    /// <summary>
    /// Continues with the step <paramref name="target"/> after another step was skipped. If <see cref="skipTargets"/> already contains
    /// that step, the event is probably in an endless loop, and ends.
    /// </summary>
    private void SkipStep(int target)
    {
        if (skipTargets.Add(target))
            StepFinished(target);
        else
            EndEvent();
    }

    /// <summary>Advances the event by one frame.</summary>
    /// <param name="delta">Seconds of game time since the last frame.</param>
    public virtual void Tick(float delta)
    {
        // While a called event runs, this event runs no further steps.
        if (calledEvent != null)
            calledEvent.Tick(delta);
        else if (deferred)
            ExecuteNextStep();
        else if (wait != null && IsOver(wait, delta))
        {
            wait = null;
            StepFinished(currentStep);
        }

        // A timer's action can start another timer, so the list may grow during the loop.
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

    // Each step ends by calling one of these methods. They decide when the event continues, and at which step.

    /// <summary>
    /// Continues the event with the step <paramref name="next"/>: immediately, or in the next frame
    /// if too many steps have run without waiting.
    /// </summary>
    public void StepFinished(int next)
    {
        // An event that has lost its object doesn't begin again. Otherwise, a fallen enemy would reward the player again and again.
        currentStep = next == startIndex && HasLostObject ? -1 : next;
        // Each step calls the next one, so an endless circle of steps would overflow the stack.
        if (stepCounter > Tarv.GameControls.interaction.maxSteps)
        {
            stepCounter = 0;
            deferred = true;
            return;
        }
        stepCounter++;
        ExecuteNextStep();
    }

    /// <summary>Waits for the given number of seconds, then continues the event with the step <paramref name="next"/>.</summary>
    public void StartTime(float seconds, int next) => Wait(new(seconds), next);

    /// <summary>
    /// Continues the event with the step <paramref name="next"/>. If <paramref name="waits"/> is true,
    /// first waits for the given number of seconds.
    /// </summary>
    public void Pause(bool waits, float seconds, int next)
    {
        if (waits && seconds > 0)
            StartTime(seconds, next);
        else
            StepFinished(next);
    }

    /// <param name="id">The input keys that end the waiting; empty for any key.</param>
    /// <param name="seconds">Maximum time to wait, in seconds; −1 for no limit.</param>
    /// <param name="next">The index of the step that follows, for each key.</param>
    /// <param name="nextFail">The index of the step that follows if the time runs out.</param>
    public void WaitForButton(int[] id, float seconds, int[] next, int nextFail) =>
        Wait(new(seconds, keys: id, keyNext: next), nextFail);

    /// <param name="seconds">Maximum time to wait, in seconds; −1 for no limit.</param>
    public void WaitForStep(IStepUpdate waitStep, float seconds, int nextFail) => Wait(new(seconds, waitStep), nextFail);

    private void Wait(EventWait wait, int next)
    {
        this.wait = wait;
        stepCounter = 0;
        currentStep = next;
    }

    /// <summary>
    /// Calls the step's <see cref="BaseEventStep.Continue"/> after some seconds. The event can't
    /// end before that call, unless it is cancelled.
    /// </summary>
    public void StartContinue(float seconds, BaseEventStep step) => StartContinue(seconds, step.Continue);

    public void StartContinue(float seconds, Action<BaseEvent> action) => continueSteps.Add(new(seconds, action));

    /// <summary>
    /// Sets the index of the step with which the event continues after <see cref="EventEnded"/>, for example when a battle has ended.
    /// </summary>
    public virtual void SetNextStep(int next) => currentStep = next;

    /// <summary>
    /// Called when the event has tried to begin a battle, but has found nobody. If the event has lost its object, stops it and the events that
    /// have called it. Otherwise, they could reward the player again and again for the same fallen enemy.
    /// </summary>
    internal void MissBattle()
    {
        if (HasLostObject)
            for (var one = this; one != null; one = one.Starter as BaseEvent)
                one.StopEvent();
    }

    // These methods call another event. When that event has ended, the calling event continues at the step with the index "next".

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
        // The called event may end within StartEvent, and this event then continues at currentStep. That's
        // why currentStep is set above, before the call.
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

    // The data that the event's steps share with each other.

    public VariableHandler Variables { get => variables ??= new(false); set => variables = value; }

    public SelectedDataHandler SelectedData { get => selectedData ??= new(); set => selectedData = value; }

    public Dictionary<string, List<WorldObject>> FoundObjects { get; set; } = [];

    public virtual void ChangeFoundObjects(string key, List<WorldObject> list, ListChangeType changeType) =>
        FoundObjects.Change(key, list, changeType);

    /// <summary>Returns the objects that are stored under a key, in a new list each time.</summary>
    public virtual List<WorldObject> GetFoundObjects(string key) => FoundObjects.Copy(key);

    public int FoundObjectsCount(string key) => FoundObjects.GetValueOrDefault(key)?.Count ?? 0;

    public virtual void AddGUIBox(GUIBox box)
    {
        if (!guiBox.Contains(box))
            guiBox.Add(box);
    }

    public virtual void RemoveGUIBox(GUIBox box) => guiBox.Remove(box);

    /// <summary>
    /// Closes the event's GUI boxes. The steps that opened them aren't notified, so closing the boxes doesn't continue the event.
    /// </summary>
    public virtual void CloseAllGUIBoxes()
    {
        foreach (var box in guiBox)
            if (GUIBox.IsActive(box))
            {
                Release(box);
                box.InitOut();
                // A box that is still waiting to open must not open later.
                Tarv.GUI.Withdraw(box);
            }
        guiBox.Clear();
    }

    /// <summary>Separates a box from the step that has opened it, so that closing the box has no effect.</summary>
    private static void Release(GUIBox box)
    {
        // A combatant selection that stays open would keep the focus, so that no other box could get it.
        (box.Content?.ControlInterface as CombatantSelection)?.Withdraw();
        box.Content?.ControlInterface?.Silence();
        box.Content?.ControlInterface = null;
    }

    /// <summary>
    /// Blocks the player's controls once more if <paramref name="add"/> is 1, or removes one block if it is −1. The controls work again
    /// when no block is left.
    /// </summary>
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

    /// <summary>
    /// Adds one block to each of the given parts of the game if <paramref name="add"/> is 1, or removes one if it is −1. A
    /// part stays blocked until all its blocks are removed.
    /// </summary>
    internal void DoBlock(EventBlock blocks, int add) => stepBlocks.Count(blocks, add);

    /// <summary>
    /// Blocks or unblocks a single thing for a step, for example an input key. Only for things that are simply blocked
    /// or not, and don't count how often they are blocked.
    /// </summary>
    /// <param name="wasBlocked">Whether the thing was already blocked. If so, it stays blocked when the event is cancelled.</param>
    /// <param name="set">Blocks the thing if the second argument is true, otherwise unblocks it.</param>
    internal void DoBlock<T>(T thing, bool wasBlocked, bool block, Action<T, bool> set) where T : class
    {
        stepBlocks.Switch(thing, wasBlocked, block, set);
        if (!block)
            Tarv.Game.BlockedByEvents.RemoveAll(one => one.Thing == thing);
        else if (!wasBlocked)
            Tarv.Game.BlockedByEvents.Add((Outermost, thing));
    }

    /// <summary>The event that ends last: this one, or the event that has called it, directly or through others.</summary>
    internal BaseEvent Outermost => Starter is BaseEvent caller ? caller.Outermost : this;

    /// <summary>Whether the object to which the event belongs has been destroyed, or will be at the end of this frame.</summary>
    private bool HasLostObject => Outermost.Starter is EventInteraction && !StarterObject.IsStaying();

    /// <summary>Changes the speed of the game until a step resets it, or until the event is stopped.</summary>
    /// <param name="isFramework">Whether to change only the speed of the framework, instead of the whole engine's.</param>
    internal void ChangeSpeed(bool isFramework, float scale)
    {
        if (Tarv.Game.ChangeSpeed(isFramework, scale))
            passingChanges.Hold(isFramework, () => Tarv.Game.ResetSpeed(isFramework));
    }

    internal void ResetSpeed(bool isFramework)
    {
        Tarv.Game.ResetSpeed(isFramework);
        passingChanges.Forget(isFramework);
    }

    /// <summary>
    /// Called before a step attaches an object to another one, or detaches it. If the object was free before the first of these steps, it
    /// is detached when the event is stopped: a fighter lets go of a giant, but a sword from his back stays in his hand.
    /// </summary>
    internal void NoteParent(WorldObject thing)
    {
        if (passingChanges.Contains(thing))
            return;
        var wasFree = !thing.Transform.Parent.IsAlive();
        passingChanges.Hold(thing, () =>
        {
            // Only the successor of a whole figure counts. A crate in somebody's hands has none, and the hands must not come off instead.
            if (wasFree)
                (thing.Successor == thing ? thing : thing.Present).Alive()?.Transform.Parent = null;
        });
    }

    /// <summary>Stops the time bars of an active time battle, or lets them fill again.</summary>
    internal void StopTimeBars(bool stop)
    {
        var battle = Tarv.BattleSystem.activeTime;
        passingChanges.Switch(battle, battle.BlockTick, stop, static (battle, stop) => battle.BlockTick = stop);
    }

    /// <summary>Whether the event, or one that it has called, is blocking the player, the camera or anything else.</summary>
    public virtual bool BlocksControl => stepBlocks.AreRaised || calledEvent is { BlocksControl: true };

    /// <summary>Unblocks the player and the camera if steps have left them blocked.</summary>
    protected void ClearBlocks()
    {
        if (playerBlocks > 0)
            DoPlayerBlock(-playerBlocks);
        if (cameraBlocks > 0)
            DoCameraBlock(-cameraBlocks);
    }

    /// <summary>Makes the player lose the game when the event ends.</summary>
    public void SetGameOver() => gameOver = true;

    /// <summary>Makes the game return to the main menu when the event ends.</summary>
    public void SetExitGame() => exitGame = true;

    // The camera that the event uses, and where it was when the event started.

    public virtual Transform? GetCamera() => GetCamera(mainCamera: true, cameraTag: false, "");

    /// <summary>
    /// Returns the event's camera, or null if there is none. Once a camera has been found, all further calls return this
    /// camera until it is destroyed, whatever their parameters.
    /// </summary>
    /// <param name="cameraTag">Whether <paramref name="cameraName"/> is a tag instead of a name.</param>
    /// <param name="cameraName">The name or tag of the camera, if it isn't the main one.</param>
    protected Transform? GetCamera(bool mainCamera, bool cameraTag, string cameraName)
    {
        if (camera.IsAlive())
            return camera;
        var found = mainCamera ? Camera.Main : World.Current.FindAll<Camera>().Find(one =>
            (cameraTag ? one.WorldObject.Tag : one.WorldObject.Name) == cameraName);
        if (!found.IsAlive())
            return null;
        camera = found.Transform;
        // Each scene has its own camera. An event that goes on in the next scene must not return the new camera to a place in the old one.
        if (Executing && hasInitialView)
            RememberCamera();
        return camera;
    }

    /// <summary>The <see cref="Camera"/> component of the event's camera, or null if there is no camera.</summary>
    [Living] public Camera? Lens => GetCamera().Alive()?.WorldObject.Get<Camera>().Alive();

    /// <summary>Whether steps may move the camera.</summary>
    public virtual bool PerformCamera => true;

    /// <summary>The view that the camera had when the event started, or before the attack whose close-up it was showing then.</summary>
    internal CameraPlace InitialView { get; private protected set; }

    public Transform? InitialCamParent => (object?)InitialView.Parent is Transform parent ? parent.WorldObject.Present.Transform : null;

    public Vector3 InitialCamPosition => InitialView.Position;

    public Quaternion InitialCamRotation => InitialView.Rotation;

    public float InitialFieldOfView => InitialView.FieldOfView;

    [Living] private CameraEventMover? CameraMover => camera.Alive()?.WorldObject.Get<CameraEventMover>().Alive();

    /// <summary>Whether this event, or one that it has called, has moved the camera last and not yet returned it.</summary>
    internal bool HasMovedCamera => CameraMover?.User?.Outermost == Outermost;

    /// <summary>Whether the event has a way to return the camera. If it has moved the camera, saved games then contain the view from before.</summary>
    internal virtual bool ReturnsCamera => Array.Exists(step, static one => one is InitialCameraPositionStep { IsEnabled: true });

    /// <summary>Returns the camera to where it was when the event started, unless another event has moved it since.</summary>
    /// <param name="seconds">How long the camera takes to return, in seconds; 0 if it jumps.</param>
    public void ResetCameraPosition(float seconds = 0, EaseType interpolation = EaseType.Linear)
    {
        if (!camera.IsAlive())
            return;
        if (CameraMover is { User: { } user } && !HasMovedCamera)
        {
            // An attack has begun since this event moved the camera. It must not return the camera to this event's close-up.
            if (user.Outermost is BattleEvent attack)
                attack.InitialView = InitialView;
            return;
        }
        var mover = camera.WorldObject.GetOrAdd<CameraEventMover>();
        mover.User = Starter as BaseEvent;
        camera.Parent = InitialCamParent.Alive();
        if (seconds > 0)
        {
            mover.SetTargetData(InitialCamPosition, InitialCamRotation, InitialFieldOfView, camera, interpolation, seconds);
            return;
        }
        mover.Stop();
        camera.SetPlace(InitialCamPosition, InitialCamRotation);
        camera.WorldObject.Get<Camera>().Alive()?.FieldOfView = InitialFieldOfView;
    }

    // Subclasses override the members below to provide their own actors, waypoints, templates and sounds. For an unknown index,
    // the methods return null or something empty.

    /// <summary>Returns an actor's name. By default, this is the name of the actor's first combatant, or "" if there is none.</summary>
    public virtual string GetActorName(int index) => GetActorCombatant(index) is [var first, ..] ? first.GetName() : "";

    /// <summary>Returns the portrait of the given type to show for an actor, or null if there is none.</summary>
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

    /// <param name="rotation">Euler angles, in degrees.</param>
    public WorldObject? SpawnPrefab(int index, Vector3 position, Vector3 rotation) => Slot(prefab, index)?.SpawnPrefab(position, rotation);

    /// <param name="index">The index of the template in <see cref="prefab"/>.</param>
    /// <param name="spawnID">Which of the objects that were spawned from this template, counted from 0; −1 for all.</param>
    /// <param name="time">Seconds until the objects are destroyed.</param>
    public void DestroyPrefab(int index, int spawnID, float time) => Slot(prefab, index)?.DestroyPrefab(spawnID, time);

    /// <param name="index">The index of the template in <see cref="prefab"/>.</param>
    /// <param name="spawnID">Which of the objects that were spawned from this template, counted from 0; −1 for all.</param>
    public List<WorldObject> GetSpawnedPrefab(int index, int spawnID) => Slot(prefab, index)?.GetSpawnedPrefab(spawnID) ?? [];

    public SoundClip? GetAudioClip(int index) => Slot(audioClip, index)?.GetClip();

    private protected static List<WorldObject> ListOf(WorldObject? obj) => obj.IsAlive() ? [obj] : [];

    /// <summary>Returns the combatants' scene objects. Skips combatants who have none.</summary>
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

    /// <summary>
    /// Changes the scene, then continues the event with the step <paramref name="next"/>. If
    /// <paramref name="sceneChanger"/> is null, continues immediately.
    /// </summary>
    public void ChangeScene(SceneChanger? sceneChanger, int next)
    {
        currentStep = next;
        if (!sceneChanger.IsAlive())
        {
            StepFinished(next);
            return;
        }
        // This event waits for the new scene. The objects that keep the event running must not be destroyed with the old scene.
        DontDestroy();
        sceneChanger.SetStarter(this);
        sceneChanger.StartEvent(StarterObject);
    }

    // Called by the events, shops and scene changes that this event has started and waits for.

    public virtual void EventEnded()
    {
        calledEvent = null;
        StepFinished(currentStep);
    }

    public virtual void DontDestroy() => Starter.Alive()?.DontDestroy();

    public virtual void OnSceneLoaded() => Starter.Alive()?.OnSceneLoaded();

    public virtual WorldObject? StarterObject => Starter.Alive()?.StarterObject;
}
