using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Halden;

namespace TarvFramework;

// The combatant's object in the scene: its position, appearance and speed.
public partial class Combatant
{
    // The speeds for walking, running and sprinting, in this order.
    private readonly float[] moveSpeed = new float[3];

    // The variables of the combatant's object. When one of them changes, the combatant may need an object from another template.
    private readonly List<VariableHandler> watchedVariables = [];
    private WorldObject? spawnedObject;

    /// <summary>
    /// The combatant's whole object in the scene, not the template that it was created from.
    /// <see cref="SpawnedObject"/> is this object or one of its children.
    /// </summary>
    private WorldObject? template;

    /// <summary>The index of the spawned template among the definition's conditional templates; −1 for the usual template.</summary>
    private int prefabIndex = -1;
    private bool isExchanging;
    private Vector3? storedPosition;
    private Vector3 storedRotation;

    /// <summary>
    /// The combatant's object in the scene; null while there is none. Setting this property also adds the combatant's components to the
    /// object. If <see cref="PrefabRoot"/> chooses a child of the object, that child is used instead.
    /// </summary>
    public WorldObject? SpawnedObject
    {
        get => spawnedObject;
        set
        {
            if (value == spawnedObject)
                return;
            StopWatchingVariables();
            (spawnedObject, template) = (value, value);
            if (value.IsAlive())
                BindTo(value);
            else
                Component = null;
            // If BindTo has replaced the object with another one, the HUDs are already open.
            if (template == value)
                OpenHUD();
        }
    }

    /// <summary>Whether the combatant has an object in the scene that won't be destroyed at the end of this frame.</summary>
    [MemberNotNullWhen(true, nameof(SpawnedObject))]
    public bool HasBody => SpawnedObject.IsStaying();

    /// <summary>
    /// Sets the combatant's object in the scene without adding any components to it. Used for objects that attack, such as a trap.
    /// </summary>
    public void SetSpawnedObjectSimple(WorldObject? spawned) => (spawnedObject, template) = (spawned, spawned);

    /// <summary>The component that links the object in the scene to this combatant; null if there is none.</summary>
    public CombatantComponent? Component { get; private set; }

    public MoveAIComponent? MoveAI { get; private set; }

    /// <summary>
    /// The cursor that marks the combatant while the player selects them, for example as a target; null if there is none.
    /// </summary>
    public WorldObject? CursorObject { get; set; }

    /// <summary>
    /// Whether the combatant's position is remembered when the object in the scene is destroyed, so that the combatant can return there.
    /// </summary>
    public bool RememberPosition { get; set; }

    /// <summary>
    /// Whether the combatant is in the scene only for the current battle, and isn't one of the group's battle
    /// members. The object is destroyed after the battle.
    /// </summary>
    internal bool IsGuest { get => field && group?.IsBattleMember(this) == false && group.FieldLeader != this; set; }

    /// <summary>
    /// Whether the combatant was called into the battle of a real-time area, and wouldn't be in the scene otherwise. The object is destroyed after
    /// the battle.
    /// </summary>
    internal bool IsSummoned { get => field && Tarv.Game.ActiveGroup.FieldLeader != this; set; }

    /// <summary>
    /// Whether the combatant has fallen too far behind the leader. The group then moves the
    /// combatant back to the leader and sets this to false.
    /// </summary>
    public bool RespawnFlag { get; set; }

    public float SprintEnergy { get; set; } = 10;

    public float SprintEnergyMax { get; set; } = 10;

    private CombatantPrefab? ChosenPrefab =>
        prefabIndex >= 0 && prefabIndex < Setting.conditionalPrefab.Length ? Setting.conditionalPrefab[prefabIndex] : null;

    /// <summary>The path of the template's child that becomes the combatant's object; empty for the whole template.</summary>
    public string PrefabRoot => ChosenPrefab?.prefabRoot ?? Setting.prefabRoot;

    public Vector3 SpawnOffset => ChosenPrefab?.spawnOffset ?? Setting.spawnOffset;

    /// <summary>The combatant's radius, in units. Distances between combatants are usually measured from edge to edge.</summary>
    public float BoxRadius => ChosenPrefab?.boxRadius ?? Setting.boxRadius;

    public WorldObject? GetRealRootObject() => SpawnedObject.Alive()?.Transform.Root.WorldObject;

    /// <summary>
    /// The object whose renderers show the combatant: their own, or the topmost one above it if their own has no renderers.
    /// </summary>
    private WorldObject Figure => template.Alive() is { } own && own.InChildren<Renderer>(inactive: true) != null ? own : GetRealRootObject()!;

