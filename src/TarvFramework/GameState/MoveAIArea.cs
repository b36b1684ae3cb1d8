using System;
using System.Collections.Generic;
using System.Numerics;

namespace TarvFramework;

public class MoveAIArea : BaseColliderZone
{
    public void AddNoSpawn(BaseColliderZone s) => throw new NotImplementedException();

    public void AddNoClickMove(BaseColliderZone s) => throw new NotImplementedException();

    public void AddNoRandomPatrol(BaseColliderZone s) => throw new NotImplementedException();

    public void AddMoveAIArea(MoveAIArea area) => throw new NotImplementedException();

    public void WithinNoSpawn(Vector3 point) => throw new NotImplementedException();

    public void WithinNoClickMove(Vector3 point) => throw new NotImplementedException();

    public void WithinNoRandomPatrol(Vector3 point) => throw new NotImplementedException();

    public void ClearZones() => throw new NotImplementedException();

    public void SetNavigationMarker(string name, NavigationMarker marker) => throw new NotImplementedException();

    public void RemoveNavigationMarker(string name) => throw new NotImplementedException();

    public void ClearNavigationMarkers() => throw new NotImplementedException();

    public void SetQuestMarkers(int questID, List<NavigationMarker> marker) => throw new NotImplementedException();

    public void RemoveQuestMarkers(int questID) => throw new NotImplementedException();

    public void ClearQuestMarkers() => throw new NotImplementedException();

    public void MarkNavigationMarkerRecalculation() => throw new NotImplementedException();
}
