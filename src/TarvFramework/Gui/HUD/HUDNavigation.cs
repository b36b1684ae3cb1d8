using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>What an entry of a compass bar shows. "Separation" stands for the small marks between north, east, south and west.</summary>
public enum HUDNavigationType
{
    Separation = 0, North = 1, East = 2, South = 3, West = 4, Interaction = 5, Combatant = 6, NavigationMarker = 7,
}

/// <summary>One kind of entry on a compass bar.</summary>
public class HUDNavigation : BaseData
{
    public HUDNavigationType type;

    /// <summary>The number of small marks between two neighbouring points of the compass, for example between north and east.</summary>
    public int separations = 1;

    /// <summary>Maximum distance from the player at which things to interact with are shown, in units.</summary>
    public float rangeInteractions = 30;

    /// <summary>The types of interactions that are shown, such as shops or save points; null for all types.</summary>
    public InteractionCheck? interaction;

    /// <summary>Maximum distance from the player at which combatants are shown; null for no limit.</summary>
    public Range? rangeCombatant;

    /// <summary>
    /// Whether to show the members of the faction <see cref="factionID"/>. Otherwise <see cref="combatantType"/> decides who is shown.
    /// </summary>
    public bool showFaction;
    [TarvEditorInfo(TarvDataType.Faction)] public int factionID;

    /// <summary>
    /// Which combatants are shown, as seen by the player's group: its own members, allies, enemies or all;
    /// used only if <see cref="showFaction"/> is false.
    /// </summary>
    public TargetType combatantType = TargetType.Enemy;

    /// <summary>The type of the navigation markers that are shown; used only if <see cref="type"/> is "NavigationMarker".</summary>
    public string markerType = "";

    /// <summary>
    /// Maximum distance of objects and markers from the middle of the bar, in degrees; 0 for no limit. Objects and markers
    /// that are farther to the side appear at this distance.
    /// </summary>
    public float sideLimit;

    /// <summary>What each entry shows. In the texts, "%n", "%d" and "%i" are the name, description and icon of the entry's object.</summary>
    public NavigationLabelHUD[] content = [];

    /// <summary>Whether to draw the GUI skin's box behind each entry.</summary>
    public bool box;
    public bool noFlash;

    /// <summary>
    /// Whether all entries are as large as <see cref="bounds"/>. Otherwise each is only as large as its content, up to this size.
    /// </summary>
    public bool forceSize;

    /// <summary>
    /// Whether the immediate-mode GUI shows a label completely if it extends beyond its entry. Otherwise the label is cut off at
    /// the entry's edge. The canvas always shows labels completely.
    /// </summary>
    public bool outsideBounds;

    /// <summary>The size of each entry, and its offset from the point on the compass bar that marks its direction.</summary>
    public Rect bounds = new(0, 0, 300, 100);
    public bool showBackground;
    public DisplayImage? bg;

    /// <summary>Whether the immediate-mode GUI enlarges each entry to include the picture behind it. The canvas always does this.</summary>
    public bool expandBoundsBG;

    internal HUDFrame Frame => new(box, noFlash, outsideBounds, showBackground ? bg : null);

    #region Fixed directions: points of the compass, and ticks

    private int FixedDirections => type switch
    {
        HUDNavigationType.Separation => Math.Max(0, separations) * 4,
        < HUDNavigationType.Interaction => 1,
        _ => 0,
    };

    /// <summary>
    /// Returns the direction of a point of the compass, or of a small mark between two points, in degrees. Marks 0 to 3 are the first ones
    /// after north, east, south and west. Marks 4 to 7 are the second ones, and so on.
    /// </summary>
    private float GetFixedDirection(int index, float north) => type == HUDNavigationType.Separation
        ? north + index % 4 * 90 + 90f / (separations + 1) * (index / 4 + 1) : north + ((int)type - 1) * 90;

    #endregion

    #region Things in the scene

