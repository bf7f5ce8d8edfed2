// Transactions by a word, a day or a person.
import { startOfDay } from '#core/model/day-number.ts';
import { formatJalaliDateShort } from '#core/model/jalali.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { Transaction as TransactionRecord } from '#core/model/records/transaction.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import { findRecord } from '#server/store/records.ts';
import { type Answer, listed, type Question, tool } from '../tool.ts';
import { amountsIn, categoryName, sliceOf } from './spending.ts';

export const transactionById = ({ db, owner }: Basis, id: string): Transaction | undefined => {
  const found = findRecord(db, owner, 'transaction', id);
  // The id is spread in last, so it wins over an id that the stored doc may hold.
  return found && TransactionRecord.read({ ...found.doc, id });
};

export const lineOf = (basis: Basis, transaction: Transaction): string => {
  const { money, now, language, t } = basis;
  // With || an empty description falls back to the category's name too, not just a missing one.
  const name = transaction.description || categoryName(basis, transaction.categoryId);
  const amount = money.own(transaction.mablagh, transaction.currencyId);
  const day = transaction.tarikh ? formatJalaliDateShort(transaction.tarikh, now, language) : '';
  // Without a tarikh the day is '', and the filter drops it so that no separator is left at the
  // end.
  return [`${name}: ${amount}`, day].filter(Boolean).join(t('، ', ', ', '، '));
};

/**
 * Caps the lines and the ids in `about` alike, both in find and in latest.
 */
const mostShown = 6;

function find(question: Question): Answer | undefined {
  const { basis, words, period } = question;
  const { t, money } = basis;
  const category = question.named('category');
  // Without a word, a time or a category there is nothing to narrow by, so no answer is given
  // rather than a list of everything.
  if (words.length === 0 && !period && !category) return;
  const slice = sliceOf(question);
  if (!slice) return;
  const { transactions, of } = slice;
  const what = [of && `«${of}»`, period?.name].filter(Boolean).join(t('، ', ', ', '، '));
  const [first] = transactions;
  const links = [
    { title: t('همه‌ی تراکنش‌ها', 'All transactions', 'كل المعاملات'), route: '/app/transactions' },
    ...(transactions.length === 1
      ? [{ title: t('باز کردن', 'Open it', 'فتحها'), route: `/app/transactions?open=${encodeURIComponent(first!.id)}` }]
      : []),
  ];
  if (!first) {
    return {
      text: t(`تراکنشی پیدا نکردم: ${what}.`, `I found no transactions: ${what}.`, `لم أجد معاملات: ${what}.`),
      links,
    };
  }
  const shown = transactions.slice(0, mostShown);
  // Counted over all that was found, not over the lines shown. With 9 transactions, 7 of them
  // 'hazine', the head says 9, the sum covers those 7, and six lines follow.
  const out = transactions.filter(({ transactionType }) => transactionType === 'hazine');
  const sum = money.ofRials(out.reduce((total, one) => total + amountsIn(basis)(one), 0));
  // One transaction needs no sum, since its own line tells the amount; several without any
  // 'hazine' have no spending to add up. Both get the plain head.
  const head =
    transactions.length > 1 && out.length > 0
      ? t(
          `${transactions.length} تراکنش پیدا کردم؛ خرجشان روی هم ${sum}.`,
          `I found ${transactions.length} transactions; their spending comes to ${sum}.`,
          `وجدت ${transactions.length} معاملات؛ مجموع إنفاقها ${sum}.`,
        )
      : t('پیدا شد:', 'Found:', 'وُجدت:');
  // The ids keep the order of the lines, so the first id belongs to the first line.
  return {
    text: [head, listed(shown.map((one) => lineOf(basis, one)))].join('\n\n'),
    about: shown.map(({ id }) => id),
    links,
    followups: [t('همون رو حذف کن', 'Delete that one', 'احذف تلك المعاملة')],
  };
}

/** Of the last transaction that was found: what else was paid under its title. */
function alikeOnes(question: Question): Answer | undefined {
  const { basis, lastAbout } = question;
  const one = lastAbout[0] ? transactionById(basis, lastAbout[0]) : undefined;
  // Ends here when nothing was found before, when the record is gone, or when it has no
  // description to search by.
  if (!one?.description) return;
  // Reuses find with the words of the old title in place of those just said. The period is cleared
  // so that a time in the question does not narrow the search; the rest of the question stays as
  // it is.
  return find({ ...question, words: one.description.split(/\s+/), title: one.description, period: undefined });
}

function latest({ basis }: Question): Answer {
  const { t, now, db, owner } = basis;
  // Nothing is sorted here: the first six are the latest only as long as transactionsBetween
  // returns the newest first. The end lies one millisecond past now, so that an entry stamped this
  // very moment is before it.
  const found = transactionsBetween(db, owner, startOfDay(now, -60), new Date(now + 1)).slice(0, mostShown);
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

const label = ['تراکنش‌ها', 'transactions', 'المعاملات'] as const;
const sources = ['find_transactions'];

export const findTools = {
  find_transactions: tool(label, sources, find, { names: ['category', 'account'], takes: 'words', times: 'one' }),
  list_latest: tool(label, sources, latest),
  find_similar: tool(label, sources, alikeOnes),
};
