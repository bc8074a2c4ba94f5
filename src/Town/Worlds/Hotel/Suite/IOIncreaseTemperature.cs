using Wuvi.Characters;

namespace Wuvi.Worlds.Hotel.Suite;

/// <summary>A thermostat. While it is set to cold, whoever is put down on the room's floor shivers.</summary>
public sealed class IOIncreaseTemperature : IOSimple
{
    const int Coldest = 15, Cold = 18, Hottest = 35;

    /// <summary>Shows the temperature.</summary>
    [Own] public Label Temperature = null!;

    /// <summary>What people play when they are cold.</summary>
    public string playAnim = "";

    /// <summary>Heard at every change.</summary>
    [SoundKey] public string? buttonSound;

    /// <summary>A column that rises and sinks, for whoever cannot read the number.</summary>
    [Own] public Node? column;

    /// <summary>Who feels it: from freezing to sweating.</summary>
    public List<Sprite> faces = [];

    /// <summary>Shows one of the faces.</summary>
    [Own] public SpriteRenderer? face;

    /// <summary>0 as long as nobody has changed it, and then nobody minds.</summary>
    public int temp { get; private set; }

    bool IsCold => temp is >= Coldest and <= Cold;

    public override void Init() => ShowPicture();

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    /// <summary>For the two buttons. At either end it only shakes its head, without a sound.</summary>
    public void ChangeTemperature(bool isUp)
    {
        int shown = (int)Temperature.Number;
        if (shown == (isUp ? Hottest : Coldest))
        {
            Node.SayNo("");
            return;
        }
        bool wasCold = IsCold;
        Set(shown + (isUp ? 1 : -1));
        Log.Info($"Temperature {temp}");
        iSystem.Audio.PlayOneShot(buttonSound);
        if (!IsCold || wasCold) return;
        foreach (var someone in iSystem.Objects.FindAll(thing => thing is { IsCharacter: true, Parent: null, IsSelected: false }))
            OnCharacterEntered(someone);
    }

    /// <summary>Told by the floor.</summary>
    public void OnCharacterEntered(IObject thing)
    {
        if (IsCold && playAnim != "" && thing is CharacterBehaviour someone)
            someone.SetCharacterAnimation(playAnim, characterAnimDurationOnHandlingCharacter);
    }

    [Saved("temperature", OnlyIfSet = true)]
    int Degrees
    {
        get => temp;
        set => Set(Math.Clamp(value, Coldest, Hottest));
    }

    void Set(int degrees)
    {
        Temperature.Number = temp = degrees;
        ShowPicture();
    }

    void ShowPicture()
    {
        float share = ((float)Temperature.Number - Coldest) / (Hottest - Coldest);
        column?.Scale = new(1, 0.28f + 0.72f * share);
        if (faces.Count > 0)
            face?.sprite = faces[Temperature.Number <= Cold ? 0 : (int)Math.Min(1 + share * (faces.Count - 1), faces.Count - 1)];
    }
}
