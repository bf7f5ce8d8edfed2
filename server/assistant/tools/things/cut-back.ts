// "اگه کافه رو نصف کنیم ماهی چقدر صرفه‌جویی میشه": a part of what is usually spent on something.
import { dayMs } from '#core/model/day-number.ts';
import { formatPercent } from '#core/model/format.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Piece } from '../../household.ts';
import type { Question } from '../../question.ts';
import { usualMonth } from '../movements/monthly.ts';
import { ofCategory, ofTitles, type Picked, titlesOf } from '../movements/pick.ts';
import type { Saying } from './asked.ts';
import { type Found, saidWith } from './thing.ts';

/**
 * These match a whole word and not a part of one, so they can be tested on single words of the
 * question.
 */
const half = /^(?:نصف|نصفه|نصفش|half)$/;
const percent = /^(?:درصد|٪|%|percent)$/;
/**
 * Words that change nothing in the sum. They are reported as understood at the end, where they
 * would otherwise stay unknown.
 */
const besides = /^(?:سیو|بهتر|مثلا|دفعه|دفعات|بار|دیگه|کلا)$/;
const monthsOfYear = 12;
/**
 * Twelve of these make 365.28 days, close to a year.
 */
const monthMs = 30.44 * dayMs;

/**
 * Parts of a name count only where nothing is named in full. Exactly one spending category is
 * taken as it is; with none or several, the titles of what was paid decide, and without those
 * there is no pick.
 */
function spentOn(basis: Basis, { said, named, parts, titles }: Piece): Picked | undefined {
  const categories = [...named, ...(named.length > 0 ? [] : parts)].filter(
    ({ id }) => basis.categories.get(id)?.type === 'hazine',
  );
  const [category, ...others] = categories;
  if (category && others.length === 0) return ofCategory(basis, category);
  const paid = titlesOf(basis, titles, 'hazine');
  return paid.length > 0 ? ofTitles(said, paid) : undefined;
}

export function findCutBack({ basis, reading }: Question, sayings: readonly Saying[]): Found | undefined {
  const { t, money, language, now } = basis;
  const { words, pieces, counts, amounts, times, unknown } = reading;
  // `to` is the index after the number, so this is the word that follows it: “30 percent” gives a
  // share of 0.3.
  const [count] = counts.filter(({ to }) => percent.test(words[to]?.word ?? ''));
  const share = count ? count.value / 100 : words.some(({ word }) => half.test(word)) ? 1 / 2 : 0;
  const isSupposed = saidWith(sayings, 'less', 'if', 'may').length > 0;
  // The share has to lie strictly between 0 and 1: “100 percent” is 1 and goes no further, and
  // neither does a question without “if”, “may” or “less”.
  if (!share || share >= 1 || !isSupposed || pieces.length === 0 || amounts.length > 0 || times.length > 1) return;
  const picks = pieces.flatMap((piece) => spentOn(basis, piece) ?? []);
  // One piece that leads to no spending drops the whole answer, since a sum over the others would
  // pass for the sum of all.
  const monthly = picks.length === pieces.length ? usualMonth(basis, 'hazine', undefined, picks) : undefined;
  if (!monthly) return;
  // "تا عید چقدر جمع میشه"
  const [until] = times.map(({ period }) => period.ahead ?? period);
  // A stretch that is already over leaves nothing to spare.
  if (until && +until.to <= now) return;
  const isYearly = saidWith(sayings, 'aYear').length > 0;
  // Ten days ahead still count as one month, while 91.32 days make 3. A named end goes before “a
  // year”.
  const months = until ? Math.max((+until.to - now) / monthMs, 1) : isYearly ? monthsOfYear : 1;
  // Each sum is rounded by itself. For 3,456,789 rials a month and a share of 0.3, the spared
  // 1,037,036.7 becomes 1,040,000 and the usual month 3,460,000, so the two shown need not agree
  // to the last digit.
  const [spared, usual] = [monthly * share * months, monthly].map((rials) =>
    money.ofRials(Math.round(rials / thousand) * thousand),
  );
  const part = formatPercent(share * 100, language);
  const name = picks
    .map((pick) => t(`«${pick.name}»`, `“${pick.name}”`, `«${pick.name}»`))
    .join(t(' و ', ' and ', ' و'));
  const stretch =
    until?.name ?? t(isYearly ? 'سالی' : 'ماهی', isYearly ? 'A year' : 'A month', isYearly ? 'سنويًا' : 'شهريًا');
  const tell = () =>
    t(
      `${stretch} حدود ${spared} کمتر خرج می‌کنی: ${part} از ${usual} که به‌طور میانگین ماهی برای ${name} می‌رود.`,
      `${stretch}: you would spend about ${spared} less, ${part} of the ${usual} that ${name} costs on average each month.`,
      `${stretch}: ستنفق أقل بنحو ${spared}، أي ${part} من ${usual} التي يكلفها ${name} شهريًا في المتوسط.`,
    );
  const asked =
    'sum/left/less/aside ?sum ?left ?less ?aside ?if ?may ?can ?aMonth ?aYear ?spending ?settled ?not ?collect ?share ?own ?does ?bought ?saved ?savings !income';
  // The number is listed only if a percent word followed it; for “half” the word itself comes from
  // `unknown`.
  return {
    things: [{ title: t('بودجه‌ها', 'Budgets', 'الميزانيات'), route: '/app/budgets', facts: [[asked, tell]] }],
    source: 'analyze_savings_capacity',
    said: [
      ...pieces,
      ...times,
      ...(count ? [count] : []),
      ...unknown.filter(({ word }) => half.test(word) || percent.test(word) || besides.test(word)),
    ],
  };
}
/** In rials: a mean is no price. */
const thousand = 10_000;
