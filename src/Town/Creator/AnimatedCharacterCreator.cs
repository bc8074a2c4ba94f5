namespace Wuvi.Creator;

/// <summary>A machine that moves whenever its green button is pressed, even while somebody still stands where the next one would.</summary>
public abstract class AnimatedCharacterCreator : InSceneCharacterCreator
{
    /// <summary>What moves: its clip "anim1".</summary>
    [Own] public Animator? spawnanimation;

    public override void GreenButtonClicked()
    {
        spawnanimation?.Restart("anim1");
        base.GreenButtonClicked();
    }
}
