using System;
using System.Globalization;
using Halden;

/// <summary>Attached to a button of the stage select: shows the picture and the name of its stage.</summary>
public class StageCard : Script, IPointerClick
{
    /// <summary>The text with the stage's number, which the stage select fills in.</summary>
    public CanvasText? number;
    public CanvasText? title;
    public CanvasImage? picture;

    /// <summary>The best score, shown beside the stars once the stage has been won.</summary>
    public CanvasText? score;

    /// <summary>The shortest time, shown beside the stars once the stage has been won.</summary>
    public CanvasText? time;

    /// <summary>The blot of ink behind the stage's number, or behind the lock if the stage is closed.</summary>
    public CanvasImage? drop;

    /// <summary>The lock, which is visible as long as the stage is closed.</summary>
    public CanvasImage? @lock;
    /// <summary>The tint of the picture while the stage is closed.</summary>
    public Color closed = new(0.45f, 0.45f, 0.5f);
    /// <summary>The colour of the blot of ink while the stage is closed.</summary>
    public Color paper = Color.FromHex("#e9dfc6");

    /// <summary>
    /// The object that was selected before the click on this card. It is selected again if the card's stage is still closed.
    /// </summary>
    private WorldObject? choice;

    private bool isOpen;

    protected override void WhenStarted()
    {
        if (!number.IsAlive() || !int.TryParse(number.Text, NumberStyles.None, CultureInfo.InvariantCulture, out var stage))
            return;
        isOpen = @lock is not { Enabled: true };
        if (title.IsAlive())
            title.Text = TextTable.Get($"levelname{stage}");
        ShowBest(stage);
        if (picture.IsAlive())
        {
            picture.Texture = Assets.Load<Texture>($"Pictures/stage{stage}.jpg");
            picture.Color = isOpen ? Color.White : closed;
        }
        if (drop.IsAlive() && !isOpen)
            drop.Color = paper;
        if (WorldObject.Get<CanvasButton>() is { } button)
            button.Interactable = isOpen;
        if (stage == GameData.getInstance().FirstChoice)
            EventSystem.Current.FirstSelected = EventSystem.Current.Selected = WorldObject;
    }

    private void ShowBest(int stage)
    {
        if (Preferences.GetInt($"levelScore_{stage}") is > 0 and var points)
            score.Alive()?.Text = Culture.Text(points);
        // Victories that were stored by older versions have no time.
        if (Preferences.GetInt($"levelTime_{stage}") is > 0 and var seconds)
            time.Alive()?.Text = $"{seconds / 60}:{seconds % 60:00}";
    }

    protected override void EveryFrame()
    {
        if (!isOpen && EventSystem.Current.Selected is { } selected)
            choice = selected;
    }

    /// <summary>If the stage is closed, shows that the player can't enter it: plays a knock on wood, and lets the lock swing.</summary>
    void IPointerClick.WhenPointerClicks(PointerEvent pointer)
    {
        if (isOpen)
            return;
        GameManager.getInstance().playSfx("WoodGuardsound1");
        EventSystem.Current.Selected = choice;
        if (@lock.IsAlive())
            Tweens.Value(@lock.WorldObject, 1, 0, 0.6f, Swing, realTime: true);
    }

    private void Swing(float left) => @lock.Alive()?.Transform.LocalRotation = Maths.FromEuler(new(0, 0, 24 * left * MathF.Sin(left * 18)));
}
