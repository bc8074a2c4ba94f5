using Wuvi.Characters.Variants;
using Wuvi.Kit.Water;

namespace Wuvi.Worlds.Hospital;

/// <summary>A bath for newborn babies, who bob in it side by side. Whatever else is let go over it comes down in front.</summary>
public sealed class Bathtube : IOSwimmingPool
{
    const float SlideSeconds = 0.4f;

    protected override float BobShare => 0.125f;

    public override void Init()
    {
        base.Init();
        id = ID.BATHPOOL;
    }

    public override bool Suits(IObject thing) => thing is NewBornBabyBehaviour;

    protected override void Receive(IObject thing)
    {
        PutBack(thing);
        MakeRoom(thing.FinalBox.Size.X);
    }

    public override void PutBack(IObject thing) => base.Receive(thing);

    /// <summary>All over the water, and none before another as long as there is room.</summary>
    void MakeRoom(float width)
    {
        var water = TouchCollider.Bounds;
        float left = water.Left + width / 2, right = water.Right - width / 2;
        List<IObject> babies = [.. Node.HeldObjects().OrderBy(baby => baby.Position.X)];
        float gap = Math.Min(width, (right - left) / Math.Max(1, babies.Count - 1)), next = right;
        foreach (var (place, baby) in babies.Index().Reverse())
        {
            float x = Math.Max(Math.Min(baby.Position.X, next), left + place * gap);
            next = x - gap;
            if (x != baby.Position.X) baby.Run(Slide(baby.Node, baby.Position.X - x));
            baby.Position = baby.Position.SetX(x);
        }
    }

    /// <summary>Picture only, as the bobbing is.</summary>
    static Steps Slide(Node baby, float way)
    {
        try
        {
            yield return Wait.For(Tween(Stage.TickSeconds / SlideSeconds, progress => baby.Flourish.Move.X = way * (1 - progress)));
        }
        finally
        {
            baby.Flourish.Move.X = 0;
        }
    }
}
