/*
 * Plays sound effects and music through SDL_mixer. An effect's file is read and decoded by a job,
 * and its samples stay in a cache; requests wait in the Effect until the samples are there, and
 * `play` then gives them channels. The returned Q8Sound shares its Voice with the channel, so its
 * gains and power can change before and during play. Music is read by a job too, but SDL_mixer
 * decodes it while it plays. A name that fails is remembered in `missing` and not tried again.
 */
#include "engine/runtime/Sounds.h"

#include "engine/runtime/Files.h"
#include "engine/runtime/Jobs.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <mutex>
#include <optional>
#include <stdexcept>
#include <unordered_map>
#include <unordered_set>

namespace {

constexpr int channels = 32, crowd = 4; // `channels` sounds can play at once; while `crowd` play, none of low priority starts
// A sound whose file takes longer than this to arrive is dropped, as it would no longer fit what
// is seen.
constexpr Milliseconds tooLate = 300ms;
// Counts decoded samples: at 44100 frames of 4 bytes a second, 16 MiB hold about 95 seconds.
constexpr std::size_t cacheBudget = 16 << 20;

void hear(const Q8Sound::Voice& voice) {
    // -1 stands for a sound that has no channel, be it waiting, dropped or cut off.
    if (voice.channel < 0) return;
    // Gain and power multiply: 0.5 and 0.5 give 63 of 255.
    const auto level = [&](float gain) { return Uint8(std::clamp(gain, 0.f, 1.f) * std::clamp(voice.power, 0.f, 1.f) * 255); };
    Mix_SetPanning(voice.channel, level(voice.gains.left), level(voice.gains.right));
}

Bytes readSound(const Folder& assets, const std::string& name) {
    // If both files exist, the .ogg wins.
    for (const char* ending : {".ogg", ".wav"})
        if (auto file = assets.read("assets/sounds/" + name + ending)) return std::move(*file);
    return {};
}

// Shared with the worker thread, which may be decoding while the main thread closes the device.
struct Device {
    std::mutex mutex;
    bool open = true;
};

// Returns the samples in the device's format, without the silence at their start. Empty if the file is not a sound.
Bytes decode(Device& device, const Bytes& file) {
    // Held during the whole decoding, so the destructor of DeviceSounds can't close the audio
    // device in the middle of it.
    const std::lock_guard lock{device.mutex};
    if (!device.open) return {};
    const std::unique_ptr<Mix_Chunk, decltype(&Mix_FreeChunk)> chunk{
        Mix_LoadWAV_RW(SDL_RWFromConstMem(file.data(), int(file.size())), 1), Mix_FreeChunk};
    if (!chunk) return {};
    const std::span samples{chunk->abuf, chunk->alen};
    // Two channels of 16 bits, as the device is opened below.
    constexpr std::size_t frame = 4;
    // The start is rounded down to a whole frame: a first sound at byte 10 gives 8. Otherwise the
    // left and right samples could swap.
    const auto start = std::size_t(std::ranges::find_if(samples, [](Uint8 byte) { return byte != 0; }) - samples.begin());
    // A file of pure silence is kept whole, because `load` takes an empty result for a failure.
    const auto heard = samples.subspan(start == samples.size() ? 0 : start / frame * frame);
    return {heard.begin(), heard.end()};
}

class DeviceSounds final : public Sounds {
public:
    DeviceSounds() {
        if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) throw std::runtime_error(SDL_GetError());
        if (Mix_OpenAudioDevice(44100, AUDIO_S16SYS, 2, 1024, nullptr, 0) != 0) {
            // Takes the text before the next SDL call can replace it. The destructor doesn't run
            // after a throw here, so the subsystem is shut down by hand.
            const std::runtime_error why(Mix_GetError());
            SDL_QuitSubSystem(SDL_INIT_AUDIO);
            throw why;
        }
        Mix_Init(MIX_INIT_OGG); // now, because later two threads could load the decoder at the same time
        Mix_AllocateChannels(int(playing.size()));
        setBgSound(true, 0.5f);
    }
    ~DeviceSounds() override {
        // Channels and music must stop before the mixer closes. A decoding job that starts later
        // finds `open` false; it shares ownership of the Device, so the mutex still exists.
        changeOutSound();
        const std::lock_guard lock{device->mutex};
        device->open = false;
        Mix_CloseAudio();
        Mix_Quit();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }

