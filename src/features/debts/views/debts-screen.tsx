// What other people owe the household and what it owes them.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { FirstFetch } from '#core/live/first-fetch-view.tsx';
import { isDebtOwed } from '#core/model/debts.ts';
import { numberOrNull } from '#core/model/json.ts';
import { proposedAmount, proposedDate, proposedIn } from '#core/model/proposed.ts';
import type { Talab } from '#core/model/records/talab.ts';
import { words } from '#core/model/words.ts';
import { Amount, currencyRatesProvider, SumCard, useMoney } from '#core/money/index.ts';
import { useOrder } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { IncrementalListView } from '#core/ui/lists/incremental-list-view.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { SyncedContent } from '#features/sync-centre/index.ts';
import { usualCurrencyProvider } from '#features/transactions/index.ts';
import { debtProgressProvider, debtsProvider } from '../store/debts.ts';
import { DebtRow } from './debt-row.tsx';
import { openDebtForm } from './open-debt.tsx';
import { debtsTitle, iOweText, newDebtText, owedToMeText } from './texts.ts';

/**
 * Shows the debts under their totals, narrowed by direction, and opens the form for a new one from
 * the page's button, from the empty state or from a link. The permission talab_create governs all
 * three. Debts come from one provider, the totals and rows take their progress from another, and
 * amounts are added up in rials. This opener takes no arguments, so whatever a press handler
 * passes along cannot end up as the debt to edit.
 */
const addDebt = () => void openDebtForm();

export function DebtsScreen() {
  const t = useTexts();
  // Undefined means that the debts are not there yet, an empty list that there are none. Both fail
  // the length check below, and FirstFetch tells them apart by its loading flag.
  const debts = useAtomValue(debtsProvider);
  const mayCreate = useAtomValue(permissionSetProvider).allows('talab_create');
  // A link has to wait until the debts are there and creating is allowed; until then the hook is
  // told that the page is not ready.
  useLinkedDebt(debts !== undefined && mayCreate);
  usePageAction(mayCreate ? { primary: { icon: 'add', label: newDebtText(t), onPress: addDebt } } : undefined);
  return (
    <AppPinnedHeaderPage title={debtsTitle(t)}>
      <SyncedContent>
        {debts?.length ? (
          <Debts debts={debts} />
        ) : (
          <FirstFetch loading={!debts}>
            <EmptyStateView
              actionLabel={mayCreate ? newDebtText(t) : undefined}
              icon="handshake"
              message={t(
                'پولی که از کسی طلب داری یا به کسی بدهکاری را اینجا نگه دار.',
                'Keep track of money people owe you, and money you owe.',
                'تابع الأموال التي لك عند الناس والتي عليك لهم.',
              )}
              onAction={addDebt}
              title={t('هنوز طلب یا بدهی‌ای ثبت نشده', 'Nothing recorded yet', 'لم يُسجَّل شيء بعد')}
            />
          </FirstFetch>
        )}
      </SyncedContent>
    </AppPinnedHeaderPage>
  );
}

/** A link can bring all that is known of a new debt; its amount is in rials, and "moved" says that the account has changed. */
function useLinkedDebt(isReady: boolean) {
  // The amount is converted into this currency because the form for a new debt starts with the
  // same one. The link's values carry no currencyId, so the two have to agree or the number would
  // stand beside the wrong currency.
  const currencyId = useAtomValue(usualCurrencyProvider);
  const rates = useAtomValue(currencyRatesProvider);
  useOrder(['new', 'amount', 'who', 'due', 'note', 'account', 'category', 'moved', 'on', 'name'], isReady, (order) => {
    // Text becomes a number or null, and proposedAmount then judges it. If nothing or 0 comes out,
    // here or from the conversion below, the amount field starts empty.
    const rials = proposedAmount(numberOrNull(order.get('amount')));
    // Both dates pass the same check. One that yields nothing becomes null in the form instead of
    // an invalid Date.
    const [due, on] = ['due', 'on'].map((name) => proposedDate(order.get(name)));
    const accountId = order.get('account');
    // Anything but 'bedehi' in new makes it a talab, and moved counts by being present, whatever
    // its value. The accountId key is left out when the link names no account, since a null would
    // replace the single account that the form fills in by itself.
    const told = {
      no: order.get('new') === 'bedehi' ? 'bedehi' : 'talab',
      amountText: (rials && proposedIn(rials, currencyId, rates)) || '',
      contactId: order.get('who'),
      dueDate: due ? new Date(due) : null,
      notes: order.get('note') ?? '',
      ...(accountId && { accountId }),
      categoryId: order.get('category'),
      withTransaction: order.has('moved'),
      movedOn: on ? new Date(on) : null,
    };
    void openDebtForm(undefined, told, order.get('name') ?? undefined);
  });
}

type Side = 'all' | 'talab' | 'bedehi';

/**
 * The totals get all debts and the list only those shown, so changing the filter does not change
 * the sums. The side is also the list's resetKey, tying its state to the filter.
 */
function Debts({ debts }: { debts: readonly Talab[] }) {
  const t = useTexts();
  const [side, setSide] = useState<Side>('all');
  // One comparison serves both sides: for 'bedehi' it keeps the debts where isDebtOwed is true,
  // for 'talab' those where it is false.
  const shown = side === 'all' ? debts : debts.filter((debt) => isDebtOwed(debt) === (side === 'bedehi'));
  return (
    <IncrementalListView
      header={
        <>
          <Totals debts={debts} />
          <SegmentedFilter
            onChanged={setSide}
            segments={[
              { key: 'all', label: t(...words.all) },
              { key: 'talab', label: owedToMeText(t) },
              { key: 'bedehi', label: iOweText(t) },
            ]}
            selectedKey={side}
          />
        </>
      }
      itemBuilder={(debt) => <DebtRow debt={debt} />}
      items={shown}
      resetKey={side}
    />
  );
}

/**
 * Splits the debts by direction and adds up each part, with what is owed to the user as the main
 * sum and what the user owes beneath it. The two are never set off against each other.
 */
function Totals({ debts }: { debts: readonly Talab[] }) {
  const t = useTexts();
  const money = useMoney();
  const rates = useAtomValue(currencyRatesProvider);
  const progressOf = useAtomValue(debtProgressProvider);
  // Each remainder is turned into rials before adding, since debts may be in different currencies.
  // One for which inRials gives nothing adds 0: remainders of 300 and 200 rials plus such a debt
  // come to 500.
  const leftOf = (those: readonly Talab[]) =>
    those.reduce((sum, debt) => sum + (rates.inRials(progressOf(debt).remaining, debt.currencyId) ?? 0), 0);
  return (
    <SumCard
      sum={money.ofRials(leftOf(debts.filter((debt) => !isDebtOwed(debt))))}
      title={`${t('مجموعِ باقی‌مانده', 'Total remaining', 'إجمالي المتبقي')} • ${t('طلبِ من', 'Owed to me', 'لي')}`}
    >
      <span>{t('بدهیِ من', 'I owe', 'عليّ')}</span>
      <Amount className="font-bold" text={money.ofRials(leftOf(debts.filter(isDebtOwed)))} />
    </SumCard>
  );
}
