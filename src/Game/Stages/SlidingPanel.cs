using System;
using Halden;

/// <summary>Moves panels up and down, whatever the game's time does.</summary>
internal static class Sliding
{
    /// <summary>The height at which a panel is read.</summary>
    public const float Shown = 40;

    /// <summary>Opens a panel near the middle with a short move.</summary>
    public static void Open(WorldObject owner, float height = 0)
    {
        owner.Active = true;
        if (owner.Child("panel") is not { } panel)
            return;
        panel.Transform.LocalPosition = panel.Transform.LocalPosition with { Y = height + Shown };
        To(panel, height, 0.5f);
    }

    /// <summary>Puts a panel away at once: what lies behind it goes on.</summary>
    public static void Close(WorldObject owner)
    {
        owner.Active = false;
        if (owner.Get<CanvasBranch>() is { } whole)
            whole.Opacity = 0;
    }

    public static void To(WorldObject panel, float height, float seconds = 1, Action? then = null)
    {
        // A panel that was still leaving would otherwise be put away after it has come back.
        Tweens.Cancel(panel);
        // In tall windows it is still to be seen where it ends.
        Fade(panel, height <= Shown ? 1 : 0);
        var place = panel.Transform;
        var tween = Tweens.MoveLocal(place, place.LocalPosition with { Y = height }, seconds, Ease.OutExponential, realTime: true);
        if (then != null)
            tween.Then(then);
    }

    /// <summary>Shows or hides a panel with all that lies around it.</summary>
    public static void Fade(WorldObject panel, float to)
    {
        if (panel.InAncestors<CanvasBranch>() is { } whole)
            Tweens.Value(panel, whole.Opacity, to, 0.3f, opacity => whole.Opacity = opacity, realTime: true);
    }
}

/// <summary>A panel over the stage that slides in, stops the game and lets it go on when it has gone.</summary>
public abstract class SlidingPanel : Script
{
    /// <summary>The height at which a panel is out of the way.</summary>
    protected const float Away = 460;

    /// <summary>The child that moves.</summary>
    public WorldObject? panel;

    protected static GameData Data => GameData.getInstance();

    public abstract void showMe();

    protected static void Lock() => Data.lockGame(true, stopTime: true);

    protected void SlideIn(float seconds = 1, Action? then = null)
    {
        if (panel.IsAlive())
            Sliding.To(panel, Sliding.Shown, seconds, then);
    }

    protected void SlideOut(float height = Away)
    {
        if (panel.IsAlive())
            Sliding.To(panel, height, then: OnHideCompleted);
    }

    private void OnHideCompleted()
    {
        WorldObject.Active = false;
        Data.lockGame(false, stopTime: true);
    }
}

/// <summary>A panel that sells something for coins.</summary>
public abstract class BuyingPanel : SlidingPanel
{
    public PanelNotEnough? panelNotEnough;
    public PanelDisplayTip? panelDisplayTip;

    private bool isAnswered;

    protected abstract int Price { get; }

    /// <summary>Answers false after sending the player to the panel that tells how poor he is.</summary>
    protected bool CanPay()
    {
        isAnswered = false;
        var isRich = Data.coin >= Price;
        if (panelNotEnough.IsAlive())
        {
            panelNotEnough.WorldObject.Active = !isRich;
            if (!isRich)
                panelNotEnough.showMe();
        }
        if (!isRich)
            WorldObject.Active = false;
        return isRich;
    }

    /// <summary>Only the first answer to a showing counts: the panel can still be hit while it slides away.</summary>
    public void OnClick(WorldObject button)
    {
        if (isAnswered || button.Name is not ("btnYes" or "btnCancel"))
            return;
        if (button.Name == "btnYes" && Data.coin < Price)
            return;
        isAnswered = true;
        SlideOut();
        if (button.Name == "btnCancel")
            return;
        Data.coin -= Price;
        Preferences.SetInt("coin", Data.coin);
        Deliver();
    }

    protected abstract void Deliver();

    protected void ShowTip()
    {
        if (!panelDisplayTip.IsAlive())
            return;
        panelDisplayTip.WorldObject.Active = true;
        panelDisplayTip.showMe();
    }
}
