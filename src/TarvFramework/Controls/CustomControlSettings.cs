using Halden;

namespace TarvFramework;

/// <summary>
/// The components from the game's code that control the player and the camera. While the framework
/// blocks its own controls, it disables these too.
/// </summary>
public class CustomControlSettings : BaseData
{
    public ControlBehaviour[] behaviours = [];

    public void AddControlsToPlayer(WorldObject player)
    {
        foreach (var behaviour in behaviours)
            if (behaviour.objectType == CustomControlType.Player)
                behaviour.Add(player);
    }

    public void RemoveControlsFromPlayer(WorldObject player)
    {
        foreach (var behaviour in behaviours)
            if (behaviour.objectType == CustomControlType.Player)
                behaviour.Remove(player);
    }

    public void AddControlsToCamera(WorldObject camera)
    {
        foreach (var behaviour in behaviours)
            if (behaviour.objectType == CustomControlType.Camera)
                behaviour.Add(camera);
    }

    public void RemoveControlsFromCamera(WorldObject camera)
    {
        foreach (var behaviour in behaviours)
            if (behaviour.objectType == CustomControlType.Camera)
                behaviour.Remove(camera);
    }
}

/// <summary>A component from the game's code that controls the player or the camera.</summary>
public class ControlBehaviour : BaseData
{
    /// <summary>The component is disabled while these controls are blocked: the player's or the camera's.</summary>
    public CustomControlType blockType;

    /// <summary>Which object has the component: the player or the camera.</summary>
    public CustomControlType objectType;

    /// <summary>The name of the component's class.</summary>
    public string name = "";

    /// <summary>Whether the component belongs to the topmost parent of the object, instead of the object itself.</summary>
    public bool fromRoot;

    /// <summary>Whether the component can also be on a child of the object.</summary>
    public bool onChild;

    /// <summary>
    /// Whether to add the component if the object doesn't have it. If true, the component is also destroyed when the object's
    /// controls are removed, even if the object had it before.
    /// </summary>
    public bool add;

    /// <summary>
    /// The path of the child to which the component is added; empty for the object itself. Used only if <see cref="add"/> is true.
    /// </summary>
    public string childName = "";

    public bool setFields;

    /// <summary>Whether <see cref="fields"/> are set only on a component that was just added, not on one that the object already had.</summary>
    public bool changeOnlyAdd;

    public ChangeFields? fields;

    public void Add(WorldObject? obj)
    {
        if (!obj.IsAlive())
            return;
        obj = Base(obj);
        var component = Find(obj);
        var isNew = component == null && add;
        if (isNew)
            component = ComponentHelper.Add(TransformHelper.GetChildObject(childName, obj), name);
        if (component == null)
            return;
        if (setFields && (isNew || !changeOnlyAdd))
            fields?.Change(component);
        if (blockType == CustomControlType.Camera)
            Tarv.Control.AddCameraControl(component);
        else if (blockType == CustomControlType.Player)
            Tarv.Control.AddPlayerControl(component);
    }

    public void Remove(WorldObject? obj)
    {
        if (!obj.IsAlive() || Find(Base(obj)) is not { } component)
            return;
        if (blockType == CustomControlType.Camera)
            Tarv.Control.RemoveCameraControl(component);
        else if (blockType == CustomControlType.Player)
            Tarv.Control.RemovePlayerControl(component);
        if (add)
            EngineObject.Destroy(component);
    }

    private WorldObject Base(WorldObject obj) => fromRoot ? obj.Transform.Root.WorldObject : obj;

    private Component? Find(WorldObject obj) => onChild ? ComponentHelper.GetInChildren(obj, name) : ComponentHelper.Get(obj, name);
}

public enum CustomControlType { Player = 0, Camera = 1 }