    private void BindTo(WorldObject spawned)
    {
        if (Setting.setObjectName)
            spawned.Name = GetName();
        spawnedObject = TransformHelper.GetChildObject(PrefabRoot, spawned)!;
        Status.AddComponents();
        renderer = Figure.InChildren<Renderer>(inactive: true);
        // The object may have belonged to another combatant before, so that combatant's component is removed.
        EngineObject.Destroy(spawnedObject.Get<CombatantComponent>());
        Component = spawnedObject.Add<CombatantComponent>();
        Component.combatant = this;
        foreach (var viewer in spawnedObject.AllInChildren<EquipmentViewer>())
        {
            // Without this reset, setting the same combatant again would do nothing, and the viewer would show old equipment.
            viewer.Combatant = null;
            viewer.Combatant = this;
        }
        if (isExchanging)
            KeepMoveAI();
        else
            BeginMoveAI();
        Animations.UpdateSceneObject();
        AddObjectVariables(spawnedObject);
        if (Setting.conditionalPrefab.Length > 0)
        {
            WatchVariables(spawnedObject);
            CheckSpawnedPrefab();
            // If CheckSpawnedPrefab has replaced the object, the new object is already set up, and the old one needs nothing more.
            if (template != spawned)
                return;
        }
        if (Tarv.Game.ActiveGroup.Leader == this)
            Tarv.Control.ControlledPlayer = spawnedObject;
        LoadComponentData();
    }

    private void BeginMoveAI()
    {
        MoveAI = AddMoveAI();
        if (MoveAI.IsAlive() && Battle.InBattle && Setting is { useMoveAI: true, useBattleMoveAI: true })
            MoveAI.ChangeMoveAI(Setting.battleMoveID);
        AI.UpdateMoveAI();
    }

    /// <summary>
    /// Called when a new object has replaced the old one. If the old one had a move AI, gives the new one the same, which goes on with its work.
    /// </summary>
    private void KeepMoveAI()
    {
        var old = MoveAI.Alive();
        MoveAI = null;
        if (old == null)
            return;
        MoveAI = Tarv.MoveAIs.Get(old.originalMoveID).AddAIMover(this);
        MoveAI.TakeOver(old);
    }

    /// <summary>
    /// Adds a move AI if one is defined. The spawner's settings have priority, then the object's
    /// <see cref="AddCombatant"/>, then the combatant's definition.
    /// </summary>
    private MoveAIComponent? AddMoveAI()
    {
        var (spawner, index) = (Group.Spawner, Group.SpawnerIndex);
        var id = -1;
        if (spawner.IsAlive() && spawner.OwnMoveAI(index))
            id = spawner.GetMoveAI(index);
        else if (SpawnedObject.Alive()?.Get<AddCombatant>() is { } placed && (placed.ownMoveAI || placed.blockMoveAI))
            id = placed.ownMoveAI ? placed.moveAIID : -1;
        else if (Setting.useMoveAI && !(spawner.IsAlive() && spawner.IsBlockMoveAI(index)))
            id = Setting.moveID;
        return id >= 0 ? Tarv.MoveAIs.Get(id).AddAIMover(this) : null;
    }

    /// <summary>Lets the combatant and the object use the same variables, if the combatant's definition asks for it.</summary>
    private void AddObjectVariables(WorldObject spawned)
    {
        if (Setting is not { useObjectVariables: true, objectVariables: { } setting })
            return;
        var component = setting.AddComponent(spawned);
        if (variables == null)
            variables = component.GetHandler();
        else if (component.localVariables || component.objectID == "")
            component.SetHandler(variables);
    }

    private void WatchVariables(WorldObject spawned)
    {
        foreach (var component in spawned.AllInChildren<ObjectVariablesComponent>())
        {
            var store = component.GetHandler();
            store.Changed += VariablesChanged;
            watchedVariables.Add(store);
        }
    }

    private void StopWatchingVariables()
    {
        foreach (var store in watchedVariables)
            store.Changed -= VariablesChanged;
        watchedVariables.Clear();
    }

    public WorldObject? Spawn(Vector3 position, bool setRotation = false, Heading heading = default, bool setScale = false, Vector3 scale = default)
    {
        MakeObject(position, addOffset: true, setRotation ? heading : default);
        PlaceAt(position, setRotation, heading, setScale, scale);
        Setting.eventSettings.StartSpawn(this);
        return SpawnedObject;
    }

    /// <summary>
    /// Spawns the combatant exactly where an earlier object stood. Adds no spawn offset, since the position already includes it.
    /// </summary>
    /// <param name="carrier">The object that carries the combatant, for example a boat; null for none.</param>
    internal WorldObject? SpawnInPlaceOf(Vector3 position, Heading heading, bool setScale = false, Vector3 scale = default, Transform? carrier = null)
    {
        MakeObject(position, addOffset: false, heading);
        // The size is relative to the carrier's, so it can be set only after this.
        if (carrier.IsAlive())
            template.Alive()?.Transform.Parent = carrier;
        Place(position, setRotation: true, heading, setScale, scale);
        Setting.eventSettings.StartSpawn(this);
        return SpawnedObject;
    }

