using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class DisplayTextSettings : BaseData
{
    [TarvEditorArray(TarvDataType.Language)] public string[] text = [];
    public TextFormat textFormat = new();
    public GuiSkin? textSkin;
    public bool countToValue;

    /// <summary>Percent.</summary>
    public float startCountFrom;
    public EaseType countInterpolate;

    /// <summary>Seconds.</summary>
    public float countTime = 1;
    public bool mountText;
    public string posChild = "";
    public bool localSpace;
    public TarvMoveEvent? moveEvent;

    /// <summary>Seconds.</summary>
    public float destroyTime = 3;
    public bool usePositionOrder;
    public DisplayTextPosition[] position = [new()];
    public bool useFlash;
    public bool flashChildren;
    public bool shared;
    public bool setProp;
    public string prop = "";
    public bool isFloat;
    public FadeColorSettings? flash;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: baseOffset
    }

    public DisplayTextPosition[] Position => throw new NotImplementedException();

    public void ShowText(string info, WorldObject obj) => throw new NotImplementedException();

    public void ShowNumber(int info, WorldObject obj) => throw new NotImplementedException();

    public string CreateObjects(WorldObject obj) => throw new NotImplementedException();
}

public class DisplayTextPosition : BaseData
{
    public Vector3 baseOffset;
    public Vector3 randomOffsetFrom;
    public Vector3 randomOffsetTo;
}
