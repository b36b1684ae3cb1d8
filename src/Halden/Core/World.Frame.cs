using System;
using System.Collections.Generic;
using System.Threading.Tasks;

namespace Halden;

public sealed partial class World
{
    private readonly CallbackList frames = new(static script => script.EveryFrame());
    private readonly CallbackList lates = new(static script => script.LateInFrame());
    private readonly CallbackList physicsSteps = new(static script => script.EveryPhysicsStep());
    private readonly CallbackList guiPasses = new(static script => script.World.Gui.Call(script));
    private readonly List<Script> newFrames = [];
    private readonly List<Script> startingNow = [];
    private readonly List<EngineObject> endingNow = [];

    /// <summary>
    /// Maximum number of rounds in which a frame starts new scripts, or destroys objects. Without this limit, a frame would never end
    /// if each new script created another one.
    /// </summary>
    private const int MaxRounds = 100;

    /// <summary>
    /// Maximum length of a frame in <see cref="StepPicture"/>, in seconds. In a longer frame, a blade could
    /// pass through an opponent without hitting him.
    /// </summary>
    private const float LongestFrame = 0.025f;

    /// <summary>Maximum number of frames into which a long one is split.</summary>
    private const int MaxFrames = 1000;

    private bool hasBegun;

    /// <summary>
    /// Frame rate at which <see cref="Step(float, float)"/> runs, in frames per second; 0 for a single frame of any length.
    /// Tests set it to find out what depends on the frame rate.
    /// </summary>
    internal static float TestRate { get; set; }

    internal List<Script> Starters { get; } = [];

    /// <summary>The objects and components that will be destroyed at the end of the frame.</summary>
    internal List<EngineObject> Ends { get; } = [];

    /// <summary>The number of the current frame; 0 before the first.</summary>
    public int Frame { get; private set; }

    /// <summary>
    /// Runs one whole frame, including its physics steps. Real time advances by <paramref name="seconds"/>. Game time advances by the
    /// smaller of <paramref name="seconds"/> and <paramref name="longest"/>, multiplied by <see cref="Clock.Scale"/>.
    /// </summary>
    public void Step(float seconds, float longest = float.PositiveInfinity)
    {
        var count = Math.Clamp((int)MathF.Round(Math.Min(seconds, longest) * TestRate), 1, MaxFrames);
        for (var i = 0; i < count; i++)
            Step(seconds / count, longest / count, hasInput: true);
    }

    /// <summary>Advances the world by the time since the last image was shown. Splits a long time into several frames.</summary>
    /// <param name="seconds">Real time since the last image, in seconds.</param>
    /// <param name="longest">Maximum number of seconds by which game time advances, before <see cref="Clock.Scale"/> applies.</param>
    /// <returns>How many real seconds were spent on loading scenes.</returns>
    public float StepPicture(float seconds, float longest)
    {
        var count = Math.Clamp((int)MathF.Ceiling(Math.Min(seconds, longest) / LongestFrame), 1, MaxFrames);
        var loading = 0f;
        for (var i = 0; i < count; i++)
        {
            Step(seconds / count, longest / count, hasInput: i == 0);
            loading += LoadingTime;
        }
        return loading;
    }

    /// <param name="hasInput">Whether there is new input. If a long frame is split into several short
    /// ones, only the first of them has any.</param>
    private void Step(float seconds, float longest, bool hasInput)
    {
        if (!IsPlaying)
            throw new InvalidOperationException("A tool's world has no frames. Create one without \"editor\" to play.");
        current = this;
        using var awaits = Continuations.Begin();
        if (!hasBegun)
            Begin(seconds, longest);
        hasBegun = false;
        RunStage(static world => world.Input.BeginFrame());
        RunStarts();
        frames.RunEarly();
        Gestures.HasInput = hasInput;
        RunStage(static world => world.Gestures.Run());
        RunStage(static world => world.Canvas.RunPointer());
        RunStage(static world => world.Physics.ShowLastStep());
        while (Time.TakePhysicsStep())
        {
            RunStarts();
            physicsSteps.RunAll();
            RunStage(static world => world.Physics.Step(WorldClock.PhysicsDelta));
        }
        Time.EndPhysics();
        RunStage(static world => world.Physics.ShowPresent(world.Time.ShareOfPhysicsStep));
        RunStage(static world => world.Navigation.Run());
        frames.RunRest();
        RunStage(static world => world.Continuations.RunPostedBefore(world.Frame));
        RunStage(static world => world.Scheduler.RunDue());
        RunStage(static world => world.Animation.Run());
        RunStarts();
        lates.RunAll();
        RunStage(static world => world.Drawing.Run());
        RunStage(static world => world.Gui.Run());
        RunStage(static world => world.Canvas.Draw());
        RunStage(static world => world.Scheduler.RunFrameEnds());
        RunEnds();
        // Sound comes last, so that objects that have just been destroyed make no more sound.
        RunStage(static world => world.Sound.Run());
    }

