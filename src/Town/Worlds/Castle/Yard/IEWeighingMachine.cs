namespace Wuvi.Worlds.Castle.Yard;

/// <summary>
/// The beam of the castle's balance. It tips to the pan with more weights in it: "anim1" and "anim2", and back with "anim3" and "anim4".
/// </summary>
public sealed class IEWeighingMachine : IOTapTarget
{
    /// <summary>Heard whenever it moves.</summary>
    [SoundKey] public string? sound;

    [Own] Animator? animator;

    /// <summary>How many weights are in each pan. The pans say so.</summary>
    public int leftWeightCount { get; set; }

    /// <inheritdoc cref="leftWeightCount"/>
    public int rightWeightCount { get; set; }

    /// <summary>The side that was down before the last change.</summary>
    public bool leftDown { get; set; }

    /// <inheritdoc cref="leftDown"/>
    public bool rightDown { get; set; }

    public override void Init()
    {
        base.Init();
        animator = Get<Animator>();
    }

    /// <summary>It rocks, and comes to rest as it was.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        Node.Rattle();
        return true;
    }

    public void CheckWeight()
    {
        if (leftWeightCount == rightWeightCount) Balance();
        else if (leftWeightCount > rightWeightCount) LeftWeighDown();
        else RightWeighDown();
    }

    public void Balance()
    {
        if (leftDown)
        {
            Move("anim3");
            Log.Info("Left to balance");
            leftDown = false;
        }
        if (!rightDown) return;
        Move("anim4");
        Log.Info("Right to balance");
        rightDown = false;
    }

    public void LeftWeighDown() => Move("anim1");

    public void RightWeighDown() => Move("anim2");

    /// <summary>Weights that have been there all along: it stands as it must, and nothing is heard.</summary>
    public void Settle()
    {
        // The pans are filled one after the other, so that it may have tipped to the first.
        bool isLevel = leftWeightCount == rightWeightCount;
        if (isLevel && animator?.CurrentClip is not ("anim1" or "anim2")) return;
        animator?.PlayToEnd(isLevel ? "anim3" : leftWeightCount > rightWeightCount ? "anim1" : "anim2");
    }

    void Move(string clip)
    {
        animator?.Play(clip);
        iSystem.Audio.PlayOneShot(sound);
    }
}
