namespace Wuvi.Core.Scenes;

/// <summary>
/// Brings in those of a scene's things and people that this child has not seen yet: all at the first visit, later only additions.
/// </summary>
sealed class Newcomers(InteractiveSystem system, SceneLayout layout)
{
    readonly Dictionary<string, IObject> arrived = [];

    /// <param name="isFirstVisit">Whatever is there already came along with somebody, and the room's own comes too.</param>
    public void LetIn(List<string> seen, bool isFirstVisit)
    {
        // With a list that is gone or names strangers, the room itself is asked, so that nothing comes a second time.
        bool isInDoubt = !isFirstVisit && (seen.Count == 0 || !seen.TrueForAll(id => layout.Arrivals.Any(arrival => arrival.Id == id)));
        List<string> present = isInDoubt ? [.. system.Things.Select(thing => thing.PrefabGuid)] : [];
        foreach (var arrival in layout.Arrivals.Where(arrival => seen.Contains(arrival.Id))) present.Remove(arrival.Original.PrefabGuid);

        foreach (var arrival in layout.Arrivals.Where(arrival => !seen.Contains(arrival.Id)).ToList())
        {
            seen.Add(arrival.Id);
            if (present.Remove(arrival.Original.PrefabGuid)) continue;
            // A person whom the child has already brought into another scene stays there.
            var thing = arrival.Original is IInhabitant
                ? system.gameplay.palette?.MoveIn(arrival.Original.PrefabGuid)
                : system.Spawn(arrival.Original, new(arrival.At ?? default, InteractiveSystem.DRAG_Z_ORDER));
            if (thing == null) continue;
            thing.Node.Position = new(arrival.At ?? default, InteractiveSystem.DRAG_Z_ORDER);
            if (thing is IInhabitant) thing.LocalScale = thing.OwnSize;
            Log.Guard(arrived[arrival.Id] = thing, thing => Place(thing, arrival));
        }
    }

    void Place(IObject thing, Arrival arrival)
    {
        if (arrival.In is not { } holderName)
        {
            thing.Position = thing.StartPosition = new(arrival.At!.Value, thing.Position.Z);
            thing.OnReleased();
        }
        else if (HolderNamed(holderName.Text) is { } holder)
        {
            float x = float.Lerp(holder.Left, holder.Right, arrival.Along);
            float bottom = holder is IEGroundSurface and not IEGround ? holder.Top : holder.MainCollider.Bounds.Centre.Y;
            thing.Position = thing.StartPosition = thing.PositionAfterSettingBottom(bottom).SetX(x);
            // A seat may be taken by something that the child has put there.
            if (!(thing is IInhabitant ? thing.OnHandleInteractor(holder) : holder.OnHandleInteractee(thing))) Refused(thing, holderName);
        }
        // Its holder came at an earlier visit and may be anywhere by now: it goes where that one first stood.
        else Place(thing, layout.Arrivals.First(earlier => earlier.Id == holderName.Text.Split('/')[0]));
    }

    void Refused(IObject thing, Value holderName)
    {
        Log.Warning(holderName.Mistake($"\"{holderName.Text}\" did not take {thing.Name}").Message);
        // Nobody comes to stand on a table because the chair behind it is taken.
        if (thing is IInhabitant) thing.OwnFloor.LetFall(thing, thing.OwnFloor.Top - 1);
        else thing.OnReleased();
    }

    IEntity? HolderNamed(string name)
    {
        string whole = name.Split('/')[0];
        var piece = arrived.GetValueOrDefault(whole) ?? system.FindFixed(whole);
        return piece == null ? null : SceneLayout.PartOf(piece, name);
    }
}
