// "از دیجی‌کالا چقدر خرید کردیم؟", "چقدر صدقه دادیم؟": a shop or a thing that stands nowhere in the books. That is told, and not asked back.
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import { matchNames } from '#core/model/filing/suggest-from-names.ts';
import type { Question } from '../../question.ts';
import type { Heard } from '../../reading.ts';
import type { Answer } from '../../tool.ts';
import { isAskedIn } from '../../words/asking.ts';
import { formsOf } from '../../words/endings.ts';
import { isRelative } from '../../words/people.ts';
import { spelled, type Word } from '../../words/spelling.ts';
import { verbOf } from '../../words/verbs.ts';

/**
 * Answers a question about a purchase whose name the household's books do not know by saying that
 * nothing is recorded under it. The marks heard must show something asked about a past payment and
 * no plan; then one to three unknown words must remain, with no known piece, amount or count
 * beside them. The question's words are taken only after the last check, so an undefined result
 * leaves them untouched.
 */
const shops = new Set(
  'دیجیکالا ترب باسلام دیوار شیپور علیبابا اسنپمارکت اسنپتریپ ایکیا فیدیبو طاقچه digikala amazon ikea امازون'
    .split(' ')
    .map(spelled),
);
const fromWhere = new Set(['از', 'from', 'من'].map(spelled));
const [asks, deeds, planned] = [
  'sum count when last list price',
  'bought paid gave spending took',
  'can may if future must budget enough savings loans cheques goal set record delete edit',
].map((marks) => new Set(marks.split(' ')));
const isOf =
  (marks: ReadonlySet<string>) =>
  ({ marks: own }: Heard) =>
    own.some((mark) => marks.has(mark));
const mostWords = 3;

export function neverBought(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { words, unknown, heard, pieces, amounts, counts, text } = reading;
  const isAsked =
    (heard.some(isOf(asks!)) || isAskedIn(text)) && heard.some(isOf(deeds!)) && !heard.some(isOf(planned!));
  if (
    !isAsked ||
    unknown.length === 0 ||
    unknown.length > mostWords ||
    pieces.length + amounts.length + counts.length > 0
  )
    return;
  // One verb or relative among the unknown words is enough to give up.
  if (unknown.some(({ word }) => verbOf(word) !== undefined || isRelative(word))) return;
  const own = [...basis.categories.values()];
  /** A thing for which this household has no place. */
  const isThing = ({ word }: Word) => {
    // An everyday thing counts only while the first match among the household's own categories
    // scores below 2.
    const things = everydayThings('hazine', [word], formsOf);
    const [match] = matchNames(own, { kind: 'hazine', title: word }, [word], formsOf);
    return things.length > 0 && (match?.score ?? 0) < 2;
  };
  const isBought = heard.some(({ marks }) => marks.includes('bought'));
  // With a purchase heard, "from" before the first unknown word makes a shop of any name, listed
  // or not.
  const isShop = ({ word }: Word) =>
    shops.has(word) || (isBought && fromWhere.has(words[words.indexOf(unknown[0]!) - 1]?.word ?? ''));
  if (!unknown.some((word) => isThing(word) || isShop(word))) return;
  for (const said of [...unknown, ...heard, ...reading.times]) question.take(said);
  const [first, last] = [unknown[0]!, unknown.at(-1)!];
  // Cut from the text as typed, from the first unknown word to the last, with whatever stands
  // between them.
  const name = text.slice(first.from, last.to);
  const { t } = basis;
  return {
    text: t(`با نام «${name}» چیزی ثبت نشده است.`, `Nothing is recorded as “${name}”.`, `لا شيء مسجّل باسم «${name}».`),
  };
}
