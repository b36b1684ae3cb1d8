using Halden;
using TarvFramework;

namespace Content;

internal sealed class BattleRules : SectionContent<BattleSettings>
{
    // The path to the chest bone, which is the same in all figures.
    private const string Chest = "Armature/mixamorig:Hips/mixamorig:Spine/mixamorig:Spine1/mixamorig:Spine2";
    private const string Head = $"{Chest}/mixamorig:Neck/mixamorig:Head";
    internal const string LeftHand = $"{Chest}/mixamorig:LeftShoulder/mixamorig:LeftArm/mixamorig:LeftForeArm/mixamorig:LeftHand";

    protected override void Fill(BattleSettings section)
    {
        // Fighters near the arena join the battle, even after it has begun.
        section.autoJoin = new() { autoJoin = true, runningBattle = true, range = new(15) };
        // Retreating always succeeds.
        section.escapeChance = new(100);
        section.enemyCounter = EnemyCounting.Numbers;
        // Fighters flinch even if they are hit in the middle of their own cut.
        section.playDamageAnim = true;
        section.menuID = (int)BattleMenuID.Fighters;
        (section.usePhaseMenu, section.phaseMenuID) = (true, (int)BattleMenuID.Board);
        section.targetMouseTouch = new(active: true);
        // By default, masks contain only the first layer, but fighters are in a layer of their own.
        section.targetLayerMask = Layers.All;
        section.targetCursorOverSelection = true;
        section.rotateToTarget = true;
        // Shows above each target's head what the chosen action would do to this target.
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
