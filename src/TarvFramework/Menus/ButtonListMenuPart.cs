using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework.Menu.Parts;

/// <summary>A menu part with a list of buttons, for example to open another screen or to save the game.</summary>
[TarvEditorHelp("Button List")]
public class ButtonListMenuPart : BoxMenuPart
{
    /// <summary>Whether the menu screen closes before a button takes effect.</summary>
    public bool close;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>How the buttons look, including the back button.</summary>
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts headerTexts = new();
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public AddBackButton backButton = new();
    public MenuScreenItem[] item = [];

    private readonly ButtonBox list;

    /// <summary>The button for which the player is choosing a combatant; null while nobody is being chosen.</summary>
    private MenuScreenItem? waiting;

    public ButtonListMenuPart() => list = new(this);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        backButton.DataUpgrade(data, "addBack", "backFirst");
    }

    protected override IEnumerable<MenuBox> Boxes => [list];

    protected internal override bool NeedsUser => false;

    public override void ChangeCombatant(Combatant? old) { }

    public override void CombatantChoiceClosed(bool canceled)
    {
        var chosen = waiting;
        waiting = null;
        if (canceled || chosen == null)
            TakeFocus();
        else
            Perform(chosen);
    }

    private void Perform(MenuScreenItem chosen)
    {
        if (close || chosen.ClosesCaller)
            Owner.Close(chosen);
        else
            chosen.Selected(Owner);
    }

    private sealed class ButtonBox(ButtonListMenuPart part) : ListMenuBox<MenuScreenItem>(part)
    {
        /// <summary>The time between two checks of the buttons' requirements, in seconds.</summary>
        private const int CheckInterval = 10;

        /// <summary>Whether each button met its requirements when the list was made.</summary>
        private bool[] isAvailable = [];
        private double nextCheck;

        protected override ListLook Look =>
            new(part.guiBoxID, part.useTitle ? part.title : null, part.headerTexts.GetContent(), part.backButton, part.contentLayout);

        private bool[] CheckItems()
        {
            nextCheck = Clock.ExactRealNow + CheckInterval;
            return Array.ConvertAll(part.item, static item => item.CheckRequirements());
        }

        protected override void Gather(List<MenuScreenItem> found)
        {
            isAvailable = CheckItems();
            found.AddRange(part.item.Where((item, i) => isAvailable[i] || !item.reqHide));
        }

        protected override ChoiceContent? GetButton(MenuScreenItem entry)
        {
            var button = part.contentLayout.GetChoiceContent(entry.button);
            button?.Active = isAvailable[Array.IndexOf(part.item, entry)];
            return button;
        }

        /// <summary>Shows the selected button's description in the screen's description parts, or empties them for the back button.</summary>
        public override bool ShowDescription()
        {
            if (Selected != null)
                return base.ShowDescription();
            Screen.ShowDescription("", "", null);
            return HasSelection;
        }

        public override bool Tick()
        {
            if (Clock.ExactRealNow > nextCheck && !CheckItems().SequenceEqual(isAvailable))
                part.Refresh();
            return false;
        }

        protected override void Choose(MenuScreenItem entry)
        {
            if (!entry.selectCom)
            {
                part.Perform(entry);
                return;
            }
            part.waiting = entry;
            entry.CallCombatantSelection(part);
        }
    }
}
