using Halden;
using TarvFramework.UI;

namespace TarvFramework;

public class TooltipHUDContent
{
    public HUDNavigation setting = new(); // TODO starts as: `TooltipHUDSetting`, `InformationHUDSetting` or `InteractionHUDSetting`
    public MultiHUDContent[] content = [];
    public bool markUpdate;
    public object[] bgObject = [];
    public WorldObject[] fgObject = [];
}
