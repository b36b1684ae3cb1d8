/*
 * Declares three menu parts as plain settings without behaviour of their own; each infoDisplay is
 * null until something assigns it.
 */
namespace TarvFramework.Menu.Parts;

public class CombatantMenuPart : BaseMenuPart
{
    public bool showOkButton;
    public bool showCancelButton;
    public CombatantInformationDisplay? infoDisplay;
}

public class GroupCombatantMenuPart : BaseMenuPart
{
    public bool showOkButton;
    public bool showCancelButton;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    /// <summary>
    /// The default accepts members from either list; Battle ignores selections from NonBattle.
    /// </summary>
    public GroupMenuCombatantScope scope = GroupMenuCombatantScope.Both;
    public BaseCombatantInformationDisplay? infoDisplay;
}

public class InformationMenuPart : BaseMenuPart
{
    public InformationDisplay? infoDisplay;
}
