using Wuvi.Characters;
using Wuvi.Kit.Holders;

namespace Wuvi.Worlds.Haunted;

/// <summary>
/// A pond for people. Whoever bathes in it has its colour until they come out, also when the magic water beside it changes that.
/// </summary>
public sealed class IEMagicalPond : IEGroundSurface
{
    const float BeforeRim = 0.25f;

    /// <summary>The bathers' colour while the water is black.</summary>
    public Tint magicalColor = Tint.White;

    /// <summary>The clip that people play in the pond.</summary>
    public string characterAnimationName = "";

    /// <summary>The water, whose colour they take.</summary>
    [Own] public SpriteRenderer spriteRenderer = null!;

    /// <summary>The magic water whose taps colour them anew; may be left out.</summary>
    [Own] public IOTapToChangeColor? ioTapToChangeColor;

    readonly Links<CharacterBehaviour> bathers = new();

    /// <summary>What colour each of them has, by their names. A bottle tints the water, but not those who bathe already.</summary>
    readonly Dictionary<string, Tint> colours = [];

    /// <summary>Whoever of the bathers has got in last.</summary>
    public CharacterBehaviour? character => bathers.LastOrDefault();

    public override Aim Aim => Aim.Into;

    /// <summary>The colour that the water has, or will have in a moment.</summary>
    Tint Water => ioTapToChangeColor is { } spring && spring.spriteRenderers.Contains(spriteRenderer)
        ? spring.waterColor : spriteRenderer.tint;

    public override void Init()
    {
        id = ID.MAGICAL_POND;
        ioTapToChangeColor?.colorChanger += ChangeCharacterColor;
    }

    public override bool Suits(IObject thing) => thing is CharacterBehaviour;

    /// <summary>It says no to animals. Things come down before it.</summary>
    public override bool SeemsToTake(IObject thing) => thing.WantsToJoinIn(this);

    /// <summary>What colours the water falls into it.</summary>
    public override bool Obstructs(IObject thing) => !thing.ReachesBelow(Bottom) && ioTapToChangeColor?.Suits(thing) != true;

    protected override void SendAway(IObject thing) => OwnFloor.LetFall(thing, Bottom - BeforeRim);

    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        Welcome((CharacterBehaviour)thing, atOnce: false);
    }

    public void ChangeCharacterColor()
    {
        foreach (var bather in bathers)
        {
            Dye(bather, ioTapToChangeColor!.currentColor, atOnce: false);
            bather.SetCharacterAnimation(characterAnimationName, -1);
        }
    }

    /// <summary>Dry again, and in their own colour.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        if (child is not CharacterBehaviour bather || !bathers.Remove(bather)) return;
        colours.Remove(bather.PreferredGuid);
        bather.SetTriggerForRandomIdleAnim();
        bather.ChangeSkinColorToOriginal();
    }

    public override void PutBack(IObject thing)
    {
        base.PutBack(thing);
        if (thing is CharacterBehaviour bather) Welcome(bather, atOnce: true);
    }

    /// <summary>
    /// The colour is saved here and not with them: the drawer may fetch them into another room, and there they have their own.
    /// </summary>
    [Saved("colours", OnlyIfSet = true)]
    string Colours
    {
        get => string.Join(' ', colours.Select(bather => $"{bather.Key}={bather.Value.ToHex()}"));
        set
        {
            foreach (string bather in value.Split(' '))
                if (bather.Split('=') is [var who, var colour] && Tint.Parse(colour) is { } tint) colours[who] = tint;
        }
    }

    /// <summary>Whoever was in it yesterday has their colour at once.</summary>
    void Welcome(CharacterBehaviour bather, bool atOnce)
    {
        var water = Water == new Tint(0, 0, 0, 1) ? magicalColor : Water;
        Dye(bather, atOnce ? colours.GetValueOrDefault(bather.PreferredGuid, water) : water, atOnce);
        if (!bathers.Contains(bather)) bathers.Add(bather);
        bather.SetCharacterAnimation(characterAnimationName, -1);
    }

    void Dye(CharacterBehaviour bather, Tint colour, bool atOnce)
    {
        colours[bather.PreferredGuid] = colour;
        bather.skinData.bodyColorHandler.ApplyBriefly(colour, atOnce);
    }
}
