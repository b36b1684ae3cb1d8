using System;
using System.Numerics;
using Halden;

namespace TarvFramework;

/// <summary>Prepares the models of people in code, before combatants use them as their <see cref="CombatantSetting.prefab"/>.</summary>
public static class FigureBuilder
{
    private static readonly Vector3 grip = new(0.028f, 0.075f, 0);
    private static readonly Quaternion angles = new(0, -0.88711f, -0.46156f, 0);

    /// <summary>
    /// Puts a copy of a weapon into the right hand of a person, for example <c>ronin.PutIntoHand(Assets.Load&lt;WorldObject&gt;
    /// ("Models/weapon-katana.glb")!)</c>. All later copies of the person hold it, too.
    /// </summary>
    /// <param name="person">A model from a file, or a person in the scene. The joint of the hand has a name that ends in "RightHand".</param>
    /// <param name="weapon">A model whose handle is at its origin, and whose blade points up.</param>
    /// <returns>The weapon in the hand.</returns>
    public static WorldObject PutIntoHand(this WorldObject person, WorldObject weapon)
    {
        var hand = person.AllInChildren<Transform>(inactive: true).Find(static joint => joint.Name.EndsWith("RightHand"))
            ?? throw new ArgumentException($"{person.Name} has no joint whose name ends in \"RightHand\".", nameof(person));
        var held = World.Current.Copy(weapon, hand.WorldObject);
        (held.Transform.LocalPosition, held.Transform.LocalRotation) = (grip, angles);
        return held;
    }
}
