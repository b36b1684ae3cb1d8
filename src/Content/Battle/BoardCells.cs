using System.Numerics;
using Halden;
using TarvFramework;

namespace Content;

/// <summary>What lies on the cells of the practice yard's board.</summary>
internal sealed class BoardCells : SectionContent<BattleGridCellTypesSettings>
{
    protected override void Fill(BattleGridCellTypesSettings section) => section.data = ById<BoardCellID, BattleGridCellType>(new()
    {
        [BoardCellID.Ground] = new() { languageInfo = Names("地面", "Trodden ground", "地面") },
        [BoardCellID.Mud] = new() { languageInfo = Names("泥", "Mud", "泥地"), moveCost = new(2), template = Lying("cell-mud") },
        [BoardCellID.Straw] = new()
        {
            languageInfo = Names("巻き藁", "Straw target", "草靶"), blocked = true,
            template = new() { template = Assets.Load<WorldObject>("Models/place-straw-target.glb") },
        },
        [BoardCellID.Embers] = new()
        {
            languageInfo = Names("炭火", "Embers", "炭火"), template = Lying("cell-embers"),
            cellEvent = [Happens(AbilityID.Embers, GridCellEventStartType.EndTurn)],
        },
        [BoardCellID.Herbs] = new()
        {
            languageInfo = Names("薬草", "Healing herbs", "药草"), template = Lying("cell-herbs"),
            cellEvent = [Happens(AbilityID.Herbs, GridCellEventStartType.StartTurn)],
        },
    });

    private static LanguageInfo[] Names(string japanese, string english, string chinese) => [new(japanese), new(english), new(chinese)];

    /// <summary>To who is there, without anybody's doing.</summary>
    private static GridCellEvent Happens(AbilityID ability, GridCellEventStartType startType) => new()
    {
        startType = startType, abilityID = (int)ability, animateAbility = false, factionID = (int)FactionID.Allies,
        combatantSetting = new() { id = (int)CombatantID.Master },
    };

    /// <summary>A picture flat on the ground.</summary>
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
