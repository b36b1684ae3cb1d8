using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A stack that lies in a scene, dropped by somebody.</summary>
public class DropInfo : ISaveData
{
    /// <summary>It lands somewhere around the position.</summary>
    public DropInfo(Vector3 position, IShortcut shortcut)
    {
        Tarv.InventorySettings.AddDropOffset(ref position);
        (Position, Item) = (position, shortcut);
    }

    public DropInfo(DataObject data) => LoadGame(data);

    public Vector3 Position { get; private set; }

    /// <summary>What it became in the scene.</summary>
    private WorldObject? dropped;

    /// <summary>None when a saved one names nothing that still exists.</summary>
    public IShortcut? Item { get; private set; }

    /// <summary>Puts it into the current scene, unless it still lies in one.</summary>
    public void Drop()
    {
        if (Item == null || dropped.IsAlive())
            return;
        dropped = World.Current.Add("_ItemDrop:" + Item.GetName());
        dropped.Transform.Position = Position;
        dropped.Add<ItemCollector>().SetDropInfo(this);
    }

    public DataObject SaveGame()
    {
        var data = new DataObject();
        if (Item == null)
            return data;
        data.Set("position", ArrayHelper.ToArray(Position));
        data.Set("shortcut", Item.SaveGame());
        return data;
    }

    public void LoadGame(DataObject? data)
    {
        if (data == null)
            return;
        if (data.Get("position", System.Array.Empty<float>()) is [var x, var y, var z, ..])
            Position = new(x, y, z);
        Item = BaseShortcut.FromSavedGame(data.GetFile("shortcut"));
    }
}
