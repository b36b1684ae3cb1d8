using System;
using Halden;
using TarvFramework.Shop;

namespace TarvFramework;

public class ShopLayoutsSettings(TarvProjectAsset project) : ListSettings<ShopLayout>(project, [new("Default Layout")])
{
    public override string FILENAME => "shopLayouts";
    public override TarvDataType DataType => TarvDataType.ShopLayout;
}

/// <summary>The GUI boxes of a shop, and how the player buys and sells in it.</summary>
public class ShopLayout : BaseNamedData
{
    /// <summary>Whether the player can close the whole shop with a key, even from its lists.</summary>
    public bool useCloseKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int closeKeyID;
    public GUIBoxAudioType closeAudioType = GUIBoxAudioType.Cancel;

    /// <summary>How the lists of types and goods are shown, for example in one shared box or in two.</summary>
    public MenuBoxDisplay display = MenuBoxDisplay.Multi;

    /// <summary>Whether the button for selling can be chosen even if the player has nothing to sell.</summary>
    public bool sellWithoutItems;

    /// <summary>Whether the list of things to sell closes when the player has nothing left that the shop buys.</summary>
    public bool sellAutoClose = true;
    public QuantityCall buyQuantity = new();
    public QuantityCall sellQuantity = new();

    /// <summary>Whether the player can press keys to choose which member of the group buys and sells.</summary>
    public bool allowComChange;

    /// <summary>
    /// Whether the keys for changing the combatant select only members of the group who fight in battles, instead of all
    /// members; used only if <see cref="allowComChange"/> is true.
    /// </summary>
    public bool changeOnlyBattle = true;
    [TarvEditorInfo(TarvDataType.InputKey)] public int prevKeyID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int nextKeyID;

    /// <summary>Whether the layout has its own background pictures, instead of those in the menu settings.</summary>
    public bool ownBG;
    public BackgroundImage[] background = [];
    public bool showName;
    public ShopNamePart? namePart;

    /// <summary>Whether the player first chooses between buying and selling. Otherwise the player can only buy.</summary>
    public bool showBuySell;
    public ShopBuySellPart? buySellPart;

    /// <summary>
    /// Whether the shop also lists the types of its goods, so that the player can choose one. The list
    /// of goods then shows only goods of this type.
    /// </summary>
    public bool showType;

    /// <summary>The GUI box of the list of types, unless the list shares the box of the goods.</summary>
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

    // The boxes that the layout uses; null if a box is switched off or missing in the data.

    internal ShopNamePart? NameBox => showName ? namePart : null;
    internal ShopBuySellPart? BuySellBox => showBuySell ? buySellPart : null;
    internal ShopTypePart? TypeBox => showType ? typePart : null;
    internal ShopDescriptionPart? DescriptionBox => showDesc ? descPart : null;
    internal InformationDisplay? InfoBox => showInfo && infoPart is { page.Length: > 0 } ? infoPart : null;
    internal CombatantInformationDisplay? UserInfoBox => showComInfo && comInfoPart is { page.Length: > 0 } ? comInfoPart : null;
    internal ShopBuyCombatantInfo? CombatantBox => showBuyCombatantInfo && buyCombatantInfo is { page.Length: > 0 } ? buyCombatantInfo : null;
}

/// <summary>
/// A box that shows the shop's name. Its texts can contain "%n", "%d" and "%i" for the shop's name, description and icon.
/// </summary>
public class ShopNamePart : BaseData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("%n");

    /// <summary>Returns a new box with the shop's name. The caller has to open it.</summary>
    public GUIBox GetBox(IChoice controller, ShopSetting shop)
    {
        var box = Tarv.GUIBoxes.Create(guiBoxID);
        box.controlable = false;
        box.Content = new DialogueContent(message.Spoken().FillContent(shop), useTitle ? title.Spoken().FillContent(shop) : "", controller: controller);
        return box;
    }
}

