using System;
using System.Linq;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests;

public class CombatantAbilitiesTests
{
    private static Ability Active(string name, float availableTime = 0) => new(name) { level = [new() { active = new() { availableTime = availableTime } }] };

    private static Ability Levelled(LevelUpType type) => new("Skill")
    {
        lvlType = type, expID = Experience, allowLvlChange = true,
        level = [new() { active = new() }, new() { lvlPoints = 100, active = new() }, new() { lvlPoints = 250, active = new() }],
    };

    [Fact]
    public void AComboStartsAgainWhenTheNextAttackComesTooLate()
    {
        using var world = new Fighters
        {
            Abilities = () => [Active("Cut"), Active("Thrust", 2), Active("Sweep")],
            Combatant = setting => setting.baseAttack = [new() { id = 0 }, new() { id = 1 }, new() { id = 2 }],
        }.Start();
        var abilities = Make().Abilities;
        abilities.NextBaseAttack();
        abilities.TickBaseAttackTimeout(1.5f);
        Assert.Equal(1, abilities.GetCurrentBaseAttack()!.ID);
        abilities.TickBaseAttackTimeout(1);
        Assert.Equal(0, abilities.GetCurrentBaseAttack()!.ID);
        for (var i = 0; i < 2; i++)
            abilities.NextBaseAttack();
        abilities.TickBaseAttackTimeout(60);
        Assert.Equal(2, abilities.GetCurrentBaseAttack()!.ID);
        abilities.NextBaseAttack();
        Assert.Equal(0, abilities.GetCurrentBaseAttack()!.ID);
    }

    [Fact]
    public void ATemporaryHigherLevelTakesThePlaceOfTheLearnedOne()
    {
        using var world = new Fighters { Abilities = () => [Active("Attack"), Levelled(LevelUpType.None), Active("Other")] }.Start();
        var abilities = Make().Abilities;
        abilities.Learn(1, 2);
        abilities.Learn(2, 1);
        abilities.AddTemporaryAbility(1, 3, EndAfter.None, 0);
        Assert.Equal([(1, 3), (2, 1)], abilities.GetAbilities(UseableIn.Battle, IncludeCheckType.Yes).ConvertAll(ability => (ability.ID, ability.Level)));
        abilities.RemoveTemporaryAbility(1);
        Assert.Equal(2, abilities.Get(1)!.Level);
        Assert.False(abilities.Learn(1, 1));
    }

    [Fact]
    public void AnUnlimitedGrantOutlivesTheTimeOfAnEarlierOne()
    {
        using var world = new Fighters { Abilities = () => [Active("Attack"), Active("Gift")] }.Start();
        var hero = Make();
        hero.Abilities.AddTemporaryAbility(1, 1, EndAfter.Time, 1);
        hero.Abilities.AddTemporaryAbility(1, 1, EndAfter.None, 0);
        hero.Battle.Tick(2);
        Assert.True(hero.Abilities.HasTemporary(1, 1));
        hero.Abilities.AddTemporaryAbility(1, 1, EndAfter.Time, 1);
        hero.Battle.Tick(2);
        Assert.False(hero.Abilities.HasTemporary(1, 1));
    }

    [Fact]
    public void UseAndExperienceRaiseAnAbilityUpToItsHighestLevel()
    {
        using var world = new Fighters { Abilities = () => [Active("Attack"), Levelled(LevelUpType.Auto), Levelled(LevelUpType.Spend)] }.Start();
        var hero = Make();
        hero.Abilities.Learn(1, 1);
        hero.Abilities.Learn(2, 1);
        var (grows, bought) = (hero.Abilities.Get(1)!, hero.Abilities.Get(2)!);
        hero.Status[Experience].AddValue(99);
        Assert.False(bought.CanLevelUpSpend(hero));
        hero.Status[Experience].AddValue(201);
        Assert.Equal((3, 250), (grows.Level, grows.LevelPoints));
        bought.SpendExperience(hero);
        Assert.Equal((2, 200), (bought.Level, hero.Status[Experience].GetValue()));
    }

    [Fact]
    public void TheLevelOfUseWrapsAroundWithinTheLearnedLevels()
    {
        using var world = new Fighters { Abilities = () => [Levelled(LevelUpType.None)] }.Start();
        var ability = new AbilityShortcut(0, 3, AbilityActionType.Ability);
        Assert.False(ability.ChangeUseLevel(1, loop: false));
        Assert.True(ability.ChangeUseLevel(1, loop: true));
        Assert.Equal((0, 3), (ability.GetLevel(), ability.Level));
        Assert.True(ability.ChangeUseLevel(-1, loop: true));
        Assert.Equal(2, ability.GetLevel());
    }

