using System;
using System.Numerics;
using Halden;
using TarvFramework.UI;
using Xunit;

namespace TarvFramework.Tests;

public class BattleMenuTests
{
    private const Key Accept = Key.Return, Cancel = Key.RightControl, Next = Key.N, Previous = Key.B, Nearest = Key.M;

    [Theory]
    [InlineData(GUISystemType.LegacyGUI)]
    [InlineData(GUISystemType.NewUI)]
    public void TheWayBackShowsEachListAsItWasLeft(GUISystemType gui)
    {
        using var fight = new MenuFight(fill: project => project.With<MenuSettings>(section => section.guiSystemType = gui));
        fight.Open();
        Assert.Equal("[Attack] Spirit Sword Items Defend", fight.List);
        Assert.Equal("[Sweep] Thrust", fight.Press(Key.Down, Key.Down, Accept));
        Assert.Equal("[Ronin] Monk", fight.Press(Key.Down, Accept));
        Assert.Equal("Sweep [Thrust]", fight.Press(Cancel));
        Assert.Equal("Attack Spirit [Sword] Items Defend", fight.Press(Cancel));
        Assert.Equal("Ronin [Monk]", fight.Press(Accept, Key.Down, Accept, Key.Down));
        fight.Press(Accept);
        Assert.Equal((90, false), (ArenaFight.HealthOf(fight.Monk), fight.Menus.IsOpen));
    }

    [Theory]
    [InlineData(false, false, "Attack Spirit [Sword] Items Defend", "[Attack] Spirit Sword Items Defend")]
    [InlineData(false, true, "[Attack] Spirit Sword Items Defend", "[Attack] Spirit Sword Items Defend")]
    [InlineData(true, false, "Attack Spirit [Sword] Items Defend", "Attack Spirit [Sword] Items Defend")]
    [InlineData(true, true, "Attack Spirit [Sword] Items Defend", "Attack Spirit [Sword] Items Defend")]
    public void ListsRememberOrForgetTheirSelection(bool remembers, bool resets, string afterBack, string afterReopening)
    {
        using var fight = new MenuFight(menu => (menu.rememberSelection, menu.resetSelection) = (remembers, resets));
        fight.Open();
        Assert.Equal(afterBack, fight.Press(Key.Down, Key.Down, Accept, Cancel));
        Assert.Equal("-", fight.Press(Cancel));
        Assert.False(fight.Hero.Actions.IsChoosing);
        fight.Open();
        Assert.Equal(afterReopening, fight.List);
    }

    [Fact]
    public void KeysWalkThroughTheTargetsAndPassOverTheWayBack()
    {
        using var fight = new MenuFight(menu => menu.backButton = new() { type = AddButtonType.Last });
        fight.Open();
        Assert.Equal("[Ronin] Monk Back", fight.Press(Accept));
        Assert.Equal("Ronin [Monk] Back", fight.Press(Next));
        Assert.Equal("[Ronin] Monk Back", fight.Press(Next));
        Assert.Equal("Ronin [Monk] Back", fight.Press(Previous));
        Assert.Equal("[Ronin] Monk Back", fight.Press(Previous));
        Assert.Equal("Ronin [Monk] Back", fight.Press(Nearest));
        Assert.Equal("Ronin [Monk] Back", fight.Press(Nearest));
        Assert.Equal("[Attack] Spirit Sword Items Defend", fight.Press(Key.Down, Accept));
    }

    /// <summary>The last target goes before the user, and both before the caller's choice.</summary>
    [Theory]
    [InlineData(false, false, "[Hero] Friend")]
    [InlineData(false, true, "Hero [Friend]")]
    [InlineData(true, true, "Hero [Friend]")]
    public void ATargetListBeginsWithWhoWasMeantLast(bool self, bool last, string list)
    {
        using var fight = new MenuFight(menu => (menu.selectSelf, menu.selectLastTarget) = (self, last));
        fight.Hero.Battle.LastTargets = [fight.Friend];
        fight.Open();
        Assert.Equal(list, fight.Press(Key.Down, Accept, Key.Down, Accept));
    }

    [Fact]
    public void AGroupIsOneTarget()
    {
        using var fight = new MenuFight();
        fight.Open();
        Assert.Equal("[All Enemies]", fight.Press(Key.Down, Key.Down, Accept, Accept));
        fight.Press(Accept);
        Assert.Equal((90, 90, 100), (ArenaFight.HealthOf(fight.Ronin), ArenaFight.HealthOf(fight.Monk), ArenaFight.HealthOf(fight.Friend)));
    }

