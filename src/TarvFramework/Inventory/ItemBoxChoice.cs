using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

/// <summary>A dialogue in which the player takes things out of an item box, such as a chest, or puts things in.</summary>
public class ItemBoxChoice : CollectingDialogue, IChoiceDrop, IDragOrigin
{
    /// <summary>Whether the player can drag entries onto a combatant or into another list.</summary>
    public bool enableDrag;
    [OldName("enableDoubleClick")] public bool enableClick;

    /// <summary>
    /// The number of clicks with which the player picks up an entry, to give it to a combatant. Used
    /// only if <see cref="enableClick"/> is true.
    /// </summary>
    public int clickCount = 2;

    /// <summary>Whether entries have tooltips that explain them.</summary>
    public bool enableTooltip;

    /// <summary>Whether the player can drag things onto the list to put them into the box.</summary>
    public bool receiveDrops;

    /// <summary>
    /// How much of a dragged stack goes into the box: one piece, the whole stack, or as much as the
    /// player chooses. Null to use the menu settings.
    /// </summary>
    public QuantityCall? dropQuantity;

    /// <summary>How many pieces of a chosen entry are taken out of the box: one, all, or as many as the player chooses.</summary>
    public QuantityCall takeQuantity = new();

    /// <summary>Whether the box merges and splits its stacks by the same rules as an inventory.</summary>
    [OldName("autoStack")] public bool useInventoryAddType;
    public bool allowCancel = true;

    /// <summary>Whether the dialogue closes when the last thing is taken out. If so, it doesn't open for an empty box either.</summary>
    public bool autoClose;

    /// <summary>Whether each thing in the box has its own button. Otherwise the text has to list them, with the code "%items".</summary>
    public bool useItemButtons = true;

    /// <summary>
    /// Whether the player chooses between taking everything and closing the box. If the dialogue offers no choices at all, its OK button
    /// takes everything. Used only if <see cref="useItemButtons"/> is false.
    /// </summary>
    public bool useChoice;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public ContentLayout contentLayout = new();

    /// <summary>
    /// The text of the dialogue, in each language. "%items" lists what is in the box; "%n", "%d" and
    /// "%i" are the box's name, description and icon.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");

    /// <summary>The text of the dialogue if the box is empty, in each language.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] messageEmpty = PerLanguage.Text("");

    /// <summary>
    /// Whether each thing has its own line in the list that replaces "%items". Otherwise <see cref="separator"/> is put between the things.
    /// </summary>
    public bool lineSeparation = true;
    public string separator = ", ";

    /// <summary>
    /// How "%items" lists each thing, in each language. "%n", "%d" and "%i" are the thing's name, description and icon. "%tn",
    /// "%td" and "%ti" are those of its type. "%" is the quantity.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] itemText = PerLanguage.Text("%n (%)");

    /// <summary>
    /// Whether things that the player can't take are listed with <see cref="notCollectableText"/>, instead of <see cref="itemText"/>.
    /// </summary>
    public bool useNotCollectable;
    [TarvEditorArray(TarvDataType.Language)] public string[] notCollectableText = [];

    /// <summary>Whether there is a button that takes everything for which the inventory has room.</summary>
    public bool showTakeAll;
    public bool takeAllFirst;
    public LanguageInfoButton? takeAllButton;
    public bool showExit;
    public bool exitFirst;
    public LanguageInfoButton? exitButton;

    /// <summary>Whether another GUI box describes the selected thing.</summary>
    public bool showDescription;
    public DescriptionMenuPart? description;

    /// <summary>The number in <see cref="actions"/> for the button that closes the dialogue.</summary>
    private const int Exit = -1;

    /// <summary>The number in <see cref="actions"/> for the button that takes everything.</summary>
    private const int TakeAll = -2;

    /// <summary>Whether the dialogue has only two buttons: one takes everything, the other closes the box.</summary>
    internal bool Asks => useChoice && !useItemButtons;

    private GUIBox? box;
    private ItemCollector? collector;

    /// <summary>
    /// The definition of the scene object that serves as the item box; null if there is none. The dialogue's
    /// texts can show its name, description and icon.
    /// </summary>
    private IContent? scenery;

    /// <summary>The action of each button: the index of the entry to take, <see cref="Exit"/> or <see cref="TakeAll"/>.</summary>
    private int[] actions = [];
    private ChoiceContent[] buttons = [];
    private int selection;
    private (int, int, Inventory?, int) shown;

    private static Combatant Leader => Tarv.Game.ActiveGroup.Leader!;

    /// <summary>Whether the dialogue is open and shows the content of a box.</summary>
    internal bool IsBusy => collector.IsAlive();

    public void Show(ItemCollector collector)
    {
        if (!collector.IsAlive())
            return;
        (this.collector, selection, actions) = (collector, 0, []);
        scenery = collector.WorldObject.Get<SceneObjectComponent>().Alive()?.GetSceneObject();
        Show();
    }

