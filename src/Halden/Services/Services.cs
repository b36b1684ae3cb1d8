using System;

namespace Halden;

/// <summary>
/// Services that other companies provide for games. Each has a local substitute, which can be replaced by the real service.
/// </summary>
public static class Services
{
    private static readonly PerWorld<IAdverts> adverts = new();
    private static readonly PerWorld<IRanking> ranking = new();
    private static readonly PerWorld<IVideoSharing> videos = new();

    public static IAdverts Adverts
    {
        get => adverts.Value ??= new LocalAdverts();
        set => adverts.Value = value;
    }

    public static IRanking Ranking
    {
        get => ranking.Value ??= new LocalRanking();
        set => ranking.Value = value;
    }

    public static IVideoSharing Videos
    {
        get => videos.Value ??= new LocalPictures();
        set => videos.Value = value;
    }

    /// <summary>Runs a callback in the next frame. Callers of a service must not get the answer before their call has returned.</summary>
    internal static void InNextFrame(Action answer) => World.Current.Scheduler.Schedule(new Answer(answer, World.Current.Frame));

    private sealed class Answer(Action answer, int asked) : ScheduledWork
    {
        protected internal override bool Run()
        {
            if (World.Current.Frame == asked)
                return false;
            answer();
            return true;
        }
    }
}
