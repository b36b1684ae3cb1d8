using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>A text that floats over an object for a while, as the damage of a hit. <see cref="DisplayTextSettings"/> makes it.</summary>
public class DisplayText : Script, IEventStarter
{
    private DisplayTextSettings? settings;
    private MoveEvent? moveEvent;
    private float time;

    // A number is still counted up from its start; "%" in the text stands for it.
    private bool isCounting;
    private string text = "";
    private int start, number, current;

    /// <summary>What it shows now.</summary>
    public string Text { get; private set; } = "";

    /// <summary>Wide enough for any text, which stands in its middle.</summary>
    private static readonly Vector2 Room = new(4000, 400);

    private TextLabel? label;
    private GuiStyle? origin, style;
    private CanvasText? element;

    /// <summary>Tints the whole text.</summary>
    public Color Color { get; set; } = Color.White;

    /// <param name="combatant">Whom the text is about.</param>
    public void ShowText(string text, WorldObject? combatant, DisplayTextSettings settings)
    {
        (this.text, Text) = (text, text);
        Begin(combatant, settings);
    }

    /// <summary>Counts up to the number.</summary>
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

    /// <summary>Its place in the GUI; none behind the camera, nor in a pause, whose sheet it would cover.</summary>
    private Vector2? Point => Tarv.Game.Paused ? null : VectorHelper.WorldToScreenPosition(WorldObject.Transform.Position, false) is { Z: >= 0 } point ? new(point.X, point.Y) : null;

    #region In the two GUIs

    private void Place(CanvasText element)
    {
        element.Enabled = Point != null;
        if (Point is not { } point)
            return;
        var size = UIHelper.CalculateTextSize(Text, settings!.textFormat);
        var corner = Vector2.Transform(point - size / 2, TarvCore.Instance.UIMatrix.Matrix);
        (element.Text, element.Renderer.Color) = (Text, Color);
        // The layout's heights grow upwards.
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
        // A copy, since others use the skin's own label.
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

    /// <summary>The text goes with its move event.</summary>
    public void EventEnded() => HaldenWrapper.Destroy(WorldObject);

    public WorldObject? StarterObject => WorldObject;
}
