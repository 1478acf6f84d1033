// Writes the sample world's sounds and music: compose FOLDER
#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <numbers>
#include <random>
#include <span>
#include <string_view>
#include <utility>
#include <vector>

namespace {

// Synthesizes the sounds and music from sine tones and filtered noise and writes them as mono
// 16-bit WAV files. A recipe function fills a Track with notes, scrapes or cries, and its caller
// saves the result under a name and volume. The music recipes make the track exactly as long as
// its bars and leave out cut(), so what rings past the end is heard at the beginning of the next
// round. The effects start with six seconds of silence that cut() trims. echo() has to follow the
// sounds it repeats, and cut() comes last because it changes the length at which positions wrap.
constexpr int rate = 22050;

// A note is a sum of fading sine tones.
struct Tone {
    // `pitch` is a multiple of the note's frequency. After `seconds`, about a third of the loudness is left.
    double pitch, strength, seconds;
};
using Voice = std::vector<Tone>;

// A string plucked at a fifth of its length.
Voice makeString() {
    // The pluck position decides which overtones are weak: for n = 5 the sine is about 0.16, so
    // that overtone nearly vanishes, while n = 1 gets 0.61.
    Voice string;
    for (int n = 1; n <= 14; ++n) {
        const double strength = std::abs(std::sin(std::numbers::pi * n * 0.21)) / std::pow(n, 1.5);
        // A stiff string's overtones lie above whole multiples. For n = 14 the factor is about
        // 1.012, which makes the pitch 14.16 instead of 14.
        const double stiff = std::sqrt(1 + 0.00012 * n * n);
        // Higher overtones die sooner: 0.9 seconds for n = 1, but 0.13 for n = 14. The note starts
        // bright and ends soft.
        string.push_back({n * stiff, strength, 0.9 / (1 + 0.45 * (n - 1))});
        string.push_back({n * stiff * 1.0013, strength * 0.5, 1.3 / (1 + 0.45 * (n - 1))}); // a second string, slightly higher
    }
    return string;
}
const Voice string = makeString();
// Pitches that are not whole multiples, such as 4.2 and 5.4, sound like metal.
const Voice bell{{1, 1, 0.5}, {2.0, 0.45, 0.35}, {3.01, 0.25, 0.2}, {4.2, 0.12, 0.12}, {5.4, 0.08, 0.06}};
// The longest tone fades within 18 milliseconds, so a note is heard as a knock.
const Voice wood{{1, 1, 0.018}, {2.57, 0.5, 0.009}, {4.1, 0.2, 0.005}};
const Voice skin{{1, 1, 0.07}, {1.59, 0.4, 0.04}, {2.14, 0.2, 0.02}};

// A sound that can repeat without a gap: a note that lasts past the end continues at the beginning.
class Track {
public:
    // The samples start at zero. The length must give at least one sample, because positions are
    // taken modulo the size.
    explicit Track(double seconds) : samples(std::size_t(seconds * rate)) {}

    // Adds to what is already there, so notes may overlap in time and calls may come in any order
    // before echo().
    void play(const Voice& voice, double at, double frequency, double loudness) {
        for (const Tone& tone : voice) {
            const double step = 2 * std::numbers::pi * frequency * tone.pitch / rate;
            // `step` is in radians per sample. 2.8 stands for about 9826 Hz, a little below the
            // limit of pi, which is half the sample rate.
            if (step > 2.8) continue; // too high for the sample rate
            // A fading sine: each sample is computed from the two before it.
            const double fade = std::exp(-1 / (tone.seconds * rate)), turn = 2 * fade * std::cos(step);
            // The two starting values are the sine at steps 0 and 1, so the tone begins near zero
            // and does not click.
            double before = 0, now = loudness * tone.strength * std::sin(step);
            std::size_t i = start(at);
            // After 7 times `seconds` the tone is down to e^-7, about a thousandth, and can stop
            // unheard.
            for (int left = int(tone.seconds * 7 * rate); left > 0; --left) {
                samples[i] += float(now);
                // The new value is computed from the old `now` and `before` first; then exchange
                // hands the old `now` on to `before`.
                before = std::exchange(now, turn * now - fade * fade * before);
                if (++i == samples.size()) i = 0;
            }
        }
    }

