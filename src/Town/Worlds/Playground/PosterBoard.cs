/*
 * Takes a poster, photo or origami, opens it if it can unroll, shifts it inside the frame and
 * parents it under the Posters node. Receive handles a new arrival and PutBack a restored item;
 * both get the place from UnrolledPlaceOf and respread the held things afterwards. Init has to run
 * before either, since it creates that node.
 */
using Wuvi.Kit.Photos;

namespace Wuvi.Worlds.Playground;

/// <summary>Posters and folded paper stay on it where they are put, pulled inside its frame.</summary>
public sealed class PosterBoard : IEntity
{
    const float InFront = 1;

    /// <summary>Heard when something is pinned on.</summary>
    [SoundKey] public string? posterSound;

    [Own] Node postersTransform = null!;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        id = ID.POSTERBOARD;
        onReleaseFilter.AddInteractors(ID.POSTER);
        postersTransform = new("Posters", Node);
    }

    public override bool Suits(IObject thing) => thing is Poster or IOFramePhoto or IOOragami;

    public override bool Accepts(IObject thing) => true;

    public override float NearestX(IObject thing, float wished) => thing.XWithin(Left, Right, wished: wished);

    protected override void Receive(IObject thing)
    {
        var place = UnrolledPlaceOf(thing);
        float depth = postersTransform.Position.Z - InFront;
        var line = Line.ByAge(thing, place.Y + thing.FinalBox.Bottom, depth, postersTransform);
        place.X = thing.Along(this, line, place.X);
        thing.SetParent(this, postersTransform);
        thing.MoveTo(place.SetZ(depth));
        postersTransform.SpreadHeldObjects(-InFront);
        iSystem.Audio.PlayOneShot(posterSound);
    }

    /// <summary>
    /// A Poster needs no call here, because its own OnPointerDown rolls it up.
    /// </summary>
    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        (leaver as IOFramePhoto)?.RollUp();
    }

    public override JsonNode ToJSON(JsonNode? node = null) => node.WithChildren(this, postersTransform);

    public override void FromJSON(JsonNode? node)
    {
        foreach (var item in node.Items("children")) this.RestoreItem(item, postersTransform, PutBack);
    }

    public override void PutBack(IObject thing)
    {
        // Set at once, without the move, the lining up and the sound of Receive.
        thing.Node.Position = UnrolledPlaceOf(thing);
        thing.SetParent(this, postersTransform);
        postersTransform.SpreadHeldObjects(-InFront);
    }

    /// <summary>Opens it, and answers where it hangs inside the frame.</summary>
    Vector3 UnrolledPlaceOf(IObject thing)
    {
        (thing as Poster)?.Unroll(true);
        (thing as IOFramePhoto)?.ChangePosterState(open: true);
        // Measured only after opening, since Unroll swaps the touch shape and the roll's box would
        // give another overhang.
        return thing.Position - new Vector3(Overhang(thing.TouchCollider.Bounds), 0);
    }

    /// <summary>How far a box sticks out of the frame: to the left and below that is negative.</summary>
    Vector2 Overhang(Bounds box)
    {
        // With Left at 2, a box starting at 1.5 gives -0.5; the caller subtracts that, so the
        // thing moves 0.5 to the right. A box that sticks out on both sides is lined up with the
        // left edge.
        float x = box.Left < Left ? box.Left - Left : box.Right > Right ? box.Right - Right : 0;
        float y = box.Top > Top ? box.Top - Top : box.Bottom < Bottom ? box.Bottom - Bottom : 0;
        return new(x, y);
    }
}
