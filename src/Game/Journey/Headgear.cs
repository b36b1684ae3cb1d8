using Content;
using Halden;
using TarvFramework;

/// <summary>Attached to the player's figure: shows the hat that he wears.</summary>
public class Headgear : Script
{
    protected override void WhenStarted()
    {
        if (WorldObject.AllInChildren<Transform>().Find(static bone => bone.Name == "mixamorig:Hat") is not { } bone)
            return;
        World.Current.Add("Headgear", bone.WorldObject).Add<EquipmentViewer>().partID = (int)EquipmentPartID.Head;
    }
}
