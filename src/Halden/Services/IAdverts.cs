using System;

namespace Halden;

public enum AdvertOutcome { Finished, Skipped, Failed }

/// <summary>Shows advertisements.</summary>
public interface IAdverts
{
    /// <summary>Shows a banner at the lower edge, in place of the one that was there.</summary>
    void ShowBanner(string unit);

    void HideBanner();

    /// <summary>A rewarded video can be shown at once.</summary>
    bool IsVideoReady { get; }

    void ShowVideo(Action<AdvertOutcome> answer);
}

/// <summary>No banner, and videos that nobody has to watch.</summary>
internal sealed class LocalAdverts : IAdverts
{
    public void ShowBanner(string unit) { }

    public void HideBanner() { }

    public bool IsVideoReady => true;

    public void ShowVideo(Action<AdvertOutcome> answer) => Services.InNextFrame(() => answer(AdvertOutcome.Finished));
}
