using Wuvi.Kit.Machines;
using Wuvi.Kit.Paths;

namespace Wuvi.Worlds.Farm.Barn;

/// <summary>
/// A machine that makes something to wear of each bundle of wool, which rides down its belt. A number says how often it still can.
/// </summary>
public sealed class ClothMachine : IObject
{
    const float SecondsToKnit = 1, SecondsToFold = 0.5f, SwallowStep = 0.1f;

    /// <summary>Where the wool is drawn in.</summary>
    [Place] public Vector3 lerpPos;

    /// <summary>Plays "anim1" while it works.</summary>
    [Own] public Animator? conveyorAnimation;

    /// <summary>What it can make.</summary>
    public List<Template> bodyWear = [];

    /// <summary>The belt down which the wool rides.</summary>
    [Own] public IOPath pathToFollow = null!;

    /// <summary>Stands at the end of the belt.</summary>
    [Own] public IObject? basket;

    /// <summary>How many garments it can make at this visit.</summary>
    public int clothCount;

    /// <summary>Shows how often the machine can still make something.</summary>
    [Own] public Label countText = null!;

    /// <summary>Heard when it begins.</summary>
    [SoundKey] public string? machineSound;

    public override Aim Aim => Aim.At;

    public override void Init()
    {
        id = ID.CLOTHING_MACHINE;
        ShowCount();
        if (basket != null) pathToFollow.DeliverInto(basket);
    }

    public override bool Suits(IObject thing) => thing is IOWool;

    public override bool Accepts(IObject thing) => clothCount > 0;

    protected override void Receive(IObject wool)
    {
        wool.SetParent(this);
        wool.TouchCollider.Enabled = false;
        wool.MoveTo(lerpPos, new(Easing.EaseInQuad, SwallowStep), isLocal: true);
        clothCount--;
        ShowCount();
        Run(Knit(wool));
    }

    void ShowCount() => countText.text = $"{clothCount} ";

    Steps Knit(Link<IObject> wool)
    {
        conveyorAnimation?.Restart("anim1");
        iSystem.Audio.PlayOneShot(machineSound);
        yield return Wait.Seconds(SecondsToKnit);
        if (wool.Value is not { } bundle) yield break;
        // In one tick, so that no save finds both.
        var place = bundle.Position;
        bundle.DestroySceneObject();
        var made = this.Produce(bodyWear[Stage.Random.Next(bodyWear.Count)], place);
        Link<IObject> garment = made;
        made.SetParent(this);
        yield return Wait.Seconds(SecondsToFold);
        if (garment.Value is { IsSelected: false } thing && thing.Parent == this) pathToFollow.OnHandleInteractee(thing);
    }
}