    /// <summary>
    /// Updates the dialogue when the content of the box, or the space in the leader's inventory, has changed. Closes it if nobody is left
    /// in the player's group.
    /// </summary>
    public bool Tick(GUIBox origin)
    {
        if (origin != box || !collector.IsAlive())
            return false;
        if (Tarv.Game.ActiveGroup.Leader == null)
            Close();
        else if (shown != Held)
            Show();
        return false;
    }

    /// <summary>The state of the box and of the leader's inventory. If any of these values changes, the dialogue is filled again.</summary>
    private (int Stacks, int Things, Inventory Bag, int Changes) Held
    {
        get
        {
            var things = 0;
            foreach (var entry in collector!.ItemList)
                things += entry.Quantity;
            return (collector.ItemList.Count, things, Leader.Inventory, Leader.Inventory.ChangeCount);
        }
    }

    public void Show()
    {
        if (!collector.IsAlive())
            return;
        shown = Held;
        var selected = actions.ElementAtOrDefault(selection);
        MakeButtons(collector.ItemList);
        // Keep "Exit" or "Take all" selected: their position changes with the number of things in the box.
        if (selected < 0)
            selection = Array.IndexOf(actions, selected);
        selection = Math.Clamp(selection, Math.Min(0, buttons.Length - 1), buttons.Length - 1);
        box = DialogueContent.Show(box, guiBoxID, GetMessage(collector.ItemList), useTitle ? FillScenery(title.Spoken()) : "", buttons, this, selection);
        if (showDescription && buttons.Length == 0)
            description?.Show("", "", null);
        SelectionChanged(selection, box);
    }

    #region Texts and buttons

    private string GetMessage(List<IShortcut> items) =>
        FillScenery((items.Count > 0 ? message : messageEmpty).Spoken().Replace("%items", string.Join(lineSeparation ? "\n" : separator, items.Select(GetText))));

    private string FillScenery(string text) => text.FillContent(scenery).FillContent(scenery?.GetTypeContent(), "t");

    private string GetText(IShortcut entry) => (useNotCollectable && !CanTake(entry) ? notCollectableText : itemText).Spoken()
        .FillContent(entry).FillContent(entry.GetTypeContent(), "t").Fill(("%", Culture.Text(entry.Quantity)));

    private static bool CanTake(IShortcut entry) => Leader.Inventory.GetAllowedCount(entry) != 0;

    private void MakeButtons(List<IShortcut> items)
    {
        List<(int Action, ChoiceContent Button)> made = [];
        for (var i = 0; useItemButtons && i < items.Count; i++)
            if (ShortcutHelper.IsInventoryShortcut(items[i]) && MakeButton(items[i]) is { } button)
                made.Add((i, button));
        if ((showTakeAll || Asks) && items.Count > 0)
            Add(TakeAll, takeAllButton, takeAllFirst);
        if (showExit || Asks)
            Add(Exit, exitButton, exitFirst);
        (actions, buttons) = ([.. made.Select(static entry => entry.Action)], [.. made.Select(static entry => entry.Button)]);

        void Add(int action, LanguageInfoButton? text, bool first)
        {
            if (contentLayout.GetChoiceContent(text ?? new()) is { } button)
                made.Insert(first ? 0 : made.Count, (action, button));
        }
    }

    private ChoiceContent? MakeButton(IShortcut entry)
    {
        var button = contentLayout.GetChoiceContent(entry, Leader);
        if (button == null)
            return null;
        button.isDragable = enableDrag;
        button.isTooltip = enableTooltip;
        button.clickCount = enableClick ? clickCount : 0;
        button.Active = CanTake(entry);
        if (enableDrag || enableClick || enableTooltip)
            button.data = entry.GetDrag(this, null);
        return button;
    }

    private IShortcut? GetEntry(int index) =>
        DefinitionList.Has(actions, index) && actions[index] >= 0 && collector.IsAlive() && actions[index] < collector.ItemList.Count
            ? collector.ItemList[actions[index]] : null;

    #endregion

    public bool ShowCancelButton(GUIBox origin) => !useItemButtons && allowCancel;

    public void FocusGained(GUIBox origin)
    {
        if (origin == box && GetEntry(selection) is { } entry)
            Preview(entry);
    }

    public void FocusLost(GUIBox origin)
    {
        if (origin == box)
            Preview(null);
    }

    private void Preview(IShortcut? entry) => Tarv.GUI.PreviewShortcut = entry == null ? null : new(Leader, entry, enableTooltip, box);

    public void SelectionChanged(int index, GUIBox origin)
    {
        if (origin != box || !DefinitionList.Has(buttons, index))
            return;
        selection = index;
        var entry = GetEntry(index);
        Preview(entry);
        if (showDescription)
            description?.Show(buttons[index].description, buttons[index].Content.Text, entry);
    }

