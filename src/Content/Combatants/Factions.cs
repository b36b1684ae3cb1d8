using TarvFramework;

namespace Content;

/// <summary>The sides in battles. If whole sides take turns, a notice says when the opponents' turn begins.</summary>
internal sealed class Factions : SectionContent<FactionsSettings>
{
    protected override void Fill(FactionsSettings section) =>
        section.data[(int)FactionID.Enemies].phaseStartAsset = Events.Get<OthersBegin, TarvPhaseChangeEvent>();
}

internal sealed class OthersBegin : EventContent<TarvPhaseChangeEvent>
{
    protected override string Name => "others-begin";

    protected override BaseEvent Make() => new PhaseChangeEvent
    {
        step = [StorySteps.Passes(GUIBoxID.Notice, Texts("相手の番", "Their turn", "对手的回合"))],
    };
}