    // Noise around a frequency, for scraping sounds.
    void rustle(double at, double seconds, double frequency, double loudness) {
        // The share of the difference that a simple low-pass filter follows per sample. For 900 Hz
        // it is about 0.23.
        const double share = 1 - std::exp(-2 * std::numbers::pi * frequency / rate);
        double smooth = 0, smoother = 0;
        for (int i = 0, n = int(seconds * rate); i < n; ++i) {
            // The square root moves the peak forward: the noise is loudest after a quarter of the
            // time and silent at both ends.
            const double shape = std::sin(std::numbers::pi * std::sqrt(double(i) / n));
            // Two low-pass filters in a row. Their difference lacks both the deep and the high
            // parts, which leaves a band around `frequency`. `smooth` has to be updated first, as
            // the second filter reads it.
            smooth += share * (noise() - smooth), smoother += share * (smooth - smoother);
            samples[(start(at) + std::size_t(i)) % samples.size()] += float(loudness * shape * (smooth - smoother));
        }
    }

    // An animal's voice: its pitch rises by a fifth and falls again.
    void cry(double at, double seconds, double pitch, double loudness) {
        // The phase is summed up step by step, because the pitch changes all the time and
        // computing the phase from `i` alone would make it jump.
        double turn = 0;
        for (int i = 0, n = int(seconds * rate); i < n; ++i) {
            const double shape = std::sin(std::numbers::pi * std::sqrt(double(i) / n));
            // At the peak `shape` is 1 and the pitch is 1.5 times as high: 520 Hz rises to 780 Hz.
            turn += 2 * std::numbers::pi * pitch * std::pow(1.5, shape) / rate;
            // The fraction equals sin(turn) + sin(2 turn) / 2 + sin(3 turn) / 4 and so on, which
            // gives a rich tone without a loop over overtones. The divisor never falls below 0.25.
            samples[(start(at) + std::size_t(i)) % samples.size()] +=
                float(loudness * shape * std::sin(turn) / (1.25 - std::cos(turn)));
        }
    }

    // Imitates a room by adding 240 weak, delayed copies. They wrap around the end like the notes
    // do.
    void echo(double seconds, double loudness) {
        // The copies are taken from this duller version, made beforehand, so that an echo is not
        // echoed again while `samples` changes.
        std::vector<float> dull(samples.size());
        float last = 0;
        for (std::size_t i = 0; i < 2 * samples.size(); ++i) { // the first round only prepares `last`
            last += 0.35f * (samples[i % samples.size()] - last);
            dull[i % samples.size()] = last;
        }
        constexpr int echoes = 240;
        for (int k = 0; k < echoes; ++k) {
            // Divides the time into 240 equal slots and puts one echo at a random place in each.
            // Even spacing would be heard as a tone.
            const double at = seconds * (k + 0.5 + 0.5 * noise()) / echoes;
            // The echoes fade to e^-4, about 2 percent, and have random signs so that they don't
            // pile up. The squares of the fading factors add up to about 240 / 8 = 30, so dividing
            // by the root of 30 makes `loudness` the strength of the whole echo, whatever the
            // number of copies.
            const auto gain = float(loudness * std::exp(-4 * at / seconds) * (noise() < 0 ? -1 : 1) / std::sqrt(echoes / 8.0));
            // The first echo comes at least 12 milliseconds after the sound. start() keeps the
            // delay below the track's length, which the indices below rely on.
            const std::size_t delay = start(0.012 + at);
            // The beginning receives the echoes of the end. Two loops avoid a modulo for each
            // sample.
            for (std::size_t i = 0; i < delay; ++i) samples[i] += gain * dull[samples.size() - delay + i];
            for (std::size_t i = delay; i < samples.size(); ++i) samples[i] += gain * dull[i - delay];
        }
    }

    // Ends an effect where it becomes too quiet to be heard.
    void cut() {
        const auto loud = [](float sample) { return std::abs(sample); };
        // max returns the sample itself, not its absolute value, so `loud` is applied once more.
        const float quiet = 0.03f * loud(std::ranges::max(samples, {}, loud));
        while (!samples.empty() && loud(samples.back()) < quiet) samples.pop_back();
        // Fades out the last tenth of a second, or the whole sound if it is shorter.
        const std::size_t fade = std::min<std::size_t>(samples.size(), rate / 10);
        // Counts from the end: the last sample is multiplied by 0, so the sound stops without a
        // click.
        for (std::size_t i = 0; i < fade; ++i) samples[samples.size() - 1 - i] *= float(i) / float(fade);
    }

