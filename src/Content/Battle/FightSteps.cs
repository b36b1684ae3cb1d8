using System;
using System.Numerics;
using TarvFramework;
using TarvFramework.Events.Steps;
using static TarvFramework.StepOrder;

namespace Content;

/// <summary>
/// Creates the event steps that fights need. Parameters such as <c>who</c> name a fighter by his index among the event's actors.
/// </summary>
internal static class FightSteps
{
    /// <summary>The indexes of two fighters among the event's actors: the one who acts, and his target.</summary>
    public const int Striker = 0, Struck = 1;

    public static ChangeStatusEffectStep Give(StatusEffectID effect, int to = Striker) => Effects(to, (effect, EffectCast.Add));

    public static ChangeStatusEffectStep Take(StatusEffectID effect, int from = Striker) => Effects(from, (effect, EffectCast.Remove));

    public static ChangeStatusEffectStep Change(StatusEffectID from, StatusEffectID to, int who = Striker) =>
        Effects(who, (from, EffectCast.Remove), (to, EffectCast.Add));

    /// <summary>Returns one step that makes the given changes one after the other. Each change adds or removes a status effect.</summary>
    public static ChangeStatusEffectStep Effects(int who, params (StatusEffectID Effect, EffectCast Cast)[] changes) => new()
    {
        usedObject = new(who), effect = Array.ConvertAll(changes, static change => new StatusEffectCast { effectID = (int)change.Effect, effectCast = change.Cast }),
    };

    /// <summary>
    /// Continues with the next step if the fighter has one of the effects, and otherwise with the step <paramref name="otherwise"/>.
    /// </summary>
    public static CheckStatusStep IfHas(int who, int otherwise, params StatusEffectID[] effects) => new()
    {
        usedObject = new(who), needed = Needed.One, req = Array.ConvertAll(effects, static effect => Has(effect)), nextFail = otherwise,
    };

    /// <summary>
    /// Checks whether the fighter has the effect. If so, the event continues with the step
    /// <paramref name="otherwise"/>; if not, with the next step.
    /// </summary>
    public static CheckStatusStep UnlessHas(int who, StatusEffectID effect, int otherwise) => new() { usedObject = new(who), req = [Has(effect, false)], nextFail = otherwise };

    public static StatusRequirement Has(StatusEffectID effect, bool applied = true) =>
        new() { status = new() { statusNeeded = StatusNeeded.StatusEffect, selectionID = (int)effect, applied = applied } };

    /// <summary>Calls a method in the scripts on a fighter's figure.</summary>
    /// <param name="value">The method's argument: a float, bool, string or Vector3; null if it has none.</param>
    public static MessageStep Tell(string method, object? value = null, int who = Striker) => new()
    {
        name = method, onObject = new(who), addParameter = value != null,
        parameter = value switch
        {
            null => null,
            float number => new() { type = ParameterType.Float, floatValue = number },
            bool isOn => new() { type = ParameterType.Bool, boolValue = isOn },
            string word => new() { type = ParameterType.String, stringValue = word },
            Vector3 way => new() { type = ParameterType.Vector3, vector3Value = way },
            _ => throw new ArgumentException($"\"{method}\" can't get a {value.GetType().Name}. Pass a float, bool, string or Vector3."),
        },
    };

    /// <summary>Returns a setting that gives a number to the parameter <paramref name="name"/> of a fighter's animator.</summary>
    public static CorvaneParameter Number(string name, float value) => new() { name = name, type = CorvaneParameterType.Float, fVal = value };

    /// <summary>Makes the event continue at the step with the given name after this step.</summary>
    public static TStep Then<TStep>(this TStep step, string name) where TStep : BaseEventStep
    {
        step.next = StepOrder.To(name);
        return step;
    }

    /// <summary>Returns a step that sets the direction in which the fighter's next blow is animated.</summary>
    /// <param name="way">The number of the direction in the animation clips. As the fighter sees them, 1 is down,
    /// and the others follow clockwise up to 8.</param>
    /// <param name="angle">The same direction in degrees, as the fighter sees it: 0 is to the right, 90 is up.</param>
    public static CorvaneAnimationStep Aim(int way, float angle) => new() { parameter = [Number("Atkid", way), Number("AtkAngle", angle)] };

    /// <summary>Shows the striker's blow and continues when his blade has come down. How long this takes depends on the weapon.</summary>
    public static BaseEventStep[] StrikeDown() => [.. RaiseBlade(new CombatantAnimationStep { typeID = (int)AnimationTypeID.Attack }), .. UntilBladeFalls()];

    /// <param name="shown">The step that plays the animation of the blow. The animation itself reports when the blade comes down.</param>
    public static BaseEventStep[] RaiseBlade(BaseEventStep shown) => [Tell("RaiseBlade"), shown];

    public static BaseEventStep[] UntilBladeFalls() =>
    [
        // Repeats these two steps every frame until the blade comes down.
        At("blade falls", Wait(0)),
        new CheckFunctionStep
        {
            name = "BladeContact", onObject = new(Striker), method = new() { functionName = "IsBladeRaised", type = ParameterType.Bool, boolValue = true },
            next = To("blade falls"),
        },
    ];

    /// <summary>Waits until the arena's camera has come near, so that the player sees the blow from its beginning.</summary>
    public static BaseEventStep[] WaitForView() =>
    [
        // Repeats these two steps every frame until the camera has arrived.
        At("view comes", Wait(0)),
        new CheckFieldsStep
        {
            name = "LeaningView", isStatic = true, next = To("view comes"),
            fields = new() { field = [new() { fieldName = "IsComing", isProperty = true, type = ParameterType.Bool, boolValue = true }] },
        },
    ];

    public static WaitStep Wait(float seconds) => new() { time = new(seconds) };

    /// <summary>Lets the striker run up to somebody.</summary>
    /// <param name="distance">How far from the centre of the target the striker stops, in metres.</param>
    /// <param name="speed">How fast the striker runs, in metres per second.</param>
    public static ChangePositionStep Run(EventObjectSetting to, float distance, float speed) => new()
    {
        moveObject = new(Striker), toObject = true, targetObject = to, distance = distance, ignoreRadius = true,
        // If the striker followed the target, the run would end as soon as he touched any part of it, for example an arm.
        followPosition = false,
        move = true, useSpeed = true, speedType = MoveSpeedType.Value, speed = speed, stopAtTarget = true, secureMove = true, wait = true,
    };

    /// <summary>Lets the striker walk backwards to his place, so that he doesn't turn his back on his opponent.</summary>
    public static ChangePositionStep StepBack(EventObjectSetting to)
    {
        var back = Run(to, distance: 0, speed: 2);
        back.face = false;
        return back;
    }

    /// <summary>Moves the striker the last bit of the way to a place. <see cref="Run"/> stops up to 0.2 metres before it.</summary>
    public static ChangePositionStep Arrive(EventObjectSetting at) => new()
    {
        moveObject = new(Striker), toObject = true, targetObject = at, move = true, wait = true, time = new(0.1f), face = false, ignoreRadius = true,
    };
}
