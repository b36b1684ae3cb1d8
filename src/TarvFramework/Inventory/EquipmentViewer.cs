using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Attached to a part of a combatant's figure, such as a hand: shows the equipment that is worn at one equipment part.</summary>
[MenuPath("Tarv Framework/Controls/Equipment Viewer"), SceneIcon("EquipmentViewer.psd")]
public class EquipmentViewer : Script
{
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public bool setScale;
    public Vector3 equipmentScale = new(1, 1, 1);

    /// <summary>
    /// Whether the object named in <see cref="childRenderer"/> gets the material of the worn piece, instead of the object to
    /// which this viewer is attached.
    /// </summary>
    public bool useChildRenderer;

    /// <summary>
    /// The name of the object that gets the material, or its path from the root object; used only
    /// if <see cref="useChildRenderer"/> is true.
    /// </summary>
    public string childRenderer = "";

    /// <summary>Whether the worn piece replaces the object's material at <see cref="materialIndex"/>, instead of the first material.</summary>
    public bool useMaterialIndex;

    public int materialIndex;

    /// <summary>
    /// Whether the equipment is shown only while the combatant is in a battle. This flag is ignored if
    /// <see cref="gameState"/> requires that there is no battle.
    /// </summary>
    public bool onlyCombatantBattle;

    public GameState gameState = new();

    /// <summary>Whether <see cref="variableCondition"/> checks the variables of the combatant's object, instead of the game's.</summary>
    public bool checkObjectVariables;

    public VariableCondition variableCondition = new();

    /// <summary>
    /// The names of child objects of the object that shows the equipment. Each child follows the object
    /// with the same index in <see cref="linkTo"/>.
    /// </summary>
    public string[] childName = [];

    /// <summary>
    /// The names of the objects that the children in <see cref="childName"/> follow, for example the wearer's
    /// hand. A name can also be a path from the root object.
    /// </summary>
    public string[] linkTo = [];

    private Combatant? combatant;

    /// <summary>Whether a combatant has been set or searched for.</summary>
    private bool combatantChecked;
    private bool ignoreConditions;

    // The worn piece, the object and the material that show it, and whether these two are visible at the moment.
    private (EquipSet Type, int ID, int Level) last = nothing;
    private WorldObject? prefabInstance;
    private WornMaterial? material;
    private bool displayed;

    /// <summary>The children in <see cref="childName"/>, each with the object that it follows.</summary>
    private (Transform Child, Transform Link)[] links = [];

    private static readonly (EquipSet, int, int) nothing = (EquipSet.None, -1, -1);

    public Combatant? Combatant
    {
        get => combatant;
        set
        {
            if (combatant == value)
                return;
            combatant?.Equipment.Changed -= EquipmentChanged;
            combatant = value;
            if (combatant == null)
                return;
            combatantChecked = true;
            FindRenderer();
            combatant.Equipment.Changed += EquipmentChanged;
            CheckEquipment();
        }
    }

    /// <summary>Whether the viewer now shows an object for the worn piece of equipment.</summary>
    public bool IsShowing => displayed && prefabInstance.IsAlive();

    /// <summary>Whether the viewer belongs to a figure in a portrait, where pieces can have a different look.</summary>
    public bool IsPrefabViewPortrait { get; set; }

    public bool IgnoreConditions
    {
        get => ignoreConditions;
        set
        {
            if (ignoreConditions == value)
                return;
            ignoreConditions = value;
            CheckVisible();
        }
    }

    private WorldObject Root => Transform.Root.WorldObject;

    protected override void WhenStarted() => FindCombatant();

    protected override void EveryFrame()
    {
        if (!combatantChecked)
            CheckEquipment();
        CheckVisible();
    }

    protected override void LateInFrame()
    {
        if (Tarv.Game.Paused || !prefabInstance.IsAlive())
            return;
        foreach (var (child, link) in links)
            if (child.IsAlive() && link.IsAlive())
                child.SetPlace(link.Position, link.Rotation);
    }

    protected override void WhenDestroyed() => combatant?.Equipment.Changed -= EquipmentChanged;

    private void FindRenderer()
    {
        var carrier = useChildRenderer ? TransformHelper.GetChildObject(childRenderer, Root)! : WorldObject;
        var renderer = carrier.Get<Renderer>();
        if (renderer != material?.Renderer)
            material = renderer.IsAlive() ? new(renderer, useMaterialIndex ? materialIndex : 0) : null;
    }

