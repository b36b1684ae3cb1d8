namespace TarvFramework;

/// <summary>
/// Notifies the player of an area that the player has entered. In the texts, "%n", "%d" and "%i" are the area's name,
/// description and icon. "%tn", "%td" and "%ti" are those of its type.
/// </summary>
public class AreaNotificationLayout : BaseNotification
{
    public AreaNotificationLayout() => show = true;

    public void Show(Area area)
    {
        if (Begin(area.GetPortrait, text => text.FillContent(area).FillContent(area.GetTypeContent(), "t")) is { } box)
            Tarv.GUI.AreaNotification = box;
    }
}
