using Halden;
using Xunit;

namespace TarvFramework.Tests;

public class LevelTests
{
    private const int Experience = 0, ClassExperience = 1;

    /// <summary>100 points for each level, 10 for each level in a class.</summary>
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

    private static LearnStatusValue Curve(int step) => new() { type = StatDevType.Curve, levelValue = [0, step, 2 * step, 3 * step, 4 * step] };

    private static Combatant Make()
    {
        var hero = Tarv.Combatants.Create(0, null)!;
        hero.Init();
        return hero;
    }

    private static void Gain(Combatant hero, int statusID, int value) => hero.Status[statusID].SetValue(value, checkDeath: true);

    [Fact]
    public void MuchExperienceAtOnceGivesSeveralLevelsEachWithAPageOfText()
    {
        using var world = Start();
        var hero = Make();
        Gain(hero, Experience, 250);
        var pages = hero.CheckLevelUp().Split("#>");
        Assert.Equal(3, hero.Level);
        Assert.Equal(2, pages.Length);
        Assert.Contains("Hero reached level 2!", pages[0]);
        Assert.Contains("Hero reached level 3!", pages[1]);
    }

    [Fact]
    public void ALevelPaidFromItsExperienceBringsGrowthAndAbilities()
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
        Assert.Equal((2, 30, 13), (hero.Level, hero.Status[Experience].GetValue(), hero.Status[1].GetValue()));
        Assert.True(hero.Abilities.HasLearned(1, 1));
        Assert.Contains("Strength +3", text);
        Assert.Contains("Iron wall learned!", text);
    }

    [Fact]
    public void WhoReturnsToAClassGoesOnWhereHeLeftIt()
    {
        using var world = Start();
        var hero = Make();
        Gain(hero, ClassExperience, 15);
        hero.CheckLevelUp();
        foreach (var (classID, level, experience) in new[] { (1, 1, 0), (0, 2, 15) })
        {
            hero.ChangeClass(classID);
            Assert.Equal((level, experience), (hero.ClassLevel, hero.Status[ClassExperience].GetValue()));
        }
    }
}
