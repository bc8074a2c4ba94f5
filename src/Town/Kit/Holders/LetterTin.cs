namespace Wuvi.Kit.Holders;

/// <summary>A tin for letter magnets. They stand in it like cards, in the order of the alphabet, so that a strip of each is seen.</summary>
public sealed class LetterTin : IOBasket
{
    IEnumerable<IOStickyObject> Letters => Child.OfType<IOStickyObject>().OrderBy(letter => letter.alphabet, StringComparer.Ordinal);

    /// <summary>Each letter has its place.</summary>
    public override Line? LineFor(IObject thing) => thing is IOStickyObject ? null : base.LineFor(thing);

    protected override void Receive(IObject interactee)
    {
        base.Receive(interactee);
        if (Letters.ToList() is not { Count: > 0 } letters) return;
        float first = NearestX(letters[0], Left), last = NearestX(letters[0], Right);
        if (letters.Count > 1)
            foreach (var (place, letter) in letters.Index())
                letter.MoveTo(SeatOf(letter, float.Lerp(first, last, place / (letters.Count - 1f))), isLocal: true);
        Holding.Spread([.. Letters], 0);
    }

    public override void PutBack(IObject thing)
    {
        base.PutBack(thing);
        Holding.Spread([.. Letters], 0);
    }
}
