using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Activate Object"), TarvNodeInfo("Game Object/Game Object")]
public class ActivateObjectStep : PerObjectStep
{
    public bool setActive;
    public EventObjectSetting onObject = new();

    public override string GetNodeDetails() => setActive ? "Activate" : "Deactivate";

    public override void Execute(BaseEvent baseEvent) =>
        ForEach(baseEvent, onObject.GetObject(baseEvent), thing => thing.Active = setActive);
}

/// <summary>Shows or hides objects. Hidden objects still act and collide.</summary>
[TarvEditorHelp("Object Visible"), TarvNodeInfo("Game Object/Renderer", "Game Object/Game Object")]
public class ObjectVisibleStep : PerObjectStep
{
    public bool setVisible;
    public EventObjectSetting onObject = new();

    public override string GetNodeDetails() => setVisible ? "Visible" : "Invisible";

    public override void Execute(BaseEvent baseEvent) => ForEach(baseEvent, onObject.GetObject(baseEvent), thing =>
    {
        foreach (var renderer in thing.AllInChildren<Renderer>(inactive: true))
            renderer.Enabled = setVisible;
        foreach (var projector in thing.AllInChildren<Projector>(inactive: true))
            projector.Enabled = setVisible;
    });
}

[TarvEditorHelp("Blink Object"), TarvNodeInfo("Animation + Audio/Fade", "Game Object/Renderer", "Game Object/Game Object")]
public class BlinkObjectStep : PerObjectStep
{
    [TarvEditorHelp("Blinking Object")] public EventObjectSetting onObject = new();

    /// <summary>Whether the objects start blinking. Otherwise they stop.</summary>
    public bool start;

    /// <summary>Whether the object's children also blink.</summary>
    public bool fadeChildren = true;
    public FadeColorSettings? color;

    public override string GetNodeDetails() => start ? "Start" : "Stop";

    public override void Execute(BaseEvent baseEvent) => ForEach(baseEvent, onObject.GetObject(baseEvent), thing =>
    {
        if (start)
            thing.GetOrAdd<EventFader>().Blink(color ?? new(), fadeChildren);
        else
            thing.GetOrAdd<EventFader>().StopBlink();
    });
}

[TarvEditorHelp("Mount Object"), TarvNodeInfo("Game Object/Game Object")]
public class MountObjectStep : PerObjectStep
{
    /// <summary>
    /// Whether to attach the objects to <see cref="targetObject"/>, so that they move together.
    /// Otherwise the objects are detached from their parents.
    /// </summary>
    public bool mount;
    public EventObjectSetting useObject = new();

    /// <summary>
    /// The new parents, one for each object. If there are too few, the remaining objects are attached to the first parent.
    /// </summary>
    public EventObjectSetting? targetObject;

    /// <summary>
    /// Whether an attached object is placed as set in <see cref="mountSettings"/>. Otherwise it stays where
    /// it is. Used only if <see cref="mount"/> is true.
    /// </summary>
    public bool placeObject = true;

    public MountSettings? mountSettings;

    public override string GetNodeDetails() => mount ? "Mount" : "Unmount";

    public override void Execute(BaseEvent baseEvent)
    {
        var targets = mount ? targetObject?.GetObject(baseEvent) ?? [] : [];
        ForEach(baseEvent, useObject.GetObject(baseEvent), (thing, index) =>
        {
            baseEvent.NoteParent(thing);
            if (!mount)
            {
                thing.Transform.Parent = null;
                return;
            }
            if ((index < targets.Count ? targets[index] : targets.Find(static target => target.IsAlive())).Alive() is not { } parent)
                return;
            if (placeObject)
                (mountSettings ?? new()).MountTo(parent.Transform, thing.Transform);
            else
                thing.Transform.Parent = parent.Transform;
        });
    }
}

