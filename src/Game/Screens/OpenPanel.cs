using Halden;

/// <summary>A panel that one button opens and another one closes.</summary>
public class OpenPanel : Script
{
    /// <summary>Put away meanwhile, because the panel would cut it in half.</summary>
    public WorldObject? covered;

    protected override void WhenEnabled() => covered.Alive()?.Active = false;

    protected override void WhenDisabled() => covered.Alive()?.Active = true;

    public void Open() => Sliding.Open(WorldObject);

    public void Close() => Sliding.Close(WorldObject);
}
