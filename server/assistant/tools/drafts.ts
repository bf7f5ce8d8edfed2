// What the assistant proposes to write down. Nothing is written without a yes, and what the card shows is what is saved.
import { startOfDay } from '#core/model/day-number.ts';
import { suggestFromNames } from '#core/model/filing/suggest-from-names.ts';
import { tokensOf } from '#core/model/filing/tokens.ts';
import { toLatinDigits } from '#core/model/format.ts';
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { isMoneyUnit } from '#core/model/goals/units.ts';
import { openDuesOf } from '#core/model/installments/due-months.ts';
import { isReceivable, isSettled } from '#core/model/installments/plan.ts';
import { formatJalaliDateLong, timeOfDay } from '#core/model/jalali.ts';
import { defaultCategoryFor } from '#core/model/misc-category.ts';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Hadaf } from '#core/model/records/hadaf.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import type { Basis } from '../../plan/basis.ts';
import { filingOf } from '../../store/filing.ts';
import { transactionsBetween } from '../../store/transactions.ts';
import { translated } from '../names.ts';
import { searchTransactions } from '../search.ts';
import { type Answer, type Draft, type Question, tool } from '../tool.ts';
import { lineOf, transactionById } from './find.ts';
import { categoryName } from './spending.ts';

/**
 * Gives a list of one row or of none, so callers can spread it into their fields. An empty string
 * counts as missing, and a detail that is not known leaves no blank row on the card.
 */
const field = (label: string, value: string | null | undefined) => (value ? [{ label, value }] : []);

/**
 * The common last step of the drafts here. It writes nothing: the draft goes out as the action of
 * an answer that asks for a yes.
 */
const sure = ({ t }: Basis, draft: Draft): Answer => ({
  text: t(
    'این را آماده کردم؛ اگر درست است تأیید کن.',
    'I prepared this. Confirm it if it is right.',
    'جهّزت هذا. أكّده إن كان صحيحًا.',
  ),
  action: draft,
});

/** A foreign amount needs the form, where its currency is chosen. */
const inForeignMoney = ({ t }: Basis): Answer => ({
  text: t(
    'مبلغ به ارز دیگری است؛ آن را در خودِ فرم ثبت کن تا نرخش درست باشد.',
    'That is in foreign money. Record it in the form, so that its rate is right.',
    'المبلغ بعملة أجنبية. سجّله في النموذج ليكون سعره صحيحًا.',
  ),
  links: [{ title: t('تراکنش‌ها', 'Transactions', 'المعاملات'), route: '/app/transactions' }],
});

/**
 * Collects candidates from several sources first, and lets the last line rank them. The type is
 * needed throughout, so that a purchase does not land in a category of income.
 */
function categoryFor(question: Question, type: string): string | undefined {
  const { basis, words, title } = question;
  const all = [...basis.categories.values()].filter((category) => category.type === type);
  const named = question.allNamed('category').find(({ id }) => basis.categories.get(id)?.type === type);
  const home = title ? filingOf(basis.db, basis.owner, 365).homeOf(type, title) : undefined;
  // What this household never bought is filed as the form would file it.
  const said = [title, named?.name, ...words.map(translated)].filter(Boolean).join(' ');
  // The title, the named category and the translated words are matched together, so one good word
  // in any of them is enough to find a category.
  const [known] = suggestFromNames(all, { kind: type, title }, tokensOf(said)).rankedCategoryIds;
  // "آب میوه" is no water bill: a category is named only by who says nothing else.
  const own = named?.name === title ? named.id : undefined;
  // The order is the rule. A category that is the whole title wins, then where this household
  // filed that title before, then what the words suggest, then a category that was merely
  // mentioned, then the default of the type. Undefined is left where even the default is missing.
  return own ?? home ?? known ?? named?.id ?? defaultCategoryFor(all, type)?.id;
}

/** From where the household last paid for such a thing, else for anything. */
function usualAccount(
  { db, owner, now, recordsOf }: Basis,
  type: string,
  categoryId: string | undefined,
): HesabBanki | undefined {
  const accounts = recordsOf('hesab-banki', HesabBanki);
  // Reaches from 90 days back to the start of tomorrow, so that what was recorded today counts
  // too.
  const recent = transactionsBetween(db, owner, startOfDay(now, -90), startOfDay(now, 1)).filter(
    ({ transactionType }) => transactionType === type,
  );
  // The first match stands for the latest, which holds as long as transactionsBetween lists the
  // newest first.
  const last = recent.find((one) => one.categoryId === categoryId) ?? recent[0];
  // Where the last payment points to no account on record, a household with a single account still
  // gets that one. With several it stays undefined, and the card shows no account.
  return accounts.find(({ id }) => id === last?.hesabBankiId) ?? (accounts.length === 1 ? accounts[0] : undefined);
}

