/*
 * Turns an exception that ended the start into advice in the player's language, and on Windows
 * puts it in a message box. Show asks Advice for the text, using the language found from the
 * system's codes, and Advice picks one of three prepared texts by the kind of exception. A null
 * from Advice means silence, so no box appears. The texts are compiled in and nothing is read from
 * disk here, so the advice still works when the content folder is absent.
 */
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Graphics;
using Wuvi.Engine.Host;

namespace Wuvi.Desktop;

/// <summary>
/// Tells whoever has double-clicked the game in vain what to do. The words stand here, for the content may be what is missing.
/// </summary>
public static class FailedStart
{
    /// <summary>
    /// The kind handed to MessageBox: 0x10 gives the error icon and 0x10000 brings the box to the
    /// front.
    /// </summary>
    const uint ErrorInFront = 0x10010;

    /// <summary>
    /// Advice looks a language up here without a fallback, so each name it may be given needs an
    /// entry, or the lookup throws while a failure is being reported. The three texts are told
    /// apart by their order.
    /// </summary>
    static readonly Dictionary<string, (string Incomplete, string NoGraphics, string Other)> words = new()
    {
        [Surroundings.English] = (
            "Wuvi cannot find its other files. Please unpack the whole folder first: right-click the downloaded file and "
                + "choose “Extract All”. Then start Wuvi in the new folder.",
            "Wuvi cannot draw on this computer. Please install the newest driver for its graphics card (with OpenGL).",
            "Wuvi has to stop here."),
        ["German"] = (
            "Wuvi findet seine übrigen Dateien nicht. Bitte entpacken Sie zuerst den ganzen Ordner: Klicken Sie mit der rechten "
                + "Maustaste auf die heruntergeladene Datei und wählen Sie „Alle extrahieren“. Starten Sie Wuvi dann im neuen Ordner.",
            "Wuvi kann auf diesem Computer nicht zeichnen. Bitte installieren Sie den neuesten Treiber für die Grafikkarte "
                + "(mit OpenGL).",
            "Wuvi muss hier aufhören."),
        ["Spanish"] = (
            "Wuvi no encuentra sus otros archivos. Descomprima primero toda la carpeta: haga clic con el botón derecho en el "
                + "archivo descargado y elija «Extraer todo». Después abra Wuvi en la carpeta nueva.",
            "Wuvi no puede dibujar en este equipo. Instale el controlador más reciente de la tarjeta gráfica (con OpenGL).",
            "Wuvi tiene que parar aquí."),
        ["French"] = (
            "Wuvi ne trouve pas ses autres fichiers. Veuillez d’abord décompresser tout le dossier : faites un clic droit sur "
                + "le fichier téléchargé et choisissez « Extraire tout ». Ouvrez ensuite Wuvi dans le nouveau dossier.",
            "Wuvi ne peut pas dessiner sur cet ordinateur. Veuillez installer le pilote le plus récent de la carte graphique "
                + "(avec OpenGL).",
            "Wuvi doit s’arrêter ici."),
        ["Portuguese"] = (
            "O Wuvi não encontra os seus outros arquivos. Primeiro extraia a pasta inteira: clique com o botão direito no "
                + "arquivo baixado e escolha “Extrair Tudo”. Depois abra o Wuvi na pasta nova.",
            "O Wuvi não consegue desenhar neste computador. Instale o driver mais recente da placa de vídeo (com OpenGL).",
            "O Wuvi precisa parar aqui."),
    };

    /// <summary>None when the game is open already: whoever double-clicks once more needs no words in front of it.</summary>
    public static string? Advice(Exception failure, string language)
    {
        // This comes before the kind of failure is looked at, so the language must be known even
        // when the answer will be null.
        var (incomplete, noGraphics, other) = words[language];
        // The first arm that fits wins. GetBaseException digs out the innermost cause, so a
        // DirectoryNotFoundException wrapped in two others still counts as incomplete files. A
        // UsageException without IsOpenAlready and without such a cause reaches the last arm,
        // which adds its own untranslated message.
        return failure switch
        {
            UsageException { IsOpenAlready: true } => null,
            NoSuitableGraphicsDeviceException => noGraphics,
            // The framework says in its own way that it lacks a library.
            TypeInitializationException => incomplete,
            _ when failure.GetBaseException() is DirectoryNotFoundException or DllNotFoundException or InvalidDataException => incomplete,
            _ => $"{other}\n\n{failure.Message}",
        };
    }

    /// <summary>In a box of its own on Windows, where a game has no console.</summary>
    public static void Show(Exception failure)
    {
        // On other systems the check stops at its first half, so neither the language nor user32
        // is touched. The call returns only when the player has closed the box.
        if (OperatingSystem.IsWindows() && Advice(failure, Surroundings.LanguageOf(SystemLanguage.Codes)) is { } advice)
            _ = MessageBox(0, advice, "Wuvi", ErrorInFront);
    }

    /// <summary>
    /// The W entry point and the Unicode character set belong together; they carry the umlauts and
    /// curly quotes of the texts intact. An owner of 0 means that the box belongs to no window.
    /// </summary>
    [DllImport("user32", EntryPoint = "MessageBoxW", CharSet = CharSet.Unicode)]
    static extern int MessageBox(nint owner, string text, string title, uint kind);
}
