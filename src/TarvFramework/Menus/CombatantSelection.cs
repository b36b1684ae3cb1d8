using System;
using System.Collections.Generic;
using System.Linq;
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

    #region A plain choice

    private readonly List<Combatant?> targets = [];
    private CombatantChanged? callback, selectionChangedCallback;
    private bool canCancel = true;
    private GUIBox? box;
    private int selection;

    /// <summary>−1 for nobody.</summary>
    private int current = -1;

    /// <summary>Among the members of the combatant's group.</summary>
    public void ShowSelect(Combatant user, CombatantChanged callback, bool canCancel) =>
        ShowSelect(onlyBattle ? user.Group.GetBattle() : user.Group.GetGroup(), callback, canCancel);

    public void ShowSelect(List<Combatant> combatants, CombatantChanged callback, bool canCancel) =>
        ShowSelect(combatants, callback, null, canCancel);

    public void ShowSelect(
        List<Combatant> combatants, CombatantChanged callback, CombatantChanged? selectionChangedCallback, bool canCancel)
    {
        (this.callback, this.selectionChangedCallback, this.canCancel, current) = (callback, selectionChangedCallback, canCancel, -1);
        targets.Clear();
        targets.AddRange(combatants);
        Show();
    }

    public void Show()
    {
        if (!rememberSelection)
            selection = 0;
        targets.RemoveAll(target => target == null || !showHiddenMembers && target.Group.IsHiddenMember(target));
        var layout = OwnOrDefault.Of(ownCombatantChoice, combatantChoice, Tarv.TextDisplaySettings.combatantChoice);
        var choices = targets.ConvertAll(target => (ChoiceContent?)layout.GetChoiceContent(target!));
        if (targets.Count == 0 || autoAcceptOne && targets.Count == 1)
        {
            current = targets.Count - 1;
            Finish();
            return;
        }
        if (canCancel)
            backButton.AddButton(backLayout, choices, targets);
        box = Tarv.GUIBoxes.Create(guiBoxID);
        box.Content = new DialogueContent(message.GetMessage(out var title, "", "", ""), title, [.. choices.OfType<ChoiceContent>()], this, selection);
        box.InitIn();
        Tarv.GUI.FocusBlocked = true;
        SelectionChanged(selection, box);
    }

    /// <summary>Who is told may ask again at once.</summary>
    private void Finish()
    {
        var (chosen, told) = (current >= 0 ? targets[current] : null, callback);
        (callback, selectionChangedCallback, box) = (null, null, null);
        told?.Invoke(chosen!);
    }

    #endregion

    public bool ShowOKButton(GUIBox origin) => false;

    public bool ShowCancelButton(GUIBox origin) => false;

    public void Closed(GUIBox origin)
    {
        Tarv.GUI.FocusBlocked = false;
        Finish();
    }

    /// <summary>The back button stands for nobody.</summary>
    public void ChoiceSelected(int index, GUIBox origin)
    {
        selection = index;
        Close(index >= 0 && index < targets.Count && targets[index] != null ? index : -1);
    }

    public void SelectionChanged(int index, GUIBox origin)
    {
        selection = index;
        selectionChangedCallback?.Invoke(index >= 0 && index < targets.Count ? targets[index]! : null!);
    }

    public void Canceled(GUIBox origin)
    {
        if (!canCancel)
            return;
        origin.Audio.PlayCancel();
        Close(-1);
    }

    private void Close(int chosen)
    {
        current = chosen;
        if (GUIBox.IsActive(box))
            box!.InitOut();
    }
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
