using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public abstract class BaseLabel
{
    public virtual int Length => throw new NotImplementedException();

    public virtual void ChangeX(int add) => throw new NotImplementedException();

    public virtual void ChangeY(int add) => throw new NotImplementedException();

    public virtual void SetPosition(Vector3 position) => throw new NotImplementedException();

    public virtual void SetSize(float width, float height) => throw new NotImplementedException();

    public virtual void SetHeight(float height) => throw new NotImplementedException();

    public virtual bool CheckDrop(Combatant combatant, DragInfo drag, Vector3 position) => throw new NotImplementedException();

    public virtual void NewUITyping(float length, bool show) => throw new NotImplementedException();
}

public class TextLabel
{
    public int Length => throw new NotImplementedException();

    public void ChangeX(int add) => throw new NotImplementedException();

    public void ChangeY(int add) => throw new NotImplementedException();

    public void SetSize(float width, float height) => throw new NotImplementedException();

    public void SetHeight(float height) => throw new NotImplementedException();

    public void NewUITyping(float length, bool show) => throw new NotImplementedException();
}

public class ImageLabel : BaseData
{
    public Texture? image;
    public bool alphaBlend = true;
    public float imageAspect;
    public bool useTexCoords;
    public Rect texCoords;

    public void ChangeX(int add) => throw new NotImplementedException();

    public void ChangeY(int add) => throw new NotImplementedException();

    public void NewUITyping(float length, bool show) => throw new NotImplementedException();
}

public class WaitLabel : BaseData
{
    public float time;
}

public class TooltipLabel
{
    public void Show() => throw new NotImplementedException();

    public void NewUITyping(float length, bool show) => throw new NotImplementedException();

    public void ChangeX(int add) => throw new NotImplementedException();

    public void ChangeY(int add) => throw new NotImplementedException();

    public void SetSize(float width, float height) => throw new NotImplementedException();

    public void SetHeight(float height) => throw new NotImplementedException();

    public IContentSimple GetTooltip(Vector3 position) => throw new NotImplementedException();
}
