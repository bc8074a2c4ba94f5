/*
 * Opens one scene for each row, taps a creature in its background and listens for that creature's
 * own sound half a second later.
 */
namespace Wuvi.Tests.Play.Worlds;

/// <summary>The large pictures behind the scenes are as alive as what stands before them.</summary>
public class PictureTests
{
    /// <summary>
    /// A row gives the scene, what is tapped and the sound. A path with a slash names the part that
    /// takes the tap, for instance the glass of a window. A new background creature needs just
    /// another row here, and as each row opens its own town, none can hear a sound left over from
    /// another.
    /// </summary>
    [Theory]
    [InlineData("castle/yard", "wall-dragon", "wall-dragon-wakes"), InlineData("castle/yard", "snail-joust/lists", "snail-gallops")]
    [InlineData("castle/yard", "helmet-peeps/look", "visor-squeaks"), InlineData("castle/hall", "mouse-fanfare/trumpets", "mice-trumpet")]
    [InlineData("castle/hall", "hearth-peeks", "dragon-hiccup"), InlineData("castle/hall", "window-snail-blinks/glass", "window-chimes")]
    [InlineData("castle/kitchen", "cheese-family/room", "mouse-squeak"), InlineData("castle/kitchen", "cheese-bather/room", "mouse-squeak")]
    [InlineData("stone-age/river", "puffing-volcano", "volcano-hiccup"), InlineData("stone-age/river", "neck-slide", "neck-slide-whee")]
    [InlineData("stone-age/river", "far-glider", "glider-calls"), InlineData("stone-age/cave", "far-volcano", "volcano-hiccup")]
    [InlineData("stone-age/cave", "painted-hand", "hand-waves"), InlineData("stone-age/cave", "painting-mouse", "mouse-paints")]
    [InlineData("stone-age/cave", "painted-deer", "deer-gallop"), InlineData("underwater/reef", "far-manta", "manta-hums")]
    [InlineData("mermaids/lagoon", "far-sail", "sail-bell"), InlineData("stone-age/river", "mossy-nest", "chicks-wake")]
    public void Whoever_lives_in_the_picture_behind_answers_a_tap(string scene, string who, string sound)
    {
        using var town = Town.Open(scene).Wait(2.5f);
        town.Tap(who).Wait(0.5f).Heard(sound);
    }
}
