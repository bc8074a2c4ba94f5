using Wuvi.Characters;
using Wuvi.Characters.Effects;
using Wuvi.Characters.Parts;
using Wuvi.Kit.Food;
using Wuvi.Kit.Toys;

namespace Wuvi.Kit.Magic;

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
