using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>The base class of all portraits, with their mask and position.</summary>
public abstract class BasePortrait : BaseData, IPortrait
{
    public bool useAlphaMask;

    /// <summary>
    /// Whether the portrait has its own mask, instead of the one in the menu settings; used only if <see cref="useAlphaMask"/> is true.
    /// </summary>
    public bool useMaterial;
    public Material? maskMaterial;

    /// <summary>Whether the portrait has its own position. Otherwise the menu or GUI box that shows it sets the position.</summary>
    public bool ownPortraitPosition;
    public PortraitPosition? portraitPosition;

    public virtual Texture? Image => null;

    public bool UseAlphaMask => useAlphaMask;

    public bool OwnPortraitPosition => ownPortraitPosition;

    public PortraitPosition? PortraitPosition => portraitPosition;

    private Material? mask;

    /// <summary>
    /// Returns the portrait's own copy of its mask, which is created at the first call; null if the settings define no mask.
    /// </summary>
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

/// <summary>A picture for one type of portrait, for example for a certain mood.</summary>
public class TypeImagePortrait : ImagePortrait
{
    [TarvEditorInfo(TarvDataType.PortraitType)] public int typeID;
}

/// <summary>A portrait that is either a picture or a live view of an object. Each live view has its own camera.</summary>
public abstract class PrefabViewPortrait : BasePortrait
{
    /// <summary>The live view of the portrait's object; null until it is first needed.</summary>
    protected PrefabViewInstance? View { get; private set; }

    public PrefabViewInstance PrefabView => View ??= new(this);

    /// <summary>
    /// Whether <see cref="SetPrefab"/> has an effect. It has none if the portrait is a picture, or if its settings choose the object.
    /// </summary>
    public abstract bool CanSetPrefab { get; }

    public abstract PrefabViewCameraSettings Camera { get; }

    public abstract PrefabViewBackgroundSettings Background { get; }

    public void SetPrefab(WorldObject? prefab)
    {
        if (CanSetPrefab && prefab.IsAlive())
            PrefabView.SetPrefab(prefab);
    }

    /// <summary>Whether the portrait is a live view of an object, instead of a picture.</summary>
    protected abstract bool UsesView { get; }

    /// <summary>
    /// The object to show if <see cref="SetPrefab"/> hasn't set one, the rotation of the shown object in degrees, and the path of the
    /// child at which the camera looks.
    /// </summary>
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

/// <summary>The portrait of something that the player can own, for example an item or a recipe.</summary>
public class TypePrefabViewPortrait : PrefabViewPortrait
{
    [TarvEditorInfo(TarvDataType.PortraitType)] public int typeID;

    /// <summary>Whether the portrait is a live view of an object, instead of the picture <see cref="image"/>.</summary>
    public bool usePrefabView;

    /// <summary>
    /// Whether to show the object <see cref="prefab"/>, instead of the one that belongs to the portrait's owner;
    /// used only if <see cref="usePrefabView"/> is true.
    /// </summary>
    public bool setPrefab;

    /// <summary>The object to show if <see cref="setPrefab"/> is true, or if the portrait's owner has no object.</summary>
    public WorldObject? prefab;

    /// <summary>How far the object in the live view is turned, in degrees.</summary>
    public Vector3 rotation;

    /// <summary>The path of the child that the camera looks at, for example "Body/Head". Empty for the object itself.</summary>
    public string childName = "";

    /// <summary>Whether the portrait has its own camera, instead of the one in the menu settings.</summary>
    public bool ownCamera;
    public PrefabViewCameraSettings? camera;

    /// <summary>Whether the portrait has its own background, instead of the one in the menu settings.</summary>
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

    /// <summary>
    /// Returns the first portrait of a type, or null if there is none. If the portrait is a live view, it now shows
    /// <paramref name="prefab"/>, unless its settings name another object.
    /// </summary>
    public static TypePrefabViewPortrait? GetPortrait(int typeID, TypePrefabViewPortrait[] portrait, WorldObject? prefab)
    {
        var found = Array.Find(portrait, candidate => candidate.typeID == typeID);
        found?.SetPrefab(prefab);
        return found;
    }
}

/// <summary>The portrait of a combatant. In a live view, the figure wears what the combatant wears.</summary>
public class CombatantPrefabViewPortrait : PrefabViewPortrait
{
    [TarvEditorInfo(TarvDataType.PortraitType)] public int typeID;

    /// <summary>Whether the portrait is a live view of an object, instead of the picture <see cref="image"/>.</summary>
    public bool usePrefabView;

    /// <summary>
    /// Whether to show the object <see cref="prefab"/>, instead of the combatant's own figure; used
    /// only if <see cref="usePrefabView"/> is true.
    /// </summary>
    public bool setPrefab;

    /// <summary>The object to show if <see cref="setPrefab"/> is true, or if the combatant has no figure.</summary>
    public WorldObject? prefab;

    /// <summary>Whether to show everything that the combatant wears, even equipment that is hidden on the figure in the scene.</summary>
    public bool ignoreEquipmentViewerConditions;

    /// <summary>How far the object in the live view is turned, in degrees.</summary>
    public Vector3 rotation;

    /// <summary>The path of the child that the camera looks at, for example "Body/Head". Empty for the object itself.</summary>
    public string childName = "";

    /// <summary>Whether the portrait has its own camera, instead of the one in the menu settings.</summary>
    public bool ownCamera;
    public PrefabViewCameraSettings? camera;

    /// <summary>Whether the portrait has its own background, instead of the one in the menu settings.</summary>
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
