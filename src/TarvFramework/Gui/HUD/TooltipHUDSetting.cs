using System;

namespace TarvFramework.UI;

/// <summary>Explains what the player points at.</summary>
public class TooltipHUDSetting : BaseHUDSetting
{
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public VariableCondition variableCondition = new();
    public GameState gameState = new(Consider.No);
    public HUDImageSettings image = new();
    /// <summary>Elements that show nothing keep their place.</summary>
    public bool emptyElements;
    public bool hideEmptyHUD;

    // Which things it explains.

    public bool tooltipItem = true;
    public bool tooltipWeapon = true;
    public bool tooltipArmor = true;
    public bool tooltipEquipmentParts;
    public bool tooltipMoney = true;
    public bool tooltipCraftingRecipe;
    public bool tooltipAIBehaviour;
    public bool tooltipAIRuleset;
    public bool tooltipStatusValue;
    public bool tooltipStatusValueUpgrade;
    public bool tooltipAttackAttribute;
    public bool tooltipDefenceAttribute;
    public bool tooltipStatusEffects;
    public bool tooltipCombatant;
    public bool tooltipFaction;
    public bool tooltipFactionBenefit;
    public bool tooltipAbility = true;
    public bool tooltipDefend;
    public bool tooltipEscape;
    public bool tooltipNoneEnd;
    public bool tooltipGridMove;
    public bool tooltipGridOrientation;
    public bool tooltipGridExamine;
    public bool tooltipSceneObject;
    public bool tooltipQuest;
    public bool tooltipQuestTask;
    public bool tooltipAllSceneObjectTypes = true;
    [TarvEditorInfo(TarvDataType.SceneObjectType, noAutoAdd = true)] public int[] tooltipSceneObjectTypeID = [];
    public HUDTooltip[] element = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        ReadOlderImages(data, image);
        data.ReadParts("tooltipElement", ref element);
    }

    public override bool IsType(HUDType type) => type == HUDType.Tooltip;

    public override string GetTitle(IContentSimple? content) => throw new NotImplementedException();

    public override bool IsVisible(HUD instance) => throw new NotImplementedException();

    public override GUIBoxContent Create(HUDSetting template) => new TooltipHUDContent(this);

    public override bool HideEmptyHUD() => hideEmptyHUD;
}
