using System;

namespace TarvFramework.UI;

public class ConsoleHUDSetting : BaseHUDSetting
{
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public VariableCondition variableCondition = new();
    public GameState gameState = new() { inControl = Consider.No, inShop = Consider.No, inEvent = Consider.No, inSceneChange = Consider.No, inPause = Consider.No, inBattle = Consider.No, inMenu = Consider.No };
    public HUDImageSettings image = new();
    public bool consoleInvert;
    public bool consoleAutoScrollDown;
    public bool alwaysAutoScrollDown;
    public bool allConsoleTypes = true;
    [TarvEditorInfo(TarvDataType.ConsoleType)] public int[] consoleTypeID = [];
    public bool consoleTabs;
    public ContentLayout consoleContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public bool consoleAllTab;
    public bool consoleAllTabFirst = true;
    public LanguageInfoButton? consoleAllButton;

    public override bool IsType(HUDType type) => throw new NotImplementedException();

    public override string GetTitle(IContentSimple content) => throw new NotImplementedException();

    public override bool IsVisible(HUD instance) => throw new NotImplementedException();

    public override GUIBoxContent Create(HUDSetting template) => throw new NotImplementedException();
}

public class ControlHUDSetting : BaseHUDSetting
{
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public VariableCondition variableCondition = new();
    public GameState gameState = new() { inControl = Consider.No, inShop = Consider.No, inEvent = Consider.No, inSceneChange = Consider.No, inPause = Consider.No, inBattle = Consider.No, inMenu = Consider.No };
    public HUDImageSettings image = new();
    public HUDControl[] element = [];

    public override bool IsType(HUDType type) => throw new NotImplementedException();

    public override string GetTitle(IContentSimple content) => throw new NotImplementedException();

    public override bool IsVisible(HUD instance) => throw new NotImplementedException();

    public override GUIBoxContent Create(HUDSetting template) => throw new NotImplementedException();
}

public class TooltipHUDSetting : BaseHUDSetting
{
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public VariableCondition variableCondition = new();
    public GameState gameState = new() { inControl = Consider.No, inShop = Consider.No, inEvent = Consider.No, inSceneChange = Consider.No, inPause = Consider.No, inBattle = Consider.No, inMenu = Consider.No };
    public HUDImageSettings image = new();
    public bool emptyElements;
    public bool hideEmptyHUD;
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
    [TarvEditorInfo(TarvDataType.SceneObjectType)] public int[] tooltipSceneObjectTypeID = [];
    public HUDTooltip[] element = [];

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: showBackground, controlElement, tooltipElement
    }

    public override bool IsType(HUDType type) => throw new NotImplementedException();

    public override string GetTitle(IContentSimple content) => throw new NotImplementedException();

    public override bool IsVisible(HUD instance) => throw new NotImplementedException();

    public override GUIBoxContent Create(HUDSetting template) => throw new NotImplementedException();
}
