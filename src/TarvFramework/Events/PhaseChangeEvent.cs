using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>
/// An event that runs when a faction's phase begins or ends. Its actors are the faction's members (index 0) and the camera (index 1).
/// </summary>
public class PhaseChangeEvent : ArenaEvent
{
    /// <summary>Whether the event pauses all move AIs in the game while it runs.</summary>
    public bool blockMoveAI;

    /// <summary>
    /// Whether the event pauses the move AIs of its actors while it runs; used only if <see cref="blockMoveAI"/> is false.
    /// </summary>
    public bool blockActorMoveAI;

    public bool blockControlMaps;
    public bool blockPlayer;
    public bool blockCamera;

    /// <summary>Whether the event unblocks the player and the camera when it ends, if its steps have left them blocked.</summary>
    public bool clearBlocks;
    public bool mainCamera = true;

    /// <summary>Whether <see cref="cameraName"/> is a tag instead of a name; used only if <see cref="mainCamera"/> is false.</summary>
    public bool cameraTag;

    /// <summary>The name or tag of the camera that the event uses; used only if <see cref="mainCamera"/> is false.</summary>
    public string cameraName = "";

    /// <summary>Whether all objects that the event's steps have spawned are destroyed at the end of the event.</summary>
    public bool destroyPrefabs;
    public EventPrefab[] prefab = [];
    public EventAudio[] audioClip = [];

    private List<Combatant> factionMembers = [];

    protected override EventPrefab[] Prefabs => prefab;
    protected override EventAudio[] AudioClips => audioClip;
    private protected override EventBlock Blocks => ChooseBlocks(blockMoveAI, blockControlMaps, blockPlayer, blockCamera);
    protected override bool StopsActors => !blockMoveAI && blockActorMoveAI;
    protected override bool ClearsBlocks => clearBlocks;
    protected override bool DestroysPrefabs => destroyPrefabs;

    /// <summary>Sets the members of the faction whose phase begins or ends. The event keeps the list itself, not a copy.</summary>
    public void SetMembers(List<Combatant> members) => factionMembers = members;

    public override Transform? GetCamera() => GetCamera(mainCamera, cameraTag, cameraName);

    public override List<Combatant> GetActorCombatant(int index) => index == 0 ? factionMembers : [];

    public override List<WorldObject> GetActorObject(int index) =>
        index == 1 ? ListOf(GetCamera().Alive()?.WorldObject) : GetObjects(GetActorCombatant(index));

    public override List<WorldObject> GetWaypoint(int index) =>
        index == 1 ? [Tarv.Battle.GetArenaCenter()] : GetSpots(GetActorCombatant(index));
}
