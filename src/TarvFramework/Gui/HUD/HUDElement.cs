using System;
using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A rectangle inside a HUD's box, with labels that show one kind of information.</summary>
public abstract class HUDElement : CoreHUDElement
{
    /// <summary>Draws the GUI skin's box behind the element.</summary>
    public bool box;

    /// <summary>The element keeps its colour when the HUD flashes.</summary>
    public bool noFlash;

    /// <summary>Content that is too large isn't cut off; only in the immediate GUI.</summary>
    public bool outsideBounds;
    public HUDElementBounds bounds = new();
    public bool showBackground;
    public DisplayImage? bg;

    /// <summary>The element grows to the size of the picture behind it; only in the immediate GUI.</summary>
    public bool expandBoundsBG;

    internal HUDFrame Frame => new(box, noFlash, outsideBounds, showBackground ? bg : null);

    /// <summary>What holds the element's labels in a box.</summary>
    internal virtual MultiHUDContent CreateContent() => new(this);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (!data.TryRead("forceSize", out bool fixedSize))
            return;
        // The bounds were a rectangle, whatever size the content had.
        if (data.TryRead("bounds", out float[]? rect))
        {
            (bounds.position, bounds.width, bounds.height) = ToRect(rect);
            bounds.isPercentWidth = bounds.isPercentHeight = false;
        }
        bounds.adjustWidth = bounds.adjustHeight = !fixedSize;
    }

    /// <summary>Value bars once had a rectangle of their own inside the element.</summary>
    protected void ReadOlderBar(DataObject? data)
    {
        if (data == null || !data.TryRead("barBounds", out float[]? rect))
            return;
        var (position, width, height) = ToRect(rect);
        (bounds.position, bounds.width, bounds.height) = (bounds.position + position, width, height);
    }

    private static (Vector2 Position, float Width, float Height) ToRect(float[] values) =>
        values.Length < 4 ? default : (new(values[0], values[1]), values[2], values[3]);

    /// <param name="bounds">The element's own area, from 0.</param>
    /// <returns>None when it shows nothing.</returns>
    public virtual List<BaseLabel>? CreateLabels(GUIBox box, Combatant? combatant, Rect bounds) => null;

    /// <summary>The same for an editor's preview, where no game has anything to show.</summary>
    public virtual List<BaseLabel>? CreateLabelsEditor(GUIBox box, Combatant? combatant, Rect bounds) => CreateLabels(box, combatant, bounds);

    /// <returns>Whether the element took the click.</returns>
    public virtual bool CheckClick(Combatant? owner, Vector2 position) => false;

    /// <summary>Shows a menu screen for a combatant whom it accepts, or closes it again.</summary>
    /// <param name="closes">The screen closes if it is open.</param>
    /// <param name="requirement">Of the opening; none for no requirement.</param>
    /// <returns>Whether something came of it.</returns>
    protected static bool CallScreen(Combatant? user, int screenID, bool closes, int? requirement)
    {
        var screen = Tarv.MenuScreens.Get(screenID);
        if (user == null || !screen.allowNonPlayer && !user.IsPlayerControlled())
            return false;
        if (closes && screen.Status == MenuStatus.Opened)
        {
            screen.Close();
            return true;
        }
        if (requirement is { } id && !Tarv.Requirements.Get(id).Check())
            return false;
        screen.Combatant = user;
        screen.Show();
        return true;
    }
}

/// <summary>Says what the player can interact with.</summary>
public class HUDInteraction : HUDElement
{
    /// <summary>
    /// What is written, in each language: "%n", "%d", "%i" are name, description and icon of what the player can use, "%tn",
    /// "%td", "%ti" those of its type.
    /// </summary>
    [TarvEditorArray(TarvDataType.Language)] public string[] text = PerLanguage.Text("");
    public float lineSpacing = 10;
    public TextAlignment alignment;
    public VerticalTextAlignment vAlignment = VerticalTextAlignment.Bottom;
    public TextFormat textFormat = new();

    public string GetText(BaseInteraction? interaction) =>
        Write(interaction.IsAlive() ? ComponentHelper.GetContent(interaction.WorldObject) : null);

    private string Write(IContent? content) => text.Spoken().FillContent(content).FillContent(content?.GetTypeContent(), "t");

    public List<BaseLabel> CreateLabels(GUIBox box, BaseInteraction? interaction, Rect bounds) =>
        StatusTextHUD.Lay(GetText(interaction), box, bounds, lineSpacing, alignment, vAlignment, textFormat);

    /// <summary>The first of the project's scene objects stands for whatever there will be.</summary>
    public List<BaseLabel> CreateLabelsEditor(GUIBox box, BaseInteraction? interaction, Rect bounds) => StatusTextHUD.Lay(
        Write(Tarv.SceneObjects.Count > 0 ? Tarv.SceneObjects.Get(0) : null), box, bounds, lineSpacing, alignment, vAlignment, textFormat);
}
