/*
 * Checks how experience turns into levels and class levels, and what these change: status values,
 * abilities, bonuses and events. Tests configure tables in Start, MakeWarrior or a ProjectBuilder
 * of their own, create a hero, give him experience and then let CheckLevelUp, Tick, a forced level
 * up or AddValue process it. Thresholds come from the tables built by Curve. Several tests change
 * the loaded settings through Tarv after starting the game, and do so before the hero is created.
 * Class changes are checked by leaving, returning to or restarting a class and reading the values
 * again.
 */
using Halden;
using TarvFramework.Events.Steps;
using TarvFramework.Formulas.Steps;
using Xunit;

namespace TarvFramework.Tests;

public class LevelTests
{
    private const int Experience = 0, ClassExperience = 1;

    /// <summary>Starts a game in which each level takes 100 points of experience, and each class level 10.</summary>
    private static World Start()
    {
        var world = World.Create();
        new ProjectBuilder()
            .With<StatusValuesSettings>(section => section.data =
            [
                new("Experience") { type = StatusValueType.Experience, expType = ExperienceType.Level, maxValue = 9999 },
                new("Class experience") { type = StatusValueType.Experience, expType = ExperienceType.ClassLevel, maxValue = 9999 },
            ])
            .With<StatusDevelopmentsSettings>(section => section.data = [new("Steady") { statusValue = [Curve(100), Curve(10)] }])
            .With<ClassesSettings>(section => section.data = [new("Smith") { useClassLevel = true }, new("Monk") { useClassLevel = true }])
            .With<CombatantsSettings>(section => section.data = [new("Hero")])
            .Start(world);
        return world;
    }

    /// <summary>
    /// The entries are totals, not costs per level: entry n - 1 is what level n requires.
    /// Curve(100) holds 0, 100, 200, 300 and 400, so 250 points are enough for level 3 but not for
    /// level 4.
    /// </summary>
    private static LearnStatusValue Curve(int step) => new() { type = StatDevType.Curve, levelValue = [0, step, 2 * step, 3 * step, 4 * step] };

    private static Combatant Make()
    {
        var hero = Tarv.Combatants.Create(0, null)!;
        hero.Init();
        return hero;
    }

    /// <summary>
    /// Sets the total rather than adding to it, and leaves the level as it is. The new level comes
    /// from a later CheckLevelUp or Tick, which lets a test look at the state in between.
    /// </summary>
    private static void Gain(Combatant hero, int statusID, int value) => hero.Status[statusID].SetValue(value, checkDeath: true);

    [Fact]
    public void SeveralLevelsReachedAtOnceHaveAPageEach()
    {
        using var world = Start();
        var hero = Make();
        Gain(hero, Experience, 250);
        // The text uses "#>" between pages. Going from level 1 to 3 passes two levels, so two
        // parts are expected.
        var pages = hero.CheckLevelUp().Split("#>");
        Assert.Equal(3, hero.Level);
        Assert.Equal(2, pages.Length);
        Assert.Contains("Hero reached level 2!", pages[0]);
        Assert.Contains("Hero reached level 3!", pages[1]);
    }

    /// <summary>An event's gain only leads to a new level in the next frame, which no longer belongs to the saved game.</summary>
    [Fact]
    public void ALevelIsReachedEvenIfTheGameIsSavedRightAfterTheGain()
    {
        using var world = Start();
        var (hero, loaded) = (Make(), Make());
        Gain(hero, Experience, 250);
        Gain(hero, ClassExperience, 10);
        // The hero is saved while still at level 1 with 250 points. The loaded one has to notice
        // on his next Tick that levels are due: 250 gives level 3, and 10 gives class level 2.
        loaded.LoadGame(hero.SaveGame());
        loaded.Tick(0, 0);
        Assert.Equal((3, 2), (loaded.Level, loaded.ClassLevel));
    }

