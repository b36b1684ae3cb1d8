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
    [TarvEditorInfo(TarvDataType.PortraitType)] public int typeID;

    /// <summary>Whether the portrait is a live view of an object, instead of the picture <see cref="image"/>.</summary>
    public bool usePrefabView;

    /// <summary>
    /// Whether to show the object <see cref="prefab"/>, instead of the one that belongs to the portrait's owner, such as a combatant's
    /// figure; used only if <see cref="usePrefabView"/> is true.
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

    /// <summary>The live view of the portrait's object; null until it is first needed.</summary>
    private PrefabViewInstance? view;

    public override Texture? Image => usePrefabView ? view?.Image : image;

    public PrefabViewInstance PrefabView => view ??= new(this);

    public PrefabViewCameraSettings Camera => OwnOrDefault.Of(ownCamera, camera, Tarv.MenuSettings.prefabView.camera);

    public PrefabViewBackgroundSettings Background => OwnOrDefault.Of(ownBackground, background, Tarv.MenuSettings.prefabView.background);

    /// <summary>
    /// Whether <see cref="SetPrefab"/> can change the object. It can't if the portrait is a picture, or if its settings choose the object.
    /// </summary>
    public bool CanSetPrefab => usePrefabView && !setPrefab;

    public void SetPrefab(WorldObject? prefab)
    {
        if (CanSetPrefab && prefab.IsAlive())
            PrefabView.SetPrefab(prefab);
    }

    public override void Init()
    {
        if (usePrefabView && World.Current.IsPlaying)
            PrefabView.Init();
    }

    public override void Clear()
    {
        if (usePrefabView)
            view?.Clear();
    }
}

/// <summary>The portrait of something that the player can own, for example an item or a recipe.</summary>
public class TypePrefabViewPortrait : PrefabViewPortrait
{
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
    /// <summary>Whether to show everything that the combatant wears, even equipment that is hidden on the figure in the scene.</summary>
    public bool ignoreEquipmentViewerConditions;
}
