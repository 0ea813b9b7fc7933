/*
 * Gives the game the desktop's language, clipboard and browser, and plays its music. Music holds
 * the wish and HasMusic whether there is a track to play. Update compares the wish with the
 * stream, and loads the track only when it is first wanted, so a run without music opens no sound
 * device.
 */
using System.ComponentModel;
using System.Diagnostics;
using System.Globalization;
using Raylib_cs;

namespace Musette.Desktop;

sealed class DesktopDevice(string musicFile, ILog log) : IDevice, IDisposable
{
    Music? track;

    public string Language => CultureInfo.CurrentUICulture.TwoLetterISOLanguageName;

    public string Clipboard
    {
        get => Raylib.GetClipboardText_() ?? "";
        set => Raylib.SetClipboardText(value);
    }

    /// <summary>
    /// At first this says only that the file exists. Load sets it to false on failure, which also
    /// keeps Update from trying again each frame.
    /// </summary>
    public bool HasMusic { get; private set; } = File.Exists(musicFile);

    public bool Music { get; set; }

    public bool OpenBrowser(Uri address)
    {
        // The shell would open a file or a program just as gladly.
        if (address.Scheme is not ("http" or "https"))
            return false;
        try
        {
            using var browser = Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true });
            return true;
        }
        catch (Win32Exception)
        {
            return false;
        }
    }

    /// <summary>Keeps the music going; once a frame.</summary>
    public void Update()
    {
        if (Music && HasMusic && track is null)
            Load();
        if (track is not { } music)
            return;
        if (Music != Raylib.IsMusicStreamPlaying(music))
            (Music ? Raylib.ResumeMusicStream : (Action<Music>)Raylib.PauseMusicStream)(music);
        // Raylib plays a stream from small buffers, which run dry unless this call refills them.
        Raylib.UpdateMusicStream(music);
    }

    public void Dispose()
    {
        // The stream goes before the device that it plays on.
        if (track is { } music)
            Raylib.UnloadMusicStream(music);
        if (Raylib.IsAudioDeviceReady())
            Raylib.CloseAudioDevice();
    }

    void Load()
    {
        Raylib.InitAudioDevice();
        // The track is kept only if device and stream are both good; otherwise it stays null,
        // which the next step reads as failure.
        if (Raylib.IsAudioDeviceReady() && Raylib.LoadMusicStream(musicFile) is var music && Raylib.IsMusicValid(music))
            Raylib.PlayMusicStream((track = music).Value);
        HasMusic = track is not null;
        if (!HasMusic)
            log.Write("No music: the track is damaged or there is no sound device.");
    }
}
