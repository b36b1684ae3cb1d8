using System;
using Content;
using Halden;
using TarvFramework;

/// <summary>Names the keys in the texts of the places where the player walks, or the buttons of his gamepad if he has used that last.</summary>
public class Prompts : Script
{
    protected override void EveryFrame()
    {
        if (!Tarv.Initialized)
            return;
        var (use, eat, changeSword) = NamesFor(Input.Pad);
        // A loaded journey brings the names with which it was kept.
        if (Tarv.Game.Variables.GetString(GameVariables.UseKey) == use)
            return;
        Tarv.Game.Variables.Set(GameVariables.UseKey, use);
        Tarv.Game.Variables.Set(GameVariables.EatKey, eat);
        Tarv.Game.Variables.Set(GameVariables.SwordKey, changeSword);
        Tarv.GUI.MarkHUDUpdate();
    }

    /// <summary>Returns what the makers print on the lower, the left and the upper button.</summary>
    /// <param name="pad">The gamepad's name, or null for the keyboard.</param>
    public static (string Use, string Eat, string ChangeSword) NamesFor(string? pad) =>
        pad == null ? ("Enter", "R", "X")
        // A PlayStation's gamepad without its cable has only this name.
        : pad == "Wireless Controller" || IsFrom(pad, "Sony", "PlayStation", "DualShock", "DualSense", "PS3", "PS4", "PS5") ? ("×", "□", "△")
        : IsFrom(pad, "Nintendo", "Switch", "Joy-Con", "Pro Controller") ? ("B", "Y", "X")
        : ("A", "X", "Y");

    private static bool IsFrom(string pad, params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
            if (pad.Contains(name, StringComparison.OrdinalIgnoreCase))
                return true;
        return false;
    }
}
