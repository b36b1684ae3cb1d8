using System;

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

public class ShopLayout : BaseIndexData
{
    public string name = "";
    public bool useCloseKey;
    [TarvEditorInfo(TarvDataType.InputKey)] public int closeKeyID;
    public GUIBoxAudioType closeAudioType = GUIBoxAudioType.Cancel;
    public MenuBoxDisplay display = MenuBoxDisplay.Multi;
    public bool sellWithoutItems;
    public bool sellAutoClose = true;
    public QuantityCall buyQuantity = new();
    public QuantityCall sellQuantity = new();
    public bool allowComChange;
    public bool changeOnlyBattle = true;
    [TarvEditorInfo(TarvDataType.InputKey)] public int prevKeyID;
    [TarvEditorInfo(TarvDataType.InputKey)] public int nextKeyID;
    public bool ownBG;
    public BackgroundImage[] background = [];
    public bool showName;
    public ShopNamePart? namePart;
    public bool showBuySell;
    public ShopBuySellPart? buySellPart;
    public bool showType;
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
}

public class ShopNamePart : BaseData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("%n");
}

public class ShopBuySellPart : BaseData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool showBackgrounds = true;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts headerTexts = new();
    public ShopModeButton[] button = []; // TODO starts as: Buy, Sell, Exit

    public GUIBox GetBox(MenuScreen screen, int id, int selection) => throw new NotImplementedException();

    public string GetName(ShopMode shopMode) => throw new NotImplementedException();
}

public class ShopModeButton : BaseData
{
    public ShopMode type;
    public LanguageInfoButton button = new("Buy");
}

public class ShopTypePart : BaseData
{
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public ContentLayout contentLayout = new() { infoType = ContentLayoutInfoType.None };
    public HeaderTexts headerTexts = new();
    public AddBackButton? backButton;
    public bool autoSelectType;
    public bool combinedSorting;
    public TypeSorter typeSorter = new();

    public string GetTitle(string name) => throw new NotImplementedException();
}

public class ShopListPart : BaseData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool showPortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public ContentLayout contentLayout = new();
    public HeaderTexts headerTexts = new();
    public AddBackButton? backButton;
    public bool autoSelectItem;
    public bool ownBackLayout;
    public ContentLayout? backLayout;
    public ContentSorter contentSorter = new();
    public bool enableDrag;
    public bool enableClick;
    public int clickCount = 2;
    public bool enableTooltip;
    public bool useCombatantLayout;
    public bool ownCombatantChoice;
    public CombatantChoiceLayout? combatantChoice;
}

public class ShopDescriptionPart : BaseData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool always;
    public bool showInBuySell = true;
    public bool showInType = true;
    public bool showInList = true;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
}

public class ShopBuyCombatantInfo : BaseCombatantInformationDisplay
{
    public bool asDialogue;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool showPortrait;
    public int portraitType;
}
