using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A stack of items, or of other things from an inventory, that somebody has dropped in a scene.</summary>
public class DropInfo : ISaveData
{
    /// <summary>Chooses a random place near the position. The stack appears there when <see cref="Drop"/> is called.</summary>
    public DropInfo(Vector3 position, IShortcut shortcut)
    {
        Tarv.InventorySettings.AddDropOffset(ref position);
        (Position, Item) = (position, shortcut);
    }

    public DropInfo(DataObject data) => LoadGame(data);

    public Vector3 Position { get; private set; }

    /// <summary>The object that shows the stack in the current scene.</summary>
    private WorldObject? dropped;

    /// <summary>What was dropped, with its quantity; null if its definition no longer exists in the project.</summary>
    public IShortcut? Item { get; private set; }

    /// <summary>Puts the stack into the current scene, unless it is already there.</summary>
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
