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

        // Head and shoulders of the speaker, a little from the side, above the dialogue box.
        [CameraPositionID.Speaker] = new("Speaker")
        {
            localSpace = true, position = new(0.55f, 1.5f, 2), rotation = new(6, 195, 0), rotationIsOffset = true,
            setFoV = true, fieldOfView = 38,
        },

        // Both people in a talk, from the side, above the dialogue box.
        [CameraPositionID.Talk] = new("Talk")
        {
            localSpace = true, position = new(2.3f, 1.45f, 1.6f), rotation = new(6, 250, 0), rotationIsOffset = true,
            setFoV = true, fieldOfView = 44,
        },

        // Positions are relative to the size of the person who is looked at. For a child the camera has to be
        // farther away, or it would cut off the player's head.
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

        // The road ahead, from behind and above somebody who stands before a gate.
        [CameraPositionID.WayAhead] = new("Way ahead")
        {
            localSpace = true, position = new(0.9f, 1.35f, -5.2f), rotation = new(7, 0, 0), rotationIsOffset = true,
        },
    });
}
