/*
 * Declares two GUI box contents. InformationHUDSetting in TarvFramework.UI passes itself to the
 * constructor here, whose parameter is a plain object, so the compiler doesn't check which
 * settings type arrives.
 */
using System;
using System.Numerics;

namespace TarvFramework;

public class InformationHUDContent : GUIBoxContent
{
    public InformationHUDContent(object setting) => throw new NotImplementedException();

    public void SetAutoUpdate(float interval) => throw new NotImplementedException();

    public override bool CheckClick(Vector2 position) => throw new NotImplementedException();
}

public class InteractionHUDContent : GUIBoxContent
{
    /// <summary>
    /// Null until assigned, while the arrays below start empty.
    /// </summary>
    public InteractionHUDSetting? setting;
    public MultiHUDContent[] content = [];
    public bool markUpdate;
    public BaseInteraction? lastInteraction;
    public object[] bgObject = [];
    public object[] fgObject = [];

    public override ChoiceContent? GetDragOnPosition(Vector2 position) => throw new NotImplementedException();
}
