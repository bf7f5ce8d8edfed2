// On which days of the Persian month somebody is reminded to put money aside. Records hold them as texts.

/** The day after the money came; null when nobody knows that day. */
export function dayAfterPayday(payday: number | null): string | null {
  if (!payday || payday < 1 || payday > 31) return null;
  // Not every month has a 31st.
  return payday >= 30 ? '1' : String(payday + 1);
}

export const sortedDays = (days: Iterable<string>): readonly string[] =>
  [...new Set(days)].sort((a, b) => Number(a) - Number(b));
