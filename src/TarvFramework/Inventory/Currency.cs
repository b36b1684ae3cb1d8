using System.Numerics;
using Halden;

namespace TarvFramework;

public class Currency : BaseContentData, IContent
{
    [TarvEditorInfo(TarvDataType.ItemType)] public int typeID;

    /// <summary>Whether the player can drop money of this currency into the scene.</summary>
    public bool dropable;

    /// <summary>The template of the object that shows the money in a scene.</summary>
    public WorldObject? prefab;

    /// <summary>How far the money's object is shifted from the place where the money lies in a scene, in units.</summary>
    public Vector3 spawnOffset;

    /// <summary>
    /// Whether the notifications about gaining and losing this currency have their own texts, instead of those in the inventory settings.
    /// </summary>
    public bool ownNotifications;
    public InventoryNotification? addedNotification;
    public InventoryNotification? removedNotification;
    public bool ownConsoleAdd;
    public ConsoleTextInventory? consoleAdd;
    public bool ownConsoleRemove;
    public ConsoleTextInventory? consoleRemove;
    public bool ownConsoleSet;
    public ConsoleTextInventory? consoleSet;
    [OldName("usePortrait")] public TypePrefabViewPortrait[] portrait = [];

    public Currency() { }

    public Currency(string name) : base(name) { }

    protected override string IconWord => "currency";

    public int TypeID => typeID;

    public IContentSimple? GetTypeContent() => Tarv.ItemTypes.Get(typeID);

    public string GetInfo(Combatant? c) => "";

    public IPortrait? GetPortrait(int typeID) => TypePrefabViewPortrait.GetPortrait(typeID, portrait, prefab);

    /// <summary>Returns a new copy of the object that shows the money in a scene; null if there is no such object.</summary>
    public WorldObject? GetPrefabInstance() => prefab.IsAlive() ? HaldenWrapper.Instantiate(prefab) : null;
}

public class CurrenciesSettings(TarvProjectAsset project) : LanguageListSettings<Currency>(project, [new("Gold")])
{
    /// <summary>
    /// How many units of each currency one unit of the first currency is worth. Events can change the rates during the game.
    /// </summary>
    [TarvEditorArray(TarvDataType.Currency, defaultAddValue = 1f)] public float[] exchangeRate = [1];

    public override string FILENAME => "currencies";
    public override TarvDataType DataType => TarvDataType.Currency;

    protected override string TypeOf(int index) => Tarv.ItemTypes.GetName(data[index].typeID);
}

/// <summary>What something costs in shops, and what shops pay for it. Both prices are in the first currency.</summary>
public class PriceSettings : BaseData
{
    /// <summary>The price in shops, in the project's first currency.</summary>
    public int buyPrice;

    /// <summary>Whether the player can sell this to shops.</summary>
    public bool sellable;

    /// <summary>
    /// The price at which the player can sell this to shops. <see cref="sellSetter"/> decides whether it is a
    /// percentage of <see cref="buyPrice"/> or an amount of money.
    /// </summary>
    public int sellPrice = 50;
    public ValueSetter sellSetter;

    /// <summary>How the sell price is rounded to a whole number; used only if it is a percentage of the buy price.</summary>
    public Rounding rounding = Rounding.Round;

    public int GetSellPrice() => !sellable ? 0 : sellSetter == ValueSetter.Value ? sellPrice
        : (int)ValueHelper.GetRounded((float)((double)buyPrice * sellPrice / 100), rounding);
}
