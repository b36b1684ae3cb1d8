using System.Collections.Generic;

namespace Halden;

/// <summary>The walkable ground and the agents on it.</summary>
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
            // Where nobody walks, nobody would ever let go of what the last place's ground was like.
            Ground = new(world.Physics);
            // While a place is still dark: the first way would hold up the frame in which somebody sets out.
            foreach (var agent in agents)
                Ground.LookAround(agent.Transform.Position);
        }
        if (world.Time.Delta <= 0)
            return;
        // A mover's listener may switch agents off while they are walked through.
        for (var i = agents.Count - 1; i >= 0; i--)
            if (i < agents.Count)
                agents[i].Walk(world.Time.Delta);
    }
}
