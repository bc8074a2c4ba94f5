using Wuvi.Engine.Sound.Synthesis;

namespace Wuvi.Tests.Content;

public class SoundCheck
{
    [SideBySide]
    [MemberData(nameof(EveryPackage.Packages), MemberType = typeof(EveryPackage))]
    public void Every_sound_can_be_read_has_its_keys_to_itself_and_is_soft_round_and_without_a_click(string package)
    {
        var faults = Playtime.SharedContent.Sounds.Of(package).SelectMany(clip => clip.Mistake is { } mistake
            ? [mistake]
            : SoundFaults.Of(clip.Recipe).Select(fault => $"{package}/{clip.Name}.sound.json: {fault} (see docs/sound.md)")).ToList();
        Assert.True(faults.Count == 0, string.Join('\n', faults.Distinct()));
    }
}
