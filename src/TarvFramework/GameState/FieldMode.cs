namespace TarvFramework;

/// <summary>What actions do to the player's controls outside battles.</summary>
public class FieldMode : BaseData
{
    /// <summary>Outside battles the player can't walk about while his figure performs an action.</summary>
    public bool blockPlayerControl;

    /// <summary>Outside battles the player can't walk about while a battle menu is open.</summary>
    public bool playerBattleMenu;

    /// <summary>Outside battles the player can't move the camera while his figure performs an action.</summary>
    public bool blockCameraControl;

    /// <summary>Outside battles the player can't move the camera while a battle menu is open.</summary>
    public bool cameraBattleMenu;
    public bool canCounter = true;
}
