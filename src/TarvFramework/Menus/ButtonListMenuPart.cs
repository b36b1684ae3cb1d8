using System;

namespace TarvFramework.Menu.Parts;

/// <summary>Buttons that call other screens and dialogues.</summary>
public class ButtonListMenuPart : BoxMenuPart
{
    /// <summary>The screen closes before the button does its work.</summary>
    public bool close;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts headerTexts = new();
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public AddBackButton backButton = new();
    public MenuScreenItem[] item = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        backButton.DataUpgrade(data, "addBack", "backFirst");
    }

    public override void ResetSelection() => throw new NotImplementedException();

    public override bool ShowFirstDescription() => throw new NotImplementedException();

    public override void ChangeCombatant(Combatant? old) { }

    public override void CombatantChoiceClosed(bool canceled) => throw new NotImplementedException();
}
