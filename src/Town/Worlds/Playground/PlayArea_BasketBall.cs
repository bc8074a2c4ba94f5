namespace Wuvi.Worlds.Playground;

/// <summary>Scores when it falls through the hoop from above.</summary>
public sealed class PlayArea_BasketBall : PlayArea_Ball
{
    /// <summary>How far it may fly out of the view at the top: thrown below that, no ball would come down through a hoop.</summary>
    const float AboveView = 160;

    bool reachedPoint1;

    public override void Init()
    {
        base.Init();
        SetCeilingHeight(ceilingHeight + AboveView);
    }

    protected override bool HasScored()
    {
        if (!reachedPoint1 && playArea.basketCollider01?.Contains(Middle) == true)
        {
            reachedPoint1 = true;
            Log.Info("first point pass");
        }
        return reachedPoint1 && playArea.baskeCollider02?.Contains(Middle) == true;
    }
}
