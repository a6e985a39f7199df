using WindowsRegistry = Microsoft.Win32.Registry;
using static System.Environment;

namespace Zephra;

/// <summary>
/// Registers the URL scheme of the game's links with the operating system, so that they open the game. On a Mac the app's bundle does that.
/// </summary>
public static class OwnLinks
{
    static string Scheme => DeepLinkReceiver.CurrentAppUrl.Split(':')[0];

    /// <summary>Called at every start, as the player may have moved the game to another folder.</summary>
    public static void Register()
    {
        if (OperatingSystem.IsWindows())
        {
            using var scheme = WindowsRegistry.CurrentUser.CreateSubKey($@"Software\Classes\{Scheme}");
            scheme.SetValue("", "URL:Zephra");
            scheme.SetValue("URL Protocol", "");
            using var command = scheme.CreateSubKey(@"shell\open\command");
            command.SetValue("", $"\"{Programs.Own}\" \"%1\"");
        }
        else if (OperatingSystem.IsLinux())
        {
            string data = GetFolderPath(SpecialFolder.LocalApplicationData, SpecialFolderOption.DoNotVerify),
                name = $"{Scheme}.desktop", file = Path.Combine(data, "applications", name), text = Entry(Programs.Own);
            if (File.Exists(file) && File.ReadAllText(file) == text) return;
            SafeFile.Write(file, text);
            Programs.Run("/usr/bin/env", "xdg-mime", "default", name, $"x-scheme-handler/{Scheme}");
        }
    }

    /// <summary>Returns the text of the .desktop file for Linux.</summary>
    internal static string Entry(string program) => $"""
        [Desktop Entry]
        Type=Application
        Name=Zephra
        Exec={Word(program)} %u
        MimeType=x-scheme-handler/{Scheme};
        NoDisplay=true

        """;

    /// <summary>
    /// Writes a path for the command line in a .desktop file. It's quoted only if it has special characters, as some desktops don't
    /// understand quotes.
    /// </summary>
    static string Word(string program)
    {
        const string reserved = " \t\n\"'\\><~|&;$*?#()`";
        string name = program.Replace("%", "%%");
        if (name.AsSpan().IndexOfAny(reserved) < 0) return name;
        foreach (char special in "\\\"`$") name = name.Replace($"{special}", $"\\{special}");
        return $"\"{name.Replace("\\", "\\\\").Replace("\n", "\\n")}\"";
    }
}
