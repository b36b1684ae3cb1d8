using System.Collections.Generic;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to the opponents of a duel: gives the duel a turning point and an end. After losing a third of their
/// life, they no longer rest when a cut has hit them. The last of them stops for a moment when he has little life
/// left. The next cut that the player earns then ends the duel.
/// </summary>
public class Temper : Script
{
    /// <summary>The share of life below which the opponents no longer rest after a cut, from 0 to 1.</summary>
    private const float RestlessLife = 2 / 3f;

    /// <summary>The life with which the last opponent stakes everything on one stroke. Two cuts take as much.</summary>
    private const int LastStandLife = 48;

    /// <summary>Minimum time between a cut and the next blow that an opponent who no longer rests chooses, in seconds.</summary>
    public float pause = 1;

    /// <summary>
    /// Each cut, even one that he stops, drives this opponent back until the centres of both fighters are at least this far apart, in metres;
    /// 0 to let him stay. A long weapon would otherwise stick in the player's body until the next blow. The end of the player's cut can bring
    /// him a little nearer again.
    /// </summary>
    public float minDistance;

    /// <summary>Maximum random time that is added to <see cref="pause"/>, in seconds.</summary>
    private const float MaxHesitation = 0.4f;

    /// <summary>How far the last opponent leaps back before he stops, in metres.</summary>
    private const float LeapDistance = 1.6f;

    /// <summary>How long the last opponent then stands still, in seconds.</summary>
    private const float StandTime = 2;

    /// <summary>How long the music takes to fade, in seconds.</summary>
    private const float FadeTime = 1.5f;

    /// <summary>
    /// How long the music is silent if the last stroke doesn't come, and how long it then takes to return, in seconds. Most duels are over
    /// sooner.
    /// </summary>
    private const float SilenceTime = 10, ReturnTime = 3;

    /// <summary>The opponents of this duel, including this one.</summary>
    private List<Temper> all = [];

    /// <summary>Whether the opponent stands still, ready for the last stroke.</summary>
    public bool StandsStill { get; private set; }

    private Combatant? Fighter => ComponentHelper.GetCombatant(WorldObject);

    protected override void WhenStarted() => all = World.Current.FindAll<Temper>();

    /// <summary>Called when a cut that the player has earned has hit this opponent, or when any cut has killed him.</summary>
    public void IsCut()
    {
        // An opponent whom this cut has killed isn't marked as dead yet.
        if (Life > 0)
            DrawBack();
        var standing = all.FindAll(static one => one.Life > 0);
        if (standing is [var last] && last.Life <= LastStandLife)
            last.Stake();
        else if (standing.Count > 0 && !Fighter!.Status.IsEffectSet((int)StatusEffectID.Lenient))
            Press(standing);
    }

    /// <summary>Moves this opponent back if his weapon could stick in the player's body. Also called when he has stopped a cut.</summary>
    public void DrawBack() => WorldObject.Get<FightingSteps>()?.MakeRoom(minDistance);

    private int Life => Fighter!.Status[(int)StatusValueID.Health].GetValue();

    /// <summary>Makes the opponents strike again soon. The first time, one of them says so.</summary>
    private void Press(List<Temper> standing)
    {
        var (left, whole) = (0, 0);
        foreach (var one in all)
        {
            left += one.Life;
            whole += one.Fighter!.Status[(int)StatusValueID.MaxHealth].GetValue();
        }
        if (left > whole * RestlessLife)
            return;
        if (!standing[0].Fighter!.Status.IsEffectSet((int)StatusEffectID.Restless))
            StartRoutine(Announce());
        foreach (var one in standing)
        {
            one.Fighter!.Put(StatusEffectID.Restless, true);
            one.Fighter!.AI.RealTimeTimeout = one.pause + Chance.Float(0, MaxHesitation);
        }
    }

    /// <summary>Says that the opponents are tired of waiting, as soon as the player has read the previous hint.</summary>
    private IEnumerator<Wait> Announce()
    {
        while (LessonHint.IsBeingRead)
            yield return Wait.Frame;
        // The words are about all opponents, so they no longer fit if one has fallen in the meantime or is about to stake everything.
        if (all.TrueForAll(static one => one.Life > 0 && !one.Fighter!.Status.IsEffectSet((int)StatusEffectID.LastStand)))
            LessonHint.Say($"turn{GameData.instance.cLevel}");
    }

    private void Stake()
    {
        if (Fighter is not { } fighter || fighter.Status.IsEffectSet((int)StatusEffectID.LastStand))
            return;
        fighter.Put(StatusEffectID.LastStand, true);
        fighter.Put(StatusEffectID.Silent, true);
        StartRoutine(AwaitLastStroke(fighter));
    }

    /// <summary>Lets the last opponent leap back and stand still in silence. Then he fights on.</summary>
    private IEnumerator<Wait> AwaitLastStroke(Combatant fighter)
    {
        // He first recovers from the cut. If his companion is still falling, the player looks at him.
        do
            yield return HoldBack(fighter);
        while (WorldObject.Get<StateAnimator>()?.IsInState("Targeted") != true || all.Exists(static one => Tarv.Battle.Actions.IsFalling(one.Fighter!)));
        WorldObject.Get<FightingSteps>()?.Stride(new(0, 0, -LeapDistance));
        Tarv.Music[0].FadeOut(FadeTime, EaseType.Linear);
        LessonHint.Say($"lastStroke{GameData.instance.cLevel}");

        StandsStill = true;
        for (var time = 0f; time < StandTime; time += Clock.Delta)
            yield return HoldBack(fighter);
        StandsStill = false;
        fighter.Put(StatusEffectID.Silent, false);

        yield return Wait.Seconds(SilenceTime - StandTime);
        if (!LastStroke.HasFallen)
            World.Current.Find<SceneMusic>()?.Play(ReturnTime);
    }

    /// <summary>Waits for the next frame, and keeps the opponent from choosing a blow until a moment after it.</summary>
    private static Wait HoldBack(Combatant fighter)
    {
        fighter.AI.RealTimeTimeout = MaxHesitation;
        return Wait.Frame;
    }
}
