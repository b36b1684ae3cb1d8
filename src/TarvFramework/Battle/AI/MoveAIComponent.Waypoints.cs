using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

// What it does without a target: waypoints, patrols and idle events.
public partial class MoveAIComponent
{
    public void SetWaypoints(IReadOnlyList<WorldObject?> wp, bool randomOrder) => throw new NotImplementedException();

    public void ClearWaypoints() => throw new NotImplementedException();

    public void EventEnded() => throw new NotImplementedException();

    public void DontDestroy() { }

    public void OnSceneLoaded() { }
}
