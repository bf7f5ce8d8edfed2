// "برنج گرفتم ۳ و ۲۰۰، نصفشو خواهرم داد": what others paid of it was no expense of the household.
import type { Answer } from '../tool.ts';
import type { Listener } from '../understand.ts';
import { isGivenName, isRelative, isTitle } from '../words/people.ts';
import { listed, wordsOf } from '../words/spelling.ts';
import { withNext } from './proposing.ts';

/**
 * The lazy group takes 2 to 24 characters between the half and the verb, so a two-word name or a
 * title with a name fits.
 */
const persian =
  /(?<!\p{L})نصف(?:ش|شو|شم|شون|شونو)\s(?:(?:رو|را|هم)\s)?(.{2,24}?)\s(?:داده?|دادم|حساب کرد|پرداخت کرد)(?!\p{L})/u;
/**
 * One group fills for "my brother paid half", the other for "half by Sara"; the unused one stays
 * undefined.
 */
const english = /\b(?:my )?(\p{L}+) (?:paid|covered) half\b|\bhalf (?:of it )?(?:was )?(?:paid )?by (?:my )?(\p{L}+)/iu;
const arabic = /(?<!\p{L})نصف?(?:ها|ه)?\s(?:ال\p{L}+\s)?(?:على|دفع\p{L}*)\s(\p{L}+)/u;
/**
 * Words that stand for somebody without being a name, a title or a relation the people lists must
 * know.
 */
const others = listed(
  'خودم i he she they brother sister mother father mum mom dad friend colleague neighbour cousin uncle aunt أخوي أختي أمي أبوي صديقي صديقتي رفيقي صاحبي جاري',
);
/**
 * A wife or husband shares the purse, so a half paid by one is still paid by the household, even
 * where no member's name was said.
 */
const family = /^(?:شوهر|همسر|خانو?م|زن)م$|^(?:husband|wife|زوجي|زوجتي|مرتي|رجلي)$/iu;

/** @param members who share the household: what they paid was paid by it */
function isHalved(text: string, members: readonly string[]): boolean {
  // Patterns are tried in the order Persian, English, Arabic, and the first group that holds text
  // wins. Groups that did not take part are undefined and are skipped by the find.
  const said = [persian, english, arabic].flatMap((found) => found.exec(text)?.slice(1) ?? []).find(Boolean);
  const who = said ? wordsOf(said).map(({ word }) => word) : [];
  const isSomebody = (word: string) => others.has(word) || isRelative(word) || isGivenName(word) || isTitle(word);
  // One word for a person is enough, but one member or spouse among the words calls the halving
  // off. With no match the list is empty and the answer is no.
  return who.some(isSomebody) && !who.some((word) => members.includes(word) || family.test(word));
}

/**
 * Anchored at the end of the sentence, so that the one or two words caught are the person and not
 * the start of something else.
 */
const owes = /(?<!\p{L})نصفش\s(?:هم\s)?(?:پای|گردن|سهم|مال|با)\s(\S+(?:\s\S+)?)\s*[.!]*$/u;
/**
 * Cuts the spoken "is" off the name: "رضاست" becomes "رضا", "امیره" becomes "امیر".
 */
const copula = /(?<=[^\sا])ه$|ست$/u;

/** "شام ۲ و ۴۰۰ شد، نصفش با رضاست": who still has to give that half. */
function debtorOf(text: string, members: readonly string[]): string | undefined {
  const who = owes.exec(text)?.[1]?.replace(copula, '');
  const said = who ? wordsOf(who).map(({ word }) => word) : [];
  const isSomebody = said.some((word) => isRelative(word) || isGivenName(word) || isTitle(word));
  // The name goes back as it was said, less the copula, because it is put into the next proposal.
  return isSomebody && !said.some((word) => members.includes(word) || family.test(word)) ? who : undefined;
}

export function ourShare(
  { basis, members }: Listener,
  question: string,
  answer: Answer | undefined,
): Answer | undefined {
  const { money } = basis;
  const action = answer?.action;
  const debtor = debtorOf(question, members);
  // Becomes false or the payload's amount; the typeof test below then lets through a number alone.
  const whole = action?.type === 'create_transaction' && action.payload.kind === 'hazine' && action.payload.amount;
  // A half still owed leaves the expense whole and adds a debt as the next step. This comes before
  // the halving, so one sentence never does both.
  if (answer && debtor && typeof whole === 'number')
    return withNext(basis, answer, `${debtor} ${money.ofRials(whole / 2)} به من بدهکار است`);
  if (!action || !isHalved(question, members)) return answer;
  const { amount, kind } = action.payload;
  if (action.type !== 'create_transaction' || kind !== 'hazine' || typeof amount !== 'number') return answer;
  // An expense of 32,000,000 rials becomes 16,000,000. The summary and the payload must both get
  // the half, or the text would tell another sum than the one booked.
  const half = amount / 2;
  return {
    ...answer,
    action: { ...action, summary: money.ofRials(half), payload: { ...action.payload, amount: half } },
  };
}
