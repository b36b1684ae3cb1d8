using System;
using System.Numerics;
using Content;
using Halden;
using TarvFramework;

namespace Game.Tests.Proofs;

/// <summary>Helps tests to start a duel, draw the player's strokes, place opponents in front of the player, and let time pass.</summary>
internal static class Duel
{
    public const float Frame = 1 / 30f;

    public static Combatant Hero => Tarv.Game.ActiveGroup.Leader!;

    public static Combatant Ronin => ComponentHelper.GetCombatant(World.Current.FindWithTag("Enemy"))!;

    public static int Health(Combatant fighter) => fighter.Status[(int)StatusValueID.Health].GetValue();

    /// <summary>Starts a duel without the conversation before it.</summary>
    public static Played Start(string stage = "level1")
    {
        var game = new Played(stage);
        EngineObject.Destroy(World.Current.Find("Opening"));
        game.Pass(0.5f);
        return game;
    }

    /// <summary>
    /// Draws a stroke across the middle of the sword zone, as fast as a confident player would.
    /// Its direction and length are given in pixels.
    /// </summary>
    public static void Stroke(Vector2 way, int frames = 2)
    {
        var from = new Vector2(760, 330) - way / 2;
        World.Current.Touch(0, from);
        World.Current.Step(Frame);
        for (var i = 1; i < frames; i++)
        {
            World.Current.Touch(0, from + way * i / frames);
            World.Current.Step(Frame);
        }
        World.Current.Touch(0, from + way);
        World.Current.Lift(0);
        World.Current.Step(Frame);
    }

    /// <summary>
    /// Puts an opponent in front of the player, at the given distances in metres. The opponent staggers, so every cut can hit him.
    /// </summary>
    public static void Stand(Combatant enemy, float ahead, float aside = 0)
    {
        var hero = Hero.SpawnedObject!.Transform;
        enemy.SpawnedObject!.Transform.Position = hero.Position + hero.Forward * ahead + hero.Right * aside;
        enemy.Status.AddEffect((int)StatusEffectID.Staggered, enemy, force: true);
    }

    /// <summary>Lets the player lock swords with opponents immediately. Usually he has to defend himself against a blow first.</summary>
    public static void AllowSwordLock()
    {
        EngineObject.Destroy(Hero.SpawnedObject!.Get<Watchfulness>());
        Hero.Status.RemoveEffect((int)StatusEffectID.Unanswered, force: true);
    }

    /// <summary>Lets the game run until a condition holds, for at most this many seconds. Returns whether the condition holds.</summary>
    /// <param name="each">Called before each frame.</param>
    public static bool Within(float seconds, Func<bool> holds, Action? each = null)
    {
        for (var time = 0f; time < seconds && !holds(); time += Frame)
        {
            each?.Invoke();
            World.Current.Step(Frame);
        }
        return holds();
    }
}
