// Who gave money to whom, where it is told in Arabic or English: "رضا رجعلي مليونين", "Mina lent me 2m".
import { arabicVerb } from '../lexicon/arabic-verbs.ts';
import type { Mark } from '../lexicon/read.ts';
import type { Reading } from '../reading.ts';
import { spelled, wordSet } from '../words/spelling.ts';

const taking: ReadonlySet<Mark> = new Set(['borrowed', 'got', 'took']);
const giving: ReadonlySet<Mark> = new Set(['lent', 'gave', 'paid', 'gaveBack', 'came']);
const toUs = wordSet('me us لي لنا لنا إلي إلنا');
const to = spelled('إلى');
const ours = new Set('i we ive weve'.split(' '));

/** Whether money came in by what was done; undefined where no deed tells. */
export function cameInByDeed({ words, heard, pieces, unknown }: Reading): boolean | undefined {
  const deeds = heard.filter(({ marks, from }) => {
    const { word } = words[from]!;
    const isForeign = (/^[a-z]/.test(word) && word !== 'back') || arabicVerb(word) !== undefined;
    return isForeign && marks.some((mark) => taking.has(mark) || giving.has(mark));
  });
  // "أقرضت حيدر مليونين، يرجعها بعد شهر": what is to follow tells nothing of who gave.
  const isLoan = deeds[0]?.marks.some((mark) => mark === 'lent' || mark === 'borrowed');
  const deed = isLoan ? deeds[0] : deeds.at(-1);
  if (!deed) return;
  const before = words.slice(0, deed.from);
  const verb = arabicVerb(words[deed.from]!.word);
  const isNamed =
    pieces.some(({ to }) => to === deed.from) ||
    unknown.some((word) => word === before.at(-1)) ||
    verb?.isOurs === false;
  // "إلي" is to me, "إلى مينا" to her.
  const isTo = (word: string, at: number) =>
    toUs.has(word) &&
    !(word === to && (pieces.some(({ from }) => from === at + 1) || unknown.includes(words[at + 1]!)));
  const isOurs = before.some(({ word }) => ours.has(word)) || !isNamed;
  const isToUs =
    verb?.isToUs === true ||
    words.slice(deed.from, isLoan ? deeds[1]?.from : undefined).some(({ word }, at) => isTo(word, deed.from + at));
  // "استلمت" is to get, "وصل" to come.
  const isTaken = deed.marks.some((mark) => taking.has(mark)) || (deed.marks.includes('came') && verb?.isOurs === true);
  return isTaken ? isOurs : isToUs || !isOurs;
}
