namespace TarvFramework;

/// <summary>Tells the player which area was entered; "%n", "%d", "%i" stand for the area, "%tn", "%td", "%ti" for its type.</summary>
public class AreaNotificationLayout : BaseNotification
{
    public AreaNotificationLayout() => show = true;

    public void Show(Area area)
    {
        if (Begin(area.GetPortrait, text => text.FillContent(area).FillContent(area.GetTypeContent(), "t")) is { } box)
            Tarv.GUI.AreaNotification = box;
    }
}
