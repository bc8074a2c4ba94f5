/*
 * Writes a RIFF header and then the samples as 16-bit mono PCM. The fields must keep this order
 * and these widths, as readers find them by position.
 */
using Wuvi.Engine.Sound.Synthesis;

namespace Wuvi.Tools.Sounds;

/// <summary>Writes a sound as a file that any player can open.</summary>
static class WavFile
{
    /// <summary>
    /// What follows the size field besides samples: 4 for WAVE, 8 + 16 for the format and 8 for the
    /// data's head. 100 samples give 36 + 200 = 236.
    /// </summary>
    const int HeaderBytesAfterSize = 36;
    const int FormatBytes = 16;
    const short Uncompressed = 1;
    const short Channels = 1;
    const short BytesPerSample = sizeof(short);
    const short BitsPerSample = 8 * BytesPerSample;

    public static void Save(string folder, RenderedSound sound)
    {
        Directory.CreateDirectory(folder);
        int dataBytes = sound.Samples.Length * BytesPerSample;
        using var file = new BinaryWriter(File.Create(Path.Combine(folder, sound.Recipe.Name + ".wav")));
        // Written as bytes, since BinaryWriter puts a length before a string.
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
