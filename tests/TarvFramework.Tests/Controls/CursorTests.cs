/*
 * Checks which picture the cursor shows when several reasons for a special cursor exist at once.
 * The constructor gives every CursorChange of the settings a texture named after its field, so
 * that a test can compare the name of the shown picture with a field name. Reasons are then added
 * and removed, partly by direct calls and partly through battle actions. All tests share the setup
 * of one world per test, which Dispose ends.
 */
using System;
using System.Linq;
using Halden;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests.Controls;

public class CursorTests : IDisposable
{
    /// <summary>
    /// Field initializers run from top to bottom, so the game has started before the next field
    /// reads its cursor settings from Tarv.
    /// </summary>
    private readonly World world = new Fighters
    {
        Abilities = () => [new("Strike") { level = [new() { active = new() { targetSettings = new() { targetRange = TargetRange.None } } }] }],
    }.Start();

    private readonly CursorSettings cursor = Tarv.Control.Cursor;

    public CursorTests()
    {
        // Reflection also reaches cursors that no test mentions. A wrong choice therefore shows up
        // by its own name and not as a missing picture.
        foreach (var field in typeof(CursorSettings).GetFields().Where(field => field.FieldType == typeof(CursorChange)))
            ((CursorChange)field.GetValue(cursor)!).texture = new(1, 1) { Name = field.Name };
        // The default cursor is shown only now, since its texture did not exist before the loop.
        cursor.ShowCursor(CursorType.Default);
    }

    public void Dispose() => world.Dispose();

    private string? Shown => world.Cursor.Picture?.Name;

    [Fact]
    public void TheMostUrgentReasonDecidesTheCursor()
    {
        var (first, second) = (new CursorChange { texture = new(1, 1) { Name = "first" } }, new CursorChange { texture = new(1, 1) { Name = "second" } });
        // The rows build on each other, so their order matters. A target selection hides the
        // action cursor, and a custom cursor hides both. The second custom cursor is shown twice
        // but removed once, and "first" returns at once: showing it again adds no second entry.
        foreach (var (act, shown) in new (Action, string)[]
        {
            (() => cursor.ShowCursor(CursorType.InActionEnemy), "inActionEnemy"),
            (() => cursor.ShowTargetValid(new() { targetType = TargetType.Ally }), "targetAllyValid"),
            (() => cursor.ShowTargetInvalid(new() { targetType = TargetType.Enemy }), "targetEnemyInvalid"),
            (() => cursor.ShowCustomCursor(first), "first"),
            (() => cursor.ShowCustomCursor(second), "second"),
            (() => cursor.ShowCustomCursor(second), "second"),
            (() => cursor.RemoveCustomCursor(second), "first"),
            (() => cursor.RemoveCustomCursor(first), "targetEnemyInvalid"),
            (cursor.RemoveTargetSelection, "inActionEnemy"),
            (() => cursor.RemoveCursor(CursorType.InActionEnemy), "defaultCursor"),
        })
        {
            act();
            Assert.Equal(shown, Shown);
        }
    }

    [Fact]
    public void TheActionCursorStaysUntilTheLastActionHasEnded()
    {
        BaseAction[] actions = [new NoneAction(Make(new Group(1))), new NoneAction(Make(new Group(1)))];
        Array.ForEach(actions, Tarv.Battle.Actions.AddActive);
        // One of two actions is still active, so the cursor must stay. It falls back to the
        // default only when the other is removed as well.
        Tarv.Battle.Actions.RemoveActive(actions[0]);
        Assert.Equal("inActionAlly", Shown);
        Tarv.Battle.Actions.RemoveActive(actions[1]);
        Assert.Equal("defaultCursor", Shown);
    }

    [Fact]
    public void ReasonsOfAnEarlierGameAreForgotten()
    {
        cursor.ShowCursor(CursorType.InActionPlayer);
        Tarv.Control.Clear();
        cursor.ShowCursor(CursorType.InActionEnemy);
        // If Clear had left the player's reason in place, it would show up again here instead of
        // the default cursor.
        cursor.RemoveCursor(CursorType.InActionEnemy);
        Assert.Equal("defaultCursor", Shown);
    }

    [Fact]
    public void TheCursorShowsTheAttackRangeOfTheLatestUser()
    {
        cursor.showAttackRangeCursor = true;
        var (tired, ready) = (Make(Tarv.Game.ActiveGroup), Make(Tarv.Game.ActiveGroup));
        (tired.Battle.DelayTime, ready.AI.AIControlled) = (5, false);
        cursor.ShowAttackRange(tired);
        Assert.Equal("outOfAttackRange", Shown);
        cursor.ShowAttackRange(ready);
        Assert.Equal("inAttackRange", Shown);
        cursor.RemoveAttackRange(ready);
        Assert.Equal("outOfAttackRange", Shown);
    }
}