    [Fact]
    public void LoadingRestoresLearnedAbilitiesOnlyOnce()
    {
        using var world = new Fighters { Abilities = () => [Active("Attack"), Levelled(LevelUpType.Auto)] }.Start();
        var hero = Make();
        hero.Abilities.Learn(1, 2);
        var saved = hero.Abilities.SaveGame();
        hero.Abilities.LoadGame(saved);
        hero.Abilities.ResetEquipmentAbilities();
        // Loading replaces the ability with a new object. The old object must no longer gain experience.
        hero.Status[Experience].AddValue(10);
        Assert.Equal(110, hero.Abilities.Get(1)!.LevelPoints);
        Assert.Single(hero.Abilities.GetAbilities(UseableIn.Both, IncludeCheckType.Yes));
    }

    [Fact]
    public void EveryMemberUsesWhatItsGroupHasLearned()
    {
        using var world = new Fighters { Abilities = () => [Active("Attack"), Active("Song")] }.Start();
        var group = new Group(1);
        var (first, second) = (Make(group), Make(group));
        Assert.True(group.Abilities.Learn(1, 1));
        Assert.True(first.Abilities.Has(1, 1) && second.Abilities.Has(1, 1));
        new Group(2).Join(second);
        Assert.False(second.Abilities.Has(1, 1));
    }

    [Fact]
    public void AnAbilityLinkStandsForTheCurrentBaseAttack()
    {
        using var world = new Fighters
        {
            Abilities = () => [Active("Cut"), Active("Thrust")],
            Combatant = setting => setting.baseAttack = [new() { id = 0 }, new() { id = 1 }],
        }.Start();
        var hero = Make();
        var link = new AbilityLinkShortcut(hero, ShortcutAbilityLinkType.BaseAttack, -1);
        var second = new AbilityLinkShortcut(hero, ShortcutAbilityLinkType.BaseAttack, 1);
        hero.Abilities.NextBaseAttack();
        Assert.Equal("Cut", link.GetName());
        link.UpdateAbility(hero);
        Assert.Equal(("Thrust", second.Shortcut), (link.GetName(), link.Shortcut));
        Assert.False(link.IsEqual(second));
        Assert.True(new AbilityLinkShortcut(hero, ShortcutAbilityLinkType.CounterAttack, 0).IsEqual(new AbilityLinkShortcut(hero, ShortcutAbilityLinkType.CounterAttack, 3)));
        var loaded = (AbilityLinkShortcut)BaseShortcut.FromSavedGame(second.SaveGame(), hero)!;
        Assert.True(loaded.IsEqual(second));
    }

    [Fact]
    public void OnlyThePlayerIsNotifiedOfLearnedAbilities()
    {
        using var world = new Fighters { Abilities = () => [Active("Attack"), Active("Cut %")] }.Start();
        var notice = new AbilityNotification("%un: %n, level %") { show = true, useTitle = true, title = ["%ui"] };
        notice.Show(Make(new Group(1)), new(1, 1, AbilityActionType.Ability));
        Assert.Null(Tarv.GUI.InventoryNotification);
        notice.Show(Make(Tarv.Game.ActiveGroup), new(1, 1, AbilityActionType.Ability));
        Assert.Equal("Hero: Cut 1, level 1", (Tarv.GUI.InventoryNotification?.Content as DialogueContent)?.Text);
    }

