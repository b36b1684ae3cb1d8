using System;
using Halden;

namespace TarvFramework;

/// <summary>Shows the player a single find, to be taken or left.</summary>
public class ItemCollectionChoice : BaseData, IChoice
{
    // What the leader of the player's group does with a single find: the collector waits for the animation.

    public bool useAnimation;
    [TarvEditorInfo(TarvDataType.AnimationType)] public int animationTypeID;
    public bool playSound;

    /// <summary>The leader's own sound of a type, not <see cref="audioClip"/>.</summary>
    public bool useSoundType;
    [TarvEditorInfo(TarvDataType.SoundType)] public int soundTypeID;
    public SoundClip? audioClip;
    public float volume = 1;

    /// <summary>Otherwise the stack is collected at once.</summary>
    public bool show = true;
    [TarvEditorInfo(TarvDataType.GUIBox)] public int guiBoxID;

    /// <summary>The box closes by itself, and the stack is collected when it opens.</summary>
    public bool autoClose;

    /// <summary>The box takes no input until then.</summary>
    public bool closeBlockAccept;

    /// <summary>Seconds.</summary>
    public float closeAfter = 3;
    public bool useItemTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] itemTitle = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] message = PerLanguage.Text("You found %n (%).");
    public bool useMoneyTitle;
    [TarvEditorArray(TarvDataType.Language)] public string[] moneyTitle = [];
    [TarvEditorArray(TarvDataType.Language)] public string[] messageMoney = PerLanguage.Text("You found % %n.");

    /// <summary>The player may leave it there.</summary>
    public bool showChoice;

    /// <summary>Asks by two choices instead of the box's own buttons.</summary>
    public bool useChoice;
    public LanguageContentButton? yesButton;
    public LanguageContentButton? noButton;

    public void Show(ItemCollector collector, IShortcut shortcut) => throw new NotImplementedException();

    public void Show() => throw new NotImplementedException();

    public void Close(bool accept) => throw new NotImplementedException();

    public bool ShowOKButton(GUIBox origin) => !autoClose || !closeBlockAccept;

    public bool ShowCancelButton(GUIBox origin) => showChoice;

    public void Closed(GUIBox origin) => throw new NotImplementedException();

    public void ChoiceSelected(int index, GUIBox origin) => throw new NotImplementedException();

    public void Canceled(GUIBox origin) => throw new NotImplementedException();
}
