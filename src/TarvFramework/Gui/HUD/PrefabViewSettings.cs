using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Settings for portraits that are live views of objects. The objects stand far away from the scene,
/// each at its own position and with its own camera.
/// </summary>
public class PrefabViewSettings : BaseData
{
    public PrefabViewCameraSettings camera = new();
    public PrefabViewPrefabSettings prefab = new();
    public PrefabViewBackgroundSettings background = new();

    private readonly Dictionary<TargetTexture, Queue<TargetTexture>> textures = [];
    private WorldObject? parent;

    /// <summary>The parent of all objects that are filmed for portraits.</summary>
    public Transform Parent
    {
        get
        {
            if (!parent.IsAlive())
                parent = TarvCore.Instance.AddOwn("_PrefabView");
            return parent.Transform;
        }
    }

    /// <summary>
    /// Returns a copy of the template <paramref name="texture"/> that was made for another portrait and is no longer
    /// needed there. Returns null if there is no such copy.
    /// </summary>
    public TargetTexture? GetRenderTexture(TargetTexture? texture) =>
        texture.IsAlive() && textures.TryGetValue(texture, out var free) && free.TryDequeue(out var found) ? found : null;

    /// <summary>Keeps a texture that a portrait no longer needs, so that other portraits with the same template can use it.</summary>
    public void ReturnRenderTexture(TargetTexture? texture, TargetTexture? instance)
    {
        if (!texture.IsAlive() || !instance.IsAlive())
            return;
        instance.Release();
        if (!textures.TryGetValue(texture, out var free))
            textures[texture] = free = new();
        free.Enqueue(instance);
    }

    /// <summary>Places a camera or a background relative to the object in the live view.</summary>
    internal static void Place(WorldObject placed, Transform target, Vector3 offset, bool localSpace) =>
        placed.Transform.Position = localSpace ? target.PointToWorld(offset) : target.Position + offset;
}

/// <summary>The camera of a portrait that is a live view of an object.</summary>
public class PrefabViewCameraSettings : BaseData
{
    /// <summary>The template of the camera; null for no live view.</summary>
    public WorldObject? prefab;

    /// <summary>Where the camera is, relative to the part of the object that it looks at, in units.</summary>
    public Vector3 offset = new(0, 0, 2);

    /// <summary>
    /// Whether <see cref="offset"/> turns with the part that the camera looks at. A camera with a positive Z then stays in front of
    /// this part.
    /// </summary>
    public bool localSpace = true;

    /// <summary>
    /// Whether the camera is turned towards the object in the live view. Otherwise it keeps the rotation of its template.
    /// </summary>
    public bool lookAt = true;

    /// <summary>
    /// The template of the texture that the camera draws into, with its size and format. Each portrait uses its own copy.
    /// </summary>
    public TargetTexture? renderTexture;

    public WorldObject? CreateCamera(Transform target, TargetTexture? texture)
    {
        if (!prefab.IsAlive())
            return null;
        var made = HaldenWrapper.Instantiate(prefab);
        made.Transform.SetParent(Tarv.MenuSettings.prefabView.Parent);
        SetCameraPosition(made, target);
        if (lookAt)
            made.Transform.Rotation = VectorHelper.LookAt(made.Transform.Position, target.Position);
        made.Get<Camera>().Alive()?.Target = texture;
        return made;
    }

    public void SetCameraPosition(WorldObject prefabInstance, Transform target) =>
        PrefabViewSettings.Place(prefabInstance, target, offset, localSpace);

    public TargetTexture? CreateTexture() => !renderTexture.IsAlive() ? null
        : Tarv.MenuSettings.prefabView.GetRenderTexture(renderTexture).Alive() ?? new(renderTexture.Description);
}

/// <summary>Settings for the objects in live views: where they stand, and whether physics can move them.</summary>
public class PrefabViewPrefabSettings : BaseData
{
    /// <summary>The position of the first object in a live view, far from everything else that the player can see.</summary>
    public Vector3 position = new(-1000, -1000, -1000);

    /// <summary>
    /// The distance and direction from each object in a live view to the next one. It must be so large that no camera sees two of them.
    /// </summary>
    public Vector3 offset = new(0, -10, 0);

