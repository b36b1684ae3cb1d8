using System;
using System.Numerics;
using Halden;

/// <summary>
/// Base of the dojo's screens. They share a skin, a main button, control of all buttons by keys and
/// gamepad, and a notice while the next scene is loading.
/// </summary>
public abstract class DojoScreen : Script
{
    public GuiSkin? gSkin;

    /// <summary>
    /// Distance from the middle of the window to the left edge of the main button, in pixels of a window
    /// that is 720 pixels high. Negative if the edge is left of the middle.
    /// </summary>
    public int PlayButtonLeft;

    /// <summary>
    /// Distance from the lower edge of the window to the upper edge of the main
    /// button, in pixels of a window that is 720 pixels high.
    /// </summary>
    public int PlayButtonTop;

    /// <summary>The size of the main button, in pixels of a window that is 720 pixels high. In a taller window, the button grows.</summary>
    public int PlayButtonWidth, PlayButtonHeight;

    [NotStored] public bool isLoading;

    /// <summary>Index of the button that the player has selected with the keyboard or a gamepad; −1 until he uses one of them.</summary>
    private int chosen = -1;
    private int shown, lastPush;
    private bool accepts;
    private GuiStyle? chosenStyle;

    protected override void EveryFrame()
    {
        var push = MathF.Sign(Input.RawAxis("Vertical"));
        var isUsed = Input.KeyDown(Key.Return) || Input.ButtonDown("Submit");
        accepts = isUsed && chosen >= 0;
        if (chosen < 0 && (isUsed || push != 0))
            chosen = 0;
        else if (push != lastPush)
            chosen = Math.Clamp(chosen - push, 0, Math.Max(0, shown - 1));
        lastPush = push;
    }

    private static float Scale => Display.Height / 720f;

    private static int Width => (int)(Display.Width / Scale);

    private const int Height = 720;

    protected override void EveryGuiPass()
    {
        var before = Gui.Matrix;
        Gui.Matrix = Matrix4x4.CreateScale(Scale, Scale, 1) * before;
        ShowAll();
        Gui.Matrix = before;
    }

    private void ShowAll()
    {
        shown = 0;
        if (gSkin.IsAlive())
            Gui.Skin = gSkin;
        else
            TellMissingSkin();
        chosenStyle ??= new(Gui.Skin.button) { normal = Gui.Skin.button.hover ?? Gui.Skin.button.normal };
        Show();
        if (isLoading)
            Gui.Label(new(Width / 2 - 110, Height / 2 - 60, 400, 70), "Loading...", Gui.Skin.GetStyle("mainMenuTitle"));
    }

    protected abstract void Show();

    protected virtual void TellMissingSkin() { }

    /// <summary>Shows the background. Windows that are too narrow for its image cut off more on the left than on the right.</summary>
    protected static void ShowBackground(string style)
    {
        const int width = 2 * Height;
        Gui.Label(new((Width - width) * 0.75f, 0, width, Height), "", Gui.Skin.GetStyle(style));
    }

    protected bool PlayButton(string text) => Button(text, PlayButtonLeft, PlayButtonTop, PlayButtonWidth, PlayButtonHeight);

    protected bool Button(string text, int left, int top, int width, int height)
    {
        var isChosen = shown++ == chosen;
        var isPressed = Gui.Button(new(left + Width / 2, Height - top, width, height), text, isChosen ? chosenStyle : null);
        // The GUI calls this method several times per frame. The key counts only in the layout event, so that it presses the button once.
        return isPressed || isChosen && accepts && Gui.Event.Kind == GuiEventKind.Layout;
    }

    protected void Leave(string scene)
    {
        isLoading = true;
        Scenes.Load(scene);
    }
}

public class StartMenuGUI : DojoScreen
{
    public int HelpButtonLeft = -80, HelpButtonTop = 400, HelpButtonWidth = 500, HelpButtonHeight = 150;
    public int LeaderBoardButtonLeft = -80, LeaderBoardButtonTop = 400, LeaderBoardButtonWidth = 500, LeaderBoardButtonHeight = 150;

    public StartMenuGUI()
    {
        PlayButtonLeft = -80;
        PlayButtonTop = 550;
        PlayButtonWidth = 500;
        PlayButtonHeight = 150;
    }

    protected override void TellMissingSkin() => EngineLog.Message("StartMenuGUI : GUI Skin object missing!");

    protected override void Show()
    {
        ShowBackground("backgroundStyle");
        if (PlayButton("尋常に勝負"))
            Leave("Dojo");
        if (Button("Help", HelpButtonLeft, HelpButtonTop, HelpButtonWidth, HelpButtonHeight))
            Leave("Help_Renew");
        if (Button("TopScore", LeaderBoardButtonLeft, LeaderBoardButtonTop, LeaderBoardButtonWidth, LeaderBoardButtonHeight))
            Services.Ranking.ShowScores();
    }
}

public class HelpMenuGUI : DojoScreen
{
    // These fields have no effect, but scenes set them. The help is drawn as a part of the background.
    public int HelpButtonLeft = -80, HelpButtonTop = 400, HelpButtonWidth = 500, HelpButtonHeight = 150;
    public Texture? HelpTxt;

    public HelpMenuGUI()
    {
        PlayButtonLeft = -607;
        PlayButtonTop = 651;
        PlayButtonWidth = 500;
        PlayButtonHeight = 150;
    }

    protected override void Show()
    {
        ShowBackground("Help");
        if (PlayButton("Back"))
            Leave("StartMenu");
    }
}

/// <summary>The screen that appears after the player has won a practice fight.</summary>
public class EndMenuGUI : DojoScreen
{
    // These fields have no effect, but templates set them.
    public WorldObject? ScoreObj;
    public float timer;

    public EndMenuGUI()
    {
        PlayButtonLeft = -317;
        PlayButtonTop = 451;
        PlayButtonWidth = 665;
        PlayButtonHeight = 283;
    }

    protected override void Show()
    {
        if (PlayButton("Click to Exit"))
            Leave("StartMenu");
    }
}

public abstract class TitleReturn : Script
{
    public void BackToTitle() => Scenes.Load("StartMenu");
}

/// <summary>
/// Older scenes use this component to return to the title. Its method <c>BackToTitle</c> is in the
/// base class, since a C# class can't declare a method with its own name.
/// </summary>
public class BackToTitle : TitleReturn;