    Q8Sound PlayEffectSound(const std::string& name, Gains gains, Priority priority) override {
        Q8Sound sound;
        sound.setGains(gains);
        if (!isActive || missing.contains(name)) return sound;
        prepare(name);
        Effect& effect = effects.at(name);
        // Even a sound that is ready goes through `waiting`, so `play` is the only place that
        // decides about channels.
        effect.waiting.push_back({sound.voice, priority, Clock::getme().now()});
        if (effect.sample) play(effect);
        return sound;
    }

    void prepare(const std::string& name) override {
        // The new entry also marks a file that is being read, so a second call doesn't start a
        // second job.
        if (!missing.contains(name) && effects.try_emplace(name).second) load(name);
    }

    void PlayBGSound(const std::string& name) override {
        if (!isActive || name == musicName) return;
        endMusic();
        if (missing.contains(name)) return;
        // Set before the file arrives, so a repeated call for the same music doesn't restart the
        // reading.
        musicName = name;
        // Tied to `tune` instead of `scope`, so that the next `endMusic` also drops this result.
        Jobs::getme().run(
            *tune, "music " + name, [assets = Files::getme().assets, name] { return readSound(assets, name); },
            [this, name](std::optional<Bytes> file) {
                if (!file) return miss(name);
                // SDL_mixer reads from these bytes while the music plays. They can be replaced
                // here because `endMusic` has already freed the previous music.
                musicFile = std::move(*file);
                music.reset(Mix_LoadMUS_RW(SDL_RWFromConstMem(musicFile.data(), int(musicFile.size())), 1));
                if (!music || Mix_PlayMusic(music.get(), -1) != 0) miss(name);
            });
    }

    void setBgSound(bool on, float volume) override {
        // Only sets the volume. Music that was switched off comes back through `PlayBGSound`
        // alone.
        if (on) Mix_VolumeMusic(int(std::clamp(volume, 0.f, 1.f) * MIX_MAX_VOLUME));
        else endMusic();
    }

    void changeOutSound() override {
        endMusic();
        Mix_HaltChannel(-1);
        for (Playing& channel : playing) channel.end();
        // Files that are still being read go on into the cache, but nobody waits for them to
        // sound.
        for (auto& [name, effect] : effects) effect.waiting.clear();
    }

    void removeAllSound() override {
        changeOutSound();
        // Entries without samples stay, because their jobs are still running and a new `prepare`
        // would start a second one.
        std::erase_if(effects, [](const auto& effect) { return effect.second.sample != nullptr; });
    }

    void setActive(bool active) override {
        isActive = active;
        if (!active) changeOutSound();
    }

private:
    struct Sample {
        Bytes bytes;
        // Points into `bytes`, which must therefore be declared first. With `allocated` 0,
        // SDL_mixer leaves the memory to this Sample.
        Mix_Chunk chunk{.allocated = 0, .abuf = bytes.data(), .alen = Uint32(bytes.size()), .volume = MIX_MAX_VOLUME};
        explicit Sample(Bytes samples) : bytes(std::move(samples)) {}
    };
    struct Request {
        std::shared_ptr<Q8Sound::Voice> voice;
        Priority priority;
        Milliseconds time;
    };
    struct Effect {
        std::shared_ptr<Sample> sample; // null until the file has been read
        std::vector<Request> waiting;
        Milliseconds used{};
    };
    struct Playing {
        // Keeps the samples alive while the channel plays them, even if the cache drops the
        // effect.
        std::shared_ptr<Sample> sample;
        std::shared_ptr<Q8Sound::Voice> voice;
        // Needs a voice, so it is called only when all channels are busy and thus have one.
        float loudness() const { return (voice->gains.left + voice->gains.right) * voice->power; }
        void end() {
            // From now on the old handle can't change the volume of the next sound on this
            // channel.
            if (voice) voice->channel = -1;
            *this = {};
        }
    };

