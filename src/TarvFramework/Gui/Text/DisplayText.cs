using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Text that floats above an object for a while, such as the damage of a hit. Created by <see cref="DisplayTextSettings"/>.
/// </summary>
public class DisplayText : Script, IEventStarter
{
    private DisplayTextSettings? settings;
    private MoveEvent? moveEvent;
    private float time;

    // Whether the number that replaces "%" in the text is still counting up.
    private bool isCounting;
    private string text = "";
    private int start, number, current;

    /// <summary>The text that is shown at the moment.</summary>
    public string Text { get; private set; } = "";

    /// <summary>The size of the area in whose centre the text is drawn, large enough for any text.</summary>
    private static readonly Vector2 Room = new(4000, 400);

    private TextLabel? label;
    private GuiStyle? origin, style;
    private CanvasText? element;

    /// <summary>The colour that tints the whole text.</summary>
    public Color Color { get; set; } = Color.White;

    /// <param name="combatant">The object that the text is about. It can flash when the text appears.</param>
    public void ShowText(string text, WorldObject? combatant, DisplayTextSettings settings)
    {
        (this.text, Text) = (text, text);
        Begin(combatant, settings);
    }

    /// <summary>
    /// Shows a number that counts up to its final value. It begins at <see cref="DisplayTextSettings.startCountFrom"/> percent
    /// of that value.
    /// </summary>
    public void ShowNumber(int number, WorldObject? combatant, DisplayTextSettings settings)
    {
        (text, isCounting, this.number) = (settings.text.Spoken(), true, number);
        start = current = (int)(number / 100f * settings.startCountFrom);
        Text = text.Fill(("%", $"{current}"));
        Begin(combatant, settings);
    }

    private void Begin(WorldObject? combatant, DisplayTextSettings settings)
    {
        this.settings = settings;
        if (settings is { useFlash: true, flash: { } flash } && combatant.IsAlive())
            combatant.GetOrAdd<EventFader>().Flash(flash, settings.flashChildren, settings.shared, settings.setProp ? settings.prop : "_Color", settings.isFloat);
        if (Tarv.GUI.IsNewUI && Tarv.GUI.NotificationLayer is { } layer)
        {
            element = UIHelper.CreateText(Text, default, settings.textFormat, layer);
            element.Anchor = TextAnchor.MiddleCenter;
            Place(element);
        }
        if (!settings.moveEvent.IsAlive())
            return;
        moveEvent = new([WorldObject]);
        moveEvent.SetData(settings.moveEvent.GetData().ToDataObject());
        moveEvent.StartEvent(this, WorldObject);
    }

    protected override void EveryFrame()
    {
        if (settings == null)
            return;
        var delta = Tarv.Game.DeltaTime;
        time += delta;
        if (isCounting)
            Count(settings);
        if (element.IsAlive())
            Place(element);
        if (moveEvent != null)
            moveEvent.Tick(delta);
        else if (time >= settings.destroyTime)
            EventEnded();
    }

    private void Count(DisplayTextSettings settings)
    {
        isCounting = time < settings.countTime;
        var now = isCounting && Interpolate.Ease(settings.countInterpolate) is { } ease
            ? (int)Interpolate.Ease(ease, start, number - start, time, settings.countTime) : number;
        if (now == current)
            return;
        current = now;
        Text = text.Fill(("%", $"{now}"));
    }

    /// <summary>
    /// The text's position in the GUI. Null if the text is behind the camera, and during a pause, so that the text doesn't cover
    /// the pause menu.
    /// </summary>
    private Vector2? Point => Tarv.Game.Paused ? null : VectorHelper.WorldToScreenPosition(WorldObject.Transform.Position, false) is { Z: >= 0 } point ? new(point.X, point.Y) : null;

    #region Drawing on the canvas and in the immediate GUI

    private void Place(CanvasText element)
    {
        element.Enabled = Point != null;
        if (Point is not { } point)
            return;
        var size = UIHelper.CalculateTextSize(Text, settings!.textFormat);
        var corner = Vector2.Transform(point - size / 2, TarvCore.Instance.UIMatrix.Matrix);
        (element.Text, element.Renderer.Color) = (Text, Color);
        // In the canvas layout, y increases upwards.
        (element.Layout.AnchoredPosition, element.Layout.SizeDelta) = (corner with { Y = -corner.Y }, size);
        element.WorldObject.Transform.LocalScale = TarvCore.Instance.RealScale;
    }

    protected override void EveryGuiPass()
    {
        if (settings == null || Tarv.GUI.IsNewUI || Point is not { } point)
            return;
        var (matrix, color) = (Gui.Matrix, Gui.Color);
        Gui.Matrix = TarvCore.Instance.UIMatrix.Matrix;
        Gui.Color = Color;
        var used = (settings.textSkin.Alive() ?? Tarv.BattleTexts.textSkin.Alive() ?? Gui.Skin).label;
        // Changes a copy of the label style, since other labels use the original.
        if (style == null || origin != used)
            (origin, style) = (used, new(used) { wordWrap = false, alignment = TextAnchor.MiddleCenter });
        if (label?.Text != Text)
            label = new(Text, default, settings.textFormat);
        label.bounds = new(point - Room / 2, Room);
        label.Show(style);
        (Gui.Matrix, Gui.Color) = (matrix, color);
    }

    protected override void WhenDestroyed()
    {
        if (element.IsAlive())
            Tarv.GUI.NewUIPool.AddTextLabel(element);
    }

    #endregion

    /// <summary>Destroys the text. Called when its move event has ended or its time is over.</summary>
    public void EventEnded() => HaldenWrapper.Destroy(WorldObject);

    public WorldObject? StarterObject => WorldObject;
}
