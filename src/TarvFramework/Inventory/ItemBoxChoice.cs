using System;
using System.Numerics;
using Halden;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

public class ItemCollectionChoice : BaseData, IChoice, IChoiceSimple
{
    public bool useAnimation;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int animationTypeID;
    public bool playSound;
    public bool useSoundType;
    [TarvEditorInfo(TarvDataType.SoundType)] public int soundTypeID;
    public SoundClip? audioClip;
    public float volume = 1;
    public bool show = true;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool autoClose;
    public bool closeBlockAccept;
    public float closeAfter = 3;
    public bool useItemTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] itemTitle = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("You found %n (%).");
    public bool useMoneyTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] moneyTitle = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] messageMoney = PerLanguage.Text("You found % %n.");
    public bool showChoice;
    public bool useChoice;
    public LanguageContentButton? yesButton;
    public LanguageContentButton? noButton;

    public bool ShowOKButton(GUIBox origin) => throw new NotImplementedException();

    public bool ShowCancelButton(GUIBox origin) => throw new NotImplementedException();

    public bool IsOKButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool IsCancelButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool Tick(GUIBox origin) => throw new NotImplementedException();

    public bool UnfocusedTick(GUIBox origin) => throw new NotImplementedException();

    public bool NotControlableTick(GUIBox origin) => throw new NotImplementedException();

    public void FocusGained(GUIBox origin) => throw new NotImplementedException();

    public void FocusLost(GUIBox origin) => throw new NotImplementedException();

    public void OutOfBoxClick(GUIBox origin) => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void SelectionChanged(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();
}

public class ItemBoxChoice : BaseData, IChoice, IChoiceSimple, IDragOrigin, IChoiceDrop
{
    public bool useAnimation;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int animationTypeID;
    public bool playSound;
    public bool useSoundType;
    [TarvEditorInfo(TarvDataType.SoundType)] public int soundTypeID;
    public SoundClip? audioClip;
    public float volume = 1;
    public bool enableDrag;
    public bool enableClick;
    public int clickCount = 2;
    public bool enableTooltip;
    public bool receiveDrops;
    public QuantityCall? dropQuantity;
    public QuantityCall takeQuantity = new();
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;
    public bool useInventoryAddType;
    public bool allowCancel = true;
    public bool autoClose;
    public bool useItemButtons = true;
    public bool useChoice;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public ContentLayout contentLayout = new();
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
    [TarvEditorArray(TarvDataType.Language)] public string[] messageEmpty = PerLanguage.Text("");
    public bool lineSeparation = true;
    public string separator = ", ";
    [TarvEditorArray(TarvDataType.Language)] public string[] itemText = PerLanguage.Text("%n (%)");
    public bool useNotCollectable;
    [TarvEditorArray(TarvDataType.Language)] public string[] notCollectableText = [];
    public bool showTakeAll;
    public bool takeAllFirst;
    public LanguageInfoButton? takeAllButton;
    public bool showExit;
    public bool exitFirst;
    public LanguageInfoButton? exitButton;
    public bool showDescription;
    public DescriptionMenuPart? description;

    public bool ShowOKButton(GUIBox origin) => throw new NotImplementedException();

    public bool ShowCancelButton(GUIBox origin) => throw new NotImplementedException();

    public bool IsOKButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool IsCancelButtonActive(GUIBox origin) => throw new NotImplementedException();

    public bool Tick() => throw new NotImplementedException();

    public bool UnfocusedTick(GUIBox origin) => throw new NotImplementedException();

    public bool NotControlableTick(GUIBox origin) => throw new NotImplementedException();

    public void FocusGained(GUIBox origin) => throw new NotImplementedException();

    public void FocusLost(GUIBox origin) => throw new NotImplementedException();

    public void OutOfBoxClick(GUIBox origin) => throw new NotImplementedException();

    public void SelectionChanged(int index, GUIBox origin) => throw new NotImplementedException();

    public bool Tick(GUIBox origin) => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public void Dropped(DragInfo drag) => throw new NotImplementedException();

    public bool DroppedOnCombatant(Combatant c, DragInfo drag) => throw new NotImplementedException();

    public bool DroppedToWorld(Vector3 position, DragInfo drag) => throw new NotImplementedException();

    public void ChoiceDropped(int index, GUIBox box, DragInfo drag) => throw new NotImplementedException();
}
