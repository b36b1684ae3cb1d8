using System;
using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.AI.Steps;

namespace TarvFramework;

/// <summary>Finds equipment that combatants start with but can't wear, and equipment that nobody can wear.</summary>
internal sealed class EquipmentCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        if (part.Thing is Equipment piece && !Tarv.Combatants.data.Select(static one => one.AvailableEquipment).Concat(Tarv.Classes.data.Select(static trade => trade.equipment))
            .Any(worn => piece is Weapon ? worn.IsWeaponEquipable(piece.RealID) : worn.IsArmorEquipable(piece.RealID)))
            yield return Doubt(part, nameof(piece.equipPart), "nobody can wear it: set its entry to true in the \"equipment\" of a class or a combatant");
        if (part.Thing is not StartEquipment worn || part.Within<CombatantSetting>() is not { } wearer)
            yield break;
        for (var i = 0; i < worn.equipment.Length; i++)
            if (!worn.equipment[i].IsNone() && !worn.CanWear(wearer.AvailableEquipment, i))
                yield return Doubt(part, $"equipment[{i}]", $"the combatant can't wear it: the piece must fit the part, and the \"equipment\" of the {(wearer.ownEquipment ? "combatant" : "class")} must have true for both");
    }
}

/// <summary>
/// Finds abilities that a combatant's AI tries to use, although the combatant doesn't learn them automatically, and starts with no equipment
/// that gives them.
/// </summary>
internal sealed class LearnedCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        if (part.Thing is not CombatantSetting user)
            yield break;
        var trade = Tarv.Classes.Get(user.startClassID);
        int[] known = [.. LearnedBy(user.abilityDevelopment), .. LearnedBy(trade.abilityDevelopment), .. user.startEquipment.SelectMany(LentBy)];
        for (var i = 0; i < user.aiBehaviour.Length; i++)
            foreach (var step in Tarv.BattleAIs.Get(user.aiBehaviour[i].battleAI).step.OfType<AbilityStep>())
                if (!step.useRandom && !known.Contains(step.id))
                    yield return Doubt(part, $"aiBehaviour[{i}]", $"the step \"{step}\" uses an ability that neither the combatant nor the class learns");
    }

    /// <summary>
    /// Returns the IDs of the abilities that are learned automatically. Those in ability trees don't count,
    /// since the player chooses what to learn there.
    /// </summary>
    private static IEnumerable<int> LearnedBy(LearnAbilitySetting from) => from.atLevel
        .Concat(from.abilityDevelopmentID.SelectMany(static id => Tarv.AbilityDevelopments.Get(id).atLevel)).Select(static entry => entry.abilityID);

    /// <summary>Returns the IDs of the abilities that the equipment gives to its wearer.</summary>
    private static IEnumerable<int> LentBy(StartEquipment worn) =>
        from gain in worn.equipment
        where !gain.IsNone()
        let piece = gain.IsWeapon() ? (Equipment)Tarv.Weapons.Get(gain.equipID) : Tarv.Armors.Get(gain.equipID)
        from lent in piece.level.ElementAtOrDefault(gain.level - 1)?.equipmentAbility ?? []
        select lent.abilityID;
}

