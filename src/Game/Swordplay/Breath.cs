using Halden;

/// <summary>On a fighter: lets him breathe at his own time, since two who breathe as one look like puppets.</summary>
public class Breath : Script
{
    protected override void WhenStarted()
    {
        if (WorldObject.Get<StateAnimator>() is { } animator)
            animator.Play(animator.Graph.Alive()?.layers[0].states[0].name ?? "", 0, Chance.Share);
    }
}