    /// <summary>
    /// Returns the interactions or combatants in the scene that may need an entry of this kind on the compass
    /// bar. The next call overwrites the returned list.
    /// </summary>
    private List<NavigationTarget> FindTargets(NavigationHUDContent navHUD)
    {
        var (found, leader) = (navHUD.Targets, navHUD.Leader!);
        found.Clear();
        if (type == HUDNavigationType.Interaction)
            FindInteractions(found, leader.SpawnedObject!.Transform.Position);
        else if (type == HUDNavigationType.Combatant)
            foreach (var combatant in FindCombatants(leader))
                if (combatant != leader && combatant.SpawnedObject.Alive() is { } spawned)
                    found.Add(new(combatant, spawned, true));
        return found;
    }

    private void FindInteractions(List<NavigationTarget> found, Vector3 from)
    {
        foreach (var known in (interaction ?? new()).GetAll())
            if (known.IsAlive())
                found.Add(new(known, known.WorldObject,
                    known.CheckConditions() && Vector3.Distance(from, known.Transform.Position) <= rangeInteractions));
    }

    private List<Combatant> FindCombatants(Combatant leader)
    {
        var all = Tarv.Game.Combatants;
        if (showFaction)
            return all.GetFactionMembers(leader, factionID, addPlayerGroup: true, rangeCombatant, isDead: Consider.No);
        return combatantType switch
        {
            TargetType.Self => leader.Group.GetGroup().FindAll(member => rangeCombatant?.InRange(leader, member) != false),
            TargetType.All => all.Get(leader, addPlayerGroup: true, rangeCombatant, isDead: Consider.No),
            _ => all.Get(leader, addPlayerGroup: false, rangeCombatant, combatantType == TargetType.Enemy ? Consider.Yes : Consider.No, isDead: Consider.No),
        };
    }

    #endregion

    #region Entries

    public MultiNavigationHUDContent CreateLabel(GUIBox box, IContentSimple? info)
    {
        List<BaseLabel> labels = [];
        foreach (var label in content)
            label.Create(box, labels, new(Vector2.Zero, bounds.Size), info);
        return new(box, this, labels, bounds);
    }

    /// <summary>
    /// Returns the labels for an entry that doesn't stand for an object in the scene, such as "N" for north. They are
    /// created only once, since all such entries look the same.
    /// </summary>
    private MultiNavigationHUDContent Share(GUIBox box, NavigationHUDContent navHUD) =>
        navHUD.Shared.TryGetValue(this, out var known) ? known : navHUD.Shared[this] = CreateLabel(box, null);

    /// <summary>
    /// Returns the labels that the bar shows for an object in the scene. They
    /// are created only once for each bar, and then stored with the object.
    /// </summary>
    private MultiNavigationHUDContent Describe(GUIBox box, WorldObject shown, NavigationHUDContent navHUD)
    {
        var cache = shown.GetOrAdd<NavHUDComponent>();
        if (cache.GetHUDContent(navHUD) is { } known)
            return known;
        var made = CreateLabel(box, ComponentHelper.GetContent(shown));
        cache.SetHUDContent(navHUD, made);
        return made;
    }

    /// <summary>
    /// Finds everything that the bar shows now, and adds an entry for each to the bar's content. Used by the immediate-mode GUI.
    /// </summary>
    internal void Create(GUIBox box, NavigationHUDContent navHUD)
    {
        for (var i = 0; i < FixedDirections; i++)
            if (navHUD.CheckPosition(GetFixedDirection(i, navHUD.North), out var place))
                navHUD.Content.Add((place, Share(box, navHUD)));
        if (!navHUD.HasViewer)
            return;
        foreach (var target in FindTargets(navHUD))
            if (target.IsShown && navHUD.CheckPosition(navHUD.GetDirection(target.Object.Transform.Position), out var place, sideLimit))
                navHUD.Content.Add((place, Describe(box, target.Object, navHUD)));
        foreach (var marker in FindMarkers(navHUD))
            for (var i = 0; i < marker.Count; i++)
                if (navHUD.CheckPosition(navHUD.GetDirection(marker[i]), out var place, sideLimit))
                    navHUD.Content.Add((place, Share(box, navHUD)));
    }

