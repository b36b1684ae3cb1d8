using Halden;

/// <summary>On a fighter: lets him breathe at his own time, since two who breathe as one look like puppets.</summary>
public class Breath : Script
{
    protected override void WhenStarted()
    {
        if (WorldObject.Get<StateAnimator>() is { } animator && animator.Graph.Alive() is { layers: [{ states: [var first, ..] }, ..] })
            animator.Play(first.name, 0, Chance.Share);
    }
}
