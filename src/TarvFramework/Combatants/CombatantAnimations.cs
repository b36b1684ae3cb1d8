using System;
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
public class CombatantAnimations
{
    public CombatantAnimations(Combatant owner) => throw new NotImplementedException();

    /// <summary>Animates movement by itself; begins as the definition says.</summary>
    public bool AutoMoveAnimation { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>The combatant has another object.</summary>
    public void UpdateSceneObject() => throw new NotImplementedException();

    /// <summary>Gathers anew the sets that apply.</summary>
    public void UpdateAnimations() => throw new NotImplementedException();

    public AnimInfo Play(int typeID) => throw new NotImplementedException();

    public void Stop(int typeID) => throw new NotImplementedException();

    public void StopAll() => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    /// <summary>Ends a clip slowly.</summary>
    /// <param name="fadeLength">Seconds.</param>
    public void LegacyFade(string name, float fadeLength) => throw new NotImplementedException();

    /// <summary>The clip plays again, so it doesn't end any more.</summary>
    public void LegacyRemoveStop(string name) => throw new NotImplementedException();

    /// <summary>The combatant's sound for an occasion; that of its equipment first.</summary>
    public SoundClip? GetAudioClip(int typeID) => throw new NotImplementedException();
}
