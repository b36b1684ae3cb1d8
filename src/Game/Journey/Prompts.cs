using System;
using Content;
using Halden;
using TarvFramework;

/// <summary>
/// Stores the names of keys in game variables, which texts can show. If the player has last used a
/// gamepad or a finger, stores the names of its buttons or movements instead.
/// </summary>
public class Prompts : Script
{
    protected override void EveryFrame()
    {
        if (!Tarv.Initialized)
            return;
        var (use, eat, changeSword) = Input.UsesFinger ? (TextTable.Get("fingerUses"), TextTable.Get("fingerUses"), TextTable.Get("fingerChangesSword")) : NamesFor(Input.Pad);
        // Compares with the stored name, since a loaded journey brings back the names from when it was saved.
        if (Tarv.Game.Variables.GetString(GameVariables.UseKey) == use)
            return;
        Tarv.Game.Variables.Set(GameVariables.UseKey, use);
        Tarv.Game.Variables.Set(GameVariables.EatKey, eat);
        Tarv.Game.Variables.Set(GameVariables.SwordKey, changeSword);
        Tarv.Game.Variables.Set(GameVariables.UsesFinger, Input.UsesFinger);
        Tarv.GUI.MarkHUDUpdate();
    }

    /// <summary>Returns the labels of the keys or gamepad buttons for using things, eating, and changing the sword.</summary>
    /// <param name="pad">The gamepad's name, or null for the keyboard.</param>
    public static (string Use, string Eat, string ChangeSword) NamesFor(string? pad) =>
        pad == null ? ("Enter", "R", "X")
        // A PlayStation gamepad without a cable is called "Wireless Controller".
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
