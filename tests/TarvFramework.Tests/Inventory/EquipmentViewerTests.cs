/*
 * Checks, in a small game world, that each hand of a hero shows the object and material of the
 * weapon worn there. xUnit runs the constructor anew for each test, so every test starts with bare
 * hands and its own weapon data. PutOn equips a piece and steps the world, then Shown or the
 * viewer itself tells what became visible. Changes made without PutOn need their own step before
 * the check, except for IgnoreConditions, which has to work at once.
 */
using System;
using System.Linq;
using System.Numerics;
using Halden;
using Xunit;
using static TarvFramework.Tests.Fighters;

namespace TarvFramework.Tests;

public class EquipmentViewerTests : IDisposable
{
    /// <summary>
    /// These numbers are positions in the Parts and Weapons lists of the constructor, so reordering
    /// a list means changing them too.
    /// </summary>
    private const int RightHand = 0, LeftHand = 1;
    private const int Sword = 0, Odachi = 1, Cloak = 2;

    private static readonly Material skin = new() { Name = "Skin" }, cloth = new() { Name = "Cloth" };
    private readonly World world;
    private readonly Combatant hero;
    private readonly WorldObject body;

    /// <summary>
    /// Makes a hero with a viewer at each hand. The odachi fills both hands. The cloak has no object: it only changes the hand's material.
    /// </summary>
    public EquipmentViewerTests()
    {
        world = new Fighters
        {
            Parts = () => [new("Right hand"), new("Left hand")],
            Weapons = () =>
            [
                new("Sword") { equipPart = [true, true], viewerPrefab = Template("Blade"), viewerMaterial = cloth, viewerPosOff = Vector3.UnitZ },
                new("Odachi") { equipPart = [true, true], equipType = EquipType.Multi, viewerPrefab = Template("Long blade") },
                new("Cloak") { equipPart = [true, true], viewerMaterial = cloth, blockViewer = [false, true] },
            ],
            Class = trade => trade.equipment = new() { equipPart = [true, true], weapon = [true, true, true] },
        }.Start();
        hero = Make(Tarv.Game.ActiveGroup);
        body = world.Add("Body");
        foreach (var (part, name) in new[] { (RightHand, "Right"), (LeftHand, "Left") })
        {
            var hand = world.Add(name, body);
            hand.Add<MeshRenderer>().SharedMaterial = skin;
            hand.Add<EquipmentViewer>().partID = part;
        }
        // The belt hangs on the body and not on a hand, which lets the link test tell a part that
        // follows it from one that stays with the weapon.
        world.Add("Belt", body).Transform.Position = new(0, 5, 0);
        hero.SpawnedObject = body;
        world.Step(0.02f);
    }

    public void Dispose() => world.Dispose();

    private static WorldObject Template(string name)
    {
        var template = World.Current.Add(name);
        World.Current.Add("Sheath", template);
        template.Active = false;
        return template;
    }

    private EquipmentViewer Viewer(int part) => body.AllInChildren<EquipmentViewer>().Find(viewer => viewer.partID == part)!;

    private void PutOn(int part, int id, int level = 1)
    {
        // The piece goes into the inventory first because Equip is told to take it from there.
        var piece = new EquipShortcut(EquipSet.Weapon, id, level, 1);
        hero.Inventory.AddWhole(piece);
        Assert.True(hero.Equipment.Equip(part, piece, hero.Inventory));
        world.Step(0.02f);
    }

    /// <summary>Returns the object and the material that each hand shows, for example "Blade/Cloth -/Skin".</summary>
    private string Shown() => string.Join(' ', new[] { RightHand, LeftHand }.Select(part =>
    {
        var hand = Viewer(part).WorldObject;
        // SingleOrDefault throws if a hand has two objects, so this also checks that the old
        // object is gone when a new one appears.
        var thing = hand.Transform.Children.Select(child => child.WorldObject).SingleOrDefault();
        // Cuts the name at the first bracket, so a suffix such as "(Clone)" does not matter.
        return $"{(thing == null ? "-" : thing.Name.Split('(')[0])}/{hand.Get<Renderer>()!.SharedMaterial!.Name}";
    }));

