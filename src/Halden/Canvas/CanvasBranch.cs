namespace Halden;

/// <summary>A canvas group: decides for its object and all below whether they take input.</summary>
public sealed class CanvasBranch : Component
{
    /// <summary>Controls react.</summary>
    [field: Stored] public bool Interactable { get; set; } = true;

    /// <summary>Pointers meet what is drawn; otherwise they pass through.</summary>
    [field: Stored] public bool BlocksRays { get; set; } = true;

    /// <summary>From 0, invisible, to 1.</summary>
    [field: Stored] public float Opacity { get; set; } = 1;
}

/// <summary>Cuts its object and all below to the object's rectangle or, with a picture laid over it, to that picture's alpha.</summary>
public sealed class CanvasMask : Component
{
    [Living][field: Stored] public Texture? Texture { get => field.Alive(); set; }
}