/**
 * Drafts one expense or income. Undefined means that the sentence does not fit: no amount or
 * several, a time that is not a single day, or a day that has yet to begin.
 */
function record(question: Question): Answer | undefined {
  const { basis, amounts, args, period, title } = question;
  const { t, money, now, language } = basis;
  if (amounts.length !== 1) return;
  const [amount] = amounts;
  // Null is told apart from zero and undefined: it stands for foreign money and gets an answer of
  // its own, so this has to come before the check for a missing amount.
  if (amount === null) return inForeignMoney(basis);
  if (!amount || (period && (period.kind !== 'day' || +period.from > now))) return;
  const type = args.kind === 'daramad' ? 'daramad' : 'hazine';
  // The category comes first, because the usual account is looked up by it.
  const categoryId = categoryFor(question, type);
  const account = question.named('account') ?? usualAccount(basis, type, categoryId);
  // A day that is over is dated at its noon: for yesterday, the period ends at midnight today,
  // which is before now, so the result is yesterday at 12:00. Today ends after now and gets the
  // present moment. Noon also keeps the date right where the clock shifts by an hour that day.
  const at = period && +period.to <= now ? new Date(+period.from + 12 * 3_600_000) : new Date(now);
  const description = title || question.named('category')?.name || '';
  return sure(basis, {
    type: 'create_transaction',
    summary: money.ofRials(amount),
    payload: { amount, kind: type, categoryId, accountId: account?.id, dateIso: at.toISOString(), description },
    fields: [
      ...field(t('بابت', 'For', 'مقابل'), description),
      ...field(t('دسته', 'Category', 'الفئة'), categoryId && categoryName(basis, categoryId)),
      ...field(t('حساب', 'Account', 'الحساب'), account?.name),
      ...field(t('روز', 'Day', 'اليوم'), formatJalaliDateLong(at, language)),
    ],
  });
}

/**
 * The English words must stand alone, so "blast" does not count. It is asked only where the
 * question names nothing else.
 */
const newest = /آخرین|اخرین|\blast\b|\blatest\b|آخر/iu;

/** The one that the question means: "that one", else the latest that fits; several that fit are asked about. */
function meant(question: Question): Transaction | Answer | undefined {
  const { basis, words, period, lastAbout, text } = question;
  const { t, now } = basis;
  const category = question.named('category');
  // Any word, time or category counts as naming. Then "last" and "that one" are no longer looked
  // at, and the search below decides.
  const isNamed = words.length > 0 || period !== undefined || category !== undefined;
  if (!isNamed && newest.test(text))
    return transactionsBetween(basis.db, basis.owner, startOfDay(now, -60), new Date(now + 1))[0];
  // "That one" is the first transaction of the previous answer. With no such answer there is
  // nothing to point at, and the caller gets undefined.
  if (!isNamed) return lastAbout[0] ? transactionById(basis, lastAbout[0]) : undefined;
  // Without a time, the search covers the past 365 days and the whole of today.
  const [from, to] = period ? [period.from, period.to] : [startOfDay(now, -365), startOfDay(now, 1)];
  // Words are searched among all that searchTransactions finds. With just a time or a category,
  // the choice is narrowed to expenses, so income is not offered there.
  const all =
    words.length > 0
      ? searchTransactions(basis, words, { from, to })
      : transactionsBetween(basis.db, basis.owner, from, to).filter(
          ({ transactionType }) => transactionType === 'hazine',
        );
  const found = category ? all.filter(({ categoryId }) => categoryId === category.id) : all;
  const [latest] = found;
  if (!latest) {
    return {
      text: t('چنین تراکنشی پیدا نکردم.', 'I found no such transaction.', 'لم أجد معاملة كهذه.'),
      links: [{ title: t('تراکنش‌ها', 'Transactions', 'المعاملات'), route: '/app/transactions' }],
    };
  }
  // One match is returned as the transaction itself, and the caller goes on to its draft. The
  // other results are answers, which the caller passes on unchanged.
  if (found.length === 1) return latest;
  return {
    text: t('کدام یکی؟', 'Which one?', 'أيّها؟'),
    about: found.slice(0, 6).map(({ id }) => id),
    choose: {
      prompt: t('کدام یکی؟', 'Which one?', 'أيّها؟'),
      options: found.slice(0, 6).map((one) => ({ kind: 'transaction', id: one.id, label: lineOf(basis, one) })),
    },
  };
}

