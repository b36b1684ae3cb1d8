using System;

namespace TarvFramework.Menu.Parts;

public class CraftingMenuPart : BaseMenuPart, IChoice, IChoiceSimple, ITabChoice
{
    public MenuBoxDisplay displayText = MenuBoxDisplay.Multi;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID2;
    public bool showRecipePortraits;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int recipePortraitTypeID;
    public ContentSorter contentSorter = new();
    public AddBackButton? backButton;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public bool useNewContentLayout;
    public ContentLayout contentLayout = new();
    public ContentLayout newContentLayout = new();
    public HeaderTexts recipeHeaderTexts = new();
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID3;
    public bool closeTypeBox;
    public bool showCreatePortrait;
    [TarvEditorInfo(TarvDataType.PortraitType)] public int createPortraitTypeID;
    public bool infoOnly;
    public bool useChoice;
    public AddBackButton? textBackButton;
    public ContentLayout textContentLayout = new() { infoType = ContentLayoutInfoType.None };
    public LanguageInfoButton? createButton;
    public bool ownLayout;
    public CraftingRecipeLayout? layout;

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        // TODO older data: showTypeBox, mergeTypes, typeTabs, addBackType, backFirstType, addBack, backFirst, addBackText, backFirstText, createButton
    }

    public override void Show(MenuScreen s) => throw new NotImplementedException();

    public override void ChangeCombatant(Combatant old) => throw new NotImplementedException();

    public override void Refresh() => throw new NotImplementedException();

    public override void Close() => throw new NotImplementedException();

    public override void CloseImmediate() => throw new NotImplementedException();

    public override bool ShowOKButton(GUIBox origin) => throw new NotImplementedException();

    public override bool ShowCancelButton(GUIBox origin) => throw new NotImplementedException();

    public override bool IsOKButtonActive(GUIBox origin) => throw new NotImplementedException();

    public override bool IsCancelButtonActive(GUIBox origin) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public void TabChanged(int index, GUIBox box) => throw new NotImplementedException();
}