    // Writes a WAV file in which the loudest tenth of a second has the volume `level`.
    void save(const std::filesystem::path& file, double level) const {
        constexpr std::size_t window = rate / 10;
        double power = 0, most = 0;
        for (std::size_t i = 0; i < samples.size(); ++i) {
            // `power` is the sum of squares over the last 2205 samples: the new one enters and the
            // one that leaves the window is taken away.
            power += samples[i] * samples[i] - (i < window ? 0 : samples[i - window] * samples[i - window]);
            most = std::max(most, power);
        }
        // Compares root mean squares: if the loudest window has 0.4 and `level` is 0.16, the gain
        // is 0.4. The loudness values in a recipe therefore matter only relative to each other.
        const double gain = level / std::sqrt(most / window);

        const auto size = std::uint32_t(samples.size() * 2);
        std::vector<char> bytes;
        // Appends the lowest byte first, as WAV wants. A negative sample arrives in two's
        // complement, so its lower two bytes are already right.
        const auto put = [&](std::uint32_t value, int width) {
            for (; width > 0; --width, value >>= 8) bytes.push_back(char(value));
        };
        const auto tag = [&](std::string_view name) { bytes.insert(bytes.end(), name.begin(), name.end()); };
        // The size field leaves out its own 4 bytes and the 4 before it: 44 bytes of header minus
        // 8 is 36. The format is PCM with one channel.
        tag("RIFF"), put(36 + size, 4), tag("WAVEfmt "), put(16, 4), put(1, 2), put(1, 2);
        put(rate, 4), put(rate * 2, 4), put(2, 2), put(16, 2), tag("data"), put(size, 4);
        // The gain follows the average power, so single peaks can exceed 1 and are clamped instead
        // of wrapping to the opposite sign.
        for (const float sample : samples) put(std::uint32_t(std::lround(std::clamp(sample * gain, -1.0, 1.0) * 32767)), 2);
        std::ofstream out{file, std::ios::binary};
        // Throws at once if the file could not be opened, and later if writing fails.
        out.exceptions(std::ios::failbit | std::ios::badbit);
        out.write(bytes.data(), std::streamsize(bytes.size()));
    }

private:
    std::size_t start(double at) const { return std::size_t(at * rate) % samples.size(); }
    double noise() { return double(random()) / double(std::minstd_rand::max()) * 2 - 1; }

