namespace Wuvi.Shell.Travel;

/// <summary>
/// The curtain that hides a change of scene. Its clips say when it is shut and open again; it waits only so long for that.
/// </summary>
public sealed class SceneTransition : Component
{
    const float LongestClip = 3;

    bool enterFinished, exitFinished;

    public Steps OnEnter()
    {
        enterFinished = false;
        Get<Animator>()?.SetTrigger("EnterLoop");
        yield return Wait.Until(() => enterFinished, LongestClip);
    }

    public Steps OnExit()
    {
        exitFinished = false;
        Get<Animator>()?.SetTrigger("ExitLoop");
        yield return Wait.Until(() => exitFinished, LongestClip);
    }

    public void OnEnterFinish() => enterFinished = true;

    public void OnExitFinish() => exitFinished = true;

    public void PlaySound(string key)
    {
        if (!Stage.IsHurrying) Node.GetOrAddComponent<AudioSource>().Play(Stage.Content.FindSound(key)!, 1, endlessly: false);
    }
}
