using System;
using TarvFramework.UI;

namespace TarvFramework;

/// <summary>A compass bar. Angles are degrees.</summary>
public class NavigationHUDContent : GUIBoxContent
{
    public NavigationHUDContent(NavigationHUDSetting setting) => throw new NotImplementedException();

    public HorizontalPlaneType HorizontalPlane => throw new NotImplementedException();

    public float ForwardAngle => throw new NotImplementedException();

    public float LeftEnd => throw new NotImplementedException();

    public float RightEnd => throw new NotImplementedException();

    public float OneDegreeWidth => throw new NotImplementedException();

    public float HalfWidth => throw new NotImplementedException();
}
