using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>What holds for the whole game. Fields of subsystems that are still to be written join at their places.</summary>
public class GameSettings(TarvProjectAsset project) : BlockSettings(project)
{
    /// <summary>Which two axes are horizontal.</summary>
    public HorizontalPlaneType horizontalPlane;

    /// <summary>The screen for which all boxes are laid out.</summary>
    public Vector2 defaultScreen = new(1920, 1080);

    /// <summary>Pixels kept free at the left, top, right and bottom.</summary>
    public Vector4 guiPadding;
    public GUIScaleMode guiScaleMode;
    public TextAnchor guiAnchor;
    public RaycastType raycastType;

    /// <summary>Belongs to the project's data, so it begins anew when that is loaded again.</summary>
    public GameStatistic statistic = new();
    public HaldenWrapper haldenWrapper = new();

    public override string FILENAME => "gameSettings";
}

/// <summary>What the player has done so far. Its counters are still to be written.</summary>
public class GameStatistic : BaseData;