    [Fact]
    public void AForcedLevelUpAtTheHighestLevelChangesNoExperience()
    {
        using var world = Start();
        Tarv.StatusDevelopments.Get(0).maxLevel = 1;
        var hero = Make();
        Gain(hero, Experience, 60);
        Gain(hero, ClassExperience, 6);
        // 60 and 6 lie below the thresholds of 100 and 10, so no ordinary level is due either.
        // With the maximum already reached, both calls must return no text and leave the points
        // alone.
        Assert.Equal("", hero.ForceLevelUp() + hero.ForceClassLevelUp());
        Assert.Equal((60, 6), (hero.Status[Experience].GetValue(), hero.Status[ClassExperience].GetValue()));
    }

    [Fact]
    public void ALevelThatUsesUpExperienceRaisesStatusValuesAndTeachesAbilities()
    {
        using var world = World.Create();
        new ProjectBuilder()
            .With<StatusValuesSettings>(section => section.data =
            [
                new("Experience") { type = StatusValueType.Experience, expType = ExperienceType.Level, maxValue = 9999, expFromMinimum = true },
                new("Strength") { maxValue = 999 },
            ])
            .With<StatusDevelopmentsSettings>(section => section.data =
                [new("Steady") { statusValue = [Curve(100), new() { type = StatDevType.Curve, levelValue = [10, 13, 20] }] }])
            .With<AbilitiesSettings>(section => section.data = [new("Cut"), new("Iron wall")])
            .With<CombatantsSettings>(section => section.data =
                [new("Hero") { abilityDevelopment = new() { atLevel = [new() { atLevel = 2, abilityID = 1 }] } }])
            .Start(world);
        var hero = Make();
        Gain(hero, Experience, 130);
        var text = hero.CheckLevelUp();
        // Level 2 uses up 100 of the 130 points, leaving 30. Strength moves from the first entry
        // of its curve to the second, 10 to 13, which the text reports as +3.
        Assert.Equal((2, 30, 13), (hero.Level, hero.Status[Experience].GetValue(), hero.Status[1].GetValue()));
        Assert.True(hero.Abilities.HasLearned(1, 1));
        Assert.Contains("Strength +3", text);
        Assert.Contains("Iron wall learned!", text);
    }

    [Fact]
    public void ReturningToAClassRestoresItsLevelAndExperience()
    {
        using var world = Start();
        var hero = Make();
        Gain(hero, ClassExperience, 15);
        hero.CheckLevelUp();
        // In class 0, 15 points reach class level 2 and are not used up. Class 1 must start at
        // level 1 with 0 points, and going back must bring back 2 and 15, so progress is kept
        // separately for each class.
        foreach (var (classID, level, experience) in new[] { (1, 1, 0), (0, 2, 15) })
        {
            hero.ChangeClass(classID);
            Assert.Equal((level, experience), (hero.ClassLevel, hero.Status[ClassExperience].GetValue()));
        }
    }

    [Fact]
    public void ARestartedClassHasNoExperience()
    {
        using var world = Start();
        var hero = Make();
        Gain(hero, ClassExperience, 25);
        hero.CheckLevelUp();
        // The first round restarts the class the hero is already in, the others switch between
        // classes. The single point added afterwards is checked for a level up: if the old 25
        // points were still there, he would rise again at once instead of ending with level 1 and
        // 1 point.
        foreach (var classID in new[] { 0, 1, 0 })
        {
            hero.ChangeClass(classID, resetClassLevel: true);
            hero.Status[ClassExperience].AddValue(1, checkLevelUp: true);
            Assert.Equal((1, 1), (hero.ClassLevel, hero.Status[ClassExperience].GetValue()));
        }
    }

