using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using Microsoft.Xna.Framework;

namespace Wuvi.Engine.Host;

/// <summary>The few calls that go past the game framework to the copy of SDL that it brings.</summary>
static class Sdl
{
    const string Library = "SDL2";

    static Sdl()
    {
        string file = OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0";
        NativeLibrary.SetDllImportResolver(
            typeof(Sdl).Assembly, (name, assembly, path) => name == Library ? NativeLibrary.Load(file, assembly, path) : 0);
    }

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    public delegate int Watch(nint userData, in Event happened);

    public enum EventType : uint
    {
        KeyDown = 0x300, TextInput = 0x303, MouseMotion = 0x400, MouseDown, MouseUp, FingerDown = 0x700, FingerUp, FingerMotion,
    }

    [DllImport(Library, EntryPoint = "SDL_AddEventWatch")]
    public static extern void AddEventWatch(Watch watch, nint userData);

    [DllImport(Library, EntryPoint = "SDL_DelEventWatch")]
    public static extern void RemoveEventWatch(Watch watch, nint userData);

    [DllImport(Library, EntryPoint = "SDL_ShowWindow")]
    public static extern void ShowWindow(nint window);

    [DllImport(Library, EntryPoint = "SDL_PumpEvents")]
    public static extern void PumpEvents();

    [DllImport(Library, EntryPoint = "SDL_SetWindowSize")]
    public static extern void Resize(nint window, int width, int height);

    /// <summary>
    /// The nearest place at which a window's content is all in sight, and its title bar too once it is shown: on a display that is there,
    /// clear of task bars, and smaller if need be.
    /// </summary>
    public static Rectangle FitOnDisplay(nint window, Rectangle content)
    {
        UsableBounds(NearestDisplay(content), out var room);
        BorderSizes(window, out int top, out int left, out int bottom, out int right);
        int width = Math.Min(content.Width, room.Width - left - right), height = Math.Min(content.Height, room.Height - top - bottom);
        return new(
            Math.Clamp(content.X, room.Left + left, room.Right - right - width),
            Math.Clamp(content.Y, room.Top + top, room.Bottom - bottom - height), width, height);
    }

    /// <summary>Codes such as "de", in the order in which the system's settings have them.</summary>
    public static List<string> PreferredLanguages()
    {
        List<string> codes = [];
        nint locales = PreferredLocales();
        for (int i = 0; locales != 0 && Marshal.ReadIntPtr(locales, 2 * i * nint.Size) is not 0 and var code; i++)
            codes.Add(Marshal.PtrToStringUTF8(code)!);
        Free(locales);
        return codes;
    }

    /// <summary>What was copied last, anywhere on the machine.</summary>
    public static string Clipboard()
    {
        nint text = ClipboardText();
        string copied = Marshal.PtrToStringUTF8(text) ?? "";
        Free(text);
        return copied;
    }

    [DllImport(Library, EntryPoint = "SDL_GetClipboardText")]
    static extern nint ClipboardText();

    [DllImport(Library, EntryPoint = "SDL_GetPreferredLocales")]
    static extern nint PreferredLocales();

    [DllImport(Library, EntryPoint = "SDL_free")]
    static extern void Free(nint memory);

    [DllImport(Library, EntryPoint = "SDL_GetRectDisplayIndex")]
    static extern int NearestDisplay(in Rectangle area);

    [DllImport(Library, EntryPoint = "SDL_GetDisplayUsableBounds")]
    static extern int UsableBounds(int display, out Rectangle bounds);

    [DllImport(Library, EntryPoint = "SDL_GetWindowBordersSize")]
    static extern int BorderSizes(nint window, out int top, out int left, out int bottom, out int right);

    /// <summary>Some letters, in UTF-8, up to a 0.</summary>
    [InlineArray(32)]
    public struct TypedText
    {
        byte first;

        public override readonly string ToString()
        {
            ReadOnlySpan<byte> bytes = this;
            return Encoding.UTF8.GetString(bytes[..Math.Max(0, bytes.IndexOf((byte)0))]);
        }
    }

    [Flags]
    public enum Modifiers : ushort { Control = 0xC0, Alt = 0x300, Command = 0xC00 }

    [StructLayout(LayoutKind.Explicit, Size = 56)]
    public struct Event
    {
        [FieldOffset(0)] public EventType Type;

        [FieldOffset(13)] public byte KeyRepeat;
        [FieldOffset(16)] public Key Key;
        [FieldOffset(20)] public int KeySign;
        [FieldOffset(24)] public Modifiers Modifiers;

        [FieldOffset(12)] public TypedText Text;

        [FieldOffset(12)] public uint MouseDevice;
        [FieldOffset(16)] public byte MouseButton;
        [FieldOffset(20)] public int MouseX;
        [FieldOffset(24)] public int MouseY;

        [FieldOffset(16)] public long Finger;
        [FieldOffset(24)] public float FingerX;
        [FieldOffset(28)] public float FingerY;
        [FieldOffset(40)] public float FingerPressure;
    }
}

/// <summary>The keys that mean something, by their place on the keyboard.</summary>
public enum Key
{
    Enter = 40, Escape = 41, Backspace = 42, F1 = 58, F2 = 59, F5 = 62, F11 = 68,
    Home = 74, Delete = 76, End = 77, Right = 79, Left, Down, Up, PadEnter = 88,
}
