using System;
using Halden;

namespace TarvFramework;

public class PreviewSelection : IContent, IContentSimple
{
    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();
}

public class PreviewSettings : BaseData
{
    public bool tooltipPreview;
    public bool showPreviewTooltip;
    public bool dragPreview;
    public bool actionSelectionPreview;
    public bool targetSelectionPreview;
    public bool onlyPlayerGroup = true;
    public Consider isEnemy = Consider.Ignore;
    public Consider isDead = Consider.No;
    public Consider inBattle = Consider.Ignore;
    public bool othersPreviewAbilities = true;
    public bool othersPreviewItems = true;
    public bool othersPreviewEquipment = true;
    public bool abilityUseCosts = true;
    public bool abilityUserChanges = true;
    public bool abilityTargetChanges = true;
    public bool abilityCriticalChanges;
    public bool itemUserChanges = true;
    public bool itemTargetChanges = true;
    public bool blinkPreview;

    /// <summary>Seconds.</summary>
    public float blinkTime = 1;
    public bool blinkStartWithPreview = true;
    public bool blinkTargetCursorOverReset;
    [TarvEditorArray(TarvDataType.Language)] public string[] minMaxRangeText = PerLanguage.Text("%min ~ %max");
    public bool svUseNoChangeValueText;
    [TarvEditorArray(TarvDataType.Language)] public string[] svNoChangeValueText = [];
    public bool svUseNoChangeChangeText;
    [TarvEditorArray(TarvDataType.Language)] public string[] svNoChangeChangeText = [];
    public bool atkAttrUseNoChangeValueText;
    [TarvEditorArray(TarvDataType.Language)] public string[] atkAttrNoChangeValueText = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] atkAttrUseNoChangeChangeText = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] atkAttrNoChangeChangeText = [];
    public bool defAttrUseNoChangeValueText;
    [TarvEditorArray(TarvDataType.Language)] public string[] defAttrNoChangeValueText = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] defAttrUseNoChangeChangeText = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] defAttrNoChangeChangeText = [];

    public void TooltipContent(IContentSimple read) => throw new NotImplementedException();

    public IContentSimple RemoveForceTooltip(IContentSimple tooltip) => throw new NotImplementedException();

    public ShortcutSlotOrigin HighlightedSlot => throw new NotImplementedException();

    public void PreviewShortcut(PreviewSelection read) => throw new NotImplementedException();

    public void FirePreviewBlink() => throw new NotImplementedException();

    public void AreaNotification(bool empty) => throw new NotImplementedException();

    public void BattleInfo(bool empty) => throw new NotImplementedException();

    public void QuestNotification(bool empty) => throw new NotImplementedException();

    public void QuestTaskNotification(bool empty) => throw new NotImplementedException();

    public void InventoryNotification(bool empty) => throw new NotImplementedException();

    public void PlayerGroupNotification(bool empty) => throw new NotImplementedException();

    public string EventNotification(StringValue key, GUIBox box) => throw new NotImplementedException();
}
