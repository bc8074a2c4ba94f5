/*
 * Checks the shared sounds package by package, then the loops of the "sounds" package and the
 * background music of the scenes that belong to a world. Faults are gathered before asserting, so
 * one run lists them together.
 */
using Wuvi.Engine.Sound.Synthesis.Measures;
using Wuvi.Kit.Media;
using Wuvi.Shell.Travel;

namespace Wuvi.Tests.Content;

public class SoundCheck
{
    [SideBySide]
    [MemberData(nameof(EveryPackage.Packages), MemberType = typeof(EveryPackage))]
    public void Every_sound_can_be_read_has_its_keys_to_itself_and_is_soft_round_and_without_a_click(string package)
    {
        // A clip that could not be read yields only its mistake; its recipe is examined only when
        // there is none.
        var faults = Playtime.SharedContent.Sounds.Of(package).SelectMany(clip => clip.Mistake is { } mistake
            ? [mistake]
            : SoundFaults.Of(clip.Recipe).Select(fault => $"{package}/{clip.Name}.sound.json: {fault} (see docs/sound.md)")).ToList();
        Assert.True(faults.Count == 0, string.Join('\n', faults.Distinct()));
    }

    [Fact, Trait("Package", "any")]
    public void No_loop_begins_with_a_tick()
    {
        // This is 32767 / 200, or 163 in whole numbers. Only the first 16-bit sample is compared,
        // since a jump from silence there is the tick.
        const int nearlySilent = short.MaxValue / 200;
        var hums = Playtime.SharedContent.Sounds.Of("sounds").Where(clip => clip.Recipe is { Loop: true, Level.Name: "loop" }).ToList();
        Assert.NotEmpty(hums);
        Assert.All(hums, clip => Assert.InRange(BitConverter.ToInt16(clip.Samples), -nearlySilent, nearlySilent));
    }

    [Fact, Trait("Package", "any")]
    public void Every_room_of_the_town_has_a_tune_and_all_are_equally_soft()
    {
        var content = Playtime.SharedContent;
        var tunes =
            from scene in content.Files.All(AssetKind.Scene)
            let json = scene.ReadJson()
            where GameSceneDataScriptable.WorldOf(json) != IslandNames.None
            let sound = SceneLayout.Read(content, scene.Guid).Root.Get<BackgroundSound_>()
            select (scene.Guid, sound?.backgroundSoundClip?.Recipe.Level.Name, sound?.volume);
        // A scene without a background sound gives nulls and so fails too.
        Assert.All(tunes, tune => Assert.Equal((tune.Guid, "music", 1f), tune));
    }
}
