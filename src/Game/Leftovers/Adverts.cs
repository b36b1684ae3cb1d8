using Halden;
using R3;
using TarvFramework;

/// <summary>Keeps a banner at the lower edge, anew whenever the device is turned.</summary>
public class AdManager : Script
{
    /// <summary>What the advertising service calls this game and its banner.</summary>
    public string applicationId = "", bannerUnitId = "";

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

/// <summary>A button that rewards a watched video. While none is ready, nothing happens.</summary>
public abstract class RewardedVideo : Script
{
    /// <summary>What the advertising service calls this button.</summary>
    public string placementId = "";

    protected void Show()
    {
        if (Services.Adverts.IsVideoReady(placementId))
            Services.Adverts.ShowVideo(placementId, Reward);
    }

    protected abstract void Reward(AdvertOutcome outcome);
}

/// <summary>Doubles the experience of a battle; a skipped video takes an earlier doubling back.</summary>
public class KeikenchiDouble : RewardedVideo
{
    public void SetDouble() => Show();

    protected override void Reward(AdvertOutcome outcome) => Tarv.Game.Variables.Set("isDoubleGain", outcome == AdvertOutcome.Finished);
}

/// <summary>Allows another try, whatever became of the video.</summary>
public class RetryOnHaldenAds : RewardedVideo
{
    public void ShowHaldenAd() => Show();

    protected override void Reward(AdvertOutcome outcome) => Tarv.Game.Variables.Set("RetryFlag", true);
}

/// <summary>Marks the place of an advertisement between two scenes; it does nothing itself.</summary>
public class AdInterOmikuji : Script;