[TarvEditorHelp("Set Object Layer"), TarvNodeInfo("Game Object/Game Object")]
public class SetObjectLayerStep : BaseEventStep
{
    /// <summary>The layer's number, from 0 to 31.</summary>
    public EventFloat layer = new();
    public EventObjectSetting setObject = new();

    /// <summary>Whether all descendants of the object also get the layer.</summary>
    public bool setChilObjects = true;

    public override string GetNodeDetails() => $"{setObject}: {layer}";

    protected override void Run(BaseEvent baseEvent)
    {
        var number = (int)layer.GetValue(baseEvent);
        if (number is >= 0 and < 32)
            foreach (var thing in setObject.GetObject(baseEvent))
                if (thing.IsAlive())
                    SetLayer(thing.Transform, number);
    }

    private void SetLayer(Transform thing, int number)
    {
        thing.WorldObject.Layer = number;
        if (setChilObjects)
            foreach (var child in thing.Children)
                SetLayer(child, number);
    }
}

[TarvEditorHelp("Destroy Object"), TarvNodeInfo("Game Object/Game Object")]
public class DestroyObjectStep : BaseEventStep
{
    [TarvEditorHelp("Destroy Object")] public EventObjectSetting useObject = new();

    /// <summary>
    /// Whether the object is destroyed only after <see cref="time"/> seconds, even if the event has ended
    /// by then. Otherwise it is destroyed immediately.
    /// </summary>
    public bool destroyAfter;
    public EventFloat? time;

    /// <summary>Whether the event waits until the object is destroyed; used only if <see cref="destroyAfter"/> is true.</summary>
    public bool wait;

    public override string GetNodeDetails() => If(destroyAfter, $"Destroy after {time}s{If(wait, " (Wait)")}");

    public override bool ExecuteOnStop => true;

    public override void Execute(BaseEvent baseEvent)
    {
        foreach (var thing in useObject.GetObject(baseEvent).ToArray())
            if (thing.IsAlive())
                HaldenWrapper.Destroy(thing, destroyAfter ? time?.GetValue(baseEvent) ?? 0 : 0);
        baseEvent.Pause(destroyAfter && wait, time?.GetValue(baseEvent) ?? 0, next);
    }
}

[TarvEditorHelp("Spawn Prefab"), TarvNodeInfo("Game Object/Prefab")]
public class SpawnPrefabStep : PerObjectStep
{
    /// <summary>The index of the object's template in the event's list of templates.</summary>
    public int id;

    /// <summary>
    /// Whether a single object is spawned at <see cref="position"/>. Otherwise, objects are spawned at <see cref="useObject"/>.
    /// </summary>
    public bool usePosition;

    public EventVector3? position;
    [TarvEditorHelp("Target Object")] public EventObjectSetting useObject = new();

    /// <summary>
    /// Whether a single object is spawned at the centre of all target objects. Otherwise, one is spawned at each of
    /// them. Used only if <see cref="usePosition"/> is false.
    /// </summary>
    public bool useCenter;
    public MountSettings place = new();

    /// <summary>
    /// Whether each new object is attached to the target object at which it is spawned. Not used if
    /// <see cref="usePosition"/> or <see cref="useCenter"/> is true.
    /// </summary>
    public bool mount;

    public bool useAudio;

    /// <summary>The sound's index in the event's list of sounds.</summary>
    public int id2;

    public PlayAudioSettings? audio;
    public bool addToObjectList;
    public FoundObjectSetting? foundObject;