    /// <summary>The layer of the objects in live views. The cameras of these views must show this layer.</summary>
    public int viewLayer;
    public bool setChildLayers = true;

    /// <summary>Whether to switch off the colliders of the objects in live views, so that they don't push each other.</summary>
    public bool disableColliders;
    public bool rigidbodiesKinematic;

    /// <summary>For each place for a live view, whether an object stands there.</summary>
    private readonly List<bool> taken = [];

    private int TakePlace()
    {
        var place = taken.IndexOf(false);
        if (place < 0)
        {
            place = taken.Count;
            taken.Add(true);
        }
        taken[place] = true;
        return place;
    }

    /// <param name="spawnIndex">The index of the place where the object stands. Pass −1 for any free
    /// place; its index is then returned here.</param>
    public WorldObject? CreatePrefabInstance(WorldObject? prefab, Vector3 rotation, ref int spawnIndex)
    {
        if (!prefab.IsAlive())
            return null;
        if (spawnIndex < 0)
            spawnIndex = TakePlace();
        var made = HaldenWrapper.Instantiate(prefab, position + offset * spawnIndex, Maths.FromEuler(rotation));
        made.Transform.SetParent(Tarv.MenuSettings.prefabView.Parent);
        SetPrefabInstanceComponents(made);
        return made;
    }

    /// <summary>
    /// Prepares an object for a live view by setting its layer. The settings can also switch off its colliders and physics.
    /// </summary>
    public void SetPrefabInstanceComponents(WorldObject prefabInstance)
    {
        foreach (var placer in prefabInstance.AllInChildren<PlaceOnGround>(inactive: true))
            placer.Enabled = false;
        if (disableColliders)
            foreach (var collider in prefabInstance.AllInChildren<ColliderBase>(inactive: true))
                collider.Enabled = false;
        if (rigidbodiesKinematic)
            foreach (var body in prefabInstance.AllInChildren<BodyBase>(inactive: true))
                body.IsKinematic = true;
        SetLayer(prefabInstance);
    }

    internal void SetLayer(WorldObject shown)
    {
        shown.Layer = viewLayer;
        if (setChildLayers)
            foreach (var child in shown.AllInChildren<Transform>(inactive: true))
                child.WorldObject.Layer = viewLayer;
    }

    /// <param name="prefabInstance">The object to remove from the live view. It may be null or already destroyed.</param>
    /// <param name="spawnIndex">The index of the object's position, which becomes free; −1 if another
    /// object will take the position over.</param>
    public void DestroyPrefabInstance(WorldObject? prefabInstance, int spawnIndex)
    {
        // The object is destroyed immediately. Otherwise the camera could show it together with the next object at this position.
        EngineObject.DestroyNow(prefabInstance);
        if (spawnIndex >= 0 && spawnIndex < taken.Count)
            taken[spawnIndex] = false;
    }
}

/// <summary>The background behind the object in a live view.</summary>
public class PrefabViewBackgroundSettings : BaseData
{
    /// <summary>The template of the background; null for no background.</summary>
    public WorldObject? prefab;

    /// <summary>Where the background is, relative to the object in the live view, in units.</summary>
    public Vector3 offset;

    /// <summary>
    /// Whether <see cref="offset"/> turns with the object in the live view. A negative Z then
    /// always places the background behind the object.
    /// </summary>
    public bool localSpace = true;

    /// <summary>How far the background is turned, in degrees.</summary>
    public Vector3 rotation;

    public WorldObject? CreateBackground(Transform target)
    {
        if (!prefab.IsAlive())
            return null;
        var made = HaldenWrapper.Instantiate(prefab);
        made.Transform.SetParent(Tarv.MenuSettings.prefabView.Parent);
        made.Transform.Rotation *= Maths.FromEuler(rotation);
        SetBackgroundPosition(made, target);
        Tarv.MenuSettings.prefabView.prefab.SetLayer(made);
        return made;
    }

    public void SetBackgroundPosition(WorldObject prefabInstance, Transform target) =>
        PrefabViewSettings.Place(prefabInstance, target, offset, localSpace);
}

/// <summary>A portrait that is a live view of an object. The object exists as long as the portrait is shown somewhere.</summary>
public class PrefabViewInstance(PrefabViewPortrait setting)
{
    private WorldObject? usedPrefab, background, camera;
    private TargetTexture? texture;

