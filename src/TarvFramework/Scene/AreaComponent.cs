using Halden;

namespace TarvFramework;

/// <summary>Attached to a trigger: sets the current area when the player enters it.</summary>
[MenuPath("Tarv Framework/Scenes/Area Name"), SceneIcon("Area.psd")]
public class AreaComponent : Script
{
    [TarvEditorInfo(TarvDataType.Area)] public int areaID;

    /// <summary>Whether the area's name appears on the screen when the player enters the area.</summary>
    public bool show = true;

    /// <summary>Whether editors name the object after its area, for example "Area: Harbour".</summary>
    public bool autoName = true;

    public void SetAutoName()
    {
        if (autoName)
            WorldObject.Name = $"Area: {Tarv.Areas.GetName(areaID)}";
    }

    /// <summary>
    /// Whether the player hasn't touched the trigger since this component was enabled. The player may have been inside before, so the
    /// first contact counts even if it isn't new.
    /// </summary>
    private bool isNew;

    protected override void WhenEnabled() => isNew = true;

    protected override void WhenInContact(Contact contact)
    {
        var enters = contact is { Phase: ContactPhase.Enter, IsTakenOver: false } || contact.Phase != ContactPhase.Exit && isNew;
        if (!enters || !IsActiveAndEnabled || !contact.IsTrigger
            || Tarv.Game.GetPlayer().Alive() is not { } player || contact.OtherObject.Transform.Root != player.Transform.Root)
            return;
        isNew = false;
        Tarv.Game.SetArea(areaID, show);
    }
}
