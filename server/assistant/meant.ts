// What somebody meant, said again in plain words.
import type { AppLanguage } from '#core/model/language.ts';
import { goesOnWith, type Impression, impressionOf } from './ear/index.ts';
import { goneOn, isTold } from './plain/going-on.ts';
import { inPlainWords } from './plain/index.ts';
import { isUsualFor } from './plain/usual.ts';
import type { Marks, Meant } from './plain/ways.ts';
import { languageOf } from './reading.ts';
import type { Names } from './translated/arabic.ts';
import { inPersianFrom, sentenceInPersianFrom } from './translated/index.ts';
import type { Turn } from './turns.ts';

export interface Said extends Meant, Impression {
  readonly goesOn: boolean;
  /** Before it something was told. */
  readonly isAfterNews: boolean;
}

/** Whether an earlier question was answered as what it sounds like. */
const isAnsweredAs = ({ form }: Meant, { plain, intent }: Turn) => plain !== null || isUsualFor(form, intent);

/** A sentence with what it takes over from those before, the newest of which comes first. */
export function meantBy(text: string, turns: readonly Turn[]): Said | undefined {
  let last: Said | undefined;
  for (const turn of turns.toReversed()) {
    const said = heardAfter(last, turn.question);
    last = said && isAnsweredAs(said, turn) ? said : undefined;
  }
  return heardAfter(last, text);
}

function heardAfter(last: Said | undefined, text: string): Said | undefined {
  const before = last && goesOnWith(text, last.form) > 0.5 ? last : undefined;
  const impression = impressionOf(text, before?.form);
  if (!impression) return;
  const isAfterNews = last !== undefined && isTold(last.form);
  return { ...impression, ...goneOn(before, { ...impression, text }), goesOn: before !== undefined, isAfterNews };
}

/** "بكارت البيت" is "با کارت خانه", of which the account is "کارت خانه". */
const preposition = /^(?:با|به|از|برای|در|تو|توی) (?=\S)/;

/** "مليونًا ونصف المليون" is a million and a half. */
const ending = /ًا?/gu;
const halfOfIt = /(?<=نصف) ال(?:مليون|ألف|الف)/u;

/** "المطعم" is "رستوران"; but what was bought is written down as it was called. */
function inPersian({ form, marks, text }: Meant, language: AppLanguage, names: Names): Marks {
  const written = languageOf(text, language);
  const persianOf = inPersianFrom(written);
  if (!persianOf) return marks;
  const isCalled = (mark: string) => mark === 'what' && isTold(form);
  const isTime = (mark: string) => ['when', 'when2', 'due'].includes(mark);
  return Object.fromEntries(
    Object.entries(marks).map(([mark, said]) => {
      // "لغسالة" is "for a washing machine", and "لحم" is meat.
      const isFor = isCalled(mark) && sentenceInPersianFrom(written)?.(said, names).text.startsWith('برای ');
      if (isCalled(mark)) return [mark, said.replace(isFor ? /^لل?(?=\p{L}{3})/u : /^لل(?=\p{L}{3})/u, '')];
      const { text: persian } = persianOf(
        mark === 'amount' ? said.replace(halfOfIt, '').replace(ending, '') : said,
        names,
      );
      return [mark, isTime(mark) ? persian : persian.replace(preposition, '')];
    }),
  );
}

export const plainlyPut = (meant: Meant, language: AppLanguage, names: Names): string | undefined =>
  inPlainWords({ ...meant, marks: inPersian(meant, language, names) });

/** Who goes on with a question goes on with what was understood of it; names in guillemets are no words to go on with. */
export const plainTurn = (turn: Turn): Turn =>
  turn.plain === null || turn.plain.includes('«') ? turn : { ...turn, question: turn.plain, before: [] };
