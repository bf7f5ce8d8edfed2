// One debt of the list: with whom, what is left of it, and until when.
import { useAtomValue } from 'jotai';
import { useId } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { daysUntilDebt, isDebtOwed } from '#core/model/debts.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import type { Talab } from '#core/model/records/talab.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { laterDeletion } from '#core/storage/index.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { SwipeToDelete } from '#core/ui/lists/swipe-to-delete.tsx';
import { fitFigure } from '#core/ui/motion/fit-text.ts';
import { debtorNameProvider, debtProgressProvider } from '../store/debts.ts';
import { DebtStatus } from './debt-status.tsx';
import { openDebtPayment } from './open-debt.tsx';
import { contactText, directionText, dueText, payText } from './texts.ts';

export function DebtRow({ debt }: { debt: Talab }) {
  const { id, mablagh, currencyId } = debt;
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const nameId = useId();
  const permissions = useAtomValue(permissionSetProvider);
  const { settled, remaining } = useAtomValue(debtProgressProvider)(debt);
  const name = useAtomValue(debtorNameProvider)(debt);
  const amount = money.own(settled ? mablagh : remaining, currencyId || rialCurrencyId);
  const isDue = (daysUntilDebt(debt, useAtomValue(todayProvider)) ?? 1) <= 0;
  const color = isDebtOwed(debt) ? 'text-danger' : 'text-success';
  return (
    <SwipeToDelete
      bottomGap={10}
      canDelete={permissions.allows('talab_delete')}
      deletedMessage={t('رکورد حذف شد', 'Record deleted', 'تم حذف السجل')}
      itemId={id}
      labelledBy={nameId}
      onDelete={laterDeletion(['remove', 'talab', [id]])}
      onPress={() => void pushRoute(`/app/talab/${encodeURIComponent(id)}`)}
    >
      <div className={`flex flex-col gap-10 rounded-16 border border-border p-14 ${settled ? 'opacity-60' : ''}`}>
        <div className="capped-growth flex items-center gap-12">
          <span className={`grid size-42 shrink-0 place-items-center rounded-12 bg-current/12 ${color}`}>
            <Icon name={isDebtOwed(debt) ? 'south_west' : 'north_east'} size={20} />
          </span>
          <div className="flex min-w-0 grow flex-col gap-2">
            <p className="flex flex-wrap items-center justify-between gap-x-8 gap-y-2">
              <span className="line-clamp-2 text-body font-bold" id={nameId}>
                {name || contactText(t)}
              </span>
              <StatusChip label={directionText(t, debt)} />
            </p>
            <div className={`text-body-large font-extrabold ${color}`}>
              <span className="block" key={amount} ref={fitFigure}>
                <Amount text={amount} />
              </span>
            </div>
          </div>
        </div>
        <div className="flex flex-wrap items-center justify-end gap-8">
          <p className="flex grow items-center gap-6 text-caption text-text-secondary">
            <Icon className="text-icon-muted" name="event" size={15} />
            {dueText(t, language, debt)}
          </p>
          <DebtStatus debt={debt} />
          {!settled && permissions.allows('talab_pardakht_create') && (
            <AppButton
              label={payText(t)}
              onPress={() => void openDebtPayment(debt)}
              size="sm"
              variant={isDue ? 'primary' : 'light'}
            />
          )}
        </div>
      </div>
    </SwipeToDelete>
  );
}
