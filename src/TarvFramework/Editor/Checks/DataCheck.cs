using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

/// <param name="Place">The way to it: "shops.data[0].item[2].itemID".</param>
/// <param name="IsDoubt">It may be meant so.</param>
public sealed record DataFault(string Place, string Text, bool IsDoubt)
{
    public override string ToString() => $"{Place}: {Text}";
}

/// <summary>
/// Looks for one kind of fault in a project's data. Nothing of it runs in the played game, which makes the best of such data:
/// whoever writes the project hears of it from the build.
/// </summary>
public abstract class DataCheck
{
    // A new kind of fault is entered here.
    private static readonly DataCheck[] all =
    [
        new IndexCheck(), new WayCheck(), new TextCheck(), new ActorCheck(), new SlotCheck(), new BlockCheck(), new TimeScaleCheck(), new QuestionCheck(),
        new EquipmentCheck(), new LearnedCheck(), new CombinedValueCheck(), new GlobalEventCheck(), new DamageDealerCheck(), new HUDCheck(),
        new ButtonCheck(), new CanvasCheck(), new CellChoiceCheck(), new EffectCheck(), new EffectEndCheck(), new SideCheck(), new PointsCheck(), new PriceCheck(),
    ];

    /// <summary>Called for each definition and each part of one. The sections are loaded.</summary>
    protected abstract IEnumerable<DataFault> Look(DataPart part);

    protected static DataFault Fault(DataPart part, string field, string text) => new($"{part.Path}.{field}", text, IsDoubt: false);

    protected static DataFault Doubt(DataPart part, string field, string text) => new($"{part.Path}.{field}", text, IsDoubt: true);

    /// <summary>All faults of the loaded project.</summary>
    /// <param name="others">What no definition names: events of scenes, and components.</param>
    public static List<DataFault> Run(params IEnumerable<DataPart> others)
    {
        var seen = new HashSet<TarvEventAsset>();
        // What the project leaves as the framework has it isn't its author's.
        var project = TarvCore.Data!.ProjectAsset.Alive()?.GetDataList() ?? [];
        return [.. Sections.Where(section => project.ContainsKey(section.Path)).Concat(others).SelectMany(part => part.WithParts(seen)).SelectMany(static part => all.SelectMany(check => check.Look(part))).Distinct()];
    }

    /// <summary>All sections of the loaded project.</summary>
    public static IEnumerable<DataPart> Sections => TarvCore.Data!.Sections.Select(static section => new DataPart(section, null, section.FILENAME));
}
