using System.Numerics;
using Raylib_cs;

namespace Halden.Desktop;

/// <summary>Shows, hides or locks the mouse pointer, as the game asks.</summary>
internal sealed class WindowCursor(World world, WindowInput input)
{
    private bool isHidden, isLocked;

    /// <summary>
    /// Called every frame: shows, hides or locks the pointer. If the game has its own picture for the
    /// pointer, that is drawn above everything else.
    /// </summary>
    public void Show()
    {
        var asked = world.Cursor;
        var picture = asked.Visible && asked.Lock != CursorLock.Locked && asked.Picture.IsAlive() ? asked.Picture : null;
        Hide(!asked.Visible || picture.IsAlive(), asked.Lock == CursorLock.Locked);
        if (asked.Lock == CursorLock.InWindow && Raylib.IsWindowFocused() && !Raylib.IsCursorOnScreen())
            BringBack();
        if (!picture.IsAlive() || !isHidden || !Raylib.IsCursorOnScreen())
            return;
        var at = input.Pointer - asked.HotSpot;
        var gui = world.Drawing.Gui;
        gui.Clip = new(0, 0, world.Width, world.Height);
        gui.Mask = null;
        gui.Picture(new(at, new(picture.Width, picture.Height)), new(0, 0, 1, 1), uint.MaxValue, Matrix3x2.Identity, picture);
    }

    private void Hide(bool hide, bool locks)
    {
        if (locks != isLocked)
        {
            isLocked = locks;
            if (locks)
            {
                // On Linux, a freed pointer is reported where it was before it was locked, until the mouse moves.
                Raylib.SetMousePosition(Raylib.GetScreenWidth() / 2, Raylib.GetScreenHeight() / 2);
                Raylib.DisableCursor();
            }
            else
                Raylib.EnableCursor();
            isHidden = locks;
            input.Lock(locks);
        }
        // If the pointer is hidden while a finger touches the screen, an X server forgets the finger and never reports its release.
        if (isLocked || hide == isHidden || input.IsPressed)
            return;
        isHidden = hide;
        if (hide)
            Raylib.HideCursor();
        else
            Raylib.ShowCursor();
    }

    private static void BringBack()
    {
        var at = Vector2.Clamp(Raylib.GetMousePosition(), Vector2.Zero, new(Raylib.GetScreenWidth() - 1, Raylib.GetScreenHeight() - 1));
        Raylib.SetMousePosition((int)at.X, (int)at.Y);
    }
}