    private void MakeObject(Vector3 position, bool addOffset, Heading heading)
    {
        DestroyPrefab();
        var prefab = Setting.GetPrefab(this, ref prefabIndex);
        // Even if no template fits now, for example for a ghost by day, the combatant can appear here at the player's next visit.
        (storedPosition, storedRotation) = (addOffset ? position + SpawnOffset : position, heading.ApplyTo(default));
        if (prefab.IsAlive())
            SpawnedObject = HaldenWrapper.Instantiate(prefab, storedPosition.Value, Maths.FromEuler(storedRotation));
        else if ((object?)prefab is WorldObject destroyed)
            EngineLog.WarningOnce($"\"{GetName()}\" can't be seen, because the template \"{destroyed.Name}\" was destroyed with its scene. Load it from a file, or make it a child of an inactive object before you call {nameof(ProjectBuilder)}.{nameof(ProjectBuilder.With)}.");
    }

    /// <summary>Moves the combatant's object. A part of another combatant's figure, for example a dragon's head, stays where it is.</summary>
    public void PlaceAt(Vector3 position, bool setRotation = false, Heading heading = default, bool setScale = false, Vector3 scale = default)
    {
        if (!IsPartOfAnother)
            Place(position + SpawnOffset, setRotation, heading, setScale, scale);
    }

    /// <summary>
    /// Whether the combatant's object is a part of another one's figure, because it is a child of that figure. Members of the player's group
    /// are riders instead.
    /// </summary>
    internal bool IsPartOfAnother => !IsPlayerControlled()
        && template.Alive()?.Transform.Parent is { } parent && parent.WorldObject.InAncestors<CombatantComponent>().IsAlive();

    private void Place(Vector3 position, bool setRotation, Heading heading, bool setScale, Vector3 scale)
    {
        if (!SpawnedObject.IsAlive())
            return;
        var place = SpawnedObject.Transform;
        if (setRotation)
            place.SetPlace(position, Maths.FromEuler(heading.ApplyTo(place.EulerAngles)));
        else
            place.Position = position;
        if (setScale)
            place.LocalScale = scale;
    }

    /// <summary>
    /// Replaces the combatant's object in the scene if the conditions of the templates now select another template. If they select none, destroys
    /// it, unless the combatant <see cref="StaysWithoutTemplate"/>. Every tick after a change calls this, so other callers only need it if the
    /// new figure has to be there at once.
    /// </summary>
    /// <param name="canVanish">Whether the object is destroyed if no template fits. False while an event still changes variables one after another,
    /// since the next change can select a template again.</param>
    public void CheckSpawnedPrefab(bool canVanish = true)
    {
        // Spawning the new object can call this method again. If the conditions then selected the old template,
        // the objects would replace each other for ever.
        if (isExchanging || !HasBody || Component.Alive() is not { } old)
            return;
        var due = -1;
        var next = Setting.GetPrefab(this, ref due);
        // The dead keep their figure, since a new one would stand up. Only a template for the dead, such as a gravestone, replaces it.
        if (due == prefabIndex || Dead && next.IsAlive() && !(due >= 0 && StatusRequirement.AskForDeath(Setting.conditionalPrefab[due].req)))
            return;
        if (next.IsAlive())
            Exchange(old, next, due);
        else if (canVanish && !StaysWithoutTemplate)
            DestroyPrefab();
    }

    /// <summary>
    /// Replaces the combatant's object with one from another template. For everybody else, the new object takes the old one's place: code
    /// that still refers to the old one finds the new one by <see cref="WorldObject.Present"/>.
    /// </summary>
    /// <param name="next">The new template.</param>
    /// <param name="due">The index of the new template among the definition's conditional templates; −1 for the usual template.</param>
    private void Exchange(CombatantComponent old, WorldObject next, int due)
    {
        var (figure, place) = (template!, SpawnedObject!.Transform);
        isExchanging = true;
        try
        {
            Physics.Replace(figure, () =>
            {
                var guests = PutDownRiders(figure);
                // Comes after the riders, who take their own cameras with them. A figure with a camera of its own needs no other.
                if (Camera.Main is { } camera && camera.Transform.IsBelow(figure.Transform) && next.InChildren<Camera>(inactive: true) == null)
                    guests.Add(PutDown(camera.Transform));
                SpawnInPlaceOf(place.Position, Heading.Of(place), due < 0 || Setting.conditionalPrefab[due].useSpawnedScale, place.LocalScale,
                    figure.Transform.Parent);
                figure.Successor = template!;
                foreach (var (guest, seat) in guests)
                    guest.Parent = seat.WorldObject.Present.Transform;
                Component.Alive()?.addCombatantComponent = old.addCombatantComponent;
                return template;
            });
        }
        finally
        {
            isExchanging = false;
        }
    }

