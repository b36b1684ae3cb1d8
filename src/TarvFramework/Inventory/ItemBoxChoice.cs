using System;
using System.Numerics;
using Halden;
using TarvFramework.Menu.Parts;

namespace TarvFramework;

/// <summary>Shows what an item box holds, to take it out and to put things in: a chest, a loot window.</summary>
public class ItemBoxChoice : BaseData, IChoiceDrop, IDragOrigin
{
    // What the leader of the player's group does when it opens a box: the dialogue waits for the animation.

    public bool useAnimation;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int animationTypeID;
    public bool playSound;

    /// <summary>The leader's own sound of a type, not <see cref="audioClip"/>.</summary>
    public bool useSoundType;
    [TarvEditorInfo(TarvDataType.SoundType)] public int soundTypeID;
    public SoundClip? audioClip;
    public float volume = 1;

    // Entries can be dragged onto a combatant, or clicked so often and then the combatant.

    public bool enableDrag;
    public bool enableClick;
    public int clickCount = 2;
    public bool enableTooltip;

    /// <summary>What is dropped onto the list goes into the box.</summary>
    public bool receiveDrops;
    public QuantityCall? dropQuantity;
    public QuantityCall takeQuantity = new();
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>Stacks are merged or split in the box as in an inventory.</summary>
    public bool useInventoryAddType;
    public bool allowCancel = true;

    /// <summary>The box closes with its last entry, and an empty one stays closed.</summary>
    public bool autoClose;

    /// <summary>Each entry is a button; otherwise the text shows them all as "%items".</summary>
    public bool useItemButtons = true;

    /// <summary>Without them, buttons to take all and to leave.</summary>
    public bool useChoice;
    public bool useTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] title = [];
    public ContentLayout contentLayout = new();
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("");
    [TarvEditorArray(TarvDataType.Language)] public string[] messageEmpty = PerLanguage.Text("");
    public bool lineSeparation = true;
    public string separator = ", ";
    [TarvEditorArray(TarvDataType.Language)] public string[] itemText = PerLanguage.Text("%n (%)");

    /// <summary>Entries that the player can't take have their own text.</summary>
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

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        enableClick = data.Get("enableDoubleClick", enableClick);
        useInventoryAddType = data.Get("autoStack", useInventoryAddType);
    }

    public void Show(ItemCollector collector) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public bool ShowCancelButton(GUIBox origin) => !useItemButtons && allowCancel;

    public void FocusGained(GUIBox origin) => throw new NotImplementedException();

    public void FocusLost(GUIBox origin) => throw new NotImplementedException();

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void SelectionChanged(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();

    public void Dropped(DragInfo drag) => throw new NotImplementedException();

    public bool DroppedOnCombatant(Combatant c, DragInfo drag) => throw new NotImplementedException();

    public bool DroppedToWorld(Vector3 position, DragInfo drag) => throw new NotImplementedException();

    public void ChoiceDropped(int index, GUIBox origin, DragInfo drag) => throw new NotImplementedException();
}
