using System;
using Halden;

namespace TarvFramework;

public class CraftingNotification : BaseData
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

    public SoundClip Show(Combatant combatant, CraftingRecipe recipe, int quantity) => throw new NotImplementedException();
}

public class CraftingRecipeLayout : BaseData
{
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("%n\n%d\n\nIngredient\n%in\n\nOutcome\n%out");
    public bool ingSepLine = true;
    public string ingSeparator = ", ";
    [TarvEditorArray(TarvDataType.Language)] public string[] ingredientText = PerLanguage.Text("%n (%)");
    public bool useIngNotAvail;
    [TarvEditorArray(TarvDataType.Language)] public string[] ingNotAvailText = [];
    public bool outSepLine = true;
    public string outSeparator = ", ";
    [TarvEditorArray(TarvDataType.Language)] public string[] outcomeText = PerLanguage.Text("%n (%)");
    public bool useOutNotAvail;
    [TarvEditorArray(TarvDataType.Language)] public string[] outNotAvailText = [];

    public string GetItemListText => throw new NotImplementedException();
}
