using System.Collections.Generic;
using System.Linq;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

/// <summary>
/// What the player can do with an entry of a list. Stored data contains this enum's numeric values, so they must not change.
/// </summary>
public enum SubMenuAction
{
    Use = 0, Give = 1, Remove = 2, Drop = 3, Back = 4, Cancel = 5, LevelUp = 6, AssignShortcut = 7, CraftingList = 8, None = 9,
}

/// <summary>A small menu with everything that the player can do with the selected entry of a list.</summary>
public class SubMenu : BaseData, IChoice
{
    /// <summary>The input key that opens this menu for the selected entry.</summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Whether the menu opens only for entries that the screen's combatant can use.</summary>
    public bool onlyForUseable;

    /// <summary>Whether actions that aren't possible now are hidden. Otherwise they are listed as inactive.</summary>
    public bool onlyAvailable = true;
    public bool blockTooltips;

    /// <summary>Whether a click beside the menu closes it.</summary>
    public bool closeOutOfBoxClick;
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public ChoiceMessage message = new();
    public SubMenuItem[] item = [new()];

    private readonly AnswerBox box = new();
    private readonly Held tooltipBlock = new(static on => Tarv.GUI.BlockTooltips += on ? 1 : -1);

    /// <summary>The actions that the open menu offers. Each has its button at the same index in <see cref="buttons"/>.</summary>
    private readonly List<SubMenuItem> offered = [];
    private readonly List<ChoiceContent?> buttons = [];
    private (IShortcut Shortcut, BaseMenuPart Parent, bool UseAction, Combatant? User)? request;

    public bool CanUseSubMenu(IShortcut shortcut, BaseMenuPart parent) =>
        !onlyForUseable || shortcut.CanUse(parent.Screen?.Combatant, checkTime: false, checkUseCosts: true);

    /// <param name="useAction">Whether the combatant uses the item or ability as an action of the battle.
    /// Otherwise it takes effect immediately.</param>
    /// <returns>Whether the menu has opened. It doesn't open if it would be empty.</returns>
    public bool Show(IShortcut shortcut, BaseMenuPart parent, bool useAction = false)
    {
        offered.Clear();
        buttons.Clear();
        foreach (var action in item)
            if (action.GetButton(shortcut, parent, contentLayout, onlyAvailable) is { } button)
            {
                offered.Add(action);
                buttons.Add(button);
            }
        if (buttons.Count == 0)
            return false;
        // Remembers for whom the menu was opened, since the player can switch the screen to another combatant meanwhile.
        request = (shortcut, parent, useAction, parent.Screen?.Combatant);
        Show();
        return true;
    }

    public void Show()
    {
        if (request is not { } shown)
            return;
        tooltipBlock.Set(blockTooltips);
        box.Open(this, guiBoxID, shown.Parent, message.GetMessage(out var title, shown.Shortcut), title, buttons);
    }

    public bool ShowOKButton(GUIBox origin) => false;

    public bool ShowCancelButton(GUIBox origin) => false;

    public void OutOfBoxClick(GUIBox origin)
    {
        if (closeOutOfBoxClick)
            Canceled(origin);
    }

    public void ChoiceSelected(int index, GUIBox origin) => box.Choose(index, origin);

    public void Canceled(GUIBox origin) => box.Cancel(origin);

    public void Closed(GUIBox origin)
    {
        tooltipBlock.Set(false);
        if (!box.HasClosed(origin, out var answer) || request is not { } ended)
            return;
        // Resets the request first, because the action may open this menu again.
        request = null;
        // The screen may show another combatant by now. The chosen action is then skipped, because
        // the entry belongs to the previous combatant.
        var isDone = ended.Parent.Screen?.Combatant == ended.User
            && offered.ElementAtOrDefault(answer)?.Use(ended.Shortcut, ended.Parent, this, ended.UseAction) == true;
        ended.Parent.SubMenuClosed(!isDone);
    }
}

