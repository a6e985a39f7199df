using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Zephra.Engine;
using static SDL.SDL3;

namespace Zephra.Desktop;

/// <summary>Plays the engine's sound: asks for the next part whenever the system needs more.</summary>
sealed unsafe class SoundDevice : IDisposable
{
    readonly SDL_AudioStream* stream;

    SoundDevice(SDL_AudioStream* stream) => this.stream = stream;

    /// <summary>Opens the system's sound device. Returns null if there's none: the game then goes on without sound.</summary>
    public static SoundDevice? Open()
    {
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Sound.Rate };
        SDL_AudioStream* stream = null;
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, 0);
        if (stream == null)
        {
            Log.Info($"No sound: {SDL_GetError()}");
            return null;
        }
        Sound.Prepare();
        SDL_ResumeAudioStreamDevice(stream);
        return new(stream);
    }

    public void Dispose() => SDL_DestroyAudioStream(stream);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint _, SDL_AudioStream* stream, int missing, int __)
    {
        const int most = 4096;
        var sound = stackalloc float[most];
        for (int left = missing / sizeof(float); left > 0; left -= most)
        {
            int count = Math.Min(left, most);
            Sound.Fill(new(sound, count));
            SDL_PutAudioStreamData(stream, (nint)sound, count * sizeof(float));
        }
    }
}
