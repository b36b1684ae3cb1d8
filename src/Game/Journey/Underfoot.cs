using Halden;

/// <summary>Attached to a place with a special ground, such as boards: sets the sounds of everybody's steps.</summary>
public class Underfoot : Script
{
    public SoundClip?[] steps = [];
}
