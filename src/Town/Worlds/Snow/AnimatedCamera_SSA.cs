using Wuvi.Kit.Photos;

namespace Wuvi.Worlds.Snow;

/// <summary>A camera that moves when it takes a picture.</summary>
public sealed class AnimatedCamera_SSA : IOSimpleCamera
{
    const float FlashSeconds = 0.5f;

    /// <summary>Plays "anim1" at each picture, and then "anim0".</summary>
    [Own] public Animator thisAnim = null!;

    protected override void OnPictureTaken() => Run(Flash());

    Steps Flash()
    {
        thisAnim.Restart("anim1");
        yield return Wait.Seconds(FlashSeconds);
        thisAnim.Play("anim0");
    }
}
