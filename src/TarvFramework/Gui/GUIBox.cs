using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

public enum GUIBoxClosingBehaviour { None = 0, Default = 1, Cancel = 2, Root = 3, Exit = 4 }

public class GUIBox : BaseData
{
    public GUIBoxSetting settings = new(); // TODO starts as: the template
    public bool inPause;
    public bool forceSize;
    public bool openFocused = true;
    public bool unfocusedClick;
    public TarvGUILayer guiLayer = new(); // TODO starts as: the template's layer
    public GUIBoxClosingBehaviour closingBehaviour = GUIBoxClosingBehaviour.Default;
    public Rect bounds; // TODO starts as: template `boxBounds`
    public Rect nameBounds; // TODO starts as: template `nameBounds`
    public Rect windowRect; // TODO starts as: template `boxBounds`
    public Vector4 boxPadding; // TODO starts as: template `boxPadding`
    public Vector2 moveInStart; // TODO starts as: see constructor
    public Vector2 moveOutEnd; // TODO starts as: see constructor
    public Vector2 currentPos; // TODO starts as: `bounds` position
    public Vector2 nameOffset; // TODO starts as: see constructor
    public Vector2 baseOffset;
    public WorldObject? atObject;
    public GUIBox? relativeToBox;
    public TextAnchor relativeToBoxAnchor;
    public Color color = new(1, 1, 1, 1);
    public Color lastColor = Color.White;
    public Color colStart = Color.White;
    public bool doFlash;
    public Color flashColor;

    /// <summary>Seconds.</summary>
    public float fadeTime;
    public bool fadeInDone;
    public bool fadeOutDone;
    public bool isFading;
    public bool delayFade;

    /// <summary>Seconds.</summary>
    public float moveTime;

    /// <summary>Seconds.</summary>
    public float moveTimeMax;
    public bool moveInDone;
    public bool moveOutDone;
    public Vector2 mDistance;
    public bool isMoving;
    public bool delayMove;

    /// <summary>Seconds.</summary>
    public float scaleTime;

    /// <summary>Seconds.</summary>
    public float scaleTimeMax;
    public bool scaleInDone;
    public bool scaleOutDone;
    public Vector2 currentScale = new(1, 1);
    public Vector2 distanceScale = new(1, 1);
    public TextAnchor scaleAnchor;
    public bool isScaling;
    public bool delayScale;
    public bool controlable = true;
    public bool focusable = true;
    public bool disableChoice;
    public bool blocked;
    public bool hidden;
    public bool registered;
    public GuiSkin? lastSkin;
    public int choiceDown = -1;
    public bool autoClose;

    /// <summary>Seconds.</summary>
    public float closeAfter;

    public SoundSource Audio => throw new NotImplementedException();

    public GUIBoxContent Content { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public WorldObject AtObject { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public Vector2 BaseOffset { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void SetRelativeTo(GUIBox box, TextAnchor anchor) => throw new NotImplementedException();

    public void SetBasePosition(float newX, float newY) => throw new NotImplementedException();

    public void SetBaseToCursor() => throw new NotImplementedException();

    public void MoveBasePosition(int change) => throw new NotImplementedException();

    public void ContentUpdated() => throw new NotImplementedException();

    public bool IsActive(GUIBox box) => throw new NotImplementedException();

    public void SetFocus() => throw new NotImplementedException();

    public bool IsHoveringOver(GUIBox box, IShortcut shortcut) => throw new NotImplementedException();

    public void ShowGUI() => throw new NotImplementedException();

    public void SetGUIColor(bool blockFlash) => throw new NotImplementedException();

    public void Button(Rect buttonBounds, bool showButton, int index, bool last) => throw new NotImplementedException();

    public void InitIn() => throw new NotImplementedException();

    public void Reset() => throw new NotImplementedException();

    public void CloseAfter(float t, bool controlable) => throw new NotImplementedException();

    public void SetOutDone() => throw new NotImplementedException();

    public void Register() => throw new NotImplementedException();

    public void Unregister() => throw new NotImplementedException();

    public void Tick(float t) => throw new NotImplementedException();

    public void DoFade(float t) => throw new NotImplementedException();
}
