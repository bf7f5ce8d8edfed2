// Transactions that the assistant proposes to write down, to change or to delete.
import { startOfDay } from '#core/model/day-number.ts';
import { suggestFromNames } from '#core/model/filing/suggest-from-names.ts';
import { tokensOf } from '#core/model/filing/tokens.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { defaultCategoryFor } from '#core/model/misc-category.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { filingOf } from '#server/features/categories/filing.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { plainWords } from '../likeness.ts';
import { translated } from '../names.ts';
import { searchTransactions } from '../search.ts';
import { means, spokenWords } from '../spoken-words.ts';
import { type Answer, type Question, tool } from '../tool.ts';
import { lineOf, transactionById } from './find.ts';
import { field, inForeignMoney, momentOf, preparing, sure } from './proposing.ts';
import { categoryName } from './spending.ts';

function categoryFor(question: Question, type: string): string | undefined {
  const { basis, words, title } = question;
  const all = [...basis.categories.values()].filter((category) => category.type === type);
  const named = question.allNamed('category').find(({ id }) => basis.categories.get(id)?.type === type);
  const home = title
    ? (filingOf(basis.db, basis.owner, 365).homeOf(type, title) ?? usualFor(question, type))
    : undefined;
  // What this household never bought is filed as the form would file it.
  const said = [title, named?.name, ...words.map(translated)].filter(Boolean).join(' ');
  const [known] = suggestFromNames(all, { kind: type, title }, tokensOf(said)).rankedCategoryIds;
  // "آب میوه" is no water bill: a category is named only by who says nothing else.
  const own = named?.name === title ? named.id : undefined;
  return own ?? home ?? known ?? named?.id;
}

/** Under what most of those are filed in whose titles it stands: "ناهار با همکاران". */
function usualFor({ basis, title }: Question, type: string): string | undefined {
  const year = { from: startOfDay(basis.now, -365), to: startOfDay(basis.now, 1) };
  const alike = searchTransactions(basis, plainWords(title), year).filter((one) => one.transactionType === type);
  const byCategory = Map.groupBy(alike, ({ categoryId }) => categoryId ?? '');
  const [most] = [...byCategory].sort(([, one], [, other]) => other.length - one.length);
  return most && basis.categories.has(most[0]) ? most[0] : undefined;
}

/** From where the household last paid for such a thing, else for anything. */
function usualAccount(
  { db, owner, now, recordsOf }: Basis,
  type: string,
  categoryId: string | undefined,
): HesabBanki | undefined {
  const accounts = recordsOf('hesab-banki', HesabBanki);
  const recent = transactionsBetween(db, owner, startOfDay(now, -90), startOfDay(now, 1)).filter(
    ({ transactionType }) => transactionType === type,
  );
  const last = recent.find((one) => one.categoryId === categoryId) ?? recent[0];
  return accounts.find(({ id }) => id === last?.hesabBankiId) ?? (accounts.length === 1 ? accounts[0] : undefined);
}

function record(question: Question): Answer | undefined {
  const { basis, amounts, args, title } = question;
  const { t, money, language } = basis;
  if (amounts.length > 1) {
    return {
      text: t(
        'یکی‌یکی بگو: هر خرج را در یک پیام.',
        'One at a time, please: each expense in a message of its own.',
        'واحدًا واحدًا: كل مصروف في رسالة.',
      ),
    };
  }
  const [amount] = amounts;
  if (amount === null) return inForeignMoney(basis);
  const at = momentOf(question);
  if (!amount || !at) return;
  const type = args.kind === 'daramad' ? 'daramad' : 'hazine';
  const filed = categoryFor(question, type);
  // "ناهار ۲۵۰ هزار تومن" has no verb: only what the household knows how to file is an expense then.
  if (args.isBare && !filed) return;
  const ofType = [...basis.categories.values()].filter((category) => category.type === type);
  const categoryId = filed ?? defaultCategoryFor(ofType, type)?.id;
  const account = question.named('account') ?? usualAccount(basis, type, categoryId);
  const named = question.named('category')?.name ?? '';
  // "نون" and "حقوقم" are written as the household calls them.
  const isNamed = spokenWords(title).every((word) => spokenWords(named).some((known) => means(word, known)));
  const description = isNamed ? named : title;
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

const newest = /آخرین|اخرین|\blast\b|\blatest\b|آخر/iu;

/** The one that the question means: "that one", else the latest that fits; several that fit are asked about. */
function meant(question: Question): Transaction | Answer | undefined {
  const { basis, words, period, lastAbout, text } = question;
  const { t, now } = basis;
  const category = question.named('category');
  const isNamed = words.length > 0 || period !== undefined || category !== undefined;
  if (!isNamed && newest.test(text))
    return transactionsBetween(basis.db, basis.owner, startOfDay(now, -60), new Date(now + 1))[0];
  if (!isNamed) return lastAbout[0] ? transactionById(basis, lastAbout[0]) : undefined;
  const [from, to] = period ? [period.from, period.to] : [startOfDay(now, -365), startOfDay(now, 1)];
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

const isAnswer = (one: Transaction | Answer): one is Answer => 'text' in one;

function edit(question: Question): Answer | undefined {
  const { basis, amounts } = question;
  const { t, money } = basis;
  if (amounts.length !== 1) return;
  const [amount] = amounts;
  if (amount === null) return inForeignMoney(basis);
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

const everything = /همه|تمام|کل(?:شون)?\s|\ball\b|\bevery|جميع|كل /iu;

function remove(question: Question): Answer | undefined {
  const { basis, text } = question;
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

function transfer(question: Question): Answer | undefined {
  const { basis, amounts, text } = question;
  const { t, language } = basis;
  const [first, second] = question.allNamed('account');
  const [from, to] = first && isTarget(text, first.name) ? [second, first] : [first, second];
  const [amount] = amounts;
  const at = momentOf(question);
  if (!from || !to || from.id === to.id || !amount || amounts.length !== 1 || !at) return;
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

const drafts = true;
const names = ['category'] as const;

export const transactionDrafts = {
  draft_transaction: tool(preparing, ['draft_transaction'], record, {
    names: ['category', 'account'],
    takes: 'sentence',
    drafts,
  }),
  draft_transfer: tool(preparing, ['draft_transaction'], transfer, { names: ['account'], drafts }),
  edit_transaction: tool(preparing, ['find_transactions'], edit, { names, takes: 'words', drafts }),
  delete_transaction: tool(preparing, ['find_transactions'], remove, { names, takes: 'words', drafts }),
};
