using Halden;

/// <summary>Attached to a person: plays a state of the animator when the scene starts, for example "Sitting".</summary>
public class Pastime : Script
{
    public string state = "Sitting";

    protected override void WhenStarted() => WorldObject.InChildren<StateAnimator>()?.Play(state);
}
