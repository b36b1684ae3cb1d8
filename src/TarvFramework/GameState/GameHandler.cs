using System;
using Halden;

namespace TarvFramework;

/// <summary>The running game. Its clock, groups, scenes and saving are still to be written.</summary>
public sealed class GameHandler
{
    private static readonly PerWorld<GameHandler> instance = new();

    private int languageID;

    private GameHandler() => instance.Value = this;

    public static GameHandler Instance() => instance.Value ?? new GameHandler();

    /// <summary>A game is in progress; the title menu is none.</summary>
    public bool Running { get; private set; }

    /// <summary>The variables that hold for the whole game.</summary>
    public VariableHandler Variables { get; } = new(notifyNavigation: true);

    /// <summary>The index of the language in which the game speaks.</summary>
    public int Language
    {
        get => languageID;
        set
        {
            if (languageID == value)
                return;
            languageID = value;
            if (Tarv.SaveGameMenu.storeOptionLanguage)
                Preferences.SetInt(LanguagesSettings.LANGUAGE_KEY, value);
        }
    }

    public void NewGame(bool loadScene) => throw new NotImplementedException();

    /// <summary>Forgets what belongs to a game in progress.</summary>
    /// <param name="initVariables">Also the variables.</param>
    public void Clear(bool initVariables)
    {
        if (initVariables)
            Variables.Clear();
    }
}
