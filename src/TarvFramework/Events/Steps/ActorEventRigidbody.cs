/*
 * Declares scripts that hold the state of timed effects on scene objects: turning, scaling,
 * pushing a physics body, moving a camera, centring and shaking. Each class derives directly from
 * Script and keeps its own times and start values, and none refers to another, so their states
 * don't mix. The start values are structs such as Vector3, which means they are copies and don't
 * follow the object when it moves later.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class ActorEventRotator : Script
{
    public Transform? actor;

    /// <summary>Seconds.</summary>
    public float time;

    /// <summary>Seconds.</summary>
    public float time2;
    public Function? interpolate;
    public Vector3 startRotation;
    public Vector3 rotationDistance;
    public Vector3 lastRotation;
    public float startY;
    public float distanceY;
    public bool rotateToPosition;
    public bool rotateDirection;
    public bool rotateCurve;
    public Vector3 direction;
    public Curve? xCurve;
    public Curve? yCurve;
    public Curve? zCurve;

    /// <summary>
    /// As in ActorEventMover.MoveByCurve, the curve parameters hide nullable fields of the same
    /// names.
    /// </summary>
    public void RotateByCurve(List<object> a, Curve xCurve, Curve yCurve, Curve zCurve, float t) => throw new NotImplementedException();

    public void StopMoving() => throw new NotImplementedException();
}

public class ActorEventScaler : Script
{
    public Transform? actor;
    public float time;
    public float time2;
    public Function? interpolate;
    /// <summary>
    /// A new Vector3 is (0, 0, 0), whereas an object of normal size has the scale (1, 1, 1), so
    /// this needs a value before anything is calculated from it.
    /// </summary>
    public Vector3 startScale;
    public Vector3 scaleDistance;
    public bool scale;
    public Vector3 direction;

    public void StopMoving() => throw new NotImplementedException();
}

public class ActorEventRigidbody : Script
{
    public Body? actor;
    /// <summary>
    /// 2D bodies have their own type, so the 2D case has its own set of fields, with Vector2 in
    /// place of Vector3.
    /// </summary>
    public Body2D? actor2D;

    /// <summary>Seconds.</summary>
    public float time;

    /// <summary>Seconds.</summary>
    public float time2;
    public Vector3 force;
    public Vector3 forcePosition;
    public Vector2 force2D;
    public Vector2 forcePosition2D;
    /// <summary>
    /// One number is enough, because a body in 2D turns only about the axis perpendicular to its
    /// plane.
    /// </summary>
    public float torque2D;
    public ForceMode forceMode;
    public bool is2D;
    public bool limitTime;
    public bool addForce;
    public bool addRelativeForce;
    public bool addForceAtPosition;
    public bool addTorque;

    public void Stop() => throw new NotImplementedException();
}

public class CameraEventMover : Script
{
    public Transform? cam;
    public Camera? cameraComponent;

    /// <summary>Seconds.</summary>
    public float time;

    /// <summary>Seconds.</summary>
    public float time2;
    public bool running;
    [NotStored] public CameraPosition? camPos;
    public Transform? target;
    public Function? interpolate;
    public Vector3 startPos;
    public Vector3 distancePos;
    /// <summary>
    /// A default Quaternion is (0, 0, 0, 0), not the identity rotation (0, 0, 0, 1), so both
    /// rotations must be assigned before they are used.
    /// </summary>
    public Quaternion startRot;
    public Quaternion endRot;
    public float startFoV;
    public float distanceFov;
    public bool rotating;
    public float rotateSpeed;
    public Vector3 rotationAxis;

    public void Stop() => throw new NotImplementedException();
}

public class CenterEventMover : Script
{
    /// <summary>
    /// Starts empty instead of null, so objects can be added at once, but an average over it has to
    /// allow for a Count of 0.
    /// </summary>
    public List<WorldObject> targets = [];
    public bool localSpace;
    public Vector3 offset;
    public float time;
    public float time2;

    public void ToCenter() => throw new NotImplementedException();
}

public class ShakeEventMover : Script
{
    public Transform? taret;
    public float time;
    public float time2;

    /// <summary>Seconds.</summary>
    public float hitTime;
    public bool shaking;

    /// <summary>World units.</summary>
    public float xIntensity;

    /// <summary>World units.</summary>
    public float yIntensity;

    /// <summary>World units.</summary>
    public float zIntensity;
    public Vector3 originalPosition;
    public float shakeSpeed;

    /// <summary>
    /// The parameters time, xIntensity, yIntensity and zIntensity hide the fields of the same
    /// names; speed doesn't, as the field is called shakeSpeed.
    /// </summary>
    public Transform StartShake(Combatant target, float time, float xIntensity, float yIntensity, float zIntensity, float speed) => throw new NotImplementedException();

    public void Stop() => throw new NotImplementedException();
}
