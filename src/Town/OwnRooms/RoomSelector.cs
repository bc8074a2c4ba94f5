using Wuvi.Palette;
using Wuvi.Services;
using Wuvi.Shell.Boards;
using Wuvi.Shell.Travel;

namespace Wuvi.OwnRooms;

/// <summary>The tile of one of the child's own rooms. It shows the room as it was left, and lets a grown-up begin it anew.</summary>
public sealed class RoomSelector : SceneSelectionItem
{
    string roomId => GameManager_2.Instance.GameSceneData.ConfigurationOf(sceneName).GetSceneIDName()!;

    Button resetButton => Node.FindDeepChild("resetButton")!.Get<Button>()!;

    string[] Files => [roomId + ".json", CreatorSystemHandler.ThumbnailOf(roomId)];

    public override void Init()
    {
        base.Init();
        resetButton.Clicked += ResetRoom;
        Refresh();
    }

    /// <summary>There is something to begin anew once the child has been in the room.</summary>
    void Refresh()
    {
        resetButton.Node.SetActive(Files.Any(StorageManager.IsFileExist));
        ((SceneSelectionScreen)iSystem).ShowPicture(this);
    }

    void ResetRoom()
    {
        var texts = LocalizationManager.Instance;
        PluginManager.Instance.UI.showDialog(
            "Wuvi", texts.GetText("reset_room", "Do you want to reset this room?"),
            [texts.GetText("yes", "Yes"), texts.GetText("cancel", "Cancel")],
            answer =>
            {
                if (answer == 0) PluginManager.Instance.UI.ShowParentalDialog(OnGateAnswered, texts.GetText("erase_once_more", ""));
            },
            "shell/answers#sweep", "shell/answers#keep");
    }

    /// <summary>Whoever was in the room is not lost: they wait in the drawer.</summary>
    void OnGateAnswered(bool passed)
    {
        if (!passed || !IsLive) return;
        ISystemTab.Vacate(roomId);
        foreach (string file in Files) StorageManager.Delete(file);
        Town.Current.CameraPositions.Clear();
        Refresh();
    }
}
