using System;
using System.Collections.Generic;

namespace Halden;

/// <summary>
/// All scripts that have a certain callback, such as EveryFrame. Scripts with a lower <see cref="OrderAttribute"/> are called first.
/// Scripts with the same order are called in the order in which they were added.
/// </summary>
/// <param name="call">Calls the callback of one script.</param>
internal sealed class CallbackList(Action<Script> call)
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
    /// Calls only the scripts whose class has a negative <see cref="OrderAttribute"/>. They run first in each frame,
    /// before gestures, pointer events and physics are handled.
    /// </summary>
    public void RunEarly()
    {
        for (var i = 0; i < lanes.Count && lanes[i].Order < 0; i++)
            lanes[i].Run(call);
    }

    public void RunRest()
    {
        for (var i = 0; i < lanes.Count; i++)
            if (lanes[i].Order >= 0)
                lanes[i].Run(call);
    }

    public void RunAll()
    {
        for (var i = 0; i < lanes.Count; i++)
            lanes[i].Run(call);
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
        public void Run(Action<Script> call)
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
                            call(walked[at]);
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
