using Halden;

/// <summary>Attached to a person who stands and talks with somebody else. The two speak in turn.</summary>
public class Chat : Script
{
    /// <summary>The other person.</summary>
    public WorldObject? partner;

    /// <summary>Shortest and longest time from one person's turn to the other's, in seconds.</summary>
    private const float MinTurnTime = 3, MaxTurnTime = 6;

    private float left;
    private bool isPartnersTurn;

    protected override void EveryFrame()
    {
        left -= Clock.Delta;
        if (left > 0)
            return;
        left = Chance.Float(MinTurnTime, MaxTurnTime);
        isPartnersTurn = !isPartnersTurn;
        (isPartnersTurn ? partner.Alive() : WorldObject)?.InChildren<StateAnimator>()?.CrossFade("Talking", 0.2f);
    }
}
