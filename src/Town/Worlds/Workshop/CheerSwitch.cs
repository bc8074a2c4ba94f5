namespace Wuvi.Worlds.Workshop;

/// <summary>Shows animator layers and timed tasks: its toggle blends a second clip over the first, step by step.</summary>
public sealed class CheerSwitch : Component, IStartsAnew
{
    /// <summary>What turns the second clip on and off.</summary>
    [Own] public Toggle toggle = null!;

    TimedTask? blending;

    Animator Animator => Get<Animator>()!;

    protected override void Awake() => toggle.Clicked += () =>
    {
        RunAnew(ref blending, BlendTo(toggle.isOn ? 1 : 0));
    };

    Steps BlendTo(float weight)
    {
        Animator.Play("cheer", layer: 1);
        while (Animator.GetLayerWeight(1) is var now && now != weight)
        {
            Animator.SetLayerWeight(1, now + 0.05f * Math.Sign(weight - now));
            yield return Wait.Frame;
        }
    }
}
