using System;
using System.Reflection;
using Halden;

namespace TarvFramework;

/// <summary>
/// Keeps the texts of saved games where the project wants them: among the preferences, in files, or with a class of
/// the game's own.
/// </summary>
internal static class SavedTexts
{
    private static SaveGameMenuSettings Settings => Tarv.SaveGameMenu;

    /// <summary>Also the name of the text's outermost node.</summary>
    public static string NameOf(int index) => index >= 0 ? $"savegame{index}"
        : index == SaveGameHandler.AUTOSAVE_INDEX ? "savegameAUTO" : $"savegameAUTO{SaveGameHandler.AutoSlotOf(index)}";

    private static string FileOf(int index) => NameOf(index) + ".save";

    public static bool Exists(int index) => Settings.saveGameType switch
    {
        SaveGameType.File => DataFolder.Exists(FileOf(index)),
        SaveGameType.Custom => Call("while calling custom file exists", Settings.existsFunctionName, out var exists, index) && exists is true,
        _ => IsAmongPreferences(index),
    };

    private static bool IsAmongPreferences(int index)
    {
        // The same game may have saved in another window.
        Preferences.Refresh();
        return Preferences.Has(NameOf(index));
    }

    /// <summary>Compares unequal when somebody has saved there since; costs much less than reading. None for an empty slot.</summary>
    public static object? EditionOf(int index) => Settings.saveGameType switch
    {
        _ when !Exists(index) => null,
        SaveGameType.File => DataFolder.TimeOf(FileOf(index)),
        // Only the game itself knows what has happened to it.
        SaveGameType.Custom => true,
        _ => Preferences.GetText(NameOf(index)),
    };

    /// <summary>None when nothing can be read.</summary>
    public static string? Read(int index) => Settings.saveGameType switch
    {
        SaveGameType.File => DataFolder.Read(FileOf(index)),
        SaveGameType.Custom => Call("while calling custom load", Settings.loadFunctionName, out var text, index) ? text as string : null,
        _ => Preferences.GetText(NameOf(index)),
    };

    /// <summary>Answers whether the text is kept. Whoever is killed meanwhile leaves the old one.</summary>
    public static bool Write(int index, string text)
    {
        switch (Settings.saveGameType)
        {
            case SaveGameType.File:
                DataFolder.Write(FileOf(index), text);
                return true;
            case SaveGameType.Custom:
                return Call("calling custom save", Settings.saveFunctionName, out _, index, text);
            default:
                Preferences.SetText(NameOf(index), text);
                return Preferences.Flush();
        }
    }

    /// <summary>The next save may take the place of one that can't be loaded: whoever can mend that by hand shall find it all the same.</summary>
    public static void Copy(int index) => Guard.Run(null, index, static index => Copy(index, ".broken", null));

    /// <summary>The next save takes the place of one that was made in another window. Throws where no copy can be kept.</summary>
    /// <param name="outdated">A copy of this one, which the other window has made, can go: its game has gone on since.</param>
    public static void CopyOfOther(int index, string? outdated) => Copy(index, ".other", outdated);

    private static void Copy(int index, string ending, string? outdated)
    {
        if (Settings.saveGameType == SaveGameType.File && DataFolder.Exists(FileOf(index)))
            Copy(FileOf(index) + ending, DataFolder.Read(FileOf(index))!, outdated, DataFolder.Read, DataFolder.Write);
        else if (Settings.saveGameType == SaveGameType.Preferences && Exists(index))
            Copy(NameOf(index) + ending, Read(index)!, outdated, static name => Preferences.Has(name) ? Preferences.GetText(name) : null, Preferences.SetText);
    }

    /// <summary>An earlier copy may be all that is left of another journey.</summary>
    private static void Copy(string name, string text, string? outdated, Func<string, string?> read, Action<string, string> write)
    {
        var copy = name;
        for (var number = 2; read(copy) is { } earlier && earlier != outdated; number++)
        {
            if (earlier == text)
                return;
            copy = name + number;
        }
        write(copy, text);
    }

    public static void Delete(int index)
    {
        switch (Settings.saveGameType)
        {
            case SaveGameType.File:
                DataFolder.Delete(FileOf(index));
                break;
            case SaveGameType.Custom:
                Call("while calling custom delete", Settings.deleteFunctionName, out _, index);
                break;
            default:
                Preferences.Delete(NameOf(index));
                break;
        }
    }

    /// <summary>Answers whether the function is there and went through.</summary>
    private static bool Call(string action, string function, out object? result, params object[] arguments)
    {
        result = null;
        var types = ReflectionTypeHandler.Instance;
        if (types.GetType(Settings.className) is not { } type
            || types.GetMethod(type, function, Array.ConvertAll(arguments, static argument => argument.GetType())) is not { } method)
            return false;
        try
        {
            result = method.Invoke(null, arguments);
            return true;
        }
        catch (Exception error) when (error is TargetInvocationException or TargetException)
        {
            EngineLog.Warning($"Error occured {action} function: {(error.InnerException ?? error).Message}");
            return false;
        }
    }
}
