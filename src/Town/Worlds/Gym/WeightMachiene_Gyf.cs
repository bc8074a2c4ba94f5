using Wuvi.Characters;

namespace Wuvi.Worlds.Gym;

/// <summary>
/// Counts up to the weight of whoever stands on it, who then is proud of it or startled, and pulls a face itself. It shows what all who
/// stand there weigh together.
/// </summary>
public sealed class WeightMachiene_Gyf : StationForPeople, IStartsAnew
{
    const int HeaviestLight = 46;
    const float ReactionSeconds = 2, LaughingSeconds = 1.6f;

    /// <summary>The display that shows the weight.</summary>
    [Own] public Label? TextObject;

    /// <summary>The face that the machine pulls.</summary>
    [Own] public SpriteRenderer? machieneEmote;

    /// <summary>Its face after a light weight, and after a heavy one.</summary>
    public Sprite? happySprite, sadSprite;

    /// <summary>"anim1" while somebody stands there, and "anim0" at rest. Left out, its own.</summary>
    [Own] public Animator? animator;

    /// <summary>Heard when it weighs.</summary>
    [SoundKey] public string? weighingsound;

    Link<IObject> itemOnMachine;
    Link<CharacterBehaviour> character;
    TimedTask? counting;

    /// <summary>The weight of whoever came last.</summary>
    public int weight { get; private set; }

    IEnumerable<CharacterBehaviour> Standing => Node.HeldObjects().OfType<CharacterBehaviour>();

    public override void Init()
    {
        base.Init();
        animator ??= Get<Animator>();
        Display(weight);
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (child is CharacterBehaviour leaver) leaver.SetCharacterAnimation("lough_pose", LaughingSeconds);
        counting?.Stop();
        List<CharacterBehaviour> others = [.. Standing];
        if (child == itemOnMachine.Value) (itemOnMachine, weight) = (others.LastOrDefault(), others.Count == 0 ? 0 : WeightOf(others[^1]));
        Display(others.Sum(WeightOf));
        if (others.Count == 0) animator?.Play("anim0");
        base.OnChildRemoved(child);
    }

    /// <summary>It counts on from what those weigh who stand there already.</summary>
    public void WeightMeasure(Collider collider, string name)
    {
        weight = WeightOf(collider, name);
        int others = Standing.Where(other => other != itemOnMachine.Value).Sum(WeightOf);
        RunAnew(ref counting, IncreaseNumber(others, others + weight));
    }

    public Steps IncreaseNumber(int number, int maxNumber)
    {
        while (number < maxNumber)
        {
            Display(++number);
            yield return Wait.Frame;
        }
        bool isLight = weight <= HeaviestLight;
        if (character.Value is { } weighed)
        {
            weighed.SetCharacterAnimation(isLight ? "thumsup" : "shock_pose", ReactionSeconds);
            yield return Wait.Seconds(ReactionSeconds);
            weighed = character.Value;
            weighed?.SetCharacterAnimation("lough_pose", LaughingSeconds);
        }
        if ((isLight ? happySprite : sadSprite) is { } face) machieneEmote?.sprite = face;
    }

    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        iSystem.Audio.PlayOneShot(weighingsound);
    }

    protected override void Take(CharacterBehaviour someone)
    {
        (character, itemOnMachine) = (someone, someone);
        animator?.Play("anim1");
        WeightMeasure(someone.MainCollider, someone.PreferredGuid);
    }

    static int WeightOf(CharacterBehaviour someone) => WeightOf(someone.MainCollider, someone.PreferredGuid);

    /// <summary>Tens for the size, and a digit that is the person's own: the same person always weighs the same.</summary>
    static int WeightOf(Collider collider, string name)
    {
        int digit = name.Aggregate(0, (sum, letter) => (sum * 31 + letter) % 9973) % 10;
        var size = collider.shape.Size;
        return digit + 10 * (int)MathF.Round(Math.Max(size.X, size.Y));
    }

    void Display(int number) => TextObject?.Number = number;
}
