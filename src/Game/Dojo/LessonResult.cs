using Halden;

/// <summary>Attached to a text object: shows the result of a lesson.</summary>
public class LessonResult : Script
{
    protected override void WhenStarted()
    {
        if (World.Current.Find<Lesson>() is { } lesson && WorldObject.Get<CanvasText>() is { } text)
            text.Text = lesson.Summary;
    }
}
