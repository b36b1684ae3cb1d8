using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Shows what a combatant wears at one equipment part.</summary>
[MenuPath("Tarv Framework/Controls/Equipment Viewer"), SceneIcon("EquipmentViewer.psd")]
public class EquipmentViewer : Script
{
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public bool setScale;
    public Vector3 equipmentScale = new(1, 1, 1);

    /// <summary>The worn piece's material is put onto another object.</summary>
    public bool useChildRenderer;

    /// <summary>The name or path of that object, from the topmost object down.</summary>
    public string childRenderer = "";

    /// <summary>Replaces a certain one of the object's materials, not the first.</summary>
    public bool useMaterialIndex;

    public int materialIndex;

    /// <summary>The combatant himself must fight; otherwise any battle of the player counts.</summary>
    public bool onlyCombatantBattle;

    public GameState gameState = new();

    /// <summary>Whether the conditions check the object's own variables, instead of the game's.</summary>
    public bool checkObjectVariables;

    public VariableCondition variableCondition = new();

    /// <summary>Children of the shown object that follow the points named in <see cref="linkTo"/>.</summary>
    public string[] childName = [];

    /// <summary>For each of these children the name or path of the point that it follows, from the topmost object down.</summary>
    public string[] linkTo = [];

    private Combatant? combatant;

    /// <summary>One was handed over or looked for.</summary>
    private bool combatantChecked;
    private bool ignoreConditions;

    // What is shown, and whether it can be seen now.
    private (EquipSet Type, int ID, int Level) last = nothing;
    private WorldObject? prefabInstance;
    private WornMaterial? material;
    private bool displayed;

    /// <summary>Each child of the shown object with what it follows.</summary>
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

    /// <summary>An object for the worn piece can be seen.</summary>
    public bool IsShowing => displayed && prefabInstance.IsAlive();

    /// <summary>A portrait films the object: its pieces can look different there.</summary>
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

    /// <summary>Who is shown already stays.</summary>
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
            // Nobody will ever wear anything here.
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

    /// <summary>The piece at the part, also one that another part holds.</summary>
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

/// <summary>The material of a renderer that a worn piece can replace.</summary>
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
