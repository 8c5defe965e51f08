/*
 * Plays the game's mixed sound through an SDL stream on the default playback device. Open hands
 * SDL the callback Fill, which pulls samples from Sounds.Mix whenever the stream wants more, while
 * Pause and Resume halt and restart the device. Open returns null when audio cannot start, so
 * callers must cope with having none.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Mossmere.Stage;
using SDL;
using static SDL.SDL3;

namespace Mossmere.Desktop;

/// Lets the sounds be heard. Without a device the game runs the same, silently.
sealed unsafe class Loudspeaker : IDisposable
{
    readonly SDL_AudioStream* _stream;

    Loudspeaker(SDL_AudioStream* stream) => _stream = stream;

    public static Loudspeaker? Open()
    {
        var wish = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = 2, freq = Sounds.Rate };
        if (SDL_Init(SDL_InitFlags.SDL_INIT_AUDIO) && SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &wish, &Fill, 0) is var stream && stream != null)
        {
            // SDL opens the device paused, so without this nothing would be heard.
            SDL_ResumeAudioStreamDevice(stream);
            return new(stream);
        }
        Log.Warn($"no sound: {SDL_GetError()}");
        return null;
    }

    public void Pause() => SDL_PauseAudioStreamDevice(_stream);
    public void Resume() => SDL_ResumeAudioStreamDevice(_stream);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint _, SDL_AudioStream* stream, int wanted, int total)
    {
        Span<float> samples = stackalloc float[1024];
        // SDL counts in bytes: 10000 wanted are 2500 floats, mixed in parts of 1024, 1024 and 452.
        for (var left = wanted / sizeof(float); left > 0; left -= samples.Length)
        {
            var part = samples[..Math.Min(left, samples.Length)];
            Sounds.Mix(part);
            fixed (float* start = part) SDL_PutAudioStreamData(stream, (nint)start, part.Length * sizeof(float));
        }
    }

    public void Dispose() => SDL_DestroyAudioStream(_stream);
}