/// <summary>
/// Finds animations that nobody can play, because none of the figures that use them has the clip. If only some of them lack it, that may be
/// intended: a clip can belong to the beast into which a combatant turns.
/// </summary>
internal sealed class ClipCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        // The figure of a combatant without a template is in a scene, and may have every clip.
        if (part.Thing is not AnimationSetting { legacy.Length: > 0 } set || UsersOf(set.RealID) is not { Length: > 0 } users || Array.Exists(users, static one => !FiguresOf(one).Any()))
            yield break;
        var players = users.SelectMany(FiguresOf).SelectMany(static figure => figure.AllInChildren<ClipPlayer>(inactive: true)).ToList();
        for (var i = 0; i < set.legacy.Length; i++)
            if (set.legacy[i] is { playType: not LegacyAnimationPlayMode.Stop, name: var clip } && !players.Exists(player => player[clip] != null))
                yield return Doubt(part, $"legacy[{i}].name", $"nobody moves, because no figure with these animations has a clip \"{clip}\": correct the name, or add the clip to the \"{nameof(ClipPlayer)}\" of the figures");
    }

    /// <summary>Returns the combatants who can use a set of animations. Those of weapons and status effects can concern everybody.</summary>
    private static CombatantSetting[] UsersOf(int set)
    {
        var isForAll = Array.Exists(Tarv.Weapons.data, one => Uses(one.ownAnims, one.animationID, one.ownAnimsBattle, one.animationBattleID))
            || Array.Exists(Tarv.StatusEffects.data, one => Uses(one.ownAnims, one.animationID, one.ownAnimsBattle, one.animationBattleID));
        return Array.FindAll(Tarv.Combatants.data, one => one.animationSystem == AnimationSystem.Legacy
            && (isForAll || Uses(true, one.animationID, one.useBattleAnims, one.animationBattleID)));

        bool Uses(bool usually, int id, bool inBattle, int idInBattle) => usually && id == set || inBattle && idInBattle == set;
    }

    private static IEnumerable<WorldObject> FiguresOf(CombatantSetting one) =>
        one.conditionalPrefab.Select(static other => other.prefab).Append(one.prefab).OfType<WorldObject>().Where(static figure => figure.IsAlive());
}

/// <summary>
/// Finds combined status values whose formula reads a combined value that comes later in the list. That
/// value isn't calculated yet, so the formula reads 0.
/// </summary>
internal sealed class CombinedValueCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        if (part.Thing is StatusValueSetting { combined: true, type: StatusValueType.Normal } value)
            foreach (var step in Tarv.Formulas.Get(value.combinedFormulaID).step.OfType<Formulas.Steps.StatusValueStep>())
                if (step.id > value.RealID && Tarv.StatusValues.Get(step.id) is { combined: true, type: StatusValueType.Normal })
                    yield return Doubt(part, nameof(value.combinedFormulaID), $"the formula reads {Tarv.StatusValues.GetName(step.id)}, which is still 0 then: move that value up in the list");
    }
}

/// <summary>
/// Finds requirements for a combatant's level that use <see cref="BaseStatusRequirement.level"/> instead of
/// <see cref="BaseStatusRequirement.value"/>. The former only counts for abilities and equipment.
/// </summary>
internal sealed class LevelCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        if (part.Thing is BaseStatusRequirement { statusNeeded: StatusNeeded.Level, level: > 1, value: 0 } asked)
            yield return Doubt(part, nameof(asked.value), $"the combatant's level is compared with 0: write {asked.level} here instead of in \"{nameof(asked.level)}\"");
    }
}

/// <summary>
/// Finds experience values that can never rise above their minimum, because no level of any combatant has a higher maximum.
/// </summary>
internal sealed class PointsCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        if (part.Thing is StatusValueSetting { type: StatusValueType.Experience, expType: ExperienceType.None, expNoneMaxType: not NoneExperienceMaxType.MaxValue } points
            && Array.TrueForAll(Tarv.Combatants.data, one => Highest(one, points) <= points.minValue))
            yield return Doubt(part, nameof(points.expNoneMaxType), $"the value stays at {points.minValue} for everybody, because no level allows more: choose \"{NoneExperienceMaxType.MaxValue}\" to let it grow");
    }

    /// <summary>Returns the highest maximum that the experience value can have for this combatant, at any level and in any class.</summary>
    private static int Highest(CombatantSetting one, StatusValueSetting points)
    {
        var own = one.noStatusDevelopment ? one.startValue.ElementAtOrDefault(points.RealID)
            : Highest(Tarv.StatusDevelopments.Get(one.statusDevelopmentID), points);
        return !points.expNoneClassDev ? own : Math.Max(own, Tarv.Classes.data.Select(trade => Highest(trade.GetStatusDevelopment(), points)).DefaultIfEmpty().Max());
    }

    private static int Highest(StatusDevelopment? development, StatusValueSetting points) => development?.statusValue.ElementAtOrDefault(points.RealID) switch
    {
        null => 0,
        { type: StatDevType.Curve } growth => growth.levelValue.DefaultIfEmpty().Max(),
        { type: StatDevType.Formula } => int.MaxValue,
        var growth => growth.initValue,
    };
}
