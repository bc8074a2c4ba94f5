namespace Wuvi.Core.Scenes;

/// <summary>Takes things out of a room, and is there only while that is furnished.</summary>
public interface ITrash : IMortal
{
    void Show(bool shown);
}
