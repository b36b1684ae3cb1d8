using System;
using TarvFramework.Shop;

namespace TarvFramework;

public class ShopLayoutsSettings(TarvProjectAsset project) : ListSettings<ShopLayout>(project)
{
    public ShopLayout[] data = [new("Default Layout")];

    public override string FILENAME => "shopLayouts";
    public override TarvDataType DataType => TarvDataType.ShopLayout;
    protected override ref ShopLayout[] Entries => ref data;

    protected override ShopLayout NewEntry() => new("New");

    protected override string NameOf(ShopLayout entry) => entry.name;
}

/// <summary>Which boxes an open shop has, and how buying and selling goes.</summary>
public class ShopLayout : BaseIndexData
{
    public string name = "";

    /// <summary>A key closes the whole shop, wherever in it the player is.</summary>
    public bool useCloseKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int closeKeyID;
    public GUIBoxAudioType closeAudioType = GUIBoxAudioType.Cancel;

    /// <summary>Whether types and goods have boxes of their own, and whether both stand at once.</summary>
    public MenuBoxDisplay display = MenuBoxDisplay.Multi;

    /// <summary>The button for selling works for a player who has nothing to sell, too.</summary>
    public bool sellWithoutItems;

    /// <summary>When the player has sold everything, the list of what he could sell closes.</summary>
    public bool sellAutoClose = true;
    public QuantityCall buyQuantity = new();
    public QuantityCall sellQuantity = new();

    /// <summary>Keys change for which of his combatants the player buys.</summary>
    public bool allowComChange;

    /// <summary>The keys for another combatant lead only to members who fight; otherwise to all. Only with <see cref="allowComChange"/>.</summary>
    public bool changeOnlyBattle = true;
    [TarvEditorInfo(TarvDataType.InputKey)] public int prevKeyID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int nextKeyID;

    /// <summary>Which pictures stand behind the shop is said here, not by the menu settings.</summary>
    public bool ownBG;
    public BackgroundImage[] background = [];
    public bool showName;
    public ShopNamePart? namePart;

    /// <summary>The player first chooses between buying and selling. Without this he can only buy.</summary>
    public bool showBuySell;
    public ShopBuySellPart? buySellPart;

    /// <summary>The player chooses a type of goods, beside or before the list of them.</summary>
    public bool showType;

    /// <summary>The GUI box with the types, where they have a box of their own.</summary>
    [TarvEditorInfo(TarvDataType.GUIBox)] public int typeBoxID;
    public ShopTypePart? typePart;
    public ShopListPart listPart = new();
    public bool showDesc;
    public ShopDescriptionPart? descPart;
    public bool showInfo;
    public InformationDisplay? infoPart;
    public bool showComInfo;
    public CombatantInformationDisplay? comInfoPart;
    public bool showBuyCombatantInfo;
    public ShopBuyCombatantInfo? buyCombatantInfo;
    public bool showBuyQuestion;
    public QuantityQuestionChoice? buyQuestion;
    public bool showSellQuestion;
    public QuantityQuestionChoice? sellQuestion;

    public ShopLayout() { }

    public ShopLayout(string name) => this.name = name;

    // What is switched on and there: a part that the data lacks counts as off.

    internal ShopNamePart? NameBox => showName ? namePart : null;
    internal ShopBuySellPart? BuySellBox => showBuySell ? buySellPart : null;
    internal ShopTypePart? TypeBox => showType ? typePart : null;
    internal ShopDescriptionPart? DescriptionBox => showDesc ? descPart : null;
    internal InformationDisplay? InfoBox => showInfo && infoPart is { page.Length: > 0 } ? infoPart : null;
    internal CombatantInformationDisplay? UserInfoBox => showComInfo && comInfoPart is { page.Length: > 0 } ? comInfoPart : null;
    internal ShopBuyCombatantInfo? CombatantBox => showBuyCombatantInfo && buyCombatantInfo is { page.Length: > 0 } ? buyCombatantInfo : null;
}

/// <summary>"%n", "%d", "%i" stand for the shop.</summary>
public class ShopNamePart : BaseData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("%n");

    /// <summary>A new box, which is still to be opened.</summary>
    public GUIBox GetBox(IChoice controller, ShopSetting shop)
    {
        var box = Tarv.GUIBoxes.Create(guiBoxID);
        box.controlable = false;
        box.Content = new DialogueContent(message.Spoken().FillContent(shop), useTitle ? title.Spoken().FillContent(shop) : "", controller: controller);
        return box;
    }
}

