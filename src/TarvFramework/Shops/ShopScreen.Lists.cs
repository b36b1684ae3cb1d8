using System.Collections.Generic;
using Halden;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

// The list of types, and the list of things that can be bought or sold.
public partial class ShopScreen
{
    /// <summary>
    /// The order in which the list shows item types, ability types and the other kinds of types. Not
    /// used if the layout sorts all types together.
    /// </summary>
    private static readonly TarvDataType[] typeKinds =
        [TarvDataType.ItemType, TarvDataType.AbilityType, TarvDataType.CombatantType, TarvDataType.AIType, TarvDataType.CraftingType];

    private readonly ShopButtons<SortIDDataType> types = new();
    private readonly ShopButtons<ShopWrapperShortcut> items = new();

    private List<ShopWrapperShortcut> Goods => mode == ShopMode.Buy ? itemList : GetSellable();

    /// <summary>The inventory that the lists show, and its <see cref="Inventory.ChangeCount"/> when they were last updated.</summary>
    private (Inventory Bag, int Changes) shownBag;

    private (Inventory Bag, int Changes) Bag => (User.Inventory, User.Inventory.ChangeCount);

    private void ShowLists()
    {
        shownBag = Bag;
        // Keeps the same entry selected even if its position changes. Otherwise the next key press would buy or sell something else.
        var (type, entry) = (types.Selected, items.Selected);
        if (boxes.IsOpen(ShopBox.Type))
            ShowTypes(type);
        if (boxes.IsOpen(ShopBox.List))
            ShowItems(entry);
    }

    #region Types

    /// <param name="selected">The type to select if it is still there; null to keep the selected position.</param>
    private void ShowTypes(SortIDDataType? selected = null)
    {
        var part = Layout.TypeBox!;
        types.Clear();
        foreach (var type in FindTypes(part))
            types.Add(type.content!, type);
        if (selected != null)
            types.Select(type => type.type == selected.type && type.id == selected.id);
        types.Complete(part.backButton, part.contentLayout, passesBack: part.autoSelectType && !boxes.IsOpen(ShopBox.Type));
        boxes.Show(ShopBox.Type, Layout.display == MenuBoxDisplay.Same ? Layout.listPart.guiBoxID : Layout.typeBoxID, this,
            "", part.GetTitle(Layout.BuySellBox?.GetName(mode) ?? ""), types.All, types.Selection, part.headerTexts);
    }

    /// <summary>Returns the types of all goods that can be bought or sold now, sorted and without duplicates.</summary>
    private List<SortIDDataType> FindTypes(ShopTypePart part)
    {
        List<SortIDDataType> found = [], ordered = [];
        foreach (var entry in Goods)
            if (!found.Exists(type => IsOfType(entry, type)) && part.contentLayout.GetChoiceContent(entry.GetTypeContent()) is { } button)
                found.Add(new(button, entry.TypeID, entry.TypeKind));
        foreach (var kind in typeKinds)
        {
            var own = found.FindAll(type => type.type == kind);
            if (!part.combinedSorting)
                part.typeSorter.Sort(own);
            ordered.AddRange(own);
        }
        if (part.combinedSorting)
            part.typeSorter.Sort(ordered);
        return ordered;
    }

    private static bool IsOfType(ShopWrapperShortcut entry, SortIDDataType type) => type.type == entry.TypeKind && type.id == entry.TypeID;

    private void SelectType(int index)
    {
        types.Selection = index;
        if (Layout.display == MenuBoxDisplay.Multi)
            ShowItems();
        ShowDescription(ShopBox.Type, types.Description, types.Text);
    }

    private void AcceptType(GUIBox origin)
    {
        if (types.Selected == null)
        {
            if (types.HasSelection)
                Cancel(origin);
            return;
        }
        switch (Layout.display)
        {
            case MenuBoxDisplay.Same:
                boxes.Turn(ShopBox.Type, ShopBox.List);
                ShowItems();
                break;
            case MenuBoxDisplay.One:
                // The list of goods opens when this box has closed.
                origin.InitOut();
                break;
            case MenuBoxDisplay.Multi:
                boxes[ShopBox.List]!.SetFocus();
                break;
            default:
                ShowItems();
                break;
        }
    }

