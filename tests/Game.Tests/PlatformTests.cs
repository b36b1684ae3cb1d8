/*
 * Runs the components for adverts, replay upload and sign-in in bare worlds, with the platform's
 * side played by the test. Adverts takes the place of the advert service and has to be assigned
 * before the components are used. What they did is then read from its list of calls, from the
 * game's variables and from the engine's log.
 */
using System;
using System.Collections.Generic;
using Halden;
using TarvFramework;
using Xunit;

namespace Game.Tests;

public class PlatformTests
{
    private sealed class Adverts : IAdverts
    {
        public readonly List<string> Calls = [];
        /// <summary>
        /// Null stands for no video being ready. ShowVideo would throw then, so the caller has to
        /// ask IsVideoReady first.
        /// </summary>
        public AdvertOutcome? Outcome;

        public void Start(string application) => Calls.Add("start " + application);
        public void ShowBanner(string unit) => Calls.Add("show " + unit);
        public void HideBanner() => Calls.Add("hide");
        public bool IsVideoReady(string placement) => Outcome != null;
        /// <summary>
        /// Answers before it returns, so the test can check the variables without a step.
        /// </summary>
        public void ShowVideo(string placement, Action<AdvertOutcome> answer) => answer(Outcome!.Value);
    }

    [Fact]
    public void TheBannerIsShownAgainOnlyWhenTheDeviceIsTurned()
    {
        using var world = World.Create();
        var adverts = new Adverts();
        Services.Adverts = adverts;
        var manager = world.Add().Add<AdManager>();
        (manager.applicationId, manager.bannerUnitId) = ("game", "unit");
        world.Pass(0.08f);
        Assert.Equal(["start game", "show unit"], adverts.Calls);

        Input.IsPortrait = !Input.IsPortrait;
        world.Step(0.02f);
        world.Step(0.02f);
        // The range takes in everything called since the first check, so a second hide or show in
        // the other step would fail.
        Assert.Equal(["hide", "show unit"], adverts.Calls[2..]);
    }

    [Theory]
    [InlineData(null, true, false)]   // no video is ready: an earlier reward stays
    [InlineData(AdvertOutcome.Finished, true, true)]
    [InlineData(AdvertOutcome.Skipped, false, true)]
    [InlineData(AdvertOutcome.Failed, false, true)]
    public void AVideoDoublesTheGainOnlyIfWatchedButAlwaysAllowsAnotherTry(AdvertOutcome? outcome, bool isDouble, bool mayRetry)
    {
        using var world = World.Create();
        Services.Adverts = new Adverts { Outcome = outcome };
        // Starts as if an earlier video had doubled the gain. A skipped video must take that back,
        // while a missing one leaves it true.
        Tarv.Game.Variables.Set("isDoubleGain", true);

        world.Add().Add<KeikenchiDouble>().SetDouble();
        world.Add().Add<RetryOnHaldenAds>().ShowHaldenAd();

        Assert.Equal((isDouble, mayRetry), (Tarv.Game.Variables.GetBool("isDoubleGain"), Tarv.Game.Variables.GetBool("RetryFlag")));
    }

    [Fact]
    public void AnUploadedReplayIsNotedAndASignInLogged()
    {
        using var world = World.Create();
        // Answers the upload's request with success at once, so the variable is set before the
        // world's first step.
        world.PictureAsked += (_, answer) => answer(true);
        var upload = world.Add().Add<UploadReplayVideo>();
        world.Add().Add<RankingLoginPresenter>();
        upload.UploadVideo();
        Assert.True(Tarv.Game.Variables.GetBool("hasUploadedReplay"));
        world.Step(0.02f);
        world.Step(0.02f);
        // The text means "authentication succeeded".
        Assert.Contains(EngineLog.Lines, line => line.Text == "認証成功");
    }
}
