using System.Collections.Generic;
using System.Linq;
using Halden;
using TarvFramework.UI;

namespace TarvFramework;

/// <summary>HUDs that are never seen.</summary>
internal sealed class HUDCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        if (part.Thing is GameState
            {
                inControl: Consider.No, inShop: Consider.No, inEvent: Consider.No, inSceneChange: Consider.No, inPause: Consider.No, inBattle: Consider.No,
                inMenu: Consider.No,
            } && part.Owner is { Thing: BaseHUDSetting } && part.Within<HUDSetting>() is { noDisplay: false })
            yield return Doubt(part, nameof(GameState.inControl), "the HUD is never seen: say \"Yes\" or \"Ignore\" to what may go on meanwhile");
    }
}

/// <summary>Buttons on which nothing stands.</summary>
internal sealed class ButtonCheck : DataCheck
{
    protected override IEnumerable<DataFault> Look(DataPart part)
    {
        if (part.Thing is GroupMenuItem { action: GroupMenuAction.Change or GroupMenuAction.Screen } item
            && part.Within<Menu.Parts.GroupMenuPart>() is { showActionBox: true } && item.button.All(static text => text.name == "" && !text.icon.IsAlive()))
            yield return Doubt(part, nameof(item.button), $"the button \"{item.action}\" has no text");
    }
}
