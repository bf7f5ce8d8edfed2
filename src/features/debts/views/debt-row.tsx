// One debt of the list: with whom, what is left of it, and until when.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { useRecordSyncState } from '#core/live/sync-marks.tsx';
import { daysUntilDebt, isDebtOwed } from '#core/model/debts.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import type { Talab } from '#core/model/records/talab.ts';
import { KeyFigure, RecordRow, useMoney } from '#core/money/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { laterDeletion } from '#core/storage/index.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { debtorNameProvider, debtProgressProvider } from '../store/debts.ts';
import { DebtStatus } from './debt-status.tsx';
import { openDebtPayment } from './open-debt.tsx';
import { contactText, directionText, dueText, payText } from './texts.ts';

/**
 * Turns a debt and its progress into one row of the list, and lets the settled flag change several
 * parts of it together: the amount shown, the payment button and the standing. Paying and deleting
 * each ask for a permission of their own. The row writes nothing itself: a press opens the debt's
 * page, the button opens the payment form, and deletion is handed to laterDeletion.
 */
export function DebtRow({ debt }: { debt: Talab }) {
  // The id is encoded for the route but goes unchanged to the deletion and to the sync state,
  // which look for the record itself.
  const { id, mablagh, currencyId } = debt;
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const permissions = useAtomValue(permissionSetProvider);
  const { settled, remaining } = useAtomValue(debtProgressProvider)(debt);
  const name = useAtomValue(debtorNameProvider)(debt);
  // An open debt shows what is left and a settled one its full amount: with 300 left of 500 the
  // row says 300, and once settled it says 500, not 0.
  const amount = money.own(settled ? mablagh : remaining, currencyId || rialCurrencyId);
  // A debt without a due date gives null, which is read as 1 day ahead and so is not due. Today
  // gives 0 and a past date a negative number; both make the payment button the primary one.
  const isDue = (daysUntilDebt(debt, useAtomValue(todayProvider)) ?? 1) <= 0;
  const isOwed = isDebtOwed(debt);
  return (
    <RecordRow
      action={
        !settled &&
        permissions.allows('talab_pardakht_create') && (
          <AppButton
            label={payText(t, debt)}
            onPress={() => void openDebtPayment(debt)}
            size="sm"
            variant={isDue ? 'primary' : 'light'}
          />
        )
      }
      amount={<KeyFigure className={isOwed ? 'text-danger' : 'text-success'} of="record" text={amount} />}
      canDelete={permissions.allows('talab_delete')}
      chip={<StatusChip label={directionText(t, debt)} />}
      date={dueText(t, language, debt)}
      deletedMessage={t('رکورد حذف شد', 'Record deleted', 'تم حذف السجل')}
      icon={<IconTile icon={isOwed ? 'south_west' : 'north_east'} tone={isOwed ? 'danger' : 'success'} />}
      id={id}
      name={name || contactText(t)}
      onDelete={laterDeletion(['remove', 'talab', [id]])}
      onPress={() => void pushRoute(`/app/talab/${encodeURIComponent(id)}`)}
      standing={settled ? 'over' : 'open'}
      state={<DebtStatus debt={debt} />}
      syncState={useRecordSyncState('talab', id)}
    />
  );
}
