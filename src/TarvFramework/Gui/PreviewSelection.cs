using System;
using System.Collections.Generic;
using Halden;

namespace TarvFramework;

/// <summary>What a preview is about: a shortcut, who would use it, and on whom. It also serves as tooltip.</summary>
/// <param name="user">None for the player.</param>
/// <param name="targets">None for everybody whom the shortcut can reach.</param>
public sealed class PreviewSelection(Combatant? user, List<Combatant>? targets, IShortcut shortcut, bool isTooltip = false, GUIBox? boxOrigin = null) : IContent
{
    public PreviewSelection(Combatant? user, IShortcut shortcut, bool isTooltip = false, GUIBox? boxOrigin = null) : this(user, null, shortcut, isTooltip, boxOrigin) { }

    public Combatant? User => user;
    public List<Combatant>? Targets => targets;
    public IShortcut Shortcut => shortcut;
    public bool IsTooltip => isTooltip;

    /// <summary>The box whose selection is previewed.</summary>
    public GUIBox? BoxOrigin { get => boxOrigin; set => boxOrigin = value; }

    public bool CanTarget(Combatant target) => throw new NotImplementedException();

    public int TypeID => shortcut.TypeID;

    public IContentSimple? GetTypeContent() => shortcut.GetTypeContent();

    public string GetInfo(Combatant? c) => shortcut.GetInfo(c);

    public int ID => shortcut.ID;

    public string GetName() => shortcut.GetName();

    public string GetDescription() => shortcut.GetDescription();

    public string GetIconTextCode() => shortcut.GetIconTextCode();

    public Texture? GetIcon() => shortcut.GetIcon();

    public GuiContent GetContent() => shortcut.GetContent();

    public override bool Equals(object? obj) => throw new NotImplementedException();

    public override int GetHashCode() => throw new NotImplementedException();
}
