using Halden;

namespace TarvFramework;

public enum HUDNavigationType
{
    Separation = 0, North = 1, East = 2, South = 3, West = 4, Interaction = 5, Combatant = 6, NavigationMarker = 7,
}

/// <summary>One kind of thing on a compass bar.</summary>
public class HUDNavigation : BaseData
{
    public HUDNavigationType type;

    /// <summary>Ticks between two points of the compass.</summary>
    public int separations = 1;

    /// <summary>World units.</summary>
    public float rangeInteractions = 30;
    public InteractionCheck? interaction;
    public Range? rangeCombatant;

    /// <summary>The members of one faction, not of one side.</summary>
    public bool showFaction;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;
    public TargetType combatantType = TargetType.Enemy;

    /// <summary>The type of the markers that are shown.</summary>
    public string markerType = "";
    public NavigationLabelHUD[] content = [];

    /// <summary>Draws the skin's box behind each entry.</summary>
    public bool box;
    public bool noFlash;

    /// <summary>Entries are as large as <see cref="bounds"/>, whatever they show.</summary>
    public bool forceSize;
    public bool outsideBounds;

    /// <summary>Counts from the entry's place on the bar.</summary>
    public Rect bounds = new(0, 0, 300, 100);
    public bool showBackground;
    public DisplayImage? bg;
    public bool expandBoundsBG;
}
