using Wuvi.Kit.Machines;
using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Hotel.Lobby;

/// <summary>
/// A soft ice machine. A tap shows its flavours on a panel, and the one that is tapped there runs into a cone, which waits under the spout.
/// The next is made when that has been taken.
/// </summary>
public sealed class SoftyMiniGame : IOTapTarget
{
    const float SecondsOfFlow = 2, SecondsOfMachine = 3;
    const int Puffs = 8;

    /// <summary>The panel with a <see cref="Softy"/> for each flavour.</summary>
    [Own] public GamePanel selectionScreen = null!;

    /// <summary>The spout, under which the cone stands.</summary>
    [Own] public OutputSlot SpawnPoint = null!;

    /// <summary>Plays "anim1" while a cone is filled; without it the cone is there at once.</summary>
    [Own] public Animator? icecreamAnim;

    /// <summary>Its lights, which show the two colours of the last flavour.</summary>
    [Own] public SpriteRenderer flavourOne = null!, flavourTwo = null!;

    /// <summary>The ice that runs on the panel, in the same colours.</summary>
    [Own] public List<SpriteRenderer> iceOne = [], iceTwo = [];

    /// <summary>Heard when it begins, and when the cone is half full.</summary>
    [SoundKey] public string? softySound, machineSound;

    /// <summary>The puff out of which the cone comes.</summary>
    [Own] public Particles? poof;

    Link<IObject> taken;

    /// <summary>What is running into the cone.</summary>
    Template? wanted;

    /// <summary>A cone waits at the spout.</summary>
    public bool isSoftyExist => SpawnPoint.Thing != null;

    public override bool IsAtRest => base.IsAtRest && wanted == null;

    /// <summary>A tap that has just taken the cone is not meant for the machine behind it.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (taken.Value?.TouchCollider.Reaches(point) == true) return false;
        if (!selectionScreen.IsMoving) selectionScreen.Open();
        return true;
    }

    /// <summary>Fills a cone with that flavour. Whoever asks for another one meanwhile gets that, and still one cone.</summary>
    public Steps SpawnSofty(Template softy, Tint colourOne, Tint colourTwo)
    {
        Colour(colourOne, colourTwo);
        bool isRunning = wanted != null;
        wanted = softy;
        if (icecreamAnim != null)
        {
            iSystem.Audio.PlayOneShot(softySound);
            if (isRunning) yield break;
            icecreamAnim.Restart("anim1");
            yield return SpawnPoint.Working(SecondsOfFlow);
            iSystem.Audio.PlayOneShot(machineSound);
            yield return SpawnPoint.Working(SecondsOfMachine);
        }
        (softy, wanted) = (wanted, null);
        if (isSoftyExist) yield break;
        poof?.Burst(Puffs);
        SpawnPoint.Give(softy);
        CloseAllGame();
    }

    /// <summary>The panel leaves.</summary>
    public void CloseAllGame() => selectionScreen.Close();

    /// <summary>No flavour is to be had before the waiting cone is taken, so the child is shown that.</summary>
    public void PointOutSofty()
    {
        CloseAllGame();
        SpawnPoint.Thing?.Node.SayNo();
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is not IObject thing) return;
        taken = thing;
        this.HopOutIfOnlyTapped(thing);
    }

    [Saved("flavourOne")]
    Tint ColourOne
    {
        get => flavourOne.tint;
        set => Colour(value, flavourTwo.tint);
    }

    [Saved("flavourTwo")]
    Tint ColourTwo
    {
        get => flavourTwo.tint;
        set => Colour(flavourOne.tint, value);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(icecreamAnim), icecreamAnim, "anim1");
    }

    void Colour(Tint one, Tint two)
    {
        (flavourOne.tint, flavourTwo.tint) = (one, two);
        foreach (var ice in iceOne) ice.tint = one;
        foreach (var ice in iceTwo) ice.tint = two;
    }
}
