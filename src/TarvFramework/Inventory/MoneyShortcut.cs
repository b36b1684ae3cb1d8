using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class MoneyShortcut : BaseShortcut, IInventoryShortcut
{
    private int id;
    private int quantity;

    public MoneyShortcut() { }

    public MoneyShortcut(int id, int quantity) => (this.id, this.quantity) = (id, quantity);

    public Currency Setting => throw new NotImplementedException();

    public IInventoryShortcut Split(int newQuantity) => throw new NotImplementedException();

    public InventoryAddType InventoryAddType => throw new NotImplementedException();

    public float InventorySpace => throw new NotImplementedException();

    public bool Stealable => throw new NotImplementedException();

    public bool Sellable => throw new NotImplementedException();

    public bool MarkFirstAdd() => throw new NotImplementedException();

    public bool MarkEachAdd() => throw new NotImplementedException();

    public bool MarkEachChange() => throw new NotImplementedException();

    public bool UnmarkView(Combatant owner, int unmarkID) => throw new NotImplementedException();

    public bool UnmarkSelection(Combatant owner, int unmarkID) => throw new NotImplementedException();

    public bool HasVariables => throw new NotImplementedException();

    public VariableHandler? Variables => throw new NotImplementedException();

    protected override IContentSimple? Shown => Setting;

    public override int ID => id;

    public override int Quantity { get => quantity; set => quantity = value; }

    public override int BuyPrice => 1;

    public override int SellPrice => 1;

    public override IShortcut GetCopy(int quantity) => throw new NotImplementedException();

    public override bool IsEqual(IShortcut? shortcut) => throw new NotImplementedException();

    public override bool IsDropable() => throw new NotImplementedException();

    public override IPortrait? GetPortrait(int typeID) => throw new NotImplementedException();

    public override string GetInfo(Combatant? c) => throw new NotImplementedException();

    public override DataObject SaveGame() => throw new NotImplementedException();

    public override void LoadGame(DataObject? data) => throw new NotImplementedException();

    public void UnmarkID(int id) { }

    public bool IsNewContent { get; set; }
}

public class CurrenciesSettings(TarvProjectAsset project) : LanguageListSettings<Currency>(project)
{
    public Currency[] data = []; // TODO which entry is there before the project is read?

    public override string FILENAME => "currencies";
    public override TarvDataType DataType => TarvDataType.Currency;
    protected override ref Currency[] Entries => ref data;

    protected override Currency NewEntry() => new("New");

    public override string[] GetTypedNames(bool addIndex) => throw new NotImplementedException();

    public float[] exchangeRate = [1];
}

public class Currency : BaseLanguageData, IContent, IContentSimple
{
    [TarvEditorInfo(TarvDataType.ItemType)] public int typeID;
    public bool dropable;
    public WorldObject? prefab;
    public Vector3 spawnOffset;
    public bool ownNotifications;
    public InventoryNotification? addedNotification;
    public InventoryNotification? removedNotification;
    public bool ownConsoleAdd;
    public ConsoleTextInventory? consoleAdd;
    public bool ownConsoleRemove;
    public ConsoleTextInventory? consoleRemove;
    public bool ownConsoleSet;
    public ConsoleTextInventory? consoleSet;
    public TypePrefabViewPortrait[] portrait = [];

    public Currency() { }

    public Currency(string name) : base(name) { }

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public TypePrefabViewPortrait? GetPortrait(int typeID) => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();
}

public class PriceSettings : BaseData
{
    public int buyPrice;
    public bool sellable;
    public int sellPrice = 50;
    public ValueSetter sellSetter;
    public Rounding rounding = Rounding.Round;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: usePortrait, portrait
    }

    public int GetSellPrice() => throw new NotImplementedException();
}
