namespace Wuvi.Kit.Machines;

/// <summary>Gives only so many things, such as a box of tissues, and is full again at the next visit.</summary>
public class Instantiation_Limit : IOInstantiate, IStartsAnew
{
    /// <summary>How many things it gives in a visit.</summary>
    public int limit = 3;

    /// <summary>Seen for as long as there is something to take.</summary>
    [Own] public SpriteRenderer? tissuesprite;

    /// <summary>How many things it has given during this visit.</summary>
    public int copies { get; private set; }

    public override void Init()
    {
        base.Init();
        Refill();
    }

    /// <param name="given">So many are missing already.</param>
    public void Refill(int given = 0)
    {
        copies = Math.Clamp(given, 0, limit);
        tissuesprite?.Node.Visible = copies < limit;
    }

    /// <summary>Where nothing is left to be seen, there is nothing to say no to.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId)
    {
        if (copies >= limit)
        {
            if (tissuesprite == null) ShowRefusal();
            return null;
        }
        copies++;
        if (copies == limit) tissuesprite?.Node.Visible = false;
        return base.OnPointerDown(point, pointerId);
    }
}
