using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

/// <summary>A fault that a check has found in the project's data.</summary>
/// <param name="Place">Where the fault is, for example "shops.data[0].item[2].itemID".</param>
/// <param name="Text">What is wrong, and usually how to correct it.</param>
/// <param name="IsDoubt">Whether the author may have intended this. The build then only warns, instead of failing.</param>
public sealed record DataFault(string Place, string Text, bool IsDoubt)
{
    public override string ToString() => $"{Place}: {Text}";
}

/// <summary>
/// Looks for one kind of fault in a project's data. The checks run when the project is built, and in games that call <see cref="Watch"/>.
/// </summary>
public abstract class DataCheck
{
    // New checks run only if they are in this list.
    private static readonly DataCheck[] all =
    [
        new IndexCheck(), new WayCheck(), new TextCheck(), new ActorCheck(), new FoundActorCheck(), new SlotCheck(), new BlockCheck(), new CellEventCheck(), new TimeScaleCheck(), new QuestionCheck(), new DefeatCheck(),
        new EquipmentCheck(), new LearnedCheck(), new ClipCheck(), new CombinedValueCheck(), new GlobalEventCheck(), new DamageDealerCheck(), new ControlMapCheck(), new HUDCheck(),
        new ButtonCheck(), new CanvasCheck(), new CellChoiceCheck(), new EffectCheck(), new EffectEndCheck(), new SideCheck(), new PointsCheck(), new PriceCheck(),
        new LevelCheck(), new SwitchCheck(), new PartnerCheck(),
    ];

    /// <summary>
    /// Returns the faults of a single object in the project's data, for example of a section, a definition or a step. This
    /// method is called separately for each object inside it.
    /// </summary>
    protected abstract IEnumerable<DataFault> Look(DataPart part);

    protected static DataFault Fault(DataPart part, string field, string text) => new($"{part.Path}.{field}", text, IsDoubt: false);

    protected static DataFault Doubt(DataPart part, string field, string text) => new($"{part.Path}.{field}", text, IsDoubt: true);

    /// <summary>Returns all faults of the loaded project.</summary>
    /// <param name="others">Data that no definition refers to, such as the events and components of scenes.</param>
    public static List<DataFault> Run(params IEnumerable<DataPart> others) => Find(ProjectParts.Concat(others), []);

    /// <summary>
    /// Logs the faults of the loaded project, and then those of each scene, one frame after the scene has been loaded. By then, the game
    /// has added its own objects. Call this once while you develop the game, after <see cref="ProjectBuilder.Start"/>.
    /// </summary>
    public static void Watch()
    {
        // Later scenes contain many of the same things, whose faults aren't repeated.
        var seen = new HashSet<TarvEventAsset>();
        var known = new HashSet<DataFault>();
        Log(ProjectParts);
        Tarv.StartRoutine(LookAtScene());
        Scenes.Loaded += (_, _) => Tarv.StartRoutine(LookAtScene());

        IEnumerator<Wait> LookAtScene()
        {
            yield return Wait.Frame;
            Log(World.Current.Objects.SelectMany(static thing => thing.GetAll<Script>()).Select(static script => new DataPart(script, null, $"{script}")));
        }

        void Log(IEnumerable<DataPart> parts)
        {
            foreach (var fault in Find(parts, seen))
                if (!known.Add(fault))
                    continue;
                else if (fault.IsDoubt)
                    EngineLog.Warning($"{fault}");
                else
                    EngineLog.Error($"{fault}");
        }
    }

    private static IEnumerable<DataPart> ProjectParts => Sections.Where(static section => IsInProject(section.Path));

    private static List<DataFault> Find(IEnumerable<DataPart> parts, HashSet<TarvEventAsset> seen) =>
        [.. parts.SelectMany(part => part.WithParts(seen)).SelectMany(static part => all.SelectMany(check => check.Look(part))).Distinct()];

    /// <summary>
    /// Returns whether the project contains a section. Otherwise, the section has only the framework's defaults, which the author can't correct.
    /// </summary>
    /// <param name="name">The section's file name.</param>
    protected static bool IsInProject(string name) => TarvCore.Data!.ProjectAsset.Alive()?.GetDataList().ContainsKey(name) == true;

    /// <summary>All sections. Those that the loaded project doesn't contain have the framework's defaults.</summary>
    public static IEnumerable<DataPart> Sections => TarvCore.Data!.Sections.Select(static section => new DataPart(section, null, section.FILENAME));
}
