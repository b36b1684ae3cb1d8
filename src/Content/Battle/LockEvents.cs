using TarvFramework;
using TarvFramework.Events.Steps;
using static Content.FightSteps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>
/// Begins a sword lock, in which both fighters push against each other's blade. The event only starts the lock and then ends,
/// so that the player can throw his opponent during the lock.
/// </summary>
internal sealed class SwordLockEvent : EventContent<TarvBattleEvent>
{
    private const int Player = 0, Other = 1;

    protected override string Name => "sword-lock";

    protected override BaseEvent Make() => new BattleEvent
    {
        autoDamageDealers = false,
        step = InOrder(
            new StopBattleActionsStep { all = false, userObject = new(Other) },
            // Plays the clash of the blades. The sound of their grinding follows.
            Tell("AttackSoundOn", "Guard"),
            Give(StatusEffectID.SwordLock, Player),
            // Also ends a blow that the opponent has just begun.
            Effects(Other, (StatusEffectID.Committed, EffectCast.Remove), (StatusEffectID.SwordLock, EffectCast.Add), (StatusEffectID.Held, EffectCast.Add)),
            Grab(Player), Grab(Other),
            new CombatantAnimationStep { animate = new(Player), typeID = (int)AnimationTypeID.SwordLock },
            new CombatantAnimationStep { animate = new(Other), typeID = (int)AnimationTypeID.SwordLock }),
    };

    private static ChangeFieldsStep Grab(int who) => new()
    {
        name = "TarvtoPrefabmessageHanler", onObject = new(who),
        fields = new() { field = [new() { fieldName = "isGrabbing", type = ParameterType.Bool, boolValue = true }] },
    };
}

/// <summary>Throws the opponent in the direction of the player's stroke. The opponent then stays on the ground for a while.</summary>
internal sealed class ThrowEvent : EventContent<TarvBattleEvent>
{
    private const int Thrower = 0, Thrown = 1;

    protected override string Name => "throw";

    protected override BaseEvent Make() => new BattleEvent
    {
        autoDamageDealers = false,
        step = InOrder(
            Tell("SetAtkAngleToCombatant"), Tell("Nage"),
            new CorvaneAnimationStep { animate = new(Thrower), usePlay = true, name = "Nage" },
            new CorvaneAnimationStep { animate = new(Thrown), usePlay = true, name = "Nagerare" },
            Effects(Thrown, (StatusEffectID.SwordLock, EffectCast.Remove), (StatusEffectID.Held, EffectCast.Remove), (StatusEffectID.Fallen, EffectCast.Add), (StatusEffectID.Wary, EffectCast.Add)),
            Give(StatusEffectID.Wary, Thrower),
            // Waits until the thrown opponent hits the ground.
            Wait(0.6f), Tell("BigShakeVirtualCamera"), new CalculateStep { animate = false }, Wait(0.35f)),
    };
}

/// <summary>Plays the great cut of the ability "Falling leaf". The cut begins slowly, but no guard stops it.</summary>
internal sealed class SkillEvent : EventContent<TarvBattleEvent>
{
    protected override string Name => "falling-leaf";

    protected override BaseEvent Make() => new BattleEvent
    {
        step = InOrder(
            // The cut goes straight down.
            new CorvaneAnimationStep { usePlay = true, name = "DaiGiri", parameter = [Number("AtkAngle", 270)] },
            // Opponents who stand ready leap out of the cut's path.
            Wait(0.2f), Tell("GiveWay"), Wait(0.18f), Tell("FollowWhoStays"), Wait(0.7f)),
    };
}
