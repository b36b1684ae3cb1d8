using System;

namespace TarvFramework;

/// <summary>Asks for a number of things, with buttons to raise and lower it.</summary>
public class QuantityContent : GUIBoxContent
{
    public QuantityContent(string topText, string quantityText, string bottomText, string name, IChoice controller) => throw new NotImplementedException();

    public void SetContent(string topText, string quantityText, string bottomText, string name) => throw new NotImplementedException();

    public override void Tick() => throw new NotImplementedException();

    public override void Closed() => throw new NotImplementedException();

    public override void Init(GUIBox box) => throw new NotImplementedException();

    public override void ShowBefore() => throw new NotImplementedException();

    public override void ShowAfter() => throw new NotImplementedException();

    public override void ShowWindow() => throw new NotImplementedException();

    public override void CreateNewUI() => throw new NotImplementedException();

    public override void OkPressed(bool fireOnClick) => throw new NotImplementedException();

    public override void CancelPressed(bool fireOnClick) => throw new NotImplementedException();
}

/// <summary>The dialogues that ask for a number.</summary>
public class QuantitySelectionsSettings(TarvProjectAsset project) : ListSettings<QuantitySelection>(project)
{
    public QuantitySelection[] data = [new("Default")];

    public override string FILENAME => "quantitySelections";
    public override TarvDataType DataType => TarvDataType.QuantitySelection;
    protected override ref QuantitySelection[] Entries => ref data;

    protected override QuantitySelection NewEntry() => new("New");

    protected override string NameOf(QuantitySelection entry) => entry.name;
}
