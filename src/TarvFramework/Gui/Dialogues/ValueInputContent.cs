using System;
using System.Collections.Generic;

namespace TarvFramework;

/// <summary>A controller that hears of each change of a field.</summary>
public interface IValueInputChoice
{
    void ValueInputChanged(int index, GUIBox origin);
}

/// <summary>Shows a message and fields in which the player enters values. Who made the fields reads them.</summary>
public class ValueInputContent : GUIBoxContent
{
    public ValueInputContent(string text, string name, List<BaseValueInput?>? input, IChoice? controller, IPortrait? speakerPortrait = null) => throw new NotImplementedException();

    public override int Selection { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void SetPortraitPosition(PortraitPosition? position) => throw new NotImplementedException();

    /// <summary>Lays the content out anew at the next tick.</summary>
    public void Recalculate() => throw new NotImplementedException();

    public override void Tick() => throw new NotImplementedException();

    public override void Closed() => throw new NotImplementedException();

    public override void Init(GUIBox box) => throw new NotImplementedException();

    public override void ShowBefore() => throw new NotImplementedException();

    public override void ShowAfter() => throw new NotImplementedException();

    public override void ShowWindow() => throw new NotImplementedException();

    public override void CreateNewUI() => throw new NotImplementedException();

    public override void OkPressed(bool fireOnClick) => throw new NotImplementedException();

    public override void CancelPressed(bool fireOnClick) => throw new NotImplementedException();

    public override void ShowSelectionIcon() => throw new NotImplementedException();

    public override void FocusGained() => throw new NotImplementedException();
}
