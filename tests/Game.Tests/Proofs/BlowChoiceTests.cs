using System.Linq;
using Content;
using TarvFramework;
using Xunit;
using static Game.Tests.Proofs.Duel;

namespace Game.Tests.Proofs;

public class BlowChoiceTests
{
    /// <summary>Opponents used to make the same blow up to six times in a row.</summary>
    /// <param name="before">The blow that the opponent has just made three times in a row.</param>
    /// <param name="then">The only blow that he may choose next.</param>
    /// <param name="effects">Status effects. The opponent gets <see cref="StatusEffectID.LastStand"/>, and the player all others.</param>
    [Theory]
    [InlineData("level2", AbilityID.Thrust, AbilityID.Sweep)]
    [InlineData("level4", AbilityID.Kick, AbilityID.MasterBlow)]
    [InlineData("level4", AbilityID.MasterBlow, AbilityID.Kick)]
    [InlineData("level4", AbilityID.MasterBlow, AbilityID.MasterBlow, StatusEffectID.Winded)]
    // The master has asked for one last stroke, so he only kicks if the player hides behind his guard.
    [InlineData("level4", AbilityID.MasterBlow, AbilityID.MasterBlow, StatusEffectID.LastStand)]
    [InlineData("level4", AbilityID.MasterBlow, AbilityID.Kick, StatusEffectID.LastStand, StatusEffectID.Guard)]
    public void AfterThreeEqualBlowsTheNextOneIsKnown(string stage, AbilityID before, AbilityID then, params StatusEffectID[] effects)
    {
        using var game = Start(stage);
        Assert.True(Within(3, static () => Tarv.Battle.IsBattleRunning));
        var opponent = Ronin;
        opponent.SpawnedObject!.Transform.Position = Hero.SpawnedObject!.Transform.Position + Hero.SpawnedObject.Transform.Forward * 1.3f;
        foreach (var effect in effects)
        {
            var fighter = effect == StatusEffectID.LastStand ? opponent : Hero;
            fighter.Status.AddEffect((int)effect, fighter, force: true);
        }
        for (var i = 0; i < 3; i++)
            opponent.SpawnedObject!.Send("BeginBlow", Blow.All[before].Name);
        var chosen = Enumerable.Range(0, 20).Select(_ => ((AbilityAction)opponent.AI.GetAction([opponent], [Hero])!).Ability.ID);
        Assert.All(chosen, id => Assert.Equal(then, (AbilityID)id));
    }
}
