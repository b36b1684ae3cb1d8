using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

// Its object in the scene: where it stands, what it stands on and how it moves.
public partial class Combatant
{
    /// <summary>None while it is not spawned; also a child of the template that was spawned.</summary>
    public WorldObject? SpawnedObject { get; set; }

    public CombatantComponent? Component => throw new NotImplementedException();

    public MoveAIComponent? MoveAI => throw new NotImplementedException();

    /// <summary>The object itself where no spot was given.</summary>
    public WorldObject? BattleSpot { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>The cursor shown on it.</summary>
    public WorldObject? CursorObject { get; set; }

    public BattleGridCellComponent? GridCell { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>It stands on cells that belong to others.</summary>
    public bool HasGuestCells => throw new NotImplementedException();

    /// <summary>Keeps the place for the next spawn when the object is destroyed.</summary>
    public bool RememberPosition { get; set; }

    /// <summary>Its group is to place it anew.</summary>
    public bool RespawnFlag { get; set; }

    public float SprintEnergy { get; set; } = 10;

    public float SprintEnergyMax { get; set; } = 10;

    /// <summary>A child's path inside the template that serves as its object.</summary>
    public string PrefabRoot => throw new NotImplementedException();

    public Vector3 SpawnOffset => throw new NotImplementedException();

    /// <summary>Its width, for distances.</summary>
    public float BoxRadius => throw new NotImplementedException();

    /// <summary>Only notes the object: for who acts from an object without being spawned.</summary>
    public void SetSpawnedObjectSimple(WorldObject? spawned) => throw new NotImplementedException();

    /// <param name="yRotation">Degrees.</param>
    public WorldObject? Spawn(Vector3 position, bool setRotation, float yRotation, bool setScale, Vector3 scale) => throw new NotImplementedException();

    /// <param name="yRotation">Degrees.</param>
    public void PlaceAt(Vector3 position, bool setRotation, float yRotation, bool setScale, Vector3 scale) => throw new NotImplementedException();

    /// <summary>Exchanges the object when another template is due.</summary>
    public void CheckSpawnedPrefab() => throw new NotImplementedException();

    public void DestroyPrefab() => throw new NotImplementedException();

    public WorldObject? GetRealRootObject() => SpawnedObject.Alive()?.Transform.Root.WorldObject;

    public void StorePosition() => throw new NotImplementedException();

    public void SetMoveCell(BattleGridCellComponent? cell) => throw new NotImplementedException();

    public void AddGuestCell(BattleGridCellComponent cell) => throw new NotImplementedException();

    public void RemoveGuestCell(BattleGridCellComponent cell) => throw new NotImplementedException();

    /// <summary>Infinite when one of the two is not spawned.</summary>
    /// <param name="ignoreComRad">Measure between the centres instead of the edges.</param>
    public float DistanceTo(Combatant combatant, bool ignoreHeightDistance, bool ignoreComRad, HorizontalPlaneType horizontalPlane) => throw new NotImplementedException();

    public void LookAt(Combatant c) => throw new NotImplementedException();

    public void LookAt(Vector3 v) => throw new NotImplementedException();

    public SoundSource? GetAudioSource() => throw new NotImplementedException();

    public float GetMoveSpeed(MoveSpeedType moveType) => throw new NotImplementedException();

    public void UpdateMoveSpeed() => throw new NotImplementedException();
}
