using Wuvi.Shell.Travel;

namespace Wuvi.Core.Scenes;

// From create mode to play and back, and out of an own room. No finger and no back button comes in between.
public partial class InteractiveSystem
{
    /// <summary>What create mode needs; only an own room sets it.</summary>
    public CreatorSystemHandler creator = new();

    bool isChangingMode;

    public bool IsCreateMode => ISystemHandler == creator;

    public void ToggleSystemHandler()
    {
        if (ISystemHandler == null || isChangingMode) return;
        ISystemHandler next = IsPlayMode ? creator : gameplay;
        creator.ShowSwitch(isCreator: next == creator);
        Run(Undisturbed(ISystemHandler.SwitchTo(next), then: () => ISystemHandler = next));
    }

    bool OnBackInOwnRoom()
    {
        if (isChangingMode) return true;
        if (!creator.IsActive) return false;
        Run(Undisturbed(creator.OnBack(), then: GameManager_2.Instance.OnBack));
        return true;
    }

    Steps Undisturbed(Steps change, Action then)
    {
        isChangingMode = true;
        GameManager_2.Instance.BlockInputs(true);
        try
        {
            yield return Wait.For(change);
        }
        finally
        {
            isChangingMode = false;
            GameManager_2.Instance.BlockInputs(SceneBuilder.Instance.IsSceneLoading);
        }
        then();
    }
}
