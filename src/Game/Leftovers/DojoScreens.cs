using System;
using System.Numerics;
using Halden;

/// <summary>
/// What the dojo's screens share: a skin, a main button, keys and gamepad for all buttons, and the notice that the next
/// scene is on its way.
/// </summary>
public abstract class DojoScreen : Script
{
    public GuiSkin? gSkin;

    /// <summary>
    /// From the middle of the window to the left, from its lower edge to the top; for a window 720 high, with which all grows.
    /// </summary>
    public int PlayButtonLeft, PlayButtonTop, PlayButtonWidth, PlayButtonHeight;

    [NotStored] public bool isLoading;

    /// <summary>The button that keys and gamepad have come to, from the first one on; −1 until they are used.</summary>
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

    /// <summary>Twice as wide as high, and moved so that narrow windows show its right half.</summary>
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
        // The layout comes once in every frame.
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

    public StartMenuGUI() => (PlayButtonLeft, PlayButtonTop, PlayButtonWidth, PlayButtonHeight) = (-80, 550, 500, 150);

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
    /// <summary>Kept for scenes that set them; the help itself is the background's style.</summary>
    public int HelpButtonLeft = -80, HelpButtonTop = 400, HelpButtonWidth = 500, HelpButtonHeight = 150;
    public Texture? HelpTxt;

    public HelpMenuGUI() => (PlayButtonLeft, PlayButtonTop, PlayButtonWidth, PlayButtonHeight) = (-607, 651, 500, 150);

    protected override void Show()
    {
        ShowBackground("Help");
        if (PlayButton("Back"))
            Leave("StartMenu");
    }
}

/// <summary>Comes up after a won practice.</summary>
public class EndMenuGUI : DojoScreen
{
    /// <summary>Kept for templates that set them.</summary>
    public WorldObject? ScoreObj;
    public float timer;

    public EndMenuGUI() => (PlayButtonLeft, PlayButtonTop, PlayButtonWidth, PlayButtonHeight) = (-317, 451, 665, 283);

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

/// <summary>Its method has its own name, which data calls: C# allows that only for an inherited one.</summary>
public class BackToTitle : TitleReturn;
