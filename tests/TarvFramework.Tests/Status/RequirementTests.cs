/*
 * Checks requirements at two levels: a Requirement that is asked of the active group, and a
 * StatusRequirement that is asked of a single combatant. Each test starts a small world through
 * Fighters, makes combatants in it, brings them into a known state and then compares the results
 * of the checks with what is expected. The world has to be started before anything is read from
 * the static Tarv members, and it is disposed when the test ends. The larger tests go through
 * tables of cases, in which a condition that should hold stands beside one that should not.
 */
using Halden;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests;

public class RequirementTests
{
    /// <summary>
    /// The comparison is "greater than", so one is subtracted to make it mean "at least". Has(50)
    /// asks for more than 49: a strength of 50 passes and 49 fails.
    /// </summary>
    private static StatusRequirement Has(int strength) =>
        new() { status = new() { statusNeeded = StatusNeeded.StatusValue, selectionID = Strength, comparison = ValueCheck.IsGreater, value = strength - 1 } };

    /// <summary>Starts a game whose group has a fighter with strength 50 and a reserve with strength 10.</summary>
    private static World StartGroup()
    {
        // The caller owns the world that is returned and has to dispose it.
        var world = new Fighters { Items = () => [new("Ring")], Weapons = () => [new("Sword")] }.Start();
        var group = Tarv.Game.ActiveGroup;
        Make(group);
        Make(group).Status[Strength].InitValue(10);
        // The second fighter leaves the battle but stays a member. The group size is therefore 2
        // while the battle size is 1, which the size cases rely on.
        group.LeaveBattle(group.MemberAt(1), destroyObject: false);
        return world;
    }

    [Fact]
    public void EachRequirementOfAGroupCanFail()
    {
        using var world = StartGroup();
        var inventory = Tarv.Game.ActiveGroup.Inventory;
        // Two pieces of item 0 lie between the item cases: a quantity of 2 is met and a quantity
        // of 3 is not.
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
        // Has(50) passes while only those in battle are asked. With onlyBattle = false the reserve
        // is asked as well and fails with 10. The combatant with ID 7 fails because nobody in the
        // group has that ID.
        foreach (var (expected, requirement) in cases)
            Assert.Equal(expected, requirement.Check());
        // Buttons check their requirements every frame, so this must allocate nothing.
        var asked = new Requirement { req = [Has(50)], item = [new() { quantity = 2 }] };
        Assert.Equal(0, Allocated.ByRepeating(() => asked.Check()));
        // The sword goes into the inventory and nobody wears it, so it satisfies hasEquipment as
        // long as checkEquipped isn't set.
        inventory.Add(new EquipShortcut(EquipSet.Weapon, 0, 1, 1));
        Assert.True(new Requirement { hasEquipment = true }.Check());
    }

