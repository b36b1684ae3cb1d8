using System;
using System.Linq;
using Halden;

namespace TarvFramework.Events.Steps;

/// <summary>
/// Base class of the steps that change combatants' abilities: a certain ability, or those that an earlier step has selected.
/// </summary>
public abstract class ChangeAbilityStep : BaseEventStep
{
    [TarvEditorHelp("Use Selected Data")] public bool useSelectedData;
    public StringValue? selectedKey;

    /// <summary>
    /// Calls <paramref name="act"/> for every combatant, once for each of the step's abilities. The arguments are the combatant, the
    /// ability's index and the selected ability. The selected ability is null if the step doesn't use selected data.
    /// </summary>
    protected void ForEach(BaseEvent baseEvent, EventObjectSetting who, int abilityID, Action<Combatant, int, AbilityShortcut?> act)
    {
        var selected = useSelectedData ? SelectedDataHelper.GetAbilities(baseEvent.SelectedData.Get(selectedKey?.GetValue() ?? "")) : null;
        foreach (var combatant in who.GetCombatant(baseEvent))
            if (selected == null)
                act(combatant, abilityID, null);
            else
                foreach (var ability in selected)
                    act(combatant, ability.ID, ability);
    }
}

[TarvEditorHelp("Learn Ability"), TarvNodeInfo("Combatant/Ability")]
public class LearnAbilityStep : ChangeAbilityStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Ability), OldName("id2")] public int abilityID;

    /// <summary>
    /// The ability's level, counted from 1; used only if <see cref="ChangeAbilityStep.useSelectedData"/> is false,
    /// since selected abilities have their own level.
    /// </summary>
    public int lvl = 1;

    /// <summary>
    /// Whether the combatant's whole group learns the ability. The members can use the ability for as long as they belong to the group.
    /// </summary>
    [TarvEditorHelp("Group Ability")] public bool isGroupAbility;
    public bool showNotification = true;
    public bool showConsole = true;

    public override string GetNodeDetails() =>
        $"{usedObject}: {(useSelectedData ? selectedKey : $"{Tarv.Abilities.GetName(abilityID)} {lvl}")}";

    protected override void Run(BaseEvent baseEvent) => ForEach(baseEvent, usedObject, abilityID, (combatant, id, ability) =>
        _ = (isGroupAbility, ability) switch
        {
            (true, null) => combatant.Group.Abilities.Learn(id, lvl, showNotification, showConsole),
            (true, _) => combatant.Group.Abilities.Learn(ability, showNotification, showConsole),
            (_, null) => combatant.Abilities.Learn(id, lvl, showNotification, showConsole),
            _ => combatant.Abilities.Learn(ability, showNotification, showConsole),
        });
}

[TarvEditorHelp("Forget Ability"), TarvNodeInfo("Combatant/Ability")]
public class ForgetAbilityStep : ChangeAbilityStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.Ability), OldName("id2")] public int abilityID;

    /// <summary>
    /// Whether to remove the ability from those that the combatant's whole group shares, instead of from the combatant's own abilities.
    /// </summary>
    public bool isGroupAbility;
    public bool showNotification = true;
    public bool showConsole = true;

    public override string GetNodeDetails() => $"{usedObject}: {(useSelectedData ? selectedKey : Tarv.Abilities.GetName(abilityID))}";

    protected override void Run(BaseEvent baseEvent) => ForEach(baseEvent, usedObject, abilityID, (combatant, id, ability) =>
        _ = isGroupAbility
            ? combatant.Group.Abilities.Forget(id, showNotification, showConsole)
            : combatant.Abilities.Forget(id, showNotification, showConsole));
}

[TarvEditorHelp("Learn Ability Tree"), TarvNodeInfo("Combatant/Ability")]
public class LearnAbilityTreeStep : BaseEventStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.AbilityTree), OldName("id2")] public int abilityTreeID;
    public bool showConsole = true;

    public override string GetNodeDetails() => $"{usedObject}: {Tarv.AbilityTrees.GetName(abilityTreeID)}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            combatant.Abilities.LearnTree(abilityTreeID, showConsole);
    }
}

[TarvEditorHelp("Forget Ability Tree"), TarvNodeInfo("Combatant/Ability")]
public class ForgetAbilityTreeStep : BaseEventStep
{
    [OldName("id")] public EventObjectSetting usedObject = new();
    [TarvEditorInfo(TarvDataType.AbilityTree), OldName("id2")] public int abilityTreeID;
    public bool showConsole = true;

    public override string GetNodeDetails() => $"{usedObject}: {Tarv.AbilityTrees.GetName(abilityTreeID)}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in usedObject.GetCombatant(baseEvent))
            combatant.Abilities.ForgetTree(abilityTreeID, showConsole);
    }
}

[TarvEditorHelp("Add Temporary Ability"), TarvNodeInfo("Combatant/Ability")]
public class AddTemporaryAbilityStep : ChangeAbilityStep
{
    public EventObjectSetting useObject = new();
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;

    /// <summary>
    /// The ability's level, counted from 1; used only if <see cref="ChangeAbilityStep.useSelectedData"/> is false,
    /// since selected abilities have their own level.
    /// </summary>
    public int level = 1;

    /// <summary>
    /// Whether the combatant loses the ability after some turns or some seconds. With "None", they keep it until a step removes it.
    /// </summary>
    public EndAfter removeType;

    /// <summary>How long the combatant has the ability, in turns or seconds, depending on <see cref="removeType"/>.</summary>
    public EventFloat? removeAfter;

