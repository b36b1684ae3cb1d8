using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public enum MoveAnimationMode
{
    None = 0, Idle = 1, Walk = 2, Run = 3, Sprint = 4, Jump = 5, Fall = 6, Land = 7, ActionChooseIdle = 8, ActionWaitIdle = 9,
    ActionCastIdle = 10, TurnEndedIdle = 11,
}

/// <summary>
/// Plays a combatant's animations by their types, from the sets that apply to it now, and animates its movement by itself.
/// </summary>
public partial class CombatantAnimations(Combatant owner)
{
    /// <summary>The first set that has a type decides it. Only the last one, the combatant's own, is always there.</summary>
    private readonly List<AnimationSetting> sets = [];

    /// <summary>What the others have begun and nobody has ended yet.</summary>
    private readonly List<(AnimationSetting Set, int TypeID)> begun = [];

    // One of the three, as the definition says.
    private ClipPlayer? clips;
    private StateAnimator? animator;
    private Component? custom;

    /// <summary>The animator's, where no set says another.</summary>
    private float ownSpeed = 1;

    /// <summary>Until the first tick with a new object.</summary>
    private bool isFirst;

    /// <summary>Clips that are fading out, or have done so and were not played since.</summary>
    private readonly List<string> stopping = [];

    // Parameters of the animator that follow the object; empty or none for those that no set names.
    private string horizontalParameter = "";
    private string verticalParameter = "";
    private CorvaneAutoRotationParameter? xRotation;
    private CorvaneAutoRotationParameter? yRotation;
    private CorvaneAutoRotationParameter? zRotation;

    /// <summary>The combatant has another object.</summary>
    public void UpdateSceneObject()
    {
        (clips, animator, custom, isFirst) = (null, null, null, true);
        begun.Clear();
        sets.Clear();
        if (owner.SpawnedObject.IsAlive())
        {
            var setting = owner.Setting;
            if (setting.animationSystem == AnimationSystem.Legacy)
                clips = Find<ClipPlayer>(owner.SpawnedObject);
            else if (setting.animationSystem == AnimationSystem.Corvane)
            {
                animator = Find<StateAnimator>(owner.SpawnedObject);
                ownSpeed = animator.Alive()?.Speed ?? 1;
            }
            else if (setting.animationCustomName != "")
                custom = ComponentHelper.Get(owner.SpawnedObject, setting.animationCustomName);
        }
        UpdateAnimations();
        Tick();
    }

    /// <summary>On the object, or anywhere in its template.</summary>
    private static T? Find<T>(WorldObject spawned) where T : Component =>
        spawned.Get<T>() ?? spawned.Transform.Root.WorldObject.InChildren<T>();

    /// <summary>Gathers anew the sets that apply.</summary>
    public void UpdateAnimations()
    {
        // Else a new set would show only with the next change of pace.
        moveMode = MoveAnimationMode.None;
        (horizontalParameter, verticalParameter, xRotation, yRotation, zRotation) = ("", "", null, null, null);
        var before = sets.ToArray();
        sets.Clear();
        owner.Status.GetAnimationSettings(sets);
        owner.Equipment.GetAnimationSettings(sets);
        if (owner.Battle.InBattle && owner.Setting.useBattleAnims)
            sets.Add(Tarv.Animations.Get(owner.Setting.animationBattleID));
        sets.Add(Tarv.Animations.Get(owner.Setting.animationID));
        EndWhatIsOver(before);
        foreach (var set in sets)
            if (clips.IsAlive())
                set.LegacyInit(owner, clips);
            else if (animator.IsAlive())
                set.CorvaneInit(owner, animator, ref horizontalParameter, ref verticalParameter, ref xRotation, ref yRotation, ref zRotation);
    }

    /// <summary>Who wakes up sleeps no longer, who was slowed is as fast as before, and after a fight nobody stands on guard.</summary>
    private void EndWhatIsOver(AnimationSetting[] before)
    {
        foreach (var set in before)
            if (sets.Contains(set))
                continue;
            else if (clips.IsAlive())
                set.LegacyEndSpeed(clips);
            else if (animator.IsAlive() && set.mSetSpeed)
                animator.Speed = ownSpeed;
        // The dead go on lying there, whatever has ended with them.
        for (var i = begun.Count - 1; i >= 0 && !owner.Dead; i--)
        {
            var (set, typeID) = begun[i];
            if (sets.Contains(set))
                continue;
            begun.RemoveAt(i);
            StopIn(set, typeID);
        }
    }

    private static bool IsType(int typeID) => typeID >= 0 && typeID < Tarv.AnimationTypes.Count;

    public AnimInfo Play(int typeID)
    {
        var info = AnimInfo.None;
        for (var i = 0; i < sets.Count && IsType(typeID); i++)
            if (clips.IsAlive() && sets[i].LegacyPlay(out info, clips, typeID, owner, isFirst)
                || animator.IsAlive() && sets[i].CorvanePlay(out info, animator, typeID, isFirst)
                || custom.IsAlive() && sets[i].CustomPlay(out info, custom, typeID))
            {
                if (i < sets.Count - 1 && !begun.Contains((sets[i], typeID)))
                    begun.Add((sets[i], typeID));
                return info;
            }
        return AnimInfo.None;
    }

    public void Stop(int typeID)
    {
        if (IsType(typeID))
            StopInSets(typeID);
    }

    public void StopAll()
    {
        StopInSets(-1);
        moveMode = MoveAnimationMode.None;
    }

    private void StopInSets(int typeID)
    {
        foreach (var set in sets)
        {
            begun.Remove((set, typeID));
            StopIn(set, typeID);
        }
    }

    private void StopIn(AnimationSetting set, int typeID)
    {
        if (clips.IsAlive())
            set.LegacyStop(clips, typeID, owner);
        else if (animator.IsAlive())
            set.CorvaneStop(animator, typeID);
        else if (custom.IsAlive())
            set.CustomStop(custom, typeID);
    }

    /// <summary>Ends a clip slowly.</summary>
    /// <param name="fadeLength">Seconds.</param>
    public void LegacyFade(string name, float fadeLength)
    {
        if (!clips.IsAlive() || stopping.Contains(name) || !owner.Component.IsAlive())
            return;
        stopping.Add(name);
        owner.Component.StartRoutine(FadeOut(name, fadeLength));
    }

    private IEnumerator<Wait> FadeOut(string name, float fadeLength)
    {
        clips.Alive()?.Blend(name, 0, fadeLength);
        yield return Wait.Seconds(fadeLength);
        // One that plays again by now has left the list.
        if (stopping.Contains(name))
            clips.Alive()?.Stop(name);
    }

    /// <summary>The clip plays again, so it doesn't end any more.</summary>
    public void LegacyRemoveStop(string name) => stopping.Remove(name);

    /// <summary>The combatant's sound for an occasion; that of its equipment first.</summary>
    public SoundClip? GetAudioClip(int typeID)
    {
        if (typeID < 0 || typeID >= Tarv.SoundTypes.Count)
            return null;
        for (var i = 0; i < Tarv.EquipmentParts.Count; i++)
            if (owner.Equipment[i] is { Available: true, Equipped: true, Equipment: { } worn } && Find(worn.GetEquipmentLevel()?.battleSound ?? [], typeID) is { } sound)
                return sound.audioClip;
        return Find(owner.Setting.battleSound, typeID)?.audioClip;
    }

    private static Sound? Find(Sound[] sounds, int typeID)
    {
        foreach (var sound in sounds)
            if (sound.typeID == typeID)
                return sound;
        return null;
    }
}