/// <summary>Something that the player can do with an entry of a list, by a button in the submenu or by a key in the list itself.</summary>
public class SubMenuItem : BaseData
{
    /// <summary>What the action does with the entry, for example use it, give it away or drop it.</summary>
    public SubMenuAction type;
    public bool useKey;

    /// <summary>
    /// The input key that starts the action directly in the list, without opening the submenu; used only if <see cref="useKey"/> is true.
    /// </summary>
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;

    /// <summary>
    /// How much of a stack is given, removed, dropped or put into the crafting list: one piece, the
    /// whole stack, or as much as the player chooses.
    /// </summary>
    public QuantityCall? quantity;

    /// <summary>
    /// Whether the action "Give" opens the dialogue <see cref="selectionID"/>, in which the player chooses who receives the item.
    /// Otherwise it opens the default dialogue that the menu settings name.
    /// </summary>
    public bool ownSelection;
    [TarvEditorInfo(TarvDataType.CombatantSelection)] public int selectionID;

    /// <summary>Whether the action's button has its own texts, instead of those in the menu settings.</summary>
    public bool ownContent;
    [TarvEditorArray(TarvDataType.Language)] public LanguageInfo[] button = [];
    public CustomChoiceSkin customSkin = new();
    public AssignShortcutMenu? shortcutMenu;

    /// <summary>Returns an action with default settings: no key, and the dialogue and button from the menu settings.</summary>
    public static SubMenuItem Create(SubMenuAction type) => new()
    {
        type = type,
        quantity = type is SubMenuAction.Give or SubMenuAction.Remove or SubMenuAction.Drop ? new() : null,
    };

    /// <returns>The button; null if it has no text. If <paramref name="onlyAvailable"/> is true, also
    /// null while the action isn't possible.</returns>
    internal ChoiceContent? GetButton(IShortcut shortcut, BaseMenuPart parent, ContentLayout layout, bool onlyAvailable)
    {
        var isActive = type is SubMenuAction.Back or SubMenuAction.Cancel or SubMenuAction.AssignShortcut or SubMenuAction.CraftingList
            || CanUse(shortcut, parent);
        if (onlyAvailable && !isActive)
            return null;
        var choice = GetDefaultButton(shortcut) is { } general && !ownContent ? layout.GetChoiceContent(general) : layout.GetChoiceContent(button);
        if (choice == null)
            return null;
        choice.Active = isActive;
        customSkin.SetSkin(choice);
        return choice;
    }

    private LanguageInfoButton? GetDefaultButton(IShortcut shortcut)
    {
        var buttons = Tarv.MenuSettings.defaultButtons;
        return type switch
        {
            SubMenuAction.Use => shortcut is EquipShortcut ? buttons.equipButton : buttons.useButton,
            SubMenuAction.Give => buttons.giveButton,
            SubMenuAction.Remove => buttons.removeButton,
            SubMenuAction.Drop => buttons.dropButton,
            SubMenuAction.Back => buttons.backButton,
            SubMenuAction.Cancel => buttons.cancelButton,
            SubMenuAction.LevelUp => buttons.levelUpButton,
            _ => null,
        };
    }

    public bool CanUse(IShortcut shortcut, BaseMenuPart parent)
    {
        var user = parent.Screen?.Combatant;
        return type switch
        {
            SubMenuAction.Use => shortcut is AbilityShortcut or ItemShortcut or EquipShortcut
                && shortcut.CanUse(user, checkTime: false, checkUseCosts: true),
            SubMenuAction.Give => Tarv.InventorySettings.IsIndividual() && ShortcutHelper.IsInventoryShortcut(shortcut),
            SubMenuAction.Remove or SubMenuAction.Drop => shortcut.IsDropable(),
            SubMenuAction.LevelUp => user != null && shortcut switch
            {
                AbilityShortcut ability => ability.CanLevelUpSpend(user),
                EquipShortcut piece => piece.CanLevelUpSpend(user),
                _ => false,
            },
            SubMenuAction.AssignShortcut => shortcut is AbilityShortcut or ItemShortcut or EquipShortcut or MoneyShortcut,
            SubMenuAction.CraftingList => ShortcutHelper.IsInventoryShortcut(shortcut),
            _ => type == SubMenuAction.None,
        };
    }

