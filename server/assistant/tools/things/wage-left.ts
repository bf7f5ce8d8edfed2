// "از حقوق امیر بعد از اجاره و قسط‌ها چی می‌ماند؟": a month's wage less what leaves it every month.
import { monthlyShare } from '#core/model/installments/monthly-purchase.ts';
import { isReceivable, isSettled, monthlyAmount } from '#core/model/installments/plan.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Piece } from '../../household.ts';
import type { Question } from '../../question.ts';
import { listed } from '../../tool.ts';
import { inRialsOf } from '../due-query.ts';
import { usualBalance, usualMonth } from '../movements/monthly.ts';
import { ofCategory } from '../movements/pick.ts';
import type { Saying } from './asked.ts';
import { type Found, saidWith } from './thing.ts';

/**
 * Answers three questions about wages from the recorded recurring transactions: what a usual month
 * leaves, whether one wage covers an average month, and what is left of a wage after the dues
 * named behind it. Each finder first checks the reading and the sayings, and gives undefined when
 * the sentence is not its own or a figure it needs is missing. Wages, dues and installments are
 * all brought to one shape, a name with its monthly sum in rials, so that they can be added and
 * listed alike. The texts are built by functions that are handed over among the facts.
 */
interface Part {
  readonly name: string;
  readonly rials: number;
  readonly categoryId?: string | null;
}

const after = /^(?:بعد|بعدش|پس|منهای|after)$/;
const towards = /^(?:برای|برا|واسه|for)$/;
const loan = /^(?:قسط|اقساط|وام)/;

/** "حقوق من و نرگس" says her wage twice: each counts once. */
function rulesOf(basis: Basis, pieces: readonly Piece[], type: string): readonly Part[] {
  const inRials = inRialsOf(basis);
  // Holds ids of rules and of categories alike. What a piece names outright may be of any kind,
  // but of its parts only the rules are taken, so a category that is merely a part brings in no
  // rules.
  const ids = new Set(
    pieces
      .flatMap(({ named, parts }) => [...named, ...parts.filter(({ kind }) => kind === 'rule')])
      .map(({ id }) => id),
  );
  // Walks the records and not the pieces, so a rule matched both by its own id and by its category
  // still comes once. A sum that cannot be brought to rials counts as 0 and keeps its name.
  return basis
    .recordsOf('recurring-transaction', RecurringTransaction)
    .filter((rule) => rule.transactionType === type && (ids.has(rule.id) || ids.has(rule.categoryId ?? '')))
    .map(({ title, mablagh, currencyId, categoryId }) => ({
      name: title ?? '',
      rials: inRials(Number(mablagh), currencyId) ?? 0,
      categoryId,
    }));
}

/** @param only of these loans, or of all */
function installments(basis: Basis, only: ReadonlySet<string>): readonly Part[] {
  const inRials = inRialsOf(basis);
  // An empty set means all plans, so it cannot be passed to mean none. The monthly share stands in
  // where the monthly amount comes to 0.
  return basis
    .recordsOf('aghsat', Aghsat)
    .filter((plan) => !isReceivable(plan) && !isSettled(plan) && (only.size === 0 || only.has(plan.id)))
    .map((plan) => ({
      name: plan.title,
      rials: inRials(monthlyAmount(plan) || monthlyShare(plan), plan.currencyId) ?? 0,
    }));
}

/**
 * A category said outright wins over one that is only a part of the piece.
 */
const categoryOf = ({ named, parts }: Piece) => [...named, ...parts].find(({ kind }) => kind === 'category');

/**
 * What leaves every month; "قبض‌ها" come to something else each time. What lies within another one counts there: "قبض و برق".
 * Undefined where one of them is unknown.
 */
