using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Ties an object of the scene to its combatant.</summary>
public class CombatantComponent : Script
{
    [NotStored] public Combatant? combatant;
    public AddCombatant? addCombatantComponent;
    public bool registered;
    public bool inAir;
    public float verticalSpeed;
    public float horizontalSpeed;
    public Vector3 lastPosition; // TODO starts as: the position at start

    /// <summary>Seconds.</summary>
    public float lastMoveTime;
    public CharacterMover? controllerComp;
    public Body? rigidbodyComp;
    public Body2D? rigidbody2DComp;
    public NavigationAgent? navigationAgent;

    public void UpdateMovementDelta() => throw new NotImplementedException();

    public bool InAir => throw new NotImplementedException();

    public float HorizontalSpeed => throw new NotImplementedException();

    public float VerticalSpeed => throw new NotImplementedException();

    public float LastMoveTime { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void SetVelocity(Vector3 velocity) => throw new NotImplementedException();

    public bool DropInteract(DragInfo drag) => throw new NotImplementedException();
}
