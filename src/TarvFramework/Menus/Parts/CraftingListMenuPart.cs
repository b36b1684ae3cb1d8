using System;
using System.Collections.Generic;
using System.Linq;

namespace TarvFramework.Menu.Parts;

/// <summary>Lets the player put ingredients into a list, and then craft recipes with them.</summary>
[TarvEditorHelp("Crafting List")]
public class CraftingListMenuPart : BoxMenuPart, IChoiceDrop
{
    /// <summary>Whether the menu screen closes after the player has used the create button, even if nothing was crafted.</summary>
    public bool closeAfter;

    /// <summary>
    /// Whether the previous menu screen stays closed when this one closes automatically. Otherwise the player returns to it.
    /// </summary>
    public bool closeAfterNoReturn;

    /// <summary>
    /// Whether all other open menu screens also close when this screen closes automatically; used only
    /// if <see cref="closeAfterNoReturn"/> is true.
    /// </summary>
    public bool closeAfterAll;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>
    /// What is crafted: a recipe that needs exactly the gathered ingredients, one for which they
    /// are enough, or as many recipes as possible.
    /// </summary>
    public CraftingListCreationType creationType;

    /// <summary>
    /// Whether ingredients that are left in the list after crafting are lost, even if no recipe matched. Otherwise they return to the
    /// inventory.
    /// </summary>
    public bool consumeUnused;

    /// <summary>Whether only recipes that the player knows can succeed. Otherwise the player can discover new ones by trying.</summary>
    public bool onlyKnownRecipes;

    /// <summary>Whether the player can drag ingredients into the list.</summary>
    public bool receiveDrops;

    /// <summary>How much of a dragged stack is added to the list: one piece, the whole stack, or as much as the player chooses.</summary>
    public QuantityCall? addQuantity;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts headerTexts = new();

    /// <summary>The buttons and the list of gathered ingredients, from top to bottom.</summary>
    public CraftingListMenuItem[] button = [];

    private readonly GatheredBox list;

    /// <summary>
    /// The owner of the crafting list that is shown. Remembered, so that the ingredients return to the inventory from which they came.
    /// </summary>
    private CraftingHandler? heard;

    public CraftingListMenuPart() => list = new(this);

    protected override IEnumerable<MenuBox> Boxes => [list];

    protected internal override bool NeedsUser => false;

    public override void Show(MenuScreen screen)
    {
        list.Selection = 0;
        base.Show(screen);
    }

    protected override void Listen(Combatant? user)
    {
        heard = user?.Inventory.Crafting;
        heard?.CraftingListChanged += Refresh;
    }

    protected override void Unlisten(Combatant? user)
    {
        var left = heard;
        heard = null;
        left?.CraftingListChanged -= Refresh;
        left?.ClearItemList();
    }

    /// <summary>
    /// Called when the screen has switched to another combatant. Empties the crafting list, so that this combatant begins with a new one.
    /// </summary>
    public override void ChangeCombatant(Combatant? old)
    {
        base.ChangeCombatant(old);
        heard?.ClearItemList();
    }

    public override bool ShowFirstDescription() =>
        Array.Exists(button, static item => item.type == CraftingListMenuItemType.Items) && base.ShowFirstDescription();

    private void Perform(CraftingListMenuItemType type)
    {
        switch (type)
        {
            case CraftingListMenuItemType.Back or CraftingListMenuItemType.Cancel:
                Owner.Close();
                break;
            case CraftingListMenuItemType.Create:
                heard?.CreateItemList(Owner.Combatant, creationType, consumeUnused, onlyKnownRecipes);
                if (closeAfter)
                    CloseScreen(!closeAfterNoReturn, closeAfterAll);
                break;
            case CraftingListMenuItemType.Clear:
                heard?.ClearItemList();
                break;
        }
    }

    public void ChoiceDropped(int index, GUIBox origin, DragInfo drag)
    {
        if (receiveDrops && origin == list.Box && heard != null && ShortcutHelper.IsInventoryShortcut(drag.Shortcut))
            DraggedStack.PutOnList(drag, heard, addQuantity, Owner);
    }

    /// <summary>An entry of the list: a gathered ingredient, or a button if <paramref name="Gathered"/> is null.</summary>
    private sealed record Entry(CraftingListMenuItem Item, IShortcut? Gathered);

    private sealed class GatheredBox(CraftingListMenuPart part) : ListMenuBox<Entry>(part)
    {
        protected override ListLook Look => new(part.guiBoxID, part.useTitle ? part.title : null, part.headerTexts.GetContent());

        protected override void Gather(List<Entry> found)
        {
            foreach (var item in part.button)
                if (item.type != CraftingListMenuItemType.Items)
                    found.Add(new(item, null));
                else
                    found.AddRange(part.heard?.GetItemList().Select(gathered => new Entry(item, gathered)) ?? []);
        }

        protected override ChoiceContent? GetButton(Entry entry) =>
            entry.Gathered == null ? entry.Item.GetButton(part.contentLayout) : entry.Item.GetButton(entry.Gathered, User);

        protected override IContentSimple? GetContent(Entry? entry) => entry?.Gathered;

        protected override void Choose(Entry entry)
        {
            if (entry.Gathered == null)
                part.Perform(entry.Item.type);
            else
                part.heard?.RemoveItem(entry.Gathered);
        }

        public override bool Tick()
        {
            if (Array.Find(part.button, static item => item.useKey && Tarv.InputKeys.IsPressed(item.keyID)) is not { } pressed)
                return false;
            Box!.Audio.PlayAccept();
            part.Perform(pressed.type);
            return true;
        }
    }
}
