// Tells the manager that charges were paid outside the app, with one receipt for all of them.
import { useState } from 'react';
import type { Texts } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { Amount } from '#core/money/index.ts';
import { useOwnAmount, usePlainRials } from '#core/money/rials.ts';
import { errorMessageOf } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { notYet } from '#core/ui/messages/use-saving.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { PhotoField } from '#core/ui/pictures/photo-field.tsx';
import type { PickedPhoto } from '#core/ui/pictures/pick-photo.ts';
import { sumOfCharges } from '../../logic/charges.ts';
import { declareText, partlyPaidText } from '../../logic/texts.ts';
import { type DeclaredShare, declarePayments } from '../../store/payments.ts';

/** The manager corrected it while the sheet was open. */
const chargedAnewText = (t: Texts) =>
  t(
    'مدیر این شارژ را عوض یا حذف کرده است. اینجا را ببند و مبلغ تازه را ببین.',
    'The manager changed or deleted this charge. Close this and look at what you owe now.',
    'غيّر المدير هذه الرسوم أو حذفها. أغلق هذه النافذة وانظر ما عليك الآن.',
  );

/**
 * The shares passed in only seed the state. From then on the sheet follows its own list, which
 * shrinks when some of the payments were recorded, so the amount, the note on the receipt and the
 * next attempt all speak of what is left.
 */
export function DeclarationSheet({ opened }: { opened: readonly DeclaredShare[] }) {
  const t = useTexts();
  const rials = usePlainRials();
  // What was recorded is not declared again.
  const [shares, setShares] = useState(opened);
  // The photo is kept apart from the shares and is not cleared by a failed attempt, so the same
  // receipt goes along with the next one.
  const [photo, setPhoto] = useFormState<PickedPhoto | undefined>(undefined);

  // Derived on each render instead of being stored, so it cannot drift from the list. With shares
  // of 100, 200 and 300, and the first one recorded, the sheet goes on to show 500.
  const sum = sumOfCharges(shares);
  const ownAmount = useOwnAmount(sum);

  // Returns nothing once no share is left, which counts as saved, and notYet in every other case,
  // which keeps the sheet from reporting success. A failure arrives as the error beside the
  // remaining shares, so it is judged by what is left, not by the error alone.
  const declare = async (signal: AbortSignal) => {
    const { left, error } = await declarePayments(shares, photo, signal);
    if (left.length === 0) return;
    // This comes before the check for an abort on purpose: payments may have been recorded before
    // the attempt was broken off, and without this step the next attempt would send them again.
    setShares(left);
    // An aborted attempt ends without a message, but still not as saved.
    if (signal.aborted) return notYet;
    // Here shares is still the list that this attempt started with, because the new state is seen
    // only in the next render. Three sent and one left gives 2 recorded, and the message speaks of
    // 2 out of 3. If none was recorded, the error picks the text: notFound has its own, other
    // errors use their usual message, and a missing error falls back to a general one.
    const recorded = shares.length - left.length;
    showToast({
      kind: 'danger',
      icon: 'error_outline',
      title:
        recorded > 0
          ? partlyPaidText(t, recorded, shares.length)
          : error?.kind === 'notFound'
            ? chargedAnewText(t)
            : error
              ? errorMessageOf(t, error)
              : t('ذخیره ناموفق بود', 'Save failed', 'فشل الحفظ'),
    });
    // Also returned after a partial success, so the sheet stays with the remaining shares and they
    // can be tried again.
    return notYet;
  };
  // Passed as onSaved, so it speaks only when declare has returned without notYet, that is, when
  // no share is left.
  const sayRecorded = () =>
    showToast({
      kind: 'success',
      icon: 'check',
      title: t(
        'پرداخت شما ثبت شد و برای تأیید به مدیر اطلاع داده شد.',
        'Your payment was recorded and the manager was notified for confirmation.',
        'تم تسجيل دفعتك وإبلاغ المدير للتأكيد.',
      ),
    });
  return (
    <FormSheet missing={[]} needsServer onSaved={sayRecorded} save={declare} title={declareText(t)}>
      <p className="capped-growth flex flex-wrap items-center gap-x-10 gap-y-4 rounded-12 border border-border bg-surface p-14">
        <Icon className="text-primary" name="payments" size={20} />
        <span className="grow text-body">{t(...words.amount)}</span>
        <span className="text-end">
          <Amount className="block text-body-large font-black" text={rials(sum)} />
          {ownAmount && <Amount className="text-caption text-text-muted" text={ownAmount} />}
        </span>
      </p>
      {shares.length > 1 && (
        <p className="text-body text-text-muted">
          {t(
            `این رسید برای ${shares.length} پرداخت ثبت می‌شود`,
            `This receipt will be recorded for ${shares.length} payments`,
            `سيُسجَّل هذا الإيصال لـ ${shares.length} دفعات`,
          )}
        </p>
      )}
      <PhotoField
        addLabel={t('افزودن رسید (اختیاری)', 'Add receipt (optional)', 'إضافة إيصال (اختياري)')}
        name={t('رسید', 'Receipt', 'الإيصال')}
        onChanged={setPhoto}
        value={photo}
      />
    </FormSheet>
  );
}
