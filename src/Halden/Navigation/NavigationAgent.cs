namespace Halden;

/// <summary>Walks its object over the walkable ground to a destination.</summary>
public sealed class NavigationAgent : Component;
