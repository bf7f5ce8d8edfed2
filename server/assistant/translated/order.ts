// In Persian the verb stands at the end of what it is about.

export interface Said {
  readonly persian: string;
  /** Where it stands in the text as it was typed. */
  readonly from: number;
  readonly to: number;
  /** A verb moves; a link and a stop begin something new; a question word does where another verb follows. */
  readonly kind?: 'verb' | 'link' | 'stop' | 'ask';
}

/** Where what is said with the verb at that place ends. */
function endOf(all: readonly Said[], at: number): number {
  const isVerb = (index: number) => all[index]?.kind === 'verb';
  let asked: number | undefined;
  for (let next = at + 1; next < all.length; next++) {
    const { kind } = all[next]!;
    if (kind === 'stop' || kind === 'link' || isVerb(next)) return isVerb(next) ? (asked ?? next) : next;
    if (kind === 'ask') asked ??= next;
  }
  return all.length;
}

export function inPersianOrder(all: readonly Said[]): readonly Said[] {
  const ordered: Said[] = [];
  const waiting: { readonly said: Said; readonly end: number }[] = [];
  for (const [at, said] of all.entries()) {
    for (const one of waiting.splice(0).filter((each) => each.end > at || !ordered.push(each.said))) waiting.push(one);
    // "میتونیم بخریم": only the second moves.
    if (said.kind === 'verb' && all[at + 1]?.kind !== 'verb') waiting.push({ said, end: endOf(all, at) });
    else ordered.push(said);
  }
  return [...ordered, ...waiting.map(({ said }) => said)];
}
