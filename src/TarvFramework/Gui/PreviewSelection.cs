using System;
using System.Collections.Generic;
using System.Linq;
using Halden;

namespace TarvFramework;

/// <summary>A shortcut with its user and its targets, to preview what it would change.</summary>
public sealed class PreviewSelection : IContent, IEquatable<PreviewSelection>
{
    /// <param name="user">The combatant who would use the shortcut; null for the leader of the player's group.</param>
    /// <param name="targets">The combatants on whom the shortcut would be used; null for everybody whom it can reach.</param>
    public PreviewSelection(Combatant? user, List<Combatant>? targets, IShortcut shortcut, bool isTooltip = false, GUIBox? boxOrigin = null)
    {
        User = user ?? Tarv.Game.ActiveGroup.Leader;
        Targets = targets;
        IsTooltip = isTooltip;
        BoxOrigin = boxOrigin;
        Shortcut = (shortcut as ShopWrapperShortcut)?.Shortcut ?? shortcut;
    }

    public PreviewSelection(Combatant? user, IShortcut shortcut, bool isTooltip = false, GUIBox? boxOrigin = null)
        : this(user, null, shortcut, isTooltip, boxOrigin) { }

    public Combatant? User { get; }
    public List<Combatant>? Targets { get; }
    public IShortcut Shortcut { get; }
    public bool IsTooltip { get; }

    /// <summary>The box in which the previewed item or ability is selected. When this box closes, the preview ends.</summary>
    public GUIBox? BoxOrigin { get; set; }

    public bool CanTarget(Combatant target) => Targets?.Contains(target) != false && Shortcut.CanTarget(User, target);

    public int TypeID => Shortcut.TypeID;

    public IContentSimple? GetTypeContent() => Shortcut.GetTypeContent();

    public string GetInfo(Combatant? combatant) => Shortcut.GetInfo(combatant);

    public int ID => Shortcut.ID;

    public string GetName() => Shortcut.GetName();

    public string GetDescription() => Shortcut.GetDescription();

    public string GetIconTextCode() => Shortcut.GetIconTextCode();

    public Texture? GetIcon() => Shortcut.GetIcon();

    public GuiContent GetContent() => Shortcut.GetContent();

    /// <summary>Returns whether both previews have the same shortcut, user and targets. Their boxes can differ.</summary>
    public bool Equals(PreviewSelection? other) =>
        other != null && User == other.User && Shortcut == other.Shortcut
        && (Targets == other.Targets || Targets != null && other.Targets != null && Targets.SequenceEqual(other.Targets));

    public override bool Equals(object? obj) => Equals(obj as PreviewSelection);

    public override int GetHashCode() => HashCode.Combine(User, Shortcut);
}
