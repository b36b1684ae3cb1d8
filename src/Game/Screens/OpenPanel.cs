using Halden;

/// <summary>A panel that is opened by one button and closed by another.</summary>
public class OpenPanel : Script
{
    /// <summary>An object that is hidden while the panel is open, because the panel would cover half of it.</summary>
    public WorldObject? covered;

    protected override void WhenEnabled() => covered.Alive()?.Active = false;

    protected override void WhenDisabled() => covered.Alive()?.Active = true;

    public void Open() => Sliding.Open(WorldObject);

    public void Close() => Sliding.Close(WorldObject);
}
