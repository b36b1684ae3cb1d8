using System;
using Halden;

/// <summary>Moves panels up and down in real time, so that they move even while the game stands still.</summary>
internal static class Sliding
{
    /// <summary>
    /// The height at which an open panel of a stage rests, for example the pause panel, in canvas units above the middle of the screen.
    /// </summary>
    public const float OpenHeight = 40;

    /// <summary>Opens a panel, which slides down a short way to its place near the middle of the screen.</summary>
    /// <param name="height">Where the panel comes to rest, in canvas units above the middle of the screen.</param>
    public static void Open(WorldObject owner, float height = 0)
    {
        owner.Active = true;
        if (owner.Child("panel") is not { } panel)
            return;
        panel.Transform.LocalPosition = panel.Transform.LocalPosition with { Y = height + OpenHeight };
        To(panel, height, 0.5f);
    }

    /// <summary>Closes a panel immediately, without sliding. The game continues at this moment, and the panel must not cover it.</summary>
    public static void Close(WorldObject owner)
    {
        owner.Active = false;
        if (owner.Get<CanvasBranch>() is { } whole)
            whole.Opacity = 0;
    }

    public static void To(WorldObject panel, float height, float seconds = 1, Action? then = null)
    {
        // Stops an earlier slide. Otherwise a panel that was still sliding away would be switched off after it has come back.
        Tweens.Cancel(panel);
        // In tall windows, a panel that has slid away would still be visible, so it has to fade.
        Fade(panel, height <= OpenHeight ? 1 : 0);
        var place = panel.Transform;
        var tween = Tweens.MoveLocal(place, place.LocalPosition with { Y = height }, seconds, Ease.OutExponential, realTime: true);
        if (then != null)
            tween.Then(then);
    }

    /// <summary>Fades a panel in or out, together with the whole branch of the canvas to which it belongs.</summary>
    /// <param name="to">The opacity at the end: 1 for a visible panel, 0 for a hidden one.</param>
    public static void Fade(WorldObject panel, float to)
    {
        if (panel.InAncestors<CanvasBranch>() is { } whole)
            Tweens.Value(panel, whole.Opacity, to, 0.3f, opacity => whole.Opacity = opacity, realTime: true);
    }
}

/// <summary>A panel that slides in over the stage and stops the game until it has slid away.</summary>
public abstract class SlidingPanel : Script
{
    /// <summary>The height to which a panel slides when it closes, in canvas units.</summary>
    protected const float ClosedHeight = 460;

    /// <summary>The child object that slides.</summary>
    public WorldObject? panel;

    protected static GameData Data => GameData.getInstance();

    /// <summary>Fills in the panel's texts, slides it in, and stops the game.</summary>
    public abstract void showMe();

    protected static void Lock() => Data.lockGame(true, stopTime: true);

    protected void SlideIn(float seconds = 1, Action? then = null)
    {
        if (panel.IsAlive())
            Sliding.To(panel, Sliding.OpenHeight, seconds, then);
    }

    protected void SlideOut(float height = ClosedHeight)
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

    /// <summary>Returns whether the player has enough coins. If not, hides this panel and shows <see cref="panelNotEnough"/>.</summary>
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

    /// <summary>
    /// Called when a button of the panel is clicked: closes the panel, and sells the goods if the button is "btnYes". Only the first click
    /// counts, since the buttons still work while the panel slides away.
    /// </summary>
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

    /// <summary>Called when the player has paid: gives him what he has bought.</summary>
    protected abstract void Deliver();

    protected void ShowTip()
    {
        if (!panelDisplayTip.IsAlive())
            return;
        panelDisplayTip.WorldObject.Active = true;
        panelDisplayTip.showMe();
    }
}
