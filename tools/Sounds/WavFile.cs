using Wuvi.Engine.Sound.Synthesis;

namespace Wuvi.Tools.Sounds;

/// <summary>Writes a sound as a file that any player can open.</summary>
internal static class WavFile
{
    private const int HeaderBytesAfterSize = 36;
    private const int FormatBytes = 16;
    private const short Uncompressed = 1;
    private const short Channels = 1;
    private const short BytesPerSample = sizeof(short);
    private const short BitsPerSample = 8 * BytesPerSample;

    public static void Save(string folder, RenderedSound sound)
    {
        Directory.CreateDirectory(folder);
        int dataBytes = sound.Samples.Length * BytesPerSample;
        using var file = new BinaryWriter(File.Create(Path.Combine(folder, sound.Recipe.Name + ".wav")));
        file.Write("RIFF"u8);
        file.Write(HeaderBytesAfterSize + dataBytes);
        file.Write("WAVEfmt "u8);
        file.Write(FormatBytes);
        file.Write(Uncompressed);
        file.Write(Channels);
        file.Write(Synth.Rate);
        file.Write(Synth.Rate * BytesPerSample);
        file.Write(BytesPerSample);
        file.Write(BitsPerSample);
        file.Write("data"u8);
        file.Write(dataBytes);
        file.Write(Synth.ToPcm(sound.Samples));
    }
}
