using System.Numerics;

namespace TarvFramework;

public class TarvInputModule
{
    public Vector2 m_LastMousePosition;
    public Vector2 m_MousePosition;
    public InputKey? accept;
    public InputKey? cancel;
}