    [Fact]
    public void AClassChangedDuringALevelUpUsesItsOwnTable()
    {
        using var world = Start();
        // Class 1 gets a table that starts at 50, beyond the last entry of the first table, 40. If
        // the running level up went on comparing with the old table after the change, those 50
        // points would earn class levels that the new table does not grant before 900.
        Tarv.StatusDevelopments.data = [.. Tarv.StatusDevelopments.data, new("Slow") { statusValue = [null, new() { type = StatDevType.Curve, levelValue = [50, 900] }] }];
        Tarv.Classes.Get(1).statusDevelopmentID = 1;
        var hero = Make();
        // The handler must be attached before the points are added, because 12 points reach class
        // level 2 and change the class from inside that very level up. The old class must still
        // remember its level 2.
        hero.ClassLevelChanged += (_, _) => hero.ChangeClass(1);
        hero.Status[ClassExperience].AddValue(12, checkLevelUp: true);
        Assert.Equal((1, 1, 2), (hero.ClassID, hero.ClassLevel, hero.GetLevelOfClass(0)));
    }

    /// <summary>The combatant and the class each have a list of abilities, which can require a level or a class level.</summary>
    [Theory]
    [InlineData(false, false, true), InlineData(false, true, true), InlineData(true, false, true), InlineData(true, true, true)]
    public void AbilitiesCanBeTaughtAtLevelsAndClassLevels(bool isOfClass, bool atClassLevel, bool expected)
    {
        using var world = Start();
        var taught = new LearnAbilitySetting { atLevel = [new() { atLevel = 2, classLevel = atClassLevel }] };
        if (isOfClass)
            Tarv.Classes.Get(0).abilityDevelopment = taught;
        else
            Tarv.Combatants.Get(0).abilityDevelopment = taught;
        var hero = Make();
        Assert.False(hero.Abilities.HasLearned(0, 1));
        Gain(hero, atClassLevel ? ClassExperience : Experience, atClassLevel ? 10 : 100);
        hero.CheckLevelUp();
        Assert.Equal(expected, hero.Abilities.HasLearned(0, 1));
    }

    /// <summary>
    /// The class teaches both abilities from the beginning. The combatant's own list also teaches the first one from
    /// the beginning, but the second one only at level 5.
    /// </summary>
    [Fact]
    public void LeavingAClassKeepsWhatTheCombatantsOwnListTeaches()
    {
        using var world = Start();
        Tarv.Abilities.data = [new("Cut"), new("Song")];
        Tarv.Classes.Get(0).abilityDevelopment.atLevel = [new(), new() { abilityID = 1 }];
        Tarv.Combatants.Get(0).abilityDevelopment.atLevel = [new(), new() { abilityID = 1, atLevel = 5 }];
        var hero = Make();
        // Both lists grant the first ability at level 1, so it stays. The hero's own list grants
        // the second one only from level 5, and he is at level 1, so it goes with the class.
        hero.ChangeClass(1, forgetAbilities: true);
        Assert.Equal((true, false), (hero.Abilities.HasLearned(0, 1), hero.Abilities.HasLearned(1, 1)));
    }

    /// <summary>The class teaches an ability and an ability tree that the hero has already learned from somebody else.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void LeavingAClassForgetsAllThatItTeaches(bool isGroupAbility)
    {
        using var world = Start();
        (Tarv.Abilities.data, Tarv.AbilityTrees.data) = ([new("Cut")], [new("Sword")]);
        Tarv.Classes.Get(1).abilityDevelopment = new() { atLevel = [new() { isGroupAbility = isGroupAbility }], abilityTree = [new()] };
        var hero = Make();
        // A group ability is stored with the group, not with the hero, so it has to be learned
        // there. The final check looks in both places.
        _ = isGroupAbility ? hero.Group.Abilities.Learn(0, 1) : hero.Abilities.Learn(0, 1);
        hero.Abilities.LearnTree(0, showConsole: false);
        hero.ChangeClass(1, learnAbilities: true);
        hero.ChangeClass(0, forgetAbilities: true);
        Assert.Equal((false, false, false), (hero.Group.Abilities.HasLearned(0, 1), hero.Abilities.HasLearned(0, 1), hero.Abilities.HasTrees()));
    }

