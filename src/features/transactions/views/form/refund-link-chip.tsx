// Offers to link an income with the expense that it gives back, and shows the link.
import { useAtomValue } from 'jotai';
import { roundedOrZero } from '#core/model/json.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import type { TransactionForm } from '../../logic/form.ts';
import { findRefundedExpense } from '../../logic/refund.ts';
import { transactionsProvider } from '../../store/lists.ts';

export interface RefundLinkChipProps {
  form: TransactionForm;
  ownId: string;
  currencyId: string;
  /**
   * Gets the id of the expense to link, or an empty string to remove the link.
   */
  onChanged: (refundOfId: string) => void;
}

export function RefundLinkChip({ form, ownId, currencyId, onChanged }: RefundLinkChipProps) {
  const t = useTexts();
  // The list can be absent, and then counts as empty: no expense is offered, but an existing link
  // still shows.
  const newest = useAtomValue(transactionsProvider) ?? [];
  const categoriesById = useAtomValue(categoriesByIdProvider);
  const linkedId = form.refundOfId || undefined;
  const income = { id: ownId, title: form.title, amount: roundedOrZero(form.amountText), currencyId, date: form.date };
  // With a link only its own expense is looked up; the search for a fitting one runs just while
  // there is none.
  const expense = linkedId ? newest.find(({ id }) => id === linkedId) : findRefundedExpense(income, newest);
  // A link whose expense is not in the list is still shown, so that it can be taken off. Past this
  // line, an offer without a link is sure to have an expense.
  if (!linkedId && !expense) return null;

  // A blank description falls through to the category's name, and without either the name is
  // empty.
  const name = expense?.description?.trim() || categoriesById.get(expense?.categoryId ?? '')?.name || '';
  const label = t(`برگشتِ خریدِ ${name}`, `Refund of ${name}`, `استرداد ${name}`);
  return (
    <div className="self-start">
      {linkedId ? (
        <AppButton icon="check_circle" id="tx-refund-linked" label={label} onPress={() => onChanged('')} size="xs" />
      ) : (
        <AppButton
          icon="undo"
          id="tx-refund-offer"
          label={label + t('؟', '?', '؟')}
          onPress={() => onChanged(expense!.id)}
          size="xs"
          variant="outline"
        />
      )}
    </div>
  );
}