    /// <summary>How many boxes and other displays are showing the portrait now.</summary>
    private int users;

    /// <summary>
    /// The index of the place in the scene where the object stands; −1 without an object. No other live view uses the same place.
    /// </summary>
    private int spawnIndex = -1;

    private static PrefabViewPrefabSettings Places => Tarv.MenuSettings.prefabView.prefab;

    public PrefabViewPortrait Setting => setting;

    /// <summary>The image from the camera; null while the portrait isn't shown.</summary>
    public Texture? Image => texture;

    [Living] public WorldObject? PrefabInstance { get => field.Alive(); private set; }

    /// <summary>Returns the part of the object that the camera looks at.</summary>
    private static Transform Target(WorldObject shown, PrefabViewPortrait setting) => TransformHelper.GetChild(setting.childName, shown.Transform)!;

    public void SetPrefab(WorldObject prefab)
    {
        if (!prefab.IsAlive() || prefab == usedPrefab)
            return;
        usedPrefab = prefab;
        if (users == 0)
            return;
        Places.DestroyPrefabInstance(PrefabInstance, -1);
        if (Spawn() is not { } shown)
            return;
        if (background.IsAlive())
            setting.Background.SetBackgroundPosition(background, shown.Transform);
        if (camera.IsAlive())
            setting.Camera.SetCameraPosition(camera, Target(shown, setting));
    }

    private WorldObject? Spawn() =>
        PrefabInstance = Places.CreatePrefabInstance(usedPrefab.Alive() ?? setting.prefab, setting.rotation, ref spawnIndex);

    /// <summary>
    /// Called when something, such as a HUD, begins to show the portrait. Creates the object, the camera and the background if they
    /// don't exist yet.
    /// </summary>
    public void Init()
    {
        users++;
        if ((PrefabInstance ?? Spawn()) is not { } shown)
            return;
        if (!background.IsAlive())
            background = setting.Background.CreateBackground(shown.Transform);
        texture = texture.Alive() ?? setting.Camera.CreateTexture();
        if (!texture.IsAlive())
            return;
        texture.Create();
        if (!camera.IsAlive())
            camera = setting.Camera.CreateCamera(Target(shown, setting), texture);
    }

    /// <summary>Called when something stops showing the portrait. Destroys the portrait's object if nothing else shows it.</summary>
    public void Clear()
    {
        if (users == 0 || --users > 0)
            return;
        Places.DestroyPrefabInstance(PrefabInstance, spawnIndex);
        EngineObject.DestroyNow(background);
        EngineObject.DestroyNow(camera);
        Tarv.MenuSettings.prefabView.ReturnRenderTexture(setting.Camera.renderTexture, texture);
        spawnIndex = -1;
        background = null;
        camera = null;
        texture = null;
    }
}

/// <summary>
/// A combatant's own live view. Combatants can't share one, since two with the same definition can wear different things.
/// </summary>
public class PrefabViewCombatant(Combatant combatant, CombatantPrefabViewPortrait setting) : IPortrait
{
    private readonly PrefabViewInstance view = new(setting);

    public Combatant Combatant => combatant;

    public Texture? Image => view.Image;

    public bool UseAlphaMask => setting.UseAlphaMask;

    public bool OwnPortraitPosition => setting.OwnPortraitPosition;

    public PortraitPosition? PortraitPosition => setting.PortraitPosition;

    public Material? GetMaterial() => setting.GetMaterial();

    public void SetPrefab(WorldObject? prefab)
    {
        if (!prefab.IsAlive())
            return;
        view.SetPrefab(prefab);
        SetEquipmentViewers();
    }

    /// <summary>Shows what the combatant wears now.</summary>
    public void SetEquipmentViewers()
    {
        if (view.PrefabInstance is not { } shown)
            return;
        foreach (var viewer in shown.AllInChildren<EquipmentViewer>(inactive: true))
        {
            (viewer.IsPrefabViewPortrait, viewer.IgnoreConditions) = (true, setting.ignoreEquipmentViewerConditions);
            viewer.Combatant = combatant;
        }
    }

    public void Init()
    {
        view.Init();
        SetEquipmentViewers();
    }

    public void Clear() => view.Clear();
}
