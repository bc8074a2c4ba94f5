namespace Wuvi.Kit.Gadgets;

/// <summary>A box that a tap turns into the pacifier in it.</summary>
public sealed class IOPacifierBox : IOWrapping
{
    const float OpeningSeconds = 0.2f;

    /// <summary>What is in it.</summary>
    public Template pacifier = null!;

    bool isOpening;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!isOpening && !IsOpened) Run(ShowPacifier());
        return true;
    }

    Steps ShowPacifier()
    {
        try
        {
            isOpening = true;
            yield return Wait.Seconds(OpeningSeconds);
        }
        finally
        {
            isOpening = false;
        }
        if (!IsSelected) Unwrap(pacifier, 0);
    }
}
