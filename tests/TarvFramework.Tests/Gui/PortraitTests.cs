/*
 * Checks that a portrait films its prefab, far from the rest of the world, from Init until the
 * matching Clear or while a dialogue box shows it. Film puts a camera and a 64 by 32 texture into
 * the shared Tarv.MenuSettings, so a test must start its world first. Filmed then reads the
 * outcome from the names and positions of the objects in that world.
 */
using System.Linq;
using System.Numerics;
using Halden;
using Xunit;

namespace TarvFramework.Tests.Gui;

public class PortraitTests
{
    /// <summary>
    /// The camera and texture go into the global settings, so a second call replaces those of the
    /// first. Two portraits of one test therefore work with the same settings.
    /// </summary>
    private static TypePrefabViewPortrait Film(World world)
    {
        var camera = world.Add("Film camera");
        camera.Add<Camera>();
        var settings = Tarv.MenuSettings.prefabView.camera;
        (settings.prefab, settings.renderTexture) = (camera, new TargetTexture(new(64, 32)));
        return new() { usePrefabView = true };
    }

    /// <summary>
    /// An object counts as filmed if it lies beyond x = -900 and has no living camera, because the
    /// cameras stand out there too. The result is sorted by name, so it does not depend on the
    /// order of creation.
    /// </summary>
    private static string[] Filmed(World world) => [.. world.Objects.Where(obj => obj.Transform.Position.X < -900 && !obj.Get<Camera>().IsAlive()).Select(obj => $"{obj.Name.Replace("(Clone)", "")} {obj.Transform.Position.Y:0}").Order()];

    [Fact]
    public void AnObjectIsFilmedAsLongAsAPortraitShowsIt()
    {
        using var world = BoxTests.Start();
        var (portrait, other) = (Film(world), Film(world));
        portrait.SetPrefab(world.Add("Sword"));
        other.SetPrefab(world.Add("Bow"));
        Assert.Null(portrait.Image);
        portrait.Init();
        // The second Init must neither film a second sword nor take another place. It does count,
        // though: two calls of Clear are needed to end it.
        portrait.Init();
        other.Init();
        // Places are 10 units apart, so the second portrait films at -1010.
        Assert.Equal(["Bow -1010", "Sword -1000"], Filmed(world));
        Assert.Equal((64, 32), (portrait.Image!.Width, portrait.Image.Height));
        var film = world.FindAll<Camera>().Find(camera => camera.Target == portrait.Image)!;
        Assert.Equal(-Vector3.UnitZ, Vector3.Transform(Vector3.UnitZ, film.Transform.Rotation));

        // The axe takes the place of the sword, in front of the same camera.
        portrait.SetPrefab(world.Add("Axe"));
        Assert.Equal(["Axe -1000", "Bow -1010"], Filmed(world));
        portrait.Clear();
        // One of the two Inits is still open, so the picture remains.
        Assert.NotNull(portrait.Image);
        var image = portrait.Image;
        portrait.Clear();
        // This Clear is one too many. It must not be carried over, or the single Init below would
        // not show the axe again.
        portrait.Clear();
        Assert.Equal(["Bow -1010"], Filmed(world));
        Assert.Null(portrait.Image);

        // When the portrait is shown again, the axe returns to its old place, which nothing else has taken.
        portrait.Init();
        Assert.Equal(["Axe -1000", "Bow -1010"], Filmed(world));
        Assert.Same(image, portrait.Image);
    }

    [Fact]
    public void AFilmedObjectStaysStillAndItsPlaceIsReusedEvenIfItVanishes()
    {
        using var world = BoxTests.Start();
        var (portrait, next) = (Film(world), Film(world));
        var places = Tarv.MenuSettings.prefabView.prefab;
        (places.disableColliders, places.rigidbodiesKinematic) = (true, true);
        // The blade is inactive when the portrait is created. It must also stay still if it appears later.
        var sheath = world.Add("Sheath");
        var blade = world.Add("Blade", sheath);
        blade.Add<BoxCollider>();
        blade.Add<Body>();
        blade.Active = false;
        portrait.SetPrefab(sheath);
        portrait.Init();
        var filmed = portrait.PrefabView.PrefabInstance!;
        // The blade is inactive, so the search has to include inactive children.
        Assert.False(filmed.AllInChildren<BoxCollider>(inactive: true)[0].Enabled);
        Assert.True(filmed.AllInChildren<Body>(inactive: true)[0].IsKinematic);

        // The instance vanishes without the portrait's help. Clear must still give up the place at
        // -1000, or the bow would land at -1010.
        EngineObject.DestroyNow(filmed);
        portrait.Clear();
        next.SetPrefab(world.Add("Bow"));
        next.Init();
        Assert.Equal(["Bow -1000"], Filmed(world));
    }

    [Theory]
    [InlineData(GUISystemType.LegacyGUI)]
    [InlineData(GUISystemType.NewUI)]
    public void ASpeakerIsFilmedWhileSpeaking(GUISystemType gui)
    {
        using var world = BoxTests.Start(project => project.With<MenuSettings>(settings => settings.guiSystemType = gui), () => new GUIBoxSetting("Speech"));
        var portrait = Film(world);
        portrait.SetPrefab(world.Add("Kenji"));
        var box = Tarv.GUIBoxes.Create(0);
        box.Content = new DialogueContent("Halt!", speakerPortrait: portrait);
        box.InitIn();
        world.Step(0.02f);
        Assert.NotNull(portrait.Image);
        box.InitOut();
        world.Step(0.02f);
        Assert.Null(portrait.Image);
        // Opening and closing the box must not log anything either.
        Assert.Empty(EngineLog.Lines);
    }
}
