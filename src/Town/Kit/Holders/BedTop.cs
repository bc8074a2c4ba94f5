namespace Wuvi.Kit.Holders;

/// <summary>
/// The top of a bed. While somebody sleeps there, what is laid down lies side by side on the blanket and leaves the face free.
/// </summary>
public sealed class BedTop : IEGroundSurface, IUpdates
{
    /// <summary>The bed; left out, the one that this is a part of.</summary>
    [Own] public IEBed? bed;

    /// <summary>The blanket as it covers a sleeper.</summary>
    [Own] public Node tucked = null!;

    /// <summary>
    /// Whether somebody lay there in the last tick; unknown until the room is there, for whoever sleeps then has slept before.
    /// </summary>
    bool? wasTaken;

    IEBed Bed => bed ??= Node.GetAbove<IEBed>()!;

    /// <summary>A cradle is no place to stand in.</summary>
    public override bool Suits(IObject thing) => !(thing.IsCharacter && Bed.isBabyOnly) && base.Suits(thing);

    /// <summary>What lay there before a visit lies there again, also a book that was opened beside the sleeper's face.</summary>
    public override float NearestX(IObject thing, float wished) => iSystem.IsRestoring || !Bed.IsCharacterPresent()
        ? base.NearestX(thing, wished)
        : thing.IsCharacter ? OnBlanket(thing, wished)
        : BesideOthers(thing, wished);

    /// <summary>What lay on the pillow, or is still on its way there, makes room for whoever lies down.</summary>
    public void Update()
    {
        if (iSystem.IsRestoring) return;
        bool isTaken = Bed.IsCharacterPresent();
        if (isTaken && wasTaken == false)
            foreach (var thing in Node.HeldObjects().Where(thing => thing.IsMoving || LiesOnPillow(thing)))
                thing.MoveTo(SeatOf(thing), isLocal: true);
        wasTaken = isTaken;
    }

    bool LiesOnPillow(IObject thing) => Math.Abs(OnBlanket(thing, thing.Position.X) - thing.Position.X) > Collider.Slack;

    float OnBlanket(IObject thing, float x)
    {
        var (box, blanket) = (thing.FinalBox, tucked.Get<SpriteRenderer>()!.Bounds);
        var (left, right) = Bed.rightOriented ? (Left, blanket.Right) : (blanket.Left, Right);
        return Holding.Between(x, left - box.Left, right - box.Right);
    }

    /// <summary>Where it hides the least of what lies there.</summary>
    float BesideOthers(IObject thing, float x)
    {
        var box = thing.FinalBox;
        List<Bounds> others = [.. Node.HeldObjects().Where(other => other != thing).Select(other => other.MainCollider.Bounds)];
        return others.SelectMany(other => (float[])[other.Left - box.Right, other.Right - box.Left]).Prepend(x)
            .Select(place => OnBlanket(thing, place))
            .MinBy(place => (MathF.Round(others.Sum(other => Hidden(other, place)), 1), Math.Abs(place - x)));

        float Hidden(Bounds other, float place) =>
            Math.Max(0, Math.Min(place + box.Right, other.Right) - Math.Max(place + box.Left, other.Left));
    }
}