    /// <summary>
    /// The ability gains and loses as much experience as its combatant, with one exception: if a new
    /// level costs experience, only the combatant pays.
    /// </summary>
    [Fact]
    public void AbilitiesGrowWithAllExperienceEvenIfLevelsUseItUp()
    {
        using var world = Start();
        Tarv.StatusValues.Get(Experience).expFromMinimum = true;
        // The second level needs 1000 points, far more than the test gives, so the points simply
        // add up and can be compared as a sum.
        Tarv.Abilities.data = [new("Cut") { lvlType = LevelUpType.Auto, level = [new(), new() { lvlPoints = 1000 }] }];
        var hero = Make();
        hero.Abilities.Learn(0, 1);
        hero.Status[Experience].AddValue(130, checkLevelUp: true);
        hero.Status[Experience].AddValue(180, checkLevelUp: true);
        hero.Status[Experience].AddValue(-4);
        // The hero's 130 points lose 100 for level 2, leaving 30. Adding 180 makes 210, which
        // loses 200 for level 3, leaving 10, and -4 makes 6. The ability pays for no levels: 130 +
        // 180 - 4 = 306.
        Assert.Equal((3, 6, 306), (hero.Level, hero.Status[Experience].GetValue(), hero.Abilities.Get(0)!.LevelPoints));
    }

    /// <summary>
    /// The event's first step changes the hero's class. If he has a body in the scene, he gets a
    /// new one. The second step must still find him.
    /// </summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void ALevelUpEventReachesAHeroWithoutABodyOrWithANewOne(bool hasFigure)
    {
        using var world = Start();
        // The steps run in this order on the object that started the event. The class change comes
        // first so that the effect step has to find the hero after his body may have been
        // replaced.
        var evolution = new GameEvent { actor = [new(ActorType.StartingObject)] }.With(
            new ChangeClassStep { change = new() { classID = 1 } }, new ChangeStatusEffectStep { effect = [new() { effectCast = EffectCast.Add }] });
        (Tarv.BattleSettings.lvlUp.eventAsset, Tarv.Combatants.Get(0).prefab) = (evolution.ToAsset(), world.Add("Tadpole"));
        // Being in class 1 selects the other prefab, so the event's first step is what triggers
        // the new body.
        Tarv.Combatants.Get(0).conditionalPrefab =
            [new() { prefab = world.Add("Frog"), req = [new() { status = new() { statusNeeded = StatusNeeded.Class, selectionID = 1 } }] }];
        var hero = Make();
        if (hasFigure)
            hero.Spawn(default);
        Gain(hero, Experience, 100);
        hero.CheckLevelUp();
        Assert.Equal((1, true), (hero.ClassID, hero.Status.IsEffectSet(0)));
    }

    /// <summary>
    /// The bonus for the second level of the class comes from a formula. The test changes this formula, so that the
    /// bonus is different each time, as if it were random.
    /// </summary>
    [Fact]
    public void AClassTakesBackItsBonusEvenAfterARestart()
    {
        using var world = World.Create();
        new ProjectBuilder()
            .With<StatusValuesSettings>(section => section.data = [new("Class experience") { type = StatusValueType.Experience, expType = ExperienceType.ClassLevel }, new("Strength")])
            .With<StatusDevelopmentsSettings>(section => section.data = [new("Lucky") { statusValue = [Curve(10), new() { type = StatDevType.Formula, initValue = 0 }] }])
            .With<ClassesSettings>(section => section.data = [new("Idler"), new("Gambler") { useClassLevel = true }])
            .With<CombatantsSettings>(section => section.data = [new("Hero") { noStatusDevelopment = true, startValue = [0, 10] }])
            .Start(world);
        var hero = Make();
        foreach (var luck in new[] { 3, 8 })
        {
            // The formula returns this fixed number for the whole round. The second round expects
            // 10 + 8 = 18, so a bonus of 3 remembered from the first round would be noticed.
            Tarv.Formulas.data = [new("Luck") { startIndex = 0, step = [new ValueStep { formulaOperator = FormulaOperator.Set, value = new(luck) }] }];
            hero.ChangeClass(1, resetClassLevel: true, statusBonus: true);
            hero.ForceClassLevelUp();
            Assert.Equal(10 + luck, hero.Status[1].GetBaseValue());
            // The strength must return to exactly 10, which means taking off the amount that was
            // really given in this round.
            hero.ChangeClass(0, removeOldBonus: true);
            Assert.Equal(10, hero.Status[1].GetBaseValue());
        }
    }

