/*
 * Holds the settings for portraits and, separately, the state of a combatant's prefab view while
 * it exists. The portrait classes share the mask and position options of a common base, and each
 * adds the data for its own source: a plain texture, a prefab or a combatant. The state class
 * isn't stored data like them; it points back to the setting it belongs to.
 */
using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public abstract class BasePortrait : BaseData, IPortrait
{
    public bool useAlphaMask;
    public bool useMaterial;
    /// <summary>
    /// Null by default and independent of useMaterial, so the switch can be on while no material is
    /// set.
    /// </summary>
    public Material? maskMaterial;
    public bool ownPortraitPosition;
    public PortraitPosition? portraitPosition;

    public virtual Texture Image => throw new NotImplementedException();

    public virtual bool UseAlphaMask => throw new NotImplementedException();

    public virtual bool OwnPortraitPosition => throw new NotImplementedException();

    public virtual PortraitPosition PortraitPosition => throw new NotImplementedException();

    public virtual object? GetMaterial() => throw new NotImplementedException();

    public virtual void Init() => throw new NotImplementedException();

    public virtual void Clear() => throw new NotImplementedException();

    public virtual void SetPrefab(WorldObject prefab) => throw new NotImplementedException();

    public virtual void SetEquipmentViewers() => throw new NotImplementedException();
}

public class ImagePortrait : BasePortrait
{
    public Texture? image;
}

public class TypeImagePortrait : ImagePortrait
{
    [TarvEditorInfo(TarvDataType.PortraitType)] public int typeID;
}

public class TypePrefabViewPortrait : BasePortrait
{
    /// <summary>
    /// Declared separately from the field in TypeImagePortrait. The two classes share only
    /// BasePortrait, so code that looks up portraits by type has to check both.
    /// </summary>
    [TarvEditorInfo(TarvDataType.PortraitType)] public int typeID;
    public bool usePrefabView;
    public bool setPrefab;
    public WorldObject? prefab;

    /// <summary>Degrees.</summary>
    public Vector3 rotation;
    public string childName = "";
    public bool ownCamera;
    public PrefabViewCameraSettings? camera;
    public bool ownBackground;
    public PrefabViewBackgroundSettings? background;
    /// <summary>
    /// Not inherited, since this class doesn't derive from ImagePortrait; a test for ImagePortrait
    /// therefore misses it.
    /// </summary>
    public Texture? image;

    public override object? GetMaterial() => throw new NotImplementedException();
}

public class CombatantPrefabViewPortrait : BasePortrait
{
    public bool ignoreEquipmentViewerConditions;
}

public class CombatantPrefabViewInstance
{
    /// <summary>
    /// A reference, not a copy: changes to the setting show in every instance that points to it.
    /// </summary>
    public CombatantPrefabViewPortrait? setting;
    public WorldObject? usedPrefab;
    public WorldObject? prefabInstance;
    public int viewCounter;

    /// <summary>−1 means none.</summary>
    public int spawnIndex = -1;
    public WorldObject? backgroundInstance;
    public WorldObject? cameraInstance;
    public TargetTexture? renderTexture;
}
