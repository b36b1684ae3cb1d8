/*
 * Declares a script that carries the state of one movement of an actor in public fields; the
 * different kinds of movement share a single set of times, positions and curves, so a component
 * can describe only one movement at a time.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class ActorEventMover : Script
{
    public Transform? actor;
    public Transform? target;
    public Vector3 position;
    public CharacterMover? controller;
    public bool applyGravity;
    public float time;
    public float time2;
    public float speed;
    public Function? interpolate;
    public Vector3 startPos;
    public Vector3 distancePos;
    public float distanceReduction;
    public bool faceDirection;
    public bool ignoreHeightDistance;
    public Curve? xCurve;
    public Curve? yCurve;
    public Curve? zCurve;
    public bool curveLocalSpace;
    /// <summary>
    /// These are separate flags, not one enum value, so setting one of them doesn't clear the
    /// others.
    /// </summary>
    public bool speedToObject;
    public bool speedToPosition;
    public bool moveToPosition;
    public bool moveToDir;
    public bool curveMove;
    public ButtonClick? callback;
    public int next;
    public bool secureMove;
    public Vector3 lastPosition;

    /// <summary>Seconds.</summary>
    public float lastMoveTime;
    public float secureTime;
    public bool stopAtTarget;

    /// <summary>
    /// The curve parameters hide the fields of the same names, so the fields need "this." in here.
    /// The fields may be null but the parameters may not, so check a field before passing it.
    /// </summary>
    public void MoveByCurve(List<object> a, Curve xCurve, Curve yCurve, Curve zCurve, bool localSpace, float t) => throw new NotImplementedException();

    public void StopMoving() => throw new NotImplementedException();
}
