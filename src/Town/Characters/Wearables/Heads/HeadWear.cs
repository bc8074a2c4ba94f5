using Wuvi.Characters.Skin;

namespace Wuvi.Characters.Wearables.Heads;

/// <summary>Something that comes with a hat and is only there while it is worn: a veil behind the shoulders.</summary>
[Settings]
public sealed class CharacterExtraDecor
{
    /// <summary>What comes with the hat.</summary>
    public Template extraToSpawn = null!;

    /// <summary>Where it goes, from the hat's pivot.</summary>
    [Span] public Vector2 localPosition;
}

/// <summary>A hat.</summary>
public class HeadWear : Wearable
{
    /// <summary>Heights in a hair sprite's own space: the brow, which stays put, and the most that a hat has room for.</summary>
    const float Brow = 3.36f, Crown = 4.04f;

    /// <summary>How far above a head a hat may be let go and is still meant for it.</summary>
    const float AboveHead = 0.6f;

    /// <summary>Tall hair is pressed down under it; not so under a bow or a band.</summary>
    public bool coversHair = true;

    /// <summary>What comes with it: drawn behind its wearer, it turns with the head.</summary>
    public List<CharacterExtraDecor> CharacterExtraDecors = [];

    protected override int Kind => ID.HEAD_WEAR;

    /// <summary>Let go on the hat that somebody wears, it is for that head, and not for a shelf behind it.</summary>
    protected internal override IEnumerable<IEntity> MeantFor => IsCarried
        ? iSystem.Things.OfType<HeadWear>().Where(hat => hat.IsWorn && hat.MainCollider.Bounds.Contains(MainCollider.Bounds.Centre))
            .OrderBy(hat => hat.Position.Z).Select(hat => hat.Wearer).OfType<IEntity>().Take(1).Concat(HeadsBelow())
        : [];

    /// <summary>Let go a little above somebody's head, with no shelf there, it is meant for that head.</summary>
    IEnumerable<IEntity> HeadsBelow() => EntitiesAt(MainCollider.Bounds.Centre).Any(entity => entity.IsHolder && IsSuitedBy(entity)) ? []
        : iSystem.Things.OfType<CharacterBehaviour>().Where(person => !person.inPalette && CanMeet(person)
            && Math.Abs(person.MainCollider.Bounds.Centre.X - MainCollider.Bounds.Centre.X) < person.Width / 3
            && Bottom > person.MainCollider.Bounds.Centre.Y && Bottom < person.Top + AboveHead)
            .OrderBy(person => person.Position.Z).Take(1);

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.HAT_HANDLER);
    }

    /// <summary>The hair is fitted in every tick, for it may be restyled under the hat.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (Wearer is { } person) FitHair(person.Rig);
    }

    public override void OnPutOn(CharacterBehaviour person, bool atOnce)
    {
        base.OnPutOn(person, atOnce);
        person.HandleHeadwearExtras(CharacterExtraDecors);
        FitHair(person.Rig);
    }

    protected override void OnTakenOff(CharacterBehaviour person)
    {
        base.OnTakenOff(person);
        person.RemoveHeadwearExtras();
        foreach (string bone in HairHandler.Bones) person.Rig[bone].Skin.Node.Flourish = Pose.Rest;
    }

    protected virtual void FitHair(Figure rig)
    {
        if (!coversHair) return;
        foreach (string bone in HairHandler.Bones)
        {
            var hair = rig[bone].Skin;
            float top = Math.Max(hair.sprite?.Bounds.Top ?? 0, Crown);
            Stretch(hair, new(1, (Crown - Brow) / (top - Brow)), about: Brow);
        }
    }

    protected static void Stretch(SpriteRenderer hair, Vector2 by, float about) =>
        (hair.Node.Flourish.Stretch, hair.Node.Flourish.Move) = (by, new(0, about * (1 - by.Y)));
}
