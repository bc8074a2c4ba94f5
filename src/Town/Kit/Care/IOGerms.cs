using Wuvi.Kit.Tools;

namespace Wuvi.Kit.Care;

/// <summary>A germ. It shrinks for as long as it is rubbed, and then it is gone.</summary>
public sealed class IOGerms : IOHoverModify
{
    const float Gone = 0.05f, TooSmallToFind = 0.35f;

    /// <summary>The part of its size by which a second of rubbing shrinks it.</summary>
    public float shrinksPerSecond = 100 / 60f;

    public override bool WantsWork => Node.ActiveSelf;

    /// <summary>There it is again, at its full size.</summary>
    public void Appear()
    {
        LocalScale = Vector2.One;
        Node.Show(true);
    }

    public Steps Scaling()
    {
        while (LocalScale.X > Gone)
        {
            yield return Wait.Frame;
            LocalScale = Vector2.Max(LocalScale - new Vector2(shrinksPerSecond * Stage.TickSeconds), default);
        }
        PlaySound("bubble pop");
        Node.Show(false);
    }

    protected override void InitID()
    {
        (selfID, isStatic) = (ID.GERMS, true);
        LocalScale = Vector2.One;
    }

    protected override Steps Change() => Scaling();

    /// <summary>What nobody would find again goes by itself.</summary>
    protected override void OnLeftAlone()
    {
        if (LocalScale.X < TooSmallToFind && Node.ActiveInTree) Run(Scaling());
    }
}
