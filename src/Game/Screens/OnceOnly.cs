using Halden;

/// <summary>
/// Creates objects that stay when the scene changes. An object that an earlier scene has already created isn't created again.
/// </summary>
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
