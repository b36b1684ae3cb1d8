using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

// The list of types, and the list of things that are bought or sold.
public partial class ShopScreen
{
    /// <summary>In this order the kinds follow each other.</summary>
    private static readonly TarvDataType[] typeKinds =
        [TarvDataType.ItemType, TarvDataType.AbilityType, TarvDataType.CombatantType, TarvDataType.AIType, TarvDataType.CraftingType];

    // Beside each button its type, and what kind of type that is; −1 and None for the back button.
    private readonly List<ChoiceContent?> typeChoice = [];
    private readonly List<int> typeAction = [];
    private readonly List<TarvDataType> typeType = [];
    private int currentType;

    // Beside each button what it stands for; none for the back button.
    private readonly List<ChoiceContent?> itemChoice = [];
    private readonly List<ShopWrapperShortcut?> items = [];
    private int currentItem;

    private ShopWrapperShortcut? SelectedItem => items.ElementAtOrDefault(currentItem);

    private List<ShopWrapperShortcut> Goods => mode == ShopMode.Buy ? itemList : GetSellable();

    private void ShowLists()
    {
        if (boxes.IsOpen(ShopBox.Type))
            ShowTypes();
        if (boxes.IsOpen(ShopBox.List))
            ShowItems();
    }

    /// <summary>Moves the cursor off the back button.</summary>
    private static int PassBackButton(AddBackButton back, int selected, int count) =>
        count < 2 ? selected : back.First && selected == 0 ? 1 : back.Last && selected == count - 1 ? 0 : selected;

    #region Types

    private void ShowTypes()
    {
        var part = Layout.TypeBox!;
        CreateTypeChoices(part);
        currentType = Math.Clamp(currentType, 0, Math.Max(0, typeChoice.Count - 1));
        if (part.autoSelectType && !boxes.IsOpen(ShopBox.Type))
            currentType = PassBackButton(part.backButton, currentType, typeChoice.Count);
        boxes.Show(ShopBox.Type, Layout.display == MenuBoxDisplay.Same ? Layout.listPart.guiBoxID : Layout.typeBoxID, this,
            "", part.GetTitle(Layout.BuySellBox?.GetName(mode) ?? ""), [.. typeChoice!], currentType, part.headerTexts);
    }

    private void CreateTypeChoices(ShopTypePart part)
    {
        List<SortIDDataType> found = [], ordered = [];
        foreach (var entry in Goods)
            if (!found.Exists(type => type.id == entry.TypeID && type.type == entry.TypeKind)
                && part.contentLayout.GetChoiceContent(entry.GetTypeContent()) is { } button)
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
        typeChoice.Clear();
        typeAction.Clear();
        typeType.Clear();
        foreach (var type in ordered)
        {
            typeChoice.Add(type.content);
            typeAction.Add(type.id);
            typeType.Add(type.type);
        }
        part.backButton.AddButton(part.contentLayout, typeChoice, typeAction, typeType);
    }

    private void SelectType(int index)
    {
        currentType = index;
        if (Layout.display == MenuBoxDisplay.Multi)
            ShowItems();
        var selected = typeChoice.ElementAtOrDefault(index);
        ShowDescription(ShopBox.Type, selected?.description ?? "", selected?.Content.Text ?? "");
    }

    private void AcceptType(int index, GUIBox origin)
    {
        if (index < 0 || index >= typeChoice.Count)
            return;
        if (typeType[index] == TarvDataType.None)
        {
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
                currentType = 0;
                ShowTypes();
                (list.Content as DialogueContent)!.Header = Layout.TypeBox!.headerTexts.GetContent();
                SelectionChanged(currentType, list);
                break;
            case MenuBoxDisplay.One:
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

    #region Things

    private void ShowItems()
    {
        var part = Layout.listPart;
        CreateItemChoices(part);
        currentItem = Math.Clamp(currentItem, 0, Math.Max(0, itemChoice.Count - 1));
        if (part.autoSelectItem)
            currentItem = PassBackButton(part.backButton, currentItem, itemChoice.Count);
        var type = Layout.TypeBox == null ? null : typeChoice.ElementAtOrDefault(currentType);
        // Beside a list of types this one only follows its cursor, until a type is accepted.
        boxes.Show(ShopBox.List, part.guiBoxID, this, "", part.useTitle ? part.title.Spoken().Fill(("%n", type?.Content.Text ?? "")) : "",
            [.. itemChoice!], currentItem, part.headerTexts, takesFocus: Layout is { TypeBox: null } or { display: not MenuBoxDisplay.Multi });
        SelectionChanged(currentItem, boxes[ShopBox.List]!);
    }

    /// <summary>The stock itself is put into the order in which it is shown.</summary>
    private void CreateItemChoices(ShopListPart part)
    {
        var goods = Goods;
        part.contentSorter.Sort(goods);
        itemChoice.Clear();
        items.Clear();
        foreach (var entry in goods)
            if (IsOfSelectedType(entry) && GetButton(part, entry) is { } button)
            {
                itemChoice.Add(button);
                items.Add(entry);
            }
        part.backButton.AddButton(OwnOrDefault.Of(part.ownBackLayout, part.backLayout, part.contentLayout), itemChoice, items);
    }

    private bool IsOfSelectedType(ShopWrapperShortcut entry) => Layout.TypeBox == null
        || currentType < typeChoice.Count && typeType[currentType] == entry.TypeKind && typeAction[currentType] == entry.TypeID;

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
            LetTouch(part, button, entry);
        return button;
    }

    private void LetTouch(ShopListPart part, ChoiceContent button, ShopWrapperShortcut entry)
    {
        button.isTooltip = part.enableTooltip;
        if (mode == ShopMode.Buy)
            (button.isDragable, button.clickCount) = (part.enableDrag, part.enableClick ? part.clickCount : 0);
        if (button.isTooltip || button.isDragable || button.clickCount > 0)
            button.data = entry.GetDrag(this, User);
    }

    private void SelectItem(int index)
    {
        currentItem = index;
        var selected = itemChoice.ElementAtOrDefault(index);
        ShowDescription(ShopBox.List, selected?.description ?? "", selected?.Content.Text ?? "");
        Tarv.GUI.PreviewShortcut = SelectedItem is { } entry ? new(User, entry, boxOrigin: boxes[ShopBox.List]) : null;
        if (Layout.CombatantBox is { asDialogue: false })
            ShowBuyCombatantInfo();
    }

    private void AcceptItem(int index, GUIBox origin)
    {
        if (index < 0 || index >= items.Count)
            return;
        if (items[index] is not { } entry)
            Cancel(origin);
        else if (entry.IsCombatant && Layout.CombatantBox is { asDialogue: true })
            ShowBuyCombatantInfo();
        else
            Trade(entry);
    }

    #endregion
}
