using Halden;

/// <summary>Plays a state of a person's animator from the beginning, such as sitting.</summary>
public class Pastime : Script
{
    public string state = "Sitting";

    protected override void WhenStarted() => WorldObject.InChildren<StateAnimator>()?.Play(state);
}
