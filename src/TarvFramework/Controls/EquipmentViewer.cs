using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Shows what a combatant wears at one equipment part.</summary>
public class EquipmentViewer : Script
{
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public bool setScale;
    public Vector3 equipmentScale = new(1, 1, 1);
    public bool useChildRenderer;

    /// <summary>A name or path from the root down.</summary>
    public string childRenderer = "";

    public bool useMaterialIndex;
    public int materialIndex;
    public bool onlyCombatantBattle;
    public GameState gameState = new();

    /// <summary>The variables of the object, not the global ones.</summary>
    public bool checkObjectVariables;

    public VariableCondition variableCondition = new();

    /// <summary>Children of the shown object that follow the points named below.</summary>
    public string[] childName = [];

    public string[] linkTo = [];

    public Combatant? Combatant { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public bool IsPrefabViewPortrait { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public bool IgnoreConditions { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void EquipmentChanged(Combatant c) => throw new NotImplementedException();
}
