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

/// <summary>Base of the buttons that reward the player for watching a video. Such a button does nothing while no video is ready.</summary>
public abstract class RewardedVideo : Script
{
    /// <summary>The ID that the advertising service has given to this button.</summary>
    public string placementId = "";

    protected void Show()
    {
        if (Services.Adverts.IsVideoReady(placementId))
            Services.Adverts.ShowVideo(placementId, Reward);
    }

    /// <summary>
    /// Decides whether the player gets his reward, and gives it to him. Called when the video has ended, even
    /// if the player has skipped it or it has failed.
    /// </summary>
    protected abstract void Reward(AdvertOutcome outcome);
}

/// <summary>
/// Shows a video, and then sets the game variable "isDoubleGain": true if the player has watched the video to its end, otherwise false. The
/// project's events can read the variable to double his experience.
/// </summary>
public class KeikenchiDouble : RewardedVideo
{
    public void SetDouble() => Show();

    protected override void Reward(AdvertOutcome outcome) => Tarv.Game.Variables.Set("isDoubleGain", outcome == AdvertOutcome.Finished);
}

/// <summary>
/// Shows a video, and then sets the game variable "RetryFlag", so that the player can try again even if he has skipped the video.
/// </summary>
public class RetryOnHaldenAds : RewardedVideo
{
    public void ShowHaldenAd() => Show();

    protected override void Reward(AdvertOutcome outcome) => Tarv.Game.Variables.Set("RetryFlag", true);
}

/// <summary>
/// Marks an object that was meant to show a full-screen advertisement while the game changes to another scene. Does nothing itself.
/// </summary>
public class AdInterOmikuji : Script;
