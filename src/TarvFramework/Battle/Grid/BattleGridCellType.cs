using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>How a cell looks, who can stand on it and what crossing it costs.</summary>
public class BattleGridCellType : BaseContentData
{
    public GridCellTemplate template = new();

    /// <summary>For editors.</summary>
    public WorldObject? editorTemplate;

    /// <summary>Nobody can stop here.</summary>
    public bool blocked;

    /// <summary>A blocked cell can be crossed.</summary>
    public bool passable;

    /// <summary>A blocked cell can't be cut at its corner.</summary>
    public bool blockDiagonalMove = true;

    public GridDeploymentCell deployment = new();

    /// <summary>Of the range that a combatant can move.</summary>
    public FloatValue moveCost = new(1);

    /// <summary>Of its actions per turn.</summary>
    public FloatValue actionCost = new();

    /// <summary>Its cells have variables of their own.</summary>
    public bool useObjectVariables;

    public ObjectVariableSetting? objectVariables;
    public GridCellEvent[] cellEvent = [];

    public BattleGridCellType() { }

    public BattleGridCellType(string name) : base(name) { }

    protected override string IconWord => "gridcell";

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // Older data had one name for all languages.
        if (data.TryRead("name", out string name))
            languageInfo = PerLanguage.Info(name);
    }

    /// <summary>The text with what the cell costs the user, who is the player's leader if none is given.</summary>
    public string GetName(Combatant? user) => ReplaceMoveCosts(base.GetName(), user);

    public string GetDescription(Combatant? user) => ReplaceMoveCosts(base.GetDescription(), user);

    public GuiContent GetContent(Combatant? user) => new(GetName(user), GetIcon());

    public override string GetName() => GetName(null);

    public override string GetDescription() => GetDescription(null);

    public override GuiContent GetContent() => GetContent(null);

    public string ReplaceMoveCosts(string text, Combatant? user) => throw new NotImplementedException();
}

public class BattleGridCellTypesSettings(TarvProjectAsset project) : LanguageListSettings<BattleGridCellType>(project)
{
    public BattleGridCellType[] data = [new("Default")];

    public override string FILENAME => "battleGridCellTypes";
    public override TarvDataType DataType => TarvDataType.BattleGridCellType;
    protected override ref BattleGridCellType[] Entries => ref data;

    protected override BattleGridCellType NewEntry() => new("New");

    public override string GetName(int index) => DefinitionList.Has(data, index) ? base.GetName(index) : NotFound(index);

    public override string GetDescription(int index) => DefinitionList.Has(data, index) ? base.GetDescription(index) : NotFound(index);

    private static string NotFound(int index) => $"BattleGridCellType({index}) not found";
}

/// <summary>What is put on a cell, and how.</summary>
public class GridCellTemplate : BaseData
{
    public WorldObject? template;
    public bool autoAddBlinker;
    public Vector3 positionOffset;
    public bool localPosition;

    /// <summary>Degrees.</summary>
    public Vector3 rotationOffset;

    /// <summary>Adds the template's own rotation.</summary>
    public bool useTemplateRotation;

    public bool setScale;
    public Vector3 scale = new(1, 1, 1);

    public WorldObject? CreateTemplateInstance(Transform parent) => CreateTemplateInstance(parent, template);

    public WorldObject? CreateTemplateInstance(Transform parent, WorldObject? usedTemplate) => throw new NotImplementedException();
}

/// <summary>Makes the cells of a grid, for editors.</summary>
public static class BattleGridGenerator
{
    /// <summary>Doesn't remove cells that there are.</summary>
    public static void Generate(BattleGridComponent gridComponent) => throw new NotImplementedException();
}
