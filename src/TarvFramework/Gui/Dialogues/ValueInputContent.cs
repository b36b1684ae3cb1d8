using System;
using System.Numerics;

namespace TarvFramework;

public class ValueInputContent : GUIBoxContent
{
    public void SetPortraitPosition(Vector3 position) => throw new NotImplementedException();

    public void Recalculate() => throw new NotImplementedException();

    public override int Selection => throw new NotImplementedException();

    public void ChangeSelection(int add) => throw new NotImplementedException();

    public void ValueInputChanged(int index) => throw new NotImplementedException();
}

public interface IValueInputChoice
{
    void ValueInputChanged(int index, GUIBox origin);
}