    void load(const std::string& name) {
        Jobs::getme().run(
            scope, "sound " + name,
            [device = device, assets = Files::getme().assets, name] { return decode(*device, readSound(assets, name)); },
            [this, name](std::optional<Bytes> samples) {
                if (!samples || samples->empty()) {
                    effects.erase(name);
                    return miss(name);
                }
                Effect& effect = effects[name];
                effect.sample = std::make_shared<Sample>(std::move(*samples));
                // Comes before `keepToBudget`, which may erase this very effect and leave the
                // reference dangling. It also marks the effect as just used, so older ones go
                // first.
                play(effect);
                keepToBudget();
            });
    }

    void miss(const std::string& name) {
        missing.insert(name);
        filelog("sound", "cannot play", name);
    }

    void play(Effect& effect) {
        const Milliseconds now = effect.used = Clock::getme().now();
        for (const Request& request : std::exchange(effect.waiting, {})) {
            // A request made at 1000 ms is dropped at 1350 ms, but still plays at 1300 ms.
            if (now - request.time > tooLate || (request.priority == Priority::low && Mix_Playing(-1) >= crowd)) continue;
            int channel = Mix_GroupAvailable(-1);
            if (channel < 0 && request.priority == Priority::high) {
                // Only a sound of high priority may take a busy channel, and it takes the
                // quietest. Others are dropped when all 32 are busy.
                channel = int(std::ranges::min_element(playing, {}, &Playing::loudness) - playing.begin());
                Mix_HaltChannel(channel); // if `Mix_PlayChannel` ended it, that would also reset the gains that `hear` sets
            }
            if (channel < 0) continue;
            // A free channel may still carry the voice of a sound that has run out.
            playing[std::size_t(channel)].end();
            playing[std::size_t(channel)] = {effect.sample, request.voice};
            request.voice->channel = channel;
            // Before the start, so that the first samples already have the right volume.
            hear(*request.voice);
            Mix_PlayChannel(channel, &effect.sample->chunk, 0);
        }
    }

    void keepToBudget() {
        const auto size = [](const auto& effect) { return effect.second.sample ? effect.second.sample->bytes.size() : 0; };
        std::size_t total = 0;
        for (const auto& effect : effects) total += size(effect);
        while (total > cacheBudget) {
            // Effects that are still loading count as newest. While the total is over the budget,
            // some entry has samples, so one of those is found.
            const auto oldest = std::ranges::min_element(
                effects, {}, [](const auto& effect) { return effect.second.sample ? effect.second.used : Milliseconds::max(); });
            total -= size(*oldest);
            effects.erase(oldest);
        }
    }

    void endMusic() {
        tune.emplace(); // cancels music that is still being read
        music.reset();
        musicName.clear();
    }

    const std::shared_ptr<Device> device = std::make_shared<Device>();
    bool isActive = true;
    std::array<Playing, channels> playing;
    std::unordered_map<std::string, Effect> effects;
    std::unordered_set<std::string> missing;
    std::string musicName;
    Bytes musicFile;
    std::unique_ptr<Mix_Music, decltype(&Mix_FreeMusic)> music{nullptr, Mix_FreeMusic};
    std::optional<Scope> tune;
    Scope scope;
};

}

void Q8Sound::setGains(Gains gains) {
    voice->gains = gains;
    // Does nothing for a sound that still waits; `play` applies the stored gains later.
    hear(*voice);
}

void Q8Sound::setSoundPowerValue(float power) {
    voice->power = power;
    hear(*voice);
}

std::unique_ptr<Sounds> Sounds::open() {
    // A plain Sounds is the fallback, replaced only if the device could be opened, so the caller
    // needs no check for null.
    auto sounds = std::make_unique<Sounds>();
    guarded("no sound device", [&] { sounds = std::make_unique<DeviceSounds>(); });
    return sounds;
}