/**
 * Tells the two apart by the field "text" alone. A transaction that gained a field of that name
 * would be taken for an answer, and would be neither edited nor deleted.
 */
const isAnswer = (one: Transaction | Answer): one is Answer => 'text' in one;

/**
 * Drafts a new amount for one transaction; its other details are left out of the payload. Which
 * one is meant is decided by meant.
 */
function edit(question: Question): Answer | undefined {
  const { basis, amounts } = question;
  const { t, money } = basis;
  if (amounts.length !== 1) return;
  const [amount] = amounts;
  if (amount === null) return inForeignMoney(basis);
  // The transaction is not searched for when the amount is missing or zero, so the user is not
  // asked to choose one for a change that cannot be made.
  const one = amount ? meant(question) : undefined;
  if (!one || isAnswer(one)) return one;
  return sure(basis, {
    type: 'edit_transaction',
    summary: one.description ?? '',
    payload: { id: one.id, amount },
    fields: [
      ...field(t('تراکنش', 'Transaction', 'المعاملة'), lineOf(basis, one)),
      ...field(t('مبلغ تازه', 'New amount', 'المبلغ الجديد'), money.ofRials(amount!)),
    ],
  });
}

/**
 * کل needs a space after it, or شون and a space, so that کلید is not heard as "all". "every" is
 * open at its end and takes in "everything", while "all" must stand alone, which leaves out
 * "small".
 */
const everything = /همه|تمام|کل(?:شون)?\s|\ball\b|\bevery|جميع|كل /iu;

function remove(question: Question): Answer | undefined {
  const { basis, text } = question;
  // Comes before the search, so that "delete them all" cannot end in a draft that deletes the one
  // transaction that happened to fit.
  if (everything.test(text)) {
    return {
      text: basis.t(
        'یکی‌یکی حذف می‌کنم، تا چیزی از دستت نرود. چند تا را با هم می‌توانی در فهرست تراکنش‌ها انتخاب کنی.',
        'I delete one at a time, so that nothing is lost by a slip. In the list of transactions you can choose several.',
        'أحذف واحدة في كل مرة كي لا يضيع شيء. يمكنك اختيار عدة معاملات في القائمة.',
      ),
      links: [{ title: basis.t('تراکنش‌ها', 'Transactions', 'المعاملات'), route: '/app/transactions' }],
    };
  }
  const one = meant(question);
  if (!one || isAnswer(one)) return one;
  return sure(basis, {
    type: 'delete_transaction',
    summary: one.description ?? '',
    payload: { id: one.id },
    fields: field(basis.t('تراکنش', 'Transaction', 'المعاملة'), lineOf(basis, one)),
  });
}

/** "به پس‌انداز" is where the money goes, wherever that stands in the sentence. */
function isTarget(text: string, name: string): boolean {
  const [word = ''] = name.split(/[\s\u200c]/);
  return [...text.matchAll(/(?:^|\s)(?:به|to|إلى|الى)\s+(?:حساب\s+|my\s+|the\s+)?([^\s\u200c]+)/gu)].some(
    ([, said]) => said === word,
  );
}

/**
 * Drafts a move between two accounts of the household. Both must be named, since no usual account
 * is guessed here as it is for an expense.
 */
function transfer(question: Question): Answer | undefined {
  const { basis, amounts, period, text } = question;
  const { t, now, language } = basis;
  const [first, second] = question.allNamed('account');
  // Without a "to" before the first name, the order is from, then to. For accounts listed as
  // savings, cash and the words "to savings", the two are swapped: from is cash and to is savings.
  const [from, to] = first && isTarget(text, first.name) ? [second, first] : [first, second];
  const [amount] = amounts;
  // If the swap left no source, or both names mean the same account, there is no transfer. Foreign
  // money comes as null and ends here as well.
  if (!from || !to || from.id === to.id || !amount || amounts.length !== 1) return;
  if (period && (period.kind !== 'day' || +period.from > now)) return;
  const at = period && +period.to <= now ? new Date(+period.from + 12 * 3_600_000) : new Date(now);
  return sure(basis, {
    type: 'create_transfer',
    summary: `${from.name} ← ${to.name}`,
    payload: { amount, accountId: from.id, toAccountId: to.id, dateIso: at.toISOString() },
    fields: [
      ...field(t('از', 'From', 'من'), from.name),
      ...field(t('به', 'To', 'إلى'), to.name),
      ...field(t('روز', 'Day', 'اليوم'), formatJalaliDateLong(at, language)),
    ],
  });
}

/**
 * Needs a named category and exactly one amount. Nothing is guessed from history, and a missing,
 * zero or foreign amount gives undefined.
 */
