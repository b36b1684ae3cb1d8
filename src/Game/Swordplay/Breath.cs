using Halden;

/// <summary>
/// Attached to a fighter: starts his breathing at a random moment, since two fighters who breathe at the same time look like puppets.
/// </summary>
public class Breath : Script
{
    protected override void WhenStarted()
    {
        if (WorldObject.Get<StateAnimator>() is { } animator && animator.Graph.Alive() is { layers: [{ states: [var first, ..] }, ..] })
            animator.Play(first.name, 0, Chance.Share);
    }
}
