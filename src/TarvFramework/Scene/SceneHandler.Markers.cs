using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// The marks that lead the player.
public partial class SceneHandler
{
    private readonly OrderedDictionary<string, NavigationMarker> markers = [];
    private readonly OrderedDictionary<int, List<NavigationMarker>> questMarkers = [];

    /// <summary>The markers' places must be looked for anew.</summary>
    internal bool MarkersChanged { get; private set; } = true;

    /// <summary>Something changed that the markers' places may depend on.</summary>
    public void MarkNavigationMarkerRecalculation() => MarkersChanged = true;

    /// <summary>Keeps a copy.</summary>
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

    /// <summary>Keeps the list itself. Saved games leave it out, since the quest sets it again.</summary>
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

    /// <summary>A new list of those that have a place in the present scene.</summary>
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

        // Also those of other types, since the mark that something has changed ends here.
        void Check(NavigationMarker marker)
        {
            marker.Check(scene, MarkersChanged || marker.HasLost);
            if (marker.markerType == markerType && marker.Found)
                found.Add(marker);
        }
    }
}