    private void ReturnToTypes(GUIBox list)
    {
        switch (Layout.display)
        {
            case MenuBoxDisplay.Same:
                boxes.Turn(ShopBox.List, ShopBox.Type);
                types.Selection = 0;
                ShowTypes();
                (list.Content as DialogueContent)!.Header = Layout.TypeBox!.headerTexts.GetContent();
                SelectionChanged(types.Selection, list);
                break;
            case MenuBoxDisplay.One:
                // The list of types opens when this box has closed.
                list.InitOut();
                break;
            default:
                if (Layout.display == MenuBoxDisplay.Sequence)
                    list.InitOut();
                boxes[ShopBox.Type]!.SetFocus();
                break;
        }
    }

    #endregion

    #region Goods

    /// <param name="selected">The entry to select, if it is still there. With null, the selection
    /// stays at the same place in the list.</param>
    private void ShowItems(ShopWrapperShortcut? selected = null)
    {
        var part = Layout.listPart;
        var goods = Goods;
        // While the player buys, this list is the shop's own stock. Sorting it therefore also changes the
        // order in which the game remembers the stock.
        part.contentSorter.Sort(goods);
        items.Clear();
        foreach (var entry in goods)
            if (IsOfSelectedType(entry) && GetButton(part, entry) is { } button)
                items.Add(button, entry);
        if (selected != null)
            items.Select(entry => entry == selected || entry.IsEqual(selected));
        items.Complete(part.backButton, OwnOrDefault.Of(part.ownBackLayout, part.backLayout, part.contentLayout), part.autoSelectItem);
        // If a list of types is open beside this list, the player chooses a type before this list gets the focus.
        boxes.Show(ShopBox.List, part.guiBoxID, this, "", part.useTitle ? part.title.Spoken().Fill(("%n", Layout.TypeBox == null ? "" : types.Text)) : "",
            items.All, items.Selection, part.headerTexts, takesFocus: Layout is { TypeBox: null } or { display: not MenuBoxDisplay.Multi });
        SelectionChanged(items.Selection, boxes[ShopBox.List]!);
    }

    private bool IsOfSelectedType(ShopWrapperShortcut entry) => Layout.TypeBox == null || types.Selected is { } type && IsOfType(entry, type);

    private ChoiceContent? GetButton(ShopListPart part, ShopWrapperShortcut entry)
    {
        var people = part.useCombatantLayout ? OwnOrDefault.Of(part.ownCombatantChoice, part.combatantChoice, Tarv.TextDisplaySettings.combatantChoice) : null;
        var offered = people == null ? null : (entry.Shortcut as CombatantShortcut)?.Combatant;
        var layout = offered == null ? part.contentLayout : people!.contentLayout;
        if ((offered == null ? layout.GetChoiceContent(entry, User) : people!.GetChoiceContent(offered)) is not { } button)
            return null;
        button.Info = layout.GetInfoContent(entry, Culture.Text(GetPrice(entry, mode)), User);
        button.Active = mode == ShopMode.Sell || CanBuy(entry, User);
        if (part.showPortraits)
            button.portrait = entry.GetPortrait(part.portraitTypeID);
        if (!entry.IsCombatant)
            GetPointerUse(part).Apply(button, entry, this, User);
        return button;
    }

    private PointerUse GetPointerUse(ShopListPart part) => mode == ShopMode.Buy
        ? new(part.enableDrag, part.enableClick, part.clickCount, part.enableTooltip) : new(Drag: false, Click: false, 0, part.enableTooltip);

    private void SelectItem(int index)
    {
        items.Selection = index;
        ShowDescription(ShopBox.List, items.Description, items.Text);
        Tarv.GUI.PreviewShortcut = items.Selected is { } entry ? new(User, entry, boxOrigin: boxes[ShopBox.List]) : null;
        if (Layout.CombatantBox is { asDialogue: false })
            ShowBuyCombatantInfo();
    }

    private void AcceptItem(GUIBox origin)
    {
        if (items.Selected is not { } entry)
        {
            if (items.HasSelection)
                Cancel(origin);
        }
        else if (entry.IsCombatant && Layout.CombatantBox is { asDialogue: true })
            ShowBuyCombatantInfo();
        else
            Trade(entry);
    }

    #endregion
}
