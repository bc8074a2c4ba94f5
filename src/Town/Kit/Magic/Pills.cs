using Wuvi.Characters;
using Wuvi.Characters.Effects;
using Wuvi.Characters.Parts;
using Wuvi.Characters.Wearables;
using Wuvi.Kit.Food;
using Wuvi.Kit.Toys;

namespace Wuvi.Kit.Magic;

/// <summary>A pill: whoever swallows it vanishes for ten seconds. It does nothing to one who wears the vanishing hat.</summary>
public class IOInvisibleTablet : IOMouthful, ITablet
{
    public override void Init()
    {
        base.Init();
        id = ID.TABLET;
    }

    public virtual bool TabletEffect(CharacterBehaviour character, bool isNormalBehaviour)
    {
        PlaySound("magical");
        if ((character.wearablesData as WearablesData)?.headWearHandler.current is not { id: ID.HEAD_WEAR_SPECIAL })
            character.InvisibleToVisible();
        return isNormalBehaviour;
    }
}

/// <summary>A pill: whoever swallows it grows a pair of wings for a while. A second one brings other wings; each pill works once.</summary>
public class IODinoMagicPill : IOMouthful, ITablet
{
    /// <summary>How many seconds the wings stay.</summary>
    public float wingDisappearTime = 60;

    /// <summary>All the wings that there are.</summary>
    public List<Template> wings = [];

    /// <summary>The "wingID" of the wings that it brings.</summary>
    public int jarID;

    /// <summary>Heard when the wings unfold.</summary>
    [SoundKey] public string? machineSound;

    TimedTask? effect;

    public override void Init()
    {
        base.Init();
        id = ID.TABLET;
    }

    public virtual bool TabletEffect(CharacterBehaviour character, bool isNormalBehaviour)
    {
        // Not a winged toy in her hand.
        foreach (var grown in character.Rig["wing"].Node.GetAllBelow<IODinoWings>()) grown.Node.Destroy();
        effect ??= Grow(character);
        character.ShowEmotions(Emoji.Happy);
        return true;
    }

    bool IsItsOwn(Template pair) => pair.Root.GetBelow<IODinoWings>()?.wingID == jarID;

    /// <summary>They never meet the room's system, so no finger takes them off and no file keeps them.</summary>
    TimedTask? Grow(CharacterBehaviour character)
    {
        iSystem.Audio.PlayOneShot(machineSound);
        if (wings.FindLast(IsItsOwn)?.Instantiate(character.Rig["wing"].Node) is not { } pair) return null;
        // Behind the whole body, of which no layer is further back.
        pair.LocalPosition = new(0, 0, 3 * Units.LayerDepth);
        var grown = pair.GetBelow<IODinoWings>()!;
        grown.SetSprite();
        // A part of the body is none of the room's things.
        grown.SetGUID("");
        return character.KeepFor(wingDisappearTime, pair);
    }
}

/// <summary>A pill that tickles: something funny comes out of the mouth of whoever swallows it, and nothing else happens.</summary>
public class IOWierdEatableEffect : IOMouthful, ITablet
{
    const float Seconds = 4;

    /// <summary>A template with particles.</summary>
    public Template eatingEffect = null!;

    public override void Init()
    {
        base.Init();
        id = ID.TABLET;
    }

    public virtual bool TabletEffect(CharacterBehaviour character, bool isNormalBehaviour)
    {
        PlaySound("magical");
        var effect = eatingEffect.Instantiate(character.Rig["mouth"].Node);
        effect.LocalPosition = -Vector3.UnitZ;
        character.KeepFor(Seconds, effect);
        return true;
    }
}

static class Spells
{
    /// <summary>
    /// A part of the body that is there for a while, but not in bed, where it would hang out. Who leaves the picture meanwhile comes back
    /// without it.
    /// </summary>
    public static TimedTask KeepFor(this CharacterBehaviour character, float seconds, Link<Node> part)
    {
        return character.Run(Pass());

        Steps Pass()
        {
            try
            {
                double end = Stage.Current.Time + seconds;
                while (Stage.Current.Time < end)
                {
                    yield return Wait.Frame;
                    part.Value?.Visible = character.currentBed == null;
                }
            }
            finally
            {
                part.Value?.Destroy();
            }
        }
    }
}
