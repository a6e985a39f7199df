/*
 * Sends the same rumble to the mouse and to each gamepad that SDL lists, and reports whether at
 * least one of them took it.
 */
using SDL;
using Zephra.Engine;
using static SDL.SDL3;

namespace Zephra.Desktop;

/// <summary>Makes gamepads and mice vibrate, if they can. The devices are opened when the game first wants to vibrate.</summary>
static unsafe class Haptics
{
    const SDL_InitFlags Subsystems = SDL_InitFlags.SDL_INIT_GAMEPAD | SDL_InitFlags.SDL_INIT_HAPTIC;

    /// <summary>
    /// The first result is kept, even a failure, so later calls don't try again.
    /// </summary>
    static readonly Lazy<bool> isReady = new(() => SDL_InitSubSystem(Subsystems));
    static SDL_Haptic* mouse;

    /// <summary>Makes all devices vibrate. Returns false if none can.</summary>
    public static bool Vibrate(float strength, int milliseconds)
    {
        if (!isReady.Value)
        {
            Log.Info($"Nothing can vibrate: {SDL_GetError()}");
            return false;
        }
        bool isFelt = VibrateMouse(strength, (uint)milliseconds);
        // The strength must lie between 0 and 1 to fit: 0.5 gives 32767 of 65535.
        ushort force = (ushort)(strength * ushort.MaxValue);
        using var gamepads = SDL_GetGamepads();
        for (int i = 0; i < gamepads?.Count; i++)
        {
            var gamepad = SDL_GetGamepadFromID(gamepads[i]);
            // Only open gamepads are found by their ID, so one plugged in later is opened here at
            // its first vibration.
            if (gamepad == null) gamepad = SDL_OpenGamepad(gamepads[i]);
            isFelt |= gamepad != null && SDL_RumbleGamepad(gamepad, force, force, (uint)milliseconds);
        }
        return isFelt;
    }

    static bool VibrateMouse(float strength, uint milliseconds)
    {
        if (mouse == null && SDL_IsMouseHaptic())
        {
            mouse = SDL_OpenHapticFromMouse();
            if (mouse != null) SDL_InitHapticRumble(mouse);
        }
        // Zero milliseconds start nothing on an open mouse, but still count as success.
        return mouse != null && (milliseconds == 0 || SDL_PlayHapticRumble(mouse, strength, milliseconds));
    }
}
