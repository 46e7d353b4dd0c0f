/*
 * Makes the scopes and loops that decide who acts. Disposing a Turn puts back s_Acting and lowers
 * s_Turns, which Act had raised, so nested scopes must end in reverse order, each once. TurnsOfAll
 * opens such a turn for each member it visits; StandingHeroes only looks and leaves both fields
 * alone.
 */
using Veyldrift.Net;

namespace Veyldrift.Contracts;

public static partial class Party
{
    /// <summary>Gives the turn back to whoever had it before.</summary>
    public readonly struct Turn : IDisposable
    {
        private readonly Member? m_Before;

        internal Turn(Member before) => m_Before = before;

        public void Dispose()
        {
            // Null only in a default Turn, which ends nothing; MoveNext relies on that before its
            // first member.
            if (m_Before is null)
                return;

            s_Acting = m_Before;
            s_Turns--;
        }
    }

    public readonly struct UnheardTurn(Turn turn, NetHooks.SilenceScope silence) : IDisposable
    {
        public void Dispose()
        {
            silence.Dispose();
            turn.Dispose();
        }
    }

    public readonly struct TurnsOfAll
    {
        public Enumerator GetEnumerator() => new();

        public struct Enumerator : IDisposable
        {
            private int m_Count;
            private Turn m_Turn;

            public readonly Member Current => s_Members[m_Count - 1];

            public bool MoveNext()
            {
                m_Turn.Dispose();
                // Cleared so that the Dispose at the loop's end cannot lower s_Turns a second
                // time.
                m_Turn = default;
                // Size is asked anew at each step: alone it is 1, so the second call stops with
                // m_Count at 1.
                if (m_Count >= Size)
                    return false;

                m_Turn = Act(s_Members[m_Count++]);
                return true;
            }

            public readonly void Dispose() => m_Turn.Dispose();
        }
    }

    public readonly struct StandingHeroes
    {
        public Enumerator GetEnumerator() => new();

        public struct Enumerator
        {
            private int m_Next;

            public IPlayer Current { get; private set; }

            public bool MoveNext()
            {
                // Goes by places, not by Size: with the host down, the first call skips place 0
                // and yields the friend.
                while (m_Next < s_Members.Length)
                {
                    if (s_Members[m_Next++].LivingHero.OrNone() is not { } hero)
                        continue;

                    Current = hero;
                    return true;
                }

                return false;
            }
        }
    }
}
