using System;
using System.Reflection;
using Halden;

namespace TarvFramework;

/// <summary>
/// Stores the texts of saved games where the project wants them: among the preferences, in files, or through a class of the game's own.
/// </summary>
internal static class SavedTexts
{
    private static SaveGameMenuSettings Settings => Tarv.SaveGameMenu;

    /// <summary>Returns the name under which a slot is stored. The outermost node of its text has the same name.</summary>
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
        // Another window in which the same game runs may have saved something.
        Preferences.Refresh();
        return Preferences.Has(NameOf(index));
    }

    /// <summary>
    /// Returns a value that changes with each save into the slot, or null if the slot is empty. With the type "Custom", it never changes.
    /// </summary>
    public static object? EditionOf(int index) => Settings.saveGameType switch
    {
        _ when !Exists(index) => null,
        SaveGameType.File => DataFolder.TimeOf(FileOf(index)),
        // The game's own class for saving can't report that a saved game has changed. So a save from
        // another window of the game isn't noticed.
        SaveGameType.Custom => true,
        _ => Preferences.GetText(NameOf(index)),
    };

    /// <summary>Returns the text of a saved game, or null if it can't be read.</summary>
    public static string? Read(int index) => Settings.saveGameType switch
    {
        SaveGameType.File => DataFolder.Read(FileOf(index)),
        SaveGameType.Custom => Call("while calling custom load", Settings.loadFunctionName, out var text, index) ? text as string : null,
        _ => Preferences.GetText(NameOf(index)),
    };

    /// <summary>Stores a text. Returns false or throws if this fails. If the program is killed meanwhile, the old text remains.</summary>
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

    /// <summary>Copies a saved game that can't be loaded, so that it can still be repaired after the next save.</summary>
    public static void Copy(int index) => Safely.Run(null, index, static index => Copy(index, ".broken", null));

    /// <summary>Copies another window's save in this slot, which the next save will overwrite. Throws if copying fails.</summary>
    /// <param name="outdated">The text that the running game last saved in this slot. An earlier copy with this text can be
    /// overwritten, since the running game has newer data.</param>
    public static void CopyOfOther(int index, string? outdated) => Copy(index, ".other", outdated);

    private static void Copy(int index, string ending, string? outdated)
    {
        if (Settings.saveGameType == SaveGameType.File && DataFolder.Exists(FileOf(index)))
            Copy(FileOf(index) + ending, DataFolder.Read(FileOf(index))!, outdated, DataFolder.Read, DataFolder.Write);
        else if (Settings.saveGameType == SaveGameType.Preferences && Exists(index))
            Copy(NameOf(index) + ending, Read(index)!, outdated, static name => Preferences.Has(name) ? Preferences.GetText(name) : null, Preferences.SetText);
    }

    /// <summary>
    /// Stores a copy of a saved game under the first free name, unless the same copy already exists. Overwrites only
    /// an earlier copy with the text <paramref name="outdated"/>.
    /// </summary>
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

    /// <summary>
    /// Calls a static method of the project's class for storing saved games. Returns false if the
    /// method doesn't exist or throws an exception.
    /// </summary>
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
