// Says that a cheque was cashed, and when; the money can become a transaction at once.
import { useAtomValue } from 'jotai';
import { isChequeReceived } from '#core/model/cheques.ts';
import type { Chek } from '#core/model/records/chek.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showSaveFailure } from '#core/ui/messages/toast.tsx';
import { showUndoMessage } from '#core/ui/messages/undo.tsx';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { onlyAccountIdProvider } from '#features/accounts/index.ts';
import { PaidFields } from '#features/transactions/index.ts';
import { likelyClearing } from '../logic/questions.ts';
import { clearCheque } from '../store/changes.ts';
import { accountText, clearedText } from './texts.ts';
import { withTransactionTexts } from './with-transaction-switch.tsx';

/**
 * Asks when a cheque was cashed and whether to record the money as a transaction, then saves both
 * through clearCheque. The form state starts with likely answers, so that often a single tap is
 * enough. What clearCheque resolves to is handed by FormSheet to sayCleared, which uses it as the
 * undo.
 */
export function CashingSheet({ cheque }: { cheque: Chek }) {
  const t = useTexts();
  // Recording is on from the start. Switched off, it also removes the account field and the demand
  // for an account.
  const [withTransaction, setWithTransaction] = useFormState(true);
  const onlyAccountId = useAtomValue(onlyAccountIdProvider);
  // The cheque's own account goes first, and the only account there is serves as a fallback. With
  // neither, the value stays empty and the form reports the account as missing while recording is
  // on.
  const [accountId, setAccountId] = useFormState(cheque.hesabBankiId ?? onlyAccountId);
  const [clearedAt, setClearedAt] = useFormState(() => likelyClearing(cheque, new Date(now())));
  // Runs after a successful save only. The undo is not called here but kept for the button of the
  // message, and a failing undo shows the same notice as a failing save.
  const sayCleared = (undo: () => Promise<unknown>) => {
    tick('medium');
    showUndoMessage({
      text: t('چک وصول شد', 'Cheque cleared', 'تم تحصيل الشيك'),
      icon: 'task_alt',
      tone: 'success',
      onAction: () => undo().catch(showSaveFailure),
    });
  };
  // The account field appears only when a transaction is to be recorded and the cheque names no
  // account itself. A cheque with hesabBankiId therefore never shows it, yet passes the missing
  // check, as accountId was filled from the cheque.
  return (
    <FormSheet
      missing={[withTransaction && !accountId && accountText(t)]}
      onSaved={sayCleared}
      save={() => clearCheque(cheque, { clearedAt, withTransaction, accountId })}
      saveLabel={clearedText(t)}
      title={t('وصول چک', 'Clear cheque', 'تحصيل الشيك')}
    >
      <p className="flex items-center gap-8 text-body text-text-secondary">
        <Icon className="text-info" name="info_outline" size={18} />
        {isChequeReceived(cheque)
          ? t(
              'با وصول، مبلغ چک به‌عنوان درآمد ثبت می‌شود.',
              'On clearing, the amount is recorded as income.',
              'عند التحصيل، يُسجَّل المبلغ كدخل.',
            )
          : t(
              'با وصول، مبلغ چک به‌عنوان هزینه ثبت می‌شود.',
              'On clearing, the amount is recorded as an expense.',
              'عند التحصيل، يُسجَّل المبلغ كمصروف.',
            )}
      </p>
      <PaidFields
        account={
          withTransaction &&
          !cheque.hesabBankiId && { label: accountText(t), onChanged: setAccountId, required: true, value: accountId }
        }
        date={{ label: t('تاریخ وصول', 'Clearing date', 'تاريخ التحصيل'), onChanged: setClearedAt, value: clearedAt }}
        recording={{ ...withTransactionTexts(t), onChanged: setWithTransaction, value: withTransaction }}
      />
    </FormSheet>
  );
}
