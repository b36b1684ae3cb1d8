using System;
using Halden;

namespace TarvFramework;

public class PlayAudioSettings : BaseData
{
    public bool oneShot;
    public bool advSet;
    public float volume = 1;
    public float minD;
    public float maxD = 100;
    public int rolloff = 1;
    public float pitch = 1;
    public bool loop;
    public bool ignoreLV;
    public bool setPan;
    public float panLevel;
    public float pan;
}

public class PlayAudioCombatant : BaseData
{
    public bool useSoundType;
    [TarvEditorInfo(TarvDataType.SoundType)] public int soundTypeID;
    public SoundClip? audioClip;
    public float volume = 1;

    public void Play(Combatant combatant) => throw new NotImplementedException();
}

public class SoundTypesSettings(TarvProjectAsset project) : ListSettings<SoundType>(project)
{
    public SoundType[] data = [new("Damage")];

    public override string FILENAME => "soundTypes";
    public override TarvDataType DataType => TarvDataType.SoundType;
    protected override ref SoundType[] Entries => ref data;

    protected override SoundType NewEntry() => new("New");

    protected override string NameOf(SoundType entry) => entry.name;
}
