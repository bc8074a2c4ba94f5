namespace Wuvi.Core.Barriers;

/// <summary>Marks the kinds that a restricted wall lets through as they are: luggage and its trolleys.</summary>
public interface IPassesRestrictions;

/// <summary>A wall before a place that is far away or small: people shrink as they pass, luggage passes, all else is sent back.</summary>
public sealed class IERestrictedWall : IEWall
{
    const float PassingSize = 0.4f, Scatter = 5, Behind = 5;

    /// <summary>Refused things go here, or up to 500 to the left. That stretch must be clear of this wall and of other barriers.</summary>
    [Own] public Node moveToPos = null!;

    public override bool OnHandleInteractee(IObject interactee)
    {
        if (interactee is IPassesRestrictions) return base.OnHandleInteractee(interactee);
        if (!interactee.IsCharacter)
        {
            interactee.SlideAndRelease(moveToPos.Position + new Vector3(-Stage.RandomBetween(0, Scatter), 0, Behind));
            return true;
        }
        if (interactee.ReachesBelow(Bottom)) return false;
        Resize(interactee, PassingSize);
        Run(GrowBackWhenLifted(interactee));
        return base.OnHandleInteractee(interactee);
    }

    static void Resize(IObject person, float size) => person.LocalScaleLerped = new(MathF.CopySign(size, person.LocalScale.X), size);

    Steps GrowBackWhenLifted(Link<IObject> guest)
    {
        while (guest.Value is { IsSelected: false }) yield return Wait.Frame;
        if (guest.Value is { } lifted) Resize(lifted, 1);
    }
}
