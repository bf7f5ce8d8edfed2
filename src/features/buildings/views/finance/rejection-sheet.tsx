// Says that a declared payment did not arrive, and why.
import type { UnitShare } from '#core/model/records/building.ts';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { type Reviewed, rejectPayment } from '../../store/payments.ts';

/**
 * The share and the context it is reviewed in are passed unchanged to rejectPayment; the sheet
 * itself adds nothing but the reason. The success message sits in onSaved, apart from the saving,
 * so it does not belong to the request itself.
 */
export function RejectionSheet({ share, of }: { share: UnitShare; of: Reviewed }) {
  const t = useTexts();
  // Starts empty and is sent trimmed. The length is measured after trimming too, so spaces don't
  // help to reach the three characters: " ok " counts as 2 and is still missing, while "low" is
  // enough.
  const [reason, setReason] = useFormState('');
  // Used for the field and for the list of what is missing, so the user is pointed to the field by
  // the very name it bears.
  const label = t('دلیل رد', 'Reason for rejection', 'سبب الرفض');
  return (
    <FormSheet
      needsServer
      missing={[reason.trim().length < 3 && label]}
      onSaved={() =>
        showToast({
          kind: 'success',
          icon: 'undo',
          title: t(
            'پرداخت رد شد و به پرداخت‌کننده اطلاع داده شد.',
            'Payment rejected and the payer was notified.',
            'تم رفض الدفعة وإبلاغ الدافع.',
          ),
        })
      }
      save={(signal) => rejectPayment(share, reason.trim(), of, signal)}
      saveLabel={t('رد پرداخت', 'Reject payment', 'رفض الدفعة')}
      title={t('این پرداخت را رد می‌کنید؟', 'Reject this payment?', 'هل ترفض هذه الدفعة؟')}
    >
      <p className="text-body text-text-muted">
        {t(
          'سهم به حالت «پرداخت‌نشده» برمی‌گردد و دلیل شما برای پرداخت‌کننده فرستاده می‌شود.',
          'The share goes back to unpaid and your reason is sent to the payer.',
          'تعود الحصة إلى «غير مدفوعة» ويُرسل سببك إلى الدافع.',
        )}
      </p>
      <AppTextField
        hint={t(
          'مثلاً مبلغ واریزی کمتر از سهم بود',
          'e.g. the transferred amount was less than the share',
          'مثلًا المبلغ المحوَّل أقل من الحصة',
        )}
        label={label}
        maxLines={3}
        onChanged={setReason}
        required
        value={reason}
      />
    </FormSheet>
  );
}
