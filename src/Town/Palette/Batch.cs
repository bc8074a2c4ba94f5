namespace Wuvi.Palette;

/// <summary>One page of the drawer. It holds placeholders, and people only while it is the current one.</summary>
public sealed class Batch(CharacterPalette palette, Node node, Template placeHolder) : PaletteRow(palette, node)
{
    const float SecondsApart = 0.1f;

    public bool IsEmpty => paletteObjects.Count == 0;

    public PalettePlaceHolder AddPlaceHolder(string guid, int index)
    {
        var holder = placeHolder.Instantiate(Node, Node.Position).Get<PalettePlaceHolder>()!;
        holder.StandFor(guid);
        paletteObjects.Insert(index, holder);
        return holder;
    }

    /// <summary>People take their places one by one, in any order but the last one last. The page may change meanwhile.</summary>
    public Steps Load(Action<Vector2> onArrival)
    {
        var stage = Palette.Stage;
        for (int due = 0; NextToLoad() is { } next;)
        {
            Link<PalettePlaceHolder> waiting = next;
            yield return Wait.For(Palette.database.Prepare(next.PreferredGuid));
            while (stage.Frame < due) yield return Wait.Frame;
            if (waiting.Value is not { } holder || !paletteObjects.Contains(holder)) continue;
            if (LoadOriginalObject(holder) is not { } someone) continue;
            onArrival(someone.MainCollider.Bounds.Centre);
            due = stage.Frame + Stage.TicksIn(SecondsApart);
        }
    }

    /// <summary>Everybody is saved and gives way to a placeholder.</summary>
    public void Unload()
    {
        foreach (var (index, someone) in paletteObjects.Index().Where(entry => entry.Item is not PalettePlaceHolder))
        {
            Remove(someone);
            AddPlaceHolder(someone.PreferredGuid, index);
        }
        UpdatePositions(lerp: false);
    }

    public void Dispose()
    {
        foreach (var someone in paletteObjects) Remove(someone);
        Node.Destroy();
    }

    public void Remove(PaletteObject someone)
    {
        paletteObjects.Remove(someone);
        if (someone is PalettePlaceHolder) someone.UnloadObject();
        else Palette.database.PutInBuffer(someone, destroy: true);
    }

    PalettePlaceHolder? NextToLoad() => paletteObjects.OfType<PalettePlaceHolder>().Where(holder => !holder.LeadsToCreator).ToList() switch
    {
        [] => null,
        var waiting => waiting[Palette.Stage.Random.Next(waiting.Count - 1)],
    };

    /// <summary>One who cannot be made, or has come into the scene by other means, leaves no gap.</summary>
    PaletteObject? LoadOriginalObject(PalettePlaceHolder holder)
    {
        int index = paletteObjects.ToList().IndexOf(holder);
        Remove(holder);
        if (Palette.IsObjectInCurrentScene(holder.PreferredGuid)) return null;
        if (Palette.database.Bring(holder.PreferredGuid) is not { } someone) return null;
        Admit(someone, index);
        someone.ScaleInPalette();
        someone.LocalPosition = holder.LocalPosition;
        someone.Squash(-2);
        return someone;
    }
}
