using System;

namespace Halden;

public enum AdvertOutcome { Finished, Skipped, Failed }

/// <summary>Shows advertisements.</summary>
public interface IAdverts
{
    /// <summary>Starts the service. Has to be called before all other methods.</summary>
    /// <param name="application">The service's identifier for this game.</param>
    void Start(string application);

    /// <summary>Shows a banner at the lower edge of the screen, instead of the previous one.</summary>
    /// <param name="unit">The service's identifier for the banner.</param>
    void ShowBanner(string unit);

    void HideBanner();

    /// <summary>Returns whether a rewarded video can be shown immediately.</summary>
    /// <param name="placement">The service's identifier for the place in the game that offers the reward.</param>
    bool IsVideoReady(string placement);

    /// <summary>Shows a rewarded video, and then reports whether the player has watched it to the end.</summary>
    void ShowVideo(string placement, Action<AdvertOutcome> answer);
}

/// <summary>Shows no advertisements. Reports every requested video as watched.</summary>
internal sealed class LocalAdverts : IAdverts
{
    public void Start(string application) { }

    public void ShowBanner(string unit) { }

    public void HideBanner() { }

    public bool IsVideoReady(string placement) => true;

    public void ShowVideo(string placement, Action<AdvertOutcome> answer) => Services.InNextFrame(() => answer(AdvertOutcome.Finished));
}
