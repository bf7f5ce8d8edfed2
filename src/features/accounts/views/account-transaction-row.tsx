// One transaction on the page of an account: what for, and whether it brought money in or took it out.
import { useAtomValue } from 'jotai';
import { useId } from 'react';
import { localizedDigits } from '#core/model/format.ts';
import { balanceEffectOf, readAmount } from '#core/model/money.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { currencyFormatterProvider } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { Icon } from '#core/ui/icon.tsx';
import { SwipeToDelete } from '#core/ui/swipe-to-delete.tsx';
import { CategoryIconBadge, categoriesByIdProvider } from '#features/categories/index.ts';
import { openTransactionForm } from '#features/transactions/index.ts';
import { hideBalanceProvider } from '../store/hidden-amounts.ts';
import { coveredAmount } from './rial-amount.tsx';

export interface AccountTransactionRowProps {
  transaction: Transaction;
  /** A transfer looks different from its two ends. */
  accountId: string;
}

/**
 * Shows one transaction as seen from one account. Pressing the row opens its form, and deleting
 * goes straight to the transaction collection by id.
 */
export function AccountTransactionRow({ transaction, accountId }: AccountTransactionRowProps) {
  const t = useTexts();
  const language = useLanguage();
  const formatter = useAtomValue(currencyFormatterProvider);
  const hidden = useAtomValue(hideBalanceProvider);
  // These two ids are joined in labelledBy, so the row is announced by its name and its amount.
  // useId makes them unique for each row, which matters because many rows stand on one page.
  const nameId = useId();
  const amountId = useId();
  const { categoryId, description, mablagh, currencyId } = transaction;
  const category = useAtomValue(categoriesByIdProvider).get(categoryId ?? '');
  // Decides which text names the row. With both a category and a description, say Food and Lunch,
  // Food is the title and Lunch the second line, and Lunch carries nameId. With only one of them,
  // that one is the title and carries the id itself; with neither, a general word does. The id
  // must sit on exactly one element, or the label would be ambiguous.
  const hasOwnName = category && description;
  // The effect is worked out for accountId, so the same transfer can be red in the list of one
  // account and green in that of the other. An effect of zero is drawn as money coming in.
  const takesOut = balanceEffectOf(transaction, accountId) < 0;
  // Formatted in the transaction's own currency, then put into the digits of the language. When
  // balances are hidden, coveredAmount takes its place in the very element that labels the row, so
  // the amount is not read aloud either.
  const amount = localizedDigits(formatter.format(readAmount(mablagh), currencyId), language);
  return (
    <SwipeToDelete
      deletedMessage={t('تراکنش حذف شد', 'Transaction deleted', 'تم حذف المعاملة')}
      itemId={transaction.id}
      kind="transaction"
      labelledBy={`${nameId} ${amountId}`}
      onDelete={() => collections.transaction.remove(transaction.id)}
      onPress={() => void openTransactionForm({ transaction })}
      radius={12}
    >
      <div className="flex items-center gap-12 rounded-12 border border-border px-12 py-10">
        <CategoryIconBadge category={category} fallbackIcon="swap_horiz" />
        <span className="flex min-w-0 grow flex-wrap items-center justify-end gap-x-8">
          <span className="min-w-0 grow basis-96">
            <span className="line-clamp-2 text-body font-bold" id={hasOwnName ? undefined : nameId}>
              {category?.name ?? (description || t('تراکنش', 'Transaction', 'معاملة'))}
            </span>
            {hasOwnName && (
              <span className="line-clamp-2 text-caption text-text-muted" id={nameId}>
                {description}
              </span>
            )}
          </span>
          <span className={`flex items-center gap-4 text-body font-bold ${takesOut ? 'text-danger' : 'text-success'}`}>
            <Icon name={takesOut ? 'south_west' : 'north_east'} size={14} />
            <span className="[unicode-bidi:isolate]" id={amountId}>
              {hidden ? coveredAmount : amount}
            </span>
          </span>
        </span>
      </div>
    </SwipeToDelete>
  );
}
