using System;
using System.Linq;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;
using Xunit;
using static Game.Tests.Proofs.Duel;

namespace Game.Tests.Proofs;

/// <summary>Tests how opponents change during a duel: they stop resting after cuts, and in the end stake everything on one stroke.</summary>
public class TemperTests
{
    [Theory]
    [MemberData(nameof(Played.Stages), MemberType = typeof(Played))]
    public void TheLastOpponentStandsStillAndThenFallsToOneCut(string stage)
    {
        using var game = Meet(stage, out var last);
        Cut(last, from: 70);
        Assert.True(Within(1.5f, static () => Hint == TextTable.Get($"lastStroke{GameData.instance.cLevel}")));
        var from = last.SpawnedObject!.Transform.Position;
        // He stands still after his leap back.
        Within(0.6f, static () => false);
        var place = last.SpawnedObject.Transform.Position;
        Assert.True((place - from).Length() > 0.8f, "He hasn't stepped back.");
        Assert.False(Within(1.2f, () => last.Status.IsEffectSet((int)StatusEffectID.Committed) || (last.SpawnedObject.Transform.Position - place).Length() > 0.05f));
        Assert.False(Tarv.Music[0].IsPlaying());
        last.AI.Blocked = false;
        Assert.True(Within(8, () => last.Status.IsEffectSet((int)StatusEffectID.Committed)), "He no longer strikes.");
        Assert.True(Within(3, () => !last.Status.IsEffectSet((int)StatusEffectID.Committed)));
        // The master would foresee a second cut in the same direction.
        Cut(last, from: 48, -1);
        Assert.Equal(0, Health(last));
    }

    /// <summary>His spear used to go through the player's body until his next blow.</summary>
    [Fact]
    public void ACutDrivesTheSpearmanBackAsFarAsHisSpearReaches()
    {
        using var game = Meet("level2", out var spearman);
        Cut(spearman, from: 300);
        Within(1, static () => false);
        Assert.InRange(Vector3.Distance(Hero.SpawnedObject!.Transform.Position, spearman.SpawnedObject!.Transform.Position), 2, 2.4f);
    }

    [Fact]
    public void ACutThatTheSpearmanStopsDrivesHimBackToo()
    {
        using var game = Meet("level2", out var spearman);
        Cut(spearman, from: 300);
        Within(0.3f, static () => false);
        var life = Health(spearman);
        Stroke(new(-220, -160));
        Within(1, static () => false);
        Assert.Equal(life, Health(spearman));
        Assert.InRange(Vector3.Distance(Hero.SpawnedObject!.Transform.Position, spearman.SpawnedObject!.Transform.Position), 2.3f, 2.6f);
    }

    /// <summary>Neither a riposte nor a kick that he had already planned breaks the silence before the last stroke.</summary>
    [Theory]
    [InlineData(AbilityID.Kick)]
    [InlineData(AbilityID.Riposte)]
    public void TheMasterKeepsHisOwnSilence(AbilityID planned)
    {
        using var game = Meet("level4", out var master);
        if (planned == AbilityID.Riposte)
            master.Abilities.Get((int)planned)!.AutoUse(master);
        Cut(master, from: 70);
        if (planned == AbilityID.Kick)
            master.Abilities.Get((int)planned)!.AutoUse(master);
        Assert.False(Within(2, () => master.Status.IsEffectSet((int)StatusEffectID.Committed)));
    }

    [Fact]
    public void APauseDoesNotShortenTheSilence()
    {
        using var game = Meet("level1", out var ronin);
        Cut(ronin, from: 70);
        Assert.True(Within(1.5f, static () => Hint.Length > 0));
        game.Press(Key.P);
        Within(4, static () => false);
        game.Press(Key.P);
        Assert.False(Within(1.4f, () => !ronin.Status.IsEffectSet((int)StatusEffectID.Silent)));
        Assert.True(Within(0.8f, () => !ronin.Status.IsEffectSet((int)StatusEffectID.Silent)));
    }

    /// <summary>An opponent who outlives his companion can have hardly any life left.</summary>
    [Theory]
    [InlineData(46, 45)]
    [InlineData(1, 1)]
    public void ACutDuringTheSilenceOnlyScratches(int before, int after)
    {
        using var game = Meet("level1", out var ronin);
        Cut(ronin, from: 70);
        Assert.True(Within(1.5f, static () => Hint.Length > 0));
        // He leaps back first.
        Within(0.6f, static () => false);
        ronin.Status[(int)StatusValueID.Health].SetValue(before, checkDeath: false);
        ronin.SpawnedObject!.Transform.Position = Hero.SpawnedObject!.Transform.Position + Hero.SpawnedObject.Transform.Forward * 1.4f;
        // Otherwise he might stop the cut.
        ronin.Status.AddEffect((int)StatusEffectID.Committed, ronin, force: true);
        Stroke(new(220, -160));
        Within(0.5f, static () => false);
        Assert.Equal(after, Health(ronin));
    }

