using System.Collections.Generic;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A rectangle in a HUD's box, with labels that show one kind of information.</summary>
public abstract class HUDElement : CoreHUDElement
{
    /// <summary>Whether to draw the GUI skin's box behind the element.</summary>
    public bool box;

    /// <summary>Whether the element keeps its colour when the HUD flashes.</summary>
    public bool noFlash;

    /// <summary>
    /// Whether the immediate-mode GUI shows a label completely if it extends beyond the element. Otherwise the label is cut off at the
    /// element's edge. The canvas always shows labels completely.
    /// </summary>
    public bool outsideBounds;
    public HUDElementBounds bounds = new();
    public bool showBackground;
    public DisplayImage? bg;

    /// <summary>
    /// Whether the immediate-mode GUI enlarges the element to include its background picture. The canvas always does this.
    /// </summary>
    public bool expandBoundsBG;

    internal HUDFrame Frame => new(box, noFlash, outsideBounds, showBackground ? bg : null);

    /// <summary>Creates the object that holds the element's labels in a box.</summary>
    internal virtual MultiHUDContent CreateContent() => new(this);

    public override void SetData(DataObject data)
    {
        base.SetData(data);
        if (!data.TryRead("forceSize", out bool fixedSize))
            return;
        // Older data stores the bounds as four numbers in pixels, never in percent.
        if (data.TryRead("bounds", out float[]? rect))
        {
            (bounds.position, bounds.width, bounds.height) = ToRect(rect);
            bounds.isPercentWidth = bounds.isPercentHeight = false;
        }
        bounds.adjustWidth = bounds.adjustHeight = !fixedSize;
    }

    /// <summary>
    /// Gives the element the position and size of its value bar, which only older data stores separately. Does nothing for newer data.
    /// </summary>
    protected void ReadOlderBar(DataObject? data)
    {
        if (data == null || !data.TryRead("barBounds", out float[]? rect))
            return;
        var (position, width, height) = ToRect(rect);
        bounds.position += position;
        bounds.width = width;
        bounds.height = height;
    }

    private static (Vector2 Position, float Width, float Height) ToRect(float[] values) =>
        values.Length < 4 ? default : (new(values[0], values[1]), values[2], values[3]);

    /// <param name="bounds">The element's area, whose upper left corner is at (0, 0).</param>
    /// <returns>The element's labels; null if the element shows nothing.</returns>
    public virtual List<BaseLabel>? CreateLabels(GUIBox box, Combatant? combatant, Rect bounds) => null;

    /// <summary>Creates labels for an editor's preview, where no running game provides values.</summary>
    public virtual List<BaseLabel>? CreateLabelsEditor(GUIBox box, Combatant? combatant, Rect bounds) => CreateLabels(box, combatant, bounds);

    /// <returns>Whether the element has used the click.</returns>
    public virtual bool CheckClick(Combatant? owner, Vector2 position) => false;

    /// <summary>
    /// Opens a menu screen for a combatant. If <paramref name="closes"/> is true, closes the screen instead if it is already open.
    /// </summary>
    /// <param name="requirement">The index of the requirement for opening the screen; null if there is none.</param>
    /// <returns>Whether the screen has been opened or closed. False if the requirement isn't met. Also false if the screen accepts only
    /// combatants whom the player controls, but the player doesn't control <paramref name="user"/>.</returns>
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

/// <summary>Shows text about the object with which the player can interact.</summary>
public class HUDInteraction : HUDElement
{
    /// <summary>
    /// The text, in each language. "%n", "%d" and "%i" are the name, description and icon of the object with which the player
    /// can interact, "%tn", "%td" and "%ti" those of its type.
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

    /// <summary>Creates labels for an editor's preview. The project's first scene object serves as the example.</summary>
    public List<BaseLabel> CreateLabelsEditor(GUIBox box, BaseInteraction? interaction, Rect bounds) => StatusTextHUD.Lay(
        Write(Tarv.SceneObjects.Count > 0 ? Tarv.SceneObjects.Get(0) : null), box, bounds, lineSpacing, alignment, vAlignment, textFormat);
}
