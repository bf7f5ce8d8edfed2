// Puts the person's share into somebody else's goal.

import { useAtomValue } from 'jotai';
import { useState } from 'react';
import type { SharedGoal } from '#core/model/goals/sharing.ts';
import { newId } from '#core/model/ids.ts';
import { tomanCurrencyId, wholeRials } from '#core/model/money.ts';
import { words } from '#core/model/words.ts';
import { currencyFormatterProvider, currencyScaleProvider } from '#core/money/index.ts';
import { dataOrThrow } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { addShare } from '../../store/shared-goals.ts';
import { addShareText } from '../texts.ts';

/**
 * Records a share in another person's goal. The amount is typed in the reader's currency but sent
 * in whole rials, next to the note as it was typed.
 */
export function ShareSheet({ goal }: { goal: SharedGoal }) {
  const t = useTexts();
  // Falls back to toman while no currency scale is set. The same id picks the symbol beside the
  // field and the conversion below, so what is read and what is sent cannot drift apart.
  const currencyId = useAtomValue(currencyScaleProvider)?.currencyId ?? tomanCurrencyId;
  const unit = useAtomValue(currencyFormatterProvider).symbolOf(currencyId);
  const [form, setForm] = useFormState({ amountText: '', note: '' });
  // The id of the share itself, made once per sheet. Trying again after a failure sends the same
  // id, so it names the same share instead of a second one.
  const [id] = useState(newId);
  // Kept apart from `id`: this one marks the attempt and is worked out from the form, while `id`
  // stays put whatever is typed.
  const opId = useAttempt(form);
  // Worked out again on every render, so the check for a missing amount and the saved sum rest on
  // the same figure.
  const rials = wholeRials(form.amountText, currencyId);
  const amountLabel = t(...words.amount);

  // `dataOrThrow` turns a failed answer into a rejected promise, so `sayRecorded` is left for
  // shares that went through. The signal is passed along so the request can be cancelled.
  const save = async (signal: AbortSignal) =>
    dataOrThrow(await addShare(goal, { id, rials, note: form.note }, { opId, signal }));
  const sayRecorded = () =>
    showToast({
      kind: 'success',
      icon: 'savings',
      title: t('سهمت ثبت شد', 'Your share was recorded', 'سُجّلت حصتك'),
    });
  // Less than one whole rial counts as no amount, and the label of the field is then listed as
  // missing. The note is never required.
  return (
    <FormSheet missing={[rials < 1 && amountLabel]} onSaved={sayRecorded} save={save} title={addShareText(t)}>
      <p className="text-body-large font-bold">{goal.onvan}</p>
      <AmountField
        label={amountLabel}
        onChanged={(amountText) => setForm((held) => ({ ...held, amountText }))}
        required
        unit={unit}
        value={form.amountText}
      />
      <AppTextField
        label={t('توضیح (اختیاری)', 'Note (optional)', 'ملاحظة (اختياري)')}
        onChanged={(note) => setForm((held) => ({ ...held, note }))}
        value={form.note}
      />
      <p className="flex items-start gap-6 text-caption text-text-muted">
        <Icon className="mt-2 shrink-0" name="info_outline" size={14} />
        {t(
          'فقط سهمت در هدف ثبت می‌شه و از هیچ حسابی چیزی کم نمی‌شه.',
          'Only your share is recorded; nothing is debited.',
          'تُسجَّل حصتك فقط ولا يُخصم شيء.',
        )}
      </p>
    </FormSheet>
  );
}