    [Fact]
    public void EquippingASwordChangesWhatTheHandShows()
    {
        Assert.Equal("-/Skin -/Skin", Shown());
        PutOn(RightHand, Sword);
        Assert.Equal("Blade/Cloth -/Skin", Shown());
        Assert.Equal(Vector3.UnitZ, Viewer(RightHand).Transform.Children[0].Position);
        // The odachi is put on the left hand only, yet must replace the sword in the right one. It
        // has no material of its own, so the skin has to come back.
        PutOn(LeftHand, Odachi);
        Assert.Equal("Long blade/Skin Long blade/Skin", Shown());
        hero.Equipment.Unequip(RightHand, hero.Inventory, reset: true);
        world.Step(0.02f);
        Assert.Equal("-/Skin -/Skin", Shown());
    }

    [Fact]
    public void ASwordThatReachesANewLevelChangesItsLook()
    {
        var sword = Tarv.Weapons.Get(Sword);
        // With 20 points the sword passes the second entry (10) and reaches the third (20). That
        // entry brings its own prefab but no material, hence "Great blade/Skin" and not the cloth
        // of the sword.
        sword.level = [new(), new() { lvlPoints = 10 }, new() { lvlPoints = 20, ownViewerPrefab = true, viewerPrefab = Template("Great blade") }];
        PutOn(RightHand, Sword);
        hero.Equipment[RightHand].Equipment!.CheckLevelUp(hero, 20);
        world.Step(0.02f);
        Assert.Equal("Great blade/Skin -/Skin", Shown());
    }

    [Fact]
    public void APieceCanHideAnotherOne()
    {
        PutOn(LeftHand, Sword);
        // The cloak's blockViewer is true at index 1, the left hand, so the sword there loses both
        // its object and its material while it stays equipped.
        PutOn(RightHand, Cloak);
        Assert.Equal("-/Cloth -/Skin", Shown());
        hero.Equipment.Unequip(RightHand, hero.Inventory, reset: true);
        world.Step(0.02f);
        Assert.Equal("-/Skin Blade/Cloth", Shown());
    }

    [Fact]
    public void APieceIsOnlyShownWhileItsConditionsHold()
    {
        var viewer = Viewer(RightHand);
        viewer.gameState.inPause = Consider.No;
        PutOn(RightHand, Sword);
        // Keeps the object from before the pause, to show that the same one is switched off and on
        // again.
        var blade = viewer.Transform.Children[0].WorldObject;
        Tarv.Game.PauseGame(pause: true);
        world.Step(0.02f);
        Assert.Equal((false, skin), (blade.Active, viewer.WorldObject.Get<Renderer>()!.SharedMaterial));
        // No step follows: the setter itself must refresh the viewer, although the game is still
        // paused.
        viewer.IgnoreConditions = true;
        Assert.Equal((true, cloth), (blade.Active, viewer.WorldObject.Get<Renderer>()!.SharedMaterial));
    }

    [Fact]
    public void PartsOfAPieceCanFollowOtherPointsOfTheBody()
    {
        // Names and targets are paired by index. "Nothing" matches no child of the blade and must
        // do no harm.
        var viewer = Viewer(RightHand);
        (viewer.childName, viewer.linkTo) = (["Sheath", "Nothing"], ["Belt", "Belt"]);
        PutOn(RightHand, Sword);
        // The belt moves along to (3, 5, 0). A sheath still fixed to the blade would be at (3, 0,
        // 1).
        body.Transform.Position = new(3, 0, 0);
        world.Step(0.02f);
        Assert.Equal(new(3, 5, 0), viewer.Transform.Children[0].Children[0].Position);
    }

    [Fact]
    public void AViewerWithoutACombatantIsDestroyed()
    {
        var alone = world.Add("Alone").Add<EquipmentViewer>();
        world.Step(0.02f);
        world.Step(0.02f);
        Assert.False(alone.IsAlive());
    }
}
