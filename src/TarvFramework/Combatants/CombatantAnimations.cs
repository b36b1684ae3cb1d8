using System;
using Halden;

namespace TarvFramework;

public class CombatantAnimations
{
    public CombatantAnimations(Combatant owner) => throw new NotImplementedException();

    public void UpdateAnimations() => throw new NotImplementedException();

    public AnimInfo Play(int typeID) => throw new NotImplementedException();

    public void PlayIdle(int typeID) => throw new NotImplementedException();

    public void Stop(int typeID) => throw new NotImplementedException();

    public void StopAll() => throw new NotImplementedException();

    public void Tick() => throw new NotImplementedException();

    public void LegacyFade(string name, float fadeLength) => throw new NotImplementedException();

    public void FadeOut(string name, float fadeLength) => throw new NotImplementedException();

    public void LegacyRemoveStop(string name) => throw new NotImplementedException();

    public SoundClip GetAudioClip(int typeID) => throw new NotImplementedException();
}

public enum MoveAnimationMode
{
    None = 0, Idle = 1, Walk = 2, Run = 3, Sprint = 4, Jump = 5, Fall = 6, Land = 7, ActionChooseIdle = 8, ActionWaitIdle = 9,
    ActionCastIdle = 10, TurnEndedIdle = 11,
}
