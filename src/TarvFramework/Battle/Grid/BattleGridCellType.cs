using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class BattleGridCellType : BaseLanguageData
{
    public GridCellTemplate template = new();
    public WorldObject? editorTemplate;
    public bool blocked;
    public bool passable;
    public bool blockDiagonalMove = true;
    public GridDeploymentCell deployment = new();
    public FloatValue moveCost = new(1);
    public FloatValue actionCost = new();
    public bool useObjectVariables;
    public ObjectVariableSetting? objectVariables;
    public GridCellEvent[] cellEvent = [];

    public BattleGridCellType() { }

    public BattleGridCellType(string name) : base(name) { }

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public void ReplaceMoveCosts(string text, Combatant user) => throw new NotImplementedException();
}

public class BattleGridCellTypesSettings(TarvProjectAsset project) : LanguageListSettings<BattleGridCellType>(project)
{
    public BattleGridCellType[] data = [new("Default")];

    public override string FILENAME => "battleGridCellTypes";
    public override TarvDataType DataType => TarvDataType.BattleGridCellType;
    protected override ref BattleGridCellType[] Entries => ref data;

    protected override BattleGridCellType NewEntry() => new("New");
}

public class GridCellTemplate : BaseData
{
    public WorldObject? template;
    public bool autoAddBlinker;
    public Vector3 positionOffset;
    public bool localPosition;

    /// <summary>Degrees.</summary>
    public Vector3 rotationOffset;
    public bool useTemplateRotation;
    public bool setScale;
    public Vector3 scale = new(1, 1, 1);
}

public class BattleGridGenerator; // TODO what has it?
