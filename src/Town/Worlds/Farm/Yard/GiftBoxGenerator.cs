using Wuvi.Kit.Food;
using Wuvi.Kit.Machines;
using Wuvi.Kit.Paths;

namespace Wuvi.Worlds.Farm.Yard;

/// <summary>
/// Swallows a garden fruit, and a moment later sends a gift box for that kind of fruit down its belt, to a robot that packs it.
/// </summary>
public sealed class GiftBoxGenerator : IObject
{
    const float SwallowStep = 0.1f, SecondsToSwallow = 0.5f, SecondsToWrap = 1;
    const string Due = "due";

    /// <summary>Plays "anim1" while it works, and "anim0" before.</summary>
    [Own] public Animator? conveyorAnimation;

    /// <summary>The belt down which the gift boxes ride.</summary>
    [Own] public IOPath pathToFollow = null!;

    /// <summary>A box for each kind of fruit: templates with a <see cref="Gift"/>.</summary>
    public List<Template> gifts = [];

    /// <summary>Where a fruit is drawn in.</summary>
    [Place] public Vector3 lerpPos;

    /// <summary>Stands at the end of the belt.</summary>
    [Own] public Robot? robot;

    /// <summary>Heard when it begins.</summary>
    [SoundKey] public string? machineSound;

    /// <summary>Boxes that are being wrapped.</summary>
    readonly List<FruitCategory> due = [];
    Link<IOFruits> food;

    /// <summary>It has a funnel.</summary>
    public override Aim Aim => Aim.Into;

    public override void Init()
    {
        id = ID.JUICE_MACHINE;
        if (robot != null) pathToFollow.OnPathCompleted += robot.StartRobot;
    }

    public override bool Suits(IObject thing) => thing is IOFruits;

    public override bool Accepts(IObject thing) => true;

    /// <summary>A child tries everything.</summary>
    public override bool SeemsToTake(IObject thing) => this.IsOfferedFromAbove(thing);

    /// <summary>What it does not want lies before it, and not one thing on the other.</summary>
    public override bool Obstructs(IObject thing) => !thing.IsCharacter && !thing.ReachesBelow(OwnFloor.Top);

    protected override float FootOfFront => OwnFloor.Top;

    protected override void Receive(IObject thing)
    {
        var fruit = (IOFruits)thing;
        food = fruit;
        fruit.SetParent(this);
        fruit.TouchCollider.Enabled = false;
        fruit.MoveTo(lerpPos, new(Easing.EaseInQuad, SwallowStep), isLocal: true);
        Run(Swallow(fruit));
    }

    /// <summary>The box for such a fruit, if there is one.</summary>
    public Template? GetObject(FruitCategory fruit) => gifts.Find(box => box.Get<Gift>()?.fruitSelected == fruit);

    /// <summary>The box of a fruit that was swallowed just before the child left is not lost.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        if (due.Count > 0) node?[Due] = new JsonArray([.. due.Select(fruit => JsonValue.Create($"{fruit}"))]);
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        foreach (var item in node.Items(Due).Take(gifts.Count))
            if (Enum.TryParse($"{item}", out FruitCategory fruit)) Run(Wrap(fruit));
    }

    Steps Swallow(Link<IOFruits> swallowed)
    {
        conveyorAnimation?.Play("anim0");
        yield return Wait.Seconds(SecondsToSwallow);
        if (swallowed.Value is not { IsSelected: false } fruit || fruit.Parent != this) yield break;
        conveyorAnimation?.Restart("anim1");
        iSystem.Audio.PlayOneShot(machineSound);
        if (food.Value == fruit) food = null;
        fruit.TouchCollider.Enabled = true;
        fruit.OnDump();
        yield return Wait.For(Wrap(fruit.fruitSelected));
    }

    Steps Wrap(FruitCategory fruit)
    {
        if (GetObject(fruit) is not { } template) yield break;
        due.Add(fruit);
        yield return Wait.Seconds(SecondsToWrap);
        due.Remove(fruit);
        var box = this.ProduceFresh(template, new(pathToFollow.track.FirstVertex, pathToFollow.Position.Z - 1),
            thing => thing is Gift);
        box.SetParent(this);
        pathToFollow.OnHandleInteractee(box);
    }
}
