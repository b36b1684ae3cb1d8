/*
 * Checks when a damage dealer may take health from a fighter, by moving its trigger collider onto
 * a target, stepping the world and reading the health left. In the blade tests GiveBlade attaches
 * the dealer to the player, an action arms it and Touch makes the contact, so arming has to come
 * before Touch. Other tests call Damage on a zone directly, or let a burning object hit the player
 * over time. The framework is reached through the static Tarv class, so a fight must exist before
 * a test edits ability 0 or the battle through it.
 */
using Halden;
using TarvFramework.Events.Steps;
using Xunit;

namespace TarvFramework.Tests;

public class DamageDealerTests
{
    /// <summary>
    /// The flags suit a base attack that hits a target once per swing. Tests that need repeated
    /// hits or activation by tag change them on the returned dealer before arming it.
    /// </summary>
    private static DamageDealer GiveBlade(ArenaFight fight)
    {
        var blade = fight.World.Add("Blade", fight.Player.SpawnedObject);
        blade.Add<BoxCollider>().IsTrigger = true;
        blade.Add<Body>().IsKinematic = true;
        var dealer = blade.Add<DamageDealer>();
        dealer.baseAttack = true;
        dealer.oneTimeDamage = true;
        return dealer;
    }

    private static AbilityAction Cut(Combatant user) => new(user, user.Abilities.GetCurrentBaseAttack()!);

    /// <summary>
    /// Contact needs a world step to be noticed, so the blade spends one step on the target and one
    /// far above it. The second step ends the contact, which makes the next call a new touch. One
    /// call takes 0.1 seconds of world time, which counts against any running animation.
    /// </summary>
    private static void Touch(ArenaFight fight, DamageDealer dealer, Combatant target)
    {
        dealer.Transform.Position = target.SpawnedObject!.Transform.Position;
        fight.World.Step(0.05f);
        dealer.Transform.Position = new(0, 50, 0);
        fight.World.Step(0.05f);
    }

    /// <summary>In some scenes, all fighters are children of the same object.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void ASwingHitsEachEnemyOnceAndNeverItsOwner(bool haveParent)
    {
        using var fight = new ArenaFight();
        var enemy = fight.Begin()[0];
        if (haveParent)
            fight.Player.SpawnedObject!.Transform.Parent = enemy.SpawnedObject!.Transform.Parent = fight.World.Add("Fighters").Transform;
        enemy.SpawnedObject!.Transform.Position = new(0, 0, 10);
        var dealer = GiveBlade(fight);
        Touch(fight, dealer, enemy);
        // No action has been set yet, so contact alone must cost nothing.
        Assert.Equal(100, ArenaFight.HealthOf(enemy));

        for (var swing = 1; swing <= 2; swing++)
        {
            // Setting the action again begins a new swing, in which the enemy can be hit once
            // more. The two touches below cost 10 together, so health goes from 100 to 90 and then
            // 80.
            dealer.SetAction(Cut(fight.Player));
            dealer.SetDamageActive(true);
            Touch(fight, dealer, enemy);
            Touch(fight, dealer, enemy);
            Touch(fight, dealer, fight.Player);
            dealer.SetAction(null);
            dealer.SetDamageActive(false);
            Assert.Equal((100 - 10 * swing, 100), (ArenaFight.HealthOf(enemy), ArenaFight.HealthOf(fight.Player)));
        }
        // The factor doubles the cut from 10 to 20, which takes the enemy from 80 to 60.
        enemy.SpawnedObject.Get<DamageZone>()!.damageFactor = 2;
        dealer.SetAction(Cut(fight.Player));
        dealer.SetDamageActive(true);
        Touch(fight, dealer, enemy);
        Assert.Equal(60, ArenaFight.HealthOf(enemy));
    }

    [Fact]
    public void ASwingThatHitsTwoEnemiesIsPaidForOnce()
    {
        using var fight = new ArenaFight();
        Tarv.Abilities.Get(0).level[0].active!.useCost.consume = [new() { statusID = ArenaFight.Health, simpleOperator = SimpleOperator.Sub, value = 3 }];
        var enemies = fight.Begin(2);
        for (var i = 0; i < 2; i++)
            enemies[i].SpawnedObject!.Transform.Position = new(i * 5, 0, 10);
        var dealer = GiveBlade(fight);
        dealer.SetAction(Cut(fight.Player));
        dealer.SetDamageActive(true);
        foreach (var enemy in enemies)
            Touch(fight, dealer, enemy);
        // The user pays 3 for the swing, leaving 97. Paying for each enemy would leave 94.
        Assert.Equal((90, 90, 97), (ArenaFight.HealthOf(enemies[0]), ArenaFight.HealthOf(enemies[1]), ArenaFight.HealthOf(fight.Player)));
    }