    /// <summary>Finds the combatant that this object belongs to, unless one has been set.</summary>
    public void FindCombatant() => Combatant ??= ComponentHelper.GetCombatant(WorldObject);

    public void EquipmentChanged(Combatant changed)
    {
        if (changed == combatant)
            CheckEquipment();
    }

    private void CheckEquipment()
    {
        if (combatant == null)
        {
            if (combatantChecked)
                return;
            combatantChecked = true;
            Combatant = ComponentHelper.GetCombatant(WorldObject);
            // An object that doesn't belong to a combatant will never have a piece of equipment to show.
            if (combatant == null)
                Destroy(this);
            return;
        }
        var worn = FindWorn(combatant.Equipment);
        var next = worn == null ? nothing : (worn.Type, worn.ID, worn.Level);
        if (next == last)
            return;
        TakeOff();
        last = next;
        if (worn?.Setting != null)
            PutOn(worn);
    }

    /// <summary>
    /// Returns the piece of equipment that this object shows, or null if there is none. A piece that fills several equipment
    /// parts is stored at only one of them, and is looked up there.
    /// </summary>
    private EquipShortcut? FindWorn(CombatantEquipment equipment)
    {
        if (partID < 0 || partID >= Tarv.EquipmentParts.Count)
            return null;
        var slot = equipment[partID];
        return slot is { Available: true, DisplayViewer: true, IsBlocked: false } ? equipment[slot.GetRealPartID(partID)].Equipment : null;
    }

    private void TakeOff()
    {
        HaldenWrapper.Destroy(prefabInstance);
        prefabInstance = null;
        links = [];
        material?.TakeOff();
    }

    private void PutOn(EquipShortcut worn)
    {
        displayed = true;
        material?.PutOn(worn.GetViewerMaterial(IsPrefabViewPortrait));
        prefabInstance = worn.GetViewerPrefabInstance(Transform, IsPrefabViewPortrait);
        if (!prefabInstance.IsAlive())
            return;
        if (setScale)
            prefabInstance.Transform.LocalScale = equipmentScale;
        LinkChildren(prefabInstance);
        if (IsPrefabViewPortrait)
            Tarv.MenuSettings.prefabView.prefab.SetPrefabInstanceComponents(prefabInstance);
        CheckVisible();
    }

    private void LinkChildren(WorldObject shown)
    {
        links = [];
        for (var i = 0; i < childName.Length && i < linkTo.Length; i++)
            if (shown.Child(childName[i]) is { } child && Root.Child(linkTo[i]) is { } link)
                links = [.. links, (child.Transform, link.Transform)];
    }

    private void CheckVisible()
    {
        if (!prefabInstance.IsAlive() && material is not { IsWorn: true })
            return;
        var visible = ignoreConditions || gameState.Check() && HoldsInBattle() && HoldsVariables();
        if (visible == displayed)
            return;
        displayed = visible;
        prefabInstance.Alive()?.Active = visible;
        material?.Show(visible);
    }

    private bool HoldsInBattle() => !onlyCombatantBattle || gameState.inBattle == Consider.No || combatant is { Battle.InBattle: true };

    private bool HoldsVariables() => checkObjectVariables
        ? variableCondition.CheckVariables(Root.InChildren<ObjectVariablesComponent>()?.GetHandler()) : variableCondition.CheckVariables();
}

/// <summary>One material of a renderer. A worn piece of equipment can replace it with another one.</summary>
internal sealed class WornMaterial(Renderer renderer, int index)
{
    private readonly Material? own = renderer.SharedMaterials is var all && index >= 0 && index < all.Length ? all[index] : renderer.SharedMaterial;
    private Material? worn;

    public Renderer Renderer => renderer;

    public bool IsWorn => worn.IsAlive();

    public void PutOn(Material? material)
    {
        worn = material;
        Show(true);
    }

    public void TakeOff()
    {
        Show(false);
        worn = null;
    }

    public void Show(bool isWorn)
    {
        if (!IsWorn || !renderer.IsAlive())
            return;
        var materials = renderer.SharedMaterials;
        if (index < 0 || index >= materials.Length)
            renderer.SharedMaterial = isWorn ? worn : own;
        else
        {
            materials[index] = isWorn ? worn : own;
            renderer.SharedMaterials = materials;
        }
    }
}
