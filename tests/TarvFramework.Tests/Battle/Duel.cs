using System;
using System.Numerics;
using Halden;
using TarvFramework.Events.Steps;

namespace TarvFramework.Tests;

/// <summary>
/// A fight between two combatants, in real time unless a test chooses another type. Each has 100
/// health, and a cut that costs the other 10 health.
/// </summary>
internal sealed class Duel : IDisposable
{
    public const int Health = 1;

    private readonly World world = World.Create();

    public Duel(Action<Ability>? cut = null, Action<CombatantSetting>? fighters = null, Action<ProjectBuilder>? project = null, BattleSystemType type = BattleSystemType.RealTime)
    {
        var made = new ProjectBuilder()
            .With<StatusValuesSettings>(section => section.data =
            [
                new("Most health"),
                new("Health") { type = StatusValueType.Consumable, deathOn = StatusValueDeathType.OnMinimum, startSetIn = ValueSetter.Percent },
            ])
            .With<AbilitiesSettings>(section => section.data = [MakeCut(cut)])
            .With<CombatantsSettings>(section => section.data = [Make("Hero", false, fighters), Make("Foe", true, fighters)])
            .With<BattleTextsSettings>(section => section.showInfo = false);
        project?.Invoke(made);
        made.Start(world);
        Tarv.Game.Running = true;
        Hero = Enter(0, Tarv.Game.ActiveGroup, Vector3.Zero);
        Foe = Enter(1, new Group(1), new(0, 0, 2));
        Tarv.Control.SetInBattle(1);
        Tarv.Battle.SetType(type);
        Tarv.Battle.Join([Hero, Foe]);
        Tarv.Battle.StartBattle(canEscape: true);
    }

    public Combatant Hero { get; }
    public Combatant Foe { get; }

    public static BattleActionHandler Queue => Tarv.Battle.Actions;

    private static Ability MakeCut(Action<Ability>? change)
    {
        var cut = new Ability("Cut");
        cut.level[0].active = new() { targetChange = new() { consume = [new() { statusID = Health, simpleOperator = SimpleOperator.Sub, value = 10 }] } };
        change?.Invoke(cut);
        return cut;
    }

    private static CombatantSetting Make(string name, bool isAI, Action<CombatantSetting>? change)
    {
        var setting = new CombatantSetting(name) { aiControlled = isAI, noStatusDevelopment = true, startValue = [100, 100] };
        change?.Invoke(setting);
        return setting;
    }

    /// <summary>Makes a combatant with an object in the scene. The combatant isn't in the battle yet.</summary>
    public Combatant Enter(int id, Group group, Vector3 position)
    {
        var combatant = Tarv.Combatants.Create(id, group)!;
        combatant.Init();
        var body = world.Add(combatant.GetName());
        body.Transform.Position = position;
        combatant.SpawnedObject = body;
        return combatant;
    }

    /// <summary>Returns an action in which the user cuts the target. The action isn't queued yet.</summary>
    public static AbilityAction Cut(Combatant user, Combatant target)
    {
        var action = new AbilityAction(user, user.Abilities.GetCurrentBaseAttack()!);
        action.SetTarget(target);
        return action;
    }

    /// <summary>Limits how far a cut reaches, in metres.</summary>
    public static void Reach(Ability cut, float distance)
    {
        var targeting = cut.level[0].active!.targetSettings;
        var range = new BattleRangeSetting { useMax = true, maxRange = new(distance) };
        (targeting.ownUseRange, targeting.useRange) = (true, new() { rangeDefault = new() { type = BattleRangeType.Custom, custom = range } });
    }

    /// <summary>Gives a fighter a child object with a damage dealer or a damage zone.</summary>
    public T Add<T>(Combatant fighter, Action<T> settings) where T : DamageBase, new()
    {
        var part = world.Add(typeof(T).Name, fighter.SpawnedObject).Add<T>();
        part.Combatant = fighter;
        settings(part);
        return part;
    }

    /// <summary>Makes all later cuts play an event that takes the given number of seconds.</summary>
    /// <param name="calculates">Whether the cut does its damage at the end of the event. Otherwise only a damage
    /// dealer that touches the target does damage.</param>
    public static void Animate(float seconds, bool calculates = true)
    {
        var cut = Tarv.Abilities.Get(0).level[0].active!;
        (cut.animate, cut.animation) = (true, [new() { evt = Shown(seconds, calculates) }]);
    }

    /// <summary>Returns an event that takes the given number of seconds.</summary>
    public static TarvBattleEvent Shown(float seconds, bool calculates = true)
    {
        var shown = new BattleEvent { startIndex = 0, step = [new WaitStep { time = new(seconds) }], calcNeeded = calculates };
        var asset = new TarvBattleEvent();
        asset.SetData(shown.GetData().GetDataFile("event", false));
        return asset;
    }

    public void Step(float seconds = 1f / 60)
    {
        for (; seconds > 0; seconds -= 1f / 60)
            world.Step(1f / 60);
    }

    public void Dispose() => world.Dispose();
}
