namespace Wuvi.Palette;

// Making somebody in the middle of play must hold up no picture.
public sealed partial class CharacterDatabase
{
    const float LongestPainting = 1;

    /// <summary>Reads and paints, on other threads, all that somebody is made of, wears and holds.</summary>
    public Steps Prepare(string guid)
    {
        var (stage, content) = (iSystem.Stage, iSystem.Stage.Content);
        // Every kind of thing saves itself in its own way, so any text may name a template or a sprite.
        string[] names = [.. characterStatesData[guid].Texts().Prepend(guid).Distinct()];
        var reading = stage.InBackground(() =>
        {
            var needs = new Needs(content, [], names);
            return (needs.Sounds, Sprites: needs.Sprites.Concat(FacePaint(needs.Sprites)).ToList());
        });
        if (!reading.IsCompleted) yield return Wait.Until(() => reading.IsCompleted);
        foreach (var sound in reading.Result.Sounds) stage.Speaker?.Prepare(sound);
        if (stage.Screen is not { } screen) yield break;
        screen.Prepare(reading.Result.Sprites);
        yield return Wait.Until(() => screen.IsReady, LongestPainting);
    }

    /// <summary>What is painted on a face is cut to that, which takes longer than a picture may.</summary>
    static IEnumerable<Sprite> FacePaint(IReadOnlyCollection<Sprite> sprites) =>
        from paint in sprites
        where paint.Name.EndsWith("#tattoo")
        from head in sprites
        where head.Name.EndsWith("#head")
        select paint.Within(head);
}
