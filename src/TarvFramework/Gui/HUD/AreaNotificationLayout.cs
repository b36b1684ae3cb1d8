namespace TarvFramework;

/// <summary>
/// The notification that appears when the player enters an area. In its texts, "%n", "%d" and "%i" are the name, description and icon of
/// the area. "%tn", "%td" and "%ti" are the name, description and icon of the area's type.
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