    [Fact]
    public void TheLastOfAPairStakesEverythingEvenIfAScratchHasKilledHisCompanion()
    {
        using var game = Start("level3");
        Assert.True(Within(3, static () => Tarv.Battle.IsBattleRunning));
        if (LookUpEnemysCS.FindOpponents() is not [var last, var companion])
            throw new InvalidOperationException("The third duel has two opponents.");
        last.AI.Blocked = companion.AI.Blocked = true;
        Within(1, static () => false);
        last.Status[(int)StatusValueID.Health].SetValue(40, checkDeath: false);
        companion.Status[(int)StatusValueID.Health].SetValue(1, checkDeath: false);
        Stand(last, ahead: -5);
        Stand(companion, ahead: 1.5f);
        companion.Status.AddEffect((int)StatusEffectID.Covered, companion, force: true);
        Stroke(new(220, -160));
        Assert.True(Within(1, () => Health(companion) == 0));
        Assert.True(Within(0.2f, () => last.Status.IsEffectSet((int)StatusEffectID.LastStand)));
    }

    /// <summary>
    /// Opponents rest for a second or longer after a blow. Once they have lost a third of their life, they don't, unless they are lenient.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void CutsEndTheRestOfAnOpponentWhoHasLostAThirdOfHisLife(int defeats)
    {
        using var game = new Played("level1", () => { for (var i = 0; i < defeats; i++) Leniency.CountDefeat(1); });
        EngineObject.Destroy(World.Current.Find("Opening"));
        game.Pass(0.5f);
        var ronin = Ronin;
        Cut(ronin, from: 110);
        Assert.Equal(defeats == 0, ronin.Status.IsEffectSet((int)StatusEffectID.Restless));
        Assert.Equal(defeats == 0, Hint == TextTable.Get("turn1"));
    }

    /// <summary>The player tries the duel again while the music is still fading, or when it is already silent.</summary>
    [Theory]
    [InlineData(0.5f)]
    [InlineData(2)]
    public void TheMusicPlaysAgainWhenADuelIsTriedAgainFromTheSilence(float seconds)
    {
        using var game = Meet("level2", out var spearman);
        Cut(spearman, from: 70);
        Assert.True(Within(1.5f, static () => Hint.Length > 0));
        Within(seconds, static () => false);
        Scenes.Load("level2");
        game.Pass(3);
        Assert.True(Tarv.Music[0].IsPlaying() && Tarv.Music[0].Volume == 1);
        Assert.Empty(Hint);
        Assert.False(Ronin.Status.IsEffectSet((int)StatusEffectID.LastStand));
    }

    [Fact]
    public void TheMusicReturnsIfTheLastStrokeDoesNotCome()
    {
        using var game = Meet("level1", out var ronin);
        Cut(ronin, from: 70);
        Within(9, static () => false);
        Assert.False(Tarv.Music[0].IsPlaying());
        Within(3, static () => false);
        Assert.True(Tarv.Music[0].IsPlaying());
    }

    private static string Hint => string.Join('\n', Tarv.GUI.GetBoxes((int)GUILayerID.Boxes).Where(static box => box.settings.name == "Duel hint")
        .Select(static box => (box.Content as DialogueContent)?.Text));

    /// <summary>Begins a duel against a single opponent, since his companion has already fallen, if he had one.</summary>
    private static Played Meet(string stage, out Combatant opponent)
    {
        var game = Start(stage);
        Assert.True(Within(3, static () => Tarv.Battle.IsBattleRunning));
        var opponents = LookUpEnemysCS.FindOpponents();
        foreach (var companion in opponents[1..])
            companion.Status[(int)StatusValueID.Health].SetValue(0, checkDeath: true);
        opponent = opponents[0];
        // Otherwise he could be in the middle of a blow when the test begins.
        opponent.AI.Blocked = true;
        Within(1, static () => false);
        return game;
    }

    /// <summary>Lets the player make a cut that he has earned.</summary>
    /// <param name="from">The life that the opponent has before the cut.</param>
    /// <param name="right">1 for a cut to the right, −1 for a cut to the left.</param>
    private static void Cut(Combatant opponent, int from, int right = 1)
    {
        opponent.Status[(int)StatusValueID.Health].SetValue(from, checkDeath: false);
        Hero.Status.Regenerate(false);
        Hero.Status.RemoveEffect((int)StatusEffectID.Staggered, force: true);
        Within(0.4f, static () => false);
        opponent.Status.RemoveEffect((int)StatusEffectID.Covered, force: true);
        Stand(opponent, ahead: 1.5f);
        Stroke(new(220 * right, -160));
        Assert.True(Within(1, () => Health(opponent) < from));
    }
}
