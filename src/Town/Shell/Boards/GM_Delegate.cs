using Wuvi.Shell.Travel;

namespace Wuvi.Shell.Boards;

/// <summary>Makes the button on its node lead to the board of worlds.</summary>
public sealed class GM_Delegate : Component
{
    public void Play() => GameManager_2.LoadScene(SceneNames.LevelSelectionScene, null);

    protected override void Awake() => Get<Button>()?.Clicked += Play;
}
