using System;

namespace TarvFramework;

public class NavigationHUDContent : GUIBoxContent
{
    public NavigationHUDContent(object setting) => throw new NotImplementedException();

    public override void Init(GUIBox box) => throw new NotImplementedException();

    public override void Tick() => throw new NotImplementedException();

    public override void ShowBefore() => throw new NotImplementedException();

    public override void ShowWindow() => throw new NotImplementedException();

    public override void ShowAfter() => throw new NotImplementedException();

    public override void Closed() => throw new NotImplementedException();

    public override void Clear() => throw new NotImplementedException();
}
