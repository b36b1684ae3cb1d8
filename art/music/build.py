"""Plays the scores with fluidsynth and General MIDI sounds, and writes them as .ogg files.

art/build music, or: python3 art/music/build.py [PIECE ...]
"""
import subprocess
import sys
import tempfile
import wave
from pathlib import Path

import numpy as np

sys.path.insert(0, str(Path(__file__).parent))
sys.path.insert(0, str(Path(__file__).parents[1] / "sounds"))
import pieces
from score import BEAT
from synth import RATE, write

CONTENT = Path(__file__).parents[2] / "content"
SOUNDS = "/usr/share/sounds/sf2/FluidR3_GM.sf2"

# piece: (file, whether it loops, average loudness in decibels below full scale)
FILES = {
    "menu": ("Resources/sound/bgmusic.ogg", True, -23), "fight": ("Resources/sound/bgfight.ogg", True, -24), "town": ("Resources/sound/bgtown.ogg", True, -25),
    "victory": ("Music/victory.ogg", False, -25), "defeat": ("Music/defeat.ogg", False, -25)}


def played(score, rounds, beats):
    with tempfile.TemporaryDirectory() as folder:
        midi, sound = Path(folder, "a.mid"), Path(folder, "a.wav")
        midi.write_bytes(score.bytes(rounds, beats))
        subprocess.run(["fluidsynth", "-ni", "-g", "0.5", "-r", str(RATE), "-O", "s16", "-T", "wav", "-F", sound,
                        "-o", "synth.reverb.room-size=0.55", "-o", "synth.reverb.damp=0.35", "-o", "synth.reverb.width=0.9", "-o", "synth.reverb.level=0.55",
                        "-o", "synth.chorus.active=0", "-o", "synth.cpu-cores=1", SOUNDS, midi], check=True, capture_output=True)
        with wave.open(str(sound)) as file:
            return np.frombuffer(file.readframes(file.getnframes()), "<i2").reshape(-1, 2) / 32768


def lightened(x):
    """Returns the sound with less of the drums' rumble, most of which can't be heard, and with brighter plucked strings."""
    pitch = np.fft.rfftfreq(len(x), 1 / RATE)[:, None]
    gain = 0.28 + 0.72 / (1 + (85 / np.maximum(pitch, 1)) ** 4) + 0.35 / (1 + ((pitch - 3000) / 1500) ** 2)
    return np.fft.irfft(np.fft.rfft(x, axis=0) * gain, len(x), axis=0)


def main():
    for name in sys.argv[1:] or FILES:
        path, loops, level = FILES[name]
        score, beats = getattr(pieces, name)()
        assert all(tick <= beats * BEAT + 4 * BEAT for tick, _, _ in score.events)
        if loops:
            # Plays the piece three times and keeps the second one. It begins with the echo of the first and ends where
            # the third begins, so it loops without a gap.
            length = round(beats * score.pace * RATE / 1_000_000)
            start = length - RATE // 100
            x = played(score, 3, beats)[start:start + length]
        else:
            x = played(score, 1, beats)
            heard = np.nonzero(np.abs(x).max(1) > 0.0008)[0]
            x = x[max(0, heard[0] - 100):heard[-1]].copy()
            x[-RATE // 2:] *= np.linspace(1, 0, RATE // 2)[:, None]
        x = lightened(x)
        x = x * 10 ** (level / 20) / np.sqrt(np.mean(x ** 2))
        over = np.abs(x) > 0.6
        x[over] = np.sign(x[over]) * (0.6 + 0.35 * np.tanh((np.abs(x[over]) - 0.6) / 0.35))
        write(CONTENT / path, x)
        print(f"{name:8} {len(x) / RATE:6.1f} s  peak {np.abs(x).max():.2f}  softened {over.mean():.4%}  {(CONTENT / path).stat().st_size / 1e6:.1f} MB")


if __name__ == "__main__":
    main()