function duesOf(basis: Basis, pieces: readonly Piece[]): readonly Part[] | undefined {
  // Pieces with no expense rule have to be estimated from their category. No pieces at all give an
  // empty list and not undefined, which lets findWageLeft answer where only installments were
  // named.
  const others = pieces.filter((piece) => rulesOf(basis, [piece], 'hazine').length === 0);
  const categories = others.flatMap((piece) => categoryOf(piece) ?? []);
  if (categories.length < others.length) return;
  const picks = [...new Map(categories.map((one) => [one.id, ofCategory(basis, one)])).values()];
  // `own` keeps a pick from being dropped because its ids hold its own id. If those of "قبض" hold
  // "برق", with usual months of 90 and 40, only the 90 is counted.
  const isWithin = (id: string | null | undefined, own?: string) =>
    picks.some((pick) => pick.id !== own && pick.ids?.includes(id ?? ''));
  const usual = picks
    .filter(({ id }) => !isWithin(id, id))
    .map((pick) => ({ name: pick.name, rials: usualMonth(basis, 'hazine', undefined, [pick]) ?? 0 }));
  // A category with no usual spending would make the rest look larger than it is, so the whole
  // answer is given up and not just this line.
  if (usual.some(({ rials }) => rials === 0)) return;
  // A rule whose category lies within a pick is already in that pick's usual month and would be
  // counted twice.
  return [...rulesOf(basis, pieces, 'hazine').filter(({ categoryId }) => !isWithin(categoryId)), ...usual];
}

const sumOf = (parts: readonly Part[]) => parts.reduce((sum, { rials }) => sum + rials, 0);

const jobless = /(?:کار|سر کار) ن(?:کن|ر|باش)|بیکار/u;

/**
 * Told by a word in the title alone, so an income rule titled otherwise is not among them.
 */
const allWages = (basis: Basis): readonly Part[] =>
  basis
    .recordsOf('recurring-transaction', RecurringTransaction)
    .filter(({ transactionType, title }) => transactionType === 'daramad' && /حقوق|دستمزد/u.test(title ?? ''))
    .map(({ title, mablagh, currencyId }) => ({
      name: title ?? '',
      rials: inRialsOf(basis)(Number(mablagh), currencyId) ?? 0,
    }));

/** "با حقوق امیر و ترجمه": what comes in beside the wages, in a usual month. */
const besidesWages = (basis: Basis, pieces: readonly Piece[]): readonly Part[] =>
  pieces.flatMap(({ said, named, parts }) => {
    // "کار نکنه"
    if (said === 'کار') return [];
    const [earned, ...others] = [...named, ...parts].filter(
      ({ kind, id }) => kind === 'category' && basis.categories.get(id)?.type === 'daramad',
    );
    // A rule has its sum from rulesOf already; estimating the category of the same piece would
    // count that income twice.
    const isWage = [...named, ...parts].some(({ kind }) => kind === 'rule' || kind === 'account');
    const rials =
      earned && others.length === 0 && !isWage
        ? usualMonth(basis, 'daramad', undefined, [ofCategory(basis, earned)])
        : 0;
    return rials ? [{ name: earned!.name, rials }] : [];
  });

const toLive =
  '?spending ?enough ?outlook ?can ?if ?without ?spending ?aMonth ?list ?left ?own ?may ?does ?not ?sum ?count ?howMany !bought !loans !cheques';
const alone = /^(?:یکی|یک|یه|فقط|تنها|تنهایی|بدون|one|only)$/;
/**
 * Looks for letters with \p{L} because \b in JavaScript goes by Latin letters and finds no edge
 * between a space and a Persian one.
 */
const isUsual = /(?<!\p{L})(?:ته|آخر|سر) (?:هر )?(?:ماه|برج)(?!\p{L})|(?<!\p{L})(?:ماهی|معمولا)(?!\p{L})/u;
const remains = /(?<!\p{L})(?:باقی )?ن?می[\s\u200c]?(?:مو?ن|مان)/u;

/** "از حقوقمون چیزی ته ماه میمونه؟": of a usual month, and not "تا آخر این ماه". */
export function findMonthlyRest({ basis, reading }: Question, sayings: readonly Saying[]): Found | undefined {
  const { text, pieces, words, times, amounts, unknown } = reading;
  const isOfWages = ({ named }: Piece) =>
    named.some(({ kind, id }) => kind === 'category' && basis.categories.get(id)?.type === 'daramad');
  const isOther = words.some(({ word }) => after.test(word)) || /(?<!\p{L})(?:تا|این|همین)(?!\p{L})/u.test(text);
  // The answer is the balance of a whole month, so a second name, an amount or a separator such as
  // "بعد" would go unheeded in it.
  if (pieces.length !== 1 || !pieces.every(isOfWages) || amounts.length > 0 || isOther) return;
  if (saidWith(sayings, 'left').length === 0 || !isUsual.test(text) || !remains.test(text)) return;
  const title = basis.t('گزارش‌ها', 'Reports', 'التقارير');
  return {
    things: [
      {
        title,
        route: '/app/reports',
        facts: [['left ?sum ?list ?mean ?aMonth ?own ?does', () => usualBalance(basis, undefined)]],
      },
    ],
    source: 'analyze_savings_capacity',
    said: [...pieces, ...times, ...unknown.filter(({ word }) => /^(?:ماه|برج)$/.test(word))],
  };
}

