using TarvFramework;
using TarvFramework.AI.Steps;

namespace Content;

/// <summary>What opponents consider before they strike. Where none decides, their base attack follows.</summary>
internal sealed class BattleAIs : SectionContent<BattleAIsSettings>
{
    protected override void Fill(BattleAIsSettings section) => section.data = ById<BattleAIID, BattleAI>(new()
    {
        [BattleAIID.Spearman] = new("Spearman")
        {
            startIndex = 0,
            step =
            [
                new CheckDistanceStep { targetType = BattleAITargetType.Enemy, ignoreHeightDistance = true, check = VariableValueCheck.IsLess, value = new(1.3f), next = 1 },
                new AbilityStep { id = (int)AbilityID.Sweep, needTargets = true },
            ],
        },
        // Now and then he looks for the lock instead.
        [BattleAIID.Master] = new("Master")
        {
            startIndex = 0,
            step = [new CheckChanceStep { chance = new(30), next = 1 }, new AbilityStep { id = (int)AbilityID.Press }],
        },

        // Who reaches nobody walks up first.
        [BattleAIID.BoardPupil] = new("Pupil on the board")
        {
            startIndex = 0,
            step =
            [
                new AttackStep { needTargets = true, next = 1 },
                new GetNearestStep { targetType = BattleAITargetType.Enemy, next = 2 },
                new GridMoveStep { gridMove = new() { targetCells = new(1, false), ignoreBlockingCombatants = true } },
            ],
        },

        // He throws at who has least life left, or gathers his courage.
        [BattleAIID.FireThrower] = new("Fire thrower")
        {
            startIndex = 0,
            step =
            [
                new CheckChanceStep { chance = new(70), next = 1, nextFail = 3 },
                new GetStatusValueStep { targetType = BattleAITargetType.Enemy, statusID = (int)StatusValueID.Health, forceKnowledge = true, next = 2 },
                new AbilityStep { id = (int)AbilityID.FirePot, forceFoundTargets = true, needTargets = true },
                new DefendStep(),
            ],
        },
        [BattleAIID.Finisher] = new("Finisher")
        {
            startIndex = 0,
            step = [new GetStatusValueStep { targetType = BattleAITargetType.Enemy, statusID = (int)StatusValueID.Health, forceKnowledge = true, next = 1 }, new AttackStep { forceFoundTargets = true, needTargets = true }],
        },
        [BattleAIID.Careful] = new("Careful")
        {
            startIndex = 0,
            step =
            [
                new CheckStatusStep
                {
                    targetType = BattleAITargetType.Self, next = 1, nextFail = 2,
                    req = [new() { status = new() { selectionID = (int)StatusValueID.Health, comparison = ValueCheck.IsLess, value = 50, setter = ValueSetter.Percent } }],
                },
                new DefendStep(),
                new AttackStep { needTargets = true },
            ],
        },
    });
}
