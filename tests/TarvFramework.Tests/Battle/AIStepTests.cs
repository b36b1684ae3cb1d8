using System.Collections.Generic;
using Halden;
using TarvFramework.AI.Steps;
using Xunit;

namespace TarvFramework.Tests;

public class AIStepTests
{
    private static BattleAI Graph(params BaseAIStep[] steps) => new() { startIndex = 0, step = steps };

    /// <summary>Returns enemies with the given health, who stand in a line, one metre apart.</summary>
    private static List<Combatant> Line(Duel duel, params int[] health)
    {
        List<Combatant> foes = [duel.Foe];
        while (foes.Count < health.Length)
            foes.Add(duel.Enter(1, duel.Foe.Group, new(0, 0, 2 + foes.Count)));
        for (var i = 0; i < health.Length; i++)
            foes[i].Status[Duel.Health].SetValue(health[i]);
        return foes;
    }

    [Fact]
    public void AnAIStrikesTheWeakestEnemyUnlessARuleForbidsIt()
    {
        using var duel = new Duel(
            fighters: fighter => fighter.aiRulesetSlot = [new() { unequip = true }],
            project: project => project.With<AIRulesetsSettings>(section => section.data = [new("Mercy") { rule = [new() { type = AIRuleType.BlockAttack }] }]));
        var foes = Line(duel, 40, 25, 25);
        var ai = Graph(
            new GetStatusValueStep { statusID = Duel.Health, targetType = BattleAITargetType.Enemy, next = 1 },
            new AttackStep { forceFoundTargets = true, needTargets = true, next = 2 }, new NoneStep());
        Assert.Equal([foes[1]], Assert.IsType<AbilityAction>(ai.GetAction(duel.Hero, [duel.Hero], foes)).target!);
        duel.Hero.AI.EquipAIRuleset(0, 0);
        Assert.IsType<NoneAction>(ai.GetAction(duel.Hero, [duel.Hero], foes));
    }

    [Fact]
    public void AHealerHealsTheWeakestAllyUnlessARuleForbidsIt()
    {
        using var duel = new Duel(
            heal => heal.level[0].active!.targetSettings.targetType = TargetType.Ally, fighter => fighter.aiRulesetSlot = [new() { unequip = true }],
            project => project.With<AIRulesetsSettings>(section => section.data =
                [new("Cruelty") { rule = [new() { type = AIRuleType.BlockAbility, blockAbility = new() { abilityID = [0] } }] }]));
        duel.Foe.Abilities.Learn(0, 1);
        var foes = Line(duel, 100, 40, 25, 25);
        var ai = Graph(
            new GetStatusValueStep { statusID = Duel.Health, next = 1 },
            new AbilityStep { forceFoundTargets = true, next = 2 }, new NoneStep());
        var healer = duel.Foe;
        Assert.Equal([foes[2]], Assert.IsType<AbilityAction>(ai.GetAction(healer, foes, [duel.Hero])).target!);
        healer.AI.EquipAIRuleset(0, 0);
        Assert.IsType<NoneAction>(ai.GetAction(healer, foes, [duel.Hero]));
    }

    [Theory]
    [InlineData(AIRuleType.Action)]
    [InlineData(AIRuleType.BattleAI)]
    [InlineData(AIRuleType.BlockAbility)]
    [InlineData(AIRuleType.BlockItem)]
    [InlineData(AIRuleType.Target)]
    [InlineData(AIRuleType.MoveAI)]
    public void ARuleWithoutSettingsDoesNothing(AIRuleType type)
    {
        using var duel = new Duel();
        var (ruleset, action) = (new AIRuleset { rule = [new() { type = type }] }, Duel.Cut(duel.Hero, duel.Foe));
        Assert.Null(ruleset.GetAction(duel.Hero, [duel.Hero], [duel.Foe]));
        Assert.False(ruleset.SetActionTargets(action, duel.Hero, [duel.Hero], [duel.Foe]) || ruleset.ChangeMoveAI(duel.Hero));
        Assert.True(ruleset.CanUseAbility(duel.Hero, 0) && ruleset.CanUseItem(duel.Hero, 0));
    }

    [Theory]
    [InlineData(AIRuleType.BlockAttack, false, true)]
    [InlineData(AIRuleType.BlockCounterAttack, true, false)]
    public void ARuleForbidsAttacksOrCounterAttacksWhileItsRequirementHolds(AIRuleType type, bool canAttack, bool canCounter)
    {
        using var duel = new Duel();
        var oath = new AIRuleset { rule = [new() { type = type }] };
        Assert.Equal((canAttack, canCounter), (oath.CanUseAttack(duel.Hero), oath.CanUseCounterAttack(duel.Hero)));
        (oath.useUserRequirements, oath.userRequirement) = (true, new() { req = [new() { status = new() { statusNeeded = StatusNeeded.GroupLeader, isLeader = false } }] });
        Assert.True(oath.CanUseAttack(duel.Hero) && oath.CanUseCounterAttack(duel.Hero));
    }

