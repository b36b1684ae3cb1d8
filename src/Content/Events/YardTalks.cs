/*
 * Supplies the talks for four rings of the practice yard. The base class fixes the speaker's name
 * and the sequence of steps, so a derived class adds only its own Name and Rules. Nothing here
 * branches or sets a game variable, so a talk runs the same way each time.
 */
using System.Collections.Generic;
using TarvFramework.Events.Steps;
using static Content.StorySteps;

namespace Content;

/// <summary>A conversation in which the pupil beside a ring of the practice yard explains the rules of this ring.</summary>
internal abstract class RingTalk : Talk
{
    /// <summary>
    /// Taken from the Pupil combatant instead of being written out as in the town, so the four
    /// talks show the same name.
    /// </summary>
    protected sealed override string[] HostName => People.Name(CombatantID.Pupil);

    protected abstract string[] Rules { get; }

    /// <summary>
    /// Rules is spoken in a single step between turning to the pupil and turning back. No step
    /// jumps to "leaves" here; it is reached by running on.
    /// </summary>
    protected sealed override IEnumerable<BaseEventStep> Steps => [.. LookAt(Host), Speaks(Host, Rules), .. LookBack("leaves")];
}

internal sealed class TurnRingTalk : RingTalk
{
    protected override string Name => "ring-turns";

    protected override string[] Rules => Texts(
        "青い輪では、順に打つ。考える時間はいくらでもある。\n相手は二人。名の脇の数が、次に打つ順だ。",
        "In the blue ring we take turns. Think as long as you like. There are two of us: the numbers by our names say who is next.",
        "蓝圈里轮流出手，想多久都行。对手是两个人，名字旁的数字就是接下来的顺序。");
}

internal sealed class TimeRingTalk : RingTalk
{
    protected override string Name => "ring-time";

    protected override string[] Rules => Texts(
        "時の輪では、支度のできた者から打つ。\n考えている間も、相手は待たない。",
        "On the dial, whoever is ready strikes first.\nNobody waits while you think.",
        "时辰盘上，谁准备好谁先出手。你思考的时候，对手可不等。");
}

internal sealed class SwordRingTalk : RingTalk
{
    protected override string Name => "ring-strokes";

    protected override string[] Rules => Texts(
        "赤い輪は一騎打ちだ。線を引いて斬る。街道での勝負と同じだ。",
        "The red ring is one on one.\nYou draw your cuts, as in the duels on the road.",
        "红圈是单打独斗：划出一笔便斩，和路上的对决一样。");
}

internal sealed class BoardRingTalk : RingTalk
{
    protected override string Name => "ring-board";

    protected override string[] Rules => Texts(
        "升目の上では、歩いてから打つ。兵法の稽古だ。炭火は踏むな。",
        "On the board you walk first, then strike. It teaches tactics.\nMind the embers.",
        "棋盘上先走位，再出手。这是练兵法。当心别踩炭火。");
}
