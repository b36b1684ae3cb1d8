using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Attached to the player's figures: shows the life that he loses in battle as red numbers, and the
/// life that he regains as paper-coloured numbers.
/// </summary>
public class OwnWounds : Script
{
    private StatusValue? life;
    private DisplayTextSettings? wound, relief;

    protected override void WhenStarted()
    {
        if (!Tarv.Initialized || Tarv.Game.ActiveGroup.Leader is not { } player)
            return;
        life = player.Status[(int)StatusValueID.Health];
        (wound, relief) = (Written(ColorID.Vermilion, life), Written(ColorID.Paper, life));
        relief.textFormat.shadowColorID = relief.textFormat.outlineColorID = (int)ColorID.Ink;
        life.Changed += Write;
    }

    private static DisplayTextSettings Written(ColorID color, StatusValue life)
    {
        var text = new DisplayTextSettings();
        text.SetData(life.Setting.subText!.GetData());
        text.textFormat.colorID = (int)color;
        return text;
    }

    protected override void WhenDestroyed() => life?.Changed -= Write;

    /// <summary>
    /// Shows the player's wounds, and the life that he regains by his own actions. Losses outside fights aren't wounds:
    /// he may have taken off equipment that gave him life.
    /// </summary>
    private void Write(Combatant player, int id, int change)
    {
        if (change < 0 && player.Battle.InBattle)
            wound?.ShowText(Culture.Text(-change), player.SpawnedObject);
        else if (change > 0 && player.Battle.IsActing)
            relief?.ShowText($"+{Culture.Text(change)}", player.SpawnedObject);
    }
}
