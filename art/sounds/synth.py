"""Tools for making sounds. A sound is an array of samples, 48,000 per second."""
import math
import subprocess
import wave
from pathlib import Path

import numpy as np

RATE = 48000


def seconds(length):
    return np.arange(round(length * RATE)) / RATE


def curve(length, *points):
    """Returns a value over time that changes evenly between points (second, value)."""
    at, values = zip(*points)
    return np.interp(seconds(length), at, values)


def fade(length, rise, fall):
    """Returns a volume over time that rises within `rise` seconds and then dies away. After each `fall` seconds, a third
    of it is left.
    """
    t = seconds(length)
    return np.minimum(1, t / rise) * np.exp(-np.maximum(0, t - rise) / fall)


def noise(length, seed, low=20, high=20000, tilt=0.0):
    """Returns noise between two frequencies that loops without a gap. With a `tilt` of 0 it hisses; with -1 it is darker,
    like wind.
    """
    n = round(length * RATE)
    rnd = np.random.default_rng(seed)
    pitch = np.fft.rfftfreq(n, 1 / RATE)
    band = 1 / (1 + (low / np.maximum(pitch, 1)) ** 6) / (1 + (pitch / high) ** 6) * np.maximum(pitch, 20) ** tilt
    wave_ = np.fft.irfft(band * np.exp(1j * rnd.uniform(0, math.tau, len(pitch))), n)
    return wave_ / np.std(wave_)


def swept(source, pitch, width=0.7):
    """Returns only the parts of a sound that are near a changing frequency. A small `width` makes it whistle."""
    result, low, band = np.empty_like(source), 0.0, 0.0
    steps = 2 * np.sin(math.pi * np.minimum(pitch, RATE / 7) / RATE)
    for i, (sample, f) in enumerate(zip(source.tolist(), steps.tolist())):
        low += f * band
        band += f * (sample - low - width * band)
        result[i] = band
    return result * width


def ring(length, pitch, partials, decay, seed=0, spread=0.004):
    """Returns the sound of a struck object. Each of its partials (relative frequency, strength) is doubled by one with a
    slightly different pitch. High partials die away sooner.
    """
    t, rnd = seconds(length), np.random.default_rng(seed)
    result = np.zeros_like(t)
    for ratio, strength in partials:
        f = pitch * ratio * (1 + rnd.normal(0, spread))
        if f < RATE * 0.45:
            for twin in (1, 1 + spread * rnd.uniform(0.4, 1)):
                result += strength * np.sin(math.tau * f * twin * t + rnd.uniform(0, 0.5)) * np.exp(-t / (decay / ratio ** 0.55))
    return result / sum(s for _, s in partials) / 2 * np.minimum(1, (length - t) / (length * 0.4))


def grains(length, count, seed, low, high, when=lambda share: share, size=0.004):
    """Returns many small clicks, as gravel or straw makes them. `when` changes how they are distributed over time."""
    rnd, result = np.random.default_rng(seed), np.zeros(round((length + 0.05) * RATE))
    for _ in range(count):
        at, tick = round(when(rnd.random()) * length * RATE), rnd.uniform(0.5, 1.5) * size
        t = seconds(tick * 6)
        pitch = low * (high / low) ** rnd.random()
        result[at:at + len(t)] += (rnd.random() ** 2 * np.sin(math.tau * pitch * t) * np.exp(-t / tick))[:len(result) - at]
    return result[:round(length * RATE)]


def thud(length, pitch, drop=0.6, decay=0.08):
    """Returns a soft, heavy blow: a low tone that becomes lower."""
    t = seconds(length)
    f = pitch * (drop + (1 - drop) * np.exp(-t / (decay * 0.5)))
    return np.sin(math.tau * np.cumsum(f) / RATE) * np.exp(-t / decay) * np.minimum(1, t / 0.002)


def layers(*parts):
    """Returns a mix of sounds. Each part is (second at which it begins, strength, samples)."""
    result = np.zeros(max(round(at * RATE) + len(x) for at, _, x in parts))
    for at, strength, x in parts:
        start = round(at * RATE)
        result[start:start + len(x)] += strength * x
    return result


def room(x, length=0.25, strength=0.12, seed=5):
    """Adds a short echo to a sound, as if it were in the open air."""
    echo = noise(length, seed, 200, 6000) * np.exp(-seconds(length) / (length / 4))
    size = len(x) + len(echo) - 1
    wet = np.fft.irfft(np.fft.rfft(x, size) * np.fft.rfft(echo / np.sqrt(np.sum(echo ** 2)), size), size)
    return np.pad(x, (0, len(wet) - len(x))) + strength * wet


def loudness(x):
    """Returns the loudness of the loudest 60 milliseconds in decibels, weighted roughly like human hearing."""
    pitch = np.fft.rfftfreq(len(x), 1 / RATE)
    ear = (pitch / 200) ** 2 / (1 + (pitch / 200) ** 2) * (1 + 0.6 / (1 + (2500 / np.maximum(pitch, 1)) ** 4)) / (1 + (pitch / 14000) ** 4)
    heard = np.fft.irfft(np.fft.rfft(x) * ear, len(x)) ** 2
    window = min(len(x), round(0.06 * RATE))
    power = np.convolve(heard, np.ones(window) / window, "valid").max()
    return 10 * math.log10(power + 1e-12)


def finished(x, level, looped=False):
    """Returns the sound with a certain loudness. Softens peaks that would be too loud, and fades both ends unless the
    sound loops.
    """
    x = x - np.mean(x)
    for _ in range(3):
        x = x * 10 ** ((level - loudness(x)) / 20)
        # Changes only samples above 0.5.
        over = np.abs(x) > 0.5
        x[over] = np.sign(x[over]) * (0.5 + 0.4 * np.tanh((np.abs(x[over]) - 0.5) / 0.4))
    if not looped:
        heard = np.nonzero(np.abs(x) > 0.0012)[0]
        x = x[max(0, heard[0] - 24):heard[-1] + 1]
        rise, fall = min(48, len(x) // 8), min(960, len(x) // 4)
        x[:rise] *= np.linspace(0, 1, rise)
        x[-fall:] *= np.linspace(1, 0, fall) ** 2
    return x


def write(path, x):
    """Writes a sound as a 16-bit .wav file, or as an .ogg file if the path says so."""
    path = Path(path)
    target = path.with_suffix(".wav")
    with wave.open(str(target), "wb") as out:
        out.setnchannels(1 if x.ndim == 1 else x.shape[1])
        out.setsampwidth(2)
        out.setframerate(RATE)
        out.writeframes((np.clip(x, -1, 1) * 32767).astype("<i2").tobytes())
    if path.suffix == ".ogg":
        # With a fixed serial number, the same sound always becomes the same file.
        subprocess.run(["oggenc", "-Q", "-q", "4", "-s", "1", "-o", path, target], check=True)
        target.unlink()
