using TarvFramework;
using TarvFramework.UI;

namespace Content;

/// <summary>The menus for fights in which the player has time to think. Duels are fought with strokes and need no menu.</summary>
internal sealed class BattleMenus : SectionContent<BattleMenusSettings>
{
    protected override void Fill(BattleMenusSettings section)
    {
        section.data = ById<BattleMenuID, BattleMenu>(new()
        {
            [BattleMenuID.Fighters] = new("Fighters")
            {
                userHighlight = Acts,
                item =
                [
                    // Attacks with the ability of the player's class, because his base attack needs a stroke on the screen.
                    Command(BMItemType.ClassAbility, new ClassAbilityBattleMenuItem
                    {
                        button = Words.Named(("攻撃", "敵に斬りかかる。"), ("Attack", "Cut at an enemy."), ("攻击", "挥刀攻击敌人。")),
                    }),
                    Command(BMItemType.Ability, new AbilityBattleMenuItem
                    {
                        limitAbilityType = true, abilityTypeID = (int)AbilityTypeID.Sword,
                        button = Words.Named(("技", "帳面の「修行」で会得した技を使う。"), ("Arts", "Use what you have learned under Practice."), ("招式", "使用在手记“修行”中学会的招式。")),
                    }),
                    Command(BMItemType.Item, new ItemBattleMenuItem
                    {
                        button = Words.Named(("持ち物", "戦いで役に立つ持ち物を使う。"), ("Bag", "Use something from your bag."), ("行囊", "使用携带的、战斗中有用的物品。")),
                    }),
                    Command(BMItemType.Defend, new DefendBattleMenuItem
                    {
                        button = Words.Named(("防御", "次の手番まで身を守る。"), ("Defend", "Take less harm until your next turn."), ("防御", "到下一回合前减少伤害。")),
                    }),
                    Command(BMItemType.GridMove, new GridMoveBattleMenuItem
                    {
                        button = Words.Named(("移動", "別のマスへ歩く。"), ("Move", "Walk to another square."), ("移动", "走到另一格。")),
                    }),
                    Face, Wait, Retreat,
                ],
            },
            // Lists the abilities in the menu itself, so only the choice of a target opens another box. The command to walk comes after the
            // abilities, because each turn already begins with the choice of a cell to walk to.
            [BattleMenuID.Board] = new("Board")
            {
                item =
                [
                    Command(BMItemType.Ability, new AbilityBattleMenuItem { limitAbilityType = true, abilityTypeID = (int)AbilityTypeID.Board, typeDisplay = BMTypeDisplay.List }),
                    Command(BMItemType.GridMove, new GridMoveBattleMenuItem
                    {
                        button = Words.Named(("移動", "別のマスへ歩く。手番に一度だけ。"), ("Move", "Walk to another square, once a turn."), ("移动", "走到另一格，每回合一次。")),
                    }),
                    Face,
                    Command(BMItemType.GridExamine, new GridExamineBattleMenuItem
                    {
                        button = Words.Named(("見渡す", "マスと、相手の歩ける範囲を見る。自分のマスで戻る。"), ("Look around", "See the squares, and how far the others can walk. Your own square leads back."), ("观察", "查看格子与对手能走多远。选自己的格子可返回。")),
                    }),
                    Wait, Retreat,
                ],
            },
        });
        foreach (var menu in section.data)
        {
            menu.guiBoxID = (int)GUIBoxID.BattleMenu;
            // The lists that commands open have their own box, because the menu's box ignores clicks for half a second.
            menu.useSubBoxes = true;
            menu.abilityTypeBoxID = menu.abilityBoxID = menu.itemTypeBoxID = menu.itemBoxID = menu.targetBoxID = (int)GUIBoxID.BattleList;
            menu.useDesc = true;
            menu.descBoxID = (int)GUIBoxID.BattleHint;
            menu.selectLastTarget = true;
            menu.backButton = Back;
        }
    }

    /// <summary>A ring around the feet of the fighter who is choosing an action.</summary>
    private static HighlightSceneObjectSetting Acts => new()
    {
        useCursor = true, cursorPrefab = BoardCells.Lying("ring", "#c8402be0").template, cursorMount = new() { offset = new(0, 0.02f, 0), rotationOffset = new(90, 0, 0) },
    };

    private static BattleMenuItem Face => Command(BMItemType.GridOrientation, new GridOrientationBattleMenuItem
    {
        button = Words.Named(("向き", "向きを変える。"), ("Face", "Choose which way to face."), ("转向", "改变朝向。")),
    });

    private static BattleMenuItem Wait => Command(BMItemType.End, new EndBattleMenuItem
    {
        button = Words.Named(("待つ", "何もせずに手番を終える。"), ("Wait", "End the turn without an action."), ("等待", "不行动，结束回合。")),
    });

    private static BattleMenuItem Retreat => Command(BMItemType.Escape, new EscapeBattleMenuItem
    {
        button = Words.Named(("退く", "戦いから退く。"), ("Retreat", "Leave the fight."), ("撤退", "离开战斗。")),
    });

    private static AddBackButton Back => new()
    {
        type = AddButtonType.Last, useCustomButton = true, customButton = new("") { button = Words.Named(("戻る", ""), ("Back", ""), ("返回", "")) },
    };

    private static BattleMenuItem Command(BMItemType type, BaseBattleMenuItem settings) => new() { type = type, settings = settings };
}
