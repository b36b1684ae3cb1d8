/*
 * Sets up a single class, Swordsman, and gives it the measured cut as its class ability.
 */
using TarvFramework;

namespace Content;

internal sealed class Classes : SectionContent<ClassesSettings>
{
    protected override void Fill(ClassesSettings section) => section.data = ById<ClassID, Class>(new()
    {
        [ClassID.Swordsman] = new("Swordsman") { useClassAbility = true, classAbility = new() { id = (int)AbilityID.MeasuredCut } },
    });
}
