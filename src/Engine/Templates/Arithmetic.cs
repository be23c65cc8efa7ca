/*
 * Reads an expression by recursive descent: TryEvaluate calls Sum, which joins the results of
 * Product, which joins those of Factor, so * and / bind tighter than + and -. Each consumes what
 * it understood from the front of _rest, and the blanks after it. A syntax error only sets
 * _failed; parsing runs on and TryEvaluate decides at the end.
 */
using System.Globalization;

namespace Quillmoor.Engine;

/// <summary>Evaluates numbers in templates, with + - * / and parentheses, such as "300-24*2".</summary>
internal ref struct Arithmetic
{
    private ReadOnlySpan<char> _rest;
    private bool _failed;

    public static bool TryEvaluate(string text, out double value)
    {
        // A plain number ends here, including forms such as 1e3 that Factor can't read.
        if (double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value))
        {
            return true;
        }

        var reader = new Arithmetic { _rest = text.AsSpan().Trim() };
        value = reader.Sum();
        // Leftover text, as in "2)", and a result that isn't finite, as from 1/0, also fail; value
        // is set even then.
        return !reader._failed && reader._rest.IsEmpty && double.IsFinite(value);
    }

    private double Sum()
    {
        var value = Product();
        while (true)
        {
            if (Take('+'))
            {
                value += Product();
            }
            else if (Take('-'))
            {
                // For "300-24*2" this subtracts the finished product 48 from 300, giving 252.
                value -= Product();
            }
            else
            {
                return value;
            }
        }
    }

    private double Product()
    {
        var value = Factor();
        while (true)
        {
            if (Take('*'))
            {
                value *= Factor();
            }
            else if (Take('/'))
            {
                value /= Factor();
            }
            else
            {
                return value;
            }
        }
    }

    private double Factor()
    {
        if (Take('-'))
        {
            return -Factor();
        }

        if (Take('('))
        {
            var inner = Sum();
            _failed |= !Take(')');
            return inner;
        }

        var length = 0;
        while (length < _rest.Length && (char.IsAsciiDigit(_rest[length]) || _rest[length] == '.'))
        {
            length++;
        }

        // Without a digit or point the length is 0, and parsing the empty span fails.
        _failed |= !double.TryParse(_rest[..length], NumberStyles.Float, CultureInfo.InvariantCulture, out var value);
        _rest = _rest[length..].TrimStart();
        return value;
    }

    private bool Take(char sign)
    {
        if (_rest.IsEmpty || _rest[0] != sign)
        {
            return false;
        }

        _rest = _rest[1..].TrimStart();
        return true;
    }
}