    [Fact]
    public void NewAbilitiesFillTheShortcutSlotsOnePerTick()
    {
        using var world = new Fighters
        {
            Abilities = () => [Active("Attack"), Active("A"), Active("B")],
            Shortcuts = settings => settings.autoAddShortcuts = [new() { endIndex = 3 }],
        }.Start();
        var hero = Make();
        hero.Abilities.Learn(1, 1);
        hero.Abilities.Learn(2, 1);
        var slots = hero.Shortcuts.Current!;
        hero.Shortcuts.CheckAutoAdd();
        Assert.Equal((1, -1), (slots[0]?.ID ?? -1, slots[1]?.ID ?? -1));
        hero.Shortcuts.CheckAutoAdd();
        hero.Shortcuts.CheckAutoAdd();
        Assert.Equal((1, 2, -1), (slots[0]?.ID ?? -1, slots[1]?.ID ?? -1, slots[2]?.ID ?? -1));
        hero.Abilities.Forget(1);
        Assert.Null(slots[0]);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EverythingNewGetsASingleShortcutSlot(bool isGroups)
    {
        using var world = new Fighters
        {
            Abilities = () => [Active("Attack"), Levelled(LevelUpType.None)],
            Parts = () => [new("Hand")],
            Weapons = () => [new("Staff") { equipPart = [true], level = [new() { equipmentAbility = [new() { abilityID = 1, abilityLevel = 3 }] }] }],
            Armors = () => [new("Robe")],
            Class = trade => trade.equipment = new() { equipPart = [true], weapon = [true] },
            Shortcuts = settings => settings.autoAddShortcuts = [new() { isGroupShortcut = isGroups, endIndex = 5, useWeapons = true, useArmors = true }],
        }.Start();
        var hero = Make(Tarv.Game.ActiveGroup);
        hero.Equipment.Equip(0, new(EquipSet.Weapon, 0, 1, 1), null);
        hero.Abilities.Learn(1, 1);
        hero.Inventory.Add(new EquipShortcut(EquipSet.Weapon, 0, 1, 1));
        hero.Inventory.Add(new EquipShortcut(EquipSet.Armor, 0, 1, 1));
        for (var i = 0; i < 6; i++)
            hero.Tick(0, 0);
        Assert.Equal([hero.Abilities.Get(1)!.GetName(), "Staff", "Robe"], Enumerable.Range(0, 6)
            .Select(i => new ShortcutSlot { isGroupShortcut = isGroups, index = i }.GetShortcut(hero, out _)?.GetName()).OfType<string>());
    }

    [Theory]
    [InlineData(false, "A, B, , sword, ")]
    [InlineData(true, ", , B, sword, A")]
    public void GapsBetweenAbilityShortcutsCloseAndOtherShortcutsStay(bool inverse, string expected)
    {
        using var world = new Fighters
        {
            Abilities = () => [Active("Attack"), Active("A"), Active("B")],
            Weapons = () => [new("sword")],
            Shortcuts = settings => settings.autoArrangeShortcuts = [new() { endIndex = 4, inverseOrder = inverse }],
        }.Start();
        var hero = Make();
        var slots = hero.Shortcuts.Current!;
        hero.Inventory.Add(new EquipShortcut(EquipSet.Weapon, 0, 1, 1));
        hero.Abilities.Learn(1, 1);
        hero.Abilities.Learn(2, 1);
        (slots[1], slots[3]) = (hero.Abilities.Get(1), hero.Inventory.GetEquipment(0, ItemDropType.Weapon));
        slots[inverse ? 0 : 4] = hero.Abilities.Get(2);
        hero.Shortcuts.AutoArrange();
        Assert.Equal(expected, string.Join(", ", Enumerable.Range(0, 5).Select(i => slots[i]?.GetName())));
    }

    private static Ability Strengthening(params int[] bonuses) => new("Song")
    {
        useableIn = UseableIn.None,
        level = Array.ConvertAll(bonuses, static bonus => new AbilityLevel
        {
            passive = new() { bonus = new() { useCustomBonus = true, custom = new() { statusBonus = [new() { statusID = Strength, bonus = bonus }] } } },
        }),
    };

    [Fact]
    public void AGrantedHigherLevelStrengthensAtOnce()
    {
        using var world = new Fighters { Abilities = () => [Active("Attack"), Strengthening(5, 9)] }.Start();
        var hero = Make();
        for (var level = 1; level <= 2; level++)
        {
            hero.Abilities.AddTemporaryAbility(1, level, EndAfter.None, 0);
            hero.Tick(0, 0);
            Assert.Equal(level == 1 ? 55 : 59, hero.Status[Strength].GetValue());
        }
    }

    [Fact]
    public void AGroupAbilityStrengthensPresentAndNewMembers()
    {
        using var world = new Fighters { Abilities = () => [Active("Attack"), Strengthening(5)] }.Start();
        var (group, later) = (new Group(1), Make());
        var first = Make(group);
        group.Abilities.Learn(1, 1);
        group.Join(later);
        foreach (var member in new[] { first, later })
        {
            member.Tick(0, 0);
            Assert.Equal(55, member.Status[Strength].GetValue());
        }
    }

    [Fact]
    public void AGroupAbilityGainsExperienceOnlyFromTheLeader()
    {
        using var world = new Fighters { Abilities = () => [Active("Attack"), Levelled(LevelUpType.Auto)] }.Start();
        var group = new Group(1);
        group.Abilities.Learn(1, 1);
        var (first, second) = (Make(group), Make(group));
        Gain(first, 100);
        Assert.Equal(2, group.Abilities.GetLearned(1)!.Level);
        group.Leave(first);
        Gain(first, 500);
        Gain(second, 50);
        Assert.Equal((2, 150), (group.Abilities.GetLearned(1)!.Level, group.Abilities.GetLearned(1)!.LevelPoints));

        static void Gain(Combatant combatant, int experience) => combatant.Status[Experience].AddValue(experience);
    }

    [Fact]
    public void AnEffectEndsWithTheLevelThatGaveIt()
    {
        using var world = new Fighters
        {
            Abilities = () => [Active("Attack"), new("Song") { useableIn = UseableIn.None, lvlType = LevelUpType.Spend, level = [Giving(0), Giving(1)] }],
            Effects = () => [new("Glimmer"), new("Glow")],
        }.Start();
        var hero = Make();
        hero.Abilities.Learn(1, 1);
        Assert.Equal((true, false), (hero.Status.IsEffectSet(0), hero.Status.IsEffectSet(1)));
        hero.Abilities.Get(1)!.CheckLevelUp(hero, 10);
        Assert.Equal((false, true), (hero.Status.IsEffectSet(0), hero.Status.IsEffectSet(1)));
        hero.Abilities.Forget(1);
        Assert.False(hero.Status.IsEffectSet(1));

        static AbilityLevel Giving(int effectID) =>
            new() { lvlPoints = effectID * 10, passive = new() { autoEffects = new() { effect = [new() { effectID = effectID, effectCast = EffectCast.Add }] } } };
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ReadingASlotKeepsTheLevelThatThePlayerChose(bool isGroups)
    {
        using var world = new Fighters { Abilities = () => [Active("Attack"), Levelled(LevelUpType.None)] }.Start();
        var hero = Make();
        hero.Abilities.Learn(1, 3);
        var (skill, whole, first) = (hero.Abilities.Get(1)!, Slot(0), Slot(1));
        whole.SetShortcut(hero, skill);
        first.SetShortcut(hero, new AbilityShortcut(1, 1, AbilityActionType.Ability));
        skill.SetUseLevel(2);
        foreach (var slot in new[] { whole, first })
            Assert.Same(skill, slot.GetShortcut(hero, out _));
        Assert.Equal(2, skill.GetLevel() + 1);
        Assert.Equal(2, ((AbilityShortcut)whole.TakeShortcut(hero, out _)!).GetLevel() + 1);
        Assert.Equal(1, ((AbilityShortcut)first.TakeShortcut(hero, out _)!).GetLevel() + 1);

        ShortcutSlot Slot(int index) => new() { index = index, isGroupShortcut = isGroups };
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AShortcutReturnsToTheLearnedLevelAfterAPotionOrASwordHasRaisedIt(bool isGroups)
    {
        using var world = new Fighters
        {
            Abilities = () => [Active("Attack"), Levelled(LevelUpType.None)],
            Parts = () => [new("Hand")],
            Weapons = () => [new("Sword") { equipPart = [true], level = [new() { equipmentAbility = [new() { abilityID = 1, abilityLevel = 3 }] }] }],
            Class = trade => trade.equipment = new() { equipPart = [true], weapon = [true] },
        }.Start();
        var hero = Make();
        hero.Abilities.Learn(1, 1);
        var slot = new ShortcutSlot { isGroupShortcut = isGroups };
        slot.SetShortcut(hero, hero.Abilities.Get(1));

        hero.Abilities.AddTemporaryAbility(1, 2, EndAfter.None, 0);
        Assert.Equal(2, Level());
        hero.Abilities.RemoveTemporaryAbility(1);
        Assert.Equal(1, Level());
        hero.Equipment.Equip(0, new(EquipSet.Weapon, 0, 1, 1), null);
        Assert.Equal(3, Level());
        hero.Equipment.Unequip(0, null, reset: true);
        Assert.Equal(1, Level());

        int? Level() => ((AbilityShortcut?)slot.GetShortcut(hero, out _))?.Level;
    }
}
