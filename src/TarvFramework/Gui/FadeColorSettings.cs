using Halden;

namespace TarvFramework;

public class FadeColorSettings : BaseData
{
    /// <summary>Seconds.</summary>
    public float time = 0.25f;
    public EaseType interpolation;
    public bool alpha = true;
    public bool red;
    public bool green;
    public bool blue;
    public bool fromCurrent;
    public Color startColor;
    public Color endColor = new(0, 0, 0, 1);
}
