using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public class EquipmentViewer : Script
{
    [TarvEditorInfo(TarvDataType.EquipmentPart)] public int partID;
    public bool setScale;
    public Vector3 equipmentScale = new(1, 1, 1);
    public bool useChildRenderer;
    public string childRenderer = "";
    public bool useMaterialIndex;
    public int materialIndex;
    public bool onlyCombatantBattle;
    public GameState gameState = new();
    public bool checkObjectVariables;
    public VariableCondition variableCondition = new();
    public string[] childName = [];
    public string[] linkTo = [];

    public Combatant Combatant { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public bool IsPrefabViewPortrait { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public bool IgnoreConditions { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void EquipmentChanged(Combatant c) => throw new NotImplementedException();
}
