using System;
using Halden;

namespace TarvFramework;

public class DamageDealerAction : BaseAction
{
    public BaseAction? baseAction;
}

public class DamageDealerActivation : BaseData
{
    public bool addAudio;
    public bool useSoundType;
    [TarvEditorInfo(TarvDataType.SoundType)] public int soundTypeID;
    public bool targetSound;
    public SoundClip? audioClip;
    public PlayAudioSettings? audio;
    public bool addPrefab;
    public WorldObject? prefab;
    public bool mountPrefab;
    public bool stopParticles;

    /// <summary>Seconds.</summary>
    public float stopAfter = 1;

    /// <summary>Seconds.</summary>
    public float after;
    public bool animate;
    public BattleAnimation[] animation = [new()];

    public void AutoActivateUserDamageDealers(bool activate) => throw new NotImplementedException();
}