    public override string GetNodeDetails() =>
        $"{useObject}: {(useSelectedData ? selectedKey : $"{Tarv.Abilities.GetName(abilityID)} {level}")}";

    protected override void Run(BaseEvent baseEvent) => ForEach(baseEvent, useObject, abilityID, (combatant, id, ability) =>
    {
        var time = removeType == EndAfter.None ? -1 : removeAfter?.GetValue(baseEvent) ?? -1;
        if (ability != null)
            combatant.Abilities.AddTemporaryAbility(ability, removeType, time);
        else
            combatant.Abilities.AddTemporaryAbility(id, level, removeType, time);
    });
}

[TarvEditorHelp("Remove Temporary Ability"), TarvNodeInfo("Combatant/Ability")]
public class RemoveTemporaryAbilityStep : ChangeAbilityStep
{
    public EventObjectSetting useObject = new();

    /// <summary>Whether to remove all temporary abilities of the combatant, instead of only certain ones.</summary>
    [TarvEditorHelp("Remove All")] public bool all;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;

    public override string GetNodeDetails() =>
        $"{useObject}: {(all ? "All" : useSelectedData ? selectedKey : Tarv.Abilities.GetName(abilityID))}";

    protected override void Run(BaseEvent baseEvent)
    {
        if (all)
            foreach (var combatant in useObject.GetCombatant(baseEvent))
                combatant.Abilities.ClearTemporaryAbilities();
        else
            ForEach(baseEvent, useObject, abilityID, static (combatant, id, _) => combatant.Abilities.RemoveTemporaryAbility(id));
    }
}

[TarvEditorHelp("Block Ability Reuse"), TarvNodeInfo("Combatant/Ability", "Combatant/Status")]
public class BlockAbilityReuseStep : ChangeAbilityStep
{
    public EventObjectSetting useObject = new();
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;

    /// <summary>
    /// Whether the ability is blocked for a number of turns or for a number of seconds. With "None", the step
    /// instead ends all blocks that this ability has caused.
    /// </summary>
    [TarvEditorHelp("Reuse After")] public EndAfter reuseType;

    /// <summary>Which abilities are blocked, for example only the given one, or all abilities of its type.</summary>
    public UseBlockScope reuseScope;

    /// <summary>How long the ability can't be used, in turns or seconds, depending on <see cref="reuseType"/>.</summary>
    public EventFloat? reuseAfter;

    public override string GetNodeDetails() => $"{useObject}: {(useSelectedData ? selectedKey : Tarv.Abilities.GetName(abilityID))}";

    protected override void Run(BaseEvent baseEvent) => ForEach(baseEvent, useObject, abilityID, (combatant, id, ability) =>
    {
        if (reuseType == EndAfter.None)
            combatant.Battle.RemoveUseBlock(UseBlockType.Ability, id);
        else
            combatant.Battle.AddUseBlock(new(UseBlockType.Ability, reuseScope, id, reuseAfter?.GetValue(baseEvent) ?? 0, reuseType));
    });
}

[TarvEditorHelp("Cancel Ability Cast"), TarvNodeInfo("Combatant/Ability")]
public class CancelAbilityCastStep : BaseEventStep
{
    public EventObjectSetting onObject = new();

    public override string GetNodeDetails() => $"{onObject}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in onObject.GetCombatant(baseEvent))
            combatant.Actions.CancelCast();
    }
}

[TarvEditorHelp("Clear Ability Reuse"), TarvNodeInfo("Combatant/Ability", "Combatant/Status")]
public class ClearAbilityReuseStep : BaseEventStep
{
    public EventObjectSetting useObject = new();

    public override string GetNodeDetails() => $"{useObject}";

    protected override void Run(BaseEvent baseEvent)
    {
        foreach (var combatant in useObject.GetCombatant(baseEvent))
            combatant.Battle.ClearUseBlock(UseBlockType.Ability);
    }
}

[TarvEditorHelp("Is Casting Ability"), TarvNodeInfo("Combatant/Ability", "Check/Combatant")]
public class IsCastingAbilityStep : BaseEventCheckStep
{
    public EventObjectSetting onObject = new();

    /// <summary>
    /// Which ability the combatant has to be casting: any ability, the ability <see cref="abilityID"/>, one of the type
    /// <see cref="abilityTypeID"/>, or one whose topmost parent type is <see cref="abilityTypeID"/>.
    /// </summary>
    [TarvEditorHelp("Check Scope")] public UseBlockScope checkScope = UseBlockScope.All;
    [TarvEditorInfo(TarvDataType.Ability)] public int abilityID;
    [TarvEditorInfo(TarvDataType.AbilityType)] public int abilityTypeID;
    public Needed needed;

    public override string GetNodeDetails() => $"{onObject}: {checkScope}";

    public override string GetNextName(int index) => index switch { 0 => "Casting", 1 => "Not Casting", _ => "" };

    protected override bool Check(BaseEvent baseEvent) =>
        needed.Passes(onObject.GetCombatant(baseEvent).Select(combatant => combatant.Actions.GetCastingAbility() is { } ability && IsMeant(ability)));

    private bool IsMeant(AbilityShortcut ability) => checkScope switch
    {
        UseBlockScope.Single => ability.ID == abilityID,
        UseBlockScope.Type => ability.TypeID == abilityTypeID,
        UseBlockScope.RootType => Tarv.AbilityTypes.Get(ability.TypeID).RootType == abilityTypeID,
        _ => true,
    };
}
