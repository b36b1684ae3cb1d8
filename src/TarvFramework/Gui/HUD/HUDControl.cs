using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class HUDControl : BaseData
{
    public HUDControlType type;
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID;
    public ColumnFill axisType = ColumnFill.Horizontal;
    public bool invertAxis;
    [TarvEditorInfo(TarvDataType.InputKey)] public int keyID2;
    public bool invertAxis2;
    public Vector2 axisCenter;
    public float maxDist = 50;
    public bool autoRelease;
    public float releaseDist = 200;
    public bool autoRelB;
    public BaseImage image = new();
    public Rect imgBounds = new(0, 0, 100, 100);
    public bool usePressed;
    public BaseImage? pressedImage;
    public Rect pImgBounds = new(0, 0, 100, 100);

    /// <summary>Seconds.</summary>
    public float pTime;
    public bool box;
    public bool noFlash;
    public Rect bounds = new(0, 0, 300, 100);
    public bool showBackground;
    public DisplayImage? bg;

    /// <summary>Seconds.</summary>
    public float timeout;

    /// <summary>−1 means none.</summary>
    public int fingerID = -1;
    public bool pressed;
    public Vector2 pOff;
    public WorldObject? controlUIObject;

    public void Tick(ControlHUDContent hudContent, int index) => throw new NotImplementedException();

    public void SetAxis(InputKey key, float value, float c) => throw new NotImplementedException();

    public void Close() => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();
}

public class ControlHUDContent : GUIBoxContent
{
    public List<InputKey> keys = []; // TODO starts as: the first key of each control by index
    public List<InputKey> keys2 = []; // TODO starts as: each control's second key, null unless the control is a joystick
    public float scrollSize;
    public float newHeight;
    public WorldObject[] bgObject = [];
    public WorldObject[] fgObject = [];
}

public enum HUDControlType { PositiveButton = 0, NegativeButton = 1, Axis = 2, Joystick = 3 }
