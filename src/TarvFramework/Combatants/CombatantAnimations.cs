using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public enum MoveAnimationMode
{
    None = 0, Idle = 1, Walk = 2, Run = 3, Sprint = 4, Jump = 5, Fall = 6, Land = 7, ActionChooseIdle = 8, ActionWaitIdle = 9,
    ActionCastIdle = 10, TurnEndedIdle = 11,
}

/// <summary>
/// Plays a combatant's animations by their types, using the sets that currently apply. Also animates movement automatically.
/// </summary>
public partial class CombatantAnimations(Combatant owner)
{
    /// <summary>The current animation sets, the most important first. The combatant's own set is always there, and comes last.</summary>
    private readonly List<AnimationSetting> sets = [];

    /// <summary>
    /// Animations that were started from additional sets, for example the set of a weapon. They stop when their set no longer applies.
    /// </summary>
    private readonly List<(AnimationSetting Set, int TypeID)> begun = [];

    // The components that can play the animations. The combatant's definition decides which one is used. The others are null.
    private ClipPlayer? clips;
    private StateAnimator? animator;
    private Component? custom;

    /// <summary>The animator's speed when no animation set changes it.</summary>
    private float ownSpeed = 1;

    /// <summary>Whether the combatant's object in the scene is new, and hasn't had its first tick yet.</summary>
    private bool isFirst;

    /// <summary>Clips that are fading out, or have faded out and haven't been played since.</summary>
    private readonly List<string> stopping = [];

    // The animator's parameters for the object's speed and rotation. They are empty or null if no set of animations defines them.
    private string horizontalParameter = "";
    private string verticalParameter = "";
    private CorvaneAutoRotationParameter? xRotation;
    private CorvaneAutoRotationParameter? yRotation;
    private CorvaneAutoRotationParameter? zRotation;

    /// <summary>Prepares the animations for the combatant's new object in the scene. Called when the object has been replaced.</summary>
    public void UpdateSceneObject()
    {
        clips = null;
        animator = null;
        custom = null;
        isFirst = true;
        begun.Clear();
        sets.Clear();
        if (owner.SpawnedObject.IsAlive())
        {
            var setting = owner.Setting;
            if (setting.animationSystem == AnimationSystem.Legacy)
                clips = ComponentHelper.GetInFigure<ClipPlayer>(owner.SpawnedObject);
            else if (setting.animationSystem == AnimationSystem.Corvane)
            {
                animator = ComponentHelper.GetInFigure<StateAnimator>(owner.SpawnedObject);
                ownSpeed = animator.Alive()?.Speed ?? 1;
            }
            else if (setting.animationCustomName != "")
                custom = ComponentHelper.Get(owner.SpawnedObject, setting.animationCustomName);
        }
        UpdateAnimations();
        Tick();
    }

    /// <summary>Updates the list of animation sets that currently apply.</summary>
    public void UpdateAnimations()
    {
        // Forgets the current movement, so that the next tick animates it with the new sets. Otherwise the old animation
        // would continue until the combatant moves differently.
        moveMode = MoveAnimationMode.None;
        horizontalParameter = "";
        verticalParameter = "";
        xRotation = null;
        yRotation = null;
        zRotation = null;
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

    /// <summary>
    /// Ends the animation sets that no longer apply. Resets the speeds that they have set, and stops the animations that they have started.
    /// </summary>
    private void EndWhatIsOver(AnimationSetting[] before)
    {
        foreach (var set in before)
            if (sets.Contains(set))
                continue;
            else if (clips.IsAlive())
                set.LegacyEndSpeed(clips);
            else if (animator.IsAlive() && set.mSetSpeed)
                animator.Speed = ownSpeed;
        // The dead keep lying on the ground, even if the set with their death animation no longer applies.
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

    /// <summary>Fades out a clip and then stops it.</summary>
    /// <param name="fadeLength">How long the clip fades out, in seconds.</param>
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
        // Another call may have started the clip again during the fade, and removed it from the list. The clip must then continue.
        if (stopping.Contains(name))
            clips.Alive()?.Stop(name);
    }

    /// <summary>
    /// Called when a clip is played again, perhaps while it is still fading out. Keeps it from being stopped at the end of that fade.
    /// </summary>
    public void LegacyRemoveStop(string name) => stopping.Remove(name);

    /// <summary>Returns the combatant's sound of the given type. Sounds of worn equipment have priority.</summary>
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