    /// <summary>The hero has everything that the conditions ask for, and the other combatant has none of it.</summary>
    [Fact]
    public void EachConditionDistinguishesTwoCombatants()
    {
        using var world = new Fighters
        {
            Parts = () => [new("Hand"), new("Body")],
            Weapons = () => [new("Sword") { equipPart = [true, false], itemType = 1 }],
            Armors = () => [new("Coat") { equipPart = [false, true], itemType = 1 }],
            Abilities = () => [new("Cut"), new("Thrust"), new("Parry"), new("Shout")],
            Effects = () => [new("Rage") { typeID = 1 }],
            Class = trade => trade.equipment = new() { equipPart = [true, true], weapon = [true], armor = [true] },
            Combatant = hero => hero.typeID = 1,
            Others = () => [new("Monk") { noStatusDevelopment = true, startValue = [100, 0, 50, 0, 50, 0], startClassID = 1 }],
        }.Start();
        var hero = Make();
        // Another fighter joins this group first, so that the second combatant isn't its leader
        // and fails the GroupLeader case.
        var group = new Group();
        Make(group);
        var other = Tarv.Combatants.Create(1, group)!;
        other.Init();
        // No inventory is passed, and the hero never received the sword or the coat beforehand:
        // they are put on directly.
        hero.Equipment.Equip(0, new(EquipSet.Weapon, 0, 1, 1), null, reset: false);
        hero.Equipment.Equip(1, new(EquipSet.Armor, 0, 1, 1), null, reset: false);
        hero.Status.AddEffect(0, hero);
        // Abilities 1, 2 and 3 reach the hero in three different ways: learned, through the group,
        // and temporarily. The Ability cases ask for the same IDs, each with the matching kind of
        // check.
        hero.Abilities.Learn(1, 1);
        hero.Group.Abilities.Learn(2, 1);
        hero.Abilities.AddTemporaryAbility(3, 1, EndAfter.None, 0);
        // The other combatant never enters a battle, an action or a turn, which is what separates
        // the two in the last cases.
        hero.Battle.StartBattle();
        hero.Actions.ActionState = CombatantActionState.InAction;
        (hero.Battle.TurnState, hero.Actions.IsChoosing) = (CombatantTurnState.InTurn, true);
        (StatusNeeded Needed, BaseStatusRequirement Asked, BaseStatusRequirement Turned)[] cases =
        [
            (StatusNeeded.Class, new(), new() { isClass = false }),
            (StatusNeeded.Weapon, new(), new() { isEquipped = false }),
            (StatusNeeded.Armor, new(), new() { isEquipped = false }),
            (StatusNeeded.WeaponItemType, new() { selectionID = 1 }, new() { selectionID = 1, isEquipped = false }),
            (StatusNeeded.ArmorItemType, new() { selectionID = 1 }, new() { selectionID = 1, isEquipped = false }),
            (StatusNeeded.StatusEffect, new() { applied = true }, new()),
            (StatusNeeded.StatusEffectType, new() { selectionID = 1, appliedEffectType = true }, new() { selectionID = 1 }),
            (StatusNeeded.CombatantType, new() { selectionID = 1 }, new() { selectionID = 1, isCombatantType = false }),
            (StatusNeeded.Combatant, new(), new() { isCombatant = false }),
            (StatusNeeded.GroupLeader, new(), new() { isLeader = false }),
            (StatusNeeded.Ability, Knows(AbilityCheckType.Learned, 1), Knows(AbilityCheckType.Learned, 1, false)),
            (StatusNeeded.Ability, Knows(AbilityCheckType.GroupAbility, 2), Knows(AbilityCheckType.GroupAbility, 2, false)),
            (StatusNeeded.Ability, Knows(AbilityCheckType.Temporary, 3), Knows(AbilityCheckType.Temporary, 3, false)),
            (StatusNeeded.InBattle, new(), new() { isInBattle = false }),
            (StatusNeeded.InAction, new(), new() { isInAction = false }),
            (StatusNeeded.IsChoosing, new(), new() { isChoosing = false }),
            (StatusNeeded.TurnState, new() { turnState = CombatantTurnState.InTurn }, new() { turnState = CombatantTurnState.InTurn, isTurnStateValid = false }),
        ];
        // Most cases ask with the default values and are turned around by setting a flag to false.
        // The two cases for status effects go the other way: there the flag has to be set to ask
        // for the effect, and the default asks for its absence.
        foreach (var (needed, asked, turned) in cases)
        {
            asked.statusNeeded = turned.statusNeeded = needed;
            // Both combatants are checked with both versions. A check that ignores the combatant
            // fails here, and so does one that ignores the flag. The tuple contains the kind of
            // condition, so that a failure names its case.
            Assert.Equal((needed, true, false), (needed, asked.CheckRequirement(hero), asked.CheckRequirement(other)));
            Assert.Equal((needed, false, true), (needed, turned.CheckRequirement(hero), turned.CheckRequirement(other)));
        }

        static BaseStatusRequirement Knows(AbilityCheckType how, int id, bool isValid = true) => new() { abilityCheck = how, selectionID = id, abilityValid = isValid };
    }

    [Fact]
    public void ARequirementCanBeOneOfSeveralOrATemplate()
    {
        // The template "None" has ID 0 and "Strong" has ID 1, from their positions in the list.
        using var world = new Fighters
        {
            More = project => project.With<StatusRequirementTemplatesSettings>(section =>
                section.data = [new("None"), new("Strong") { req = [Has(50)] }]),
        }.Start();
        var hero = Make();
        StatusRequirement Template(int id) => new() { requirementType = StatusRequirementType.Template, templateID = id };
        StatusRequirement One(params StatusRequirement[] req) => new() { requirementType = StatusRequirementType.Requirements, needed = Needed.One, req = req };
        // An empty list passes although one of its requirements is needed. In the other list the
        // last entry is enough, because 50 is greater than 0.
        Assert.True(One().CheckRequirement(hero) && One(Has(99), Has(99), Has(1)).CheckRequirement(hero));
        // There is no template 99. Since all requirements are needed, this passes only if an
        // unknown template counts as met.
        Assert.True(StatusRequirement.Check(hero, [Template(1), Template(99)], Needed.All));
        // A strength of 49 is one too low for the template, which shows that its contents are
        // really checked.
        hero.Status[Strength].InitValue(49);
        Assert.False(Template(1).CheckRequirement(hero));
        Assert.False(new SimpleCombatantRequirement().Check(null));
    }

    [Fact]
    public void ATemplateThatContainsItselfFailsInsteadOfLoopingForEver()
    {
        // Neither entry sets the ID of the template it refers to, so both refer to template 0,
        // which is the entry itself.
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
        // Registering has to follow the same circle of templates. There is nothing to assert: it
        // is enough that the call returns.
        template.RegisterStatusChanges(hero, Tarv.StatusEffects.Get(0));
        Assert.False(Tarv.VariableConditionTemplates.Get(0).Check(Tarv.Game.Variables));
        Assert.Contains(world.Log.Lines, line => line.Text.Contains("Circle contains itself"));
    }
}
