using System;

namespace Halden;

public enum AdvertOutcome { Finished, Skipped, Failed }

/// <summary>Shows advertisements.</summary>
public interface IAdverts
{
    /// <summary>Comes before everything else.</summary>
    /// <param name="application">What the service calls this game.</param>
    void Start(string application);

    /// <summary>Shows a banner at the lower edge, in place of the one that was there.</summary>
    void ShowBanner(string unit);

    void HideBanner();

    /// <summary>A rewarded video can be shown at once.</summary>
    /// <param name="placement">What the service calls the place in the game that rewards it.</param>
    bool IsVideoReady(string placement);

    void ShowVideo(string placement, Action<AdvertOutcome> answer);
}

/// <summary>No banner, and videos that nobody has to watch.</summary>
internal sealed class LocalAdverts : IAdverts
{
    public void Start(string application) { }

    public void ShowBanner(string unit) { }

    public void HideBanner() { }

    public bool IsVideoReady(string placement) => true;

    public void ShowVideo(string placement, Action<AdvertOutcome> answer) => Services.InNextFrame(() => answer(AdvertOutcome.Finished));
}