function budget(question: Question): Answer | undefined {
  const { basis, amounts } = question;
  const { t } = basis;
  const category = question.named('category');
  const [amount] = amounts;
  if (!category || !amount || amounts.length !== 1) return;
  return sure(basis, {
    type: 'create_budget',
    summary: category.name,
    payload: { categoryId: category.id, amount },
    fields: [
      ...field(t('دسته', 'Category', 'الفئة'), category.name),
      ...field(
        t('دوره', 'Period', 'الفترة'),
        t('هر ماه، از این ماه', 'Every month, from this one on', 'كل شهر، من هذا الشهر'),
      ),
    ],
  });
}

/**
 * Takes digits of all three scripts because it is used twice: on text with Latin digits to read
 * the hour, and on the sentence as it was typed to cut the hour out.
 */
const hour =
  /(?:ساعت|at|الساعة|الساعه)\s*([\d۰-۹٠-٩]{1,2})(?::([\d۰-۹٠-٩]{2}))?\s*(عصر|شب|بعدازظهر|بعد از ظهر|صبح|pm|am|مساء)?/u;
/**
 * Undefined is allowed in the type, so that a missing part of the day can be looked up directly.
 * Words for the morning are not in the set and leave the hour as it is.
 */
const late: ReadonlySet<string | undefined> = new Set(['عصر', 'شب', 'بعدازظهر', 'بعد از ظهر', 'pm', 'مساء']);
const reminding =
  /یادم\s+(?:بنداز|بینداز|باشه)|یادآوری\s*(?:کن|بذار|بگذار)?|به من|remind me(?: to)?|set a reminder(?: to| for)?|ذكرني|ضع تذكيرا/giu;

/**
 * Expects Latin digits, since Number gives NaN for Persian ones. Without an hour it is nine in the
 * morning.
 */
function hourIn(text: string): readonly [hour: number, minute: number] {
  const [, hours, minute, part] = hour.exec(text) ?? [];
  if (hours === undefined) return [9, 0];
  // "5 pm" becomes 17, while "12 pm" stays 12, because twelve is not below twelve.
  const isLate = late.has(part) && Number(hours) < 12;
  // Two digits can say up to 99, and setHours would roll those over into a later hour or day. So
  // 27 becomes 23, and a minute of 75 becomes 59.
  return [Math.min(Number(hours) + (isLate ? 12 : 0), 23), Math.min(Number(minute ?? 0), 59)];
}

function reminder(question: Question): Answer | undefined {
  const { basis, period, sentence, text } = question;
  const { t, now, language } = basis;
  if (period && period.kind !== 'day') return;
  // Without a day it is today. Asked at two in the afternoon with no hour, that gives nine this
  // morning, which has passed, and the answer asks for a time.
  const day = period?.from ?? startOfDay(now);
  // setHours changes a date in place; the copy keeps the start of the period as it was.
  const at = new Date(day);
  at.setHours(...(hourIn(toLatinDigits(text)) as [number, number]));
  // What is cut out leaves a space behind, so that the words on its two sides do not run together.
  const what = sentence
    .replace(reminding, ' ')
    .replace(hour, ' ')
    .replace(/\s+/g, ' ')
    .replace(/^(?:که|to|that)\s/, '')
    .trim();
  if (!what) return;
  if (+at <= now) {
    return {
      text: t(
        'آن وقت گذشته است؛ بگو چه روزی و چه ساعتی یادت بیندازم.',
        'That time has passed. Say on which day and at what time to remind you.',
        'مضى ذلك الوقت. قل في أي يوم وساعة أذكّرك.',
      ),
    };
  }
  return sure(basis, {
    type: 'create_reminder',
    summary: what,
    payload: { title: what, at: at.toISOString() },
    fields: [
      ...field(t('یادآوری', 'Reminder', 'التذكير'), what),
      ...field(
        t('وقت', 'Time', 'الوقت'),
        t(
          `${formatJalaliDateLong(at, language)}، ${timeOfDay(at)}`,
          `${formatJalaliDateLong(at, language)}, ${timeOfDay(at)}`,
          `${formatJalaliDateLong(at, language)}، ${timeOfDay(at)}`,
        ),
      ),
    ],
  });
}

/**
 * A goal that is no longer open is treated like one that does not exist, so no money is drafted
 * for it.
 */
const goalOf = ({ recordsOf }: Basis, id: string | undefined) =>
  recordsOf('hadaf', Hadaf).find((goal) => goal.id === id && isOpenGoal(goal));

/**
 * One amount can mean two things: a deposit into the goal where args.about says so, else the new
 * amount of the goal itself.
 */
