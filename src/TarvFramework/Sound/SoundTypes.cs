using Halden;

namespace TarvFramework;

/// <summary>An occasion for which each combatant can have a different sound, for example "Damage" or "Death".</summary>
public class SoundType : BaseNamedData
{
    public SoundType() { }

    public SoundType(string name) => this.name = name;
}

/// <summary>The sound that a combatant or a piece of equipment has for one <see cref="SoundType"/>, for example for "Damage".</summary>
public class Sound : BaseData
{
    [TarvEditorInfo(TarvDataType.SoundType)] public int typeID;
    public SoundClip? audioClip;
}

public class SoundTypesSettings(TarvProjectAsset project) : ListSettings<SoundType>(project,
    [new("Damage"), new("Evade"), new("Death"), new("Use 1"), new("Use 2"), new("Use 3"), new("Attack 1"), new("Attack 2"), new("Attack 3")])
{
    public override string FILENAME => "soundTypes";
    public override TarvDataType DataType => TarvDataType.SoundType;
}
