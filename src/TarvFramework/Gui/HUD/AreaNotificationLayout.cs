namespace TarvFramework;

/// <summary>
/// The notification about an area that the player enters. "%n", "%d" and "%i" are the area's name, description
/// and icon, "%tn", "%td" and "%ti" those of its type.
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
