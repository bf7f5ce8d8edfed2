// "چند درصد حقوق امیر خرج اجاره می‌شود؟", "چند درصد درآمدم به اجاره میره": what was spent is held against wages, or all that came in.
import { formatPercent } from '#core/model/format.ts';
import { recordedName } from '#core/model/given-names.ts';
import type { Stretch } from '../../books/recorded.ts';
import type { Piece } from '../../household.ts';
import type { Question } from '../../question.ts';
import type { Answer } from '../../tool.ts';
import { periodBeside, thisMonth } from '../../words/times.ts';
import { isWage, whoseIn } from '../incomes/whose.ts';
import { linkTo } from './naming.ts';
import { ofCategory } from './pick.ts';
import { entriesOf, type Query, queryOf, sumOf } from './query.ts';

/**
 * Tells what share of wages, or of all income, went on something, on loan instalments or on
 * everything. Words about the wage and its earner are stripped, the rest is read as a spending
 * query, and its sum is divided by the income found. Each early return means the question is of
 * another kind or has no income to hold against; takeAll comes only after the last of them.
 */
export function shareOfWages(question: Question): Answer | undefined {
  const { basis, reading } = question;
  const { words, heard } = reading;
  const isSaid = (mark: string) => heard.some(({ marks }) => marks.some((one) => one === mark));
  const category = [...basis.categories.values()].find(
    ({ type, name }) => type === 'daramad' && recordedName('transaction-category', name) === 'حقوق',
  );
  const isOfWages = words.some(isWage);
  // A wage question needs the wage category to exist; without a wage word, income itself must have
  // been mentioned.
  if (!isSaid('share') || !(isOfWages ? category : isSaid('income'))) return;
  const { t, money, now, language, advice } = basis;
  const whose = whoseIn(question);
  // One wage or earner word inside a piece is enough to drop it from the spending side.
  const isOfWage = ({ from, to }: Piece) => words.slice(from, to).some((word) => isWage(word) || whose.words.has(word));
  const pieces = reading.pieces.filter((piece) => !isOfWage(piece));
  // "قسط ماشین" is one of them.
  const loans = heard.find(({ marks }) => marks.includes('loans'));
  // A piece that starts where the loan word ends makes one name with it: a loan word ending at 3
  // and a piece from 3. It is then looked up as a thing, and not as all instalments.
  const isOne = pieces.some(({ from }) => from === loans?.to);
  const isLoans = loans !== undefined && !isOne;
  // Only "without", and a loan word that is part of a name, are passed on. A reading with anything
  // left over is turned down below.
  const rest = question.within({
    ...{ ...reading, pieces },
    heard: heard.filter((one) => one.marks.includes('without') || (isOne && one === loans)),
    unknown: reading.unknown.filter((word) => !isWage(word) && !whose.words.has(word)),
  });
  const everything = { basis, picks: [], without: [], least: 0, most: Number.POSITIVE_INFINITY };
  // "چند درصد درآمدمون رو خرج میکنیم"
  const isOfAll = pieces.length === 0 && !isLoans && isSaid('spending') && whose.earners.length !== 1;
  // Stays undefined when only instalments were asked about, as these come from the plan and not
  // from entries.
  const query: Query | undefined =
    pieces.length > 0 ? queryOf(rest, 'hazine') : isOfAll ? { ...everything, flow: 'hazine' } : undefined;
  // The month before the running one, used when the question names no time.
  const month = periodBeside({ from: thisMonth(now, language).from }, { unit: 'month', steps: -1 }, now, language);
  const { period = month } = rest;
  if ((!query && !isLoans) || rest.left.length > 0) return;
  const all: Query = { ...everything, flow: 'daramad' };
  // With no earner named, income on each account counts.
  const isTheirs = (account: string | null) =>
    whose.earners.length === 0 || whose.earners.some(({ accounts }) => accounts.has(account ?? ''));
  const wagesIn = (stretch: Stretch) =>
    entriesOf({ ...all, picks: isOfWages && category ? [ofCategory(basis, category)] : [] }, stretch).filter(
      ({ transaction }) => isTheirs(transaction.hesabBankiId),
    );
  // This month is lived on what came at the end of the last one.
  const wages = [period, month].map(wagesIn).find((found) => found.length > 0) ?? [];
  const wage = sumOf(wages);
  // Also keeps the division below from having zero under it.
  if (wage === 0) return;
  question.takeAll();
  // Not every instalment is written down among the payments.
  const { pressure, monthlyIncome } = advice.plan;
  // The plan holds instalments as a fraction of monthly income: 0.3 of 100,000,000 gives
  // 30,000,000. A missing fraction counts as none.
  const installments = isLoans ? Math.round((pressure ?? 0) * monthlyIncome) : 0;
  const spent = (query ? sumOf(entriesOf(query, period)) : 0) + installments;
  const names = [
    ...(query?.picks ?? []).map(({ name }) => name),
    ...(isLoans ? [t('قسط‌ها', 'installments', 'الأقساط')] : []),
  ];
  const on = names.map((name) => t(`«${name}»`, `“${name}”`, `«${name}»`)).join(t(' و ', ' and ', ' و'));
  const [share, sum, total] = [
    formatPercent((spent / wage) * 100, language),
    money.ofRials(spent),
    money.ofRials(wage),
  ];
  // Wages written down under the same description are named once, and blank ones are left out.
  const titles = [...new Set(wages.map(({ transaction }) => transaction.description ?? ''))].filter(Boolean);
  const of = isOfWages
    ? titles.map((title) => t(`«${title}»`, `“${title}”`, `«${title}»`)).join(t(' و ', ' and ', ' و'))
    : t('درآمدت', 'your income', 'دخلك');
  // Here no pick gives a name to put in the sentence, so it has wording of its own. The query is
  // surely set, as this case builds it above.
  if (isOfAll)
    return {
      text: t(
        `${period.name} ${share} از ${of} خرج شد: ${sum} از ${total}.`,
        `${period.name}: ${share} of ${of} was spent, ${sum} of ${total}.`,
        `${period.name}: أُنفق ${share} من ${of}، أي ${sum} من ${total}.`,
      ),
      links: [linkTo(query!, period)],
    };
  return {
    text: t(
      `${period.name} ${on} ${share} از ${of} بود: ${sum} از ${total}.`,
      `${period.name}: ${on} took ${share} of ${of}: ${sum} of ${total}.`,
      `${period.name}: ${on} أخذ ${share} من ${of}: ${sum} من ${total}.`,
    ),
    links: [linkTo(query ?? all, period)],
  };
}
