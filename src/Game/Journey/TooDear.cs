using System;
using Content;
using Halden;
using TarvFramework;

/// <summary>Tells the player why nothing happens when he chooses goods or arts that he can't afford.</summary>
public class TooDear : Script
{
    /// <summary>The box with the last notice. No other notice appears while this box is open.</summary>
    private GUIBox? notice;

    protected override void WhenStarted()
    {
        if (Tarv.Initialized)
            Tarv.GUI.ChoiceRefused += Explain;
    }

    protected override void WhenDestroyed()
    {
        if (Tarv.Initialized)
            Tarv.GUI.ChoiceRefused -= Explain;
    }

    private void Explain(GUIBox list, ChoiceContent choice)
    {
        var reason = list.settings == Tarv.GUIBoxes.Get((int)GUIBoxID.Goods) ? "tooDear" : IsNewArt(choice) ? "tooEarly" : null;
        if (reason != null && !GUIBox.IsActive(notice))
            notice = Notice.Show(TextTable.Get(reason));
    }

    /// <summary>Whether the choice is an art in the journal that the player hasn't learned yet.</summary>
    private static bool IsNewArt(ChoiceContent choice) =>
        Tarv.MenuScreens.Get((int)MenuScreenID.Practice).Status == MenuStatus.Opened && Tarv.Game.ActiveGroup.Leader is { } player
        && Array.Exists(Tarv.AbilityTrees.data, school => Array.Exists(school.ability, art =>
            Tarv.Abilities.Get(art.abilityID).GetName() == choice.Content.Text && !player.Abilities.HasLearned(art.abilityID, 1)));
}
