// "چرا پولمون انقد زود تموم میشه": what a usual month brings, and on what it goes.
import type { Question } from '../../question.ts';
import { type Answer, listed } from '../../tool.ts';
import { lastMonths, usualBalance } from './monthly.ts';
import { categoryName } from './naming.ts';
import { groupsOf } from './parts.ts';
import { entriesOf, type Query } from './query.ts';

const runsOut = /زود.*(?:تم[وا]م|ته)|تم[وا]م.*زود|ن(?:می|می[\s\u200c])?(?:م[وا]ن|رس)|run(?:s|ning)? out|[يت]خلص/iu;
const [months, mostShown] = [6, 5];
/** In rials: a mean is no price. */
const thousand = 10_000;

/** Undefined where a time or a thing was named, or more is asked than why the money does not last. */
export function whereItGoes(question: Question, query: Query): Answer | undefined {
  const { basis, reading } = question;
  const { t, money } = basis;
  const isOfAll = query.picks.length + reading.times.length === 0;
  const balance = isOfAll && runsOut.test(reading.text) ? usualBalance(basis, undefined) : undefined;
  if (!balance) return;
  question.has('sum', 'list', 'spending', 'ends', 'outlook', 'compare', 'more');
  const groups = groupsOf(entriesOf(query, lastMonths(basis)), ({ transaction }) => transaction.categoryId ?? '');
  const lines = groups.slice(0, mostShown).map(({ key, rials }) => {
    const mean = Math.round(rials / months / thousand) * thousand;
    return `${categoryName(basis, key)}: ${money.ofRials(mean)}`;
  });
  const head = t('هر ماه بیشترش این‌ها می‌شود:', 'Most of it, each month:', 'معظمه كل شهر:');
  return {
    text: [balance, head, listed(lines)].join('\n\n'),
    links: [{ title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' }],
  };
}
