using System;
using Halden;

namespace TarvFramework;

public class Difficulty : BaseLanguageData, IContentSimple
{
    public float timeFactor = 1;
    public float movementFactor = 1;
    public float battleFactor = 1;
    public float animationFactor = 1;
    public DifficultyFaction[] faction = [];

    public Difficulty() { }

    public Difficulty(string name) : base(name) { }

    public float GetTimeFactor() => throw new NotImplementedException();

    public float GetMovementFactor() => throw new NotImplementedException();

    public float GetBattleFactor() => throw new NotImplementedException();

    public float GetAnimationFactor() => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();
}

public class DifficultyFaction : BaseData
{
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;
    public float[] statusMultiplier = []; // TODO starts as: one 1.0 per status value definition
    public float[] atkAttrMultiplier = []; // TODO starts as: one 1.0 per attack attribute
    public float[] defAttrMultiplier = []; // TODO starts as: one 1.0 per defence attribute
}

public class DifficultiesSettings(TarvProjectAsset project) : LanguageListSettings<Difficulty>(project)
{
    public Difficulty[] data = [new("Default")];

    public override string FILENAME => "difficulties";
    public override TarvDataType DataType => TarvDataType.Difficulty;
    protected override ref Difficulty[] Entries => ref data;

    protected override Difficulty NewEntry() => new("New");
}
