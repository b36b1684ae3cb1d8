using TarvFramework;

namespace Content;

/// <summary>Where the camera stands beside a person, and where it looks.</summary>
internal sealed class CameraPositions : SectionContent<CameraPositionsSettings>
{
    protected override void Fill(CameraPositionsSettings section)
    {
        section.data = ById<CameraPositionID, CameraPosition>(new()
        {
            [CameraPositionID.Behind] = new("Behind") { position = new(0, 1.9f, -4.2f), rotation = new(8, 0, 0) },

            // Shows the speaker's head and shoulders above the dialogue box, a little from the side.
            [CameraPositionID.Speaker] = new("Speaker") { position = new(0.55f, 1.5f, 2), rotation = new(6, 195, 0), setFoV = true, fieldOfView = 38 },

            // For conversations: shows both people from the side, above the dialogue box.
            [CameraPositionID.Talk] = new("Talk") { position = new(2.3f, 1.45f, 1.6f), rotation = new(6, 250, 0), setFoV = true, fieldOfView = 44 },

            // Camera positions are multiplied by the person's size. So a child needs larger numbers, or the camera would be too near.
            [CameraPositionID.TalkToChild] = new("Talk to a child") { position = new(3.6f, 1.9f, 2.3f), rotation = new(6, 250, 0), setFoV = true, fieldOfView = 44 },
            [CameraPositionID.TalkToSeated] = new("Talk to somebody seated") { position = new(2.8f, 1.55f, 1.9f), rotation = new(6, 250, 0), setFoV = true, fieldOfView = 44 },

            // For a player who stands before a gate: shows him from behind, and the road ahead beyond him.
            [CameraPositionID.WayAhead] = new("Way ahead") { position = new(0.9f, 2.35f, -4.4f), rotation = new(11, 0, 0) },
        });
        // The camera turns with the person, so that it always shows the same side.
        foreach (var place in section.data)
            place.localSpace = place.rotationIsOffset = true;
    }
}
