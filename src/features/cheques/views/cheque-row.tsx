// One cheque of the list.
import { useAtomValue } from 'jotai';
import { useId } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { isChequeOverdue, isChequeSettled } from '#core/model/cheques.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import type { Chek } from '#core/model/records/chek.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { laterDeletion } from '#core/storage/index.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { SwipeToDelete } from '#core/ui/lists/swipe-to-delete.tsx';
import { fitFigure } from '#core/ui/motion/fit-text.ts';
import { tellTour } from '#core/ui/pages/tour-target.tsx';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { BankLogo, bankLabel, detectBank } from '#features/accounts/index.ts';
import { isChequeAskedProvider } from '../store/cheques.ts';
import { ChequeDaysLeft, ChequeStatusChip } from './cheque-marks.tsx';
import { settleOverdueCheque } from './open-cheque.tsx';
import { whatHappenedText } from './texts.ts';

export function ChequeRow({ cheque }: { cheque: Chek }) {
  const { id, tarafHesabName, mablagh, currencyId, tarikhSarRasid } = cheque;
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const nameId = useId();
  const today = useAtomValue(todayProvider);
  const permissions = useAtomValue(permissionSetProvider);
  const isAsked = useAtomValue(isChequeAskedProvider)(cheque) && permissions.allows('chek_update');
  const amount = money.own(mablagh, currencyId || rialCurrencyId);
  const bank = detectBank(cheque.bank);
  const open = () => {
    tellTour('chek.page.rowTapped');
    void pushRoute(`/app/chek/${encodeURIComponent(id)}`);
  };
  return (
    <SwipeToDelete
      bottomGap={10}
      canDelete={permissions.allows('chek_delete')}
      deletedMessage={t('چک حذف شد', 'Cheque deleted', 'تم حذف الشيك')}
      itemId={id}
      labelledBy={nameId}
      onDelete={laterDeletion(['remove', 'chek', [id]])}
      onPress={open}
    >
      <div
        className={`flex flex-col gap-10 rounded-16 border p-14 ${isChequeOverdue(cheque, today) ? 'border-danger/50' : 'border-border'}`}
      >
        <div className="capped-growth flex items-center gap-12">
          <BankLogo bank={bank} size={26} />
          <div className="flex min-w-0 grow flex-col gap-2">
            <p className="flex flex-wrap items-center justify-between gap-x-8 gap-y-2">
              <span className="line-clamp-2 text-body font-bold" id={nameId}>
                {tarafHesabName || bankLabel(t, bank)}
              </span>
              <ChequeStatusChip cheque={cheque} />
            </p>
            <div className="text-body-large font-extrabold">
              <span className="block" key={amount} ref={fitFigure}>
                <Amount text={amount} />
              </span>
            </div>
          </div>
        </div>
        <p className="flex flex-wrap items-center gap-8">
          <span className="flex grow items-center gap-6 text-caption text-text-secondary">
            <Icon className="text-icon-muted" name="event" size={15} />
            {formatJalaliDateLong(tarikhSarRasid, language)}
          </span>
          {!isChequeSettled(cheque) && <ChequeDaysLeft cheque={cheque} />}
        </p>
        {isAsked && (
          <div>
            <AppButton
              color={readableColorOf('warning')}
              icon="help_outline"
              label={whatHappenedText(t)}
              onPress={() => void settleOverdueCheque(cheque)}
              size="xs"
              variant="tertiary"
            />
          </div>
        )}
      </div>
    </SwipeToDelete>
  );
}
