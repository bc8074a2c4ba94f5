/*
 * Drives a single pointer of the stage and ticks the town after each change; it keeps only its id,
 * so two fingers made with one id act on the same pointer.
 */
namespace Wuvi.Playing;

/// <summary>One pointer of a script. Its places are those of the view, 2048 x 1152; every step takes at least a tick.</summary>
public sealed class Finger(Playtime town, int id)
{
    public int Id => id;

    /// <summary>
    /// The zero point while that pointer is not down.
    /// </summary>
    public Vector2 Position => town.Stage.Pointers.Down.FirstOrDefault(pointer => pointer.Id == id)?.Position ?? default;

    public Finger Press(float x, float y) => Press(new(x, y));

    public Finger Press(Vector2 at)
    {
        town.Stage.Pointers.Press(id, at);
        town.Tick();
        return this;
    }

    public Finger Slide(float dx, float dy, int ticks = 10) => MoveTo(Position + new Vector2(dx, dy), ticks);

    public Finger MoveTo(Vector2 to, int ticks = 1)
    {
        // Read once, as Position follows the pointer: with 4 ticks the moves reach 0.25, 0.5, 0.75
        // and 1 of the way.
        var from = Position;
        for (int tick = 1; tick <= ticks; tick++)
        {
            town.Stage.Pointers.Move(id, Vector2.Lerp(from, to, tick / (float)ticks));
            town.Tick();
        }
        return this;
    }

    public Finger Rest(float seconds)
    {
        town.Wait(seconds);
        return this;
    }

    public Playtime Lift()
    {
        town.Stage.Pointers.Release(id, Position);
        return town.Tick();
    }
}
