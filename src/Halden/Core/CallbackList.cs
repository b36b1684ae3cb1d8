using System;
using System.Collections.Generic;

namespace Halden;

/// <summary>
/// Calls one of a script's callbacks. Each implementation is a struct, so that the compiler makes a separate
/// loop for it, which is faster than calling a delegate.
/// </summary>
internal interface IScriptCall
{
    void Call(Script script);
}

/// <summary>
/// All scripts that have a certain callback, such as EveryFrame. They are called by their <see cref="OrderAttribute"/>, lowest
/// first, and otherwise in the order in which they were added.
/// </summary>
internal sealed class CallbackList
{
    private readonly List<Lane> lanes = [];

    public bool Any => lanes.Exists(lane => lane.Count > 0);

    public void Add(Script script, int order)
    {
        var at = 0;
        while (at < lanes.Count && lanes[at].Order < order)
            at++;
        if (at == lanes.Count || lanes[at].Order != order)
            lanes.Insert(at, new Lane(order));
        lanes[at].Add(script);
    }

    /// <summary>
    /// Calls only the scripts whose class has a negative <see cref="OrderAttribute"/>, such as the framework's tick. In each
    /// frame, they run before the canvases' input and physics.
    /// </summary>
    public void RunEarly<TCall>() where TCall : struct, IScriptCall
    {
        for (var i = 0; i < lanes.Count && lanes[i].Order < 0; i++)
            lanes[i].Run<TCall>();
    }

    public void RunRest<TCall>() where TCall : struct, IScriptCall
    {
        for (var i = 0; i < lanes.Count; i++)
            if (lanes[i].Order >= 0)
                lanes[i].Run<TCall>();
    }

    public void RunAll<TCall>() where TCall : struct, IScriptCall
    {
        for (var i = 0; i < lanes.Count; i++)
            lanes[i].Run<TCall>();
    }

    public void Sweep()
    {
        foreach (var lane in lanes)
            lane.Sweep();
    }

    private sealed class Lane(int order)
    {
        private Script[] scripts = new Script[16];
        private int count;

        public int Order => order;
        public int Count => count;

        public void Add(Script script)
        {
            if (count == scripts.Length)
                Array.Resize(ref scripts, count * 2);
            scripts[count++] = script;
        }

        /// <summary>
        /// Calls the scripts that are in the list now, but none that are added during the call. Skips scripts
        /// that are switched off or marked for destruction.
        /// </summary>
        public void Run<TCall>() where TCall : struct, IScriptCall
        {
            var walked = scripts.AsSpan(0, count);
            var at = 0;
            // One "try" covers many scripts, since entering one for each would take longer than most of the calls.
            while (at < walked.Length)
            {
                try
                {
                    for (; at < walked.Length; at++)
                        if (walked[at].Runs)
                            default(TCall).Call(walked[at]);
                }
                catch (Exception error)
                {
                    EngineLog.Error(error, walked[at]);
                    at++;
                }
            }
        }

        public void Sweep()
        {
            var kept = 0;
            for (var i = 0; i < count; i++)
                if (!scripts[i].IsDestroyed)
                    scripts[kept++] = scripts[i];
            Array.Clear(scripts, kept, count - kept);
            count = kept;
        }
    }
}
