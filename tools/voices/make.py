#!/usr/bin/env python3
"""Speaks lines.txt and stores it as the game's voice files, one for each language.

Needs Debian's packages: espeak-ng flite festival festvox-ru sox
Use: tools/voices/make.py [LANGUAGE ...]
"""
import concurrent.futures
import pathlib
import struct
import subprocess
import sys
import tempfile

HERE = pathlib.Path(__file__).parent
TARGET = HERE.parent.parent / "src/Game/Content/Sounds/Voices"
RATE = 11025


def espeak(voice, speed=158, pitch=32):
    return lambda text, wav: subprocess.run(
        ["espeak-ng", "-v", voice, "-s", str(speed), "-p", str(pitch), "-w", wav, text], check=True)


def flite(voice):
    return lambda text, wav: subprocess.run(["flite", "-voice", voice, "-t", text, "-o", wav], check=True)


def festival(voice):
    def speak(text, wav):
        subprocess.run(["text2wave", "-eval", f"(voice_{voice})", "-o", wav],
                       input=text.encode(), check=True, stderr=subprocess.DEVNULL)
    return speak


# Speaker, and how far his pitch (in cents) and pace are changed.
SPEAKERS = {
    "English": (flite("rms"), -60, 1.06),
    "German": (espeak("de+m3"), 0, 1),
    "French": (espeak("fr+m3"), 0, 1),
    "Spanish": (espeak("es+m3"), 0, 1),
    "Italian": (espeak("it+m3"), 0, 1),
    "Russian": (festival("msu_ru_nsh_clunits"), 0, 1.08),
    "Japanese": (espeak("ja+m3", speed=150), 0, 1),
    "Korean": (espeak("ko+m3", speed=150), 0, 1),
    "Hindi": (espeak("hi+m3", speed=150), 0, 1),
}


def sox(*arguments):
    subprocess.run(["sox", "-R", "-V1", *map(str, arguments)], check=True)


def through_the_radio(speech, wav, folder, cents, pace):
    """A narrow band, pressed flat and slightly torn, between the clicks of the talk key."""
    voice, key, hiss = folder / "voice.wav", folder / "key.wav", folder / "hiss.wav"
    sox(speech, "-r", RATE, "-c", 1, voice, "pitch", cents, "tempo", "-s", pace,
        "silence", 1, 0.01, "0.5%", "reverse", "silence", 1, 0.01, "0.5%", "reverse",
        "silence", "-l", 1, 0.01, "0.5%", -1, 0.2, "0.5%",
        "highpass", 260, "highpass", 260, "equalizer", 1700, "0.7q", 4, "treble", -9, 3000, "lowpass", 3900,
        "compand", "0.004,0.09", "6:-60,-50,-30,-14,-8,-6,0,-5", "norm", -4,
        "overdrive", 3, 5, "highpass", 280, "lowpass", 3900, "norm", 0, "gain", "-l", 4, "norm", -2, "pad", 0.05, 0.04)
    sox("-n", "-r", RATE, "-c", 1, key, "synth", 0.045, "whitenoise", "bandpass", 1900, 1500, "norm", -13, "fade", "t", 0.001, 0.045, 0.02)
    length = subprocess.run(["soxi", "-D", voice], capture_output=True, text=True, check=True).stdout.strip()
    sox("-n", "-r", RATE, "-c", 1, hiss, "synth", length, "whitenoise", "bandpass", 2200, 2000, "norm", -36)
    body = folder / "body.wav"
    sox("-m", "-v", 1, voice, "-v", 1, hiss, body)
    sox(key, body, key, wav)


STEPS = [7, 8, 9, 10, 11, 12, 13, 14, 16, 17, 19, 21, 23, 25, 28, 31, 34, 37, 41, 45, 50, 55, 60, 66, 73, 80, 88, 97, 107,
         118, 130, 143, 157, 173, 190, 209, 230, 253, 279, 307, 337, 371, 408, 449, 494, 544, 598, 658, 724, 796, 876, 963,
         1060, 1166, 1282, 1411, 1552, 1707, 1878, 2066, 2272, 2499, 2749, 3024, 3327, 3660, 4026, 4428, 4871, 5358, 5894,
         6484, 7132, 7845, 8630, 9493, 10442, 11487, 12635, 13899, 15289, 16818, 18500, 20350, 22385, 24623, 27086, 29794, 32767]
MOVES = [-1, -1, -1, -1, 2, 4, 6, 8]


def pack(samples):
    """Four bits a sample: the step from the one before, in units that grow and shrink with the sound (IMA ADPCM)."""
    packed, guess, index, low = bytearray(), 0, 0, None
    for sample in samples:
        step, away, code = STEPS[index], sample - guess, 0
        if away < 0:
            code, away = 8, -away
        moved = step >> 3
        for bit in (4, 2, 1):
            if away >= step:
                code, away, moved = code | bit, away - step, moved + step
            step >>= 1
        guess = max(-32768, min(32767, guess - moved if code & 8 else guess + moved))
        index = max(0, min(88, index + MOVES[code & 7]))
        if low is None:
            low = code
        else:
            packed.append(low | code << 4)
            low = None
    if low is not None:
        packed.append(low)
    return bytes(packed)


def record(language, name, text):
    speak, cents, pace = SPEAKERS[language]
    with tempfile.TemporaryDirectory() as folder:
        folder = pathlib.Path(folder)
        speech, wav = folder / "speech.wav", folder / "radio.wav"
        speak(text, str(speech))
        through_the_radio(speech, wav, folder, cents, pace)
        raw = subprocess.run(["sox", "-R", wav, "-t", "raw", "-e", "signed", "-b", "16", "-"], capture_output=True, check=True).stdout
    samples = struct.unpack(f"<{len(raw) // 2}h", raw)
    return name, len(samples), pack(samples)


def main(wanted):
    languages, lines = {}, None
    for line in (HERE / "lines.txt").read_text("utf-8").splitlines():
        if line.startswith("["):
            lines = languages.setdefault(line.strip("[]"), [])
        elif line and not line.startswith("#"):
            lines.append(line.split(" ", 1))

    TARGET.mkdir(exist_ok=True)
    for language, lines in languages.items():
        if wanted and language not in wanted:
            continue
        with concurrent.futures.ProcessPoolExecutor() as workers:
            clips = list(workers.map(record, [language] * len(lines), *zip(*lines)))
        with open(TARGET / f"{language}.vox", "wb") as file:
            file.write(struct.pack("<ii", RATE, len(clips)))
            for name, count, data in clips:
                file.write(struct.pack("<B", len(name)) + name.encode() + struct.pack("<i", count) + data)
            print(f"{language}: {len(clips)} lines, {sum(count for _, count, _ in clips) / RATE:.0f} s, {file.tell() // 1024} KB")


if __name__ == "__main__":
    main(sys.argv[1:])