    public override string GetNodeDetails() => $"{id}: {(usePosition ? $"Position {position}" : "Object")}";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (addToObjectList && data.Contains<int>("changeType"))
            (foundObject = new()).SetData(data);
    }

    public override void Execute(BaseEvent baseEvent)
    {
        if (!usePosition && !useCenter)
        {
            ForEach(baseEvent, useObject.GetObject(baseEvent), thing => SpawnAt(baseEvent, thing.Transform));
            return;
        }
        var (at, angles) = (Vector3.Zero, Vector3.Zero);
        if (usePosition)
            at = position?.GetValue(baseEvent) ?? default;
        else
            TransformHelper.GetCenterPosRot(useObject.GetObject(baseEvent), ref at, ref angles);
        Treat(baseEvent, baseEvent.SpawnPrefab(id, at, angles));
        baseEvent.StepFinished(next);
    }

    private void SpawnAt(BaseEvent baseEvent, Transform target)
    {
        var (at, angles) = (Vector3.Zero, Vector3.Zero);
        place.GetPlace(target, ref at, ref angles);
        if (baseEvent.SpawnPrefab(id, at, angles).Alive() is not { } spawned)
            return;
        if (place.setScale)
            spawned.Transform.LocalScale = place.scale;
        if (mount)
            spawned.Transform.Parent = TransformHelper.GetChild(place.childName, target);
        Treat(baseEvent, spawned);
    }

    private void Treat(BaseEvent baseEvent, WorldObject? spawned)
    {
        if (!spawned.IsAlive())
            return;
        if (addToObjectList && foundObject?.IsClear(baseEvent) == false)
            foundObject.Store(spawned, baseEvent);
        if (useAudio && baseEvent.GetAudioClip(id2).Alive() is { } clip)
            (audio ?? new()).PlayAudio(spawned, clip);
    }
}

[TarvEditorHelp("Destroy Prefab"), TarvNodeInfo("Game Object/Prefab")]
public class DestroyPrefabStep : BaseEventStep
{
    /// <summary>The index of the object's template in the event's list of templates.</summary>
    public int id;

    /// <summary>
    /// Which of the objects spawned from the template is destroyed: 0 for the oldest, 1 for the next, and so on; −1 for all. When this step
    /// has destroyed an object, the numbers of all later ones decrease by 1.
    /// </summary>
    public int id2 = -1;

    /// <summary>
    /// Whether the object is destroyed only after <see cref="time"/> seconds, even if the event has ended
    /// by then. Otherwise it is destroyed immediately.
    /// </summary>
    public bool destroyAfter;
    public EventFloat? time;

    /// <summary>Whether the event waits until the object is destroyed; used only if <see cref="destroyAfter"/> is true.</summary>
    public bool wait;

    public override string GetNodeDetails() => $"{id}-{(id2 == -1 ? "All" : id2)}";

    public override bool ExecuteOnStop => true;

    public override void Execute(BaseEvent baseEvent)
    {
        baseEvent.DestroyPrefab(id, id2, destroyAfter ? time?.GetValue(baseEvent) ?? 0 : 0);
        baseEvent.Pause(destroyAfter && wait, time?.GetValue(baseEvent) ?? 0, next);
    }
}

[TarvEditorHelp("Change Found Objects"), TarvNodeInfo("Game Object/Game Object")]
public class ChangeFoundObjectsStep : BaseEventStep
{
    [OldInlineIf("changeType")] public FoundObjectSetting foundObject = new();
    public EventObjectSetting usedObject = new();

    /// <summary>Whether chance decides which objects are used. Otherwise all objects are used.</summary>
    public bool useChanceFilter;

    /// <summary>Whether a formula calculates the chance for each object. Otherwise the chance is <see cref="chanceValue"/>.</summary>
    public bool useFormula;

    [TarvEditorInfo(TarvDataType.Formula)] public int formulaID;

    /// <summary>The initial value that the formula <see cref="formulaID"/> changes.</summary>
    public float initialValue;

    /// <summary>
    /// Whether the object's combatant is both the user and the target of the formula. Otherwise the target is
    /// the combatant of <see cref="formulaTargetObject"/>.
    /// </summary>
    public bool formulaUseSameTarget = true;
    [TarvEditorHelp("Target Combatant")] public EventObjectSetting? formulaTargetObject;