    /// <summary>Adds sample entries to the bar's content for an editor's preview, where there is no scene.</summary>
    internal void CreateEditor(GUIBox box, NavigationHUDContent navHUD)
    {
        for (var i = 0; i < FixedDirections; i++)
            Put(GetFixedDirection(i, navHUD.North), null);
        if (type == HUDNavigationType.Interaction)
            Put(20, Tarv.SceneObjects.Count > 0 ? Tarv.SceneObjects.Get(0) : null);
        else if (type == HUDNavigationType.Combatant)
            Put(-20, Tarv.Combatants.Create(0, new Group(0)));
        else if (type == HUDNavigationType.NavigationMarker)
            Put(-60, null);

        void Put(float direction, IContentSimple? shown)
        {
            if (navHUD.CheckPosition(direction, out var place))
                navHUD.Content.Add((place, CreateLabel(box, shown)));
        }
    }

    private List<NavigationMarker> FindMarkers(NavigationHUDContent navHUD)
    {
        var found = navHUD.FoundMarkers;
        found.Clear();
        if (type == HUDNavigationType.NavigationMarker)
            Tarv.Game.Scene.GetNavigationMarkers(markerType, found);
        return found;
    }

    #endregion

    #region On the canvas

    /// <summary>Creates the objects on the canvas that show fixed directions, such as north. Called once for each layout.</summary>
    internal void CreateCardinalObjects(GUIBox box, WorldObject parent, NavigationHUDContent navHUD)
    {
        for (var i = 0; i < FixedDirections; i++)
        {
            var made = Share(box, navHUD).CreateObjects(new(Secure(GetFixedDirection(i, navHUD.North)), navHUD.Line), parent, navHUD);
            box.uiComponent.Alive()?.AddNoPrefab(made.WorldObject.GetOrAdd<RectLayout>());
        }
    }

    /// <summary>
    /// Creates, moves and hides the objects on the canvas that show the directions of combatants,
    /// markers and other targets. Called every frame.
    /// </summary>
    internal void CreateObjects(GUIBox box, WorldObject parent, NavigationHUDContent navHUD)
    {
        if (!navHUD.HasViewer)
            return;
        foreach (var target in FindTargets(navHUD))
        {
            var direction = Secure(navHUD.GetDirection(target.Object.Transform.Position));
            if (navHUD.Entries.TryGetValue(target.Key, out var entry))
                entry.Follow(direction, target.IsShown, navHUD.Frame);
            else if (target.IsShown)
                navHUD.Entries[target.Key] = Make(Describe(box, target.Object, navHUD), direction);
        }
        foreach (var marker in FindMarkers(navHUD))
            Follow(marker);

        NavHUDElementComponent Make(MultiNavigationHUDContent entry, float direction)
        {
            var made = entry.CreateObjects(new(direction, navHUD.Line), parent, navHUD);
            made.SideLimit = sideLimit;
            made.Follow(direction, true, navHUD.Frame);
            // Makes the box also apply its colour to the new object.
            box.uiComponent!.ContentUpdated = true;
            return made;
        }

        void Follow(NavigationMarker marker)
        {
            navHUD.Markers[marker] = navHUD.Frame;
            marker.CheckHUDList();
            for (var i = 0; i < marker.Count; i++)
            {
                var direction = Secure(navHUD.GetDirection(marker[i]));
                if (i >= marker.HUDList!.Count)
                    marker.HUDList.Add(Make(Share(box, navHUD), direction));
                else
                    marker.HUDList[i].Alive()?.Follow(direction, true, navHUD.Frame);
            }
        }
    }

    private static float Secure(float direction)
    {
        ValueHelper.SecureRotation(ref direction);
        return direction;
    }

    #endregion
}

/// <summary>Something in the scene that a compass bar can show, and whether it is shown now.</summary>
/// <param name="Key">The interaction or combatant that the target stands for.</param>
internal readonly record struct NavigationTarget(object Key, WorldObject Object, bool IsShown);