    #region The pointer

    private static void Point(MenuFight fight, Vector3 at)
    {
        fight.World.Move(new(Camera.Main!.WorldToScreen(at).X, Camera.Main.WorldToScreen(at).Y));
        fight.Step();
        Tarv.Game.Drag.CheckBattleCursorOver();
        fight.Step(0.1f);
    }

    private static void Click(MenuFight fight, Vector3 at)
    {
        Point(fight, at);
        fight.World.PressMouse(0);
        fight.World.Step(0.02f);
        Tarv.Game.Drag.CheckBattleCursorOver();
        fight.World.ReleaseMouse(0);
        fight.Step(0.3f);
    }

    [Fact]
    public void AHoveredTargetIsSelectedAndAClickedOneTaken()
    {
        using var fight = new MenuFight(fill: project => project.With<BattleSettings>(section =>
        {
            section.targetMouseTouch = new(true);
            section.targetCursorOverSelection = section.targetAcceptOnlySelected = true;
        }));
        fight.Open();
        fight.Press(Accept);
        Point(fight, new(-2, 1, 4));
        Assert.Equal("Ronin [Monk]", fight.List);
        Click(fight, new(0, 1, 0));
        Assert.Equal("Ronin [Monk]", fight.List);
        Click(fight, new(-2, 1, 4));
        Assert.Equal((90, false), (ArenaFight.HealthOf(fight.Monk), fight.Menus.IsOpen));
    }

    #endregion

    #region Aiming at a point

    private static MenuFight Aim()
    {
        var fight = new MenuFight();
        fight.Open();
        Assert.Equal("[Bomb] Heal", fight.Press(Key.Down, Accept));
        Assert.Equal("-", fight.Press(Accept));
        Assert.Equal((true, true, true), (fight.Menus.IsSpecialTick, Tarv.Control.Blocked, Tarv.Control.CameraBlocked));
        return fight;
    }

    private static void AssertFree(MenuFight fight) =>
        Assert.Equal((false, false, false), (fight.Menus.IsSpecialTick, Tarv.Control.Blocked, Tarv.Control.CameraBlocked));

    [Fact]
    public void AClickAimsAtAPoint()
    {
        using var fight = Aim();
        var action = fight.Menus.RayAction!;
        fight.World.Move(new(960, 540));
        fight.World.PressMouse(0);
        fight.Step();
        AssertFree(fight);
        Assert.True(action.rayTargetSet);
        Assert.False(fight.Menus.IsOpen);
    }

    [Fact]
    public void CancellingTheAimShowsTheListAgain()
    {
        using var fight = Aim();
        Assert.Equal("[Bomb] Heal", fight.Press(Cancel));
        AssertFree(fight);
    }

    [Fact]
    public void DeathWhileAimingLeavesNoBlock()
    {
        using var fight = Aim();
        ArenaFight.Kill(fight.Hero);
        fight.Step(0.2f);
        AssertFree(fight);
        Assert.False(fight.Menus.IsOpen);
    }

    [Fact]
    public void TheSameKeyAgainEndsTheAim()
    {
        using var fight = Aim();
        fight.Hero.Shortcuts.DisableActive();
        fight.Step(0.2f);
        AssertFree(fight);
        Assert.Equal("[Bomb] Heal", fight.List);
    }

    #endregion

    [Theory]
    [InlineData(true, 0.5f, 0.5f)]
    [InlineData(true, 1, 1)]
    [InlineData(false, 0.5f, 0.5f)]
    [InlineData(false, 0, 0)]
    public void TheGameHasItsOwnSpeedAgainAfterwards(bool framework, float scale, float open)
    {
        using var fight = new MenuFight(menu => (menu.setTimeScale, menu.setTarvScale, menu.timeScale) = (true, framework, scale));
        // Somebody has slowed the game down, and speeds it up again while the menu is open.
        Tarv.Game.TimeScale = 0.1f;
        Tarv.Game.ResetTimeScale();
        fight.Open();
        Assert.Equal(open, framework ? Tarv.Game.TimeScale : Clock.Scale);
        fight.Press(Cancel);
        Assert.Equal((1, 1), (Tarv.Game.TimeScale, Clock.Scale));
    }
}
