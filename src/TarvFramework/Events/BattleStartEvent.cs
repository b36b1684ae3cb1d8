using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Runs before a battle begins.</summary>
public class BattleStartEvent : ArenaEvent
{
    /// <summary>That of everybody in the game.</summary>
    public bool blockMoveAI;

    /// <summary>Without <see cref="blockMoveAI"/>: blocks only that of actors 0 to 2.</summary>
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

    protected override EventPrefab[] Prefabs => prefab;
    protected override EventAudio[] AudioClips => audioClip;
    private protected override EventBlock Blocks => ChooseBlocks(blockMoveAI, blockControlMaps, blockPlayer, blockCamera);
    protected override bool StopsActors => !blockMoveAI && blockActorMoveAI;
    protected override bool ClearsBlocks => clearBlocks;
    protected override bool DestroysPrefabs => destroyPrefabs;

    public override Transform? GetCamera() => GetCamera(mainCamera, cameraTag, cameraName);

    protected override void WhenStarting()
    {
        for (var index = 0; index < 3; index++)
            LockCombatants(index);
    }

    protected override void WhenEnding()
    {
        for (var index = 0; index < 3; index++)
            UnlockCombatants(index);
    }

    /// <summary>The actor's combatants outlive the clearing of a scene's combatants.</summary>
    public void LockCombatants(int index)
    {
        foreach (var combatant in GetActorCombatant(index))
            Tarv.Game.Combatants.Lock(combatant);
    }

    public void UnlockCombatants(int index)
    {
        foreach (var combatant in GetActorCombatant(index))
            Tarv.Game.Combatants.Unlock(combatant);
    }
}

/// <summary>Runs at a victory, an escape or a defeat.</summary>
public class BattleEndEvent : ArenaEvent
{
    /// <summary>That of everybody in the game.</summary>
    public bool blockMoveAI;

    /// <summary>Without <see cref="blockMoveAI"/>: blocks only that of actors 0 to 2.</summary>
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

    protected override EventPrefab[] Prefabs => prefab;
    protected override EventAudio[] AudioClips => audioClip;
    private protected override EventBlock Blocks => ChooseBlocks(blockMoveAI, blockControlMaps, blockPlayer, blockCamera);
    protected override bool StopsActors => !blockMoveAI && blockActorMoveAI;
    protected override bool ClearsBlocks => clearBlocks;
    protected override bool DestroysPrefabs => destroyPrefabs;

    public override Transform? GetCamera() => GetCamera(mainCamera, cameraTag, cameraName);

    /// <summary>Where a reset puts the camera: its place before the battle.</summary>
    public void SetInitialCameraPosition(Transform? parent, Vector3 position, Quaternion rotation, float fieldOfView) =>
        (InitialCamParent, InitialCamPosition, InitialCamRotation, InitialFieldOfView) = (parent, position, rotation, fieldOfView);
}
