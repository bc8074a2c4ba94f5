/*
 * Draws one sound through the plot callback, in coordinates that start at the tile's own upper
 * left corner. Draw writes the label, then goes through the columns, each standing for an equal
 * share of the samples, and gives each its outline and spectrum. The guide lines come last, since
 * the spectrum would paint over them.
 */
using SkiaSharp;
using Wuvi.Engine.Sound.Synthesis.Measures;

namespace Wuvi.Tools.Sounds;

/// <summary>The picture of one sound: name, outline and spectrogram. A loop is drawn as it is heard, end joined to start.</summary>
sealed class SheetTile(RenderedSound sound, Action<int, int, SKColor> plot)
{
    public const int Width = 300;
    public const int Height = SpectrumTop + SpectrumHeight;

    const int OutlineTop = 16;
    const int OutlineHalfHeight = 17;
    const int SpectrumTop = OutlineTop + 2 * OutlineHalfHeight;
    const int SpectrumHeight = 120;
    const double LowestHz = 60;
    const double HighestHz = 16000;
    const double DarkestDb = -95;
    const double BrightestDb = -15;

    /// <summary>What a sine at full scale leaves in its bin.</summary>
    const double FullPower = Spectrum.FrameLength * Spectrum.FrameLength / 16.0;

    static readonly double[] GuidesHz = [250, 1000, 4000];
    static readonly SKColor OutlineColour = new(130, 200, 255);
    static readonly SKColor GuideColour = new(120, 255, 160);

    public void Draw()
    {
        foreach (var (x, y) in DotLetters.Dots($"{sound.Recipe.Name} {sound.Seconds:0.00}").Where(dot => dot.X < Width))
            plot(x, 3 + y, SKColors.White);

        // A long, because samples times 300 would overflow an int from about 7.2 million samples.
        long length = sound.Samples.Length;
        for (int x = 0; x < Width; x++)
        {
            int from = (int)(length * x / Width);
            // At least one sample per column, since Max throws on an empty range when a clip has
            // fewer samples than columns.
            int to = Math.Max(from + 1, (int)(length * (x + 1) / Width));
            DrawOutline(x, sound.Samples[from..to].Max(Math.Abs));
            // Centres the frame on the column's middle, so near the ends it can reach beyond the
            // samples.
            DrawSpectrum(x, Spectrum.Powers(sound.Samples, (from + to - Spectrum.FrameLength) / 2, sound.Recipe.Loop));
        }
        foreach (double hertz in GuidesHz) DrawGuide(hertz);
    }

    /// <summary>Half of full scale, the most a clip has, fills the height.</summary>
    void DrawOutline(int x, float peak)
    {
        // A peak of 0.25 gives 8 - 1 = 7, a bar of 15 pixels; silence still leaves one pixel.
        int reach = Math.Clamp((int)(peak * 2 * OutlineHalfHeight) - 1, 0, OutlineHalfHeight - 1);
        for (int y = -reach; y <= reach; y++) plot(x, OutlineTop + OutlineHalfHeight + y, OutlineColour);
    }

    void DrawSpectrum(int x, double[] powers)
    {
        for (int y = 0; y < SpectrumHeight; y++)
        {
            // Rows are spaced by pitch, not by hertz: the top is 16000 Hz and row 60 about 980 Hz.
            // The result is a fractional bin, so the next line blends its two neighbours.
            double bin = LowestHz * Math.Pow(HighestHz / LowestHz, 1 - y / (double)SpectrumHeight) / Spectrum.BinHz;
            double power = double.Lerp(powers[(int)bin], powers[(int)bin + 1], bin % 1);
            // The tiny addend keeps the logarithm finite: zero power gives -140 dB, which is
            // clamped to black.
            double db = 10 * Math.Log10(power / FullPower + 1e-14);
            plot(x, SpectrumTop + y, Glow(Math.Clamp((db - DarkestDb) / (BrightestDb - DarkestDb), 0, 1)));
        }
    }

    void DrawGuide(double hertz)
    {
        // The inverse of the row formula in DrawSpectrum, so both must change together; 1000 Hz
        // falls on row 59.
        int y = (int)(SpectrumHeight * (1 - Math.Log(hertz / LowestHz) / Math.Log(HighestHz / LowestHz)));
        for (int x = 0; x < Width; x += 4) plot(x, SpectrumTop + y, GuideColour);
    }

    /// <summary>From black through purple and red to yellow.</summary>
    static SKColor Glow(double heat) => new(Channel(heat * 1.6), Channel(heat * 2 - 0.9), Channel(Math.Min(heat, 1 - heat)));

    /// <summary>
    /// Glow relies on this clamp: its red passes 1 above a heat of 0.625, and its green is negative
    /// below 0.45.
    /// </summary>
    static byte Channel(double share) => (byte)(255 * Math.Clamp(share, 0, 1));
}
