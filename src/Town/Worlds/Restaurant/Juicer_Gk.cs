using Wuvi.Kit.Food;
using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.Restaurant;

/// <summary>A press with a mouth at the top. Fruit that is thrown in waits there, and a tap presses it into the glass below.</summary>
public sealed class Juicer_Gk : IObject, ILiquidFiller
{
    const float Falling = 3, FallingStep = 0.01f, Nearing = 8, Smallest = 0.1f;
    const float SecondsToGlass = 0.7f, SecondsAfter = 1;

    /// <summary>Where a fruit goes in, and where it ends, each with its depth.</summary>
    [Place] public Vector3 placePos, tarpos;

    /// <summary>The layer that has the juice's colour.</summary>
    [Own] public SpriteRenderer juiceColor = null!;

    /// <summary>The stream, which has the juice's colour as well.</summary>
    [Own] public SpriteRenderer? stream;

    /// <summary>Where the glass stands.</summary>
    [Own] public Derived_IEMugHolder slot = null!;

    [Own] Animator juiceAnim = null!;
    Link<IOEatableItem> inside;
    TimedTask? juicing, shrinking;

    /// <summary>What it will press.</summary>
    public IOEatableItem? fruit => inside;

    public IOGlass? glass => slot.Node.GetBelow<IOGlass>();

    public override bool IsHolder => true;

    public override bool IsAtRest => base.IsAtRest && !IsBusy;

    public override Aim Aim => Aim.Into;

    bool IsBusy => juicing is { IsRunning: true };

    public override void Init()
    {
        id = ID.JUICE_MACHINE;
        juiceAnim = Get<Animator>()!;
    }

    public IEntity GetEntity() => this;

    public Tint GetLiquidColor() => juiceColor.tint;

    public override bool Suits(IObject thing) => thing is IOEatableItem;

    public override bool Accepts(IObject thing) => fruit == null && !thing.IsComingBack;

    protected override void Receive(IObject thing)
    {
        var food = (IOEatableItem)thing;
        food.SetParent(this);
        inside = food;
        food.LocalRotation = 0;
        food.MoveAlong(PlacePosition(food));
        shrinking = Run(ReduceScaling(food));
        juiceAnim.RestartIfItHas("swallow");
    }

    public override void PutBack(IObject thing)
    {
        thing.SetParent(this);
        inside = thing as IOEatableItem;
        (thing.LocalPosition, thing.LocalRotation, thing.LocalScale) = (tarpos, 0, default);
    }

    /// <summary>Without a fruit its mouth asks for one, and without a glass the place for that.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (IsBusy) return true;
        if (fruit == null) ShowRefusal();
        else if (glass == null) slot.ShowRefusal();
        else juicing = Run(StartJuicing());
        return true;
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (child == fruit)
        {
            shrinking?.Stop();
            inside = null;
            ((IObject)child).LocalScale = Vector2.One;
        }
        base.OnChildRemoved(child);
    }

    [Saved("juice")]
    Tint Juice
    {
        get => juiceColor.tint;
        set => ShowJuice(value);
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => base.ToJSON(node).WithChild(fruit);

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        if (node.Entry("child") is { } item) this.RestoreItem(item, Node, PutBack);
    }

    Steps PlacePosition(Link<IObject> food)
    {
        food.Value!.LocalPosition = placePos;
        for (float left = Falling; left > 0 && food.Value is { } thing; left -= FallingStep)
        {
            thing.LocalPosition = Vector3.Lerp(thing.LocalPosition, tarpos, Nearing * Stage.TickSeconds);
            yield return Wait.Seconds(0.009f);
        }
        food.Value?.LocalPosition = tarpos;
    }

    Steps ReduceScaling(Link<IObject> food)
    {
        for (food.Value!.LocalScale = Vector2.One; food.Value is { LocalScale.X: > Smallest } thing;)
        {
            thing.LocalScale *= 1 - Nearing * Stage.TickSeconds;
            yield return Wait.Seconds(0.01f);
        }
        food.Value?.LocalScale = default;
    }

    /// <summary>A glass that is full only takes the other colour. One that is taken away in time leaves the fruit whole.</summary>
    Steps StartJuicing()
    {
        ShowJuice(fruit!.JuiceColour);
        glass!.fillerRenderer.tint = juiceColor.tint;
        if (!glass.isFilled)
        {
            juiceAnim.Restart("anim1");
            yield return Wait.Seconds(SecondsToGlass);
            slot.FillGlass(null);
        }
        bool isPoured = glass != null;
        yield return Wait.Seconds(SecondsAfter);
        if (isPoured) fruit?.TryDestroyEatable();
        juiceAnim.Play("anim0");
    }

    void ShowJuice(Tint colour)
    {
        juiceColor.tint = colour;
        stream?.tint = colour;
    }
}
