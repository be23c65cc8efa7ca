using System.Globalization;

namespace Quillmoor.Game;

/// <summary>Formats download speeds for players.</summary>
public static class DownloadSpeed
{
    /// <param name="bytes">Received within about the last second.</param>
    /// <returns>Nothing for copies on the player's own machine.</returns>
    public static string ToText(long bytes)
    {
        if (AppConfig.IsOwnServer)
        {
            return "";
        }

        const double kilo = 1024;
        var bits = bytes * 8.0;
        var (format, value) = bits > kilo * kilo ? ("({0:0.0}Mbps)", bits / kilo / kilo)
            : bits > kilo ? ("({0:0.0}Kbps)", bits / kilo)
            : ("({0:0.000}Kbps)", bits / kilo);
        return string.Format(CultureInfo.InvariantCulture, format, value);
    }
}
