namespace Wuvi.Characters.Effects;

public enum Emoji { Happy, Sad, Yakk, Love, Sleeping, Yummy, Hi }

/// <summary>Lets the symbol of a feeling rise beside the head.</summary>
public sealed class Emoticons : Component, IUpdates
{
    static readonly Vector2 BesideHead = new(-0.95f, 1.3f);

    static readonly Dictionary<string, Emoji> OfClips = new()
    {
        ["happy_pose"] = Emoji.Happy, ["sad"] = Emoji.Sad, ["crying"] = Emoji.Sad, ["love"] = Emoji.Love,
        ["Idle_Static tapped"] = Emoji.Hi, ["sit tapped"] = Emoji.Hi,
    };

    /// <summary>One symbol for each <see cref="Emoji"/>, in its order.</summary>
    public Sprite[] emojiData = [];

    /// <summary>Lets the symbols rise.</summary>
    [Own] public Particles particleSystem = null!;

    string? lastClip;

    [field: Own] CharacterBehaviour character => field ??= Get<CharacterBehaviour>()!;

    /// <summary>The feeling whose symbol is in the air.</summary>
    public Emoji? Shown => particleSystem.Count > 0 ? (Emoji)Array.IndexOf(emojiData, particleSystem.sprite) : null;

    /// <summary>Shows the feeling that belongs to a clip. Clips cannot ask for it themselves: figures on posters play them too.</summary>
    public void Update()
    {
        if (character.animator.CurrentClip is not { } clip || clip == lastClip) return;
        lastClip = clip;
        if (OfClips.TryGetValue(clip, out var emoji)) ShowEmotions(emoji);
    }

    public void ShowEmotions(Emoji emoji)
    {
        if (Shown == emoji) return;
        particleSystem.Clear();
        particleSystem.sprite = emojiData[(int)emoji];
        var head = character.Rig["head"].Node;
        var place = head.ToWorld(new(BesideHead, 0)).AsVector2();
        // Of somebody who lies down, that side may be below the bed.
        place.Y = Math.Max(place.Y, 2 * head.Position.Y - place.Y);
        particleSystem.Emit(place);
    }
}
