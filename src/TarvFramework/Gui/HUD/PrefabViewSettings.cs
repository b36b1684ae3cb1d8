using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Where portraits that show objects are filmed: far away from the scene, each at its own place.</summary>
public class PrefabViewSettings : BaseData
{
    public PrefabViewCameraSettings camera = new();
    public PrefabViewPrefabSettings prefab = new();
    public PrefabViewBackgroundSettings background = new();

    /// <summary>All that is filmed lies below it.</summary>
    public Transform Parent => throw new NotImplementedException();

    // Textures that nobody uses are kept, by the one that they were made after.

    public TargetTexture? GetRenderTexture(TargetTexture? texture) => throw new NotImplementedException();

    public void ReturnRenderTexture(TargetTexture? texture, TargetTexture? instance) => throw new NotImplementedException();
}

public class PrefabViewCameraSettings : BaseData
{
    /// <summary>An object with a camera.</summary>
    public WorldObject? prefab;
    public Vector3 offset = new(0, 0, 2);

    /// <summary>The offset turns with what is filmed.</summary>
    public bool localSpace = true;
    public bool lookAt = true;

    /// <summary>Each portrait has its own one like this.</summary>
    public TargetTexture? renderTexture;

    public WorldObject? CreateCamera(Transform target, TargetTexture? texture) => throw new NotImplementedException();

    public void SetCameraPosition(WorldObject prefabInstance, Transform target) => throw new NotImplementedException();

    public TargetTexture? CreateTexture() => throw new NotImplementedException();
}

public class PrefabViewPrefabSettings : BaseData
{
    /// <summary>The first place.</summary>
    public Vector3 position = new(-1000, -1000, -1000);

    /// <summary>From one place to the next.</summary>
    public Vector3 offset = new(0, -10, 0);

    /// <summary>The layer that the cameras film.</summary>
    public int viewLayer;
    public bool setChildLayers = true;
    public bool disableColliders;
    public bool rigidbodiesKinematic;

    /// <param name="spawnIndex">The place; −1 takes a free one.</param>
    public WorldObject? CreatePrefabInstance(
        WorldObject? prefab, Vector3 rotation, ref int spawnIndex) => throw new NotImplementedException();

    public void SetPrefabInstanceComponents(WorldObject prefabInstance) => throw new NotImplementedException();

    /// <param name="spawnIndex">−1 keeps the place.</param>
    public void DestroyPrefabInstance(WorldObject prefabInstance, int spawnIndex) => throw new NotImplementedException();
}

public class PrefabViewBackgroundSettings : BaseData
{
    public WorldObject? prefab;
    public Vector3 offset;

    /// <summary>The offset turns with what is filmed.</summary>
    public bool localSpace = true;

    /// <summary>Degrees.</summary>
    public Vector3 rotation;

    public WorldObject? CreateBackground(Transform target) => throw new NotImplementedException();

    public void SetBackgroundPosition(WorldObject prefabInstance, Transform target) => throw new NotImplementedException();
}

/// <summary>An object that is being filmed, as long as somebody shows it.</summary>
public class PrefabViewInstance(PrefabViewPortrait setting)
{
    public PrefabViewPortrait Setting => setting;

    /// <summary>None while nobody shows it.</summary>
    public Texture? Image => throw new NotImplementedException();

    public WorldObject? PrefabInstance => throw new NotImplementedException();

    public void SetPrefab(WorldObject prefab) => throw new NotImplementedException();

    public void Init() => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();
}

/// <summary>A combatant's own view, since two of one definition can wear different things.</summary>
public class PrefabViewCombatant(Combatant combatant, CombatantPrefabViewPortrait setting) : IPortrait
{
    public Combatant Combatant => combatant;

    public Texture? Image => throw new NotImplementedException();

    public bool UseAlphaMask => setting.UseAlphaMask;

    public bool OwnPortraitPosition => setting.OwnPortraitPosition;

    public PortraitPosition? PortraitPosition => setting.PortraitPosition;

    public Material? GetMaterial() => setting.GetMaterial();

    public void SetPrefab(WorldObject? prefab) => throw new NotImplementedException();

    /// <summary>Shows what the combatant wears now.</summary>
    public void SetEquipmentViewers() => throw new NotImplementedException();

    public void Init() => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();
}
