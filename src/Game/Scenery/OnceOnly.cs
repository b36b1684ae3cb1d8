using Halden;

/// <summary>Creates objects that stay when the scene changes, unless an earlier scene has already created them.</summary>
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
