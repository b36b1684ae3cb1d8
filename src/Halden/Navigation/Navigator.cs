using System.Collections.Generic;

namespace Halden;

/// <summary>Holds the walkable ground of a world, and moves the agents on it.</summary>
internal sealed class Navigator(World world)
{
    private readonly List<NavigationAgent> agents = [];

    public WalkableGround Ground { get; private set; } = new(world.Physics);

    public void Add(NavigationAgent agent) => agents.Add(agent);

    public void Remove(NavigationAgent agent) => agents.Remove(agent);

    public void Run()
    {
        if (world.LoadingTime > 0)
        {
            // Forgets the ground of the previous scene. If the new scene has no agents, nothing else would ever release that ground.
            Ground = new(world.Physics);
            // Explores the ground while the screen is still dark. Otherwise the first search for a path would delay a visible frame.
            foreach (var agent in agents)
                Ground.Explore(agent.Transform.Position);
        }
        if (world.Time.Delta <= 0)
            return;
        // Walking may notify listeners that switch agents off, so the list can shrink during the loop.
        for (var i = agents.Count - 1; i >= 0; i--)
            if (i < agents.Count)
                agents[i].Walk(world.Time.Delta);
    }
}