    [Fact]
    public void AFighterCanActAgainWhileTheLastHitIsStillShown()
    {
        using var duel = new Duel(cut => cut.level[0].active!.ddActivation = new() { animate = true, animation = [new() { evt = Duel.Shown(1) }] });
        // The cut's own event calculates nothing, so the only damage can come from the zone's hit.
        Duel.Animate(0.3f, calculates: false);
        var zone = duel.Add<DamageZone>(duel.Foe, static _ => { });
        var cut = Duel.Cut(duel.Hero, duel.Foe);
        Duel.Queue.Add(cut);
        duel.Step(0.1f);
        // The hit starts at about 0.1 seconds and is shown for 1 second, while the cut ends at
        // about 0.3. At 0.6 the hero is free and the foe still has 100; by 1.6 the hit has landed.
        zone.Damage(cut);
        duel.Step(0.5f);
        Assert.Equal((CombatantActionState.Available, 100), (duel.Hero.Actions.ActionState, duel.Foe.Status[Duel.Health].GetValue()));
        duel.Step(1);
        Assert.Equal((CombatantActionState.Available, 90), (duel.Hero.Actions.ActionState, duel.Foe.Status[Duel.Health].GetValue()));
    }

    /// <summary>The hit is still shown when the hero's blow has ended.</summary>
    [Theory]
    [InlineData(BattleSystemType.TurnBased), InlineData(BattleSystemType.ActiveTime), InlineData(BattleSystemType.Phase)]
    public void ABattleGoesOnIfABlowEndsBeforeItsHit(BattleSystemType type)
    {
        using var fight = new PacedFight(type, static systems => systems.phase.combatantChoice.useCombatantChoice = false);
        Duel.Animate(0.3f);
        Tarv.Abilities.Get(0).level[0].active!.ddActivation = new() { animate = true, animation = [new() { evt = Duel.Shown(1) }] };
        fight.Begin(90, [80], 70);
        var cut = Duel.Cut(fight.Hero, fight.Enemies[0]);
        // The hit has to start during the blow, whose 0.3 seconds end well before the hit's 1
        // second.
        Assert.True(fight.StepUntil(() => fight.Hero.Actions.ActionState == CombatantActionState.InAction));
        fight.Enemies[0].SpawnedObject!.Get<DamageZone>()!.Damage(cut);
        // Read after the hit has begun, so earlier losses don't count towards the 50.
        var health = fight.Health;
        Assert.True(fight.StepUntil(() => fight.Health <= health - 50, 10));
    }

    /// <summary>The player stands in a fire when he loads a game. While it is loading, the fire's hits must not start events any more.</summary>
    [Fact]
    public void ATrapChangesNothingInALoadedGame()
    {
        // Declared before the fight so that it is disposed after it.
        using var files = new ContentFiles();
        using var fight = new ArenaFight(
            project => project.With<SaveGameMenuSettings>(menu => menu.saveMenu.useInfo = menu.loadMenu.useInfo = false), world: ArenaFight.Open(files, "field"));
        // Saved before any hit is counted, so loading must bring the count back to 0.
        Assert.True(Tarv.SaveGame.Save(0));
        var count = new ChangeGameVariable { key = new("hits"), type = GameVariableType.Float, floatOperator = FormulaOperator.Add, floatValue = new(1) };
        fight.Player.SpawnedObject!.Get<DamageZone>()!.eventAsset = new GameEvent().With(new ChangeGameVariableStep { change = new() { gameVariable = [count] } }).ToAsset();
        var fire = fight.World.Add("Fire");
        // Kept inactive until the dealer is fully set up, so it can't start working with default
        // settings.
        fire.Active = false;
        fire.Add<BoxCollider>().IsTrigger = true;
        fire.Add<Body>().IsKinematic = true;
        var dealer = fire.Add<DamageDealer>();
        (dealer.alwaysOn, dealer.setCombatant, dealer.factionID, dealer.combatantSetting) = (true, true, 1, new() { id = ArenaFight.Enemy });
        (dealer.type, dealer.damageEvery) = (DamageDealerType.TriggerStay, 0.1f);
        fire.Active = true;
        fight.World.Pass(0.4f, frame: 0.05f);
        // Proves that the fire does hit and count; without this, the final 0 would also pass with
        // a fire that never worked.
        Assert.True(Tarv.Game.Variables.GetFloat("hits") > 1);
        Assert.True(Tarv.SaveGame.Load(0));
        fight.World.Pass(3, frame: 0.05f);
        Assert.Equal(0, Tarv.Game.Variables.GetFloat("hits"));
    }