/** "با یک حقوق از پس خرج برمیایم؟", "اگر یکی از حقوق‌ها نباشد": each wage against what a month costs. */
export function findOneWage(question: Question, sayings: readonly Saying[]): Found | undefined {
  const { basis, reading } = question;
  const { words, pieces, amounts } = reading;
  const { t, money } = basis;
  // "اگه نرگس کار نکنه با حقوق امیر میچرخه؟" names whose wage there is, and who has none.
  const isNamed = ({ named }: Piece) => named.some(({ kind }) => kind === 'rule');
  // Once a rule is named, only the pieces with rules say whose wage is meant. Otherwise every
  // piece may bring in the rules of its category.
  const named = pieces.some(isNamed) ? pieces.filter(isNamed) : pieces;
  const said = rulesOf(basis, named, 'daramad');
  // "بدون حقوق نرگس", "اگه نرگس کار نکنه": what the others bring.
  const isMissing = saidWith(sayings, 'without').length > 0 || (!pieces.some(isNamed) && jobless.test(reading.text));
  const names = new Set(said.map(({ name }) => name));
  // Compared by title, since a part keeps no id of its rule: two rules with the same title are
  // left out together.
  const others = isMissing ? allWages(basis).filter(({ name }) => !names.has(name)) : [];
  const wages = [...(others.length > 0 ? others : said), ...besidesWages(basis, pieces)];
  const isAsked =
    saidWith(sayings, 'enough', 'outlook', 'can').length > 0 ||
    /از پس|می[\s\u200c]?چرخ|کفاف|زندگی|خرج.* (?:در[\s\u200c]?می|می[\s\u200c]?رس)/u.test(reading.text);
  const isAlone =
    words.some(({ word }) => alone.test(word)) ||
    saidWith(sayings, 'if', 'without').length > 0 ||
    // "حقوق امیر کفاف خرج رو میده؟"
    (pieces.length === 1 && pieces.every(isNamed) && /خرج|زندگی/u.test(reading.text));
  if (wages.length === 0 || !isAsked || !isAlone || amounts.length > 0) return;
  const monthly = usualMonth(basis, 'hazine');
  if (monthly === undefined) return;
  // The gap is absolute because the wording says which way it goes. With a month of 300, a wage of
  // 350 leaves 50 and one of 250 lacks 50; exactly 300 is enough, with 0 left.
  const lineOf = ({ name, rials }: Part) => {
    const [sum, gap] = [money.ofRials(rials), money.ofRials(Math.abs(rials - monthly))];
    return rials >= monthly
      ? t(
          `«${name}» (${sum}) کافی است؛ ${gap} می‌ماند`,
          `“${name}” (${sum}) is enough: ${gap} is left`,
          `«${name}» (${sum}) يكفي؛ يبقى ${gap}`,
        )
      : t(
          `«${name}» (${sum}) کافی نیست؛ ${gap} کم است`,
          `“${name}” (${sum}) is not enough: ${gap} is missing`,
          `«${name}» (${sum}) لا يكفي؛ ينقص ${gap}`,
        );
  };
  // With "و" the wages are added before they are weighed: 200 and 150 against 300 leave 50
  // together, while each alone falls short.
  const isTogether = wages.length > 1 && reading.words.some(({ word }) => word === 'و');
  const together = { name: wages.map(({ name }) => name).join(t(' و ', ' and ', ' و')), rials: sumOf(wages) };
  const tell = () =>
    [
      t(
        `خرج یک ماه به‌طور میانگین ${money.ofRials(monthly)} است:`,
        `A month costs ${money.ofRials(monthly)} on average:`,
        `يكلف الشهر ${money.ofRials(monthly)} في المتوسط:`,
      ),
      (isTogether ? [together] : wages).map((wage) => `- ${lineOf(wage)}`).join('\n'),
    ].join('\n\n');
  const title = t('تراکنش‌های تکرارشونده', 'Recurring transactions', 'المعاملات المتكررة');
  return {
    things: [{ title, route: '/app/recurring', facts: [[toLive, tell]] }],
    source: 'analyze_savings_capacity',
    said: [
      ...reading.counts,
      ...pieces,
      ...reading.unknown.filter(
        ({ word }) => alone.test(word) || /^(?:دیگری|زندگی|ماه$|مدت$|نرم$|خونه$|کفاف$)/.test(word),
      ),
    ],
  };
}

