// Transactions that the assistant proposes to write down, to change or to delete.
import { startOfDay } from '#core/model/day-number.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { words } from '#core/model/words.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Question } from '../question.ts';
import { isAccount } from '../reading.ts';
import { type Answer, tool } from '../tool.ts';
import { beforeTheFirst } from './first-transaction.ts';
import { entriesOf, queryOf } from './movements/query.ts';
import { field, inForeignMoney, preparing, saidAmount, sure } from './proposing.ts';
import { lineOf, transactionById } from './spending.ts';
import { statement } from './statement.ts';
import { transfer } from './transfer.ts';

/** The one that the question means: "that one", else the latest that fits; several that fit are asked about. */
function meant(question: Question): Transaction | Answer | undefined {
  // An answer from here ends the search at once, before a word of the question is taken or a
  // transaction is looked up.
  const none = beforeTheFirst(question);
  if (none) return none;
  const { basis, period, lastAbout, pieces } = question;
  const { t, now } = basis;
  // A period counts as a name as much as a piece does: "the one from yesterday" goes on to the
  // search, even when nothing else in the sentence was recognised.
  const isNamed = pieces.length > 0 || period !== undefined;
  const isChosen = question.chosen?.kind === 'transaction';
  // After a choice among the options offered below, the id alone decides. The pieces and unknown
  // words are taken without being searched for, so the same sentence cannot lead to "Which one?"
  // again.
  if (isChosen) {
    for (const said of [...pieces, ...question.reading.unknown]) question.take(said);
    return transactionById(basis, question.chosen!.id);
  }
  // Takes element 0 as the latest, so it relies on transactionsBetween giving the newest first. It
  // looks back 60 days and ends one millisecond after now; with nothing in that span the result is
  // undefined.
  if (!isNamed && question.has('last'))
    return transactionsBetween(basis.db, basis.owner, startOfDay(now, -60), new Date(now + 1))[0];
  if (!isNamed) return lastAbout[0] ? transactionById(basis, lastAbout[0]) : undefined;
  const query = queryOf(question, 'hazine');
  if (!query) return;
  // Without a period the search covers a year and the whole of today, since its end is the start
  // of tomorrow.
  const found = entriesOf(query, period ?? { from: startOfDay(now, -365), to: startOfDay(now, 1) }).map(
    ({ transaction }) => transaction,
  );
  const [latest] = found;
  if (!latest) {
    return {
      text: t('چنین تراکنشی پیدا نکردم.', 'I found no such transaction.', 'لم أجد معاملة كهذه.'),
      links: [{ title: t(...words.transactions), route: '/app/transactions' }],
    };
  }
  // A single match is used without asking. With nine matches, only the first six are offered, and
  // `about` holds the same ids in the same order as the options.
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
 * Tells the two apart by the key `text` alone, so this holds only as long as a transaction has no
 * field of that name.
 */
const isAnswer = (one: Transaction | Answer): one is Answer => 'text' in one;

function edit(question: Question): Answer | undefined {
  const { basis } = question;
  const { t, money } = basis;
  // The amount is read before the transaction is looked for. Null means foreign money and gets its
  // own answer; with no amount meant() is not called at all, and the result is undefined.
  const amount = saidAmount(question);
  if (amount === null) return inForeignMoney(basis);
  const one = amount ? meant(question) : undefined;
  if (!one || isAnswer(one)) return one;
  // The payload carries only the id and the new amount in rials; date, category and description
  // are no part of the proposal.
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

function remove(question: Question): Answer | undefined {
  const { basis } = question;
  // Tested before meant(), because "delete all" must not end as a proposal to delete whichever
  // single transaction happens to fit.
  if (question.has('all')) {
    question.takeAll();
    return {
      text: basis.t(
        'یکی‌یکی حذف می‌کنم، تا چیزی از دستت نرود. چند تا را با هم می‌توانی در فهرست تراکنش‌ها انتخاب کنی.',
        'I delete one at a time, so that nothing is lost by a slip. In the list of transactions you can choose several.',
        'أحذف واحدة في كل مرة كي لا يضيع شيء. يمكنك اختيار عدة معاملات في القائمة.',
      ),
      links: [{ title: basis.t(...words.transactions), route: '/app/transactions' }],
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

/**
 * Only commands match: "بزن" and "بزنید" do, "بزنم" does not, because no letter may follow. The
 * bounds are written with \p{L}, since \b knows only Latin letters, digits and the underscore.
 */
const orderedIn =
  /(?<!\p{L})(?:بریز(?:ید)?|بزن(?:ید)?|بفرست(?:ید)?|واریز (?:کن|کنید|نمایید|بفرمایید|فرمایید))(?!\p{L})/u;

/** "۲ تومن بریز به حساب خرج خانه" is an order: it has to come from another account, and nobody earned it. */
function told(question: Question): Answer | undefined {
  // An order counts as a transfer only if accounts are all it names, with no unknown word and no
  // time beside them. The length is tested too, because every() is true for an empty list.
  const { reading, pieces } = question;
  const isOnlyMoved =
    orderedIn.test(reading.text) &&
    pieces.length > 0 &&
    pieces.every((piece) => isAccount(reading, piece)) &&
    reading.unknown.length + reading.times.length === 0;
  // When transfer() finds no two ends it returns undefined and the sentence is read as a statement
  // instead. An Unclear thrown in transfer() passes over this fallback, so the user is asked.
  return (isOnlyMoved ? transfer(question) : undefined) ?? statement(question);
}

const drafts = true;

/**
 * draft_transaction can end in a transfer by way of told(), but draft_transfer has no way back to
 * a statement.
 */
export const transactionDrafts = {
  draft_transaction: tool(preparing, ['draft_transaction'], told, { drafts }),
  draft_transfer: tool(preparing, ['draft_transaction'], transfer, { drafts }),
  edit_transaction: tool(preparing, ['find_transactions'], edit, { drafts }),
  delete_transaction: tool(preparing, ['find_transactions'], remove, { drafts }),
};
