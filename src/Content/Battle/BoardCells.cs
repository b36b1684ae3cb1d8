using System.Numerics;
using Halden;
using TarvFramework;

namespace Content;

/// <summary>The kinds of cells on the practice yard's board.</summary>
internal sealed class BoardCells : SectionContent<BattleGridCellTypesSettings>
{
    protected override void Fill(BattleGridCellTypesSettings section) => section.data = ById<BoardCellID, BattleGridCellType>(new()
    {
        [BoardCellID.Ground] = new() { languageInfo = Words.Named(("地面", ""), ("Trodden ground", ""), ("地面", "")) },
        [BoardCellID.Mud] = new() { languageInfo = Words.Named(("泥", "足を取られ、二歩分かかる。"), ("Mud", "Takes two steps."), ("泥地", "需要两步。")), moveCost = new(2), template = Lying("cell-mud") },
        [BoardCellID.Straw] = new()
        {
            languageInfo = Words.Named(("巻き藁", "通れない。"), ("Straw target", "Blocks the way."), ("草靶", "无法通过。")), blocked = true,
            template = new() { template = Assets.Load<WorldObject>("Models/place-straw-target.glb") },
        },
        [BoardCellID.Embers] = new()
        {
            languageInfo = Words.Named(("炭火", "ここで手番を終えると火傷を負う。"), ("Embers", "Burn whoever ends a turn here."), ("炭火", "在此结束回合者会被灼伤。")), template = Lying("cell-embers"),
            cellEvent = [Happens(AbilityID.Embers, GridCellEventStartType.EndTurn)],
        },
        [BoardCellID.Herbs] = new()
        {
            languageInfo = Words.Named(("薬草", "ここで手番を始めると癒える。"), ("Healing herbs", "Heal whoever begins a turn here."), ("药草", "在此开始回合者会恢复。")), template = Lying("cell-herbs"),
            cellEvent = [Happens(AbilityID.Herbs, GridCellEventStartType.StartTurn)],
        },
    });

    /// <summary>
    /// Returns an event in which a cell uses an ability on the fighter who stands there. The effect seems to come from the
    /// cell itself, since the player sees nobody use the ability.
    /// </summary>
    private static GridCellEvent Happens(AbilityID ability, GridCellEventStartType startType) => new()
    {
        startType = startType, abilityID = (int)ability, animateAbility = false, factionID = (int)FactionID.Allies,
        combatantSetting = new() { id = (int)CombatantID.Master },
    };

    /// <summary>Returns a template that shows a picture flat on the ground.</summary>
    internal static GridCellTemplate Lying(string picture, string colour = "#ffffff", float height = 0.006f) => new()
    {
        template = Templates.Get($"{picture}-{colour.TrimStart('#')}", cell =>
        {
            var drawn = cell.Add<SpriteRenderer>();
            (drawn.Picture, drawn.Color, drawn.PixelsPerUnit) = (Assets.Load<Texture>($"Pictures/{picture}.png"), Color.FromHex(colour), 256 / BoardRules.CellSize);
        }),
        positionOffset = new Vector3(0, height, 0),
        rotationOffset = new Vector3(90, 0, 0),
    };
}
