namespace TarvFramework;

/// <summary>What actions do to the player's controls outside battles.</summary>
public class FieldMode : BaseData
{
    /// <summary>While the player performs an action.</summary>
    public bool blockPlayerControl;

    /// <summary>Also while a battle menu is shown.</summary>
    public bool playerBattleMenu;

    /// <summary>While the player performs an action.</summary>
    public bool blockCameraControl;

    /// <summary>Also while a battle menu is shown.</summary>
    public bool cameraBattleMenu;
    public bool canCounter = true;
}
