namespace TarvFramework;

/// <summary>A type of portrait, for example for a certain mood.</summary>
public class PortraitType : BaseNamedData
{
    public PortraitType() { }

    public PortraitType(string name) => this.name = name;
}

public class PortraitTypesSettings(TarvProjectAsset project) : ListSettings<PortraitType>(project,
    [new("Normal"), new("Happy"), new("Sad"), new("Angry"), new("Baffled")])
{
    public override string FILENAME => "portraitTypes";
    public override TarvDataType DataType => TarvDataType.PortraitType;
}
