using System;
using System.Collections.Generic;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

/// <summary>
/// A dialogue that lists combatants of a group: to choose the user of a screen, the target of an item or ability, who
/// receives something, or just one of them.
/// </summary>
public class CombatantSelection : BaseIndexData, IChoice
{
    public string name = "";
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Members of the battle group; else of the whole group.</summary>
    public bool onlyBattle = true;

    /// <summary>Who is no valid target is left out; else it is inactive.</summary>
    public bool onlyAvailable;
    public bool showHiddenMembers;
    public bool rememberSelection;

    /// <summary>A single candidate is chosen without asking.</summary>
    public bool autoAcceptOne;
    public AddBackButton backButton = new();
    public ContentLayout backLayout = new() { infoType = ContentLayoutInfoType.None };
    public ChoiceMessage message = new();

    /// <summary>Overrules the default layout of combatants' buttons.</summary>
    public bool ownCombatantChoice;
    public CombatantChoiceLayout? combatantChoice;

    public CombatantSelection() { }

    public CombatantSelection(string name) => this.name = name;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        backButton.DataUpgrade(data, "addBack", "backFirst");
    }

    public void ShowMenu(MenuScreenItem item, BaseMenuPart origin) => throw new NotImplementedException();

    public void ShowUse(IShortcut shortcut, BaseMenuPart origin, bool useAction) => throw new NotImplementedException();

    public void ShowGive(IShortcut shortcut, BaseMenuPart origin, QuantityCall? giveCall) => throw new NotImplementedException();

    public void ShowSelect(Combatant user, CombatantChanged callback, bool canCancel) => throw new NotImplementedException();

    public void ShowSelect(List<Combatant> combatants, CombatantChanged callback, bool canCancel) =>
        ShowSelect(combatants, callback, null, canCancel);

    public void ShowSelect(
        List<Combatant> combatants, CombatantChanged callback, CombatantChanged? selectionChangedCallback, bool canCancel) =>
        throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public bool ShowOKButton(GUIBox origin) => false;

    public bool ShowCancelButton(GUIBox origin) => false;

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void SelectionChanged(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();
}

/// <summary>
/// What stands above a list of choices. "%n", "%d" and "%i" stand for the name, description and icon of what the choice
/// is about.
/// </summary>
public class ChoiceMessage : BaseData
{
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");

    public string GetMessage(out string title, string name, string desc, string iconTextCode)
    {
        title = useTitle ? Fill(this.title) : "";
        return Fill(message);

        string Fill(string[] text) => text.Spoken().Fill(("%n", name), ("%d", desc), ("%i", iconTextCode));
    }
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
