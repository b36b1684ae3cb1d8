using System.Collections.Generic;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to the opponents of a duel: gives it a turn and an end. After losing a third of their life, they no longer rest when a cut has
/// hit them. The last of them stops for a moment when he has little life left. The next cut that the player earns then ends the duel.
/// </summary>
public class Temper : Script
{
    /// <summary>The share of life below which the opponents no longer rest after a cut, from 0 to 1.</summary>
    private const float Turns = 2 / 3f;

    /// <summary>The life with which the last opponent stakes everything on one stroke. Two cuts take as much.</summary>
    private const int Little = 48;

    /// <summary>How long an opponent who no longer rests at least waits after a cut before he chooses his next blow, in seconds.</summary>
    public float pause = 1;

    /// <summary>Maximum random time that is added to <see cref="pause"/>, in seconds.</summary>
    private const float Hesitates = 0.4f;

    /// <summary>How far the last opponent leaps back before he stops, in metres.</summary>
    private const float Back = 1.6f;

    /// <summary>How long the last opponent then stands still, in seconds.</summary>
    private const float Stands = 2;

    /// <summary>How long the music takes to fade, in seconds.</summary>
    private const float Fades = 1.5f;

    /// <summary>
    /// How long the music is silent if the last stroke doesn't come, and how long it then takes to return, in seconds. Most duels are over
    /// sooner.
    /// </summary>
    private const float Hushes = 10, Returns = 3;

    /// <summary>The opponents of this duel, including this one.</summary>
    private List<Temper> all = [];

    /// <summary>
    /// Whether the opponent is about to leap back. He waits until he has recovered from the last cut, or until his companion lies on the
    /// ground, since the player still looks at him.
    /// </summary>
    private bool isLeaving;

    /// <summary>Whether the opponent still has to say that he is tired of waiting.</summary>
    private bool isAnnouncing;

    /// <summary>Seconds for which the opponent still stands still.</summary>
    private float silence;

    /// <summary>Seconds until the music returns; 0 or less if it isn't silent.</summary>
    private float hush;

    /// <summary>Whether the opponent stands still, ready for the last stroke.</summary>
    public bool StandsStill => silence > 0;

    private Combatant? Fighter => ComponentHelper.GetCombatant(WorldObject);

    protected override void WhenStarted() => all = World.Current.FindAll<Temper>();

    /// <summary>Called when a cut that the player has earned has hit this opponent, or when any cut has killed him.</summary>
    public void IsCut()
    {
        // An opponent whom this cut has killed isn't marked as dead yet.
        var standing = all.FindAll(static one => one.Life > 0);
        if (standing is [var last] && last.Life <= Little)
            last.Stake();
        else if (standing.Count > 0 && !Fighter!.Status.IsEffectSet((int)StatusEffectID.Lenient))
            Press(standing);
    }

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
        if (left > whole * Turns)
            return;
        isAnnouncing |= !standing[0].Fighter!.Status.IsEffectSet((int)StatusEffectID.Restless);
        foreach (var one in standing)
        {
            one.Fighter!.Put(StatusEffectID.Restless, true);
            one.Fighter!.AI.RealTimeTimeout = one.pause + Chance.Float(0, Hesitates);
            one.WorldObject.Get<Elbowroom>()?.StopYielding();
        }
    }

    private void Stake()
    {
        if (Fighter!.Status.IsEffectSet((int)StatusEffectID.LastStand))
            return;
        Fighter!.Put(StatusEffectID.LastStand, true);
        Fighter!.Put(StatusEffectID.Silent, true);
        isLeaving = true;
        all.ForEach(static one => one.isAnnouncing = false);
    }

    protected override void EveryFrame()
    {
        if (isAnnouncing && !LessonHint.IsBeingRead)
        {
            isAnnouncing = false;
            // His companion may have fallen meanwhile, and he speaks for both of them.
            if (all.TrueForAll(static one => one.Life > 0))
                LessonHint.Say($"turn{GameData.instance.cLevel}");
        }
        if (Fighter is not { Dead: false } fighter)
            return;
        if (hush > 0 && (hush -= Clock.Delta) <= 0 && !LastStroke.HasFallen)
            World.Current.Find<SceneMusic>()?.Play(Returns);
        if (!isLeaving && !StandsStill)
            return;
        fighter.AI.RealTimeTimeout = Hesitates;
        if (isLeaving)
            Leave();
        else if ((silence -= Clock.Delta) <= 0)
            fighter.Put(StatusEffectID.Silent, false);
    }

    private void Leave()
    {
        if (WorldObject.Get<StateAnimator>()?.IsInState("Targeted") != true || all.Exists(static one => Tarv.Battle.Actions.IsFalling(one.Fighter!)))
            return;
        isLeaving = false;
        silence = Stands;
        hush = Hushes;
        WorldObject.Get<FightingSteps>()?.Stride(new(0, 0, -Back));
        Tarv.Music[0].FadeOut(Fades, EaseType.Linear);
        LessonHint.Say($"lastStroke{GameData.instance.cLevel}");
    }
}
