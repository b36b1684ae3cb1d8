using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;
using TarvFramework.UI;

namespace TarvFramework;

public enum HUDControlType { PositiveButton = 0, NegativeButton = 1, Axis = 2, Joystick = 3 }

/// <summary>A button or stick on a touch screen, which moves input keys.</summary>
public class HUDControl : BaseData
{
    public HUDControlType type;
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;

    /// <summary>Which axis moves the first key; a stick's second key has the other one.</summary>
    public ColumnFill axisType = ColumnFill.Horizontal;
    public bool invertAxis;
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID2;
    public bool invertAxis2;

    /// <summary>Inside the control.</summary>
    public Vector2 axisCenter;

    /// <summary>How far from there the key is fully moved.</summary>
    public float maxDist = 50;

    // Lets a finger go that is too far away, or that has left a button.

    public bool autoRelease;
    public float releaseDist = 200;
    public bool autoRelB;
    public BaseImage image = new();
    public Rect imgBounds = new(0, 0, 100, 100);
    public bool usePressed;
    public BaseImage? pressedImage;
    public Rect pImgBounds = new(0, 0, 100, 100);

    /// <summary>Seconds that the pressed picture stays.</summary>
    public float pTime;
    public bool box;
    public bool noFlash;
    public Rect bounds = new(0, 0, 300, 100);
    public bool showBackground;
    public DisplayImage? bg;

    /// <summary>It was used a moment ago.</summary>
    public bool IsPressed => throw new NotImplementedException();

    /// <summary>How far the stick is off its place.</summary>
    public Vector2 PositionOffset => throw new NotImplementedException();

    public void Tick(ControlHUDContent hudContent, int index) => throw new NotImplementedException();

    public void Close() => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public void CreateObjects(GUIBox guiBox, WorldObject parent) => throw new NotImplementedException();
}

public class ControlHUDContent : GUIBoxContent
{
    public ControlHUDContent(ControlHUDSetting setting) => throw new NotImplementedException();

    // By the control's index; the second keys are those of sticks.

    public List<InputKey> Keys => throw new NotImplementedException();

    public List<InputKey?> Keys2 => throw new NotImplementedException();
}
