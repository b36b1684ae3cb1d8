/*
 * Defines the project's list of shops, handing its base class one entry, "Default Shop".
 */
using TarvFramework.Shop;

namespace TarvFramework;

public class ShopsSettings(TarvProjectAsset project) : LanguageListSettings<ShopSetting>(project, [new("Default Shop")])
{
    public override string FILENAME => "shops";
    public override TarvDataType DataType => TarvDataType.Shop;
}
