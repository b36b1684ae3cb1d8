using Halden;
using TarvFramework;

namespace Content;

internal sealed class Currencies : SectionContent<CurrenciesSettings>
{
    protected override void Fill(CurrenciesSettings section) => section.data = ById<CurrencyID, Currency>(new()
    {
        [CurrencyID.Mon] = new() { languageInfo = Words.Named(("文", "穴のあいた銅銭。"), ("mon", "Copper coins with a hole, on a string."), ("文", "带孔的铜钱。")) },
    });
}

internal sealed class Items : SectionContent<ItemsSettings>
{
    protected override void Fill(ItemsSettings section) => section.data = ById<ItemID, Item>(new()
    {
        [ItemID.RiceBall] = new()
        {
            languageInfo = Words.Named(("おにぎり", "竹の皮に包まれている。"), ("Rice ball", "Wrapped in a bamboo leaf."), ("饭团", "用竹叶包着。")),
            targetSettings = new() { targetType = TargetType.Self },
            useRequirements = true,
            requirement = new() { req = [new() { status = new() { selectionID = (int)StatusValueID.Health, comparison = ValueCheck.IsLess, value = 100, setter = ValueSetter.Percent } }] },
            targetChange = new()
            {
                consume = [new() { statusID = (int)StatusValueID.Health, simpleOperator = SimpleOperator.Add, valueOrigin = ValueOrigin.Value, value = 30 }],
            },
        },
        [ItemID.Amulet] = new()
        {
            languageInfo = Words.Named(("お守り", "山の寺の札が入っている。"), ("Amulet", "It holds a slip from the mountain temple."), ("护身符", "里面有山寺的符纸。")),
            itemType = (int)ItemTypeID.Things,
        },
    });
}

internal sealed class EquipmentParts : SectionContent<EquipmentPartsSettings>
{
    protected override void Fill(EquipmentPartsSettings section) => section.data = ById<EquipmentPartID, EquipmentPart>(new()
    {
        [EquipmentPartID.Sword] = new() { languageInfo = Words.Named(("刀", ""), ("Sword", ""), ("刀", "")), allowUnequip = false },
    });
}

internal sealed class Weapons : SectionContent<WeaponsSettings>
{
    protected override void Fill(WeaponsSettings section) => section.data = ById<WeaponID, Weapon>(new()
    {
        [WeaponID.FathersKatana] = Sword(("父の刀", "使い込まれた柄。"), ("Father's sword", "Its grip is worn smooth."), ("父亲的刀", "刀柄已磨得光滑。")),
        [WeaponID.NightRain] = Sword(
            ("夜雨", "黒い柄の、名のある刀。"), ("Night Rain", "A sword with a name and a black grip."), ("夜雨", "黑柄的名刀。"), "night-rain"),
    });

    /// <param name="blade">None leaves the one that his figure holds.</param>
    private static Weapon Sword((string, string) japanese, (string, string) english, (string, string) chinese, string blade = "") => new()
    {
        languageInfo = Words.Named(japanese, english, chinese),
        equipPart = [true],
        viewerPrefab = blade == "" ? null : Assets.Load<WorldObject>($"Templates/{blade}.template"),
    };
}

internal sealed class Shortcuts : SectionContent<ShortcutSettings>
{
    /// <summary>Provisions lie in the first slot, as soon as he has any.</summary>
    protected override void Fill(ShortcutSettings section) => section.defaultShortcut = [new() { type = ShortcutType.Item, itemID = (int)ItemID.RiceBall }];
}