    /// <summary>
    /// Whether the combatant keeps the current figure if no template fits any more. The player does, since nobody could walk otherwise. In an
    /// arena, all fighters do until the battle ends, since it couldn't be won against somebody who has vanished.
    /// </summary>
    private bool StaysWithoutTemplate => Battle.InBattle && !Tarv.Battle.IsRealTimeArea
        || (IsPlayerControlled() ? Tarv.Game.ActiveGroup.Leader == this : CanBeMetAgain);

    /// <summary>
    /// Whether the combatant's object was placed in the scene, or the combatant has come as an enemy for a battle. The player can meet such combatants
    /// again after a battle, even if they have a template only for battles.
    /// </summary>
    internal bool CanBeMetAgain { get; set; }

    /// <summary>
    /// Detaches members of the player's group who ride on a combatant. They would otherwise be destroyed too, even the player. Other combatants
    /// are parts of the figure, for example a dragon's head, and are destroyed with it.
    /// </summary>
    /// <returns>The riders, and what each was attached to.</returns>
    private static List<(Transform Rider, Transform Seat)> PutDownRiders(WorldObject mount)
    {
        List<(Transform, Transform)> riders = [];
        foreach (var rider in mount.AllInChildren<CombatantComponent>(inactive: true))
            if (rider.combatant is { } combatant && combatant.IsPlayerControlled()
                && combatant.template.Alive() is { } figure && figure != mount && figure.Transform.IsBelow(mount.Transform))
                riders.Add(PutDown(figure.Transform));
        return riders;
    }

    private static (Transform Rider, Transform Seat) PutDown(Transform rider)
    {
        var seat = rider.Parent!;
        rider.Parent = null;
        return (rider, seat);
    }

    /// <summary>
    /// Destroys the combatant's object and cursor at the end of the frame. The data of the object's components is stored only then.
    /// </summary>
    public void DestroyPrefab()
    {
        renderer = null;
        ClearHUD();
        StopWatchingVariables();
        if (template.IsAlive())
        {
            PutDownRiders(template);
            HaldenWrapper.Destroy(template);
        }
        if (CursorObject.IsAlive())
            HaldenWrapper.Destroy(CursorObject);
    }

    public void StorePosition()
    {
        if (RememberPosition && SpawnedObject.IsAlive())
            (storedPosition, storedRotation) = (SpawnedObject.Transform.Position, SpawnedObject.Transform.EulerAngles);
    }

    /// <summary>
    /// Returns the distance to another combatant, in units; negative if the two overlap. Returns
    /// infinity if one of them has no object in the scene.
    /// </summary>
    /// <param name="ignoreRadius">Whether to measure between the centres instead of the edges.</param>
    public float DistanceTo(Combatant combatant, bool ignoreHeightDistance, bool ignoreRadius, HorizontalPlaneType horizontalPlane)
    {
        if (!SpawnedObject.IsAlive() || !combatant.SpawnedObject.IsAlive())
            return float.PositiveInfinity;
        var distance = VectorHelper.Distance(SpawnedObject.Transform.Position, combatant.SpawnedObject.Transform.Position,
            ignoreHeightDistance, horizontalPlane);
        return ignoreRadius ? distance : distance - (BoxRadius + combatant.BoxRadius);
    }

    public void LookAt(Combatant other)
    {
        if (other.SpawnedObject.IsAlive())
            LookAt(other.SpawnedObject.Transform.Position);
    }

    /// <summary>Turns the combatant towards a position, but not up or down.</summary>
    public void LookAt(Vector3 position)
    {
        if (!SpawnedObject.IsAlive())
            return;
        var body = SpawnedObject.Transform;
        position = VectorHelper.AtHeight(position, body.Position);
        if (!Near.Equal(position, body.Position))
            body.Rotation = VectorHelper.Facing(body.Position, position);
    }

    public SoundSource? GetAudioSource() =>
        SpawnedObject.IsAlive() ? SpawnedObject.InChildren<SoundSource>() ?? SpawnedObject.Add<SoundSource>() : null;

    public float GetMoveSpeed(MoveSpeedType moveType) => moveType switch
    {
        MoveSpeedType.Walk => moveSpeed[0],
        MoveSpeedType.Run => moveSpeed[1],
        MoveSpeedType.Sprint => moveSpeed[2],
        _ => 0,
    };

    public void UpdateMoveSpeed()
    {
        moveSpeed[0] = Setting.moveSettings.GetWalkSpeed(this);
        moveSpeed[1] = Setting.moveSettings.GetRunSpeed(this);
        moveSpeed[2] = Setting.moveSettings.GetSprintSpeed(this);
    }
}
