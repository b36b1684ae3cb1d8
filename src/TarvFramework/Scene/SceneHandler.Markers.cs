using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// Navigation markers, which show the player where to go.
public partial class SceneHandler
{
    private readonly OrderedDictionary<string, NavigationMarker> markers = [];
    private readonly OrderedDictionary<int, List<NavigationMarker>> questMarkers = [];

    /// <summary>Whether the positions of the markers have to be calculated again.</summary>
    internal bool MarkersChanged { get; private set; } = true;

    /// <summary>
    /// Marks the positions of all markers as out of date. They are calculated again the next time that markers are requested.
    /// </summary>
    public void MarkNavigationMarkerRecalculation() => MarkersChanged = true;

    /// <summary>Adds a copy of a marker. If there is already a marker with this name, replaces it.</summary>
    public void SetNavigationMarker(string name, NavigationMarker marker)
    {
        markers[name] = new(marker.GetData());
        MarkersChanged = true;
    }

    public void RemoveNavigationMarker(string name)
    {
        markers.Remove(name);
        MarkersChanged = true;
    }

    public void ClearNavigationMarkers() => markers.Clear();

    /// <summary>
    /// Replaces the navigation markers of a quest. Keeps the given list itself, not a copy. Saved games don't contain these
    /// markers, since the quests set them again after loading.
    /// </summary>
    public void SetQuestMarkers(int questID, List<NavigationMarker> marker)
    {
        questMarkers[questID] = marker;
        MarkersChanged = true;
    }

    public void RemoveQuestMarkers(int questID)
    {
        questMarkers.Remove(questID);
        MarkersChanged = true;
    }

    public void ClearQuestMarkers() => questMarkers.Clear();

    /// <summary>Returns a new list of the markers of this type that have a position in the current scene.</summary>
    public List<NavigationMarker> GetNavigationMarkers(string markerType)
    {
        var found = new List<NavigationMarker>();
        GetNavigationMarkers(markerType, found);
        return found;
    }

    internal void GetNavigationMarkers(string markerType, List<NavigationMarker> found)
    {
        var scene = Scenes.Active.Name;
        foreach (var (_, marker) in markers)
            Check(marker);
        foreach (var (_, list) in questMarkers)
            foreach (var marker in list)
                Check(marker);
        MarkersChanged = false;

        // Markers of other types are checked too, since MarkersChanged is reset for all of them.
        void Check(NavigationMarker marker)
        {
            marker.Check(scene, MarkersChanged || marker.HasLost);
            if (marker.markerType == markerType && marker.Found)
                found.Add(marker);
        }
    }
}