    /// <summary>
    /// Begins the next frame on another thread. Nothing may use the world until the task has ended. Then call
    /// <see cref="Step(float, float)"/>, which runs the rest of the frame.
    /// </summary>
    /// <param name="seconds">The length of the frame, in seconds.</param>
    public Task BeginAhead(float seconds) => Task.Run(() =>
    {
        // Restores the thread's own world at the end. A thread that waits for this task may run the task
        // itself, and needs its own world afterwards.
        var before = current;
        current = this;
        Begin(seconds, float.PositiveInfinity);
        hasBegun = true;
        current = before;
    });

    private void Begin(float seconds, float longest)
    {
        Frame++;
        Time.Advance(seconds, longest);
        JoinFrames();
        RunStage(static world => world.LoadScenes());
    }

    /// <summary>
    /// Runs a stage of the frame. An exception, for example because of unexpected content, ends only that stage and not the game.
    /// </summary>
    private void RunStage(Action<World> stage) => Safely.Run(null, this, stage);

    private void LoadScenes()
    {
        Physics.BeginLoading();
        try
        {
            Scenes.RunPending();
        }
        finally
        {
            Physics.EndLoading();
        }
    }

    internal bool HasGuiScripts => guiPasses.Any;

    /// <summary>Sends one event of the immediate-mode GUI to all scripts that take part in it.</summary>
    internal void RunGuiPass() => guiPasses.RunAll();

    private void Join(Script script)
    {
        var traits = ScriptTraits.Of(script.GetType());
        if (traits.HasFrame)
            newFrames.Add(script);
        if (traits.HasLate)
            lates.Add(script, traits.Order);
        if (traits.HasPhysicsStep)
            physicsSteps.Add(script, traits.Order);
        if (traits.HasGuiPass)
            guiPasses.Add(script, traits.Order);
    }

    /// <summary>
    /// Adds new scripts to those that receive <see cref="Script.EveryFrame"/>. Usually called at the beginning of a frame, so
    /// that scripts created during a frame wait for the next one. Otherwise a new object's scripts could run in the same
    /// frame as those of the destroyed object that it replaces.
    /// </summary>
    internal void JoinFrames()
    {
        foreach (var script in newFrames)
            frames.Add(script, ScriptTraits.Of(script.GetType()).Order);
        newFrames.Clear();
    }

    /// <summary>Starts all scripts that wait for their start, including those that other scripts create when they start.</summary>
    internal void RunStarts()
    {
        for (var round = 0; Starters.Count > 0; round++)
        {
            if (round == MaxRounds)
            {
                EngineLog.Error($"New scripts keep creating others when they start, most recently {Starters[0]}. The rest wait for the next frame.");
                return;
            }
            startingNow.AddRange(Starters);
            Starters.Clear();
            startingNow.Sort(ByOrder);
            foreach (var script in startingNow)
                script.Begin();
            startingNow.Clear();
        }
    }

    private static int ByOrder(Script a, Script b)
    {
        var order = ScriptTraits.Of(a.GetType()).Order.CompareTo(ScriptTraits.Of(b.GetType()).Order);
        return order != 0 ? order : a.Serial.CompareTo(b.Serial);
    }

    private void RunEnds()
    {
        hasEnded |= Ends.Count > 0;
        // Callbacks may mark more objects for destruction. Those are destroyed in the same frame.
        for (var round = 0; Ends.Count > 0 && round < MaxRounds; round++)
        {
            endingNow.AddRange(Ends);
            Ends.Clear();
            foreach (var thing in endingNow)
                thing.End();
            endingNow.Clear();
        }
        if (Ends.Count > 0)
            EngineLog.Error($"Destroying objects keeps causing the destruction of others, most recently {Ends[0]}. The rest wait for the next frame.");
        if (!hasEnded)
            return;
        hasEnded = false;
        objects.RemoveAll(thing => thing.IsDestroyed);
        components.Sweep();
        frames.Sweep();
        lates.Sweep();
        physicsSteps.Sweep();
        guiPasses.Sweep();
    }
}
