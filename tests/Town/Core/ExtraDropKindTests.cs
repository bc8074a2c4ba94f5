/*
 * Checks that "extraDropKinds" lets the egg into a pen holder, whether the key stands in the egg's
 * template or in its scene entry, by dropping it onto the mug and looking at its parent.
 */
using Wuvi.Kit.Holders;

namespace Wuvi.Tests.Play.Core;

public class ExtraDropKindTests
{
    const string Extra = """ "extraDropKinds": ["PEN_HOLDER"] """;

    /// <summary>That tool empties its filter when it begins.</summary>
    [Theory]
    [InlineData("IOSimple", "", "", false)]
    [InlineData("IOSimple", Extra, "", true)]
    [InlineData("IOSimple", "", Extra, true)]
    [InlineData("IOHoverDrag", Extra + """, "canInteractWithRegularElements": false """, "", true)]
    public void A_template_or_a_scenes_entry_lets_a_thing_into_a_holder_that_its_class_does_not_name(
        string kind, string template, string entry, bool isTaken)
    {
        using var town = Fixtures.OpenRoom(
            $$"""
            "things": [{ "is": "test/mug", "at": [900, 1100] }, { "is": "test/egg", "at": [400, 1100], "{{kind}}": { {{entry}} } }]
            """,
            ("test/egg.json", $$"""{ "drawing": "food/egg", "{{kind}}": { {{template}} } }"""),
            ("test/mug.json", """{ "drawing": "kit/bowl", "IOPenHolder": { "handleAnySize": true } }"""));
        // Each round ends with a restart, so the answer must also hold in a reloaded room. The egg
        // goes to a free spot first, or the next round would begin with it still inside.
        for (int visit = 0; visit < 3; visit++)
        {
            town.Drag("egg").Onto("mug");
            Assert.Equal(isTaken, town.Find<IObject>("egg").Parent is IOPenHolder);
            town.Drag("egg").ToAFreeSpot().Restart();
        }
    }
}
