using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Where portraits that show objects are filmed: far away from the scene, each at its own place.</summary>
public class PrefabViewSettings : BaseData
{
    public PrefabViewCameraSettings camera = new();
    public PrefabViewPrefabSettings prefab = new();
    public PrefabViewBackgroundSettings background = new();

    private readonly Dictionary<TargetTexture, Queue<TargetTexture>> textures = [];
    private WorldObject? parent;

    /// <summary>All that is filmed lies below it.</summary>
    public Transform Parent
    {
        get
        {
            if (!parent.IsAlive())
                parent = TarvCore.Instance.AddOwn("_PrefabView");
            return parent.Transform;
        }
    }

    // Textures that nobody uses are kept, by the one that they were made after.

    public TargetTexture? GetRenderTexture(TargetTexture? texture) =>
        texture.IsAlive() && textures.TryGetValue(texture, out var free) && free.TryDequeue(out var found) ? found : null;

    public void ReturnRenderTexture(TargetTexture? texture, TargetTexture? instance)
    {
        if (!texture.IsAlive() || !instance.IsAlive())
            return;
        instance.Release();
        if (!textures.TryGetValue(texture, out var free))
            textures[texture] = free = new();
        free.Enqueue(instance);
    }

    /// <summary>Places an object beside what is filmed.</summary>
    internal static void Place(WorldObject placed, Transform target, Vector3 offset, bool localSpace) =>
        placed.Transform.Position = localSpace ? target.PointToWorld(offset) : target.Position + offset;
}

/// <summary>The camera that films one portrait.</summary>
public class PrefabViewCameraSettings : BaseData
{
    /// <summary>The template of the camera that films portraits.</summary>
    public WorldObject? prefab;

    /// <summary>How far the camera stands from what it films.</summary>
    public Vector3 offset = new(0, 0, 2);

    /// <summary>The offset follows the filmed object's rotation: its Z points where the object looks.</summary>
    public bool localSpace = true;

    /// <summary>The camera is turned to what it films; otherwise it keeps its own rotation.</summary>
    public bool lookAt = true;

    /// <summary>The picture into which the camera films: its size and kind. Each portrait has one of its own.</summary>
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

/// <summary>Where the filmed objects stand, and what is done to them so that they stand still.</summary>
public class PrefabViewPrefabSettings : BaseData
{
    /// <summary>Where the first filmed object stands, far from everything that the player can see.</summary>
    public Vector3 position = new(-1000, -1000, -1000);

    /// <summary>How far each filmed object stands from the one before, so that none is seen in another's picture.</summary>
    public Vector3 offset = new(0, -10, 0);

    /// <summary>The layer that the cameras film.</summary>
    public int viewLayer;
    public bool setChildLayers = true;

    /// <summary>
    /// Filmed objects have no colliders, so that they don't push each other; <see cref="rigidbodiesKinematic"/> does the same
    /// for their bodies.
    /// </summary>
    public bool disableColliders;
    public bool rigidbodiesKinematic;

    /// <summary>Which places are taken.</summary>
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

    /// <param name="spawnIndex">The place; −1 takes a free one.</param>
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

    /// <summary>What is filmed neither falls nor meets anything.</summary>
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

    /// <param name="prefabInstance">May have ended by itself; its place becomes free all the same.</param>
    /// <param name="spawnIndex">−1 keeps the place.</param>
    public void DestroyPrefabInstance(WorldObject? prefabInstance, int spawnIndex)
    {
        // At once: its place can be taken in this very frame, and the next camera would film both.
        EngineObject.DestroyNow(prefabInstance);
        if (spawnIndex >= 0 && spawnIndex < taken.Count)
            taken[spawnIndex] = false;
    }
}

/// <summary>What stands behind a filmed object.</summary>
public class PrefabViewBackgroundSettings : BaseData
{
    /// <summary>The template that stands behind what is filmed; none for nothing.</summary>
    public WorldObject? prefab;

    /// <summary>How far the background stands from what is filmed.</summary>
    public Vector3 offset;

    /// <summary>The offset follows the filmed object's rotation: its Z points where the object looks.</summary>
    public bool localSpace = true;

    /// <summary>By how much the background is turned, in degrees.</summary>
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

/// <summary>An object that is being filmed, as long as somebody shows it.</summary>
public class PrefabViewInstance(PrefabViewPortrait setting)
{
    private WorldObject? usedPrefab, background, camera;
    private TargetTexture? texture;

    /// <summary>Those who show it now.</summary>
    private int users;

    /// <summary>−1 while it has no place.</summary>
    private int spawnIndex = -1;

    private static PrefabViewPrefabSettings Places => Tarv.MenuSettings.prefabView.prefab;

    public PrefabViewPortrait Setting => setting;

    /// <summary>None while nobody shows it.</summary>
    public Texture? Image => texture;

    [Living] public WorldObject? PrefabInstance { get => field.Alive(); private set; }

    /// <summary>What the camera looks at.</summary>
    private static Transform Target(WorldObject shown, PrefabViewPortrait setting) => TransformHelper.GetChild(setting.Model.ChildName, shown.Transform)!;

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
        PrefabInstance = Places.CreatePrefabInstance(usedPrefab.Alive() ?? setting.Model.Prefab, setting.Model.Rotation, ref spawnIndex);

    /// <summary>Somebody begins to show it.</summary>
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

    /// <summary>Somebody ends; with the last one all that was filmed is gone.</summary>
    public void Clear()
    {
        if (users == 0 || --users > 0)
            return;
        Places.DestroyPrefabInstance(PrefabInstance, spawnIndex);
        EngineObject.DestroyNow(background);
        EngineObject.DestroyNow(camera);
        Tarv.MenuSettings.prefabView.ReturnRenderTexture(setting.Camera.renderTexture, texture);
        (spawnIndex, background, camera, texture) = (-1, null, null, null);
    }
}

/// <summary>A combatant's own view, since two of one definition can wear different things.</summary>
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
