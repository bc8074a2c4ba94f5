namespace Wuvi.Core.Barriers;

/// <summary>Marks a place that is small or far away, in which people shrink.</summary>
public interface IRestrictsCharacters;

/// <summary>Somebody who can shrink for a place that is small or far away.</summary>
public interface IRestrictable
{
    void SetRestricted(bool restricted);
}

/// <summary>Marks the kinds that a restricted wall lets through as they are: luggage and its trolleys.</summary>
public interface IPassesRestrictions;

/// <summary>A wall before a place that is far away or small: people shrink as they pass, luggage passes, all else is sent back.</summary>
public sealed class IERestrictedWall : IEWall, IRestrictsCharacters
{
    const float Scatter = 5, Behind = 5;

    /// <summary>Refused things go here, or up to 500 to the left. That stretch must be clear of this wall and of other barriers.</summary>
    [Own] public Node moveToPos = null!;

    public override float LowestFootOf(IObject thing) => IsSentBack(thing) ? float.NegativeInfinity : base.LowestFootOf(thing);

    protected override void Receive(IObject thing)
    {
        if (IsSentBack(thing))
        {
            thing.SlideAndRelease(moveToPos.Position + new Vector3(-Stage.RandomBetween(0, Scatter), 0, Behind));
            return;
        }
        if (thing.IsCharacter) (thing as IRestrictable)?.SetRestricted(true);
        base.Receive(thing);
    }

    static bool IsSentBack(IObject thing) => thing is not (IPassesRestrictions or { IsCharacter: true });
}
