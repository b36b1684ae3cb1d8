using System;
using Game.Tests.Proofs;
using Halden;
using NAudio.Wave;

/// <summary>The sound of a film, as the player would hear it, in a .wav file.</summary>
internal sealed class Recording(string path) : IDisposable
{
    private readonly WaveFileWriter file = new(path, WaveFormat.CreateIeeeFloatWaveFormat(Mixer.Rate, 2));
    private readonly float[] heard = new float[2 * (int)MathF.Round(Mixer.Rate * Fencer.Frame)];

    /// <param name="isKept">Whether the frame belongs to the film. The sound of earlier frames is only skipped.</param>
    public void Take(World world, bool isKept)
    {
        world.Sound.Read(heard);
        if (isKept)
            file.WriteSamples(heard, 0, heard.Length);
    }

    public void Dispose() => file.Dispose();
}
