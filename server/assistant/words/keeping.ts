// What was found out about a word once, kept for the next time.

const most = 20_000;

export function keeping<Found>(find: (word: string) => Found): (word: string) => Found {
  const known = new Map<string, Found>();
  return (word) => {
    const held = known.get(word);
    if (held !== undefined) return held;
    const found = find(word);
    if (known.size > most) known.clear();
    known.set(word, found);
    return found;
  };
}
