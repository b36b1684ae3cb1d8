using System;
using System.Numerics;

namespace TarvFramework;

public class ResearchItemQuestionChoice : BaseData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] message = [];
    public bool useChoice;
    public LanguageContentButton? yesButton;
    public LanguageContentButton? noButton;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: useChoice, yesButton, noButton
    }

    public void Show(ResearchItem researchItem, Notify callback, Combatant combatant) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox box) => throw new NotImplementedException();

    public void Canceled(GUIBox box) => throw new NotImplementedException();

    public void Closed(GUIBox box) => throw new NotImplementedException();

    public bool ShowOKButton(GUIBox box) => throw new NotImplementedException();

    public bool ShowCancelButton(GUIBox box) => throw new NotImplementedException();

    public bool IsOKButtonActive(GUIBox box) => throw new NotImplementedException();

    public bool IsCancelButtonActive(GUIBox box) => throw new NotImplementedException();

    public bool Tick(GUIBox box) => throw new NotImplementedException();

    public bool UnfocusedTick(GUIBox box) => throw new NotImplementedException();

    public bool NotControlableTick(GUIBox box) => throw new NotImplementedException();

    public void FocusLost(GUIBox origin) => throw new NotImplementedException();

    public void OutOfBoxClick(Vector3 vector) => throw new NotImplementedException();
}
