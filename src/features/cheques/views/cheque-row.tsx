// One cheque of the list.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { useRecordSyncState } from '#core/live/sync-marks.tsx';
import { isChequeOverdue, isChequeSettled } from '#core/model/cheques.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import type { Chek } from '#core/model/records/chek.ts';
import { KeyFigure, RecordRow, useMoney } from '#core/money/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { tellTour } from '#core/ui/pages/tour-target.tsx';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { BankLogo, bankLabel, detectBank } from '#features/accounts/index.ts';
import { deletionOfCheque } from '../store/changes.ts';
import { isChequeAskedProvider } from '../store/cheques.ts';
import { ChequeDaysLeft, ChequeStatusChip } from './cheque-marks.tsx';
import { settleOverdueCheque } from './open-cheque.tsx';
import { whatHappenedText } from './texts.ts';

/**
 * Fits one cheque into the shared record row and adds what is particular to cheques: the status
 * chip, the days left while it isn't settled, and a button asking what happened. A press on the
 * row opens the cheque's page, while that button goes straight to settling it. The row carries out
 * the deletion through the `commit` it is given.
 */
export function ChequeRow({ cheque }: { cheque: Chek }) {
  // The name may be empty; the row then shows the label of the bank instead.
  const { id, tarafHesabName, mablagh, currencyId, tarikhSarRasid } = cheque;
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const today = useAtomValue(todayProvider);
  const permissions = useAtomValue(permissionSetProvider);
  // The provider yields a test that is run on this cheque. Both conditions must hold, as answering
  // changes the cheque: someone without 'chek_update' still sees the row, but not the button.
  const isAsked = useAtomValue(isChequeAskedProvider)(cheque) && permissions.allows('chek_update');
  const amount = money.own(mablagh, currencyId || rialCurrencyId);
  // Detected once, for both the logo and the name that stands in when the other party has none.
  const bank = detectBank(cheque.bank);
  // One call gives both the ids of the transactions that go too and the function that deletes. The
  // warning and the deletion thus come from the same answer. With no ids there is no extra
  // warning.
  const { transactionIds, commit } = deletionOfCheque(cheque);
  // The tour hears of the tap before the page changes. The id is encoded so that it stays one part
  // of the path: 'a/b' becomes 'a%2Fb'.
  const open = () => {
    tellTour('chek.page.rowTapped');
    void pushRoute(`/app/chek/${encodeURIComponent(id)}`);
  };
  return (
    <RecordRow
      alsoDeletes={transactionIds}
      amount={<KeyFigure of="record" text={amount} />}
      canDelete={permissions.allows('chek_delete')}
      chip={<ChequeStatusChip cheque={cheque} />}
      confirmMessage={
        transactionIds.length > 0
          ? t(
              'تراکنشی که با وصولِ این چک ثبت شده هم حذف می‌شود. تا چند ثانیه بعد می‌توانی برش گردانی.',
              'The transaction that was recorded when this cheque cleared goes, too. You can undo for a few seconds.',
              'ستُحذف أيضًا المعاملة المسجّلة عند تحصيل هذا الشيك. يمكنك التراجع خلال ثوانٍ.',
            )
          : undefined
      }
      date={formatJalaliDateLong(tarikhSarRasid, language)}
      deletedMessage={t('چک حذف شد', 'Cheque deleted', 'تم حذف الشيك')}
      icon={<BankLogo bank={bank} size={29} />}
      id={id}
      name={tarafHesabName || bankLabel(t, bank)}
      onDelete={commit}
      syncState={useRecordSyncState('chek', id)}
      onPress={open}
      standing={isChequeOverdue(cheque, today) ? 'late' : 'open'}
      state={!isChequeSettled(cheque) && <ChequeDaysLeft cheque={cheque} />}
    >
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
    </RecordRow>
  );
}
