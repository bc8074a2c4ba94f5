namespace Wuvi.Core.Entities;

/// <summary>The town's one way to say no: a shake, as of a head, and two low soft notes. It moves only the picture.</summary>
public static class Refusal
{
    public const string Sound = "wrong";

    const float Seconds = 0.6f, Swings = 3, Way = 0.08f, Degrees = 12;

    public static void SayNo(this Node node, string sound = Sound)
    {
        node.GetAbove<IEntity>()?.PlaySound(sound);
        if (node.ActiveInTree) node.Run(Shake(node));
    }

    /// <summary>
    /// The shake of what is shut, or waits for something, with the dull sound of a lid in place of the notes. The clip "wants", if there is
    /// one, shows what it waits for.
    /// </summary>
    public static void Rattle(this Node node, Animator? animator = null)
    {
        node.SayNo("lid-close");
        animator?.RestartIfItHas("wants");
    }

    static Steps Shake(Node node)
    {
        // Large things rock less, or a sofa would stand on one leg.
        var size = SpriteRenderer.InkBelow(node)?.Size ?? default;
        float degrees = Degrees / Math.Max(1, Math.Max(size.X * size.X / 2, size.Y));
        // They shake further instead, or nobody would see it.
        float way = Way * Math.Clamp(Math.Max(size.X, size.Y) / 2.5f, 1, 2.5f);
        try
        {
            yield return Wait.For(IObject.Tween(Stage.TickSeconds / Seconds, progress =>
            {
                float swing = MathF.Sin(progress * Swings * MathF.Tau) * (1 - progress * progress);
                node.Shake = Pose.Rest with { Move = new(swing * way, 0), Turn = -swing * degrees, About = node.Flourish.About };
            }));
        }
        finally
        {
            node.Shake = Pose.Rest;
        }
    }
}
