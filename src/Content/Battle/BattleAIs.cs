using System;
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
                SeesGuard(To("reaches")), new AbilityStep { id = (int)AbilityID.LowSweep },
                At("reaches", new CheckDistanceStep { targetType = BattleAITargetType.Enemy, ignoreHeightDistance = true, check = VariableValueCheck.IsLess, value = new(1.3f), nextFail = To("sees") }),
                new AbilityStep { id = (int)AbilityID.Sweep, needTargets = true },
                At("sees", SeesUnrest()), new AbilityStep { id = (int)AbilityID.HuntingThrust }),
        },
        [BattleAIID.Ronin] = new("Ronin")
        {
            startIndex = 0, step = InOrder(
                new CheckGameVariablesStep { condition = new() { gameVariable = [new() { key = new(GameVariables.Learns), type = GameVariableType.Bool }] }, nextFail = To("fights") },
                new AbilityStep { id = (int)AbilityID.SlowBlow, next = End },
                At("fights", SeesGuard(To("looks"))), new AbilityStep { id = (int)AbilityID.Kick }, At("looks", SeesUnrest()), new AbilityStep { id = (int)AbilityID.HuntingCut })
        },

        [BattleAIID.Giant] = new("Giant") { startIndex = 0, step = InOrder(SeesUnrest(StatusEffectID.Reaching), new AbilityStep { id = (int)AbilityID.HuntingBlow }) },

        // Who has his companion before him would strike through him.
        [BattleAIID.Pair] = new("Pair")
        {
            startIndex = 0,
            step = InOrder(
                // Nobody could answer both at once.
                StrikesBeside(),
                // Whoever stands between them has nobody behind whom they could wait.
                At("looks", new CheckDistanceStep { targetType = BattleAITargetType.Enemy, ignoreHeightDistance = true, ignComRad = true, check = VariableValueCheck.IsLess, value = new(1.5f), next = End, nextFail = To("row") }),
                At("row", new CheckDistanceStep { targetExcludeSelf = true, ignoreHeightDistance = true, ignComRad = true, check = VariableValueCheck.IsLess, value = new(2), nextFail = End }),
                new CheckOrientationStep { targetExcludeSelf = true, nextFail = End },
                At("waits", new NoneStep { isSilent = true })),
        },
        // Now and then he looks for the lock instead, unless that has just thrown him.
        [BattleAIID.Master] = new("Master")
        {
            startIndex = 0,
            step = InOrder(
                SeesGuard(To("hunts")), new CheckChanceStep { chance = new(100), nextFail = End }, new AbilityStep { id = (int)AbilityID.Kick },
                At("hunts", Has(BattleAITargetType.Enemy, StatusEffectID.Circling, next: To(null), nextFail: To("presses"))), new AbilityStep { id = (int)AbilityID.HuntingCut, next = End },
                At("presses", Has(BattleAITargetType.Self, StatusEffectID.Wary, next: End, nextFail: To("dares"))),
                At("dares", new CheckChanceStep { chance = new(30), nextFail = End }), new AbilityStep { id = (int)AbilityID.Press }),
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

    private static CheckStatusStep StrikesBeside()
    {
        var step = Has(BattleAITargetType.Ally, StatusEffectID.Committed, To("waits"), To("looks"));
        step.targetExcludeSelf = true;
        return step;
    }

    /// <summary>Who guards before there is anything to guard against gets what no guard stops.</summary>
    private static CheckStatusStep SeesGuard(int otherwise) => Has(BattleAITargetType.Enemy, StatusEffectID.Guard, To(null), otherwise);

    /// <summary>The same for who leaps, or walks round him without an end.</summary>
    private static CheckStatusStep SeesUnrest(params StatusEffectID[] more)
    {
        var step = Has(BattleAITargetType.Enemy, StatusEffectID.SideStep, To(null), End);
        (step.needed, step.req) = (Needed.One, [.. step.req, Is(StatusEffectID.Winded), Is(StatusEffectID.Circling), .. Array.ConvertAll(more, Is)]);
        return step;
    }

    private static CheckStatusStep Has(BattleAITargetType who, StatusEffectID effect, int next, int nextFail) => new()
    {
        targetType = who, next = next, nextFail = nextFail,
        req = [Is(effect)],
    };

    internal static StatusRequirement Is(StatusEffectID effect) => new() { status = new() { statusNeeded = StatusNeeded.StatusEffect, selectionID = (int)effect, applied = true } };
}