    [Fact]
    public void AComparisonThatNobodyPassesFindsAllWhoFail()
    {
        using var duel = new Duel();
        var foes = Line(duel, 40, 25, 60);
        var step = new CompareStatusValueStep
        {
            statusID = Duel.Health, targetType = BattleAITargetType.Enemy, useFailedNext = true, next = 1, nextFail = 2,
            check = ValueCheck.IsLess, checkIn = ValueSetter.Percent, usePercentValue = true, percentValue = new(50),
        };
        Assert.Equal((1, "01"), Run(step, duel, foes));
        step.percentValue = new(20);
        Assert.Equal((2, "012"), Run(step, duel, foes));
    }

    [Fact]
    public void ThePlayersAIKnowsAnEnemyOnlyAfterAttackingIt()
    {
        using var duel = new Duel(project: project => project.With<GameSettings>(settings =>
            (settings.bestiary.useBestiary, settings.bestiary.useInBattleAI, settings.bestiary.statusValues) = (true, true, BestiaryLearnType.Attack)));
        var foes = Line(duel, 40);
        var step = new GetStatusValueStep { statusID = Duel.Health, targetType = BattleAITargetType.Enemy };
        Assert.Equal((true, ""), (Tarv.Game.Bestiary.IsKnown(duel.Foe), Run(step, duel, foes).Found));
        duel.Hero.Actions.Add(Duel.Cut(duel.Hero, duel.Foe));
        Assert.Equal("0", Run(step, duel, foes).Found);
    }

    [Fact]
    public void StepsMeasureDistanceAndOrientation()
    {
        using var duel = new Duel();
        var foes = Line(duel, 1, 1, 1);
        Assert.Equal((1, "1"), Run(new GetNearestStep { targetType = BattleAITargetType.Enemy, nearestOffsetIndex = 1, next = 1 }, duel, foes));
        Assert.Equal((1, "01"), Run(new CheckDistanceStep
        {
            targetType = BattleAITargetType.Enemy, check = VariableValueCheck.RangeInclusive, value = new(2), value2 = new(3), next = 1,
        }, duel, foes));
        foes[2].SpawnedObject!.Transform.Position = new(1, 0, -1);
        Assert.Equal((1, "2"), Run(new CheckOrientationStep
        {
            targetType = BattleAITargetType.Enemy, orientation = Orientation.Right, next = 1,
        }, duel, foes));
    }

    /// <summary>An AI that looks for the nearest enemy must not choose one who has already fallen.</summary>
    [Fact]
    public void FallenEnemiesAreSortedLastButFallenFriendsAreNot()
    {
        using var duel = new Duel();
        var foes = Line(duel, 1, 1, 1);
        ArenaFight.Kill(foes[0]);
        Assert.Equal((1, "1"), Run(new GetNearestStep { targetType = BattleAITargetType.Enemy, next = 1 }, duel, foes));
        List<Combatant> sorted = [.. foes];
        sorted.Sort(new CombatantDistanceSorter(foes[2], ignoreHeightDistance: false, ignoreCombatantRadius: false, inverse: true));
        Assert.Equal([foes[0], foes[1], foes[2]], sorted);
    }

    [Fact]
    public void StepsFindLastTargetsAndCombatantsWithLentAbilities()
    {
        using var duel = new Duel();
        var foes = Line(duel, 1, 1, 1);
        var (hero, call) = (duel.Hero, new BattleAICall(duel.Hero, [duel.Hero], foes));
        hero.Battle.LastTargets = [foes[1]];
        foes[1].Battle.LastTargets = [foes[2], foes[1]];
        foes[2].Battle.LastTargets = [foes[0]];
        Assert.Equal("1", Found(new UseLastTargetsStep()));
        // The next step adds enemy 2, the last target of enemy 1. It must not also add enemy 0, the last target of enemy 2.
        Assert.Equal("12", Found(new UseLastTargetsStep { targetOrigin = BattleAITargetOrigin.FoundTargets }));
        Assert.Equal("12", Found(new AddTemporaryAbilityStep { onFound = true }));
        Assert.Equal([false, true, true], foes.ConvertAll(static foe => foe.Abilities.Get(0) is { IsTemporary: true }));
        Found(new RemoveTemporaryAbilityStep { targetType = BattleAITargetType.Enemy, targetExcludeFoundTargets = true });
        Found(new RemoveTemporaryAbilityStep { all = true, onFound = true });
        Assert.DoesNotContain(foes, static foe => foe.Abilities.Get(0) is { IsTemporary: true });
        Assert.Equal("12", Found(new CheckTargetCountStep { check = ValueCheck.IsEqual, value = new(2), next = 7 }, 7));
        Assert.Equal("", Found(new ClearFoundTargetsStep()));

        string Found(BaseAIStep step, int next = -1)
        {
            var index = 0;
            Assert.Null(step.Execute(ref index, call));
            Assert.Equal(next, index);
            return string.Concat(call.FoundTargets.ConvertAll(foes.IndexOf));
        }
    }

