/*
 * Checks physics together with scene loading and copying. The first test loads a small arena from
 * JSON, walks a hero into a trigger, then loads an empty scene while the hero is kept; the
 * GateKeeper script notes what it hears in a static list, which is compared at the end. The second
 * test checks that a copied object shares neither collider nor body with its template.
 */
using System.Collections.Generic;
using System.Numerics;
using Xunit;

namespace Halden.Tests;

public class PhysicsInScenesTests
{
    /// <summary>
    /// The floor's upper side is at Y 0. The gate is a trigger with radius 2 around Z 4, so a hero
    /// who walks from Z 0 to Z 3 enters it.
    /// </summary>
    private const string Arena = """
        { "objects": [
          { "id": 1, "name": "Floor", "position": [0, -0.5, 0], "components": [
            { "id": 2, "type": "BoxCollider", "fields": { "size": [20, 1, 20] } } ] },
          { "id": 3, "name": "Gate", "position": [0, 1, 4], "components": [
            { "id": 4, "type": "SphereCollider", "fields": { "radius": 2, "isTrigger": true } },
            { "id": 5, "type": "GateKeeper" } ] },
          { "id": 6, "name": "Hero", "tag": "Player", "components": [
            { "id": 7, "type": "CharacterMover", "fields": { "center": [0, 1, 0], "radius": 0.4 } },
            { "id": 8, "type": "Body", "fields": { "isKinematic": true } } ] } ] }
        """;

    private sealed class GateKeeper : Script
    {
        /// <summary>
        /// Static because loading creates the script, and because the gate's and the hero's scripts
        /// write to the same list. It must be cleared before a test uses it.
        /// </summary>
        public static readonly List<string> Heard = [];

        /// <summary>
        /// The ray passes 5 to the side of the gate, so "Floor" shows that the scene's colliders
        /// exist by the time its scripts are created.
        /// </summary>
        protected override void WhenCreated() => Heard.Add(Physics.Cast(new(5, 5, 5), -Vector3.UnitY, out var hit) ? hit.Transform.Name : "nothing");

        protected override void WhenInContact(Contact contact)
        {
            if (contact.Phase != ContactPhase.Stay)
                Heard.Add($"{contact.Phase} {contact.OtherObject.Name}{(contact.Vanished ? ", vanished" : "")}");
        }
    }

    [Fact]
    public void ALoadedArenaIsHitByRaysAtOnceAndReportsContactsUntilItIsUnloaded()
    {
        using var files = new ContentFiles().With("arena.scene", Arena).With("empty.scene", """{ "objects": [] }""");
        using var world = files.Open();
        GateKeeper.Heard.Clear();
        Scenes.Load("arena");
        var noticed = "";
        // The handler is attached after Load and is still called, since the scene arrives during
        // the next step.
        Scenes.Loaded += (_, _) => noticed += Physics.Cast(new(0, 5, 0), -Vector3.UnitY, out var hit) ? hit.Transform.Name : "nothing";
        world.Step(0.02f);
        Assert.Equal("Hero", noticed);

        var hero = world.FindWithTag("Player")!;
        for (var i = 0; i < 60; i++)
        {
            // The hero turns while it walks, yet it ends at Z 60 * 0.05 = 3, so Move must not
            // follow the hero's rotation.
            hero.Transform.Turn(new(0, 6, 0));
            hero.Get<CharacterMover>()!.Move(new(0, -0.1f, 0.05f));
            world.Step(0.02f);
        }
        Assert.Equal(3, hero.Transform.Position.Z, 2);
        // At Z 3 the gate's sphere reaches up to about 2.73, above the hero's head at 2. The ray
        // has to pass the trigger to give 2.
        Assert.True(Physics.Cast(new(0, 5, 3), -Vector3.UnitY, out var crown));
        Assert.Equal((2f, hero), (System.MathF.Round(crown.Point.Y, 1), crown.Transform.WorldObject));

        hero.KeepAcrossLoads();
        hero.Add<GateKeeper>();
        world.Step(0.02f);
        Scenes.Load("empty");
        world.Step(0.02f);
        // The first two entries come from the gate's script, the others from the one added to the
        // hero. The hero outlives the unloading and hears both contacts end as vanished.
        Assert.Equal(["Floor", "Enter Hero", "Floor", "Enter Floor", "Enter Gate", "Exit Floor, vanished", "Exit Gate, vanished"], GateKeeper.Heard);
    }

    [Fact]
    public void CopiesOfATemplateHaveCollidersAndBodiesOfTheirOwn()
    {
        using var world = World.Create();
        var crate = world.Add("crate");
        crate.Add<BoxCollider>().Size = new(2, 2, 2);
        crate.Add<Body>().UseGravity = false;
        var copy = world.Copy(crate, new(10, 0, 0), Quaternion.Identity);
        copy.Get<Body>()!.Velocity = new(0, 0, 5);
        // Changing the template after copying must leave the copy's box at 2, which the bounds
        // confirm below.
        crate.Get<BoxCollider>()!.Size = Vector3.One;
        world.Pass(1);
        Assert.Equal(new Vector3(0, 0, 0), crate.Transform.Position);
        Assert.Equal(5, copy.Transform.Position.Z, 1);
        Assert.Equal(2, copy.Get<Collider>()!.Bounds.Size.X, 2);
    }
}
