/*
 * Holds an ability's ID and time limit as plain data, without counting down.
 */
namespace TarvFramework;

public class RemoveTemporaryAbility
{
    [TarvEditorInfo(TarvDataType.Ability)] public int id = -1;

    /// <summary>Seconds.</summary>
    public float time;
    public EndAfter endType;
}
