// Persian verbs as they are said, made from their stems: "خرج+کرد/کن" is "خرج کردیم", "خرج می‌کنیم" and "خرج کنیم".

export type Who = 'me' | 'we' | 'you' | 'he' | 'they';
export type Tense = 'then' | 'now' | 'wish';

export interface PersianVerb {
  /** "خرج" of "خرج کرد"; empty for a verb of one word. */
  readonly before: string;
  readonly past: string;
  readonly present: string;
}

export function persianVerb(text: string): PersianVerb {
  const [, before = '', past = '', present = ''] = /^(?:(.+)\+)?(.+)\/(.+)$/.exec(text) ?? [];
  return { before: before.replaceAll('_', ' '), past, present };
}

const ends: Readonly<Record<Who, string>> = { me: 'م', we: 'یم', you: 'ی', he: 'ه', they: 'ن' };
/** "میاد", "نیومد", "بیاد" */
const isVowel = (stem: string) => /^[او]/.test(stem);
const begun = (start: string, stem: string) => (start && isVowel(stem) ? `${start}ی` : start) + stem;

/** "دارم" needs no "می", "برمیدارم" does. */
const isBare = ({ before, present }: PersianVerb) => present === 'دار' && !isPrefix(before);
/** "برداشتم", "درمیارم" are one word. */
const isPrefix = (before: string) => before === 'بر' || before === 'در';

function formOf(verb: PersianVerb, tense: Tense, who: Who, isNot: boolean): string {
  const { before, past, present } = verb;
  const no = isNot ? 'ن' : '';
  // What he did not do, he has not done yet.
  if (tense === 'then') return begun(no, past) + (who !== 'he' ? ends[who] : isNot ? 'ه' : '');
  const end = who === 'he' && /ا$/.test(present) ? 'د' : ends[who];
  if (tense === 'now' || isBare(verb)) return `${no}${isBare(verb) ? '' : 'می'}${present}${end}`;
  return begun(no || ((before && present === 'کن') || before === 'بر' ? '' : 'ب'), present) + end;
}

/** "بدهکارم": it is so, and nothing is done. */
const isState = ({ present }: PersianVerb, tense: Tense) => present === '-' && tense === 'now';

export const conjugated = (verb: PersianVerb, tense: Tense, who: Who, isNot = false): string =>
  isState(verb, tense)
    ? `${verb.before}${ends[who]}`
    : [verb.before, formOf(verb, tense, who, isNot)].filter(Boolean).join(isPrefix(verb.before) ? '' : ' ');
