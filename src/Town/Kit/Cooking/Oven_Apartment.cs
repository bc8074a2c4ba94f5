using Wuvi.Characters.Parts;
using Wuvi.Kit.Food;

namespace Wuvi.Kit.Cooking;

/// <summary>An oven with a door, which shuts by itself on what is put in. Flames lick at that while it bakes.</summary>
public sealed class Oven_Apartment : IEOven_Princess, IHeated
{
    const float BakingSeconds = 2, BehindFood = 0.01f;

    /// <summary>The flames: a hidden part, of which every food gets a copy.</summary>
    [Own] public Node anim = null!;

    /// <summary>Heard when all is done.</summary>
    [SoundKey] public string? cookedsound;

    /// <summary>The door; its state 0 is shut.</summary>
    [Own] public IOAnimatedDoor ovendoor = null!;

    /// <summary>Glows while it bakes.</summary>
    [Own] public IOFireKnob? knob;

    TimedTask? doorTask;
    int burning;

    public bool NeedsFire => burning > 0;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.EATABLE);
        anim.Show(false);
        knob?.Heat(this);
    }

    /// <summary>Any food; only what has a cooked form changes.</summary>
    public override bool Suits(IObject thing) => (thing.id == ID.EATABLE && thing is IFood) || thing is IBakesAsItIs;

    /// <summary>Several lie in it side by side.</summary>
    public override bool Accepts(IObject thing) => !thing.ComesBackRaw();

    protected override bool IsNewestFirst => true;

    /// <summary>A child may hold the food a little too low.</summary>
    public override float LowestFootOf(IObject thing) => float.NegativeInfinity;

    protected override void Receive(IObject thing)
    {
        thing.SetParent(this);
        thing.LocalRotationLerped = 0;
        thing.MoveTo(SeatOf(thing), isLocal: true);
        Spread();
        if (thing.IsComingBack) return;
        if (IsRaw(thing)) Bake((IOEatable)thing);
        Run(Burn(thing));
        RunAnew(ref doorTask, ChangeDoorState());
    }

    /// <summary>Whatever comes in is made to fit, also what has been baked here, which may be larger than the raw food.</summary>
    public override void OnChildAttached(IEntity child)
    {
        if (child is IObject thing) thing.LocalScaleLerped = thing.ScaleToFit(this);
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        (child as IObject)?.LocalScaleLerped = Vector2.One;
    }

    public void FollowFire() { }

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        thing.LocalScale = thing.ScaleToFit(this);
        thing.LocalPosition = SeatOf(thing);
        Spread();
    }

    /// <summary>The door keeps fingers off. Whoever opens it may take the food out half baked.</summary>
    protected override void Bake(IOEatable food)
    {
        base.Bake(food);
        food.TouchCollider.Enabled = !Compartment.ShutsIn(food.Node);
    }

    Steps Burn(Link<IObject> food)
    {
        burning++;
        knob?.Light();
        Link<Node> hotflames = Copier.Instantiate(anim, food.Value!.Node, food.Value.Position + BehindFood * Vector3.UnitZ);
        try
        {
            hotflames.Value!.Show(true);
            yield return Wait.Seconds(BakingSeconds);
        }
        finally
        {
            hotflames.Value?.Destroy();
            burning--;
            knob?.GoOutIfUnused();
        }
    }

    Steps ChangeDoorState()
    {
        yield return Wait.Seconds(0.01f);
        ovendoor.SwitchTo(ovendoor.CurrentState + 1);
        if (ovendoor.CurrentState != 0) yield break;
        yield return Wait.Seconds(1);
        iSystem.Audio.PlayOneShot(cookedsound);
    }
}
