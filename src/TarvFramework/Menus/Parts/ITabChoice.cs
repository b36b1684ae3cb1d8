/*
 * Lets an implementer react to a tab change, given an index and a GUI box.
 */
namespace TarvFramework;

public interface ITabChoice
{
    void TabChanged(int index, GUIBox box);
}
