/*
 * Holds the data for portraits that are live views of objects: PrefabViewSettings groups the
 * camera, object and background settings, and PrefabViewInstance keeps the state of one view.
 * Values pass through public fields, with no checks when they are set. The methods, and the
 * properties of PrefabViewCombatant, throw NotImplementedException when used.
 */
using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class PrefabViewSettings : BaseData
{
    /// <summary>
    /// These three stay null until something assigns them, so check each one before reading its
    /// values.
    /// </summary>
    public PrefabViewCameraSettings? camera;
    public PrefabViewPrefabSettings? prefab;
    public PrefabViewBackgroundSettings? background;

    public void ReturnRenderTexture(Texture texture, HUD? instance) => throw new NotImplementedException();
}

public class PrefabViewCameraSettings : BaseData
{
    public WorldObject? prefab;
    /// <summary>
    /// With localSpace true, this is measured along the target's own axes, so the default lies 2
    /// units along its Z axis however it is turned.
    /// </summary>
    public Vector3 offset = new(0, 0, 2);
    public bool localSpace = true;
    public bool lookAt = true;

    public void SetCameraPosition(WorldObject prefabInstance, Combatant target) => throw new NotImplementedException();
}

public class PrefabViewPrefabSettings : BaseData
{
    public Vector3 position = new(-1000, -1000, -1000);
    /// <summary>
    /// The step between neighbouring places: place n is at position + offset * n, so place 3 is at
    /// (-1000, -1030, -1000) with these defaults.
    /// </summary>
    public Vector3 offset = new(0, -10, 0);
    public int viewLayer;
    public bool setChildLayers = true;
    public bool disableColliders;
    public bool rigidbodiesKinematic;

    public void SetPrefabInstanceComponents(WorldObject prefabInstance) => throw new NotImplementedException();

    public void DestroyPrefabInstance(WorldObject prefabInstance, int spawnIndex) => throw new NotImplementedException();
}

public class PrefabViewBackgroundSettings : BaseData
{
    public WorldObject? prefab;
    /// <summary>
    /// Starts at zero, which puts the background exactly at the target's position.
    /// </summary>
    public Vector3 offset;
    public bool localSpace = true;
    public Vector3 rotation;

    public void SetBackgroundPosition(WorldObject prefabInstance, Combatant target) => throw new NotImplementedException();
}

public class PrefabViewInstance
{
    public TypePrefabViewPortrait? setting;
    public WorldObject? usedPrefab;
    public WorldObject? prefabInstance;
    public int viewCounter;

    /// <summary>−1 means none.</summary>
    public int spawnIndex;
    public WorldObject? backgroundInstance;
    public WorldObject? cameraInstance;
    public TargetTexture? renderTexture;
}

public class PrefabViewCombatant : IPortrait
{
    public Texture Image => throw new NotImplementedException();

    public bool UseAlphaMask => throw new NotImplementedException();

    public bool OwnPortraitPosition => throw new NotImplementedException();

    public PortraitPosition PortraitPosition => throw new NotImplementedException();

    public object? GetMaterial() => throw new NotImplementedException();

    public void Init() => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();

    public void SetPrefab(WorldObject prefab) => throw new NotImplementedException();

    public void SetEquipmentViewers() => throw new NotImplementedException();
}
