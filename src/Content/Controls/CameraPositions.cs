using TarvFramework;

namespace Content;

internal sealed class CameraPositions : SectionContent<CameraPositionsSettings>
{
    protected override void Fill(CameraPositionsSettings section) => section.data = ById<CameraPositionID, CameraPosition>(new()
    {
        [CameraPositionID.Behind] = new("Behind")
        {
            localSpace = true, position = new(0, 1.9f, -4.2f), rotation = new(8, 0, 0), rotationIsOffset = true,
        },

        // Shows the speaker's head and shoulders above the dialogue box, a little from the side.
        [CameraPositionID.Speaker] = new("Speaker")
        {
            localSpace = true, position = new(0.55f, 1.5f, 2), rotation = new(6, 195, 0), rotationIsOffset = true,
            setFoV = true, fieldOfView = 38,
        },

        // For conversations: shows both people from the side, above the dialogue box.
        [CameraPositionID.Talk] = new("Talk")
        {
            localSpace = true, position = new(2.3f, 1.45f, 1.6f), rotation = new(6, 250, 0), rotationIsOffset = true,
            setFoV = true, fieldOfView = 44,
        },

        // Camera positions are multiplied by the person's size. So a child needs larger numbers, or the camera would be too near.
        [CameraPositionID.TalkToChild] = new("Talk to a child")
        {
            localSpace = true, position = new(3.6f, 1.9f, 2.3f), rotation = new(6, 250, 0), rotationIsOffset = true,
            setFoV = true, fieldOfView = 44,
        },
        [CameraPositionID.TalkToSeated] = new("Talk to somebody seated")
        {
            localSpace = true, position = new(2.8f, 1.55f, 1.9f), rotation = new(6, 250, 0), rotationIsOffset = true,
            setFoV = true, fieldOfView = 44,
        },

        // For a player who stands before a gate: shows him from behind, and the road ahead beyond him.
        [CameraPositionID.WayAhead] = new("Way ahead")
        {
            localSpace = true, position = new(0.9f, 2.35f, -4.4f), rotation = new(11, 0, 0), rotationIsOffset = true,
        },
    });
}
