using System;

namespace TarvFramework;

public class QuantityContent : GUIBoxContent
{
    public void SetContent(string topText, QuantityText quantityText, string bottomText, string name) => throw new NotImplementedException();

    public override void Tick() => throw new NotImplementedException();

    public override void OkPressed(bool fireOnClick) => throw new NotImplementedException();

    public override void CancelPressed(bool fireOnClick) => throw new NotImplementedException();

    public override void Closed() => throw new NotImplementedException();

    public override void Init(GUIBox box) => throw new NotImplementedException();

    public override void ShowWindow() => throw new NotImplementedException();

    public void VerticalClicked(int index) => throw new NotImplementedException();

    public void HorizontalClicked(int index) => throw new NotImplementedException();
}

public class QuantitySelectionsSettings(TarvProjectAsset project) : ListSettings<QuantitySelection>(project)
{
    public QuantitySelection[] data = [new("Default")];

    public override string FILENAME => "quantitySelections";
    public override TarvDataType DataType => TarvDataType.QuantitySelection;
    protected override ref QuantitySelection[] Entries => ref data;

    protected override QuantitySelection NewEntry() => new("New");

    protected override string NameOf(QuantitySelection entry) => entry.name;
}
