using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

public enum ActorType
{
    /// <summary>A scene object: the event's own, one that is searched, or one that the interaction names.</summary>
    Object = 0,
    Player = 1,

    /// <summary>Somebody of the player's group.</summary>
    Member = 2,
    Camera = 3,

    /// <summary>What has started the event: an object that entered a trigger, or whom the caller hands over.</summary>
    StartingObject = 4,
}

/// <summary>Somebody or something that a game event's steps name by its place in the event's list.</summary>
public class EventActor : BaseData
{
    public ActorType type;

    /// <summary>The actor is the event's own scene object.</summary>
    public bool isEventObject;

    /// <summary>The scene is searched for the actor; otherwise the interaction that starts the event names it.</summary>
    public bool isFindObject;

    public FindObjectSetting? findObject;

    /// <summary>The member's place in the player's group, counted from 0.</summary>
    public int memberIndex;

    /// <summary>Whether <see cref="memberIndex"/> counts only the members who are fighting.</summary>
    public bool onlyBattle;

    /// <summary>The actor is the topmost object above the one that is found.</summary>
    public bool useRoot;

    /// <summary>The path of a child, like "Body/Head", that is the actor instead of the object itself.</summary>
    public string childName = "";

    /// <summary>Texts call the actor what its scene object or combatant is called.</summary>
    public bool useSceneName;

    /// <summary>Texts call the actor <see cref="actorName"/>, unless <see cref="useSceneName"/> finds a name.</summary>
    public bool setName;
    [TarvEditorArray(TarvDataType.Language)] public string[] actorName = [];

    /// <summary>The actor's portraits in dialogues. They come before the combatant's own of the same type.</summary>
    public TypeImagePortrait[] portrait = [];

    private readonly List<WorldObject> objectList = [];

    /// <summary>Of which combatant's figure they are part: a step can give him another one.</summary>
    private readonly Dictionary<WorldObject, (Combatant Owner, WorldObject? Figure)> owners = [];

    /// <summary>Who had no scene object when he was made the actor. Later runs keep him.</summary>
    private readonly List<Combatant> combatants = [];

    /// <summary>A search that found nothing isn't repeated in the same run.</summary>
    private bool searched;

    public EventActor() { }

    public EventActor(ActorType type)
    {
        this.type = type;
        isEventObject = type == ActorType.Object;
    }

    /// <summary>At the start of each run.</summary>
    public void Clear()
    {
        objectList.Clear();
        owners.Clear();
        searched = false;
    }

    public void SetObject(WorldObject? obj)
    {
        if (!obj.IsAlive())
            return;
        objectList.Add(obj);
        NoteOwner(obj);
    }

    private void NoteOwner(WorldObject thing)
    {
        if ((thing.InChildren<CombatantComponent>() ?? thing.InAncestors<CombatantComponent>())?.combatant is { } owner)
            owners[thing] = (owner, owner.SpawnedObject);
    }

    /// <param name="startingObject">A scene object, a combatant, or an array or list of these.</param>
    public void SetObject(object? startingObject)
    {
        switch (startingObject)
        {
            case WorldObject thing:
                SetObject(thing);
                break;
            case Combatant combatant when combatant.SpawnedObject.IsAlive():
                SetObject(combatant.SpawnedObject);
                break;
            case Combatant combatant:
                combatants.Add(combatant);
                break;
            case IEnumerable<WorldObject?> or IEnumerable<Combatant?>:
                foreach (var entry in (IEnumerable)startingObject)
                    SetObject(entry);
                break;
        }
    }

    /// <param name="user">From whom the search counts its distances.</param>
    public void FindObject(WorldObject? user)
    {
        searched = true;
        if (!isFindObject || findObject == null)
            return;
        objectList.Clear();
        findObject.Find(user, objectList);
        objectList.ForEach(NoteOwner);
    }

    /// <summary>Returns a new list each time.</summary>
    public List<WorldObject> GetObject(BaseEvent baseEvent)
    {
        List<WorldObject> found = [];
        AddObjects(baseEvent, found);
        foreach (var combatant in combatants)
            Add(combatant.SpawnedObject, found);
        for (var i = 0; i < found.Count; i++)
            if (found[i].IsAlive())
                found[i] = TransformHelper.GetChildObject(childName, useRoot ? found[i].Transform.Root.WorldObject : found[i])!;
        return found;
    }

    private void AddObjects(BaseEvent baseEvent, List<WorldObject> found)
    {
        if (type == ActorType.Player)
            Add(Tarv.Game.GetPlayer(), found);
        else if (type == ActorType.Member)
            Add(Member?.SpawnedObject, found);
        else if (type == ActorType.Camera && baseEvent.GetCamera().Alive() is { } camera)
            found.Add(camera.WorldObject);
        else
            found.AddRange(GetStored(baseEvent));
    }

    private static void Add(WorldObject? thing, List<WorldObject> list)
    {
        if (thing.IsAlive())
            list.Add(thing);
    }

    private List<WorldObject> GetStored(BaseEvent baseEvent)
    {
        // An event without a starter has searched for nothing at its start.
        if (type == ActorType.Object && objectList.Count == 0 && !searched)
            FindObject(baseEvent.StarterObject);
        for (var i = 0; i < objectList.Count; i++)
            if (owners.TryGetValue(objectList[i], out var noted) && noted.Owner.SpawnedObject.Alive() is { } figure && figure != noted.Figure)
            {
                objectList[i] = figure;
                NoteOwner(figure);
            }
        return objectList;
    }

    private Combatant? Member =>
        onlyBattle ? Tarv.Game.ActiveGroup.BattleMemberAt(memberIndex) : Tarv.Game.ActiveGroup.MemberAt(memberIndex);

    /// <summary>Always a new list. Root and child don't matter here.</summary>
    public List<Combatant> GetCombatant(BaseEvent baseEvent)
    {
        var found = type switch
        {
            ActorType.Player => ListOf(Tarv.Game.ActiveGroup.Leader),
            ActorType.Member => ListOf(Member),
            ActorType.Camera when baseEvent.GetCamera().Alive() is { } camera => ListOf(ComponentHelper.GetCombatant(camera.WorldObject)),
            _ => ComponentHelper.GetCombatants(GetStored(baseEvent)),
        };
        found.AddRange(combatants);
        return found;
    }

    private static List<Combatant> ListOf(Combatant? combatant) => combatant == null ? [] : [combatant];

    public string GetName()
    {
        if (useSceneName && ComponentHelper.GetFirstContent(objectList) is { } content)
            return content.GetName();
        if (setName)
            return actorName.Spoken();
        if ((Named ?? combatants.FirstOrDefault()) is { } combatant)
            return combatant.GetName();
        return objectList.Find(static thing => thing.IsAlive()).Alive()?.Name ?? "";
    }

    /// <summary>Who lends the actor his name and portrait.</summary>
    private Combatant? Named => type switch
    {
        ActorType.Player => Tarv.Game.ActiveGroup.Leader,
        ActorType.Member => Member,
        ActorType.Object => ComponentHelper.GetFirstCombatant(objectList),
        _ => null,
    };

    public IPortrait? GetPortrait(int typeID) =>
        Array.Find(portrait, one => one.typeID == typeID)
        ?? Named?.GetPortrait(typeID)
        ?? combatants.FirstOrDefault()?.GetPortrait(typeID);
}