    std::vector<float> samples;
    std::minstd_rand random{7};
};

// Plays the melody `line`. Each digit or "-" lasts an eighth note: 1 to 7 are the steps of the major scale, and "-" starts no new
// note. After a digit, "'" raises its note by an octave, and "," lowers it by one.
void sing(Track& track, const Voice& voice, double eighth, double tonic, double loudness, std::string_view line) {
    // Semitones above the tonic.
    constexpr std::array steps{0, 2, 4, 5, 7, 9, 11};
    int beat = 0;
    for (std::size_t i = 0; i < line.size(); ++i) {
        if (line[i] == ' ') continue;
        if (line[i] != '-') {
            // at() throws for a character other than 1 to 7, so a typing error in a melody is
            // noticed.
            int tone = steps.at(std::size_t(line[i] - '1'));
            // Takes the octave marks along with their digit, so they don't count as beats. "6,,"
            // gives 9 - 24 = -15 semitones.
            for (; i + 1 < line.size() && (line[i + 1] == '\'' || line[i + 1] == ','); ++i)
                tone += line[i + 1] == '\'' ? 12 : -12;
            // In a bar of eight eighths the first is the loudest, then the fifth, then the other
            // odd ones.
            const double accent = beat % 8 == 0 ? 1 : beat % 4 == 0 ? 0.88 : beat % 2 == 0 ? 0.8 : 0.68;
            // Twelve equal semitones double the frequency: "5" is 7 semitones, which turns 293.66
            // Hz into 440 Hz.
            track.play(voice, beat * eighth, tonic * std::exp2(tone / 12.0), loudness * accent);
        }
        ++beat;
    }
}

// Eight bars at 72 quarter notes a minute last about 26.7 seconds. The lines of both voices have
// 64 eighths, as many as the track; further notes would wrap onto the beginning.
Track login() {
    constexpr double eighth = 60.0 / 72 / 2, d4 = 293.66;
    Track track{8 * 8 * eighth};
    sing(track, string, eighth, d4, 1,
         "3-5-6-53 2-3-5--- 6-1'-2'-1'6 5-6-3---"
         "5-3'-2'-1'6 1'-6-5--- 3-56 3-2- 1---5,---");
    sing(track, string, eighth, d4 / 2, 0.5,
         "1,-5,-1-3- 5,,-2,-5,-2- 6,,-3,-6,-1- 3,,-1,-3,-5,-"
         "1,-5,-1-3- 6,,-3,-6,-1- 5,,-2,-5,-2- 1,-5,-1-5-");
    track.echo(1.8, 0.5);
    return track;
}

Track town() {
    constexpr double eighth = 60.0 / 104 / 2, g4 = 392;
    Track track{12 * 8 * eighth};
    sing(track, string, eighth, g4, 1,
         "5-65 3-23 5-6-5--- 1'-1'6 5-35 2-3-2---"
         "5-65 3-23 5-6-1'--- 6-1'6 5-32 1---1---"
         "2'-1'6 1'-6- 5-35 6--- 3-56 5-32 1-23 1---");
    sing(track, string, eighth, g4 / 2, 0.42,
         "1,-5,3,-5,-- 1,-5,3,-5,-- 6,,-3,1,-3,-- 5,,-2,5,-2--"
         "1,-5,3,-5,-- 3,,-3,5,-3,-- 6,,-3,1,-3,-- 1,-5,3,-5,--"
         "6,,-3,1,-3,-- 1,-5,3,-5,-- 5,,-2,5,-2-- 1,-5,3,-5,--");
    // In each bar the drum falls on eighths 0 and 5 and the wood on 2 and 6.
    for (int bar = 0; bar < 12; ++bar) {
        const double at = bar * 8 * eighth;
        track.play(skin, at, 98, 0.5);
        track.play(skin, at + 5 * eighth, 98, 0.3);
        for (const int beat : {2, 6}) track.play(wood, at + beat * eighth, 820, 0.22);
    }
    track.echo(1.2, 0.4);
    return track;
}

// The melody begins and ends on the sixth step below the tonic, which is D, so it sounds like D
// minor although the digits count in F major.
Track field() {
    constexpr double eighth = 60.0 / 84 / 2, f4 = 349.23;
    Track track{8 * 8 * eighth};
    sing(track, string, eighth, f4, 1,
         "6,-1-2-35 3---2-1- 2-35 6-53 2-------"
         "3-56 1'-65 6---5-3- 2-32 1-5,- 6,-------");
    sing(track, string, eighth, f4 / 2, 0.45,
         "6,,-3,-6,-3,- 1,-5,-1-5,- 2,-6,-2-6,- 5,,-2,-5,-2,-"
         "1,-5,-1-5,- 6,,-3,-6,-3,- 5,,-2,-5,-2,- 6,,-3,-6,-1-");
    for (int bar = 0; bar < 8; ++bar) track.play(skin, bar * 8 * eighth, 73, 0.4);
    track.echo(1.6, 0.45);
    return track;
}

// The bell plays two octaves above the string and mostly in its pauses.
Track cave() {
    constexpr double eighth = 60.0 / 60 / 2, c4 = 261.63;
    Track track{6 * 8 * eighth};
    sing(track, string, eighth, c4 / 2, 1, "6,---3--- 2-1-6,--- 5,---2--- 3------- 6,-1-2-3- 5,-3,-6,---");
    sing(track, bell, eighth, c4 * 2, 0.25, "------6- -------3' ------5- ---2'--6- -------1' ------3-");
    for (int bar = 0; bar < 6; bar += 2) track.play(skin, bar * 8 * eighth, 55, 0.6);
    track.echo(2.6, 0.7);
    return track;
}

Track click() {
    Track track{6};
    track.play(wood, 0, 880, 1);
    track.play(wood, 0.004, 1320, 0.4);
    track.cut();
    return track;
}

Track activation() {
    Track track{6};
    sing(track, bell, 0.09, 587.33, 1, "15");
    track.echo(0.5, 0.3);
    track.cut();
    return track;
}

// The bell joins at beat 3, together with the string's last note.
Track quest() {
    Track track{6};
    sing(track, string, 0.13, 587.33, 1, "5,-13");
    sing(track, bell, 0.13, 587.33, 0.35, "---3");
    track.echo(0.7, 0.35);
    track.cut();
    return track;
}

// The run of the bell ends at beat 5, where the second line and the string join in to form a
// chord.
Track levelUp() {
    Track track{6};
    sing(track, bell, 0.085, 523.25, 0.8, "12356 1'--");
    sing(track, bell, 0.085, 523.25, 0.6, "----- 3'-5'");
    sing(track, string, 0.085, 261.63, 0.8, "1---- 1'");
    track.echo(0.9, 0.4);
    track.cut();
    return track;
}

Track footstep() {
    Track track{6};
    track.play(skin, 0, 85, 0.5);
    track.rustle(0, 0.07, 900, 2.2);
    track.rustle(0.075, 0.11, 1700, 1);
    track.cut();
    return track;
}

// Clothes and straps, while somebody stands and moves a little.
Track fidget() {
    Track track{6};
    track.rustle(0, 0.22, 2400, 1);
    track.rustle(0.2, 0.3, 1500, 0.7);
    track.cut();
    return track;
}

// Three scrapes, each half of `seconds` long, start a quarter apart and overlap. They get lower
// and quieter: 1, 0.75 and 0.5 times the frequency. The last ends after exactly `seconds`.
Track swish(double frequency, double seconds) {
    Track track{6};
    for (int i = 0; i < 3; ++i) track.rustle(i * seconds / 4, seconds / 2, frequency * (1 - 0.25 * i), 1 - 0.2 * i);
    track.cut();
    return track;
}

Track thud(double frequency) {
    Track track{6};
    track.play(skin, 0, frequency, 1);
    track.rustle(0, 0.25, frequency * 6, 2);
    track.echo(0.3, 0.2);
    track.cut();
    return track;
}

Track gate() {
    Track track{6};
    track.play(skin, 0, 62, 1);
    track.play(wood, 0.03, 240, 0.6);
    track.rustle(0.1, 1.3, 320, 3);
    for (int creak = 0; creak < 9; ++creak) track.play(wood, 0.2 + 0.09 * creak, 190 + 14 * (creak % 4), 0.25);
    track.play(skin, 1.3, 48, 0.8);
    track.echo(0.9, 0.5);
    track.cut();
    return track;
}

Track chime(double tonic, std::string_view notes) {
    Track track{6};
    sing(track, bell, 0.06, tonic, 1, notes);
    track.cut();
    return track;
}

// A new cry starts every 0.04 seconds but lasts 0.06, so they overlap into a rattle.
Track growl(double pitch) {
    Track track{6};
    for (int i = 0; i < 9; ++i) track.cry(0.04 * i, 0.06, pitch * (1 + 0.05 * (i % 3)), 1 - 0.08 * i);
    track.rustle(0, 0.4, pitch * 9, 0.8);
    track.cut();
    return track;
}

// A short one is a yelp.
Track howl(double pitch, double seconds) {
    Track track{6};
    track.cry(0, seconds, pitch, 1);
    track.rustle(0, seconds, pitch * 3, 0.3);
    track.echo(0.4, 0.2);
    track.cut();
    return track;
}

// Stones that knock against each other.
Track rubble(int stones, double seconds) {
    Track track{6};
    track.play(skin, 0, 55, 1);
    for (int i = 0; i < stones; ++i) {
        // The square makes the gaps grow: 5 stones in 0.3 seconds fall at 0, 0.012, 0.048, 0.108
        // and 0.192.
        const double at = seconds * i * i / (stones * stones), loudness = 1 - 0.6 * i / stones;
        // The remainder mixes the pitches: for i from 0 to 4 it is 0, 3, 1, 4, 2.
        track.play(wood, at, 260 + 97 * (i * 3 % 5), loudness);
        track.rustle(at, 0.12, 700 + 130 * (i * 2 % 5), loudness);
    }
    track.rustle(0, seconds + 0.2, 240, 2);
    track.echo(0.5, 0.3);
    track.cut();
    return track;
}

void composeFight(const std::filesystem::path& folder) {
    // The higher the last digit, the deeper the swish: from 2600 Hz for 1000 down to 1400 Hz for
    // 1008.
    for (int skill = 1000; skill <= 1008; ++skill)
        swish(2600 - 150 * (skill % 10), 0.2).save(folder / ("sound_fight_" + std::to_string(skill) + ".wav"), 0.07);
    for (const std::string voice : {"sound_obj_1_", "sound_obj_2_"}) {
        swish(1200, 0.12).save(folder / (voice + "fight.wav"), 0.03);
        thud(140).save(folder / (voice + "beaten.wav"), 0.06);
        thud(70).save(folder / (voice + "die.wav"), 0.12);
    }
    const std::string wolf = "sound_obj_11_", golem = "sound_obj_12_", beast = "sound_obj_13_";
    // The beast uses the wolf's recipes at 0.6 times the pitch.
    for (const auto& [voice, pitch] : {std::pair{wolf, 1.0}, {beast, 0.6}}) {
        growl(130 * pitch).save(folder / (voice + "fight.wav"), 0.05);
        howl(520 * pitch, 0.25).save(folder / (voice + "beaten.wav"), 0.05);
        howl(430 * pitch, 0.9).save(folder / (voice + "die.wav"), 0.08);
        growl(100 * pitch).save(folder / (voice + "stand.wav"), 0.015);
    }
    footstep().save(folder / (beast + "walk.wav"), 0.03); // the taoist's pet runs
    rubble(3, 0.2).save(folder / (golem + "fight.wav"), 0.06);
    rubble(5, 0.3).save(folder / (golem + "beaten.wav"), 0.08);
    rubble(16, 1.3).save(folder / (golem + "die.wav"), 0.13);
    rubble(2, 0.3).save(folder / (golem + "stand.wav"), 0.02);
    chime(783.99, "13").save(folder / "sound_magic_2002_start.wav", 0.04);
    swish(900, 0.4).save(folder / "sound_magic_2002_fly.wav", 0.06);
    thud(80).save(folder / "sound_magic_2002_bomb.wav", 0.11);
    chime(1567.98, "532").save(folder / "sound_magic_2005_bomb.wav", 0.07);
    chime(659.26, "135").save(folder / "sound_magic_3004_bomb.wav", 0.07);
    chime(392, "15").save(folder / "sound_sys_hys.wav", 0.06);
    swish(3200, 0.35).save(folder / "sound_sys_sjcsj.wav", 0.06);
}

}

