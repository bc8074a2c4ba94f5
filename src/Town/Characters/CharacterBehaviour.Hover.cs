using Wuvi.Characters.Effects;
using Wuvi.Core.Barriers;

namespace Wuvi.Characters;

/// <summary>Notices people who are carried past: a sensor lamp, a little gate.</summary>
public interface ISensesCharacters
{
    void OnCharacterEnter();

    void OnCharacterExit();
}

// What happens to its body, and what it sets off while it is carried about.
public partial class CharacterBehaviour : IRestrictable
{
    const float RestrictedSize = 0.4f;

    bool isRestricted;

    public CharacterWeirdBehaviour weirdBehaviour => Get<CharacterWeirdBehaviour>()!;

    public void ShowEmotions(Emoji emoji) => Get<Emoticons>()!.ShowEmotions(emoji);

    /// <summary>Small for a restricted place, until it is carried out of it.</summary>
    public void SetRestricted(bool restricted)
    {
        if (!isRestricted && !restricted) return;
        isRestricted = restricted;
        float size = restricted ? RestrictedSize : 1;
        weirdBehaviour.ScaleEntireCharacter(size, size, 0);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is ISensesCharacters sensor) sensor.OnCharacterEnter();
        else if (interactor is IRestrictsCharacters && OnHover(interactor)) SetRestricted(true);
        else return base.OnHoverEnter(interactor);
        return true;
    }

    /// <summary>The feet decide about a restricted place: a box would shrink out of it and grow into it again, for ever.</summary>
    public override bool OnHover(IEntity interactor) =>
        interactor is IRestrictsCharacters ? interactor.IsOverlapPoint(Position.AsVector2()) : base.OnHover(interactor);

    public override void OnHoverExit(IEntity interactor)
    {
        (interactor as ISensesCharacters)?.OnCharacterExit();
        if (interactor is IRestrictsCharacters) SetRestricted(false);
        base.OnHoverExit(interactor);
    }

    /// <summary>A sensor takes nobody, and must not keep a seat from being asked first.</summary>
    void LeaveSensor()
    {
        if (hoverInteractor.Value is not { } sensor || sensor is not ISensesCharacters) return;
        OnHoverExit(sensor);
        hoverInteractor = null;
    }
}
