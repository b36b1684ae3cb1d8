using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework.Events.Steps;

[TarvEditorHelp("Search Combatants"), TarvNodeInfo("Combatant/Combatant")]
public class SearchCombatantsStep : BaseEventStep
{
    [OldInlineIf("changeType")] public FoundObjectSetting foundObject = new();

    /// <summary>
    /// The combatants around whom the step searches for other combatants. <see cref="range"/> is measured from them,
    /// and <see cref="isEnemy"/> refers to their enemies.
    /// </summary>
    public EventObjectSetting userObject = new();

    /// <summary>
    /// "One" lets only the first combatant of <see cref="userObject"/> search. "All" lets all of them search, and combines their
    /// results.
    /// </summary>
    public Needed userNeeded = Needed.One;
    public bool addPlayerGroup = true;

    /// <summary>Which combatants to find: only enemies ("Yes"), only allies ("No") or both ("Ignore").</summary>
    public Consider isEnemy = Consider.Ignore;

    /// <summary>Which combatants to find: only the dead ("Yes"), only the living ("No") or both ("Ignore").</summary>
    public Consider isDead = Consider.Ignore;

    /// <summary>
    /// Which combatants to find: only those who are in a battle ("Yes"), only those who aren't ("No") or both ("Ignore").
    /// </summary>
    public Consider inBattle = Consider.Ignore;
    public bool checkRange;

    /// <summary>Whether to measure the range from <see cref="position"/>, instead of from the combatants who search.</summary>
    public bool checkPosition;
    public Range? range;
    public EventVector3? position;
    public Needed statusNeeded;

    /// <summary>
    /// The requirements for combatants to be found. <see cref="statusNeeded"/> decides whether they must meet all of these or only one.
    /// </summary>
    public StatusRequirement[] statusRequirement = [];

    public override string GetNodeDetails() => $"{foundObject}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (!foundObject.IsClear(baseEvent))
            foundObject.Store(Search(baseEvent), baseEvent);
    }

    private List<WorldObject> Search(BaseEvent baseEvent)
    {
        var users = userObject.GetCombatant(baseEvent);
        var place = checkRange && checkPosition ? position?.GetValue(baseEvent) : null;
        var within = checkRange ? range : null;
        List<WorldObject> found = [];
        foreach (var user in userNeeded == Needed.One ? users.Take(1) : users)
            foreach (var combatant in place is { } from
                ? Tarv.Game.Combatants.Get(from, user, addPlayerGroup, within, isEnemy, isDead, inBattle)
                : Tarv.Game.Combatants.Get(user, addPlayerGroup, within, isEnemy, isDead, inBattle))
                if (combatant.SpawnedObject.Alive() is { } body && !found.Contains(body) && StatusRequirement.Check(combatant, statusRequirement, statusNeeded))
                    found.Add(body);
        return found;
    }
}

[TarvEditorHelp("Spawn Combatant"), TarvNodeInfo("Combatant/Combatant")]
public class SpawnCombatantStep : BaseEventStep
{
    public EventVector3 position = new();
    public bool setRotation;

    /// <summary>
    /// The direction in which the combatant looks, in degrees about the vertical axis; used only if <see cref="setRotation"/> is true.
    /// </summary>
    public EventFloat? rotation;
    public bool setScale;
    public EventVector3? scale;

    /// <summary>The battle system for fights against the spawned group.</summary>
    public BattleSystemType battleType;
    public BattleCombatant combatantSetting = new();

    /// <summary>Whether to spawn all fighting members of the group, instead of only its leader.</summary>
    public bool spawnAll;

    public override string GetNodeDetails() => $"{combatantSetting}: {position}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (combatantSetting.GetGroup() is { } group)
        {
            group.BattleType = battleType;
            group.Leader?.Spawn(position.GetValue(baseEvent), setRotation, setRotation ? rotation?.GetValue(baseEvent) ?? 0 : 0,
                setScale, setScale ? scale?.GetValue(baseEvent) ?? default : default);
            if (spawnAll)
                group.SpawnGroup(onlyBattle: true, onlyNonCreated: true);
        }
    }
}

/// <summary>Turns scene objects into combatants. Skips objects that already are combatants.</summary>
[TarvEditorHelp("Add Combatant"), TarvNodeInfo("Combatant/Combatant")]
public class AddCombatantStep : BaseEventStep
{
    public EventObjectSetting usedObject = new();

    /// <summary>The battle system for fights against this combatant.</summary>
    public BattleSystemType battleType;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;
    public CombatantGroupMember combatantSetting = new();

    public override string GetNodeDetails() => $"{usedObject}: {combatantSetting}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var thing in usedObject.GetObject(baseEvent))
            if (thing.IsAlive() && !thing.Get<CombatantComponent>().IsAlive()
                && combatantSetting.Create(new(factionID) { BattleType = battleType }) is { } combatant)
            {
                combatant.CanBeMetAgain = true;
                combatant.SpawnedObject = thing;
            }
    }
}

