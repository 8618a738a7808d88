using SDL;
using SkiaSharp;

namespace Windlings.Engine;

/// <summary>
/// Turns what the window system says about hands into the game's input. Mouse and pen are one finger, each finger on a screen is another.
/// </summary>
static class Hands
{
    const int Mouse = 0;

    /// <param name="size">The window in pixels.</param>
    /// <param name="density">Pixels for one unit of the mouse's places.</param>
    public static void Tell(Input input, in SDL_Event e, SKSizeI size, float density)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                input.Press(Mouse, Pixel(e.button.x, e.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                input.Move(Mouse, Pixel(e.motion.x, e.motion.y));
                input.Hover(Pixel(e.motion.x, e.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE: input.Hover(null); break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                input.Release(Mouse, Pixel(e.button.x, e.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                bool flipped = e.wheel.direction == SDL_MouseWheelDirection.SDL_MOUSEWHEEL_FLIPPED;
                input.Wheel(Pixel(e.wheel.mouse_x, e.wheel.mouse_y), flipped ? -e.wheel.y : e.wheel.y);
                break;

            case SDL_EventType.SDL_EVENT_FINGER_DOWN: input.Press(Finger(e), Touched(e)); break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION: input.Move(Finger(e), Touched(e)); break;
            case SDL_EventType.SDL_EVENT_FINGER_UP: input.Release(Finger(e), Touched(e)); break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED: input.Cancel(Finger(e)); break;

            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP:
                bool command = (e.key.mod & (SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI)) != 0;
                input.Press(new KeyPress(Meaning(e.key.key, command), e.key.down, (e.key.mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0, e.key.repeat));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT: input.Type(e.text.GetText() ?? ""); break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING: input.Compose(e.edit.GetText() ?? ""); break;
        }

        SKPoint Pixel(float x, float y) => new(x * density, y * density);
        SKPoint Touched(in SDL_Event e) => new(e.tfinger.x * size.Width, e.tfinger.y * size.Height);
        static int Finger(in SDL_Event e) => Mouse + 1 + (int)((ulong)e.tfinger.fingerID % int.MaxValue);
    }

    static Key Meaning(SDL_Keycode key, bool command) => key switch
    {
        SDL_Keycode.SDLK_ESCAPE or SDL_Keycode.SDLK_AC_BACK => Key.Back,
        SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Enter,
        SDL_Keycode.SDLK_TAB => Key.Tab,
        SDL_Keycode.SDLK_UP => Key.Up,
        SDL_Keycode.SDLK_RIGHT => Key.Right,
        SDL_Keycode.SDLK_DOWN => Key.Down,
        SDL_Keycode.SDLK_LEFT => Key.Left,
        SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
        SDL_Keycode.SDLK_DELETE => Key.Delete,
        SDL_Keycode.SDLK_HOME => Key.Home,
        SDL_Keycode.SDLK_END => Key.End,
        SDL_Keycode.SDLK_C when command => Key.Copy,
        SDL_Keycode.SDLK_X when command => Key.Cut,
        SDL_Keycode.SDLK_V when command => Key.Paste,
        _ => Key.Other,
    };
}
