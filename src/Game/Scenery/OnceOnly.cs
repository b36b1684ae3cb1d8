using Halden;

/// <summary>Brings objects that outlive the scenes, unless an earlier scene has brought them.</summary>
[Order(-1)]
public class OnceOnly : Script
{
    public WorldObject[] templates = [];

    protected override void WhenCreated()
    {
        foreach (var template in templates)
            if (World.Current.Find(template.Name) == null)
                World.Current.Copy(template).Name = template.Name;
    }
}
