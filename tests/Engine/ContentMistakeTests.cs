/*
 * Feeds templates, scenes and drawings with one mistake each to their readers and checks that the
 * ContentException begins with the file and line and names what is wrong. The JSON cases give only
 * the faulty entry, and the test wraps it in a file that is otherwise in order, with line breaks
 * placed so that the expected line number is known. A new case needs only a row with the entry and
 * a piece of the message, as long as the entry begins on the same line.
 */
namespace Wuvi.Tests.Engine;

public class ContentMistakeTests
{
    [Theory]
    [InlineData(""" "IOSimpel": {} """, "no component \"IOSimpel\"")]
    [InlineData(""" "IOSimple": { "isHeavy": true } """, "IOSimple has no field \"isHeavy\"")]
    [InlineData(""" "IOSimple": { "isStatic": 1 } """, "true or false")]
    [InlineData(""" "IOSimple": { "extraDropKinds": ["SLIDE", "TROLLY"] } """, "ID has no \"TROLLY\"")]
    [InlineData(""" "IOAnimatedDoor": { "Slots": ["shelf"] } """, "no node \"shelf\"")]
    [InlineData(""" "bocks": [0, 0, 1, 1] """, "unknown entry \"bocks\"")]
    [InlineData(""" "box": [0, 0, 1] """, "4 numbers")]
    [InlineData(""" "like": "thing" """, "circle")]
    [InlineData(""" "nodes": { "slot": { "IEGroundSurface": {} } } """, "needs a \"box\"")]
    [InlineData(""" "nodes": { "body": { "sprite": "food/apple#worm" } } """, "no sprite \"food/apple#worm\"")]
    [InlineData(""" "clips": { "anim0": { "lid.turn": 5 } } """, "no node \"lid\"")]
    [InlineData(""" "clips": { "anim0": { "body.twirl": 5 } } """, "unknown entry \"body.twirl\"")]
    [InlineData(""" "clips": { "anim0": { "body.turn": [[0, 1], [1, 2, "EaseUp"]] } } """, "no ease \"EaseUp\"")]
    [InlineData(""" "clips": { "anim0": { "events": [[0, "Explode"]] } } """, "operation \"Explode\"")]
    [InlineData(""" "IOSimple": { oops } """, "no JSON")]
    public void A_mistake_in_a_template_is_told_with_file_and_line(string entry, string told)
    {
        var content = Fixtures.Content(("test/thing.json", $"// a thing\n{{ \"drawing\": \"food/apple\",\n{entry} }}"));
        // Only this call may throw. The library itself is made outside the check, so a mistake
        // must come to light when the template is asked for.
        string message = Assert.Throws<ContentException>(() => content.FindTemplate("test/thing")).Message;
        Assert.StartsWith("test/thing.json:3: ", message);
        Assert.Contains(told, message);
    }

    [Theory]
    [InlineData(""" "things": [{ "is": "food/durian", "at": [1, 1] }] """, "no template \"food/durian\"")]
    [InlineData(""" "things": [{ "is": "food/apple", "in": "fridge/shelf" }] """, "neither a fixed holder")]
    [InlineData(""" "things": [{ "is": "food/apple" }] """, "either \"at\" or \"in\"")]
    [InlineData(""" "things": [{ "is": "apartment/table", "at": [1, 1] }] """, "cannot be carried")]
    [InlineData(""" "fixed": [{ "is": "kit/cup", "at": [1, 1] }, { "is": "kit/cup", "at": [2, 2] }] """, "\"cup\" is taken")]
    [InlineData(""" "fixed": [{ "is": "kit/switch", "at": [1, 1], "IOMainSwitch": { "animators": ["/lamp"] } }] """, "placed as \"lamp\"")]
    [InlineData(""" "world": "Atlantis" """, "no world \"Atlantis\"")]
    public void A_mistake_in_a_scene_is_told_with_file_and_line(string entry, string told)
    {
        string message = Assert.Throws<ContentException>(() => SceneLayout.Read(Fixtures.RoomWith("\n" + entry), Fixtures.Room)).Message;
        Assert.StartsWith("test/room.scene.json:2: ", message);
        Assert.Contains(told, message);
    }

    /// <summary>
    /// A null stands for a drawing that is accepted, with references to its own parts. Two rows
    /// carry data labelled as PNG, one refused and one accepted, so the label alone does not
    /// decide.
    /// </summary>
    [Theory]
    [InlineData("<image href='http://example.org/a.png'/>", "href leads out")]
    [InlineData("<use href='file:///home/a.svg#b'/>", "href leads out")]
    [InlineData("<image href='data:image/svg+xml;base64,PHN2Zy8+'/>", "href leads out")]
    [InlineData("<image href='data:image/png;base64,H4sIAAAA'/>", "href leads out")]
    [InlineData("<rect clip-path='url(http://example.org/a.svg#b)'/>", "clip-path leads out")]
    [InlineData("<style>@import url('file:///home/a.css');</style>", "no <style>")]
    [InlineData("<image href='data:image/png;base64,iVBORw0KGgo='/><rect fill='url(#a)'/><use href='#b'/>", null)]
    public void A_drawing_that_asks_for_something_outside_it_is_refused_with_file_and_line(string element, string? told)
    {
        var mistake = Record.Exception(() => new SvgDrawing("test/a", () => $"<svg viewBox='0 0 50 50'>\n<g id='a'>{element}</g></svg>"));
        Assert.Equal(told != null, mistake is ContentException);
        // The expected words are part of a pattern, so signs with a meaning in regular expressions
        // would need escaping in a new row.
        if (told != null) Assert.Matches($"^test/a.svg:2: .*{told}", mistake!.Message);
    }
}
