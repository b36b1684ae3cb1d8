using Halden;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests;

public class RequirementTests
{
    private static StatusRequirement Has(int strength) =>
        new() { status = new() { statusNeeded = StatusNeeded.StatusValue, selectionID = Strength, comparison = ValueCheck.IsGreater, value = strength - 1 } };

    /// <summary>The player's group has a hero who fights with strength 50, one who rests with 10.</summary>
    private static World StartGroup()
    {
        var world = new Fighters { Items = () => [new("Ring")], Weapons = () => [new("Sword")] }.Start();
        var group = Tarv.Game.ActiveGroup;
        Make(group);
        Make(group).Status[Strength].InitValue(10);
        group.LeaveBattle(group.MemberAt(1), false);
        return world;
    }

    [Fact]
    public void EachConditionOnTheGroupCanFail()
    {
        using var world = StartGroup();
        var inventory = Tarv.Game.ActiveGroup.Inventory;
        inventory.Add(new ItemShortcut(0, 2));
        (bool Expected, Requirement Requirement)[] cases =
        [
            (true, new()),
            (false, new() { gameState = new() { inBattle = Consider.Yes } }),
            (false, new() { variables = new() { gameVariable = [new() { key = new("met"), type = GameVariableType.Bool }] } }),
            (true, new() { useGroupSize = true, minGroupSize = 2, useBattleSize = true, minBattleSize = 1 }),
            (false, new() { useBattleSize = true, minBattleSize = 2 }),
            (true, new() { req = [Has(50)] }),
            (false, new() { req = [Has(50)], onlyBattle = false }),
            (true, new() { combatant = [new() { req = [Has(50)] }] }),
            (false, new() { combatant = [new() { id = 7 }] }),
            (true, new() { hasItems = true, item = [new() { quantity = 2 }] }),
            (false, new() { item = [new() { quantity = 3 }] }),
            (false, new() { hasEquipment = true, checkEquipped = true }),
        ];
        foreach (var (expected, requirement) in cases)
            Assert.Equal(expected, requirement.Check());
        inventory.Add(new EquipShortcut(EquipSet.Weapon, 0, 1, 1));
        Assert.True(new Requirement { hasEquipment = true }.Check());
    }

    [Fact]
    public void ListsStopWhereTheAnswerStandsAndATemplateServesSeveral()
    {
        using var world = new Fighters
        {
            More = project => project.With<StatusRequirementTemplatesSettings>(section =>
                section.data = [new("None"), new("Strong") { req = [Has(50)] }]),
        }.Start();
        var hero = Make();
        StatusRequirement Template(int id) => new() { requirementType = StatusRequirementType.Template, templateID = id };
        StatusRequirement One(params StatusRequirement[] req) => new() { requirementType = StatusRequirementType.Requirements, needed = Needed.One, req = req };
        Assert.True(One().CheckRequirement(hero) && One(Has(99), Has(99), Has(1)).CheckRequirement(hero));
        Assert.True(StatusRequirement.Check(hero, [Template(1), Template(99)], Needed.All));
        hero.Status[Strength].InitValue(49);
        Assert.False(Template(1).CheckRequirement(hero));
        Assert.False(new SimpleCombatantRequirement().Check(null));
    }

    [Fact]
    public void ATemplateThatContainsItselfFailsInsteadOfAskingForEver()
    {
        using var world = new Fighters
        {
            More = project => project
                .With<VariableConditionTemplatesSettings>(section => section.data =
                    [new("Round") { condition = new() { gameVariable = [new() { conditionType = GameVariableCheckType.Template }] } }])
                .With<StatusRequirementTemplatesSettings>(section =>
                    section.data = [new("Circle") { req = [new() { requirementType = StatusRequirementType.Template }] }]),
        }.Start();
        var hero = Make();
        var template = Tarv.StatusRequirementTemplates.Get(0);
        Assert.False(template.CheckRequirement(hero));
        template.RegisterStatusChanges(hero, Tarv.StatusEffects.Get(0));
        Assert.False(Tarv.VariableConditionTemplates.Get(0).Check(Tarv.Game.Variables));
        Assert.Contains(world.Log.Lines, line => line.Text.Contains("Circle is a part of itself"));
    }
}
