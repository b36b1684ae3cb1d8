using System;
using System.Reflection;
using Halden;

namespace TarvFramework;

/// <summary>
/// Reads and writes the texts of saved games. The project's settings define where they are stored: among the
/// preferences, in files, or by a class that the game provides.
/// </summary>
internal static class SavedTexts
{
    private static SaveGameMenuSettings Settings => Tarv.SaveGameMenu;

    /// <summary>Returns the name under which a slot is stored. The root node of the saved text has the same name.</summary>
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
        // Another window of the same game may have saved something since the preferences were read.
        Preferences.Refresh();
        return Preferences.Has(NameOf(index));
    }

    /// <summary>
    /// Returns a value that changes with each save in a slot; null if the slot is empty. With the type
    /// "Custom", the value stays the same for all saves.
    /// </summary>
    public static object? EditionOf(int index) => Settings.saveGameType switch
    {
        _ when !Exists(index) => null,
        SaveGameType.File => DataFolder.TimeOf(FileOf(index)),
        // The game's own class for saving can't report changes. So a save from another window of the
        // game isn't noticed.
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

    /// <summary>Stores the text of a saved game in a slot. Returns false or throws an exception if this fails.</summary>
    /// <remarks>If the program is killed meanwhile, the old text remains. With the type "Custom", that depends on the game's own class.</remarks>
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

    /// <summary>
    /// Keeps a copy of a saved game that can't be loaded, so that it can still be repaired after the next save. Does nothing if
    /// <see cref="SaveGameMenuSettings.saveGameType"/> is "Custom".
    /// </summary>
    public static void Copy(int index) => Safely.Run(null, index, static index => Copy(index, ".broken", null));

    /// <summary>Keeps a copy of the game that another window has saved in this slot, before it is overwritten. Throws if copying fails.</summary>
    /// <param name="outdated">The text that this window last saved in the slot; null for none. An earlier copy with this text is
    /// overwritten, since this window has newer data.</param>
    public static void CopyOfOther(int index, string? outdated) => Copy(index, ".other", outdated);

    private static void Copy(int index, string ending, string? outdated)
    {
        if (Settings.saveGameType == SaveGameType.File && DataFolder.Exists(FileOf(index)))
            Copy(FileOf(index) + ending, DataFolder.Read(FileOf(index))!, outdated, DataFolder.Read, DataFolder.Write);
        else if (Settings.saveGameType == SaveGameType.Preferences && Exists(index))
            Copy(NameOf(index) + ending, Read(index)!, outdated, static name => Preferences.Has(name) ? Preferences.GetText(name) : null, Preferences.SetText);
    }

    /// <summary>
    /// Stores a copy of a saved game under the first free name. Does nothing if the same copy already exists. Overwrites only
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
    /// Calls a static method of the game's own class for saving. Returns false if the method doesn't exist or throws an exception.
    /// </summary>
    /// <param name="action">The words for the warning that is logged if the method throws an exception, for example "calling custom
    /// save". They stand between "Error occured" and "function".</param>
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
