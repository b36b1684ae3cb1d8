using Halden;

/// <summary>Attached to a text object in the world: lets it rise and fade, and then destroys it.</summary>
public class ScoreTextScript : Script
{
    /// <summary>How long the text takes to fade, in seconds.</summary>
    public float fadeTime = 1;

    private float startTime;

    protected override void WhenStarted() => startTime = Clock.Now;

    protected override void EveryFrame()
    {
        Transform.Move(new(0, Clock.Delta, 0));
        var alpha = 1 - (Clock.Now - startTime) / fadeTime;
        if (WorldObject.Get<SceneText>() is { } text)
            text.Color = Color.White.WithAlpha(alpha);
        if (alpha <= 0)
            Destroy(WorldObject);
    }
}
