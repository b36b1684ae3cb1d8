/*
 * Holds only settings, without logic: two object selections, the orientation to test between them
 * (front by default), and a choice of transform vector.
 */
namespace TarvFramework;

public enum TransformVectorOrigin { Position = 0, Rotation = 1, Scale = 2 }

public class CheckOrientation : BaseData
{
    public EventObjectSetting fromObject = new();
    public EventObjectSetting toObject = new();
    public Orientation orientation = Orientation.Front;
    public HorizontalPlaneType horizontalPlane;
    public Needed needed;
}
