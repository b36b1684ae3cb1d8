namespace TarvFramework;

/// <summary>Rules for actions and battle menus outside battles, for example whether the player can walk during an action.</summary>
public class FieldMode : BaseData
{
    /// <summary>Whether the player can't walk while their figure performs an action outside battles.</summary>
    public bool blockPlayerControl;

    /// <summary>Whether the player can't walk while a battle menu is open outside battles.</summary>
    public bool playerBattleMenu;

    /// <summary>Whether the player can't move the camera while their figure performs an action outside battles.</summary>
    public bool blockCameraControl;

    /// <summary>Whether the player can't move the camera while a battle menu is open outside battles.</summary>
    public bool cameraBattleMenu;
    public bool canCounter = true;
}
