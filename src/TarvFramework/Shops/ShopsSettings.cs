using TarvFramework.Shop;

namespace TarvFramework;

public class ShopsSettings(TarvProjectAsset project) : LanguageListSettings<ShopSetting>(project)
{
    public ShopSetting[] data = [new("Default Shop")];

    public override string FILENAME => "shops";
    public override TarvDataType DataType => TarvDataType.Shop;
    protected override ref ShopSetting[] Entries => ref data;
    protected override string Word => "Shop";

    protected override ShopSetting NewEntry() => new("New");
}
