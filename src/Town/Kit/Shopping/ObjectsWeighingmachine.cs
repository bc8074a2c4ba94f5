using Wuvi.Characters.Parts;

namespace Wuvi.Kit.Shopping;

/// <summary>A scale that adds up the food in its pan. Whatever else is put there stays, and weighs nothing.</summary>
public sealed class ObjectsWeighingmachine : IOBasket
{
    const string Nothing = "...";

    /// <summary>What shows the weight, in its format.</summary>
    [Own] public Label text = null!;

    /// <summary>Heard when it weighs.</summary>
    [SoundKey] public string? weighingsound;

    int weighed;

    /// <summary>Of all the food in the pan, to the hundredth.</summary>
    public float totalweight { get; private set; }

    public override void Init()
    {
        base.Init();
        Weigh();
    }

    /// <summary>Food may leave the pan by itself, such as into a merge.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (Child.Count != weighed) Weigh();
    }

    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        Weigh();
        if (!IsFood(thing)) return;
        iSystem.Audio.PlayOneShot(weighingsound);
        Squash();
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        Weigh();
    }

    /// <summary>Some food, such as an ice cream or a cake, has a kind of its own.</summary>
    static bool IsFood(IObject thing) => thing.id == ID.EATABLE || thing is IFood;

    /// <summary>As large as it is drawn, for the pan may have shrunk it.</summary>
    static float WeightOf(IObject food) => Math.Max(food.MainCollider.shape.Size.X, food.MainCollider.shape.Size.Y);

    void Weigh()
    {
        weighed = Child.Count;
        totalweight = MathF.Round(Child.Where(IsFood).Sum(WeightOf), 2);
        if (totalweight == 0) text.text = Nothing;
        else text.Number = totalweight;
    }
}
