using Halden;

/// <summary>A text in the world that rises, fades and is gone.</summary>
public class ScoreTextScript : Script
{
    /// <summary>Seconds.</summary>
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
