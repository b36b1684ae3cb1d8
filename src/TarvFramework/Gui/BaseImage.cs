using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class BaseImage : BaseData
{
    public bool useImage;
    public Texture? image;
    public int color;
    public bool useAlphaMask;
    public bool useMaterial;
    public Material? maskMaterial;
    public PictureFit scaleMode;
    public bool alphaBlend = true;
    public float imageAspect;
    public Material? material;

    public virtual void Show(Rect bounds) => throw new NotImplementedException();
}

public class BackgroundImage : BaseData
{
    [TarvEditorInfo(TarvDataType.GUIBox)] public int boxID;
    public BaseImage? image;

    public void Init() => throw new NotImplementedException();
}

public class InactiveColor : BaseData
{
    public bool setBC;
    public Color bColor;
    public bool setCC;
    public Color cColor;
    public bool setColor;
    public Color color;

    public void SetColors() => throw new NotImplementedException();
}

public class PortraitPosition : BaseData
{
    public Vector2 position;
    public TextAnchor anchor;
    public PortraitBoxPosition boxPosition;
    public bool isRelative;
    public TextAnchor relativeTo;
    public PortraitScaleType scaleType;
    public bool setSize;
    public Vector2 imageSize = new(100, 100);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: verticalScale
    }

    public void Show(IPortrait portrait, Rect boxBounds) => throw new NotImplementedException();
}

public enum PortraitBoxPosition { Behind = 0, Within = 1, InFront = 2 }

public enum PortraitScaleType { None = 0, Horizontal = 1, Vertical = 2 }
