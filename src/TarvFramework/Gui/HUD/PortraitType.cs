namespace TarvFramework;

/// <summary>A type of portrait, for example for a certain mood.</summary>
public class PortraitType : BaseIndexData
{
    public string name = "";

    public PortraitType() { }

    public PortraitType(string name) => this.name = name;
}

public class PortraitTypesSettings(TarvProjectAsset project) : ListSettings<PortraitType>(project)
{
    public PortraitType[] data = [new("Normal"), new("Happy"), new("Sad"), new("Angry"), new("Baffled")];

    public override string FILENAME => "portraitTypes";
    public override TarvDataType DataType => TarvDataType.PortraitType;
    protected override ref PortraitType[] Entries => ref data;

    protected override PortraitType NewEntry() => new("New");

    protected override string NameOf(PortraitType entry) => entry.name;
}
