using Halden;
using TarvFramework;

namespace Content;

internal sealed class BattleRules : SectionContent<BattleSettings>
{
    // All figures have the same bones.
    private const string Chest = "Armature/mixamorig:Hips/mixamorig:Spine/mixamorig:Spine1/mixamorig:Spine2";
    private const string Head = $"{Chest}/mixamorig:Neck/mixamorig:Head";
    internal const string LeftHand = $"{Chest}/mixamorig:LeftShoulder/mixamorig:LeftArm/mixamorig:LeftForeArm/mixamorig:LeftHand";

    protected override void Fill(BattleSettings section)
    {
        // Who stands by fights too.
        section.autoJoin = new() { autoJoin = true, runningBattle = true, range = new(15) };
        // Nobody holds who wants to go.
        section.escapeChance = new(100);
        section.enemyCounter = EnemyCounting.Numbers;
        // Whoever is hit in the middle of his own cut flinches.
        section.playDamageAnim = true;
        section.menuID = (int)BattleMenuID.Fighters;
        (section.usePhaseMenu, section.phaseMenuID) = (true, (int)BattleMenuID.Board);
        section.targetMouseTouch = new(active: true);
        // A new section's masks hold the first layer alone, and fighters stand in one of their own.
        section.targetLayerMask = Layers.All;
        section.targetCursorOverSelection = true;
        section.rotateToTarget = true;
        // Above the head of each target stands what would happen to it.
        section.targetInformation =
        [
            new()
            {
                showTargetChanges = true, targetBoxID = (int)GUIBoxID.BattleTarget,
                atTargetObject = true, targetChildName = Head, targetPositionOffset = new(0, -60),
            },
        ];
    }
}
