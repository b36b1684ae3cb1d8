using Halden;

namespace TarvFramework;

public class HUDNavigation : BaseData
{
    public HUDNavigationType type;
    public int separations = 1;

    /// <summary>World units.</summary>
    public float rangeInteractions = 30;
    public InteractionCheck? interaction;
    public Range? rangeCombatant;
    public bool showFaction;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;
    public TargetType combatantType = TargetType.Enemy;
    public string markerType = "";
    public NavigationLabelHUD[] content = [];
    public bool box;
    public bool noFlash;
    public bool forceSize;
    public bool outsideBounds;
    public Rect bounds = new(0, 0, 300, 100);
    public bool showBackground;
    public DisplayImage? bg;
    public bool expandBoundsBG;
}

public enum HUDNavigationType
{
    Separation = 0, North = 1, East = 2, South = 3, West = 4, Interaction = 5, Combatant = 6, NavigationMarker = 7,
}
