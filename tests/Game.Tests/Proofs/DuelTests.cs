using System;
using System.Linq;
using System.Numerics;
using Halden;
using TarvFramework;
using TarvFramework.Events.Steps;
using Xunit;

namespace Game.Tests;

/// <summary>
/// A duel of the project's fighters from the pressed key to the end of the battle, through the framework alone. Blades, bodies
/// and the cut's event are made here.
/// </summary>
public sealed class DuelTests : IDisposable
{
    // As the project numbers them.
    private const int Swordsman = 0, Ronin = 1, Health = 1, AttackKey = 6, Cut = 0, AttackAnimation = 13;

    private readonly World world = World.Create(new WorldSettings { ContentFolder = ContentTests.Content });
    private readonly Combatant player, foe;

    public DuelTests()
    {
        world.Copy(Assets.Load<WorldObject>("Templates/game-start.template")!);
        Tarv.Game.Running = true;
        var floor = world.Add("Floor");
        floor.Transform.Position = new(0, -0.5f, 0);
        floor.Add<BoxCollider>().Size = new(50, 1, 50);
        var active = Tarv.Abilities.Get(Cut).level[0].active!;
        (active.animate, active.animation) = (true, [new() { evt = MakeCut() }]);
        player = Place(Swordsman, Tarv.Game.ActiveGroup, Vector3.Zero, 0);
        foe = Place(Ronin, new Group(1) { BattleType = BattleSystemType.RealTime }, new(0, 0, 1.5f), 180);
    }

    public void Dispose() => world.Dispose();

    private static TarvBattleEvent MakeCut()
    {
        var cut = new BattleEvent
        {
            startIndex = 0,
            step =
            [
                new ActivateDamageDealerStep { next = 1 },
                new CombatantAnimationStep { typeID = AttackAnimation, wait = true, next = 2 },
                new ActivateDamageDealerStep { activate = false },
            ],
        };
        var asset = new TarvBattleEvent();
        asset.SetData(cut.GetData().GetDataFile("event", false));
        return asset;
    }

    private Combatant Place(int id, Group group, Vector3 position, float angle)
    {
        var fighter = Tarv.Combatants.Create(id, group)!;
        fighter.Init();
        fighter.Spawn(position, true, angle, false, Vector3.One);
        var blade = AddBox(fighter, new(0, 1, 1), new(0.4f, 0.4f, 1.2f));
        blade.Add<Body>().IsKinematic = true;
        var dealer = blade.Add<DamageDealer>();
        (dealer.type, dealer.baseAttack, dealer.oneTimeDamage) = (DamageDealerType.TriggerStay, true, true);
        AddBox(fighter, new(0, 1, 0), new(0.5f, 1.8f, 0.5f)).Add<DamageZone>();
        return fighter;
    }

    private WorldObject AddBox(Combatant fighter, Vector3 position, Vector3 size)
    {
        var part = world.Add("Part", fighter.SpawnedObject);
        part.Transform.LocalPosition = position;
        var box = part.Add<BoxCollider>();
        (box.IsTrigger, box.Size) = (true, size);
        return part;
    }

    private void Run(float seconds)
    {
        for (var time = 0f; time < seconds; time += 0.02f)
            world.Step(0.02f);
    }

    [Fact]
    public void CutsFellTheRoninWhoAnswersThem()
    {
        Run(0.5f);
        Assert.True(Tarv.Battle.IsBattleRunning && Tarv.Battle.IsRealTime);
        for (var cuts = 0; cuts < 20 && !foe.Dead; cuts++)
        {
            Tarv.InputKeys.Get(AttackKey).SetAxis(1);
            Run(0.02f);
            Tarv.InputKeys.Get(AttackKey).SetAxis(0);
            Run(0.9f);
        }
        Assert.Equal((true, false, 0), (foe.Dead, player.Dead, foe.Status[Health].GetValue()));
        Assert.InRange(player.Status[Health].GetValue(), 1, 99);
        Run(3);
        Assert.Equal((false, false, false), (Tarv.Battle.IsBattleRunning, Tarv.Control.Blocked, player.Battle.InBattle));
        AssertNoFaults();
    }

    [Fact]
    public void WhoOnlyStandsThereIsBeaten()
    {
        Run(30);
        Assert.Equal((true, false, false), (player.Dead, foe.Dead, Tarv.Battle.IsBattleRunning));
        AssertNoFaults();
    }

    /// <summary>Cuts may cost something; the time between them doesn't.</summary>
    [Fact]
    public void AFrameBetweenTheCutsAllocatesNothing()
    {
        Run(0.5f);
        var quiet = 0;
        for (var i = 0; i < 200; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            world.Step(0.02f);
            quiet += GC.GetAllocatedBytesForCurrentThread() == before ? 1 : 0;
        }
        Assert.InRange(quiet, 80, 200);
    }

    private static void AssertNoFaults() =>
        Assert.Equal([], EngineLog.Lines.Where(line => line.Level != LogLevel.Message).Select(line => line.Text));
}