function goal(question: Question): Answer | undefined {
  const { basis, amounts, args } = question;
  const { t, money, now } = basis;
  const held = goalOf(basis, question.named('goal')?.id);
  const [amount] = amounts;
  if (!held || !amount || amounts.length !== 1) return;
  // Comes before both drafts, because a sum of money says nothing about a goal that is counted in
  // something else.
  if (!isMoneyUnit(held)) {
    return {
      text: t(
        `«${held.onvan}» با پول شمرده نمی‌شود؛ آن را در صفحه‌ی خودش عوض کن.`,
        `“${held.onvan}” is not counted in money. Change it on its own page.`,
        `«${held.onvan}» لا يُحسب بالمال. غيّره في صفحته.`,
      ),
      links: [{ title: held.onvan, route: `/app/hadaf/${encodeURIComponent(held.id)}` }],
    };
  }
  const name = field(t('هدف', 'Goal', 'الهدف'), held.onvan);
  if (args.about === 'deposit') {
    const payload = { hadafId: held.id, amount, dateIso: new Date(now).toISOString() };
    return sure(basis, { type: 'create_goal_contribution', summary: held.onvan, payload, fields: name });
  }
  // The old amount is shown beside the change. After the check above the unit is money, so what is
  // not toman is taken as rial.
  const before = field(
    t('قبلاً', 'Before', 'سابقًا'),
    money.own(held.meghdar, held.vahedType === 'toman' ? tomanCurrencyId : rialCurrencyId),
  );
  return sure(basis, {
    type: 'edit_savings_goal',
    summary: held.onvan,
    payload: { id: held.id, amount },
    fields: [...name, ...before],
  });
}

function payInstallment(question: Question): Answer | undefined {
  const { basis, amounts } = question;
  const { t, now, rates, recordsOf } = basis;
  const named = question.named('plan');
  // What others pay to the household and what is paid off are left out, even when named. A named
  // plan that is settled therefore leaves the list empty.
  const open = recordsOf('aghsat', Aghsat).filter(
    (plan) => !isReceivable(plan) && !isSettled(plan) && (!named || plan.id === named.id),
  );
  const [plan] = open;
  if (!plan) return;
  // Without a name, a single open plan is taken as the one meant. With several, the user chooses
  // among the first six.
  if (open.length > 1) {
    return {
      text: t('کدام قسط را پرداختی؟', 'Which installment did you pay?', 'أي قسط دفعت؟'),
      choose: {
        prompt: t('کدام قسط را پرداختی؟', 'Which installment did you pay?', 'أي قسط دفعت؟'),
        options: open.slice(0, 6).map(({ id, title }) => ({ kind: 'plan', id, label: title })),
      },
    };
  }
  const [next] = openDuesOf(plan, rates.inRials.bind(rates), now);
  // An amount that was said wins over that of the next due, so a part payment can be recorded.
  // Without either there is no draft.
  const amount = amounts[0] ?? next?.rials;
  if (!amount || amounts.length > 1) return;
  return sure(basis, {
    type: 'create_installment_payment',
    summary: plan.title,
    payload: { aghsatId: plan.id, amount, dateIso: new Date(now).toISOString() },
    fields: field(t('قسط', 'Installment', 'القسط'), plan.title),
  });
}

const preparing = ['پیش‌نویس', 'a draft', 'المسودة'] as const;
const drafts = true as const;

/**
 * Ties each tool to its handler. The kinds under names include those that the handler looks up in
 * the question, so a handler that starts to look for another kind needs it added here.
 */
export const draftTools = {
  draft_transaction: tool(preparing, ['draft_transaction'], record, {
    names: ['category', 'account'],
    takes: 'sentence',
    drafts,
  }),
  draft_transfer: tool(preparing, ['draft_transaction'], transfer, { names: ['account'], drafts }),
  edit_transaction: tool(preparing, ['find_transactions'], edit, { names: ['category'], takes: 'words', drafts }),
  delete_transaction: tool(preparing, ['find_transactions'], remove, { names: ['category'], takes: 'words', drafts }),
  draft_budget: tool(preparing, ['list_budgets'], budget, { names: ['category'], drafts }),
  draft_reminder: tool(preparing, ['list_upcoming_dues'], reminder, {
    names: ['plan', 'goal', 'person', 'category'],
    takes: 'sentence',
    drafts,
  }),
  draft_goal: tool(preparing, ['draft_savings_goal'], goal, { names: ['goal'], drafts }),
  draft_installment_payment: tool(preparing, ['draft_installment_payment'], payInstallment, {
    names: ['plan'],
    drafts,
  }),
};