    /// <summary>
    /// The warrior class gives 4 points of strength at its first level and 3 more at its second. The hero begins as a warrior.
    /// </summary>
    private static Combatant MakeWarrior(int classLevel = 1)
    {
        // This configures the world that is already current, so the caller has to create one
        // first. The curve holds totals: with the start value of 10, strength is 14 at class level
        // 1 and 17 at class level 2.
        new ProjectBuilder()
            .With<StatusValuesSettings>(section => section.data =
                [new("Class experience") { type = StatusValueType.Experience, expType = ExperienceType.ClassLevel }, new("Strength") { maxValue = 999 }])
            .With<StatusDevelopmentsSettings>(section => section.data =
                [new("Warrior") { statusValue = [Curve(10), new() { type = StatDevType.Curve, levelValue = [4, 7, 7, 7, 7] }] }])
            .With<ClassesSettings>(section => section.data = [new("Warrior") { useClassLevel = true }, new("Idler")])
            .With<CombatantsSettings>(section => section.data = [new("Hero") { noStatusDevelopment = true, startValue = [0, 10] }])
            .Start(World.Current);
        var hero = Tarv.Combatants.Create(0, null)!;
        hero.Init(1, classLevel, 0);
        return hero;
    }

    /// <summary>The hero leaves the warrior class and returns to it several times. At some point, he reaches its second level.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void AClassGivesItsBonusesBackToAReturningHero(bool isLoadedInBetween)
    {
        using var world = World.Create();
        var hero = MakeWarrior();
        // Strength falls to 10 whenever the hero becomes an idler. On his second return he gets 14
        // and then gains a level, making 17. On the last return nothing is gained, yet 17 is
        // expected again, because the class level he had reached counts.
        foreach (var (classID, gainsLevel, strength) in new[] { (1, false, 10), (0, false, 14), (1, false, 10), (0, true, 17), (1, false, 10), (0, false, 17) })
        {
            hero.ChangeClass(classID, removeOldBonus: true, statusBonus: true);
            if (gainsLevel)
                hero.ForceClassLevelUp();
            // Loading into the same hero must keep both the strength and the knowledge of which
            // bonus to take off at the next change.
            if (isLoadedInBetween)
                hero.LoadGame(hero.SaveGame());
            Assert.Equal(strength, hero.Status[1].GetBaseValue());
        }
    }

    [Theory]
    [InlineData(1), InlineData(2)]
    public void ARestartedClassGivesTheBonusesOfItsFirstLevels(int firstLevel)
    {
        using var world = World.Create();
        var hero = MakeWarrior(firstLevel);
        for (var i = 0; i < 2; i++)
        {
            // The hero changes to the class he is already in. From class level 2 he has 17, loses
            // the full 7 and receives the 4 of the first level, which makes 14. Taking off too
            // little would let strength grow with each restart.
            hero.ChangeClass(0, resetClassLevel: true, removeOldBonus: true, statusBonus: true);
            Assert.Equal(14, hero.Status[1].GetBaseValue());
            hero.ForceClassLevelUp();
            Assert.Equal(17, hero.Status[1].GetBaseValue());
        }
    }
}
