using Wuvi.Worlds.Princess.Kitchen;

namespace Wuvi.Worlds.Princess.Chamber;

/// <summary>A hand shower. Its hose is a smooth curve from the wall, which follows it wherever it is carried.</summary>
public sealed class IOShower_Princess : IOSObject_Princess
{
    /// <summary>The hose's last points, from this one on, go along with the shower.</summary>
    const int FirstThatFollows = 4;

    const float TurnWhileHeld = -90;

    /// <summary>
    /// What the hose is bent by, from the wall to the shower; at least seven. It begins at the second and ends at the last but one.
    /// </summary>
    [Own] public List<Node> points = [];

    /// <summary>The hose from the wall to the shower.</summary>
    [Own] public LineRenderer lineObject = null!;

    /// <summary>How many pieces it has from one point to the next.</summary>
    public float amountOfPoints = 10;

    /// <summary>How far from the shower's middle its hose ends, which is where its grip does.</summary>
    [Span] public float point = 1;

    /// <summary>How the points' distances count: 0.5 makes no loops.</summary>
    public float alpha = 0.5f;

    /// <summary>Runs for as long as somebody holds it.</summary>
    [Own] public Particles? water;

    /// <summary>Heard while the water runs.</summary>
    [Own] public AudioSource? waterSound;

    readonly List<Vector2> newPoints = [];
    (Vector3 Place, float Turn) drawnAt;

    (Vector3 Place, float Turn) Held => (Position, LocalRotation);

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.SHOWERHANDLE);
        lineObject.isInWorld = true;
        Bend();
    }

    public override void OnSelected()
    {
        base.OnSelected();
        LocalRotationLerped = TurnWhileHeld;
        water?.playing = true;
        waterSound?.Play();
    }

    public override void OnReleased()
    {
        LocalRotationLerped = 0;
        water?.playing = false;
        waterSound?.Stop();
        base.OnReleased();
    }

    /// <summary>It also glides home by itself.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (drawnAt != Held) Bend();
    }

    protected override void Check(SettingsCheck check)
    {
        if (points.Count < 7) check.Mistake(nameof(points), "a hose needs seven points or more");
    }

    /// <summary>
    /// The last but one is at the end of the grip, and its neighbours lie in line with that: so the hose never breaks off sideways.
    /// </summary>
    void Bend()
    {
        drawnAt = Held;
        var along = Vector2.TransformNormal(-Vector2.UnitY * point, Matrix3x2.CreateRotation(float.DegreesToRadians(drawnAt.Turn)));
        for (int i = FirstThatFollows; i < points.Count; i++)
            points[i].Position = new(drawnAt.Place.AsVector2() + along * (points.Count - 1 - i), points[i].Position.Z);
        CatmulRom();
        // Held in front of everything, it has its hose there too.
        lineObject.Node.Position = lineObject.Node.Position.SetZ(Position.Z + Units.LayerDepth);
        lineObject.points.Clear();
        lineObject.points.AddRange(newPoints);
    }

    /// <summary>Takes the samples anew.</summary>
    void CatmulRom()
    {
        newPoints.Clear();
        for (int i = 0; i + 3 < points.Count; i++)
        {
            Vector2 p0 = At(i), p1 = At(i + 1), p2 = At(i + 2), p3 = At(i + 3);
            float t0 = 0, t1 = GetT(t0, p0, p1), t2 = GetT(t1, p1, p2), t3 = GetT(t2, p2, p3);
            // Two that lie on each other have nothing between them.
            if (t1 == t0 || t2 == t1 || t3 == t2) continue;
            for (int step = 0; step < amountOfPoints; step++)
            {
                float t = t1 + (t2 - t1) * step / amountOfPoints;
                Vector2 a1 = Between(p0, p1, t0, t1, t), a2 = Between(p1, p2, t1, t2, t), a3 = Between(p2, p3, t2, t3, t);
                newPoints.Add(Between(Between(a1, a2, t0, t2, t), Between(a2, a3, t1, t3, t), t1, t2, t));
            }
        }
        newPoints.Add(At(points.Count - 2));

        Vector2 At(int place) => points[place].Position.AsVector2();
    }

    float GetT(float t, Vector2 p0, Vector2 p1) => t + MathF.Pow(Vector2.Distance(p0, p1), alpha);

    static Vector2 Between(Vector2 a, Vector2 b, float from, float to, float t) =>
        (to - t) / (to - from) * a + (t - from) / (to - from) * b;
}
