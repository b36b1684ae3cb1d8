using System;
using System.Collections.Generic;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

public class ChoiceMessage : BaseData
{
    public bool useTitle;
    public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");

    public string GetMessage(out string title, string name, string desc, string iconTextCode) => throw new NotImplementedException();
}

public class CombatantSelection : BaseIndexData, IChoice, IChoiceSimple
{
    public string name = "";
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool onlyBattle = true;
    public bool onlyAvailable;
    public bool showHiddenMembers;
    public bool rememberSelection;
    public bool autoAcceptOne;
    public AddBackButton? backButton;
    public ContentLayout backLayout = new() { infoType = ContentLayoutInfoType.None };
    public ChoiceMessage? message;
    public bool ownCombatantChoice;
    public CombatantChoiceLayout? combatantChoice;

    public CombatantSelection() { }

    public CombatantSelection(string name) => this.name = name;

    public void ShowMenu(MenuScreenItem item, BaseMenuPart origin) => throw new NotImplementedException();

    public void ShowUse(IShortcut shortcut, BaseMenuPart origin, bool useAction) => throw new NotImplementedException();

    public void ShowGive(IShortcut shortcut, BaseMenuPart origin, QuantityCall giveCall) => throw new NotImplementedException();

    public void ShowSelect(Combatant user, CombatantChanged callback, bool canCancel) => throw new NotImplementedException();

    public void ShowSelect(List<Combatant> combatants, CombatantChanged callback, CombatantChanged selectionChangedCallback, bool canCancel) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public bool ShowOKButton(GUIBox origin) => throw new NotImplementedException();

    public bool ShowCancelButton(GUIBox origin) => throw new NotImplementedException();

    public bool IsOKButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool IsCancelButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool Tick(GUIBox origin) => throw new NotImplementedException();

    public bool UnfocusedTick(GUIBox origin) => throw new NotImplementedException();

    public bool NotControlableTick(GUIBox origin) => throw new NotImplementedException();

    public void FocusGained(GUIBox origin) => throw new NotImplementedException();

    public void FocusLost(GUIBox origin) => throw new NotImplementedException();

    public void OutOfBoxClick(GUIBox origin) => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void SelectionChanged(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();
}

public class CombatantSelectionsSettings(TarvProjectAsset project) : ListSettings<CombatantSelection>(project)
{
    public CombatantSelection[] data = [new("Default")];

    public override string FILENAME => "combatantSelections";
    public override TarvDataType DataType => TarvDataType.CombatantSelection;
    protected override ref CombatantSelection[] Entries => ref data;

    protected override CombatantSelection NewEntry() => new("New");

    protected override string NameOf(CombatantSelection entry) => entry.name;
}