/// <summary>Removes all temporary members from the combatants' groups.</summary>
[TarvEditorHelp("Remove Temporary"), TarvNodeInfo("Combatant/Combatant")]
public class RemoveTemporaryStep : BaseEventStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();

    /// <summary>Whether to also remove the temporary members' objects from the scene.</summary>
    public bool destroy = true;
    public bool showNotification = true;
    public bool showConsole = true;

    public override string GetNodeDetails() => $"{usedObject}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var group in usedObject.GetCombatant(baseEvent).Select(static one => one.Group).Distinct().ToArray())
            foreach (var member in group.GetGroup().FindAll(static one => one.IsTemporary))
                group.Remove(member, setGroup: true, destroy, showNotification, showConsole);
    }
}

[TarvEditorHelp("Mark As Temporary"), TarvNodeInfo("Combatant/Combatant")]
public class MarkAsTemporaryStep : BaseEventStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();

    public override string GetNodeDetails() => $"{usedObject}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            combatant.IsTemporary = true;
    }
}

[TarvEditorHelp("Set Combatant Name"), TarvNodeInfo("Combatant/Combatant")]
public class SetCombatantNameStep : BaseEventStep
{
    /// <summary>
    /// Whether to rename the first combatant that <see cref="usedObject"/> finds. Otherwise the step renames the member of
    /// the active group whose definition is <see cref="id"/>.
    /// </summary>
    public bool actor;
    [OldName("id2")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;
    public StringValue value = new();

    public override string GetNodeDetails() => $"{Named(actor, usedObject, id)}: {value}";

    protected override void Run(BaseEvent baseEvent) =>
        (actor ? usedObject.GetFirstCombatant(baseEvent) : Tarv.Game.ActiveGroup.GetMember(id))?.SetName(value.GetValue());
}

/// <summary>Makes combatants remember others as their attackers. Battle AIs can then choose these attackers as their targets.</summary>
[TarvEditorHelp("Set Attacked By"), TarvNodeInfo("Combatant/Combatant")]
public class SetAttackedByStep : BaseEventStep
{
    public EventObjectSetting target = new();
    public EventObjectSetting attacker = new();

    public override string GetNodeDetails() => $"{target}: {attacker}";

    protected override void Run(BaseEvent baseEvent)
    {
        var attackers = attacker.GetCombatant(baseEvent);
        foreach (var combatant in target.GetCombatant(baseEvent))
            foreach (var one in attackers)
                combatant.Battle.SetAttackedBy(one);
    }
}

[TarvEditorHelp("Start Combatant Spawner"), TarvNodeInfo("Combatant/Combatant")]
public class StartCombatantSpawnerStep : BaseEventStep
{
    public EventObjectSetting onObject = new();

    public override string GetNodeDetails() => $"{onObject}";

    protected override void Run(BaseEvent baseEvent) =>
        ComponentHelper.GetInChildren<CombatantSpawner>(onObject.GetObject(baseEvent)).Alive()?.StartFromEvent();
}

/// <summary>
/// Changes whom combatants remember as the targets of their last action. AIs and automatic choices can prefer these targets.
/// </summary>
[TarvEditorHelp("Change Last Target"), TarvNodeInfo("Combatant/Combatant")]
public class ChangeLastTargetStep : BaseEventStep
{
    public ListChangeType changeType = ListChangeType.Clear;
    public EventObjectSetting user = new();
    public EventObjectSetting? target;

    public override string GetNodeDetails() => $"{user}: {changeType}{If(changeType != ListChangeType.Clear, $" {target}")}";

    protected override void Run(BaseEvent baseEvent)
    {
        var targets = changeType == ListChangeType.Clear ? [] : target?.GetCombatant(baseEvent) ?? [];
        foreach (var combatant in user.GetCombatant(baseEvent))
            combatant.Battle.LastTargets = changeType switch
            {
                ListChangeType.Add => [.. combatant.Battle.LastTargets.Union(targets)],
                ListChangeType.Remove => [.. combatant.Battle.LastTargets.Except(targets)],
                _ => [.. targets.Distinct()],
            };
    }
}

[TarvEditorHelp("Check Combatant"), TarvNodeInfo("Combatant/Combatant", "Check/Combatant")]
public class CheckCombatantStep : BaseEventCheckStep
{
    [TarvEditorInfo(TarvDataType.Combatant)] public int id;
    public EventObjectSetting useObject = new();

    public override string GetNodeDetails() => Tarv.Combatants.GetName(id);

    protected override bool Check(BaseEvent baseEvent) => useObject.GetCombatant(baseEvent).Exists(combatant => combatant.RealID == id);
}

[TarvEditorHelp("Is Enemy"), TarvNodeInfo("Combatant/Faction", "Check/Combatant")]
public class IsEnemyStep : BaseEventCheckStep
{
    public Needed needed = Needed.One;
    public EventObjectSetting userObject = new();
    public EventObjectSetting targetObject = new();

    public override string GetNodeDetails() => $"{userObject}: {targetObject}";

    public override string GetNextName(int index) => index switch { 0 => "Enemy", 1 => "Ally", _ => "" };

    protected override bool Check(BaseEvent baseEvent)
    {
        var targets = targetObject.GetCombatant(baseEvent);
        var enmities = userObject.GetCombatant(baseEvent).SelectMany(user => targets.Select(user.IsEnemy));
        return needed.AnyOrAll(enmities);
    }
}