    public void ChoiceSelected(int index, GUIBox origin)
    {
        if (origin != box || !collector.IsAlive())
            return;
        // Without buttons to choose from, the player can only press the GUI box's OK button. In a dialogue with a button for each thing,
        // this means that nothing is left, so OK closes the dialogue. In all other dialogues, OK takes everything.
        var action = DefinitionList.Has(actions, index) ? actions[index] : useItemButtons ? Exit : TakeAll;
        if (action == Exit)
            Close();
        else if (action == TakeAll)
        {
            collector.TakeAll();
            ShowRest();
        }
        // An event may have emptied the box since the buttons were made.
        else if (GetEntry(index) is { } entry)
            Take(entry, Leader.Inventory);
    }

    private void ShowRest()
    {
        if (autoClose && !collector.Alive()?.HasItems() == true)
            Close();
        else
            Show();
    }

    public bool CanCancel(GUIBox origin) => origin == box && allowCancel;

    public void Canceled(GUIBox origin)
    {
        origin.Audio.PlayCancel();
        Close();
    }

    /// <summary>Closes the dialogue if it shows the content of this item box, which is no longer available.</summary>
    internal void Leave(ItemCollector gone)
    {
        if (gone != collector)
            return;
        collector = null;
        Close();
    }

    public void Close()
    {
        if (!GUIBox.IsActive(box))
            return;
        box!.InitOut();
        if (showDescription)
            description?.Close();
    }

    public void Closed(GUIBox origin)
    {
        if (origin != box)
            return;
        var told = collector;
        // Reset before notifying the collector, because its event may open the next box immediately.
        (box, collector) = (null, null);
        Preview(null);
        told.Alive()?.CollectionFinished(ok: true);
    }

    #region Taking out and putting in

    private void Take(IShortcut entry, Inventory receiver) => takeQuantity.Call(Offer(
        entry, receiver.GetAllowedQuantity(entry, -1), receiver,
        // The dialogue may have closed while the player was choosing the quantity. Then nothing is taken.
        (taken, showNotification, showConsole, markNewContent) =>
        {
            if (!collector.IsAlive() || !collector.ItemList.Contains(entry) || !receiver.AddCopy(taken, showNotification, showConsole, markNewContent))
                return false;
            collector.TellFaction(entry, Leader);
            return true;
        },
        (_, quantity, _, _) => RemoveQuantity(entry, quantity)));

    private static QuantityData Offer(IShortcut shortcut, int most, Inventory shown, AddQuantity add, RemoveQuantity remove) => new(
        Leader, inPause: false, callback: null, shortcut, most, shown.GetCount(shortcut), currencyID: 0, shown.GetMoney(0), shortcut.BuyPrice,
        QuantitySelectionMode.Give, add, remove);

    private void RemoveQuantity(IShortcut entry, int quantity)
    {
        if (!collector.IsAlive())
            return;
        if (entry.Quantity <= quantity)
            collector.ItemList.Remove(entry);
        else if (collector.ItemList.Contains(entry))
            entry.Quantity -= quantity;
        ShowRest();
    }

    private bool AddQuantity(IShortcut shortcut)
    {
        if (!collector.IsAlive())
            return false;
        collector.AddItem(shortcut);
        Show();
        return true;
    }

    public void Dropped(DragInfo drag) { }

    public bool DroppedOnCombatant(Combatant c, DragInfo drag)
    {
        if (ShortcutHelper.IsInventoryShortcut(drag.Shortcut))
            Take(drag.Shortcut, c.Inventory);
        return false;
    }

    public bool DroppedToWorld(Vector3 position, DragInfo drag) => false;

    public void ChoiceDropped(int index, GUIBox origin, DragInfo drag)
    {
        if (!receiveDrops || !collector.IsAlive() || drag.User is not { } owner || !ShortcutHelper.IsInventoryShortcut(drag.Shortcut))
            return;
        var (dropped, most) = (drag.Shortcut, drag.Shortcut.Quantity);
        var limit = (dropped as InventoryStack)?.Definition?.GetQuantityLimit() ?? -1;
        if (limit > 0)
            most = Math.Min(most, limit - ShortcutHelper.GetCount(collector.ItemList, dropped));
        if (most <= 0)
            return;
        // A worn piece isn't in the inventory, so it has to be moved directly. Otherwise the inventory would lose an equal piece instead.
        var worn = dropped is EquipShortcut piece && piece.IsWornBy(owner) ? piece : null;
        var add = owner.Inventory.UpToHeld((given, _, _, _) => AddQuantity(given));
        (dropQuantity ?? new()).Call(Offer(dropped, most, Leader.Inventory,
            (added, showNotification, showConsole, markNewContent) =>
            {
                added.Quantity = Math.Min(added.Quantity, most);
                return worn == null ? add(added, showNotification, showConsole, markNewContent) : collector.IsAlive() && owner.Equipment.TakeAway(worn) && AddQuantity(worn);
            },
            (removed, quantity, showNotification, showConsole) =>
            {
                if (worn == null)
                    owner.Inventory.Remove(dropped, quantity, showNotification, showConsole);
            }));
    }

    #endregion
}