    [Fact]
    public void ObjectVariablesTellCombatantsApart()
    {
        using var duel = new Duel();
        var foes = Line(duel, 1, 1, 1, 1);
        foreach (var (foe, wrath) in new[] { (0, 3f), (1, 1f), (2, -1f) })
            if (World.Current.Add("Mind", foes[foe].SpawnedObject).Add<ObjectVariablesComponent>().GetHandler() is var mind && wrath > 0)
                mind.Set("wrath", wrath);
        var step = new GetObjectVariableStep { targetType = BattleAITargetType.Enemy, key = new("wrath"), next = 1 };
        Assert.Equal((1, "2"), Run(step, duel, foes));
        step.variableMustExist = true;
        Assert.Equal((1, "1"), Run(step, duel, foes));
        step.getHighest = true;
        Assert.Equal((1, "0"), Run(step, duel, foes));
    }

    /// <summary>An AI can use the shortcuts in its group's slots, but not those that belong to another member.</summary>
    [Fact]
    public void AnAIUsesItsShortcutsAndItems()
    {
        using var duel = new Duel(project: project => project.With<ItemsSettings>(section => section.data = [new("Stone") { useableIn = UseableIn.Battle }]));
        var (hero, slot) = (duel.Hero, new ShortcutSlot { isGroupShortcut = true });
        var friend = duel.Enter(0, hero.Group, new(1, 0, 0));
        var step = new ShortcutSlotStep { slot = slot, endPhase = true, next = 1 };
        slot.SetShortcut(hero, hero.Shortcuts.DefendShortcut);
        Assert.True(Act(step) is DefendAction { endPhaseFlag: true });
        slot.SetShortcut(friend, friend.Shortcuts.DefendShortcut);
        Assert.Null(Act(step));
        slot.SetShortcut(hero, hero.Abilities.GetCurrentBaseAttack());
        Assert.Equal([duel.Foe], Assert.IsType<AbilityAction>(Act(step)).target!);

        Assert.IsType<ItemAction>(Act(new ItemStep()));
        Assert.Null(Act(new ItemStep { inInventory = true }));
        Assert.Null(Act(new ItemStep { useRandom = true }));
        Assert.Null(Act(new ChangeMemberStep()));
        hero.Group.LeaveBattle(friend, destroyObject: false);
        Assert.Equal(friend, Assert.IsType<ChangeMemberAction>(Act(new ChangeMemberStep { memberIndex = 3 })).NewUser);

        BaseAction? Act(BaseAIStep step) => Graph(step).GetAction(hero, [hero], [duel.Foe]);
    }

    [Fact]
    public void ForksTakeTheFirstMatchingExit()
    {
        using var duel = new Duel();
        Assert.Equal(5, Run(new ChanceForkStep
        {
            next = 1, range = [new() { minimum = new(101), maximum = new(0), next = 4 }, new() { maximum = new(100), next = 5 }, new() { maximum = new(100), next = 6 }],
        }, duel, []).Next);
        Assert.Equal(1, Run(new ChanceForkStep { next = 1, range = [new() { minimum = new(200), maximum = new(300), next = 4 }] }, duel, []).Next);
        Assert.Equal(-1, Run(new RandomStep { random = [] }, duel, []).Next);
        Tarv.Game.Variables.Set("wrath", 2f);
        var fork = new GameVariableForkStep { key = new("wrath"), next = 1, condition = [Wrath(3, 4), Wrath(2, 5)] };
        Assert.Equal(5, Run(fork, duel, []).Next);
    }

    private static CheckVariableAINextNode Wrath(float value, int next) => new() { type = GameVariableType.Float, floatValue = new(value), next = next };

    /// <summary>Runs a step. Returns the index of the step that follows, and the indexes of the enemies that the step has found.</summary>
    private static (int Next, string Found) Run(BaseAIStep step, Duel duel, List<Combatant> foes)
    {
        var (index, call) = (0, new BattleAICall(duel.Hero, [duel.Hero], foes));
        Assert.Null(step.Execute(ref index, call));
        return (index, string.Concat(call.FoundTargets.ConvertAll(foes.IndexOf)));
    }
}