    [Fact]
    public void ABladeOnlyHitsInActionsWithItsTag()
    {
        using var fight = new ArenaFight();
        var enemy = fight.Begin()[0];
        enemy.SpawnedObject!.Transform.Position = new(0, 0, 10);
        var dealer = GiveBlade(fight);
        // With this off, the tags alone decide whether the blade is armed.
        dealer.baseAttack = false;
        dealer.activationTag = ["whirl"];
        // One shared tag is enough: "thrust" alone leaves 100, while "thrust" with "whirl" costs
        // 10.
        foreach (var (tags, health) in new (string[], int)[] { (["thrust"], 100), (["thrust", "whirl"], 90) })
        {
            dealer.SetAction(Cut(fight.Player));
            dealer.SetDamageActive(true, tags);
            Touch(fight, dealer, enemy);
            Assert.Equal(health, ArenaFight.HealthOf(enemy));
        }
    }

    [Fact]
    public void ABladeIsHarmlessAfterItsCutEvenIfTheBattleHasEnded()
    {
        using var fight = new ArenaFight();
        var enemy = fight.Begin()[0];
        enemy.SpawnedObject!.Transform.Position = new(0, 0, 10);
        var dealer = GiveBlade(fight);
        (dealer.autoRealTime, dealer.oneTimeDamage) = (true, false);
        var cut = Cut(fight.Player);
        // Arms the blade through the action instead of SetAction. The battle ends while it is
        // armed, and the next touch must still hit.
        cut.AutoActivateUserDamageDealers(true);
        fight.Player.Battle.EndBattle();
        Touch(fight, dealer, enemy);
        Assert.Equal(90, ArenaFight.HealthOf(enemy));
        cut.AutoActivateUserDamageDealers(false);
        // Repeated hits are allowed here, so only the deactivation can keep health at 90.
        Touch(fight, dealer, enemy);
        Assert.Equal(90, ArenaFight.HealthOf(enemy));
    }

    [Fact]
    public void ABladeIsHarmlessAfterABattleHasInterruptedItsCut()
    {
        using var fight = new ArenaFight();
        var enemy = ArenaFight.Make(ArenaFight.Enemy, new Group(1) { BattleType = BattleSystemType.RealTime });
        enemy.Spawn(new(0, 0, 10));
        var dealer = GiveBlade(fight);
        (dealer.autoField, dealer.autoRealTime, dealer.oneTimeDamage) = (true, true, false);
        Duel.Animate(0.5f, calculates: false);
        // Lets the cut's animation play outside battle, where the first cut is made.
        Tarv.Abilities.Get(0).level[0].active!.animation[0].field = true;
        fight.World.Step(0.02f);
        fight.Player.Actions.Add(Duel.Cut(fight.Player, enemy));
        Touch(fight, dealer, enemy);
        Assert.Equal(90, ArenaFight.HealthOf(enemy));

        // Brings on the battle during the cut, within the next two steps.
        Tarv.Battle.RealTimeAreaCount = 1;
        fight.World.Step(0.02f);
        fight.World.Step(0.02f);
        Assert.True(enemy.Battle.InBattle);
        // Only about 0.24 of the cut's 0.5 seconds have passed after this touch, so the blade is
        // harmless because of the interruption, not because the cut ran out.
        Touch(fight, dealer, enemy);
        Assert.Equal(90, ArenaFight.HealthOf(enemy));
        // A new cut must arm the blade again, now inside the battle.
        fight.Player.Actions.Add(Duel.Cut(fight.Player, enemy));
        Touch(fight, dealer, enemy);
        Assert.Equal(80, ArenaFight.HealthOf(enemy));
    }
}
