"""The game's music.

Both long pieces use the miyako-bushi scale on D (D, E flat, G, A, B flat), whose semitones lead down to D and A. They
share one theme: a flute sings it in the menus, and drums drive it on in the fights.
"""
from score import (BELLS, CELLO, CHOIR, CONTRABASS, KOTO, SHAKUHACHI, SHAMISEN, STRINGS, TAIKO, TOM, WOODBLOCK, Score, check)

THEME = check("A4/2.5 Bb4/.5 A4/1 | G4/1 Eb4/1 D4/2 | D4/.5 Eb4/.5 G4/1 A4/1 D5/1~ | Bb4/1 A4/3")
ANSWER = check("D5/1.5 Eb5/.5 D5/1 Bb4/1 | A4/1 Bb4/.5 A4/.5 G4/2 | Eb4/1 G4/1 A4/.5 G4/.5 Eb4/1 | D4/4~")


def menu():
    """Dawn above the valley: 36 bars of four slow beats."""
    s = Score(0.95, 3)
    koto, flute = s.voice(KOTO, 118, 50), s.voice(SHAKUHACHI, 74, 74, reverb=90)
    low, drum, air = s.voice(KOTO, 102, 40, "second koto"), s.voice(TAIKO, 78, 64, reverb=90), s.voice(CELLO, 52, 84, reverb=90)
    bell = s.voice(BELLS, 44, 92, reverb=110)
    skins = {"o": 43}

    # 1. The koto hints at the theme, with long rests.
    s.pluck(koto, 0, check("D4/1 A4/1 D5/2! | -/1 Eb5/.5 D5/.5 Bb4/1 A4/1 | D3/1 A3/1 G4/2 | -/1 A4/.5 G4/.5 Eb4/1 D4/1"), 62)
    s.pluck(koto, 16, check("A4/2 Bb4/.5 A4/1.5 | G4/1 Eb4/1 D4/2 | D4/.5 Eb4/.5 G4/1 A4/1 D5/1~ | Bb4/1 A4/3"), 66)
    s.pluck(low, 16, check("D3/2 A3/2 | G3/2 D3/2 | G2/2 D3/2 | D3/1 A3/1 D4/2,"), 52)

    # 2. The flute sings the theme, and the koto accompanies it in waves.
    s.breathe(flute, 32, THEME, 72)
    s.breathe(flute, 48, ANSWER, 76)
    wave = {"D": "D3/.5 A3/.5 D4/.5 Eb4/.5, D4/.5 A3/.5 G3/.5, A3/.5", "G": "G2/.5 D3/.5 G3/.5 Bb3/.5, A3/.5 G3/.5 D3/.5, G3/.5",
            "A": "A2/.5 D3/.5 A3/.5 Bb3/.5, A3/.5 G3/.5 D3/.5, A3/.5", "Eb": "Eb3/.5 Bb3/.5 Eb4/.5 G4/.5, Eb4/.5 Bb3/.5 G3/.5, Bb3/.5",
            "g": "G2/.5 D3/.5 G3/.5 C4/.5, Ab3/.5 G3/.5 D3/.5, G3/.5",
            "C": "C3/.5 G3/.5 C4/.5 D4/.5, C4/.5 Ab3/.5 G3/.5, C4/.5", "end": "D3/.5 A3/.5 D4/.5 A4/.5 D5/2"}
    for bar, chord in enumerate("D G G A D G Eb end".split()):
        s.pluck(low, 32 + 4 * bar, wave[chord], 50 + bar)

    # 3. The middle part: a fourth higher, on higher strings, with only short calls of the flute.
    middle = check("C5/1.5! D5/.5 Eb5/1 D5/1 | C5/1 Ab4/1 G4/2 | G4/.5 Ab4/.5 C5/1 D5/1 G5/1~ | Eb5/1 D5/3 |"
                   "G5/1.5! Eb5/.5 D5/1 C5/1 | D5/.5 Eb5/.5 D5/.5 C5/.5 Bb4/2 | A4/1 Bb4/1 A4/.5 G4/.5 Eb4/1 | A4/4~")
    s.pluck(koto, 64, middle, 72)
    s.pluck(koto, 64, middle, 40, -12)
    for bar, chord in enumerate("C C g g Eb G A A".split()):
        s.pluck(low, 64 + 4 * bar, wave[chord], 54)
    s.breathe(flute, 76, "-/1 G5/1 D5/2", 60)
    s.breathe(flute, 92, "-/1 A4/.5 Bb4/.5 A4/2", 60)

    # 4. Together: the koto decorates the theme an octave higher, and then the flute ends alone.
    s.breathe(flute, 96, THEME, 80)
    s.breathe(flute, 112, ANSWER, 74)
    s.pluck(koto, 96, check("D5/.5 A4/.5 D5/.5 Eb5/.5 D5/1 A5/1! | G5/.5 Eb5/.5 D5/1 Bb4/.5 A4/.5 G4/1 | G4/.5 A4/.5 Bb4/.5 D5/.5 Eb5/.5 G5/.5 A5/1! | Bb5/.5 A5/.5 G5/.5 Eb5/.5 D5/2~"), 60)
    s.pluck(koto, 112, check("-/2 A5/1, Bb5/.5, A5/.5, | G5/1 Eb5/1 D5/2 | -/2 Eb5/.5, D5/.5, Bb4/1, | A4/1, D4/3"), 56)
    for bar, chord in enumerate("D G G A D G Eb end".split()):
        s.pluck(low, 96 + 4 * bar, wave[chord], 56 - bar)

    # 5. Four quiet bars before the piece begins again.
    s.pluck(koto, 128, check("-/2 D5/.25, Eb5/.25, D5/.25, Bb4/.25, A4/.25, G4/.25, Eb4/.25, D4/.25, | D3/4 | -/2 A4/1, D5/1, | -/4"), 58)
    s.breathe(flute, 140, "-/1 A4/2.5 -/.5", 52)

    # A drum far below in the valley, a held note under the melody, a bell now and then.
    for bar in (0, 4, 8, 11, 12, 15, 16, 18, 20, 22, 24, 25, 26, 27, 28, 30, 33):
        s.drum(drum, 4 * bar, "O......." if bar % 4 else "O.....o.", skins, 58 if bar < 16 else 68)
    for at, tone, beats in ((32, "D3", 8), (40, "G3", 8), (48, "D3", 8), (56, "G3", 4), (60, "D3", 4), (64, "C3", 8), (72, "G3", 8), (80, "Eb3", 4), (84, "G3", 4), (88, "A3", 8),
                            (96, "D3", 8), (104, "G3", 8), (112, "D3", 16)):
        s.bow(air, at, f"{tone}/{beats}", 46)
    for beat, tone in ((3, "D6"), (31, "A5"), (63, "D6"), (95, "A5"), (127, "D6"), (138, "A5")):
        s.pluck(bell, beat, f"{tone}/2", 34)
    return s, 144


