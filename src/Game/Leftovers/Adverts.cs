using Halden;
using R3;
using TarvFramework;

/// <summary>Keeps an advertising banner at the lower edge of the screen, and requests a new one whenever the device is turned.</summary>
public class AdManager : Script
{
    /// <summary>The ID that the advertising service has given to this game.</summary>
    public string applicationId = "";

    /// <summary>The ID that the advertising service has given to the game's banner.</summary>
    public string bannerUnitId = "";

    protected override void WhenStarted()
    {
        Services.Adverts.Start(applicationId);
        RequestBanner();
        RotateRebootBanner();
    }

    private void RequestBanner() => Services.Adverts.ShowBanner(bannerUnitId);

    private void RotateRebootBanner() =>
        Observable.EveryValueChanged(this, _ => Input.IsPortrait).Skip(1).Subscribe(_ =>
        {
            Services.Adverts.HideBanner();
            RequestBanner();
        }).AddTo(WorldObject);
}

/// <summary>A button that rewards the player for watching a video. Does nothing while no video is ready.</summary>
public abstract class RewardedVideo : Script
{
    /// <summary>The name of this button at the advertising service.</summary>
    public string placementId = "";

    protected void Show()
    {
        if (Services.Adverts.IsVideoReady(placementId))
            Services.Adverts.ShowVideo(placementId, Reward);
    }

    protected abstract void Reward(AdvertOutcome outcome);
}

/// <summary>
/// Doubles the experience of a battle if the player watches a video to its end. Skipping a video takes back an earlier doubling.
/// </summary>
public class KeikenchiDouble : RewardedVideo
{
    public void SetDouble() => Show();

    protected override void Reward(AdvertOutcome outcome) => Tarv.Game.Variables.Set("isDoubleGain", outcome == AdvertOutcome.Finished);
}

/// <summary>Shows a video, and then lets the player try again, even if he has skipped the video.</summary>
public class RetryOnHaldenAds : RewardedVideo
{
    public void ShowHaldenAd() => Show();

    protected override void Reward(AdvertOutcome outcome) => Tarv.Game.Variables.Set("RetryFlag", true);
}

/// <summary>Marks the place of an advertisement between two scenes. Does nothing itself.</summary>
public class AdInterOmikuji : Script;
