namespace Wuvi.OwnRooms;

/// <summary>One tab of the furniture drawer, and what the drawer offers under it.</summary>
public sealed class SceneCreatorCategory : Button
{
    /// <summary>Its items are dragged only while the room is furnished, and stand fixed in play.</summary>
    public bool isFurniture;

    /// <summary>Its furniture stays on the wall.</summary>
    public bool isWallMount;

    /// <summary>Whole GUIDs of what it offers, from left to right; each template is read only when the tab is chosen.</summary>
    public List<string> items => field ??= FurnitureList.Gathered(Stage.Current.Content, Name);

    public static bool HangsOnWalls(Template controls, string guid) =>
        controls.Root.GetAllBelow<SceneCreatorCategory>().Exists(tab => tab.isWallMount && tab.items.Contains(guid));

    /// <summary>Furniture gets an id that no other piece in the room has.</summary>
    public IObject OriginalOf(Template item, InteractiveSystem room) => !isFurniture
        ? item.Get<IObject>()!
        : IOWrapper.Around(item, Enumerable.Range(1, int.MaxValue - 1).Select(number => number == 1 ? item.Name : $"{item.Name}-{number}")
            .First(id => room.FindFixed(id) == null));
}
