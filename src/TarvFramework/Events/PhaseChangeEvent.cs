using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>Runs when a faction's phase begins or ends. Its actors are the faction's members (0) and the camera (1).</summary>
public class PhaseChangeEvent : ArenaEvent
{
    /// <summary>That of everybody in the game.</summary>
    public bool blockMoveAI;

    /// <summary>Without <see cref="blockMoveAI"/>: blocks only that of the actors.</summary>
    public bool blockActorMoveAI;

    public bool blockControlMaps;
    public bool blockPlayer;
    public bool blockCamera;

    /// <summary>At the end the player and camera blocks are lowered that steps raised and didn't lower.</summary>
    public bool clearBlocks;
    public bool mainCamera = true;

    /// <summary>Another camera than the main one is found by its tag, not by its name.</summary>
    public bool cameraTag;

    /// <summary>The name or tag; without <see cref="mainCamera"/>.</summary>
    public string cameraName = "";

    /// <summary>What steps spawned from the slots is destroyed at the end.</summary>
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

    /// <summary>The list itself is kept, no copy.</summary>
    public void SetMembers(List<Combatant> members) => factionMembers = members;

    public override Transform? GetCamera() => GetCamera(mainCamera, cameraTag, cameraName);

    public override List<Combatant> GetActorCombatant(int index) => index == 0 ? factionMembers : [];

    public override List<WorldObject> GetActorObject(int index) =>
        index == 1 ? ListOf(GetCamera().Alive()?.WorldObject) : GetObjects(GetActorCombatant(index));

    public override List<WorldObject> GetWaypoint(int index) =>
        index == 1 ? [Tarv.Battle.GetArenaCenter()] : GetSpots(GetActorCombatant(index));
}
