// What was spent, earned and put by, for any time, category, account or title.

import { typeOfAccount } from '#core/model/account-type.ts';
import { isUnfiled } from '#core/model/advice/meaning.ts';
import { dayMs, startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import { joinedList } from '#core/model/language.ts';
import { rialsOf } from '#core/model/money.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { Transaction as TransactionRecord } from '#core/model/records/transaction.ts';
import { words } from '#core/model/words.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { findRecord } from '#server/store/records.ts';
import type { Piece } from '../household.ts';
import type { Question } from '../question.ts';
import { type Answer, listed, tool } from '../tool.ts';
import type { Period } from '../words/spans.ts';
import { isAhead, thisMonth } from '../words/times.ts';
import { accountFlow } from './account-flow.ts';
import { factsSince } from './earlier-facts.ts';
import { beforeTheFirst } from './first-transaction.ts';
import { whetherLeft, whetherMoreWent, whichIsMore } from './left-over.ts';
import { movements } from './movements/answers.ts';
import { isRecorded } from './movements/is-recorded.ts';
import { usualBalance } from './movements/monthly.ts';
import { categoryName } from './movements/naming.ts';
import { pickOf } from './movements/pick.ts';
import { entriesOf, ever, sumOf } from './movements/query.ts';
import { eachPutAside, monthsPutAside, shareAside, usuallyPutAside } from './put-aside.ts';

/**
 * Takes the basis first and returns a function for one transaction, which suits the sums below. A
 * transaction that rialsOf cannot value counts as 0 and does not spoil the total.
 */
export const amountsIn =
  ({ rates }: Basis) =>
  (transaction: Transaction): number =>
    rialsOf(transaction, rates) ?? 0;

/**
 * Looks only among the owner's records. The id is laid over the stored document last, so it wins
 * over an id inside it. Nothing found gives undefined.
 */
export const transactionById = ({ db, owner }: Basis, id: string): Transaction | undefined => {
  const found = findRecord(db, owner, 'transaction', id);
  return found && TransactionRecord.read({ ...found.doc, id });
};

/**
 * One line of a list: the description, or the category's name if there is none, then the amount in
 * the transaction's own currency. Without a date the day is dropped together with its separator.
 */
export const lineOf = (basis: Basis, transaction: Transaction): string => {
  const { money, now, language, t } = basis;
  const name = transaction.description || categoryName(basis, transaction.categoryId);
  const amount = money.own(transaction.mablagh, transaction.currencyId);
  const day = transaction.tarikh ? formatJalaliDateShort(transaction.tarikh, now, language) : '';
  return [`${name}: ${amount}`, day].filter(Boolean).join(t('، ', ', ', '، '));
};

/**
 * The least time that must have passed before saved takes income minus spending as a result.
 */
const monthLeast = 28 * dayMs;
/**
 * Tested against single words and anchored at their start. The lookahead wants another letter
 * after "پس", because alone it means "then" and has nothing to do with saving.
 */
const keeping = /^(?:پس(?=.)|انداز|ذخیره|کنار|گذاشت|sav|ادخ|وفر|توفیر)/;

/** What was put by, and how much of it lies in a savings account. */
function putBy(
  basis: Basis,
  { name, from, to }: Period,
  aside: number | null,
  flows: readonly number[],
  isWhole: boolean,
  links: Answer['links'],
): Answer {
  // Two measures meet here: aside comes from the caller and is the total put by, while moved is
  // worked out here and is only the part that went into deposit accounts.
  const { t, money, db, owner, recordsOf } = basis;
  const deposits = new Set(
    recordsOf('hesab-banki', HesabBanki).flatMap((account) =>
      typeOfAccount(account) === 'deposit' ? [account.id] : [],
    ),
  );
  // As 1 or 0, so that target minus source gives a direction: 1 for money into savings, -1 for
  // money out, 0 between two accounts of the same sort.
  const isSaved = (id: string | null) => Number(deposits.has(id ?? ''));
  // Only transfers count, and withdrawals are taken off: 6 million in and 2 million out give 4
  // million. The result can be negative.
  const moved = transactionsBetween(db, owner, from, to)
    .filter(({ transactionType }) => transactionType === 'enteghal')
    .reduce((sum, one) => {
      const direction = isSaved(one.hesabBankiMaghsadId) - isSaved(one.hesabBankiId);
      return direction === 0 ? sum : sum + direction * amountsIn(basis)(one);
    }, 0);
  // The caller passes income first and spending second; swapping them would turn the sentence
  // around.
  const [came = 0, went = 0] = flows;
  const [earned, spent, gap] = [came, went, came - went].map((rials) => money.ofRials(rials));
  // What was left is named only for a period that can be judged as a whole and that ended with a
  // surplus. Otherwise just the two sums are told.
  const flow =
    isWhole && came > went
      ? t(
          `${earned} درآمد و ${spent} خرج داشتی؛ ${gap} ماند.`,
          `${earned} came in and ${spent} went out: ${gap} was left.`,
          `دخل ${earned} وخرج ${spent}؛ بقي ${gap}.`,
        )
      : t(
          `${earned} درآمد و ${spent} خرج داشتی.`,
          `${earned} came in and ${spent} went out.`,
          `دخل ${earned} وخرج ${spent}.`,
        );
  // Null means that nothing was put aside, and the flow still follows so that the answer is not
  // bare.
  if (aside === null)
    return {
      text: `${t(`${name} چیزی کنار نگذاشته‌ای.`, `${name}: you put nothing aside.`, `${name}: لم تضع شيئًا جانبًا.`)} ${flow}`,
      ...(links && { links }),
    };
  const [all, saved] = [money.ofRials(aside), money.ofRials(moved)];
  // The split is told only when both parts exist. Of 10 million aside, 4 million moved leaves a
  // rest for goals and assets; at 10 million moved, or at zero or less, the sentence would be
  // untrue.
  const rest =
    moved > 0 && moved < aside
      ? t(
          ` ${saved} از آن به حساب پس‌انداز رفت و بقیه برای هدف‌ها و دارایی‌ها.`,
          ` ${saved} of it went into savings, the rest into goals and assets.`,
          ` ${saved} منها إلى حساب الادخار، والباقي للأهداف والأصول.`,
        )
      : '';
  return {
    text: `${t(`${name} ${all} کنار گذاشته‌ای.`, `${name}: you put ${all} aside.`, `${name}: وضعت ${all} جانبًا.`)}${rest} ${flow}`,
    ...(links && { links }),
  };
}

/** What was left over or put by, as far as the books carry such a sentence; of a running month what was spent so far. */
/** "چقد برامون موند؟ یعنی پس‌انداز واقعی" */
const eitherMore =
  /(?<!\p{L})بیشتر(?:ه| است)? یا (?:دخل|خرج|در[اآ]مد)|(?:خرج|در[اآ]مد)\S* (?:از|یا) .*بیشتر|بیشتر از (?:در[اآ]مد|دخل)\S* خرج می|(?:دخل و خرج|خرج و دخل)\S* (?:با هم )?(?:می[\s\u200c]?خو(?:ا)?ن|جور)/u;
/**
 * A question of how much was left. It overrides the words for saving in saved, so the answer tells
 * what came and went. The lookahead at the end refuses longer words such as "مانده".
 */
const leftFor = /(?:چق[دذ]|چند)\S* (?:بر(?:ام|امون|ایمان|ای ما) )?(?:موند|ماند)(?!\p{L})/u;

/**
 * Answers in stages: a special form by args.of, then the usual month, then one period. For a
 * period it ends in putBy if the question is about saving, and otherwise in a sentence on income,
 * spending and the rest. Undefined is returned only for a period that lies ahead.
 */
function saved(question: Question): Answer | undefined {
  const { basis } = question;
  const { t, money, now, language } = basis;
  const { of } = question.args;
  // Each of these may find nothing to say, in which case the question goes on as if args.of had
  // not been set.
  const asked =
    of === 'share'
      ? shareAside(question)
      : of === 'usual'
        ? usuallyPutAside(question)
        : of === 'each'
          ? eachPutAside(question)
          : of === 'months'
            ? monthsPutAside(question)
            : undefined;
  if (asked) return asked;
  // "ماهی چقدر درمیاریم و چقدر خرج می‌کنیم"
  // "دخلمون بیشتره یا خرجمون"
  const isEither = eitherMore.test(question.text);
  // Asking which is more without naming a time is read as a question about the usual month, not
  // about the running one.
  const isUsual = question.has('aMonth', 'mean') || (isEither && question.reading.times.length === 0);
  // Either false or what usualBalance gives. An empty result falls through to the answer for one
  // period.
  const usual = isUsual && usualBalance(basis, question.period, isEither);
  if (usual) return { text: usual, links: [{ title: t('گزارش‌ها', 'Reports', 'التقارير'), route: '/app/reports' }] };
  const period = question.period ?? thisMonth(now, language);
  // Nothing can have been saved yet in a time that lies ahead.
  if (isAhead(period, now)) return;
  const links = [{ title: t('گزارش ماه', 'Report of the month', 'تقرير الشهر'), route: '/app/reports' }];
  const facts = factsSince(basis, period.from);
  // The facts want the last day itself, while period.to is the end, so one day is taken off.
  const whole = { isWeek: period.kind === 'week', first: period.from, last: startOfDay(period.to, -1) };
  const { name } = period;
  // A query that shuts nothing out: no picks, no exclusions and no bounds on the amount. The flow
  // is added for each of the two sums.
  const all = { basis, picks: [], without: [], least: 0, most: Number.POSITIVE_INFINITY };
  // Income first, then spending. putBy and the differences below depend on this order.
  const flows = (['daramad', 'hazine'] as const).map((flow) => sumOf(entriesOf({ ...all, flow }, period)));
  const [came, went] = flows.map((rials) => money.ofRials(rials));
  // A week has no income of its own, and a running month not yet; "بهار" and "امسال" have.
  const isRunningMonth = period.kind === 'month' && +period.to > now;
  // Measured up to now, not to the end of the period: a year that began 40 days ago is told, one
  // that began 10 days ago is not, and neither is a week. A running month is shut out even on its
  // 30th day.
  const isTold = !isRunningMonth && Math.min(+period.to, now) - +period.from > monthLeast;
  // A fallback for periods on which the facts give no result of their own; null keeps "not known"
  // apart from a rest of 0.
  const rest = isTold ? flows[0]! - flows[1]! : null;
  const left = facts.leftOver(whole) ?? rest;
  // Overspending as a positive number: 10 million in and 12 million out make rest -2 million and
  // beyond 2 million.
  const beyond = facts.beyondIncome(whole) ?? (rest !== null && rest < 0 ? -rest : null);
  const aside = facts.putAside(whole);
  const isWhole = period.kind === 'month' || period.kind === 'year' || isTold;
  // "چقدر پس‌انداز کردیم" asks for what was put by, "دخل و خرج" for what came and went.
  // "کنار هم بذارید" puts nothing aside.
  const isOfKept =
    !leftFor.test(question.text) &&
    (question.has('savings') ||
      question.reading.words.some(({ word }, at, all) => keeping.test(word) && all[at + 1]?.word !== 'هم'));
  // "به پس‌انداز ریختیم" names the account, and nothing that was bought.
  const isPurse = ({ named, parts }: Piece) => [...named, ...parts].some(({ kind }) => kind === 'account');
  // Done before either answer is chosen, so accounts named in the question are taken on both
  // paths.
  for (const piece of question.pieces) if (isPurse(piece)) question.take(piece);
  if (isOfKept) return putBy(basis, period, aside, flows, isWhole, links);
  // The first case that fits wins: something left, then overspending, then a period still running.
  // If none fits the text is empty and drops out of the answer.
  const end =
    isWhole && left !== null && left >= 0
      ? t(`${money.ofRials(left)} مانده است.`, `${money.ofRials(left)} is left over.`, `بقي ${money.ofRials(left)}.`)
      : isWhole && beyond !== null
        ? t(
            `${money.ofRials(beyond)} بیشتر از درآمدت خرج کرده‌ای.`,
            `You spent ${money.ofRials(beyond)} more than you earned.`,
            `أنفقت ${money.ofRials(beyond)} أكثر من دخلك.`,
          )
        : isWhole && facts.isRunning(whole)
          ? t(
              'چقدر می‌ماند، آخر ماه معلوم می‌شود.',
              'What is left over shows at the end of the month.',
              'ما يبقى يظهر في نهاية الشهر.',
            )
          : '';
  // Empty for a period that cannot be judged as a whole, so the sentence on money put aside is
  // left out there.
  const kept = aside === null || !isWhole ? '' : money.ofRials(aside);
  // One signed number again: overspending goes in as a negative and takes precedence over left.
  const balance = beyond === null ? left : -beyond;
  // A direct reply to a yes-or-no or which-is-more question, if there is one. whetherLeft needs a
  // balance; without it the plain difference of the sums goes to whetherMoreWent.
  const first =
    whichIsMore(question, flows[0]! - flows[1]!) ??
    (isWhole && balance !== null ? whetherLeft(question, balance) : whetherMoreWent(question, flows[0]! - flows[1]!));
  // With a direct reply in front, end is left out, as it would say the same thing twice. The
  // filter removes whatever came out empty or undefined.
  return {
    text: [
      first,
      t(
        `${name} ${came} درآمد و ${went} خرج داشتی.`,
        `${name}: ${came} came in and ${went} went out.`,
        `${name}: دخل ${came} وخرج ${went}.`,
      ),
      !first && end,
      kept && t(`${kept} کنار گذاشته‌ای.`, `You put ${kept} aside.`, `وضعت ${kept} جانبًا.`),
    ]
      .filter(Boolean)
      .join(' '),
    links,
  };
}

/**
 * The most transactions an answer writes out as lines; the sums beside them still cover all that
 * were found.
 */
const mostShown = 6;
/** For who says how many. */
const mostListed = 20;

/** Transactions of any kind by a word, a day or a category. */
function find(question: Question): Answer | undefined {
  // Hands the question on wherever another function answers it better, and searches by itself only
  // for what is left. The checks run from the most special to the most general.
  const { basis } = question;
  const held = isRecorded(question);
  if (held) return held;
  const none = beforeTheFirst(question);
  if (none) return none;
  const { t, money } = basis;
  // Counting and ranking are done by movements, as are questions with a bound or a word for
  // spending, which go there as a list.
  if (question.has('count', 'most', 'least')) return movements(question, 'hazine');
  if (question.has('above', 'below', 'more', 'less', 'bought', 'loans', 'paid', 'spending'))
    return movements(question.with({ shape: 'list' }), 'hazine');
  // Each piece is tried as spending first and as income second, and is taken only if one of them
  // fits. The failed ones stay in the list as undefined for the check below.
  const picks = question.pieces.map((piece) => {
    const pick = pickOf(question, piece, 'hazine') ?? pickOf(question, piece, 'daramad');
    if (pick) question.take(piece);
    return pick;
  });
  const { period } = question;
  // One piece that was not understood stops the search, since leaving it out would give results
  // for a wider question. Without any piece a period is required, or everything would be found.
  if (picks.includes(undefined) || (picks.length === 0 && !period)) return;
  const { from, to } = period ?? ever(basis);
  // A time that starts after now cannot hold anything to find.
  if (+from > basis.now) return;
  // A transaction must fit all picks. With no picks every holds, so the period alone decides.
  const found = transactionsBetween(basis.db, basis.owner, from, to).filter((one) =>
    picks.every((pick) => pick!.fits(one)),
  );
  const what = [...picks.map((pick) => `«${pick!.name}»`), ...(period ? [period.name] : [])].join(t('، ', ', ', '، '));
  const [first] = found;
  const links = [
    { title: t('همه‌ی تراکنش‌ها', 'All transactions', 'كل المعاملات'), route: '/app/transactions' },
    ...(found.length === 1
      ? [{ title: t('باز کردن', 'Open it', 'فتحها'), route: `/app/transactions?open=${encodeURIComponent(first!.id)}` }]
      : []),
  ];
  if (!first) {
    return {
      text: t(`تراکنشی پیدا نکردم: ${what}.`, `I found no transactions: ${what}.`, `لم أجد معاملات: ${what}.`),
      links,
    };
  }
  const shown = found.slice(0, mostShown);
  // The count in the head covers all that was found, the sum only the spending: two purchases of 1
  // and 2 million and one income read as 3 transactions with 3 million spent.
  const out = found.filter(({ transactionType }) => transactionType === 'hazine');
  const sum = money.ofRials(out.reduce((total, one) => total + amountsIn(basis)(one), 0));
  const head =
    found.length > 1 && out.length > 0
      ? t(
          `${found.length} تراکنش پیدا کردم؛ خرجشان روی هم ${sum}.`,
          `I found ${found.length} transactions; their spending comes to ${sum}.`,
          `وجدت ${found.length} معاملات؛ مجموع إنفاقها ${sum}.`,
        )
      : t('پیدا شد:', 'Found:', 'وُجدت:');
  // The ids in about follow the order of the lines shown.
  return {
    text: [head, listed(shown.map((one) => lineOf(basis, one)))].join('\n\n'),
    about: shown.map(({ id }) => id),
    links,
    followups: [t('همون رو حذف کن', 'Delete that one', 'احذف تلك المعاملة')],
  };
}

/** Of the last transaction that was found: what else was paid under its title. */
function alikeOnes({ basis, lastAbout }: Question): Answer | undefined {
  // Starts from the first id of the last answer. Without one, or if the transaction is gone or has
  // no description, there is no title to search by and the result is undefined.
  const { t, money } = basis;
  const one = lastAbout[0] ? transactionById(basis, lastAbout[0]) : undefined;
  if (!one?.description) return;
  const { description } = one;
  // Built by hand in the form of a pick. Its fits accepts everything, so the narrowing rests on
  // titles.
  const pick = { kind: 'title' as const, name: description, titles: [description], fits: () => true };
  const query = {
    basis,
    flow: 'hazine' as const,
    picks: [pick],
    without: [],
    least: 0,
    most: Number.POSITIVE_INFINITY,
  };
  // Over all time and for spending only, so income under the same title is not counted.
  const found = entriesOf(query, ever(basis));
  const sum = money.ofRials(sumOf(found));
  return {
    text: t(
      `«${description}» تا امروز ${found.length} بار بوده، روی هم ${sum}.`,
      `“${description}” was paid ${found.length === 1 ? 'once' : `${found.length} times`} so far, ${sum} in all.`,
      `دُفع «${description}» ${found.length} مرات حتى الآن، بمجموع ${sum}.`,
    ),
    about: found.slice(0, mostShown).map(({ transaction }) => transaction.id),
  };
}

/**
 * Leaves questions with a piece or a word for spending to movements, and lists the rest whatever
 * their kind.
 */
function latest(question: Question): Answer | undefined {
  if (question.pieces.length > 0 || question.has('bought', 'spending', 'paid')) return movements(question, 'hazine');
  const { basis } = question;
  const { t, now, db, owner } = basis;
  const [wanted] = question.counts;
  // From 60 days back to the end of today. Six are listed if no number was given, and never more
  // than 20: asking for 50 gives 20. The slice keeps the front, so the order of
  // transactionsBetween decides which ones are shown.
  const found = transactionsBetween(db, owner, startOfDay(now, -60), startOfDay(now, 1)).slice(
    0,
    Math.min(wanted?.value ?? mostShown, mostListed),
  );
  return {
    text:
      found.length > 0
        ? listed(found.map((one) => lineOf(basis, one)))
        : t(
            'در دو ماه اخیر چیزی ثبت نشده است.',
            'Nothing was recorded in the last two months.',
            'لم يُسجَّل شيء في آخر شهرين.',
          ),
    about: found.map(({ id }) => id),
    links: [{ title: t('همه‌ی تراکنش‌ها', 'All transactions', 'كل المعاملات'), route: '/app/transactions' }],
  };
}

/** What nobody filed, for whoever wants to put it in order. */
function unfiled(question: Question): Answer | undefined {
  const { basis } = question;
  const { t, categories, db, owner, now } = basis;
  // As the notice of it counts.
  const name = t('۳۰ روز گذشته', 'In the last 30 days', 'في آخر 30 يومًا');
  // The default reaches back 30 days and runs to the start of tomorrow, so that today is included.
  const period = question.period ?? { from: startOfDay(now, -30), to: startOfDay(now, 1), name, kind: 'span' as const };
  if (isAhead(period, now)) return;
  // A count in the question sets how many are looked at for examples. The number told in the
  // answer is not limited by it.
  const [most] = question.counts;
  const isSpent = question.has('spending', 'bought');
  // Transfers are left out whether or not they have a category. Income counts too, unless the
  // question speaks of spending or buying.
  const found = transactionsBetween(db, owner, period.from, period.to).filter(
    ({ transactionType, categoryId }) =>
      transactionType !== 'enteghal' && (transactionType === 'hazine' || !isSpent) && isUnfiled(categoryId, categories),
  );
  // The slice comes before the descriptions are checked, so of four transactions, one of them
  // untitled, three names remain. If none has a title, names is empty and the sentence does
  // without examples.
  const names = joinedList(
    t,
    found.slice(0, most?.value ?? 4).flatMap(({ description }) => (description ? [`«${description}»`] : [])),
  );
  return {
    text:
      found.length > 0
        ? t(
            `${period.name} ${found.length} تراکنش بی‌دسته است${names && `؛ مثل ${names}`}.`,
            `${period.name}: ${found.length} ${found.length === 1 ? 'transaction has' : 'transactions have'} no category${names && `, such as ${names}`}.`,
            `${period.name}: ${found.length} معاملات بلا فئة${names && `، مثل ${names}`}.`,
          )
        : t(
            `${period.name} تراکنش بی‌دسته نداری؛ بقیه را در «مرتب‌سازی» ببین.`,
            `${period.name}: nothing is without a category. See the tidy-up page for the rest.`,
            `${period.name}: لا معاملات بلا فئة. انظر صفحة الترتيب للبقية.`,
          ),
    about: found.slice(0, 10).map(({ id }) => id),
    links: [
      { title: t('مرتب‌سازی تراکنش‌ها', 'Tidy up transactions', 'ترتيب المعاملات'), route: '/app/transactions/tidy' },
    ],
  };
}

/**
 * Undefined for a null id or an account that is not among the records, so callers need a fallback.
 */
const accountNamed = ({ recordsOf }: Basis, id: string | null) =>
  recordsOf('hesab-banki', HesabBanki).find((one) => one.id === id)?.name;

/** All that reached an account: what was earned, and what came from another one. */
function moneyIn(question: Question): Answer | undefined {
  // Needs an account by name and returns undefined without one. It tells either the last money in
  // or the sum of a period.
  const { basis } = question;
  const { t, money, db, owner, now, language } = basis;
  const account = question.named('account');
  const isLast = question.has('last', 'when', 'where') || question.has('which');
  // For the last one without a time the whole history is searched, as the current month may hold
  // nothing.
  const period = question.period ?? (isLast ? ever(basis) : thisMonth(now, language));
  if (!account || isAhead(period, now)) return;
  // Income carries the account it reached in hesabBankiId, a transfer in hesabBankiMaghsadId.
  // Testing both fields for both kinds would also count transfers out of the account.
  const found = transactionsBetween(db, owner, period.from, period.to).filter(
    ({ transactionType, hesabBankiId, hesabBankiMaghsadId }) =>
      transactionType === 'daramad' ? hesabBankiId === account.id : hesabBankiMaghsadId === account.id,
  );
  // Takes the first of the list as the latest, so it leans on the order in which
  // transactionsBetween returns them.
  const [last] = found;
  // If the last one was asked for and none exists, the code goes on to the sum and reports the
  // period with no lines.
  if (isLast && last) {
    // A transfer is named after the account it came from. Income, or a transfer whose source is
    // not found, falls back to the description and then to the category.
    const from = last.transactionType === 'enteghal' ? accountNamed(basis, last.hesabBankiId) : undefined;
    const [amount, day] = [money.ofRials(amountsIn(basis)(last)), formatJalaliDateShort(last.tarikh!, now, language)];
    const source = from ?? (last.description || categoryName(basis, last.categoryId));
    return {
      text: t(
        `آخرین واریز به «${account.name}» ${amount} بود، ${day}، از «${source}».`,
        `The last money into “${account.name}” was ${amount} on ${day}, from “${source}”.`,
        `آخر إيداع في «${account.name}» كان ${amount} في ${day}، من «${source}».`,
      ),
      about: [last.id],
      links: [{ title: account.name, route: `/app/accounts/${encodeURIComponent(account.id)}` }],
    };
  }
  // Covers everything found, while the lines below it stop at six.
  const sum = money.ofRials(found.reduce((total, one) => total + amountsIn(basis)(one), 0));
  return {
    text: [
      t(
        `${period.name} ${sum} به «${account.name}» رسیده است.`,
        `${period.name}: ${sum} reached “${account.name}”.`,
        `${period.name}: وصل ${sum} إلى «${account.name}».`,
      ),
      listed(found.slice(0, mostShown).map((one) => lineOf(basis, one))),
    ]
      .filter(Boolean)
      .join('\n\n'),
    about: found.slice(0, mostShown).map(({ id }) => id),
    links: [{ title: account.name, route: `/app/accounts/${encodeURIComponent(account.id)}` }],
  };
}

/** "آخرین برداشت از پاسارگاد", "چقدر از خودپرداز گرفتم": what left an account, or became cash. */
function withdrawn(question: Question): Answer | undefined {
  // Has two readings: with an account named, what left it, and without one, what turned into cash.
  const { basis } = question;
  const { t, money, db, owner, now, language, recordsOf } = basis;
  const account = question.named('account');
  const isLast = question.has('last', 'when');
  const period = question.period ?? (isLast ? ever(basis) : thisMonth(now, language));
  if (isAhead(period, now)) return;
  // The ids of the cash accounts, needed to tell a withdrawal from other transfers.
  const cash = new Set(
    recordsOf('hesab-banki', HesabBanki).flatMap((one) => (typeOfAccount(one) === 'cash' ? [one.id] : [])),
  );
  // For a named account spending and transfers out both count, only income does not. Without one
  // it must be a transfer into cash from an account that is not cash, so moving money between two
  // cash accounts is no withdrawal.
  const found = transactionsBetween(db, owner, period.from, period.to).filter((one) =>
    account
      ? one.hesabBankiId === account.id && one.transactionType !== 'daramad'
      : one.transactionType === 'enteghal' &&
        cash.has(one.hesabBankiMaghsadId ?? '') &&
        !cash.has(one.hesabBankiId ?? ''),
  );
  // The result is not used, so the call can matter only for what has does with these words.
  question.has('sum', 'count', 'list', 'got', 'own');
  // Empty without an account, so the sentences below read on without a gap.
  const from = account ? t(` از «${account.name}»`, ` from “${account.name}”`, ` من «${account.name}»`) : '';
  if (found.length === 0)
    return {
      text: t(
        `${period.name} برداشتی${from} ثبت نشده است.`,
        `${period.name}: no withdrawal${from} is recorded.`,
        `${period.name}: لم يُسجَّل سحب${from}.`,
      ),
      links: [{ title: t(...words.transactions), route: '/app/transactions' }],
    };
  // For the last withdrawal the list is cut to its first entry before the sum, so the sum in the
  // head is that one amount.
  const shown = isLast ? found.slice(0, 1) : found;
  const sum = money.ofRials(shown.reduce((total, one) => total + amountsIn(basis)(one), 0));
  const head = isLast
    ? t(`آخرین برداشت${from} ${sum} بود:`, `The last withdrawal${from} was ${sum}:`, `آخر سحب${from} كان ${sum}:`)
    : t(
        `${period.name} ${sum}${from} برداشت شده:`,
        `${period.name}: ${sum} was withdrawn${from}:`,
        `${period.name}: سُحب ${sum}${from}:`,
      );
  return {
    text: [head, listed(shown.slice(0, mostShown).map((one) => lineOf(basis, one)))].join('\n\n'),
    about: shown.slice(0, mostShown).map(({ id }) => id),
    links: [{ title: t(...words.transactions), route: '/app/transactions' }],
  };
}

/** Money that only changed its account. */
function transfers(question: Question): Answer | undefined {
  // Stays silent on a time that lies ahead. With no transfers it still answers, with a count of 0
  // and no lines.
  const { basis } = question;
  const { t, money, db, owner, now, language } = basis;
  const period = question.period ?? thisMonth(now, language);
  if (isAhead(period, now)) return;
  const accounts = question.allNamed('account');
  // Every named account must be one end of the transfer. One name gives all transfers in or out of
  // it, two names only those between the two, and no name all of them.
  const found = transactionsBetween(db, owner, period.from, period.to).filter(
    ({ transactionType, hesabBankiId, hesabBankiMaghsadId }) =>
      transactionType === 'enteghal' && accounts.every(({ id }) => id === hesabBankiId || id === hesabBankiMaghsadId),
  );
  // Each transfer is one record with both ends, so it enters the sum once.
  const sum = money.ofRials(found.reduce((total, one) => total + amountsIn(basis)(one), 0));
  return {
    text: [
      t(
        `${period.name} ${found.length} انتقال بین حساب‌هایت ثبت شده، روی هم ${sum}.`,
        `${period.name}: ${found.length} ${found.length === 1 ? 'transfer' : 'transfers'} between your accounts, ${sum} in all.`,
        `${period.name}: ${found.length} تحويلات بين حساباتك، بمجموع ${sum}.`,
      ),
      listed(found.slice(0, mostShown).map((one) => lineOf(basis, one))),
    ]
      .filter(Boolean)
      .join('\n\n'),
    about: found.slice(0, mostShown).map(({ id }) => id),
    links: [{ title: t(...words.transactions), route: '/app/transactions' }],
  };
}

/**
 * Labels in Persian, English and Arabic, the same order as the texts given to t. They are shared
 * by several tools below.
 */
const label = ['تفکیک دسته‌ها', 'category breakdown', 'تفصيل الفئات'] as const;
const report = ['گزارش ماه', 'monthly report', 'تقرير الشهر'] as const;
const list = ['تراکنش‌ها', 'transactions', 'المعاملات'] as const;
/**
 * Lets movements answer with a fixed shape or rank in place of what the question brought; used by
 * the tools for the trend and for the largest.
 */
const withArgs = (question: Question, args: Question['args']) => movements(question.with(args), 'hazine');

/**
 * Binds tool names to functions. Several have no function of their own and call movements with a
 * flow, "hazine" for spending or "daramad" for income. The breakdown and the money-in tools first
 * look for a word in the question that sends it elsewhere: "withdrawn" to withdrawn, "flow" to
 * accountFlow.
 */
export const spendingTools = {
  get_category_breakdown: tool(label, ['get_category_breakdown'], (question) =>
    question.has('withdrawn') ? withdrawn(question) : movements(question, 'hazine'),
  ),
  get_income: tool(report, ['get_month_report'], (question) => movements(question, 'daramad')),
  get_saved: tool(report, ['get_month_report'], saved),
  analyze_spending_trends: tool(
    ['روند خرج', 'spending trend', 'اتجاه الإنفاق'],
    ['analyze_spending_trends'],
    (question) => withArgs(question, { shape: 'mean' }),
  ),
  list_largest: tool(list, ['find_transactions'], (question) => withArgs(question, { rank: 'most' })),
  list_unfiled: tool(list, ['find_transactions'], unfiled),
  find_transactions: tool(list, ['find_transactions'], find),
  list_latest: tool(list, ['find_transactions'], latest),
  find_similar: tool(list, ['find_transactions'], alikeOnes),
  list_money_in: tool(list, ['find_transactions'], (question) =>
    question.has('flow') ? accountFlow(question) : moneyIn(question),
  ),
  list_transfers: tool(list, ['find_transactions'], transfers),
};
