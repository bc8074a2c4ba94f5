namespace Wuvi.Kit.Plants;

/// <summary>What hangs on a plant or tree. Until a piece is picked it is a part of the plant, and comes back with that.</summary>
public sealed class Crop(IEntity plant)
{
    readonly List<(Link<IObject> Piece, string Guid)> pieces = [];

    public int Count => pieces.Count(hanging => hanging.Piece.Value != null);

    public List<IObject> Pieces => [.. pieces.Select(hanging => hanging.Piece.Value).OfType<IObject>()];

    /// <summary>Hangs a new one at a point of the plant.</summary>
    /// <param name="depth">Of the piece, from that point.</param>
    public IObject Hang(Template template, Node point, float depth)
    {
        // It bears afresh at every visit, also what was picked.
        point.GetOrAddComponent<StartsAnew>();
        var piece = plant.GetISystem()!.Spawn(template.Get<IObject>()!, point.Position);
        pieces.Add((piece, piece.PrefabGuid));
        piece.SetGUID("");
        piece.SetParent(plant, point);
        (piece.LocalPosition, piece.LocalRotation, piece.LocalScale) = (new(0, 0, depth), 0, default);
        return piece;
    }

    /// <summary>True when the leaver was one of them. From now on it is a thing of its own.</summary>
    public bool Release(IEntity leaver)
    {
        int place = pieces.FindIndex(hanging => hanging.Piece.Value == leaver);
        if (place < 0) return false;
        var piece = (IObject)leaver;
        piece.SetGUID(pieces[place].Guid);
        pieces.RemoveAt(place);
        (piece as IOSimple)?.MarkAsMade();
        plant.GetISystem()!.Ledger.Made(piece);
        (piece.LocalRotationLerped, piece.LocalScaleLerped) = (0, Vector2.One);
        return true;
    }

    public void Clear() => pieces.Clear();
}
