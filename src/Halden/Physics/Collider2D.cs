namespace Halden;

/// <summary>A shape in the plane of x and y.</summary>
public abstract class Collider2D : ColliderBase;
