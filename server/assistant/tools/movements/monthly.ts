// "ماهی چقدر درمیاریم و چقدر خرج می‌کنیم؟", "پارسال ماهی چقدر درآمد داشتیم، امسال چقدر؟": means of whole months.
import { addMonths, jalaliMonthStart, yearMonthOf } from '#core/model/jalali.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { type Answer, listed } from '../../tool.ts';
import type { Period } from '../../words/spans.ts';
import type { Asked } from './naming.ts';
import { entriesOf, type Flow, type Query, sumOf } from './query.ts';

/**
 * As many months as usual in means.ts takes for its monthly mean; the text of usualBalance says
 * six in words and has to change with it.
 */
const usualMonths = 6;
/** In rials: a mean is no price. */
const thousand = 10_000;

/** The whole months of the stretch in which anything was recorded; the running one has no mean yet. */
function meanOf(query: Query, { from, to }: Pick<Period, 'from' | 'to'>): number | undefined {
  // The start of the running month is the latest end there can be, whatever the stretch asks for.
  const running = jalaliMonthStart(yearMonthOf(query.basis.now));
  const end = +to < +running ? to : running;
  const sums: number[] = [];
  // Steps by calendar months and sums each from its start to the next one's, so a stretch that
  // begins or ends within a past month takes in the whole of that month.
  for (let month = yearMonthOf(from); +jalaliMonthStart(month) < +end; month = addMonths(month, 1)) {
    const sum = sumOf(entriesOf(query, { from: jalaliMonthStart(month), to: jalaliMonthStart(addMonths(month, 1)) }));
    // Empty months are skipped until the first with a sum, and count as zero after it: 0, 30, 0
    // and 60 million are averaged over three months and give 30 million.
    if (sum > 0 || sums.length > 0) sums.push(sum);
  }
  const all = sums.reduce((total, sum) => total + sum, 0);
  // Rounded to whole steps of 10,000 rials: 12,345,678 becomes 12,350,000. Without a month to
  // count the result is undefined, which callers must tell apart from a mean of 0.
  return sums.length > 0 ? Math.round(all / sums.length / thousand) * thousand : undefined;
}

/**
 * Ends where the running month starts, so all six months are whole.
 */
export const lastMonths = ({ now }: Basis): Pick<Period, 'from' | 'to'> => {
  const month = yearMonthOf(now);
  return { from: jalaliMonthStart(addMonths(month, -usualMonths)), to: jalaliMonthStart(month) };
};

/**
 * Without picks it takes the whole flow, as the bounds from 0 to infinity leave no amount out.
 */
export const usualMonth = (
  basis: Basis,
  flow: Flow,
  stretch = lastMonths(basis),
  picks: Query['picks'] = [],
): number | undefined => meanOf({ basis, flow, picks, without: [], least: 0, most: Number.POSITIVE_INFINITY }, stretch);

/**
 * What comes in and goes out in a usual month.
 * @param isCompared it was asked which of them is more
 */
export function usualBalance(basis: Basis, said: Period | undefined, isCompared = false): string | undefined {
  const { t, money } = basis;
  const stretch = said ?? lastMonths(basis);
  const [came, went] = [usualMonth(basis, 'daramad', stretch), usualMonth(basis, 'hazine', stretch)];
  // A balance needs both sides; if one has no mean, no text is made rather than counting it as
  // zero.
  if (came === undefined || went === undefined) return;
  const when = said?.name ?? t('شش ماه کامل اخیر', 'the last six whole months', 'آخر ستة أشهر كاملة');
  // The gap is taken from the rounded means, so the three amounts agree in the sentence: 80 and 65
  // million leave 15 million.
  const [earned, spent, gap] = [came, went, Math.abs(came - went)].map((rials) => money.ofRials(rials));
  // Equal means fall in the first branch and are told as 0 left.
  const rest =
    came >= went
      ? t(`ماهی ${gap} می‌ماند`, `${gap} a month is left`, `يبقى ${gap} شهريًا`)
      : t(`ماهی ${gap} بیشتر خرج می‌کنی`, `you spend ${gap} more a month`, `تنفق ${gap} أكثر شهريًا`);
  const which =
    came >= went
      ? t('درآمدت بیشتر است. ', 'You earn more. ', 'دخلك أكثر. ')
      : t('خرجت بیشتر است. ', 'You spend more. ', 'إنفاقك أكثر. ');
  const text = t(
    `به‌طور میانگین ماهی ${earned} درآمد و ${spent} خرج داری؛ ${rest} (${when}).`,
    `On average ${earned} a month comes in and ${spent} goes out; ${rest} (${when}).`,
    `في المتوسط يدخل ${earned} شهريًا ويخرج ${spent}؛ ${rest} (${when}).`,
  );
  return isCompared ? which + text : text;
}

/** The mean month of each of several times. */
export function usualEach({
  basis,
  query,
  on,
  isSpent,
  periods,
}: Omit<Asked, 'entries' | 'period'> & { readonly periods: readonly Period[] }): Answer | undefined {
  const { t, money } = basis;
  const means = periods.flatMap((period) => {
    const mean = meanOf(query, period);
    return mean === undefined ? [] : [`${period.name}: ${money.ofRials(mean)}`];
  });
  // The times are there to be compared, so if one of them has no mean the whole answer is dropped,
  // not just its line.
  if (means.length < periods.length) return;
  const head = isSpent
    ? t(`خرج ماهانه${on}، به‌طور میانگین:`, `Spent a month${on}, on average:`, `الإنفاق الشهري${on} في المتوسط:`)
    : t(`درآمد ماهانه${on}، به‌طور میانگین:`, `Earned a month${on}, on average:`, `الدخل الشهري${on} في المتوسط:`);
  return {
    text: [head, listed(means)].join('\n\n'),
    links: [{ title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' }],
  };
}
