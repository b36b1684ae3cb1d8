using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

public class AbilityLinkShortcut : IShortcut, IContent, IContentSimple, ISaveData, CoreIShortcut
{
    public AbilityLinkShortcut(Combatant combatant, object type, int index) => throw new NotImplementedException();

    public void UpdateAbility(Combatant combatant) => throw new NotImplementedException();

    public AbilityShortcut Shortcut => throw new NotImplementedException();

    public object? GetCopy(int quantity) => throw new NotImplementedException();

    public bool IsEqual(IShortcut shortcut) => throw new NotImplementedException();

    public void LoadGame(DataObject? data) => throw new NotImplementedException();

    public IShortcut GetCopy() => throw new NotImplementedException();

    public bool IsEqual() => throw new NotImplementedException();

    public int Quantity => throw new NotImplementedException();

    public int BuyPrice => throw new NotImplementedException();

    public int SellPrice => throw new NotImplementedException();

    public DragInfo GetDrag() => throw new NotImplementedException();

    public string GetLevelUpCostString() => throw new NotImplementedException();

    public bool IsUseable() => throw new NotImplementedException();

    public bool CanUse => throw new NotImplementedException();

    public bool IsDropable => throw new NotImplementedException();

    public bool Use() => throw new NotImplementedException();

    public string GetReuseTimeText() => throw new NotImplementedException();

    public bool TargetEnemy => throw new NotImplementedException();

    public bool GroupTarget => throw new NotImplementedException();

    public List<Combatant> GetPossibleTargets() => throw new NotImplementedException();

    public bool CanTarget() => throw new NotImplementedException();

    public IPortrait? GetPortrait() => throw new NotImplementedException();

    public int TypeID => throw new NotImplementedException();

    public IContentSimple? GetTypeContent() => throw new NotImplementedException();

    public string GetInfo() => throw new NotImplementedException();

    public int ID => throw new NotImplementedException();

    public string GetName() => throw new NotImplementedException();

    public string GetDescription() => throw new NotImplementedException();

    public string GetIconTextCode() => throw new NotImplementedException();

    public Texture? GetIcon() => throw new NotImplementedException();

    public GuiContent GetContent() => throw new NotImplementedException();

    public void LoadGame() => throw new NotImplementedException();

    public object? GetDrag(object? origin, Combatant user) => throw new NotImplementedException();

    public string GetLevelUpCostString(Combatant combatant) => throw new NotImplementedException();

    public string GetReuseTimeText(Combatant user, int decimals) => throw new NotImplementedException();

    public string GetInfo(Combatant? c) => throw new NotImplementedException();

    public bool IsUseable(UseableIn useIn) => throw new NotImplementedException();

    public bool Use(Combatant user, List<Combatant> targets, bool useAction) => throw new NotImplementedException();

    public List<Combatant> GetPossibleTargets(Combatant user, bool available) => throw new NotImplementedException();

    public bool CanTarget(Combatant user, Combatant target) => throw new NotImplementedException();

    public object? GetPortrait(int typeID) => throw new NotImplementedException();

    public DataObject SaveGame() => throw new NotImplementedException();
}

public enum ShortcutAbilityLinkType { BaseAttack = 0, CounterAttack = 1 }

public class AbilityNotification : BaseData
{
    public bool playSound;
    public SoundClip? audioClip;
    public float volume = 1;
    public bool show;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Seconds.</summary>
    public float visibleTime = 3;
    public bool showPortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int portraitTypeID;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("%n");

    public void Show(Combatant user, AbilityShortcut ability) => throw new NotImplementedException();
}
