namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>A ticket machine. Its screen shows one journey after the other, and a tap prints the ticket for the one that is seen.</summary>
public sealed class IOTicketMachineAdvance : IOTapTarget, IStartsAnew
{
    const float SecondsForEach = 2, SecondsToPrint = 1;

    /// <summary>The screen, which shows a journey.</summary>
    [Own] public SpriteRenderer displayRenderer = null!;

    /// <summary>What the screen shows: the first once, and then the others again and again.</summary>
    public List<Sprite> spritesOfTicket = [];

    /// <summary>The tickets, one for each picture on the screen.</summary>
    public List<Template> tickets = [];

    /// <summary>Shows the ticket itself.</summary>
    [Own] public SpriteRenderer spriteRenderer = null!;

    /// <summary>Where tickets come out.</summary>
    [Place] public Vector2 ticketSpawnPos;

    /// <summary>Heard while it prints.</summary>
    [SoundKey] public string? sound;

    [Own] Animator? anim;
    Sprite?[] pictures = [];

    /// <summary>The ticket for the journey that is on the screen.</summary>
    public Template? ticket { get; private set; }

    public override void Init()
    {
        base.Init();
        anim = Get<Animator>();
        pictures = [.. tickets.Select(ticket => ticket.Root.GetBelow<SpriteRenderer>()?.sprite)];
        Run(ShowTickets());
    }

    /// <summary>It prints what the child has seen, even if the screen goes on meanwhile.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        anim?.RestartIfItHas("anim1");
        iSystem.Audio.PlayOneShot(sound);
        if (ticket is { } seen)
            this.After(Wait.Seconds(SecondsToPrint), () => this.PrintTicket(seen, Node.ToWorld(new(ticketSpawnPos, 0))));
        return true;
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (tickets.Count != spritesOfTicket.Count)
            check.Mistake(nameof(tickets), $"there have to be {spritesOfTicket.Count}, one for each picture");
    }

    Steps ShowTickets()
    {
        for (int next = 0; next < spritesOfTicket.Count; next = next + 1 < spritesOfTicket.Count ? next + 1 : 1)
        {
            ticket = tickets[next];
            (displayRenderer.sprite, spriteRenderer.sprite) = (spritesOfTicket[next], pictures[next]);
            if (spritesOfTicket.Count == 1) yield break;
            yield return Wait.Seconds(SecondsForEach);
        }
    }
}