    /// <summary>
    /// The chance that the step uses an object, in percent. Has an effect only if
    /// <see cref="useChanceFilter"/> is true and <see cref="useFormula"/> is false.
    /// </summary>
    public EventFloat? chanceValue;

    public override string GetNodeDetails() => $"{foundObject}{If(foundObject.changeType != ListChangeType.Clear, $" {usedObject}")}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (!foundObject.IsClear(baseEvent))
            foundObject.Store(usedObject.GetObject(baseEvent).FindAll(thing => !useChanceFilter || Passes(baseEvent, thing)), baseEvent);
    }

    /// <summary>
    /// Decides at random whether to use the object. If <see cref="useFormula"/> is true, objects without a combatant are always
    /// used, because the formula needs a combatant as its user.
    /// </summary>
    private bool Passes(BaseEvent baseEvent, WorldObject thing)
    {
        if (!useFormula)
            return Tarv.GameSettings.CheckRandom(chanceValue?.GetValue(baseEvent) ?? 0);
        if (ComponentHelper.GetCombatant(thing) is not { } user)
            return true;
        var target = formulaUseSameTarget ? user : formulaTargetObject?.GetFirstCombatant(baseEvent);
        return Tarv.GameSettings.CheckRandom(Tarv.Formulas.Get(formulaID).Calculate(
            new(initialValue, user, target, baseEvent.Variables, baseEvent.SelectedData)));
    }
}

[TarvEditorHelp("Search Objects"), TarvNodeInfo("Game Object/Game Object")]
public class SearchObjectsStep : BaseEventStep
{
    [OldInlineIf("changeType")] public FoundObjectSetting foundObject = new();
    public FindObjectSetting? findObject;

    /// <summary>
    /// Whether to measure distances from <see cref="searchObject"/>, instead of from the object that has started the event.
    /// </summary>
    public bool fromObject;

    public EventObjectSetting? searchObject;

    public override string GetNodeDetails() => $"{foundObject}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (!foundObject.IsClear(baseEvent))
        {
            var origin = !fromObject ? baseEvent.StarterObject : searchObject?.GetFirstObject(baseEvent);
            foundObject.Store(findObject?.Find(origin) ?? [], baseEvent);
        }
    }
}

/// <summary>Casts a ray and stores the objects that it hits.</summary>
[TarvEditorHelp("Raycast Object"), TarvNodeInfo("Game Object/Game Object")]
public class RaycastObjectStep : RaycastStep
{
    [OldInlineIf("changeType")] public FoundObjectSetting foundObject = new();

    /// <summary>Whether to store the topmost ancestor of the object that the ray hits, instead of that object.</summary>
    public bool useRoot;

    /// <summary>
    /// The path of a child to store instead of the object, for example "Body/Head". Without such a child, the object itself is stored.
    /// </summary>
    public string pathToChild = "";

    /// <summary>Whether to store all objects that the ray hits, instead of only the nearest.</summary>
    public bool raycastAll;

    public override string GetNodeDetails() => $"{foundObject}";

    // The offset of a ray from an object moves only its start.
    protected override Vector3 AimAt(Vector3 clicked) => rayOrigin == TargetRayOrigin.Screen ? base.AimAt(clicked) : clicked;

    protected override bool Store(BaseEvent baseEvent, Vector3? aim)
    {
        List<WorldObject> found = [];
        foreach (var hit in Cast(baseEvent, aim, raycastAll, out _))
            if (hit.transform.Alive()?.WorldObject is { } thing && !found.Contains(thing))
                found.Add(thing);
        if (found.Count == 0)
            return false;
        for (var i = 0; i < found.Count; i++)
            found[i] = TransformHelper.GetChildObject(pathToChild, useRoot ? found[i].Transform.Root.WorldObject : found[i])!;
        if (!foundObject.IsClearAdd(found, baseEvent))
            foundObject.Store(found, baseEvent);
        return true;
    }
}