int main(int count, char** words) {
    if (count != 2) return std::fputs("compose FOLDER\n", stderr), 1;
    const std::filesystem::path folder = words[1];
    // Does nothing if the folder exists. Files of the same names are overwritten.
    std::filesystem::create_directories(folder);
    login().save(folder / "bgsound_login.wav", 0.16);
    gate().save(folder / "bgsound_openDoor.wav", 0.14);
    town().save(folder / "bgsound_town.wav", 0.16);
    field().save(folder / "bgsound_field.wav", 0.16);
    cave().save(folder / "bgsound_cave.wav", 0.13);
    click().save(folder / "sound_sys_dialog.wav", 0.1);
    swish(1400, 0.2).save(folder / "sound_sys_changeeup.wav", 0.08);
    swish(2200, 0.3).save(folder / "sound_sys_arrangebag.wav", 0.06);
    chime(1318.5, "35").save(folder / "sound_sys_buy.wav", 0.08);
    chime(1046.5, "15").save(folder / "sound_sys_qianghua.wav", 0.1);
    chime(1568, "135").save(folder / "sound_sys_refstart.wav", 0.08);
    activation().save(folder / "sound_sys_jihuo.wav", 0.18);
    quest().save(folder / "sound_sys_renwu.wav", 0.18);
    levelUp().save(folder / "sound_sys_shengji.wav", 0.18);
    footstep().save(folder / "sound_sys_zoulu.wav", 0.1);
    composeFight(folder);
    for (const char* bySex : {"sound_obj_1_walk.wav", "sound_obj_2_walk.wav"}) footstep().save(folder / bySex, 0.05);
    for (const char* bySex : {"sound_obj_1_stand.wav", "sound_obj_2_stand.wav"}) fidget().save(folder / bySex, 0.015);
}