/// <summary>The box in which the player chooses between buying, selling and leaving.</summary>
public class ShopBuySellPart : BaseData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Whether the shop's background pictures are already visible while the player chooses between buying and selling.</summary>
    public bool showBackgrounds = true;
    public bool useTitle;

    /// <summary>The title, in each language. "%n", "%d" and "%i" are the shop's name, description and icon.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public ContentLayout contentLayout = new(ContentLayoutType.Both, ContentLayoutInfoType.None);
    public HeaderTexts headerTexts = new();
    public ShopModeButton[] button = [new(ShopMode.Buy), new(ShopMode.Sell), new(ShopMode.Exit)];

    /// <summary>Returns a new box with the buttons for buying, selling and leaving. The caller has to open it.</summary>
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

    /// <summary>Returns the name on the button for buying or selling; empty if there is no such button.</summary>
    public string GetName(ShopMode shopMode) => Array.Find(button, mode => mode.type == shopMode)?.button.button.Spoken()?.name ?? "";
}

public class ShopModeButton : BaseData
{
    public ShopMode type;
    [OldName("languageInfo")] public LanguageInfoButton button;

    public ShopModeButton() : this(ShopMode.Buy) { }

    public ShopModeButton(ShopMode type) => (this.type, button) = (type, new(type.ToString()));
}

/// <summary>The list of the types to which the goods belong.</summary>
public class ShopTypePart : BaseData
{
    public bool useTitle;

    /// <summary>The title, in each language. "%n" is the text of the button for buying or selling.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public ContentLayout contentLayout = new(ContentLayoutType.Both, ContentLayoutInfoType.None);
    public HeaderTexts headerTexts = new();
    public AddBackButton backButton = new();

    /// <summary>Whether the list of types opens with its first type selected, instead of the back button.</summary>
    public bool autoSelectType;

    /// <summary>
    /// Whether all types are sorted together. Otherwise the types of items come first, then those
    /// of abilities, combatants, AIs and recipes.
    /// </summary>
    public bool combinedSorting;
    public TypeSorter typeSorter = new();

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        backButton.DataUpgrade(data, "addBack", "backFirst");
    }

    /// <param name="name">The text of the button with which the player has chosen to buy or to sell.</param>
    public string GetTitle(string name) => useTitle ? title.Spoken().Fill(("%n", name)) : "";
}

/// <summary>The list of things that the player can buy or sell.</summary>
public class ShopListPart : BaseData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool showPortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public bool useTitle;

    /// <summary>
    /// The title, in each language. "%n" is replaced with the name of the selected type, or with nothing if the shop has no list of types.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];

    /// <summary>How the buttons for goods look. The additional info on each button is the price.</summary>
    public ContentLayout contentLayout = new();
    public HeaderTexts headerTexts = new();
    public AddBackButton backButton = new();

    /// <summary>Whether the list opens with its first real entry selected, instead of the back button.</summary>
    public bool autoSelectItem;
    public bool ownBackLayout;
    public ContentLayout? backLayout;
    public ContentSorter contentSorter = new();

    /// <summary>Whether the player can drag goods around while buying. Dropping them has no effect: it doesn't buy them.</summary>
    public bool enableDrag;
    [OldName("enableDoubleClick")] public bool enableClick;

    /// <summary>How many clicks on an entry buy it; used only if <see cref="enableClick"/> is true.</summary>
    public int clickCount = 2;

    /// <summary>Whether entries have tooltips that explain them.</summary>
    public bool enableTooltip;

    /// <summary>Whether combatants who are for sale look as they do in menus for choosing a combatant.</summary>
    public bool useCombatantLayout;
    public bool ownCombatantChoice;
    public CombatantChoiceLayout? combatantChoice;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        backButton.DataUpgrade(data, "addBack", "backFirst");
    }
}

/// <summary>The box that describes what is selected.</summary>
public class ShopDescriptionPart : BaseData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Whether the box is shown even if the selected entry has no description.</summary>
    public bool always;
    public bool showInBuySell = true;
    public bool showInType = true;
    public bool showInList = true;
    public bool useTitle;

    /// <summary>The title, in each language. "%n" is the name of what is selected.</summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
}

/// <summary>The box that shows a combatant who is for sale.</summary>
public class ShopBuyCombatantInfo : BaseCombatantInformationDisplay
{
    /// <summary>
    /// Whether the box asks if the player wants to buy the combatant. Otherwise the player buys them directly in the list.
    /// </summary>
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
