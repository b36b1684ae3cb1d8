using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

/// <param name="Place">Where the fault is, for example "shops.data[0].item[2].itemID".</param>
/// <param name="IsDoubt">Whether the author may have intended what looks like a fault.</param>
public sealed record DataFault(string Place, string Text, bool IsDoubt)
{
    public override string ToString() => $"{Place}: {Text}";
}

/// <summary>
/// Looks for one kind of fault in a project's data. The build runs these checks to warn the author of the project. The game itself
/// doesn't run them, and copes with faulty data as well as it can.
/// </summary>
public abstract class DataCheck
{
    // Add every new check to this list.
    private static readonly DataCheck[] all =
    [
        new IndexCheck(), new WayCheck(), new TextCheck(), new ActorCheck(), new SlotCheck(), new BlockCheck(), new TimeScaleCheck(), new QuestionCheck(),
        new EquipmentCheck(), new LearnedCheck(), new CombinedValueCheck(), new GlobalEventCheck(), new DamageDealerCheck(), new HUDCheck(),
        new ButtonCheck(), new CanvasCheck(), new CellChoiceCheck(), new EffectCheck(), new EffectEndCheck(), new SideCheck(), new PointsCheck(), new PriceCheck(),
    ];

    /// <summary>Called for each definition and each part of one, after all sections have been loaded.</summary>
    protected abstract IEnumerable<DataFault> Look(DataPart part);

    protected static DataFault Fault(DataPart part, string field, string text) => new($"{part.Path}.{field}", text, IsDoubt: false);

    protected static DataFault Doubt(DataPart part, string field, string text) => new($"{part.Path}.{field}", text, IsDoubt: true);

    /// <summary>Returns all faults of the loaded project.</summary>
    /// <param name="others">Data that no definition refers to: the events and components of scenes.</param>
    public static List<DataFault> Run(params IEnumerable<DataPart> others)
    {
        var seen = new HashSet<TarvEventAsset>();
        // Skips sections that the project doesn't contain: they hold the framework's defaults, which the author hasn't written.
        var project = TarvCore.Data!.ProjectAsset.Alive()?.GetDataList() ?? [];
        return [.. Sections.Where(section => project.ContainsKey(section.Path)).Concat(others).SelectMany(part => part.WithParts(seen)).SelectMany(static part => all.SelectMany(check => check.Look(part))).Distinct()];
    }

    /// <summary>All sections of the loaded project.</summary>
    public static IEnumerable<DataPart> Sections => TarvCore.Data!.Sections.Select(static section => new DataPart(section, null, section.FILENAME));
}