    /// <param name="subMenu">The menu in which the player has chosen the action.</param>
    /// <param name="useAction">Whether the combatant uses the item or ability as an action of the battle.
    /// Otherwise it takes effect immediately.</param>
    /// <returns>True if the action counts as done. False if it wasn't possible, or if the player
    /// may still have to choose something.</returns>
    public bool Use(IShortcut shortcut, BaseMenuPart parent, SubMenu? subMenu = null, bool useAction = false)
    {
        // The entry may have been used up or taken away while the menu was open.
        if (parent.Screen?.Combatant is not { } user || !ShortcutHelper.IsHeldBy(shortcut, user) || !CanUse(shortcut, parent))
            return false;
        switch (type)
        {
            case SubMenuAction.Use:
                return Use(shortcut, user, parent, useAction);
            case SubMenuAction.Give:
                Tarv.CombatantSelections.Get(ownSelection ? selectionID : Tarv.MenuSettings.comGiveID).ShowGive(shortcut, parent, quantity);
                return false;
            case SubMenuAction.Remove:
                Move(shortcut, user, parent, QuantitySelectionMode.Remove, null, user.Inventory.Remove);
                return false;
            case SubMenuAction.Drop:
                Move(shortcut, user, parent, QuantitySelectionMode.Drop, null, user.Inventory.Drop);
                return false;
            case SubMenuAction.LevelUp:
                (shortcut as AbilityShortcut)?.SpendExperience(user);
                if (shortcut is EquipShortcut stack)
                    LevelUp(stack, user);
                return true;
            case SubMenuAction.AssignShortcut:
                return shortcutMenu?.Show(shortcut, parent, subMenu, useAction) == true;
            case SubMenuAction.CraftingList:
                Move(shortcut, user, parent, QuantitySelectionMode.Give, user.Inventory.UpToHeld(user.Inventory.Crafting.AddItem), user.Inventory.Remove);
                return true;
            default:
                return false;
        }
    }

    private static bool Use(IShortcut shortcut, Combatant user, BaseMenuPart parent, bool useAction)
    {
        if (parent.OnScreenCombatant || shortcut is AbilityShortcut { OnScreenCombatant: true } or ItemShortcut { OnScreenCombatant: true })
            return shortcut.Use(user, shortcut.GroupTarget() ? [.. user.Group.GetBattle()] : [user], useAction);
        (shortcut as AbilityShortcut)?.CallCombatantSelection(parent, useAction);
        (shortcut as ItemShortcut)?.CallCombatantSelection(parent, useAction);
        (shortcut as EquipShortcut)?.CallCombatantSelection(parent, useAction);
        return false;
    }

    private void Move(IShortcut shortcut, Combatant user, BaseMenuPart parent, QuantitySelectionMode mode, AddQuantity? add, RemoveQuantity remove) =>
        (quantity ?? new()).Call(new(
            user, parent.Screen!.InPause, callback: null, shortcut, shortcut.Quantity, user.Inventory.GetCount(shortcut),
            currencyID: 0, user.Inventory.GetMoney(0), shortcut.BuyPrice, mode, add, remove));

    /// <summary>Raises the level of one piece of a stack. This piece leaves the stack, since the others keep their level.</summary>
    private static void LevelUp(EquipShortcut stack, Combatant user)
    {
        var piece = stack.Quantity > 1 ? (EquipShortcut)stack.GetCopy(1) : stack;
        user.Inventory.Remove(stack, 1);
        piece.SpendExperience(user);
        user.Inventory.Return(piece);
    }
}
