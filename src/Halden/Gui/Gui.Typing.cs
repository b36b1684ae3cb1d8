using System;
using System.Numerics;

namespace Halden;

public static partial class Gui
{
    /// <summary>Name of the control that receives the keys; empty if there is none, or if it has no name.</summary>
    public static string FocusedName => Stage.Controls.Focus.Name ?? "";

    /// <summary>Names the control that is drawn next, so that it can be given the focus.</summary>
    public static void SetNextName(string name) => Stage.Controls.NextName = name;

    /// <summary>Gives the focus to the control with this name as soon as it appears. An empty name removes the focus.</summary>
    public static void Focus(string name)
    {
        if (name == "")
            Stage.Controls.DropFocus();
        Stage.Controls.WantedFocus = name;
    }

    /// <summary>Shows a text field with a single line. Returns the text after the player's latest change.</summary>
    /// <param name="longest">Maximum number of characters; −1 for no limit.</param>
    public static string TextField(Rect area, string text, int longest = -1, GuiStyle? style = null) =>
        Type(area, text, longest, lines: false, '\0', style ?? Skin.textField);

    public static string TextArea(Rect area, string text, int longest = -1, GuiStyle? style = null) =>
        Type(area, text, longest, lines: true, '\0', style ?? Skin.textArea);

    /// <summary>Shows a text field that hides its text: the mask appears instead of each character. Returns the text itself.</summary>
    public static string MaskedField(Rect area, string text, char mask = '*', int longest = -1, GuiStyle? style = null) =>
        Type(area, text, longest, lines: false, mask, style ?? Skin.textField);

    private static string Type(Rect area, string text, int longest, bool lines, char mask, GuiStyle style)
    {
        var stage = Pass;
        var control = stage.NextControl(ControlKind.Text, area);
        var (controls, editor) = (stage.Controls, stage.Controls.Editor);
        var shown = mask == '\0' ? text : new string(mask, text.Length);
        var inside = style.padding.Inside(area);
        // Ignores the upper and lower padding if the field is hardly taller than a line. The padding
        // would cut off the lower ends of the letters.
        if (!lines && inside.Height < GuiPainter.Lay(shown, style, inside.Width).LineHeight)
            (inside.Y, inside.Height) = (area.Y, area.Height);
        var hasFocus = controls.Focus == control;
        if (hasFocus && editor.Control != control)
            editor.Begin(control, text, text.Length);

        switch (stage.Event.Kind)
        {
            case GuiEventKind.Press when stage.Hovers(area):
                controls.Focus = controls.Hot = control;
                editor.Begin(control, text, CharacterUnderPointer(stage, shown, style, inside));
                stage.Event.Use();
                break;
            case GuiEventKind.Drag when controls.Hot == control:
                editor.Editing.Select(editor.Editing.Anchor, CharacterUnderPointer(stage, shown, style, inside));
                break;
            case GuiEventKind.KeyDown when hasFocus:
                text = editor.Take(text, stage.Event, lines, longest, GuiPainter.Lay(shown, style, inside.Width));
                break;
            case GuiEventKind.Repaint:
                GuiPainter.Draw(stage, area, GuiContent.None, style, style.State(stage.Hovers(area), isFocused: hasFocus));
                DrawTyped(stage, shown, style, inside, hasFocus ? editor : null);
                break;
        }
        return text;
    }

    private static int CharacterUnderPointer(GuiStage stage, string text, GuiStyle style, Rect inside)
    {
        var block = GuiPainter.Lay(text, style, inside.Width);
        return block.CharacterAt(stage.Event.MousePosition - Start(inside, block, style) + new Vector2(stage.Controls.Editor.Shift, 0));
    }

    /// <summary>Draws the text of a field with its caret and selection. Wide text is shifted so that the caret is visible.</summary>
    private static void DrawTyped(GuiStage stage, string text, GuiStyle style, Rect inside, TextEditor? editor)
    {
        var block = GuiPainter.Lay(text, style, inside.Width);
        var start = Start(inside, block, style);
        stage.BeginGroup(inside);
        start -= inside.Position;
        var tint = stage.Colors.All * stage.Colors.Content;
        if (editor != null)
        {
            var caret = block.CaretAt(Math.Min(editor.Editing.Caret, text.Length));
            // Scrolls a long line sideways, so that the caret always stays inside the field.
            editor.Shift = style.wordWrap ? 0 : MathF.Min(MathF.Max(editor.Shift, caret.X + 2 - inside.Width), caret.X);
            start.X -= editor.Shift;
            var mark = Color.Lerp(style.normal.textColor, Color.White, 0.7f).WithAlpha(0.6f) * tint;
            var (first, last) = (editor.Editing.SelectionStart, Math.Min(text.Length, editor.Editing.SelectionEnd));
            for (var line = block.LineOf(first); first < last && line <= block.LineOf(last); line++)
            {
                var left = line == block.LineOf(first) ? block.CaretAt(first).X : 0;
                var right = line == block.LineOf(last) ? block.CaretAt(last).X : block.Lines[line].Width;
                stage.List.Picture(new(start.X + left, start.Y + line * block.LineHeight, right - left, block.LineHeight),
                    default, mark.ToRgba(), stage.LocalToWindow);
            }
            if (Clock.RealNow % 1 < 0.6f)
                stage.List.Picture(new(start.X + caret.X, start.Y + caret.Y, 2, block.LineHeight), default,
                    (style.normal.textColor * tint).ToRgba(), stage.LocalToWindow);
        }
        Lettering.Draw(stage.List, block, new(start, block.Size), TextAnchor.UpperLeft, style.normal.textColor * tint, stage.LocalToWindow);
        stage.EndGroup();
    }

    private static Vector2 Start(Rect inside, TextBlock block, GuiStyle style) =>
        new(inside.X, inside.Y + MathF.Max(0, inside.Height - block.Size.Y) * ((int)style.alignment / 3) / 2);
}
