using Halden;
using TarvFramework;

/// <summary>Attached to somebody who moves on his own: shows a sign above his head for a moment when his intentions change.</summary>
public class Mood : Script
{
    /// <summary>The sign's height above the person's feet, in metres.</summary>
    public float height = 2.4f;

    /// <summary>How long the sign above the person's head is shown, in seconds.</summary>
    public float duration = 1.4f;
    public Font? font;

    private Combatant? owner;
    private SceneText? sign;
    private MoveAIMode shown;
    private float since;

    protected override void EveryFrame()
    {
        owner ??= ComponentHelper.GetCombatant(WorldObject);
        var mode = owner?.MoveAI.Alive()?.Mode ?? MoveAIMode.Idle;
        if (owner is { Dead: true } or { Battle.InBattle: true })
            mode = MoveAIMode.Idle;
        if (mode != shown)
            Show(shown = mode);
        if (!sign.IsAlive() || !sign.Enabled)
            return;
        var age = Clock.Now - since;
        sign.Enabled = age < duration;
        // The sign jumps up quickly and then stays there.
        sign.Transform.LocalPosition = new(0, height + 0.25f * Maths.Clamp01(age * 6), 0);
    }

    private void Show(MoveAIMode mode)
    {
        var (text, colour) = mode switch
        {
            MoveAIMode.Hunt => ("！", "#c8402b"),
            MoveAIMode.Flee or MoveAIMode.CautionFlee => ("！？", "#2f4f78"),
            MoveAIMode.CautionHunt => ("…", "#1c1a1f"),
            _ => ("", ""),
        };
        if (text == "")
        {
            sign.Alive()?.Enabled = false;
            return;
        }
        if (!sign.IsAlive())
        {
            sign = World.Current.Add("Mood", WorldObject).Add<SceneText>();
            (sign.Font, sign.Size) = (font, 1);
        }
        sign.Text = text;
        sign.Color = Color.FromHex(colour);
        sign.Enabled = true;
        since = Clock.Now;
    }
}
