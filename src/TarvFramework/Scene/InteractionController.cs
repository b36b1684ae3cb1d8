using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>
/// Attached to a trigger of the player: collects the interactions within reach, so that a key can start one of them. The trigger needs an
/// object of its own below the player's, or it counts as the player's body, and random battles begin beside their area.
/// </summary>
[MenuPath("Tarv Framework/Controls/Interaction Controller")]
public class InteractionController : Script
{
    /// <summary>
    /// Whether the player's key starts the nearest interaction. Otherwise it starts the one that came within reach first.
    /// </summary>
    public bool interactWithNearest;
    public bool nearestIgnoreHeightDistance;

    /// <summary>The point from which the distance to an interaction is measured, relative to the controller's object.</summary>
    public Vector3 nearestOffset;

    /// <summary>
    /// The interactions within reach. An interaction with several colliders is listed once for each of them that touches the trigger.
    /// </summary>
    private readonly List<BaseInteraction> near = [];
    private InteractionDistanceSorter? sorter;

    /// <summary>
    /// The frame in which the player last tried to start an interaction. Prevents one key press from starting two interactions.
    /// </summary>
    private int lastFrame = -1;

    protected override void WhenInContact(Contact contact)
    {
        if (!contact.IsTrigger || contact.Phase == ContactPhase.Stay)
            return;
        foreach (var interaction in contact.OtherObject.GetAll<BaseInteraction>())
        {
            if (interaction.startType != EventStartType.Interact)
                continue;
            if (contact.Phase == ContactPhase.Enter)
                near.Add(interaction);
            else if (near.LastIndexOf(interaction) is >= 0 and var last)
                near.RemoveAt(last);
        }
    }

    public bool IsNear(BaseInteraction interaction) => near.Contains(interaction);

    public int AvailableCount
    {
        get
        {
            var count = 0;
            foreach (var interaction in GetNear().Distinct())
                if (IsAvailable(interaction, InteractionType.Any, ""))
                    count++;
            return count;
        }
    }

    /// <summary>Starts an interaction within reach. Returns whether one could start.</summary>
    public bool Interact()
    {
        if (Interact(static _ => true))
            return true;
        if (Tarv.Control.CanInteract)
            Tarv.Game.Interactions.GetAll().ForEach(static interaction => interaction.WarnIfTouchedInVain());
        return false;
    }

    public bool Interact(InteractionType type, string customType) => Interact(interaction => IsAvailable(interaction, type, customType));

    private bool Interact(Predicate<BaseInteraction> isMeant)
    {
        if (lastFrame == Clock.Frame || !Tarv.Control.CanInteract)
            return false;
        Sort();
        // The list is copied, since an interaction can change which interactions are within reach.
        foreach (var interaction in GetNear().Distinct().ToArray())
            if (interaction is { Enabled: true } && isMeant(interaction))
            {
                lastFrame = Clock.Frame;
                if (interaction.Interact())
                    return true;
            }
        return false;
    }

    public bool InteractionAvailable(InteractionType type, string customType)
    {
        foreach (var interaction in GetNear())
            if (IsAvailable(interaction, type, customType))
                return true;
        return false;
    }

    public BaseInteraction? GetFirstAvailable(InteractionType type, string customType)
    {
        Sort();
        foreach (var interaction in GetNear())
            if (IsAvailable(interaction, type, customType))
                return interaction;
        return null;
    }

    private static bool IsAvailable(BaseInteraction interaction, InteractionType type, string customType) =>
        interaction.Enabled && interaction.CanInteract(EventStartType.Interact, Tarv.Game.GetPlayer())
        && (type == InteractionType.Any || interaction.Type == type && (customType == "" || interaction.customType == customType));

    private List<BaseInteraction> GetNear()
    {
        near.RemoveAll(static interaction => !interaction.IsAlive());
        return near;
    }

    private void Sort()
    {
        if (!interactWithNearest || GetNear().Count < 2)
            return;
        sorter ??= new(this);
        sorter.UpdatePosition();
        near.Sort(sorter);
    }
}
