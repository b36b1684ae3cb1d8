using Halden;

/// <summary>A panel that one button opens and another one closes.</summary>
public class OpenPanel : Script
{
    public void Open() => Sliding.Open(WorldObject);

    public void Close() => Sliding.Close(WorldObject);
}
