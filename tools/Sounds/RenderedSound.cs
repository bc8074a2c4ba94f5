using Wuvi.Engine.Sound.Synthesis;
using Wuvi.Engine.Sound.Synthesis.Recipes;

namespace Wuvi.Tools.Sounds;

/// <summary>A recipe, its samples, and how long they took to make.</summary>
sealed record RenderedSound(Recipe Recipe, float[] Samples, TimeSpan RenderTime)
{
    public double Seconds => Samples.Length / (double)Synth.Rate;
}
