using Halden;

/// <summary>What somebody does from the start: a state of the animator.</summary>
public class Pastime : Script
{
    public string state = "Sitting";

    protected override void WhenStarted() => WorldObject.InChildren<StateAnimator>()?.Play(state);
}
