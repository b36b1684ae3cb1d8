using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Lets the player walk to an interaction before it begins.</summary>
public class MoveToInteractionComponent : Script
{
    public void Init(Combatant combatant) => throw new NotImplementedException();

    public void MoveToInteraction(BaseInteraction interaction) => throw new NotImplementedException();

    /// <summary>Answers whether there is a way to go.</summary>
    public bool SetDestination(Vector3 position, bool force) => throw new NotImplementedException();

    public void Stop() => throw new NotImplementedException();
}
