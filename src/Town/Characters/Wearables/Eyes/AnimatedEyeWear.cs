namespace Wuvi.Characters.Wearables.Eyes;

/// <summary>Glasses that move: they play "anim1" on a nose, and "anim0" elsewhere.</summary>
public class AnimatedEyeWear : EyeWear
{
    protected override void ShowWorn(bool isWorn) => PlayWorn(isWorn);
}
