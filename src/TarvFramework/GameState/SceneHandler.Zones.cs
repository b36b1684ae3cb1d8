using System;
using System.Collections.Generic;
using System.Numerics;

namespace TarvFramework;

// The zones of the loaded scene, and the marks that lead the player.
public partial class SceneHandler
{
    public void AddNoSpawn(BaseColliderZone s) => throw new NotImplementedException();

    public void AddNoClickMove(BaseColliderZone s) => throw new NotImplementedException();

    public void AddNoRandomPatrol(BaseColliderZone s) => throw new NotImplementedException();

    public void AddMoveAIArea(MoveAIArea area) => throw new NotImplementedException();

    public void ClearZones() => throw new NotImplementedException();

    public bool WithinNoSpawn(Vector3 point) => throw new NotImplementedException();

    public bool WithinNoClickMove(Vector3 point) => throw new NotImplementedException();

    public bool WithinNoRandomPatrol(Vector3 point) => throw new NotImplementedException();

    /// <summary>Moves the aim of a combatant's way to where its AI may walk.</summary>
    public void GetPointWithinMoveAIArea(Combatant user, ref Vector3 point, Vector3 origin) => throw new NotImplementedException();

    /// <summary>Keeps a copy.</summary>
    public void SetNavigationMarker(string name, NavigationMarker marker) => throw new NotImplementedException();

    public void RemoveNavigationMarker(string name) => throw new NotImplementedException();

    public void ClearNavigationMarkers() => throw new NotImplementedException();

    public void SetQuestMarkers(int questID, List<NavigationMarker> marker) => throw new NotImplementedException();

    public void RemoveQuestMarkers(int questID) => throw new NotImplementedException();

    public void ClearQuestMarkers() => throw new NotImplementedException();

    /// <summary>Something changed that the markers' places may depend on.</summary>
    public void MarkNavigationMarkerRecalculation() => throw new NotImplementedException();

    /// <summary>A new list of those that have a place in the present scene.</summary>
    public List<NavigationMarker> GetNavigationMarkers(string markerType) => throw new NotImplementedException();
}
