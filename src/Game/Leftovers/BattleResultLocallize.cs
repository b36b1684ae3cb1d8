/*
 * Runs once, at the start: first finds the button texts by object name, then has Label and Write
 * fill them, so the search must stay ahead of the language switch. Hiding the controls comes last
 * and happens in every language.
 */
using Halden;

/// <summary>
/// Attached to the screen with a battle's result: labels its buttons in the
/// system's language, and hides the controls of the fight.
/// </summary>
public class BattleResultLocallize : Script
{
    public CanvasText? ReplayTxt;
    public CanvasText? x2RewardText;
    public CanvasText? InterOmikuji;

    protected override void WhenStarted()
    {
        // Includes inactive texts, so buttons that are still hidden get labels too. A text found
        // here replaces one set in the scene; if names repeat, the last one wins.
        foreach (var text in WorldObject.AllInChildren<CanvasText>(inactive: true))
            switch (text.Name)
            {
                case "ReplayText": ReplayTxt = text; break;
                case "x2RewardText": x2RewardText = text; break;
                case "InterOmikuji": InterOmikuji = text; break;
            }
        switch (Device.Language)
        {
            // Japanese keeps the wording already stored in the texts.
            case DeviceLanguage.Japanese:
                break;
            case DeviceLanguage.Chinese or DeviceLanguage.ChineseSimplified or DeviceLanguage.ChineseTraditional:
                Label("重放*获得50000 G", "x2奖励", "幸运");
                break;
            default:
                Label("Replay ※Get 50000G", "x2 Reward", "OmiKuji");
                break;
        }
        foreach (var control in new[] { "CanvasSkillButton", "CanvasJoyStick", "AtackControllerV2(Clone)", "GoNext" })
            if (World.Current.Find(control) is { } thing)
                thing.Active = false;
    }

    private void Label(string replay, string reward, string fortune)
    {
        Write(ReplayTxt, replay);
        Write(x2RewardText, reward);
        Write(InterOmikuji, fortune);
    }

    private static void Write(CanvasText? text, string label)
    {
        // A button that is missing from this screen is skipped, and the others still get their
        // labels.
        if (text.IsAlive())
            text.Text = label;
    }
}
