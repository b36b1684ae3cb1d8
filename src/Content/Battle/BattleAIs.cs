using TarvFramework;
using TarvFramework.AI.Steps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>What opponents consider before they strike. Where none decides, their base attack follows.</summary>
internal sealed class BattleAIs : SectionContent<BattleAIsSettings>
{
    protected override void Fill(BattleAIsSettings section) => section.data = ById<BattleAIID, BattleAI>(new()
    {
        [BattleAIID.Spearman] = new("Spearman")
        {
            startIndex = 0,
            step = InOrder(
                new CheckDistanceStep { targetType = BattleAITargetType.Enemy, ignoreHeightDistance = true, check = VariableValueCheck.IsLess, value = new(1.3f), nextFail = End },
                new AbilityStep { id = (int)AbilityID.Sweep, needTargets = true }),
        },
        // Who has his companion before him would strike through him.
        [BattleAIID.Pair] = new("Pair")
        {
            startIndex = 0,
            step = InOrder(
                new CheckDistanceStep { targetExcludeSelf = true, ignoreHeightDistance = true, ignComRad = true, check = VariableValueCheck.IsLess, value = new(2), nextFail = End },
                new CheckOrientationStep { targetExcludeSelf = true, nextFail = End },
                new NoneStep { isSilent = true }),
        },
        // Now and then he looks for the lock instead.
        [BattleAIID.Master] = new("Master")
        {
            startIndex = 0,
            step = InOrder(new CheckChanceStep { chance = new(30), nextFail = End }, new AbilityStep { id = (int)AbilityID.Press }),
        },

        // Who reaches nobody walks up first.
        [BattleAIID.BoardPupil] = new("Pupil on the board")
        {
            startIndex = 0,
            step = InOrder(
                new AttackStep { needTargets = true },
                new GetNearestStep { targetType = BattleAITargetType.Enemy },
                new GridMoveStep { gridMove = new() { targetCells = new(1), ignoreBlockingCombatants = true } }),
        },

        // He throws at who has least life left, or gathers his courage.
        [BattleAIID.FireThrower] = new("Fire thrower")
        {
            startIndex = 0,
            step = InOrder(
                new CheckChanceStep { chance = new(70), nextFail = To("gathers courage") },
                new GetStatusValueStep { targetType = BattleAITargetType.Enemy, statusID = (int)StatusValueID.Health, forceKnowledge = true },
                new AbilityStep { id = (int)AbilityID.FirePot, forceFoundTargets = true, needTargets = true, next = End },
                At("gathers courage", new DefendStep())),
        },
        [BattleAIID.Finisher] = new("Finisher")
        {
            startIndex = 0,
            step = InOrder(
                new GetStatusValueStep { targetType = BattleAITargetType.Enemy, statusID = (int)StatusValueID.Health, forceKnowledge = true },
                new AttackStep { forceFoundTargets = true, needTargets = true }),
        },
        [BattleAIID.Careful] = new("Careful")
        {
            startIndex = 0,
            step = InOrder(
                new CheckStatusStep
                {
                    targetType = BattleAITargetType.Self, nextFail = To("attacks"),
                    req = [new() { status = new() { selectionID = (int)StatusValueID.Health, comparison = ValueCheck.IsLess, value = 50, setter = ValueSetter.Percent } }],
                },
                new DefendStep { next = End },
                At("attacks", new AttackStep { needTargets = true })),
        },
    });
}