/// <summary>The choice between buying, selling and leaving.</summary>
public class ShopBuySellPart : BaseData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>The shop's pictures also stand while the player chooses between buying and selling.</summary>
    public bool showBackgrounds = true;
    public bool useTitle;

    /// <summary>The title, in each language: "%n", "%d", "%i" are the shop's name, description and icon.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public ContentLayout contentLayout = new(ContentLayoutType.Both, ContentLayoutInfoType.None);
    public HeaderTexts headerTexts = new();
    public ShopModeButton[] button = [new(ShopMode.Buy), new(ShopMode.Sell), new(ShopMode.Exit)];

    /// <summary>A new box, which is still to be opened.</summary>
    public GUIBox GetBox(ShopScreen screen, int shopID, int selection)
    {
        var box = Tarv.GUIBoxes.Create(guiBoxID);
        box.Content = GetContent(screen, shopID, selection);
        return box;
    }

    public DialogueContent GetContent(ShopScreen screen, int shopID, int selection)
    {
        var sells = screen.Layout.sellWithoutItems || screen.HasSellable;
        var choices = Array.ConvertAll(button, mode =>
        {
            var choice = contentLayout.GetChoiceContent(mode.button) ?? new();
            choice.Active = mode.type != ShopMode.Sell || sells;
            return choice;
        });
        return new("", useTitle ? title.Spoken().FillContent(Tarv.Shops.Get(shopID)) : "", choices, screen, selection) { Header = headerTexts.GetContent() };
    }

    /// <summary>Empty where no button leads there.</summary>
    public string GetName(ShopMode shopMode) => Array.Find(button, mode => mode.type == shopMode)?.button.button.Spoken()?.name ?? "";
}

public class ShopModeButton : BaseData
{
    public ShopMode type;
    public LanguageInfoButton button;

    public ShopModeButton() : this(ShopMode.Buy) { }

    public ShopModeButton(ShopMode type) => (this.type, button) = (type, new(type.ToString()));

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        button.DataUpgrade(data, "languageInfo");
    }
}

/// <summary>The list of the types of what is bought or sold.</summary>
public class ShopTypePart : BaseData
{
    public bool useTitle;

    /// <summary>The title, in each language; "%n" is the text of the button for buying or selling.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public ContentLayout contentLayout = new(ContentLayoutType.Both, ContentLayoutInfoType.None);
    public HeaderTexts headerTexts = new();
    public AddBackButton backButton = new();

    /// <summary>Where the button to go back comes first, the entry after it is selected at first.</summary>
    public bool autoSelectType;

    /// <summary>Types of items, equipment and so on are sorted together; otherwise one kind after the other.</summary>
    public bool combinedSorting;
    public TypeSorter typeSorter = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        backButton.DataUpgrade(data, "addBack", "backFirst");
    }

    /// <param name="name">What the player does: buy or sell.</param>
    public string GetTitle(string name) => useTitle ? title.Spoken().Fill(("%n", name)) : "";
}

/// <summary>The list of what is bought or sold.</summary>
public class ShopListPart : BaseData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool showPortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public bool useTitle;

    /// <summary>The title, in each language; "%n" is the selected type.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>How goods are written; the info at the button's other end is the price.</summary>
    public ContentLayout contentLayout = new();
    public HeaderTexts headerTexts = new();
    public AddBackButton backButton = new();

    /// <summary>Where the button to go back comes first, the entry after it is selected at first.</summary>
    public bool autoSelectItem;
    public bool ownBackLayout;
    public ContentLayout? backLayout;
    public ContentSorter contentSorter = new();

    /// <summary>The player can drag goods out of the list to buy them.</summary>
    public bool enableDrag;
    public bool enableClick;

    /// <summary>How many clicks buy something.</summary>
    public int clickCount = 2;

    /// <summary>Whether entries have tooltips that explain them.</summary>
    public bool enableTooltip;

    // Combatants on offer have their own layout.

    /// <summary>Combatants who are for sale look as they do in menus where one chooses a combatant.</summary>
    public bool useCombatantLayout;
    public bool ownCombatantChoice;
    public CombatantChoiceLayout? combatantChoice;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        enableClick = data.Get("enableDoubleClick", enableClick);
        backButton.DataUpgrade(data, "addBack", "backFirst");
    }
}

/// <summary>Describes what is selected.</summary>
public class ShopDescriptionPart : BaseData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>The box also stands for goods that have no description.</summary>
    public bool always;
    public bool showInBuySell = true;
    public bool showInType = true;
    public bool showInList = true;
    public bool useTitle;

    /// <summary>The title, in each language; "%n" is the selected thing.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
}

/// <summary>Shows a combatant that is on offer.</summary>
public class ShopBuyCombatantInfo : BaseCombatantInformationDisplay
{
    /// <summary>The page about a combatant asks whether to buy him; otherwise he is bought in the list.</summary>
    public bool asDialogue;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitType;

    public override DialogueContent GetPage(IChoice parent, Combatant? combatant, int pageIndex) =>
        page[pageIndex].GetCombatantPage(parent, combatant, PortraitOf(combatant));

    public override void UpdatePage(DialogueContent content, Combatant? combatant, int pageIndex) =>
        page[pageIndex].UpdateCombatantPage(content, combatant, PortraitOf(combatant));

    private IPortrait? PortraitOf(Combatant? combatant) => showPortrait ? combatant?.GetPortrait(portraitType) : null;
}
