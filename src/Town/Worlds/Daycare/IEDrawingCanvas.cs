using Wuvi.Kit.Machines;
using Wuvi.Kit.Painting;

namespace Wuvi.Worlds.Daycare;

/// <summary>
/// The paper on the easel. A brush with paint on it, or a crayon, makes a picture appear, and what it shows then comes out of the paper.
/// </summary>
public sealed class IEDrawingCanvas : IEntity
{
    const float SpreadPerSecond = 0.7f, WhollyThere = 1.01f, SecondsToLook = 0.2f;

    /// <summary>Shows the picture on the empty paper.</summary>
    [Own] public BrushedPicture _spriteRenderer = null!;

    /// <summary>What fingers draw on the paper. It goes with the picture.</summary>
    [Own] public Drawable? doodles;

    /// <summary>Heard while it is drawn.</summary>
    [SoundKey] public string? soundKey;

    /// <summary>Bursts when the thing comes out.</summary>
    [Own] public Particles? poofEffect;

    readonly HashSet<string> drawn = [];
    TimedTask? drawing;

    public bool isDrawing => drawing is { IsRunning: true };

    public override void Init() => id = ID.DRAWING_CANVAS;

    /// <summary>Nothing, while another picture is being drawn. The paint spreads from the tip's place in the world.</summary>
    public void StartDrawingAndSpawning(Sprite imageToDraw, Template objectToSpawn, Vector2? tip = null)
    {
        if (isDrawing) return;
        iSystem.Audio.PlayOneShot(soundKey);
        _spriteRenderer.Begin(imageToDraw, tip ?? MainCollider.Bounds.Centre);
        drawing = Run(Draw(objectToSpawn));
    }

    /// <summary>A tip goes over the paper.</summary>
    public void Dab(Vector2 tip)
    {
        if (isDrawing) _spriteRenderer.Dab(tip);
    }

    Steps Draw(Template objectToSpawn)
    {
        try
        {
            for (float threshold = 0; threshold < WhollyThere; threshold += SpreadPerSecond * Stage.TickSeconds)
            {
                _spriteRenderer.Threshold = threshold;
                yield return Wait.Frame;
            }
            _spriteRenderer.Threshold = WhollyThere;
            yield return Wait.Seconds(SecondsToLook);
        }
        finally
        {
            _spriteRenderer.Begin(null);
        }
        doodles?.ResetCanvas();
        poofEffect?.Burst(10);
        SpawnObject(objectToSpawn);
    }

    /// <summary>It grows from nothing and drops to a free place on the floor, so that a row of toys does not become a heap.</summary>
    void SpawnObject(Template template)
    {
        drawn.Add(template.Guid);
        var thing = this.ProduceFresh(template, new(MainCollider.Bounds.Centre, Node.Position.Z - 1),
            other => drawn.Contains(other.PrefabGuid));
        // The free place is looked for at its true size.
        this.LetFallBefore(thing);
        thing.LocalScale = Vector2.Zero;
        thing.LocalScaleLerped = Vector2.One;
    }
}
