using System.Collections.Generic;
using TarvFramework;
using TarvFramework.AI.Steps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>
/// The AIs that choose the fighters' actions in battle. If none of a fighter's AIs makes a choice, he uses his base attack.
/// </summary>
internal sealed class BattleAIs : SectionContent<BattleAIsSettings>
{
    protected override void Fill(BattleAIsSettings section) => section.data = ById<BattleAIID, BattleAI>(new()
    {
        // Uses the slow blow while the player is learning to guard, and kicks a player who is guarding. Otherwise uses the base attack.
        [BattleAIID.Ronin] = Sees("Ronin", (Is(GameVariables.Learns), AbilityID.SlowBlow), (Enemy(StatusEffectID.Guard), AbilityID.Kick)),
        // Chooses at random between a sweep and a thrust. Each needs a different defence, so the player has to watch which one is coming.
        // After a sweep has hit the player, sweeps are more frequent: otherwise players could often win by stepping aside from every blow.
        [BattleAIID.Spearman] = Sees("Spearman", ([Repeats(AbilityID.Thrust)], AbilityID.Sweep), ([.. Enemy(StatusEffectID.Winded), .. ByChance(80)], AbilityID.Sweep),
            ([HitLast(AbilityID.Sweep), .. ByChance(40)], AbilityID.Sweep), (ByChance(40), AbilityID.Sweep)),
        // Does nothing while the next blow is his companion's. Otherwise uses the base attack.
        [BattleAIID.Pair] = Plan("Pair",
            new CheckStatusStep { targetType = BattleAITargetType.Self, req = [FightSteps.Has(StatusEffectID.Waiting)], nextFail = End },
            new NoneStep { isSilent = true }),
        // Kicks a player who is guarding. Otherwise kicks about every second time, so that nobody can win by always guarding. But never
        // kicks a player who is out of breath from a leap, and never before the last stroke, since the master has asked for it.
        [BattleAIID.Master] = Sees("Master", ([Repeats(AbilityID.Kick)], null), (Enemy(StatusEffectID.Guard), AbilityID.Kick),
            ([.. MayBeKicked(), Repeats(AbilityID.MasterBlow)], AbilityID.Kick), ([.. MayBeKicked(), .. ByChance(55)], AbilityID.Kick)),
        // Strikes like a pupil in turn-based fights. Otherwise uses the base attack, which is for fights by strokes.
        [BattleAIID.Highwayman] = Sees("Highwayman", (Is(GameVariables.TakesTurns), AbilityID.PupilCut)),

        // Attacks an enemy who is within reach. If there is none, walks towards the nearest one.
        [BattleAIID.BoardPupil] = Plan("Pupil on the board",
            new AttackStep { needTargets = true },
            new GetNearestStep { targetType = BattleAITargetType.Enemy },
            new GridMoveStep { gridMove = new() { targetCells = new(1), ignoreBlockingCombatants = true } }),

        // Usually throws a fire pot at the enemy with the least life. In 30 % of his turns, the fighter only defends himself.
        [BattleAIID.FireThrower] = Plan("Fire thrower",
            new CheckChanceStep { chance = new(70), nextFail = To("gathers courage") },
            new GetStatusValueStep { targetType = BattleAITargetType.Enemy, statusID = (int)StatusValueID.Health, forceKnowledge = true },
            new AbilityStep { id = (int)AbilityID.FirePot, forceFoundTargets = true, needTargets = true, next = End },
            At("gathers courage", new DefendStep())),
        [BattleAIID.Finisher] = Plan("Finisher",
            new GetStatusValueStep { targetType = BattleAITargetType.Enemy, statusID = (int)StatusValueID.Health, forceKnowledge = true },
            new AttackStep { forceFoundTargets = true, needTargets = true }),
        // Usually takes aim in one turn, and strikes the player in the next one. Otherwise uses the base attack.
        [BattleAIID.Accomplice] = Plan("Accomplice",
            new CheckStatusStep { targetType = BattleAITargetType.Self, req = [FightSteps.Has(StatusEffectID.Aims)], nextFail = To("may aim") },
            new GetStatusValueStep { targetType = BattleAITargetType.Enemy, statusID = (int)StatusValueID.MaxHealth, getHighest = true, forceKnowledge = true },
            new AbilityStep { id = (int)AbilityID.AimedCut, forceFoundTargets = true, needTargets = true, next = End },
            At("may aim", new CheckChanceStep { chance = new(60), nextFail = End }),
            new AbilityStep { id = (int)AbilityID.TakesAim }),
        [BattleAIID.Careful] = Plan("Careful",
            new CheckStatusStep
            {
                targetType = BattleAITargetType.Self, nextFail = To("attacks"),
                req = [new() { status = new() { selectionID = (int)StatusValueID.Health, comparison = ValueCheck.IsLess, value = 50, setter = ValueSetter.Percent } }],
            },
            new DefendStep { next = End },
            At("attacks", new AttackStep { needTargets = true })),
    });

    /// <summary>
    /// Returns an AI that checks the given situations one after the other. It uses the ability of
    /// the first situation whose checks all succeed, or the base attack if this ability is null.
    /// </summary>
    private static BattleAI Sees(string name, params (BaseAICheckStep[] Sight, AbilityID? Then)[] sights)
    {
        var steps = new List<BaseAIStep>();
        for (var i = 0; i < sights.Length; i++)
        {
            var (sight, then) = sights[i];
            foreach (var step in sight)
                step.nextFail = i + 1 < sights.Length ? To($"sight {i + 1}") : End;
            At($"sight {i}", sight[0]);
            steps.AddRange(sight);
            if (then is { } ability)
                steps.Add(new AbilityStep { id = (int)ability, next = End });
            else
                sight[^1].next = End;
        }
        return Plan(name, [.. steps]);
    }

    /// <summary>Returns an AI that runs these steps from top to bottom.</summary>
    private static BattleAI Plan(string name, params BaseAIStep[] steps) => new(name) { startIndex = 0, step = InOrder(steps) };

    private static BaseAICheckStep[] Enemy(StatusEffectID effect, bool applied = true) =>
        [new CheckStatusStep { targetType = BattleAITargetType.Enemy, req = [FightSteps.Has(effect, applied)] }];

    /// <summary>Returns the checks for a kick that the player doesn't provoke by guarding.</summary>
    private static BaseAICheckStep[] MayBeKicked() =>
    [
        .. Enemy(StatusEffectID.Winded, applied: false),
        new CheckStatusStep { targetType = BattleAITargetType.Self, req = [FightSteps.Has(StatusEffectID.LastStand, applied: false)] },
    ];

    /// <summary>Checks whether a game variable is true.</summary>
    private static BaseAICheckStep[] Is(string variable) =>
        [new CheckGameVariablesStep { condition = new() { gameVariable = [new() { key = new(variable), type = GameVariableType.Bool }] } }];

    /// <summary>Checks whether the last blow that hit the player was of this kind.</summary>
    private static CheckGameVariablesStep HitLast(AbilityID blow) => IsNamed(GameVariables.LastBlow, blow);

    /// <summary>Checks whether the fighter has just made this blow three times in a row.</summary>
    private static CheckGameVariablesStep Repeats(AbilityID blow) => IsNamed(GameVariables.RepeatedBlow, blow);

    private static CheckGameVariablesStep IsNamed(string variable, AbilityID blow) => new()
    {
        condition = new() { gameVariable = [new() { key = new(variable), type = GameVariableType.String, stringValue = new(Blow.All[blow].Name) }] },
    };

    private static BaseAICheckStep[] ByChance(float percent) => [new CheckChanceStep { chance = new(percent) }];
}
