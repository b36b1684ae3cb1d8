using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class DisplayText : Script, IEventStarter
{
    public DisplayTextSettings? settings;
    public WorldObject? combatant;
    public Vector3 screenPosition;
    public MoveEvent? moveEvent;
    public Color color = new(1, 1, 1, 1);
    public string text = "";
    public Color textColor;
    public Color shadowColor;
    public bool counting;
    public int value;
    public int currentValue;
    public int startValue;
    public int countDistance;

    /// <summary>Seconds.</summary>
    public float time;
    public Function? countInterpolate;
    public string textComp = "";
    public CanvasRenderer? textRenderer;

    public Color Color { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void EventEnded() => throw new NotImplementedException();

    public void DontDestroy() => throw new NotImplementedException();

    public void OnSceneLoaded() => throw new NotImplementedException();

    public WorldObject? StarterObject => throw new NotImplementedException();
}
