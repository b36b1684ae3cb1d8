using Content;
using Halden;
using TarvFramework;

/// <summary>On the player's figures: writes his own wounds in red. Everybody else's stand in ink, as the project data have them.</summary>
public class OwnWounds : Script
{
    private StatusValue? life;
    private DisplayTextSettings? text;

    protected override void WhenStarted()
    {
        if (!Tarv.Initialized || Tarv.Game.ActiveGroup.Leader is not { } player)
            return;
        life = player.Status[(int)StatusValueID.Health];
        text = new();
        text.SetData(life.Setting.subText!.GetData());
        text.textFormat.colorID = (int)ColorID.Vermilion;
        life.Changed += Write;
    }

    protected override void WhenDestroyed() => life?.Changed -= Write;

    /// <summary>Only fights wound: he also gets up weak after a lost one, and takes off what gave him life.</summary>
    private void Write(Combatant player, int id, int change)
    {
        if (change < 0 && player.Battle.InBattle)
            text?.ShowText(Culture.Text(-change), player.SpawnedObject);
    }
}
