using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class MoneyShortcut : IInventoryShortcut
{
    public MoneyShortcut(int id, int quantity) => throw new NotImplementedException();

    public Currency Setting => throw new NotImplementedException();

    public object? Split => throw new NotImplementedException();

    public InventoryAddType InventoryAddType => throw new NotImplementedException();

    public object? InventorySpace => throw new NotImplementedException();

    public object? Stealable => throw new NotImplementedException();

    public object? Sellable => throw new NotImplementedException();

    public bool MarkFirstAdd => throw new NotImplementedException();

    public bool MarkEachAdd => throw new NotImplementedException();

    public bool MarkEachChange => throw new NotImplementedException();

    public bool UnmarkView => throw new NotImplementedException();

    public bool UnmarkSelection => throw new NotImplementedException();

    public bool HasVariables => throw new NotImplementedException();

    public VariableHandler? Variables => throw new NotImplementedException();

    public object? GetCopy(int quantity) => throw new NotImplementedException();

    public bool IsEqual(IShortcut shortcut) => throw new NotImplementedException();

    public int Quantity => throw new NotImplementedException();

    public int BuyPrice => throw new NotImplementedException();

    public int SellPrice => throw new NotImplementedException();

    public object? GetDrag(object? origin, Combatant user) => throw new NotImplementedException();

    public string GetLevelUpCostString(Combatant combatant) => throw new NotImplementedException();

    public bool IsUseable(UseableIn useIn) => throw new NotImplementedException();

    public bool CanUse => throw new NotImplementedException();

    public bool IsDropable => throw new NotImplementedException();

    public bool Use(Combatant user, List<Combatant> targets, bool useAction) => throw new NotImplementedException();

    public string GetReuseTimeText(Combatant user, int decimals) => throw new NotImplementedException();

    public bool TargetEnemy => throw new NotImplementedException();

    public bool GroupTarget => throw new NotImplementedException();

    public List<Combatant> GetPossibleTargets(Combatant user, bool available) => throw new NotImplementedException();

    public bool CanTarget(Combatant user, Combatant target) => throw new NotImplementedException();

    public object? GetPortrait(int typeID) => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public IShortcut GetCopy() => throw new NotImplementedException();

    public bool IsEqual() => throw new NotImplementedException();

    public DragInfo GetDrag() => throw new NotImplementedException();

    public string GetLevelUpCostString() => throw new NotImplementedException();

    public bool IsUseable() => throw new NotImplementedException();

    public bool Use() => throw new NotImplementedException();

    public string GetReuseTimeText() => throw new NotImplementedException();

    public List<Combatant> GetPossibleTargets() => throw new NotImplementedException();

    public bool CanTarget() => throw new NotImplementedException();

    public IPortrait? GetPortrait() => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo() => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public void LoadGame() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();

    public void UnmarkID(int id) => throw new NotImplementedException();

    public bool IsNewContent => throw new NotImplementedException();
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
