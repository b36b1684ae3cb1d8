using System.Collections.Generic;
using System.Linq;

namespace TarvFramework;

/// <summary>
/// Corrects the indexes by which definitions refer to each other. Call these methods after changing a list of definitions directly. The
/// sections' own methods for adding, removing and moving definitions already do so.
/// </summary>
public static partial class DataHelper
{
    private static DataHandler Data => TarvCore.Data!;

    private static IEnumerable<BaseSettings> Sections => Data.Sections.OfType<BaseSettings>();

    /// <summary>Updates all data after a definition, or a part of one, was added.</summary>
    /// <param name="index">The index of the definition that got a new part; −1 if a whole
    /// definition was added at the end of the list.</param>
    public static void Added(TarvDataType type, int index = -1)
    {
        foreach (var section in Sections)
            section.DataAdded(type, index);
        (Data.addList ??= []).Add((type, index));
    }

    /// <summary>Updates all data after a definition, or a part of one, was removed.</summary>
    /// <param name="index2">The index of the removed part; −1 if the definition itself was removed.</param>
    public static void Removed(TarvDataType type, int index, int index2 = -1)
    {
        foreach (var section in Sections)
            section.DataRemoved(type, index, index2);
        (Data.removeList ??= []).Add((type, (index, index2)));
    }

    /// <summary>Updates all data after a definition, or a part of one, has changed places with its neighbour in the list.</summary>
    /// <param name="down">Whether the entry has moved towards the end of the list.</param>
    /// <param name="index2">The index that the moved part had before; −1 if the definition itself has moved.</param>
    public static void Moved(TarvDataType type, bool down, int index, int index2 = -1)
    {
        foreach (var section in Sections)
            section.DataMoved(type, down, index, index2);
        (Data.moveList ??= []).Add((type, new(down, index, index2)));
    }

    /// <summary>Appends a new definition to the list for this type and returns its index, or −1 if there is no such list.</summary>
    public static int Add(TarvDataType type) => Data.Of(type)?.Add() ?? -1;

    #region Changes of a definition that affect others

    public static void SetStatusValueType(int index, StatusValueType type)
    {
        Tarv.Difficulties.SetStatusValueType(index, type);
        Tarv.StatusValues.SetStatusValueType(index, type);
        Tarv.StatusDevelopments.SetStatusValueType(index, type);
        Tarv.AbilityTrees.SetStatusValueType(index, type);
        Tarv.Combatants.SetStatusValueType(index, type);
        Tarv.BattleSystem.SetStatusValueType(index, type);
    }

    public static void StatusValueMinMaxChanged(int index, int min, int max) => Tarv.StatusDevelopments.StatusValueMinMaxChanged(index, min, max);

    public static void StatusDevelopmentLevels(int index) => Tarv.Combatants.StatusDevelopmentLevels(index);

    #endregion
}
