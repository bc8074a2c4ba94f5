using Wuvi.Engine.Sound.Synthesis;

namespace Wuvi.Tests.Content;

public class SoundCheck
{
    [Fact]
    public void No_recipe_is_broken_or_has_the_key_of_another() =>
        Assert.Empty(Playtime.SharedContent.Sounds.All.Select(clip => clip.Mistake).OfType<string>().Distinct());

    [Fact]
    public void Every_sound_is_soft_round_and_without_a_click()
    {
        var faults = Playtime.SharedContent.Sounds.All.AsParallel()
            .SelectMany(clip => SoundFaults.Of(clip.Recipe).Select(fault => $"{clip.Name}.sound.json: {fault} (see docs/sound.md)"))
            .ToList();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}
