using Halden;

/// <summary>Asks whether the player wants to buy a tip for the stage.</summary>
public class PanelAskTip : BuyingPanel
{
    protected override int Price => 20;

    public override void showMe()
    {
        WorldObject.ShowTexts(("tiptitle", "askTipTitle"), ("tipcosttip", "askTipHit"), ("btnYes", "btnYes"), ("btnCancel", "btnCancel"));
        if (Data.cLvShowedTip)
        {
            // The player has already paid for this tip, so it appears at once, without the question.
            if (panel.IsAlive())
                Sliding.To(panel, ClosedHeight);
            ShowTip();
            WorldObject.Active = false;
        }
        else if (CanPay())
            SlideIn(0.7f);
        Lock();
    }

    protected override void Deliver() => ShowTip();
}

/// <summary>Asks whether the player wants to pay to skip the stage.</summary>
public class PanelAskSkip : BuyingPanel
{
    protected override int Price => 60;

    public override void showMe()
    {
        WorldObject.ShowTexts(("skiptitle", "askSkipTitle"), ("skiptip", "askSkipHit"), ("btnYes", "btnYes"), ("btnCancel", "btnCancel"));
        if (CanPay())
            SlideIn();
        Lock();
    }

    protected override void Deliver()
    {
        if (Data.main.IsAlive())
            Data.main.nextLevel();
    }
}

/// <summary>Tells the player that he has too few coins.</summary>
public class PanelNotEnough : SlidingPanel
{
    public override void showMe()
    {
        WorldObject.ShowTexts(("tiptitle", "notEnoughTitle"), ("tipcosttip", "notEnoughHit"), ("btnCancel", "btnCancel"));
        SlideIn();
        Lock();
    }

    public void OnClick(WorldObject button)
    {
        if (button.Name == "btnCancel")
            SlideOut();
    }
}

/// <summary>Shows the tip of the running stage.</summary>
public class PanelDisplayTip : SlidingPanel
{
    public override void showMe()
    {
        panel = WorldObject.Child("panel");
        WorldObject.ShowTexts(("txtDisplayTipTitle", "tipTitle"), ("txtDisplayTipContent", $"level{Data.cLevel}tip"), ("btnClose", "btnClose"));
        Data.cLvShowedTip = true;
        // The panel that sold the tip unlocks the game when it has slid away. So this panel locks the game again when it has arrived.
        SlideIn(then: Lock);
        Lock();
    }

    public void close() => SlideOut(500);
}
