using System;
using Halden;

namespace TarvFramework;

public class NewUIPool
{
    public void AddTextLabel(string element) => throw new NotImplementedException();

    public void AddImageLabel(string element) => throw new NotImplementedException();

    public string GetTextLabel() => throw new NotImplementedException();
}

public class UIPoolComponent : Script;
