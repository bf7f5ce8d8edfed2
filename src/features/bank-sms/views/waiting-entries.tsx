// What was written down on an account some days ago, and has not moved by its bank's balance: where did the money go?
import { useAtomValue } from 'jotai';
import { typeOfAccount } from '#core/model/account-type.ts';
import { dayMs } from '#core/model/day-number.ts';
import { wholeRials } from '#core/model/money.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { hiddenQuestionsProvider } from '#core/state/hidden-questions.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { GroupedListCard } from '#core/ui/lists/grouped-list-card.tsx';
import { showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { showSaveFailure } from '#core/ui/messages/toast.tsx';
import { bankAccountsProvider, pickAccount } from '#features/accounts/index.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { deleteTransactions, saveTransaction, TransactionRow } from '#features/transactions/index.ts';

/**
 * Compared with a difference of two times in milliseconds. An entry exactly three days old is not
 * asked about yet.
 */
const waitsFor = 3 * dayMs;
/** In rials. */
const leastAsked = 1_000_000;

/**
 * The same key hides the question in ask and is looked up in the filter, so both must build it
 * here. It holds the id, so each transaction is hidden on its own.
 */
const questionOf = ({ id }: Transaction) => `bank.waits.${id}`;

/**
 * Picks the entries worth asking about and shows nothing at all if there are none, which includes
 * the time before the transactions are read.
 */
export function WaitingEntries({ accountId }: { accountId: string }) {
  const t = useTexts();
  const categoriesById = useAtomValue(categoriesByIdProvider);
  const isHidden = useAtomValue(hiddenQuestionsProvider);
  const all = useAtomValue(collections.transaction.listProvider) ?? [];
  // An entry without a date is never asked about: Date.parse('') gives NaN, and no comparison with
  // NaN is true. The amount is turned into rials first, so the limit is the same in each currency;
  // 1,000,000 is asked about, 999,999 is not.
  const waiting = all.filter(
    (one) =>
      one.bankState &&
      one.hesabBankiId === accountId &&
      now() - Date.parse(one.tarikh ?? '') > waitsFor &&
      wholeRials(one.mablagh, one.currencyId) >= leastAsked &&
      !isHidden(questionOf(one)),
  );
  if (waiting.length === 0) return null;
  return (
    <section className="flex flex-col gap-8 rounded-12 bg-warning-soft p-12">
      <p className="text-caption font-bold">
        {t(
          'به گفته‌ی بانک این‌ها از این حساب جابه‌جا نشده‌اند. بزن و بگو چه بوده‌اند:',
          'By the bank’s balance these never moved on this account. Tap to say what they were:',
          'حسب رصيد البنك لم تتحرك هذه على هذا الحساب. اضغط لتقول ما كانت:',
        )}
      </p>
      <GroupedListCard>
        {waiting.map((transaction) => (
          <TransactionRow
            accountId={accountId}
            categoriesById={categoriesById}
            key={transaction.id}
            onPress={() => void ask(transaction).catch(showSaveFailure)}
            transaction={transaction}
          />
        ))}
      </GroupedListCard>
    </section>
  );
}

/**
 * Runs after a tap, outside rendering, so it takes texts from tr and state from appStore where the
 * component uses hooks. A failure travels up to the catch at the row.
 */
async function ask(transaction: Transaction) {
  const chosen = await showActionSheet({
    options: [
      { key: 'cash', label: tr('نقد بود', 'It was cash', 'كان نقدًا'), icon: 'payments' },
      {
        key: 'other',
        label: tr('از حسابِ دیگری بود', 'It was another account', 'كان حسابًا آخر'),
        icon: 'account_balance',
      },
      {
        key: 'twice',
        label: tr('دوبار نوشته شده؛ حذفش کن', 'Written down twice: delete it', 'مكتوبة مرتين؛ احذفها'),
        icon: 'delete_outline',
      },
      { key: 'later', label: tr('هنوز جابه‌جا نشده', 'It hasn’t moved yet', 'لم يتحرك بعد'), icon: 'schedule' },
    ],
  });
  if (chosen === 'twice') return deleteTransactions([transaction.id]);
  if (chosen === 'later') {
    // Leaves the transaction as it is and only hides its question, with an end seven days from
    // now.
    const until = now() + 7 * dayMs;
    return appStore().set(hiddenQuestionsProvider, questionOf(transaction), { until });
  }
  // A sheet closed without a choice changes nothing. Past this line only 'cash' and 'other'
  // remain, and both move the entry to an account.
  if (!chosen) return;
  const purses = appStore()
    .get(bankAccountsProvider)
    .filter((account) => typeOfAccount(account) === 'cash');
  // With exactly one cash account there is nothing to pick, so it is taken. With none, with
  // several, or for 'other', the person is asked.
  const purse = chosen === 'cash' && purses.length === 1 ? purses[0]!.id : undefined;
  const hesabBankiId =
    purse ?? (await pickAccount({ title: tr('از کدام حساب بود؟', 'Which account was it?', 'أي حساب كان؟') }));
  // If the picker yields no account, nothing is saved. Otherwise the record keeps its id and other
  // fields and changes only its account; under a different one it no longer passes the filter of
  // this list.
  if (hesabBankiId) await saveTransaction({ ...transaction, hesabBankiId });
}