/**
 * The letter check at the end keeps out "حقوقمون", which is not the wage of the speaker alone.
 */
const ofMine = /(?<!\p{L})حقوقم(?:و|\sرو|\sرا)?(?!\p{L})/u;

export function findWageLeft(question: Question, sayings: readonly Saying[]): Found | undefined {
  const { basis, reading, speaker } = question;
  const { words, pieces, unknown, heard, amounts, times } = reading;
  const { t, money } = basis;
  // "حقوق امیر برای اجاره و قسطا بسه؟"
  const isWhether = saidWith(sayings, 'enough').length > 0;
  const between = isWhether ? towards : after;
  // Wages are looked for before this word and dues behind it, so it cannot be the first one.
  const at = words.findIndex(({ word }, index) => index > 0 && between.test(word));
  if (at < 0 || !(isWhether || saidWith(sayings, 'left').length > 0) || amounts.length + times.length > 0) return;
  // `from` is a word index like `at`. A piece that begins at the separator itself falls on neither
  // side.
  const [before, behind] = [pieces.filter(({ from }) => from < at), pieces.filter(({ from }) => from > at)];
  const all = rulesOf(basis, before, 'daramad');
  // The speaker's name has to be a whole word of the rule's title. Where no title has it, all the
  // wages named count.
  const own = ofMine.test(reading.text) ? all.filter(({ name }) => name.split(' ').includes(speaker)) : [];
  const wages = own.length > 0 ? own : all;
  const isOfLoans = words.some(({ word }, index) => index > at && loan.test(word));
  // Stays empty when loans are spoken of without naming one, and installments then takes them all.
  const loans = new Set(
    behind.flatMap(({ named, parts }) =>
      isOfLoans ? [...named, ...parts].flatMap(({ kind, id }) => (kind === 'plan' ? id : [])) : [],
    ),
  );
  const isLoan = ({ named, parts }: Piece) => [...named, ...parts].some(({ id }) => loans.has(id));
  // Loans are taken out first, as duesOf would look for a rule or a category behind them and could
  // give up for want of one.
  const dues = duesOf(
    basis,
    behind.filter((piece) => !isLoan(piece)),
  );
  if (wages.length === 0 || !(behind.length > 0 || isOfLoans) || !dues) return;
  const parts = [...dues, ...(isOfLoans ? installments(basis, loans) : [])];
  // A wage of 500 less a rent of 200 and installments of 120 leaves 180. With a wage of 300 the
  // rest is -20, told as 20 missing.
  const rest = sumOf(wages) - sumOf(parts);
  const [income, gap] = [money.ofRials(sumOf(wages)), money.ofRials(Math.abs(rest))];
  // Goes only into the sentences for a rest of 0 or more, so a shortfall never opens with a yes.
  const yes = isWhether ? t('بله، ', 'Yes. ', 'نعم، ') : '';
  const tell = () =>
    [
      rest >= 0
        ? t(
            `${yes}از ${income} ماهی ${gap} می‌ماند.`,
            `${yes}Of ${income} a month, ${gap} is left.`,
            `${yes}من ${income} شهريًا يبقى ${gap}.`,
          )
        : t(
            `${income} کافی نیست: ماهی ${gap} کم می‌آید.`,
            `${income} is not enough: ${gap} a month is missing.`,
            `${income} لا يكفي: ينقص ${gap} شهريًا.`,
          ),
      listed(parts.map(({ name, rials }) => `${name}: ${money.ofRials(rials)}`)),
    ].join('\n\n');
  return {
    things: [
      {
        title: t('تراکنش‌های تکرارشونده', 'Recurring transactions', 'المعاملات المتكررة'),
        route: '/app/recurring',
        facts: [['left/enough ?left ?enough ?can ?sum ?list ?aMonth ?may ?paid ?own ?dues ?gave', tell]],
      },
    ],
    source: 'analyze_savings_capacity',
    said: [
      ...pieces,
      ...heard.filter(({ from, to }) =>
        words.slice(from, to).some(({ word }) => between.test(word) || loan.test(word)),
      ),
      ...unknown.filter(({ word }) => between.test(word)),
    ],
  };
}
