using System;

namespace TarvFramework;

public partial class Combatant
{
    public DataObject SaveGame() => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    /// <summary>Spawns it where it stood when it was saved.</summary>
    public void LoadPosition(DataObject? data) => throw new NotImplementedException();

    /// <summary>Keeps the data of its object's components, which end with the object.</summary>
    public void StoreComponentData() => throw new NotImplementedException();

    public void LoadComponentData() => throw new NotImplementedException();
}