def fight():
    """Steel: 44 bars of four fast beats. First the drums, then the theme on the shamisen, then the strings join in."""
    s = Score(0.43, 5)
    lute, second = s.voice(SHAMISEN, 112, 52, reverb=30), s.voice(SHAMISEN, 92, 80, "second shamisen", reverb=30)
    big, small, rim = s.voice(TAIKO, 90, 64, reverb=60), s.voice(TAIKO, 98, 44, "small drum", reverb=50), s.voice(WOODBLOCK, 70, 84, reverb=40)
    skin = s.voice(TOM, 84, 62, reverb=40)   # the sharp sound of the stick, which small loudspeakers can reproduce
    low, cello, high = s.voice(CONTRABASS, 100, 64, reverb=30), s.voice(CELLO, 96, 56, reverb=40), s.voice(STRINGS, 88, 72, reverb=60)
    flute, choir = s.voice(SHAKUHACHI, 104, 68, reverb=90), s.voice(CHOIR, 54, 64, reverb=90)
    skins, hands, sticks = {"o": 45, "u": 50}, {"o": 60, "u": 65}, {"x": 76, "k": 81}

    march, run = "O..oO.o.O..oO.uu", "O.ooO.o.OoooO.uu"
    fill, stop = "O.uuO.uuOoOoUuUu", "O.......O......."
    for bar, pattern in enumerate([march, march, run, fill] + [march, march, march, run] * 3 + [march, run, march, fill]
                                  + [stop, "O...........OoUu", stop, fill] + [run, march, run, run, run, march, run, fill]
                                  + [run, run, run, fill, run, run, march, run] + [march, march, "O..oO.o.O.......", fill]):
        s.drum(big, 4 * bar, pattern, skins, 104 if pattern != stop else 118)
        s.drum(skin, 4 * bar, pattern, {"o": 50, "u": 55}, 96)
    rattle = ["..o...o...o.o.oo", "..o...o.u.o.o.o.", "..oo..oo..oo..oo", "o.ooo.ooo.ooo.oo"]
    for bar in [*range(2, 20), *range(24, 44)]:
        s.drum(small, 4 * bar, rattle[(bar // 2) % 4 if bar >= 12 else bar % 2], hands, 66 + bar // 3)
    for bar in [*range(4, 20), *range(28, 44)]:
        s.drum(rim, 4 * bar, "x...x...x...x.k." if bar % 2 else "..x...x...x...x.", sticks, 62)

    # The theme for the shamisen: in fast notes, with the open string in between.
    theme = check("D4/.5! D4/.5 A4/.5 G4/.5 A4/.5 Bb4/.5 A4/1! | G4/.5 A4/.5 G4/.5 Eb4/.5 D4/1! A3/1 | D4/.5! Eb4/.5 G4/.5 A4/.5 D5/.75 Eb5/.25 D5/1! | Bb4/.5 A4/.5 G4/.5 Eb4/.5 D4/2!")
    answer = check("D5/.5! D5/.5 Bb4/.5 A4/.5 D5/.5 Eb5/.5 D5/1! | G5/.75! Eb5/.25 D5/.5 Bb4/.5 A4/1! D4/1 | A4/.5 Bb4/.5 A4/.5 G4/.5 Eb4/.5 G4/.5 A4/.5 G4/.5 | Eb4/.5! D4/.5 Eb4/.5 D4/.5 D4/2!")
    chop = "D3/.5 D4/.25, D4/.25, D3/.5 A3/.5 D3/.5 D4/.25, D4/.25, Eb4/.5! D4/.5"
    bass = {"D": "D2/.5! D2/.5, D2/.5 D2/.5, D2/.5! D2/.5, Eb2/.5 D2/.5", "G": "G2/.5! G2/.5, G2/.5 G2/.5, G2/.5! G2/.5, A2/.5 G2/.5",
            "A": "A2/.5! A2/.5, A2/.5 A2/.5, A2/.5! A2/.5, Bb2/.5 A2/.5", "Eb": "Eb2/.5! Eb2/.5, Eb2/.5 Eb2/.5, Eb2/.5! Eb2/.5, D2/.5 Eb2/.5",
            "Bb": "Bb2/.5! Bb2/.5, Bb2/.5 Bb2/.5, Bb2/.5! Bb2/.5, A2/.5 Bb2/.5"}

    def ground(first, chords, strength):
        for bar, chord in enumerate(chords.split()):
            s.bow(low, 4 * (first + bar), bass[chord], strength, 0, True)
            s.bow(cello, 4 * (first + bar), bass[chord], strength - 6, 12, True)

    # 1. Bars 1 to 4: drums, and then the low strings.
    ground(2, "D D", 70)
    # 2. Bars 5 to 12: theme and answer.
    s.pluck(lute, 16, theme, 92, hold=1.0)
    s.pluck(lute, 32, answer, 94, hold=1.0)
    for bar in range(4, 12):
        s.pluck(second, 4 * bar, chop, 64, hold=0.8)
    ground(4, "D G D D D G A D", 82)
    # 3. Bars 13 to 20: the strings play long notes above it.
    song = check("D5/3! Eb5/1 | D5/2 Bb4/1 A4/1 | G4/2 A4/1 Bb4/1 | A4/4 | G5/3! Eb5/1 | D5/2 Eb5/1 D5/1 | Bb4/1 A4/1 G4/1 Eb4/1 | D4/4!")
    s.bow(high, 48, song, 88)
    s.bow(high, 48, song, 70, -12)
    for bar in range(12, 20):
        s.pluck(lute, 4 * bar, chop, 78, hold=0.8)
    ground(12, "D Bb G A Eb Bb G D", 88)
    # 4. Bars 21 to 24: everything stops, as if two men were looking at each other.
    s.breathe(flute, 80, "D5/.5 Eb5/.5 A5/3~ | G5/.5 Eb5/.5 D5/3 | A4/.5 Bb4/.5 D5/3~ | Eb5/1 D5/1 -/2", 96)
    s.bow(choir, 80, "D3/8 | Eb3/4 | D3/4", 60)
    s.pluck(lute, 80, "D3/4! | -/4 | Eb3/4! | -/2 D4/.25 Eb4/.25 G4/.25 A4/.25 Bb4/.25 D5/.25 Eb5/.25 G5/.25", 96)
    # 5. Bars 25 to 32: question and answer of two shamisen.
    talk = check("A5/.5! G5/.5 A5/.5 Bb5/.5 A5/2 | -/4 | G5/.5! Eb5/.5 D5/.5 Eb5/.5 G5/2 | -/4 | D5/.25 Eb5/.25 D5/.5 Bb4/.5 A4/.5 D5/2! | -/4 | A4/.5 Bb4/.5 D5/.5 Eb5/.5 G5/.5 A5/.5 Bb5/.5 A5/.5 | A5/4!")
    reply = check("-/4 | A4/.5! G4/.5 A4/.5 Bb4/.5 A4/2 | -/4 | D4/.5! Eb4/.5 G4/.5 A4/.5 G4/2 | -/4 | D4/.25 Eb4/.25 D4/.5 A3/.5 G3/.5 D4/2! | A3/.5 Bb3/.5 D4/.5 Eb4/.5 G4/.5 A4/.5 Bb4/.5 A4/.5 | A4/4!")
    s.pluck(lute, 96, talk, 96, hold=1.0)
    s.pluck(second, 96, reply, 96, hold=1.0)
    ground(24, "D D Eb Eb D D G A", 90)
    s.bow(high, 120, "G4/1 A4/1 Bb4/1 D5/1 | A5/4!", 84)
    # 6. Bars 33 to 40: all together.
    s.pluck(lute, 128, theme, 98, hold=1.0)
    s.pluck(lute, 144, answer, 100, hold=1.0)
    s.pluck(second, 128, theme, 84, -12, 1.0)
    s.pluck(second, 144, answer, 84, -12, 1.0)
    s.bow(high, 128, song, 96)
    s.bow(high, 128, song, 74, 12)
    s.bow(choir, 128, "D4/8 | G3/4 | A3/4 | Eb4/4 | Bb3/4 | G3/4 | D4/4", 66)
    ground(32, "D Bb G A Eb Bb G D", 96)
    # 7. Bars 41 to 44: one instrument after the other stops, until only the drums are left, with which the piece begins
    # again.
    s.pluck(lute, 160, check("D4/.5! D4/.5 Eb4/.5 D4/.5 A3/.5 D4/.5 D4/1 | D4/.5! D4/.5 Eb4/.5 D4/.5 G3/.5 A3/.5 D4/1 | D4/1! -/3 | D4/1! -/3"), 88, hold=0.9)
    ground(40, "D D D", 80)
    return s, 176


def town():
    """An evening in the street: 32 bars of four relaxed beats. The theme has whole tones instead of its semitones (D, E,
    G, A, B), which makes it peaceful.
    """
    s = Score(0.7, 11)
    koto, lute, flute = s.voice(KOTO, 104, 44), s.voice(SHAMISEN, 76, 78, reverb=50), s.voice(SHAKUHACHI, 62, 60, reverb=90)
    low, bell, hoof = s.voice(KOTO, 88, 54, "second koto"), s.voice(BELLS, 34, 92, reverb=110), s.voice(WOODBLOCK, 40, 84, reverb=60)
    theme = check("A4/2.5 B4/.5 A4/1 | G4/1 E4/1 D4/2 | D4/.5 E4/.5 G4/1 A4/1 D5/1~ | B4/1 A4/3")
    answer = check("D5/1.5 E5/.5 D5/1 B4/1 | A4/1 B4/.5 A4/.5 G4/2 | E4/1 G4/1 A4/.5 G4/.5 E4/1 | D4/4~")
    stroll = {"D": "D3/.5 A3/.5, D4/.5 A3/.5, E4/.5 A3/.5, D4/.5 A3/.5,", "G": "G2/.5 D3/.5, B3/.5 D3/.5, A3/.5 D3/.5, G3/.5 D3/.5,",
              "A": "A2/.5 E3/.5, A3/.5 E3/.5, B3/.5 E3/.5, A3/.5 E3/.5,", "E": "E3/.5 B3/.5, E4/.5 B3/.5, G4/.5 B3/.5, E4/.5 B3/.5,", "end": "D3/.5 A3/.5 D4/.5 E4/.5 A4/2"}

    def walk(first, chords, strength):
        for bar, chord in enumerate(chords.split()):
            s.pluck(low, 4 * (first + bar), stroll[chord], strength)

    # 1. Somebody plays the koto behind a window.
    walk(0, "D G D A D G A end", 46)
    s.pluck(koto, 0, theme, 58)
    s.pluck(koto, 16, answer, 58)
    # 2. A flute joins in at the other end of the street.
    walk(8, "D G D A G E A end", 48)
    s.breathe(flute, 32, theme, 62)
    s.breathe(flute, 48, answer, 62)
    s.pluck(koto, 32, check("-/4 | -/2 D5/.5, E5/.5, D5/1, | -/4 | -/1 E5/.5, D5/.5, B4/1, A4/1, | -/4 | -/2 B4/.5, D5/.5, B4/1, | -/4 | -/1 A4/.5, B4/.5, D5/2,"), 46)
    # 3. People in the inn begin to sing: a skipping shamisen, and a cheerful koto above it.
    skip = check("D4/.75 D4/.25 A4/.5 G4/.5 A4/.5 B4/.5 A4/1 | G4/.75 A4/.25 G4/.5 E4/.5 D4/1 A3/1 | D4/.75 E4/.25 G4/.5 A4/.5 D5/.5 E5/.5 D5/1 | B4/.5 A4/.5 G4/.5 E4/.5 D4/1 -/1")
    turn = check("E4/.75 G4/.25 A4/.5 B4/.5 D5/1 B4/1 | A4/.5 B4/.5 A4/.5 G4/.5 E4/1 -/1 | G4/.75 A4/.25 B4/.5 A4/.5 G4/.5 E4/.5 D4/.5 E4/.5 | D4/2 -/2")
    walk(16, "D G D A E A G end", 50)
    s.pluck(lute, 64, skip, 66)
    s.pluck(lute, 80, turn, 66)
    s.pluck(koto, 64, check("-/4 | -/4 | -/2 A5/.5, B5/.5, A5/1, | -/4 | -/4 | -/2 E5/.5, D5/.5, B4/1, | -/4 | -/1 D5/.5, E5/.5, A5/2,"), 48)
    # 4. Everybody goes home, and the theme remains alone.
    walk(24, "D G D A", 44)
    s.breathe(flute, 96, theme, 56)
    s.pluck(low, 112, check("G2/2 D3/2, | A2/2 E3/2, | D3/1 A3/1, D4/2, | -/4"), 44)
    s.pluck(koto, 112, check("D5/1.5 E5/.5, D5/1, B4/1, | A4/1 G4/1, E4/2, | D4/4 | -/2 A4/1, D5/1,"), 52)
    # A packhorse in the distance, and the bell on its neck.
    for bar in (2, 3, 10, 11, 12, 21, 22, 27, 28):
        s.drum(hoof, 4 * bar, "x..k..x..k..x..k", {"x": 70, "k": 66}, 34)
    for beat, tone in ((11, "A5"), (30, "D6"), (47, "A5"), (62, "D6"), (94, "A5"), (111, "D6"), (125, "A5")):
        s.pluck(bell, beat, f"{tone}/2", 28)
    return s, 128


def victory():
    """Four bars: the leap of the theme, but upwards."""
    s = Score(0.5, 7)
    lute, high, drum, koto = s.voice(SHAMISEN, 104, 50), s.voice(STRINGS, 96, 74), s.voice(TAIKO, 118, 64, reverb=80), s.voice(KOTO, 110, 60, reverb=80)
    s.drum(drum, 0, "O.o.OoOoO...O...|O.......O.......|O...", {"o": 45}, 108)
    line = check("D4/.5! G4/.5 A4/.5 D5/.5 A4/1 D5/1! | G5/1.5! A5/.5 D5/2 | D5/4!")
    s.pluck(lute, 0, line, 96)
    s.bow(high, 2, "A4/1 D5/1 | G5/1.5! A5/.5 G5/1 A5/1 | D6/3.5!", 88)
    s.bow(high, 4, "D4/2 G4/2 | D4/3.5", 80)
    s.pluck(koto, 8, "D3/.1 A3/.1 D4/.1 G4/.1 A4/.1 D5/.1 G5/.1 A5/.1 D6/3!", 88)
    return s, 16


def defeat():
    """Three slow bars: the theme falls and stays down."""
    s = Score(0.8, 8)
    flute, drum, air, koto = s.voice(SHAKUHACHI, 104, 64, reverb=110), s.voice(TAIKO, 112, 64, reverb=100), s.voice(CELLO, 70, 76, reverb=90), s.voice(KOTO, 96, 50, reverb=90)
    s.breathe(flute, 0, "A4/1.5~ Bb4/.5 A4/1 G4/.5 Eb4/.5 | Eb4/1 D4/3", 84)
    s.drum(drum, 0, "O...........O...|....O...........", {"o": 43}, 92)
    s.bow(air, 0, "D3/4 | Eb3/1 D3/3.5", 62)
    s.pluck(koto, 5, "D3/.12 A3/.12 D4/3", 62)
    return s, 12
