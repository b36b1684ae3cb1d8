using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>How a portrait is masked and placed, whatever it shows.</summary>
public abstract class BasePortrait : BaseData, IPortrait
{
    public bool useAlphaMask;

    /// <summary>Which mask cuts the portrait is said here, not by the menu settings.</summary>
    public bool useMaterial;
    public Material? maskMaterial;

    /// <summary>Where the portrait stands is said here, not by the menu or GUI box that shows it.</summary>
    public bool ownPortraitPosition;
    public PortraitPosition? portraitPosition;

    public virtual Texture? Image => null;

    public bool UseAlphaMask => useAlphaMask;

    public bool OwnPortraitPosition => ownPortraitPosition;

    public PortraitPosition? PortraitPosition => portraitPosition;

    private Material? mask;

    /// <summary>A copy of the mask, made once.</summary>
    public Material? GetMaterial() => mask = mask.Alive() ?? BaseImage.CopyMask(useMaterial ? maskMaterial : null);

    public virtual void Init() { }

    public virtual void Clear() { }
}

/// <summary>A portrait that shows a picture.</summary>
public class ImagePortrait : BasePortrait
{
    public Texture? image;

    public override Texture? Image => image;
}

/// <summary>One of several portraits, as that of a mood.</summary>
public class TypeImagePortrait : ImagePortrait
{
    [TarvEditorInfo(TarvDataType.PortraitType)] public int typeID;
}

/// <summary>A portrait that can also show an object, filmed by a camera of its own.</summary>
public abstract class PrefabViewPortrait : BasePortrait
{
    /// <summary>None until it is first asked for.</summary>
    protected PrefabViewInstance? View { get; private set; }

    public PrefabViewInstance PrefabView => View ??= new(this);

    /// <summary>The owner gives the object.</summary>
    public abstract bool CanSetPrefab { get; }

    public abstract PrefabViewCameraSettings Camera { get; }

    public abstract PrefabViewBackgroundSettings Background { get; }

    public void SetPrefab(WorldObject? prefab)
    {
        if (CanSetPrefab && prefab.IsAlive())
            PrefabView.SetPrefab(prefab);
    }

    /// <summary>Films an object instead of showing a picture.</summary>
    protected abstract bool UsesView { get; }

    /// <summary>What is filmed unless the owner gives something else, its turn in degrees, and the child that the camera looks at.</summary>
    internal abstract (WorldObject? Prefab, Vector3 Rotation, string ChildName) Model { get; }

    public override void Init()
    {
        if (UsesView && World.Current.IsPlaying)
            PrefabView.Init();
    }

    public override void Clear()
    {
        if (UsesView)
            View?.Clear();
    }
}

/// <summary>The portrait of an item and the like.</summary>
public class TypePrefabViewPortrait : PrefabViewPortrait
{
    [TarvEditorInfo(TarvDataType.PortraitType)] public int typeID;

    /// <summary>The portrait is a live picture of an object; otherwise <see cref="image"/>.</summary>
    public bool usePrefabView;

    /// <summary>The object is the one below; otherwise that of what the portrait belongs to. Only with <see cref="usePrefabView"/>.</summary>
    public bool setPrefab;
    public WorldObject? prefab;

    /// <summary>How far it is turned, in degrees.</summary>
    public Vector3 rotation;

    /// <summary>The path of the child, like "Body/Head", at which the camera looks; empty means the object itself.</summary>
    public string childName = "";

    // These overrule the menu settings.

    /// <summary>Which camera films the portrait is said here, not by the menu settings.</summary>
    public bool ownCamera;
    public PrefabViewCameraSettings? camera;

    /// <summary>What stands behind the filmed object is said here, not by the menu settings.</summary>
    public bool ownBackground;
    public PrefabViewBackgroundSettings? background;
    public Texture? image;

    public override Texture? Image => usePrefabView ? View?.Image : image;

    protected override bool UsesView => usePrefabView;

    internal override (WorldObject? Prefab, Vector3 Rotation, string ChildName) Model => (prefab, rotation, childName);

    public override bool CanSetPrefab => usePrefabView && !setPrefab;

    public override PrefabViewCameraSettings Camera => OwnOrDefault.Of(ownCamera, camera, Tarv.MenuSettings.prefabView.camera);

    public override PrefabViewBackgroundSettings Background =>
        OwnOrDefault.Of(ownBackground, background, Tarv.MenuSettings.prefabView.background);

    /// <summary>The first of a type, with the object that stands for its owner.</summary>
    public static TypePrefabViewPortrait? GetPortrait(int typeID, TypePrefabViewPortrait[] portrait, WorldObject? prefab)
    {
        var found = Array.Find(portrait, candidate => candidate.typeID == typeID);
        found?.SetPrefab(prefab);
        return found;
    }
}

/// <summary>The portrait of a combatant, which wears what the combatant wears.</summary>
public class CombatantPrefabViewPortrait : PrefabViewPortrait
{
    [TarvEditorInfo(TarvDataType.PortraitType)] public int typeID;

    /// <summary>The portrait is a live picture of an object; otherwise <see cref="image"/>.</summary>
    public bool usePrefabView;

    /// <summary>The object is the one below; otherwise that of what the portrait belongs to. Only with <see cref="usePrefabView"/>.</summary>
    public bool setPrefab;
    public WorldObject? prefab;

    /// <summary>Shows all that the combatant wears, also what usually isn't seen on him.</summary>
    public bool ignoreEquipmentViewerConditions;

    /// <summary>How far it is turned, in degrees.</summary>
    public Vector3 rotation;

    /// <summary>The path of the child, like "Body/Head", at which the camera looks; empty means the object itself.</summary>
    public string childName = "";

    // These overrule the menu settings.

    /// <summary>Which camera films the portrait is said here, not by the menu settings.</summary>
    public bool ownCamera;
    public PrefabViewCameraSettings? camera;

    /// <summary>What stands behind the filmed object is said here, not by the menu settings.</summary>
    public bool ownBackground;
    public PrefabViewBackgroundSettings? background;
    public Texture? image;

    public override Texture? Image => usePrefabView ? View?.Image : image;

    protected override bool UsesView => usePrefabView;

    internal override (WorldObject? Prefab, Vector3 Rotation, string ChildName) Model => (prefab, rotation, childName);

    public override bool CanSetPrefab => usePrefabView && !setPrefab;

    public override PrefabViewCameraSettings Camera => OwnOrDefault.Of(ownCamera, camera, Tarv.MenuSettings.prefabView.camera);

    public override PrefabViewBackgroundSettings Background =>
        OwnOrDefault.Of(ownBackground, background, Tarv.MenuSettings.prefabView.background);
}
